/*
 * Draws one cube and animates its turns. During a turn only the picture moves; the data in the
 * manager follows in OnRotateFinished, which then has the power worked out and counted. The
 * picture can therefore be rebuilt from the data at any time with InitRotate, which is how a turn
 * is cancelled.
 */
#include "game/puzzles/cubes/Puzzle1Node.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/puzzles/PuzzleTools.h"

namespace game::Puzzle {

constexpr float kCubeTurnTime = 0.5f; // s
constexpr int kCorner = 4;            // the other shapes go by the number of their openings

COMPONENT_FIELDS(Puzzle1Node) {}

void Puzzle1Node::Init(std::shared_ptr<Puzzle1Mgr> mgr, int index) {
    m_mgr = std::move(mgr);
    m_Index = index;
    m_content = GetTransform().FindChild("Content");
    // Shape() reads the cube's data, so the manager and index must be set by now. A corner has two
    // openings like a straight line, and DoubleLine tells them apart.
    const Ref<Transform> shape = m_content->FindChild(fmt::format("Line{}", Shape()));
    shape->Object().SetActive(true);
    m_inactive = shape->FindChild("dark");
    m_active = shape->FindChild("light");
    _lightRenderer = m_active->Get<SpriteRenderer>();
    _highlight = m_content->FindChild("highlight");
    if (!_highlight) Log::Warning("Puzzle node highlight is null");
    InitRotate();
    Object().SetActive(true);
}

int Puzzle1Node::Shape() const { return Data().DoubleLine ? kCorner : int(Data().Lines.size()); }

// Turns the picture until it has the cube's openings.
void Puzzle1Node::InitRotate() {
    using enum Puzzle1Mgr::Dir;
    // Openings of the unturned pictures, for shapes 1 to 4 in that order.
    const std::vector<int> drawn[] = {{Right}, {Right, Left}, {Up, Down, Left}, {Right, Down}};
    Puzzle1Data picture{.Lines = drawn[Shape() - 1]};
    int turns = 0;
    // The table may list the openings in another order, hence the permutation test. For a corner
    // open to Up and Left, {2, 3} becomes {3, 4} and then {4, 1}: two turns, or -180 degrees.
    for (; turns < 4 && !std::ranges::is_permutation(picture.Lines, Data().Lines); ++turns)
        picture.DirChange();
    m_content->SetLocalEulerAngles({0, 0, -90.0f * float(turns)});
}

void Puzzle1Node::RotateCube() {
    if (IsTurning()) return;
    m_tween = Tween::TurnLocal(*m_content, {0, 0, -90}, kCubeTurnTime)
                  .SetEase(Ease::OutQuad)
                  .OnEnd(Bind<&Puzzle1Node::OnRotateFinished>(*this));
    PlaySound(*this, PuzzleAudioType::puzzle2NodeRotate);
}

void Puzzle1Node::CancelTurn() {
    if (!IsTurning()) return;
    m_tween.Kill();
    // The data has not turned yet, so this puts the picture back to where the turn began.
    InitRotate();
}

void Puzzle1Node::OnRotateFinished() {
    // Has to be read before SingleRotate, which finds all power anew.
    const bool hadPower = Data().Connected;
    m_mgr->cubeData[m_Index].DirChange();
    m_mgr->SingleRotate(m_Index);
    const bool isSolved = m_mgr->CalTotalConnectNum() >= Puzzle1Mgr::kCubes;
    // The sound is for a cube that gains power by its own turn; on the solving turn the finish has
    // its own sound.
    if (!hadPower && Data().Connected && !isSolved) PlaySound(*this, PuzzleAudioType::puzzle2NodePower);
}

void Puzzle1Node::SwitchConnectStatus(bool active) {
    const bool isLit = active && Data().Connected;
    m_active->Object().SetActive(isLit);
    m_inactive->Object().SetActive(!isLit);
}

void Puzzle1Node::EnableBtn(bool enable, bool playSound) {
    // Sounds only on a change from off to on, so selecting the same cube again is silent.
    if (enable && !_enabled && playSound) PlaySound(*this, PuzzleAudioType::puzzle2NodeSwitch);
    _enabled = enable;
    if (_highlight) _highlight->Object().SetActive(enable);
}

void Puzzle1Node::SetLightAlpha(float a) {
    _lightRenderer->SetColour(_lightRenderer->GetColour().WithAlpha(a));
}

} // namespace game::Puzzle
