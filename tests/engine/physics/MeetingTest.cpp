/*
 * Moves boxes into and out of each other and checks which trigger and contact calls their
 * components get, in what order and how often. Add builds a box below a parent of its own, with an
 * Ear that turns the calls into signs. A test changes something, steps the TestWorld and compares
 * what Heard returns with the expected string. Heard also empties the record, so a check sees just
 * the time since the one before, and the order of steps and reads is part of the test.
 */
#include <doctest/doctest.h>

#include <functional>
#include <optional>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/TouchEvents.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "tests/engine/physics/Things.h"

using namespace engine;

namespace {

// Writes down what it hears: "(" ")" for triggers, "[" "]" for contacts, "." while either goes on.
class Ear : public Component {
    COMPONENT(Ear, Component)
public:
    std::string Heard() { return std::exchange(m_Heard, ""); }
    std::function<void(Collider&)> onEnter, onExit;
    // The other side of the latest trigger enter, trigger exit or contact begin; a contact end
    // leaves it as it was.
    Ref<Collider> last;

protected:
    void OnTriggerEnter(Collider& other) override {
        m_Heard += "(";
        last = other;
        if (onEnter) onEnter(other);
    }
    void OnTriggerStay(Collider&) override {
        // A run of stays, from one pair over many steps or from several pairs, shrinks to one dot,
        // so the expected strings don't depend on the number of steps. Contact stays are not
        // written down: a long contact is "[]".
        if (!m_Heard.ends_with(".")) m_Heard += ".";
    }
    void OnTriggerExit(Collider& other) override {
        m_Heard += ")";
        last = other;
        if (onExit) onExit(other);
    }
    void OnContactBegin(const Contact& contact) override {
        m_Heard += "[";
        CHECK(contact.own->Body() == contact.ownBody);
        last = contact.other;
    }
    void OnContactEnd(const Contact&) override { m_Heard += "]"; }

private:
    std::string m_Heard;
};
COMPONENT_FIELDS(Ear) {}

enum class Kind { NoBody, Static, Kinematic, Dynamic };
constexpr Kind kKinds[] = {Kind::NoBody, Kind::Static, Kind::Kinematic, Kind::Dynamic};

struct Thing {
    SceneObject* object;
    RigidBody* body = nullptr;
    Ear* ear;
    BoxCollider* box;
};

// Below a parent, so that this can be moved too.
Thing Add(Kind kind, bool trigger, Vector2 place) {
    Thing thing;
    thing.object = &AddBox(place, {1, 1}, &SceneObject::Create("Parent"));
    thing.box = thing.object->Get<BoxCollider>().Get();
    thing.box->SetTrigger(trigger);
    thing.ear = &thing.object->Add<Ear>();
    // The body stays null here, so a test must not use it for this kind.
    if (kind == Kind::NoBody) return thing;
    thing.body = &thing.object->Add<RigidBody>([&](RigidBody& body) {
        body.SetType(kind == Kind::Static      ? BodyType::Static
                     : kind == Kind::Kinematic ? BodyType::Kinematic
                                               : BodyType::Dynamic);
        // Without weight a dynamic box moves just by what the test does to it.
        body.SetGravityScale(0);
    });
    return thing;
}

} // namespace

TEST_CASE("whatever moves a collider: triggers report every pair, contacts need a dynamic body") {
    enum class Way { Write, Parent, MoveTo, Velocity };
    for (Way way : {Way::Write, Way::Parent, Way::MoveTo, Way::Velocity})
        for (Kind moving : kKinds)
            for (Kind fixed : kKinds)
                for (int triggers : {0, 1, 2, 3}) {
                    // Without a body there is nothing to call MoveTo or SetVelocity on. The
                    // comparison relies on these two standing last in Way.
                    if (way >= Way::MoveTo && moving == Kind::NoBody) continue;
                    // A static body doesn't follow a velocity, so it would not arrive.
                    if (way == Way::Velocity && moving == Kind::Static) continue;
                    INFO("way ", int(way), ", moving ", int(moving), ", fixed ", int(fixed), ", triggers ",
                         triggers);
                    TestWorld world;
                    // Bit 1 makes the target a trigger and bit 2 the mover: 0 is neither, 3 is
                    // both.
                    const Thing target = Add(fixed, triggers & 1, {0, 0});
                    const Thing mover = Add(moving, triggers & 2, {-3, 0});
                    const auto go = [&](Vector2 step, int count) {
                        for (int i = 0; i < count; ++i) {
                            Transform& own = mover.object->GetTransform();
                            if (way == Way::Write) own.Translate(step, Space::World);
                            if (way == Way::Parent) own.Parent()->Translate(step, Space::World);
                            // The goal is counted from where the box is now, so one that was
                            // pushed back goes on from there.
                            if (way == Way::MoveTo) mover.body->MoveTo(PlaceOf(*mover.ear) + step);
                            // Physics steps last 0.02 s, so 50 times the way per second covers
                            // just that way in one step.
                            if (way == Way::Velocity) mover.body->SetVelocity(step * 50);
                            world.Step();
                        }
                    };
                    // Unhindered, this leads from -3 to -0.8. Boxes one unit wide meet at -1, so
                    // they overlap by 0.2 at the end. The fifteen steps back lead to -2.3, well
                    // apart again.
                    go({0.1f, 0}, 22);
                    go({-0.1f, 0}, 15);
                    // Without a dynamic body two solid boxes pass through each other unheard, a
                    // kinematic one into a static one for example. One trigger is enough to turn
                    // the pair into a trigger pair for both sides, even if neither has a body.
                    const bool meet = triggers || moving == Kind::Dynamic || fixed == Kind::Dynamic;
                    const std::string expected = !meet ? "" : triggers ? "(.)" : "[]";
                    CHECK(target.ear->Heard() == expected);
                    CHECK(mover.ear->Heard() == expected);
                }
}

TEST_CASE("changes to two that touch end what they end, once for both sides") {
    struct Case {
        std::string what;
        std::function<void(Thing& changed, Thing& other)> change;
        std::string trigger, contact; // what both hear from then on
    };
    // An empty string means that the contact outlived the change without a new begin, "." that the
    // trigger goes on, and ")(." that it ended and began anew. Ignoring the pair or joining it by
    // a hinge ends a contact but leaves a trigger alone.
    const Case cases[] = {
        {"resized",
         [](Thing& t, Thing&) {
             t.box->SetSize({1.2f, 1});
         },
         ".", ""},
        {"scaled",
         [](Thing& t, Thing&) {
             t.object->GetTransform().SetLocalScale({-1, 1.1f, 1});
         },
         ".", ""},
        {"other type", [](Thing& t, Thing&) { t.body->SetType(BodyType::Kinematic); }, ".", ""},
        {"other mass", [](Thing& t, Thing&) { t.body->SetMass(7); }, ".", ""},
        {"other parent", [](Thing& t, Thing&) { t.object->GetTransform().SetParent({}); }, ".", ""},
        {"off and on", [](Thing& t, Thing&) { t.box->SetEnabled(false), t.box->SetEnabled(true); }, ")(.",
         "]["},
        {"off", [](Thing& t, Thing&) { t.box->SetEnabled(false); }, ")", "]"},
        {"parent off", [](Thing& t, Thing&) { t.object->Parent()->SetActive(false); }, ")", "]"},
        {"not simulated", [](Thing& t, Thing&) { t.body->SetSimulated(false); }, ")", "]"},
        {"ignored", [](Thing& t, Thing& o) { Physics::Ignore(*t.box, *o.box, true); }, ".", "]"},
        {"joined",
         [](Thing& t, Thing& o) {
             t.object->Add<HingeJoint>([&](HingeJoint& hinge) { hinge.SetConnectedBody(*o.body); });
         },
         ".", "]"},
    };
    for (bool trigger : {false, true})
        for (const Case& one : cases) {
            INFO(one.what, trigger ? ", trigger" : ", contact");
            TestWorld world;
            Thing box = Add(Kind::Dynamic, false, {0, 1});
            // The trigger reaches from 0 to 1 and overlaps the box by half. The solid floor has
            // its top at 0.5, just where the box's underside is, and there the box gets weight to
            // keep it down.
            Thing floor = Add(Kind::Static, trigger, {0, trigger ? 0.5f : 0});
            box.body->SetGravityScale(trigger ? 0 : 1);
            world.Step(80); // the box sleeps
            CHECK(floor.ear->Heard() == (trigger ? "(." : "["));
            // Drops the beginning, so that the checks below see only what the change caused.
            box.ear->Heard();
            one.change(box, floor);
            world.Step(3);
            const std::string expected = trigger ? one.trigger : one.contact;
            CHECK(floor.ear->Heard() == expected);
            CHECK(box.ear->Heard() == expected);
        }
}

TEST_CASE("whoever heard the beginning hears the end, and only they, while the other can still be asked") {
    TestWorld world;
    Thing zone = Add(Kind::NoBody, true, {0, 0});
    Thing guest = Add(Kind::Kinematic, false, {0, 0});
    world.Step();
    // Added while the touch goes on: it gets the stays from the next step on, but it had no enter
    // and so gets no exit.
    Ear& late = zone.object->Add<Ear>();
    world.Step();
    CHECK(zone.ear->Heard() == "(.");
    CHECK(late.Heard() == ".");

    // doctest runs the test from the top once for each subcase, so every way of parting starts
    // from the same touch and ends at the two checks at the bottom.
    SUBCASE("destroyed: at the end of the frame") {
        zone.ear->onExit = [&](Collider& other) { CHECK(other.Object().IsDestroyed()); };
        Destroy(*guest.object);
        CHECK(zone.ear->Heard() == "");
        // With time standing still no physics step is due, so the exit has to come with the end of
        // the frame.
        Clock::SetTimeScale(0);
        world.Step();
    }
    SUBCASE("destroyed now: within the call") { DestroyNow(*guest.object); }
    SUBCASE("the zone is switched off") {
        zone.object->SetActive(false);
        CHECK(zone.ear->Heard() == "");
        world.Step();
        // The guest's ear was not read before, so this is its whole story, with a single exit.
        CHECK(guest.ear->Heard() == "(.)");
    }
    SUBCASE("both at once") {
        zone.object->SetActive(false);
        guest.object->SetActive(false);
        world.Step();
    }
    CHECK(zone.ear->Heard() == ")");
    CHECK(late.Heard() == "");
}

TEST_CASE("a step from one zone into the next ends with the enter, whatever the handlers do") {
    TestWorld world;
    Thing first = Add(Kind::NoBody, true, {0, 0});
    Thing second = Add(Kind::NoBody, true, {2, 0});
    Thing guest = Add(Kind::Kinematic, false, {0, 0});
    world.Step();
    guest.object->GetTransform().SetPosition({2, 0});
    world.Step();
    // The old zone's exit comes before the new zone's enter. There is no dot, because neither
    // touch has lasted for a second step.
    CHECK(guest.ear->Heard() == "()(");
    CHECK(guest.ear->last == second.box);

    // The zone is older: its handler comes first, and the guest never hears of it.
    first.ear->Heard();
    // The guest is destroyed while the step is still handing out calls, and another handler
    // throws. The step has to finish all the same, and the first zone still gets the exit that
    // belongs to its enter.
    first.ear->onEnter = [](Collider& other) { DestroyNow(other.Object()); };
    second.ear->onExit = [](Collider&) { throw Error("a broken handler"); };
    world.ExpectError("a broken handler");
    guest.object->GetTransform().SetPosition({0, 0});
    // Taken before the step: the plain pointer in guest dangles once the guest is destroyed, while
    // a Ref turns empty.
    const Ref<Ear> ear = guest.ear;
    world.Step();
    CHECK(!ear);
    CHECK(first.ear->Heard() == "()");
}

TEST_CASE("layers that never meet, and parts of one body, do not report each other") {
    TestWorld world;
    Thing zone = Add(Kind::NoBody, true, {0, 0});
    Thing guest = Add(Kind::Dynamic, false, {0, 0});
    // The part lies below the guest's body and belongs to it. It is a trigger right on top of the
    // guest's own box, yet nothing may be heard of that.
    SceneObject& part = AddBox({0, 0}, {1, 1}, guest.object);
    part.Get<BoxCollider>()->SetTrigger(true);
    part.SetLayer(7);
    physics::Simulation::Current().GetLayerTable().SetNeverMeet(3, 0);
    physics::Simulation::Current().GetLayerTable().SetNeverMeet(3, 7);
    zone.object->SetLayer(3);
    world.Step();
    CHECK(guest.ear->Heard() == "");
    zone.object->SetLayer(4); // counts from the next step; the body hears of both its colliders
    world.Step();
    CHECK(guest.ear->Heard() == "((");
    zone.object->SetLayer(3);
    world.Step();
    CHECK(guest.ear->Heard() == "))");
    CHECK(Physics::OverlapCircle({0, 0}, 0.1f).size() == 3); // queries do not ask the table
}

TEST_CASE("touches can be heard without a component") {
    TestWorld world;
    const Thing floor = Add(Kind::NoBody, false, {0, 0});
    const Thing box = Add(Kind::Dynamic, false, {0, 1.05f});
    box.body->SetGravityScale(1);
    TouchEvents& events = TouchEvents::Of(*floor.object);
    int begun = 0, stays = 0, ended = 0;
    // The returned Subscription is dropped, which doesn't end the listening: begun still has to
    // become 1.
    events.OnContact(TouchEvents::Enter, [&](const Contact& contact) {
        ++begun;
        CHECK(contact.otherBody == box.body);
        CHECK(std::abs(contact.point.y - 0.5f) < 0.02f);
    });
    // Declared before it is assigned, so that the callback can cancel its own subscription from
    // within the third call.
    Subscription staying;
    staying = events.OnContact(TouchEvents::Stay, [&](const Contact&) {
        if (++stays == 3) staying.Cancel();
    });
    events.OnContact(TouchEvents::Exit, [&](const Contact&) { ++ended; });
    world.Step(100);
    Destroy(*box.object);
    world.Step();
    CHECK(begun == 1);
    CHECK(stays == 3);
    CHECK(ended == 1);
}
