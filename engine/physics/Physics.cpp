#include "engine/physics/Physics.h"

#include "engine/base/Log.h"

namespace engine {

CastHit Physics::RayCast(Vector2, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::RayCast");
    return {};
}
std::vector<CastHit> Physics::RayCastAll(Vector2, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::RayCastAll");
    return {};
}
int Physics::RayCastAll(Vector2, Vector2, float, std::span<CastHit>, const QueryFilter&) {
    NotBuilt("Physics::RayCastAll");
    return 0;
}
std::vector<CastHit> Physics::LineCastAll(Vector2, Vector2, const QueryFilter&) {
    NotBuilt("Physics::LineCastAll");
    return {};
}
CastHit Physics::BoxCast(Vector2, Vector2, float, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::BoxCast");
    return {};
}
std::vector<CastHit> Physics::BoxCastAll(Vector2, Vector2, float, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::BoxCastAll");
    return {};
}
int Physics::BoxCastAll(Vector2, Vector2, float, Vector2, float, std::span<CastHit>, const QueryFilter&) {
    NotBuilt("Physics::BoxCastAll");
    return 0;
}
CastHit Physics::CircleCast(Vector2, float, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::CircleCast");
    return {};
}
std::vector<CastHit> Physics::CircleCastAll(Vector2, float, Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::CircleCastAll");
    return {};
}
int Physics::CircleCastAll(Vector2, float, Vector2, float, std::span<CastHit>, const QueryFilter&) {
    NotBuilt("Physics::CircleCastAll");
    return 0;
}
std::vector<Ref<Collider>> Physics::OverlapCircle(Vector2, float, const QueryFilter&) {
    NotBuilt("Physics::OverlapCircle");
    return {};
}
std::vector<Ref<Collider>> Physics::Colliders(LayerMask) {
    NotBuilt("Physics::Colliders");
    return {};
}
void Physics::Ignore(const Ref<Collider>&, const Ref<Collider>&, bool) { NotBuilt("Physics::Ignore"); }

namespace physics {

void Step() {}

} // namespace physics
} // namespace engine
