/*
 * Gathers the skills below the character's child "Skill" and passes each call on to them.
 * InitModule has to run first, since it alone fills m_Slots.
 */
#include "game/skills/SkillManager.h"

#include <algorithm>
#include <ranges>

#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/skills/ArmSkill.h"

namespace game {

COMPONENT_FIELDS(SkillManager) { CALL(Interrupt); }

void SkillManager::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    m_Slots = Util::UtilEngine::FindOrNew(character.GetTransform(), "Skill").GetAllBelow<Skill>();
    for (const Ref<Skill>& skill : m_Slots) skill->InitModule(character);
}

void SkillManager::GetModule() {
    for (const Ref<Skill>& skill : m_Slots) skill->GetModule();
}

void SkillManager::Updata(float dt) {
    // Goes from the last slot to the first, so an earlier skill sees what later ones did in the
    // same update.
    for (const Ref<Skill>& skill : m_Slots | std::views::reverse) skill->Updata(dt);
}

void SkillManager::Interrupt() {
    for (const Ref<Skill>& skill : m_Slots) skill->Interrupt();
}

void SkillManager::PutArmsAway() {
    for (const Ref<Skill>& skill : m_Slots)
        if (const Ref<ArmSkill> arm = skill.As<ArmSkill>(); arm && (arm->IsInUse() || !arm->Await()))
            arm->Interrupt(); // also one whose last step would let time go on
}

bool SkillManager::Await() const {
    // Without skills this is true, so nothing blocks.
    return std::ranges::all_of(m_Slots, [](const Ref<Skill>& skill) { return skill->Await(); });
}

Ref<Skill> SkillManager::Find(SkillType type) const {
    // If two skills share a type, the first slot wins; without a match the result is empty.
    for (const Ref<Skill>& skill : m_Slots)
        if (skill->m_type == type) return skill;
    return {};
}

} // namespace game
