/*
 * Loads each background once, counts the rooms that use it and destroys it when the last one lets
 * go. LoadBg and UnloadBg move the count, and Arrive finishes a load and answers those who wait.
 * Entries go by path, so two ids with the same path share one object. Apart from this, the
 * controllers register themselves, the newest last, and Planet is given that one when another
 * goes.
 */
#include "game/effects/backgrounds/OutdoorBgManager.h"

#include "engine/base/Log.h"
#include "engine/resource/Template.h"
#include "engine/run/Stream.h"
#include "game/effects/backgrounds/OutdoorBgController.h"
#include "game/effects/backgrounds/Planet.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/tables/DataTables.h"

namespace game {

static std::string PathOfBackground(int resId) { return CSV::DREntity::getline(resId)->AssetName1; }

void OutdoorBgManager::LoadBg(int resId, Loaded callback) {
    const std::string path = PathOfBackground(resId);
    debug::log("LoadBg", resId, path);
    const auto [entry, isNew] = m_Backgrounds.try_emplace(path);
    Background& background = entry->second;
    // Counting comes first, as it also revives an entry that is still loading. If one room gives
    // up and another asks before the load ends, rooms goes from 1 to 0 and back to 1, and the same
    // load serves the second room.
    ++background.rooms;
    if (!isNew && background.load.IsDone()) return callback(background.object);
    background.waiting.push_back(std::move(callback));
    if (!isNew) return;
    background.load =
        Resources::LoadAsync<Template>(path, {*this, [=, this](Ref<Template>) { Arrive(path); }});
}

void OutdoorBgManager::Arrive(const std::string& path) {
    Background& background = m_Backgrounds.at(path);
    // Every room gave up during the load, so nothing is built and nobody is called.
    if (background.rooms == 0) {
        background.load.Release();
        m_Backgrounds.erase(path);
        return;
    }
    if (const Ref<Template> original = background.load.Get())
        KeepAcrossScenes(*(background.object = Instantiate(*original)));
    else
        Log::Error("the background " + path + " cannot be loaded");
    const Ref<SceneObject> object = background.object; // a callback may unload it
    // The list is taken out of the entry, since a callback may call UnloadBg and erase the entry.
    // The newest request is answered first.
    const std::vector<Loaded> waiting = std::exchange(background.waiting, {});
    for (auto callback = waiting.rbegin(); callback != waiting.rend(); ++callback) (*callback)(object);
}

void OutdoorBgManager::UnloadBg(int resId) {
    const auto entry = m_Backgrounds.find(PathOfBackground(resId));
    if (entry == m_Backgrounds.end()) return;
    Background& background = entry->second;
    // The count stays at 0 while an abandoned load is under way, so one more unload cannot make it
    // negative.
    if (background.rooms == 0 || --background.rooms > 0) return;
    if (!background.load.IsDone()) return background.waiting.clear(); // it is dropped when it arrives
    if (background.object) {
        Planet::Ins().BreakAwayFrom();
        DestroyNow(*background.object); // before its pictures go
    }
    background.load.Release();
    m_Backgrounds.erase(entry);
}

void OutdoorBgManager::Register(OutdoorBgController& bg) {
    if (std::ranges::find(_bgControllers, Ref(bg)) == _bgControllers.end()) _bgControllers.push_back(bg);
}

void OutdoorBgManager::Unregister(OutdoorBgController& bg) {
    if (std::erase(_bgControllers, Ref(bg)) == 0) return;
    // The choice is made in the next frame, so a background that registers in the meantime is
    // taken into account.
    Streams::NextFrame(*this, [this] { Planet::Ins().SwitchBg(GetbgControllers()); });
}

Ref<OutdoorBgController> OutdoorBgManager::GetbgControllers() const {
    return _bgControllers.empty() ? nullptr : _bgControllers.back();
}

} // namespace game
