#pragma once

#include <span>
#include <vector>

#include "engine/base/Layers.h"
#include "engine/base/Vector.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

namespace engine {

// What a query looks at. A mask alone is a filter too.
struct QueryFilter {
    QueryFilter() = default;
    QueryFilter(LayerMask layers, bool triggers = true, bool startInside = true)
        : layers(layers), triggers(triggers), startInside(startInside) {}

    LayerMask layers = Layers::kDefaultQuery;
    bool triggers = true;
    bool startInside = true; // colliders that contain the start of a cast
};

// Tests false, with all values zero, when nothing was hit.
struct CastHit {
    Ref<Collider> collider;
    Ref<SceneObject> object; // the body's, else the collider's
    Ref<RigidBody> body;     // may be empty
    Vector2 point;
    Vector2 normal;     // of the surface; against the direction when the cast began inside
    float distance = 0; // along the cast; exactly 0 when it began inside
    float fraction = 0; // of the cast's length
    Vector2 centroid;   // of the shape that was cast, when it hit

    explicit operator bool() const { return bool(collider); }
};

// Asks what lies on a line or in a shape. Directions may have any length; without direction or length a cast
// tests what overlaps the start. Hits come nearest first, one for each collider. Buffers take the nearest
// that fit, and the call returns how many there are in it. Sizes are full widths and heights, angles degrees.
class Physics {
public:
    static CastHit RayCast(Vector2 origin, Vector2 direction, float length, const QueryFilter& filter = {});
    static std::vector<CastHit> RayCastAll(Vector2 origin, Vector2 direction, float length,
                                           const QueryFilter& filter = {});
    static int RayCastAll(Vector2 origin, Vector2 direction, float length, std::span<CastHit> buffer,
                          const QueryFilter& filter = {});
    static std::vector<CastHit> LineCastAll(Vector2 start, Vector2 end, const QueryFilter& filter = {});

    static CastHit BoxCast(Vector2 centre, Vector2 size, float angle, Vector2 direction, float length,
                           const QueryFilter& filter = {});
    static std::vector<CastHit> BoxCastAll(Vector2 centre, Vector2 size, float angle, Vector2 direction,
                                           float length, const QueryFilter& filter = {});
    static int BoxCastAll(Vector2 centre, Vector2 size, float angle, Vector2 direction, float length,
                          std::span<CastHit> buffer, const QueryFilter& filter = {});

    static CastHit CircleCast(Vector2 centre, float radius, Vector2 direction, float length,
                              const QueryFilter& filter = {});
    static std::vector<CastHit> CircleCastAll(Vector2 centre, float radius, Vector2 direction, float length,
                                              const QueryFilter& filter = {});
    static int CircleCastAll(Vector2 centre, float radius, Vector2 direction, float length,
                             std::span<CastHit> buffer, const QueryFilter& filter = {});

    static std::vector<Ref<Collider>> OverlapCircle(Vector2 centre, float radius,
                                                    const QueryFilter& filter = {});
    // The active ones in creation order, for picking.
    static std::vector<Ref<Collider>> Colliders(LayerMask layers = Layers::kAll);

    // On: the two make no solid contacts until it is switched off; triggers go on. Colliders that are gone,
    // or twice the same one, change nothing.
    static void Ignore(const Ref<Collider>& a, const Ref<Collider>& b, bool on);
};

namespace physics {

// Called by the frame.
void BeginStep(); // interpolated bodies stand at their true places again
void Step();      // simulates, then delivers triggers and contacts
void EndSteps();  // shows interpolated bodies between their last two places
void EndFrame();  // tells what ended since the last step, before destructions

} // namespace physics
} // namespace engine
