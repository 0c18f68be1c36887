#pragma once

#include <string>
#include <string_view>

#include "engine/object/Ref.h"
#include "engine/type/Describe.h"

namespace engine {

class ContentReader;
class SceneObject;
class ScriptMachine;

// What a state of a ScriptMachine does. Its fields keep their values between entries.
class ScriptAction : public Referable {
    DESCRIBED_ROOT(ScriptAction)
public:
    virtual void OnReset() {} // before the fields are read from content: set defaults
    virtual void OnEnter() {} // its state was entered
    virtual void OnFrame() {} // each frame until it has finished; not while time stands still

    // A fault of the parameters, as text; empty when they are fine. Asked when the content is loaded.
    virtual std::string Check() const { return {}; }

    void Finish(); // when all actions of a state have finished, the machine gets the event "Finished"
    void Send(std::string_view event); // to the own machine, also after the state was left
    SceneObject& Object() const;       // holds the machine
    ScriptMachine& Machine() const;

    // For callbacks of what the action starts: does nothing once the state was left, so that late answers
    // reach neither a dead action nor its next entry.
    template <class F>
    auto ThisRun(F callback) {
        return [callback = std::move(callback), action = Ref<ScriptAction>(*this),
                run = Run()](auto&&... arguments) mutable {
            if (action && action->Run() == run) callback(std::forward<decltype(arguments)>(arguments)...);
        };
    }

    void CheckFields(ContentReader& reader) const;

private:
    friend class ScriptMachine;
    int Run() const; // changes whenever the machine leaves a state

    Ref<ScriptMachine> m_Machine;
    bool m_Finished = false;
};

} // namespace engine

// SCRIPT_ACTION(Delay, ScriptAction) stands first in the class; the fields follow in the .cpp, with
// engine/script/ActionFields.h.
#define SCRIPT_ACTION(Class, Base) DESCRIBED(Class, Base)
#define SCRIPT_ACTION_FIELDS(Class) DESCRIBED_FIELDS(Class)
