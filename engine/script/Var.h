#pragma once

#include "engine/script/ScriptVariables.h"

namespace engine {

// A setting that is a value, a variable of the running tree or machine ({ "Variable": "name" }), or unbound
// (the key is missing).
template <class T>
class Var {
public:
    Var() = default;
    Var(T value) : m_Value(std::move(value)), m_Bound(true) {}

    bool IsBound() const { return m_Bound; }
    const T& Get() const { return m_Variable ? *m_Variable : m_Value; } // the type's default when unbound
    operator const T&() const { return Get(); }
    void Set(T value) { // writes the variable when it is one
        (m_Variable ? *m_Variable : m_Value) = std::move(value);
        m_Bound = true;
    }
    Var& operator=(T value) {
        Set(std::move(value));
        return *this;
    }
    void Unbind() { *this = Var(); }

private:
    friend struct FieldKind<Var<T>>;
    T m_Value{};
    bool m_Bound = false;
    std::string m_Name; // of the variable; empty for a value
    std::shared_ptr<T> m_Variable;
};

// The usual name in tasks of trees.
template <class T>
using Shared = Var<T>;

std::string OrVariable(const std::string& kindName);

template <class T>
struct FieldKind<Var<T>> : ClosedKind<Var<T>> {
    static std::string Name() { return OrVariable(FieldKind<T>::Name()); }
    static void Read(Var<T>& field, const Content& content, ContentReader& reader) {
        field = Var<T>();
        if (content.IsNull()) return;
        field.m_Bound = true;
        if (content.Has("Variable"))
            FieldKind<std::string>::Read(field.m_Name, content["Variable"], reader);
        else
            FieldKind<T>::Read(field.m_Value, content, reader);
    }
    static void Copy(const Var<T>& from, Var<T>& to, const RefMap& map) {
        FieldKind<T>::Copy(from.m_Value, to.m_Value, map);
        to.m_Bound = from.m_Bound;
        to.m_Name = from.m_Name;
        const auto* scope = dynamic_cast<const VariableScope*>(&map);
        to.m_Variable = scope && !from.m_Name.empty() ? scope->template Find<T>(from.m_Name) : nullptr;
    }
};

} // namespace engine
