/*
 * Takes the human player's character over for a short scene. StartInteract hands her to the AI and
 * sets _startNav, and SetUserActionInfo then steers her at each call until she stands at the spot.
 * There it starts Stroke, which plays the animation and ends in LetHerGo, where the AI is switched
 * off again and _state becomes Finished. OnDisabled takes the same way out if the scene is cut
 * short.
 */
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/characters/human/HumanPlayerBrain.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/frame/store/SdkManager.h"
#include "game/interactives/core/InteractiveComponent.h"

namespace game {

constexpr int kStrokedHim = 1014;     // an achievement
// About 0.45 units. Height counts too: at kArmsLength to the side, 0.3 squared leaves 0.11, so she
// must be within about 0.33 of the spot's height to arrive.
constexpr float kAtHisSideSqr = 0.2f; // squared distance
constexpr float kArmsLength = 0.3f;   // before the spot at least, so not on top of him
// At 50 frames a second this is 0.08 a frame, less than the 0.15 between 0.3 and 0.45 in which she
// may stop; a longer step could carry her over it and back again.
constexpr float kHurryToHimSpeed = 4;
constexpr float kBeforeStroking = 0.5f, kStrokingTime = 2; // s

// The robot as the human finds him: she goes to his side and strokes his head.
class ZephrinBodyInteract final : public InteractiveComponent {
    COMPONENT(ZephrinBodyInteract, InteractiveComponent)
public:
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return false; }
    bool CanInteract(InteractiveType type, Sender) override { return type == InteractiveType::Press; }
    Vector3 InteractPos(const Ref<Interact>&, Sender) override { return interactPos->Position(); }
    InteractiveObjState GetInteractiveObjState() override { return _state; }
    InteractiveType GetInteractiveType() override { return InteractiveType::Press; }
    bool PlayDefaultAnima() override { return true; }

    void StartInteract(InteractiveType, Sender sender) override {
        _playerController = sender.As<HumanPlayerController>();
        if (!_playerController) return;
        Brain().UseAI(true);
        _startNav = true;
        _state = InteractiveObjState::InAction;
        SdkManager::Instance().UnlockAchievement(kStrokedHim);
    }

    void SetUserActionInfo(const CharacterActionInfo&) override {
        if (!_startNav) return;
        HumanPlayerController& human = *_playerController;
        const Vector2 way(interactPos->Position() - human.Position());
        // With the spot at x 10, level ground and isFaceRight, 9.5 is still too far, 9.6 is where
        // she stops, and 9.8 is past, so she turns and walks back left.
        const bool isPast = (isFaceRight ? way.x : -way.x) < kArmsLength; // as from the other side
        _startNav = isPast || way.LengthSquared() > kAtHisSideSqr;
        human.Show(_startNav ? AnimaStateId::Walk : AnimaStateId::Idle);
        human.Face(isPast != isFaceRight);
        human.SetVelocityX(_startNav ? kHurryToHimSpeed : 0, _startNav);
        if (!_startNav) StartRoutine(Stroke());
    }

protected:
    void OnDisabled() override {
        if (_state == InteractiveObjState::InAction) LetHerGo();
    }

private:
    HumanPlayerBrain& Brain() const { return *_playerController->Get<HumanPlayerBrain>(); }

    Routine Stroke() {
        co_await Seconds(kBeforeStroking);
        // She may have gone during the wait.
        if (_playerController) _playerController->Show(AnimaStateId::Stroke);
        co_await Seconds(kStrokingTime);
        LetHerGo();
    }

    void LetHerGo() {
        if (_playerController) Brain().UseAI(false);
        _state = InteractiveObjState::Finished;
    }

    Ref<Transform> interactPos;
    bool isFaceRight = false;
    Ref<HumanPlayerController> _playerController;
    InteractiveObjState _state = InteractiveObjState::Null;
    bool _startNav = false;
};
COMPONENT_FIELDS(ZephrinBodyInteract) {
    FIELD(interactPos, "interactPos");
    FIELD(isFaceRight, "isFaceRight");
}

} // namespace game
