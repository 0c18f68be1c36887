/*
 * Compares a whole physics step, with its lifts and casts, to the bare Box2D step in the same
 * room, then checks how far that ratio grows in a room 16 times as long and beside a large stock
 * of sleeping boxes. A Room fills the current run when it is made and ends that run when it is
 * destroyed, so two must not live at once; the blocks in the benchmark see to that. Both kinds of
 * step wake the room first, so that neither is measured on bodies at rest.
 */
#include <cmath>

#include "bench/Bench.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"

using namespace engine;

namespace {

// For each 100 units of its length: 200 fixed boxes in two floors, 150 loose ones on them, 30 lifts with a
// trigger each, 80 zones.
class Room {
public:
    // The parameter counts hundreds of units, while m_Length holds units: 16 becomes 1,600.
    explicit Room(int length) : m_Length(length * 100) {
        for (int x = 0; x < m_Length; ++x)
            for (float y : {0.0f, 6.0f}) Add({float(x), y}, {1, 1});
        // A loose box of height 0.8 at 0.9 has its underside at 0.5, just where the floor ends, so
        // it starts at rest instead of falling. The last of 75 stands at 74 * 1.33 = 98.42, still
        // on the floor.
        for (int i = 0; i < length * 75; ++i)
            for (float y : {1.0f, 7.0f}) AddBody({i * 1.33f, y - 0.1f}, BodyType::Dynamic);
        for (int i = 0; i < length * 30; ++i) {
            SceneObject& lift = AddBody({i * 3.33f, 3}, BodyType::Kinematic).Object();
            m_Lifts.push_back(lift.GetTransform());
            AddZone({i * 3.33f, 3.5f}, {1, 1}, &lift);
        }
        for (int i = 0; i < length * 80; ++i) AddZone({i * 1.25f, i % 2 * 6.0f + 1}, {2, 2});
    }
    ~Room() { EndRun(); }

    // Boxes that sleep on a floor of their own, five to a zone.
    void AddStock(int boxes, int zones) {
        for (int i = 0; i < boxes; ++i) {
            // A row holds 1,000 boxes and the next one lies 5 lower: box 2500 is the 501st of the
            // third row, at x 750 and y -30.
            const Vector2 place(float(i % 1000) * 1.5f, -20 - float(i / 1000) * 5);
            if (i % 1000 == 0) Add(place + Vector2(750, -1), {1600, 1});
            AddBody(place - Vector2(0, 0.1f), BodyType::Dynamic);
        }
        for (int i = 0; i < zones; ++i)
            AddZone({float(i % 200) * 7.5f + 3, -20 - float(i / 200) * 5}, {7, 2});
        // Lets the stock come to rest before anything is measured. It then stays asleep, as the
        // area that KeepAwake wakes begins at y -2, far above it.
        for (int i = 0; i < 100; ++i) physics::Step();
    }

    void Step() {
        KeepAwake();
        m_Time += 0.02f;
        // Each lift swings between 2 and 4 with a phase of its own, and takes its zone along as a
        // child.
        for (size_t i = 0; i < m_Lifts.size(); ++i)
            m_Lifts[i]->SetPosition({i * 3.33f, 3 + std::sin(m_Time + i)});
        const int casts = m_Length * 3;
        for (int i = 0; i < casts; ++i) {
            // Casts alternate between the floors, from 1.5 and 7.5 down by 0.5, which reaches the
            // loose boxes' tops at 1.3 and 7.3.
            const Vector2 start(i / 3.0f, i % 2 * 6 + 1.5f);
            Physics::BoxCast(start, {0.9f, 0.001f}, 0, {0, -1}, 0.5f, QueryFilter(Layers::kAll, false));
        }
        physics::Step();
    }
    void StepBox() {
        KeepAwake();
        physics::Simulation::Current().StepBox();
    }

private:
    static SceneObject& Add(Vector2 place, Vector2 size, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Create("Box", parent);
        object.GetTransform().SetPosition(place);
        object.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize(size); });
        return object;
    }
    static RigidBody& AddBody(Vector2 place, BodyType type) {
        return Add(place, {0.8f, 0.8f}).Add<RigidBody>([&](RigidBody& body) { body.SetType(type); });
    }
    static void AddZone(Vector2 place, Vector2 size, SceneObject* parent = nullptr) {
        Add(place, size, parent).Get<BoxCollider>()->SetTrigger(true);
    }
    void KeepAwake() { physics::Simulation::Current().WakeAround({{0, -2}, {float(m_Length), 20}}); }

    int m_Length;
    float m_Time = 0;
    std::vector<Ref<Transform>> m_Lifts;
};

// How many times as long as Box2D alone our whole step takes, with its casts.
double Ratio(Room& room, const std::string& name) {
    // Loose boxes and lifts get into their usual motion before the clock runs.
    for (int i = 0; i < 100; ++i) room.Step();
    const double whole = bench::Measure(name + ": whole step", [&] { room.Step(); });
    return whole / bench::Measure(name + ": Box2D alone", [&] { room.StepBox(); });
}

} // namespace

BENCHMARK("physics_room") {
    double one = 0;
    {
        Room room(1);
        one = Ratio(room, "100 units");
        bench::Limit("whole step / Box2D", one, 2.5);
    }
    {
        Room room(16);
        bench::Limit("grows in a room of 1,600 units by", Ratio(room, "1,600 units") / one, 1.3);
    }
    {
        Room room(1);
        room.AddStock(10000, 2000);
        bench::Limit("grows with a stock of 10,000 boxes by", Ratio(room, "100 units and a stock") / one,
                     1.3);
    }
}
