#include "game/puzzles/trigram/BaguaPieces.h"

#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"

namespace game::Puzzle {

constexpr float kRingTurnTime = 1; // s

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
    selectBg->SetActive(_isSelected);
}

void BaguaUnit::Select(bool isSelect) {
    _isSelected = isSelect;
    for (const Ref<SpriteRenderer>& sprite : sprites)
        sprite->SetColour(isSelect ? selectedColor : unSelectedColor);
    selectBg->SetActive(isSelect);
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
    curRotateIndex = Wrapped(curRotateIndex + steps, kPositions);
    Tween::TurnLocal(GetTransform(), {0, 0, -360.0f / kPositions * float(steps)}, kRingTurnTime)
        .SetEase(Ease::OutQuad)
        .OnEnd(std::move(callback));
}

void BaguaCircle::Select(bool s) {
    isSelect = s;
    for (const Ref<SpriteRenderer>& sprite : sprites)
        sprite->OwnMaterial().SetColour("_Color", s ? selectColor : unselectColor);
    bg->SetActive(true);
    ShowHightlight(s);
}

void BaguaCircle::ShowHightlight(bool show) {
    for (const Tween& fade : std::exchange(m_Fades, {})) fade.Kill();
    for (const Ref<SpriteRenderer>& light : bg->GetAllBelow<SpriteRenderer>())
        m_Fades.push_back(Tween::Value(
            light, [=] { return light->GetColour().a; },
            [=](float alpha) { light->SetColour(light->GetColour().WithAlpha(alpha)); }, show ? 1 : 0,
            highLightTimer));
}

} // namespace game::Puzzle
