#include "engine/picture/Renderer.h"

#include <map>

#include "engine/picture/drawing/DrawOrder.h"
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

// Asked for by each sprite in each frame
Material& Renderer::Plain() {
    static Ref<Material> plain;
    if (!plain) plain = WithShader("Sprite");
    return *plain;
}
Material& Renderer::Lit() {
    static Ref<Material> lit;
    if (!lit) lit = WithShader("SpriteLit");
    return *lit;
}

} // namespace engine
