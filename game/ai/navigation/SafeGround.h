#pragma once

#include "engine/physics/Physics.h"
#include "game/frame/LayerMgr.h"

namespace game {

// Whether a big enemy can go along x to a place: no wall at the height of its hull, and ground beyond it.
inline bool CanStepTo(Vector2 from, Vector2 to) {
    constexpr float kHullHeight = 2, kRoomBeyond = 3, kDeepestStep = 1;
    const Vector2 ahead(to.x >= from.x ? 1 : -1, 0);
    const Vector2 hull = from + Vector2(0, kHullHeight);
    return !Physics::RayCast(hull, ahead, std::abs(to.x - from.x), LayerMgr::GroundMask()) &&
           Physics::RayCast(to + ahead * kRoomBeyond, Vector2::Down, kDeepestStep, LayerMgr::AIGroundMask());
}

} // namespace game
