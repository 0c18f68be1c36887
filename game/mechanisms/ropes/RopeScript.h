#pragma once

#include <vector>

#include "game/characters/interact/IInteractive.h"
#include "game/foundation/IResetable.h"
#include "game/mechanisms/ropes/ChainObject.h"
#include "game/mechanisms/ropes/RopeComponents.h"
#include "game/mechanisms/ropes/RopeInfo.h"

namespace engine {
class LineRenderer;
}

namespace game {

class ZephOnChainState;

// A rope or a chain of hinged links, which hangs from its object. Who holds it climbs and swings it.
class RopeScript : public Component,
                   public RopeSettings,
                   public IPendant,
                   public IBearing,
                   public IResetable {
    COMPONENT(RopeScript, Component)
public:
    using RopeType = game::RopeType;
    using RopeTexture = game::RopeTexture;

    Ref<RopeInfo> ropeInfo;           // replaces the settings at Init
    bool isPendantNoActivate = false; // every reset builds the links anew
    bool isNoAudio = false;           // it swings silently

    std::vector<Ref<ChainObject>> _chainObjects; // from the top
    Ref<ChainObject> curChainObject;             // the one that is held, or was
    Ref<RopeWind> wind;
    Ref<RopeClawHook> clawHook;
    Ref<CharacterController> zeph; // who last hung on it
    bool isInit = false, isZephHang = false;
    float curAlge = 0; // degrees of the held link from straight down

    virtual void Init();
    void SetRope(); // builds the links from Length and Density
    int LinkCount() const { return int(_chainObjects.size()); }
    bool IsCarried() const { return bool(m_bearing); }
    bool IsOrdinaryKind() const { return ropeType == RopeType::Ordinary || ropeType == RopeType::Crane; }
    void Activate(bool activate); // all links but the first
    void InitChainInfo();         // they get the values of rest
    void LineRenderers();

    // For who hangs on it.
    virtual void Hang(const Ref<ChainObject>& node, CharacterController& cc, bool isHang);
    void SwitchNode(ChainObject& nex) { nex.StrHang(); }
    void Swing(CharacterController& cc); // in each step
    void AddForces(int dir);             // 0 clears what has built up
    void Wall(Vector2 cdir);
    void RopeClimbSoundAudio(SceneObject& go) const;

    void PendantInteract(InteractiveType type, IInteractive::Sender sender) override;
    void BearingInteract(InteractiveType type, IInteractive::Sender sender) override;
    void ResetState() override;
    virtual void ResetStates(); // what ResetState comes to, a moment later

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override;
    void OnLateFrame() override { LineRenderers(); }
    void OnDestroyed() override { SetSwingAudio(false); }

    Ref<IBearing> m_bearing; // what it hangs from; may be empty
    Ref<LineRenderer> _lineRenderer;

private:
    void InitCom();
    void InitLinks();
    void ShowLinks(bool show);
    void SetJointsEnabled(bool enabled);
    void SetSwingAudio(bool on);
    std::vector<Vector3> ThinnedLine() const;
    Vector2 Anchor() const;

    // RopeSwing.cpp
    void MeasureSwing();
    void SlowDown();
    void RangeConstraint();
    void NearGround();

    // RopeBuilding.cpp
    void SetRopeOrdinary();
    void SetRopeHangingObjects();
    void HangOnChain(ChainObject& end);
    void HangOnSingleNode(ChainObject& end);
    ChainObject& NewLink();
    void ShapeLink(ChainObject& link, int index) const;

    std::vector<Ref<IRopeComponent>> ropeComponents;
    Ref<ZephOnChainState> _OnChainState;
    bool isTriggerEnd = false; // its carrier has reset it once
    bool isSwingAudio = false;
    Vector2 curDir;          // from the anchor to the held link
    float curDirMaxAlge = 0; // degrees, the peak of this swing
    float _curAddForce = 0;
    int _dir = 0;
    PendingCall m_Reset;
};

} // namespace game
