/*
 * Checks which of the things a body touches is chosen for interaction, and what those things hear
 * of it. Toucher holds a weightless body at the origin, lays things against it and takes them
 * away, with two steps after each move so that the contacts get reported. A TouchedThing appends
 * its calls to one string, which lets a test compare their order too.
 */
#include "game/characters/interact/Interact.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/type/Fields.h"
#include "game/characters/items/ItemController.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace game {
namespace {

class TouchedThing final : public InteractiveComponent {
    COMPONENT(TouchedThing, InteractiveComponent)
public:
    using InteractiveComponent::isActivateEvent;
    int priority = 0;
    InteractiveType offer = InteractiveType::Null;
    std::string heard;

    int Priority() override { return priority; }
    InteractiveType GetInteractiveType() override { return offer; }
    void StartTrigger(InteractiveType contact, Sender) override { heard += NameOf(contact) + " "; }
    void EndInteract() override { heard += "End "; }
    void OnEventActivate(bool on) override { heard += on ? "On " : "Off "; }
};
COMPONENT_FIELDS(TouchedThing) {}

struct Toucher {
    Toucher() {
        object.Add<BoxCollider>();
        object.Add<RigidBody>().SetGravityScale(0);
        object.Add<ItemController>().Init();
    }
    TouchedThing& Touch(int priority, bool isTrigger = true) {
        SceneObject& other = SceneObject::Create("Thing");
        other.SetLayer(Layers::Number("Walks"));
        other.GetTransform().SetPosition({0.99f, 0});
        other.Add<BoxCollider>().SetTrigger(isTrigger);
        TouchedThing& thing =
            other.Add<TouchedThing>([](TouchedThing& made) { made.isActivateEvent = true; });
        thing.priority = priority;
        world.Step(2);
        return thing;
    }
    void TakeAway(TouchedThing& thing) {
        thing.GetTransform().SetPosition({9, 0});
        world.Step(2);
    }

    TestWorld world;
    SceneObject& object = SceneObject::Create("Somebody");
    Interact& touch = object.Add<Interact>();
};

} // namespace

TEST_CASE_FIXTURE(Toucher, "of what is touched the first with the highest priority is chosen") {
    TouchedThing &low = Touch(0), &first = Touch(1), &second = Touch(1);
    low.offer = InteractiveType::ZipLine;
    // The offer decides here, so low is found despite its priority of 0. The next update goes by
    // priority and drops it again.
    CHECK(touch.FindInteractType(InteractiveType::ZipLine));
    CHECK(touch.curInteractObj == &low);
    CHECK(!touch.FindInteractCharacter(CharacterType::Zephrin)); // they have no character
    CHECK(touch.UpdateCurrentInteractObj());
    // Both others have priority 1, and the one touched earlier wins.
    CHECK(touch.curInteractObj == &first);

    TakeAway(low);
    // It hears the end although another thing was the chosen one by then.
    CHECK(low.heard == "TriggerStr TriggerEnd End ");
    CHECK(touch.curInteractObj == &first);

    // No step follows, so the next choice has to cope with a thing that is already gone.
    DestroyNow(first.Object());
    CHECK(touch.UpdateCurrentInteractObj());
    CHECK(touch.curInteractObj == &second);
    TakeAway(second);
    // Losing the last contact clears the choice without another update.
    CHECK(!touch.curInteractObj);
}

TEST_CASE_FIXTURE(Toucher, "something solid hears of the body and of its switch, and is never chosen") {
    TouchedThing& wall = Touch(0, false);
    CHECK(touch.IsCollisionLayerMask("Walks"));
    CHECK(!touch.IsCollisionLayerMask("Box"));
    CHECK(!touch.UpdateCurrentInteractObj());
    TakeAway(wall);
    CHECK(!touch.IsCollisionLayerMask("Walks"));
    Messages::SendTo(wall, "MSG_ACTIVATE", true);
    // The switch reaches it after the contact is over, and unlike a trigger it hears no End.
    CHECK(wall.heard == "CollisionStr CollisionEnd On ");
}

} // namespace game
