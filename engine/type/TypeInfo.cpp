#include "engine/type/TypeInfo.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/type/ContentReader.h"

namespace engine {

namespace {

using TypeKey = std::pair<const TypeInfo*, std::string>; // root and name

std::map<TypeKey, const TypeInfo*>& Registry() {
    static std::map<TypeKey, const TypeInfo*> types; // filled before main
    return types;
}

template <class T>
T* FindNamed(const std::vector<std::unique_ptr<T>>& all, std::string_view name) {
    const auto found =
        std::ranges::find(all, name, [](const auto& one) -> std::string_view { return one->Name(); });
    return found == all.end() ? nullptr : found->get();
}

} // namespace

bool TypeInfo::IsA(const TypeInfo& other) const { return this == &other || (m_Base && m_Base->IsA(other)); }

std::unique_ptr<Referable> TypeInfo::Make() const {
    if (!m_Make) throw Error(m_Name + " is abstract, it cannot be made");
    return m_Make();
}

const Field* TypeInfo::FindField(std::string_view name) const {
    if (const Field* own = FindNamed(m_Fields, name)) return own;
    return m_Base ? m_Base->FindField(name) : nullptr;
}

const Operation* TypeInfo::FindOperation(std::string_view name) const {
    if (const Operation* own = FindNamed(m_Operations, name)) return own;
    return m_Base ? m_Base->FindOperation(name) : nullptr;
}

std::vector<const Field*> TypeInfo::AllFields() const {
    std::vector<const Field*> all;
    if (m_Base) all = m_Base->AllFields();
    for (const auto& field : m_Fields) all.push_back(field.get());
    return all;
}

void TypeInfo::ReadFields(void* owner, const Content& content, ContentReader& reader,
                          std::span<const std::string_view> known) const {
    for (const auto& [key, value] : content.Members()) {
        if (std::ranges::find(known, key) != known.end()) continue;
        ContentReader::Place place(reader, "." + key);
        const Field* field = FindField(key);
        if (!field) {
            reader.Error(m_Name + " has no such field");
            continue;
        }
        try {
            field->Read(owner, value, reader);
        } catch (const Error& error) { // a setter refuses the value
            reader.Error(error.what());
        }
    }
    if (m_Check) m_Check(owner, reader);
}

void TypeInfo::CopyFields(const void* from, void* to, const RefMap& map) const {
    for (const Field* field : AllFields()) field->Copy(from, to, map);
}

const TypeInfo* TypeInfo::Find(const TypeInfo& root, std::string_view name) {
    const auto found = Registry().find({&root.Root(), std::string(name)});
    return found == Registry().end() ? nullptr : found->second;
}

const std::vector<const TypeInfo*>& TypeInfo::All() {
    static const std::vector<const TypeInfo*> all = [] {
        std::vector<const TypeInfo*> types;
        for (const auto& [key, type] : Registry()) types.push_back(type);
        std::ranges::stable_sort(types, {}, &TypeInfo::m_Name);
        return types;
    }();
    return all;
}

void TypeInfo::Register(const TypeInfo& type) {
    if (Registry().emplace(TypeKey{&type.Root(), type.m_Name}, &type).second) return;
    std::fprintf(stderr, "Two types are called %s.\n", type.m_Name.c_str());
    std::exit(1);
}

std::unique_ptr<Referable> CopyOf(const Referable& original, const TypeInfo& type, const RefMap& map) {
    std::unique_ptr<Referable> copy = type.Make();
    type.CopyFields(&original, copy.get(), map);
    return copy;
}

int CallWith(SceneObject& object, std::string_view name, std::span<const Value> arguments) {
    int called = 0;
    bool known = false;
    for (const Ref<Component>& component : object.GetAll<Component>()) {
        if (!component) continue; // an earlier call destroyed it
        const Operation* operation = component->DynamicType().FindOperation(name);
        known |= operation != nullptr;
        if (!operation || !operation->Fits(arguments)) continue;
        operation->Invoke(*component, arguments);
        ++called;
    }
    if (!called)
        Log::Error(object, known ? "the arguments do not fit the operation " + std::string(name)
                                 : "no component has the operation " + std::string(name));
    return called;
}

} // namespace engine
