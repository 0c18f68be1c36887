#pragma once

#include "engine/ui/Button.h"
#include "game/foundation/Names.h"

namespace game {

// A document on the pause menu's page. One that is not found cannot be pressed.
class DocBtn final : public Button {
    COMPONENT(DocBtn, Button)
public:
    void InitData(int id, bool acquired);

private:
    void ShowDoc();

    int m_id = 0;
};

} // namespace game
