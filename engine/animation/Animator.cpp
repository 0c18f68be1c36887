/*
 * Plays one state of the asset at a time and writes its clips into fields of the object. Requests
 * from code, parameter tests and a state's successor all lead to Enter, which sets the progress
 * and starts the fade. Advance then chooses, moves the time on, mixes the clips into m_Slots,
 * writes those and delivers calls. Setters and calls may run code that comes back here, so
 * m_Changes is raised by whatever makes the rest of a pass out of date.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Animator) {
    PROPERTY(Controller);
    PROPERTY(Speed);
    PROPERTY(RealTime);
}

void Animator::SetController(Ref<AnimatorAsset> controller) {
    m_Controller = std::move(controller);
    m_Parameters = m_Controller ? m_Controller->Parameters() : ScriptVariables();
    // Both have to go together, as the lists of clips hold indices into m_Slots. Fields keep what
    // was written last, since the values from before go with the slots.
    m_Slots.clear();
    m_SlotsOfClips.clear();
    m_WasTrue.clear();
    m_State = -1;
    ++m_Changes;
    if (m_Controller) Enter(m_Controller->Start(), 0, 0);
}

// What code asks for

void Animator::Play(std::string_view state) { Play(state, 0, {}); }
void Animator::Play(std::string_view state, float from) { Play(state, 0, from); }
void Animator::CrossFade(std::string_view state, float part) { Play(state, part, {}); }

void Animator::Play(std::string_view state, float part, std::optional<float> from) {
    if (!m_Controller) return Log::Error(Object(), "the animator has no asset");
    const int index = m_Controller->Find(state);
    if (index < 0) return Log::Error(Object(), "the animator has no state " + std::string(state));
    // Set even when the state is under way: the next Choose then only notes the tests, so one that
    // has turned true meanwhile does not take over afterwards.
    m_Played = true;
    if (index == m_State && !m_Ended && !from) return; // under way
    Enter(index, part * m_Controller->States()[index].Length(m_Parameters), Clamp01(from.value_or(0)));
}

template <class T>
T* Animator::Parameter(std::string_view name) const {
    if (const std::shared_ptr<T> found = m_Parameters.Find<T>(name)) return found.get();
    Log::Error(Object(), m_Controller
                             ? "the animator has no such parameter of this kind: " + std::string(name)
                             : "the animator has no asset");
    return nullptr;
}

void Animator::SetInt(std::string_view name, int value) {
    if (int* parameter = Parameter<int>(name)) *parameter = value;
}
void Animator::SetFloat(std::string_view name, float value) {
    if (float* parameter = Parameter<float>(name)) *parameter = value;
}
void Animator::SetFloat(std::string_view name, float value, float damp, float dt) {
    // Makes the result independent of the frame rate: with damp 0.1 and dt 0.1, 0 moves towards 10
    // as far as 6.32, and two steps of 0.05 end there too.
    if (float* parameter = Parameter<float>(name))
        *parameter += (value - *parameter) * (damp > 0 ? 1 - std::exp(-dt / damp) : 1);
}
void Animator::SetBool(std::string_view name, bool value) {
    if (bool* parameter = Parameter<bool>(name)) *parameter = value;
}
int Animator::GetInt(std::string_view name) const {
    const int* parameter = Parameter<int>(name);
    return parameter ? *parameter : 0;
}
float Animator::GetFloat(std::string_view name) const {
    const float* parameter = Parameter<float>(name);
    return parameter ? *parameter : 0;
}

const AnimatorState* Animator::Current() const {
    return m_Controller && m_State >= 0 ? &m_Controller->States()[m_State] : nullptr;
}

float Animator::FullSpeed() const { return m_Speed * Current()->Speed(m_Parameters); }

Animator::StateInfo Animator::State() const {
    const AnimatorState* state = Current();
    if (!state) return {};
    return {state->m_Name, state->Length(m_Parameters), FullSpeed(), float(m_Progress), m_Ended};
}

std::vector<Animator::ClipInfo> Animator::Clips() const {
    std::vector<ClipInfo> clips;
    if (m_Controller)
        for (const AnimatorState& state : m_Controller->States())
            clips.push_back({state.m_Name, state.Length(m_Parameters)});
    return clips;
}

// Which state plays

void Animator::Enter(int state, float fade, double progress) {
    m_State = state;
    m_Progress = progress;
    m_Ended = false;
    m_IsNew = true;
    ++m_Changes;
    m_FadeTime = m_FadeLeft = std::max(0.0f, fade);
    // A fade starts from the value written last, so one that cuts another short begins without a
    // jump. An empty value makes WritePose start from the field's own.
    for (Slot& slot : m_Slots) slot.faded = slot.isWritten ? slot.last : Value();
}

void Animator::OnEnabled() {
    animation::Join(*this);
    if (!m_Controller) return Log::Error(Object(), "the animator has no asset");
    // Goes on where it was if only the animator was off, and keeps a state that Play chose
    // meanwhile.
    if (!std::exchange(m_Frozen, false) && !m_Played) Begin();
}

void Animator::OnDisabled() {
    // If the object went off, an earlier Play is forgotten, but one that comes while it is off
    // counts.
    m_Frozen = Object().IsActive();
    if (!m_Frozen) m_Played = false;
    ++m_Changes;
}

// Parameters choose the state, else it is the start.
void Animator::Begin() {
    m_WasTrue = Truths();
    const auto first = std::ranges::find(m_WasTrue, true);
    Enter(first == m_WasTrue.end() ? m_Controller->Start() : int(first - m_WasTrue.begin()), 0, 0);
}

std::vector<bool> Animator::Truths() const {
    std::vector<bool> truths;
    for (const AnimatorState& state : m_Controller->States()) truths.push_back(state.Holds(m_Parameters));
    return truths;
}

// Reacts to tests that turn true, not to those that stay true: with {0, 1, 0} before and {0, 1, 1}
// now, state 2 is entered although the test of state 1 still holds. If several turn true in one
// pass, the first wins; the others have to turn false before they count again.
void Animator::Choose() {
    const std::vector<bool> truths = Truths(), before = std::exchange(m_WasTrue, truths);
    if (std::exchange(m_Played, false)) return;
    const std::vector<AnimatorState>& states = m_Controller->States();
    for (size_t i = 0; i < truths.size(); ++i) {
        if (!truths[i] || (i < before.size() && before[i])) continue;
        if (int(i) != m_State || m_Ended) Enter(int(i), states[i].m_Fade, 0);
        return;
    }
    const AnimatorState* state = Current();
    if (!state || !m_Ended || state->m_Then.empty()) return;
    const int then = m_Controller->Find(state->m_Then);
    Enter(then, states[then].m_Fade, 0);
}

// The pass of a frame

void Animator::Advance() {
    if (!m_Controller) return;
    Choose();
    const AnimatorState* state = Current();
    if (!state) return;

    const float frameTime = m_RealTime ? Clock::RealFrameTime() : Clock::FrameTime();
    const bool isNew = std::exchange(m_IsNew, false);
    const double length = state->Length(m_Parameters), by = isNew ? 0 : frameTime * FullSpeed();
    double time = m_Progress * length;
    const std::vector<Stretch> way = RunOn(time, by, length, state->Loops(), isNew);
    m_Progress = length > 0 ? time / length : 1;
    // At speed 0 the flag stays as it is, so an ended state is still ended. A state without length
    // cannot move and is tested regardless.
    if (by != 0 || length <= 0) m_Ended = !state->Loops() && time == (by < 0 ? 0 : length);
    m_FadeLeft = std::max(0.0f, m_FadeLeft - (isNew ? 0 : frameTime));

    const std::vector<AnimatorState::Share> shares = state->Shares(m_Parameters);
    for (const AnimatorState::Share& share : shares) MixPose(share);
    // Taken after Choose, which may itself enter a state. Root motion needs the clips, so it comes
    // before WritePose, whose setters may replace the asset.
    const int changes = m_Changes;
    for (const AnimatorState::Share& share : shares)
        if (share.clip->HasRootMotion()) AddRootMotion(share, way);
    WritePose();
    if (shares.empty() || m_Changes != changes) return;
    const Ref<Animator> self = *this;
    // Only the heavier clip's calls are delivered, so one that both blended clips hold does not
    // come twice.
    const Clip& heavier = *std::ranges::max(shares, {}, &AnimatorState::Share::weight).clip;
    DeliverCalls(*this, Object(), heavier.Calls(), way,
                 [&] { return self && IsActive() && m_Changes == changes; });
}

void Animator::MixPose(const AnimatorState::Share& share) {
    const std::vector<int>& slots = SlotsOf(*share.clip);
    // Clips of different length stay in step: at progress 0.5, those of 1 s and 2 s are read at
    // 0.5 s and 1 s.
    const float time = float(m_Progress * share.clip->Length());
    for (size_t i = 0; i < slots.size(); ++i) {
        if (slots[i] < 0) continue;
        Slot& slot = m_Slots[slots[i]];
        const Value value = share.clip->Tracks()[i].At(time);
        slot.weight += share.weight;
        // A running mean: after 0 with weight 0.75, a value of 8 with weight 0.25 is mixed in by
        // 0.25 / 1 and gives 2.
        slot.next = slot.next.IsEmpty() ? value : Mix(slot.next, value, share.weight / slot.weight);
    }
}

void Animator::WritePose() {
    const int changes = m_Changes;
    const float fade = m_FadeTime > 0 ? 1 - m_FadeLeft / m_FadeTime : 1;
    for (size_t i = 0; i < m_Slots.size() && m_Changes == changes; ++i) {
        Slot& slot = m_Slots[i];
        Value next = std::exchange(slot.next, Value());
        const float weight = std::exchange(slot.weight, 0.0f);
        if (!slot.owner || (next.IsEmpty() && !slot.isWritten)) continue;
        const bool isLast = next.IsEmpty() && fade >= 1; // the state does not write it: it goes back
        // The field's own value is read as writing begins and kept until the last write; after
        // that, the next state to use the field reads it afresh.
        if (!std::exchange(slot.isWritten, !isLast)) slot.before = slot.field->Get(*slot.owner);
        if (next.IsEmpty())
            next = slot.before;
        else if (weight < 0.9999f)
            next = Mix(slot.before, next, weight);
        if (fade < 1) next = Mix(slot.faded.IsEmpty() ? slot.before : slot.faded, next, fade);
        slot.last = next;
        const ClipField& field = *slot.field; // the slots may go while this runs
        field.Set(*slot.owner, next);
    }
}

// The change counts in the object's own space, which may be mirrored.
void Animator::AddRootMotion(const AnimatorState::Share& share, const std::vector<Stretch>& way) {
    const auto track = std::ranges::find_if(share.clip->Tracks(), &ClipTrack::IsOwnPosition);
    if (track == share.clip->Tracks().end()) return;
    // Scales the state's time to this clip's: for a clip of 2 s in a blend of 1.6 s, 0.4 s becomes
    // 0.5 s.
    const float part = share.clip->Length() / std::max(Current()->Length(m_Parameters), 1e-6f);
    Vector3 moved;
    for (const Stretch& stretch : way)
        moved += *track->At(float(stretch.to) * part).As<Vector3>() -
                 *track->At(float(stretch.from) * part).As<Vector3>();
    Transform& place = GetTransform();
    const Matrix4 own = Matrix4::Trs({}, place.LocalRotation(), place.LocalScale());
    if (moved != Vector3::Zero)
        place.SetLocalPosition(place.LocalPosition() + own.Direction(moved * share.weight));
}

const std::vector<int>& Animator::SlotsOf(const Clip& clip) {
    const auto [found, isNew] = m_SlotsOfClips.try_emplace(clip.Id());
    // One entry a track, in order, as MixPose pairs them by index. -1 marks the position that root
    // motion adds to; writing it as well would undo the movement.
    if (isNew)
        for (const ClipTrack& track : clip.Tracks())
            found->second.push_back(clip.HasRootMotion() && track.IsOwnPosition() ? -1 : SlotFor(track));
    return found->second;
}

// Tracks of the same name share a slot, which lets clips blend and fade into one another. An index
// stays valid while m_Slots grows, where a pointer would not.
int Animator::SlotFor(const ClipTrack& track) {
    const auto found = std::ranges::find(m_Slots, track.Name(), &Slot::name);
    if (found != m_Slots.end()) return int(found - m_Slots.begin());
    Slot& slot = m_Slots.emplace_back();
    slot.name = track.Name();
    slot.field = track.GetField();
    slot.owner = track.OwnerBelow(Object());
    return int(m_Slots.size()) - 1;
}

} // namespace engine
