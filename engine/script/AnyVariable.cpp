/*
 * Ties a setting to a variable by name: Read() stores only the name, and Copy() through a
 * VariableScope fetches the shared storage that Get() and Set() then work on.
 */
#include "engine/script/AnyVariable.h"

namespace engine {

Value AnyVariable::Get() const {
    return std::visit([](const auto& variable) { return variable ? Value(*variable) : Value(); }, m_Variable);
}

bool AnyVariable::Set(const Value& value) {
    return std::visit(
        [&](const auto& variable) {
            if (!variable) return false;
            const auto fitting = value.As<std::decay_t<decltype(*variable)>>();
            // A value that does not convert leaves the variable as it was.
            if (fitting) *variable = *fitting;
            return fitting.has_value();
        },
        m_Variable);
}

void FieldKind<AnyVariable>::Read(AnyVariable& field, const Content& content, ContentReader& reader) {
    FieldKind<std::string>::Read(field.m_Name, content, reader);
}

void FieldKind<AnyVariable>::Copy(const AnyVariable& from, AnyVariable& to, const RefMap& map) {
    // With any other map the binding of from is kept.
    to = from;
    if (const auto* scope = dynamic_cast<const VariableScope*>(&map); scope && !from.m_Name.empty())
        to.m_Variable = scope->FindAny(from.m_Name);
}

} // namespace engine
