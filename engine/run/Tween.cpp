#include "engine/run/Tween.h"

#include "engine/base/Log.h"

namespace engine {

static Tween Open(const char* operation) {
    NotBuilt(operation);
    return {};
}
Tween Tween::Move(Transform&, Vector3, float) { return Open("Tween::Move"); }
Tween Tween::Move(Transform&, Axis, float, float) { return Open("Tween::Move"); }
Tween Tween::MoveLocal(Transform&, Vector3, float) { return Open("Tween::MoveLocal"); }
Tween Tween::MoveLocal(Transform&, Axis, float, float) { return Open("Tween::MoveLocal"); }
Tween Tween::Scale(Transform&, Vector3, float) { return Open("Tween::Scale"); }
Tween Tween::Rotate(Transform&, Quaternion, float) { return Open("Tween::Rotate"); }
Tween Tween::RotateLocal(Transform&, Quaternion, float) { return Open("Tween::RotateLocal"); }
Tween Tween::TurnLocal(Transform&, Vector3, float) { return Open("Tween::TurnLocal"); }
Tween Tween::Sequence(const std::vector<Tween>&) { return Open("Tween::Sequence"); }
Tween Tween::Hold(float) { return Open("Tween::Hold"); }
Tween Tween::Make(const Ref<Referable>&, float, Change) { return Open("Tween::Value"); }
Tween Tween::SetEase(Ease) const { return *this; }
Tween Tween::InStep() const { return *this; }
Tween Tween::InRealTime() const { return *this; }
Tween Tween::Loop(int, LoopKind) const { return *this; }
Tween Tween::Keep() const { return *this; }
Tween Tween::OnEnd(Callback<void()>) const { return *this; }
void Tween::Pause() const {}
void Tween::Play() const {}
void Tween::PlayBackward() const {}
void Tween::Kill() const {}
bool Tween::IsPlaying() const { return false; }

} // namespace engine
