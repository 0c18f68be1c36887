/*
 * Checks the ciphers, digests, text encodings, compression and pack format against published
 * values, the xz program and exact bytes. Most tests write files into a ScratchFolder of their own
 * and read them back. Bad input has to end in an Error, and a failed unpacking may not change the
 * file that was there.
 */
#include <doctest/doctest.h>

#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "engine/codec/Lzma.h"
#include "engine/codec/Pack.h"
#include "engine/codec/Xml.h"
#include "tests/ScratchFolder.h"

namespace engine::codec {
using namespace std::string_literals;

TEST_CASE("DES, MD5 and Base64 give the published values") {
    const std::string key = "\x01\x23\x45\x67\x89\xab\xcd\xef", start = "\x12\x34\x56\x78\x90\xab\xcd\xef";
    const std::string secret = EncryptDes("Now is the time for all ", key, start); // FIPS 81
    // The text fills three blocks of 8 bytes exactly, so the padding forms a fourth block. The
    // published value covers the first 24 bytes.
    CHECK(ToHex(secret.substr(0, 24), false) == "e5e09a91d1b705c5a8f479caab72d4cbd29eff82e41af3fa");
    CHECK(DecryptDes(secret, key, start) == "Now is the time for all ");
    CHECK_THROWS_AS(DecryptDes(secret.substr(0, 24), key, start), Error); // without its padding
    CHECK_THROWS_AS(EncryptDes("a", "short", start), Error);

    const ScratchFolder folder;
    for (const auto& [text, digest] : {std::pair{""s, "d41d8cd98f00b204e9800998ecf8427e"}, // RFC 1321
                                       {"message digest", "f96b697d7cb7938d525a2f31aaf161d0"},
                                       {std::string(1'000'000, 'a'), "7707d6ae4e027c70eea2a935c2296f21"}}) {
        WriteFile(folder / "file", text);
        CHECK(ToHex(Md5OfFile(folder / "file"), false) == digest);
    }
    CHECK_THROWS_AS(Md5OfFile(folder.path), Error);

    CHECK(ToBase64("fooba") == "Zm9vYmE="); // RFC 4648
    CHECK_THROWS_AS(FromBase64("Zm9v*"), Error);
    // Low bytes come first: é is e9 00, and the second letter lies above U+FFFF, so it becomes the
    // pair d834 dd1e. The suffix s keeps the zero byte, at which a plain literal would end.
    CHECK(ToUtf16("é𝄞") == "\xe9\x00\x34\xd8\x1e\xdd"s);
    CHECK(FromUtf16(ToUtf16("é𝄞")) == "é𝄞");
}

TEST_CASE("xz reads what we compress, and we read what it compresses") {
    const ScratchFolder folder;
    std::string text;
    // Gives about 250,000 digits, and the largest square, 29999 * 29999, still fits an int.
    for (int i = 0; i < 30000; ++i) text += std::to_string(i * i);
    for (const std::string& plain : {text, ""s}) {
        WriteFile(folder / "plain", plain);
        CompressFile(folder / "plain", folder / "ours");
        // The 8 bytes after the first 5 hold the unpacked size, low byte first. Three of them are
        // enough for these texts.
        CHECK(ReadFile(folder / "ours").substr(5, 8) == std::string{char(plain.size()),
                                                                    char(plain.size() >> 8),
                                                                    char(plain.size() >> 16), 0, 0, 0, 0, 0});
        // Needs a shell and xz on the machine. It unpacks our file and packs the same text itself,
        // so both directions are checked against a second implementation.
        REQUIRE(std::system(("cd " + folder.path +
                             " && xz --format=lzma -d <ours >back && xz --format=lzma <plain >theirs")
                                .c_str()) == 0);
        CHECK(ReadFile(folder / "back") == plain);
        for (const char* packed : {"ours", "theirs"}) {
            DecompressFile(folder / packed, folder / "again");
            CHECK(ReadFile(folder / "again") == plain);
        }
    }
}

TEST_CASE("a stream that is cut short or too large leaves the old file as it was") {
    const ScratchFolder folder;
    WriteFile(folder / "plain", std::string(500'000, 'x'));
    CompressFile(folder / "plain", folder / "whole");
    WriteFile(folder / "cut", ReadFile(folder / "whole").substr(0, 60));
    WriteFile(folder / "old", "old");
    CHECK_THROWS_AS(DecompressFile(folder / "cut", folder / "old"), Error);
    // The limit is one byte below the true size of 500,000.
    CHECK_THROWS_AS(DecompressFile(folder / "whole", folder / "old", 499'999), Error);
    CHECK(ReadFile(folder / "old") == "old");
    // plain, whole, cut and old: the two failures may not leave a half-written file behind.
    CHECK(std::distance(std::filesystem::directory_iterator(folder.path), {}) == 4);
}

TEST_CASE("a file may have the longest name, and XML refuses a text that it would cut") {
    const ScratchFolder folder;
    // 255 bytes are the limit for a name on common file systems. A helper file named after this
    // one with something added would be too long.
    WriteFile(folder / std::string(255, 'n'), "long");
    CHECK(ReadFile(folder / std::string(255, 'n')) == "long");
    // A zero byte ends a C string, so what follows it would be lost without notice.
    CHECK_THROWS_AS(JsonToXml(R"("a\u0000b")", "Value"), Error);
}

TEST_CASE("a pack has its exact form, and one that lies is refused") {
    const ScratchFolder folder;
    // The contents start at 0x2c = 44: 4 bytes for the count and two entries of 16 + 4 bytes. The
    // second starts at 44 + 3 = 47, right behind "abc".
    const std::string sound =
        "\2\0\0\0"
        "\0\0\0\0\x2c\0\0\0\3\0\0\0\4\0\0\0L/xx" // id, start, size, length of the path
        "\1\0\0\0\x2f\0\0\0\2\0\0\0\4\0\0\0L/yy"
        "abcde"s;
    Pack::Write(folder / "pack", {{"L/xx", "abc"}, {"L/yy", "de"}});
    CHECK(ReadFile(folder / "pack") == sound);

    // Each pair is a place in the bytes above and what to write over it. Place 40 is the path of
    // the second entry, so "L/xx" there makes a double. The size 5 at place 12 would still end
    // within the file, but reach into the second content.
    const std::pair<size_t, std::string> lies[] = {{0, "\xff\xff\xff\x7f"},
                                                   {0, "\xff\xff\xff\xff"}, // count
                                                   {8, "\1"},
                                                   {8, "\xff\xff\xff\x7f"}, // start
                                                   {12, "\5"},
                                                   {12, "\xff\xff\xff\xff"}, // size
                                                   {16, "\xff\xff\xff\x7f"}, // length of the path
                                                   {40, "../y"},
                                                   {40, "/etc"},
                                                   {40, "L/.."},
                                                   {40, "..\\y"},
                                                   {40, "L\0yy"s},
                                                   {40, "L/xx"}};
    for (const auto& [at, bytes] : lies) {
        CAPTURE(at);
        WriteFile(folder / "pack", std::string(sound).replace(at, bytes.size(), bytes));
        CHECK_THROWS_AS(Pack(folder / "pack"), Error);
    }
    // Cuts at each length from 0 to one byte short of the whole, so the count, the entries and the
    // contents are all broken off once.
    for (size_t length = 0; length < sound.size(); ++length) {
        WriteFile(folder / "pack", sound.substr(0, length));
        CHECK_THROWS_AS(Pack(folder / "pack"), Error);
    }
}

} // namespace engine::codec
