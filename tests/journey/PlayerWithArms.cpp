/*
 * Works the magnet and exchange arms through the keys and watches the skills' own state to see
 * what came of it. AimAt leaves the arm's key held on the wanted target; PullTo and ExchangeWith
 * then let it go, which sets the arm off. Once he hangs on a lamp, SwingOn builds up speed, and
 * LetGo or DropTo takes him off it with the jump key.
 */
#include "tests/journey/PlayerWithArms.h"

#include <random>

#include "engine/physics/RigidBody.h"
#include "game/frame/GameSystemManager.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Selects.h"
#include "game/skills/exchange/ExchangeSkill.h"
#include "game/skills/magnetic/MagneticSkill.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

using game::MagneticState;
using game::SkillType;

constexpr int kMostCandidates = 8;

static game::ArmSkill& ArmOf(Player& player, Key key) {
    // Any key but kMagnetKey means the exchange arm. The result is dereferenced at once, so he
    // must own the arm already.
    return *player.Robot().m_skill->FinAbility<game::ArmSkill>(key == kMagnetKey ? SkillType::Magnetic
                                                                                 : SkillType::Exchange);
}

static MagneticState MagnetState(Player& player) {
    return static_cast<game::MagneticSkill&>(ArmOf(player, kMagnetKey)).state;
}

static void Frames(Player& player, int count) {
    // The counter is this function's own copy, counted down each time the condition is asked.
    player.Do("look", [&] { return count-- <= 0; });
}

void AimAt(Player& player, Key arm, const char* target) {
    const game::Selects& selection = ArmOf(player, arm).Selection();
    const Transform& wanted = player.Find(target).GetTransform();
    player.Hold(arm);
    // Something must be selected before the loop, which dereferences the selection.
    player.Do(
        "aim at " + std::string(target), [&] { return bool(selection.GetCurSelectTrans()); }, 2);
    // Each press of "up" moves to another candidate, and the target itself or its parent may be
    // what was named. After eight changes without a match the ninth round fails, so a target out
    // of reach can't loop for ever.
    for (int tries = 0; !selection.GetCurSelectTrans()->IsBelow(wanted); ++tries) {
        player.Expect(tries < kMostCandidates, std::string(target) + " is within reach");
        player.Hold(kUpKey);
        // Remembered before the condition is first asked, so that the change can be told from the
        // old choice.
        const Ref<Transform> before = selection.GetCurSelectTrans();
        player.Do(
            "choose another", [&] { return selection.GetCurSelectTrans() != before; }, 1);
        player.Release(kUpKey);
        Frames(player, 12);
    }
    player.Expect(bool(selection.Interactive()), std::string(target) + " is in sight");
}

void PullTo(Player& player, const char* lamp) {
    AimAt(player, kMagnetKey, lamp);
    player.Steer(0);
    player.Release(kMagnetKey);
    player.Do(
        "fly to " + std::string(lamp), [&] { return MagnetState(player) == MagneticState::HangIn; }, 2);
    player.Wait(0.1f);
}

void SwingOn(Player& player, Direction direction, float reach) {
    // The link is found through the arm's current selection, so he must still hang on the lamp he
    // aimed at, and it must be part of a chain.
    const game::ChainObject& link = *ArmOf(player, kMagnetKey)
                                         .Selection()
                                         .Interactive()
                                         ->GetCharacterInfo()
                                         ->GetAbove<game::ChainObject>();
    player.Do("swing on the lamp", [&] {
        if (MagnetState(player) != MagneticState::HangIn) player.Fail("the lamp has let him go");
        const float speed = link.rig->Velocity().x * float(direction);
        // He pushes the way the link already moves, as on a rope, but the distance is that of the
        // link from its rope, not his own.
        player.Steer(speed >= 0 ? direction : -direction);
        return speed > 0 &&
               (link.Position().x - link.rope->GetTransform().Position().x) * float(direction) > reach;
    });
}

// Returns with the jump key still held; both callers release it later.
static void JumpOffLamp(Player& player) {
    player.Hold(Key::Space);
    player.Do(
        "let go of the lamp", [&] { return MagnetState(player) == MagneticState::Null; }, 1);
}

void LetGo(Player& player, int direction, float seconds) {
    player.Steer(direction);
    JumpOffLamp(player);
    player.Wait(seconds);
    player.Release(Key::Space);
}

void DropTo(Player& player, const Spot& spot) {
    // Taken before he lets go, so the goal stays put even if the thing named moves while he falls.
    const float x = player.XOf(spot);
    JumpOffLamp(player);
    player.Do("drop to " + spot.Text(), [&] {
        const float way = x - player.Place().x;
        player.Steer(std::abs(way) < 0.2f ? 0 : way > 0 ? kRight : kLeft);
        return player.IsOnGround();
    });
    player.Release(Key::Space);
    player.Steer(0);
}

void ExchangeWith(Player& player, const char* thing) {
    AimAt(player, kExchangeKey, thing);
    player.Steer(0);
    player.Release(kExchangeKey);
    player.Do(
        "change places with " + std::string(thing), [&] { return ArmOf(player, kExchangeKey).Await(); }, 2);
}

void GetArmAt(Player& player, const char* device) {
    const auto isTold = [] { return game::GameSystemManager::Instance().IsPause; };
    player.Walk(player.XOf(device) > player.Place().x ? kRight : kLeft,
                {"the device holds him", [&] { return player.Robot().IsLock(game::Locked::Skill); }});
    player.Steer(0);
    player.Wait({"the new arm is shown", isTold}, 10);
    Frames(player, 45);
    player.Picture("new arm");
    player.Tap(Key::Escape);
    // The pause ends and the input lock is lifted separately; the next verb needs both.
    player.Wait({"he is free", [&] { return !isTold() && !player.Robot().IsLock(game::Locked::Input); }}, 5);
}

void Blunder(Player& player, Direction direction, int seed, const std::function<bool()>& isOver) {
    constexpr int kRound = 40; // frames, at 30 a second
    // The same checkpoint and seed give the same numbers, so a blunder that fails can be repeated.
    std::mt19937 dice(unsigned(player.CheckPoint() + seed));
    Key key = Key::Space;
    player.Do(
        "blunder about",
        [&] {
            const int beat = player.Frame() % kRound;
            if (beat == 0) {
                constexpr Key kTries[] = {Key::Space, Key::Space, Key::J, Key::K};
                player.Release(key);
                key = kTries[dice() % std::size(kTries)];
                // The dice are thrown before the direction is asked, so both directions use up
                // equally many numbers.
                const bool looksAround = dice() % 4 == 0 && direction == kRight;
                player.Steer(looksAround ? kLeft : direction);
            }
            // The key is down in frames 1 to 12 and 14 to 25 of a round, and up for the rest of
            // its 40. The gap at 13 makes two presses of it.
            const bool isHeld = beat != 0 && beat != 13 && beat < 26; // twice: a double jump
            isHeld ? player.Hold(key) : player.Release(key);
            return isOver();
        },
        200);
    player.Release(key);
    player.Steer(0);
}

} // namespace journey
