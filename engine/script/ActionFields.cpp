/*
 * Works out which object a script action acts on and which argument a call by name gets, and reads
 * both from content. Read() keeps either a literal or the name of a variable; Copy() through a
 * VariableScope binds that name, and only then does Argument() see the variable's present value.
 */
#include "engine/script/ActionFields.h"

#include <algorithm>

#include "engine/script/ScriptAction.h"

namespace engine {

// ScriptTarget

Ref<SceneObject> ScriptTarget::Of(const ScriptAction& action) const {
    // Once m_Object is bound its reference counts even when it is empty; the action's own object
    // stands in only for an unbound one.
    return m_Object.IsBound() ? m_Object.Get() : Ref<SceneObject>(action.Object());
}

void FieldKind<ScriptTarget>::Read(ScriptTarget& field, const Content& content, ContentReader& reader) {
    FieldKind<Var<Ref<SceneObject>>>::Read(field.m_Object, content, reader);
}

void FieldKind<ScriptTarget>::Copy(const ScriptTarget& from, ScriptTarget& to, const RefMap& map) {
    FieldKind<Var<Ref<SceneObject>>>::Copy(from.m_Object, to.m_Object, map);
}

// FunctionCall

namespace {

template <class T>
Value ReadAs(const Content& content, ContentReader& reader) {
    return OpsOf<T>().ReadValue(content, reader);
}

Value ReadAsset(const Content& content, ContentReader& reader) {
    if (content.GetKind() != Content::Kind::Text)
        return detail::WrongKind("a path", content, reader), Value();
    return Ref<Referable>(reader.FindAsset(content.AsText(), Asset::StaticType()));
}

// The three asset kinds share ReadAsset, which looks for any Asset, so the kind does not check the
// asset's type here.
constexpr struct {
    std::string_view name;
    Value (*read)(const Content& content, ContentReader& reader);
} kKinds[] = {
    {"bool", ReadAs<bool>},
    {"int", ReadAs<int>},
    {"float", ReadAs<float>},
    {"string", ReadAs<std::string>},
    {"Vector2", ReadAs<Vector2>},
    {"Vector3", ReadAs<Vector3>},
    {"Rect", ReadAs<Rect>},
    {"Quaternion", ReadAs<Quaternion>},
    {"Color", ReadAs<Colour>},
    {"SceneObject", ReadAs<Ref<SceneObject>>},
    {"Material", ReadAsset},
    {"Texture", ReadAsset},
    {"Object", ReadAsset},
    {"Enum", ReadAs<int>},
    {"Array", ReadAs<std::vector<Value>>},
};

} // namespace

Value FunctionCall::Argument() const {
    const Value variable = m_Variable.Get();
    const Value& value = variable.IsEmpty() ? m_Value : variable;
    // A reference to nothing becomes an empty Value, so that CallOperation calls without an
    // argument instead of with a null one.
    const auto* reference = std::get_if<Ref<Referable>>(&value.Get());
    return reference && !*reference ? Value() : value;
}

void FieldKind<FunctionCall>::Read(FunctionCall& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Content::Kind::Object) return detail::WrongKind(Name(), content, reader);
    field = FunctionCall();
    const auto kind =
        std::ranges::find(kKinds, content["Kind"].AsText(), &std::remove_cvref_t<decltype(*kKinds)>::name);
    const Content& value = content["Value"];
    // The kind must be in the table even when a variable is named: "None" with a variable still
    // gives no argument.
    if (kind == std::end(kKinds) || value.IsNull()) return;
    if (value.Has("Variable"))
        FieldKind<AnyVariable>::Read(field.m_Variable, value["Variable"], reader);
    else
        field.m_Value = kind->read(value, reader);
}

void FieldKind<FunctionCall>::Copy(const FunctionCall& from, FunctionCall& to, const RefMap& map) {
    FieldKind<AnyVariable>::Copy(from.m_Variable, to.m_Variable, map);
    FieldKind<Value>::Copy(from.m_Value, to.m_Value, map);
}

} // namespace engine
