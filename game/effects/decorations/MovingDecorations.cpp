// Scenery that moves by itself, or with something else. Only content makes these.

#include "engine/object/Transform.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Enum.h"
#include "engine/type/Fields.h"
#include "game/effects/decorations/FollowXController.h"
#include "game/foundation/Names.h"

ENUM_NAMES(engine::Space, 0, 1);

namespace game {

// Two axles that face each other, and a coil that stretches between them.
class Springs final : public Component {
    COMPONENT(Springs, Component)
protected:
    // The distance at the start counts as the length at which the coil has a y scale of 1.
    void OnStart() override { initdis = Span(); }

    void OnFrame() override {
        Axle1->LookAt(Axle2->Position());
        Axle2->LookAt(Axle1->Position());
        // Ends that started in the same place give no length to divide by, so the coil keeps its
        // scale.
        if (initdis == 0) return;
        const Vector3 scale = setpos->LocalScale();
        // Stretched from 2 units to 3, the coil gets a y scale of 1.5. The value replaces any y
        // scale it had; x and z stay.
        setpos->SetLocalScale({scale.x, Span() / initdis, scale.z});
    }

private:
    float Span() const { return Distance(setpos->Position(), endpos->Position()); }

    Ref<Transform> Axle1, Axle2, setpos, endpos;
    float initdis = 0;
};

COMPONENT_FIELDS(Springs) {
    FIELD(Axle1, "Axle1");
    FIELD(Axle2, "Axle2");
    FIELD(setpos, "setpos");
    FIELD(endpos, "endpos");
}

// Moves and turns at steady rates whatever the frame rate. In its own space the object moves along
// its axes as they stood before this frame's turn, so moving and turning together can lead it
// round a circle.
class ConstantTransform final : public Component {
    COMPONENT(ConstantTransform, Component)
protected:
    void OnFrame() override {
        GetTransform().Translate(translation * Clock::FrameTime(), translationSpace);
        GetTransform().Rotate(rotation * Clock::FrameTime(), rotationSpace);
    }

private:
    Vector3 translation, rotation; // units and degrees a second
    Space translationSpace = Space::Own, rotationSpace = Space::Own;
};

COMPONENT_FIELDS(ConstantTransform) {
    FIELD(translation, "translation");
    FIELD(translationSpace, "translationSpace");
    FIELD(rotation, "rotation");
    FIELD(rotationSpace, "rotationSpace");
}

// Gives a body the speed that brings it here in one step.
class movetext final : public Component {
    COMPONENT(movetext, Component)
protected:
    void OnStep() override {
        if (!rig) return;
        // A gap of 0.1 units and a step of 0.02 s give 5 units a second. The speed is replaced in
        // every step, so whatever else changed it does not add up. The z distance is dropped.
        rig->SetVelocity(Vector2(GetTransform().Position() - rig->GetTransform().Position()) /
                         Clock::StepTime());
    }

private:
    Ref<RigidBody> rig;
};

COMPONENT_FIELDS(movetext) { FIELD(rig, "rig"); }

// Takes over the whole world position of its target, z included and with no offset. Without a
// target it stays where it is.
class FollowController final : public Component {
    COMPONENT(FollowController, Component)
protected:
    void OnLateFrame() override {
        if (target) GetTransform().SetPosition(target->Position());
    }

private:
    Ref<Transform> target;
};

COMPONENT_FIELDS(FollowController) { FIELD(target, "target"); }

void FollowXController::OnLateFrame() {
    if (!target) return;
    // Read first because the position is set as a whole, and y and z must come through unchanged.
    const Vector3 place = GetTransform().Position();
    GetTransform().SetPosition({target->Position().x, place.y, place.z});
}

COMPONENT_FIELDS(FollowXController) { FIELD(target, "target"); }

} // namespace game
