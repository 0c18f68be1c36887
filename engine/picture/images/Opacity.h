#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

class Image;

// Where a picture hides all that lies behind it, and where it shows nothing; noted for blocks of its pixels.
class Opacity {
public:
    Opacity() = default; // of a picture that nobody knows: neither solid nor clear
    explicit Opacity(const Image& image);

    // Those that a stretch of the picture touches, from one place of 0..1 to another in any order. Pixels
    // beside it count too, as smoothing mixes them in.
    struct Blocks {
        int first, end;
    };
    Blocks Across(float from, float to) const { return Touched(from, to, m_Width); }
    Blocks Up(float from, float to) const { return Touched(from, to, m_Height); }

    bool IsSolid(Blocks across, Blocks up) const { return Count(across, up, &Sum::notSolid) == 0; }
    bool IsClear(Blocks across, Blocks up) const { return Count(across, up, &Sum::notClear) == 0; }
    bool IsSolid() const { return m_Sums.back().notSolid == 0; } // everywhere

private:
    struct Sum { // over the blocks below and to the left
        uint32_t notSolid = 0, notClear = 0;
    };
    static Blocks Touched(float from, float to, int pixels);
    uint32_t Count(Blocks across, Blocks up, uint32_t Sum::*what) const {
        const Sum* lower = &m_Sums[size_t(up.first) * m_Line];
        const Sum* upper = &m_Sums[size_t(up.end) * m_Line];
        return upper[across.end].*what - upper[across.first].*what - lower[across.end].*what +
               lower[across.first].*what;
    }

    int m_Width = 1, m_Height = 1; // pixels
    size_t m_Line = 2;             // sums in a row: one more than blocks, as a column of zeros leads
    std::vector<Sum> m_Sums{{}, {}, {}, {1, 1}}; // the same below
};

} // namespace engine
