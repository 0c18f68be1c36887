#pragma once

#include <string>
#include <string_view>

// JSON as XML and back, without loss. Both throw Error for a text that is none.
//     <Score kind="object"><item key="Name" kind="text" value="Ada"/><item key="Time" value="3.5"/></Score>
namespace engine::codec {

std::string JsonToXml(std::string_view json, const std::string& rootName);
std::string XmlToJson(std::string_view xml, const std::string& rootName);

} // namespace engine::codec
