#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/ai/AIComponent.h"
#include "game/characters/CharacterController.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/Player.h"

using namespace game;

constexpr int kPacer = 921;              // the try-out room's own bot, whose points all of them share
constexpr double kMostForOne = 50e-6;    // s a step
constexpr double kMostAboveLinear = 2.5; // caches make each of many somewhat dearer

// Alert bots that patrol and watch, on top of the room's own.
static double StepTime(int enemies) {
    journey::Player player("tryout/alert_bot", 50);
    const AIInfo info{0, 0, Util::AIType::Alarm, {"Beat"}, {}, {}, {}};
    for (int i = 0; i < enemies; ++i) {
        SceneObject& bot = Instantiate(*Resources::Load<Template>("Character/AlertBot_AI"));
        bot.Get<CharacterController>()->Init();
        AIComponent& ai = *bot.Get<AIComponent>();
        ai.Init(info, false);
        ai.movePoints = {kPacer * 100 + 1, kPacer * 100 + 2};
        ai.SetAIState({6 + 10.0f * float(i) / float(enemies), 0}, StateType::Idle, 0, true);
    }
    player.Wait(1);
    return bench::Measure(fmt::format("a step with {} more alert bots", enemies),
                          [&] { player.World().Step(); });
}

BENCHMARK("enemies") {
    const double none = StepTime(0);
    StepTime(1);
    const double ofTen = (StepTime(10) - none) / 10, ofHundred = (StepTime(100) - none) / 100;
    bench::Limit("one of 100, in us", ofHundred * 1e6, kMostForOne * 1e6);
    bench::Limit("one of 100, in times one of 10", ofHundred / ofTen, kMostAboveLinear);
}
