/*
 * Reads JSON text into a tree of Content nodes in one pass and offers the lookups that readers of
 * the tree need. Parse lets the JSON library call the parser's handlers: plain values pass through
 * Add, lists and objects through Open and Close, and Place hangs both into the innermost container
 * that is still open. A handler that returns true lets the read go on, so several errors can
 * gather; false ends it. Parse throws if an error was gathered, so the tree of a faulty text never
 * gets out.
 */
#include "engine/type/Content.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "engine/base/Error.h"

namespace engine {

// Builds the tree from the library's events, which keep the order of keys and show doubles.
class ContentParser : public nlohmann::json_sax<nlohmann::json> {
public:
    explicit ContentParser(std::string_view file) : m_File(file) {}
    Content root;
    std::string errors; // a line for each

    bool null() override { return Add({}); }
    bool boolean(bool value) override { return Add(Make(Content::Kind::Bool, value)); }
    bool number_integer(number_integer_t value) override { return Whole(double(value)); }
    bool number_unsigned(number_unsigned_t value) override { return Whole(double(value)); }
    // The test is made as a float: 1e39 is finite as a double but becomes infinite in a float
    // field. Note comes before Add, because Place moves away the key that the message names.
    bool number_float(number_float_t value, const string_t& text) override {
        if (!std::isfinite(float(value))) Note("the number " + text + " is out of range");
        return Add(Make(Content::Kind::Float, value));
    }
    bool string(string_t& value) override {
        Content content = Make(Content::Kind::Text, 0);
        content.m_Text = std::move(value);
        return Add(std::move(content));
    }
    bool binary(binary_t&) override { return false; } // only other formats have it
    bool start_object(size_t) override { return Open(Content::Kind::Object); }
    bool start_array(size_t) override { return Open(Content::Kind::List); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override {
        // Runs before m_Key is set, so the message names the object by its path and the key in its
        // text.
        const auto& members = m_Open.back()->m_Members;
        if (std::ranges::find(members, name, &Content::Member::first) != members.end())
            Note("the key \"" + name + "\" stands twice in one object");
        m_Key = std::move(name);
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& exception) override {
        errors += m_File + ": " + exception.what() + "\n"; // names line and column
        return false;
    }

private:
    static Content Make(Content::Kind kind, double number) {
        Content content;
        content.m_Kind = kind;
        content.m_Number = number;
        return content;
    }
    // 3000000000 is noted, -2147483648 still passes. This range is what lets AsInt cast the double
    // without overflow.
    bool Whole(double value) {
        if (value < std::numeric_limits<int>::min() || value > std::numeric_limits<int>::max())
            Note(fmt::format("the number {:.0f} is out of range", value));
        return Add(Make(Content::Kind::Int, value));
    }
    bool Add(Content content) {
        Place(std::move(content));
        return true;
    }
    bool Open(Content::Kind kind) {
        constexpr size_t kDeepest = 500; // who walks the tree must not run out of stack
        // The 501st level is refused and ends the read.
        if (m_Open.size() == kDeepest) {
            errors += m_File + ": lists and objects are nested too deeply\n";
            return false;
        }
        // Placed first, then pushed: the pointer must lead to the node inside the tree, where the
        // children will be added.
        m_Open.push_back(&Place(Make(kind, 0)));
        return true;
    }
    bool Close() {
        m_Open.pop_back();
        return true;
    }
    // The parents stand still while one of their children is open, so pointers to them hold.
    Content& Place(Content content) {
        // With nothing open, the value is the whole document.
        if (m_Open.empty()) return root = std::move(content);
        Content& parent = *m_Open.back();
        if (parent.m_Kind == Content::Kind::List) return parent.m_Items.emplace_back(std::move(content));
        return parent.m_Members.emplace_back(std::move(m_Key), std::move(content)).second;
    }
    // "/Room/Lift: Elevator.MoveSpeed", as far as the names were read; the read goes on.
    void Note(const std::string& text) {
        errors += m_File + ": ";
        // Lists have no members and add nothing to the path. A name that stands later in the file
        // than the error is not in the tree yet.
        for (const Content* open : m_Open) {
            if (open->Has("name")) errors += "/" + (*open)["name"].AsText();
            if (open->Has("type")) errors += ": " + (*open)["type"].AsText();
        }
        errors += (m_Key.empty() ? "" : "." + m_Key) + ": " + text + "\n";
    }

    const std::string m_File;
    // The outermost container first, the innermost last.
    std::vector<Content*> m_Open;
    // Waits here from key() until Place takes it for the member.
    std::string m_Key;
};

Content Content::Parse(std::string_view json, std::string_view file) {
    ContentParser parser(file);
    // The two flags demand that nothing follows the value and allow comments in the text.
    nlohmann::json::sax_parse(json.begin(), json.end(), &parser, nlohmann::json::input_format_t::json, true,
                              true);
    // Every error ends with a line break; the last one is cut off.
    if (!parser.errors.empty()) throw Error(parser.errors.substr(0, parser.errors.size() - 1));
    return std::move(parser.root);
}

std::string_view Content::KindName() const {
    // In the order of Content::Kind, whose number is the index.
    static constexpr std::string_view kNames[] = {"null",   "true or false", "a whole number", "a number",
                                                  "a text", "a list",        "an object"};
    return kNames[int(m_Kind)];
}

const Content& Content::operator[](std::string_view key) const {
    // One shared null for all misses. It has no members itself, so content["a"]["b"] works even
    // when "a" is missing or is no object.
    static const Content none;
    for (const auto& [name, value] : m_Members)
        if (name == key) return value;
    return none;
}

} // namespace engine
