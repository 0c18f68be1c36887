#pragma once

#include <fstream>
#include <string>
#include <string_view>

// Whole files as bytes. All of it throws Error with the path, and works on any thread.
namespace engine::codec {

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, std::string_view bytes);
void AppendToFile(const std::string& path, std::string_view bytes);

// A file that takes the place of an old one only when it is whole.
class NewFile {
public:
    explicit NewFile(std::string path);
    ~NewFile(); // without Finish nothing stays of it
    void Write(std::string_view bytes);
    void Finish();

private:
    std::string m_Path, m_Draft;
    std::ofstream m_Stream;
};

} // namespace engine::codec
