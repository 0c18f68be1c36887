#pragma once

#include <vector>

#include "engine/object/Ref.h"

namespace engine {

class Canvas;
class UiRect;

// Works out where rectangles are, when somebody asks.
class Layout {
public:
    static void Note(UiRect& rect, bool childrenToo = false); // something that its place depends on changed
    static void Settle();                                     // afterwards every place is right
    static bool IsSettling();
    static void TakePlace(UiRect& rect);
    static void Report(); // calls OnLayoutDone where something changed

    static void Add(Canvas& canvas);
    static void Sort();
    static const std::vector<Ref<Canvas>>& Canvases(); // those that were ever active, the lowest first

private:
    static void NoteMoved(UiRect& rect); // for the next report
    static void Place(UiRect& rect);
    static void PlaceCanvas(UiRect& rect);
    static void PlaceInParent(UiRect& rect);
    static void PlaceChildren(UiRect& rect);
};

} // namespace engine
