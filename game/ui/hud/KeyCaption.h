#pragma once

#include <string>

#include "engine/input/KeyMap.h"
#include "game/foundation/Names.h"

namespace engine {
enum class PadElement;
}

namespace game {

std::string NameOn(PadElement button); // as the pad in use shows it: "A", or "×"

// Writes what the player presses for an action into the text on its object: "[ J ]" with keys, "[ LT ]" with
// a pad, nothing on a touch screen but "Hold" where a finger has to stay. For a direction it writes an arrow
// unless he plays with keys.
class KeyCaption final : public Component {
    COMPONENT(KeyCaption, Component)
public:
    void SetAction(const std::string& action, bool isHeld = false); // held: "[ E — ]"

protected:
    void OnEnabled() override;
    void OnFrame() override { Write(); } // keys are chosen in the pause menu, and devices at any time

private:
    void Write() const;
    std::string Caption() const;
    std::string Pressed(InputKind kind) const;

    std::string m_Action;
    AxisSide m_Side = AxisSide::Full; // of a direction
    bool m_IsHeld = false;
    bool m_IsListed = false; // in a list of keys: the key alone, whatever he plays with
    bool m_IsOfPad = false;  // in a list of the pad's buttons
};

} // namespace game
