/*
 * Runs a box that can be pushed, pulled, exchanged with a character, stood on, dropped and set
 * back. Requests and contacts arrive through StartInteract and StartTrigger and mostly change
 * state, which OnStep then turns into physics and OnFrame into sounds, dust and landing.
 * Data().MaxHeight tells Land how far the box fell, with kNoFlight meaning that no flight is being
 * measured. PutBack clears this state before it moves the box, so that nothing from the old place
 * carries on at the new one.
 */
#include "game/interactives/movables/BoxInteractive.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/ai/AiMgr.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/hero/ZephDetection.h"
#include "game/characters/items/ItemController.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/movables/BoxShape.h"

namespace game {

using Util::AudioTool;
using Util::GroundType;

constexpr float kDustyFalls[] = {2, 6, 10}; // each higher fall makes the dust one size larger
constexpr float kLeastLoadRise = 0.05f;     // boxes side by side never settle at quite one height
constexpr float kSlidingSpeed = 1, kTippingSpeed = 0.5f;
constexpr float kTippingTurn = 15;        // degrees a second
constexpr float kBelowBox = 0.3f;         // with his feet so far below it, he is under it
constexpr Vector2 kOverhead{0.15f, 0.8f}; // its side is at most so far from him, its bottom at least so high
constexpr int kHangPullInterval = 4;      // steps

COMPONENT_FIELDS(BoxInteractive) {
    FIELD(Highlight, "Highlight");
    FIELD(isPullAndPush, "isPullAndPush");
    FIELD(isWood, "isWood");
    FIELD(alertAI, "alertAI");
    FIELD(alertRange, "alertRange");
    FIELD(alertTime, "alertTime");
    FIELD(initPosTrans, "initPosTrans");
    FIELD(restorePosTrans, "restorePosTrans");
    FIELD(dontUpdateGroundingHeight, "dontUpdateGroundingHeight");
    FIELD(dontReset, "dontReset");
    FIELD(AddAddForce, "AddAddForce");
    FIELD(TriggerSpeed, "TriggerSpeed");
    CALL(Burning);
    CALL(ResetState);
}

// Where the box hangs now becomes the place to go back to, unless a marker is given. The
// collider's height serves as width in both directions, so the box is treated as square.
void BoxInteractive::GetModule() {
    PullAndPushObj::GetModule();
    SetParAndPos(GetTransform().Parent(), GetTransform().LocalPosition());
    GetTransform().SetLocalScale(Vector3::One);
    width = Get<BoxCollider>()->Size().y;
    Data().MaxHeight = Detection::kNoFlight;
    if (effects) effects->stop();
}

BoxShape BoxInteractive::Shape() const { return {Senses(), width}; }

// Going back

void BoxInteractive::SetParAndPos(const Ref<Transform>& parent, Vector3 localPosition) {
    par = parent;
    initpos = localPosition;
}

void BoxInteractive::ResetState() {
    if (!dontReset) PutBack();
}

// Ignores dontReset, and restored stays set: later resets go to the restore marker too.
void BoxInteractive::RestoreToSavedStatus(int) {
    restored = true;
    PutBack();
}

void BoxInteractive::PutBack() {
    if (!IsInit) return; // it was never switched on
    ThrowOffUser();
    PutUpright();
    PutOut();
    isExchangeLock = isAir = false;
    m_HangPullSteps = 0;
    Data().MaxHeight = Detection::kNoFlight;
    // The parent comes first, because initpos is local to it. The marker is a world position and
    // does not depend on that.
    GetTransform().SetParent(par);
    if (const Ref<Transform>& marker = restored ? restorePosTrans : initPosTrans)
        GetTransform().SetPosition(marker->Position());
    else
        GetTransform().SetLocalPosition(initpos);
}

// Requests

void BoxInteractive::StartInteract(InteractiveType request, Sender sender) {
    PullAndPushObj::StartInteract(request, sender);
    OnStartInteract(request, sender);
    if (request == InteractiveType::ExchangeLock) HoldForExchange();
    if (request == InteractiveType::ExchangeExec && sender) ExchangeWith(*sender);
    if (request == InteractiveType::NoSelects && isExchangeLock) EndExchangeLock(); // he was interrupted
    if (request != InteractiveType::ExecuteEnd) return;
    executeType = PullAndPushType::Idle;
    UpIkPos.reset();
    PlaceDust(false);
    PlayWalkSound(false);
}

// The velocity is noted before the stop, since ExchangeWith passes its upward part on. Kinematic,
// the box hangs still until EndExchangeLock.
void BoxInteractive::HoldForExchange() {
    _boxVeloctiyBeforeLock = Rig().Velocity();
    Rig().SetType(BodyType::Kinematic);
    Rig().SetVelocity({});
    PlayWalkSound(false);
    isExchangeLock = true;
}

// A character's position is at the feet and the box's at its centre, hence the offsets. With a
// width of 1, a box at height 3 and a character at 0, the box goes to 0.5 and the character to
// 2.5. His new place is worked out before the box moves, or it would be lost.
void BoxInteractive::ExchangeWith(CharacterController& other) {
    const Vector3 feet = GetTransform().Position() - Vector3::Up * 0.5f;
    GetTransform().SetPosition(other.Position() + Vector3::Up * (width / 2));
    other.GetTransform().SetPosition(feet);
    other.m_Motor2D->ResetDynamicGroundInfo(feet);
    other.m_Motor2D->Teleport(feet);
    // Only a rising box passes its speed on; a falling one does not pull him down.
    if (_boxVeloctiyBeforeLock.y > 0) other.m_Motor2D->AddVelocityY(_boxVeloctiyBeforeLock.y);
    EndExchangeLock();
}

// The box goes on from rest: the velocity noted at the lock is not given back to it.
void BoxInteractive::EndExchangeLock() {
    Rig().SetType(BodyType::Dynamic);
    PlayWalkSound(false);
    isExchangeLock = false;
}

void BoxInteractive::AddForceImp(Vector2 force) { Rig().AddForce(force); }

// What touches it

void BoxInteractive::StartTrigger(InteractiveType contact, Sender sender) {
    if (!IsInit || !sender) return;
    PullAndPushObj::StartTrigger(contact, sender);
    if (contact == InteractiveType::TriggerEnd) Bear(*sender, false);
    if (contact == InteractiveType::TriggerStr &&
        sender->Position().y > Character().Position().y + kLeastLoadRise)
        Bear(*sender, true);
    if (isTrigger && zeph) ShoveFromTheAir(AddAddForce);
}

// Taking the load off first makes repeated contacts harmless: it is listed once and its callback
// is bound once. The callback passes weight down a stack, as a change on the upper box makes the
// lower one weigh again.
void BoxInteractive::Bear(CharacterController& load, bool isOnTop) {
    const Callback<void()> weigh = Bind<&BoxInteractive::OnPressLvChange>(*this);
    std::erase(Character().PressLvCharacter, Ref<CharacterController>(load));
    load.PressLvChangeAction.Remove(weigh);
    if (isOnTop) {
        Character().PressLvCharacter.push_back(load);
        load.PressLvChangeAction.Add(weigh);
    }
    OnPressLvChange();
}

// Updates its own level before telling whatever carries it, which reads the new value.
void BoxInteractive::OnPressLvChange() {
    if (std::exchange(m_IsWeighing, true)) return; // two boxes that tumbled may each list the other
    Character().UpdatePressLv();
    Character().PressLvChangeAction.Call();
    m_IsWeighing = false;
}

// Burning is asked first, so a burning box that also crushes him counts as a death by fire. The
// caller must have zeph set.
void BoxInteractive::CollideZeph() {
    if (IsBurning()) return zeph->Die(DieType::Burning);
    if (CrushesUser()) zeph->Die(DieType::Collide);
}

// Only notes him; OnStep takes the note and clears it, so several contacts in one step cause a
// single rebound.
void BoxInteractive::OnTriggerStay(Collider& other) {
    if (const auto hero = RobotIn(other)) TriggerZeph = hero;
}

void BoxInteractive::OnStep() {
    if (!IsInit) return;
    NoteFallSpeed();
    TouchHeroOnlyFromAbove();
    if (const auto hero = std::exchange(TriggerZeph, nullptr)) Rebound(*hero);
    // From 20 the count reaches 16, 12, 8, 4 and 0, which gives the five tugs, the first on the
    // fourth step. It comes after Rebound, so the tug's velocity wins.
    if (m_HangPullSteps > 0 && --m_HangPullSteps % kHangPullInterval == 0)
        Rig().SetVelocity(m_HangPullVelocity);
}

// Nothing holds his body back: brushing past a box, it would roll it over. His motor keeps him out anyway.
void BoxInteractive::TouchHeroOnlyFromAbove() {
    const Ref<CharacterController> hero = Player();
    if (!hero) return;
    const Vector2 fromHero(Character().Position() - hero->Position());
    // Measured from his feet to the box's centre: with a width of 1 the box must be more than 1.3
    // above them and less than 0.65 to the side.
    const bool isOverhead =
        fromHero.y > width / 2 + kOverhead.y && std::abs(fromHero.x) < width / 2 + kOverhead.x;
    const Ref<Collider> own = Get<BoxCollider>(), his = hero->Get<BoxCollider>();
    // The pair is only touched when its state has to change, not at every step.
    if (his && own->Ignores(*his) == isOverhead) Physics::Ignore(own, his, !isOverhead);
}

// Five tugs, so that it follows him over the edge.
void BoxInteractive::HangPull() {
    m_HangPullVelocity = Vector2(GetInputMoveSpeed()) * HangPullSpeed;
    m_HangPullSteps = 5 * kHangPullInterval;
}

// On his head it tips off. Sliding, it shoves him aside, or bounces back when he is against a wall.
void BoxInteractive::Rebound(ZephrinCharacterController& hero) {
    if (hero.m_StateManager->IsIn(StateType::PullAndPush)) return;
    const Vector2 toHero(hero.Position() - Character().Position()), velocity = Rig().Velocity();
    const bool isBeside = std::abs(toHero.x) > width / 2;
    if (std::abs(velocity.x) <= kSlidingSpeed) {
        if (std::abs(velocity.y) > kTippingSpeed && !isBeside && toHero.y < -width / 2 - kBelowBox)
            Rig().SetAngularVelocity(toHero.x > 0 ? kTippingTurn : -kTippingTurn);
        return;
    }
    if (!isBeside) return;
    const Vector2 side{Sign(toHero.x), 0};
    if (hero.m_Detection->IsWall(side))
        Rig().SetVelocity(velocity - side * TriggerSpeed);
    else
        hero.m_Motor2D->SetVelocity(side * TriggerSpeed);
}

// Each frame

void BoxInteractive::OnFrame() {
    if (!IsInit) return;
    FeelGround();
    PlayWalkSound(executeType == PullAndPushType::Execute);
    if (!dontUpdateGroundingHeight) Senses().UpGroundHeight(1);
    // Loads that vanished send no end of contact; their empty entries are dropped here and the
    // weight is worked out again.
    if (std::erase(Character().PressLvCharacter, nullptr) > 0) OnPressLvChange();

    LetGoOfBusyUser();
    if (!Character().IsEnvironment(Environment::Water)) FeelGravity();
}

// Ground other than wood and grass counts as sand, and so does ground without a hit. In the air
// the last ground is kept. Clearing isAir while reading it makes Land run once for each fall.
void BoxInteractive::FeelGround() {
    if (!Senses().IsGround()) {
        if (effects) effects->stop();
        isAir = true;
        return;
    }
    const CastHit& ground = Senses().hit;
    m_Ground = ground ? Detection::GetColliderGroundType(*ground.collider) : GroundType::Sand;
    if (m_Ground != GroundType::Wood && m_Ground != GroundType::Grass) m_Ground = GroundType::Sand;
    if (std::exchange(isAir, false)) Land();
}

void BoxInteractive::Land() {
    // The heights are kept later in the frame, so they may still tell of the fall before this one.
    const bool isMeasured = Data().MaxHeight == Detection::kNoFlight;
    const float fall = isMeasured ? Data().UpMaxHeight : Data().MaxHeight - Character().Position().y;
    // The count of thresholds passed is the size: a fall of 7 passes 2 and 6 and loads effect 2,
    // while one of exactly 2 passes none and raises no dust.
    if (const auto size = std::ranges::count_if(kDustyFalls, [&](float least) { return fall > least; })) {
        const std::string path = "Blueprints/Effect/Zeph_Grounding_Effect_" + std::to_string(size);
        Instantiate(*Resources::Load<Template>(path), Shape().Face(Vector2::Down));
    }
    AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::boxGround);
    if (alertAI) AiMgr::Instance().AlertAiByBoxInRange(Character().Position(), alertRange, alertTime);
}

// Called each frame, it acts only when the wanted sound changes. Moving from sand to grass stops
// one loop and starts the other; a wooden box sounds of wood on any ground. PlayingId means
// something only while m_Scraping is set.
void BoxInteractive::PlayWalkSound(bool on) {
    const auto wanted = on ? std::optional(isWood ? GroundType::Wood : m_Ground) : std::nullopt;
    if (wanted == m_Scraping) return;
    if (m_Scraping) AudioTool::Instance().StopEventById(PlayingId);
    if (wanted) PlayingId = AudioTool::Instance().PlayBoxMoveSound(Object(), true, *wanted);
    m_Scraping = wanted;
}

} // namespace game
