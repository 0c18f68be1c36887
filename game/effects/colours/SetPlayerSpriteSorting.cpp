/*
 * Changes the sorting of the player's sprite group while he is in a trigger area. Entering
 * switches the group on with the area's layer and order; leaving switches it off with the sorting
 * first seen, and then lets an area that still holds him apply its own. Both go through GroupOf,
 * which turns away other colliders and notes that first sorting before this area changes it.
 */
#include <optional>

#include "engine/physics/Collider.h"
#include "engine/picture/SortingGroup.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/PlayerModelController.h"
#include "game/foundation/debugging/debug.h"

namespace game {

// An area in which the player is drawn in another sorting layer: behind a wall, say.
class SetPlayerSpriteSorting final : public Component {
    COMPONENT(SetPlayerSpriteSorting, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        debug::log("改变主角层级");
        const Ref<SortingGroup> group = GroupOf(other);
        if (!group) return;
        m_IsInside = true;
        Sort(*group, true, {m_SortingLayerID, m_SortingOrder});
    }
    void OnTriggerExit(Collider& other) override {
        const Ref<SortingGroup> group = GroupOf(other);
        if (!group) return;
        // Cleared before the search below, which would otherwise find this area too and apply its
        // sorting again. It is also cleared when the layer is kept, so that this area makes no
        // claim when he leaves another.
        m_IsInside = false;
        if (keepLayerOnExit) return;
        debug::log("还原主角层级");
        // GroupOf has filled m_Base whenever it returns a group.
        Sort(*group, false, *m_Base);
        // Where two areas overlap, he enters the second before he leaves the first, and the line
        // above has just undone the second's sorting. If several hold him, the last one found
        // wins.
        for (const auto& next : SceneObject::FindAll<SetPlayerSpriteSorting>()) // he may be in it already
            if (next->m_IsInside) Sort(*group, true, {next->m_SortingLayerID, next->m_SortingOrder});
    }
    // An area that is switched off must not count as holding him when he leaves another.
    void OnDisabled() override { m_IsInside = false; }

private:
    struct Sorting {
        int layer, order;
    };

    static void Sort(SortingGroup& group, bool isOn, Sorting sorting) {
        group.SetEnabled(isOn);
        group.SetSortingLayer(sorting.layer);
        group.SetSortingOrder(sorting.order);
    }
    Ref<SortingGroup> GroupOf(const Collider& other); // empty unless it is the player's

    SortingLayerNumber m_SortingLayerID;
    int m_SortingOrder = 0;
    bool keepLayerOnExit = false;
    bool m_IsInside = false;
    std::optional<Sorting> m_Base; // as he was first seen
};

COMPONENT_FIELDS(SetPlayerSpriteSorting) {
    FIELD(m_SortingLayerID, "m_SortingLayerID");
    FIELD(m_SortingOrder, "m_SortingOrder");
    FIELD(keepLayerOnExit, "keepLayerOnExit");
}

Ref<SortingGroup> SetPlayerSpriteSorting::GroupOf(const Collider& other) {
    const Ref<CharacterController> player = Player();
    if (!player || other.Object().Tag() != "Player") return {};
    const Ref<PlayerModelController> model = player->m_ModelController.As<PlayerModelController>();
    if (!model || !model->setSprite) return {};
    // Taken only once, since on later calls the group may already have this area's own sorting.
    if (!m_Base) m_Base = Sorting{model->setSprite->SortingLayer(), model->setSprite->SortingOrder()};
    return model->setSprite;
}

} // namespace game
