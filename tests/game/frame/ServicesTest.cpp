/*
 * Exercises the game's loading, sprite cache, timed ending, object pool and store services, with a
 * new TestWorld in each case. Callbacks append letters to a string or objects to a list, so one
 * comparison covers who was called, how often and in which order. Loads are asked for first and
 * then driven by Loader::Run, which steps the world and the manager by hand.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/images/Texture.h"
#include "engine/resource/Resources.h"
#include "engine/run/Clock.h"
#include "engine/store/Saves.h"
#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/resources/DestroyAsset.h"
#include "game/frame/resources/LRUSpriteCache.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/resources/ReuseableObjectPool.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/store/StoreClient.h"

namespace game {

namespace {

// Loads without the rest of the game's start.
struct Loader {
    Loader() {
        Resources::SetExactLoads(true);
        manager.Init();
    }
    void Run(int frames = 10) {
        while (frames-- > 0) {
            world.Step();
            manager.Update();
        }
    }
    // The callback keeps a pointer to this Loader and must not outlive it. It adds the given
    // letter when an object arrives and "-" when it gets null.
    auto Hears(char name) {
        return [this, name](const Ref<SceneObject>& made) { heard += made ? std::string(1, name) : "-"; };
    }

    TestWorld world;
    ResourceManager& manager = ResourceManager::Instance();
    std::string heard;
};

} // namespace

TEST_CASE("everyone who waits for a template gets an object of its own") {
    Loader loader;
    std::vector<Ref<SceneObject>> made;
    const auto take = [&](const Ref<SceneObject>& object) { made.push_back(object); };
    loader.manager.LoadInstantiate("Templates/Lamp", take);
    loader.manager.LoadInstantiate("Templates/Lamp", take);
    CHECK(made.empty());
    loader.Run();
    REQUIRE(made.size() == 2);
    CHECK(made[0] != made[1]);
    loader.manager.LoadInstantiate("Templates/Lamp", take); // is there already
    // No frame has run since the call, so the third object must have been handed over inside
    // LoadInstantiate itself.
    CHECK(made.size() == 3);
}

TEST_CASE("loads end while game time goes on, the last one first") {
    Loader loader;
    loader.manager.LoadInstantiate("Templates/Lamp", loader.Hears('a'));
    loader.manager.LoadInstantiate("Templates/House", loader.Hears('b'));
    loader.world.ExpectError("Templates/Nothing");
    loader.manager.LoadInstantiate("Templates/Nothing", loader.Hears('c'));
    Clock::SetTimeScale(0);
    loader.Run(20);
    CHECK(loader.heard == "");
    Clock::SetTimeScale(1);
    loader.Run();
    // Asked for as a, b, c and answered as c, b, a. The template that does not exist still gets an
    // answer, a null object written as "-".
    CHECK(loader.heard == "-ba");
}

TEST_CASE("no object is made for a receiver that has ended") {
    Loader loader;
    SceneObject& receiver = SceneObject::Create("Receiver");
    loader.manager.LoadInstantiate("Templates/Lamp", {Ref<Referable>(receiver), loader.Hears('a')});
    DestroyNow(receiver);
    loader.Run();
    CHECK_FALSE(SceneObject::Find("Lamp(Clone)"));
}

TEST_CASE("what was loaded stays whole when the level is unloaded") {
    Loader loader;
    Ref<Template> lamp;
    loader.manager.Load("Templates/Lamp", [&](const Ref<Template>& loaded) { lamp = loaded; });
    loader.Run();
    loader.manager.Release();
    loader.Run();
    CHECK(lamp);
}

TEST_CASE("a receiver that fails is called once and holds up nobody") {
    Loader loader;
    loader.world.ExpectError("no lamp");
    loader.manager.LoadInstantiate("Templates/Lamp", loader.Hears('a'));
    loader.manager.LoadAsset<Template>("Templates/Lamp", [&](const std::string&, const Ref<Template>&) {
        loader.heard += "!";
        throw Error("no lamp");
    });
    loader.Run(30);
    // The request made last is called first: it writes "!" and throws. A single "!" after 30
    // frames shows that it is not tried again, and the "a" that the earlier request still gets its
    // object.
    CHECK(loader.heard == "!a");
}

TEST_CASE("who waits when the level is unloaded hears nothing") {
    Loader loader;
    loader.manager.LoadInstantiate("Templates/Lamp", loader.Hears('a'));
    loader.manager.Release();
    loader.Run();
    CHECK(loader.heard == "");
    loader.manager.LoadInstantiate("Templates/Lamp", loader.Hears('b'));
    loader.Run();
    CHECK(loader.heard == "b");
}

TEST_CASE("the picture that was not used for the longest time makes room") {
    TestWorld world;
    const auto picture = [] { return Ref(Sprite::Make(Texture::Make(Image(2, 2)))); };
    LRUSpriteCache cache(7);
    const Ref<Sprite> second = picture();
    for (int id = 1; id <= 7; ++id) cache.Put(id, id == 2 ? second : picture());
    const Ref<Sprite> first = cache.Get(1);
    CHECK(first);
    cache.Put(3, picture()); // replaced: nothing has to go
    CHECK(second);
    // An eighth id in a cache of seven. Get(1) counted as use, so by last use the order is 2, 4,
    // 5, 6, 7, 1, 3. Id 2 is dropped, and its sprite is destroyed although a Ref to it is still
    // held here.
    cache.Put(8, picture());
    CHECK(!second);
    CHECK(!cache.Get(2));
    cache.ClearAllSprite();
    CHECK(!first);
    CHECK(!cache.Get(1));
}

TEST_CASE("an object hides or ends after its time, by the last request") {
    TestWorld world;
    Timer::Instance();
    using Type = DestroyAsset::DestroyType;
    const Ref<SceneObject> object = SceneObject::Create("Window");
    DestroyAsset& end = object->Add<DestroyAsset>();
    std::string heard;
    // With no delay the callback runs inside the call and before the hiding, so it still sees an
    // active object and writes "a".
    end.Destroy(
        0, [&] { heard += object->IsActive() ? "a" : "-"; }, Type::Hide);
    CHECK(heard == "a");
    CHECK(!object->IsActive());
    object->SetActive(true);
    end.Destroy(
        0.1f, [&] { heard += "b"; }, Type::Hide);
    // Replaces the request above, callback included. At 0.02 s a frame, 8 frames make 0.16 s, past
    // the first deadline but short of this one, and 16 make 0.32 s, past both; "b" must not
    // appear.
    end.Destroy(0.2f, [&] { heard += "c"; });
    world.Step(8);
    CHECK(object->IsActive());
    world.Step(8);
    CHECK(!object);
    CHECK(heard == "ac");
}

namespace {

// Writes a letter for each pool callback into a string that all crates share. The string is static
// and outlives a case, so a case has to empty it first.
class Crate : public Component, public IReuseable {
    COMPONENT(Crate, Component)
public:
    void OnEnterPool() override { heard += "i"; }
    void OnOutPool() override { heard += "o"; }
    void OnCleanPool() override { heard += "c"; }
    static inline std::string heard;
};
COMPONENT_FIELDS(Crate) {}

} // namespace

TEST_CASE("the pool of reusable objects knows each once and skips destroyed ones") {
    TestWorld world;
    Crate::heard = "";
    ReuseableObjectPool& pool = ReuseableObjectPool::Instance();
    Crate* crates[3];
    for (Crate*& crate : crates) {
        crate = &SceneObject::Create("Crate").Add<Crate>();
        pool.AddToPool(*crate);
        pool.AddToPool(*crate);
    }
    pool.RemoveFromPool(*crates[0]);
    pool.RemoveFromPool(*crates[0]);
    DestroyNow(crates[1]->Object());
    pool.CleanPool();
    pool.CleanPool();
    // Three crates enter once each despite the double adds (iii), the first leaves once (o), the
    // second is destroyed and gets no further call, and the third is cleaned by the first
    // CleanPool only (c).
    CHECK(Crate::heard == "iiioc");
}

TEST_CASE("achievements reach the store that the game was bought in, once") {
    TestWorld world;
    Saves::StayInMemory();
    SdkManager& store = SdkManager::Instance();
    const auto play = [&] {
        AchievementUtil::UnlockJumpOnSandAchievement();
        AchievementUtil::UnlockJumpOnSandAchievement();
        AchievementUtil::UnlockRoriVedAchievement();
        AchievementUtil::SetRoriVedAchievementFail();
        AchievementUtil::UnlockRoriVedAchievement();
        store.IncrementingAchievement(1001);
        store.UnlockAchievement(4711); // not in the table
    };
    // A reference into the shared config: what is written here would be seen by later cases too,
    // hence the 0 at the end.
    int& id = GameSystemManager::Instance().globalConfig()->VER_CONFIG.SdkId;
    id = 5;
    store.Init();
    play();
    CHECK(RecordingStoreClient::Calls() == std::vector<std::string>{"sign in", "progress footprints 100",
                                                                    "progress unbroken 100",
                                                                    "increment reader 1"});
    store.UnInit();
    store.IncrementingAchievement(1001);
    CHECK(RecordingStoreClient::Calls().size() == 4);
    id = 0;
}

TEST_CASE("the game quits with the store's own program") {
    TestWorld world;
    int& id = GameSystemManager::Instance().globalConfig()->VER_CONFIG.SdkId;
    id = 1;
    SdkManager::Instance().Init();
    id = 0;
    // Update has to run between the announcement and the question. Quitting needs both result 0
    // and Exiting, and each of the first two checks lacks one of them.
    const auto hears = [](int result, StoreClient::SystemState state) {
        RecordingStoreClient::Announce(result, state);
        SdkManager::Instance().Update();
        return Application::IsQuitting();
    };
    CHECK(!hears(0, StoreClient::SystemState::Online));
    CHECK(!hears(1, StoreClient::SystemState::Exiting));
    CHECK(hears(0, StoreClient::SystemState::Exiting));
}

} // namespace game
