/*
 * Checks how volumes mix their settings, what the screen effects do to a picture, and how lights
 * act on a sprite. The first test only reads blended numbers and needs no picture. The other two
 * take captures of one small scene before and after a change and compare them, the effects byte by
 * byte and the lights by one pixel's red.
 */
#include "engine/picture/effects/Volume.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/effects/BuiltInEffects.h"
#include "engine/picture/effects/EffectRenderer.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/type/TypeInfo.h"

using namespace engine;

namespace {

Volume& AddVolume(float priority, float weight, float intensity) {
    Volume& volume = Volume::Quick(0, priority);
    volume.SetWeight(weight);
    volume.Profile()->Add<Vignette>().intensity.Override(intensity);
    return volume;
}

// A grey sprite with a bright spot that fills most of the picture.
struct Studio {
    // The members are already made when this body runs, so the world, the camera and the sprite
    // exist before the screen opens.
    Studio() {
        Screen::Open(DrawingMode::Memory);
        camera.GetTransform().SetPosition({0, 0, -10});
        camera.SetLens(Camera::Lens::Orthographic);
        camera.SetHalfHeight(0.5f);
        Image image(16, 16);
        for (int y = 0; y < 16; ++y)
            for (int x = 0; x < 16; ++x)
                image.Set(x, y, x > 8 && y > 8 ? Colour::White : Colour{0.5f, 0.4f, 0.3f, 1});
        sprite.SetSprite(Sprite::Make(Texture::Make(image)));
        sprite.GetTransform().SetLocalScale({5, 5, 1});
    }
    // Runs before the members are destroyed, so the screen is switched off while the world still
    // stands.
    ~Studio() { Screen::Open(DrawingMode::Off); }
    std::vector<uint8_t> Take() { return camera.Capture(32, 32).Bytes(); }

    // Has to be declared before the camera and the sprite: members are made in this order, and
    // both are created in this world.
    TestWorld world;
    Camera& camera = SceneObject::Create("Camera").Add<Camera>();
    SpriteRenderer& sprite = SceneObject::Create("Sprite").Add<SpriteRenderer>();
};

} // namespace

TEST_CASE("volumes blend by priority and weight") {
    TestWorld world;
    CHECK(Volume::Blended<Vignette>().intensity == 0.0f);
    // The volume of higher priority is made first, so the order of making can't give the right
    // result by chance. Priority 1 takes 0 to 0.4 at full weight, then priority 2 goes half the
    // way from there to 0.8, which is 0.6. The other way round it would end at 0.4.
    AddVolume(2, 0.5f, 0.8f);
    AddVolume(1, 1, 0.4f); // below the other one
    CHECK(Volume::Blended<Vignette>().intensity == doctest::Approx(0.6f));
    CHECK(Volume::Blended<Vignette>().smoothness == 0.2f); // nobody overrides it
    CHECK(!Volume::Blended<Vignette>().enabled);

    Volume& local = AddVolume(3, 1, 1);
    // With the highest priority and full weight this volume would force the intensity to 1, so an
    // unchanged 0.6 shows that it is left out.
    local.SetGlobal(false);
    CHECK(Volume::Blended<Vignette>().intensity == doctest::Approx(0.6f));
    local.SetGlobal(true);
    CHECK(Volume::Blended<Vignette>().intensity == 1.0f);
    local.SetEnabled(false);
    CHECK(Volume::Blended<Vignette>().intensity == doctest::Approx(0.6f));
}

TEST_CASE("every screen effect changes the picture, and switched off it changes no pixel") {
    Studio studio;
    const std::vector<uint8_t> plain = studio.Take();
    Volume& volume = Volume::Quick(0, 0);
    for (const BuiltInEffect& effect : BuiltInEffect::All()) {
        CAPTURE(effect.shader);
        EffectSettings& settings = volume.Profile()->Add(*effect.settings);
        settings.enabled.Override(true);
        CHECK(studio.Take() == plain); // the defaults change nothing
        // Goes over the fields by type information, so an effect is tested without being named
        // here. "enabled" is left as it is, since it has to stay true for the next capture.
        for (const Field* field : effect.settings->AllFields())
            if (field->Name() != "enabled") field->Set(static_cast<Referable*>(&settings), 20.0f);
        CHECK(studio.Take() != plain);
        settings.enabled.Override(false);
        CHECK(studio.Take() == plain);
        // The volume serves all effects in turn; one left in it would still be there when the next
        // is tested.
        volume.Profile()->Remove(*effect.settings);
    }
}

TEST_CASE("a lit sprite is its picture times the lights that reach its layer") {
    Studio studio;
    studio.sprite.SetMaterial(nullptr);
    // The pixel lies left of the middle, beside the bright spot, so that its red has room to grow.
    const auto middle = [&] { return studio.camera.Capture(32, 32).Get(12, 12).r; };
    const float alone = middle(); // no lights: visible as it is
    Light2D& sun = SceneObject::Create("Sun").Add<Light2D>();
    sun.SetKind(Light2D::Kind::Global);
    sun.SetIntensity(0.5f);
    // Approx adds 1 to the size of the value before it applies epsilon: around 0.25 it lets
    // through about 0.0375 either way.
    CHECK(middle() == doctest::Approx(alone / 2).epsilon(0.03));
    Light2D& lamp = SceneObject::Create("Lamp").Add<Light2D>();
    lamp.SetIntensity(0.4f);
    CHECK(middle() > alone * 0.7f);
    sun.SetEnabled(false);
    // With no global light the picture counts in full and the lamp comes on top, so switching off
    // the sun makes it brighter, not darker.
    CHECK(middle() > alone * 1.1f); // brighter than without any light
    sun.SetEnabled(true);
    lamp.GetTransform().SetPosition({50, 0});
    CHECK(middle() == doctest::Approx(alone / 2).epsilon(0.03));
}
