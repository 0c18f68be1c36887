#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/input/Key.h"
#include "engine/loop/TestWorld.h"
#include "game/characters/CharacterController.h"
#include "tests/journey/Hands.h"

namespace game {
enum class StateType;
}

namespace journey {

using namespace engine;

enum Direction { kLeft = -1, kRight = 1 };
enum Jumps { kOnce, kTwice }; // the second one at the top of the first

constexpr int kNewGame = 0; // in place of a checkpoint: from the logo on, until the opening has begun

// A place along the way: an object by its name or path, perhaps some units to its right, or an x as the file
// of the current checkpoint's room has it. "Crate", {"Crate", -1.5f}, 42.
struct Spot {
    Spot(const char* name, float offset = 0) : name(name), x(offset) {}
    Spot(double x) : x(float(x)) {}
    std::string Text() const;

    std::string name;
    float x;
};

// The end of a step: a spot is reached, Until("Gate"), or something comes true,
// Until("the gate is open", [&] { return gate.IsOpen(); }).
struct Until {
    explicit Until(Spot spot) : what("he is at " + spot.Text()), spot(std::move(spot)) {}
    Until(std::string what, std::function<bool()> isTrue)
        : what(std::move(what)), isTrue(std::move(isTrue)) {}

    std::string what;
    std::optional<Spot> spot;
    std::function<bool()> isTrue;
};

// Plays the game as a person does: with keys, looking at where things are. See README.md beside this file.
//
// A step fails when it takes too long, when the robot dies unasked, and at any warning or error in the log.
// It then throws Error, which tells where he stands and in which state, and names a picture of it.
class Player {
public:
    // Both return when the robot stands and the screen shows him.
    explicit Player(int checkPoint, int framesPerSecond = 60, Device device = Device::Keys);
    explicit Player(std::string tryOutRoom, int framesPerSecond = 60); // "tryout/first"
    ~Player();

    // Walking and jumping: PlayerOnFoot.cpp
    void Walk(Direction direction, const Until& until); // goes on: the next step takes his speed over
    void WalkTo(const Spot& spot);                      // and stops there
    void Reach(int checkPoint, Direction direction = kRight);
    void Jump(Jumps jumps = kOnce);                      // straight up, until he has landed
    void JumpTo(const Spot& spot, Jumps jumps = kOnce);  // from where he is; steers in the air
    void Leap(Direction direction, Jumps jumps = kOnce); // from the next edge or wall, as far as he can
    void LeapTo(const Spot& spot, Jumps jumps = kOnce);  // the same, but he aims
    void WalkToDeath(Direction direction);               // until he is back at the checkpoint
    void AwaitRevival();

    // Between levels
    void AwaitTitle(float mostSeconds = kPatience);
    void AwaitLevel(float mostSeconds = kPatience); // until he stands in it
    void PassTitle();                               // begins the game, or goes on with it
    void WatchOpening();                            // until the robot is his

    // Keys and time, of which all verbs are made
    void Hold(Key key);
    void Release(Key key);
    void Tap(Key key);
    void Steer(int direction);           // holds left or right; 0 lets go of both
    void Drag(Vector3 from, Vector3 to); // with the mouse or a finger
    void Wait(float seconds);
    void Wait(const Until& until, float mostSeconds = kPatience);
    // Runs frames until "isOver" says so; it is asked before each, and may press keys.
    void Do(const std::string& what, const std::function<bool()>& isOver, float mostSeconds = kPatience);

    // Looking
    game::CharacterController& Robot() const;
    Vector2 Place() const; // of his feet, in the world
    Vector2 Velocity() const;
    float XOf(const Spot& spot) const;
    bool IsIn(game::StateType state) const;
    bool IsOnGround() const;
    bool IsAtTheEnd() const;                               // the end screen or the credits are shown
    bool Touches() const { return m_Hands.AreOnScreen(); } // the screen, having neither keys nor a pad
    bool IsThorough() const { return m_IsThorough; }       // he goes into the side rooms too
    int CheckPoint() const;
    int Frame() const { return m_Frame; }
    SceneObject& Find(const std::string& name) const; // in the current room before any other
    template <class T>
    T& Find(const std::string& name) const {
        return *Find(name).GetBelow<T>(true);
    }
    // "moved" is what has to get to the spot: the robot, or what he pushes.
    bool HasCome(const Until& until, Vector2 moved, Direction direction) const;
    void Expect(bool isTrue, const std::string& what);
    [[noreturn]] void Fail(const std::string& why);

    // With PICTURES=folder in the environment, each step leaves one there, and so does this.
    void Picture(const std::string& name);

    // For tests that go beyond what a person can do
    TestWorld& World() { return *m_World; }
    void MayDie(bool may = true) { m_MayDie = may; }
    void BeThorough() { m_IsThorough = true; }
    void ExpectInLog(const std::string& part);          // a warning or an error that has to come
    std::function<void(double realSeconds)> AfterFrame; // hears what each one took

    static constexpr float kPatience = 60; // s of the game that a step may take

private:
    struct Press {
        int frame;
        Key key;
        bool down;
    };
    struct Awaited {
        std::string part;
        bool came = false;
    };

    void Start();
    void OpenWorld();
    void CloseWorld();
    void Hear(const LogEntry& entry);
    void Feed(Key key, bool down);
    void RunFrame();
    void RunToEdge(Direction direction);
    void Fly(const std::string& what, Jumps jumps, const std::function<int()>& steering);
    std::string Whereabouts() const;
    std::string PictureOfFailure();
    Vector2 RoomOrigin() const;

    int m_CheckPoint = 0;
    std::string m_Room; // in its place
    int m_FramesPerSecond;
    Hands m_Hands;
    std::unique_ptr<TestWorld> m_World;
    uint64_t m_Listening = 0;
    std::vector<std::string> m_Complaints; // of the log
    std::vector<Awaited> m_Awaited;
    std::vector<Press> m_Presses; // all so far
    std::vector<Key> m_Held;
    int m_Frame = 0, m_Steps = 0, m_Pictures = 0;
    std::string m_Step;
    bool m_MayDie = false, m_IsThorough = false;
};

} // namespace journey
