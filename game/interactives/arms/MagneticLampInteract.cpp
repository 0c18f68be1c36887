/*
 * Pulls the hero to a hang point, keeps him there and lets him go, with a swing and a fling if the
 * lamp hangs on a chain. StartInteract opens a use through Grab and closes it through Release; in
 * between, MoveOver marks the arrival, OnStep starts the swing and places him, and OnFrame repeats
 * the placing. The hero and his skill are remembered from Grab to Release, and the skill's state
 * tells whether he still hangs. HangOver can end the hang earlier, by timer or on request, and
 * leaves both references for Release to clear.
 */
#include "game/interactives/arms/MagneticLampInteract.h"

#include "engine/message/Messages.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/picture/lights/LightBeam.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/ropes/RopeScript.h"
#include "game/skills/SkillManager.h"
#include "game/skills/aiming/Selects.h"
#include "game/skills/magnetic/MagneticSkill.h"

ENUM_NAMES(game::MagneticLampInteract::LampType, 0, 1);

namespace game {

using Util::AudioTool;

// Grab takes these together with the animation lock. MoveOver gives them back on arrival, so
// Release does so only when the pull was cut short.
constexpr Locked kLocksOfThePull = Locked::Jump | Locked::Collide;
constexpr float kHangAside = 0.1f; // he hangs so far behind the hang point
constexpr Vector3 kHandFacingLeft{0.3f, 1.3f, 0}, kHandFacingRight{0.3f, 1.9f, 0}, kHandOnChain{0.2f, 3, 0};
constexpr float kLightestLink = 0.1f, kHeaviestLink = 15;
constexpr float kFlingEchoTime = 0.1f, kFlingEchoShare = 0.2f; // s between two; of the one before
constexpr int kFlingEchoes = 2;

COMPONENT_FIELDS(MagneticLampInteract) {
    FIELD(lampType, "lampType");
    FIELD(HangPos, "HangPos");
    FIELD(DowSpeed, "DowSpeed");
    FIELD(MaxDowSpeed, "MaxDowSpeed");
    FIELD(HighilghtObj, "HighilghtObj");
    FIELD(m_InitSwingVelocity, "_InitSwingVelocity");
    FIELD(m_AddMiss, "_AddMiss");
    FIELD(isAutoOn, "isAutoOn");
    FIELD(isPositiveOn, "isPositiveOn");
    FIELD(vlbs, "vlbs");
    FIELD(lights, "lights");
    FIELD(spriteLights, "spriteLights");
    FIELD(lightObjs, "lightObjs");
    FIELD(spriteLightActvieColor, "spriteLightActvieColor");
    FIELD(spriteLightInactvieColor, "spriteLightInactvieColor");
    FIELD(_collier, "_collier");
}

void MagneticLampInteract::InitModule(CharacterController& character) {
    InteractiveItem::InitModule(character);
    m_bearing = GetAbove<IBearing>();
    if (isChainLamp()) ChainNode = GetTransform().Parent()->Get<ChainObject>();
    Switch(isAutoOn);
}

void MagneticLampInteract::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&MagneticLampInteract::OnEventActivate>(*this));
}

// Its room may go while he hangs.
void MagneticLampInteract::OnDestroyed() {
    if (isChainLamp()) AudioTool::Instance().SetRTPCValue(Util::RTPCType::MagLight_Volume, 0);
    if (!_zeph || !_ms) return;
    SetHangIn(false);
    _zeph->Lock(kLocksOfThePull, false);
    _ms->SetState(MagneticState::Over);
}

void MagneticLampInteract::Switch(bool on) {
    // The chain's sound is posted only on a real change, so a reset of a lamp that is already in
    // its starting state does not post it again.
    const bool changes = std::exchange(isActivate, on) != on;
    if (!_collier) _collier = Get<BoxCollider>();
    _collier->SetEnabled(on);
    for (const Ref<LightBeam>& beam : vlbs) beam->SetEnabled(on);
    for (const Ref<Light2D>& light : lights) light->SetEnabled(on);
    for (const Ref<SpriteRenderer>& sprite : spriteLights)
        sprite->SetColour(on ? spriteLightActvieColor : spriteLightInactvieColor);
    for (const Ref<SceneObject>& object : lightObjs) object->SetActive(on);
    if (isChainLamp() && changes)
        AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::slopeMagLight, on);
}

void MagneticLampInteract::StartInteract(InteractiveType request, Sender sender) {
    if (request == InteractiveType::MagneticExec && sender) Grab(*sender);
    if (request == InteractiveType::NoActivate && _zeph) Release(); // also comes when he has only aimed
}

// The pull

void MagneticLampInteract::Grab(CharacterController& hero) {
    _ms = hero.m_skill ? hero.m_skill->FinAbility<MagneticSkill>(SkillType::Magnetic) : nullptr;
    if (!_ms) return;
    _zeph = hero;
    // The skill sets how far he hangs from the lamp, so the hang point is moved before StrDir and
    // the tween's target are read from it.
    HangPos->SetLocalPosition(Vector3(-_ms->HangPos));
    StrDir = hero.Position().x - HangPos->Position().x;
    hero.Lock(kLocksOfThePull | Locked::Animat, true);
    hero.m_Motor2D->ResetVelocity();
    hero.m_Motor2D->ResetGroundedState(); // on a chain his motor takes no step that would find that out
    _ismove = true;
    // The pull lasts equally long from any distance, and half as long on a chain: a speed of 4
    // gives 0.25 s, or 0.125 s on a chain. The speed must be above zero.
    const float seconds = 1 / (_ms->MyMoverSpeed * (isChainLamp() ? 2.0f : 1.0f));
    line = Tween::Move(hero.GetTransform(), HangPos->Position(), seconds)
               .SetEase(Ease::OutQuad)
               .OnEnd({*this, [this] { MoveOver(); }});
    // The limit counts from the grab, so the pull uses up part of it. Zero or less means no limit.
    if (_ms->HangMaxTimer > 0) _tp.Start(_ms->HangMaxTimer, {*this, [this] { HangOver(); }});
}

void MagneticLampInteract::MoveOver() {
    _ismove = false;
    _zeph->Lock(kLocksOfThePull | Locked::Input | Locked::Physics | Locked::Ability, false);
    _zeph->Lock(Locked::Move, true); // or he would twitch against the lamp; the skill's end gives it back
    if (m_bearing) m_bearing->BearingInteract(InteractiveType::TriggerStr, _zeph);
    if (!_zeph) return; // the bearer has dropped him at once
    _zeph->m_Motor2D->Teleport(_zeph->Position());
    _ms->HangIns();
    m_swingState = SwingState::SwingStr;
    AudioTool::Instance().PostSound(Object(), Util::CharacterAudioType::magneticArmHang);
}

// The hang

bool MagneticLampInteract::HoldsHero() const {
    // A set _zeph is no proof of a hang: it is there from the grab on and stays after HangOver
    // until Release. The skill's state makes the difference.
    return !_ismove && _ms && _ms->state == MagneticState::HangIn;
}

void MagneticLampInteract::OnStep() {
    if (isChainLamp() && isActivate && ChainNode->rope) {
        const Vector3 toAnchor = ChainNode->rope->GetTransform().Position() - GetTransform().Position();
        AudioTool::Instance().SetRTPCValue(Util::RTPCType::MagLight_Volume, Angle(Vector3::Up, toAnchor));
    }
    if (!HoldsHero()) return;
    // Arrival only marks SwingStr. The first step after it does the set-up that must happen once;
    // later steps choose the hand point by the way he faces.
    if (m_swingState == SwingState::SwingStr)
        BeginSwing();
    else
        RaiseArm(_zeph->Dir().x < 0 ? kHandFacingLeft : kHandFacingRight);
    if (isChainLamp()) Swing();
    PlaceHero();
}

// Between two steps the chain is shown on its way, and so is he.
void MagneticLampInteract::OnFrame() {
    if (HoldsHero()) PlaceHero();
    if (!_ismove || !_ms) return;
    const Selects& arm = _ms->Selection();
    arm.Ikm().SetIkAct(arm.Ikt(), true);
    arm.Ikm().SetIkPos(arm.Ikt(), GetTransform().Position(), -1);
}

void MagneticLampInteract::BeginSwing() {
    m_swingState = SwingState::SwingIn;
    _zeph->m_CharacterGraphics()->enableRoll = false;
    SetHangIn(true);
    if (isChainLamp()) LoadChain();
}

void MagneticLampInteract::LoadChain() {
    ChainNode->rope->Hang(ChainNode, *_zeph, true);
    RaiseArm(kHandOnChain);
    RigidBody& link = *ChainNode->rig;
    link.SetMass(link.Mass() + m_AddMiss);
    // The swing carries on the way he came. From 2 units to the left StrDir is -2, and with the
    // default factor of 2 the link gains 4 units a second towards the lamp's right.
    link.SetVelocity(link.Velocity() - Vector2(GetTransform().Right()) * (StrDir * m_InitSwingVelocity));
    _zeph->Lock(Locked::Physics, true);
}

void MagneticLampInteract::Swing() {
    ChainNode->rope->Swing(*_zeph);
    const CharacterActionInfo actions = _zeph->m_Input->CharacterAction();
    if (!actions.right && !actions.left) return;
    // Left while facing left compares false with false and so counts as forward. With both
    // pressed, right decides.
    const bool isForward = actions.right == _zeph->m_Motor2D->IsFacingRight();
    _zeph->m_Animators()->SetAnimatorState(
        isForward ? AnimaStateId::LightSwing_F : AnimaStateId::LightSwing_B, true);
}

void MagneticLampInteract::PlaceHero() {
    const Vector3 offec = HangPos->Right() * (_zeph->Dir().x < 0 ? kHangAside : -kHangAside);
    const Vector3 place = HangPos->Position() + offec;
    _zeph->GetTransform().SetPosition(place);
    _zeph->m_Motor2D->Teleport(place);
    // The offset is also in place and cancels out, so his up direction runs from the hang point to
    // the lamp and he leans with the chain.
    _zeph->m_Animators()->GetTransform().SetUp(GetTransform().Position() + offec - place);
}

void MagneticLampInteract::RaiseArm(Vector3 localPoint) const {
    const Selects& arm = _ms->Selection();
    arm.Ikm().SetIkAct(arm.Ikt(), true);
    arm.Ikm().SetIkLocalPos(arm.Ikt(), localPoint);
    arm.Ikm().GetIk(arm.Ikt())->SetWeight(1);
}

void MagneticLampInteract::SetHangIn(bool hangs) const {
    if (auto* const data = dynamic_cast<ZephrinCharacterData*>(_zeph->Data.get())) data->HangIn = hangs;
}

// Its end

void MagneticLampInteract::HangOver() {
    // The end may come before the timer does, and a call left waiting would cut short a later
    // hang.
    _tp.Cancel();
    if (!_zeph) return;
    _zeph->m_Motor2D->ResetDynamicGroundInfo(_zeph->Position());
    _zeph->m_Motor2D->ResetHighFalling();
    if (_ms && _ms->state == MagneticState::HangIn) _ms->SetState(MagneticState::Over);
    // Only SwingIn means that BeginSwing has run and left something to undo. The exchange makes a
    // second HangOver, such as the one in Release after the timer has ended the hang, skip this.
    if (std::exchange(m_swingState, SwingState::Null) == SwingState::SwingIn) EndSwing();
}

void MagneticLampInteract::EndSwing() {
    if (isChainLamp()) {
        // Takes off what LoadChain added: 1 became 16 with the default, and is 1 again. The clamp
        // keeps the mass above zero.
        ChainNode->rig->SetMass(Clamp(ChainNode->rig->Mass() - m_AddMiss, kLightestLink, kHeaviestLink));
        _zeph->Lock(Locked::Physics, false);
        ChainNode->rope->Hang(ChainNode, *_zeph, false);
    }
    PlaceHero();
    _zeph->m_CharacterGraphics()->enableRoll = true;
    SetHangIn(false);
}

void MagneticLampInteract::Release() {
    if (m_bearing) m_bearing->BearingInteract(InteractiveType::TriggerEnd, _zeph);
    line.Kill();
    if (std::exchange(_ismove, false)) _zeph->Lock(kLocksOfThePull, false);
    // Ending the swing places him once more and gives physics back, so it comes before the fling.
    // Both need _zeph, which is why the references are cleared last.
    HangOver();
    if (isChainLamp()) Fling();
    _ms = nullptr;
    _zeph = nullptr;
}

void MagneticLampInteract::Fling() {
    const float out = GetTransform().Position().x - ChainNode->rope->GetTransform().Position().x;
    // The further out the lamp is from the rope's origin, the faster he flies that way. With the
    // defaults, 2.5 to the left gives -2.5, and 6 to the right is cut to 4.
    const float speed = Clamp(out * DowSpeed, -MaxDowSpeed, MaxDowSpeed);
    _zeph->m_Motor2D->SetVelocity({speed, 0});
    // The hero is captured by value because Release clears _zeph right afterwards. The shared
    // float carries the speed from one echo to the next: after a fling of 4 they add 0.8, then
    // 0.16. On the ground or dead he gets none, and the float stays as it is.
    const auto echo = [hero = _zeph, rest = std::make_shared<float>(speed)] {
        if (!hero->m_Motor2D->IsGrounded() && !hero->IsDie())
            hero->m_Motor2D->AddVelocityX(*rest *= kFlingEchoShare);
    };
    Timer::Adds(_zeph, kFlingEchoTime, kFlingEchoes, echo);
}

} // namespace game
