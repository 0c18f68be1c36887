#pragma once

#include "engine/base/Colour.h"
#include "game/skills/aiming/Selects.h"

namespace engine {
class SpriteHighlight;
}

namespace game {

// What is seen of an arm's aiming and acting. Its Selects calls it at each step of a use; this one shows
// nothing.
class SkillEff : public Component {
    COMPONENT(SkillEff, Component)
public:
    virtual void Init(Selects& selects) { _selects = selects; }
    virtual void start(Selects&) {}
    virtual void SetPos(Selects&) {} // in each step of the aiming
    virtual void stop() {}
    virtual void Execute() {}
    virtual void over() {} // also comes without a start
    virtual void Turn() {}
    virtual void SwitchesHighlighted(const Ref<Transform>& t); // empty: off

protected:
    using SelectsStatr = Selects::SelectsStatr;

    void HighlightTarget();
    Colour StatusColour() const;
    Ref<CharacterController> Target() const;                                 // may be empty
    Timer::ProcHandle InRealTime(float seconds, std::function<void()> call); // stands still in a pause
    static void Show(const Ref<Component>& part, bool show);
    static void Place(const Ref<Component>& part, Vector3 place);

    Ref<Selects> _selects;

private:
    Ref<SpriteHighlight> _highlightEffect2D;
    Colour NotRisk, NotObj, Obstruct, Succeed;
};

} // namespace game
