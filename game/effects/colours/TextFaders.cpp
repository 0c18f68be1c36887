/*
 * Fades the opacity of a text, started by a component's call or by a script action. Both own a
 * TextFade: Start fixes the text, the speed and the time left, and GoOn adds one step a frame
 * until that time is used up. The component ignores the result of GoOn, while the actions finish
 * when it returns false.
 */
#include "engine/picture/text/TextMesh.h"
#include "engine/run/Clock.h"
#include "engine/script/ScriptAction.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"

namespace game {

// Brings the opacity of a text to a value, at an even pace. The last frame may go past it.
class TextFade {
public:
    void Start(Ref<TextMesh> text, float alpha, float duration) {
        _text = std::move(text);
        // Without a text there is no time left either, so GoOn returns false at once.
        m_TimeLeft = _text ? duration : 0;
        // From 0.2 to 1 in 2 s the speed is 0.4 a second, and a frame of 0.1 s adds 0.04. A
        // duration of zero or less is never divided by; the opacity is set at once.
        if (m_TimeLeft > 0)
            _changeSpeed = (alpha - _text->GetColour().a) / duration;
        else if (_text)
            _text->SetColour(_text->GetColour().WithAlpha(alpha));
    }
    bool GoOn() { // false when it is over
        // Tested before the step, so the frame that uses up the time still returns true and an
        // action finishes on the next one.
        if (!_text || m_TimeLeft <= 0) return false;
        const Colour colour = _text->GetColour();
        // Adds to what the text shows now, so a change made elsewhere during the fade also shifts
        // where it ends.
        _text->SetColour(colour.WithAlpha(colour.a + _changeSpeed * Clock::FrameTime()));
        m_TimeLeft -= Clock::FrameTime();
        return true;
    }

private:
    Ref<TextMesh> _text;
    float _changeSpeed = 0, m_TimeLeft = 0;
};

static Ref<TextMesh> TextOn(const Ref<SceneObject>& object) {
    return object ? object->Get<TextMesh>() : nullptr;
}

class SetGlyphAlpha final : public Component {
    COMPONENT(SetGlyphAlpha, Component)
public:
    // Called during a fade, it begins again from the opacity reached and takes the whole duration.
    void SetAlpha() { m_Fade.Start(TextOn(target), alpha, duration); }

protected:
    void OnFrame() override { m_Fade.GoOn(); }

private:
    Ref<SceneObject> target;
    float alpha = 1, duration = 1;
    TextFade m_Fade;
};

class SetTextMeshAlphaAct : public ScriptAction {
    SCRIPT_ACTION(SetTextMeshAlphaAct, ScriptAction)
public:
    void OnEnter() override {
        m_Fade.Start(TextOn(target), alpha, duration);
        // With a text, even a fade of no duration finishes in OnFrame.
        if (!TextOn(target)) Finish();
    }
    void OnFrame() override {
        if (!m_Fade.GoOn()) Finish();
    }

private:
    Ref<SceneObject> target;
    float alpha = 1, duration = 1;
    TextFade m_Fade;
};

// Plain texts and those of glyphs are one component.
class SetGlyphAlphaAct final : public SetTextMeshAlphaAct {
    SCRIPT_ACTION(SetGlyphAlphaAct, SetTextMeshAlphaAct)
};

COMPONENT_FIELDS(SetGlyphAlpha) {
    FIELD(target, "target");
    FIELD(alpha, "alpha");
    FIELD(duration, "duration");
    CALL(SetAlpha);
}
SCRIPT_ACTION_FIELDS(SetTextMeshAlphaAct) {
    FIELD(target, "target");
    FIELD(alpha, "alpha");
    FIELD(duration, "duration");
}
SCRIPT_ACTION_FIELDS(SetGlyphAlphaAct) {}

} // namespace game
