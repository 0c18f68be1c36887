/*
 * Takes one machine through a turn, two animator states, an injury, an explosion and broken glass,
 * and after each step checks which children of its model are active or what they show. All steps
 * share one player and one model, so each begins in the state that the step before has left: the
 * smoke of the injury has to be burning before the explosion can put fire in its place.
 */
#include <doctest/doctest.h>

#include "engine/animation/SpriteMeshInstance.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/vehicles/dize/DizeBodyParts.h"
#include "game/vehicles/mecha/MechaModelController.h"
#include "tests/journey/PlayerInMech.h"

using namespace game;
using namespace journey;

TEST_CASE("walker parts: arms, skin, feet and damage follow what the machine does") {
    Player player("walker_parts");
    MechaModelController& model = *Mech().m_ModelController.As<MechaModelController>();
    // The result of FindChild is dereferenced at once, so every path used here must name an
    // existing child.
    const auto part = [&](const char* path) -> SceneObject& {
        return model.GetTransform().FindChild(path)->Object();
    };

    CHECK((part("RightGun").IsActive() && part("LeftArm").IsActive() && !part("RightArm").IsActive()));
    Mech().m_Motor2D->LookToTheLeft();
    player.Wait(0.1f);
    CHECK((part("LeftGun").IsActive() && part("RightArm").IsActive() && !part("RightGun").IsActive()));

    model.m_Animats->SetAnimatorState(AnimaStateId::Push, true);
    CHECK(model.m_skin->SkinId() == Skin::SkinType::Side);
    model.m_Animats->SetAnimatorState(AnimaStateId::BeCatched, true); // only the robot shows it from the side
    CHECK(model.m_skin->SkinId() == Skin::SkinType::Default);

    CHECK(Distance(part("Reach/Left").GetTransform().Position(), {3.7f, 0}) < 0.03f);
    CHECK(part("Reach/Left").Get<BoneIk>()->Weight() == 0.5f);
    CHECK(part("Reach/Right").GetTransform().LocalPosition().Length() < 0.01f); // no ground near that foot

    Mech().isInjured = true;
    player.Wait(0.1f);
    CHECK(part("Smoke").IsActive());
    model.ShowExplodedEffects(true);
    player.Wait(0.1f);
    CHECK((part("Fire").IsActive() && !part("Smoke").IsActive()));

    // The mesh from before the break is kept, because the check knows the broken one only by its
    // being different.
    const Ref<SpriteMesh> whole = part("Meshes/Glass").Get<SpriteMeshInstance>()->GetSpriteMesh();
    model.BreakGlass();
    CHECK(part("Meshes/Glass").Get<SpriteMeshInstance>()->GetSpriteMesh() != whole);

    // A sound or an effect that is missing fails the test by its warning.
    model.Get<DizeAnimaSoundCtr>()->PlayFootWeakSound();
    model.Get<DizeAnimaSoundCtr>()->PlayFootFearSound();
    Mech().m_StateManager->SwitchState(StateType::Grounding);
    // The state must end by itself within 1.4 s, with no key pressed.
    player.Wait({"the landing is over", [] { return !MechIsIn(StateType::Grounding); }}, 1.4f);
}
