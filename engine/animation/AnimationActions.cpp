// The actions with which script machines start animations.

#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/base/Error.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptMachine.h"

namespace engine {

namespace {

// The first component of this class on the target; throws when there is none.
template <class T>
T& OnTarget(const ScriptTarget& target, const ScriptAction& action) {
    const Ref<SceneObject> object = target.Of(action);
    const Ref<T> found = object->Get<T>();
    if (!found) throw Error(object->Path() + " has no " + T::StaticType().Name());
    return *found;
}

class PlayState final : public ScriptAction {
    SCRIPT_ACTION(PlayState, ScriptAction)
public:
    void OnEnter() override {
        Finish();
        OnTarget<Animator>(m_Target, *this).Play(m_State);
    }

private:
    ScriptTarget m_Target;
    std::string m_State;
};
SCRIPT_ACTION_FIELDS(PlayState) {
    FIELD(m_Target, "Target");
    FIELD(m_State, "State");
}

class PlayTimeline final : public ScriptAction {
    SCRIPT_ACTION(PlayTimeline, ScriptAction)
public:
    void OnEnter() override {
        Finish();
        OnTarget<Timeline>(m_Target, *this).Play();
    }

private:
    ScriptTarget m_Target;
};
SCRIPT_ACTION_FIELDS(PlayTimeline) { FIELD(m_Target, "Target"); }

} // namespace
} // namespace engine
