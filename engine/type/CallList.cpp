#include "engine/type/CallList.h"

#include "engine/base/Log.h"
#include "engine/type/FieldKinds.h"

namespace engine {

void CallList::Invoke() const {
    const CallList snapshot = *this;
    for (const Wired& wired : snapshot.m_Wired)
        if (wired.target) CallWith(*wired.target, wired.call, wired.arguments);
    for (const Callback<void()>& listener : snapshot.m_Listeners) listener();
}

void CallList::Remove(const Callback<void()>& listener) { std::erase(m_Listeners, listener); }

void FieldKind<CallList>::Read(CallList& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Content::Kind::List) return detail::WrongKind(Name(), content, reader);
    field.m_Wired.clear();
    for (const Content& item : content.Items()) {
        ContentReader::Place place(reader, "[" + std::to_string(field.m_Wired.size()) + "]");
        CallList::Wired wired;
        FieldKind<Ref<SceneObject>>::Read(wired.target, item["target"], reader);
        FieldKind<std::string>::Read(wired.call, item["call"], reader);
        if (item.Has("args")) FieldKind<std::vector<Value>>::Read(wired.arguments, item["args"], reader);
        field.m_Wired.push_back(std::move(wired));
    }
}

void FieldKind<CallList>::Copy(const CallList& from, CallList& to, const RefMap& map) {
    to = from;
    to.m_Listeners.clear(); // they belong to whoever added them to the original
    for (CallList::Wired& wired : to.m_Wired)
        FieldKind<Ref<SceneObject>>::Copy(Ref<SceneObject>(wired.target), wired.target, map);
}

} // namespace engine
