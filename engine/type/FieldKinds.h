/*
 * Gives a field type its name for messages and its ways to be read, copied, and got and set as a
 * Value, chosen at compile time by template specialisation. Lists, maps, pairs, optionals and
 * arrays pass the work on to the kind of what they hold, so nested types need no code of their
 * own. OpsOf packs the functions of one kind, with WriteContent as the way back to content, into a
 * table that takes void*, so that code knowing a type only by its description can handle its
 * fields. Content of the wrong kind is reported through the reader that is handed down.
 */
#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Layers.h"
#include "engine/base/Share.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Asset.h"
#include "engine/type/CallList.h"
#include "engine/type/ContentReader.h"
#include "engine/type/ContentWriter.h"
#include "engine/type/Enum.h"
#include "engine/type/TypeInfo.h"
#include "engine/type/TypeName.h"

// How each kind of field is read from content, copied and seen as a Value. A new kind is one more
// specialisation.
namespace engine {

// Declared without a body, so a field whose type has no specialisation fails to compile.
template <class T>
struct FieldKind;

// Kinds that a Value holds and that need no references: Read is all they define.
template <class T>
struct PlainKind {
    static void Copy(const T& from, T& to, const RefMap&) { to = from; }
    static Value Get(const T& value) { return Value(value); }
    // A value that does not fit leaves the field as it was and gives false, which Operation::Fits
    // uses to turn arguments down.
    static bool Set(T& field, const Value& value) {
        const std::optional<T> fitting = value.As<T>();
        if (fitting) field = *fitting;
        return fitting.has_value();
    }
};

// Read is only declared here: a type added to the list also needs its Read defined in a .cpp, or
// the program fails to link once the kind is used. The name serves messages about wrong content,
// alone or as part of the name of a list, map or pair.
#define ENGINE_PLAIN_KIND(Type, name)                                                 \
    template <>                                                                       \
    struct FieldKind<Type> : PlainKind<Type> {                                        \
        static std::string Name() { return name; }                                    \
        static void Read(Type& field, const Content& content, ContentReader& reader); \
    };
ENGINE_PLAIN_KIND(bool, "true or false")
ENGINE_PLAIN_KIND(int, "a whole number")
ENGINE_PLAIN_KIND(float, "a number")
ENGINE_PLAIN_KIND(std::string, "a text")
ENGINE_PLAIN_KIND(Vector2, "[x, y]")
ENGINE_PLAIN_KIND(Vector3, "[x, y] or [x, y, z]")
ENGINE_PLAIN_KIND(Vector4, "[x, y, z, w]")
ENGINE_PLAIN_KIND(Quaternion, "degrees about z, or [x, y, z] in degrees")
ENGINE_PLAIN_KIND(Colour, "a colour \"#RRGGBB\" or \"#RRGGBBAA\"")
ENGINE_PLAIN_KIND(Rect, "[x, y, width, height]")
#undef ENGINE_PLAIN_KIND

// Kinds that no Value holds.
template <class T>
struct ClosedKind {
    static void Copy(const T& from, T& to, const RefMap&) { to = from; }
    static Value Get(const T&) { return {}; }
    // As Set refuses, an operation with an argument of such a kind does not pass Operation::Fits,
    // and CallWith skips it.
    static bool Set(T&, const Value&) { return false; }
};

#define ENGINE_CLOSED_KIND(Type, name)                                                \
    template <>                                                                       \
    struct FieldKind<Type> : ClosedKind<Type> {                                       \
        static std::string Name() { return name; }                                    \
        static void Read(Type& field, const Content& content, ContentReader& reader); \
    };
// Though closed, a double can be written: WriteContent has a branch for it ahead of its test for
// closed kinds.
ENGINE_CLOSED_KIND(double, "a number")
ENGINE_CLOSED_KIND(Curve, "[[time, value], ...] or [[time, value, slopeIn, slopeOut], ...]")
ENGINE_CLOSED_KIND(Gradient, "[[time, colour], ...]")
ENGINE_CLOSED_KIND(LayerMask, "a list of layer names")
ENGINE_CLOSED_KIND(Content, "anything")
#undef ENGINE_CLOSED_KIND

template <>
struct FieldKind<Value> : PlainKind<Value> {
    static std::string Name() { return "a value"; }
    static void Read(Value& field, const Content& content, ContentReader& reader);
    // Hides the plain assignment, which would ignore the map: a Value can hold a Ref, as Get of
    // the Ref kind shows.
    static void Copy(const Value& from, Value& to, const RefMap& map);
};

template <>
struct FieldKind<CallList> : ClosedKind<CallList> {
    static std::string Name() { return "a list of calls"; }
    static void Read(CallList& field, const Content& content, ContentReader& reader);
    static void Copy(const CallList& from, CallList& to, const RefMap& map);
};

namespace detail {

// Takes a long long so that one function, compiled once, serves different enum types.
void ReadEnum(long long& field, const EnumNames& names, const Content& content, ContentReader& reader);
// Callers return straight after it, so the field keeps its former value.
void WrongKind(const std::string& wanted, const Content& content, ContentReader& reader);
// The fitting member of a family for { "type": "Name", ... }, with its fields read; null after an error was
// noted.
std::unique_ptr<Referable> ReadDescribed(const TypeInfo& family, const Content& content,
                                         ContentReader& reader);

} // namespace detail

template <class E>
requires std::is_enum_v<E>
struct FieldKind<E> {
    static std::string Name() { return "a name"; }
    static void Read(E& field, const Content& content, ContentReader& reader) {
        // The present value goes in first, so the field keeps it if ReadEnum sets nothing.
        long long value = (long long)field;
        detail::ReadEnum(value, NamesOf<E>(), content, reader);
        field = E(value);
    }
    static void Copy(const E& from, E& to, const RefMap&) { to = from; }
    static Value Get(const E& field) { return int(field); }
    static bool Set(E& field, const Value& value) {
        // A number is tried first and cast as it stands. Otherwise a text is looked up among the
        // names of E, and one that is not found leaves the field alone.
        if (const auto number = value.As<int>()) return field = E(*number), true;
        const auto name = value.As<std::string>();
        const auto named = name ? ValueOf<E>(*name) : std::nullopt;
        if (named) field = *named;
        return named.has_value();
    }
};

// Scene objects, components and interfaces by their path in the file; assets by their path below content/.
template <class T>
struct FieldKind<Ref<T>> {
    static std::string Name() { return "a path"; }
    static void Read(Ref<T>& field, const Content& content, ContentReader& reader) {
        // Null clears the reference, while content that is neither null nor text leaves it
        // unchanged.
        if (content.IsNull()) return void(field = nullptr);
        if (content.GetKind() != Content::Kind::Text) return detail::WrongKind(Name(), content, reader);
        // The way to search is chosen at compile time. The last branch also serves interfaces,
        // which need not derive from Component or have a StaticType, so it passes a dynamic_cast
        // as the test and the bare type name instead of a TypeInfo.
        if constexpr (std::is_same_v<T, SceneObject>)
            field = reader.FindObject(content.AsText());
        else if constexpr (std::is_base_of_v<Asset, T>)
            field = dynamic_cast<T*>(reader.FindAsset(content.AsText(), T::StaticType()));
        else
            field = dynamic_cast<T*>(reader.FindComponent(
                content.AsText(), [](Referable& found) { return dynamic_cast<T*>(&found) != nullptr; },
                ShortTypeName<T>()));
    }
    static void Copy(const Ref<T>& from, Ref<T>& to, const RefMap& map) {
        // The map deals in Referables. T may be an interface unrelated to Referable by
        // inheritance, and only a dynamic_cast can cross between the two in both directions; it
        // passes null through as null.
        to = dynamic_cast<T*>(map.Find(dynamic_cast<Referable*>(from.Get())));
    }
    static Value Get(const Ref<T>& field) { return field; }
    static bool Set(Ref<T>& field, const Value& value) {
        const auto fitting = value.As<Ref<T>>();
        if (fitting) field = *fitting;
        return fitting.has_value();
    }
};

template <class T>
struct FieldKind<std::vector<T>> : ClosedKind<std::vector<T>> {
    static std::string Name() { return "a list of " + FieldKind<T>::Name(); }
    static void Read(std::vector<T>& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::List) return detail::WrongKind(Name(), content, reader);
        // The content replaces the list and does not add to it. Defaults that the field held are
        // gone once the content is known to be a list.
        field.clear();
        for (const Content& item : content.Items()) {
            // The size is the index of the item about to be read: with two items stored, faults in
            // the third are reported under "[2]". An item is stored even if its read noted an
            // error, which keeps the indices in step with the content.
            ContentReader::Place place(reader, "[" + std::to_string(field.size()) + "]");
            T value{};
            FieldKind<T>::Read(value, item, reader);
            field.push_back(std::move(value));
        }
    }
    // The two lists must be different objects, as clearing the target would otherwise empty the
    // source before it is read.
    static void Copy(const std::vector<T>& from, std::vector<T>& to, const RefMap& map) {
        to.clear();
        for (const T& item : from) {
            T copy{};
            FieldKind<T>::Copy(item, copy, map);
            to.push_back(std::move(copy));
        }
    }
};

template <class T, size_t Count>
struct FieldKind<std::array<T, Count>> : ClosedKind<std::array<T, Count>> {
    static std::string Name() {
        return "a list of " + std::to_string(Count) + " times " + FieldKind<T>::Name();
    }
    static void Read(std::array<T, Count>& field, const Content& content, ContentReader& reader) {
        // The length has to match exactly: with a Count of 3, a list of two items leaves the whole
        // array untouched. Elements are then read in place, so one whose content is of the wrong
        // kind keeps its old value.
        if (content.Items().size() != Count) return detail::WrongKind(Name(), content, reader);
        for (size_t i = 0; i < Count; ++i) FieldKind<T>::Read(field[i], content.Items()[i], reader);
    }
    static void Copy(const std::array<T, Count>& from, std::array<T, Count>& to, const RefMap& map) {
        for (size_t i = 0; i < Count; ++i) FieldKind<T>::Copy(from[i], to[i], map);
    }
};

template <class T, class Less>
struct FieldKind<std::map<std::string, T, Less>> : ClosedKind<std::map<std::string, T, Less>> {
    using Map = std::map<std::string, T, Less>;
    static std::string Name() { return "an object of " + FieldKind<T>::Name(); }
    static void Read(Map& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::Object) return detail::WrongKind(Name(), content, reader);
        for (const auto& [key, item] : content.Members()) {
            ContentReader::Place place(reader, "." + key);
            // Keys that the content leaves out stay, unlike in a list. A field of { a: 1, b: 2 }
            // that reads { b: 5, c: 7 } ends as { a: 1, b: 5, c: 7 }. A present item is read in
            // place, so a record in the map keeps the fields that its content does not name.
            FieldKind<T>::Read(field[key], item, reader);
        }
    }
    static void Copy(const Map& from, Map& to, const RefMap& map) {
        // A copy, unlike a read, ends with exactly the keys of the source, so the target is
        // emptied first.
        to.clear();
        for (const auto& [key, item] : from) FieldKind<T>::Copy(item, to[key], map);
    }
};

// [first, second]
template <class A, class B>
struct FieldKind<std::pair<A, B>> : ClosedKind<std::pair<A, B>> {
    static std::string Name() { return "[" + FieldKind<A>::Name() + ", " + FieldKind<B>::Name() + "]"; }
    static void Read(std::pair<A, B>& field, const Content& content, ContentReader& reader) {
        // Both halves are required; with one item or three, neither half is changed.
        if (content.Items().size() != 2) return detail::WrongKind(Name(), content, reader);
        FieldKind<A>::Read(field.first, content.Items()[0], reader);
        FieldKind<B>::Read(field.second, content.Items()[1], reader);
    }
    static void Copy(const std::pair<A, B>& from, std::pair<A, B>& to, const RefMap& map) {
        FieldKind<A>::Copy(from.first, to.first, map);
        FieldKind<B>::Copy(from.second, to.second, map);
    }
};

// Empty when the key is missing or null.
template <class T>
struct FieldKind<std::optional<T>> : ClosedKind<std::optional<T>> {
    static std::string Name() { return FieldKind<T>::Name(); }
    static void Read(std::optional<T>& field, const Content& content, ContentReader& reader) {
        // Resetting first makes emplace start from a new T, so a record inside begins with its
        // defaults and not with what the old one held. If the inner read then notes an error, the
        // optional is still filled.
        field.reset();
        if (!content.IsNull()) FieldKind<T>::Read(field.emplace(), content, reader);
    }
    static void Copy(const std::optional<T>& from, std::optional<T>& to, const RefMap& map) {
        to.reset();
        if (from) FieldKind<T>::Copy(*from, to.emplace(), map);
    }
};

// An own object of a family, picked by name: { "type": "Wait", "Seconds": 2 }
template <class T>
struct FieldKind<std::unique_ptr<T>> {
    static std::string Name() { return "{ \"type\": ... }"; }
    static void Read(std::unique_ptr<T>& field, const Content& content, ContentReader& reader) {
        if (content.IsNull()) return field.reset();
        // The former object is destroyed, also when ReadDescribed gives null after an error. The
        // static_cast holds because only members of T's family are looked for, and release passes
        // the ownership on.
        field.reset(static_cast<T*>(detail::ReadDescribed(T::StaticType(), content, reader).release()));
    }
    static void Copy(const std::unique_ptr<T>& from, std::unique_ptr<T>& to, const RefMap& map) {
        // Two owners cannot share an object, so the target gets one of its own, whose references
        // go through the same map.
        to = from ? CopyOf(*from, map) : nullptr;
    }
    static Value Get(const std::unique_ptr<T>&) { return {}; }
    static bool Set(std::unique_ptr<T>&, const Value&) { return false; }
};

// A record: an object with its fields.
template <class T>
requires requires(TypeBuilder<T>& type) { T::DescribeFields(type); }
// Any type with an accessible DescribeFields counts as a record, without deriving from anything.
// Its TypeInfo does the work.
struct FieldKind<T> : ClosedKind<T> {
    static std::string Name() { return "an object (" + T::StaticType().Name() + ")"; }
    // Fields that the content does not name keep their values, so the defaults of T's constructor
    // hold for them.
    static void Read(T& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::Object) return detail::WrongKind(Name(), content, reader);
        T::StaticType().ReadFields(&field, content, reader);
    }
    static void Copy(const T& from, T& to, const RefMap& map) { T::StaticType().CopyFields(&from, &to, map); }
};

// The counterpart of Read for data: plain values, records, own objects, and containers of these.
template <class T>
void WriteContent(const T& value, ContentWriter& writer) {
    // The first branch that matches wins, so the order matters. Enums come before plain values, as
    // their Get would write the number instead of the name. Owning pointers are kept out of the
    // plain branch by their get(), and maps come before lists, because a map has a value_type and
    // begin() too and would be written as a list of pairs.
    if constexpr (std::is_same_v<T, double>) {
        writer.Number(value);
    } else if constexpr (std::is_enum_v<T>) {
        writer.Enumerator((long long)value, NamesOf<T>());
    } else if constexpr (!std::is_base_of_v<ClosedKind<T>, FieldKind<T>> && !requires { value.get(); }) {
        writer.Plain(FieldKind<T>::Get(value));
    } else if constexpr (requires { T::StaticType(); }) {
        writer.Fields(T::StaticType(), &value, false);
    } else if constexpr (requires { value.get()->DynamicType(); }) {
        if (!value) return writer.Null();
        // The dynamic type is asked, so fields of a derived type are written as well. The cast to
        // Referable matters: behind the void*, detail::Owner takes the address for that of a
        // Referable.
        writer.Fields(value->DynamicType(), static_cast<const Referable*>(value.get()), true);
    } else if constexpr (requires { value.has_value(), *value; }) {
        value ? WriteContent(*value, writer) : writer.Null();
    } else if constexpr (requires { typename T::mapped_type; }) {
        writer.BeginObject();
        for (const auto& [key, item] : value) writer.Key(key), WriteContent(item, writer);
        writer.EndObject();
    } else if constexpr (requires {
                             typename T::value_type;
                             value.begin();
                         }) {
        writer.BeginList();
        for (const auto& item : value) WriteContent<typename T::value_type>(item, writer);
        writer.EndList();
    } else if constexpr (requires { typename T::second_type; }) {
        writer.BeginList();
        WriteContent(value.first, writer);
        WriteContent(value.second, writer);
        writer.EndList();
    } else {
        // This fails when called and not when compiled, since OpsOf needs a writer for its table
        // even where a kind can only be read.
        writer.Plain({}); // throws
    }
}

template <class T>
const KindOps& OpsOf() {
    using Kind = FieldKind<T>;
    // One table exists for each T and lasts as long as the program, so references to it may be
    // kept. The entries are matched by position: name, read, write, copy, get, set, make.
    static constexpr KindOps ops{
        [] { return std::string(Kind::Name()); },
        [](void* value, const Content& content, ContentReader& reader) {
            // Nothing checks the cast from void*: the address must be that of a real T.
            Kind::Read(*static_cast<T*>(value), content, reader);
        },
        [](const void* value, ContentWriter& writer) { WriteContent(*static_cast<const T*>(value), writer); },
        [](const void* from, void* to, const RefMap& map) {
            Kind::Copy(*static_cast<const T*>(from), *static_cast<T*>(to), map);
        },
        [](const void* value) { return Kind::Get(*static_cast<const T*>(value)); },
        [](void* value, const Value& from) { return Kind::Set(*static_cast<T*>(value), from); },
        []() -> std::shared_ptr<void> {
            // The parentheses in new T() matter: an int starts at 0 and not undefined. Properties
            // and operation arguments use this as their temporary storage.
            if constexpr (std::is_default_constructible_v<T>) return Share(new T());
            return nullptr; // a member, never a property
        },
    };
    return ops;
}

// Compiled once, in FieldKinds.cpp.
#define ENGINE_COMMON_KINDS(KIND)  \
    KIND(bool)                     \
    KIND(int)                      \
    KIND(float)                    \
    KIND(double)                   \
    KIND(std::string)              \
    KIND(Vector2)                  \
    KIND(Vector3)                  \
    KIND(Vector4)                  \
    KIND(Quaternion)               \
    KIND(Colour)                   \
    KIND(Rect)                     \
    KIND(Curve)                    \
    KIND(Gradient)                 \
    KIND(LayerMask)                \
    KIND(CallList)                 \
    KIND(Ref<SceneObject>)         \
    KIND(std::vector<int>)         \
    KIND(std::vector<float>)       \
    KIND(std::vector<std::string>) \
    KIND(std::vector<Vector2>)     \
    KIND(std::vector<Vector3>)     \
    KIND(std::vector<Ref<SceneObject>>)
// Keeps files that include this header from instantiating these tables again. The three dots let a
// type with commas between its template arguments pass as one.
#define KIND(...) extern template const KindOps& OpsOf<__VA_ARGS__>();
// Types off the list work too; their tables are instantiated wherever they are used.
ENGINE_COMMON_KINDS(KIND)
#undef KIND

} // namespace engine
