#pragma once

#include <string>

#include "game/characters/Ability.h"
#include "game/characters/interact/InteractiveType.h"

namespace game {

class State;

// A request that a state hands to an ability.
struct InteractAbilityData : AbilityData {
    explicit InteractAbilityData(InteractiveType type, Ref<State> visitor = {})
        : type(type), Visitor(std::move(visitor)) {}

    InteractiveType type;
    Ref<State> Visitor;
    Callback<void()> OnCallBack;
};

// Where a thing that can be carried first appears.
struct InteractSpawn {
    std::string SpawnObj; // its template
    int DefaultHolderId = 0;
    Vector3 DefaultPos;
    bool NeedSaveHandle = false;
    std::string UniqueId;
};

// Where it has been left since.
struct InteractSave {
    InteractSave() = default;
    explicit InteractSave(InteractSpawn spawn)
        : SpawnInfo(std::move(spawn)), SpawnInit(true), QuitClear(true) {}

    InteractSpawn SpawnInfo;
    int SavedHolderId = 0;
    Vector3 SavedPos;
    int CurRoomId = 0, LastHolderId = 0, LastHolderRoomId = 0;
    bool SpawnInit = false, QuitClear = false;
};

} // namespace game
