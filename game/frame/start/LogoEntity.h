#pragma once

#include <string>

#include "engine/object/Component.h"
#include "engine/picture/Material.h"
#include "game/foundation/Names.h"

namespace game {

// A logo, whose material shows it at 0 and hides it at 1.
class LogoEntity final : public Component {
    COMPONENT(LogoEntity, Component)
public:
    void SetValue(float v);
    float GetValue();

protected:
    void OnCreated() override { GetComp(); }

private:
    void GetComp();

    Ref<Material> SourceMaterial;
    std::string variable; // the name of the material's property
    Ref<Material> m_material;
};

} // namespace game
