#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/type/FieldKinds.h"
#include "game/foundation/Names.h"

// Data into text and back. Data is what a described field can hold without references: plain values, records,
// lists and maps of them. Reading makes the type that the caller names, and only what its fields declare.
namespace game::Util {

// The three forms. All of them throw.
class DataText {
public:
    enum class Form { Json, Xml, Binary };

    template <class T>
    static std::string Write(const T& data, Form form) {
        return Write(&data, OpsOf<T>(), NameOf<T>(), form);
    }
    template <class T>
    static T Read(const std::string& text, Form form) {
        T data{};
        Read(&data, OpsOf<T>(), NameOf<T>(), text, form);
        return data;
    }

private:
    template <class T>
    static std::string NameOf() {
        if constexpr (requires { T::StaticType(); }) return T::StaticType().Name();
        return "Value";
    }
    static std::string Write(const void* data, const KindOps& kind, const std::string& name, Form form);
    static void Read(void* data, const KindOps& kind, const std::string& name, const std::string& text,
                     Form form);
};

// An empty text reads as the default. A failure gives the empty text or the default, and a line in the log;
// in the binary form it is thrown.
template <DataText::Form kForm>
class Serializer {
public:
    template <class T>
    static std::string Serialize(const T& obj) try {
        if constexpr (kIsItsOwnText<T>) return obj;
        return DataText::Write(obj, kForm);
    } catch (const std::exception& error) {
        Fail("序列化失败,原因:", error);
        return {};
    }
    template <class T>
    static T Desrialize(const std::string& str) try {
        if constexpr (kIsItsOwnText<T>) return str;
        return str.empty() ? T{} : DataText::Read<T>(str, kForm);
    } catch (const std::exception& error) {
        Fail("反序列化失败,原因:", error);
        return T{};
    }

private:
    template <class T>
    static constexpr bool kIsItsOwnText = kForm == DataText::Form::Json&& std::is_same_v<T, std::string>;
    static void Fail(const char* prefix, const std::exception& error);
};

using SerializeJosn = Serializer<DataText::Form::Json>;
using SerializeObj = Serializer<DataText::Form::Binary>; // as Base64

class SerializeXml : public Serializer<DataText::Form::Xml> {
public:
    template <class T>
    static void CreateWriteXML(const std::string& path, const T& t, bool isRelace) {
        CreateWriteFile(path, DataText::Write(t, DataText::Form::Xml),
                        isRelace); // a failure keeps the old file
    }
    template <class T>
    static T ReadXmlFile(const std::string& path) {
        return Desrialize<T>(JoinedLines(path));
    }
    static void CreateWriteFile(const std::string& path, const std::string& info,
                                bool isRelace); // or appends
    static std::vector<std::string>& ReadTxtFile(const std::string& path, std::vector<std::string>& saveList);
    static std::string UTF8ByteArrayToString(const std::vector<uint8_t>& characters);
    static std::vector<uint8_t> StringToUTF8ByteArray(const std::string& pXmlString);

private:
    static std::string JoinedLines(const std::string& path);
};

// Hides a text from a casual look. Its key has four characters: never use it for a secret.
class StringEncrypt {
public:
    static std::string Encrypt(const std::string& str); // throws when the key is not set rightly
    static std::string Decrypt(const std::string& str); // what cannot be decrypted comes back as it is
};

} // namespace game::Util
