/*
 * Delivers named messages to the handlers added under the same object, name and kinds of arguments
 * and answer. Add and Remove change the lists kept in the run's State; Deliver finds one list,
 * goes through a copy of it and hands each live handler to Call, which logs an ordinary failure so
 * that the rest still run. Nesting notes each message while it is being sent, to stop handlers
 * that send in circles.
 */
#include "engine/message/Messages.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

constexpr size_t kDeepest = 200; // messages that handlers send inside each other; the stack holds far more

// Goes up to the first sender: a handler that caught it would only send again.
class NestedTooDeep : public Error {
public:
    using Error::Error;
};

} // namespace

struct Messages::State {
    using Handlers = std::vector<std::shared_ptr<Handler>>;
    struct Group {
        Ref<SceneObject> object; // empty for global messages
        std::map<std::string, std::map<Kinds, Handlers>, std::less<>> names;
    };

    std::map<uint64_t, Group> groups; // by object; 0: global
    size_t sweepAt = 256;             // groups of objects that are gone are dropped when there are so many
    std::vector<std::string> sending;

    std::map<Kinds, Handlers>* Find(const SceneObject* object, std::string_view name) {
        const auto group = groups.find(object ? object->Id() : 0);
        if (group == groups.end()) return nullptr;
        const auto found = group->second.names.find(name);
        return found == group->second.names.end() ? nullptr : &found->second;
    }
    // Doubling the limit keeps sweeps rare: if 200 of 256 groups are left, the next one comes at
    // 400.
    void Sweep() {
        if (groups.size() < sweepAt) return;
        // Group 0 has no object either, but it holds the global handlers and must stay.
        std::erase_if(groups, [](const auto& group) { return group.first != 0 && !group.second.object; });
        sweepAt = std::max<size_t>(256, groups.size() * 2);
    }

    // Names the messages that are being sent, the outermost first.
    class Nesting {
    public:
        Nesting(State& state, std::string_view name) : m_Sending(state.sending) {
            // Thrown before the name is added: the destructor does not run after an unfinished
            // constructor, so there must be nothing to take back.
            if (m_Sending.size() >= kDeepest) throw NestedTooDeep(Text(name));
            m_Sending.emplace_back(name);
        }
        ~Nesting() { m_Sending.pop_back(); }
        Nesting(const Nesting&) = delete;

    private:
        std::string Text(std::string_view name) const {
            std::vector<std::string> names;
            // Lists each name once: A and B that send each other give "A, B, then A".
            for (const std::string& outer : m_Sending)
                if (std::ranges::find(names, outer) == names.end()) names.push_back(outer);
            std::string text = "messages send each other without end: ";
            for (const std::string& outer : names) text += outer + ", ";
            return text + "then " + std::string(name);
        }
        std::vector<std::string>& m_Sending;
    };
};

void Messages::Add(SceneObject* to, std::string_view name, Kinds kinds, std::shared_ptr<Handler> handler) {
    if (!handler->IsAlive()) return;
    State& state = OfRun<State>();
    state.Sweep();
    State::Group& group = state.groups[to ? to->Id() : 0];
    group.object = to;
    State::Handlers& handlers = group.names[std::string(name)][kinds];
    // Handlers whose target is gone are cleared out when their list is next added to.
    std::erase_if(handlers, [](const auto& old) { return !old->IsAlive(); });
    const bool known = std::ranges::any_of(handlers, [&](const auto& old) { return old->Equals(*handler); });
    if (!known) handlers.push_back(std::move(handler));
}

void Messages::Remove(SceneObject* from, std::string_view name, Kinds kinds, const Handler& handler) {
    auto* named = OfRun<State>().Find(from, name);
    const auto found = named ? named->find(kinds) : decltype(named->end())();
    if (!named || found == named->end()) return;
    // Sets the mark as well as comparing: a Deliver under way holds a copy of the list and skips
    // handlers marked as removed.
    std::erase_if(found->second, [&](const auto& old) { return old->removed = old->Equals(handler); });
    // An empty list left here would make Deliver log a mismatch for other arguments, though nobody
    // listens.
    if (found->second.empty()) named->erase(found);
}

std::any Messages::Deliver(SceneObject* to, std::string_view name, Kinds kinds, const void* arguments) {
    State& state = OfRun<State>();
    const auto* named = state.Find(to, name);
    if (!named || named->empty()) return {};
    const auto found = named->find(kinds);
    if (found == named->end()) {
        Log::Once(LogKind::Note, "The handlers of \"" + std::string(name) +
                                     "\" take other arguments than one of its senders gives");
        return {};
    }
    const State::Nesting nesting(state, name);
    std::any answer;
    for (const auto& handler : State::Handlers(found->second)) { // a copy: handlers add and remove
        if (!handler->removed && handler->IsAlive()) Call(*handler, name, arguments, answer);
        // Handlers that return nothing leave the answer empty, so a Send goes on to the last of
        // them.
        if (answer.has_value()) break;
    }
    return answer;
}

void Messages::Call(const Handler& handler, std::string_view name, const void* arguments, std::any& answer) {
    try {
        handler.Call(arguments, answer);
    } catch (const NestedTooDeep&) {
        // Passes through each Call on the way out; if it were logged here, the outer handlers
        // would go on sending.
        throw;
    } catch (const std::exception& error) {
        Log::Error(handler.Owner(), std::string(name) + ": " + error.what());
    }
}

} // namespace engine
