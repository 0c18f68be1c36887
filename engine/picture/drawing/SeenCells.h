#pragma once

#include <span>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/picture/images/Opacity.h"

namespace engine {

// Knows which cells of 16 x 16 pixels something solid covers, while the parts of a picture are gone through
// front to back. All places are in pixels.
class SeenCells {
public:
    void Begin(Vector2 size);

    bool IsSeen(const Rect& area) const; // any of it

    // An upright picture, whose texture runs from one place to another across the area.
    struct Upright {
        Rect area;
        Vector2 from, to; // 0..1
        const Opacity* opacity;
        bool hides; // where its texture is solid
    };
    // The rectangles in which it shows; good until the next call. It then covers what it hides.
    std::span<const Rect> Add(const Upright& picture);

    void Cover(const Vector2 (&triangle)[3]); // with something solid

private:
    struct Cells {
        int left, bottom, right, top; // the last two are beyond
        bool IsEmpty() const { return left >= right || bottom >= top; }
    };
    struct Column {
        Opacity::Blocks blocks;
        bool isWhole;
    };
    Cells Touched(const Rect& area) const;
    void AddRow(const Upright& picture, int left, int y);
    void Join(int left, int right, int y);

    Vector2 m_Size;
    int m_Across = 0, m_Up = 0;
    std::vector<char> m_Covered;
    std::vector<Column> m_Columns; // of the picture that is added
    std::vector<Cells> m_Shown;
    std::vector<Rect> m_Parts;
};

} // namespace engine
