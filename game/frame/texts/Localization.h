#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Shows something in the player's language, and again when "MSG_LANGUAGE_CHANGE" comes.
class Localization : public Component {
    COMPONENT(Localization, Component)
public:
    virtual void SetData(int id); // nothing happens without the component that shows it
    bool IsCompExist() { return InitComp(); }

protected:
    void OnStart() override;

    virtual bool InitComp() = 0; // looks for it; false when there is none
    virtual void LanguageChange();
    virtual void LocalizeProcess() = 0;
    void ListenToLanguage();

    int ID = 0; // what it shows at its start
    bool SelfInit = false;
    int id = 0; // what it shows now, 0: nothing yet
};

// What shows it is a T beside it.
template <class T>
class LocalizationBase : public Localization {
public:
    Ref<T> GetComp() const { return comp; }

protected:
    bool InitComp() override {
        if (comp) return true;
        comp = Get<T>();
        ListenToLanguage();
        return bool(comp);
    }

    Ref<T> comp;
};

} // namespace game
