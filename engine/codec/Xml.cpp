#include "engine/codec/Xml.h"

#include <nlohmann/json.hpp>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Error.h"

namespace engine::codec {

namespace {

using Json = nlohmann::ordered_json;
constexpr int kDeepestXml = 100;

Json ParseJson(std::string_view text) {
    Json value = Json::parse(text, nullptr, false);
    if (value.is_discarded()) throw Error("\"" + std::string(text.substr(0, 40)) + "\" is no value");
    return value;
}

const char* Whole(const std::string& text) {
    if (text.find('\0') != text.npos) throw Error("XML cannot hold a text with the character 0");
    return text.c_str();
}

void WriteXml(const Json& value, pugi::xml_node node) {
    if (value.is_string()) {
        node.append_attribute("kind") = "text";
        // In an attribute line breaks are escaped, so that they survive whoever joins the lines of a file.
        node.append_attribute("value") = Whole(value.get_ref<const std::string&>());
    } else if (value.is_structured()) {
        node.append_attribute("kind") = value.is_array() ? "list" : "object";
        for (const auto& member : value.items()) {
            pugi::xml_node item = node.append_child("item");
            if (value.is_object()) item.append_attribute("key") = Whole(member.key());
            WriteXml(member.value(), item);
        }
    } else {
        node.append_attribute("value") = value.dump().c_str();
    }
}

Json ReadXml(pugi::xml_node node, int depth) {
    if (depth > kDeepestXml) throw Error("the XML is nested too deeply");
    const std::string_view kind = node.attribute("kind").value(), text = node.attribute("value").value();
    if (kind == "text") return text;
    if (kind != "list" && kind != "object") {
        if (text.find_first_of("[{") != text.npos) throw Error("a plain value is wanted");
        return ParseJson(text);
    }
    Json all = kind == "list" ? Json::array() : Json::object();
    for (const pugi::xml_node item : node.children("item"))
        (kind == "list" ? all.emplace_back() : all[item.attribute("key").value()]) = ReadXml(item, depth + 1);
    return all;
}

} // namespace

std::string JsonToXml(std::string_view json, const std::string& rootName) {
    pugi::xml_document document;
    WriteXml(ParseJson(json), document.append_child(rootName.c_str()));
    std::ostringstream text;
    document.save(text, "  ");
    return text.str();
}

std::string XmlToJson(std::string_view xml, const std::string& rootName) {
    pugi::xml_document document;
    const pugi::xml_parse_result result =
        document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw Error(std::string("the text is no XML: ") + result.description());
    if (document.document_element().name() != rootName) throw Error("the XML holds no " + rootName);
    return ReadXml(document.document_element(), 0).dump(-1, ' ', false, Json::error_handler_t::replace);
}

} // namespace engine::codec
