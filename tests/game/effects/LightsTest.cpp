/*
 * Checks how lights blend from one light set to another, how a blend is cut off and taken up
 * again, and what becomes of its callbacks. Every case starts from Lit, which fills two sets
 * before it starts the controller; the tests then step the world and read single lights.
 * Controller and game data are singletons that fixture and tests share.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/resource/Resources.h"
#include "engine/type/Enum.h"
#include "game/effects/lights/BaseLight.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"

namespace game {

using doctest::Approx;
using Util::BaseLightType;

namespace {

// A level lit by set 101, in which every light has 1; set 102 gives all 3.
struct Lit : TestWorld {
    // The sets and the checkpoint are written first, because InitBaseLight lights the level from
    // them.
    Lit() {
        for (const BaseLightType layer : AllOf<BaseLightType>()) {
            GameSystemManager::Instance().AllLight[101][layer] = {LightData(1)};
            GameSystemManager::Instance().AllLight[102][layer] = {LightData(3, Colour::Red)};
        }
        Util::GlobalData().CurCheckPoint = 100101;
        lights.InitBaseLight();
    }
    float Of(const char* light) const { return Find<Light2D>(light).Intensity(); }

    // Member initialisers run before the constructor's body, so the body can use this although it
    // is declared further down.
    BaseLightController& lights = BaseLightController::Instance();
    // Names Walk alone, so the other layers keep their light when it is applied.
    const RoomLights darkWalk{{BaseLightType::Walk, LightData(0)}};
};

} // namespace

TEST_CASE("a change of the light that a room cuts off goes on when he leaves the room") {
    Lit level;
    int finished = 0;
    level.lights.SetLights(102, 2, [&] { finished += 100; });
    // A frame is 0.02 s, so 25 of the blend's 100 frames bring the light a quarter of the way: 1 +
    // 2 / 4 = 1.5.
    level.Step(25);
    CHECK(level.Of("Walk") == Approx(1.5f));

    level.lights.TempStopLightChange();
    level.lights.SetLights(level.darkWalk, 0.2f);
    // The blend needs only 75 more frames, so Far at 1.5 after 200 shows that it stands still.
    level.Step(200);
    CHECK(level.Of("Walk") == 0);
    CHECK(level.Of("Far") == Approx(1.5f));

    level.lights.RestoreTempLight(0.2f, [&] { ++finished; });
    level.Step(10);
    CHECK(level.Of("Walk") == Approx(1.5f).epsilon(0.02));
    CHECK(level.RunUntil([&] { return finished > 0; }) == Approx(75).epsilon(0.04));
    CHECK(level.Of("Walk") == 3);
    CHECK(level.Find<Light2D>("Far").GetColour() == Colour::Red);

    level.lights.TempStopLightChange(); // nothing is under way now
    level.lights.RestoreTempLight(0, [&] { ++finished; });
    level.Step(5);
    // The callback given to the first restore took the place of the one that adds 100, and the
    // restore with nothing to take up called none.
    CHECK(finished == 1);
}

TEST_CASE("a sub-room gives back the light that it found, and the level's end ends all blends") {
    Lit level;
    level.lights.SetSubLights(level.darkWalk, 0);
    level.Step();
    CHECK(level.Of("Walk") == 0);
    level.lights.RestoreSubLights(0.1f);
    level.Step(10);
    CHECK(level.Of("Walk") == 1);

    level.lights.SetLights(102, 0.1f, [] { FAIL("the level is over"); });
    level.lights.Dispose();
    level.lights.SetLights(102, 0, [] { FAIL("there is no level"); });
    // The blend would end after 5 frames, so 10 are enough to show that Dispose has dropped its
    // callback.
    level.Step(10);
    CHECK(!SceneObject::FindFirst<BaseLight>());
}

TEST_CASE("what a light set lacks is reported and stays as it is") {
    Lit level;
    level.ExpectError("light set 999 is missing");
    level.ExpectError("too few lights for Far");
    GameSystemManager::Instance().AllLight[102].erase(BaseLightType::Far);
    // Set 999 does not exist and 102 has lost Far. Far keeps its 1 both times, while the rest of
    // 102 is still applied.
    for (const int set : {999, 102}) {
        level.lights.SetLights(set, 0);
        level.Step();
        CHECK(level.Of("Far") == 1);
    }
    CHECK(level.Of("Walk") == 3);
}

TEST_CASE("the light set of each chapter has a value for each light of the rig") {
    Lit level;
    SceneObject::Create("global", &level.lights.CurLight->Object()).Add<Light2D>(); // in no layer
    const LightInfo rig(0, level.lights.CurLight->GetAllBelow<Light2D>());
    const auto& sets = Resources::Load<LightConfig>("Configs/LightConfig")->GetAllLightInfo();
    for (const Util::ChapLight chapter : AllOf<Util::ChapLight>())
        for (size_t i = 0; i < rig.Layers.size(); ++i) {
            const LightLayer& layer = sets.at(int(chapter)).Layers.at(i);
            CHECK(layer.LightType == rig.Layers[i].LightType);
            CHECK(layer.Lights.size() == rig.Layers[i].Lights.size());
        }
}

} // namespace game
