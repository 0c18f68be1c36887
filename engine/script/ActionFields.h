#pragma once

#include "engine/script/AnyVariable.h"
#include "engine/script/Var.h"
#include "engine/type/Fields.h"

// The kinds of fields that only script actions have. Events are plain texts.
namespace engine {

class ScriptAction;

// The object that an action works on: its own one when content names none.
class ScriptTarget {
public:
    Ref<SceneObject> Of(const ScriptAction& action) const; // empty when the target is gone

private:
    friend struct FieldKind<ScriptTarget>;
    Var<Ref<SceneObject>> m_Object;
};

// The argument of an event or a call by name: { "Kind": "int", "Value": 3 }, or { "Variable": "name" } as the
// value. Kinds: None, bool, int, float, string, Vector2, Vector3, Rect, Quaternion, Color, SceneObject,
// Material, Texture, Object (any asset), Enum (its number), Array (of values).
class FunctionCall {
public:
    Value Argument() const; // empty for no argument: no or an unknown kind, or an empty reference

private:
    friend struct FieldKind<FunctionCall>;
    Value m_Value;
    AnyVariable m_Variable;
};

template <>
struct FieldKind<ScriptTarget> : ClosedKind<ScriptTarget> {
    static std::string Name() { return "a path"; }
    static void Read(ScriptTarget& field, const Content& content, ContentReader& reader);
    static void Copy(const ScriptTarget& from, ScriptTarget& to, const RefMap& map);
};

template <>
struct FieldKind<FunctionCall> : ClosedKind<FunctionCall> {
    static std::string Name() { return "{ \"Kind\": kind, \"Value\": value }"; }
    static void Read(FunctionCall& field, const Content& content, ContentReader& reader);
    static void Copy(const FunctionCall& from, FunctionCall& to, const RefMap& map);
};

} // namespace engine
