/*
 * Turns Content into the values of fields, with one Read for each kind of field. Content of the
 * wrong kind goes to WrongKind, which notes the error in the reader, and the field keeps its old
 * value, so a load goes on and can report more. ReadNumbers and ReadColour do the shared parsing
 * and note nothing themselves, which lets a caller try them and fall back to another form.
 * ReadEnum and ReadDescribed work from tables of names and types, for enums and for objects that
 * content picks by name.
 */
#include "engine/type/FieldKinds.h"

#include <charconv>

namespace engine {

namespace {

using Kind = Content::Kind;

// Takes from least up to numbers.size() items; those not given keep what the caller put in. A
// failure may come after some numbers were overwritten, so callers pass a local array and not the
// field. Content that is no list has no items and fails at the count.
bool ReadNumbers(std::span<float> numbers, size_t least, const Content& content) {
    const auto& items = content.Items();
    if (items.size() < least || items.size() > numbers.size()) return false;
    for (size_t i = 0; i < items.size(); ++i) {
        if (!items[i].IsNumber()) return false;
        numbers[i] = items[i].AsFloat();
    }
    return true;
}

bool ReadColour(Colour& colour, const std::string& text) {
    uint32_t bits = 0;
    const char* end = text.data() + text.size();
    // The size is tested first, so text[0] exists. from_chars stops at the first character that is
    // no hex digit, so it must have reached the end.
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
        std::from_chars(text.data() + 1, end, bits, 16).ptr != end)
        return false;
    // Six digits mean opaque: "#FF8000" becomes FF8000FF, which gives red FF, green 80, blue 00
    // and alpha FF.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    colour = Colour32(uint8_t(bits >> 24), uint8_t(bits >> 16), uint8_t(bits >> 8), uint8_t(bits));
    return true;
}

} // namespace

namespace detail {

void WrongKind(const std::string& wanted, const Content& content, ContentReader& reader) {
    constexpr size_t kShort = 4;
    std::string found;
    for (const Content& item : content.Items())
        found += (found.empty() ? "" : ", ") + std::string(item.KindName());
    // A short list is told by its items: [1, "a"] is reported as "[a whole number, a text]". An
    // empty list or one of more than four items is just "a list".
    const bool tellsItems = !found.empty() && content.Items().size() <= kShort;
    reader.Error("wants " + wanted + ", not " +
                 (tellsItems ? "[" + found + "]" : std::string(content.KindName())));
}

void ReadEnum(long long& field, const EnumNames& names, const Content& content, ContentReader& reader) {
    const auto find = [&](const Content& item) -> long long {
        const long long* value = names.Find(item.AsText());
        if (value) return *value;
        std::string known;
        for (const auto& [number, name] : names.values) known += (known.empty() ? "" : ", ") + name;
        reader.Error("\"" + item.AsText() + "\" is none of: " + known);
        // With a single unknown name this writes the old value back, so the field does not change.
        return field;
    };
    // One name is enough for flags too; a list is taken only for them.
    if (content.GetKind() == Kind::Text) return void(field = find(content));
    if (!names.flags || content.GetKind() != Kind::List)
        return WrongKind(names.flags ? "a list of names" : "a name", content, reader);
    // Starts from zero, so the list replaces the old flags, and an empty list clears them.
    long long all = 0;
    for (const Content& item : content.Items()) all |= find(item);
    field = all;
}

// Makes an object of the type that "type" names and fills its fields; the caller owns it. The
// result is null only if the type cannot be used: errors in single fields are noted, and the
// object is still returned.
std::unique_ptr<Referable> ReadDescribed(const TypeInfo& family, const Content& content,
                                         ContentReader& reader) {
    static constexpr std::string_view kKnown[] = {"type"};
    const std::string& name = content["type"].AsText();
    const TypeInfo* type = TypeInfo::Find(family, name);
    // An abstract type has a name in the family but cannot be made.
    if (!type || type->IsAbstract() || !type->IsA(family)) {
        reader.Error("\"" + name + "\" is no " + family.Name());
        return nullptr;
    }
    // Must live until ReadFields is done, so that errors inside the object carry its type name.
    ContentReader::Place place(reader, "(" + name + ")");
    std::unique_ptr<Referable> made = type->Make();
    type->ReadFields(made.get(), content, reader, kKnown);
    return made;
}

} // namespace detail

void FieldKind<bool>::Read(bool& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Kind::Bool) return detail::WrongKind(Name(), content, reader);
    field = content.AsBool();
}

void FieldKind<int>::Read(int& field, const Content& content, ContentReader& reader) {
    // 2.0 is refused here, because the parser tells the kinds apart by how the number is written.
    // Float and double fields take both.
    if (content.GetKind() != Kind::Int) return detail::WrongKind(Name(), content, reader);
    field = content.AsInt();
}

void FieldKind<float>::Read(float& field, const Content& content, ContentReader& reader) {
    if (!content.IsNumber()) return detail::WrongKind(Name(), content, reader);
    field = content.AsFloat();
}

void FieldKind<double>::Read(double& field, const Content& content, ContentReader& reader) {
    if (!content.IsNumber()) return detail::WrongKind(Name(), content, reader);
    field = content.AsDouble();
}

void FieldKind<std::string>::Read(std::string& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Kind::Text) return detail::WrongKind(Name(), content, reader);
    field = content.AsText();
}

void FieldKind<Vector2>::Read(Vector2& field, const Content& content, ContentReader& reader) {
    float v[2];
    if (!ReadNumbers(v, 2, content)) return detail::WrongKind("numbers " + Name(), content, reader);
    field = {v[0], v[1]};
}

void FieldKind<Vector3>::Read(Vector3& field, const Content& content, ContentReader& reader) {
    // The third number may be left out and then keeps its value: [3, 4] read into (1, 2, 5) gives
    // (3, 4, 5).
    float v[3] = {0, 0, field.z};
    if (!ReadNumbers(v, 2, content)) return detail::WrongKind("numbers " + Name(), content, reader);
    field = {v[0], v[1], v[2]};
}

void FieldKind<Vector4>::Read(Vector4& field, const Content& content, ContentReader& reader) {
    float v[4];
    if (!ReadNumbers(v, 4, content)) return detail::WrongKind("numbers " + Name(), content, reader);
    field = {v[0], v[1], v[2], v[3]};
}

void FieldKind<Quaternion>::Read(Quaternion& field, const Content& content, ContentReader& reader) {
    float v[3];
    // A single number is a turn about z alone, the short form for 2D; a list needs all three
    // angles.
    if (content.IsNumber())
        field = Quaternion::Euler(0, 0, content.AsFloat());
    else if (ReadNumbers(v, 3, content))
        field = Quaternion::Euler(v[0], v[1], v[2]);
    else
        detail::WrongKind(Name(), content, reader);
}

void FieldKind<Colour>::Read(Colour& field, const Content& content, ContentReader& reader) {
    if (!ReadColour(field, content.AsText())) detail::WrongKind(Name(), content, reader);
}

void FieldKind<Rect>::Read(Rect& field, const Content& content, ContentReader& reader) {
    float v[4];
    if (!ReadNumbers(v, 4, content)) return detail::WrongKind("numbers " + Name(), content, reader);
    // The first pair is the corner min, the second the size, in the order the writer uses.
    field = {{v[0], v[1]}, {v[2], v[3]}};
}

void FieldKind<Curve>::Read(Curve& field, const Content& content, ContentReader& reader) {
    std::vector<Curve::Key> keys;
    for (const Content& item : content.Items()) {
        // A key has two or four numbers; with two, the last two stay zero from this initializer.
        // Three are refused, though ReadNumbers would take them.
        float v[4] = {};
        if (!ReadNumbers(v, 2, item) || item.Items().size() == 3)
            return detail::WrongKind(Name(), item, reader);
        keys.push_back({v[0], v[1], v[2], v[3]});
    }
    // Comes after the loop without harm: content that is no list has no items, so the loop did
    // nothing. An empty list gives a curve without keys.
    if (content.GetKind() != Kind::List) return detail::WrongKind(Name(), content, reader);
    field = Curve(std::move(keys));
}

void FieldKind<Gradient>::Read(Gradient& field, const Content& content, ContentReader& reader) {
    std::vector<Gradient::Key> keys;
    for (const Content& item : content.Items()) {
        Gradient::Key key;
        // The count comes first, as it guards both indexes. A key looks like [0.5, "#FF8000"], and
        // a bad one is reported by itself and keeps the old gradient.
        if (item.Items().size() != 2 || !item.Items()[0].IsNumber() ||
            !ReadColour(key.colour, item.Items()[1].AsText()))
            return detail::WrongKind(Name(), item, reader);
        key.time = item.Items()[0].AsFloat();
        keys.push_back(key);
    }
    if (content.GetKind() != Kind::List) return detail::WrongKind(Name(), content, reader);
    field = Gradient(std::move(keys));
}

void FieldKind<LayerMask>::Read(LayerMask& field, const Content& content, ContentReader& reader) {
    if (content.GetKind() != Kind::List) return detail::WrongKind(Name(), content, reader);
    // Cleared first, so the list replaces the mask instead of adding to it. An unknown layer is
    // noted and skipped while the others still count: layers 0 and 3 give 1 | 8 = 9.
    field = {};
    for (const Content& item : content.Items()) {
        const int layer = Layers::Number(item.AsText());
        if (layer < 0)
            reader.Error("there is no layer \"" + item.AsText() + "\"");
        else
            field = field | LayerMask{1u << layer};
    }
}

void FieldKind<Content>::Read(Content& field, const Content& content, ContentReader&) { field = content; }

// A reference goes through the map, so that the copy can refer to the counterpart of the object;
// other values are taken over as they are.
void FieldKind<Value>::Copy(const Value& from, Value& to, const RefMap& map) {
    const auto* reference = std::get_if<Ref<Referable>>(&from.Get());
    to = reference ? Value(Ref<Referable>(map.Find(reference->Get()))) : from;
}

// No type is declared here, so the form of the content decides it. 2 becomes an int and 2.0 a
// float, and two, three or four numbers become a vector of that size. A Rect written as four
// numbers therefore comes back as a Vector4.
void FieldKind<Value>::Read(Value& field, const Content& content, ContentReader& reader) {
    float v[4];
    Colour colour;
    if (content.GetKind() == Kind::Bool)
        field = content.AsBool();
    else if (content.GetKind() == Kind::Int)
        field = content.AsInt();
    else if (content.GetKind() == Kind::Float)
        field = content.AsFloat();
    else if (ReadColour(colour, content.AsText()))
        field = colour;
    else if (content.GetKind() == Kind::Text)
        field = content.AsText();
    else if (!ReadNumbers(v, 2, content))
        detail::WrongKind(Name(), content, reader);
    else if (content.Items().size() == 2)
        field = Vector2(v[0], v[1]);
    else if (content.Items().size() == 3)
        field = Vector3(v[0], v[1], v[2]);
    else
        field = Vector4{v[0], v[1], v[2], v[3]};
}

// Instantiates OpsOf here for each kind in the list. The variable arguments let a type with a
// comma in its name pass as one.
#define KIND(...) template const KindOps& OpsOf<__VA_ARGS__>();
ENGINE_COMMON_KINDS(KIND)
#undef KIND

} // namespace engine
