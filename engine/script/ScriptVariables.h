#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <variant>

#include "engine/type/FieldKinds.h"

namespace engine {

// The named variables of a tree or a machine: { "int": { "curPoint": 0 }, "Vector2": { "goal": [3, 4] } }.
// Kinds: float, int, bool, string, Vector2, Vector3, object. A name of another kind counts as missing.
class ScriptVariables {
public:
    ScriptVariables();
    ~ScriptVariables();
    ScriptVariables(const ScriptVariables& other);
    ScriptVariables& operator=(const ScriptVariables& other); // copies the values

    template <class T>
    std::shared_ptr<T> Find(std::string_view name) const { // null when there is none
        const auto& all = std::get<Named<T>>(m_All);
        const auto found = all.find(name);
        return found == all.end() ? nullptr : found->second;
    }

    template <class T>
    std::optional<T> Get(std::string_view name) const { // empty unless name and kind match
        const std::shared_ptr<T> variable = Find<T>(name);
        return variable ? std::optional<T>(*variable) : std::nullopt;
    }
    template <class T>
    bool Set(std::string_view name, T value) { // false unless name and kind match
        const std::shared_ptr<T> variable = Find<T>(name);
        if (variable) *variable = std::move(value);
        return variable != nullptr;
    }

    // One of any kind; a null pointer when there is none.
    using Any = std::variant<std::shared_ptr<float>, std::shared_ptr<int>, std::shared_ptr<bool>,
                             std::shared_ptr<std::string>, std::shared_ptr<Vector2>, std::shared_ptr<Vector3>,
                             std::shared_ptr<Ref<SceneObject>>>;
    Any FindAny(std::string_view name) const;

private:
    friend struct FieldKind<ScriptVariables>;
    template <class T>
    using Named = std::map<std::string, std::shared_ptr<T>, std::less<>>;

    std::tuple<Named<float>, Named<int>, Named<bool>, Named<std::string>, Named<Vector2>, Named<Vector3>,
               Named<Ref<SceneObject>>>
        m_All;
};

template <>
struct FieldKind<ScriptVariables> : ClosedKind<ScriptVariables> {
    static std::string Name() { return "an object of kinds, each with its variables"; }
    static void Read(ScriptVariables& field, const Content& content, ContentReader& reader);
    static void Copy(const ScriptVariables& from, ScriptVariables& to, const RefMap& map);
};

// What runs a script lets others read and write its variables.
class ScriptRunner : public Component {
public:
    template <class T>
    std::optional<T> Get(std::string_view name) const { // empty unless name and kind match
        return m_Variables.Get<T>(name);
    }
    template <class T>
    bool Set(std::string_view name, T value) { // false unless name and kind match
        return m_Variables.Set(name, std::move(value));
    }

protected:
    ScriptVariables m_Variables;
};

// Copying tasks or actions with this map ties their Vars to these variables.
class VariableScope final : public RefMap {
public:
    explicit VariableScope(const ScriptVariables& variables) : m_Variables(variables) {}

    template <class T>
    std::shared_ptr<T> Find(const std::string& name) const {
        std::shared_ptr<T> found = m_Variables.Find<T>(name);
        if (!found) NoteMissing(name);
        return found;
    }
    ScriptVariables::Any FindAny(const std::string& name) const;
    using RefMap::Find;
    const std::string& Missing() const { return m_Missing; } // the names that were not found

private:
    void NoteMissing(const std::string& name) const { m_Missing += (m_Missing.empty() ? "" : ", ") + name; }

    const ScriptVariables& m_Variables;
    mutable std::string m_Missing;
};

} // namespace engine
