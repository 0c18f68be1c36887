#pragma once

#include "engine/type/Asset.h"

namespace engine {

// A text file as it stands: tables, data in JSON without a "type".
class TextAsset final : public Asset {
    ASSET(TextAsset, Asset)
public:
    TextAsset() = default;
    explicit TextAsset(std::string text) : m_Text(std::move(text)) {}
    const std::string& Text() const { return m_Text; } // UTF-8

private:
    std::string m_Text;
};

} // namespace engine
