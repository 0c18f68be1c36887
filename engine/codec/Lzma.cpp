#include "engine/codec/Lzma.h"

#include <lzma.h>

#include <functional>

#include "engine/base/Error.h"
#include "engine/codec/Files.h"

namespace engine::codec {

namespace {

constexpr uint64_t kMostDecoderMemory = 256 << 20; // bytes; the strongest usual setting takes 65 MB
constexpr size_t kLengthAt = 5, kLengthSize = 8;

struct Coder {
    ~Coder() { lzma_end(&stream); }

    // False when the input is damaged or cut short.
    bool Run(std::string_view input, const std::function<void(std::string_view)>& take) {
        stream.next_in = reinterpret_cast<const uint8_t*>(input.data());
        stream.avail_in = input.size();
        std::string block(1 << 16, '\0');
        lzma_ret result = LZMA_OK;
        while (result == LZMA_OK) {
            stream.next_out = reinterpret_cast<uint8_t*>(block.data());
            stream.avail_out = block.size();
            result = lzma_code(&stream, LZMA_FINISH);
            take({block.data(), block.size() - stream.avail_out});
        }
        return result == LZMA_STREAM_END;
    }

    lzma_stream stream = LZMA_STREAM_INIT;
};

} // namespace

void CompressFile(const std::string& from, const std::string& to) {
    const std::string plain = ReadFile(from);
    lzma_options_lzma options;
    lzma_lzma_preset(&options, LZMA_PRESET_DEFAULT);
    Coder coder;
    std::string packed;
    if (lzma_alone_encoder(&coder.stream, &options) != LZMA_OK ||
        !coder.Run(plain, [&](std::string_view bytes) { packed += bytes; }))
        throw Error("cannot compress " + from);
    for (size_t i = 0; i < kLengthSize; ++i) // the library writes "unknown" there
        packed[kLengthAt + i] = char(uint64_t(plain.size()) >> 8 * i);
    WriteFile(to, packed);
}

void DecompressFile(const std::string& from, const std::string& to, uint64_t mostBytes) {
    const std::string packed = ReadFile(from);
    NewFile file(to);
    Coder coder;
    const auto write = [&](std::string_view bytes) {
        if (coder.stream.total_out > mostBytes)
            throw Error(from + " holds more than " + std::to_string(mostBytes) + " bytes");
        file.Write(bytes);
    };
    if (lzma_alone_decoder(&coder.stream, kMostDecoderMemory) != LZMA_OK || !coder.Run(packed, write))
        throw Error(from + " is damaged or cut short");
    file.Finish();
}

} // namespace engine::codec
