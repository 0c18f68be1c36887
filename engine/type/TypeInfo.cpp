/*
 * Carries out at run time what the type descriptions offer: finding types, fields and operations
 * by name, and reading, writing, copying and calling through them. Field access goes through
 * Current and Change, which hide whether a field is a member used in place or a property handled
 * by a temporary value between getter and setter. Lookups try a type's own entries and then those
 * of its base. The registry and the descriptions fill up during static initialisation and are only
 * searched afterwards.
 */
#include "engine/type/TypeInfo.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/type/ContentReader.h"

namespace engine {

namespace {

using TypeKey = std::pair<const TypeInfo*, std::string>; // root and name

// A local static exists from its first use on, so types can register from the initialisers of any
// .cpp, whatever their order.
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

Field::Field(std::string name, const KindOps& kind, Address address)
    : m_Name(std::move(name)), m_Kind(kind), m_Address(address) {}

Field::Field(std::string name, const KindOps& kind, Getter getter, Setter setter)
    : m_Name(std::move(name)), m_Kind(kind), m_Getter(getter), m_Setter(setter) {}

std::shared_ptr<void> Field::Current(const void* owner) const {
    void* target = const_cast<void*>(owner);
    // This shared_ptr constructor takes an address without owning it: the caller gets the member
    // itself, and nothing is freed when the pointer goes away.
    if (m_Address) return std::shared_ptr<void>(std::shared_ptr<void>(), m_Address(target));
    // A property has no address to give, so the getter fills a temporary. Changes to it reach the
    // owner only through the setter.
    const std::shared_ptr<void> value = m_Kind.make();
    m_Getter(target, value.get());
    return value;
}

void Field::Change(void* owner, const std::function<bool(void*)>& change) const {
    const std::shared_ptr<void> value = Current(owner);
    // The result of change decides only whether the setter runs. A member has no setter and was
    // altered in place, so false does not undo what was done to it.
    if (change(value.get()) && m_Setter) m_Setter(owner, value.get());
}

void Field::Read(void* owner, const Content& content, ContentReader& reader) const {
    // The reader collects errors across many fields, so only new ones count: if three were noted
    // before, the setter runs only if there are still three. A property thus never receives a
    // half-read value.
    const size_t errors = reader.Errors().size();
    Change(owner, [&](void* value) {
        m_Kind.read(value, content, reader);
        return reader.Errors().size() == errors;
    });
}

void Field::Write(const void* owner, ContentWriter& writer) const {
    m_Kind.write(Current(owner).get(), writer);
}

void Field::Copy(const void* from, void* to, const RefMap& map) const {
    const std::shared_ptr<void> original = Current(from);
    Change(to, [&](void* value) {
        m_Kind.copy(original.get(), value, map);
        return true;
    });
}

Value Field::Get(const void* owner) const { return m_Kind.get(Current(owner).get()); }

bool Field::Set(void* owner, const Value& value) const {
    bool fits = false;
    // Change itself returns nothing, so the outcome is carried out through fits, which also keeps
    // the setter from running with a value that did not fit.
    Change(owner, [&](void* field) { return fits = m_Kind.set(field, value); });
    return fits;
}

Value KindOps::ReadValue(const Content& content, ContentReader& reader) const {
    const std::shared_ptr<void> value = make();
    // A type without a default constructor cannot be made here and gives an empty Value, as closed
    // kinds do through their get.
    if (!value) return {};
    read(value.get(), content, reader);
    return get(value.get());
}

Operation::Operation(std::string name, std::vector<const KindOps*> arguments, Function function)
    : m_Name(std::move(name)), m_Arguments(std::move(arguments)), m_Function(function) {}

std::vector<Value> Operation::ReadArguments(const Content& list, ContentReader& reader) const {
    std::vector<Value> values;
    // The count of values so far is the index of the next item. The list must hold at least one
    // item for each argument.
    for (const KindOps* kind : m_Arguments)
        values.push_back(kind->ReadValue(list.Items()[values.size()], reader));
    return values;
}

bool Operation::Fits(std::span<const Value> arguments) const {
    if (arguments.size() != m_Arguments.size()) return false;
    // Tries the conversion on a temporary that is dropped at once, so nothing is called or changed
    // by asking.
    for (size_t i = 0; i < arguments.size(); ++i)
        if (!m_Arguments[i]->set(m_Arguments[i]->make().get(), arguments[i])) return false;
    return true;
}

void Operation::Invoke(Referable& target, std::span<const Value> arguments) const {
    // Owns the converted arguments until the call returns, while places holds the bare addresses
    // that SignatureOf::Call expects. With one argument the second place stays null and is not
    // read.
    std::shared_ptr<void> kept[2];
    void* places[2] = {};
    for (size_t i = 0; i < m_Arguments.size(); ++i) {
        kept[i] = m_Arguments[i]->make();
        places[i] = kept[i].get();
        // The result is not looked at, so the arguments must have passed Fits before; otherwise an
        // argument would keep its default value.
        m_Arguments[i]->set(places[i], arguments[i]);
    }
    m_Function(target, places);
}

bool TypeInfo::IsA(const TypeInfo& other) const { return this == &other || (m_Base && m_Base->IsA(other)); }

std::unique_ptr<Referable> TypeInfo::Make() const {
    if (!m_Make) throw Error(m_Name + " is abstract, it cannot be made");
    return m_Make();
}

const Field* TypeInfo::FindField(std::string_view name) const {
    // A field of the type itself hides one of the same name in its base.
    if (const Field* own = FindNamed(m_Fields, name)) return own;
    return m_Base ? m_Base->FindField(name) : nullptr;
}

const Operation* TypeInfo::FindOperation(std::string_view name) const {
    if (const Operation* own = FindNamed(m_Operations, name)) return own;
    return m_Base ? m_Base->FindOperation(name) : nullptr;
}

std::vector<const Field*> TypeInfo::AllFields() const {
    std::vector<const Field*> all;
    // Base fields come first, so CopyFields sets them before those of the derived type.
    if (m_Base) all = m_Base->AllFields();
    for (const auto& field : m_Fields) all.push_back(field.get());
    return all;
}

void TypeInfo::ReadFields(void* owner, const Content& content, ContentReader& reader,
                          std::span<const std::string_view> known) const {
    // Fields are set in the order of the content, not in that of their description, and fields it
    // does not name are left alone.
    for (const auto& [key, value] : content.Members()) {
        // Keys in known are the caller's own business and would otherwise be reported as unknown
        // fields.
        if (std::ranges::find(known, key) != known.end()) continue;
        // Opened before the lookup, so that an unknown key is also reported under its own path.
        ContentReader::Place place(reader, "." + key);
        const Field* field = FindField(key);
        if (!field) {
            std::string names;
            for (const Field* each : AllFields()) names += (names.empty() ? "" : ", ") + each->Name();
            reader.Error(m_Name + " has no such field, but " + (names.empty() ? "none at all" : names));
            continue;
        }
        try {
            field->Read(owner, value, reader);
        } catch (const Error& error) { // a setter refuses the value
            // Noting the refusal instead of passing it on lets the remaining keys be read and
            // their faults reported in the same run.
            reader.Error(error.what());
        }
    }
    // Runs even after errors, so a check can meet fields that were not read. A base's check is not
    // called from here; an inherited CheckFields is picked up when the derived type is built.
    if (m_Check) m_Check(owner, reader);
}

void TypeInfo::CopyFields(const void* from, void* to, const RefMap& map) const {
    for (const Field* field : AllFields()) field->Copy(from, to, map);
}

const TypeInfo* TypeInfo::Find(const TypeInfo& root, std::string_view name) {
    // Any member of a family may be given as root. As the key includes the root, types of
    // different families may share a name.
    const auto found = Registry().find({&root.Root(), std::string(name)});
    return found == Registry().end() ? nullptr : found->second;
}

const std::vector<const TypeInfo*>& TypeInfo::All() {
    // Filled on the first call and then fixed, so it must not be called before the types have
    // registered.
    static const std::vector<const TypeInfo*> all = [] {
        std::vector<const TypeInfo*> types;
        for (const auto& [key, type] : Registry()) types.push_back(type);
        // The registry is ordered by root address, which can differ from run to run, so the list
        // is sorted by name.
        std::ranges::stable_sort(types, {}, &TypeInfo::m_Name);
        return types;
    }();
    return all;
}

TypeInfo& TypeInfo::New(std::string_view qualifiedName) {
    // A deque does not move its elements when it grows at the end. The references held by
    // StaticType, the registry and derived types depend on that.
    static std::deque<TypeInfo> all;
    TypeInfo& info = all.emplace_back();
    // For "engine::Elevator" the last colon is at 7 and the name starts at 8. Without a colon,
    // rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
    info.m_Name = qualifiedName.substr(qualifiedName.rfind(':') + 1);
    return info;
}

void TypeInfo::Register(const TypeInfo& type) {
    if (Registry().emplace(TypeKey{&type.Root(), type.m_Name}, &type).second) return;
    // Registration happens during static initialisation, where an exception could not be caught,
    // so the program ends with a message.
    std::fprintf(stderr, "Two types are called %s.\n", type.m_Name.c_str());
    std::exit(1);
}

void FieldList::AddMember(const char* key, const KindOps& kind, Field::Address address) {
    // Held by pointer, so a Field that FindField handed out stays where it is when the vector
    // grows.
    m_Info.m_Fields.push_back(std::make_unique<Field>(key, kind, address));
}

void FieldList::AddProperty(const char* key, const KindOps& kind, Field::Getter getter,
                            Field::Setter setter) {
    m_Info.m_Fields.push_back(std::make_unique<Field>(key, kind, getter, setter));
}

void FieldList::AddOperation(const char* name, std::vector<const KindOps*> arguments,
                             Operation::Function function) {
    m_Info.m_Operations.push_back(std::make_unique<Operation>(name, std::move(arguments), function));
}

std::unique_ptr<Referable> CopyOf(const Referable& original, const TypeInfo& type, const RefMap& map) {
    // The new object has been through its constructor and any OnReset; only described fields are
    // then taken over from the original.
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
        // Remembers that the name exists, so the message can tell wrong arguments from a wrong
        // name.
        known |= operation != nullptr;
        // Components that lack the operation or cannot take the arguments are passed over. If two
        // have it and one fits, that one is called, the result is 1 and no error is logged.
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
