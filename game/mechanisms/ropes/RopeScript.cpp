/*
 * Runs a rope from its setup to its reset. Init takes over the preset, builds links where the
 * level gives none, collects the parts and starts the add-ons a little later. Hang then marks the
 * rope as held or free, sets the links' physics, and tells the carrier and the add-ons; while it
 * is held, OnFrame damps it and drives its sound. A reset runs in two delayed stages, links first
 * and add-ons after. The methods share _chainObjects and curChainObject, so both must be set
 * before most of them have an effect.
 */
#include "game/mechanisms/ropes/RopeScript.h"

#include "engine/base/Log.h"
#include "engine/physics/HingeJoint.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/ZephrinCharacterData.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/containers/UtilSysLists.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/time/Timer.h"
#include "game/frame/audio/AudioTool.h"
#include "game/states/hero/ZephRopeStates.h"

namespace game {

constexpr float kAddOnInitDelay = 0.2f, kRopeResetDelay = 0.2f, kAddOnResetDelay = 0.1f; // s
constexpr float kFirstPush = 50;
constexpr float kAudibleDepth = 1;    // units of the held link below the anchor
constexpr float kDenseSpacing = 0.1f; // a crane's rope with closer links is drawn thinned
constexpr float kThinnedSpacing = 0.2f;
constexpr const char* kNoLinks = "绳子没初始化!!!";

struct RopeSounds {
    Util::CharacterAudioType attach, climb, sway;
    Util::RTPCType loudness;
};

static RopeSounds SoundsOf(RopeTexture texture) {
    using Sound = Util::CharacterAudioType;
    if (texture == RopeTexture::Chain)
        return {Sound::zephChainAttach, Sound::zephChainClimb, Sound::zephChainSway,
                Util::RTPCType::Chain_Volume};
    return {Sound::zephRopeAttach, Sound::zephRopeClimb, Sound::zephRopeSway, Util::RTPCType::Rope_Volume};
}

COMPONENT_FIELDS(RopeScript) {
    DescribeSettings(type);
    FIELD(ropeInfo, "ropeInfo");
    FIELD(isPendantNoActivate, "isPendantNoActivate");
    FIELD(isNoAudio, "isNoAudio");
}

// Links are placed in local units, so a scale here would stretch Length and Density.
void RopeScript::OnCreated() { GetTransform().SetLocalScale(Vector3::One); }

void RopeScript::OnStart() {
    // Init is public and may have run before the start.
    if (!isInit) Init();
}

void RopeScript::Init() {
    isInit = true;
    // Comes first, because the preset may change ropeType and Length, on which the building below
    // depends.
    if (ropeInfo) ropeInfo->SetRope(*this);
    // Level makers only say how long it is; of a lamp's chain they give the last link.
    const size_t links = GetAllBelow<ChainObject>().size();
    // An ordinary rope or a crane is built only when it has no links, a ChainLamp only when it has
    // just the lamp. The other kinds must bring their links with them.
    if (IsOrdinaryKind() ? links == 0 : ropeType == RopeType::ChainLamp && links == 1) SetRope();
    InitCom();
    if (_chainObjects.empty()) {
        Log::Note(kNoLinks);
        return SetEnabled(false);
    }
    // Building a lamp's chain clears isInteractionLayer, so its links are left inactive here.
    Activate(isInteractionLayer);
    // InitChainInfo works through curChainObject and does nothing without it, so this has to
    // precede it.
    curChainObject = _chainObjects.back();
    InitChainInfo();
    const auto initAddOns = [this] {
        Util::UtilSys::byInvokeAll(ropeComponents, [](Ref<IRopeComponent> addOn) { addOn->OnInit(); });
    };
    Timer::Adds(kAddOnInitDelay, {*this, initAddOns});
}

void RopeScript::InitCom() {
    wind = Get<RopeWind>();
    clawHook = Get<RopeClawHook>();
    ropeComponents = GetAll<IRopeComponent>();
    _lineRenderer = Get<LineRenderer>();
    const std::vector<Ref<IBearing>> bearings = Object().GetAllAbove<IBearing>(); // itself first
    // The rope is a bearing itself and stands at 0, so its carrier is at 1; with a single entry it
    // hangs from nothing.
    m_bearing = bearings.size() > 1 ? bearings[1] : Ref<IBearing>();

    _chainObjects = GetAllBelow<ChainObject>();
    if (_chainObjects.empty()) return;
    Transform& top = _chainObjects.front()->GetTransform();
    top.SetLocalPosition({});
    top.SetLocalRotation({});
    top.SetLocalScale(Vector3::One);
    InitLinks();
}

void RopeScript::InitLinks() {
    for (int i = 0; i < LinkCount(); ++i) _chainObjects[i]->Init(*this, i);
}

void RopeScript::Activate(bool activate) {
    for (int i = 1; i < LinkCount(); ++i) _chainObjects[i]->Activate(activate);
}

void RopeScript::InitChainInfo() {
    if (!curChainObject) return;
    constexpr auto kAll = ChainObject::Dir::All;
    curChainObject->SetMass(kAll, mass, mass);
    curChainObject->SetDrag(kAll, drag, drag);
    curChainObject->SetAngularDrag(kAll, angularDrag, angularDrag);
    curChainObject->SetGravityScale(kAll, gravityScale, gravityScale);
}

Vector2 RopeScript::Anchor() const { return Vector2(GetTransform().Position()); }

void RopeScript::OnStep() {
    if (!IsOrdinaryKind()) return;
    RangeConstraint();
    NearGround();
}

void RopeScript::OnFrame() {
    if (!isZephHang || !curChainObject) {
        // The angle counts only while somebody hangs, so a free rope reads as straight.
        curAlge = 0;
        return;
    }
    SlowDown();
    if (isNoAudio) return;
    // Called in each frame, but a sound is posted only on a change. With the anchor at height 10,
    // a held link at 8.5 is heard and one at 9.2 is not.
    SetSwingAudio(Anchor().y - curChainObject->Position().y > kAudibleDepth);
    Util::AudioTool::Instance().SetRTPCValue(SoundsOf(Texture).loudness, curAlge);
}

// Hanging

void RopeScript::Hang(const Ref<ChainObject>& node, CharacterController& cc, bool isHang) {
    isZephHang = isHang;
    zeph = cc;
    if (auto* const data = dynamic_cast<ZephrinCharacterData*>(cc.Data.get())) data->HangIn = isHang;
    // Kept so that PendantInteract can break his hold later.
    _OnChainState = cc.m_StateManager->FinState<ZephOnChainState>(StateType::OnChain);
    Util::AudioTool::Instance().PostSound(cc.Object(), SoundsOf(Texture).attach);
    if (m_bearing) {
        if (isHang && !isNoAudio) SetSwingAudio(true);
        m_bearing->BearingInteract(isHang ? InteractiveType::TriggerStr : InteractiveType::TriggerEnd, zeph);
    }
    if (isHang) {
        node->StrHang();
        // The push goes from his side towards the link and beyond: with him at x 3 and the link at
        // 2, way is -1 and the force -50.
        const float way = cc.Position().x > node->Position().x ? -1 : 1;
        node->AddForces(ChainObject::Dir::Up, {kFirstPush * way, 0}, {});
    } else {
        InitChainInfo();
        if (IsOrdinaryKind()) SetSwingAudio(false);
    }
    // Comes last, so that an add-on can override the physics set above, as the claw hook does with
    // the mass.
    Util::UtilSys::byInvokeAll(ropeComponents,
                               [&](Ref<IRopeComponent> addOn) { addOn->Hang(node, zeph, isHang); });
}

void RopeScript::PendantInteract(InteractiveType type, IInteractive::Sender) {
    if (type == InteractiveType::ResetState) {
        // Set before the reset, so that ResetStates builds the links anew instead of putting the
        // old ones back.
        isTriggerEnd = true;
        return ResetState();
    }
    if (type != InteractiveType::OutHang) return;
    Activate(false);
    // He may have left the rope's state by himself already, and then there is nothing to break.
    if (isZephHang && _OnChainState && _OnChainState->IsCurrent()) _OnChainState->Break();
    SetSwingAudio(false);
}

void RopeScript::BearingInteract(InteractiveType type, IInteractive::Sender) {
    // Reached when he takes hold of something that hangs from this rope: its Hang reports to its
    // bearing, so the carrier counts as held as well.
    if (type == InteractiveType::TriggerStr) isZephHang = true;
    if (type != InteractiveType::TriggerEnd) return;
    isZephHang = false;
    SetSwingAudio(false);
}

// Reset

void RopeScript::ResetState() {
    // The links stay hidden until ResetStates shows them again, 0.2 seconds later.
    if (IsOrdinaryKind()) ShowLinks(false);
    m_Reset.Start(kRopeResetDelay, {*this, [this] { ResetStates(); }});
}

void RopeScript::ResetStates() {
    // curChainObject is tested first: without links it is unset, and front() must not be called on
    // an empty list.
    if (!curChainObject || !_chainObjects.front()) return;
    InitChainInfo();
    if (IsOrdinaryKind()) {
        ShowLinks(true);
        // The joints rest for a frame while the links are moved, or they would pull at links that
        // are only partly back in place.
        SetJointsEnabled(false);
        Timer::Instance().NextFrame({*this, [this] { SetJointsEnabled(true); }});
    }
    if (isPendantNoActivate || isTriggerEnd) {
        SetRope();
        Activate(IsOrdinaryKind());
    } else {
        for (const Ref<ChainObject>& link : _chainObjects) link->ResetState();
    }
    SetSwingAudio(false);
    LineRenderers();
    // The second stage: the add-ons follow 0.1 seconds after the links, 0.3 after ResetState, and
    // so find the final links.
    m_Reset.Start(kAddOnResetDelay, {*this, [this] {
                                         Util::UtilSys::byInvokeAll(
                                             ropeComponents,
                                             [](Ref<IRopeComponent> addOn) { addOn->OnResetStates(); });
                                     }});
}

void RopeScript::ShowLinks(bool show) {
    for (int i = LinkCount(); i-- > 0;) _chainObjects[i]->Object().SetActive(show);
}

void RopeScript::SetJointsEnabled(bool enabled) {
    for (const Ref<ChainObject>& link : _chainObjects)
        if (link && link->_joint2D) link->_joint2D->SetEnabled(enabled);
}

// Look and sound

void RopeScript::LineRenderers() {
    if (_chainObjects.empty()) {
        Log::Error(kNoLinks);
        // This runs in each late frame; disabling the rope stops it from trying again with no
        // links.
        return SetEnabled(false);
    }
    if (!_lineRenderer) return;
    // Links this close would crowd the line with points, so only some of them are drawn.
    if (ropeType == RopeType::ChainLamp || (ropeType == RopeType::Crane && Density < kDenseSpacing))
        return _lineRenderer->SetPoints(ThinnedLine());
    std::vector<Vector3> path;
    for (const Ref<ChainObject>& link : _chainObjects) path.push_back(link->GetTransform().Position());
    // Only a held rope is smoothed; a free one is drawn straight from link to link.
    if (isZephHang && ropeType != RopeType::DropChainLamp) {
        const Vector3 top = path.front();
        path = Util::MathTool::PathSmooth(path, 2);
        path.front() = top; // the curve begins a little way down, which would show as a gap
    }
    _lineRenderer->SetPoints(std::move(path));
}

std::vector<Vector3> RopeScript::ThinnedLine() const {
    std::vector<Vector3> points{_chainObjects.front()->GetTransform().Position()};
    for (int i = 1; i < LinkCount() - 1; ++i) {
        const Vector3 place = _chainObjects[i]->GetTransform().Position();
        // Measured from the last point kept, not the last link: on a straight rope with Density
        // 0.08, links 3, 6 and 9 are kept, 0.24 apart.
        if (Distance(place, points.back()) >= kThinnedSpacing) points.push_back(place);
    }
    // A crane's line must reach its end, however short the last gap. A ChainLamp's last link is
    // the lamp, so its line stops above it.
    if (ropeType != RopeType::ChainLamp) points.push_back(_chainObjects.back()->GetTransform().Position());
    return points;
}

void RopeScript::RopeClimbSoundAudio(SceneObject& go) const {
    Util::AudioTool::Instance().PostSound(go, SoundsOf(Texture).climb);
}

void RopeScript::SetSwingAudio(bool on) {
    // Posts only when the state changes, so callers may repeat themselves, and switching off a
    // silent rope does nothing.
    if (std::exchange(isSwingAudio, on) != on)
        Util::AudioTool::Instance().PostSound(Object(), SoundsOf(Texture).sway, on);
}

} // namespace game
