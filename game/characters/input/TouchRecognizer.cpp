#include "game/characters/input/TouchRecognizer.h"

#include "engine/base/Log.h"

namespace game::InputModule {

void TouchRecognizer::Update() { NotBuilt("TouchRecognizer::Update"); }
bool TouchRecognizer::IsTouching() const { return false; }
Vector2 TouchRecognizer::GetAxis(InputAxisType) const { return {}; }
bool TouchRecognizer::GetButton(InputBtnType) const { return false; }
bool TouchRecognizer::GetButtonDown(InputBtnType) const { return false; }
Vector2 TouchRecognizer::GetDpad() const { return {}; }

} // namespace game::InputModule
