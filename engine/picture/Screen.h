#pragma once

#include <string>

#include "engine/base/Vector.h"

namespace engine {

class Image;

// Stills is Memory for runs of which few frames are looked at: only Screen::Picture draws.
enum class DrawingMode { Off, Memory, Stills, Window };

// The drawing target, of the size that Application says. Its pixels count from the lower left corner,
// whatever the window's size is. With drawing off all answers are right; only pictures read back are black.
class Screen {
public:
    // Before content is loaded: pictures that are loaded while drawing is off have no pixels. Throws Error
    // with the cause when there is no window or device to be had.
    static void Open(DrawingMode mode);
    static void Close();
    static DrawingMode Mode(); // Off until it is opened

    static Vector2 Size();      // pixels
    static float Aspect();      // width ÷ height
    static float DotsPerInch(); // of the target, as the window shows it; 0 when unknown

    // The window shows the target scaled, its aspect kept. From the place that the system tells for a
    // pointer, which counts from the window's upper left corner.
    static Vector2 FromWindow(Vector2 place);

    static void SetAntiAliasing(int level);    // 0 to 3: 1, 2, 4 or 8 samples, or what there is
    static void SetSleepAllowed(bool allowed); // the device's screen saver; not allowed at first

    // The finished picture, ui included: for routines that wait for the end of the frame.
    static Image Picture();

    // See also Device::GraphicsName.
    static int LargestTexture();   // pixels; 0 while drawing is off
    static bool HasGraphicsCard(); // false: the processor draws
};

} // namespace engine
