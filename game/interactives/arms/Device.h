#pragma once

#include "game/foundation/IRestoreBase.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class Animator;
class Timeline;
} // namespace engine

namespace game {

// The machine that gives the robot an arm. The room calls DeviceStart, and its timeline calls the rest.
class Device final : public InteractiveItem, public IRestoreBase {
    COMPONENT(Device, InteractiveItem)
public:
    enum class DeviceType { Magnetism, Exchange };

    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return m_InteractPos->Position(); }
    bool PlayDefaultAnima() override { return false; }
    void RestoreToSavedStatus(int lastStep) override;

    void DeviceStart(); // only the first call counts, and none after a restore
    void Play();
    void PlayStr();
    void ModlNoActive();
    void DeportPlayer();
    void PlayPlayerAnim(int id);
    void PlayDeviceShownAnim();
    void SetVibLevel(float level) { vibLevel = level; }
    void SetVibration(float duration);
    void GetSkill();
    void PlayEnd();

protected:
    void OnStart() override;
    void OnDestroyed() override;

private:
    void OnPlayerDie(bool isDead);
    void OnCheckPointReset(int);
    void ShowArm() const;
    void LetGo();
    void FreePatient();
    bool IsMagnetic() const { return deviceType == DeviceType::Magnetism; }

    Ref<Timeline> playable;
    DeviceType deviceType = DeviceType::Magnetism;
    Ref<Transform> SideModel; // where it puts him
    Ref<Transform> m_InteractPos;
    Ref<Animator> Display;
    Ref<Transform> light; // shown after a restore
    float vibLevel = 0;
    bool isRestore = false;
    enum class Phase { Waiting, Working, CutShort, Done } m_Phase = Phase::Waiting;
};

} // namespace game
