#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

class Referable;

namespace detail {

// Outlives its target for as long as a Ref knows it.
struct Life {
    Referable* target;
    uint64_t id;
    uint32_t references;
};
[[noreturn]] void ThrowMissing(const std::type_info& type, bool wasSet);
Life* LifeOf(const Referable* target);

} // namespace detail

// The base of everything that a Ref can point to: scene objects, components, assets, tasks.
// Main thread only.
class Referable {
public:
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable();

    uint64_t Id() const { return m_Life->id; } // never 0, never used twice in a run

protected:
    Referable();
    void EndLife(); // empties all references now; the destructor does it otherwise

private:
    friend detail::Life* detail::LifeOf(const Referable*);
    detail::Life* m_Life;
};

// Keeps an object, a component, an asset or an interface of one, without owning it.
// When the target is destroyed it is empty; using an empty one throws MissingReference.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : m_Target(target), m_Life(Hold(target)) {}
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : m_Target(other.m_Target), m_Life(other.m_Life) { Share(); }
    Ref(Ref&& other) noexcept
        : m_Target(std::exchange(other.m_Target, nullptr)), m_Life(std::exchange(other.m_Life, nullptr)) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : m_Target(other.m_Target), m_Life(other.m_Life) {
        Share();
    }
    ~Ref() { Release(); }
    Ref& operator=(Ref other) noexcept {
        std::swap(m_Target, other.m_Target);
        std::swap(m_Life, other.m_Life);
        return *this;
    }

    // For one call only; never keep the pointer.
    T* Get() const { return m_Life && m_Life->target ? m_Target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!m_Life || !m_Life->target) detail::ThrowMissing(typeid(T), WasSet());
        return *m_Target;
    }
    explicit operator bool() const { return Get() != nullptr; }

    uint64_t Id() const { return *this ? m_Life->id : 0; }
    bool WasSet() const { return m_Life != nullptr; }
    uint64_t Identity() const { return m_Life ? m_Life->id : 0; } // stays after the target's end

    template <class U>
    Ref<U> As() const { // empty when the target is no U
        return dynamic_cast<U*>(Get());
    }

    // A target that is gone equals null.
    template <class U>
    friend bool operator==(const Ref& a, const Ref<U>& b) {
        return a.Id() == b.Id();
    }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    template <class>
    friend class Ref;

    static detail::Life* Hold(T* target) {
        if (!target) return nullptr;
        detail::Life* life;
        if constexpr (std::is_convertible_v<T*, const Referable*>)
            life = detail::LifeOf(target);
        else
            life = detail::LifeOf(dynamic_cast<const Referable*>(target)); // an interface
        if (life) ++life->references;
        return life;
    }
    void Share() {
        if (m_Life) ++m_Life->references;
    }
    void Release() {
        if (m_Life && --m_Life->references == 0 && !m_Life->target) delete m_Life;
    }

    T* m_Target = nullptr;
    detail::Life* m_Life = nullptr;
};

template <class T>
Ref(T*) -> Ref<T>;
template <class T>
Ref(T&) -> Ref<T>;

// For maps and sets: a key stays the same after its target's end.
struct ByIdentity {
    template <class T>
    size_t operator()(const Ref<T>& ref) const {
        return std::hash<uint64_t>()(ref.Identity());
    }
    template <class T>
    bool operator()(const Ref<T>& a, const Ref<T>& b) const {
        return a.Identity() < b.Identity();
    }
};
struct SameIdentity {
    template <class T>
    bool operator()(const Ref<T>& a, const Ref<T>& b) const {
        return a.Identity() == b.Identity();
    }
};

} // namespace engine
