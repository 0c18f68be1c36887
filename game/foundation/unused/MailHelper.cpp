/*
 * Keeps one mailbox for the run, makes a letter from it and lets a routine wait for the transfer
 * and report how it ended. Init replaces the whole mailbox, so it must come before the SendMail
 * that is to use it. The files are read and the transfer is started before SendMail returns.
 */
#include "game/foundation/unused/MailHelper.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/codec/Files.h"
#include "engine/net/Transfer.h"
#include "engine/run/Routine.h"
#include "engine/run/Run.h"
#include "game/foundation/ServiceSettings.h"

namespace game::Util::MailHelper {

namespace {

struct Mailbox {
    std::string mEmailAcount = ServiceSettings::Current().MailAccount;
    std::string mEmailPassword = ServiceSettings::MailPassword();
    // One blank entry, which is no address, until Init puts a receiver in its place.
    std::vector<std::string> mReceiver{" "};
};

Routine Deliver(std::shared_ptr<net::Transfer> transfer, Callback<void(bool)> onSend) {
    // Waits a frame before the first look as well, so onSend does not run inside SendMail even
    // when the transfer is over at once.
    do co_await NextFrame();
    while (!transfer->Advance());
    if (!transfer->Failure().empty()) Log::Error("the mail was not sent: " + transfer->Failure());
    onSend(transfer->Failure().empty());
}

} // namespace

void Init(std::string email, std::string pass, std::string scndEmail) {
    OfRun<Mailbox>() = {std::move(email), std::move(pass), {std::move(scndEmail)}};
}

void SendMail(const std::string& subject, const std::string& body,
              const std::vector<std::string>& Attachments, Callback<void(bool)> onSend) {
    const Mailbox& box = OfRun<Mailbox>();
    net::Letter letter{.server = ServiceSettings::Current().MailServer,
                       .sender = box.mEmailAcount,
                       .password = box.mEmailPassword,
                       .receivers = box.mReceiver,
                       .subject = subject,
                       .body = body,
                       .attachments = {},
                       .isUrgent = true};
    // The letter gets the bare file name: "logs/a.txt" is attached as "a.txt".
    for (const std::string& path : Attachments)
        letter.attachments.push_back({std::filesystem::path(path).filename(), codec::ReadFile(path)});
    // The routine shares ownership of the transfer, which has to outlive this call.
    StartFreeRoutine(
        Deliver(std::make_shared<net::Transfer>(net::Transfer::Send(letter)), std::move(onSend)));
}

void SendMail(const std::string& subject, const std::string& body, const std::string& AttachmentPaths,
              Callback<void(bool)> onSend) {
    SendMail(subject, body, std::vector{AttachmentPaths}, std::move(onSend));
}

} // namespace game::Util::MailHelper
