/*
 * Checks which callbacks count as the same, which handlers a message reaches, what happens when
 * handlers change or fail during a send, how questions are answered and how endless sending ends.
 * Handlers add marks to a shared text, which Taken hands over and empties, so the order of calls
 * can be read from it. Each case ends with EndRun, after which its handlers no longer hear.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "tests/Heard.h"

using namespace engine;

namespace {

class Listener : public Component {
    COMPONENT(Listener, Component)
public:
    std::string m_Mark = "m";
    void Hear() { heard += m_Mark; }
    void HearNumber(int number) { heard += m_Mark + std::to_string(number); }
    bool Answer(int number) { return number > 3; }
};
COMPONENT_FIELDS(Listener) {}

class LoudListener final : public Listener {
    COMPONENT(LoudListener, Listener)
public:
    void Shout() { heard += "!"; }
};
COMPONENT_FIELDS(LoudListener) {}

} // namespace

TEST_CASE("callbacks are equal when they call the same function of the same target") {
    LoudListener& one = SceneObject::Create("One").Add<LoudListener>();
    LoudListener& other = SceneObject::Create("Other").Add<LoudListener>();
    const auto hear = Bind<&Listener::Hear>(one);
    CHECK(hear == Bind<&Listener::Hear>(static_cast<Listener&>(one)));
    CHECK(hear != Bind<&Listener::Hear>(other));
    CHECK(hear != Bind<&LoudListener::Shout>(one));
    // A callback made from a lambda equals its copies, but not another one made alike by Say.
    // Plain functions, as with Taken below, are compared by which function they are.
    const Callback<void()> lambda = Say("a"), copy = lambda;
    CHECK(lambda == copy);
    CHECK(lambda != Say("a"));
    CHECK(Callback<std::string()>(Taken) == Callback<std::string()>(Taken));
    hear();
    DestroyNow(one);
    // The target is gone, so this call does nothing and only one m is heard.
    hear();
    CHECK(Taken() == "m");
    EndRun();
}

TEST_CASE("a message finds its handlers by name, kinds of arguments and object") {
    SceneObject& door = SceneObject::Create("Door");
    SceneObject& lamp = SceneObject::Create("Lamp");
    const auto hears = [](const char* mark) { return [mark](auto...) { heard += mark; }; };
    Messages::Add("A", Callback<void()>(hears("none ")));
    Messages::Add("A", Callback<void(int)>(hears("int ")));
    Messages::Add("A", Callback<void(float)>(hears("float ")));
    Messages::Add("A", Callback<void(bool)>(hears("bool ")));
    Messages::Add("A", Callback<void(const std::string&)>(hears("text ")));
    Messages::Add("A", Callback<void(Value)>(hears("value ")));
    Messages::Add("A", Callback<void(int, float, std::string)>(hears("three ")));
    Messages::Add(" A", Callback<void()>(hears("blank ")));
    Messages::AddTo(door, "A", Callback<void()>(hears("door ")));
    // Each send reaches one handler, by the kinds of its arguments: size_t goes to int, double to
    // float, a literal to text. The name must match to the blank, and the door's handler hears
    // none of these.
    Messages::Send("A");
    Messages::Send("A", size_t(1));
    Messages::Send("A", 1.5);
    Messages::Send("A", true);
    Messages::Send("A", "x");
    Messages::Send("A", Value(1));
    Messages::Send("A", short(1), 2.0, "x");
    Messages::Send(" A");
    CHECK(Taken() == "none int float bool text value three blank ");
    std::string log;
    const uint64_t id = Log::Subscribe([&](const LogEntry& entry) { log += entry.text + "|"; });
    // Arguments that fit no handler are logged once, however often they are sent; a name without
    // handlers logs nothing.
    Messages::Send(" A", 1);
    Messages::Send(" A", 1);
    Messages::Send("nobody");
    Log::Unsubscribe(id);
    CHECK(log == "The handlers of \" A\" take other arguments than one of its senders gives|");
    Messages::SendTo(door, "A");
    Messages::SendTo(door.GetTransform(), "A");
    Messages::SendTo(Ref<Transform>(door.GetTransform()), "A");
    Messages::SendTo(lamp, "A");
    CHECK(Taken() == "door door door ");
    EndRun();
    Messages::Send("A");
    CHECK(Taken() == "");
}

TEST_CASE("handlers leave and join while a message is on its way") {
    Listener& first = SceneObject::Create("First").Add<Listener>();
    Listener& second = SceneObject::Create("Second").Add<Listener>();
    second.m_Mark = "n";
    Messages::Add("A", Bind<&Listener::Hear>(first));
    Messages::Add("A", Callback<void()>([] { throw Error("a handler that fails"); }));
    Messages::Add("A", Callback<void()>([&] {
                      Messages::Remove("A", Bind<&Listener::Hear>(second));
                      Messages::Add("A", Bind<&Listener::Hear>(first)); // known
                      Messages::Add("A", Say("late"));
                  }));
    Messages::Add("A", Bind<&Listener::Hear>(second));
    Messages::Add("A", Say("end"));
    first.Object().SetActive(false); // still hears
    // The second listener is removed before its turn and stays silent, the known one is not added
    // twice, the failing one stops nobody, and what joins waits for the next send. Each send adds
    // another late, so the third, with the first listener destroyed, ends in two.
    Messages::Send("A");
    CHECK(Taken() == "mend");
    Messages::Send("A");
    CHECK(Taken() == "mendlate");
    DestroyNow(first);
    Messages::Send("A");
    CHECK(Taken() == "endlatelate");
    EndRun();
}

TEST_CASE("a question gets the first answer") {
    Listener& machine = SceneObject::Create("Machine").Add<Listener>();
    CHECK(!Messages::AskOne<bool>(machine, "FITS", 5).has_value());
    Messages::AddTo(machine, "FITS", Bind<&Listener::Answer>(machine));
    Messages::AddTo(machine, "FITS", Callback<bool(int)>([](int) { return false; }));
    // The first handler finds 5 > 3, and the second's false no longer counts. With 2 the answer is
    // false, which is still an answer, unlike no value at all.
    CHECK(Messages::AskOne<bool>(machine, "FITS", 5) == true);
    CHECK(Messages::AskOne<bool>(machine, "FITS", 2) == false);
    CHECK(!Messages::Ask<bool>("FITS", 5).has_value());
    EndRun();
}

TEST_CASE("messages that send each other without end throw with their names") {
    // With two sends in each handler the calls would double at every level if this error were
    // swallowed like that of the failing handler above; it must reach the outermost Send.
    Messages::Add("PING", Callback<void()>([] { Messages::Send("PONG"), Messages::Send("PONG"); }));
    Messages::Add("PONG", Callback<void()>([] { Messages::Send("PING"), Messages::Send("PING"); }));
    CHECK_THROWS_WITH_AS(Messages::Send("PING"),
                         "messages send each other without end: PING, PONG, then PING", Error);
    EndRun();
}
