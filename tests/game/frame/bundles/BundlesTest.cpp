/*
 * Checks loading and unloading of bundles against real pack files in a scratch folder. Shelf
 * writes the bundles and a manifest that maps a bundle to those it needs, then starts the manager.
 * Cases ask by name, pump Update until the expected number of answers has come, and look straight
 * into the resources to see which bundles are still there.
 */
#include <doctest/doctest.h>

#include <thread>

#include "engine/codec/Pack.h"
#include "engine/loop/TestWorld.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/TextAsset.h"
#include "engine/run/Clock.h"
#include "game/frame/bundles/ZpBundleResManager.h"
#include "tests/ScratchFolder.h"

namespace game {
namespace {

// Each bundle holds one text, "Packed/<name>", which is its name.
struct Shelf {
    Shelf(const std::vector<std::string>& names, const std::string& manifest) {
        ZpBundleResManager::BundleFolder() = folder.path;
        for (const std::string& name : names)
            codec::Pack::Write(folder / (name + ".ab"), {{"b/Packed/" + name + ".txt", name}});
        codec::Pack::Write(folder / "ZpAsset", {{"b/Manifest.json", manifest}});
        manager.Init();
    }
    void Ask(const std::string& name, bool withAsset = true) {
        manager.Load(name, withAsset, [this](Ref<Asset> asset) {
            answers.push_back(asset ? asset.As<TextAsset>()->Text() : "-");
        });
    }
    // The count is the total since the start, not the number of new answers. The short sleep gives
    // loading that runs beside this thread time to go on.
    void Await(size_t count) {
        world.RunUntil(
            [&] {
                manager.Update();
                std::this_thread::sleep_for(std::chrono::microseconds(200));
                return answers.size() == count;
            },
            50'000);
    }
    static bool Has(const std::string& name) { return bool(Resources::Load<TextAsset>("Packed/" + name)); }

    TestWorld world;
    // Declared before the manager, so the folder outlives it even when a case ends in the middle
    // of a load.
    ScratchFolder folder;
    ZpBundleResManager manager;
    std::vector<std::string> answers;
};

} // namespace

TEST_CASE("a bundle stays while another one needs it, and delivers its asset when that is asked for later") {
    Shelf shelf({"menu", "hud", "parts", "font"},
                R"({"menu.ab": ["parts.ab"], "hud.ab": ["parts.ab"], "parts.ab": ["font.ab"]})");
    shelf.Ask("Menu");
    shelf.Await(1);
    shelf.Ask("hud", false);
    shelf.Await(2);
    shelf.Ask("hud");
    shelf.Await(3);
    CHECK(shelf.answers == std::vector<std::string>{"menu", "-", "hud"});

    shelf.manager.Unload("menu");
    shelf.Ask("menu"); // taken back before it is unloaded
    CHECK(shelf.answers.size() == 4);
    // Menu was asked for again after its release, so the first call frees it. The second is one
    // too many and must not take parts and font from hud, which was asked for twice and survives
    // one release.
    for (const char* name : {"menu", "menu", "hud"}) shelf.manager.Unload(name);
    shelf.manager.CheckUnload();
    CHECK(!shelf.Has("menu"));
    CHECK(shelf.Has("font"));
    shelf.manager.Unload("hud");
    shelf.manager.CheckUnload();
    for (const char* name : {"hud", "parts", "font"}) CHECK(!shelf.Has(name));
}

TEST_CASE("more bundles than places all arrive, and a missing one or a circle is told") {
    std::vector<std::string> names{"base"};
    std::string manifest = R"({"base.ab": [])";
    for (char name = 'a'; name < 'm'; ++name)
        names.push_back({name}), manifest += ", \"" + names.back() + R"(.ab": ["base.ab"])";
    Shelf shelf(names, manifest + "}");
    // Base comes last, when the twelve that need it are already asked for. Answers may come in any
    // order, hence the comparison as a permutation.
    for (const std::string& name : names | std::views::reverse) shelf.Ask(name);
    shelf.world.ExpectError("gone.ab");
    shelf.Ask("gone");
    shelf.Await(names.size() + 1);
    names.push_back("-");
    CHECK(std::ranges::is_permutation(shelf.answers, names));

    shelf.world.ExpectError("depends on itself");
    codec::Pack::Write(shelf.folder / "ZpAsset",
                       {{"b/Manifest.json", R"({"a.ab": ["b.ab"], "b.ab": ["a.ab"]})"}});
    shelf.manager.Init();

    shelf.world.ExpectError("nested too deeply");
    // A reader that recursed once per bracket could run out of stack at this depth; an error is
    // expected instead.
    codec::Pack::Write(shelf.folder / "ZpAsset",
                       {{"b/Manifest.json", std::string(500'000, '[') + std::string(500'000, ']')}});
    shelf.manager.Init();
}

TEST_CASE("a bundle arrives through a pause and a change of level, and one given up half way is unloaded") {
    Shelf shelf({"menu", "hud", "font"}, R"({"hud.ab": ["font.ab"]})");
    shelf.Ask("menu");
    shelf.Ask("hud");
    shelf.manager.Update();
    // Given up after its load has begun. The request still gets its answer, which is why two are
    // awaited, and font is gone after the CheckUnload that follows.
    shelf.manager.Unload("hud");
    shelf.manager.CheckUnload();
    Clock::SetTimeScale(0);
    SceneLoader::Load("Dev3D");
    shelf.Await(2);
    shelf.manager.CheckUnload();
    CHECK(shelf.Has("menu"));
    CHECK(!shelf.Has("font"));
    shelf.Ask("hud"); // the run ends in the middle of this one
    shelf.manager.Update();
}

} // namespace game
