/*
 * Loads rooms as scenes, either replacing the ones that are there or adding to them, and takes
 * them away again. Replacing is noted first and done in one go by ChangeScenes. Adding passes
 * through stages: the worker reads and parses the file, the assets it names are loaded in steps,
 * and then the objects are made and given a scene number. The shared state of the run ties these
 * together: it maps numbers to names, lists the scenes that are loaded, and tells a waiting load
 * whether it has been called off.
 */
#include "engine/resource/SceneLoader.h"

#include <algorithm>
#include <map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/resource/AssetReader.h"
#include "engine/resource/Later.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/ReadAhead.h"
#include "engine/resource/ResourceFile.h"
#include "engine/resource/ResourceStore.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/resource/Worker.h"
#include "engine/run/Moments.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"

namespace engine {

namespace {

constexpr std::string_view kFolder = "rooms/";

using Needs = ResourceStore::FilePtr; // refers to all that a room's file names

struct ScenesState {
    std::vector<std::string> names;    // of scene 1, 2, ...; also of those that are unloaded
    std::vector<int> loaded;           // the oldest first
    std::string next;                  // replaces all at the frame's end
    std::map<int, std::string> coming; // additive loads on their way, by request
    std::map<int, Needs> needs;        // of scenes that were added; the others' stay for good
    int requests = 0;
};
ScenesState& Now() { return OfRun<ScenesState>(); }

std::string ShortName(std::string_view name) {
    return std::string(name.starts_with(kFolder) ? name.substr(kFolder.size()) : name);
}

struct Room {
    std::string file;
    Content content;
};

Room ReadRoom(const std::string& name) { // on any thread
    const auto file = ResourceFile::Find(std::string(kFolder) + name, {".json"});
    if (!file) throw Error("there is no room \"" + name + "\"");
    return {file->OnDisk(), Content::Parse(file->Read(), file->OnDisk())};
}

// Numbers are positions in the names, counted from 1: with two names there, the next scene is 3.
// As names are never removed, a number is not used again and still has its name after the unload.
int Register(const std::string& name) {
    ScenesState& state = Now();
    state.names.push_back(name);
    state.loaded.push_back(int(state.names.size()));
    return state.loaded.back();
}

void Clear(int scene) {
    // Goes first, so that hooks run by the destruction already find the scene unloaded.
    std::erase(Now().loaded, scene);
    for (const Ref<SceneObject>& root : World::Current().Roots(scene))
        if (root) DestroyNow(*root);
    // Only added scenes have an entry; taking it out of the map lets it be given back once.
    if (const auto own = Now().needs.extract(scene)) ResourceStore::Current().ReleaseUses(own.mapped());
}

// Into a component that belongs to no object: it asks for the same assets.
void LoadAssetsOf(const Content& component) {
    const TypeInfo* type = TypeInfo::Find(Component::StaticType(), component["type"].AsText());
    if (!type || type->IsAbstract()) return; // AddRoom reports it, as all other errors
    AssetReader reader("");
    type->ReadFields(type->Make().get(), component, reader);
}

void LoadAssetsInSteps(const Content& objects, const std::shared_future<Room>& room, const Needs& needs) {
    // Each step sets the asking file anew, as other code may run between steps and must not have
    // its requests noted for this room.
    const auto inStep = [&](auto load) {
        PrepareInSteps([load, room, needs] { // the room's content lasts as long as its future
            ResourceStore::Asking asking(needs);
            load();
            return Preparation::Done;
        });
    };
    for (const Content& entry : objects.Items()) {
        if (entry.Has("template"))
            inStep([&path = entry["template"].AsText()] { Resources::Load<Template>(path); });
        for (const Content& component : entry["components"].Items())
            inStep([&component] { LoadAssetsOf(component); });
        LoadAssetsInSteps(entry["children"], room, needs);
    }
}

// Reading a room would load all that it names in one frame.
void LoadAhead(const std::shared_future<Room>& room, const Needs& needs) {
    if (AreLoadsExact()) return;
    try {
        // Rethrows what went wrong while reading, so a missing room ends here without steps.
        LoadAssetsInSteps(room.get().content["objects"], room, needs);
    } catch (const std::exception&) { // AddRoom reports it
    }
}

// Making a room's objects takes all the time that a frame can spare.
void InFrameOfItsOwn(std::function<void()> finish) {
    // The first call waits and the second is done, so the finish cannot run before this has been
    // asked twice.
    PrepareInSteps([hasWaited = false]() mutable {
        return std::exchange(hasWaited, true) ? Preparation::Done : Preparation::Waits;
    });
    AfterPreparations(std::move(finish));
}

// The scene's number, 0 after a failure.
int AddRoom(const std::string& name, const std::shared_future<Room>& room, const Needs& needs) {
    try {
        // The asking ends with the read, so what is asked for while the objects move in is not
        // noted for the room. An error in the read comes before Register and uses up no number.
        MadeObjects made = [&] {
            ResourceStore::Asking asking(needs);
            return ObjectReader::Read(room.get().content, room.get().file);
        }();
        const int scene = Register(name);
        Now().needs[scene] = needs;
        made.MoveTo(nullptr, scene);
        return scene;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 0;
    }
}

// The newest load of this name that is on its way. False when there is none.
bool CallOff(const std::string& name) {
    auto& coming = Now().coming;
    const auto found =
        std::find_if(coming.rbegin(), coming.rend(), [&](const auto& one) { return one.second == name; });
    if (found == coming.rend()) return false;
    // Turns the reverse iterator into a forward one. With requests 1 "a", 2 "b" and 3 "a", calling
    // off "a" removes 3 and leaves 1.
    coming.erase(std::prev(found.base()));
    return true;
}

} // namespace

bool SceneHandle::IsLoaded() const { return std::ranges::count(Now().loaded, m_Scene) > 0; }
std::string SceneHandle::Name() const { return m_Scene ? Now().names[m_Scene - 1] : ""; }
std::vector<Ref<SceneObject>> SceneHandle::Roots() const {
    return IsLoaded() ? World::Current().Roots(m_Scene) : std::vector<Ref<SceneObject>>();
}

void SceneLoader::Load(std::string_view name) { Now().next = ShortName(name); }

void ChangeScenes() {
    if (Now().next.empty()) return;
    // Emptied before the work, so a Load made by a hook during the change is kept for the next
    // call, and a failed room is not tried again.
    const std::string name = std::exchange(Now().next, "");
    try {
        const Room room = ReadRoom(name);
        MadeObjects made = ObjectReader::Read(room.content, room.file); // throws before anything changed
        // Goes over a copy, as Clear erases from the list.
        for (int scene : std::vector(Now().loaded)) Clear(scene);
        while (!World::Current().Roots(World::kNoScene).empty())
            Clear(World::kNoScene);  // hooks may make more
        World::Current().EndFrame(); // or destroy others
        made.MoveTo(nullptr, Register(name));
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}

void SceneLoader::LoadAdditive(std::string_view name, Done done) {
    const std::string known = ShortName(name);
    const std::shared_future<Room> room = Worker::Run([known, isExact = AreLoadsExact()] {
        if (!isExact) ReadAhead(std::string(kFolder) + known);
        return ReadRoom(known);
    });
    const Needs needs = std::make_shared<ResourceStore::File>();
    const int request = ++Now().requests;
    Now().coming[request] = known;
    const auto add = [=] {
        // A request that was called off is no longer in the map: it ends like a failure, with its
        // assets given back and an empty handle for the callback.
        const int number = Now().coming.contains(request) ? AddRoom(known, room, needs) : 0;
        if (number == 0) ResourceStore::Current().ReleaseUses(needs);
        Now().coming.erase(request);
        SceneHandle scene;
        scene.m_Scene = number;
        if (done) done(scene);
    };
    const auto addAfterPictures = [=] { // what was loaded ahead has asked for them
        IsPreparing() ? InFrameOfItsOwn(add) : add();
    };
    FinishLater([room] { return IsReady(room); },
                [=] {
                    LoadAhead(room, needs);
                    AfterPreparations(addAfterPictures);
                });
}

void SceneLoader::Unload(SceneHandle scene, Done done) {
    FinishLater([] { return true; },
                [=] {
                    // Looked up now and not at the call: of two unloads of one scene, the second
                    // finds it gone, warns and calls back with an empty handle.
                    const bool wasLoaded = scene.IsLoaded();
                    if (wasLoaded)
                        Clear(scene.m_Scene);
                    else
                        Log::Warning("the scene \"" + scene.Name() + "\" is not loaded");
                    if (done) done(wasLoaded ? scene : SceneHandle());
                });
}

void SceneLoader::Unload(std::string_view name, Done done) {
    SceneHandle newest;
    for (SceneHandle scene : Loaded())
        if (scene.Name() == ShortName(name)) newest = scene;
    // A loaded scene goes before one on its way. With neither, the empty handle is passed on,
    // which logs the warning and still calls back.
    if (newest || !CallOff(ShortName(name))) return Unload(newest, std::move(done));
    if (done) FinishLater([] { return true; }, [done] { done({}); });
}

std::vector<SceneHandle> SceneLoader::Loaded() {
    std::vector<SceneHandle> all;
    for (int scene : Now().loaded) all.emplace_back().m_Scene = scene;
    return all;
}

std::vector<std::string> SceneLoader::Names() {
    std::vector<std::string> names;
    for (const std::string& path : ResourceFile::List("rooms", ".json")) names.push_back(ShortName(path));
    return names;
}

} // namespace engine
