/*
 * Enters a destructible in the LevelManager's registry by id, at creation if AutoRegist is set.
 * Ids of 0 or less are neither entered nor removed.
 */
#include "game/interactives/items/DestructableObj.h"

#include "engine/type/Fields.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

COMPONENT_FIELDS(DestructableObj) {
    FIELD(Id, "Id");
    FIELD(AutoRegist, "AutoRegist");
    CALL(Break);
}

void DestructableObj::OnCreated() {
    if (AutoRegist) Regist();
}

void DestructableObj::Regist() {
    if (Id > 0) LevelManager::Instance().RegistDestrutableObj(*this);
}

void DestructableObj::Unregist() {
    // Checked first because the manager may already be gone when this object is destroyed.
    if (Id > 0 && LevelManager::Exists()) LevelManager::Instance().UnregistDestructableObj(Id);
}

} // namespace game
