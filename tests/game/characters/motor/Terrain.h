#pragma once

#include <functional>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "game/foundation/time/Timer.h"

// Ground for characters, made in a line of a test.
namespace game::terrain {

inline SceneObject& Piece(const char* layer) {
    SceneObject& piece = SceneObject::Create("Ground");
    piece.SetLayer(Layers::Number(layer));
    return piece;
}

// Solid below this line, which runs from left to right.
inline SceneObject& Ground(std::vector<Vector2> line) {
    constexpr float kBottom = -100;
    line.insert(line.end(), {{line.back().x, kBottom}, {line.front().x, kBottom}});
    SceneObject& ground = Piece("Walks");
    ground.Add<PolygonCollider>().SetPaths({line});
    return ground;
}

inline SceneObject& Block(Vector2 min, Vector2 max, const char* layer = "Walks") {
    SceneObject& block = Piece(layer);
    block.GetTransform().SetPosition((min + max) / 2);
    block.Add<BoxCollider>().SetSize(max - min);
    return block;
}

inline float Rise(float degrees, float run) { return std::tan(degrees * kDegToRad) * run; }

// A block that is "way(seconds)" from where it began, and turned by the way's z.
inline SceneObject& Carrier(Vector2 min, Vector2 max, std::function<Vector3(float)> way) {
    SceneObject& block = Block(min, max, "SceneObject");
    const Ref<RigidBody> body = block.Add<RigidBody>();
    body->SetType(BodyType::Kinematic);
    body->SetInterpolate(true);
    Timer::Instance().Fupdata.Add({body, [=, start = Clock::GameTime()] {
                                       const Vector3 now = way(float(Clock::GameTime() - start));
                                       body->MoveTo((min + max) / 2 + Vector2(now));
                                       body->TurnTo(now.z);
                                   }});
    return block;
}

} // namespace game::terrain
