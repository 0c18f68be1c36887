#pragma once

#include <string>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/object/Component.h"
#include "engine/picture/Material.h"
#include "game/foundation/Names.h"

namespace game {

// Colours shared materials from a gradient, when a clip or a timeline calls it.
class MaterialColorSetter : public Component {
    COMPONENT(MaterialColorSetter, Component)
public:
    virtual void SetColor(float time);

private:
    Gradient gradient;
    std::string colorName;
    std::vector<Ref<Material>> materials;
};

} // namespace game
