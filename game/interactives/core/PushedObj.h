#pragma once

#include "game/interactives/core/InteractiveItem.h"
#include "game/interactives/core/PullAndPushType.h"

namespace game {

class ItemController;
class PushDetection;

// What a character moves along the ground. His state runs the phases; the object knows how it moves, where he
// stands and where his hands go.
class PushedObj : public InteractiveItem, public IFollow {
    COMPONENT(PushedObj, InteractiveItem)
public:
    PullAndPushType executeType = PullAndPushType::Idle;
    bool independent = false; // it runs the grip itself

    void GetModule() override;
    void StartInteract(InteractiveType request, Sender sender) override;
    void StartTrigger(InteractiveType contact, Sender sender) override;
    bool PlayDefaultAnima() override { return false; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Null; }

    void Follow(const Ref<Transform>& mover, Vector2 delta) override;
    void Follow(FollowState state, Transform& mover) override;
    virtual void AddExternalVelocity(Vector3) {} // of a belt or the wind

    // The grip, step by step.
    virtual bool IsMove(); // he pushes or pulls, and no wall is in the way
    virtual Vector3 GetInputMoveSpeed();
    void UpdataMoveSpeed();
    virtual void Move();
    virtual void ZephMove(); // puts him at GetInteractPos
    virtual Vector3 GetInteractPos();
    virtual void SetIkAct(bool act);
    virtual void SetIk() {}
    virtual void CollideWall() {}
    virtual void HangPull() { curSpeed = GetInputMoveSpeed(); } // he pulls, and steps off an edge

    // Units a second at which somebody of this speed moves such a weight.
    static float SpeedUnderLoad(float speed, PressLv load);

protected:
    virtual bool IsUser(Sender character) const = 0; // all others are ignored
    virtual void KnowUser(Sender user) { zeph = user; }
    virtual float SpeedWithoutLoad() const = 0;
    virtual void CollideZeph() {} // he has come to touch it

    Ref<PushDetection> UserSenses() const;
    void PutUpright(); // and at rest, and free to move

    // For boxes.
    bool IsBurning() const;
    void NoteFallSpeed(); // in each step
    bool CrushesUser() const;
    void ShoveFromTheAir(float speed);
    void LetGoOfBusyUser();
    void FeelGravity();

    Ref<ItemController> item;
    Ref<CharacterController> zeph; // who touched or used it last
    bool isTrigger = false;        // he touches it
    bool isAir = false;
    Vector3 curSpeed;
    float moveSpeed = 0;      // of this step
    Vector2 box{0.3f, 0.05f}; // the shape that is cast to find the ground for his feet

private:
    float m_FallSpeed = 0;      // before this step: when it hears of him, his head has stopped it already
    std::optional<float> off_y; // below what it follows, since that last stood
};

} // namespace game
