/*
 * Builds the text of a caption from the action, the bindings of "Player1" and the device used
 * last. Write asks Caption for the text; Caption chooses the form and leaves the search to
 * Pressed, which names pad elements through NameOn. No text is kept between writes, so a changed
 * binding or device shows at the next one. A missing player or map yields an empty text.
 */
#include "game/ui/hud/KeyCaption.h"

#include <fmt/format.h>

#include "engine/input/Input.h"
#include "engine/input/InputPlayer.h"
#include "engine/input/Pads.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"
#include "game/frame/texts/LocalizedTexts.h"

namespace game {

constexpr int kHoldText = 10070;

COMPONENT_FIELDS(KeyCaption) {
    FIELD(m_Action, "Action");
    FIELD(m_Side, "Side");
    FIELD(m_IsListed, "IsListed");
    FIELD(m_IsOfPad, "IsOfPad");
}

void KeyCaption::OnEnabled() {
    if (const Ref<TextMesh> text = Get<TextMesh>()) text->SetFont(Util::ExtendTool::GetFont());
    Write();
}

void KeyCaption::SetAction(const std::string& action, bool isHeld) {
    m_Action = action;
    m_IsHeld = isHeld;
    Write();
}

void KeyCaption::Write() const {
    if (const Ref<TextMesh> text = Get<TextMesh>()) text->SetText(Caption());
}

std::string NameOn(PadElement button) {
    struct Named {
        PadElement button;
        const char *xbox, *ps;
    };
    static constexpr Named kNames[] = {
        {PadElement::South, "A", "×"},          {PadElement::East, "B", "○"},
        {PadElement::West, "X", "□"},           {PadElement::North, "Y", "△"},
        {PadElement::LeftTrigger, "LT", "L2"},  {PadElement::RightTrigger, "RT", "R2"},
        {PadElement::LeftShoulder, "LB", "L1"}, {PadElement::RightShoulder, "RB", "R1"},
        {PadElement::LeftX, "LS", "L"},         {PadElement::RightX, "RS", "R"},
        {PadElement::Start, "MENU", "OPTIONS"}, {PadElement::Back, "VIEW", "SHARE"},
    };
    for (const Named& name : kNames)
        if (name.button == button) return Util::GlobalData().DualShock ? name.ps : name.xbox;
    // An element outside the table has no name; Pressed skips it, so a named binding found earlier
    // stays.
    return {};
}

// The last binding, as in the list of keys.
std::string KeyCaption::Pressed(InputKind kind) const {
    const Ref<InputPlayer> player = InputPlayer::Find("Player1");
    const Ref<KeyMap> map = player ? player->Map(kind, "Default") : nullptr;
    std::string pressed;
    if (!map) return pressed;
    for (const Binding& binding : map->Bindings()) {
        if (binding.action != player->ActionId(m_Action)) continue;
        // Full accepts bindings of either side, while a caption for one direction takes only its
        // own.
        if (m_Side != AxisSide::Full && binding.side != m_Side) continue;
        const std::string name = kind == InputKind::Pad ? NameOn(binding.element) : binding.KeyName();
        // The loop runs on after a match: with J bound first and K second, the result is "K".
        if (!name.empty()) pressed = name;
    }
    return pressed;
}

std::string KeyCaption::Caption() const {
    if (m_IsListed) return Pressed(m_IsOfPad ? InputKind::Pad : InputKind::Keyboard);
    const InputDevice device = input::LastUsed();
    // Directions return here, so they get neither brackets nor the mark for holding.
    if (m_Side != AxisSide::Full) {
        if (device == InputDevice::Keys) return Pressed(InputKind::Keyboard);
        const bool isPositive = m_Side == AxisSide::Positive;
        // An action with any other name counts as horizontal.
        return m_Action == "Move Vertical" ? (isPositive ? "↑" : "↓") : (isPositive ? "→" : "←");
    }
    if (device == InputDevice::Touch) return m_IsHeld ? LocalizedText(kHoldText) : "";
    const std::string pressed = Pressed(device == InputDevice::Pad ? InputKind::Pad : InputKind::Keyboard);
    // An unbound action stays empty instead of showing bare brackets.
    return pressed.empty() ? pressed : fmt::format("[ {}{} ]", pressed, m_IsHeld ? " —" : "");
}

} // namespace game
