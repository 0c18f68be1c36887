/*
 * Binds the asset's fields to their names in the file and loads it from one fixed path. The mail
 * password alone comes from the environment.
 */
#include "game/foundation/ServiceSettings.h"

#include <cstdlib>

#include "engine/base/Error.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"

namespace game {

ASSET_FIELDS(ServiceSettings) {
    FIELD(TimeHost, "TimeHost");
    FIELD(ProbeAddress, "ProbeAddress");
    FIELD(MailServer, "MailServer");
    FIELD(MailAccount, "MailAccount");
    FIELD(QvStartVector, "QvStartVector");
    FIELD(TextKey, "TextKey");
}

ServiceSettings& ServiceSettings::Current() {
    const Ref<ServiceSettings> settings = Resources::Load<ServiceSettings>("Configs/Services");
    if (!settings) throw Error("there is no Configs/Services");
    return *settings;
}

std::string ServiceSettings::MailPassword() {
    const char* password = std::getenv("ZEPHRIN_MAIL_PASSWORD");
    // getenv gives null for an unset variable, and a std::string must not be built from null.
    return password ? password : "";
}

} // namespace game
