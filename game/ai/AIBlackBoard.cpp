/*
 * Derives from the list of places whether the player is hidden, and where. Clear resets only the
 * derived values, so Remember can restore them from the list.
 */
#include "game/ai/AIBlackBoard.h"

#include "game/interactives/areas/HideZone.h"

namespace game {

void AIBlackBoard::Enter(Component& place) {
    m_Places.push_back(place);
    Remember();
}

void AIBlackBoard::Leave(const Component& place) {
    std::erase(m_Places, &place);
    Remember();
}

void AIBlackBoard::Clear() {
    IsPlayerHidden = false;
    PlayerHideZone = nullptr;
}

void AIBlackBoard::Remember() {
    std::erase(m_Places, nullptr);
    IsPlayerHidden = !m_Places.empty();
    PlayerHideZone = nullptr;
    // Of several zones the last entered counts.
    for (const Ref<Component>& place : m_Places)
        if (const Ref<HideZone> zone = place.As<HideZone>()) PlayerHideZone = zone;
}

} // namespace game
