/*
 * Checks a clip's calls when they are read, and delivers those that playback has passed.
 */
#include "engine/animation/ClipCall.h"

#include <algorithm>

#include "engine/object/World.h"
#include "engine/type/Fields.h"

namespace engine {

RECORD_FIELDS(ClipCall) {
    FIELD(m_At, "At");
    FIELD(m_Call, "Call");
    FIELD(m_Arg, "Arg");
}

void ClipCall::CheckFields(ContentReader& reader) const {
    const bool known = std::ranges::any_of(TypeInfo::All(), [&](const TypeInfo* type) {
        // One component type with the operation is enough: the object that will get the call is
        // not known here.
        return type->IsA(Component::StaticType()) && type->FindOperation(m_Call);
    });
    if (!known) reader.Error("no component has the operation \"" + m_Call + "\"");
}

void DeliverCalls(const Component& caller, SceneObject& target, const std::vector<ClipCall>& calls,
                  const std::vector<Stretch>& way, const std::function<bool()>& goesOn) {
    std::vector<ClipCall> due; // copies: a handler may do anything
    for (const Stretch& stretch : way) {
        const size_t first = due.size();
        for (const ClipCall& call : calls)
            if (stretch.Covers(call.m_At)) due.push_back(call);
        // Sorts each stretch by itself, so 0.95 before a loop's end stays ahead of 0.05 after it.
        // Backwards, 0.3 and 0.5 compare as -0.3 and -0.5, and 0.5 comes first.
        const float sign = stretch.to < stretch.from ? -1.0f : 1.0f;
        std::stable_sort(due.begin() + first, due.end(),
                         [&](const ClipCall& a, const ClipCall& b) { return a.m_At * sign < b.m_At * sign; });
    }
    const Ref<SceneObject> object = target;
    for (const ClipCall& call : due) {
        // Asked again before each call, since the one before may have destroyed the object or
        // ended the playback.
        if (!object || !goesOn()) return;
        World::Guard(caller, call.m_Call.c_str(), [&] {
            CallWith(*object, call.m_Call, {&call.m_Arg, call.m_Arg.IsEmpty() ? 0u : 1u});
        });
    }
}

} // namespace engine
