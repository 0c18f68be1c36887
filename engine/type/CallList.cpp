/*
 * Runs two kinds of calls: wired ones, which content describes by target, operation and arguments,
 * and listeners, which code adds. Read fills the wired ones and finds the operation among the
 * target's components; Invoke runs them first and the listeners after them. Copy takes the wired
 * calls over to another list with their references mapped, and leaves the listeners behind.
 */
#include "engine/type/CallList.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/type/FieldKinds.h"

namespace engine {

CallList::CallList() = default;
CallList::CallList(const CallList& other) = default;
CallList::CallList(CallList&& other) noexcept = default;
CallList& CallList::operator=(const CallList& other) = default;
CallList& CallList::operator=(CallList&& other) noexcept = default;
CallList::~CallList() = default;

void CallList::Invoke() const {
    // A call may add or remove listeners, which would upset a loop over the list itself.
    const CallList snapshot = *this;
    for (const Wired& wired : snapshot.m_Wired)
        if (wired.target) CallWith(*wired.target, wired.call, wired.arguments);
    for (const Callback<void()>& listener : snapshot.m_Listeners)
        if (std::ranges::find(m_Listeners, listener) != m_Listeners.end()) listener();
}

// Each call has its own try, so one that fails does not keep the rest from running. In Invoke an
// exception ends the round and reaches the caller.
void CallList::InvokeWiredGuarded() const {
    for (const Wired& wired : std::vector(m_Wired)) try {
            if (wired.target) CallWith(*wired.target, wired.call, wired.arguments);
        } catch (const std::exception& error) {
            Log::Error(std::string("a listener failed: ") + error.what());
        }
}

void CallList::Add(Callback<void()> listener) { m_Listeners.push_back(std::move(listener)); }
void CallList::RemoveAll() { m_Listeners.clear(); }
// Takes out all that are equal, also when one was added twice.
void CallList::Remove(const Callback<void()>& listener) { std::erase(m_Listeners, listener); }

static void ReadArguments(CallList::Wired& wired, const Content& list, ContentReader& reader) {
    const std::string call = wired.target->Name() + "." + wired.call;
    const Operation* found = nullptr;
    for (const auto& component : wired.target->Components()) {
        const Operation* operation = component->DynamicType().FindOperation(wired.call);
        if (!operation) continue;
        found = operation;
        // Several components may have an operation of this name. With no arguments given, one that
        // takes a single argument is passed over for a later one that takes none; the first that
        // fits wins.
        if (operation->ArgumentCount() != list.Items().size()) continue;
        wired.arguments = operation->ReadArguments(list, reader);
        return;
    }
    if (!found) return reader.Error("there is no operation " + call);
    reader.Error(call + " takes " + std::to_string(found->ArgumentCount()) + " arguments, not " +
                 std::to_string(list.Items().size()));
}

void FieldKind<CallList>::Read(CallList& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Content::Kind::List) return detail::WrongKind(Name(), content, reader);
    field.m_Wired.clear();
    for (const Content& item : content.Items()) {
        // Every item adds one entry, even after an error, so the size is the item's index: [2] for
        // the third.
        ContentReader::Place place(reader, "[" + std::to_string(field.m_Wired.size()) + "]");
        CallList::Wired wired;
        FieldKind<Ref<SceneObject>>::Read(wired.target, item["target"], reader);
        FieldKind<std::string>::Read(wired.call, item["call"], reader);
        for (const auto& [key, value] : item.Members())
            if (key != "target" && key != "call" && key != "args") reader.Error("calls have no key " + key);
        // Without a target there are no components to search, and invoking skips the entry.
        if (wired.target) ReadArguments(wired, item["args"], reader);
        field.m_Wired.push_back(std::move(wired));
    }
}

void FieldKind<CallList>::Copy(const CallList& from, CallList& to, const RefMap& map) {
    to = from;
    to.m_Listeners.clear(); // they belong to whoever added them to the original
    for (CallList::Wired& wired : to.m_Wired) {
        // Copied from a temporary, because source and destination would otherwise be the same
        // object.
        FieldKind<Ref<SceneObject>>::Copy(Ref<SceneObject>(wired.target), wired.target, map);
        for (Value& argument : wired.arguments) FieldKind<Value>::Copy(Value(argument), argument, map);
    }
}

} // namespace engine
