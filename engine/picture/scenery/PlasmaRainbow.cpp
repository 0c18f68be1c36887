/*
 * Each late frame, gives the renderer on the same object the plasma shader, unless its material
 * already has it, and passes on the alpha.
 */
#include "engine/picture/scenery/PlasmaRainbow.h"

#include "engine/picture/Renderer.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(PlasmaRainbow) { PROPERTY(Alpha); }

void PlasmaRainbow::OnLateFrame() {
    const Ref<Renderer> renderer = Get<Renderer>();
    if (!renderer) return;
    Material& material = renderer->OwnMaterial();
    // Checked every frame, so the effect returns if the shader or the renderer was exchanged.
    if (material.ShaderName() != "PlasmaRainbow") material.SetShader("PlasmaRainbow");
    material.SetFloat("_Alpha", m_Alpha);
}

} // namespace engine
