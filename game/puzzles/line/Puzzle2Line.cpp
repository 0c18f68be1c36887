/*
 * Keeps the line as a list of points, _poses, which runs from the start through the bends to the
 * head. In play OnStep steers the head's body, adds a bend where a peg cuts the last piece or
 * takes a slack one off, and writes the head back as the last point. A new bend brings a box
 * collider for the piece behind it. OnFrame draws the points and, after GoBack, winds the head in
 * from point to point until no bend is left.
 */
#include "game/puzzles/line/Puzzle2Line.h"

#include <fmt/format.h>

#include "engine/base/Maths.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/puzzles/PuzzleTools.h"
#include "game/puzzles/line/Puzzle2Mgr.h"

namespace game::Puzzle {

constexpr int kLineLayer = 14;
constexpr float kLineWidth = 0.1f;
constexpr float kLeastBendGap = 0.1f;
constexpr float kBendClearance = 0.04f; // of the peg's radius
constexpr float kSlackProbe = 0.1f;     // radius
constexpr float kSlackAngle = 185;      // degrees, on the peg's side of a bend

COMPONENT_FIELDS(Puzzle2Line) {
    FIELD(manager, "manager");
    FIELD(lineRenderer, "lineRenderer");
    FIELD(startPoint, "startPoint");
    FIELD(movePoint, "movePoint");
    FIELD(movePointSprite, "movePointSprite");
    FIELD(movePointTrans, "movePointTrans");
    FIELD(checkMask, "checkMask");
    FIELD(moveSpeed, "moveSpeed");
    FIELD(backMoveSpeed, "backMoveSpeed");
    FIELD(activeColor, "activeColor");
    FIELD(inactiveColor, "inactiveColor");
    FIELD(minMoveRange, "minMoveRange");
    FIELD(maxMoveRange, "maxMoveRange");
}

Ref<RigidBody> Puzzle2Line::Body() const { return movePoint->Get<RigidBody>(); }

void Puzzle2Line::SetActive(bool isActive) {
    _isActive = isActive;
    Body()->SetVelocity({});
    // While the line winds back, WindBack places the head itself, so the body stays out of the
    // simulation.
    Body()->SetSimulated(_isActive && !_isGoingBack);
}

void Puzzle2Line::GoBack() {
    // With fewer than two points there is nothing to wind. SetActive then runs again to apply the
    // flag to the body.
    _isGoingBack = _poses.size() > 1;
    SetActive(_isActive);
}

void Puzzle2Line::PutHead(Vector3 place) {
    Head().SetPosition(place);
    if (!_poses.empty()) _poses.back() = place;
}

void Puzzle2Line::SoundMoving(bool isMoving) {
    // Acts only on a change, so repeated calls do not start the sound again.
    if (std::exchange(m_IsSounding, isMoving) != isMoving)
        PlaySound(*this, PuzzleAudioType::puzzle3LineMove, isMoving);
}

// Steering

void Puzzle2Line::OnStep() {
    if (!_isActive || !InputMgr::Instance().init) return Body()->SetVelocity({});
    // Lays down start and head, because Before(1) needs two points.
    if (_poses.size() <= 1) _poses = {startPoint->GetTransform().Position(), Head().Position()};
    _moveVec = ReadInput();
    if (_isGoingBack) return;
    Body()->SetVelocity(_moveVec * moveSpeed);
    // Comes before the bend tests, so that they see the head inside its range.
    KeepInRange();
    CheckObtacles();
    _poses.back() = Head().Position();
    if (_moveVec != Vector2::Zero)
        movePointTrans->SetEulerAngles({0, 0, SignedAngle(Vector2::Right, _moveVec)});
}

// The keys that walk steer too: few keyboards have those of the second stick.
Vector2 Puzzle2Line::ReadInput() const {
    const Vector2 second = Stick(InputAxisType::Secondary);
    return manager->ScreenStick() + (second == Vector2::Zero ? Stick(InputAxisType::Move) : second);
}

void Puzzle2Line::KeepInRange() {
    const Vector3 head = Head().Position(), low = minMoveRange->Position(), high = maxMoveRange->Position();
    const Vector3 inside(Clamp(head.x, low.x, high.x), Clamp(head.y, low.y, high.y), head.z);
    if (inside != head) Head().SetPosition(inside);
}

// Bends

void Puzzle2Line::CheckObtacles() {
    // A peg met in this step gets its bend before the slack test. That test reads Before(2), hence
    // the check for at least one bend.
    AddBend();
    if (BendCount() == 0 || !IsBendSlack()) return;
    // The head is the last entry, so the last bend is the one before it.
    _poses.erase(_poses.end() - 2);
    RemoveCollider();
}

static Vector2 CentreOf(const CastHit& peg) { return Vector2(peg.collider->GetTransform().Position()); }

void Puzzle2Line::AddBend() {
    const Vector2 head(Head().Position()), bend(Before(1));
    const CastHit peg = Physics::RayCast(head, bend - head, Distance(head, bend), checkMask);
    // A hit this near the last bend is taken as the peg the line already bends round; without the
    // limit, bends could pile up there.
    if (!peg || Distance(peg.point, bend) <= kLeastBendGap) return;
    // The old head entry becomes the bend, moved a little off the rim: a hit 0.5 from the peg's
    // centre puts the bend at 0.52.
    _poses.back() = Vector3(peg.point + (peg.point - CentreOf(peg)) * kBendClearance, Head().Position().z);
    _poses.push_back(Head().Position());
    debug::log("add point");
    // The head is now a new entry, so Before(1) is the bend and Before(2) the point it follows.
    AddCollider(Before(2), Before(1));
}

static bool IsInTriangle(Vector2 point, Vector2 a, Vector2 b, Vector2 c) {
    const float ab = Cross(a - b, a - point), bc = Cross(b - c, b - point), ca = Cross(c - a, c - point);
    // Three equal signs mean inside, whichever way round the corners run; a point on an edge gives
    // 0 and counts as outside. For (0,0), (4,0), (0,4) and the point (1,1) the products are 4, 8
    // and 4.
    return ab * bc > 0 && bc * ca > 0;
}

// The last bend comes off when the head sees the one before it, and the peg is not between them.
bool Puzzle2Line::IsBendSlack() const {
    const Vector2 head(Head().Position()), last(Before(1)), earlier(Before(2));
    const auto probe = [&](Vector2 to) {
        return Physics::CircleCast(head, kSlackProbe, to - head, Distance(head, to), checkMask);
    };
    const CastHit peg = probe(last);
    // The wide way to the earlier point is free, so only a peg inside the triangle still holds the
    // bend.
    if (!probe(earlier)) return !peg || !IsInTriangle(CentreOf(peg), head, last, earlier);
    // The wide probe was stopped; if the thin ray is stopped too, the peg stands in the way and
    // the bend stays. Otherwise the line just passes it, and the angle decides.
    if (Physics::RayCast(head, earlier - head, Distance(head, earlier), checkMask)) return false;
    if (!peg) return true;
    const Vector2 inward = CentreOf(peg) - last;
    // A straight line makes 180 degrees here, so the bend must open 5 degrees beyond that. Angles
    // of 95 and 92 add up to 187 and free it; 90 and 88 do not.
    return Angle(inward, head - last) + Angle(inward, earlier - last) >= kSlackAngle;
}

void Puzzle2Line::AddCollider(Vector3 from, Vector3 to) {
    SceneObject& piece = SceneObject::Create(fmt::format("col_{}", _colliderStack.size()), &Object());
    piece.SetLayer(kLineLayer);
    piece.GetTransform().SetPosition((from + to) / 2);
    // The box is long in its own x direction, so it is turned onto the piece. From (0,0) to (3,4)
    // it is 5 long, centred on (1.5, 2) and turned by about 53 degrees.
    piece.GetTransform().SetEulerAngles({0, 0, SignedAngle(Vector2::Right, Vector2(to - from))});
    piece.Add<RigidBody>().SetType(BodyType::Kinematic);
    piece.Add<BoxCollider>().SetSize({Distance(from, to), kLineWidth});
    _colliderStack.push_back(piece);
}

void Puzzle2Line::RemoveCollider() {
    Destroy(*_colliderStack.back());
    _colliderStack.pop_back();
}

void Puzzle2Line::RemoveAllCollider() {
    while (!_colliderStack.empty()) RemoveCollider();
}

// Winding back and drawing

void Puzzle2Line::OnFrame() {
    // Does not ask for _isActive, so the winding goes on after play has ended.
    if (_isGoingBack) WindBack();
    const Colour colour = manager->IsOnBadLight() ? inactiveColor : activeColor;
    lineRenderer->SetPoints(_poses);
    lineRenderer->SetStartColour(colour);
    lineRenderer->SetEndColour(colour);
    movePointSprite->SetColour(colour);
}

void Puzzle2Line::WindBack() {
    movePointTrans->SetRotation({});
    if (Distance(Before(0), Before(1)) >= kLeastBendGap)
        return PutHead(MoveTowards(Before(0), Before(1), backMoveSpeed * Clock::FrameTime()));
    PutHead(Before(1));
    // The head now lies on the bend, so dropping the last entry leaves the bend's entry as the
    // head. With two bends, two arrivals drop an entry and the third ends the winding.
    if (BendCount() > 0) return _poses.pop_back();
    // The colliders of the dropped bends were left in place until now.
    RemoveAllCollider();
    _isGoingBack = false;
    SetActive(_isActive); // play may have begun again meanwhile
}

} // namespace game::Puzzle
