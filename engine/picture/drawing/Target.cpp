/*
 * Keeps two frame buffers of one size: a multisampled one for drawing, which textures can't be
 * read from, and a plain one backed by a texture. Fit makes both, and each way to the result first
 * resolves the samples through Settle. That changes the bound frame buffer, so bind Name() again
 * before drawing more.
 */
#include "engine/picture/drawing/Target.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include <GLES3/gl3.h>

namespace engine {

void Target::Fit(int newWidth, int newHeight)
{
    // Free keeps the old width and height, so a nonzero smooth is what tells that the buffers
    // exist.
    if (smooth && width == newWidth && height == newHeight) return;
    Free();
    width = newWidth;
    height = newHeight;
    GLint most = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    // A limit of 8 gives 4 samples, a limit of 2 gives 2. Colour and depth need the same count, or
    // the frame buffer is incomplete.
    GLsizei samples = std::min(most, 4);
    glGenRenderbuffers(1, &smoothColor);
    glBindRenderbuffer(GL_RENDERBUFFER, smoothColor);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width, height);
    glGenFramebuffers(1, &smooth);
    glBindFramebuffer(GL_FRAMEBUFFER, smooth);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColor);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) LogError(Format("the graphics card refuses a picture of {0} x {1}, which stays empty", width, height));

    glGenTextures(1, &plainColor);
    glBindTexture(GL_TEXTURE_2D, plainColor);
    // This storage can't be resized, so a new size needs a new texture, and names from Finished()
    // go stale.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    for (GLenum way : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, way, GL_LINEAR);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &plain);
    glBindFramebuffer(GL_FRAMEBUFFER, plain);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, plainColor, 0);
}

void Target::Free()
{
    // OpenGL ignores the name 0, so this also works before Fit and twice in a row.
    glDeleteFramebuffers(1, &smooth);
    glDeleteFramebuffers(1, &plain);
    for (GLuint buffer : {smoothColor, depth}) glDeleteRenderbuffers(1, &buffer);
    glDeleteTextures(1, &plainColor);
    smooth = smoothColor = depth = plain = plainColor = 0;
}

void Target::Settle()
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smooth);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, plain);
    // Resolving samples needs equal rectangles and equal colour formats on both sides.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

unsigned Target::Finished()
{
    Settle();
    return plainColor;
}

void Target::CopyTo(unsigned texture)
{
    BindForReading();
    glBindTexture(GL_TEXTURE_2D, texture);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, width, height);
}

void Target::BindForReading()
{
    Settle();
    // Replaces both bindings of Settle, as reads would otherwise still go to the multisampled
    // buffer.
    glBindFramebuffer(GL_FRAMEBUFFER, plain);
}

}
