#pragma once

#include "engine/run/Routine.h"
#include "game/interactives/core/InteractiveItem.h"

namespace engine {
class HingeJoint;
class LineRenderer;
class SpriteRenderer;
} // namespace engine

namespace game {

class CarController;

// The step that lifts the robot into the car and sets him down again. It lies below the body that hangs
// from the hinge; the drop is the y of the hinge's connected anchor.
class UpDownCarInteract : public InteractiveItem {
    COMPONENT(UpDownCarInteract, InteractiveItem)
public:
    enum class InteractType { UpCar, DowCar };

    InteractType interactType = InteractType::UpCar; // what the next use does

    void InitModule(CharacterController& character) override;
    using InteractiveItem::CanInteract;
    bool CanInteract(const Ref<Interact>& asker, const CharacterActionInfo& action) override;
    Vector3 InteractPos(const Ref<Interact>& asker, Sender sender) override;
    void StartInteract(InteractiveType request, Sender sender) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::UpCar; }
    int Priority() override { return 5; }

    bool IsInteract() const; // he may get in now, or there is room to get out
    float GDis() const;      // the drop at which the step is on the ground
    void UpStatus();         // it waits on the ground again, whatever it was doing
    void SetSimulated(bool simulated) const;

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    bool MayGetIn() const;
    bool MayGetOut() const;
    Routine Scenario(Ref<CharacterController> hero, bool isUp);
    void Place(CharacterController& hero) const;
    Routine Winch(Ref<CharacterController> hero, float target);
    void Release(CharacterController& hero) const;
    void LetOff(CharacterController& hero) const; // half way
    void Finish(const Ref<CharacterController>& hero, bool isUp);
    void Park() const;
    void ShowFootButtons(bool show);
    float Drop() const;
    void SetDrop(float drop) const;

    Ref<HingeJoint> hinge;
    Ref<LineRenderer> line;
    Ref<Transform> LineEndpos;
    Ref<SpriteRenderer> SteerLight;
    Ref<Transform> m_RPos, m_LPos;
    float MiniDistance = 0.5f, MaxDistance = 3; // the drop when raised, and without ground

    Ref<CarController> car;
    Ref<CharacterController> zeph; // who asked last
    Ref<Transform> m_tagPos;       // the boarding point on his side
    RoutineHandle m_Scenario;
    bool m_HidesButtons = false;
};

} // namespace game
