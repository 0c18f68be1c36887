#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteRenderer;
}

namespace game::Puzzle {

enum class GearType { Mini = 1, Ordinary, Max };

class Gear final : public Component {
    COMPONENT(Gear, Component)
public:
    float raduis = 0; // at which it meshes
    GearType gearType{};
    int slotIndex = 0; // its home on the rack
    Ref<Transform> view;

    void Install();
    void Uninstall(); // takes the radius from its collider
};

// A place for one gear, with a marker that shows whether it is selected.
class GearHolder : public Component {
    COMPONENT(GearHolder, Component)
public:
    Ref<Gear> gear; // empty: there is none

    void Select(bool isSel);
    bool IsSelected() const { return isSelected; }

private:
    Ref<SpriteRenderer> spriteRenderer;
    bool isSelected = false;
};

class GearSlot final : public GearHolder {
    COMPONENT(GearSlot, GearHolder)
};

class GearAxis final : public GearHolder {
    COMPONENT(GearAxis, GearHolder)
public:
    bool isReal = false; // the puzzle needs a gear on it
    GearType wantedGearType{};
    float radius = 0; // of its gear
    bool startRotate = false;
    float rotateSpeed = 1; // degrees a second
    int rotateDir = 1;

    void InstallGear(Gear& g);
    Ref<Gear> UnintallGear();
    bool IsCorrect() const { return gear && gear->gearType == wantedGearType; }

protected:
    void OnFrame() override;
};

// Only holds a gear; the puzzle has GearAxis.
class Axle final : public Component {
    COMPONENT(Axle, Component)
public:
    int id = 0;

    void Insert(Ref<Gear> gear) { m_Gear = std::move(gear); }
    void TakeOut() { m_Gear = nullptr; }

private:
    Ref<Gear> m_Gear;
};

} // namespace game::Puzzle
