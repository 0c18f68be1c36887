#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game::QvTool {

// An item of a QvUiScrollCtrl. Subclasses show whether it is selected (in the centre) or current (confirmed).
class QvUiScrollItem : public Component {
    COMPONENT(QvUiScrollItem, Component)
public:
    using DelOnClick = Callback<void(Ref<QvUiScrollItem>)>;
    DelOnClick eventOnClick, eventOnSubmit;

    void LoginButtonEvent(DelOnClick callback) { eventOnClick = std::move(callback); }
    Vector3 worldPos() const;

    virtual void SetToCurrent() {}
    virtual void SetToNonCurrent() {}
    virtual void SetToSelect() {}
    virtual void SetToUnselect() {}
    virtual void SetScale(float size);

protected:
    void OnPointerClick(const PointerEvent&) override { eventOnClick(*this); }
    void OnSubmit() override { eventOnSubmit(*this); }
};

} // namespace game::QvTool
