#pragma once

#include <any>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <typeindex>

#include "engine/object/Callback.h"
#include "engine/object/Component.h"

namespace engine {

namespace detail {

// Messages meet by the kind of their arguments: every whole number is an int, every fraction a float, every
// text a std::string, and objects are Refs.
template <class T>
auto PlainKind() {
    using D = std::decay_t<T>;
    if constexpr (std::is_same_v<D, bool>)
        return std::type_identity<bool>();
    else if constexpr (std::is_integral_v<D>)
        return std::type_identity<int>();
    else if constexpr (std::is_floating_point_v<D>)
        return std::type_identity<float>();
    else if constexpr (std::is_convertible_v<D, std::string_view>)
        return std::type_identity<std::string>();
    else if constexpr (std::is_base_of_v<Referable, std::remove_pointer_t<D>>)
        return std::type_identity<Ref<std::remove_pointer_t<D>>>();
    else
        return std::type_identity<D>();
}
template <class T>
using Plain = typename decltype(PlainKind<T>())::type;

} // namespace detail

// Messages by name, global or to one object, with up to three arguments. The name and the kinds of the
// arguments have to match; a handler that returns something answers Ask and hears no Send.
//
//     Messages::Add("MSG_PLAYER_DIE", Bind<&Hud::OnDeath>(*this));
//     Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&Door::Switch>(*this));
//     Messages::SendTo(door, "MSG_ACTIVATE", true);
class Messages {
public:
    // An object, named by itself, its transform or any component. Throws for an empty Ref.
    class Address {
    public:
        Address(SceneObject& object) : m_Object(&object) {}
        Address(Component& component) : m_Object(&component.Object()) {}
        template <class T>
        Address(const Ref<T>& ref) : Address(*ref) {}

    private:
        friend class Messages;
        SceneObject* m_Object;
    };

    // Handlers are called inside the call, in the order in which they were added, on inactive objects too.
    // An error ends only the handler that it came from.
    template <class... A>
    static void Send(std::string_view name, A&&... arguments) {
        Deliver<void>(nullptr, name, std::forward<A>(arguments)...);
    }
    template <class... A>
    static void SendTo(const Address& to, std::string_view name, A&&... arguments) {
        Deliver<void>(to.m_Object, name, std::forward<A>(arguments)...);
    }
    // The first answer; empty when nobody answers.
    template <class R, class... A>
    static std::optional<R> Ask(std::string_view name, A&&... arguments) {
        return Deliver<R>(nullptr, name, std::forward<A>(arguments)...);
    }
    template <class R, class... A>
    static std::optional<R> AskOne(const Address& whom, std::string_view name, A&&... arguments) {
        return Deliver<R>(whom.m_Object, name, std::forward<A>(arguments)...);
    }

    // Handlers end with their target or owner. Adding an equal one again changes nothing.
    template <class R, class... A>
    static void Add(std::string_view name, Callback<R(A...)> handler) {
        Add(nullptr, name, std::move(handler));
    }
    template <class R, class... A>
    static void AddTo(const Address& to, std::string_view name, Callback<R(A...)> handler) {
        Add(to.m_Object, name, std::move(handler));
    }
    template <class R, class... A>
    static void Remove(std::string_view name, const Callback<R(A...)>& handler) {
        Remove(nullptr, name, KindsOf<R, A...>(), HandlerOf<R, A...>(handler));
    }
    template <class R, class... A>
    static void RemoveFrom(const Address& from, std::string_view name, const Callback<R(A...)>& handler) {
        Remove(from.m_Object, name, KindsOf<R, A...>(), HandlerOf<R, A...>(handler));
    }

private:
    struct Kinds {
        std::type_index arguments, answer;
        friend auto operator<=>(const Kinds&, const Kinds&) = default;
    };
    struct Handler {
        virtual ~Handler() = default;
        virtual bool IsAlive() const = 0;
        virtual bool Equals(const Handler& other) const = 0;
        virtual const Ref<Referable>& Owner() const = 0;
        virtual void Call(const void* arguments, std::any& answer) const = 0;
        bool removed = false;
    };
    template <class R, class... A>
    struct HandlerOf;
    struct State;

    template <class R, class... A>
    static Kinds KindsOf() {
        static_assert(sizeof...(A) <= 3, "messages carry up to three arguments");
        return {typeid(std::tuple<detail::Plain<A>...>), typeid(R)};
    }
    template <class R, class... A>
    static void Add(SceneObject* to, std::string_view name, Callback<R(A...)> handler) {
        Add(to, name, KindsOf<R, A...>(), std::make_shared<HandlerOf<R, A...>>(std::move(handler)));
    }
    template <class R, class... A>
    static std::conditional_t<std::is_void_v<R>, void, std::optional<R>> Deliver(SceneObject* to,
                                                                                 std::string_view name,
                                                                                 A&&... arguments) {
        const std::tuple<detail::Plain<A>...> plain{detail::Plain<A>(std::forward<A>(arguments))...};
        const std::any answer = Deliver(to, name, KindsOf<R, A...>(), &plain);
        if constexpr (!std::is_void_v<R>)
            return answer.has_value() ? std::optional<R>(std::any_cast<R>(answer)) : std::nullopt;
    }

    static void Add(SceneObject* to, std::string_view name, Kinds kinds, std::shared_ptr<Handler> handler);
    static void Remove(SceneObject* from, std::string_view name, Kinds kinds, const Handler& handler);
    static std::any Deliver(SceneObject* to, std::string_view name, Kinds kinds, const void* arguments);
    static void Call(const Handler& handler, std::string_view name, const void* arguments, std::any& answer);
};

template <class R, class... A>
struct Messages::HandlerOf final : Handler {
    explicit HandlerOf(Callback<R(A...)> c) : callback(std::move(c)) {}

    bool IsAlive() const override { return callback.IsAlive(); }
    bool Equals(const Handler& other) const override {
        const auto* same = dynamic_cast<const HandlerOf*>(&other);
        return same && same->callback == callback;
    }
    const Ref<Referable>& Owner() const override { return callback.Owner(); }
    void Call(const void* arguments, std::any& answer) const override {
        const auto& plain = *static_cast<const std::tuple<detail::Plain<A>...>*>(arguments);
        if constexpr (std::is_void_v<R>)
            std::apply(callback, plain);
        else
            answer = std::any(std::apply(callback, plain));
    }

    Callback<R(A...)> callback;
};

} // namespace engine
