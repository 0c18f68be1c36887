/*
 * Turns a stored flag or colour index into what a sign shows. SwitchActive sets the flag and calls
 * the virtual Show, SwitchStatus picks a colour, and OnCreated may call Init for the first
 * display. Plain switches and pictures change at once. The two continuous kinds only start a
 * ChildRun there, and their OnFrame then handles the children in turn.
 */
#include "game/mechanisms/switches/ActiveSwitches.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace game {

static void ShowEitherChild(const Transform& parent, bool active) {
    // Either child may be missing; the other is still switched.
    if (const Ref<Transform> on = parent.FindChild("active")) on->Object().SetActive(active);
    if (const Ref<Transform> off = parent.FindChild("inactive")) off->Object().SetActive(!active);
}

COMPONENT_FIELDS(ActiveSwitch) {
    FIELD(saveControl, "saveControl");
    FIELD(initSwitch, "initSwitch");
    FIELD(initState, "initState");
    FIELD(activeState, "activeState");
    CALL(SwitchActive);
    CALL(SwitchStatus);
}

void ActiveSwitch::OnCreated() {
    // saveControl wins when both flags are set, and activeState is then left as it is.
    if (!saveControl && !initSwitch) return;
    if (!saveControl) activeState = initState;
    Init();
}

void ActiveSwitch::SwitchActive(bool active) {
    activeState = active;
    Show();
}

void ActiveSwitch::Show() { ShowEitherChild(GetTransform(), activeState); }

COMPONENT_FIELDS(ActiveSwitchGroup) {}

void ActiveSwitchGroup::Show() {
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        ShowEitherChild(GetTransform().Child(i), activeState);
}

// One after another

Ref<Transform> ChildRun::Advance(const Transform& parent, float interval) {
    // The count is read again at each call, so the run ends properly even if children have gone
    // meanwhile.
    m_start = m_start && m_index < parent.ChildCount();
    // The first child also waits a full interval. With 0.1 s and frames of 0.04 s, the children
    // come at 0.12 s, 0.24 s and so on, because the surplus is dropped.
    if (!m_start || (m_timer += Clock::FrameTime()) < interval) return {};
    m_timer = 0;
    return parent.Child(m_index++);
}

COMPONENT_FIELDS(ActivateEntityContinuous) { FIELD(timerDelta, "timerDelta"); }

void ActivateEntityContinuous::OnFrame() {
    // The flag is read at each child's turn. SwitchActive during a run starts again from the first
    // child.
    if (const Ref<Transform> child = m_Run.Advance(GetTransform(), timerDelta))
        child->Object().SetActive(activeState);
}

COMPONENT_FIELDS(SpriteColorChangeContinuous) {
    FIELD(Colors, "Colors");
    FIELD(TimerDeltas, "TimerDeltas");
    FIELD(ColorStatus, "ColorStatus");
}

void SpriteColorChangeContinuous::SwitchStatus(int status) {
    if (status < 0 || status >= std::ssize(Colors)) return;
    m_status = status;
    m_Run.Start();
}

void SpriteColorChangeContinuous::OnFrame() {
    // m_status is -1 until a valid colour is chosen, and the line below would index with it.
    if (!m_Run.IsGoing()) return;
    const Ref<Transform> child = m_Run.Advance(GetTransform(), TimerDeltas.at(m_status));
    if (!child) return;
    for (const Ref<SpriteRenderer>& sprite : child->GetAllBelow<SpriteRenderer>())
        sprite->SetColour(Colors[m_status]);
}

// Pictures

COMPONENT_FIELDS(SpriteSwitch) {
    FIELD(pics, "pics");
    FIELD(actives, "actives");
    FIELD(inactives, "inactives");
    FIELD(colorChange, "colorChange");
    FIELD(color, "color");
}

void SpriteSwitch::ShowPictures(bool active) const {
    const float grey = active ? 1 : color;
    for (size_t i = 0; i < pics.size(); ++i) {
        // Both lists need at least as many entries as pics, since at() throws beyond the end.
        pics[i]->SetSprite((active ? actives : inactives).at(i));
        if (colorChange) pics[i]->SetColour({grey, grey, grey, 1});
    }
}

} // namespace game
