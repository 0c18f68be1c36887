/*
 * Drives menus, sticks, sliders and scrolling with fed input and checks what listeners hear. Feed
 * queues raw events, Step lets a frame handle them, and the outcome is read from listeners, from
 * Focus or from the controls. MenuWorld loads a scene and notes each click and toggle by name in
 * one string, which Taken returns and empties. Places are screen pixels: the test screen is 1280 x
 * 720, so one canvas unit is 2/3 of a pixel.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/picture/Camera.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Focus.h"
#include "engine/ui/OnScreenStick.h"
#include "engine/ui/PageScroller.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/ui/UiGroup.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

using namespace engine;
using input::Feed;
using Phase = Touch::Phase;

namespace {

struct MenuWorld : TestWorld {
    MenuWorld() {
        SceneLoader::Load("rooms/menu");
        Step();
        Clock::SetTimeScale(0); // menus work in a paused game
        // Appends the object's name and a blank. The name is copied into the listener, so it does
        // not depend on the loop's variable.
        for (const Ref<Button>& button : SceneObject::FindAll<Button>())
            button->Clicked().Add([this, name = button->Object().Name()] { events += name + " "; });
        // Toggles add a + when they go on and a - when they go off, so the order of changes can be
        // read too.
        for (const Ref<Toggle>& toggle : SceneObject::FindAll<Toggle>())
            toggle->Changed().Add(
                [this, name = toggle->Object().Name()](bool on) { events += name + (on ? "+ " : "- "); });
    }
    // Works as a pointer place because a canvas has its world in screen pixels.
    Vector2 Place(const char* name) { return Find<UiRect>(name).WorldArea().Centre(); }
    // Press and release fall into separate frames, with the pointer put in place before the press.
    void Click(Vector2 place, PointerButton button = PointerButton::Left) {
        Feed(PointerInput{place});
        Feed(PointerButtonInput{button, true});
        Step();
        Feed(PointerButtonInput{button, false});
        Step();
    }
    // Ends with Cancelled where the system takes the finger away, which must not count as a click.
    void Tap(Vector2 place, Phase end = Phase::Ended) {
        Feed(FingerInput{4, Phase::Began, place});
        Step();
        Feed(FingerInput{4, end, place});
        Step();
    }
    // Down and up arrive before the same step: a key tapped within one frame must still be
    // noticed.
    void Tap(Key key) {
        Feed(KeyInput{key, true});
        Feed(KeyInput{key, false});
        Step(2);
    }
    void Tap(PadElement button) {
        // The pad is plugged in before its first button is sent.
        Feed(PadPlugInput{1, true});
        Feed(PadInput{1, button, 1});
        Step();
        Feed(PadInput{1, button, 0});
        Step();
    }
    // Emptying the record means that a check sees just what came since the last one.
    std::string Taken() { return std::exchange(events, ""); }
    std::string Selected() { return Focus::Selected() ? Focus::Selected()->Name() : ""; }

    std::string events;
};

// Holds the targets of the calls wired in the template; CALL makes them reachable by name.
class Ringer : public Component {
    COMPONENT(Ringer, Component)
public:
    void Fail() { throw Error("no bell"); }
    void Ring(int times) { m_Rung += times; }
    int m_Rung = 0;
};
COMPONENT_FIELDS(Ringer) {
    CALL(Fail);
    CALL(Ring);
}

} // namespace

TEST_CASE("a button makes the calls that content wired, also after one that fails") {
    TestWorld world;
    SceneObject& canvas = SceneObject::Create("Canvas").Add<Canvas>().Object();
    SceneObject& bell = Instantiate(*Resources::Load<Template>("Templates/WiredButton"), &canvas);
    // The error thrown by Fail has to be logged, not passed on, or the call to Ring would never be
    // made.
    world.ExpectError("no bell");
    // The wired calls are kept apart from listeners added in code and must survive this.
    bell.Get<Button>()->Clicked().RemoveAll(); // of the code
    Focus::Select(bell);
    Feed(KeyInput{Key::Return, true});
    world.Step();
    CHECK(bell.Get<Ringer>()->m_Rung == 3);
}

TEST_CASE("a menu runs the same listeners for pointer, finger, keys and pad") {
    MenuWorld world;
    world.Click(world.Place("New journey"));
    CHECK(world.Taken() == "New journey ");
    // A click also selects, so keys and pad go on from the button last used.
    CHECK(world.Selected() == "New journey");
    world.Tap(world.Place("New journey"));
    CHECK(world.Taken() == "New journey ");
    world.Tap(Key::W); // as the arrow does
    CHECK(world.Selected() == "Continue");
    world.Tap(Key::Return);
    CHECK(world.Taken() == "Continue ");
    world.Tap(PadElement::Down);
    world.Tap(PadElement::South);
    CHECK(world.Taken() == "New journey ");
    world.Tap(Key::DownArrow); // "Leave" cannot be used
    CHECK(world.Selected() == "Loudness");
    world.Tap(Key::RightArrow);
    // On a slider, left and right change the value instead of moving the selection.
    CHECK(world.Find<Slider>("Loudness").Value() == 50);
    // A cancelled finger, a button that cannot be used and the right mouse button: none of them
    // may click.
    world.Tap(world.Place("Continue"), Phase::Cancelled);
    world.Click(world.Place("Leave"));
    world.Click(world.Place("Continue"), PointerButton::Right);
    CHECK(world.Taken() == "");
    world.Click({1, 1}); // beside the panel
    CHECK(world.Selected() == "");
}

TEST_CASE("the selection goes on after half a second, then ten times a second") {
    MenuWorld world;
    Focus::Select(world.Find("Room 1"));
    Feed(KeyInput{Key::DownArrow, true});
    // The first of these steps moves to Room 2 at once. A step lasts 0.02 s, so the 26th completes
    // the half second, and five more make a tenth.
    world.Step(25);
    CHECK(world.Selected() == "Room 2");
    world.Step();
    CHECK(world.Selected() == "Room 3");
    world.Step(5);
    CHECK(world.Selected() == "Room 4");
    world.Find("Rooms").SetActive(false);
    // No step is needed: a selected object that is hidden together with its list no longer counts.
    CHECK(world.Selected() == "");
}

TEST_CASE("a drag that starts on a toggle scrolls the list and does not click") {
    MenuWorld world;
    const Vector2 start = world.Place("Room 3");
    Feed(PointerInput{start});
    Feed(PointerButtonInput{PointerButton::Left, true});
    world.Step();
    Feed(PointerInput{start + Vector2(0, 3)}); // less than 10 canvas units on this screen
    world.Step();
    CHECK(world.Place("Room 3") == start);
    // 60 pixels are 90 canvas units, past the threshold. The list then follows the whole way from
    // the start, including the part spent below the threshold.
    Feed(PointerInput{start + Vector2(0, 60)});
    world.Step();
    CHECK(world.Place("Room 3") == start + Vector2(0, 60));
    Feed(PointerButtonInput{PointerButton::Left, false});
    world.Step();
    CHECK(world.Taken() == "");
    world.Click(world.Place("Room 3"));
    // The group turns the old toggle off before the new one reports that it is on.
    CHECK(world.Taken() == "Room 1- Room 3+ ");
    world.Click(world.Place("Room 3")); // the last one that is on
    CHECK(world.Taken() == "");
    // The rule that one stays on binds clicks, not code.
    world.Find<Toggle>("Room 3").SetIsOn(false);
    CHECK(world.Taken() == "Room 3- ");
}

TEST_CASE("what lies on top gets the pointer, unless its group lets it through") {
    MenuWorld world;
    // Created last below the menu, so it lies on top, and at 3000 units it covers the whole
    // screen.
    SceneObject& mask = SceneObject::Create("Mask", &world.Find("Menu"));
    mask.Get<UiRect>()->SetSize({3000, 3000});
    // A clear colour alone does not let the pointer through, as the first case shows; the group's
    // alpha of 0 does.
    mask.Add<UiImage>().SetColour(Colour::Clear);
    UiGroup& group = mask.Add<UiGroup>();
    struct Case {
        float alpha;
        bool catches, reaches;
    };
    for (const Case& c : {Case{1, true, false}, {0.1f, true, false}, {0, true, true}, {1, false, true}}) {
        group.SetAlpha(c.alpha);
        group.SetCatchesPointer(c.catches);
        world.Click(world.Place("Continue"));
        CHECK((world.Taken() == "Continue ") == c.reaches);
    }
    // The mask still lets the pointer through after the last case, so it is the panel's group that
    // stops this click.
    world.Find("Panel").Add<UiGroup>().SetInteractable(false);
    world.Click(world.Place("Continue"));
    CHECK(world.Taken() == "");
}

TEST_CASE("canvases over everything lie above those in a camera's picture") {
    TestWorld world;
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    // Held as Ref, since the objects are made inside the loop and used after it.
    Ref<SceneObject> buttons[2];
    for (Ref<SceneObject>& button : buttons) {
        Canvas& canvas = SceneObject::Create("Canvas").Add<Canvas>();
        button = SceneObject::Create("Button", &canvas.Object());
        button->Add<Button>();
    }
    // Taps the middle of the screen, where both buttons lie, and tells by the selection which one
    // was hit.
    const auto hit = [&] {
        Feed(FingerInput{1, Phase::Began, {640, 360}});
        Feed(FingerInput{1, Phase::Ended, {640, 360}});
        world.Step();
        return Focus::Selected();
    };
    // With equal order the canvas made later is on top.
    CHECK(hit() == buttons[1]);
    Canvas& upper = *buttons[1]->GetAbove<Canvas>();
    upper.SetCamera(camera);
    upper.SetOrder(5);
    // Order 5 does not help: it ranks below any canvas that is drawn over everything.
    CHECK(hit() == buttons[0]);
    buttons[0]->SetActive(false);
    CHECK(hit() == buttons[1]);
    DestroyNow(camera.Object());
    // Without its camera the canvas has no picture to be hit in, and the other button is hidden,
    // so the tap clears the selection.
    CHECK(!hit());
}

TEST_CASE("two fingers hold the stick and a button, and the thumb may slide off both") {
    TestWorld world;
    SceneObject& canvas = SceneObject::Create("Canvas").Add<Canvas>().Object();
    SceneObject& left = SceneObject::Create("Stick", &canvas);
    OnScreenStick& stick = left.Add<OnScreenStick>();
    SceneObject& right = SceneObject::Create("Jump", &canvas);
    // 600 units are 400 pixels, which is where the second finger goes down.
    right.Get<UiRect>()->SetAnchoredPosition({600, 0});
    Button& jump = right.Add<Button>();
    const Vector2 centre(640, 360); // 2/3 of a pixel a canvas unit
    Feed(FingerInput{1, Phase::Began, centre});
    Feed(FingerInput{2, Phase::Began, centre + Vector2(400, 0)});
    world.Step();
    CHECK(stick.Direction() == Vector2());
    CHECK(jump.GetLook() == Control::Look::Pressed);
    // 33.3333 pixels are 50 units and give a direction of 0.5, so the stick is fully out at 100
    // units.
    Feed(FingerInput{1, Phase::Moved, centre + Vector2(0, 33.3333f)});
    // 200 pixels away from the button's middle, yet the finger that pressed it keeps it pressed.
    Feed(FingerInput{2, Phase::Moved, centre + Vector2(600, 0)});
    world.Step();
    CHECK((stick.Direction() - Vector2(0, 0.5f)).Length() < 0.001f);
    CHECK(jump.GetLook() == Control::Look::Pressed);
    // 450 units is far beyond the full 100: the direction keeps its length of 1.
    Feed(FingerInput{1, Phase::Moved, centre + Vector2(-300, 0)});
    Feed(FingerInput{2, Phase::Ended, centre + Vector2(600, 0)});
    world.Step();
    CHECK(stick.Direction() == Vector2(-1, 0));
    CHECK(jump.GetLook() != Control::Look::Pressed);
    // A hidden stick must let go at once, or the player would walk on.
    left.SetActive(false);
    CHECK(stick.Direction() == Vector2());
    // Moved while the stick is hidden, so the place has to be looked up when it returns.
    Feed(FingerInput{1, Phase::Moved, centre + Vector2(0, 33.3333f)});
    left.SetActive(true);
    world.Step(2);
    CHECK((stick.Direction() - Vector2(0, 0.5f)).Length() < 0.001f); // the thumb has stayed
    left.SetActive(false);
    // This time the finger is lifted while the stick is hidden; it must not be picked up again.
    Feed(FingerInput{1, Phase::Ended, centre});
    world.Step();
    left.SetActive(true);
    world.Step(2);
    CHECK(stick.Direction() == Vector2());
}

TEST_CASE("a slider stays in its range and tells only of changes") {
    MenuWorld world;
    // One expected error for each of the two changes below; the other is announced further down.
    world.ExpectError("a bad listener");
    Slider& slider = world.Find<Slider>("Loudness");
    std::string events;
    slider.Changed().Add([&](float value) { events += std::to_string(int(value)) + " "; });
    slider.Changed().Add([](float) { throw Error("a bad listener"); });
    // Comes after the listener that throws and must still be called.
    slider.Changed().Add([&](float) { events += "! "; });
    world.ExpectError("a bad listener");
    // Already the value in the scene, so nothing is told. 500 is held to 100, the new maximum
    // pulls it to 80, and the minimum of 10 changes nothing.
    slider.SetValue(40);
    slider.SetValue(500);
    slider.SetMaximum(80);
    slider.SetMinimum(10);
    CHECK_THROWS(slider.SetValue(NAN));
    CHECK(events == "100 ! 80 ! ");
    const Rect way = world.Find<UiRect>("Way").WorldArea();
    // The left end of the slider's way stands for its minimum.
    world.Click({way.min.x, way.Centre().y});
    CHECK(slider.Value() == 10);
}

TEST_CASE("a scroll area tells each move once, and that it has come to rest") {
    MenuWorld world;
    ScrollArea& area = world.Find<ScrollArea>("Rooms");
    // Lets the scene's first layout and moves pass before the listener is added.
    world.Step(5);
    std::vector<float> seen;
    area.Moved().Add([&](Vector2 position) { seen.push_back(position.y); });
    world.Step(3);
    CHECK(seen.empty());
    CHECK(area.Position() == Vector2(0, 1)); // what fits stays at the left

    Feed(PointerInput{world.Place("Rooms")});
    Feed(WheelInput{{0, -2}}); // 80 units
    world.Step(3);
    // One call for the move and one, with the same position, for coming to rest.
    REQUIRE(seen.size() == 2);
    CHECK(seen[0] == seen[1]);
    // y runs from 1 at the top to 0 at the end. The list is 952 units high and 600 are visible, so
    // 80 units are 80 / 352 of the way.
    CHECK(seen[0] == doctest::Approx(1 - 80.0f / (952 - 600)));

    Transform& list = world.Find("List").GetTransform();
    list.SetLocalPosition(list.LocalPosition() + Vector3(0, 50)); // as a glide does
    world.Step(3);
    // A move made straight on the transform is noticed as well and again gives two calls.
    CHECK(seen.size() == 4);

    area.SetPosition({0, 0.5f});
    CHECK(area.Position().y == doctest::Approx(0.5f)); // at once
    CHECK_THROWS(area.SetPosition({0, NAN}));
    area.SetVelocity({0, 3000}); // upwards, past the end
    // The area may run past its end for a while; the second run below waits until it has come back
    // and stands still.
    const int frames = world.RunUntil([&] { return area.Position().y < 0; });
    CHECK(frames < 10);
    world.RunUntil([&] { return area.Velocity() == Vector2(); });
    CHECK(area.Position().y == doctest::Approx(0));
}

TEST_CASE("pages settle while the old one is still current") {
    TestWorld world;
    Clock::SetTimeScale(0);
    SceneObject& canvas = SceneObject::Create("Canvas").Add<Canvas>().Object();
    SceneObject& frame = SceneObject::Create("Pages", &canvas);
    frame.Get<UiRect>()->SetSize({900, 600});
    SceneObject& content = SceneObject::Create("Content", &frame);
    content.Get<UiRect>()->SetSize({900, 600});
    // The content is handed over while the component is being added, so it must exist before.
    PageScroller& pages =
        frame.Add<PageScroller>([&](PageScroller& p) { p.SetContent(*content.Get<UiRect>()); });
    for (const char* name : {"A", "B", "C"}) pages.Add(SceneObject::Create(name));
    std::string events;
    pages.Settled().Add([&] {
        // Writes the current page, then the target: "02" shows that the listener is called before
        // the old page is given up.
        events += std::to_string(pages.Current()) + std::to_string(pages.Target()) + " ";
        // Going to the page already aimed at must not settle again, or the record would hold
        // further entries.
        pages.GoTo(pages.Target()); // as a menu does that follows its pages
    });
    pages.GoTo(7);
    // There are three pages, so 7 is held to the last index, 2.
    CHECK(pages.Target() == 2);
    world.Step(60);
    CHECK(events == "02 ");
    CHECK(pages.Current() == 2);
    CHECK(world.Find<UiRect>("C").WorldArea().Centre() == Vector2(640, 360));

    const auto drag = [&](float way) {
        // The whole drag arrives in one frame; 60 steps then leave time to settle.
        Feed(FingerInput{1, Phase::Began, {640, 360}});
        Feed(FingerInput{1, Phase::Moved, {640 + way, 360}});
        Feed(FingerInput{1, Phase::Ended, {640 + way, 360}});
        world.Step(60);
    };
    // 200 pixels are 300 units, a third of a page, enough to go back from page 2 to 1.
    drag(200);
    CHECK(pages.Current() == 1);
    // 90 units are a tenth of a page. The page stays, but coming to rest is told all the same, as
    // "11".
    drag(-60); // too short: it snaps back
    CHECK(pages.Current() == 1);
    CHECK(events == "02 21 11 ");
}
