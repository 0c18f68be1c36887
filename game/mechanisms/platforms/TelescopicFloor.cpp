/*
 * Plays the opening or closing state of an animator when a switch message comes, and holds it
 * while something blocks the floor. The controller owns the animator; each segment watches its own
 * trigger and calls Pause or Continue on the controller it refers to. Pausing disables the whole
 * animator, so one blocked segment stops the complete floor.
 */
#include "engine/animation/Animator.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

// A floor that "MSG_SWITCH" slides out and in.
class TelescopicFloorCtr final : public Component {
    COMPONENT(TelescopicFloorCtr, Component)
public:
    void EventHandler(bool isActive) {
        constexpr float kBlend = 0.15f; // of the clip: turned round on its way, it does not jump
        const std::string& state = isActive ? _openStateName : _closeStateName;
        debug::log("play", state);
        animator->CrossFade(state, kBlend);
        // Both directions post the same sound, and only if it is wanted and has an object to come
        // from.
        if (NeedSound && SoundObj)
            Util::AudioTool::Instance().PostSound(SoundObj, Util::ObjectAudioType::exFloorExtend);
    }

    void Pause() { animator->SetEnabled(false); }
    void Continue() { animator->SetEnabled(true); }

protected:
    void OnStart() override {
        Messages::AddTo(*this, "MSG_SWITCH", Bind<&TelescopicFloorCtr::EventHandler>(*this));
    }

private:
    Ref<Animator> animator;
    Ref<SceneObject> SoundObj;
    bool NeedSound = false;
    std::string _openStateName = "Open", _closeStateName = "Close";
};
COMPONENT_FIELDS(TelescopicFloorCtr) {
    FIELD(animator, "animator");
    FIELD(SoundObj, "SoundObj");
    FIELD(NeedSound, "NeedSound");
    FIELD(_openStateName, "_openStateName");
    FIELD(_closeStateName, "_closeStateName");
    CALL(Pause);
    CALL(Continue);
}

// A segment of it. A floor that is mounted turned stands still while an "Obstacle" is in this trigger.
class TelescopicFloor final : public Component {
    COMPONENT(TelescopicFloor, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        if (IsInTheWay(other)) controller->Pause();
    }
    void OnTriggerExit(Collider& other) override {
        if (IsInTheWay(other)) controller->Continue();
    }

private:
    bool IsInTheWay(const Collider& other) const {
        // The tag is tested first, so parentObj is read only for obstacles. The angle has no sign:
        // a floor turned by 90 or by -90 degrees passes, an unturned one gives 0 and keeps moving.
        return other.Object().Tag() == "Obstacle" &&
               Angle(parentObj->GetTransform().LocalRotation(), Quaternion::Identity) > 0;
    }

    Ref<TelescopicFloorCtr> controller;
    Ref<SceneObject> parentObj;
};
COMPONENT_FIELDS(TelescopicFloor) {
    FIELD(controller, "controller");
    FIELD(parentObj, "parentObj");
}

} // namespace game
