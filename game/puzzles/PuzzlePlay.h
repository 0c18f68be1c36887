#pragma once

#include "engine/object/Component.h"
#include "game/characters/CharacterTypes.h"
#include "game/foundation/time/Cooldown.h"
#include "game/foundation/time/PendingCall.h"

namespace engine {
class Cinematic;
}

namespace game {

class CharacterController;
class GameUI;
class InteractiveOjbEventTrigger;

namespace Puzzle {

// The time that the player spends at a puzzle: the robot is held, the camera shows the board and the HUD has
// the puzzle's controls. However it ends, he gets all three back. A second base of the puzzles' controllers.
class PuzzlePlay {
public:
    virtual ~PuzzlePlay() = default;

    void ActiveHandle(bool isActive); // "MSG_ACTIVATE"; refused when solved, and during the cooldown
    void QuitPuzzleHandle();          // "MSG_QUIT_PUZZLE"
    bool IsInPlay() const { return _isActive; }
    bool IsSolved() const { return _isSuccess; }

protected:
    static constexpr Locked kUsualLocks = Locked::Input | Locked::Skill;

    PuzzlePlay(float cooldown, Locked locks) : CD(cooldown), m_Locks(locks) {}

    // The controller's hooks call these.
    void Listen(Component& controller);                // when created
    void Begin(Component& controller, bool autoStart); // at its start
    bool TakesInput() const;                           // in play, and not paused
    void QuitOnInteract(bool mayQuit = true);          // in each frame that takes input
    void Abort();                                      // at a reset
    void GiveBack();                                   // when destroyed; harmless when nothing is held

    virtual void OnPlay(bool isActive) = 0;                   // play has begun or ended
    virtual Ref<SceneObject> Controls(GameUI& hud) const = 0; // its own part of the HUD
    virtual void OnActivateWhenSolved(bool) {}
    virtual void OnGivenBack() {} // the robot is free again
    virtual void Quit();          // through the console

    void SetPlay(bool isActive);             // whatever the cooldown says
    void ForgetPlay() { _isActive = false; } // without OnPlay: what is held stays held
    void Solve();                            // the same, for good
    void SpendConsole();
    void ShowHud(bool isActive);
    void HideControls();           // and the quit button; the robot's own buttons stay away
    bool HoldRobot(bool isActive); // with the camera; false without a robot
    void LockRobot(bool isActive);
    void Film(bool isActive);
    void FilmNextTarget();
    Ref<GameUI> Hud();

    Ref<Cinematic> PhoneCinema, PadCinema;
    Ref<InteractiveOjbEventTrigger> trigger; // the console
    float CD;                                // s between two changes of play, and before the first
    PendingCall m_Later;                     // the end of a camera move or a finish
    bool m_HasHud = false;                   // the HUD is not the robot's

private:
    void TellConsole();

    Locked m_Locks;
    Ref<Cinematic> cinema;
    Ref<GameUI> _gameUI;
    Ref<CharacterController> m_Held;
    Cooldown _cd;
    PendingCall m_AutoStart;
    bool _isActive = false, _isSuccess = false, _canQuit = false;
    bool m_IsConsoleSpent = false;
};

} // namespace Puzzle
} // namespace game

// In the COMPONENT_FIELDS of a controller.
#define PUZZLE_PLAY_FIELDS()           \
    FIELD(PhoneCinema, "PhoneCinema"); \
    FIELD(PadCinema, "PadCinema");     \
    FIELD(trigger, "trigger")
