/*
 * Delivers pairs of samples from memory or from an Ogg Vorbis file that is decoded piece by piece.
 * The stream holds a window of decoded pairs, m_Recent, that begins at pair m_Start; reading on
 * extends it and reading elsewhere seeks. Read() changes this window, so two threads must not read
 * one stream at once.
 */
#include "engine/sound/Samples.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>

#include "engine/sound/Sound.h"

namespace engine::sound {

// "from" counts pairs but "to" single samples, hence the 2.
void Samples::Read(size_t from, std::span<int16_t> to) {
    std::copy_n(begin() + long(2 * from), to.size(), to.begin());
}

namespace {

class VorbisStream final : public Source {
public:
    explicit VorbisStream(std::string bytes) : m_Bytes(std::move(bytes)) {
        // The file reads directly from m_Bytes, which therefore must stay as they are. Once
        // ov_open succeeds, ov_clear closes the file; after a failure that is left to us.
        FILE* const file = fmemopen(m_Bytes.data(), m_Bytes.size(), "rb");
        m_IsOpen = file && ov_open(file, &m_File, nullptr, 0) == 0;
        if (!m_IsOpen && file) fclose(file);
    }
    VorbisStream(const VorbisStream&) = delete;
    ~VorbisStream() override {
        if (m_IsOpen) ov_clear(&m_File);
    }

    // Nothing is converted here, so only files already in the mixer's format pass.
    bool Fits() {
        return m_IsOpen && ov_streams(&m_File) == 1 && ov_info(&m_File, 0)->channels == 2 &&
               ov_info(&m_File, 0)->rate == kSampleRate && ov_pcm_total(&m_File, 0) > 0;
    }
    size_t Count() const override { return size_t(ov_pcm_total(const_cast<OggVorbis_File*>(&m_File), 0)); }
    void Read(size_t from, std::span<int16_t> to) override {
        while (!to.empty()) {
            // Exactly at the window's end no seek is needed: decoding simply goes on.
            if (from < m_Start || from > m_Start + m_Recent.Count()) {
                m_Recent.clear();
                m_Start = from;
                ov_pcm_seek(&m_File, ogg_int64_t(from));
            }
            if (from == m_Start + m_Recent.Count() && !Decode())
                return void(std::ranges::fill(to, int16_t(0)));
            const size_t known = 2 * (m_Start + m_Recent.Count() - from), part = std::min(known, to.size());
            m_Recent.Read(from - m_Start, to.first(part));
            to = to.subspan(part);
            from += part / 2;
        }
    }

private:
    // The next moments. Some of the last ones stay, as the mixer reads its last pair again.
    bool Decode() {
        constexpr size_t kPiece = 2048, kKept = 64; // pairs
        // After 2048 pairs from 0 the window keeps the last 64 and starts at 1984. m_Start must
        // move along with the erased pairs.
        if (m_Recent.Count() > kKept) {
            m_Start += m_Recent.Count() - kKept;
            m_Recent.erase(m_Recent.begin(), m_Recent.end() - 2 * kKept);
        }
        int16_t piece[2 * kPiece];
        long bytes;
        do bytes = ov_read(&m_File, reinterpret_cast<char*>(piece), sizeof piece, 0, 2, 1, nullptr);
        while (bytes == OV_HOLE);
        if (bytes <= 0) return false;
        m_Recent.insert(m_Recent.end(), piece, piece + size_t(bytes) / sizeof(int16_t));
        return true;
    }

    std::string m_Bytes;
    OggVorbis_File m_File;
    bool m_IsOpen;
    Samples m_Recent;
    size_t m_Start = 0; // of these
};

} // namespace

std::shared_ptr<Source> OpenStream(std::string file) {
    const auto stream = std::make_shared<VorbisStream>(std::move(file));
    return stream->Fits() ? stream : nullptr;
}

} // namespace engine::sound
