#pragma once

#include <string>
#include <vector>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

// Sends mail through the server of "Configs/Services", such as a log from a tester's device.
namespace game::Util::MailHelper {

// For the rest of the run, in place of the settings' account; there is no receiver before it.
void Init(std::string email, std::string pass, std::string scndEmail);

// Throws for an address that is none or a file that cannot be read; then nothing is sent. All later failures
// are logged and reach onSend, which is called in a later frame.
void SendMail(const std::string& subject, const std::string& body,
              const std::vector<std::string>& Attachments, Callback<void(bool)> onSend = {});
void SendMail(const std::string& subject, const std::string& body, const std::string& AttachmentPaths,
              Callback<void(bool)> onSend = {});

} // namespace game::Util::MailHelper
