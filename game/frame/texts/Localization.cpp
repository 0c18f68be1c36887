/*
 * Start and language change both lead to SetData, which has the derived class show the id. The id
 * is stored only once the component is found, so LocalizeProcess can rely on both.
 */
#include "game/frame/texts/Localization.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(Localization) {
    FIELD(ID, "ID");
    FIELD(SelfInit, "SelfInit");
}

void Localization::OnStart() {
    if (SelfInit) SetData(ID);
}

void Localization::ListenToLanguage() {
    Messages::Add("MSG_LANGUAGE_CHANGE", Bind<&Localization::LanguageChange>(*this));
}

void Localization::SetData(int newId) {
    if (!IsCompExist()) return;
    id = newId;
    LocalizeProcess();
}

void Localization::LanguageChange() {
    if (id != 0) SetData(id);
}

} // namespace game
