#pragma once

#include "game/ui/windows/UIBase.h"

namespace game {

// The documents of one category.
class DocumentUI final : public UIBase {
    COMPONENT(DocumentUI, UIBase)
public:
    void DoInit(int type); // a text id, 12001 to 12005
};

} // namespace game
