/*
 * Holds a script's variables in one map per kind and finds them by name. The values sit behind
 * shared pointers: FindAny() hands out the pointer itself, so a setting and its machine see the
 * same value, while a copy of a ScriptVariables gets storage of its own. Settings must therefore
 * be bound to the copy that will run.
 */
#include "engine/script/ScriptVariables.h"

#include <array>

namespace engine {

namespace {

// ForEachKind() pairs names and maps by position, so a new kind needs its name at the same place
// as its map.
constexpr std::array kVariableKinds = {"float",   "int",     "bool",  "string",
                                       "Vector2", "Vector3", "object"}; // as in m_All

// Calls visit(kind, map) for each kind.
void ForEachKind(auto& all, const auto& visit) {
    std::apply(
        [&](auto&... maps) {
            int i = 0;
            (visit(kVariableKinds[i++], maps), ...);
        },
        all);
}

template <class T>
void Separate(std::shared_ptr<T>& value) {
    value = std::make_shared<T>(*value);
}

template <class T>
void ReadKind(std::map<std::string, std::shared_ptr<T>, std::less<>>& variables, const Content& content,
              ContentReader& reader) {
    std::map<std::string, T> values;
    FieldKind<std::map<std::string, T>>::Read(values, content, reader);
    // A name that is read again gets new storage; names that content leaves out stay.
    for (auto& [name, value] : values) variables[name] = std::make_shared<T>(std::move(value));
}

} // namespace

ScriptVariables::ScriptVariables() = default;
ScriptVariables::~ScriptVariables() = default;
ScriptVariables::ScriptVariables(const ScriptVariables& other) { *this = other; }

ScriptVariables& ScriptVariables::operator=(const ScriptVariables& other) {
    // Without this, assigning to itself would give the variables new storage and cut off the
    // settings bound to the old.
    if (this == &other) return *this;
    m_All = other.m_All;
    ForEachKind(m_All, [](const char*, auto& variables) {
        for (auto& [name, value] : variables) Separate(value);
    });
    return *this;
}

ScriptVariables::Any ScriptVariables::FindAny(std::string_view name) const {
    Any found;
    ForEachKind(m_All, [&](const char*, const auto& variables) {
        // A later kind replaces an earlier hit: a name under both "float" and "bool" gives the
        // bool.
        if (const auto one = variables.find(name); one != variables.end()) found = one->second;
    });
    return found;
}

ScriptVariables::Any VariableScope::FindAny(const std::string& name) const {
    ScriptVariables::Any found = m_Variables.FindAny(name);
    // ScriptMachine::CheckFields() reports the names noted here through Missing().
    if (std::visit([](const auto& variable) { return !variable; }, found)) NoteMissing(name);
    return found;
}

void FieldKind<ScriptVariables>::Read(ScriptVariables& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Content::Kind::Object) return detail::WrongKind(Name(), content, reader);
    for (const auto& [wanted, items] : content.Members()) {
        ContentReader::Place place(reader, "." + wanted);
        bool known = false;
        ForEachKind(field.m_All,
                    [&, &items = items, &wanted = wanted](std::string_view kind, auto& variables) {
                        if (kind != wanted) return;
                        ReadKind(variables, items, reader);
                        known = true;
                    });
        if (!known) reader.Error("there is no such kind of variables");
    }
}

void FieldKind<ScriptVariables>::Copy(const ScriptVariables& from, ScriptVariables& to, const RefMap& map) {
    to = from;
    // The source is passed as a temporary copy because it and the target are the same reference.
    for (auto& [name, object] : std::get<ScriptVariables::Named<Ref<SceneObject>>>(to.m_All))
        FieldKind<Ref<SceneObject>>::Copy(Ref<SceneObject>(*object), *object, map);
}

} // namespace engine
