#include "engine/picture/drawing/SecondContext.h"

#define EGL_NO_X11
#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

#include <mutex>

namespace engine::gpu {

namespace {

struct SecondContext {
    std::mutex inUse;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT; // written by the main thread alone
};
SecondContext second;

} // namespace

void OpenSecondContext() {
    const std::lock_guard lock(second.inUse);
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    second.display = eglGetCurrentDisplay();
    second.context = eglCreateContext(second.display, EGL_NO_CONFIG_KHR, eglGetCurrentContext(), version);
}

void CloseSecondContext() {
    const std::lock_guard lock(second.inUse);
    if (HasSecondContext()) eglDestroyContext(second.display, second.context);
    second.context = EGL_NO_CONTEXT;
}

bool HasSecondContext() { return second.context != EGL_NO_CONTEXT; }

TextureId MakeTextureAside(int width, int height) {
    const std::lock_guard lock(second.inUse);
    if (!HasSecondContext() ||
        !eglMakeCurrent(second.display, EGL_NO_SURFACE, EGL_NO_SURFACE, second.context))
        return 0;
    const TextureId texture = MakeTexture(width, height, nullptr, true);
    glBindTexture(GL_TEXTURE_2D, 0); // or this context would keep it alive
    glFinish();
    eglMakeCurrent(second.display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    return texture;
}

} // namespace engine::gpu
