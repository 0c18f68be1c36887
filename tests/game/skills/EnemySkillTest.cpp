/*
 * Checks the bookkeeping of EnemySkill with a small skill that needs a second to hit. A request is
 * accepted, holds a state lock while its routine runs, and is answered through its callback. The
 * cases end it by a hit, a reset, or the loss of the skill or its target.
 */
#include "game/skills/EnemySkill.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"

using namespace game;

namespace {

// Hits its target after a second.
class SlowBlow final : public EnemySkill {
    COMPONENT(SlowBlow, EnemySkill)
public:
    SlowBlow() : EnemySkill(SkillType::CloseAttack) {}
    int hits = 0;

    void Strike(Ref<SceneObject> target, Done callback) {
        // A refused request is answered with false from in here, so Strike just returns and the
        // running blow keeps its target and lock.
        if (!Accept(std::move(callback), target)) return;
        Hold(Locked::State);
        Perform(Swing());
    }

private:
    Routine Swing() {
        co_await Seconds(1);
        Target().SetName("Struck");
        ++hits;
        Answer(true);
    }
};
COMPONENT_FIELDS(SlowBlow) {}

} // namespace

TEST_CASE("enemy skills: a request gets exactly one answer, and leaves no lock") {
    TestWorld world;
    CharacterController& enemy = SceneObject::Create("Enemy").Add<CharacterController>();
    SceneObject& target = SceneObject::Create("Target");
    const Ref<SlowBlow> skill = enemy.Object().Add<SlowBlow>();
    skill->InitModule(enemy);
    // False alone fits the three interrupted cases. With a second request the refusal comes first,
    // while the blow is still swinging, and the hit follows.
    std::vector<bool> answers, expected{false};
    const auto note = [&](bool success) { answers.push_back(success); };

    skill->Strike(target, note);
    world.Step(10);
    CHECK(enemy.IsLock(Locked::State));
    SUBCASE("it hits, and a second request is refused meanwhile") {
        skill->Strike(target, note);
        CHECK(enemy.IsLock(Locked::State));
        expected = {false, true};
    }
    SUBCASE("it is reset") { skill->InitSkill(); }
    SUBCASE("it is destroyed") { Destroy(*skill); }
    SUBCASE("its target goes") { Destroy(target); }
    world.Step(120);
    CHECK(answers == expected);
    CHECK(!enemy.IsLock(Locked::State));
    // One hit goes with a last answer of true, none with false. The reference is empty once the
    // skill is destroyed.
    if (skill) CHECK(skill->hits == int(expected.back()));
}
