#pragma once

#include <optional>
#include <string>
#include <string_view>

// Numbers in text look the same on every device: "." before the fraction, nothing between thousands.
namespace engine {

std::string ToText(int value);
std::string ToText(float value); // the shortest text that reads back as the same value: "0.1", "3"
// The whole text has to be the number; blanks around it are allowed. Empty otherwise, and when out of range.
std::optional<int> ParseInt(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

// Texts are UTF-8. Bytes that are none become U+FFFD.
std::u32string ToLetters(std::string_view text);
std::string FromLetters(std::u32string_view letters);
std::string RepairUtf8(std::string_view text);

} // namespace engine
