/*
 * Holds the constructors, the comparison and the message text of Value, and compiles As once for
 * the plain kinds. The constructors settle which alternative of the variant a value lives in, and
 * equality and ToText then go by that alternative alone.
 */
#include "engine/type/Value.h"

#include <fmt/format.h>

namespace engine {

Value::Value() = default;
Value::Value(bool v) : m_Data(v) {}
Value::Value(int v) : m_Data(v) {}
Value::Value(float v) : m_Data(v) {}
// The variant has no double, so the number is narrowed here: Value(0.1) equals Value(0.1f).
Value::Value(double v) : m_Data(float(v)) {}
Value::Value(const char* v) : m_Data(std::string(v)) {}
Value::Value(std::string v) : m_Data(std::move(v)) {}
Value::Value(Vector2 v) : m_Data(v) {}
Value::Value(Vector3 v) : m_Data(v) {}
Value::Value(Vector4 v) : m_Data(v) {}
Value::Value(Quaternion v) : m_Data(v) {}
Value::Value(Colour v) : m_Data(v) {}
Value::Value(Rect v) : m_Data(v) {}
Value::Value(std::vector<Value> v) : m_Data(std::move(v)) {}
Value::Value(const Ref<Referable>& v) : m_Data(Ref<Referable>(v.Get())) {}
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

// The kinds must match before the contents are compared. Value(1) and Value(1.0f) differ, although
// As<float> gives 1 for both.
bool operator==(const Value& a, const Value& b) { return a.m_Data == b.m_Data; }

#define KIND(Type) template std::optional<Type> Value::As<Type>() const;
ENGINE_PLAIN_VALUES(KIND)
#undef KIND

std::string Value::ToText() const {
    struct Writer {
        std::string operator()(std::monostate) { return "nothing"; }
        std::string operator()(bool v) { return v ? "true" : "false"; }
        std::string operator()(int v) { return fmt::format("{}", v); }
        std::string operator()(float v) { return fmt::format("{}", v); }
        std::string operator()(const std::string& v) { return '"' + v + '"'; }
        std::string operator()(Vector2 v) { return fmt::format("({}, {})", v.x, v.y); }
        std::string operator()(Vector3 v) { return fmt::format("({}, {}, {})", v.x, v.y, v.z); }
        std::string operator()(Vector4 v) { return fmt::format("({}, {}, {}, {})", v.x, v.y, v.z, v.w); }
        // Shown as Euler angles, which the Vector3 overload formats.
        std::string operator()(Quaternion v) { return (*this)(v.EulerAngles()) + " degrees"; }
        std::string operator()(Colour v) {
            return fmt::format("colour ({}, {}, {}, {})", v.r, v.g, v.b, v.a);
        }
        std::string operator()(const Rect& v) { return (*this)(v.min) + " size " + (*this)(v.size); }
        std::string operator()(const Ref<Referable>& v) {
            return v ? fmt::format("object {}", v.Id()) : "no object";
        }
        std::string operator()(const std::vector<Value>& v) {
            std::string all;
            // No item gives an empty text, since even an empty string is written with its quotes.
            // So "all" is empty just before the first item, and 1 and "a" become [1, "a"].
            for (const Value& item : v) all += (all.empty() ? "" : ", ") + item.ToText();
            return "[" + all + "]";
        }
    };
    return std::visit(Writer(), m_Data);
}

} // namespace engine
