#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"

namespace game {

// Gives the robot a skill module when he comes in. It saves nothing.
class GetZephComArea final : public Component {
    COMPONENT(GetZephComArea, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        const Ref<ZephrinCharacterController> robot = RobotIn(other);
        if (robot && robot->m_Type == CharacterType::Zephrin && robot->isInit)
            robot->SetZephCom(m_Skill, true);
    }

private:
    SkillType m_Skill = SkillType::Magnetic;
};

COMPONENT_FIELDS(GetZephComArea) { FIELD(m_Skill, "Skill"); }

} // namespace game
