#pragma once

#include "engine/base/Colour.h"
#include "engine/object/Transform.h"
#include "engine/picture/SortingLayers.h"
#include "engine/run/Subscription.h"
#include "engine/run/Tween.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/Names.h"

namespace engine {
class Animator;
}

namespace game {
class ManagedRecyclingSys;
class PhysicalPlatform;
class SetGradualColor;
} // namespace game

// A carousel of press heads: the first swallows platforms, the third gives cabins.
namespace game::MakerBox {

class MakerBoxMgr;

// A place of the carousel, and how a head looks there.
class MakerBoxPos final : public Component {
    COMPONENT(MakerBoxPos, Component)
public:
    Colour color;
    SortingLayerNumber SortingLayer;
    int SortingOrder = 0;
};

// One head.
class MakerBox final : public Component {
    COMPONENT(MakerBox, Component)
public:
    using Action = Callback<void()>;

    int Num = 0; // swallowing strokes since it last rose

    void Init(MakerBoxMgr& mgr, MakerBoxPos& pos);
    void SetInfo(MakerBoxPos& pos);
    void Move(MakerBoxPos& pos);                     // to the next place of the carousel
    void Move(const Transform& pos, Action action);  // swallows; the action comes when it has risen again
    void Move2(const Transform& pos, Action action); // produces; the action comes when it is down
    void ResetState();

private:
    Routine Swallow(Vector3 place, Action action);
    Routine Produce(Vector3 place, Action action);

    Ref<Transform> Dow; // the press part; it rests at 0
    Ref<Animator> displayAnimator;
    int maxNum = 2; // strokes before it rises

    Ref<SetGradualColor> setColor;
    Ref<MakerBoxMgr> m_mgr;
    Ref<MakerBoxPos> m_pos;
};

class MakerBoxMgr final : public Component, public IResetable {
    COMPONENT(MakerBoxMgr, Component)
public:
    float MoveTime = 1;  // s of a turn
    float DowTime = 1;   // s of a press part's way
    float AwaitTime = 1; // s in which a platform is drawn in

    void DoObserve();
    void Init();
    void Activate();
    void Execute(PhysicalPlatform& platform);
    void Move(); // the carousel turns by one place
    void ResetState() override;

protected:
    void OnCreated() override;
    void OnStart() override { Init(); }
    void OnDoomed() override { GiveEarsBack(); }
    void OnTriggerEnter(Collider& other) override;

private:
    void SeeAtStart(Collider& other);
    Routine DrawIn(Ref<PhysicalPlatform> platform);
    Routine ProduceAfterTurn();
    void Produce();
    void Mark(SceneObject& made);
    void LendEars(SceneObject& object);
    void GiveEarsBack();

    std::vector<Ref<MakerBoxPos>> movePos; // unless both are given, both are those below it
    std::vector<Ref<MakerBox>> makers;     // each stands at the place of its index
    Ref<Transform> dowPos, dowPos2;        // where it swallows, and where it produces
    Ref<ManagedRecyclingSys> box;
    bool needMarkPlayerBox = false;
    int markIndex = 0; // the robot is in this cabin, from 0
    Ref<SceneObject> absorbVfx, releaseVfx;
    Ref<Transform> InitTrigger; // a platform that comes in near the robot switches the machine on

    int _produceIndex = 0;
    bool init = false, m_IsObserving = false;
    Ref<PhysicalPlatform> initPP;
    Ref<SceneObject> playerBox; // hears in the robot's place: the head that swallowed him, then his cabin
};

} // namespace game::MakerBox
