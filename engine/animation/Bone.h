#pragma once

#include <string>

#include "engine/object/Component.h"

namespace engine {

// Marks its object as a bone: sprite meshes find it by this name.
class Bone : public Component {
    COMPONENT(Bone, Component)
public:
    const std::string& Name() const { return m_Name; }
    float Length() const { return m_Length; } // along x

private:
    std::string m_Name;
    float m_Length = 1;
};

} // namespace engine
