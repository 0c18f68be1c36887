#pragma once

#include "engine/object/Callback.h"
#include "game/mechanisms/factory/BirthCabins.h"

namespace engine {
class Animator;
class SortingGroup;
} // namespace engine

namespace game {

class SetGradualColor;

class PhysicalBirthCabinHook final : public Component {
    COMPONENT(PhysicalBirthCabinHook, Component)
public:
    using Done = Callback<void()>;

    int indexId = 0; // the point that it stands at or travels to
    Ref<PhysicalBirthCabin> birthCabin;

    void Move(Vector3 pos, float speed, Done callback);
    void MoveAndPick(BirthCabinSlot& slot, float speed, Done pickAtion); // at the goal of its last move
    void Pick();
    void Drop(); // opens the claw, and lets its cabin fall
    void GoBehind(int sortingLayer);
    void ComeToFront(int sortingLayer);
    void SetHookSortingLayer(int id);

protected:
    void OnCreated() override;
    void OnStep() override;

private:
    Routine MoveBack();
    void Sort(int sortingLayer);

    Ref<SceneObject> hook; // the claw
    Ref<SetGradualColor> colorSetter;
    Ref<SortingGroup> hookSorting1, hookSorting2;

    Ref<Animator> _animator;
    Ref<BirthCabinSlot> _slot;
    bool _startMove = false;
    Vector3 _movePos;
    Vector2 _backPos;
    float _moveSpeed = 0; // units a second
    Done _callback, _pickMoveFinishCallback;
};

// A loop of hooks, which goes on by one point after each pick. The way back from the last lies behind.
class PhysicalHookConveyor final : public Component {
    COMPONENT(PhysicalHookConveyor, Component)
public:
    void Pick();
    void MoveNext();

protected:
    void OnStart() override;

private:
    void Advance(PhysicalBirthCabinHook& hook);

    int pickIndex = 0, dropIndex = 1;
    std::vector<Ref<PhysicalBirthCabinHook>> hooks;
    std::vector<Ref<Transform>> movePoints; // one for each hook
    Ref<BirthCabinSlot> slot;
    float pickMoveSpeed = 3, moveSpeed = 5; // units a second
    int frontId = 0, backId = 0;            // sorting layers
};

} // namespace game
