/*
 * Sends load and unload requests through Scenes and follows the handles that come back. Nothing is
 * answered inside a call: answer appends to answers during the next frame, so the counts are
 * checked after frame(). Load replaces the scenes that are open, apart from objects given to
 * KeepAcrossScenes, whereas LoadAdditive puts another one beside them.
 */
#include "engine/resource/Scenes.h"

#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Burning : public Component {
    COMPONENT(Burning, Component)
protected:
    // An object created from a destroy hook is the hard case for a scene change: nothing made here
    // may be left over.
    void OnDestroyed() override { SceneObject::Create("Smoke"); }
};
COMPONENT_FIELDS(Burning) {}

} // namespace

TEST_CASE("scenes come and go, and each request is answered once") {
    Resources::SetExactLoads(true);
    const auto frame = [] { Frame::Run(0.02); };
    Scenes::Load("rooms/signposts");
    frame();
    SceneObject& kept = SceneObject::Create("Kept");
    KeepAcrossScenes(kept);
    SceneObject::Create("Made in code").Add<Burning>();

    std::vector<SceneHandle> answers;
    const Scenes::Done answer = [&](SceneHandle scene) { answers.push_back(scene); };
    Scenes::LoadAdditive("lamps", answer);
    Scenes::LoadAdditive("lamps", answer);
    Scenes::LoadAdditive("nowhere", answer);
    CHECK(answers.empty());
    frame();
    REQUIRE(answers.size() == 3);
    CHECK(answers[0].Roots().size() == 2);
    // The same scene may be open twice, and each copy has a handle of its own.
    CHECK(answers[0] != answers[1]);
    CHECK(!answers[2]);
    CHECK(SceneObject::Find("Village"));

    Scenes::Unload("lamps", answer);    // the newest
    Scenes::Unload(answers[1], answer); // gone by then
    frame();
    REQUIRE(answers.size() == 5);
    CHECK(answers[3] == answers[1]);
    CHECK(!answers[4]);
    CHECK(answers[0].IsLoaded());
    // A handle may be kept past its scene: it still compares equal, but reports not loaded and has
    // no roots.
    CHECK(!answers[1].IsLoaded());
    CHECK(answers[1].Roots().empty());

    Scenes::LoadAdditive("any_size", answer);
    Scenes::Unload("any_size", answer); // still on its way
    frame();
    CHECK(answers.size() == 7);
    CHECK(Scenes::Loaded().size() == 2);

    Scenes::Load("nowhere"); // the old ones stay
    frame();
    CHECK(SceneObject::Find("Village"));
    Scenes::Load("lamps");
    frame();
    CHECK(!SceneObject::Find("Village"));
    CHECK(!SceneObject::Find("Made in code"));
    CHECK(SceneObject::Find("Kept"));
    CHECK(!SceneObject::Find("Smoke"));
    CHECK(Scenes::Loaded().size() == 1);
    CHECK(std::ranges::count(Scenes::Names(), "signposts") == 1);
    EndRun();
}
