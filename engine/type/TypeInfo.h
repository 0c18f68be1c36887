#pragma once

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
class RefMap;
class SceneObject;

// One field of a described type. Owners are passed as void*: a record itself, all else as its Referable.
class Field {
public:
    explicit Field(std::string name) : m_Name(std::move(name)) {}
    virtual ~Field() = default;

    const std::string& Name() const { return m_Name; }
    virtual std::string KindName() const = 0;
    virtual void Read(void* owner, const Content& content, ContentReader& reader) const = 0;
    virtual void Copy(const void* from, void* to, const RefMap& map) const = 0;
    // Empty and false for kinds that no Value can hold, such as lists.
    virtual Value Get(const void* owner) const = 0;
    virtual bool Set(void* owner, const Value& value) const = 0;

private:
    std::string m_Name;
};

// An operation that clips, timelines and scene events may call by name.
class Operation {
public:
    explicit Operation(std::string name) : m_Name(std::move(name)) {}
    virtual ~Operation() = default;

    const std::string& Name() const { return m_Name; }
    virtual size_t ArgumentCount() const = 0;
    // From a list of that many items, each as its parameter wants it: "/Door" becomes the object there.
    virtual std::vector<Value> ReadArguments(const Content& list, ContentReader& reader) const = 0;
    virtual bool Fits(std::span<const Value> arguments) const = 0;
    virtual void Invoke(Referable& target, std::span<const Value> arguments) const = 0; // call Fits first

private:
    std::string m_Name;
};

// Where the references of a copied tree point: originals to their copies.
class RefMap {
public:
    virtual ~RefMap() = default;
    virtual Referable* Find(Referable* original) const { return original; } // outside the tree: unchanged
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
