#pragma once

#include <string>

#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

// "Configs/Services": whom the library's helpers turn to when they are called. The game ships with no server.
class ServiceSettings final : public Asset {
    ASSET(ServiceSettings, Asset)
public:
    static ServiceSettings& Current(); // throws when the file is missing

    std::string TimeHost;     // its port is 7079 unless it names one
    std::string ProbeAddress; // a web address that answers when the network is there
    std::string MailServer;   // its port is 25 unless it names one
    std::string MailAccount;
    static std::string MailPassword(); // from ZEPHRIN_MAIL_PASSWORD, so that no file holds it
    std::string QvStartVector;         // eight bytes, for QvTools::Encrypt
    std::string TextKey;               // four characters, for StringEncrypt
};

} // namespace game
