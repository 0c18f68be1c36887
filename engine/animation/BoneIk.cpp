/*
 * Turns a chain of bones so that its end reaches this object's position. UpdateIk collects the
 * chain from the settings, and SolveIk measures its joints, moves them as plain points in the
 * plane and turns the bones to match. SolveIk works on the chain that UpdateIk left, so a changed
 * setting of target or count shows only after UpdateIk. Each link keeps the rotation it found and
 * the one it wrote, by which Release undoes a solve.
 */
#include "engine/animation/BoneIk.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(BoneIk) {
    FIELD(m_Target, "Target");
    FIELD(m_Bones, "Bones");
    FIELD(m_Flip, "Flip");
    FIELD(m_Weight, "Weight");
    FIELD(m_Auto, "Auto");
}

namespace {

using Line = std::vector<Vector2>; // joints from the root to the end

std::vector<float> LengthsOf(const Line& joints) {
    std::vector<float> lengths;
    for (size_t i = 1; i < joints.size(); ++i) lengths.push_back(Distance(joints[i - 1], joints[i]));
    return lengths;
}

// Each bone keeps its length, so the end stops short of a goal that is too far and passes one that
// is too near.
void Straighten(Line& joints, const std::vector<float>& lengths, Vector2 goal) {
    const Vector2 way = (goal - joints[0]).Normalised();
    for (size_t i = 1; i < joints.size(); ++i) joints[i] = joints[i - 1] + way * lengths[i - 1];
}

// The elbow lies where the circles around both ends meet.
void BendLimb(Line& joints, const std::vector<float>& lengths, Vector2 goal, bool flip) {
    const Vector2 way = goal - joints[0];
    // A limb cannot fold shorter than the difference of its bones; the small floor keeps the
    // division below off zero when both are equal.
    const float least = std::max(std::abs(lengths[0] - lengths[1]), 1e-4f);
    const float distance = std::max(way.Length(), least);
    const Vector2 along = way.Normalised(), aside = Vector2(-along.y, along.x) * (flip ? -1.0f : 1.0f);
    // Reach is how far along the way the elbow lies, height how far beside it. Lengths 3 and 4
    // over a distance of 5 give (25 + 9 - 16) / 10 = 1.8 and the root of 9 - 3.24 = 2.4.
    const float reach =
        (distance * distance + lengths[0] * lengths[0] - lengths[1] * lengths[1]) / (2 * distance);
    const float height = std::sqrt(std::max(0.0f, lengths[0] * lengths[0] - reach * reach));
    joints[1] = joints[0] + along * reach + aside * height;
    joints[2] = joints[0] + along * distance;
}

// From the end and from the root by turns, each joint is pulled to its distance from the one before.
void PullChain(Line& joints, const std::vector<float>& lengths, Vector2 goal) {
    const Vector2 root = joints[0];
    for (int round = 0; round < 50 && Distance(joints.back(), goal) > 0.001f; ++round) {
        joints.back() = goal;
        // Runs from the last joint but one down to the root, which is moved too; the line after
        // the loop puts it back.
        for (size_t i = joints.size() - 1; i-- > 0;)
            joints[i] = joints[i + 1] + (joints[i] - joints[i + 1]).Normalised() * lengths[i];
        joints[0] = root;
        for (size_t i = 1; i < joints.size(); ++i)
            joints[i] = joints[i - 1] + (joints[i] - joints[i - 1]).Normalised() * lengths[i - 1];
    }
}

void Reach(Line& joints, Vector2 goal, bool flip) {
    const std::vector<float> lengths = LengthsOf(joints);
    float total = 0;
    for (const float length : lengths) total += length;
    if (joints.size() == 2 || Distance(joints[0], goal) >= total)
        Straighten(joints, lengths, goal);
    else if (joints.size() == 3)
        BendLimb(joints, lengths, goal, flip);
    else
        PullChain(joints, lengths, goal);
}

// Exact on purpose: the smallest change by somebody else has to count as a new pose.
bool IsSame(Quaternion a, Quaternion b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

} // namespace

void BoneIk::UpdateIk() {
    m_Chain.clear();
    for (Ref<Bone> bone = m_Target; bone && int(m_Chain.size()) < m_Bones;) {
        // Found from the target up but inserted in front, so the chain runs from the root. It is
        // shorter than m_Bones when no more bones are above.
        m_Chain.insert(m_Chain.begin(), bone);
        const SceneObject* above = bone->Object().Parent();
        bone = above ? above->GetAbove<Bone>() : Ref<Bone>();
    }
}

void BoneIk::OnLateFrame() {
    if (!m_Auto) return;
    UpdateIk();
    SolveIk();
}

// Gives back what others wrote, where the last solve still shows.
void BoneIk::Release() {
    for (Link& link : m_Links) {
        if (!link.bone || !std::exchange(link.isSolved, false)) continue;
        Transform& place = link.bone->GetTransform();
        // A rotation that differs from the solved one was written since, and stays.
        if (IsSame(place.LocalRotation(), link.solved)) place.SetLocalRotation(link.posed);
    }
}

std::vector<Vector3> BoneIk::Joints() const {
    std::vector<Vector3> joints;
    for (const Link& link : m_Links) joints.push_back(link.bone->GetTransform().Position());
    joints.push_back(m_Links.back().bone->GetTransform().ToWorld({m_Links.back().bone->Length(), 0}));
    return joints;
}

void BoneIk::SolveIk() {
    if (!Enabled()) return;
    // Has to come before the poses are recorded below. Otherwise the last solve would be taken for
    // the pose, and a weight of 0.5 would creep further with each solve.
    Release();
    m_Links.clear();
    for (const Ref<Bone>& bone : m_Chain) {
        if (!bone) return m_Links.clear();
        m_Links.push_back({bone, bone->GetTransform().LocalRotation(), {}});
    }
    if (m_Links.empty()) return;

    // In the space that holds the chain, mirrored and turned models are like any other.
    const Ref<Transform> holder = m_Links.front().bone->GetTransform().Parent();
    const Matrix4 toWorld = holder ? holder->LocalToWorld() : Matrix4(), fromWorld = toWorld.Inverse();
    Line joints;
    for (const Vector3 joint : Joints()) joints.emplace_back(fromWorld.Point(joint));
    Reach(joints, Vector2(fromWorld.Point(GetTransform().Position())), m_Flip);

    for (size_t i = 0; i < m_Links.size(); ++i) {
        Transform& place = m_Links[i].bone->GetTransform();
        const Matrix4 intoParent = place.Parent() ? place.Parent()->WorldToLocal() : Matrix4();
        // Joints are measured anew for each bone, because turning one moves all behind it. Both
        // directions are in the parent's space, so the turn goes in front of the local rotation.
        const Vector2 now(intoParent.Direction(Joints()[i + 1] - place.Position()));
        const Vector2 wanted(intoParent.Direction(toWorld.Direction(joints[i + 1] - joints[i])));
        place.SetLocalRotation(Quaternion::AngleAxis(SignedAngle(now, wanted), Vector3::Forward) *
                               place.LocalRotation());
    }
    // The weight comes in only now, since the loop above needs each earlier bone fully turned.
    for (Link& link : m_Links) {
        Transform& place = link.bone->GetTransform();
        place.SetLocalRotation(Slerp(link.posed, place.LocalRotation(), m_Weight));
        // Read back from the transform, as Release compares with exactly what that returns.
        link.solved = place.LocalRotation();
        link.isSolved = true;
    }
}

} // namespace engine
