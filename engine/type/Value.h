/*
 * Carries one value of a kind known at run time, so that fields and operations can be used without
 * their C++ types. Constructors pick the alternative of the variant, and As takes it out again
 * with the few conversions allowed. A kind that does not fit gives an empty optional instead of an
 * error, which leaves the decision to the caller. Default construction gives the empty Value.
 */
#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Rect.h"
#include "engine/object/Ref.h"

namespace engine {

// One value of any kind: arguments of calls by name, animated fields, script variables.
class Value {
public:
    using Data = std::variant<std::monostate, bool, int, float, std::string, Vector2, Vector3, Vector4,
                              Quaternion, Colour, Rect, Ref<Referable>, std::vector<Value>>;

    Value();
    Value(bool v);
    Value(int v);
    Value(float v);
    Value(double v);
    // Needed besides std::string: a literal would otherwise turn into a bool, the conversion the
    // language prefers for pointers.
    Value(const char* v);
    Value(std::string v);
    Value(Vector2 v);
    Value(Vector3 v);
    Value(Vector4 v);
    Value(Quaternion v);
    Value(Colour v);
    Value(Rect v);
    Value(std::vector<Value> v);
    Value(const Ref<Referable>& v);
    template <class T>
    Value(const Ref<T>& v) : Value(v.template As<Referable>()) {}
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    // Index 0 is std::monostate, which therefore has to stay first in Data.
    bool IsEmpty() const { return m_Data.index() == 0; }
    const Data& Get() const { return m_Data; }

    // The value as a T; empty when its kind does not fit. An int fits a float, a 2D vector a 3D one and back.
    template <class T>
    std::optional<T> As() const;

    std::string ToText() const; // for messages
    friend bool operator==(const Value& a, const Value& b);

private:
    Data m_Data;
};

namespace detail {

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};

} // namespace detail

template <class T>
std::optional<T> Value::As() const {
    if constexpr (std::is_same_v<T, Value>) {
        // Fits in every case: even an empty Value comes back as a filled optional that holds an
        // empty Value.
        return *this;
    } else if constexpr (detail::IsRef<T>::value) {
        // Nothing counts as a null reference, while for plain kinds such as float it gives no
        // result.
        if (IsEmpty()) return T();
        const auto* ref = std::get_if<Ref<Referable>>(&m_Data);
        if (!ref) return {};
        T found = ref->template As<typename detail::IsRef<T>::Target>();
        // A null reference fits each target type and stays null. One to an object of another type
        // has a null "found" but a set *ref, and so does not fit.
        return found || !*ref ? std::optional<T>(found) : std::nullopt;
    } else {
        // The exact kind comes first. The conversions below are few: an int 2 gives the float 2,
        // but a float 2 gives no int.
        if (const T* same = std::get_if<T>(&m_Data)) return *same;
        if constexpr (std::is_same_v<T, float>)
            if (const int* whole = std::get_if<int>(&m_Data)) return float(*whole);
        if constexpr (std::is_same_v<T, Vector3>)
            if (const Vector2* flat = std::get_if<Vector2>(&m_Data)) return Vector3(*flat);
        if constexpr (std::is_same_v<T, Vector2>)
            if (const Vector3* deep = std::get_if<Vector3>(&m_Data)) return Vector2(*deep);
        return {};
    }
}

// Compiled once, in Value.cpp.
#define ENGINE_PLAIN_VALUES(KIND)                                                                         \
    KIND(bool)                                                                                            \
    KIND(int)                                                                                             \
    KIND(float) KIND(std::string) KIND(Vector2) KIND(Vector3) KIND(Vector4) KIND(Quaternion) KIND(Colour) \
        KIND(Rect)
// Keeps including files from instantiating these again. Value.cpp defines them from the same list,
// so a kind added there is covered on both sides.
#define KIND(Type) extern template std::optional<Type> Value::As<Type>() const;
ENGINE_PLAIN_VALUES(KIND)
#undef KIND

} // namespace engine
