/*
 * Decode reads a picture file and the sheet beside it into a Picture, and Make turns that into a
 * texture followed by its sprites. Pixels stay behind a function: a drawing is rasterised when it
 * is called, while a PNG or JPEG is decoded at once and then just handed over. While drawing is
 * off the size is still read, so sprites get their rectangles without pixels.
 */
#include "engine/base/Error.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/images/PictureCache.h"
#include "engine/picture/images/Svg.h"
#include "engine/picture/images/Textures.h"
#include "engine/resource/AssetReader.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/type/Fields.h"

// Pictures become a texture and its sprites.
namespace engine {

namespace {

struct SheetPart {
    RECORD(SheetPart)
    std::string m_Name;
    Rect m_Rect;
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector4 m_Border;
};
RECORD_FIELDS(SheetPart) {
    FIELD(m_Name, "Name");
    FIELD(m_Rect, "Rect");
    FIELD(m_Pivot, "Pivot");
    FIELD(m_Border, "Border");
}

// "Lamp.json" beside "Lamp.svg"
struct Sheet {
    RECORD(Sheet)
    float m_Scale = 1;
    // Pivot and border are for the one sprite that is made when none are listed; listed ones carry
    // their own.
    Vector2 m_Pivot{0.5f, 0.5f};
    Vector4 m_Border;
    bool m_Repeat = false; // for textures that scroll
    std::vector<SheetPart> m_Sprites;
};
RECORD_FIELDS(Sheet) {
    FIELD(m_Scale, "Scale");
    FIELD(m_Pivot, "Pivot");
    FIELD(m_Border, "Border");
    FIELD(m_Repeat, "Repeat");
    FIELD(m_Sprites, "Sprites");
}

struct Picture {
    int width = 0, height = 0;
    std::function<Image(int fineness)> pixels; // none while drawing is off
    Content sheet;
};

// A drawing is made twice as fine as its document for a screen that shows more than that. On others it would
// look worse, as there are no smaller copies. Very large ones stay as they are, and all of them where the
// processor draws: finer ones take it much longer to read.
int FinenessOf(const Picture& picture) {
    constexpr int kFineScreen = 1000, kLargePicture = 1'000'000;
    // A drawing of 600 x 800 has 480,000 pixels and is doubled on a screen 1080 high with a
    // graphics card, if textures may have 1600 pixels. The product is taken in 64 bits, as two
    // long sides would overflow int.
    return Screen::HasGraphicsCard() && Screen::Size().y >= kFineScreen &&
                   int64_t(picture.width) * picture.height <= kLargePicture &&
                   std::max(picture.width, picture.height) * 2 <= Screen::LargestTexture()
               ? 2
               : 1;
}

void CheckSize(int width, int height) {
    const int largest = Screen::LargestTexture();
    if (std::max(width, height) > largest)
        throw Error("the picture is larger than the " + std::to_string(largest) + " pixels of this device");
}

std::function<Image(int)> Rasteriser(const Svg& svg, const std::string& text, const std::string& file) {
    // The hash of the text names the cache entry, so an edited drawing gets a new one, and the
    // fineness at the end keeps both sizes apart.
    const std::string name = std::to_string(std::hash<std::string>()(text)) + "x";
    return [=](int fineness) {
        try {
            return CachedPicture(name + std::to_string(fineness),
                                 [&] { return svg.Rasterise(float(fineness)); });
        } catch (const Error& error) {
            // This runs after Decode has returned, out of reach of its catch, so the file's name
            // has to be added here.
            throw Error(file + ": " + error.what());
        }
    };
}

Picture DecodePixels(const ResourceFile& file) {
    const bool wanted = Screen::Mode() != DrawingMode::Off;
    const std::string bytes = file.Read();
    Picture picture;
    if (file.Ending() == ".svg") {
        const Svg svg(bytes);
        picture.width = svg.Width();
        picture.height = svg.Height();
        if (!wanted) return picture;
        CheckSize(picture.width, picture.height);
        picture.pixels = Rasteriser(svg, bytes, file.OnDisk());
    } else {
        Image image = Image::Decode(bytes);
        picture.width = image.Width();
        picture.height = image.Height();
        if (!wanted) return picture;
        CheckSize(picture.width, picture.height);
        // Good for one call, as the image is moved out instead of copied. Fineness is ignored:
        // these pixels come in one size.
        picture.pixels = [image = std::move(image)](int) mutable { return std::move(image); };
    }
    return picture;
}

Picture Decode(const ResourceFile& file) {
    try {
        Picture picture = DecodePixels(file);
        if (const auto sheet = file.ReadBeside(".json"))
            picture.sheet = Content::Parse(*sheet, file.Path() + ".json");
        return picture;
    } catch (const Error& error) {
        throw Error(file.OnDisk() + ": " + error.what());
    }
}

Sheet ReadSheet(const ResourceFile& file, const Content& content) {
    Sheet sheet;
    if (content.IsNull()) return sheet;
    AssetReader reader(file.Path() + ".json");
    FieldKind<Sheet>::Read(sheet, content, reader);
    reader.ThrowErrors();
    return sheet;
}

void CheckBorder(const ResourceFile& file, const SheetPart& part) {
    const auto [left, bottom, right, top] = part.m_Border;
    const Vector2 size = part.m_Rect.size;
    // In a sprite 10 wide, borders of 4 and 5 leave one pixel and pass; 5 and 5 leave none and
    // fail.
    if (std::min({left, bottom, right, top}) < 0 || left + right >= size.x || bottom + top >= size.y)
        throw Error(file.Path() + ".json: a sprite needs a middle, within a border that is not negative");
}

std::vector<LoadedAsset> Make(const ResourceFile& file, Picture picture) {
    Sheet sheet = ReadSheet(file, picture.sheet);
    const float width = float(picture.width), height = float(picture.height);
    std::vector<LoadedAsset> assets;
    const auto edge = sheet.m_Repeat ? Texture::Edge::Repeat : Texture::Edge::Clamp;
    if (picture.pixels) {
        // FinenessOf looks at the sizes alone, so it does not matter that the function may have
        // been moved out of the picture already.
        auto pixels = [make = std::move(picture.pixels), fineness = FinenessOf(picture)] {
            return make(fineness);
        };
        // The size given is the document's, even when the pixels come twice as fine, and the
        // sprites below are measured in it too.
        assets.push_back({Textures::MakeLate(picture.width, picture.height, std::move(pixels), edge)});
    } else {
        assets.push_back({Textures::Make(picture.width, picture.height, {}, edge)});
    }
    // The texture has to be the first in the list, as this cast relies on it.
    const Ref<Texture> texture = static_cast<Texture*>(assets[0].asset.get());
    if (sheet.m_Sprites.empty())
        sheet.m_Sprites = {{"", {{}, {width, height}}, sheet.m_Pivot, sheet.m_Border}};
    for (const SheetPart& part : sheet.m_Sprites) {
        CheckBorder(file, part);
        Rect pixels = part.m_Rect;
        // In a picture 100 high, a sprite 20 high that starts 10 from the top gets 100 - 10 - 20 =
        // 70 from the bottom. One that covers the whole height stays at 0.
        pixels.min.y = height - pixels.min.y - pixels.size.y; // the file counts from above
        assets.push_back(
            {std::make_unique<Sprite>(texture, pixels, part.m_Pivot, sheet.m_Scale, part.m_Border),
             part.m_Name});
    }
    return assets;
}

const FileKind<Picture> pictures({".svg", ".png", ".jpg"}, {&Texture::StaticType(), &Sprite::StaticType()},
                                 Decode, Make);

} // namespace

} // namespace engine
