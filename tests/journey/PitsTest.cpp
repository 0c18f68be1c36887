// Wherever the robot can fall deeper than he can leap, he dies or gets out. Pits are found from the rooms'
// colliders. He is out where his legs lead him back to the walkthroughs' ways. Where only a lamp or a lift is
// in reach, he has to find his way up with it.

#include <fmt/format.h>

#include <cmath>
#include <cstdlib>
#include <set>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/LayerMgr.h"
#include "game/interactives/arms/MagneticLampInteract.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/journey/PlayerInWalker.h"
#include "tests/journey/PlayerWithArms.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

namespace {

using Trail = std::vector<Vector2>; // where he has stood

constexpr float kColumn = 0.4f, kRow = 0.25f; // he is as wide, and steps up as high
// A place needs this much free height above it. A point belongs to a place that is less than kNear
// away.
constexpr float kHeadroom = 1.1f, kNear = 1;
constexpr float kLeap = 1.25f;
constexpr float kDeepest = 60, kArmsReach = 8, kContainer = 2.5f;
// 0.57 is the cosine of about 55 degrees.
constexpr float kLeastFloor = 0.57f; // of its normal's height: steeper ground is none

// The ground that stands still, as places to stand on, one to each of his widths.
class Floors {
public:
    Floors(const Trail& trail, bool countsHelp); // of lamps and lifts

    struct Drop {
        Vector2 edge;
        Direction side;
    };
    std::vector<Drop> DropsWithoutWayOut();
    bool IsOut(Vector2 feet);

private:
    // It helps whoever has his feet within reach of the nearest point of the area.
    struct Help {
        Rect area;
        float reach;
    };
    struct Place {
        Vector2 at;
        // On flat ground this is kRow, 0.25. On a slope of 45 degrees it is 0.25 + 0.4 = 0.65, so
        // that he can walk up what is too much for a step.
        float rise; // from here to the next column
        int column;
        // Three states: empty is not known yet. Places on the trail or near help are set while the
        // floors are built, the others by IsOut.
        std::optional<bool> isOut; // found out when it is first asked
        bool isOnTrail = false;
    };
    void Survey(int column, float top, float bottom);
    void FindHelp();
    bool IsHelped(Vector2 feet) const;
    CastHit Cast(Vector2 from, Vector2 way) const;
    int Nearest(Vector2 feet) const; // -1: none is near
    std::set<int> Reach(std::vector<int> open, const std::function<bool(const Place&)>& isEnough = {}) const;
    bool Leads(const Place& from, const Place& to) const;
    bool IsOut(int place);

    // Held by reference, so the trail has to outlive the floors.
    const Trail& m_Trail;
    std::vector<Help> m_Help;
    std::vector<Ref<Collider>> m_Ground;
    std::vector<Place> m_Places;
    // It has one entry more than there are columns: the places of column c run from m_Columns[c]
    // up to, but not including, m_Columns[c + 1].
    std::vector<int> m_Columns{0}; // the first place in each
    float m_LeapHeight, m_LeapWidth, m_Left = 0, m_Right = 0;
};

// The order matters: the leap is set first because FindHelp uses it as a reach, and the places
// have to be surveyed before the trail and the help can mark them.
Floors::Floors(const Trail& trail, bool countsHelp) : m_Trail(trail) {
    // With full gravity he cannot leap. He then gets no further than the next column, and up just
    // by steps and slopes.
    const bool jumps = game::Util::GlobalData().GravityPercent() < 1;
    m_LeapHeight = jumps ? kLeap : 0;
    m_LeapWidth = jumps ? 3.6f : kColumn;
    float top = 0, bottom = 0;
    for (const Ref<Collider>& each : Physics::Colliders(game::LayerMgr::WalksMask())) {
        // Whatever has a body may move or be gone, and a trigger holds nobody, so neither is
        // ground.
        if (each->Trigger() || each->Body()) continue;
        m_Ground.push_back(each);
        const Rect area = each->Bounds();
        m_Left = std::min(m_Left, area.min.x);
        bottom = std::min(bottom, area.min.y);
        m_Right = std::max(m_Right, area.Max().x);
        top = std::max(top, area.Max().y);
    }
    for (int column = 0; m_Left + float(column) * kColumn < m_Right; ++column) Survey(column, top, bottom);
    // Where he has walked in the walkthroughs he can finish the room, so the nearest place is out
    // from the start. A point of the trail with no place near it, as on a crate, is passed over.
    for (const Vector2 feet : trail)
        if (const int place = Nearest(feet); place >= 0)
            m_Places[place].isOut = m_Places[place].isOnTrail = true;
    if (countsHelp) FindHelp();
    // Without countsHelp the list is empty and this marks nothing.
    for (Place& place : m_Places)
        if (IsHelped(place.at)) place.isOut = true;
}

void Floors::FindHelp() {
    const LayerMask machines = game::LayerMgr::SceneObjectMask();
    for (const Ref<Collider>& each : Physics::Colliders()) {
        const Ref<RigidBody> body = each->Body();
        // Lamps are asked for first, so that one counts even if its collider is a trigger. Of the
        // rest, solid machines that aren't moved by physics help as far as he can leap.
        if (each->Object().GetAbove<game::MagneticLampInteract>())
            m_Help.push_back({each->Bounds(), kArmsReach});
        else if (!each->Trigger() && !(body && body->Type() == BodyType::Dynamic) &&
                 machines.Has(each->Object().Layer()))
            m_Help.push_back({each->Bounds(), m_LeapHeight});
    }
}

bool Floors::IsHelped(Vector2 feet) const {
    return std::ranges::any_of(m_Help, [&](const Help& each) {
        // Clamping gives the point of the area nearest to his feet, or the feet themselves if they
        // are inside. For an area from (2, 5) to (4, 6) and feet at (1, 1) it is (2, 5), 4.1 away:
        // near enough for a lamp's 8, too far for a leap of 1.25.
        const Vector2 nearest(std::clamp(feet.x, each.area.min.x, each.area.Max().x),
                              std::clamp(feet.y, each.area.min.y, each.area.Max().y));
        return (nearest - feet).Length() <= each.reach;
    });
}

void Floors::Survey(int column, float top, float bottom) {
    const float x = m_Left + (float(column) + 0.5f) * kColumn;
    // It starts as not free, so a column that is solid at its very top gets no place there.
    bool wasFree = false;
    for (float y = top; y > bottom; y -= kRow) {
        const bool isFree = std::ranges::none_of(m_Ground, [&](const Ref<Collider>& each) {
            return each->Contains({x, y});
        });
        if (!isFree && wasFree) {
            // Going down, the last point was free and this one is solid, so the surface lies
            // between them. The ray from the free one finds its exact height and slope.
            const CastHit floor = Cast({x, y + kRow}, {0, -2 * kRow});
            if (floor && floor.normal.y > kLeastFloor &&
                !Cast(floor.point + Vector2(0, 0.05f), {0, kHeadroom}))
                m_Places.push_back({floor.point,
                                    kRow + kColumn * std::abs(floor.normal.x / floor.normal.y),
                                    column,
                                    {},
                                    false});
        }
        wasFree = isFree;
    }
    // Even a column without places adds its entry, and the columns come in order from the left, or
    // the index would no longer fit.
    m_Columns.push_back(int(m_Places.size()));
}

// The length of way is how far it looks. Hits with a body are passed over, so crates and lifts
// neither carry him here nor stand in his way.
CastHit Floors::Cast(Vector2 from, Vector2 way) const {
    for (const CastHit& hit :
         Physics::RayCastAll(from, way, way.Length(), {game::LayerMgr::WalksMask(), false}))
        if (!hit.body) return hit;
    return {};
}

int Floors::Nearest(Vector2 feet) const {
    int nearest = -1;
    // The limit is strict: a place exactly 1 away is not near.
    float least = kNear;
    for (int place = 0; place < int(m_Places.size()); ++place)
        if (const float distance = (m_Places[place].at - feet).Length(); distance < least) {
            least = distance;
            nearest = place;
        }
    return nearest;
}

// Up, over and down.
bool Floors::Leads(const Place& from, const Place& to) const {
    const float rise = to.at.y - from.at.y;
    // Walking goes just to the next column, and the steeper of the two places decides how much of
    // a rise is still a slope.
    const bool walks = std::abs(to.column - from.column) == 1 && rise < std::max(from.rise, to.rise);
    // A way down has a negative rise and passes at any depth, so it is the free path below that
    // decides.
    if (rise > m_LeapHeight && !walks) return false;
    const float height = std::max(from.at.y, to.at.y) + kRow + 0.1f;
    const Vector2 top(from.at.x, height), over(to.at.x, height), foot = from.at + Vector2(0, 0.05f);
    // He goes straight up to 0.35 above the higher place, across, and down. The ends are 0.05
    // above the ground so that the rays don't hit the floor he stands on.
    return !Cast(foot, top - foot) && !Cast(top, over - top) && !Cast(over, to.at + Vector2(0, 0.05f) - over);
}

// Collects the places he can get to from the open ones, over as many leaps as it takes. If
// isEnough is given, it stops at the first place that satisfies it, and the result is then just
// what has been seen so far, that place included.
std::set<int> Floors::Reach(std::vector<int> open, const std::function<bool(const Place&)>& isEnough) const {
    std::set<int> seen(open.begin(), open.end());
    const int far = int(m_LeapWidth / kColumn);
    while (!open.empty()) {
        const Place& here = m_Places[open.back()];
        open.pop_back();
        if (isEnough && isEnough(here)) break;
        // For column 20 and a leap of 9 columns, these are the places of columns 11 to 29. Both
        // ends are kept within the room.
        const int first = m_Columns[std::max(0, here.column - far)];
        const int last = m_Columns[std::min(int(m_Columns.size()) - 1, here.column + far + 1)];
        for (int place = first; place < last; ++place)
            if (!seen.contains(place) && Leads(here, m_Places[place])) {
                seen.insert(place);
                open.push_back(place);
            }
    }
    return seen;
}

bool Floors::IsOut(int place) {
    if (m_Places[place].isOut) return *m_Places[place].isOut;
    const std::set<int> reach = Reach({place}, [](const Place& each) { return each.isOut.value_or(false); });
    // Reach may have stopped at a way out or have run out of places, and its result alone doesn't
    // tell which.
    const bool isOut =
        std::ranges::any_of(reach, [&](int each) { return m_Places[each].isOut.value_or(false); });
    m_Places[place].isOut = isOut;
    // From none of the places reached can he get further than from here, so they have no way out
    // either. The opposite is not carried over: from a place that he has dropped to on the way he
    // may not find the same exit.
    if (!isOut)
        for (const int each : reach) m_Places[each].isOut = false;
    return isOut;
}

bool Floors::IsOut(Vector2 feet) {
    // What he has stood on above may have come down, as containers do, and he gets onto it.
    const auto isNear = [&](Vector2 each) {
        // Positive y means that the trail is above his feet: up to 2.5 above counts, and less than
        // 1 below.
        const Vector2 way = each - feet;
        return std::abs(way.x) < kNear && way.y > -kNear && way.y < kContainer;
    };
    if (IsHelped(feet) || std::ranges::any_of(m_Trail, isNear)) return true;
    const CastHit floor = Cast(feet + Vector2(0, kRow), {0, -kContainer}); // he may stand on a box
    // With no ground below him, or no place near it, he counts as not out.
    const int place = floor ? Nearest(floor.point) : -1;
    return place >= 0 && IsOut(place);
}

std::vector<Floors::Drop> Floors::DropsWithoutWayOut() {
    std::vector<int> trail;
    for (int place = 0; place < int(m_Places.size()); ++place)
        if (m_Places[place].isOnTrail) trail.push_back(place);
    // The trail must not be empty here, which FallIntoPitsOf sees to.
    const auto [first, last] = std::ranges::minmax(m_Trail, {}, &Vector2::x);
    std::vector<Drop> drops;
    // It starts from the trail, so an edge that he cannot get to from there is not looked at.
    for (const int place : Reach(trail))
        for (const Direction side : {kLeft, kRight}) {
            const Vector2 edge = m_Places[place].at, ahead{float(side), 0};
            // Beyond the ends of the trail, the room before or after this one may go on.
            if (edge.x < first.x || edge.x > std::min(last.x, m_Right - 1)) continue;
            // A wall right beside the edge leaves nothing to fall into.
            if (Cast(edge + Vector2(0, 0.5f), ahead)) continue;
            const CastHit floor = Cast(edge + Vector2(0, 0.5f) + ahead * 0.65f, {0, -kDeepest});
            // With a leap of 1.25 a floor 1.2 below is no pit. Where he cannot leap, the limit is
            // 0.6. If there is no floor within 60 it stays a drop.
            if (floor && edge.y - floor.point.y < std::max(m_LeapHeight, 0.6f)) continue;
            if (floor && IsOut(floor.point)) continue;
            // Columns are 0.4 apart, so one edge may turn up several times. Within 1 and to the
            // same side it is kept once.
            const auto isSame = [&](const Drop& each) {
                return each.side == side && (each.edge - edge).Length() < 1;
            };
            if (std::ranges::none_of(drops, isSame)) drops.push_back({edge, side});
        }
    return drops;
}

Trail TrailOf(int room) {
    Trail trail;
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs()) {
        // 400301, 400302 and 400303 all give 40030, so their walkthroughs make up one trail.
        if (checkPoint / 10 != room) continue;
        Player player(checkPoint, 30);
        size_t sure = 0; // where he has stood for good: not at the bottom of a deadly fall
        player.AfterFrame = [&](double) {
            if (!game::LevelManager::Instance().Player) return; // the credits roll
            // What he trod last before a death may be the bottom of the pit that killed him, so it
            // is taken off the trail.
            if (player.Robot().IsDie()) trail.resize(std::min(sure, trail.size()));
            // Once a second, all but the last 20 points are taken as sure: of 50 points, 30. With
            // fewer than 20 it is 0, and min keeps the unsigned number from running below that.
            if (player.Frame() % 30 == 0) sure = trail.size() - std::min<size_t>(trail.size(), 20);
            const bool isOnFoot = !game::DizeVehicleController::Instance();
            if (isOnFoot && player.IsOnGround()) trail.push_back(player.Place());
        };
        walkthrough(player);
    }
    return trail;
}

enum class With { Nothing, WhatLiesThere, ABox };

struct Fall {
    With with;
    int steering;
};
// Five falls for each edge. He steers just when nothing is under him, since otherwise he would
// leave what he is meant to ride down on.
constexpr Fall kFalls[] = {{With::Nothing, kLeft},
                           {With::Nothing, 0},
                           {With::Nothing, kRight},
                           {With::WhatLiesThere, 0},
                           {With::ABox, 0}};
constexpr float kBeyondEdge = 0.65f, kWidestPit = 8;
constexpr float kFallTime = 7; // s, also for what he does at the bottom

// Where he stands on a branch, a slab or a box that reaches into the pit.
std::optional<Vector2> OnWhatLiesThere(const Floors::Drop& drop) {
    // It looks down at 0.65, 1.15 and so on from the edge. Ground that comes first under the ray
    // hides what lies below it, and the search goes on further out.
    for (float x = kBeyondEdge; x < kWidestPit; x += 0.5f) {
        const Vector2 above = drop.edge + Vector2(x * float(drop.side), 2);
        const CastHit hit =
            Physics::RayCast(above, Vector2::Down, 20, {game::LayerMgr::Ground2Mask(), false});
        if (hit && hit.body) return hit.point;
    }
    return {};
}

std::optional<Vector2> StartOf(With with, const Floors::Drop& drop) {
    // This is the one case that may give no start. For the other two there is always a value.
    if (with == With::WhatLiesThere) return OnWhatLiesThere(drop);
    const Vector2 beside = drop.edge + Vector2(kBeyondEdge * float(drop.side), 0);
    if (with == With::Nothing) { // so low that he cannot steer back onto the edge
        const CastHit hit = Physics::RayCast(beside + Vector2(0, 0.1f), Vector2::Down, 1,
                                             {game::LayerMgr::Ground2Mask(), false});
        return hit ? hit.point : beside - Vector2(0, 0.9f);
    }
    const Vector2 top = beside + Vector2(0.4f * float(drop.side), 0);
    // The box is put 0.6 below the point where he starts, so that it falls with him on top.
    Instantiate(*Resources::Load<Template>("Blueprints/NormalBox_1"), Vector3(top - Vector2(0, 0.6f)));
    return top;
}

void Drop(Player& player, const Floors::Drop& drop, Vector2 start) {
    player.MayDie();
    game::CharacterMotor2D& motor = *player.Robot().m_Motor2D;
    motor.Teleport(start);
    motor.ResetHighFalling();
    // He is put down as much as 0.9 below the edge, but the top of his fall is given as the edge
    // itself, so that he falls as deep as one who has walked over it.
    motor.SetMaxAirHeght(std::max(drop.edge.y, start.y));
}

void FallInto(int checkPoint, Floors& floors, const Floors::Drop& drop, const Fall& fall) {
    // The Player comes first, as StartOf casts rays into his world and may put a box there.
    Player player(checkPoint, 30);
    const std::optional<Vector2> start = StartOf(fall.with, drop);
    if (!start) return;
    Drop(player, drop, *start);
    player.Steer(fall.steering);
    const int end = player.Frame() + int(kFallTime * 30);
    player.Do("fall", [&] { return player.Robot().IsDie() || player.Frame() == end; });
    // If he is less than a leap below the edge, something has caught him or he is back up, and
    // there is nothing to check.
    const bool fell = player.Place().y < drop.edge.y - kLeap;
    if (fell && !player.Robot().IsDie())
        player.Expect(floors.IsOut(player.Place()), "he is dead, or gets out");
}

void GetOutWithHelp(int checkPoint, Floors& onFoot, const Floors::Drop& drop) {
    constexpr int kTries = 12;
    constexpr int kTryTime = 10; // s
    Player player(checkPoint, 30);
    Drop(player, drop, *StartOf(With::Nothing, drop));
    const auto isOver = [&] {
        // These floors don't count lamps and lifts, so he is over it only where his legs alone
        // take him on. A death counts as well.
        return player.Robot().IsDie() || (player.IsOnGround() && onFoot.IsOut(player.Place()));
    };
    player.Wait(1);
    for (int tries = 0; tries < kTries && !isOver(); ++tries) {
        const int end = player.Frame() + kTryTime * 30;
        // He tries the side of the drop and the way back in turn, each time with another seed, for
        // up to 12 times 10 seconds.
        Blunder(player, tries % 2 == 0 ? drop.side : Direction(-drop.side), tries,
                [&] { return isOver() || player.Frame() > end; });
    }
    player.Expect(isOver(), "he gets out with the lamp or the lift that is there");
}

void FallIntoPitsOf(int firstCheckPoint) {
    const Trail trail = TrailOf(firstCheckPoint / 10);
    if (trail.empty()) return; // he rides all the way
    // The same room twice: with lamps and lifts as a way out, and by his legs alone.
    std::optional<Floors> floors, onFoot;
    std::vector<Floors::Drop> drops, helpedDrops;
    {
        // This Player is there for the survey and ends with the block, before the falls make their
        // own.
        const Player player(firstCheckPoint, 30);
        if (!player.Robot().m_Motor2D) return; // the human cannot fall
        floors.emplace(trail, true);
        onFoot.emplace(trail, false);
        drops = floors->DropsWithoutWayOut();
        helpedDrops = onFoot->DropsWithoutWayOut();
    }
    for (const Floors::Drop& drop : drops)
        for (const Fall& fall : kFalls) {
            INFO("from ", drop.edge.x, ", ", drop.edge.y, " with ", int(fall.with), ", steering ",
                 fall.steering);
            CHECK_NOTHROW(FallInto(firstCheckPoint, *floors, drop, fall));
        }
    for (const Floors::Drop& drop : helpedDrops) {
        const auto isSame = [&](const Floors::Drop& each) {
            return each.edge == drop.edge && each.side == drop.side;
        };
        // Pits that have no way out even with help have been tried above. What remains are those
        // where a lamp or a lift makes the difference. Both surveys find the same places, so the
        // edges can be compared exactly.
        if (std::ranges::any_of(drops, isSame)) continue;
        INFO("from ", drop.edge.x, ", ", drop.edge.y);
        CHECK_NOTHROW(GetOutWithHelp(firstCheckPoint, *onFoot, drop));
    }
}

} // namespace

// A number that ends in 1 stands for its whole room: 400301 is taken, and 400302 is covered by its
// trail.
#define PITS(chapter)                                                                               \
    TEST_CASE("pits of chapter " #chapter ": who falls in dies or gets out") {                      \
        for (const auto& [checkPoint, walkthrough] : AllWalkthroughs())                             \
            if (checkPoint / 100000 == chapter && checkPoint % 10 == 1) FallIntoPitsOf(checkPoint); \
    }
PITS(1)
PITS(2)
PITS(3)
PITS(4)
PITS(5)
PITS(6)
PITS(7)
