/*
 * Implements the two kinds of piece that the trigram phases work with: lines that flip between two
 * displays, and rings that turn by eighths. A phase selects pieces, changes them and asks each one
 * whether it matches its target; the pieces themselves take no input. Logical values change at
 * once, while a ring's turn and its highlights follow as tweens.
 */
#include "game/puzzles/trigram/BaguaPieces.h"

#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"

namespace game::Puzzle {

constexpr float kRingTurnTime = 1;        // s
constexpr Vector2 kLineReach(1.5f, 0.3f); // from its middle to the arrows beside it, and half-way to the next

// Lines

COMPONENT_FIELDS(BaguaUnit) {
    FIELD(unSelectedColor, "unSelectedColor");
    FIELD(selectedColor, "selectedColor");
    FIELD(curVal, "curVal");
    FIELD(targetVal, "targetVal");
    FIELD(trueDisplay, "trueDisplay");
    FIELD(falseDisplay, "falseDisplay");
    FIELD(selectBg, "selectBg");
    FIELD(sprites, "sprites");
}

void BaguaUnit::OnStart() {
    ChangeDisplay();
    // Uses the flag rather than false, because a phase may have selected this line before its own
    // start.
    selectBg->SetActive(_isSelected);
}

void BaguaUnit::Select(bool isSelect) {
    _isSelected = isSelect;
    for (const Ref<SpriteRenderer>& sprite : sprites)
        sprite->SetColour(isSelect ? selectedColor : unSelectedColor);
    selectBg->SetActive(isSelect);
}

bool BaguaUnit::IsAt(Vector2 pixel) const {
    const Ray ray = Camera::Main()->ScreenRay(pixel);
    // The ray is cut at the line's own depth and brought into local space, so the reach follows
    // the line's rotation and scale. A local point (1.2, -0.2) hits, (1.2, 0.4) misses.
    const Vector3 place = GetTransform().ToLocal(ray.AtDepth(GetTransform().Position().z));
    return std::abs(place.x) < kLineReach.x && std::abs(place.y) < kLineReach.y;
}

void BaguaUnit::Change() {
    curVal = !curVal;
    ChangeDisplay();
}

void BaguaUnit::ChangeDisplay() {
    trueDisplay->SetActive(curVal);
    falseDisplay->SetActive(!curVal);
}

// Rings

COMPONENT_FIELDS(BaguaCircle) {
    FIELD(curRotateIndex, "curRotateIndex");
    FIELD(targetIndex, "targetIndex");
    FIELD(bg, "bg");
    FIELD(unselectColor, "unselectColor");
    FIELD(selectColor, "selectColor");
    FIELD(sprites, "sprites");
    FIELD(highLightTimer, "highLightTimer");
}

void BaguaCircle::Turn(int steps, Callback<void()> callback) {
    // The index is ahead of the picture: it changes now, the turn ends a second later. It wraps
    // both ways, from 7 forward to 0 and from 0 backward to 7.
    curRotateIndex = Wrapped(curRotateIndex + steps, kPositions);
    // One step is 360 / 8 = 45 degrees, negative about z for a forward step.
    Tween::TurnLocal(GetTransform(), {0, 0, -360.0f / kPositions * float(steps)}, kRingTurnTime)
        .SetEase(Ease::OutQuad)
        .OnEnd(std::move(callback));
}

void BaguaCircle::Select(bool s) {
    isSelect = s;
    for (const Ref<SpriteRenderer>& sprite : sprites)
        sprite->OwnMaterial().SetColour("_Color", s ? selectColor : unselectColor);
    // Stays active for an unselected ring too, since its highlights still have to fade out.
    bg->SetActive(true);
    ShowHightlight(s);
}

void BaguaCircle::ShowHightlight(bool show) {
    // Earlier fades have to go first, or a fade-out and a fade-in would write the same alpha.
    for (const Tween& fade : std::exchange(m_Fades, {})) fade.Kill();
    // Each fade starts from the light's present alpha, so one broken off half-way goes on without
    // a jump.
    for (const Ref<SpriteRenderer>& light : bg->GetAllBelow<SpriteRenderer>())
        m_Fades.push_back(Tween::Value(
            light, [=] { return light->GetColour().a; },
            [=](float alpha) { light->SetColour(light->GetColour().WithAlpha(alpha)); }, show ? 1 : 0,
            highLightTimer));
}

} // namespace game::Puzzle
