#pragma once

#include <map>
#include <string>

#include "game/characters/CharacterController.h"
#include "game/foundation/Singleton.h"

namespace engine {
class Template;
}

namespace game {

struct AIInfo;

// The living characters by their ids (DataDefine::Player, ...; enemies by their records'), and their making.
class CharacterMgr : public Singleton<CharacterMgr> {
public:
    // Gets the new character, which it then initialises and places; an empty one when the template is faulty.
    using Loaded = Callback<void(Ref<CharacterController>)>;

    void Add(int id, Ref<CharacterController> character); // replaces
    Ref<CharacterController> Find(int id) const;          // empty when there is none
    void RemoveCharacter(int id) { AllCharacter.erase(id); }
    // Destroys the hero and forgets the others, who go with their rooms. Loads under way never arrive.
    void ClearPlayers();

    // In the background, unless the template is there already. None is made for a callback whose owner is
    // gone.
    void LoadMainCharacter(Loaded callback); // he survives scene loads
    void LoadHumanCharacter(Loaded callback);
    void LoadPlayerEnemy(Loaded callback);
    void LoadAI(Loaded callback, const AIInfo& info);
    Ref<CharacterController> LoadDizeVehicle(); // at once

private:
    void Load(int id, const std::string& path, Loaded callback);
    Ref<CharacterController> Spawn(int id, const std::string& path, const Ref<Template>& original);

    std::map<int, Ref<CharacterController>> AllCharacter;
    int m_Clearings = 0;
};

} // namespace game
