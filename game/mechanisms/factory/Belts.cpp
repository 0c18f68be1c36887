// Belts that are walked on. They are known to content only.

#include "engine/message/Messages.h"
#include "engine/picture/Material.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/mechanisms/platforms/VelocityAreas.h"

namespace game {

constexpr const char* kBeltSpeedProperty = "Vector1_2C854536";

class Conveyor final : public ZephVelocityArea {
    COMPONENT(Conveyor, ZephVelocityArea)
};
COMPONENT_FIELDS(Conveyor) {}

// Lets the picture of a belt run while it is on.
class ConveyorBeltAnimController final : public Component {
    COMPONENT(ConveyorBeltAnimController, Component)
protected:
    void OnStart() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ConveyorBeltAnimController::MsgHandle>(*this));
    }

private:
    void MsgHandle(bool isActive) {
        if (const Ref<SpriteRenderer> picture = Get<SpriteRenderer>())
            picture->OwnMaterial().SetFloat(kBeltSpeedProperty, isActive ? moveSpeed : 0);
    }

    float moveSpeed = 0;
};
COMPONENT_FIELDS(ConveyorBeltAnimController) { FIELD(moveSpeed, "moveSpeed"); }

} // namespace game
