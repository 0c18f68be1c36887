/*
 * Runs the ball's lightning attack as one routine: arms up, bolts out, hold, bolts off, arms down,
 * a pause and the report. Two flags, m_AreArmsUp and m_IsLit, record what has to be undone, so
 * CleanUp can come at any stage and more than once. Attack stores the offsets and the colour
 * before the routine starts, because Bolts builds its two bolts afresh from them at each call. The
 * caller's callback waits in _attackCallback and is taken out when used, so it is not given twice.
 */
#include "game/skills/attacks/ElectricAttackSkill.h"

#include "engine/picture/lines/LightningLine.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kArmRaiseTime = 1, kInstantArmRaiseTime = 0.1f, kBoltReachTime = 0.5f,
                kAfterBoltsTime = 1; // s

// The parts of one bolt, in the colour of this attack.
class ElectricAttackSkill::Bolt {
public:
    Ref<LightningLine> line;
    // A reference to the skill's own list, so a Bolt must not outlive the skill.
    const std::vector<Ref<Transform>>& nodes;
    Ref<Transform> start;
    Ref<SceneObject> spark, impact;
    Vector3 offset;

    Vector3 End(const SceneObject& target) const { return target.GetTransform().Position() + offset; }
    Vector3 Middle(const SceneObject& target) const { return (End(target) + start->Position()) / 2; }

    // With the start at (0, 0), the target at (4, 2) and an offset of (0, 1), the end is at (4, 3)
    // and the middle at (2, 1.5).
    void HoldOn(const SceneObject& target) const {
        nodes[0]->SetPosition(start->Position());
        nodes[1]->SetPosition(Middle(target));
        nodes[2]->SetPosition(End(target));
        impact->GetTransform().SetPosition(End(target));
    }
};

COMPONENT_FIELDS(ElectricAttackSkill) {
    FIELD(outElectricLine, "outElectricLine");
    FIELD(outElectricHit, "outElectricHit");
    FIELD(outElectricHitRed, "outElectricHitRed");
    FIELD(outELectricLineNodes, "outELectricLineNodes");
    FIELD(outStartPoint, "outStartPoint");
    FIELD(inElectricLine, "inElectricLine");
    FIELD(inElectricHit, "inElectricHit");
    FIELD(inElectricHitRed, "inElectricHitRed");
    FIELD(inELectricLineNodes, "inELectricLineNodes");
    FIELD(inStartPoint, "inStartPoint");
    FIELD(inHitEffect, "inHitEffect");
    FIELD(inHitEffectRed, "inHitEffectRed");
    FIELD(outHitEffect, "outHitEffect");
    FIELD(outHitEffectRed, "outHitEffectRed");
    CALL(StopAttack);
}

void ElectricAttackSkill::CheckFields(ContentReader& reader) const {
    // HoldOn and Reach use the indices 0 to 2 unchecked. Further nodes would stay where Ignite
    // puts them, at the start.
    if (outELectricLineNodes.size() < 3 || inELectricLineNodes.size() < 3)
        reader.Error("each bolt needs three nodes");
}

std::array<ElectricAttackSkill::Bolt, 2> ElectricAttackSkill::Bolts() const {
    // The colour picks the spark and the impact, so _isRed must not change while the bolts burn:
    // Extinguish would switch off the wrong pair.
    return {Bolt{inElectricLine, inELectricLineNodes, inStartPoint, _isRed ? inElectricHitRed : inElectricHit,
                 _isRed ? inHitEffectRed : inHitEffect, _inAttackOffset},
            Bolt{outElectricLine, outELectricLineNodes, outStartPoint,
                 _isRed ? outElectricHitRed : outElectricHit, _isRed ? outHitEffectRed : outHitEffect,
                 _outAttackOffset}};
}

// The attack

void ElectricAttackSkill::Attack(Ref<SceneObject> target, Vector3 inAttackOffset, Vector3 outAttackOffset,
                                 float attackTime, bool, bool isImmediately, bool isRed,
                                 Callback<void()> callback) {
    // The running attack goes on untouched, and its own callback stays stored.
    if (IsBusy()) return callback();
    // Stored before Accept, because the function given to Accept takes it from there.
    _attackCallback = std::move(callback);
    if (!Accept([this](bool) { std::exchange(_attackCallback, nullptr)(); }, std::move(target))) return;
    _inAttackOffset = inAttackOffset;
    _outAttackOffset = outAttackOffset;
    _isRed = isRed;
    for (const Bolt& bolt : Bolts())
        bolt.line->SetMainColour(isRed ? Colour(1, 0, 0, 1) : Colour(1, 1, 1, 1));
    Perform(Strike(attackTime, isImmediately));
}

// With an attackTime of 2 it lasts about 1 + 0.5 + 2 + 1 = 4.5 s, or 0.1 + 2 + 1 = 3.1 s when
// immediate.
Routine ElectricAttackSkill::Strike(float attackTime, bool isImmediately) {
    // Set before the arms move, so a break while they rise lowers them too.
    m_AreArmsUp = true;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballArm);
    Animat().SetAnimatorState(isImmediately ? AnimaStateId::InstantActiveArm : AnimaStateId::ActiveArm);
    co_await Seconds(isImmediately ? kInstantArmRaiseTime : kArmRaiseTime);
    Ignite();
    // Without Reach, the first HoldOn below moves the nodes to the target in one go.
    if (!isImmediately) co_await Reach();
    for (const Bolt& bolt : Bolts()) bolt.impact->SetActive(true);
    // The target's place is read anew in each frame, so the bolts follow it. With an attackTime of
    // 0 they go out without having been held on it.
    for (float held = 0; held < attackTime;) {
        held += Clock::FrameTime();
        for (const Bolt& bolt : Bolts()) bolt.HoldOn(Target());
        co_await NextFrame();
    }
    Extinguish();
    LowerArms();
    co_await Seconds(kAfterBoltsTime);
    Finish();
}

void ElectricAttackSkill::Ignite() {
    m_IsLit = true;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballElectriing);
    for (const Bolt& bolt : Bolts()) {
        // All nodes begin at one point, so the bolt has no length until it reaches out.
        for (const Ref<Transform>& node : bolt.nodes) node->SetPosition(bolt.start->Position());
        bolt.spark->SetActive(true);
        bolt.line->Play();
    }
}

// Towards where the target was when the bolts set out.
Routine ElectricAttackSkill::Reach() {
    std::vector<std::pair<Ref<Transform>, Vector3>> goals;
    for (const Bolt& bolt : Bolts()) {
        goals.emplace_back(bolt.nodes[1], bolt.Middle(Target()));
        goals.emplace_back(bolt.nodes[2], bolt.End(Target()));
    }
    for (float time = 0; time < kBoltReachTime;) {
        time += Clock::FrameTime();
        // The share is applied to the way still left, not to the whole, so the bolt moves faster
        // than evenly. With frames of 0.1 s the shares 0.2, 0.4 and 0.6 bring it to 0.2, 0.52 and
        // 0.81 of the way. The last share is capped at 1 and lands on the goal.
        for (const auto& [node, goal] : goals)
            node->SetPosition(Lerp(node->Position(), goal, std::min(time / kBoltReachTime, 1.0f)));
        co_await NextFrame();
    }
}

// Its end

void ElectricAttackSkill::Extinguish() {
    if (!std::exchange(m_IsLit, false)) return;
    // The sound is stopped even for a destroyed object; its bolts are left alone then.
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballElectriing, false);
    if (Object().IsDestroyed()) return;
    for (const Bolt& bolt : Bolts()) {
        bolt.spark->SetActive(false);
        bolt.impact->SetActive(false);
        bolt.line->Stop();
    }
}

void ElectricAttackSkill::LowerArms() {
    // The flag is cleared even when the skill is inactive, so the arms are not lowered later on.
    if (!std::exchange(m_AreArmsUp, false) || !IsActive()) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballArm);
    Animat().SetAnimatorState(AnimaStateId::InactiveArm);
}

void ElectricAttackSkill::CleanUp() {
    Extinguish();
    LowerArms();
}

// It is still busy while it reports.
void ElectricAttackSkill::Finish() {
    CleanUp();
    // An Attack begun inside this callback finds the skill busy and is called back at once. A new
    // one has to wait until Answer is done.
    std::exchange(_attackCallback, nullptr)();
    Answer(true);
}

void ElectricAttackSkill::StopAttack() {
    if (IsBusy()) Finish();
}

void ElectricAttackSkill::StopAttackImmediately() {
    if (!IsBusy()) return;
    // With the flag cleared, LowerArms leaves the pose alone when the skill is cleaned up.
    m_AreArmsUp = false;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::ballArm);
    Answer(false);
}

} // namespace game
