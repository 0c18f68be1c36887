#include "engine/picture/Renderer.h"

#include "engine/picture/DrawOrder.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Renderer) {
    FIELD(m_SortingLayer, "SortingLayer");
    FIELD(m_SortingOrder, "SortingOrder");
    FIELD(m_Material, "Material");
}

Renderer::Renderer() { DrawOrder::Current().Add(*this); }
Renderer::~Renderer() { DrawOrder::Current().Remove(*this); }

Material& Renderer::OwnMaterial() {
    if (!m_Own || m_Material != m_Own) {
        const Ref<Material> shared = m_Material ? m_Material : DefaultMaterial();
        m_Own = m_Material = Material::Copy(*shared);
    }
    return *m_Own;
}

const Material* Renderer::Shown() const { return (m_Material ? m_Material : DefaultMaterial()).Get(); }

static Ref<Material> Made(Ref<Material>& kept, const char* shader) {
    if (!kept) kept = Material::Make(shader); // a run's end may take it
    return kept;
}

Ref<Material> Renderer::Plain() {
    static Ref<Material> plain;
    return Made(plain, "Sprite");
}

Ref<Material> Renderer::Lit() {
    static Ref<Material> lit;
    return Made(lit, "SpriteLit");
}

} // namespace engine
