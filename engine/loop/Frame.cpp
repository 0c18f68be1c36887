#include "engine/loop/Frame.h"

#include "engine/animation/Animation.h"
#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Picture.h"
#include "engine/run/Clock.h"
#include "engine/run/Moments.h"
#include "engine/run/Run.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Ui.h"

namespace engine {

void Frame::Run(double realSeconds) {
    World& world = World::Current();
    Clock::BeginFrame(realSeconds);

    // 1. Input
    input::Read();
    ui::Deliver();

    // 2. Physics steps
    while (Clock::BeginStep()) {
        physics::BeginStep();
        world.Run(Hook::Step);
        RunStreams(Moment::Step);
        RunTweens(Moment::Step); // before the simulation, which then sees what they moved
        physics::Step();
        RunRoutines(Moment::AfterPhysics);
    }
    Clock::EndSteps();
    physics::EndSteps();

    // 3. Components
    FinishLoads();
    world.Run(Hook::Frame);

    // 4. What goes on over time
    RunRoutines(Moment::Frame);
    RunTweens(Moment::Frame);
    RunStreams(Moment::Frame);

    // 5. Animation
    animation::Advance();

    // 6. Last words
    world.Run(Hook::LateFrame);
    RunStreams(Moment::LateFrame);

    // 7. Output and end
    ui::LayOut();
    sound::Update();
    picture::Draw();
    RunRoutines(Moment::EndOfFrame);
    physics::EndFrame();
    world.EndFrame();
    ChangeScenes();
}

void EndRun() {
    Application::Quit();
    EndRoutines(); // while what they let go of is still there
    World::Current().Clear();
    CallRunEnds();
    Clock::Reset();
    Application::Reset();
    Log::ForgetRepeats();
}

} // namespace engine
