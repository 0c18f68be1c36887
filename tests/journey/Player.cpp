/*
 * Plays the game through key presses, one frame of a TestWorld at a time. Steps given as a
 * condition go through Do, which calls RunFrame until the condition holds or the time is up. Key
 * changes pass through Feed, which stores them with their frame number, so that a failed run can
 * be played again for its picture. Log entries gather in m_Complaints and are judged after each
 * frame. Fail ends the run: it closes the world before it throws, and a null m_World then tells Do
 * and the destructor that the failure has been reported.
 */
#include "tests/journey/Player.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/input/Feed.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/resource/SceneLoader.h"
#include "engine/type/Enum.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/StartAt.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "game/ui/windows/UIManager.h"

namespace journey {

using game::Util::GlobalData;

constexpr float kTapTime = 0.1f;    // s
constexpr float kSettleTime = 0.3f; // s in which the camera takes the robot up

static const char* PictureFolder() { return std::getenv("PICTURES"); }

static std::string WritePicture(const std::filesystem::path& folder, std::string name) {
    // Turns "tryout/first" into "tryout-first", so a room's name adds no folder to the path. The
    // letter is unsigned because isalnum is undefined for negative values.
    std::ranges::replace_if(
        name, [](unsigned char letter) { return !std::isalnum(letter); }, '-');
    std::filesystem::create_directories(folder);
    const std::filesystem::path path = folder / (name + ".png");
    std::ofstream(path, std::ios::binary) << Screen::Picture().Png();
    return path.string();
}

// Gives "x = 42" for 42, "Crate" for "Crate", and "Crate -1.5" for {"Crate", -1.5f}.
std::string Spot::Text() const {
    if (name.empty()) return fmt::format("x = {:g}", x);
    return x == 0 ? name : fmt::format("{} {:+g}", name, x);
}

// Beginning and end

Player::Player(int checkPoint, int framesPerSecond, Device device)
    : m_CheckPoint(checkPoint), m_FramesPerSecond(framesPerSecond), m_Hands(device) {
    Start();
}

Player::Player(std::string tryOutRoom, int framesPerSecond)
    : m_Room(std::move(tryOutRoom)), m_FramesPerSecond(framesPerSecond), m_Hands(Device::Keys) {
    Start();
}

Player::~Player() {
    if (!m_World) return; // it has failed, and told why
    // Closing comes first because the world may still log while it goes down, and the loops below
    // have to see those entries too.
    CloseWorld();
    for (const std::string& complaint : m_Complaints) TestWorld::Fail("in the log: " + complaint);
    for (const Awaited& awaited : m_Awaited)
        if (!awaited.came) TestWorld::Fail("this did not come in the log: " + awaited.part);
}

void Player::Start() {
    if (PictureFolder()) Screen::Open(DrawingMode::Stills);
    OpenWorld();
    // A try-out room leaves m_CheckPoint at 0, which equals kNewGame, so m_Room has to be asked as
    // well.
    if (m_Room.empty() && m_CheckPoint == kNewGame) PassTitle();
    AwaitLevel();
    m_Hands.TakeUp();
}

void Player::AwaitLevel(float mostSeconds) {
    // A reference, not a copy: the robot may be put there only while isIn is being polled.
    const Ref<game::CharacterController>& robot = game::LevelManager::Instance().Player;
    const auto isIn = [&] {
        return robot && robot->isInit && GlobalData().HasInGame && !GlobalData().ShowingMask;
    };
    Do("start", isIn, mostSeconds);
    Wait(kSettleTime);
}

void Player::AwaitTitle(float mostSeconds) {
    const auto isShown = [] {
        return game::UIManager::Instance().GetUI("EnterUI") && !GlobalData().ShowingMask;
    };
    Do("wait for the title", isShown, mostSeconds);
}

void Player::PassTitle() {
    AwaitTitle();
    Wait(kSettleTime);
    Tap(Key::Space);
}

void Player::WatchOpening() {
    if (Robot().GetTransform().Parent()) return; // he starts in a seat, whose locks stay
    Wait({"the opening is over",
          [&] { return Robot().Locks() == game::Locked::Null && !Robot().m_Input->IsAI(); }});
}

void Player::OpenWorld() {
    // Listening starts before the world exists, so what it logs while being built is heard and
    // fails the run after the first frame.
    m_Listening = Log::Subscribe([this](const LogEntry& entry) {
        if (entry.kind != LogKind::Note) Hear(entry);
    });
    m_World = std::make_unique<TestWorld>(m_Room);
    m_World->SetFrameTime(1.0 / m_FramesPerSecond);
    if (!m_Room.empty()) return;
    // The cast gives both branches the type void, which the conditional needs.
    m_CheckPoint == kNewGame ? void(SceneLoader::Load("Start")) : game::StartAt(m_CheckPoint);
}

void Player::CloseWorld() {
    // Goes before Unsubscribe, so that Hear still gets the last entries.
    m_World.reset();
    Log::Unsubscribe(m_Listening);
    Screen::Open(DrawingMode::Off); // not Close: shaders last as long as the program, and need their device
}

// Keys and time

void Player::Feed(Key key, bool down) {
    // A key already in the wanted state is left alone, so m_Presses holds changes only, and one
    // Release ends any number of Holds.
    if ((std::ranges::count(m_Held, key) > 0) == down) return;
    down ? m_Held.push_back(key) : void(std::erase(m_Held, key));
    m_Presses.push_back({m_Frame, key, down});
    m_Hands.Press(key, down);
}

void Player::Hold(Key key) { Feed(key, true); }
void Player::Release(Key key) { Feed(key, false); }

// The time of the tap counts from when the hands really press the key, for which they get up to 2
// s. At 60 frames a second it is then held for 6 frames, and one more frame lets the game see the
// release.
void Player::Tap(Key key) {
    Hold(key);
    Do(
        "find the button", [&] { return m_Hands.IsPressed(key); }, 2);
    Wait(kTapTime);
    Release(key);
    RunFrame();
}

// No frame runs between the two changes, so a turn from left to right has no frame with both keys
// or neither.
void Player::Steer(int direction) {
    Feed(Key::A, direction < 0);
    Feed(Key::D, direction > 0);
}

void Player::Drag(Vector3 from, Vector3 to) {
    constexpr int kStations = 12;
    constexpr float kPause = 0.05f; // s
    const auto point = [&](Vector3 place) {
        // Converted anew at each station, since the camera may move during the drag. The 15 pauses
        // of 3 frames make 45 frames at 60 a second.
        m_Hands.Point(Vector2(Camera::Main()->WorldToScreen(place)));
        Wait(kPause);
    };
    point(from);
    m_Hands.Grab(true);
    Wait(kPause);
    for (int i = 1; i <= kStations; ++i) point(from + (to - from) * (float(i) / kStations));
    m_Hands.Grab(false);
    Wait(kPause);
}

void Player::RunFrame() {
    using Time = std::chrono::steady_clock;
    const Ref<game::CharacterController> user = game::LevelManager::Instance().Player;
    // IsIn follows the robot and its state manager without a test, so both are tested first.
    const bool isAtWheel =
        user && user->isInit && user->m_StateManager && IsIn(game::StateType::RotateSwitch);
    // The hands move before the step, and outside the time that AfterFrame hears.
    isAtWheel ? m_Hands.TurnWheel(1 / float(m_FramesPerSecond)) : m_Hands.Look();
    const Time::time_point begin = Time::now();
    m_World->Step();
    ++m_Frame;
    if (AfterFrame) AfterFrame(std::chrono::duration<double>(Time::now() - begin).count());
    if (!m_Complaints.empty()) Fail("in the log: " + m_Complaints.front());
    // Fetched again, because the step may have replaced or removed the robot.
    const Ref<game::CharacterController> robot = game::LevelManager::Instance().Player;
    if (!m_MayDie && robot && robot->isInit && robot->IsDie()) Fail("he died");
}

void Player::Wait(float seconds) {
    // Rounds to whole frames: 0.3 s at 60 a second gives 18, and less than half a frame gives
    // none.
    for (int frames = int(std::lround(seconds * float(m_FramesPerSecond))); frames > 0; --frames) RunFrame();
}

void Player::Wait(const Until& until, float mostSeconds) {
    Steer(0);
    // Fixed before the first frame, for HasCome needs to know from which side he came. From x = 10
    // to a spot at 14 it is kRight, and the wait ends at 14 or beyond.
    const Direction side = until.spot && XOf(*until.spot) < Place().x ? kLeft : kRight; // where he is carried
    Do(
        "wait until " + until.what, [&] { return HasCome(until, until.spot ? Place() : Vector2(), side); },
        mostSeconds);
}

// The condition is asked before the limit, so one that comes true with the last frame still
// counts. The default 60 s are 3600 frames at 60 a second.
void Player::Do(const std::string& what, const std::function<bool()>& isOver, float mostSeconds) {
    m_Step = fmt::format("step {} ({})", ++m_Steps, what);
    const int last = m_Frame + int(mostSeconds * float(m_FramesPerSecond));
    try {
        while (!isOver()) {
            if (m_Frame >= last) Fail(fmt::format("it was not over after {:g} s", mostSeconds));
            RunFrame();
        }
    } catch (const Error& error) {
        // Fail has closed the world, so its error passes unchanged; any other Error goes through
        // Fail to get the step, the place and a picture.
        if (!m_World) throw; // it has told why
        Fail(error.what());
    }
    Picture(what);
}

// Looking

game::CharacterController& Player::Robot() const { return *game::LevelManager::Instance().Player; }
Vector2 Player::Place() const { return Vector2(Robot().Position()); }
bool Player::IsIn(game::StateType state) const { return Robot().m_StateManager->IsIn(state); }

// The human has no motor.
bool Player::IsOnGround() const {
    const auto human = Robot().Get<game::HumanPlayerController>();
    return human ? human->IsGounded() : Robot().m_Motor2D->IsGrounded();
}
Vector2 Player::Velocity() const {
    return Robot().m_Motor2D ? Vector2(Robot().m_Motor2D->Velocity()) : Robot().m_rigidbody->Velocity();
}

int Player::CheckPoint() const { return GlobalData().CurCheckPoint; }

static Ref<game::Scenes> CurrentRoom() {
    return game::SeamlessMapManager::Instance().RootOf(GlobalData().CurScene);
}

// Zero without a room, which makes room coordinates the same as world coordinates.
Vector2 Player::RoomOrigin() const {
    return CurrentRoom() ? Vector2(CurrentRoom()->GetTransform().Position()) : Vector2();
}

SceneObject& Player::Find(const std::string& name) const {
    if (const Ref<game::Scenes> room = CurrentRoom())
        for (const Ref<Transform>& below : room->GetAllBelow<Transform>(true))
            if (below->Object().Name() == name) return below->Object();
    return m_World->Find(name);
}

float Player::XOf(const Spot& spot) const {
    // With a crate at 20, {"Crate", -1.5f} gives 18.5; in a room whose origin is at 100, a plain
    // 42 gives 142.
    return spot.x + (spot.name.empty() ? RoomOrigin().x : Find(spot.name).GetTransform().Position().x);
}

bool Player::HasCome(const Until& until, Vector2 moved, Direction direction) const {
    // The sign of the direction turns the comparison round: going left to 10, he has come at 9.5
    // (-0.5 * -1 = 0.5) but not at 10.5. Overshooting counts as arriving.
    return until.spot ? (moved.x - XOf(*until.spot)) * float(direction) >= 0 : until.isTrue();
}

void Player::Picture(const std::string& name) {
    if (!PictureFolder()) return;
    const std::string start = m_Room.empty() ? std::to_string(m_CheckPoint) : m_Room;
    // The third picture from checkpoint 7 begins with "7-003-"; the padded number keeps the files
    // in the order of the steps.
    WritePicture(PictureFolder(), fmt::format("{} {:03} {}", start, ++m_Pictures, name));
}

// Failing

void Player::ExpectInLog(const std::string& part) { m_Awaited.push_back({part}); }

void Player::Hear(const LogEntry& entry) {
    const std::string& text = entry.text;
    if (entry.kind == LogKind::Error && m_World) m_World->ExpectError(text); // it is judged here
    bool isAwaited = false;
    // Runs through the whole list, as one entry may fulfil several parts. A part that came stays
    // in the list and excuses later entries too.
    for (Awaited& awaited : m_Awaited)
        if (text.find(awaited.part) != text.npos) isAwaited = awaited.came = true;
    if (!isAwaited) m_Complaints.push_back(text);
}

void Player::Expect(bool isTrue, const std::string& what) {
    if (!isTrue) Fail("after it, this is not so: " + what);
}

std::string Player::Whereabouts() const {
    const Ref<game::CharacterController> robot = game::LevelManager::Instance().Player;
    if (!robot || !robot->isInit) return "There is no robot.";
    // Relative to the room, so the x in the message can be used as a Spot.
    const Vector2 place = Place() - RoomOrigin();
    const std::string state = robot->m_StateManager ? NameOf(robot->m_StateManager->CurType()) : "none";
    return fmt::format("He is at ({:.2f}, {:.2f}) in the room of checkpoint {}, in the state {}.", place.x,
                       place.y, CheckPoint(), state);
}

// A run without drawing has no pixels, so the same keys are pressed again in one that has.
std::string Player::PictureOfFailure() {
    if (Screen::Mode() == DrawingMode::Off) {
        CloseWorld();
        Screen::Open(DrawingMode::Stills);
        OpenWorld();
        Recording keys;
        for (const Press& press : m_Presses) keys.Add(press.frame, KeyInput{press.key, press.down});
        keys.Play();
        // Steps the world directly: RunFrame would count on in m_Frame and call Fail again at the
        // same complaint or death.
        m_World->Step(m_Frame);
    }
    const std::string start = m_Room.empty() ? std::to_string(m_CheckPoint) : m_Room;
    return WritePicture(PictureFolder() ? PictureFolder() : "build/pictures", "failed " + start);
}

void Player::Fail(const std::string& why) {
    // Put together before the picture is taken, because the replay puts another world in place of
    // the one that failed.
    std::string text =
        fmt::format("{} at {} frames a second: {}.\n{}", m_Step, m_FramesPerSecond, why, Whereabouts());
    try {
        text += "\nSee " + PictureOfFailure();
    } catch (const std::exception& error) {
        text += std::string("\nThere is no picture: ") + error.what();
    }
    CloseWorld();
    throw Error(text);
}

} // namespace journey
