#pragma once

#include <cstring>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Error.h"
#include "game/foundation/files/FileIO.h"
#include "game/foundation/files/Serializers.h"

// Conversions between numbers, texts, bytes and files.
namespace game::UtilFunc {

// "1,2,3". They end at the first piece that is no number, and log it; an empty text gives no list.
std::optional<std::vector<int>> Str2IntList(const std::string& str);
std::optional<std::vector<float>> Str2FloatList(const std::string& str);
std::string IntList2str(const std::vector<int>& list);
int F2I(float f);    // towards zero; the nearest end for what no int holds
int64_t TimeStamp(); // Unix seconds

std::optional<std::string> BytesToHexString(std::span<const uint8_t> src); // upper case; none for no bytes
std::vector<uint8_t> StringToBytes(std::string hexString); // blanks do not count; throws for other letters

template <class T>
requires std::is_trivially_copyable_v<T>
int ConvertStructToBytes(const T& objStruct, std::span<uint8_t> buffer, size_t startIndex) {
    if (startIndex > buffer.size() || buffer.size() - startIndex < sizeof(T))
        throw Error("the buffer is too short");
    std::memcpy(buffer.data() + startIndex, &objStruct, sizeof(T));
    return sizeof(T);
}
template <class T>
requires std::is_trivially_copyable_v<T> std::optional<T> ConvertBytesToStruct(std::span<const uint8_t> datas,
                                                                               size_t offset = 0) {
    if (offset > datas.size() || datas.size() - offset < sizeof(T)) return {};
    T made;
    std::memcpy(&made, datas.data() + offset, sizeof(T));
    return made;
}

// A mark at the very start of a text does not count.
std::string RemoveCloneString(const std::string& name); // before "(Clone)"; StringTool: " (1)" goes too
std::string Substring(const std::string& str, char c);  // what stands before it
std::string SplitFileName(const std::string& path);     // what stands behind the last separator

// XML. Failures are thrown.
std::optional<std::string> LoadXmlAsset(const std::string& path);
std::string LoadXmlFile(const std::string& path, Util::Encoding code);
template <class T>
void Serializer(const T& data, const std::string& path, Util::Encoding code = Util::Encoding::Utf8) {
    Util::FileIO::Save("", path, Util::DataText::Write(data, Util::DataText::Form::Xml), code);
}
template <class T>
std::optional<T> DeSerializer(const std::string& path) { // of a text resource; empty when that is missing
    const std::optional<std::string> xml = LoadXmlAsset(path);
    return xml ? std::optional(Util::DataText::Read<T>(*xml, Util::DataText::Form::Xml)) : std::nullopt;
}
template <class T>
T DeSerializer(const std::string& path, Util::Encoding code) { // of a file
    return Util::DataText::Read<T>(LoadXmlFile(path, code), Util::DataText::Form::Xml);
}

std::string GetMd5Hash(const std::string& name); // of a file, in lower case; FileIO has it in upper case
// Whether a web server answers; blocks for some seconds at worst.
bool IsConnection();                           // that of the settings; on the main thread
bool IsConnection(const std::string& address); // on any

} // namespace game::UtilFunc
