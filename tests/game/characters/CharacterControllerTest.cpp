/*
 * Tests what characters share whatever they are: locks, abilities, skills and the weight they pass
 * on to each other. The worlds are built in code and stepped by hand, without a room. Two small
 * components, one adding up time and one calling back, show whether a step reached them and in
 * which order.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/items/ItemController.h"
#include "game/frame/GameSystemManager.h"
#include "game/interactives/core/InteractiveItem.h"
#include "game/skills/SkillManager.h"

namespace game {
namespace {

// Adds up the step time that reaches it, so that time divided by 0.02 is the number of steps it
// took part in.
class TimingAbility final : public Ability {
    COMPONENT(TimingAbility, Ability)
public:
    TimingAbility() : Ability(AbilityType::Filth) {}
    float time = 0;
    void Process(float dt) override { time += dt; }
};
COMPONENT_FIELDS(TimingAbility) {}

class OrderSkill final : public Skill {
    COMPONENT(OrderSkill, Skill)
public:
    std::function<void()> onUpdate;
    void Updata(float) override { onUpdate(); }
};
COMPONENT_FIELDS(OrderSkill) {}

// Sets IsAuto, and no test calls Init on such an item; the skill test leaves IsAuto alone and
// calls Init itself.
ItemController& MakeItem(ControllerCom parts = {}, PressLv weight = PressLv::Lv1) {
    return SceneObject::Create("Item").Add<ItemController>([=](ItemController& item) {
        item.IsAuto = true;
        item.GetCom = parts;
        item.pressLv = weight;
    });
}

} // namespace

TEST_CASE("locks are not counted, and may be taken together") {
    TestWorld world;
    CharacterController& item = MakeItem();
    item.Lock(Locked::Move | Locked::Jump, true);
    item.Lock(Locked::Move, true);
    // Move was taken twice and is free after being given back once. Skill was not taken at all,
    // and giving it back does no harm.
    item.Lock(Locked::Move | Locked::Skill, false);
    CHECK(item.Locks() == (Locked::Null | Locked::Jump));
    item.LockNoAll();
    CHECK(item.Locks() == Locked::Null);
}

TEST_CASE("an ability that was asked for joins the steps, which rest when they should") {
    TestWorld world;
    ItemController& item = MakeItem(ControllerCom::AbilityManager);
    // Nobody has added this ability: asking for it creates it, on an object of its own below the
    // item.
    const Ref<TimingAbility> ability = item.m_AbilityManager->FinAbility<TimingAbility>(AbilityType::Filth);
    CHECK(ability->Object().Path() == "/Item/Ability/TimingAbility");
    world.Step(5);
    CHECK(ability->time == doctest::Approx(0.1f));

    const std::function<void(bool)> rests[] = {
        [&](bool on) { item.isActive = !on; },
        [&](bool on) { item.Lock(Locked::Ability, on); },
        [&](bool on) { ability->SetEnabled(!on); },
        [&](bool on) { GameSystemManager::Instance().IsPause = on; },
    };
    // Three steps at rest must add nothing and the one after them 0.02, so each switch has to stop
    // the ability and let it go on at once. Each is undone before the next, so none hides another.
    for (const auto& rest : rests) {
        ability->time = 0;
        rest(true);
        world.Step(3);
        rest(false);
        world.Step();
        CHECK(ability->time == doctest::Approx(0.02f));
    }
}

TEST_CASE("skills are updated from the last to the first") {
    TestWorld world;
    SceneObject& object = SceneObject::Create("Enemy");
    SceneObject& skills = SceneObject::Create("Skill", &object);
    std::string order;
    // The name is copied into the callback, because the loop variable is gone by the time the step
    // calls it; order is shared by reference.
    for (const char name : {'a', 'b'}) skills.Add<OrderSkill>().onUpdate = [&, name] { order += name; };
    ItemController& enemy = object.Add<ItemController>();
    enemy.GetCom = ControllerCom::Skill;
    enemy.Init();
    world.Step();
    CHECK(order == "ba");
}

TEST_CASE("a character weighs what stands on it, each one once, and what it holds") {
    TestWorld world;
    ItemController &box = MakeItem({}, PressLv::Lv2), &middle = MakeItem(), &top = MakeItem();
    box.PressLvCharacter = {middle, top};
    middle.PressLvCharacter = {top};
    // The box's own 2, then 1 for middle and 1 for top make 4. Top is listed on the box and on
    // middle; counted twice it would give 5.
    box.UpdatePressLv();
    CHECK(box.pressLv == PressLv::Lv4);

    InteractiveItem& handle = box.Object().Add<InteractiveItem>();
    handle.InitModule(box);
    // Top now carries the box, which weighs 4, on top of its own 1. Putting it down takes off the
    // same 4.
    top.Data->AddHoldObj(handle, InteractiveType::Pickup);
    CHECK(top.pressLv == PressLv::Lv5);
    top.Data->RemoveHoldObj(InteractiveType::PutDown);
    CHECK(top.pressLv == PressLv::Lv1);
}

} // namespace game
