#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/base/Vector.h"

namespace engine {

class Camera;
class Renderer;
class SceneObject;
class SortingGroup;

// All renderers, back to front. The list is kept from frame to frame: mostly little changes places in it.
class DrawOrder {
public:
    static DrawOrder& Current();
    void Add(Renderer& renderer);
    void Remove(const Renderer& renderer);

    // Calls for each renderer that this camera shows.
    template <class Call>
    void Walk(const Camera& camera, const Call& call) {
        Sort(camera);
        for (size_t i = 0; i < m_Shown; ++i) {
            FetchAhead(i);
            call(*m_Entries[i].renderer);
        }
    }

private:
    // Smaller is drawn earlier: layer and order, then distance and age.
    struct Key {
        uint64_t rank = 0, depth = 0;
        friend auto operator<=>(const Key&, const Key&) = default;
    };
    struct Entry {
        Key key; // of the outermost group, if the renderer is in one
        Renderer* renderer;
        uint32_t inner = 0, innerCount = 0; // keys within the groups, in m_Inner
    };

    void DropRemoved();
    void Sort(const Camera& camera);
    void FetchAhead(size_t index) const;
    void FindGroups();
    bool Prepare(Entry& entry, const Camera& camera);
    void AddInner(Entry& entry);
    Key KeyOf(int layer, int order, Vector3 position, uint64_t age) const;
    bool IsBehind(const Entry& a, const Entry& b) const;

    std::vector<Entry> m_Entries; // those that are shown first
    size_t m_Shown = 0, m_Removed = 0;
    std::vector<Key> m_Inner;
    std::unordered_map<const SceneObject*, const SortingGroup*> m_GroupOf;
    Vector3 m_Viewer, m_Forward;
};

} // namespace engine
