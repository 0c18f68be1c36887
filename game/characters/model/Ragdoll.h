#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Bone;
class HingeJoint;
class RigidBody;
} // namespace engine

namespace game {

// A copy of the robot whose bones are bodies on hinges: it stands in for him when he is limp or in pieces.
// Whoever creates one destroys its object.
class Ragdoll : public Component {
    COMPONENT(Ragdoll, Component)
public:
    enum class RagdollType { Player, Player2, Simplify_1, Simplify_2, Simplify_3, Player_AI_Mid };
    enum class ExplodeType { Scattered, Fixation, Rand, Relieve, Shake };

    // They throw when the template is missing.
    static Ref<Ragdoll> Create(RagdollType ragdollType);
    static Ref<Ragdoll> ZephCreate(); // posed like the level's player
    // "trans" is a model, or a character: that one's model stands apart from it.
    static Ref<Ragdoll> ZephCreate(const Transform& trans, RagdollType rType);

    void InitPos(const Transform& source); // bones take the pose of their namesakes below the source
    void ColliderActivate(bool isact);
    void Explode(ExplodeType type, Vector2 power);
    virtual void ResetState();

    Ref<Transform> head;
    Ref<RigidBody> body; // the main one
    std::vector<Ref<RigidBody>> AllRig;

protected:
    void OnCreated() override;

private:
    void ComeApart();
    void Scatter(Vector2 power);
    void ThrowBothWays(Vector2 power);
    void Shake(Vector2 power);
    Vector2 Varied(Vector2 power) const;

    std::vector<Ref<Bone>> bone2s;
    std::vector<Ref<HingeJoint>> AllHj;
    Vector2 RandX{0.7f, 1.3f}, RandY{0.7f, 1.3f}, RandRotate{0.7f, 1.3f}; // ranges: factors, and added spin
};

} // namespace game
