/*
 * Follows a hologram sign through its show in a try-out room. It waits for a certain sign, checks
 * the picture, speed and banner that go with it, and then waits for a still frame. The layout of a
 * row of six objects is checked last.
 */
#include <doctest/doctest.h>

#include "engine/picture/Material.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/images/Texture.h"
#include "engine/resource/Resources.h"
#include "game/effects/decorations/Holograms.h"
#include "tests/journey/Player.h"

using namespace game;

TEST_CASE("holograms: a show goes through the signs, and only its running frames run") {
    journey::Player player("tryout/holograms");
    const auto& sign = player.Find<HoloSign>("Sign");
    player.Wait({"it warns of explosives", [&] { return sign.sign == HoloSign::Sign::Explosives; }});
    player.Wait(0.1f);
    CHECK(player.Find<Renderer>("/Sign/HoloSign/holo_sign").OwnMaterial().GetTexture() ==
          Resources::Load<Texture>("Sprites/Holograms/SignBlast"));
    CHECK(sign.frameSpeed == 5);
    CHECK(player.Find<HoloBanner>("Banner").banner == HoloBanner::Banner::Quarantine03);
    player.Wait({"its frame is a still one", [&] { return sign.frame == HoloSign::Frame::Static01; }});
    // Still frames have speed 0, while the running frame above had 5.
    CHECK(sign.frameSpeed == 0);

    const Transform& row = player.Find("Row").GetTransform();
    REQUIRE(row.ChildCount() == 6);
    CHECK(Distance(row.Child(5).LocalPosition(), Vector3(3.4f, 1.7f)) < 0.001f);
}
