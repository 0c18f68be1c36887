#include "engine/input/InputPlayer.h"
#include "engine/input/KeyMap.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

#include <fmt/format.h>

namespace game {

// Writes the key that the player has for an action into the text on its object: "[ J ]".
class KeyCaption final : public Component {
    COMPONENT(KeyCaption, Component)
protected:
    void OnEnabled() override { Write(); }
    void OnFrame() override {
        if (Clock::TimeScale() == 0) Write(); // keys are chosen in the pause menu
    }

private:
    void Write() const {
        if (const Ref<TextMesh> text = Get<TextMesh>()) text->SetText(Caption());
    }
    std::string Caption() const {
        const Ref<InputPlayer> player = InputPlayer::Find("Player1");
        const Ref<KeyMap> keys = player ? player->Map(InputKind::Keyboard, "Default") : nullptr;
        if (!keys) return {};
        for (const Binding& binding : keys->Bindings())
            if (binding.action == player->ActionId(m_Action)) return fmt::format("[ {} ]", binding.KeyName());
        return {};
    }

    std::string m_Action;
};

COMPONENT_FIELDS(KeyCaption) { FIELD(m_Action, "Action"); }

} // namespace game
