/*
 * Covers what a car picks up on its way: hung weights, filth and dust. Each weight is an object of
 * its own that outlives scene changes, raises the car's press level and changes which press parts
 * show. Filth fades the overlays in or out while there is horizontal input. The dust effect works
 * apart from both abilities, from the ground below it and the velocity of the body.
 */
#include "game/vehicles/car/CarAbilities.h"

#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"
#include "game/effects/decorations/ListParticleEffects.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/SaveTransformInfo.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kDustRay = 0.2f;

// Weights

COMPONENT_FIELDS(CarHangWeightContainer) {}

COMPONENT_FIELDS(CarLoadingAbility) {
    FIELD(PressLingh, "PressLingh");
    FIELD(PressLingh2, "PressLingh2");
}

void CarLoadingAbility::AddHangWeight() {
    SceneObject& made = Instantiate(*Resources::Load<Template>("Templates/CarHangContainer"));
    KeepAcrossScenes(made); // it lasts as long as the car
    const Ref<CarHangWeightContainer> container = made.Get<CarHangWeightContainer>();
    // Stored before Num() is read, so the first weight shows index 1; index 0 is for the car
    // without weights.
    m_hang.push_back(container);
    InitPressLingh(Num());
    PressLv& level = Character().pressLv;
    // Levels add up as whole numbers: a car at 1 that takes a container of 2 ends at 3.
    level = PressLv(int(level) + int(container->pressLv));
    debug::log("添加重物", container->pressLv, "加载后", level);
}

// A count at or below the present one changes nothing.
void CarLoadingAbility::SetHangWeight(int n) {
    while (Num() < n) AddHangWeight();
}

void CarLoadingAbility::InitPressLingh(int num) const {
    // A number past the end of a row hides that whole row.
    for (const auto* row : {&PressLingh, &PressLingh2})
        for (int i = 0; i < int(row->size()); ++i) (*row)[i]->Object().SetActive(i == num);
}

// Being kept across scenes, the containers would stay behind if the car did not destroy them
// itself.
void CarLoadingAbility::OnDestroyed() {
    for (const Ref<CarHangWeightContainer>& container : m_hang)
        if (container) Destroy(container->Object());
}

// Filth

COMPONENT_FIELDS(CarFilthAbility) {
    FIELD(m_Filth, "m_Filth");
    FIELD(AddSpeed, "AddSpeed");
    FIELD(WipeSpeed, "WipeSpeed");
}

void CarFilthAbility::Process(float dt) {
    // The limit is tested before the step, so the last step can pass it: 0.99 with a speed of 1
    // and a dt of 0.02 gives 1.01, and then filling stops.
    if (Actions().AxisMove.x == 0 || (isFilthArea ? CurPotency >= 1 : CurPotency <= 0)) return;
    for (const Ref<SpriteRenderer>& overlay : m_Filth) {
        Colour colour = overlay->GetColour();
        // Each overlay steps from its own alpha, and the last one's value stays in CurPotency as
        // the measure for all of them.
        CurPotency = colour.a += (isFilthArea ? AddSpeed : -WipeSpeed) * dt;
        overlay->SetColour(colour);
    }
}

// Dust

namespace {

// Kicks up sand on the side that the car comes from. It sits just above the ground.
class CarDustEffect final : public Component {
    COMPONENT(CarDustEffect, Component)
protected:
    // Matches isPlay, which starts false, so the first sand found counts as a change.
    void OnStart() override { Effects->stop(); }
    void OnFrame() override {
        const CastHit ground = Physics::RayCast(Vector2(GetTransform().Position()), Vector2::Down, kDustRay,
                                                LayerMgr::GroundMask());
        const bool isOnSand = ground && ground.collider->Object().Tag() == "Sand";
        // The effect is started or stopped only when the answer changes, not again in each frame.
        if (std::exchange(isPlay, isOnSand) != isOnSand) isOnSand ? Effects->plays() : Effects->stop();

        const float speed = rig->Velocity().x;
        // At rest the exchange is not reached, so the effect keeps its side. Otherwise its place
        // is restored only when the direction turns.
        if (speed == 0 || std::exchange(issetpos, speed > 0) == (speed > 0)) return;
        (issetpos ? LInfo : RInfo).Restore(*efftf);
    }

private:
    Ref<RigidBody> rig;
    Ref<ListParticleEffects> Effects;
    Ref<Transform> efftf;
    Util::SaveTransformInfo LInfo, RInfo; // its places while the car drives right, and left
    bool isPlay = false, issetpos = false;
};

COMPONENT_FIELDS(CarDustEffect) {
    FIELD(rig, "rig");
    FIELD(Effects, "Effects");
    FIELD(efftf, "efftf");
    FIELD(LInfo, "LInfo");
    FIELD(RInfo, "RInfo");
}

} // namespace
} // namespace game
