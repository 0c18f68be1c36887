/*
 * Mounts gears on axles and frees them, colours the marker of the selected holder, and turns the
 * mounted gears in each frame. An axle keeps a copy of its gear's radius, set when the gear goes
 * on and cleared when it comes off.
 */
#include "game/puzzles/gears/Gear.h"

#include "engine/physics/CircleCollider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::Puzzle::GearType, 1, 3);

namespace game::Puzzle {

COMPONENT_FIELDS(Gear) {
    FIELD(raduis, "raduis");
    FIELD(gearType, "gearType");
    FIELD(view, "view");
}
COMPONENT_FIELDS(GearHolder) {
    FIELD(gear, "gear");
    FIELD(spriteRenderer, "spriteRenderer");
}
COMPONENT_FIELDS(GearSlot) {}
COMPONENT_FIELDS(GearAxis) {
    FIELD(isReal, "isReal");
    FIELD(wantedGearType, "wantedGearType");
    FIELD(radius, "radius");
    FIELD(rotateSpeed, "rotateSpeed");
    FIELD(rotateDir, "rotateDir");
}
COMPONENT_FIELDS(Axle) { FIELD(id, "id"); }

void Gear::Install() { Get<CircleCollider>()->SetEnabled(false); }

// A gear uses the raduis from its fields until it is first taken out; from then on the collider's
// value replaces it.
void Gear::Uninstall() {
    Get<CircleCollider>()->SetEnabled(true);
    raduis = Get<CircleCollider>()->Radius();
}

void GearHolder::Select(bool isSel) {
    isSelected = isSel;
    if (spriteRenderer) spriteRenderer->SetColour(isSel ? Colour::Red : Colour::White);
}

void GearAxis::InstallGear(Gear& g) {
    gear = g;
    radius = g.raduis;
    g.Install();
    g.GetTransform().SetParent(GetTransform());
    g.GetTransform().SetLocalPosition({});
}

// The gear stays below the board, so that it goes with the room.
Ref<Gear> GearAxis::UnintallGear() {
    // Needs a gear in place, because it is used below without a test.
    radius = 0;
    gear->GetTransform().SetParent(GetTransform().Parent());
    return std::exchange(gear, nullptr);
}

void GearAxis::OnFrame() {
    // At 90 degrees a second, a frame of 0.02 s and rotateDir -1 turn the gear by -1.8 degrees.
    if (startRotate && gear)
        gear->GetTransform().Rotate({0, 0, Clock::FrameTime() * rotateSpeed * float(rotateDir)});
}

} // namespace game::Puzzle
