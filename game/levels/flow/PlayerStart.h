#pragma once

#include "engine/run/Routine.h"
#include "game/characters/CharacterMgr.h"

namespace game {

class CheckPoint;

// The steps that put the player into a level, or into a room that is tried out.
namespace PlayerStart {

constexpr float kDelay = 1; // s from the player's arrival to his start

void Load(bool isHuman, CharacterMgr::Loaded loaded);

// On the ground that lies within "reach" below the checkpoint, else at the checkpoint. Gives the place; a
// camera that is still missing is loaded there.
Vector3 Place(CharacterController& player, const CheckPoint& checkPoint, float reach);
void FaceAsAsked(CharacterController& player, const CheckPoint& checkPoint);

// The camera jumps to "from", and a moment later follows a point so high above the player.
Routine FollowWithCamera(Ref<CharacterController> player, Vector2 from, float height);

} // namespace PlayerStart

} // namespace game
