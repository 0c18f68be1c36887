/*
 * Makes characters from templates and keeps them by id. The loading methods choose an id and a
 * path; Load waits for the template, and Spawn makes the object, parks it far away and registers
 * it before the caller gets it. A count of clearings ties each background load to the time in
 * which it was asked for.
 */
#include "game/characters/CharacterMgr.h"

#include "engine/base/Log.h"
#include "engine/resource/Template.h"
#include "game/frame/configs/AIInfo.h"
#include "game/frame/resources/ResourceManager.h"

namespace game {

using Util::AIType;
using Util::DataDefine;

// The type's number is the index, so AIName must keep the order of AIType.
static std::string TemplateOf(AIType type) {
    return "Character/" + std::string(DataDefine::AIName[int(type)]);
}

void CharacterMgr::Add(int id, Ref<CharacterController> character) {
    AllCharacter[id] = std::move(character);
}

Ref<CharacterController> CharacterMgr::Find(int id) const {
    const auto found = AllCharacter.find(id);
    return found == AllCharacter.end() ? nullptr : found->second;
}

void CharacterMgr::ClearPlayers() {
    if (const Ref<CharacterController> hero = Find(DataDefine::Player)) Destroy(hero->Object());
    AllCharacter.clear();
    ++m_Clearings;
}

void CharacterMgr::LoadMainCharacter(Loaded callback) {
    Load(DataDefine::Player, TemplateOf(AIType::Player), [callback](Ref<CharacterController> hero) {
        // A failed load arrives empty and is still passed on, so the callback has to check for it.
        if (hero) KeepAcrossScenes(hero->Object());
        callback(hero);
    });
}
void CharacterMgr::LoadHumanCharacter(Loaded callback) {
    Load(DataDefine::HumanPlayer, "Character/Human_Player", std::move(callback));
}
void CharacterMgr::LoadPlayerEnemy(Loaded callback) {
    Load(DataDefine::PlayerEnemy, TemplateOf(AIType::Zephrin), std::move(callback));
}
void CharacterMgr::LoadAI(Loaded callback, const AIInfo& info) {
    // The id is the record's, so a second character from the same record takes over the entry of
    // the first.
    Load(info.Id, TemplateOf(info.SelfType), std::move(callback));
}

Ref<CharacterController> CharacterMgr::LoadDizeVehicle() {
    const std::string path = "Character/Vehicles/DIZE_Vehicle";
    const Ref<CharacterController> vehicle =
        Spawn(DataDefine::DizeVichle, path, Resources::Load<Template>(path));
    if (vehicle) vehicle->Object().SetName("DIZE_Vehicle_Instance");
    return vehicle;
}

void CharacterMgr::Load(int id, const std::string& path, Loaded callback) {
    // The count is captured when the load is requested. If it was 3 and ClearPlayers has made it 4
    // by the time the template arrives, nothing is spawned and the callback is not called. An
    // empty callback has no owner to lose, so it does not prevent the spawning.
    const auto arrive = [this, id, path, callback, clearings = m_Clearings](Ref<Template> loaded) {
        const bool hasLostItsOwner = callback && !callback.IsAlive();
        if (clearings == m_Clearings && !hasLostItsOwner) callback(Spawn(id, path, loaded));
    };
    ResourceManager::Instance().Load(path, {*this, arrive});
}

// Until he is initialised and placed he touches nothing that lies in the world, nor do pictures follow him
// there.
constexpr Vector3 kNowhere{-20000, -20000, 0};

Ref<CharacterController> CharacterMgr::Spawn(int id, const std::string& path, const Ref<Template>& original) {
    const Ref<SceneObject> made = original ? &Instantiate(*original) : nullptr;
    // Registration comes last, after the component is found and the object moved. On failure the
    // map therefore keeps whatever stood under this id, and an object made without a controller is
    // destroyed again.
    if (const Ref<CharacterController> character = made ? made->Get<CharacterController>() : nullptr) {
        made->GetTransform().SetPosition(kNowhere);
        Add(id, character);
        return character;
    }
    Log::Error("there is no character \"" + path + "\"");
    if (made) Destroy(*made);
    return {};
}

} // namespace game
