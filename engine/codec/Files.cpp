#include "engine/codec/Files.h"

#include <filesystem>

#include "engine/base/Error.h"

namespace engine::codec {

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::string bytes, block(1 << 16, '\0');
    while (file.read(block.data(), block.size()) || file.gcount() > 0) bytes.append(block, 0, file.gcount());
    if (!file.eof() || file.bad()) throw Error("cannot read " + path);
    return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes) {
    NewFile file(path);
    file.Write(bytes);
    file.Finish();
}

void AppendToFile(const std::string& path, std::string_view bytes) {
    if (!(std::ofstream(path, std::ios::binary | std::ios::app) << bytes << std::flush))
        throw Error("cannot write " + path);
}

static std::string DraftOf(const std::string& path) {
    constexpr size_t kLongestStem = 200; // bytes; a name may have 255, with its ending
    return path.substr(0, path.rfind('/') + 1 + kLongestStem) + ".draft";
}

NewFile::NewFile(std::string path) : m_Path(std::move(path)), m_Draft(DraftOf(m_Path)) {
    while (std::filesystem::exists(m_Draft)) m_Draft += '~';
    m_Stream.open(m_Draft, std::ios::binary);
    if (!m_Stream) throw Error("cannot write " + m_Path);
}

NewFile::~NewFile() {
    std::error_code ignored;
    if (!m_Draft.empty()) std::filesystem::remove(m_Draft, ignored);
}

void NewFile::Write(std::string_view bytes) {
    if (!(m_Stream << bytes)) throw Error("cannot write " + m_Path);
}

void NewFile::Finish() {
    m_Stream.close();
    std::error_code error;
    if (m_Stream) std::filesystem::rename(m_Draft, m_Path, error);
    if (!m_Stream || error) throw Error("cannot write " + m_Path);
    m_Draft.clear();
}

} // namespace engine::codec
