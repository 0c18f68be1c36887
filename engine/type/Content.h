#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What a content file says: JSON as a tree, with the keys in the order of the file.
class Content {
public:
    enum class Kind { Null, Bool, Int, Float, Text, List, Object };
    using Member = std::pair<std::string, Content>;

    Content() = default;
    // Throws Error with file and place: bad syntax, a key twice in one object, numbers that fit no int or
    // float.
    static Content Parse(std::string_view json, std::string_view file);

    Kind GetKind() const { return m_Kind; }
    bool IsNull() const { return m_Kind == Kind::Null; }
    bool IsNumber() const { return m_Kind == Kind::Int || m_Kind == Kind::Float; }
    std::string_view KindName() const; // "a list", for messages

    // The default of the type when the kind is another one.
    bool AsBool() const { return m_Kind == Kind::Bool && m_Number != 0; }
    int AsInt() const { return m_Kind == Kind::Int ? int(m_Number) : 0; }
    float AsFloat() const { return IsNumber() ? float(m_Number) : 0; }
    double AsDouble() const { return IsNumber() ? m_Number : 0; }
    const std::string& AsText() const { return m_Text; }

    const std::vector<Content>& Items() const { return m_Items; }           // empty unless a list
    const std::vector<Member>& Members() const { return m_Members; }        // empty unless an object
    const Content& operator[](std::string_view key) const;                  // null when missing
    bool Has(std::string_view key) const { return !(*this)[key].IsNull(); } // a null counts as missing

private:
    friend class ContentParser;
    Kind m_Kind = Kind::Null;
    double m_Number = 0;
    std::string m_Text;
    std::vector<Content> m_Items;
    std::vector<Member> m_Members;
};

} // namespace engine
