/*
 * Drives SceneLoader through loads, additive loads and unloads and checks what the callbacks are
 * handed. The calls only file requests; the next frame carries them out in order and calls answer
 * once for each, with an empty handle for a failure. The stages build on one another, since
 * answers keeps growing through the test.
 */
#include "engine/resource/SceneLoader.h"

#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Burning : public Component {
    COMPONENT(Burning, Component)
protected:
    // Makes a new object while its scene is being torn down; the test later expects no Smoke to
    // remain.
    void OnDestroyed() override { SceneObject::Create("Smoke"); }
};
COMPONENT_FIELDS(Burning) {}

} // namespace

TEST_CASE("scenes come and go, and each request is answered once") {
    Resources::SetExactLoads(true);
    const auto frame = [] { Frame::Run(0.02); };
    SceneLoader::Load("rooms/signposts");
    frame();
    SceneObject& kept = SceneObject::Create("Kept");
    KeepAcrossScenes(kept);
    SceneObject::Create("Made in code").Add<Burning>();

    std::vector<SceneHandle> answers;
    const SceneLoader::Done answer = [&](SceneHandle scene) { answers.push_back(scene); };
    SceneLoader::LoadAdditive("lamps", answer);
    SceneLoader::LoadAdditive("lamps", answer);
    SceneLoader::LoadAdditive("nowhere", answer);
    CHECK(answers.empty());
    frame();
    REQUIRE(answers.size() == 3);
    CHECK(answers[0].Roots().size() == 2);
    CHECK(answers[0] != answers[1]);
    CHECK(!answers[2]);
    CHECK(SceneObject::Find("Village"));

    // By name the later of the two lamps goes, which is answers[1]; the second request then finds
    // it gone and gets an empty handle.
    SceneLoader::Unload("lamps", answer);    // the newest
    SceneLoader::Unload(answers[1], answer); // gone by then
    frame();
    REQUIRE(answers.size() == 5);
    CHECK(answers[3] == answers[1]);
    CHECK(!answers[4]);
    CHECK(answers[0].IsLoaded());
    CHECK(!answers[1].IsLoaded());
    CHECK(answers[1].Roots().empty());

    SceneLoader::LoadAdditive("any_size", answer);
    SceneLoader::Unload("any_size", answer); // still on its way
    frame();
    CHECK(answers.size() == 7);
    // Left are signposts and the first lamps; any_size came and went within one frame and accounts
    // for two answers.
    CHECK(SceneLoader::Loaded().size() == 2);

    SceneLoader::Load("nowhere"); // the old ones stay
    frame();
    CHECK(SceneObject::Find("Village"));
    SceneLoader::Load("lamps");
    frame();
    CHECK(!SceneObject::Find("Village"));
    CHECK(!SceneObject::Find("Made in code"));
    CHECK(SceneObject::Find("Kept"));
    CHECK(!SceneObject::Find("Smoke"));
    CHECK(SceneLoader::Loaded().size() == 1);
    CHECK(std::ranges::count(SceneLoader::Names(), "signposts") == 1);
    EndRun();
}
