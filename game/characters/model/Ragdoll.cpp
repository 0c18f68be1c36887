#include "game/characters/model/Ragdoll.h"

#include <algorithm>

#include "engine/animation/Bone.h"
#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/LayerMgr.h"

// The range ends at the last enumerator, Player_AI_Mid with 5, so it has to grow with the enum.
ENUM_NAMES(game::Ragdoll::RagdollType, 0, 5);
ENUM_NAMES(game::Ragdoll::ExplodeType, 0, 4);

namespace game {

// By RagdollType
constexpr std::array kRagdollTemplates = {
    "Character/zeph_side_Ragdoll_fastness", "Character/zeph_side_Ragdoll_fastness_4",
    "Character/zeph_side_model_Simplify_1", "Character/zeph_side_model_Simplify_2",
    "Character/zeph_side_model_Simplify_3", "Character/zeph_side_Ragdoll_fastness_mid"};

constexpr float kArmsReach = 1; // from his feet to what he carries

// The range holds its lower bound in x and its upper bound in y.
static float DrawFrom(Vector2 range) { return Random::Float(range.x, range.y); }

static void BringToRest(RigidBody& rig) {
    rig.SetVelocity({});
    rig.SetAngularVelocity(0);
}

COMPONENT_FIELDS(Ragdoll) {
    FIELD(head, "head");
    FIELD(body, "body");
    FIELD(RandX, "RandX");
    FIELD(RandY, "RandY");
    FIELD(RandRotate, "RandRotate");
    CALL(ResetState);
}

Ref<Ragdoll> Ragdoll::Create(RagdollType ragdollType) {
    // The type is the index, so the table needs an entry for each enumerator in the same order. A
    // type beyond the table makes at() throw.
    const std::string path = kRagdollTemplates.at(size_t(ragdollType));
    const Ref<Template> original = Resources::Load<Template>(path);
    if (!original) throw Error("there is no ragdoll " + path);
    return Instantiate(*original).Get<Ragdoll>();
}

Ref<Ragdoll> Ragdoll::ZephCreate() { return ZephCreate(Player()->GetTransform(), RagdollType::Player); }

Ref<Ragdoll> Ragdoll::ZephCreate(const Transform& trans, RagdollType rType) {
    // A SpriteAnimators on "trans" marks it as a model and leads to its character. Otherwise
    // "trans" may be the character itself. If neither yields one, the pose is read from "trans"
    // and the collisions below stay as they are.
    const Ref<SpriteAnimators> model = trans.Get<SpriteAnimators>();
    const Ref<CharacterController> character = model ? model->m_Character : trans.Get<CharacterController>();
    const Ref<Ragdoll> ragdoll = Create(rType);
    ragdoll->InitPos(character ? character->m_Animators()->GetTransform() : trans);
    // It begins inside his box, which would press the pieces out, and some into the ground. So they would
    // press the cube that he has just dropped.
    if (character) {
        Util::Physics2Dt::toIgnoreCollision2D(ragdoll->GetTransform(), character->GetTransform(), true);
        // Whatever the mask finds in this circle is ignored, not only what he dropped.
        for (const Ref<Collider>& dropped : Physics::OverlapCircle(Vector2(character->Position()), kArmsReach,
                                                                   {LayerMgr::PipeMask(), false}))
            Util::Physics2Dt::toIgnoreCollision2D(ragdoll->GetTransform(), dropped->GetTransform(), true);
    }
    return ragdoll;
}

void Ragdoll::OnCreated() {
    AllHj = GetAllBelow<HingeJoint>();
    AllRig = GetAllBelow<RigidBody>();
    bone2s = GetAllBelow<Bone>();
    Util::Physics2Dt::toIgnoreCollision2D(GetTransform());
}

void Ragdoll::InitPos(const Transform& source) {
    Transform& root = GetTransform();
    root.SetPosition(source.Position());
    root.SetRotation(source.Rotation());
    Vector3 scale = root.LocalScale(); // a model that faces left is mirrored
    // Only the sign comes from the source: a template scale of 0.5 and a source scale of -2 give
    // -0.5.
    scale.x = std::abs(scale.x) * Sign(source.WorldScale().x);
    root.SetLocalScale(scale);

    const std::vector<Ref<Bone>> posed = source.GetAllBelow<Bone>(true);
    const auto nameOf = [](const Ref<Bone>& bone) { return bone->Object().Name(); };
    for (const Ref<Bone>& bone : bone2s) {
        // Bones are paired by the names of their objects. Of several with the same name the first
        // one found counts, and a bone without a namesake is not posed.
        const auto namesake = std::ranges::find(posed, nameOf(bone), nameOf);
        if (namesake == posed.end()) continue;
        // Speed left in a piece would carry it off the pose it is about to get.
        if (const Ref<RigidBody> rig = bone->Get<RigidBody>()) BringToRest(*rig);
        // These are world values. A parent placed after its child would take the child along and
        // spoil its pose, so the order of bone2s matters.
        bone->GetTransform().SetPosition((*namesake)->GetTransform().Position());
        bone->GetTransform().SetRotation((*namesake)->GetTransform().Rotation());
    }
}

// "isact" only decides whether the main body is set free. The head is turned in either case, and
// false does not make the body kinematic again.
void Ragdoll::ColliderActivate(bool isact) {
    head->SetLocalEulerAngles({0, 0, 90});
    if (isact) body->SetType(BodyType::Dynamic);
}

void Ragdoll::Explode(ExplodeType type, Vector2 power) {
    // Relieve touches neither hinges nor speeds. Shake has to leave before ComeApart, because its
    // pieces stay joined.
    if (type == ExplodeType::Relieve) return;
    if (type == ExplodeType::Shake) return Shake(power);
    ComeApart();
    if (type == ExplodeType::Scattered) return Scatter(power);
    if (type == ExplodeType::Rand) return ThrowBothWays(power);
    // Only Fixation gets here: all pieces go roughly the same way, each with its own random
    // factors.
    for (const Ref<RigidBody>& rig : AllRig) rig->SetVelocity(Varied(power));
}

void Ragdoll::ComeApart() {
    for (const Ref<HingeJoint>& hinge : AllHj) hinge->SetEnabled(false);
    // Shake and ResetState leave the main body kinematic, and as such it would not fall with the
    // others.
    if (body) body->SetType(BodyType::Dynamic);
}

// In a ring, by whole degrees.
void Ragdoll::Scatter(Vector2 power) {
    // This has a length of about 1.41, which turning keeps. With a power of 10 on both axes a
    // piece flies at about 14 before the random factors.
    Vector2 way{1, 1};
    for (const Ref<RigidBody>& rig : AllRig) {
        // A division of whole numbers: 7 pieces are 51 degrees apart, and the ring closes 3
        // degrees short. With more than 360 pieces the step would be 0 and all would fly the same
        // way. Without pieces the loop never divides by zero.
        way = Rotate(way, float(360 / AllRig.size()));
        rig->SetVelocity(Varied(way * power));
    }
}

// What goes to the right does so at speed 1, whatever the power.
void Ragdoll::ThrowBothWays(Vector2 power) {
    for (const Ref<RigidBody>& rig : AllRig) {
        // The sign is drawn first. With the default RandX and a power.x of 10, pieces to the left
        // get between -7 and -13.
        const float across = Random::Float(-1, 1) > 0 ? 1 : -DrawFrom(RandX) * power.x;
        rig->SetVelocity({across, DrawFrom(RandY) * power.y});
    }
}

void Ragdoll::Shake(Vector2 power) {
    // The main body becomes the fixed point that the others, still on their hinges, swing about.
    body->SetType(BodyType::Kinematic);
    for (const Ref<RigidBody>& rig : AllRig) {
        if (rig == body) continue;
        // Added to the present speed, so repeated shakes build up, whereas the throws replace it.
        rig->SetVelocity(rig->Velocity() + Varied(power));
        // The spin does not depend on the power, and with the default range it is always positive,
        // so it pushes every piece the same way round.
        rig->SetAngularVelocity(rig->AngularVelocity() + DrawFrom(RandRotate));
    }
}

Vector2 Ragdoll::Varied(Vector2 power) const {
    return {DrawFrom(RandX) * power.x, DrawFrom(RandY) * power.y};
}

void Ragdoll::ResetState() {
    body->SetType(BodyType::Kinematic);
    body->GetTransform().SetLocalPosition({});
    body->GetTransform().SetRotation({});
    // The other pieces are only stilled, not put back in place. Their speeds go before the hinges
    // return, so that no old motion pulls at the joints.
    for (const Ref<RigidBody>& rig : AllRig) BringToRest(*rig);
    for (const Ref<HingeJoint>& hinge : AllHj) hinge->SetEnabled(true);
}

} // namespace game
