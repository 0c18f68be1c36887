// Areas that tell a Dize how to go on with a chase where walking ends.
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/ai/CharacterAIController.h"
#include "game/ai/LocationPointManager.h"
#include "game/ai/ZephAIBrain.h"
#include "game/ai/navigation/JumpCurve.h"

namespace game {

// Filters what enters down to objects with the AI tag and a CharacterAIController that has a
// brain, and hands that brain to Tell. In the areas below, Tell only writes orders into the
// brain's fields; it moves nobody itself.
class DizeArea : public Component {
    COMPONENT(DizeArea, Component)
protected:
    DizeArea() = default;

    virtual void Tell(ZephAIBrain& brain) const = 0;

    void OnTriggerEnter(Collider& other) override {
        const auto enemy = other.Get<CharacterAIController>();
        if (other.Object().Tag() == "AI" && enemy && enemy->_aiBrain) Tell(*enemy->_aiBrain);
    }
};
COMPONENT_FIELDS(DizeArea) {}

class DizeFlyArea final : public DizeArea {
    COMPONENT(DizeFlyArea, DizeArea)
    int targetPointId = 0;
    float speed = 0, distSqr = 0;
    float startDelay = 0; // s

    void Tell(ZephAIBrain& brain) const override {
        // The point is looked up at each entry, and the whole command is replaced, so a later area
        // overrides an earlier one.
        brain.flyCommand = {LocationPointManager::Instance().FindPosById(targetPointId), speed, distSqr,
                            startDelay};
    }
};
COMPONENT_FIELDS(DizeFlyArea) {
    FIELD(targetPointId, "targetPointId");
    FIELD(speed, "speed");
    FIELD(distSqr, "distSqr");
    FIELD(startDelay, "startDelay");
}

// The curve bends as one from the area's own place would.
class DizeJumpArea final : public DizeArea {
    COMPONENT(DizeJumpArea, DizeArea)
    int targetPointId = 0;
    float duration = 0, startDelay = 0; // s

    void Tell(ZephAIBrain& brain) const override {
        // The curve is worked out from the area's position, and then only its first point is
        // exchanged for the character's own. The jump so begins where he stands, while the other
        // points do not depend on where he came in. The curve must not be empty, as front() needs
        // a point.
        const Vector3 target = LocationPointManager::Instance().FindPosById(targetPointId);
        std::vector<Vector3> curve = JumpCurve(GetTransform().Position(), target, kEnemyHop);
        curve.front() = brain.Character().Position();
        brain.jumpCommand = {duration, std::move(curve), startDelay};
    }
};
COMPONENT_FIELDS(DizeJumpArea) {
    FIELD(targetPointId, "targetPointId");
    FIELD(duration, "duration");
    FIELD(startDelay, "startDelay");
}

// It chases no more, until it is put back.
class DizeEndMoveArea final : public DizeArea {
    COMPONENT(DizeEndMoveArea, DizeArea)
    bool needSetAIActionState = false;
    int aiActionStateId = 0;

    // Nothing in this class clears the flag again when he leaves the area.
    void Tell(ZephAIBrain& brain) const override { brain.navEnd = true; }

    void OnTriggerEnter(Collider& other) override {
        // The base runs first, so navEnd is already set when the action state changes. The test
        // below does not ask for a brain: a tagged object with only an AIComponent still gets its
        // new action state.
        DizeArea::OnTriggerEnter(other);
        const Ref<AIComponent> ai = other.Get<AIComponent>();
        if (needSetAIActionState && ai && other.Object().Tag() == "AI") ai->SetAIActionState(aiActionStateId);
    }
};
COMPONENT_FIELDS(DizeEndMoveArea) {
    FIELD(needSetAIActionState, "needSetAIActionState");
    FIELD(aiActionStateId, "aiActionStateId");
}

} // namespace game
