/*
 * Feeds small pieces of JSON to the object reader and compares the text of the error it throws. A
 * component made for this test offers fields of several kinds, so that each kind can be given a
 * wrong value. Two helpers build the content around the part under test, and a third turns a
 * thrown error into a string. At the end the test makes sure that no object was left behind by any
 * of the reads.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/Frame.h"
#include "engine/object/Transform.h"
#include "engine/resource/ObjectReader.h"
#include "engine/type/Content.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

enum class Mood { Calm, Wild };

class Beast : public Component {
    COMPONENT(Beast, Component)
public:
    void Roar(int) {}
    int m_Teeth = 0;
    float m_Speed = 0;
    Mood m_Mood = Mood::Calm;
    std::vector<Vector2> m_Path;
    Ref<Beast> m_Prey;
    CallList m_Fed;
};

} // namespace
// Stands outside the unnamed namespace, which is closed before this line and opened again after
// it.
ENUM_NAMES(Mood, 0, 1);
namespace {

// The names in quotes are the keys that content uses and that errors repeat, not the names of the
// members. CALL lets a call list reach Roar by its name.
COMPONENT_FIELDS(Beast) {
    FIELD(m_Teeth, "Teeth");
    FIELD(m_Speed, "Speed");
    FIELD(m_Mood, "Mood");
    FIELD(m_Path, "Path");
    FIELD(m_Prey, "Prey");
    FIELD(m_Fed, "Fed");
    CALL(Roar);
}

// Gives the error's text, or an empty string if the content was read. Parsing and reading share
// one try, so faults in the grammar and in the objects arrive the same way.
std::string ErrorOf(const std::string& json) {
    try {
        ObjectReader::Read(Content::Parse(json, "x.json"), "x.json");
        return "";
    } catch (const Error& error) {
        return error.what();
    }
}

// Puts the fields into a Beast on Wolf, a child of Den. Den itself has no Beast, which the cases
// about "Prey" make use of.
std::string WithBeast(const std::string& fields) {
    return R"({ "objects": [ { "name": "Den", "children": [ { "name": "Wolf", "components": [
               { "type": "Beast", )" +
           fields + " } ] } ] } ] }";
}

} // namespace

TEST_CASE("broken content names file, object and key, and nothing of it is made") {
    // Adds keys to Den itself, whereas WithBeast fills a component of its child.
    const auto object = [](const std::string& keys) {
        return R"({ "objects": [ { "name": "Den", )" + keys + " } ] }";
    };
    const std::string wolf = "x.json: /Den/Wolf: Beast.";
    // Each message needs to be only a part of the error. Numbers are checked against the field's
    // own type: 3000000000 is whole but beyond the 2147483647 of a 32-bit int, and 1e99 is beyond
    // a float. The path "../../.." climbs from Wolf past the top, so it finds nothing.
    const std::pair<std::string, std::string> cases[] = {
        {"{ \"objects\": [\n] ]", "line 2"},
        {"{ \"objects\": [], \"objects\": [] }", "the key \"objects\" stands twice in one object"},
        {"{ \"object\": [] }", "there is no key \"object\""},
        {"{ \"objects\": [ {} ] }", "x.json: /: has no \"name\""},
        {object(R"("colour": 1)"), "x.json: /Den.colour: objects have no such key"},
        {object(R"("position": 1)"),
         "x.json: /Den.position: wants numbers [x, y] or [x, y, z], not a whole number"},
        {object(R"("layer": "Sky")"), "there is no layer \"Sky\""},
        {object(R"("active": 1)"), "x.json: /Den.active: wants true or false, not a whole number"},
        {object(R"("components": [ { "type": "Best" } ])"), "x.json: /Den: there is no component \"Best\""},
        {object(R"("children": [ { "template": "Templates/Nowhere" } ])"),
         "x.json: /Den/Templates/Nowhere: there is no Template \"Templates/Nowhere\""},
        {WithBeast(R"("Claws": 4)"), wolf + "Claws: Beast has no such field"},
        {WithBeast(R"("Teeth": 1.5)"), wolf + "Teeth: wants a whole number, not a number"},
        {WithBeast(R"("Teeth": 3000000000)"), wolf + "Teeth: the number 3000000000 is out of range"},
        {WithBeast(R"("Speed": 1e99)"), wolf + "Speed: the number 1e99 is out of range"},
        {WithBeast(R"("Speed": true)"), wolf + "Speed: wants a number, not true or false"},
        {WithBeast(R"("Mood": "Odd")"), wolf + "Mood: \"Odd\" is none of: Calm, Wild"},
        {WithBeast(R"("Path": [ [0, 0], [1] ])"),
         wolf + "Path[1]: wants numbers [x, y], not [a whole number]"},
        {object(
             R"("components": [ { "type": "ScriptMachine", "States": [ { "Name": "A", "Actions": [null] } ] } ])"),
         "x.json: /Den: ScriptMachine: A.Actions[0] is null"},
        {WithBeast(R"("Prey": "/Den/Lamb")"), wolf + "Prey: there is no object \"/Den/Lamb\""},
        {WithBeast(R"("Prey": "/Den")"), wolf + "Prey: \"/Den\" has no Beast"},
        {WithBeast(R"("Prey": ".#2")"), wolf + "Prey: \".#2\" has no Beast"},
        {WithBeast(R"("Prey": "../../..")"), wolf + "Prey: there is no object \"../../..\""},
        {WithBeast(R"("Fed": [ { "target": ".", "call": "Purr" } ])"), "there is no operation Wolf.Purr"},
        {WithBeast(R"("Fed": [ { "target": ".", "call": "Roar" } ])"), "Wolf.Roar takes 1 arguments, not 0"},
        {WithBeast(R"("Fed": [ { "target": ".", "call": "Roar", "args": ["a"] } ])"),
         wolf + "Fed[0]: wants a whole number, not a text"},
    };
    for (const auto& [json, message] : cases) {
        CAPTURE(json);
        CHECK_MESSAGE(ErrorOf(json).find(message) != std::string::npos, ErrorOf(json));
    }
    // Sound content has to pass through the same helper without an error, and null is a valid
    // reference.
    CHECK(ErrorOf(WithBeast(R"("Speed": 2, "Mood": "Wild", "Prey": null)")) == "");

    // Three fields are wrong at once. The reader must gather the errors instead of stopping at the
    // first: three lines have two line ends between them.
    const std::string all = ErrorOf(WithBeast(R"("Teeth": "", "Speed": "", "Mood": "")"));
    CHECK(std::ranges::count(all, '\n') == 2); // all three at once
    // Holds after the good read too, whose result was dropped: reading alone puts no object into
    // the world.
    CHECK(SceneObject::FindAll<Transform>(true).empty());
    // There is no TestWorld in this test, so the run is ended by hand.
    EndRun();
}
