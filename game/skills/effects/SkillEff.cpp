/*
 * Gives the arms' effects their common tools: status colours, the target's highlight, delayed
 * calls, and showing and placing parts. They work on the Selects kept by Init(), so that must run
 * before the status or the target is asked for.
 */
#include "game/skills/effects/SkillEff.h"

#include "engine/picture/scenery/SpriteHighlight.h"
#include "engine/type/Fields.h"
#include "game/characters/interact/IHighlight.h"

namespace game {

COMPONENT_FIELDS(SkillEff) {
    FIELD(_highlightEffect2D, "_highlightEffect2D");
    FIELD(NotRisk, "NotRisk");
    FIELD(NotObj, "NotObj");
    FIELD(Obstruct, "Obstruct");
    FIELD(Succeed, "Succeed");
}

void SkillEff::SwitchesHighlighted(const Ref<Transform>& t) {
    if (!t) return _highlightEffect2D->SwitchOff();
    _highlightEffect2D->SetTarget(t);
    _highlightEffect2D->SwitchOn();
}

void SkillEff::HighlightTarget() {
    if (!Target()) return SwitchesHighlighted(nullptr);
    // A target that has no IHighlight leaves the present highlight unchanged.
    if (const Ref<IHighlight> lit = Target()->Get<IHighlight>()) SwitchesHighlighted(lit->GetHighlightObj());
}

Colour SkillEff::StatusColour() const {
    // Indexed by the status as a number, so the order must match the enum: Succeed is read from
    // index 3.
    const Colour colours[] = {NotRisk, NotObj, Obstruct, Succeed};
    return colours[int(_selects->Status())];
}

Ref<CharacterController> SkillEff::Target() const {
    return _selects->Interactive() ? _selects->Interactive()->GetCharacterInfo() : nullptr;
}

Timer::ProcHandle SkillEff::InRealTime(float seconds, std::function<void()> call) {
    // The handle is needed only where the call may have to be removed before it is due.
    return Timer::Adds(*this, seconds, std::move(call), false);
}

void SkillEff::Show(const Ref<Component>& part, bool show) { part->Object().SetActive(show); }
void SkillEff::Place(const Ref<Component>& part, Vector3 place) { part->GetTransform().SetPosition(place); }

} // namespace game
