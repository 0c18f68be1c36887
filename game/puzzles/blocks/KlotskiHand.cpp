/*
 * Turns buttons, stick and pointer into moves of one selected box. Begin must come first, as it
 * supplies the map. Keys use SelectByButton and then Step; the pointer uses either Drag, which
 * moves the box freely, or DragInSteps, which shares its state but asks for whole steps.
 */
#include "game/puzzles/blocks/KlotskiHand.h"

#include <algorithm>

#include "engine/input/Pointer.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/GlobalData.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/blocks/KlotskiBox.h"
#include "game/puzzles/blocks/KlotskiMap.h"

namespace game::Puzzle {

constexpr float kNextBoxTime = 0.5f; // s
constexpr float kStepThreshold = 0.25f;
constexpr float kFingerRadius = 0.1f;
constexpr float kStepPixels = 30;

void KlotskiHand::Begin(Ref<KlotskiMap> map) {
    m_Map = std::move(map);
    m_Selecting.Start(kNextBoxTime);
}

// A box that shakes after a drag has not yet told the grid where it is.
bool KlotskiHand::IsBusy() const { return box && (!box->IsInteraction() || box->IsShaking()); }

void KlotskiHand::Select(const Ref<KlotskiBox>& next) {
    // All boxes take their cells again before the next one frees its own. An empty next leaves
    // none selected.
    for (const Ref<KlotskiBox>& each : m_Map->allbox) each->Selected(false);
    box = next;
    if (box) box->Selected(true);
}

void KlotskiHand::LetGo() {
    if (!box) return;
    // StopMove has to come before the deselection, which marks the cells at pos, and a drag has
    // not changed pos yet. The box is remembered for the next play.
    if (std::exchange(isDrag, false)) box->StopMove();
    box->Selected(false);
}

// Keys and pads

bool KlotskiHand::SelectByButton() {
    // The map needs at least one box, here and for the remainder below.
    if (!box) Select(m_Map->allbox.at(0));
    // Restarted while the box moves, so the jump button takes the next one only 0.5 s after the
    // move.
    if (!box->IsInteraction()) m_Selecting.Start(kNextBoxTime);
    if (IsBusy()) return false;
    // Repeated on purpose: a step has marked the box's cells as taken, and this frees them and
    // sets the start of the next move.
    box->Selected(true);
    if (!m_Selecting.IsOver() || !InputMgr::Instance().GetButton(InputBtnType::Jump)) return false;
    m_Selecting.Start(kNextBoxTime);
    // Counts on id being the index in allbox; with 5 boxes, 4 is followed by 0.
    Select(m_Map->allbox[size_t(box->id + 1) % m_Map->allbox.size()]);
    return true;
}

void KlotskiHand::Step(Vector2 stick) const {
    if (IsBusy()) return;
    // Needs a box, so SelectByButton goes first. With a slanted stick both calls are made, and the
    // box ignores the one across its axis.
    if (const int right = Beyond(stick.x, kStepThreshold)) box->IsMoveDir({right, 0});
    if (const int up = Beyond(stick.y, kStepThreshold)) box->IsMoveDir({0, -up});
}

// The pointer

Vector3 KlotskiHand::OnGrid(Vector2 pixel) const {
    return Camera::Main()->ScreenRay(pixel).AtDepth(m_Map->GetTransform().Position().z);
}

// Areas of the room lie there too.
Ref<KlotskiBox> KlotskiHand::UnderPointer() const {
    const Vector2 place(Util::MathTool::toWorlPosToScreenInToWorldPos(OnGrid(Pointer::Position())));
    for (const float radius : {kFingerRadius / 10, kFingerRadius}) // what is right under it comes first
        for (const Ref<Collider>& hit : Physics::OverlapCircle(place, radius))
            if (const Ref<KlotskiBox> found = hit->Get<KlotskiBox>();
                std::ranges::count(m_Map->allbox, found) > 0)
                return found;
    return {};
}

static Coxy MainDirection(Vector2 pixels) {
    // The longer part wins: (5, -3) gives (1, 0) and (2, -6) gives (0, 1), as grid y grows
    // downwards. A tie or no movement gives (0, 0), which boxes ignore.
    if (std::abs(pixels.x) > std::abs(pixels.y)) return {pixels.x > 0 ? 1 : -1, 0};
    if (std::abs(pixels.y) > std::abs(pixels.x)) return {0, pixels.y > 0 ? -1 : 1};
    return {};
}

void KlotskiHand::Drag() {
    if (!Camera::Main()) return;
    // Stored even when nothing is dragged, so that a new drag starts with one frame's movement and
    // not with a jump.
    const Vector2 now = Pointer::Position(), before = std::exchange(m_mousePosition, now);
    if (!isDrag) {
        const Ref<KlotskiBox> grabbed = Pointer::WentDown(PointerButton::Left) ? UnderPointer() : nullptr;
        if (!grabbed || IsBusy()) return;
        Select(grabbed);
        box->CalculatePath();
        isDrag = true;
    } else if (Pointer::Held(PointerButton::Left)) {
        const Coxy dir = MainDirection(now - before);
        const Vector3 way = OnGrid(now) - OnGrid(before);
        // Only the length along the main direction counts; dir carries the sign.
        box->MoveBox(dir, std::abs(dir.x != 0 ? way.x : way.y));
    } else { // also when it was let go during a pause
        isDrag = false;
        box->StopMove();
    }
}

void KlotskiHand::DragInSteps() {
    if (!Camera::Main() || IsBusy()) return;
    const InputBtnType button =
        Util::GlobalData().ControllerInUse() ? InputBtnType::Jump : InputBtnType::Select;
    const Vector2 way = Pointer::Position() - m_mousePosition;
    if (!isDrag) {
        // Until the button goes down, the selection follows the pointer, and is empty where there
        // is no box.
        Select(UnderPointer());
        isDrag = box && InputMgr::Instance().GetButtonDown(button);
        m_mousePosition = Pointer::Position();
    } else if (!InputMgr::Instance().GetButton(button)) {
        // No StopMove is needed, since steps end in a cell.
        isDrag = false;
    } else if (way.Length() > kStepPixels) {
        box->Selected(true);
        box->IsMoveDir(MainDirection(way));
        // Moved on only with a step, so slow movements add up until they pass 30 pixels.
        m_mousePosition = Pointer::Position();
    }
}

} // namespace game::Puzzle
