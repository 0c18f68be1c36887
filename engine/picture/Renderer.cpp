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
    if (!m_Own || m_Material != m_Own) m_Own = m_Material = Material::Copy(*Shown());
    return *m_Own;
}

static Material& Made(Ref<Material>& kept, const char* shader) {
    if (!kept) kept = Material::Make(shader);
    return *kept;
}

Material& Renderer::Plain() {
    static Ref<Material> plain;
    return Made(plain, "Sprite");
}

Material& Renderer::Lit() {
    static Ref<Material> lit;
    return Made(lit, "SpriteLit");
}

} // namespace engine
