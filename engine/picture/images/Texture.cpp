/*
 * Holds a picture's pixels in memory until it is drawn or its upload steps run, then moves them to
 * the graphics card: into a page shared with other pictures if they fit one, else into a texture
 * of its own. Late pictures begin without pixels; Upload brings them over in steps, and Own or
 * Shared finish at once what is left. They all work on the same TextureData, so whoever comes
 * later sees from its state what has been done.
 */
#include "engine/picture/images/Texture.h"

#include <algorithm>
#include <optional>
#include <tuple>

#include "engine/base/Error.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/SecondContext.h"
#include "engine/picture/images/LateImage.h"
#include "engine/picture/images/Pages.h"
#include "engine/picture/images/Pixels.h"
#include "engine/picture/images/Textures.h"
#include "engine/resource/Later.h"
#include "engine/resource/MadeAssets.h"
#include "engine/resource/Worker.h"
#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(Texture) {}

// Width and height stay 0 until there are pixels. Once all rows are uploaded, or the picture has
// gone to a page, pixels is empty, and ToImage takes that as the sign to read back from the card.
struct TextureData {
    std::shared_ptr<LateImage> late; // until the pixels are taken from it
    Image pixels;                    // until they are uploaded
    Opacity opacity;                 // of the pixels
    int width = 0, height = 0;       // of the pixels
    Image::Kind kind = Image::Kind::Rgba;
    Texture::Edge edge = Texture::Edge::Clamp;
    bool smooth = true;
    gpu::TextureId own = 0;
    int rowsUp = 0; // of the own one
    std::optional<Pages::Place> shared;

    // Both can be set at once: Own gives a picture that lies on a page a texture as well.
    ~TextureData() {
        if (own) gpu::FreeTexture(own);
        if (shared) Pages::Remove(*shared);
    }
};

static void SetPixels(TextureData& data, std::pair<Image, Opacity> made) {
    std::tie(data.pixels, data.opacity) = std::move(made);
    data.width = data.pixels.Width();
    data.height = data.pixels.Height();
    data.kind = data.pixels.GetKind();
}

// Exchanging late for null means the pixels are taken from it once; later calls change nothing.
static TextureData& WithPixels(TextureData& data) {
    if (data.late) SetPixels(data, std::exchange(data.late, nullptr)->Take());
    return data;
}

static bool HasPlace(const TextureData& data) { return data.own || data.shared; }

// Edge and smoothing belong to a whole texture, so a picture that repeats or is not smooth cannot
// lie on a page with others. One that already has its own texture stays there.
static bool FitsPage(const TextureData& data) {
    return !data.own && data.smooth && data.edge == Texture::Edge::Clamp &&
           Pages::Takes(data.width, data.height);
}

static void TellEdge(const TextureData& data) {
    // Repeat gives true, true; RepeatSideways true, false; Clamp false, false.
    gpu::SetRepeat(data.own, data.edge != Texture::Edge::Clamp, data.edge == Texture::Edge::Repeat);
}

// Without rgba this only makes room: rowsUp is 0 and UploadRows has to fill it. With rgba the
// texture is complete, and UploadRows finds nothing left to do.
static void MakeOwn(TextureData& data, const void* rgba) {
    data.own = gpu::MakeTexture(data.width, data.height, rgba, data.smooth);
    data.rowsUp = rgba ? data.height : 0;
    TellEdge(data);
}

static void UploadRows(TextureData& data, int most) {
    const int rows = std::min(most, data.height - data.rowsUp);
    // Own comes here at every call; a finished texture has to leave before its emptied pixels are
    // read.
    if (rows == 0) return;
    gpu::WriteTexture(data.own, 0, data.rowsUp, data.width, rows,
                      Pixels::Of(data.pixels, data.rowsUp, rows).rgba.data());
    data.rowsUp += rows;
    if (data.rowsUp < data.height) return;
    Worker::Run(
        [pixels = std::exchange(data.pixels, {})]() mutable { pixels = {}; }); // freeing takes time too
}

// Brings a late picture to the graphics card, a step at each call.
class Textures::Upload {
public:
    explicit Upload(Texture& texture) : m_Texture(texture) {}

    Preparation operator()() {
        // Comes before the look at the texture: even if that is gone, the room must still be taken
        // over, to be freed or to serve as a page.
        if (m_Room.valid()) return TakeRoom();
        if (!m_Texture) return Preparation::Done;
        TextureData& data = *m_Texture->m_Data;
        if (data.late && !data.late->IsMade()) return Preparation::Waits;
        return AskForRoom(WithPixels(data)) ? Preparation::Waits : UploadSome(data);
    }

private:
    bool AskForRoom(const TextureData& data) {
        // The first call sets m_HasAsked whatever it returns, so room is asked for at most once
        // and a failed try does not repeat.
        if (std::exchange(m_HasAsked, true) || HasPlace(data) || !gpu::HasSecondContext()) return false;
        m_IsPage = FitsPage(data);
        if (m_IsPage && Pages::HasRoom(data.width, data.height)) return false;
        const int width = m_IsPage ? Pages::kSize : data.width,
                  height = m_IsPage ? Pages::kSize : data.height;
        m_Room = Worker::Run([=] { return gpu::MakeTextureAside(width, height); });
        return true;
    }

    Preparation TakeRoom() {
        if (!IsReady(m_Room)) return Preparation::Waits;
        const gpu::TextureId room = std::exchange(m_Room, {}).get();
        // The worker got no texture. As m_HasAsked is set, the next step goes on to UploadSome,
        // which makes the room itself.
        if (!room) return Preparation::GoesOn;
        if (m_IsPage) {
            Pages::AddPage(room);
        } else if (!m_Texture || HasPlace(*m_Texture->m_Data)) { // it went, or was drawn, meanwhile
            gpu::FreeTexture(room);
        } else {
            m_Texture->m_Data->own = room;
            // The worker was told only the size, so the edge has to be set here.
            TellEdge(*m_Texture->m_Data);
        }
        return Preparation::GoesOn;
    }

    Preparation UploadSome(TextureData& data) {
        // Rows are rounded so that at least one goes up: a width of 256 gives 20000 / 256 + 1 = 79
        // rows a step, a width of 30000 gives 1. Pictures that fit a page go up whole in one step.
        constexpr int kPixelsAStep = 20'000;
        if (FitsPage(data)) Shared(*m_Texture);
        if (data.shared) return Preparation::Done;
        data.own ? UploadRows(data, kPixelsAStep / data.width + 1) : MakeOwn(data, nullptr);
        return data.rowsUp == data.height ? Preparation::Done : Preparation::GoesOn;
    }

    Ref<Texture> m_Texture;
    std::shared_future<gpu::TextureId> m_Room; // while the worker makes it
    bool m_HasAsked = false, m_IsPage = false;
};

// Needs own or shared to be set. A texture of its own is read from corner to corner, a shared one
// only at its place on the page.
static Pixels Read(const TextureData& data) {
    const Pages::Place place = data.own ? Pages::Place{0, 0, 0, data.width, data.height} : *data.shared;
    const gpu::TextureId texture = data.own ? data.own : Pages::Texture(place.page);
    return {data.width, data.height, gpu::ReadTexture(texture, place.x, place.y, place.width, place.height)};
}

Texture::Texture() : m_Data(std::make_unique<TextureData>()) {}
Texture::~Texture() = default;

Texture& Texture::Make(const Image& image, Edge edge, bool smooth) {
    return MadeAssets::Keep(Textures::Make(image.Width(), image.Height(), image, edge, smooth));
}

std::unique_ptr<Texture> Textures::Make(int width, int height, Image pixels, Texture::Edge edge,
                                        bool smooth) {
    auto texture = std::make_unique<Texture>();
    texture->m_Width = width;
    texture->m_Height = height;
    TextureData& data = *texture->m_Data;
    data.edge = edge;
    data.smooth = smooth;
    // Has to be worked out before the pixels are moved away in the next line.
    Opacity opacity(pixels);
    SetPixels(data, {std::move(pixels), std::move(opacity)});
    return texture;
}

std::unique_ptr<Texture> Textures::MakeLate(int width, int height, std::function<Image()> pixels,
                                            Texture::Edge edge) {
    std::unique_ptr<Texture> made = Make(width, height, {}, edge);
    made->m_Data->late = std::make_shared<LateImage>(std::move(pixels));
    if (AreLoadsExact()) return made;
    // The weak pointer lets the worker skip pixels that nobody waits for: late is gone once the
    // texture is deleted or a drawer has taken the pixels.
    Worker::Run([late = std::weak_ptr(made->m_Data->late)] {
        if (const auto wanted = late.lock()) wanted->Make();
    });
    PrepareInSteps(Upload(*made));
    return made;
}

Image Texture::ToImage() const {
    if (!WithPixels(*m_Data).width) return Image(m_Width, m_Height); // loaded while drawing was off
    const bool exact = m_Data->width == m_Width && m_Data->height == m_Height;
    // During a stepwise upload pixels is still whole, so it is used until the last row is up. An
    // SVG of 100 x 50 rasterised to 200 x 100 is not exact and is resized to 100 x 50.
    const bool uploaded = m_Data->pixels.Bytes().empty();
    if (!uploaded && exact) return m_Data->pixels;
    const Pixels pixels = uploaded ? Read(*m_Data) : Pixels::Of(m_Data->pixels);
    return (exact ? pixels : pixels.Resized(m_Width, m_Height)).ToImage(m_Data->kind);
}

static void LeavePage(const Texture& texture, TextureData& data) {
    if (!data.shared) return;
    // Own reads the picture back from the page, so the place may be given up only afterwards. With
    // own set, FitsPage is false and the picture does not return to a page.
    Textures::Own(texture);
    Pages::Remove(*std::exchange(data.shared, std::nullopt));
}

void Texture::SetEdge(Edge edge) {
    // The new edge is stored first, so a texture made by LeavePage or by a later upload gets it
    // too.
    if (std::exchange(m_Data->edge, edge) == edge) return;
    LeavePage(*this, *m_Data);
    if (m_Data->own) TellEdge(*m_Data);
}

void Texture::Write(int x, int y, const Image& part) {
    // Measured in the pixels held, which for a finely rasterised SVG are more than Width() and
    // Height() tell.
    if (x < 0 || y < 0 || x + part.Width() > m_Data->width || y + part.Height() > m_Data->height)
        throw Error("a part of " + std::to_string(part.Width()) + " x " + std::to_string(part.Height()) +
                    " does not fit into the texture at " + std::to_string(x) + ", " + std::to_string(y));
    LeavePage(*this, *m_Data); // its place there has no room for changes
    // What was known of the old pixels may not hold for the new ones.
    m_Data->opacity = {};
    if (m_Data->own)
        return gpu::WriteTexture(m_Data->own, x, y, part.Width(), part.Height(),
                                 Pixels::Of(part).rgba.data());
    for (int row = 0; row < part.Height(); ++row)
        for (int column = 0; column < part.Width(); ++column)
            m_Data->pixels.Set(x + column, y + row, part.Get(column, row));
}

// Beyond its edge a repeated picture begins anew, so that only one that is alike everywhere can be told.
static const Opacity& OpacityOf(const TextureData& data) {
    static const Opacity unknown;
    return data.edge == Texture::Edge::Clamp || data.opacity.IsSolid() ? data.opacity : unknown;
}

Textures::Uploaded Textures::Own(const Texture& texture) {
    TextureData& data = WithPixels(*texture.m_Data);
    if (!data.width) return White(); // loaded while drawing was off
    // A picture on a page has given its pixels away, so they are read back; otherwise the room
    // starts empty and the next line fills all of it, or the rows that Upload has not reached.
    if (!data.own) MakeOwn(data, data.shared ? Read(data).rgba.data() : nullptr);
    UploadRows(data, data.height);
    return {data.own, &OpacityOf(data)};
}

Textures::Uploaded Textures::Shared(const Texture& texture) {
    TextureData& data = WithPixels(*texture.m_Data);
    // Moving the pixels out leaves pixels empty, the state of an uploaded picture.
    if (!data.shared && FitsPage(data)) data.shared = Pages::Add(std::exchange(data.pixels, {}));
    if (!data.shared) return Own(texture);
    return {Pages::Texture(data.shared->page), &OpacityOf(data), Pages::Part(*data.shared)};
}

Textures::Uploaded Textures::White() {
    // Both are static, so the pointer to the opacity stays good after the return.
    static const gpu::TextureId white = gpu::MakeTexture(1, 1, "\xff\xff\xff\xff", true);
    static const Opacity solid(Image(1, 1, Image::Kind::Rgb));
    return {white, &solid};
}

} // namespace engine
