/*
 * Plays one scripted scene: an animation with an expression and perhaps an effect, then a callback
 * after a set time. Begin stores the scene and enters the state, but the playing itself waits for
 * OnLateFrame. From there m_End runs to Finish, which moves the hero on before it calls back. The
 * bag has to stay unchanged until the end, as its flags are read there again.
 */
#include "game/states/hero/ZephScenarioState.h"

#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/skills/SkillManager.h"
#include "game/states/hero/ZephCrawlStates.h"

namespace game {

COMPONENT_FIELDS(ZephScenarioState) {}

static const char* SceneEffectOf(AnimaStateId animation) {
    if (animation == AnimaStateId::Electring) return "Prefabs/Effect/Electrified_Effect";
    return animation == AnimaStateId::Electring_2 ? "Prefabs/Effect/Electrified_Effect_Red" : nullptr;
}

void ZephScenarioState::StartState() {
    Skills().Interrupt();
    Lock(Locked::Skill);
}

void ZephScenarioState::EndState() {
    RemoveEffect();
    FreeSkills();
}

void ZephScenarioState::Begin(ScenarioType type, const Util::BagData& data, Callback<void()> callback) {
    scenarioType = type;
    bagData = data;
    playFinishCallback = std::move(callback);
    SwitchState(StateType::Scenario);
    PlayAnimation();
}

void ZephScenarioState::PlayAnimation() {
    // The end of an earlier scene must not strike during the new one.
    m_End.Cancel();
    _toPlay = true;
}

void ZephScenarioState::OnLateFrame() {
    if (std::exchange(_toPlay, false)) Play();
}

// A scene that is broken off still calls back in its time, since a script waits for that; it moves nobody.
void ZephScenarioState::Play() {
    if (IsCurrent()) ShowScene();
    m_End.Start(bagData.f.at(0), {*this, [this] { Finish(); }});
}

void ZephScenarioState::ShowScene() {
    const auto animation = AnimaStateId(bagData.i.at(0));
    if (Model().expressionCtr) Model().expressionCtr->SetExpression(expressionId);
    Animat().SetAnimatorState(animation, Has(Flag::Coerce));
    // Otherwise a scene played over another would leave the old effect behind with nothing
    // pointing to it.
    RemoveEffect();
    if (const char* path = SceneEffectOf(animation))
        _effect = Instantiate(*Resources::Load<Template>(path), Character().Position());
}

void ZephScenarioState::Finish() {
    // Taken out first, because the callback may begin another scene that stores its own here.
    const Callback<void()> callback = std::exchange(playFinishCallback, {});
    RemoveEffect();
    if (IsCurrent()) MoveOn();
    if (!callback) return;
    // Done before the callback, which may start a scene that locks skills anew.
    if (IsCurrent()) FreeSkills();
    callback();
}

void ZephScenarioState::MoveOn() {
    // Idle wins if both flags are set; with neither he stays in this state.
    if (Has(Flag::ToIdle)) return SwitchState(StateType::Idle);
    if (!Has(Flag::ToCrawl)) return;
    Motor().isCrawling = true;
    ZephCrawlState::toIdle = true;
    SwitchState(StateType::Crawl);
}

void ZephScenarioState::RemoveEffect() {
    if (const Ref<SceneObject> effect = std::exchange(_effect, nullptr)) Destroy(*effect);
}

void ZephScenarioState::FreeSkills() const {
    // The flag is the bag's fourth bool, so a bag with three or fewer unlocks the skills.
    if (!Has(Flag::KeepsSkillLock)) Unlock(Locked::Skill);
}

} // namespace game
