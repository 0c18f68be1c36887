/*
 * Checks how rectangles get their size and place from anchors, pivots, grids and the canvas scale.
 * CanvasWorld supplies a canvas, and objects created below it come with a UiRect. Most cases
 * change a property and read the result without a step between, so layout has to be brought up to
 * date by the reading itself; OnLayoutDone is the exception and is awaited with Step.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/loop/TestWorld.h"
#include "engine/type/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/UiRect.h"

using namespace engine;

namespace {

struct CanvasWorld : TestWorld {
    CanvasWorld() : canvas(SceneObject::Create("Canvas").Add<Canvas>().Object()) {}
    UiRect& Add(SceneObject& parent, const char* name = "Rect") {
        return *SceneObject::Create(name, &parent).Get<UiRect>();
    }
    SceneObject& canvas;
};

// Shared by all Reporters and kept between cases, so a case sets it to 0 before counting.
int reports = 0;
class Reporter : public Component {
    COMPONENT(Reporter, Component)
protected:
    void OnLayoutDone() override { ++reports; }
};
COMPONENT_FIELDS(Reporter) {}

} // namespace

TEST_CASE("a canvas fits its 1920 x 1080 units into any screen, and its world is screen pixels") {
    CanvasWorld world;
    UiRect& corner = world.Add(world.canvas);
    corner.SetAnchorMin({1, 1});
    corner.SetAnchorMax({1, 1});
    corner.SetPivot({1, 1});
    struct Case {
        int width, height;
        float scale;
    };
    // The scale is the smaller of width / 1920 and height / 1080. For 1024 x 768 that is 0.533
    // rather than 0.711, for 2000 x 540 it is 0.5 rather than 1.04.
    for (const Case& c :
         {Case{1920, 1080, 1}, {960, 540, 0.5f}, {1024, 768, 1024 / 1920.0f}, {2000, 540, 0.5f}}) {
        Application::SetSize(c.width, c.height, false);
        CHECK(world.canvas.Get<Canvas>()->Scale() == c.scale); // at once
        const Rect area = corner.WorldArea();
        // Anchors and pivot lie in the upper right corner, so that corner of the rectangle must
        // meet the screen's.
        CHECK((area.Max() - Vector2(float(c.width), float(c.height))).Length() < 0.001f);
        CHECK(area.size.x == doctest::Approx(100 * c.scale));
    }
}

TEST_CASE("a rectangle follows its anchors, and nobody reads an old place") {
    CanvasWorld world;
    UiRect& panel = world.Add(world.canvas);
    panel.SetSize({400, 200});
    panel.SetPivot({0, 1});
    UiRect& bar = world.Add(panel.Object()); // along the lower edge, 10 units inside
    bar.SetAnchorMin({0, 0});
    bar.SetAnchorMax({1, 0});
    bar.SetOffsetMin({10, 10});
    bar.SetOffsetMax({-10, 30});
    // 400 - 10 - 10 = 380 wide, and 30 - 10 = 20 high.
    CHECK(bar.Size() == Vector2(380, 20));
    // Positions count from the panel's pivot, its upper left corner, to the bar's middle: 10 + 380
    // / 2 = 200 across, and -200 + 10 + 20 / 2 = -180.
    CHECK(bar.GetTransform().LocalPosition() == Vector3(200, -180));
    panel.SetSize({600, 300});
    CHECK(bar.Size() == Vector2(580, 20));
    CHECK(bar.GetTransform().LocalPosition() == Vector3(300, -280));

    bar.GetTransform().SetLocalPosition({310, -280}); // as tweens do
    // Moving the transform is taken over as an offset from the anchors: 310 - 300 = 10. It then
    // outlasts the resize below, where 200 + 10 = 210.
    CHECK(bar.AnchoredPosition() == Vector2(10, 20));
    panel.SetSize({400, 200});
    CHECK(bar.GetTransform().LocalPosition() == Vector3(210, -180));
    panel.SetPivot({1, 1});
    // The origin has moved to the upper right corner, 400 units further: 210 - 400 = -190.
    CHECK(bar.GetTransform().LocalPosition() == Vector3(-190, -180));
    CHECK_THROWS(panel.SetSize({NAN, 1}));
    CHECK(panel.Size() == Vector2(400, 200));
}

TEST_CASE("a window keeps its local place when it is hung below a layer, with all that it holds") {
    CanvasWorld world;
    SceneObject& window = SceneObject::Create("Window"); // as a template comes: without a canvas
    window.Add<UiRect>().SetAnchorMin({0, 0});
    window.Get<UiRect>()->SetAnchorMax({1, 1});
    window.Get<UiRect>()->SetSizeDelta({0, 0});
    UiRect& button = *SceneObject::Create("Button", &window).Get<UiRect>();
    button.SetAnchorMin({1, 0});
    button.SetAnchorMax({1, 0});
    // Noted before the new parent is set and written back after it, so that the window keeps its
    // local place and not its place in the world.
    const Vector3 place = window.GetTransform().LocalPosition();
    window.GetTransform().SetParent(world.canvas.GetTransform());
    window.GetTransform().SetLocalPosition(place);
    window.GetTransform().SetLocalScale(Vector3::One);
    // Anchors from corner to corner and no size of its own: the window fills the canvas.
    CHECK(window.Get<UiRect>()->Size() == Vector2(1920, 1080));
    CHECK(button.WorldArea().Centre() == Vector2(1280, 0)); // the screen is 1280 wide
    SceneObject& copy = Instantiate(button.Object(), &window);
    // The copy brings its own rectangle, and hanging it below another must not add a second.
    CHECK(copy.GetAll<UiRect>().size() == 1);
    CHECK(copy.Get<UiRect>()->WorldArea() == button.WorldArea());
}

TEST_CASE("a grid places active children in order") {
    struct Case {
        GridLayout::Fixed fixed;
        int count;
        Vector2 lastPlace, size; // of the fourth cell, and of all
    };
    // Cells are 100 x 100. With one column the fourth cell begins at -33 - 3 * 110 = -363, and the
    // whole is 4 * 100 + 3 * 10 + 33 + 5 = 468 high. With three columns the fourth cell opens a
    // second row, and the width is 3 * 100 + 2 * 20 + 5 + 5 = 350.
    const Case cases[] = {
        {GridLayout::Fixed::Columns, 1, {5, -363}, {110, 468}},
        {GridLayout::Fixed::Columns, 3, {5, -143}, {350, 248}}, // 3 + 1
        {GridLayout::Fixed::Rows, 1, {365, -33}, {470, 138}},
        {GridLayout::Fixed::Rows, 2, {125, -143}, {230, 248}}, // 2 + 2
    };
    for (const Case& c : cases) {
        CanvasWorld world;
        UiRect& list = world.Add(world.canvas);
        // With the pivot in the upper left corner, places in the list count from there, and y runs
        // downwards into the negative.
        list.SetPivot({0, 1});
        GridLayout& grid = list.Object().Add<GridLayout>();
        grid.SetFixed(c.fixed);
        grid.SetCount(c.count);
        grid.SetSpace({20, 10});
        grid.SetMargins({5, 5, 33, 5});
        list.Object().Add<FitContent>();
        // Made before the other four, so it would take the first cell if inactive children
        // counted.
        UiRect& hidden = world.Add(list.Object());
        UiRect* last = nullptr;
        for (int i = 0; i < 4; ++i) last = &world.Add(list.Object());
        hidden.Object().SetActive(false);
        const Rect area = last->Area();
        // The local position is that of the pivot; adding the area's left and upper edges gives
        // the upper left corner.
        CHECK(Vector2(last->GetTransform().LocalPosition()) + Vector2(area.min.x, area.Max().y) ==
              c.lastPlace);
        CHECK(list.Size() == c.size);
        hidden.Object().SetActive(true);
        CHECK(Vector2(hidden.GetTransform().LocalPosition()) ==
              Vector2(55, -83)); // its middle, in the first cell
    }
}

TEST_CASE("a grid without a count is one column, and says so") {
    CanvasWorld world;
    world.ExpectError("a grid needs cells");
    GridLayout& grid = world.Add(world.canvas).Object().Add<GridLayout>();
    grid.SetCount(0);
    // The second cell starts at the left edge, so it lies below the first and not beside it.
    CHECK(grid.Cell(1).min.x == 0);
}

TEST_CASE("components hear of a change of layout in or below them, once in a frame") {
    CanvasWorld world;
    reports = 0;
    UiRect& outer = world.Add(world.canvas);
    outer.Object().Add<Reporter>();
    UiRect& inner = world.Add(outer.Object());
    world.Step();
    // The first layout counts as a change; the step after it has nothing new and stays silent.
    CHECK(reports == 1);
    world.Step();
    CHECK(reports == 1);
    inner.SetSize({5, 5});
    inner.SetAnchoredPosition({5, 5});
    world.Step();
    // Two changes to the child in one frame reach the parent's component as a single report.
    CHECK(reports == 2);
}
