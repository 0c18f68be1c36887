#include "engine/ui/Ui.h"

#include "engine/base/Log.h"

namespace engine {

void DevLabel(float, float, std::string) { NotBuilt("DevLabel"); }
void ui::Deliver() {}

} // namespace engine
