#include "game/foundation/files/Serializers.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "engine/codec/Xml.h"
#include "game/foundation/ServiceSettings.h"
#include "game/foundation/files/FileIO.h"

namespace game::Util {

namespace {

// Finds neither objects nor assets, so that a text cannot make the game load anything.
struct DataReader final : ContentReader {
    explicit DataReader(std::string name) : ContentReader(std::move(name)) {}
};

std::string JsonOf(const std::string& text, const std::string& name, DataText::Form form) {
    if (form == DataText::Form::Json) return text;
    if (form == DataText::Form::Xml) return codec::XmlToJson(text, name);
    const std::string bytes = codec::FromBase64(text);
    if (!bytes.starts_with(name + '\n')) throw Error("it holds no " + name);
    return bytes.substr(name.size() + 1);
}

} // namespace

std::string DataText::Write(const void* data, const KindOps& kind, const std::string& name, Form form) {
    ContentWriter writer;
    kind.write(data, writer);
    if (form == Form::Xml) return codec::JsonToXml(writer.Json(), name);
    return form == Form::Json ? writer.Json() : codec::ToBase64(name + '\n' + writer.Json());
}

void DataText::Read(void* data, const KindOps& kind, const std::string& name, const std::string& text,
                    Form form) {
    DataReader reader(name);
    kind.read(data, Content::Parse(JsonOf(text, name, form), name), reader);
    reader.ThrowErrors();
}

template <DataText::Form kForm>
void Serializer<kForm>::Fail(const char* prefix, const std::exception& error) {
    const std::string text = prefix + std::string(error.what());
    if (kForm == DataText::Form::Binary) throw Error(text);
    Log::Warning(text);
}
template class Serializer<DataText::Form::Json>;
template class Serializer<DataText::Form::Xml>;
template class Serializer<DataText::Form::Binary>;

void SerializeXml::CreateWriteFile(const std::string& path, const std::string& info, bool isRelace) {
    (isRelace ? codec::WriteFile : codec::AppendToFile)(path, info + '\n');
}

std::vector<std::string>& SerializeXml::ReadTxtFile(const std::string& path,
                                                    std::vector<std::string>& saveList) {
    if (FileIO::isLoadPath(path))
        std::ranges::move(FileIO::LoadLines("", path), std::back_inserter(saveList));
    else
        Log::Note("!exist    " + path);
    return saveList;
}

std::string SerializeXml::JoinedLines(const std::string& path) {
    std::vector<std::string> lines;
    std::string text;
    for (const std::string& line : ReadTxtFile(path, lines)) text += line;
    return text;
}

std::string SerializeXml::UTF8ByteArrayToString(const std::vector<uint8_t>& characters) {
    return RepairUtf8(std::string(characters.begin(), characters.end()));
}

std::vector<uint8_t> SerializeXml::StringToUTF8ByteArray(const std::string& pXmlString) {
    return {pXmlString.begin(), pXmlString.end()};
}

std::string StringEncrypt::Encrypt(const std::string& str) {
    const std::string key = codec::ToUtf16(ServiceSettings::Current().TextKey);
    return codec::ToBase64(codec::EncryptDes(codec::ToUtf16(str), key, key));
}

std::string StringEncrypt::Decrypt(const std::string& str) try {
    const std::string key = codec::ToUtf16(ServiceSettings::Current().TextKey);
    return codec::FromUtf16(codec::DecryptDes(codec::FromBase64(str), key, key));
} catch (const Error&) {
    return str;
}

} // namespace game::Util
