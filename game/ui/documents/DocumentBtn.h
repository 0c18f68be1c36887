#pragma once

#include "engine/ui/Button.h"
#include "game/foundation/Names.h"

namespace game {

// A document in DocumentUI: its title when it is found, else a blank.
class DocumentBtn final : public Button {
    COMPONENT(DocumentBtn, Button)
public:
    void InitData(int id, bool acquired);

protected:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

private:
    void ShowLook(bool isPressed);
    void ShowDoc();

    int m_id = 0;
    bool m_acquired = false;
};

} // namespace game
