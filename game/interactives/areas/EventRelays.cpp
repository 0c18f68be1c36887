/*
 * Receives activation messages and passes them on as further messages, as enabled components, as
 * active objects or as events for a script machine. ActivationReceiver subscribes at creation, and
 * the message's bool reaches the subclass through EventHandler. Apart from that chain there are a
 * script action that plays an animation in either direction, and a snapshot that puts an object
 * back as it stood.
 */
#include "game/interactives/areas/EventRelays.h"

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "engine/script/ActionFields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/playback/AnimationPlayContoller.h"
#include "game/foundation/playback/ScriptMachineTool.h"

namespace game {

void SetEachActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const Ref<SceneObject>& object : objects)
        if (object) object->SetActive(active);
}

// Relays

COMPONENT_FIELDS(ActivationReceiver) {}

// Binds the virtual EventHandler, so a subclass only has to override that. One with an OnCreated
// of its own must call this one too, or it hears no activation.
void ActivationReceiver::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ActivationReceiver::EventHandler>(*this));
}

COMPONENT_FIELDS(RelayEvent) {
    FIELD(send, "send");
    FIELD(isReverse, "isReverse");
}

COMPONENT_FIELDS(EnabledComponents) {
    FIELD(components, "components");
    FIELD(isReverse, "isReverse");
}

void EnabledComponents::EventHandler(bool isActive) {
    // The comparison flips the value when isReverse is set: true != true gives false, false !=
    // true gives true.
    for (const Ref<Component>& component : components) component->SetEnabled(isActive != isReverse);
}

COMPONENT_FIELDS(EnabledTransform) {
    FIELD(components, "components");
    FIELD(isReverse, "isReverse");
    CALL(FinAllChid);
}

void EnabledTransform::FinAllChid() {
    // Emptied first, so that a repeated call doesn't list children twice. Entries made by hand are
    // lost, and only direct children are listed.
    components.clear();
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        components.push_back(GetTransform().Child(i).Object());
}

// Bridges to script machines

COMPONENT_FIELDS(TriggerFsmEventDispatcher) {
    FIELD(FsmName, "FsmName");
    FIELD(ActiveEventStr, "ActiveEventStr");
    FIELD(InactiveEventStr, "InactiveEventStr");
    FIELD(RestoreEventStr, "RestoreEventStr");
    FIELD(isdebug, "isdebug");
    CALL(ActiveTest);
    CALL(InactiveTest);
}

void TriggerFsmEventDispatcher::OnCreated() {
    ActivationReceiver::OnCreated();
    Messages::AddTo(*this, " MSG_RESTORE", Bind<&TriggerFsmEventDispatcher::RestoreHandler>(*this));
}

void TriggerFsmEventDispatcher::EventHandler(bool isActive) {
    if (isdebug) debug::log(Object().Name(), isActive);
    // With the default names, true sends "TriggerActive" to the machine "FSM" and false sends
    // "TriggerInactive".
    Dispatch(isActive ? ActiveEventStr : InactiveEventStr);
}

void TriggerFsmEventDispatcher::RestoreHandler() {
    if (isdebug) debug::log("DoRestore");
    Dispatch(RestoreEventStr);
}

void TriggerFsmEventDispatcher::Dispatch(const std::string& event) const {
    Util::ExtendTool::toSendObjFsmEvent(Object(), event, FsmName);
}

COMPONENT_FIELDS(FsmSaveRestore) { CALL(ResetTest); }

void FsmSaveRestore::ResetState() { Util::ExtendTool::toSendObjFsmEvent(Object(), "TriggerActive", "main"); }

// The saved step is ignored: each one leads to the same event.
void FsmSaveRestore::RestoreToSavedStatus(int) {
    Util::ExtendTool::toSendObjFsmEvent(Object(), "TriggerInactive", "main");
}

namespace {

// Never finishes: it ends with its state.
class PlayAnimationCtrAct final : public ScriptAction {
    SCRIPT_ACTION(PlayAnimationCtrAct, ScriptAction)
public:
    // The direction is read once, on entry. A later change of isBackwardPlay shows only when the
    // state is entered again.
    void OnEnter() override { isBackwardPlay ? contoller->PlayBackforward() : contoller->PlayForforward(); }

private:
    Ref<AnimationPlayContoller> contoller;
    bool isBackwardPlay = false;
};
SCRIPT_ACTION_FIELDS(PlayAnimationCtrAct) {
    FIELD(contoller, "contoller");
    FIELD(isBackwardPlay, "isBackwardPlay");
}

} // namespace

// RestoreChildInfo

RestoreChildInfo::RestoreChildInfo(Transform& transform)
    : tf(transform),
      Activ(transform.Object().ActiveSelf()),
      pos(transform.Position()),
      eulerAngles(transform.EulerAngles()),
      rig(transform.Get<RigidBody>()),
      isKinematic(rig && rig->Type() == BodyType::Kinematic) {}

void RestoreChildInfo::Restore() const {
    if (!tf) return; // a fragment, say
    tf->Object().SetActive(Activ);
    tf->SetPosition(pos);
    tf->SetEulerAngles(eulerAngles);
    if (!rig) return;
    // The snapshot knows only kinematic or not. The type is touched only if that has changed, and
    // a body that was not kinematic then becomes Dynamic.
    if (isKinematic != (rig->Type() == BodyType::Kinematic))
        rig->SetType(isKinematic ? BodyType::Kinematic : BodyType::Dynamic);
    // Otherwise the body would carry on from its old place with the speed it had just now.
    rig->SetVelocity({});
    rig->SetAngularVelocity(0);
    // For a body this overrides the angles set above: one recorded at (0, 180, 30) comes back at
    // (0, 180, 0), while an object without a body keeps its 30.
    tf->SetEulerAngles({eulerAngles.x, eulerAngles.y, 0});
}

} // namespace game
