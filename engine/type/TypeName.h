#pragma once

#include <string>
#include <typeinfo>

namespace engine {

// The name as the code writes it, with dots and without the outermost namespace: "Util.AudioTool".
std::string TypeName(const std::type_info& type);
template <class T>
std::string TypeName() {
    return TypeName(typeid(T));
}
// Its last part: "AudioTool".
template <class T>
std::string ShortTypeName() {
    const std::string name = TypeName<T>();
    return name.substr(name.rfind('.') + 1);
}

} // namespace engine
