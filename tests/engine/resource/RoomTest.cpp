/*
 * Reads a room and a template from content and checks that references in them end up at the right
 * live objects. Signpost takes a single reference, a list of them and a CallList as fields, and
 * Turn is registered with CALL so that a file can name it. A scene is asked for first and
 * Frame::Run carries the request out, so its objects are looked up after that frame; EndRun then
 * clears up.
 */
#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/Template.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Signpost : public Component {
    COMPONENT(Signpost, Component)
public:
    void Turn(bool right, Ref<SceneObject> by) {
        m_Right = right;
        m_By = by;
    }
    std::string m_Text;
    int m_Created = 0;
    bool m_Right = false;
    Ref<SceneObject> m_By;
    std::vector<Ref<Transform>> m_Ways;
    Ref<Signpost> m_Next;
    CallList m_Read;

protected:
    // Adds 10 if m_Ways is already filled and 1 if not, so a total of exactly 10 means one call,
    // made after the fields were read.
    void OnCreated() override { m_Created += m_Ways.empty() ? 1 : 10; }
};
COMPONENT_FIELDS(Signpost) {
    FIELD(m_Text, "Text");
    FIELD(m_Ways, "Ways");
    FIELD(m_Next, "Next");
    FIELD(m_Read, "Read");
    CALL(Turn);
}

// Both the object and its Signpost must exist, because neither result is tested before it is
// dereferenced.
Signpost& Post(std::string_view name) { return *SceneObject::Find(name)->Get<Signpost>(); }

} // namespace

TEST_CASE("references reach everywhere in a room, and into the templates that it uses") {
    SceneLoader::Load("rooms/signposts");
    Frame::Run(0.02);
    Signpost& north = Post("North");
    REQUIRE(north.m_Ways.size() == 4);
    CHECK(north.m_Ways[0]->Object().Name() == "South");
    CHECK(north.m_Ways[1]->Path() == "/Village/Inn/Lamp (Transform)");
    CHECK(north.m_Ways[2]->Object().Name() == "Nail");
    CHECK(north.m_Ways[3]->Object().Name() == "North");
    CHECK(north.m_Next == SceneObject::Find("South")->GetAll<Signpost>()[1]);
    CHECK(north.m_Created == 10); // after its fields were read

    north.m_Read.Invoke();
    CHECK(Post("South").m_Right);
    CHECK(Post("South").m_By == SceneObject::Find("Nail"));
    EndRun();
}

TEST_CASE("keys beside a template replace the template's") {
    SceneLoader::Load("rooms/signposts");
    Frame::Run(0.02);
    const Ref<SceneObject> inn = SceneObject::Find("Inn");
    CHECK(inn->GetTransform().Position() == Vector3(5, 2));
    CHECK(inn->GetAll<Signpost>().size() == 2);
    CHECK(inn->GetAll<Signpost>()[0]->m_Text == "Open");
    CHECK(inn->GetAll<Signpost>()[0]->m_Next == inn->GetBelow<Signpost>(true)->m_Next);
    CHECK(inn->GetTransform().ChildCount() == 2);
    CHECK(inn->GetTransform().Child(0).Object().Tag() == "Dark");
    EndRun();
}

TEST_CASE("instances of a template are independent and share nothing but their assets") {
    const Ref<Template> house = Resources::Load<Template>("Templates/House");
    REQUIRE(house);
    SceneObject& street = SceneObject::Create("Street");
    street.GetTransform().SetPosition({10, 0});
    SceneObject& a = Instantiate(*house, {1, 1}, {}, &street);
    SceneObject& b = Instantiate(*house);
    CHECK(a.Name() == "House(Clone)");
    // The parent stands at (10, 0) and yet the result is (1, 1), so the position passed in is not
    // an offset from the parent.
    CHECK(a.GetTransform().Position() == Vector3(1, 1));
    CHECK(b.GetTransform().Position() == Vector3(2, 0));
    // The way of each instance leads to its own first child, not to that of the other instance.
    CHECK(a.Get<Signpost>()->m_Ways[0] == Ref(a.GetTransform().Child(0)));
    CHECK(b.Get<Signpost>()->m_Ways[0] == Ref(b.GetTransform().Child(0)));
    EndRun();
}
