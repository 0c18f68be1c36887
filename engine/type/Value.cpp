#include "engine/type/Value.h"

#include <fmt/format.h>

namespace engine {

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
            for (const Value& item : v) all += (all.empty() ? "" : ", ") + item.ToText();
            return "[" + all + "]";
        }
    };
    return std::visit(Writer(), m_Data);
}

} // namespace engine
