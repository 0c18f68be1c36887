#include "engine/picture/Renderer.h"

#include <map>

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

Material& Renderer::WithShader(const char* name) {
    static std::map<std::string, Ref<Material>, std::less<>> made;
    Ref<Material>& kept = made[name];
    if (!kept) kept = Material::Make(name);
    return *kept;
}

Material& Renderer::Plain() { return WithShader("Sprite"); }
Material& Renderer::Lit() { return WithShader("SpriteLit"); }

} // namespace engine
