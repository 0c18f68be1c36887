#pragma once

#include "engine/script/ScriptVariables.h"
#include "engine/type/Value.h"

namespace engine {

// A setting that names a variable of whatever kind: "Variable": "speed"
class AnyVariable {
public:
    Value Get() const;            // empty when unbound
    bool Set(const Value& value); // false when unbound or the kind does not fit

private:
    friend struct FieldKind<AnyVariable>;
    std::string m_Name;
    ScriptVariables::Any m_Variable;
};

template <>
struct FieldKind<AnyVariable> : ClosedKind<AnyVariable> {
    static std::string Name() { return "the name of a variable"; }
    static void Read(AnyVariable& field, const Content& content, ContentReader& reader);
    static void Copy(const AnyVariable& from, AnyVariable& to, const RefMap& map);
};

} // namespace engine
