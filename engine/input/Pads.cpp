#include "engine/input/Pads.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

Listeners<const PadInfo&>& Pads::Connected() {
    NotBuilt("Pads::Connected");
    static Listeners<const PadInfo&> none;
    return none;
}
Listeners<const PadInfo&>& Pads::Leaving() {
    NotBuilt("Pads::Leaving");
    static Listeners<const PadInfo&> none;
    return none;
}
Listeners<const PadInfo&>& Pads::Disconnected() {
    NotBuilt("Pads::Disconnected");
    static Listeners<const PadInfo&> none;
    return none;
}
std::string Pads::FirstName() {
    NotBuilt("Pads::FirstName");
    return {};
}
void Pads::Vibrate(int, float, float) { NotBuilt("Pads::Vibrate"); }
void Pads::Vibrate(int, float) { NotBuilt("Pads::Vibrate"); }

} // namespace engine
