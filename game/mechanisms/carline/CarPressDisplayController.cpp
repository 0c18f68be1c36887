/*
 * Writes two numbers as text: the fixed target weightCount, and a count read from the door switch
 * at the start and at activation messages, not in between.
 */
#include "engine/message/Messages.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/vehicles/car/devices/CarPressDoorSwitch.h"

namespace game {

// Shows how many weights a door asks for, and while it is on, how many the car has.
class CarPressDisplayController final : public Component {
    COMPONENT(CarPressDisplayController, Component)
public:
    static void SetTextMeshColorAlpha(TextMesh& text, float alpha) { SetAlpha(text, alpha); }
    static void SetSpriteColorAlpha(SpriteRenderer& sprite, float alpha) { SetAlpha(sprite, alpha); }

protected:
    void OnCreated() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&CarPressDisplayController::OnEventActivate>(*this));
    }
    void OnStart() override { Show(carPressDoorSwitch->GetPressLength()); }

private:
    void OnEventActivate(bool isActive) {
        debug::log("OnEventActivate", isActive);
        // The old state counts too: switching off after on shows 0, while an off that follows an
        // off changes nothing. So the count from OnStart stays until the first on, and each
        // further on reads the switch again.
        if (std::exchange(_isOn, isActive) || isActive)
            Show(isActive ? carPressDoorSwitch->GetPressLength() : 0);
    }
    void Show(int weights) const {
        targetText->SetText(std::to_string(weightCount));
        curText->SetText(std::to_string(weights));
    }
    // The colour is read, changed and set as a whole, so red, green and blue stay as they were. It
    // fits whatever has GetColour and SetColour.
    static void SetAlpha(auto& shown, float alpha) {
        Colour colour = shown.GetColour();
        colour.a = alpha;
        shown.SetColour(colour);
    }

    Ref<CarPressDoorSwitch> carPressDoorSwitch;
    Ref<TextMesh> targetText, curText;
    int weightCount = 1;
    bool _isOn = false;
};

COMPONENT_FIELDS(CarPressDisplayController) {
    FIELD(carPressDoorSwitch, "carPressDoorSwitch");
    FIELD(targetText, "targetText");
    FIELD(curText, "curText");
    FIELD(weightCount, "weightCount");
}

} // namespace game
