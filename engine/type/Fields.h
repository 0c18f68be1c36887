/*
 * Builds the runtime description of a type from the short listing in its .cpp. DESCRIBED_FIELDS
 * defines StaticType, whose local static runs TypeBuilder::Build once, and a static reference
 * beside it that triggers this at program start. Build creates the TypeInfo, links it to its base,
 * registers it if it is a Referable, and then lets DescribeFields add the entries. Members and
 * functions are template arguments there, so each entry comes down to a plain function that takes
 * its owner as void* or Referable&.
 */
#pragma once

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
// Records share the expansion; Build tells them apart by whether they derive from Referable.
#define RECORD_FIELDS(Class) DESCRIBED_FIELDS(Class)

// These three rely on the names type and Self, so they work only inside a DescribeFields body.
// PROPERTY and CALL take the address of a function by its name alone, which an overloaded name
// would make ambiguous.
#define FIELD(member, key) type.template AddField<&Self::member>(key)
#define PROPERTY(name) type.template AddProperty<&Self::name, &Self::Set##name>(#name)
#define CALL(operation) type.template AddCall<&Self::operation>(#operation)

// The detour lets __COUNTER__ expand before the pasting, giving a name such as registered3. Pasted
// directly, it would give registered__COUNTER__ each time and clash on the second use in a file.
#define ENGINE_UNIQUE(name, number) ENGINE_JOIN(name, number)
#define ENGINE_JOIN(a, b) a##b

namespace engine {

namespace detail {

// Owners come as void*: a record itself, all else as its Referable.
template <class T>
T& Owner(const void* owner) {
    // With several bases, a T and its Referable part can lie at different addresses, so the void*
    // must first become the Referable it was made from. Casting straight to T would give a wrong
    // address.
    if constexpr (std::is_base_of_v<Referable, T>)
        return static_cast<T&>(*static_cast<Referable*>(const_cast<void*>(owner)));
    else
        return *static_cast<T*>(const_cast<void*>(owner));
}

template <class Function>
struct SignatureOf;
template <class C, class R, class... A>
struct SignatureOf<R (C::*)(A...)> {
    // Two is also the size of the arrays in Operation::Invoke, so both limits have to change
    // together.
    static_assert(sizeof...(A) <= 2, "calls by name take up to two arguments");

    // A parameter of const std::string& is stored as a std::string, hence the stripped types here
    // and in Call.
    static std::vector<const KindOps*> Kinds() { return {&OpsOf<std::remove_cvref_t<A>>()...}; }
    template <auto Function, class Owner, size_t... I>
    static void Call(Owner& owner, [[maybe_unused]] void* const* arguments, std::index_sequence<I...>) {
        (owner.*Function)(*static_cast<std::remove_cvref_t<A>*>(arguments[I])...);
    }
    template <auto Function, class Owner>
    static void Call(Referable& target, void* const* arguments) {
        // The target must really be an Owner; CallWith ensures it by finding the operation through
        // the component's own dynamic type.
        Call<Function>(static_cast<Owner&>(target), arguments, std::index_sequence_for<A...>());
    }
};
template <class C, class R, class... A>
struct SignatureOf<R (C::*)(A...) const> : SignatureOf<R (C::*)(A...)> {};

// Climbs from Super to Super until one is void, which marks the root of the family.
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
class TypeBuilder : FieldList {
public:
    static const TypeInfo& Build(std::string_view name) {
        TypeInfo& info = TypeInfo::New(name);
        // Asking for the base's StaticType builds the base first if need be, so the order in which
        // .cpp files are initialised does not matter.
        if constexpr (!std::is_void_v<typename T::Super>) info.m_Base = &T::Super::StaticType();
        if constexpr (std::is_base_of_v<Component, T> && !std::is_same_v<T, Component>) {
            info.m_Hooks = T::OverriddenHooks();
            info.m_FrameOrder = T::FrameOrder;
            info.m_OnePerObject = T::OnePerObject;
        }
        if constexpr (std::is_base_of_v<Referable, T>) {
            // An abstract type gets no maker, and TypeInfo::Make then throws.
            if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) info.m_Make = &Make;
            // Name and base must be set by now, as the registry key is made from the name and the
            // root.
            TypeInfo::Register(info);
        }
        if constexpr (requires(const T& made, ContentReader& reader) { made.CheckFields(reader); })
            info.m_Check = [](const void* made, ContentReader& reader) {
                detail::Owner<const T>(made).CheckFields(reader);
            };
        TypeBuilder builder(info);
        // A record may hold a list of its own type: OpsOf only hands out a table and does not ask
        // for the StaticType still being built.
        T::DescribeFields(builder);
        return info;
    }

    template <auto Member>
    void AddField(const char* key) {
        using Value = std::remove_cvref_t<decltype(std::declval<T&>().*Member)>;
        AddMember(key, OpsOf<Value>(),
                  [](void* owner) -> void* { return &(detail::Owner<T>(owner).*Member); });
    }
    template <auto Get, auto Set>
    void AddProperty(const char* key) {
        using Value = std::remove_cvref_t<decltype((std::declval<const T&>().*Get)())>;
        // KindOps::make would give null for such a type, and the getter would have nowhere to put
        // its value.
        static_assert(std::is_default_constructible_v<Value>);
        FieldList::AddProperty(
            key, OpsOf<Value>(),
            [](void* owner, void* value) { *static_cast<Value*>(value) = (detail::Owner<T>(owner).*Get)(); },
            [](void* owner, void* value) {
                (detail::Owner<T>(owner).*Set)(std::move(*static_cast<Value*>(value)));
            });
    }
    template <auto Function>
    void AddCall(const char* name) {
        using Signature = detail::SignatureOf<decltype(Function)>;
        AddOperation(name, Signature::Kinds(), &Signature::template Call<Function, T>);
    }

private:
    using FieldList::FieldList;
    static std::unique_ptr<Referable> Make() {
        // Owned at once, so the object is freed if OnReset throws.
        std::unique_ptr<Referable> made(new T());
        using Family = typename detail::FamilyOf<T>::Type;
        if constexpr (requires(Family & member) { member.OnReset(); }) static_cast<Family&>(*made).OnReset();
        return made;
    }
};

} // namespace engine
