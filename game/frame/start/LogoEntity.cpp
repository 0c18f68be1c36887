/*
 * Fades a logo through one property of its material.
 */
#include "game/frame/start/LogoEntity.h"

#include "engine/picture/Renderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(LogoEntity) {
    FIELD(SourceMaterial, "SourceMaterial");
    FIELD(variable, "variable");
}

void LogoEntity::GetComp() {
    if (m_material) return;
    // The changes go to a copy, so that other users of SourceMaterial keep their look.
    m_material = Material::Copy(*SourceMaterial);
    Get<Renderer>()->SetMaterial(m_material);
    m_material->SetFloat(variable, 1);
}

void LogoEntity::SetValue(float v) {
    // Makes the copy if a caller comes before OnCreated.
    GetComp();
    m_material->SetFloat(variable, v);
}

float LogoEntity::GetValue() {
    GetComp();
    return m_material->GetFloat(variable);
}

} // namespace game
