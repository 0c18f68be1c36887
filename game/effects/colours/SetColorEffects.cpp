/*
 * Gives one colour or one sorting layer to all that is drawn below an object. SetColor and
 * SetLayer both begin with Init, which collects renderers, parts and particles and searches again
 * only when no renderer is left. SetGradualColor adds a timed blend, which passes its colour to
 * SetColor at each step.
 */
#include "game/effects/colours/SetColorEffects.h"

#include "engine/picture/MeshRenderer.h"
#include "engine/picture/SortingGroup.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/effects/colours/SetSpriteOrMesh.h"
#include "game/foundation/time/TimedMoves.h"

ENUM_NAMES(game::SetColorEffects::ImagType, 0, 1);

namespace game {

constexpr double kRepeatColourAfter = 1; // s

COMPONENT_FIELDS(SetColorEffects) {
    FIELD(m_ImagType, "m_ImagType");
    FIELD(m_Color, "m_Color");
    FIELD(m_SortingLayerID, "m_SortingLayerID");
    FIELD(m_SortingOrder, "m_SortingOrder");
    FIELD(m_SetSortingOrder, "m_SetSortingOrder");
    CALL(SetColor);
    CALL(SetLayer);
}
COMPONENT_FIELDS(SetGradualColor) {
    FIELD(m_StrColor, "m_StrColor");
    FIELD(m_EndColor, "m_EndColor");
    FIELD(m_curColor, "m_curColor");
    FIELD(timer, "timer");
    CALL(SetEndColor);
    CALL(SetStrColor);
}

// Counts as a first setting: for a second from here, SetColor skips a colour equal to the one in
// m_Color.
void SetColorEffects::OnCreated() { m_SetAt = Clock::GameTime(); }

void SetColorEffects::Init() {
    // Empty references go first. While a single renderer remains there is no new search, so those
    // added later are not found.
    std::erase(m_Renderers, nullptr);
    if (!m_Renderers.empty()) return;
    const auto take = [this](const auto& found) { m_Renderers.assign(found.begin(), found.end()); };
    if (m_ImagType == ImagType::MeshRenderer)
        take(GetAllBelow<MeshRenderer>(true));
    else
        take(GetAllBelow<SpriteRenderer>(true));
    Group = Get<SortingGroup>();
    ssm = GetAllBelow<SetSpriteOrMesh>();
    m_Particles = GetAllBelow<ParticleSystem>();
}

void SetColorEffects::SetColor(Colour color) {
    Init();
    if (color == m_Color && Clock::GameTime() - m_SetAt < kRepeatColourAfter) return;
    m_SetAt = Clock::GameTime();
    m_Color = color;
    for (const Ref<Renderer>& renderer : m_Renderers) TintRenderer(*renderer, color);
    // Init does not clear empty references from this list, so each one is checked.
    for (const Ref<ParticleSystem>& particles : m_Particles)
        if (particles) particles->SetStartColour(color);
}

void SetColorEffects::SetLayer() {
    Init();
    const auto sort = [this](const auto& sorted) {
        sorted->SetSortingLayer(m_SortingLayerID);
        if (m_SetSortingOrder) sorted->SetSortingOrder(m_SortingOrder);
    };
    if (Group && m_ImagType == ImagType::SpriteRenderer)
        sort(Group);
    else
        std::ranges::for_each(m_Renderers, sort);
    // Has to come after the renderers are written: the parts read the new values back, or their
    // own SetLayer would later restore the old ones.
    for (const Ref<SetSpriteOrMesh>& part : ssm)
        if (part) part->ReUpdata();
}

void SetGradualColor::BlendTo(Colour SetGradualColor::*goal) {
    isInGradual = true;
    // Two blends at once would both write m_curColor.
    CD.Cancel();
    CD = Util::ExtendTool::DoLerp(*this, timer, [=, this](float t) {
        // Blends from the colour reached so far, not from the first one: from 0 to 1, t = 0.25
        // gives 0.25 and then t = 0.5 gives 0.625. The goal is read at each step, so a change to
        // its field is followed.
        m_curColor = t < 1 ? Lerp(m_curColor, this->*goal, t) : this->*goal;
        SetColor(m_curColor);
    });
}

} // namespace game
