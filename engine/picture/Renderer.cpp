#include "engine/picture/Renderer.h"

#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Renderer) {
    FIELD(m_SortingLayer, "SortingLayer");
    FIELD(m_SortingOrder, "SortingOrder");
    FIELD(m_Material, "Material");
}

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

Material& Renderer::OwnMaterial() {
    if (!m_Own || m_Material != m_Own) {
        const Ref<Material> shared = m_Material ? m_Material : DefaultMaterial();
        m_Own = m_Material = Material::Copy(*shared);
    }
    return *m_Own;
}

Ref<Material> Renderer::DefaultMaterial() const {
    static Ref<Material> plain;
    if (!plain) plain = Material::Make("Sprite");
    return plain;
}

} // namespace engine
