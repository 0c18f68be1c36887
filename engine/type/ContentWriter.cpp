/*
 * Builds JSON by appending to one string, with no tree in between. Values go through Word, which
 * decides about the comma from the last character alone; closing brackets and the colon are
 * appended directly. Plain picks the form by what the Value holds, and Fields lets each field
 * write itself. What was appended before an exception stays in the text.
 */
#include "engine/type/ContentWriter.h"

#include <fmt/format.h>

#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/type/Enum.h"
#include "engine/type/TypeInfo.h"

namespace engine {

void ContentWriter::Word(std::string_view word) {
    // A text that holds one of these characters cannot mislead the test, since it ends with its
    // closing quote.
    if (!m_Json.empty() && std::string_view("[{:").find(m_Json.back()) == std::string_view::npos)
        m_Json += ',';
    m_Json += word;
}

void ContentWriter::Number(double number) {
    if (!std::isfinite(number)) throw Error("a number that is not finite cannot be written");
    Word(fmt::format("{}", number));
}

// dump() throws on invalid UTF-8, hence the repair; it also adds the quotes and escapes.
void ContentWriter::Text(std::string_view text) { Word(nlohmann::json(RepairUtf8(text)).dump()); }

void ContentWriter::Enumerator(long long value, const EnumNames& names) {
    for (const auto& [number, name] : names.values)
        if (number == value) return Text(name);
    // No single name fits, so the value is split into flags: 5 with names for 1, 2 and 4 becomes a
    // list of the names of 1 and 4.
    long long rest = value;
    BeginList();
    for (const auto& [number, name] : names.values) {
        // Zero is passed over because it would match every rest.
        if (number == 0 || (rest & number) != number) continue;
        Text(name);
        rest &= ~number;
    }
    EndList();
    // Bits left in rest belong to no flag. A flag value of 0 without a name is valid and gives an
    // empty list.
    if (!names.flags || rest != 0) throw Error(fmt::format("the enumerator {} has no name", value));
}

void ContentWriter::Key(std::string_view key) {
    Text(key);
    m_Json += ':';
}

void ContentWriter::Plain(const Value& value) {
    struct Writer {
        ContentWriter& out;
        void List(const std::vector<Value>& items) {
            out.BeginList();
            for (const Value& item : items) out.Plain(item);
            out.EndList();
        }
        void operator()(std::monostate) { throw Error("a field of this kind cannot be written"); }
        void operator()(const Ref<Referable>& v) {
            v ? throw Error("a reference cannot be written") : out.Null();
        }
        void operator()(bool v) { out.Word(v ? "true" : "false"); }
        void operator()(int v) { out.Word(ToText(v)); }
        void operator()(float v) {
            // Number throws for it, so the message is the same for floats and doubles.
            if (!std::isfinite(v)) return out.Number(v);
            const std::string text = ToText(v);
            out.Word(text.find_first_of(".e") == text.npos ? text + ".0"
                                                           : text); // so that a Value stays a float
        }
        void operator()(const std::string& v) { out.Text(v); }
        void operator()(Vector2 v) { List({v.x, v.y}); }
        void operator()(Vector3 v) { List({v.x, v.y, v.z}); }
        void operator()(Vector4 v) { List({v.x, v.y, v.z, v.w}); }
        // Written as three angles, which the field reads back through Quaternion::Euler.
        void operator()(Quaternion v) { (*this)(v.EulerAngles()); }
        void operator()(const Rect& v) { List({v.min.x, v.min.y, v.size.x, v.size.y}); }
        void operator()(const std::vector<Value>& v) { List(v); }
        void operator()(Colour v) {
            // Eight digits with alpha last, even when the colour is opaque; ReadColour takes this
            // form.
            const Colour32 bytes(v);
            out.Text(fmt::format("#{:02X}{:02X}{:02X}{:02X}", bytes.r, bytes.g, bytes.b, bytes.a));
        }
    };
    std::visit(Writer{*this}, value.Get());
}

void ContentWriter::Fields(const TypeInfo& type, const void* owner, bool withType) {
    BeginObject();
    if (withType) {
        Key("type");
        Text(type.Name());
    }
    for (const Field* field : type.AllFields()) {
        Key(field->Name());
        field->Write(owner, *this);
    }
    EndObject();
}

} // namespace engine
