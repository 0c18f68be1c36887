/*
 * Walks the player to a console and works it with the use key. TakeHold steps up, faces the thing
 * and keeps the key down until he is in one of three using states; LetGo releases it and waits
 * until he is in none of them. Press is the two in a row, and Operate holds a second key in
 * between.
 */
#include "tests/journey/PlayerAtConsoles.h"

#include "engine/run/Clock.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"

namespace journey {

using game::StateType;

constexpr float kArmsLength = 0.45f;

static bool IsUsingSomething(const Player& player) {
    return player.IsIn(StateType::Interact) || player.IsIn(StateType::RotateSwitch) ||
           player.IsIn(StateType::UseHandle);
}

void StepUpTo(Player& player, const char* name) {
    player.WalkTo({name, player.Place().x < player.XOf(name) ? -kArmsLength : kArmsLength});
    const bool isToTheRight = player.Place().x < player.XOf(name);
    player.Do(std::string("face ") + name, [&] { // he may have come back from a step too far
        const bool faces = player.Robot().m_Motor2D->IsFacingRight() == isToTheRight;
        player.Steer(faces ? 0 : isToTheRight ? kRight : kLeft);
        return faces;
    });
}

void TakeHold(Player& player, const char* name) {
    StepUpTo(player, name);
    player.Hold(kUseKey);
    player.Do(
        std::string("take hold of ") + name, [&] { return IsUsingSomething(player); }, 5);
}

void LetGo(Player& player) {
    player.Release(kUseKey);
    player.Do(
        "let go", [&] { return !IsUsingSomething(player); }, 5);
}

void Press(Player& player, const char* name) {
    TakeHold(player, name);
    LetGo(player);
}

void Operate(Player& player, const char* name, Key key, const Until& until) {
    constexpr float kLeastHold = 1.1f; // s; a console takes no notice of an earlier release
    TakeHold(player, name);
    // Time counts from when he has hold: a condition that comes true after 0.4 s leaves about 0.7
    // s of holding on before LetGo. If he comes free by himself, that wait ends at once.
    const double start = Clock::GameTime();
    player.Hold(key);
    player.Wait(until);
    player.Release(key);
    player.Do("hold on", [&] { return !IsUsingSomething(player) || Clock::GameTime() > start + kLeastHold; });
    LetGo(player);
}

} // namespace journey
