#pragma once

#include <cstdio>
#include <cstdlib>
#include <tuple>

#include "engine/type/FieldKinds.h"

// Lists the fields and operations of a described type, in its .cpp:
//
//     COMPONENT_FIELDS(Elevator) {
//         FIELD(m_MoveSpeed, "MoveSpeed");
//         PROPERTY(Velocity);              // read by Velocity(), written by SetVelocity(value)
//         CALL(GoUp);                      // up to two arguments
//     }
//
// A family whose root has OnReset() gets that call on each new object, before its fields are set. A type with
// a public CheckFields(ContentReader&) const is asked for faults when all its fields have been read.
#define DESCRIBED_FIELDS(Class)                                                                \
    const ::engine::TypeInfo& Class::StaticType() {                                            \
        static const ::engine::TypeInfo& type = ::engine::TypeBuilder<Class>::Build(#Class);   \
        return type;                                                                           \
    }                                                                                          \
    [[maybe_unused]] static const ::engine::TypeInfo& ENGINE_UNIQUE(registered, __COUNTER__) = \
        Class::StaticType();                                                                   \
    void Class::DescribeFields([[maybe_unused]] ::engine::TypeBuilder<Class>& type)
#define RECORD_FIELDS(Class) DESCRIBED_FIELDS(Class)

#define FIELD(member, key) type.template AddField<&Self::member>(key)
#define PROPERTY(name) type.template AddProperty<&Self::name, &Self::Set##name>(#name)
#define CALL(operation) type.template AddCall<&Self::operation>(#operation)

#define ENGINE_UNIQUE(name, number) ENGINE_JOIN(name, number)
#define ENGINE_JOIN(a, b) a##b

namespace engine {

namespace detail {

// Owners come as void*: a record itself, all else as its Referable.
template <class T>
T& Owner(const void* owner) {
    if constexpr (std::is_base_of_v<Referable, T>)
        return static_cast<T&>(*static_cast<Referable*>(const_cast<void*>(owner)));
    else
        return *static_cast<T*>(const_cast<void*>(owner));
}

template <class Owner, auto Member>
class MemberField final : public Field {
    using T = std::remove_cvref_t<decltype(std::declval<Owner&>().*Member)>;
    using Kind = FieldKind<T>;

public:
    using Field::Field;
    std::string KindName() const override { return Kind::Name(); }
    void Read(void* owner, const Content& content, ContentReader& reader) const override {
        Kind::Read(detail::Owner<Owner>(owner).*Member, content, reader);
    }
    void Copy(const void* from, void* to, const RefMap& map) const override {
        Kind::Copy(detail::Owner<Owner>(from).*Member, detail::Owner<Owner>(to).*Member, map);
    }
    Value Get(const void* owner) const override { return Kind::Get(detail::Owner<Owner>(owner).*Member); }
    bool Set(void* owner, const Value& value) const override {
        return Kind::Set(detail::Owner<Owner>(owner).*Member, value);
    }
};

template <class Owner, auto Getter, auto Setter>
class PropertyField final : public Field {
    using T = std::remove_cvref_t<decltype((std::declval<const Owner&>().*Getter)())>;
    using Kind = FieldKind<T>;

    static void Change(void* owner, const auto& change) {
        Owner& object = detail::Owner<Owner>(owner);
        T value = (object.*Getter)();
        if (change(value)) (object.*Setter)(std::move(value));
    }

public:
    using Field::Field;
    std::string KindName() const override { return Kind::Name(); }
    void Read(void* owner, const Content& content, ContentReader& reader) const override {
        const size_t errors = reader.Errors().size();
        Change(owner, [&](T& value) {
            Kind::Read(value, content, reader);
            return reader.Errors().size() == errors;
        });
    }
    void Copy(const void* from, void* to, const RefMap& map) const override {
        Change(to, [&](T& value) {
            const T original = (detail::Owner<Owner>(from).*Getter)();
            Kind::Copy(original, value, map);
            return true;
        });
    }
    Value Get(const void* owner) const override { return Kind::Get((detail::Owner<Owner>(owner).*Getter)()); }
    bool Set(void* owner, const Value& value) const override {
        bool fits = false;
        Change(owner, [&](T& field) { return fits = Kind::Set(field, value); });
        return fits;
    }
};

template <class Owner, auto Function>
class MemberOperation final : public Operation {
    template <class>
    struct Split;
    template <class C, class R, class... A>
    struct Split<R (C::*)(A...)> {
        using Arguments = std::tuple<std::remove_cvref_t<A>...>;
    };
    template <class C, class R, class... A>
    struct Split<R (C::*)(A...) const> : Split<R (C::*)(A...)> {};
    using Arguments = typename Split<decltype(Function)>::Arguments;
    static constexpr size_t kCount = std::tuple_size_v<Arguments>;
    static_assert(kCount <= 2, "calls by name take up to two arguments");

    static bool Take(Arguments& arguments, std::span<const Value> values) {
        const Value* value = values.data();
        return std::apply([&]<class... T>(T&... each) { return (FieldKind<T>::Set(each, *value++) && ...); },
                          arguments);
    }

public:
    using Operation::Operation;
    size_t ArgumentCount() const override { return kCount; }
    std::vector<Value> ReadArguments(const Content& list, ContentReader& reader) const override {
        Arguments arguments;
        std::vector<Value> values;
        const auto read = [&]<class T>(T& argument) {
            FieldKind<T>::Read(argument, list.Items()[values.size()], reader);
            values.push_back(FieldKind<T>::Get(argument));
        };
        std::apply([&](auto&... each) { (read(each), ...); }, arguments);
        return values;
    }
    bool Fits(std::span<const Value> values) const override {
        Arguments arguments;
        return values.size() == kCount && Take(arguments, values);
    }
    void Invoke(Referable& target, std::span<const Value> values) const override {
        Arguments arguments;
        Take(arguments, values);
        std::apply([&](auto&... each) { (static_cast<Owner&>(target).*Function)(each...); }, arguments);
    }
};

} // namespace detail

namespace detail {

template <class T>
struct FamilyOf {
    using Type = typename FamilyOf<typename T::Super>::Type;
};
template <class T>
requires std::is_void_v<typename T::Super>
struct FamilyOf<T> {
    using Type = T;
};

} // namespace detail

template <class T>
class TypeBuilder {
public:
    static const TypeInfo& Build(std::string_view name) {
        static TypeInfo info;
        info.m_Name = name.substr(name.rfind(':') + 1);
        if constexpr (!std::is_void_v<typename T::Super>) info.m_Base = &T::Super::StaticType();
        if constexpr (std::is_base_of_v<Component, T> && !std::is_same_v<T, Component>) {
            info.m_Hooks = T::OverriddenHooks();
            info.m_FrameOrder = T::FrameOrder;
            info.m_OnePerObject = T::OnePerObject;
        }
        if constexpr (std::is_base_of_v<Referable, T>) {
            if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) info.m_Make = &Make;
            TypeInfo::Register(info);
        }
        if constexpr (requires(const T& made, ContentReader& reader) { made.CheckFields(reader); })
            info.m_Check = [](const void* made, ContentReader& reader) {
                detail::Owner<const T>(made).CheckFields(reader);
            };
        TypeBuilder builder(info);
        T::DescribeFields(builder);
        return info;
    }

    template <auto Member>
    void AddField(std::string key) {
        m_Info.m_Fields.push_back(std::make_unique<detail::MemberField<T, Member>>(std::move(key)));
    }
    template <auto Getter, auto Setter>
    void AddProperty(std::string key) {
        m_Info.m_Fields.push_back(std::make_unique<detail::PropertyField<T, Getter, Setter>>(std::move(key)));
    }
    template <auto Function>
    void AddCall(std::string name) {
        m_Info.m_Operations.push_back(
            std::make_unique<detail::MemberOperation<T, Function>>(std::move(name)));
    }

private:
    explicit TypeBuilder(TypeInfo& info) : m_Info(info) {}
    static std::unique_ptr<Referable> Make() {
        std::unique_ptr<T> made = std::make_unique<T>();
        using Family = typename detail::FamilyOf<T>::Type;
        if constexpr (requires(Family & member) { member.OnReset(); }) static_cast<Family&>(*made).OnReset();
        return made;
    }

    TypeInfo& m_Info;
};

} // namespace engine
