#include "engine/input/InputPlayer.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

struct InputPlayer::State {};

Ref<InputPlayer> InputPlayer::Find(std::string_view) {
    NotBuilt("InputPlayer::Find");
    return {};
}
int InputPlayer::ActionId(std::string_view) const {
    NotBuilt("InputPlayer::ActionId");
    return {};
}
const InputAction* InputPlayer::Action(int) const {
    NotBuilt("InputPlayer::Action");
    return {};
}
std::vector<InputAction> InputPlayer::Actions(std::string_view) const {
    NotBuilt("InputPlayer::Actions");
    return {};
}
bool InputPlayer::Held(int) const {
    NotBuilt("InputPlayer::Held");
    return {};
}
bool InputPlayer::WentDown(int) const {
    NotBuilt("InputPlayer::WentDown");
    return {};
}
bool InputPlayer::WentUp(int) const {
    NotBuilt("InputPlayer::WentUp");
    return {};
}
Vector2 InputPlayer::AxisRaw(int, int) const {
    NotBuilt("InputPlayer::AxisRaw");
    return {};
}
Vector2 InputPlayer::Axis(int, int) const {
    NotBuilt("InputPlayer::Axis");
    return {};
}
Ref<KeyMap> InputPlayer::Map(InputKind, std::string_view) const {
    NotBuilt("InputPlayer::Map");
    return {};
}
void InputPlayer::LoadDefaults(InputKind) { NotBuilt("InputPlayer::LoadDefaults"); }
void InputPlayer::LoadMaps() { NotBuilt("InputPlayer::LoadMaps"); }
void InputPlayer::LoadMaps(int) { NotBuilt("InputPlayer::LoadMaps"); }
void InputPlayer::SaveMaps() const { NotBuilt("InputPlayer::SaveMaps"); }
void InputPlayer::SaveMaps(int) const { NotBuilt("InputPlayer::SaveMaps"); }
InputPlayer::InputPlayer(const InputMapping&) { NotBuilt("InputPlayer::InputPlayer"); }
InputPlayer::~InputPlayer() = default;

} // namespace engine
