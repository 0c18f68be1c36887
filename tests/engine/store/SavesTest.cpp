/*
 * Checks that saved values outlive a run, and what becomes of them when files, folders or locks
 * are disturbed. Folder points XDG_DATA_HOME at a scratch directory; a case then writes with
 * Saves::Set and calls EndRun, after which Get has to read from disk again. Where a case disturbs
 * files that were just set, it calls AwaitDisk or EndRun first, so that pending writes do not
 * cross its own. The values belong to the whole process, so EndRun also keeps one case's values
 * out of the next.
 */
#include <doctest/doctest.h>
#include <fcntl.h>
#include <stdlib.h>
#include <sys/file.h>
#include <sys/inotify.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <climits>
#include <cmath>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/store/Preferences.h"
#include "engine/store/SaveClaim.h"
#include "tests/ScratchFolder.h"

using namespace engine;

namespace {

enum class Quality { None, Low = 360 };

// A save folder of the test's own.
class Folder {
public:
    // Both members are initialised before this body runs, so m_Former has already read the old
    // value when the variable is overwritten.
    Folder() { setenv("XDG_DATA_HOME", m_Folder.path.c_str(), 1); }
    ~Folder() {
        // The run must end while the variable still names the scratch folder, or late writes could
        // land in the former one. m_Folder itself is destroyed after this body.
        EndRun();
        setenv("XDG_DATA_HOME", m_Former.c_str(), 1);
    }
    // A copy would end the run and restore the variable a second time, too early for the original.
    Folder(const Folder&) = delete;

private:
    const ScratchFolder m_Folder;
    const std::string m_Former = getenv("XDG_DATA_HOME");
};

} // namespace

TEST_CASE("saved values are there in the next run, each under its own type") {
    Folder folder;
    Saves::Set("A.sav", "bool", true);
    Saves::Set("A.sav", "int", INT_MIN);
    // 0.1 has no exact binary form, so the equality below holds only if enough digits are written.
    Saves::Set("A.sav", "float", 0.1f);
    // Without a fraction the number could come back as an int; it must still be found as a float.
    Saves::Set("A.sav", "whole", 3.0f);
    Saves::Set("A.sav", "text", "\"机器人\"\n");
    Saves::Set("A.sav", "quality", Quality::Low);
    Saves::Set("B.sav", "int", 5);
    EndRun();
    // The fallbacks differ from what was saved, so a lost value cannot pass by accident.
    CHECK(Saves::Get("A.sav", "bool", false));
    CHECK(Saves::Get("A.sav", "int", 0) == INT_MIN);
    CHECK(Saves::Get("A.sav", "float", 0.0f) == 0.1f);
    CHECK(Saves::Get("A.sav", "whole", 0.0f) == 3.0f);
    CHECK(Saves::Get("A.sav", "text", "") == "\"机器人\"\n");
    CHECK(Saves::Get("A.sav", "quality", Quality::None) == Quality::Low);
    CHECK(Saves::Get("B.sav", "int", 0) == 5);
    CHECK(Saves::Get("A.sav", "int", 0.5f) == 0.5f); // another type, nothing is converted
    CHECK(Saves::Get("A.sav", "missing", 7) == 7);

    // One key goes from A.sav and the whole of B.sav. The second EndRun shows that removals reach
    // the disk too, while the neighbour "float" survives.
    Saves::Delete("A.sav", "int");
    Saves::DeleteFile("B.sav");
    EndRun();
    CHECK(!Saves::Has("A.sav", "int"));
    CHECK(Saves::Has("A.sav", "float"));
    CHECK(!Saves::Has("B.sav", "int"));
}

TEST_CASE("an interrupted write keeps the old values, and a damaged file is put aside") {
    Folder folder;
    Saves::Set("A.sav", "step", 4);
    // A.sav with step 4 has to be on disk before the half-written neighbour is laid beside it.
    Saves::AwaitDisk();
    const std::string path = Application::SaveFolder() + "A.sav";
    std::ofstream(path + ".new") << "{ \"step\": 5"; // the program ended before the rename
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 4);
    // Forgets the loaded values; otherwise the next Get would answer from memory and not meet the
    // damaged text.
    EndRun();
    std::ofstream(path) << "{ \"step\": 5";
    CHECK(Saves::Get("A.sav", "step", 0) == 0);
    CHECK(std::filesystem::exists(path + ".damaged"));
    Saves::Set("A.sav", "step", 6);
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 6);
    EndRun();
    // The brackets are balanced, but a parser that calls itself for each level would run out of
    // stack. Such depth has to count as damage, not end the program.
    std::ofstream(path) << std::string(400000, '[') << std::string(400000, ']');
    CHECK(!Saves::Has("A.sav", "step"));
    CHECK(Saves::WorstTrouble() == Saves::Trouble::Lost);
    // The first damaged text, { "step": 5, has 11 bytes, the second 800000, so the size tells
    // which one bears the plain name.
    CHECK(std::filesystem::file_size(path + ".damaged") < 20); // the first one is kept
    CHECK(std::filesystem::exists(path + ".damaged2"));
}

TEST_CASE("what a later version has saved stays in the file") {
    Folder folder;
    const std::string path = Application::SaveFolder() + "A.sav";
    std::ofstream(path) << R"({ "step": 4, "big": 18446744073709551615, "list": [1, null], "none": null })";
    // The largest unsigned 64-bit number does not fit an int, so the fallback 7 comes back.
    CHECK(Saves::Get("A.sav", "big", 7) == 7);
    // Changing one key has the whole file written anew, and with it the entries that no Get here
    // can return.
    Saves::Set("A.sav", "step", Saves::Get("A.sav", "step", 0) + 1);
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 5);
    std::ostringstream text;
    text << std::ifstream(path).rdbuf();
    // The digits are compared as text: a detour through a double would round them to ...616.
    CHECK(text.str().find("18446744073709551615") != std::string::npos);
    CHECK(text.str().find("\"none\": null") != std::string::npos);
}

TEST_CASE("a folder that goes away is made again, with all that was in its files") {
    Folder folder;
    Saves::Set("A.sav", "step", 4);
    Saves::Set("B.sav", "other", 1);
    Saves::AwaitDisk();
    std::filesystem::remove_all(Application::SaveFolder());
    // Only B.sav changes after the loss, yet A.sav must return as well, from what is held in
    // memory.
    Saves::Set("B.sav", "other", 2);
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 4);
    CHECK(Saves::Get("B.sav", "other", 0) == 2);
    CHECK(Saves::WorstTrouble() == Saves::Trouble::None);
}

TEST_CASE("one program has the saves for itself, until it ends or is killed") {
    Folder folder;
    // Carries the child's answer to the parent, which must not try its own claim before the child
    // has made one.
    int ready[2];
    REQUIRE(pipe(ready) == 0);
    const pid_t other = fork();
    if (other == 0) {
        const char claimed = ClaimSaves();
        // The child keeps its claim by staying alive here until it is killed.
        if (write(ready[1], &claimed, 1) == 1) pause();
        // Leaves without running destructors or exit handlers, which the child has inherited from
        // the test run.
        _exit(0);
    }
    char claimed = false;
    CHECK(read(ready[0], &claimed, 1) == 1);
    CHECK(claimed);
    CHECK(!ClaimSaves());
    // SIGKILL cannot be caught, so the child gets no chance to give up its claim; the claim must
    // vanish with the process.
    kill(other, SIGKILL);
    // Waits until the child is really gone. Without this the next claim could still meet the old
    // one.
    waitpid(other, nullptr, 0);
    CHECK(ClaimSaves());
    close(ready[0]);
    close(ready[1]);
}

// Another program has a descriptor of its own, and so is refused where this one holds the lock.
static bool CanOthersClaim() {
    const int lock = open((Application::SaveFolder() + "Lock").c_str(), O_RDONLY);
    // LOCK_NB makes a held lock an immediate failure instead of a wait.
    const bool can = flock(lock, LOCK_EX | LOCK_NB) == 0;
    // Closing also drops the lock if it was obtained, so asking leaves no claim behind.
    close(lock);
    return can;
}

TEST_CASE("who loses the folder during play claims the new one, unless another program was faster") {
    Folder folder;
    REQUIRE(ClaimSaves());
    Saves::Set("A.sav", "step", 4);
    Saves::AwaitDisk();
    // The lock file goes too. The lock still held on the deleted file keeps nobody out, so a new
    // one must be taken in the new folder.
    std::filesystem::remove_all(Application::SaveFolder());
    Saves::Set("A.sav", "step", 5);
    Saves::AwaitDisk();
    CHECK(!CanOthersClaim());
    CHECK(Saves::WorstTrouble() == Saves::Trouble::None);

    const std::string lock = Application::SaveFolder() + "Lock";
    // Plays the faster program: a new file under the same name, locked through another descriptor.
    std::filesystem::remove(lock);
    const int other = open(lock.c_str(), O_RDWR | O_CREAT, 0644);
    REQUIRE(flock(other, LOCK_EX) == 0);
    Saves::Set("A.sav", "step", 6);
    // The other lock is gone before step 7 is set, but the folder stays lost for this run: neither
    // 6 nor 7 is written, and 5 is found at the end.
    close(other);
    Saves::Set("A.sav", "step", 7);
    CHECK(Saves::WorstTrouble() == Saves::Trouble::Unwritten);
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 5);
}

TEST_CASE("a save file that is a link stays one") {
    Folder folder;
    const std::string path = Application::SaveFolder() + "A.sav", target = path + ".elsewhere";
    std::ofstream(target) << R"({ "step": 4 })";
    std::filesystem::create_symlink(target, path);
    Saves::Set("A.sav", "step", 5);
    EndRun();
    // Renaming a new file onto the link would replace it, so the write has to go to the link's
    // target.
    CHECK(std::filesystem::is_symlink(path));
    CHECK(Saves::Get("A.sav", "step", 0) == 5);
}

TEST_CASE("a save that cannot be opened is left alone") {
    Folder folder;
    Saves::Set("A.sav", "step", 4);
    EndRun();
    rlimit usual;
    getrlimit(RLIMIT_NOFILE, &usual);
    // With a soft limit of 0 no further file can be opened, while open descriptors go on working.
    // The hard limit stays, so that the soft one can be raised again.
    const rlimit noFiles{0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &noFiles);
    // Kept in a variable so that the limit is restored before any check reports.
    const int step = Saves::Get("A.sav", "step", 0);
    setrlimit(RLIMIT_NOFILE, &usual);
    CHECK(step == 0);
    CHECK(Saves::WorstTrouble() == Saves::Trouble::Unwritten);
    // The old content was never read, so neither a new value nor a deletion may touch the file: 4
    // remains.
    Saves::Set("A.sav", "step", 1);
    Saves::DeleteFile("A.sav");
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 4);
}

TEST_CASE("a write that failed is tried again with the next one, and at the run's end") {
    // The first round retries through a write to another file, the second leaves the retry to
    // EndRun.
    for (bool writesAgain : {true, false}) {
        Folder folder;
        const std::string path = Application::SaveFolder() + "A.sav";
        std::filesystem::create_directory(path + ".new"); // stands in the way
        Saves::Set("A.sav", "step", 4);
        Saves::AwaitDisk();
        CHECK(Saves::WorstTrouble() == Saves::Trouble::Unwritten);
        std::filesystem::remove(path + ".new");
        if (writesAgain) Saves::Set("B.sav", "other", 1);
        // No AwaitDisk comes before this: the retry must be finished when Set returns.
        CHECK(std::filesystem::exists(path) == writesAgain);
        CHECK((Saves::WorstTrouble() == Saves::Trouble::None) == writesAgain);
        EndRun();
        CHECK(Saves::Get("A.sav", "step", 0) == 4);
    }
}

TEST_CASE("after a failure the files are written in the order in which they changed") {
    Folder folder;
    const std::string path = Application::SaveFolder();
    // The inner folders keep the obstacles from being empty, so that a plain remove cannot clear
    // them.
    for (const char* file : {"A.sav.new/in", "B.sav.new/in"})
        std::filesystem::create_directories(path + file);
    // B.sav changes again after A.sav but keeps its earlier place in the queue.
    for (const char* file : {"B.sav", "A.sav", "B.sav"}) Saves::Set(file, "step", 1);
    Saves::AwaitDisk();
    for (const char* file : {"A.sav.new", "B.sav.new"}) std::filesystem::remove_all(path + file);
    // Non-blocking, so that a missing event fails the check below instead of hanging the test.
    const int watch = inotify_init1(IN_NONBLOCK);
    // Reports files renamed into the folder, the last step of a write, in the order in which it
    // happens.
    inotify_add_watch(watch, path.c_str(), IN_MOVED_TO);
    Saves::Set("C.sav", "step", 1);
    Saves::AwaitDisk();
    std::string order;
    alignas(inotify_event) char events[4096];
    const ssize_t size = read(watch, events, sizeof events);
    // Events vary in length: a header, then len bytes of padded name. After a failed read size is
    // -1 and order stays empty.
    for (ssize_t at = 0; at < size;
         at += ssize_t(sizeof(inotify_event)) + reinterpret_cast<inotify_event*>(events + at)->len)
        order += reinterpret_cast<inotify_event*>(events + at)->name[0];
    close(watch);
    CHECK(order == "BAC");
}

TEST_CASE("what cannot be saved is refused and changes nothing") {
    Saves::StayInMemory();
    Saves::Set("A.sav", "time", 1.5f);
    // JSON has no form for NaN.
    Saves::Set("A.sav", "time", std::nanf(""));
    CHECK(Saves::Get("A.sav", "time", 0.0f) == 1.5f);
    // A name must be one plain file name; these are empty, lead out of the folder or hold a
    // separator of some system.
    for (const char* name : {"", "..", "../A.sav", "a/b", "a\\b"})
        CHECK_THROWS_AS(Saves::Set(name, "k", 1), Error);
    EndRun();
}

TEST_CASE("saves stay in memory when the device gives no folder") {
    const Folder folder;
    // Directories cannot be made below /proc, whatever rights the test has.
    setenv("XDG_DATA_HOME", "/proc/nowhere", 1);
    Saves::Set("A.sav", "step", 4);
    CHECK(Saves::Get("A.sav", "step", 0) == 4);
    EndRun();
    CHECK(Saves::Get("A.sav", "step", 0) == 0);
    EndRun();
}

TEST_CASE("preferences are cleared by the beginning of their keys, never all") {
    Saves::StayInMemory();
    Preferences::Set("Keys/Jump", "Space");
    Preferences::Set("Keys/Hold", "E");
    Preferences::Set("Last", 3);
    Preferences::Clear("Keys/");
    CHECK(!Preferences::Has("Keys/Jump"));
    CHECK(!Preferences::Has("Keys/Hold"));
    CHECK(Preferences::Get("Last", 0) == 3);
    // Every key begins with the empty text, so this would clear them all.
    CHECK_THROWS_AS(Preferences::Clear(""), Error);
    EndRun();
}
