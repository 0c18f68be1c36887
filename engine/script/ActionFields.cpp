#include "engine/script/ActionFields.h"

#include "engine/base/Log.h"
#include "engine/script/ScriptAction.h"

namespace engine {

Ref<SceneObject> ScriptTarget::Of(const ScriptAction& action) const {
    return m_Object.IsBound() ? m_Object.Get() : Ref<SceneObject>(action.Object());
}

void FieldKind<ScriptTarget>::Read(ScriptTarget& field, const Content& content, ContentReader& reader) {
    FieldKind<Var<Ref<SceneObject>>>::Read(field.m_Object, content, reader);
}

void FieldKind<ScriptTarget>::Copy(const ScriptTarget& from, ScriptTarget& to, const RefMap& map) {
    FieldKind<Var<Ref<SceneObject>>>::Copy(from.m_Object, to.m_Object, map);
}

Value FunctionCall::Argument() const { return NotBuilt("FunctionCall::Argument"), Value(); }

void FieldKind<FunctionCall>::Read(FunctionCall&, const Content&, ContentReader&) {
    NotBuilt("FunctionCall::Read");
}

void FieldKind<FunctionCall>::Copy(const FunctionCall& from, FunctionCall& to, const RefMap&) { to = from; }

} // namespace engine
