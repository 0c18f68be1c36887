#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/object/Ref.h"

namespace engine {

namespace detail {

// One a function: C++ leaves open how pointers to virtual functions compare.
template <auto Function>
inline constexpr char kTag = 0;

// All callbacks keep their code through this one type, so that none needs a smart pointer of its own.
struct CallbackCode {
    virtual ~CallbackCode() = default;
};
std::shared_ptr<CallbackCode> ShareCode(CallbackCode* made);
void LogCaught(const CallbackCode& code, const Ref<Referable>& whose); // inside a catch block

} // namespace detail

// A function to call later that can be compared: equal when the same function is bound to the same target,
// and for copies of one lambda; two lambdas never are. When the target or owner is gone, the call does
// nothing and gives the default.
template <class Signature>
class Callback;

template <class R, class... Arguments>
class Callback<R(Arguments...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Callback> && std::is_invocable_r_v<R, F&, Arguments...>)
        Callback(F function) {
        if constexpr (std::is_pointer_v<F>) m_Tag = reinterpret_cast<const void*>(function);
        if constexpr (std::equality_comparable_with<F, std::nullptr_t>)
            if (function == nullptr) return;
        m_Code = detail::ShareCode(new Code<F>(std::move(function)));
    }
    // Ends with its owner; nullptr stands for none.
    template <class F>
    Callback(const Ref<Referable>& owner, F function) : Callback(std::move(function)) {
        m_Owner = owner;
        m_HasOwner = owner.WasSet();
    }

    template <auto Function, class T>
    static Callback To(T& target) {
        Callback callback(Ref<T>(target).template As<Referable>(),
                          [target = Ref<T>(target)](Arguments... arguments) {
                              return (target.Get()->*Function)(std::forward<Arguments>(arguments)...);
                          });
        callback.m_Tag = &detail::kTag<Function>;
        return callback;
    }

    explicit operator bool() const { return m_Code != nullptr; }
    bool IsAlive() const { return m_Code && (!m_HasOwner || m_Owner); }
    const Ref<Referable>& Owner() const { return m_Owner; } // empty when it has none

    R operator()(Arguments... arguments) const {
        if (!IsAlive()) return R();
        const auto code = m_Code; // it may replace this callback
        return static_cast<Base&>(*code).Call(std::forward<Arguments>(arguments)...);
    }

    // A call whose error goes to the log and no further; false then. The line names the function that made
    // the callback, and the object: "whose", else the owner.
    bool Try(const Ref<Referable>& whose, Arguments... arguments) const {
        if (!IsAlive()) return true;
        const auto code = m_Code;
        const Ref<Referable> named = whose ? whose : m_Owner;
        try {
            static_cast<Base&>(*code).Call(std::forward<Arguments>(arguments)...);
            return true;
        } catch (...) {
            detail::LogCaught(*code, named);
            return false;
        }
    }

    friend bool operator==(const Callback& a, const Callback& b) {
        if (a.m_Tag || b.m_Tag) return a.m_Tag == b.m_Tag && a.m_Owner.Identity() == b.m_Owner.Identity();
        return a.m_Code == b.m_Code;
    }

private:
    struct Base : detail::CallbackCode {
        virtual R Call(Arguments... arguments) = 0;
    };
    template <class F>
    struct Code final : Base {
        explicit Code(F f) : function(std::move(f)) {}
        R Call(Arguments... arguments) override { return function(std::forward<Arguments>(arguments)...); }
        F function;
    };

    std::shared_ptr<detail::CallbackCode> m_Code;
    Ref<Referable> m_Owner;
    bool m_HasOwner = false;
    const void* m_Tag = nullptr;
};

// Bind<&Elevator::GoUp>(*this)
namespace detail {
template <class T>
struct MemberSignature;
template <class C, class R, class... A>
struct MemberSignature<R (C::*)(A...)> {
    using Type = R(A...);
};
template <class C, class R, class... A>
struct MemberSignature<R (C::*)(A...) const> {
    using Type = R(A...);
};
} // namespace detail
template <auto Function, class T>
auto Bind(T& target) {
    return Callback<typename detail::MemberSignature<decltype(Function)>::Type>::template To<Function>(
        target);
}

} // namespace engine
