/*
 * Draws small scenes and checks pixels, from sprites, materials and canvases to vector drawings
 * and debug lines. Most tests open the Screen in a drawing mode, build a TestWorld, add a camera
 * and something to see with the helpers below, and read colours from Camera::Capture or
 * Screen::Picture. Capture draws one camera at a size of its own and needs no step, while
 * Screen::Picture is read after world.Step. The drawing mode and other settings of the Screen are
 * static, so a test that needs one sets it itself.
 */
#include <doctest/doctest.h>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/drawing/DebugDraw.h"
#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/drawing/Painter.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/images/Svg.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/PlasmaRainbow.h"
#include "engine/resource/MadeAssets.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"

using namespace engine;

namespace {

// Left half red, right half clear green; y counts from the bottom, so the lower row differs.
Image Chequers() {
    Image image(4, 2);
    for (int y = 0; y < 2; ++y)
        for (int x = 0; x < 4; ++x)
            image.Set(x, y, x < 2 ? (y == 0 ? Colour::Red : Colour::Blue) : Colour{0, 1, 0, 0.5f});
    return image;
}

// One unit high, so that a sprite of 100 pixels fills the picture.
Camera& AddCamera() {
    // Orthographic, so sizes in the picture don't depend on depth. The height is fixed at one unit
    // and the width follows from the shape of the capture: 40 by 20 pixels show two units by one.
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({0, 0, -10});
    camera.SetLens(Camera::Lens::Orthographic);
    camera.SetHalfHeight(0.5f);
    return camera;
}

SpriteRenderer& AddSprite(Image image, float scale = 100) {
    // A sprite has 100 pixels to the unit, so at a scale of 100 one pixel of the image becomes one
    // unit, and the chequers are 4 units wide and 2 high.
    SpriteRenderer& renderer = SceneObject::Create("Sprite").Add<SpriteRenderer>();
    renderer.SetSprite(Sprite::Make(Texture::Make(image, Texture::Edge::Clamp, false)));
    renderer.GetTransform().SetLocalScale({scale, scale, 1});
    return renderer;
}

bool IsClose(Colour a, Colour b) {
    const Colour way = a - b;
    // The largest difference of the four channels counts. Blended colours are rounded to bytes, in
    // steps of about 0.004, so exact comparison would fail for 0.5.
    return std::max({std::abs(way.r), std::abs(way.g), std::abs(way.b), std::abs(way.a)}) < 0.01f;
}

} // namespace

TEST_CASE("pictures keep their pixels as PNG and as textures") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    for (const Image::Kind kind : {Image::Kind::Rgb, Image::Kind::Rgba, Image::Kind::Single}) {
        CAPTURE(int(kind));
        Image image(3, 2, kind);
        // All these values are whole numbers of 255ths, 0.2 being 51, so that bytes can hold them
        // exactly and == is fair below.
        image.Set(0, 0, {1, 0.2f, 0.4f, 0.6f});
        image.Set(2, 1, {0.8f, 0, 0, 1});
        const Image png = Image::Decode(image.Png());
        Texture& texture = Texture::Make(image);
        const Ref<Sprite> sprite = Sprite::Make(texture);
        // Read once before and once after the texture was drawn, because both ways have to give
        // the same pixels.
        const Image beforeDrawing = texture.ToImage();
        SceneObject::Create("Shown").Add<SpriteRenderer>().SetSprite(sprite);
        AddCamera().Capture(8, 8);
        const Image afterDrawing = texture.ToImage();
        for (const auto& [x, y] : {std::pair(0, 0), {1, 0}, {2, 1}}) {
            // Compared with what the image itself gives back, not with the colours set above,
            // since a kind with fewer channels doesn't keep all of them.
            CHECK(png.Get(x, y) == image.Get(x, y));
            CHECK(beforeDrawing.Get(x, y) == image.Get(x, y));
            CHECK(IsClose(afterDrawing.Get(x, y), image.Get(x, y)));
        }
    }
}

TEST_CASE("a sprite shows its part of the texture, upright, tinted and blended") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddCamera();
    SpriteRenderer& renderer = AddSprite(Chequers(), 50); // two units wide, one high
    Image seen = camera.Capture(40, 20);
    CHECK(seen.Get(5, 2) == Colour::Red);
    CHECK(seen.Get(5, 18) == Colour::Blue);
    CHECK(IsClose(seen.Get(30, 10), {0, 0.5f, 0})); // half clear over black

    renderer.SetColour({0.5f, 1, 1, 0.5f});
    // Red 1 times the tint 0.5 is 0.5, and an alpha of 0.5 over black halves it again.
    CHECK(IsClose(camera.Capture(40, 20).Get(5, 2), {0.25f, 0, 0}));

    renderer.SetColour(Colour::White);
    // The area starts at (0, 1) and is 2 by 1 pixels: the left half of the upper row, which is all
    // blue.
    renderer.SetSprite(Sprite::Make(*renderer.GetSprite()->GetTexture(), {{0, 1}, {2, 1}}, {0.5f, 0.5f}));
    CHECK(camera.Capture(40, 20).Get(20, 10) == Colour::Blue);

    // Nothing is stepped in between, so a destroyed texture has to vanish from the very next
    // capture.
    Destroy(*renderer.GetSprite()->GetTexture());
    CHECK(camera.Capture(40, 20).Get(20, 10) == Colour::Black);
}

TEST_CASE("rainbow clouds come out of nothing") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddCamera();
    PlasmaRainbow& clouds = AddSprite(Chequers()).Object().Add<PlasmaRainbow>();
    for (const float alpha : {0.0f, 1.0f}) {
        clouds.SetAlpha(alpha);
        world.Step();
        // Black is expected at an alpha of 0 and anything else at 1; comparing the two answers
        // checks both in one line. At 0 the sprite that carries the clouds must not show either.
        CHECK((camera.Capture(8, 8).Get(2, 2) == Colour::Black) == (alpha == 0));
    }
}

TEST_CASE("a camera's picture covers those of lower order, but for a clear background") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& upper = AddCamera();
    upper.SetOrder(1);
    // The upper camera shows layer 5 alone.
    upper.SetLayers({1 << 5});
    upper.SetBackground(Colour::Clear);
    AddCamera();
    AddSprite(Chequers());
    SpriteRenderer& small = AddSprite(Chequers(), 10);
    small.Object().SetLayer(5);
    small.SetSortingOrder(-1); // orders count within one camera's picture
    // Looks a little above the middle, in the upper row of the sprites, x pixels to the side.
    const auto seen = [&](int x) {
        world.Step();
        return Screen::Picture().Get(Application::Width() / 2 + x, Application::Height() / 2 + 30);
    };
    small.SetColour({0, 0, 1});
    CHECK(seen(-100) == Colour::Blue);
    // Out here the small sprite has ended, so the clear background lets the lower camera's half
    // clear green through, until a yellow one covers it.
    CHECK(IsClose(seen(300), {0, 0.5f, 0}));
    upper.SetBackground(Colour::Yellow);
    CHECK(IsClose(seen(300), Colour::Yellow));

    Screen::SetAntiAliasing(2);
    upper.SetBackground(Colour::Clear);
    CHECK(seen(-100) == Colour::Blue);
    // Set back, since this belongs to the Screen and would last beyond the test.
    Screen::SetAntiAliasing(0);
}

TEST_CASE("every shader compiles for a graphics card and for the processor") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    for (const std::string& name : Shader::Names())
        for (const bool forCard : {true, false}) {
            CAPTURE(name);
            CHECK_NOTHROW(Shader::Find(name)->Compile(forCard));
        }
}

TEST_CASE("materials: shared and own colours, unknown shaders, meshes") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddCamera();
    // The triangle surrounds the middle of the picture, where seen looks.
    Mesh& mesh = Mesh::Make({{{-1, -1}, {1, -1}, {0, 2}}, {}, {0, 2, 1}}); // the other way round shows too
    MeshRenderer& first = SceneObject::Create("First").Add<MeshRenderer>();
    MeshRenderer& second = SceneObject::Create("Second").Add<MeshRenderer>();
    Material& shared = Material::Make("Sprite");
    for (MeshRenderer* renderer : {&first, &second}) {
        renderer->SetMesh(mesh);
        renderer->SetMaterial(shared);
    }
    const auto seen = [&] { return camera.Capture(20, 20).Get(10, 10); };
    CHECK(shared.GetColour() == Colour::White);
    shared.SetColour("_Color", Colour::Red);
    CHECK(seen() == Colour::Red);
    // The first call gives this renderer a material of its own, and later calls return the same
    // one. The shared material, which the first renderer still uses, stays red.
    second.OwnMaterial().SetColour("_Color", Colour::Blue);
    CHECK(seen() == Colour::Blue);
    CHECK(&second.OwnMaterial() == second.GetMaterial().Get());
    CHECK(first.GetMaterial()->GetColour() == Colour::Red);
    CHECK(shared.GetFloat("_Unknown") == 0);

    // Index 1 has no vertex here. The mesh is refused as a whole and keeps its three old vertices.
    CHECK_THROWS(mesh.Set({{{0, 0}}, {}, {0, 0, 1}}));
    CHECK(mesh.Get().vertices.size() == 3);

    world.ExpectError("There is no shader \"Nowhere\"");
    second.OwnMaterial().SetShader("Nowhere");
    // An unknown shader is reported and shown in magenta rather than left out.
    CHECK(seen() == Colour{1, 0, 1});
}

TEST_CASE("what has no finite place is not drawn, and named") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddCamera();
    AddSprite(Chequers());
    AddSprite(Chequers()).GetTransform().SetLocalScale({NAN, 1, 1});
    world.ExpectError("/Sprite");
    // The sprite with a finite place is still drawn; the other one costs an error that names its
    // path, not the whole picture.
    CHECK(camera.Capture(20, 20).Get(5, 2) == Colour::Red);
}

TEST_CASE("what reaches into the picture from outside is shown") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Camera& camera = AddCamera();
    // Takes the picture with the renderer and without it. The renderer stays switched off
    // afterwards, so it can't disturb the next check.
    const auto shows = [&](Renderer& renderer) {
        const std::vector<uint8_t> with = camera.Capture(20, 20).Bytes();
        renderer.Object().SetActive(false);
        return with != camera.Capture(20, 20).Bytes();
    };
    SpriteRenderer& mirrored = AddSprite(Chequers(), -100);
    // The capture shows -0.5 to 0.5. The sprite's middle is far outside, but it is 4 units wide
    // and starts at 0.3. The negative scale must not turn its bounds inside out.
    mirrored.GetTransform().SetPosition({2.3f, 0});
    CHECK(shows(mirrored));

    LineRenderer& line = SceneObject::Create("Line").Add<LineRenderer>();
    line.GetTransform().SetPosition({20, 0});
    // The points count in the world: the line crosses the picture although its object stands at
    // 20.
    line.SetPoints({{-5, 0}, {5, 0}});
    CHECK(shows(line));

    LightBeam& beam = SceneObject::Create("Beam").Add<LightBeam>();
    beam.GetTransform().SetPosition({-2.5f, 0});
    beam.GetTransform().Rotate({0, 90, 0}); // to the right
    CHECK(shows(beam));
}

TEST_CASE("canvases lie over everything or in a camera's picture, clipped, and are scaled for a capture") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    Application::SetSize(200, 100, false);
    const Ref<Camera> camera = AddCamera();
    // The painter is called with a camera for what lies in that camera's picture, and with null
    // for what lies over the whole screen. Both quads are 100 high, but the clip ends at 50.
    picture::SetCanvasPainter([&](const Camera* shown, Painter& painter) {
        const Colour colour = shown ? Colour::Green : Colour::Blue;
        const float left = shown ? 0 : 100;
        const Rect clip{{left, 0}, {100, 50}};
        painter.SetClip(&clip);
        painter.Quad({{{left, 0}, {}, colour},
                      {{left + 100, 0}, {}, colour},
                      {{left + 100, 100}, {}, colour},
                      {{left, 100}, {}, colour}});
    });
    world.Step();
    const Image screen = Screen::Picture();
    CHECK(screen.Get(50, 25) == Colour::Green);
    CHECK(screen.Get(50, 75) == Colour::Black); // clipped
    CHECK(screen.Get(150, 25) == Colour::Blue);

    const Image captured = camera->Capture(800, 400);
    // The capture is four times as large as the screen, so the clip now ends at 400 by 200: 190 is
    // inside, 210 outside. At x = 600 the screen's own canvas would be, which a capture leaves
    // out.
    CHECK(captured.Get(390, 190) == Colour::Green);
    CHECK(captured.Get(390, 210) == Colour::Black);
    CHECK(captured.Get(600, 100) == Colour::Black);
}

TEST_CASE("a file beside a picture names its parts, which are found together or one by one") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    const std::vector<Ref<Sprite>> icons = Resources::LoadAll<Sprite>("Sprites/Icons");
    REQUIRE(icons.size() == 2);
    CHECK(icons[0]->Name() == "Square");
    CHECK(icons[0]->Area() == Rect{{0, 0}, {1, 1}});
    // The name after # picks one part, and gives the same sprite that LoadAll found.
    CHECK(icons[1] == Resources::Load<Sprite>("Sprites/Icons#Bar"));
    Camera& camera = AddCamera();
    SpriteRenderer& renderer = SceneObject::Create("Icon").Add<SpriteRenderer>();
    renderer.SetSprite(icons[1]);
    CHECK(camera.Capture(20, 20).Get(10, 10) == Colour::Green);
    const Image read = icons[1]->GetTexture()->ToImage(); // of the document's size, though rasterised finer
    CHECK(read.Width() == 40);
    CHECK(read.Get(39, 0) == Colour::Blue);
    CHECK(read.Get(39, 10) == Colour::Green);

    const Ref<Material> material = Resources::Load<Material>("Materials/Icons");
    REQUIRE(material);
    CHECK(material->GetFloat("_Fade") == 0.5f);
    renderer.SetMaterial(material); // the sprite's texture counts, not the material's
    CHECK(camera.Capture(20, 20).Get(10, 10) == Colour::Green);
    CHECK(material->GetTexture()->Width() == 40);
}

TEST_CASE("with drawing off all answers stay right, and pictures are black") {
    Screen::Open(DrawingMode::Off);
    TestWorld world;
    const Ref<Sprite> crate = Resources::Load<Sprite>("Sprites/Crate");
    REQUIRE(crate);
    CHECK(crate->GetTexture()->Width() == 100);
    SpriteRenderer& renderer = SceneObject::Create("Crate").Add<SpriteRenderer>();
    renderer.SetSprite(crate);
    renderer.GetTransform().SetPosition({3, 4});
    // The picture is 100 pixels, so one unit, wide and high, and reaches half a unit from (3, 4)
    // to each side. This has to hold without anything being drawn.
    CHECK(renderer.WorldBounds().Min() == Vector3(2.5f, 3.5f));
    world.Step();
    CHECK(Screen::Picture().Get(0, 0) == Colour::Black);
    CHECK(AddCamera().Capture(1920, 1080).Width() == 1920);
    CHECK(crate->GetTexture()->ToImage().Height() == 100);
}

TEST_CASE("a room ends alike with drawing off and into memory") {
    const auto run = [](DrawingMode mode) {
        Screen::Open(mode);
        TestWorld world;
        SceneLoader::Load("rooms/first");
        world.Step(60);
        std::vector<Vector3> places;
        for (const Ref<Transform>& transform : SceneObject::FindAll<Transform>(true))
            places.push_back(transform->Position());
        // Two empty lists would be equal too, so the room must really have been loaded.
        REQUIRE(places.size() > 1);
        return places;
    };
    // The places are compared exactly and in the order found, so drawing may change neither the
    // course of the room nor the order of its objects.
    CHECK(run(DrawingMode::Off) == run(DrawingMode::Memory));
}

TEST_CASE("drawings that would come out wrong are refused, with the reason") {
    struct Case {
        const char *body, *reason;
    };
    const Case cases[] = {
        {"<text x='1'>Hello</text>", "<text> is not drawn"},
        {"<g clip-path='url(#a)'><clipPath id='a'/></g>", "<clipPath> is not drawn"},
        {"<rect fill='rgba(1,2,3,0.5)'/>", "rgba(1,2,3,0.5) is no colour"},
        {"<rect style='stroke-width:2; fill: orange'/>", "orange is no colour"},
        {"<rect fill='url(#sky)'/><linearGradient id='sky'/>", "url(#sky) has to stand before"},
        {"<radialGradient id='a' cx='-3e38'/>", "cx cannot be -3e38"},
        {"<rect", "cut off"},
    };
    // Each body is put between this start and a closing tag, so the body alone decides what is
    // refused. The last one becomes "<rect</svg>", a tag that never closes.
    const std::string start = "<svg width='20px' height=\"10\" viewBox='0 0 40 20'>";
    for (const Case& c : cases) {
        CAPTURE(c.body);
        try {
            Svg svg(start + c.body + "</svg>");
            // FAIL throws something other than an Error, so the catch below doesn't swallow it.
            FAIL("it was taken");
        } catch (const Error& error) {
            CHECK_MESSAGE(std::string(error.what()).find(c.reason) != std::string::npos, error.what());
        }
    }
    // The closing tag is missing.
    CHECK_THROWS(Svg(start + "<rect/>"));
    // The counterpart to the cases above: <text> inside a comment doesn't count, the gradient
    // stands before its use, and space after the end is allowed. The size comes from width and
    // height, not from the viewBox of 40 by 20.
    const Svg good(start +
                   "<!-- <text> --><defs><linearGradient id='a'/></defs><path fill='url(#a)' "
                   "stroke='#123' style='fill:none'/></svg>\n");
    CHECK(good.Width() == 20);
    CHECK(good.Height() == 10);
}

TEST_CASE("a damaged picture is an error with its path, and nothing is shown") {
    TestWorld world;
    world.ExpectError("tests/content/Sprites/Damaged.png: the picture is damaged");
    // Load reports the damage and returns an empty Ref; it doesn't throw.
    CHECK(!Resources::Load<Sprite>("Sprites/Damaged"));
}

TEST_CASE("debug lines lie over everything for their time") {
    Screen::Open(DrawingMode::Memory);
    TestWorld world;
    AddCamera().SetMain(true);
    AddSprite(Chequers());
    // Each call steps a frame before it looks, so the calls themselves use up the lines' time.
    const auto draws = [&] {
        world.Step();
        const Image picture = Screen::Picture();
        return IsClose(picture.Get(picture.Width() / 2, picture.Height() / 2), Colour::Yellow);
    };
    DebugDraw::Line({-1, 0}, {1, 0}, Colour::Yellow);
    CHECK(!draws()); // not switched on
    DebugDraw::SwitchOn(true);
    DebugDraw::Line({-1, 0}, {1, 0}, Colour::Yellow);
    CHECK(draws());
    // A line without a duration lasts for one frame.
    CHECK(!draws());
    DebugDraw::Line({-1, 0}, {1, 0}, Colour::Yellow, 0.05f);
    CHECK(draws());
    CHECK(draws());
    world.Step(2);
    CHECK(!draws());
    Screen::Open(DrawingMode::Stills); // nobody looks at the frames between
    DebugDraw::Line({-1, 0}, {1, 0}, Colour::Yellow);
    world.Step(2);
    // The line's single frame has passed unseen in the two steps before, and it must not be saved
    // up for the next picture.
    CHECK(!draws());
}
