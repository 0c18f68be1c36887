#include "engine/ui/UiImage.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::UiImage::FillWay, 0, 2);

namespace engine {

COMPONENT_FIELDS(UiImage) {
    FIELD(m_Colour, "Colour");
    FIELD(m_Fill, "Fill");
    FIELD(m_FillWay, "FillWay");
    FIELD(m_CatchesPointer, "CatchesPointer");
}

void UiImage::SetSprite(Ref<Sprite>) { NotBuilt("UiImage::SetSprite"); }
void UiImage::SetColour(Colour) { NotBuilt("UiImage::SetColour"); }
void UiImage::SetFill(float) { NotBuilt("UiImage::SetFill"); }
void UiImage::SetFillWay(FillWay) { NotBuilt("UiImage::SetFillWay"); }
void UiImage::SetNativeSize() { NotBuilt("UiImage::SetNativeSize"); }
void UiImage::SetMaterial(Ref<Material>) { NotBuilt("UiImage::SetMaterial"); }
Material& UiImage::OwnMaterial() { throw Error("UiImage::OwnMaterial is not built yet"); }

} // namespace engine
