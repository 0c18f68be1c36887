#pragma once

#include "engine/object/SceneObject.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"
#include "game/foundation/Names.h"

namespace game {

void KeepForRun(Referable* made, Referable*& slot); // owns it; empties the slot when it ends

// One plain object of a class for the whole run, made at its first use: class SaveMgr : public
// Singleton<SaveMgr>.
template <class T>
class Singleton : public Referable { // so callbacks can be bound to it
public:
    static T& Instance() {
        if (!s_Current) KeepForRun(new T(), s_Current);
        return static_cast<T&>(*s_Current);
    }
    static bool Exists() { return s_Current != nullptr; }

    // The next Instance() makes a new one. The old one stays as it is, for whoever holds it, until the run
    // ends.
    void SelfDispose() { s_Current = nullptr; }

protected:
    Singleton() = default;

private:
    static inline Referable* s_Current = nullptr;
};

// One component of a class, on an object of its own that survives scene loads.
// It is a second base beside Component: class ExplodableMgr : public Component, public
// SingletonScene<ExplodableMgr>.
template <class T>
class SingletonScene {
public:
    static T& Instance() {
        Ref<T>& slot = Slot();
        if (!slot) {
            SceneObject& object = SceneObject::Create(T::StaticType().Name());
            slot = object.Add<T>();
            KeepAcrossScenes(object);
        }
        return *slot;
    }
    void SelfDispose() {
        Destroy(static_cast<T*>(this)->Object());
        Slot() = nullptr;
    }

private:
    static Ref<T>& Slot() {
        static Ref<T> slot;
        return slot;
    }
};

} // namespace game
