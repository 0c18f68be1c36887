// What puts a scan light out until it is reset.
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/interactives/movables/HugeBoxController.h"
#include "game/interactives/security/ScanLight.h"

namespace game {

// Lets the light of its object be destroyed by its id.
class ScanLightDestruct final : public DestructableObj {
    COMPONENT(ScanLightDestruct, DestructableObj)
public:
    using DestructableObj::Destruct;
    void Destruct() override {
        if (const Ref<ScanLight> scanLight = Get<ScanLight>()) scanLight->Destruct();
    }

protected:
    void OnCreated() override {
        AutoRegist = true;
        DestructableObj::OnCreated();
    }
};
COMPONENT_FIELDS(ScanLightDestruct) {}

// A trigger for a huge box to be thrown into.
class ScanLightHitDestruct final : public Component {
    COMPONENT(ScanLightHitDestruct, Component)
protected:
    void OnTriggerEnter(Collider& other) override {
        if (scanLight && other.Get<HugeBoxController>()) scanLight->Destruct();
    }

private:
    Ref<ScanLight> scanLight;
};
COMPONENT_FIELDS(ScanLightHitDestruct) { FIELD(scanLight, "scanLight"); }

} // namespace game
