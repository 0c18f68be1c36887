/*
 * Keeps the keys of one field and gives its value at a time. The constructor reads the keys and,
 * for kinds made of floats, splits them into one curve for each number; At puts the curves'
 * results together again. Other kinds have no curves and jump from key to key. Changed does both
 * the splitting and the joining, so the order of the numbers is the same on both ways.
 */
#include "engine/animation/ClipTrack.h"

#include <algorithm>
#include <bit>

#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/type/FieldKinds.h"

namespace engine {

namespace {

// A kind listed here has to consist of floats and nothing else, since its bytes are taken as an
// array of floats and back.
template <class T>
constexpr bool kIsNumbers =
    std::is_same_v<T, float> || std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> ||
    std::is_same_v<T, Vector4> || std::is_same_v<T, Colour> || std::is_same_v<T, Rect>;
template <class T>
using Numbers = std::array<float, sizeof(T) / sizeof(float)>;

// Gives a value of the same kind, each of whose numbers went through "change"; other kinds stay as they are.
Value Changed(const Value& value, const auto& change) {
    return std::visit(
        [&]<class T>(const T& v) {
            if constexpr (kIsNumbers<T>) {
                auto numbers = std::bit_cast<Numbers<T>>(v);
                for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = change(i, numbers[i]);
                return Value(std::bit_cast<T>(numbers));
            } else {
                return value;
            }
        },
        value.Get());
}

std::vector<float> NumbersOf(const Value& value) {
    std::vector<float> numbers;
    // Uses Changed as a loop: each number is noted and handed back as it was, and the result is
    // dropped. Kinds without numbers give an empty list.
    Changed(value, [&](size_t, float number) { return numbers.push_back(number), number; });
    return numbers;
}

// The value as the kind that "like" has, if it can be seen as one.
Value SameKind(const Value& value, const Value& like) {
    // Only the kind of "like" matters, not what it holds.
    return std::visit(
        [&]<class T>(const T&) {
            if constexpr (kIsNumbers<T>) {
                const std::optional<T> fitting = value.As<T>();
                return fitting ? Value(*fitting) : Value();
            } else {
                return Value();
            }
        },
        like.Get());
}

} // namespace

Value Mix(const Value& from, const Value& to, float part) {
    const std::vector<float> first = NumbersOf(SameKind(from, to));
    // No numbers means that "from" cannot be seen as the kind of "to", or that this kind has none.
    // The result then switches at the half.
    if (first.empty()) return part < 0.5f ? from : to;
    // From 2 to 6 with a part of 0.25 gives 3. The part is not clamped, so 1.5 gives 8.
    return Changed(to, [&](size_t i, float last) { return first[i] + (last - first[i]) * part; });
}

// Without a colon rfind gives npos, and adding 1 wraps to 0, so the whole name is the field. The
// field is looked up in m_Name, which therefore has to be declared before m_Field.
ClipTrack::ClipTrack(std::string name, const Content& keys, ContentReader& reader)
    : m_Name(std::move(name)), m_Field(ClipField::Named(m_Name.substr(m_Name.rfind(':') + 1))) {
    if (!m_Field) reader.Error("there is no such field");
    if (keys.Items().empty()) reader.Error("wants a list of keys: [[time, value], ...]");
    // AddKey reads through the field, so without one no key is added and the track stays invalid.
    if (!m_Field) return;
    std::vector<std::vector<Curve::Key>> curves;
    for (const Content& key : keys.Items()) AddKey(key, reader, curves);
    // Stable, so of several keys at one time the last one written counts in At for kinds that
    // jump.
    std::ranges::stable_sort(m_Keys, {}, &std::pair<float, Value>::first);
    for (std::vector<Curve::Key>& curve : curves) m_Curves.emplace_back(std::move(curve));
}

void ClipTrack::AddKey(const Content& key, ContentReader& reader,
                       std::vector<std::vector<Curve::Key>>& curves) {
    const auto& items = key.Items();
    if ((items.size() != 2 && items.size() != 4) || !items[0].IsNumber())
        return reader.Error("wants keys [time, value] or [time, value, slopeIn, slopeOut]");
    const float time = items[0].AsFloat();
    const Value value = m_Field->Read(items[1], reader);
    m_Keys.emplace_back(time, value);

    const std::vector<float> numbers = NumbersOf(value);
    // Zero slopes, flat at the key, unless four items are given. Slopes are read like the value,
    // so those of a vector are vectors.
    std::vector<float> slopesIn(numbers.size()), slopesOut(numbers.size());
    if (items.size() == 4) {
        slopesIn = NumbersOf(m_Field->Read(items[2], reader));
        slopesOut = NumbersOf(m_Field->Read(items[3], reader));
    }
    // The first key fixes how many curves there are. Kinds without numbers leave the list empty,
    // by which At knows that they jump.
    if (curves.empty()) curves.resize(numbers.size());
    if (curves.size() != numbers.size() || slopesIn.size() != numbers.size() ||
        slopesOut.size() != numbers.size())
        return reader.Error("wants the same kind of value in all keys");
    for (size_t i = 0; i < numbers.size(); ++i)
        curves[i].push_back({time, numbers[i], slopesIn[i], slopesOut[i]});
}

bool ClipTrack::IsOwnPosition() const { return m_Name == "Position" || m_Name == ":Position"; }

Ref<Referable> ClipTrack::OwnerBelow(SceneObject& object) const {
    const size_t colon = m_Name.rfind(':');
    Ref<Transform> child = object.GetTransform();
    // "Bones/Leg:Rotation" looks for the child "Bones/Leg". With no colon, or with one in front,
    // the object itself is meant.
    if (colon != std::string::npos && colon > 0) child = child->FindChild(m_Name.substr(0, colon));
    const Ref<Referable> owner = child ? m_Field->OwnerOn(child->Object()) : Ref<Referable>();
    if (!owner) Log::Error(object, "a clip finds nothing for its track " + m_Name);
    return owner;
}

Value ClipTrack::At(float time) const {
    if (!m_Curves.empty())
        return Changed(m_Keys.front().second, [&](size_t i, float) { return m_Curves[i].At(time); });
    // Needs at least one key. With keys at 0 and 0.3, a time of 0.29 gives the first, 0.3 the
    // second, and any time before 0 the first.
    const auto next = std::ranges::upper_bound(m_Keys, time, {}, &std::pair<float, Value>::first);
    return next == m_Keys.begin() ? next->second : std::prev(next)->second;
}

} // namespace engine
