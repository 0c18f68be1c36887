#pragma once

#include <vector>

#include "game/characters/Ability.h"

namespace game {

// Steps the abilities below the character's child "Ability", in their order there.
class AbilityManager : public ModelClueInfo {
    COMPONENT(AbilityManager, ModelClueInfo)
public:
    void InitModule(CharacterController& character) override;
    void GetModule() override;
    void Updata(float dt) override;

    // Empty when it is of another class. A character that has none of this type gets a new T.
    template <class T>
    Ref<T> FinAbility(AbilityType type) {
        const Ref<Ability> found = Find(type);
        return (found ? found : Create(T::StaticType())).template As<T>();
    }
    template <class T>
    Ref<T> FinAbilityData(AbilityType type) const {
        const Ref<Ability> found = Find(type);
        return found ? dynamic_cast<T*>(found->m_AbilityData.get()) : nullptr;
    }
    Ref<Ability> Find(AbilityType type) const; // makes none

private:
    Ref<Ability> Create(const TypeInfo& type);
    bool File(Ability& ability);

    std::vector<Ref<Ability>> m_AbilitySlots;
    Ref<Transform> m_AbilityRoot;
};

} // namespace game
