#include "engine/ui/Ui.h"

namespace engine::ui {

void Deliver() {}

} // namespace engine::ui
