#pragma once

#include "game/skills/effects/SkillEff.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace game {

class ComEffectLine;
class ExchangeMoveLin;
class ExchangeSkill;
class SetColorEffects;

// The exchange arm's line and markers while he aims, and the sequence in which the two change places: a ball
// flies over, both ends whirl, both flash. A is the target's end, B the robot's.
class ExchangeEff final : public SkillEff {
    COMPONENT(ExchangeEff, SkillEff)
public:
    void Init(Selects& selects) override;
    void start(Selects& selects) override;
    void SetPos(Selects& selects) override;
    void stop() override;
    void Execute() override;
    void over() override;

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void PlaceMarkers(Vector3 aimPoint);
    void SetPos1();
    void SetPos2();
    void ShowStatus();
    void HideAim();
    Routine SetLinePos();
    void Launch(Vector3 target);
    void MoveOver();
    void SucceedEff();
    void CloseAllEff();

    Ref<Transform> Select; // all that is seen of the aiming
    Ref<SetColorEffects> Select_Ui;
    Ref<Animator> Select_UiAnim;
    Ref<Transform> Select_A, Select_B;
    Ref<ComEffectLine> Select_Lin;

    Ref<Transform> Exchange; // all of the sequence
    Ref<Transform> Exchange_A, Exchange_B;
    Ref<ParticleSystem> Exchange_AOver, Exchange_BOver;
    Ref<Transform> Exchange_Move, Exchange_Move_Qiu; // what flies, and its ball
    Ref<ExchangeMoveLin> Exchange_Move_Lin;
    Ref<Transform> ExchangeEffhang; // holds them in the world while he is moved

    Ref<ExchangeSkill> skill;
    Vector3 strPos1; // at the arm
    bool _showLine = false;
    bool m_DrawsLightning = false;
    Timer::ProcHandle stp, stp2;
};

} // namespace game
