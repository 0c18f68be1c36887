#pragma once

#include "game/skills/effects/SkillEff.h"

namespace game {

class ComEffectLine;
class ListParticleEffects;
class MagneticSkill;
class SetColorEffects;

// The magnetic arm's glow, its line and marker while he aims, and the bursts of pull and hold.
class MagneticEff final : public SkillEff {
    COMPONENT(MagneticEff, SkillEff)
public:
    void Init(Selects& selects) override;
    void start(Selects& selects) override;
    void SetPos(Selects& selects) override;
    void stop() override;
    void Execute() override;
    void over() override;
    void Turn() override;

protected:
    void OnStart() override;

private:
    void ShowGlow();
    void ShowAim();
    void ShowUnsnappedAim();
    void ShowMarkers(bool searching, bool locked);
    void HideAim();
    void ShowLaunch();
    Routine SetLinePos(Vector3 aimPoint);
    void SetArmsPos();
    void SetArmsParent(Transform& parent);
    static void PlayAt(const Ref<ListParticleEffects>& effect, Vector3 place);

    Ref<ComEffectLine> ordinary;           // from the arm to the aim point
    Ref<SetColorEffects> select1, select2; // markers there: without a target, and with one
    Ref<SetColorEffects> Arms;             // the glow
    Ref<ListParticleEffects> m_Effects;    // a burst where he takes hold, and where he lets go
    Ref<ListParticleEffects> _circle;      // a ring while he aims
    Ref<ListParticleEffects> m_StrMove;    // where he takes off
    Ref<Transform> m_CentreEff, StrPos;    // the line begins at the second
    Vector3 strCentreEffSize = Vector3::One;
    std::vector<Ref<Transform>> dirEff; // mirrored with him
    int r = -5, l = 12;                 // the glow's sorting order, by where he faces

    Ref<MagneticSkill> m_Magnetic;
    bool _showLine = false;
    bool isTurn = false; // the glow is off the arm while the model is mirrored
    Timer::ProcHandle Linetp, m_HidesBurst;
};

} // namespace game
