#include "engine/picture/drawing/DrawOrder.h"

#include <algorithm>
#include <bit>

#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/SortingGroup.h"

namespace engine {

DrawOrder& DrawOrder::Current() {
    static DrawOrder& order = *new DrawOrder;
    return order;
}

void DrawOrder::Add(Renderer& renderer) {
    renderer.m_Entry = uint32_t(m_Entries.size());
    m_Entries.push_back({{}, &renderer});
}

void DrawOrder::Remove(const Renderer& renderer) {
    auto found = m_Entries.begin() + std::min<size_t>(renderer.m_Entry, m_Entries.size());
    if (found == m_Entries.end() || found->renderer != &renderer)
        found = std::ranges::find(m_Entries, &renderer, &Entry::renderer);
    if (found == m_Entries.end()) return;
    found->renderer = nullptr; // taken out by the next Sort, or here while nothing is drawn
    if (++m_Removed <= m_Entries.size() / 2) return;
    DropRemoved();
    for (size_t i = 0; i < m_Entries.size(); ++i) m_Entries[i].renderer->m_Entry = uint32_t(i);
}

void DrawOrder::DropRemoved() {
    std::erase_if(m_Entries, [](const Entry& entry) { return !entry.renderer; });
    m_Removed = 0;
}

// Bits of a float as a number of the same order.
static uint32_t Ordered(float value) {
    const uint32_t bits = std::bit_cast<uint32_t>(value + 0.0f); // no negative zero
    return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}

DrawOrder::Key DrawOrder::KeyOf(int layer, int order, Vector3 position, uint64_t age) const {
    const Vector3 way = position - m_Viewer;
    const float distance = way.x * m_Forward.x + way.y * m_Forward.y + way.z * m_Forward.z;
    return {uint64_t(SortingLayers::Place(layer)) << 32 | (uint32_t(order) ^ 0x80000000),
            uint64_t(~Ordered(distance)) << 32 | uint32_t(age)};
}

void DrawOrder::FindGroups() {
    m_GroupOf.clear();
    for (const SortingGroup* group : Listed<SortingGroup>::All())
        if (group->IsActive()) m_GroupOf.emplace(&group->Object(), group);
}

// The groups above give the first key and the inner ones; the renderer's own comes last.
void DrawOrder::AddInner(Entry& entry) {
    entry.innerCount = 0;
    const size_t first = m_Inner.size();
    for (const SceneObject* object = &entry.renderer->Object(); object; object = object->Parent()) {
        const auto found = m_GroupOf.find(object);
        if (found == m_GroupOf.end()) continue;
        const SortingGroup& group = *found->second;
        m_Inner.push_back(entry.key);
        entry.key =
            KeyOf(group.SortingLayer(), group.SortingOrder(), object->GetTransform().Position(), group.Id());
    }
    std::reverse(m_Inner.begin() + first, m_Inner.end());
    entry.inner = uint32_t(first);
    entry.innerCount = uint32_t(m_Inner.size() - first);
}

static bool IsSeen(const Renderer& renderer, const Camera& camera) {
    const SceneObject& object = renderer.Object();
    if (object.GetTransform().GetPlacement()) return false; // below a canvas: engine/ui shows it
    return renderer.IsActive() && camera.GetLayers().Has(object.Layer());
}

// False when the camera does not show it; it then goes to the end.
bool DrawOrder::Prepare(Entry& entry, const Camera& camera) {
    const Renderer& renderer = *entry.renderer;
    entry.key = {~0ull, ~0ull};
    entry.innerCount = 0;
    if (!IsSeen(renderer, camera)) return false;
    entry.key = KeyOf(renderer.SortingLayer(), renderer.SortingOrder(),
                      renderer.Object().GetTransform().Position(), renderer.Id());
    if (!m_GroupOf.empty()) AddInner(entry);
    return true;
}

bool DrawOrder::IsBehind(const Entry& a, const Entry& b) const {
    if (a.key != b.key) return a.key < b.key;
    const Key *first = m_Inner.data() + a.inner, *second = m_Inner.data() + b.inner;
    return std::lexicographical_compare(first, first + a.innerCount, second, second + b.innerCount);
}

void DrawOrder::Sort(const Camera& camera) {
    m_Viewer = camera.GetTransform().Position();
    m_Forward = camera.GetTransform().Forward();
    m_Inner.clear();
    FindGroups();
    DropRemoved();
    m_Shown = 0;
    for (size_t i = 0; i < m_Entries.size(); ++i) {
        FetchAhead(i);
        m_Entries[i].renderer->m_Entry = uint32_t(i);
        m_Shown += Prepare(m_Entries[i], camera);
    }
    const auto isBehind = [this](const Entry& a, const Entry& b) { return IsBehind(a, b); };
    if (!std::ranges::is_sorted(m_Entries, isBehind)) std::ranges::sort(m_Entries, isBehind);
}

// Renderers, their objects and transforms lie all over the memory. Each is asked for early, once what leads
// to it is there: with small caches, a large crowd takes a third of the time.
void DrawOrder::FetchAhead(size_t index) const {
    constexpr size_t kAhead = 6, kLines = 5;
    const auto next = [&](size_t steps) {
        return m_Entries[std::min(index + steps * kAhead, m_Entries.size() - 1)].renderer;
    };
    const auto fetch = [](const void* thing) {
        for (size_t line = 0; line < kLines; ++line)
            __builtin_prefetch(static_cast<const char*>(thing) + 64 * line);
    };
    fetch(next(3));
    if (const Renderer* renderer = next(2)) fetch(&renderer->Object());
    if (const Renderer* renderer = next(1)) fetch(&renderer->GetTransform());
}

} // namespace engine
