/*
 * Lets one program at a time use the folder of the saves, by a lock on a file in it. ClaimSaves
 * opens and locks that file; KeepClaim checks that the path still leads to it and claims anew if
 * not. Both work on the run's one Claim, and a loss that KeepClaim has found is final.
 */
#include "engine/store/SaveClaim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <string>
#include <utility>

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

// Locked for as long as it is open, so that a killed program leaves no claim behind.
struct Claim {
    ~Claim() { Close(); }
    void Close() {
        if (file >= 0) close(std::exchange(file, -1));
    }
    int file = -1;
    // Until ClaimSaves has found a folder nothing is wanted, and KeepClaim has nothing to check.
    bool isWanted = false, isLost = false;
};

std::string LockPath() {
    const std::string folder = Application::SaveFolder();
    return folder.empty() ? "" : folder + "Lock";
}

int OpenLock(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    constexpr int kMode = 0644;
    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, kMode);
    // A lock needs no right to write, so a file open for reading does as well.
    return file >= 0 ? file : open(path.c_str(), O_RDONLY | O_CLOEXEC); // another user's, or a copied one
}

bool IsStillThere(int file, const std::string& path) {
    struct stat ours, there;
    // A deleted file lives on while it is open, and so does its lock, but others would lock the
    // new file at this path. Only inode and device together tell the two apart.
    return fstat(file, &ours) == 0 && stat(path.c_str(), &there) == 0 && ours.st_ino == there.st_ino &&
           ours.st_dev == there.st_dev;
}

} // namespace

bool ClaimSaves() {
    const std::string path = LockPath();
    if (path.empty()) return true;
    Claim& claim = OfRun<Claim>();
    claim.isWanted = true;
    // The lock belongs to the open file, not to the program: a second one opened beside it would
    // be refused by our own first.
    claim.Close();
    claim.file = OpenLock(path);
    // Some disks know no locks: there everybody may play.
    if (claim.file < 0 || flock(claim.file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    claim.Close();
    return false;
}

bool KeepClaim() {
    Claim& claim = OfRun<Claim>();
    if (!claim.isWanted || claim.isLost || IsStillThere(claim.file, LockPath())) return !claim.isLost;
    claim.isLost = !ClaimSaves();
    if (claim.isLost) Log::Error("Another program has taken the saves: nothing is saved any more");
    return !claim.isLost;
}

} // namespace engine
