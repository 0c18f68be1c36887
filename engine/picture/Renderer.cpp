/*
 * Keeps each renderer in the DrawOrder from construction to destruction and supplies its
 * materials. Shared materials are made at first use, one for each shader name, and kept in
 * statics; OwnMaterial gives a renderer a copy to change alone.
 */
#include "engine/picture/Renderer.h"

#include <map>

#include "engine/object/Transform.h"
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

// All four corners count, because two are not enough for a turned object: at 45 degrees a square's
// lower left and upper right corners stand straight above each other.
Bounds Renderer::InWorld(const Rect& area) const {
    Bounds bounds{GetTransform().ToWorld(area.min), {}};
    const Vector2 max = area.Max();
    for (const Vector2 corner : {Vector2(max.x, area.min.y), max, Vector2(area.min.x, max.y)})
        bounds.Include(GetTransform().ToWorld(corner));
    return bounds;
}

Material& Renderer::OwnMaterial() {
    // A material set since the last copy leads to a new copy, made from that one.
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
    // Kept here to save the lookup by name on each call.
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
