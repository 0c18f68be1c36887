#pragma once

#include <string>
#include <string_view>

namespace engine {

struct EnumNames;
class TypeInfo;
class Value;

// Writes values as the JSON that their fields read.
class ContentWriter {
public:
    void Plain(const Value& value); // throws Error for references and for what no Value holds
    void Number(double number);     // throws Error unless it is finite
    void Text(std::string_view text);
    void Enumerator(long long value, const EnumNames& names); // throws Error for one without a name
    void Null() { Word("null"); }
    void Fields(const TypeInfo& type, const void* owner, bool withType);

    void BeginList() { Word("["); }
    void EndList() { m_Json += ']'; }
    void BeginObject() { Word("{"); }
    void Key(std::string_view key);
    void EndObject() { m_Json += '}'; }

    const std::string& Json() const { return m_Json; }

private:
    void Word(std::string_view word); // behind a comma, where one is due

    std::string m_Json;
};

} // namespace engine
