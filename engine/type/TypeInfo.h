#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Hooks.h"
#include "engine/type/Value.h"

namespace engine {

class Content;
class ContentReader;
class ContentWriter;
class RefMap;
class SceneObject;

// Where the references of a copied tree point: originals to their copies.
class RefMap {
public:
    virtual ~RefMap() = default;
    virtual Referable* Find(Referable* original) const { return original; } // outside the tree: unchanged
};

// What can be done with values of one type: the operations of its FieldKind behind plain functions, so that a
// field costs the compiler little.
struct KindOps {
    std::string (*name)();
    void (*read)(void* value, const Content& content, ContentReader& reader);
    void (*write)(const void* value, ContentWriter& writer);
    void (*copy)(const void* from, void* to, const RefMap& map);
    Value (*get)(const void* value);
    bool (*set)(void* value, const Value& from);
    std::shared_ptr<void> (*make)(); // null for members without a default

    Value ReadValue(const Content& content,
                    ContentReader& reader) const; // empty for kinds that no Value holds
};

// One field of a described type. Owners are passed as void*: a record itself, all else as its Referable.
class Field {
public:
    using Address = void* (*)(void* owner);
    using Getter = void (*)(void* owner, void* value);
    using Setter = void (*)(void* owner, void* value);
    Field(std::string name, const KindOps& kind, Address address);
    Field(std::string name, const KindOps& kind, Getter getter, Setter setter);

    const std::string& Name() const { return m_Name; }
    std::string KindName() const { return m_Kind.name(); }
    void Read(void* owner, const Content& content, ContentReader& reader) const;
    void Write(const void* owner, ContentWriter& writer) const; // throws for kinds that cannot be written
    void Copy(const void* from, void* to, const RefMap& map) const;
    // Empty and false for kinds that no Value can hold, such as lists.
    Value Get(const void* owner) const;
    bool Set(void* owner, const Value& value) const;
    // What content gives for this field, without an owner: for keys of clips.
    Value ReadValue(const Content& content, ContentReader& reader) const {
        return m_Kind.ReadValue(content, reader);
    }

private:
    std::shared_ptr<void> Current(const void* owner) const; // the member itself, or what the getter gives
    void Change(void* owner, const std::function<bool(void*)>& change) const;

    std::string m_Name;
    const KindOps& m_Kind;
    Address m_Address = nullptr; // null: a property
    Getter m_Getter = nullptr;
    Setter m_Setter = nullptr;
};

// An operation that clips, timelines and scene events may call by name.
class Operation {
public:
    using Function = void (*)(Referable& target, void* const* arguments);
    Operation(std::string name, std::vector<const KindOps*> arguments, Function function);

    const std::string& Name() const { return m_Name; }
    size_t ArgumentCount() const { return m_Arguments.size(); }
    // From a list of that many items, each as its parameter wants it: "/Door" becomes the object there.
    std::vector<Value> ReadArguments(const Content& list, ContentReader& reader) const;
    bool Fits(std::span<const Value> arguments) const;
    void Invoke(Referable& target, std::span<const Value> arguments) const; // call Fits first

private:
    std::string m_Name;
    std::vector<const KindOps*> m_Arguments;
    Function m_Function;
};

class TypeInfo {
public:
    const std::string& Name() const { return m_Name; } // without namespaces
    const TypeInfo* Base() const { return m_Base; }    // null for a root or a record
    const TypeInfo& Root() const { return m_Base ? m_Base->Root() : *this; }
    bool IsA(const TypeInfo& other) const;
    bool IsAbstract() const { return !m_Make; }
    HookMask Hooks() const { return m_Hooks; }
    int FrameOrder() const { return m_FrameOrder; }
    bool IsOnePerObject() const { return m_OnePerObject; }

    std::unique_ptr<Referable> Make() const; // throws for an abstract type
    // Inherited ones count; null when there is none.
    const Field* FindField(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;
    std::vector<const Field*> AllFields() const; // the base's first

    // Keys that name no field are errors, except those in "known".
    void ReadFields(void* owner, const Content& content, ContentReader& reader,
                    std::span<const std::string_view> known = {}) const;
    void CopyFields(const void* from, void* to, const RefMap& map) const;

    // Of one family; null when there is none.
    static const TypeInfo* Find(const TypeInfo& root, std::string_view name);
    static const std::vector<const TypeInfo*>& All(); // in order of name

private:
    template <class T>
    friend class TypeBuilder;
    friend class FieldList;
    static TypeInfo& New(std::string_view qualifiedName); // lives as long as the program
    static void Register(const TypeInfo& type); // two types of one name in a family stop the program

    std::string m_Name;
    const TypeInfo* m_Base = nullptr;
    HookMask m_Hooks = 0;
    int m_FrameOrder = 0;
    bool m_OnePerObject = false;
    std::unique_ptr<Referable> (*m_Make)() = nullptr;
    void (*m_Check)(const void* owner, ContentReader& reader) = nullptr;
    std::vector<std::unique_ptr<Field>> m_Fields;
    std::vector<std::unique_ptr<Operation>> m_Operations;
};

// Fills a type's lists; TypeBuilder adds what depends on the class.
class FieldList {
protected:
    explicit FieldList(TypeInfo& info) : m_Info(info) {}
    void AddMember(const char* key, const KindOps& kind, Field::Address address);
    void AddProperty(const char* key, const KindOps& kind, Field::Getter getter, Field::Setter setter);
    void AddOperation(const char* name, std::vector<const KindOps*> arguments, Operation::Function function);

private:
    TypeInfo& m_Info;
};

// A fresh object with the same field values.
std::unique_ptr<Referable> CopyOf(const Referable& original, const TypeInfo& type, const RefMap& map = {});
template <class T>
std::unique_ptr<T> CopyOf(const T& original, const RefMap& map = {}) {
    return std::unique_ptr<T>(static_cast<T*>(CopyOf(original, original.DynamicType(), map).release()));
}

// Calls the operation on every component of the object that has it and returns how many did. An unknown name
// or arguments that do not fit are logged.
int CallWith(SceneObject& object, std::string_view name, std::span<const Value> arguments);
template <class... Arguments>
int CallByName(SceneObject& object, std::string_view name, const Arguments&... arguments) {
    const Value values[sizeof...(arguments) + 1] = {Value(arguments)...};
    return CallWith(object, name, std::span<const Value>(values, sizeof...(arguments)));
}

} // namespace engine
