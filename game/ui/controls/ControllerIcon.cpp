/*
 * Puts a picture of a pad's button on the child "Image" and shows it while a pad is in use. Both
 * enabling the object and the message about changed input lead to OnInputChange, which loads the
 * picture when it is first needed and then decides whether it shows. Without such a child it does
 * nothing visible.
 */
#include "game/ui/controls/ControllerIcon.h"

#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/type/Fields.h"
#include "game/frame/GlobalData.h"

ENUM_NAMES(game::Util::CiconType, 0, 7);

namespace game {

COMPONENT_FIELDS(ControllerIcon) { FIELD(cType, "cType"); }

void ControllerIcon::OnCreated() {
    Messages::Add("MSG_INPUT_CHANGE", Bind<&ControllerIcon::OnInputChange>(*this));
    if (const Ref<Transform> image = GetTransform().FindChild("Image")) m_img = image->Get<UiImage>();
    if (m_img) m_img->Object().SetActive(false);
}

void ControllerIcon::OnEnabled() { OnInputChange(); }

void ControllerIcon::OnInputChange() {
    if (Util::GlobalData().ControllerInUse()) SetIcon();
    // Both are needed: with a pad in use but no texture found, the image stays hidden.
    if (m_img) m_img->Object().SetActive(Util::GlobalData().ControllerInUse() && m_iconSet);
}

void ControllerIcon::SetIcon() {
    // A picture once set is kept. After a failed load m_iconSet is still false, so the next change
    // of input tries again.
    if (m_iconSet || !m_img) return;
    const Ref<Texture> texture = Resources::Load<Texture>("Sprites/ControllerIcon/" + GetIconName());
    if (!texture) return;
    m_img->SetSprite(Sprite::Make(*texture));
    m_img->SetNativeSize();
    m_img->Object().SetActive(true);
    m_iconSet = true;
}

std::string ControllerIcon::GetIconName() const {
    // Left on a DualShock gives "PS-left", otherwise "Xbox-left". The stick pictures carry no
    // prefix and serve both kinds of pad.
    const std::string pad = Util::GlobalData().DualShock ? "PS-" : "Xbox-";
    switch (cType) {
        case Util::CiconType::Quit:
            return pad + "quit";
        case Util::CiconType::Left:
            return pad + "left";
        case Util::CiconType::Right:
            return pad + "right";
        case Util::CiconType::Interact:
            return pad + "interact";
        case Util::CiconType::Lstick:
            return "stick-l";
        case Util::CiconType::Rstick:
            return "stick-r";
        case Util::CiconType::RstickUD:
            return "stick-r-ud";
        default:
            return pad + "confirm";
    }
}

} // namespace game
