/*
 * Places the character of its own object at initPos and can show or hide him together with mode;
 * it does nothing while one of the references it needs is empty.
 */
#include "game/levels/checkpoints/CharacterInitPosComp.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(CharacterInitPosComp) {
    FIELD(initPos, "initPos");
    FIELD(mode, "mode");
    CALL(ResetState);
    CALL(SetModeShow);
    CALL(ShowMode);
}

void CharacterInitPosComp::SetInitPos() {
    if (!_character || !_character->m_Motor2D || !initPos) return;
    _character->GetTransform().SetPosition(initPos->Position());
    // This step may shift him, so Teleport() then sets the same place once more.
    _character->m_Motor2D->UpdateBehaviour(Clock::kStepTime);
    _character->m_Motor2D->Teleport(initPos->Position());
}

void CharacterInitPosComp::SetModeShow(bool show) {
    if (!_character || !mode) return;
    _character->Object().SetActive(show);
    mode->Object().SetActive(show);
}

} // namespace game
