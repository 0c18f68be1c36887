/*
 * Puts the hero template into a bare test world and drives him by key events. The constructor sets
 * the gravity and steps until resources and input report ready. A test then lays its ground and
 * calls Start, or StandOnFloor for both, before it uses a helper that reads hero or motor, because
 * Start is what fills them.
 */
#pragma once

#include "../motor/Terrain.h"
#include "engine/input/Feed.h"
#include "engine/loop/TestWorld.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/resources/ResourceManager.h"

namespace game {

// The whole robot with the player's keys, on whatever ground the test lays; there is no level around him.
struct HeroOnFoot : TestWorld {
    explicit HeroOnFoot(float gravity = 0.5f) {
        Util::GlobalData().SetGravityPercent(gravity);
        ResourceManager::Instance().Init();
        InputModule::InputMgr::Instance().Init([] {});
        RunUntil([] { return ResourceManager::Instance().Update(), InputModule::InputMgr::Instance().init; });
    }
    void Start(Vector2 place) {
        hero = Instantiate(*Resources::Load<Template>("Character/Zephrin2D_v3"), place)
                   .Get<ZephrinCharacterController>();
        hero->Init();
        motor = hero->m_Motor2D;
    }
    void StandOnFloor() {
        terrain::Ground({{-100, 0}, {100, 0}});
        Start({0, 0});
        Step(10);
    }
    void Press(Key key, bool down = true) { input::Feed(KeyInput{key, down}); }
    void Tap(Key key) {
        Press(key);
        Step();
        Press(key, false);
    }
    void Drop(float height) { // until the step after the one in which he lands
        motor->Teleport(Place() + Vector2(0, height));
        // The wait below ends as soon as the motor reports ground, so the grounded state from
        // before the teleport has to go first.
        motor->ResetGroundedState();
        motor->SetMaxAirHeght(Place().y);
        RunUntil([&] { return motor->IsGrounding(); });
        Step();
    }
    float FlyAndLand() { // gives the peak
        float peak = Place().y;
        // The peak is taken before the ground is asked for, so the landing frame counts too. Call
        // this once he is off the ground, or the wait may end at once.
        RunUntil([&] { return peak = std::max(peak, Place().y), motor->IsGrounding(); });
        return peak;
    }
    Vector2 Place() const { return Vector2(motor->Position()); }
    bool IsIn(StateType state) const { return hero->m_StateManager->IsIn(state); }
    AnimaStateId Shows() const { return hero->m_Animators()->CurStateId(); }

    Ref<ZephrinCharacterController> hero;
    Ref<CharacterMotor2D> motor;
};

} // namespace game
