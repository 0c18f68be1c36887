/*
 * Has components write a letter for each hook into a shared text and compares it with the expected
 * order as objects are created, switched, stepped and destroyed. Taken hands over and empties the
 * text, so each check sees only what came since the last. The later cases turn to a hook that
 * fails and to destroy hooks that destroy or create objects themselves.
 */
#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "tests/Heard.h"

using namespace engine;

namespace {

// Writes down its hooks: C created, E enabled, S start, T step, F frame, D disabled, X destroyed.
class Diary : public Component {
    COMPONENT(Diary, Component)
public:
    static Diary& Make(std::string mark, SceneObject* parent = nullptr) {
        // The mark is set in the callback given to Add, which runs before OnCreated, so that even
        // the C carries it.
        return SceneObject::Create(mark, parent).Add<Diary>([&](Diary& diary) { diary.m_Mark = mark; });
    }

    std::string m_Mark;
    Ref<SceneObject> m_Silences;
    bool m_Spawns = false;
    std::function<void()> m_OnDestroyed;

protected:
    void OnCreated() override {
        Write('C');
        if (m_Silences) m_Silences->SetActive(false);
    }
    void OnEnabled() override { Write('E'); }
    void OnStart() override { Write('S'); }
    void OnStep() override { Write('T'); }
    void OnFrame() override {
        Write('F');
        // The flag is cleared as it is read, so a diary spawns only once.
        if (std::exchange(m_Spawns, false)) Make("n");
    }
    void OnDisabled() override { Write('D'); }
    void OnDestroyed() override {
        Write('X');
        if (m_OnDestroyed) m_OnDestroyed();
    }

private:
    void Write(char hook) { heard += m_Mark + hook + ' '; }
};
COMPONENT_FIELDS(Diary) {
    FIELD(m_Mark, "Mark");
    FIELD(m_Silences, "Silences");
    FIELD(m_Spawns, "Spawns");
}

class EarlyDiary : public Diary {
    COMPONENT(EarlyDiary, Diary)
public:
    static constexpr int FrameOrder = -1;
};
COMPONENT_FIELDS(EarlyDiary) {}

class Onlooker : public Component {
    COMPONENT(Onlooker, Component)
public:
    Ref<SceneObject> m_Watched;

protected:
    void OnFrame() override { heard += m_Watched->Name(); }
};
COMPONENT_FIELDS(Onlooker) {}

} // namespace

TEST_CASE("the hooks of a room come by FrameOrder, then by creation, each at its time") {
    TestWorld world("rooms/hooks");
    CHECK(Taken() == "sC aC bC eC sE aE bE eE "); // the cat has silenced the mouse
    world.Step();
    CHECK(Taken() == "sS aS bS eS sT aT bT eT sF aF nC nE bF eF nS "); // what joins a walk waits for the next
    // Half a step's time, so this frame comes without a step.
    world.SetFrameTime(0.01);
    world.Step();
    CHECK(Taken() == "sF aF bF eF nF ");

    // Mouse and Nest were inactive from the start, so their hooks begin only now, and S waits for
    // the next step.
    world.Find("Mouse").SetActive(true);
    world.Find("Nest").SetActive(true);
    CHECK(Taken() == "fC fE cC dC cE dE ");
    world.Find<Diary>("Egg").SetEnabled(false);
    world.Find("Bird").SetActive(false);
    world.Find("Bird").SetActive(false);
    CHECK(Taken() == "dD bD ");
    // Switching the tree reaches only what is still on: b is switched off itself and d is
    // disabled, so neither writes anything here.
    world.Find("Tree").SetActive(false);
    world.Find("Tree").SetActive(true);
    world.Find("Bird").SetActive(true);
    CHECK(Taken() == "aD cD aE cE bE ");
    Destroy(world.Find("Tree"));
    Destroy(world.Find("Tree"));
    world.Step();
    // Destroying twice counts once and waits until the frame's hooks are through. The D of all
    // comes before the first X; d, disabled before it ever started, has neither S nor D, but still
    // its X.
    CHECK(Taken() == "cS fS sT aT bT cT eT fT nT sF aF bF cF eF fF nF aD bD cD aX bX cX dX ");
}

TEST_CASE("a hook that uses a destroyed object logs one error with its path, and all else goes on") {
    TestWorld world;
    world.ExpectError("/Onlooker: Onlooker::OnFrame: a reference to SceneObject outlived its target");
    SceneObject& victim = SceneObject::Create("Victim");
    SceneObject::Create("Onlooker").Add<Onlooker>().m_Watched = victim;
    Diary::Make("d");
    world.Step();
    // Drops what was written while the victim still lived.
    Taken();
    DestroyNow(victim);
    world.Step();
    CHECK(Taken() == "dT dF ");
}

TEST_CASE("destroy hooks may destroy and create what they like, and each comes once") {
    TestWorld world;
    const auto run = [&](const std::function<void(Diary & parent, Diary & child)>& prepare) {
        Diary& parent = Diary::Make("p");
        Diary& child = Diary::Make("c", &parent.Object());
        Diary::Make("o");
        prepare(parent, child);
        Taken();
        Destroy(child.Object());
        world.Step();
        std::string left = Taken();
        for (const Ref<Diary>& diary : SceneObject::FindAll<Diary>()) DestroyNow(diary->Object());
        Taken();
        // The o was made last, so its F ends the frame hooks, and what follows is the destruction,
        // such as "cD cX ".
        return left.substr(left.rfind("oF ") + 3);
    };
    CHECK(run([](Diary&, Diary& child) { child.m_OnDestroyed = [&child] { DestroyNow(child.Object()); }; }) ==
          "cD cX ");
    CHECK(run([](Diary& parent, Diary& child) {
              child.m_OnDestroyed = [&parent] { DestroyNow(parent.Object()); };
          }) == "cD cX pD pX ");
    CHECK(run([](Diary&, Diary& child) { child.m_OnDestroyed = [] { Destroy(*SceneObject::Find("o")); }; }) ==
          "cD cX oD oX ");
    // An object made under one that is being destroyed writes nothing, not even its C.
    CHECK(run([](Diary&, Diary& child) {
              child.m_OnDestroyed = [&child] { Diary::Make("late", &child.Object()); };
          }) == "cD cX ");
}
