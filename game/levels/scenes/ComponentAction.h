#pragma once

#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"
#include "engine/script/ActionFields.h"
#include "engine/script/ScriptAction.h"
#include "game/foundation/Names.h"

namespace game {

// Does one thing to the T of its target, and finishes. Without a T it complains, and its state stays.
// Derived classes describe "target" as a field of their own.
template <class T>
class ComponentAction : public ScriptAction {
protected:
    explicit ComponentAction(const char* complaint) : m_Complaint(complaint) {}

    virtual void Act(T& component) = 0;

    void OnEnter() override {
        if (!m_Found && target) m_Found = target->template Get<T>();
        if (!m_Found) return Log::Error(Object(), m_Complaint);
        Act(*m_Found);
        Finish();
    }

    Ref<SceneObject> target;

private:
    const char* m_Complaint;
    Ref<T> m_Found;
};

} // namespace game
