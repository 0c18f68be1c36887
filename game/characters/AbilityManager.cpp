/*
 * Gathers the abilities below the child "Ability" into one list, steps those that are applicable,
 * and makes one on demand when a type is asked for that the list lacks.
 */
#include "game/characters/AbilityManager.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/foundation/objects/UtilEngine.h"

namespace game {

COMPONENT_FIELDS(AbilityManager) {}

void AbilityManager::InitModule(CharacterController& character) {
    ModelClueInfo::InitModule(character);
    m_AbilityRoot = Util::UtilEngine::FindOrNew(character.GetTransform(), "Ability");
    for (const Ref<Ability>& ability : m_AbilityRoot->GetAllBelow<Ability>()) File(*ability);
    // Runs over the list itself, so an InitData must not ask for an absent ability: Create would
    // append to the list in the middle of the loop. Such lookups belong in GetAbility.
    for (const Ref<Ability>& ability : m_AbilitySlots) ability->InitData();
}

void AbilityManager::GetModule() {
    // Walks a copy, because GetAbility may make Create append to m_AbilitySlots. An ability that
    // joins this way gets its GetAbility from Create, not from this loop.
    for (const Ref<Ability>& ability : std::vector(m_AbilitySlots)) ability->GetAbility();
}

// By index: an ability may ask for one that joins only then.
void AbilityManager::Updata(float dt) {
    for (size_t i = 0; i < m_AbilitySlots.size(); ++i)
        if (const Ref<Ability> ability = m_AbilitySlots[i]; ability && ability->IsApplicable())
            ability->Process(dt);
}

Ref<Ability> AbilityManager::Find(AbilityType type) const {
    for (const Ref<Ability>& ability : m_AbilitySlots)
        if (ability && ability->m_abilityType == type) return ability;
    return {};
}

Ref<Ability> AbilityManager::Create(const TypeInfo& type) {
    Transform& place = Util::UtilEngine::FindOrNew(*m_AbilityRoot, type.Name());
    Ability& ability = dynamic_cast<Ability&>(Util::UtilEngine::GetOrAddComponent(place.Object(), type));
    if (ability.IsInit || !File(ability)) return ability; // it was asked for under another type than its own
    ability.InitData();
    ability.GetAbility();
    return ability;
}

bool AbilityManager::File(Ability& ability) {
    ability.InitModule(Character());
    // The first of a type keeps its place. A later one has had its InitModule by now, but is
    // neither stepped nor found.
    if (Find(ability.m_abilityType)) {
        Log::Error(ability.Object(), "a second ability " + NameOf(ability.m_abilityType) + " is left out");
        return false;
    }
    m_AbilitySlots.push_back(ability);
    return true;
}

} // namespace game
