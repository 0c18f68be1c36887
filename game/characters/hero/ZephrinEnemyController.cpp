#include "game/characters/hero/ZephrinEnemyController.h"

#include "engine/type/Fields.h"
#include "game/ai/ZephEnemyAIComponent.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/ZephEffectsController.h"
#include "game/characters/hero/ZephHorizontalMove.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

constexpr Locked kDeathLocks = Locked::Input | Locked::Collide | Locked::State | Locked::Ability |
                               Locked::Move | Locked::Animat | Locked::Gravity;

COMPONENT_FIELDS(ZephrinEnemyController) {}

void ZephrinEnemyController::ModuleAddInit() {
    ZephrinCharacterController::ModuleAddInit();
    _aiComponent = Get<ZephEnemyAIComponent>();
}

int ZephrinEnemyController::GetAiId() const { return _aiComponent->aiId; }

void ZephrinEnemyController::PutAt(Vector3 position) {
    if (m_ModelController->ModelEffects) m_ModelController->ModelEffects->PlayBubbleEffect(false);
    SetParent(nullptr);
    GetTransform().SetPosition(position); // the motor would bring it there only with the next physics step
    m_Motor2D->Teleport(position);
}

void ZephrinEnemyController::Revive(Vector3 position) {
    PutAt(position);
    if (m_ModelController->m_ikMgr) m_ModelController->m_ikMgr->ResetAllIks();
    _horizontalMove->LockMoveLeft(false);
    _horizontalMove->LockMoveRight(false);
    m_Motor2D->ResetHighFalling(); // or the way down from where it died would count as a fall
    m_Motor2D->ResetDynamicGroundInfo(position);
    Lock(kDeathLocks, false);
    Data->IsDies = false; // first: only then the death gives way
    BackToIdle();
}

void ZephrinEnemyController::Hide(Vector3 position) {
    PutAt(position);
    m_ModelController->Object().SetActive(false);
}

} // namespace game
