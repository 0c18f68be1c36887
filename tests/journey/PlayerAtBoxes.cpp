/*
 * Moves boxes and climbs them by steering the player while polling the box's own position. Push
 * and Pull both end in MoveBox, which steers until the box has come where it should, then stops
 * and lets the use key go. Pull takes hold of the box first and then walks away from it.
 */
#include "tests/journey/PlayerAtBoxes.h"

#include "game/characters/hero/ZephDetection.h"
#include "game/characters/states/StateType.h"
#include "tests/journey/PlayerAtConsoles.h"

namespace journey {

constexpr float kAtTheBox = 1.1f; // from its middle

static Direction TowardsBox(const Player& player, const char* box) {
    return player.Place().x < player.XOf(box) ? kRight : kLeft;
}

static void MoveBox(Player& player, const char* box, Direction direction, const Until& until) {
    player.Steer(direction);
    player.Do(
        std::string("move ") + box + " until " + until.what,
        [&] { return player.HasCome(until, Vector2(player.Find(box).GetTransform().Position()), direction); },
        20);
    player.Steer(0);
    player.Release(kUseKey);
    player.Wait(0.1f);
}

void Push(Player& player, const char* box, const Until& until) {
    MoveBox(player, box, TowardsBox(player, box), until);
}

void Pull(Player& player, const char* box, const Until& until) {
    const Direction towards = TowardsBox(player, box);
    // The pulling state alone is not enough: the transform he holds has to be this box's, or he
    // might drag another one.
    const auto holdsIt = [&] {
        const auto held = player.Robot().m_Detection.As<game::ZephDetection>()->InteractTf();
        return player.IsIn(game::StateType::PullAndPush) && held.Get() == &player.Find(box).GetTransform();
    };
    if (!holdsIt()) player.Walk(towards, {std::string("he holds ") + box, holdsIt});
    player.Steer(0);
    player.Hold(kUseKey);
    player.Wait(0.2f);
    MoveBox(player, box, Direction(-towards), until);
}

void ClimbOnto(Player& player, const char* box) {
    // From further off he first walks to 1.65 from the middle, on his own side: left of the box
    // the direction is +1, so the offset is -1.65.
    if (std::abs(player.XOf(box) - player.Place().x) > 1.5f * kAtTheBox)
        player.WalkTo({box, -1.5f * kAtTheBox * float(TowardsBox(player, box))});
    player.JumpTo(box, kTwice);
    player.Expect(player.Place().y > player.Find(box).GetTransform().Position().y, "he stands on it");
}

} // namespace journey
