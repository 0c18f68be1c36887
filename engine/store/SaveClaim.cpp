#include "engine/store/SaveClaim.h"

#include <sys/file.h>

#include <cstdio>
#include <memory>

#include "engine/base/Application.h"
#include "engine/run/Run.h"

namespace engine {

namespace {
// Locked for as long as it is open, so that a killed program leaves no claim behind.
struct Claim {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file{nullptr, std::fclose};
};
} // namespace

bool ClaimSaves() {
    const std::string folder = Application::SaveFolder();
    if (folder.empty()) return true;
    auto& file = OfRun<Claim>().file;
    file.reset(std::fopen((folder + "Lock").c_str(), "ae"));
    // Some disks know no locks: there everybody may play.
    if (!file || flock(fileno(file.get()), LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    file.reset();
    return false;
}

} // namespace engine
