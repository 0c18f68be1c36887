#include "engine/animation/Animator.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Animator) {
    FIELD(m_Controller, "Controller");
    PROPERTY(Speed);
    PROPERTY(RealTime);
}

void Animator::SetController(Ref<AnimatorAsset> controller) { m_Controller = std::move(controller); }
void Animator::Play(std::string_view) { NotBuilt("Animator::Play"); }
void Animator::Play(std::string_view, float) { NotBuilt("Animator::Play"); }
void Animator::CrossFade(std::string_view, float) { NotBuilt("Animator::CrossFade"); }
void Animator::CrossFade(std::string_view, float, float) { NotBuilt("Animator::CrossFade"); }
void Animator::SetInt(std::string_view, int) { NotBuilt("Animator::SetInt"); }
void Animator::SetFloat(std::string_view, float) { NotBuilt("Animator::SetFloat"); }
void Animator::SetFloat(std::string_view, float, float, float) { NotBuilt("Animator::SetFloat"); }
void Animator::SetBool(std::string_view, bool) { NotBuilt("Animator::SetBool"); }
int Animator::GetInt(std::string_view) const { return NotBuilt("Animator::GetInt"), 0; }
float Animator::GetFloat(std::string_view) const { return NotBuilt("Animator::GetFloat"), 0.0f; }
bool Animator::GetBool(std::string_view) const { return NotBuilt("Animator::GetBool"), false; }
Animator::StateInfo Animator::State() const { return NotBuilt("Animator::State"), StateInfo(); }
std::vector<Animator::ClipInfo> Animator::Clips() const {
    return NotBuilt("Animator::Clips"), std::vector<ClipInfo>();
}

} // namespace engine
