/*
 * Hangs a platform from joints, lets it sag in two stages under those who stand on it, and drops
 * it when they are too heavy. Trigger contacts keep the list of riders; shortly after a change
 * UpdataWeight adds up their press levels and picks the stage, and OnFrame catches the platform
 * once it is low enough. A stage is kept until ResetState, even if the load gets lighter. Two
 * helpers report what the falling body hits and hand over the settings from the root.
 */
#include "game/mechanisms/platforms/AirPipePlatform.h"

#include "engine/message/Messages.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/foundation/objects/UtilEngine.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/core/RobotsBody.h"

// Listed once for the platform and SuspendedPipe, which share these settings.
#define AIR_PIPE_FIELDS()        \
    FIELD(AddForce, "AddForce"); \
    FIELD(L, "L");               \
    FIELD(L1, "L1");             \
    FIELD(L2, "L2");             \
    FIELD(Leve1, "Leve1");       \
    FIELD(Leve2, "Leve2")

namespace game {

constexpr float kPipeWeighingDelay = 0.1f; // s
constexpr float kPipeLowestRider = 1;      // below the platform
constexpr float kPipeCrushesFrom = 1.5f;   // units a second, upwards

COMPONENT_FIELDS(AirPipePlatformInteractive) {
    FIELD(platform, "platform");
    FIELD(m_Rig, "m_Rig");
    FIELD(hang, "hang");
    FIELD(mhang, "mhang");
    FIELD(resist, "resist");
    AIR_PIPE_FIELDS();
    FIELD(SendLeve1, "SendLeve1");
    FIELD(SendLeve2, "SendLeve2");
    FIELD(SendLeve3, "SendLeve3");
    FIELD(SendResetState, "SendResetState");
    FIELD(tfDrop, "tfDrop");
    FIELD(tfResetState, "tfResetState");
    CALL(Drop);
}

void AirPipePlatformInteractive::OnStart() { Util::UtilEngine::setActive(resist, true); }

void AirPipePlatformInteractive::OnEnabled() {
    Messages::Add("MSG_EXCHANGE_STR", Bind<&AirPipePlatformInteractive::exchange_str>(*this));
}

void AirPipePlatformInteractive::OnDisabled() {
    Messages::Remove("MSG_EXCHANGE_STR", Bind<&AirPipePlatformInteractive::exchange_str>(*this));
}

// Who stands on it

void AirPipePlatformInteractive::OnTriggerEnter(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    if (!character) return;
    IgnoreRobotsBody(*m_Rig);
    // Comes before the tests below, because OnStep also goes through those who are not weighed.
    m_Touching.Enter(character);
    // One listed twice would weigh double.
    if (isDrop || std::ranges::find(dic, character) != dic.end()) return;
    // With the platform at a height of 5, one at 4 or lower does not weigh. This is asked on entry
    // only.
    if (character->Position().y <= GetTransform().Position().y - kPipeLowestRider) return;
    dic.push_back(character);
    character->PressLvChangeAction.Add(Bind<&AirPipePlatformInteractive::UpdataWeight>(*this));
    LateUpdateWeight();
}

void AirPipePlatformInteractive::OnTriggerExit(Collider& other) {
    const Ref<CharacterController> character = other.Get<CharacterController>();
    // Leave comes first, so that he is noted as gone even if he was never weighed.
    if (character && m_Touching.Leave(character) && TakeOff(character)) LateUpdateWeight();
}

// He must not count together with the box that takes his place.
void AirPipePlatformInteractive::exchange_str() {
    TakeOff(Player());
    weight = 0;
    for (const Ref<CharacterController>& character : dic)
        if (character) weight += int(character->pressLv);
}

// List and binding go together: a rider in dic reports changes of his press level. For a null
// reference only the empty entries are erased.
bool AirPipePlatformInteractive::TakeOff(Ref<CharacterController> character) {
    if (character)
        character->PressLvChangeAction.Remove(Bind<&AirPipePlatformInteractive::UpdataWeight>(*this));
    return std::erase(dic, character) > 0;
}

int AirPipePlatformInteractive::GetWeight() {
    std::erase(dic, nullptr);
    return CharacterController::GetPressLvCharacterPressLv(dic);
}

void AirPipePlatformInteractive::LateUpdateWeight() {
    if (!Object().IsActive()) return;
    // The list is read when the delay is over, so one who leaves again within it adds nothing.
    StartRoutine([this]() -> Routine {
        co_await Seconds(kPipeWeighingDelay);
        UpdataWeight();
    });
}

// Sagging and falling

void AirPipePlatformInteractive::UpdataWeight() {
    if (isDrop) return;
    weight = GetWeight();
    // With Leve1 at 2 and Leve2 at 4, a weight of 1 or 2 sags to L1, 3 or 4 to L2, and 5 tears it
    // off. stre is the stage reached, so the same sag does not begin again.
    if (weight > Leve2) {
        SendLeve3.Send_Fsm();
        Drop();
    } else if (weight > Leve1 && stre < 2) {
        len = L2;
        // If it is already as low as L2, only the joint's length changes, with no message.
        HasSagged() ? HangAt(len) : Sag(2, SendLeve2);
    } else if (weight >= 1 && stre == 0) {
        len = L1;
        // isdrop marks a first sag under way, so another weighing in the fall does not repeat it.
        // isDrop is a different flag: torn off.
        if (!std::exchange(isdrop, true)) Sag(1, SendLeve1);
    }
}

// It falls freely until OnFrame finds it low enough.
void AirPipePlatformInteractive::Sag(int stage, const Util::SendFSmEvent& news) {
    news.Send_Fsm();
    hang->SetEnabled(false);
    // A heavier load in mid fall lengthens len, but the stage noted first stays.
    if (m_SagsTo == 0) m_SagsTo = stage;
}

void AirPipePlatformInteractive::OnFrame() {
    if (m_SagsTo == 0 || !HasSagged()) return;
    hang->SetEnabled(true);
    HangAt(len);
    isdrop = false;
    stre = std::exchange(m_SagsTo, 0);
}

bool AirPipePlatformInteractive::HasSagged() const {
    return Distance(GetTransform().Position(), hang->GetTransform().Position()) >= len;
}

void AirPipePlatformInteractive::HangAt(float length) const {
    hang->SetConnectedAnchor({hang->ConnectedAnchor().x, length});
}

void AirPipePlatformInteractive::Drop() {
    mhang->SetEnabled(false);
    Transform& body = m_Rig->GetTransform();
    if (body.Parent()) body.SetParent(body.Root()); // it still goes with its room
    m_Rig->SetType(BodyType::Dynamic);
    drop.Call();
    isDrop = true;
    tfDrop.Invoke();
}

void AirPipePlatformInteractive::ResetState() {
    // With m_SagsTo left set, OnFrame would later hang it at the old len instead of L.
    stre = m_SagsTo = 0;
    isDrop = isdrop = false;
    PutBack();
    OnStart();
    resetState.Call();
    SendResetState.Send_Fsm();
    tfResetState.Invoke();
    while (!dic.empty()) TakeOff(dic.back());
    // Those still standing there weigh again only after a new entry; m_Touching keeps them.
    weight = 0;
}

// Straight down and still: left to the joints, it would come up with a jerk and swing on.
void AirPipePlatformInteractive::PutBack() const {
    mhang->SetEnabled(true);
    hang->SetEnabled(true);
    // Set before the hanger is placed, which reads this anchor.
    HangAt(L);
    const Ref<RigidBody> hanger = hang->ConnectedBody();
    // Without rotation the connected anchor is a plain offset: a joint at (3, 10) and an anchor of
    // (0, 4) put the hanger at (3, 6), where the joint has nothing to pull.
    hanger->GetTransform().SetRotation({});
    hanger->GetTransform().SetPosition(hang->GetTransform().ToWorld(hang->Anchor()) -
                                       Vector3(hang->ConnectedAnchor()));
    Util::UtilEngine::toResetLocal(m_Rig->GetTransform(), mhang->GetTransform());
    for (const Ref<RigidBody>& body : {hanger, m_Rig}) {
        body->SetVelocity({});
        body->SetAngularVelocity(0);
    }
}

// The robot's weight

void AirPipePlatformInteractive::OnStep() {
    for (const Ref<CharacterController>& character : m_Touching.All())
        if (character->m_Type == CharacterType::Zephrin &&
            character->Position().y > GetTransform().Position().y)
            Press(Vector2(character->Position()));
}

void AirPipePlatformInteractive::Press(Vector2 place) const {
    const float tilt = Util::UtilEngine::RotateZ(platform->LocalEulerAngles().z);
    const bool isRight = place.x > GetTransform().Position().x;
    // On the right he turns it towards the lower limit, on the left towards the upper. With limits
    // of -15 and 15 and a tilt of -15, he adds nothing on the right but can still press on the
    // left.
    const bool mayTiltMore = isRight ? tilt > mhang->Limits().x : tilt < mhang->Limits().y;
    if (mayTiltMore) m_Rig->AddForceAt(Vector2::Down * AddForce, place);
}

// On the body of such a platform: tells what it falls on.
class AirPipePlatformSmashDizeInteractive final : public Component, public IResetable {
    COMPONENT(AirPipePlatformSmashDizeInteractive, Component)
public:
    void Drop() { isDrop = true; }
    void ResetState() override { Rest(false); }

protected:
    void OnStart() override {
        Rest(false);
        // The first arms the trigger below; the second disarms it and shows Air again.
        PipePlatform->drop.Add(Bind<&AirPipePlatformSmashDizeInteractive::Drop>(*this));
        PipePlatform->resetState.Add(Bind<&AirPipePlatformSmashDizeInteractive::ResetState>(*this));
    }
    void OnTriggerEnter(Collider& other) override {
        if (!isDrop) return;
        const int layer = other.Object().Layer();
        if (layer == LayerMgr::AI()) Messages::Send("MSG_COLLIDE_KILL");
        if (layer == LayerMgr::Walks()) {
            // This also clears isDrop, so one fall reports the ground once.
            Rest(true);
            Messages::Send("MSG_COLLIDE_GROUND");
        }
        const Ref<CharacterController> player = Player();
        if (layer == LayerMgr::Player() && player && PipePlatform->m_Rig->Velocity().y > kPipeCrushesFrom)
            player->Die(DieType::Press);
    }

private:
    void Rest(bool isGround) {
        isDrop = false;
        Util::UtilEngine::setActive(Ground, isGround);
        Util::UtilEngine::setActive(Air, !isGround);
    }

    Ref<Transform> Ground, Air; // its two looks
    Ref<AirPipePlatformInteractive> PipePlatform;
    bool isDrop = false;
};

COMPONENT_FIELDS(AirPipePlatformSmashDizeInteractive) {
    FIELD(Ground, "Ground");
    FIELD(Air, "Air");
    FIELD(PipePlatform, "PipePlatform");
}

// On the root of such a platform: holds its settings, and passes resets on.
class SuspendedPipe final : public Component, public AirPipeSettings, public IResetable {
    COMPONENT(SuspendedPipe, Component)
public:
    void ResetState() override { airPipe->ResetState(); }

protected:
    void OnStart() override {
        // Assigns only the settings part of the platform, replacing what it held. The reset has to
        // follow, since it hangs the platform at the new L.
        static_cast<AirPipeSettings&>(*airPipe) = *this;
        ResetState();
    }

private:
    Ref<AirPipePlatformInteractive> airPipe;
};

COMPONENT_FIELDS(SuspendedPipe) {
    AIR_PIPE_FIELDS();
    FIELD(airPipe, "airPipe");
}

} // namespace game
