#pragma once

#include <string>
#include <vector>

namespace engine {

// The running program and its window. The window follows these settings at its next frame.
class Application {
public:
    static const std::string& Name(); // also the name of the save folder
    static void SetName(std::string name);

    static void Quit();       // ends the run after this frame
    static bool IsQuitting(); // since Quit; also in all destroy hooks at the run's end

    static int FrameRate(); // frames a second, 60 at first; 0: no limit
    static void SetFrameRate(int framesPerSecond);
    static bool VSync(); // true at first
    static void SetVSync(bool wait);
    static bool RunsInBackground(); // false at first: frames stop while the window has no focus
    static void SetRunsInBackground(bool goesOn);

    // Of the drawing target, in pixels; 1280 x 720 at first.
    static int Width();
    static int Height();
    static bool FullScreen();
    static void SetSize(int width, int height, bool fullScreen); // throws for sizes below 1
    static void KeepSize(); // width and height, until the run ends, whatever SetSize asks for

    // Folders end with "/".
    static std::string RootFolder(); // of content and shaders: the working folder (""), or by the program
    static std::string ContentFolder();
    static std::string SaveFolder();               // made at the first call; empty when the device gives none
    static std::string CacheFolder();              // may be cleared by the device; otherwise as SaveFolder
    static void SetSaveFolder(std::string folder); // in place of the player's, until the run ends

    // Those that the player's device is set to, the most wanted first: "zh-TW", "en-GB", "de".
    static std::vector<std::string> Languages();

private:
    friend void EndRun();
    static void Reset();
};

} // namespace engine
