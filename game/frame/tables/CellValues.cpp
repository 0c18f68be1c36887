/*
 * Cuts a cell into pieces and stores each as the int, float or text it looks like; look-ups don't
 * convert, so GetFloat on the piece "5" gives -1.
 */
#include "game/frame/tables/CellValues.h"

namespace game::CSV {

using namespace Util;

Agility::Agility(std::string_view text) {
    StringTool::ForEachPiece(text, StringTool::Split1, [this](std::string_view item) {
        switch (StringTool::toType(item)) {
            case bType::Int:
                m_Items.emplace_back(StringTool::toInt(item));
                break;
            case bType::Float:
                m_Items.emplace_back(StringTool::toFloat(item));
                break;
            case bType::String:
                m_Items.emplace_back(std::string(item));
                break;
        }
    });
}

} // namespace game::CSV
