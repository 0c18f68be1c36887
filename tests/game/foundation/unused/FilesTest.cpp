/*
 * Writes real files into a scratch folder to check the INI store and the folder compression. The
 * INI test goes through two runs, to tell what is kept in memory from what reached the disk. The
 * compression jobs report through callbacks, which the second test turns into a plain result text.
 */
#include <doctest/doctest.h>

#include <future>

#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/files/FileIO.h"
#include "game/foundation/unused/CompressTool.h"
#include "game/foundation/unused/ConfigFileSave.h"
#include "tests/ScratchFolder.h"

namespace game::Util {

TEST_CASE("an INI file keeps its values and their order from run to run") {
    const ScratchFolder folder;
    FileIO::Save(folder.path, "/a.ini", "[s]\r\nb=2=3\nc\n");
    {
        const TestWorld run;
        ConfigFileSave::Load(folder.path, "/a.ini").Set("", "a", "1");
        // Loading the same path again in one run gives the same object, with the unsaved a still
        // in it.
        ConfigFileSave& file = ConfigFileSave::Load(folder.path, "/a.ini");
        // Asking for a missing key also creates it, which is why the saved text below has a line
        // z=.
        CHECK(!file.Get("s", "z"));
        file.Save();
        // Written out, this value would start a section of its own, so Save refuses it and the
        // file keeps its former content.
        file.Set("s", "b", "2\n[other]");
        CHECK_THROWS_AS(file.Save(), Error);
    }
    // A value begins after the first equals sign and may contain more of them. The line c has none
    // and is lost.
    CHECK(codec::ReadFile(folder / "a.ini") == "\xFF\xFE" + codec::ToUtf16("[]\na=1\n\n[s]\nb=2=3\nz=\n\n"));
    const TestWorld run;
    CHECK(ConfigFileSave::Load(folder.path, "/a.ini").Get("", "a") == "1");
}

TEST_CASE("a folder is compressed and comes back, and a failure of any step reaches the caller") {
    const ScratchFolder folder;
    int64_t lastProgress = 0;
    const auto run = [&](void (*job)(Compress::FileChangeInfo), std::string from, std::string to) {
        // Both callbacks need the promise, which can't be copied, so they share it; whichever is
        // called first ends the wait below.
        const auto end = std::make_shared<std::promise<std::string>>();
        job({from, to, [&](int64_t, int64_t done) { lastProgress = done; }, [end] { end->set_value("done"); },
             [end](const std::exception& error) { end->set_value(error.what()); }});
        return end->get_future().get();
    };
    FileIO::Save(folder / "Levels/sub", "/y.bin", std::string(3000, 'y'));
    FileIO::Save(folder / "Levels", "/x.txt", "abc");
    FileIO::Save(folder / "Levels", "/x.txt.meta", "left out");
    REQUIRE(run(CompressTool::Compress, folder / "Levels/", folder / "data.lzma") == "done");
    // 3000 and 3 bytes; the .meta file is not counted or packed.
    CHECK(lastProgress == 3003);
    REQUIRE(run(CompressTool::UnCompress, folder / "data.lzma", folder / "out/") == "done");
    CHECK(FileIO::Load(folder / "out/Levels", "/x.txt") == "abc");
    CHECK(FileIO::FileSize(folder / "out") == 3003);

    CHECK(run(CompressTool::Compress, folder / "missing", folder / "none.lzma") != "done");
    // The decompression works here, but the result is no pack. The failure must leave neither the
    // target folder nor the unpacked data behind.
    Compress::LZMA::LZMAFile::Compress(folder / "Levels/x.txt", folder / "data.lzma"); // no pack inside
    CHECK(run(CompressTool::UnCompress, folder / "data.lzma", folder / "out2/").find("cut short") !=
          std::string::npos);
    CHECK(!std::filesystem::exists(folder / "out2"));
    CHECK(!std::filesystem::exists(folder / "data.udp"));
}

} // namespace game::Util
