/*
 * Tests which hooks a component hears while its object is created, switched, run and destroyed,
 * where a copy's references lead, and how exactly a world position reads back. The probes append
 * their mark and a letter to a shared record, which Taken() hands over and empties, so a check
 * sees what came since the one before. Each case closes with EndRun(), which also takes down what
 * is still alive.
 */
#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "tests/Heard.h"

using namespace engine;

namespace {

class Probe : public Component {
    COMPONENT(Probe, Component)
public:
    std::string m_Mark;
    Ref<SceneObject> m_Partner;

protected:
    void OnCreated() override { heard += m_Mark + "c "; }
    void OnEnabled() override { heard += m_Mark + "e "; }
    void OnStart() override { heard += m_Mark + "s "; }
    void OnFrame() override { heard += m_Mark + "f "; }
    void OnDisabled() override { heard += m_Mark + "d "; }
    void OnDestroyed() override { heard += m_Mark + "x "; }
};
COMPONENT_FIELDS(Probe) {
    FIELD(m_Mark, "Mark");
    FIELD(m_Partner, "Partner");
}

} // namespace

TEST_CASE("hooks come in the order of a component's life") {
    SceneObject& parent = SceneObject::Create("Parent");
    // The callback runs before OnCreated, or the mark would be missing from "pc".
    parent.Add<Probe>([](Probe& probe) { probe.m_Mark = "p"; });
    SceneObject& child = SceneObject::Create("Child", &parent);
    child.SetActive(false);
    child.Add<Probe>([](Probe& probe) { probe.m_Mark = "q"; });
    CHECK(Taken() == "pc pe ");
    Frame::Run(0.02);
    CHECK(Taken() == "ps pf ");
    child.SetActive(true);
    CHECK(Taken() == "qc qe ");
    parent.SetActive(false);
    CHECK(Taken() == "pd qd ");
    parent.SetActive(true);
    Frame::Run(0.02);
    // q starts now, in its first active frame; p has started before and is merely enabled again.
    CHECK(Taken() == "pe qe qs pf qf ");
    const Ref<SceneObject> reference = child;
    // Takes effect at the end of the next frame, so q still hears one more "f".
    Destroy(child);
    CHECK(reference);
    Frame::Run(0.02);
    CHECK(!reference);
    CHECK(Taken() == "pf qf qd qx ");
    EndRun();
    CHECK(Taken() == "pd px ");
}

TEST_CASE("a copy's inner references point into the copy") {
    SceneObject& box = SceneObject::Create("Box");
    SceneObject& lid = SceneObject::Create("Lid", &box);
    SceneObject& other = SceneObject::Create("Other");
    box.Add<Probe>([&](Probe& probe) { probe.m_Partner = lid; });
    box.Add<Probe>([&](Probe& probe) { probe.m_Partner = other; });
    SceneObject& copy = Instantiate(box);
    CHECK(copy.Name() == "Box(Clone)");
    // The lid lies below the box, so the reference moves to the copied lid; "Other" lies outside
    // and stays shared.
    CHECK(copy.GetAll<Probe>()[0]->m_Partner == Ref(copy.GetTransform().Child(0).Object()));
    CHECK(copy.GetAll<Probe>()[1]->m_Partner == Ref(other));
    EndRun();
}

TEST_CASE("a written world position reads back equal below a turned parent far out") {
    SceneObject& parent = SceneObject::Create("Parent");
    parent.GetTransform().SetPosition({700, 300});
    parent.GetTransform().SetEulerAngles({0, 0, 33});
    Transform& child = SceneObject::Create("Child", &parent).GetTransform();
    const Vector3 place(700.123f, -12.345f, 1.1f);
    child.SetPosition(place);
    // Compared without tolerance, although the turn by 33 degrees has to be undone and redone.
    CHECK(child.Position().x == place.x);
    CHECK(child.Position().y == place.y);
    EndRun();
}
