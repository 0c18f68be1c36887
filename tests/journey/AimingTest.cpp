// Whatever he stands beside, an arm that is used there gives control back.

#include <fmt/format.h>

#include "engine/physics/Physics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/core/InteractiveItem.h"
#include "game/skills/SkillManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;
using game::Locked, game::SkillType;

constexpr int kWithoutArms = 700000; // from this checkpoint on
constexpr float kControlWithin = 5;  // s after the key is let go
// Tried on both sides of the thing, from close by outwards.
constexpr float kAside[] = {0.4f, -0.4f, 1.5f, -1.5f, 2.5f, -2.5f, 4, -4};
constexpr Locked kHelpless = Locked::Input | Locked::Move | Locked::Physics | Locked::Ability | Locked::Skill;

// From lamps, ropes and what he uses he jumps or lets go.
static void AwaitControl(Player& player, const std::string& what) {
    int frame = 0;
    player.Do(
        what,
        [&] {
            // Space goes down and up in turns of ten frames, because a key that stays down is
            // pressed only once. Frames 1 to 4 hold it, 5 to 9 release it, 10 to 14 hold it again.
            ++frame % 10 < 5 ? player.Hold(Key::Space) : player.Release(Key::Space);
            return player.Robot().m_skill->Await() && !player.Robot().IsLock(kHelpless);
        },
        kControlWithin);
    // The condition can come true in a frame that holds the key, so it is let go here for the next
    // try.
    player.Release(Key::Space);
}

// Where his feet would be, if he has room to stand there.
static std::optional<Vector3> PlaceToStand(Vector2 near) {
    const QueryFilter solid(Layers::Mask({"Walks", "SceneObject", "Box"}), false);
    // A box 0.5 wide and 1 high starts with its centre one above the point and sinks by up to 3,
    // so ground down to 2.5 below the point is found.
    const CastHit ground = Physics::BoxCast(near + Vector2::Up, {0.5f, 1}, 0, Vector2::Down, 3, solid);
    // No hit means no ground in reach; a distance of 0 means that the box began inside something
    // solid, so he has no room.
    if (!ground || ground.distance == 0) return {};
    // The centre of the box rests 0.5 above the ground. Taking off 0.49 leaves his feet 0.01 above
    // it: for ground at y = 2 the centre is at 2.5 and the place at 2.01.
    return Vector3(ground.centroid - Vector2(0, 0.49f));
}

static void TryArm(Player& player, Key arm, Vector3 place, bool isInAir, const std::string& where) {
    player.Robot().GetTransform().SetPosition(place);
    player.Robot().m_Motor2D->Teleport(place);
    player.Wait(0.1f);
    if (isInAir) player.Tap(Key::Space);
    player.Hold(arm);
    player.Wait(0.2f);
    player.Release(arm);
    AwaitControl(player, where);
}

static void TryArmsAt(int checkPoint) {
    CAPTURE(checkPoint);
    Player player(checkPoint, 30);
    player.MayDie();
    for (const SkillType arm : {SkillType::Magnetic, SkillType::Exchange})
        player.Robot().SetZephCom(arm, true);
    // Every thing gets up to 32 tries: eight distances, two arms, on the ground and in the air.
    // They share one player, so each try must end with him in control before the next begins.
    for (const Ref<game::InteractiveItem>& thing : SceneObject::FindAll<game::InteractiveItem>())
        for (const float aside : kAside)
            for (const Key arm : {kMagnetKey, kExchangeKey})
                for (const bool isInAir : {false, true}) {
                    // Asked before every single try, as any of the earlier ones may have ended the
                    // room.
                    if (!thing) continue; // its room has gone meanwhile
                    const Vector2 near = Vector2(thing->GetTransform().Position()) + Vector2(aside, 0);
                    const std::string where =
                        fmt::format("use arm {} {} beside {}{}", int(arm), aside, thing->Object().Path(),
                                    isInAir ? ", in the air" : "");
                    // Places without ground or room are passed over and do not count as failures.
                    if (const auto place = PlaceToStand(near)) TryArm(player, arm, *place, isInAir, where);
                }
}

TEST_CASE("journey: an arm gives control back within 5 s, whatever he stands beside") {
    // Picks checkpoints that end in 01 and lie below 700000: 600101 would be taken, 600102 and
    // 700101 not. A try that throws fails its own checkpoint, and the loop goes on to the next.
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs())
        if (checkPoint % 100 == 1 && checkPoint < kWithoutArms) CHECK_NOTHROW(TryArmsAt(checkPoint));
}
