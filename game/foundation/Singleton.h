#pragma once

#include <memory>

#include "engine/object/SceneObject.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"
#include "game/foundation/Names.h"

namespace game {

// One plain object of a class for the whole run, made at its first use: class SaveMgr : public
// Singleton<SaveMgr>.
template <class T>
class Singleton : public Referable { // so callbacks can be bound to it
public:
    static T& Instance() {
        std::shared_ptr<T>& slot = Slot();
        if (!slot) {
            slot = std::make_shared<T>();
            AtRunEnd([made = std::weak_ptr<T>(slot)] {
                if (!made.expired() && made.lock() == Slot()) Slot().reset();
            });
        }
        return *slot;
    }
    static std::shared_ptr<T> Shared() { return Instance(), Slot(); } // for who must outlive a SelfDispose
    static bool Exists() { return Slot() != nullptr; }

    // The next Instance() makes a new one. The old one ends when nobody holds it any more: return soon after.
    void SelfDispose() { Slot().reset(); }

protected:
    Singleton() = default;

private:
    static std::shared_ptr<T>& Slot() {
        static std::shared_ptr<T> slot;
        return slot;
    }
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
