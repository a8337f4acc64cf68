#include "platform/draw/renderer.h"

#include "platform/draw/draw_list.h"
#include "platform/draw/glyph_sheet.h"
#include "platform/draw/graphics_device.h"
#include "platform/draw/group_framebuffers.h"
#include "platform/draw/paint_order.h"
#include "platform/draw/shaders.h"
#include "platform/draw/texture.h"
#include "platform/draw/window_copy.h"
#include "platform/scene/stage.h"

#include <epoxy/gl.h>

#include <cstddef>
#include <cstring>
#include <utility>

namespace engine {

namespace {

struct Attribute {
    int count;
    unsigned type;
    bool isInteger;
    std::size_t offset;
};

// Creates a vertex array, which defines the attributes of one kind of vertex.
unsigned MakeVertexArray(unsigned argVertices, unsigned argIndices, std::size_t argStride,
                         std::initializer_list<Attribute> argAttributes) {
    unsigned array = 0;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, argVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, argIndices);
    unsigned index = 0;
    for (const Attribute& attribute : argAttributes) {
        const auto* offset = reinterpret_cast<const void*>(attribute.offset);
        const auto stride = static_cast<int>(argStride);
        glEnableVertexAttribArray(index);
        if (attribute.isInteger)
            glVertexAttribIPointer(index, attribute.count, attribute.type, stride, offset);
        else
            glVertexAttribPointer(index, attribute.count, attribute.type, attribute.type != GL_FLOAT, stride, offset);
        ++index;
    }
    glBindVertexArray(0);
    return array;
}

template <typename T>
void Fill(unsigned argKind, unsigned argBuffer, const std::vector<T>& argData) {
    glBindBuffer(argKind, argBuffer);
    glBufferData(argKind, static_cast<GLsizeiptr>(argData.size() * sizeof(T)), argData.data(), GL_STREAM_DRAW);
}

}  // namespace

struct Renderer::Parts {
    PaintOrder order;
    DrawList list;
    DrawList shown;  // in the window
    DrawList covered;
    int shownChanges = -1;
    GroupFramebuffers groups;
    WindowCopy windowCopy;
    unsigned programs[5] = {};  // four for pictures, by their number of sources, and one for tiles
    unsigned arrays[2] = {};    // pictures, tiles
    unsigned buffers[3] = {};   // vertices of both, indices
    int width = 0, height = 0;
};

Renderer::Renderer() : parts(std::make_unique<Parts>()) {
    device::Begin();
    glGenBuffers(3, parts->buffers);
    using Picture = DrawList::PictureVertex;
    using Tile = DrawList::TileVertex;
    parts->arrays[0] = MakeVertexArray(parts->buffers[0], parts->buffers[2], sizeof(Picture),
                                       {{2, GL_FLOAT, false, offsetof(Picture, place)},
                                        {2, GL_FLOAT, false, offsetof(Picture, uv)},
                                        {1, GL_FLOAT, false, offsetof(Picture, detail)},
                                        {4, GL_UNSIGNED_BYTE, false, offsetof(Picture, color)},
                                        {4, GL_UNSIGNED_BYTE, false, offsetof(Picture, added)},
                                        {4, GL_UNSIGNED_BYTE, true, offsetof(Picture, paint)}});
    parts->arrays[1] = MakeVertexArray(parts->buffers[1], parts->buffers[2], sizeof(Tile),
                                       {{2, GL_FLOAT, false, offsetof(Tile, place)},
                                        {2, GL_FLOAT, false, offsetof(Tile, uv)},
                                        {2, GL_FLOAT, false, offsetof(Tile, normalUv)},
                                        {4, GL_UNSIGNED_BYTE, false, offsetof(Tile, color)},
                                        {4, GL_BYTE, false, offsetof(Tile, light)},
                                        {4, GL_UNSIGNED_BYTE, true, offsetof(Tile, mips)}});
    unsigned* program = parts->programs;
    for (const char* head :
         {"#define SOURCES 0\n", "#define SOURCES 1\n", "#define SOURCES 2\n", "#define SOURCES 4\n"}) {
        *program++ = device::MakeProgram(head, shaders::kPictureVert, shaders::kPictureFrag);
    }
    *program = device::MakeProgram("", shaders::kTileVert, shaders::kTileFrag);
    for (const unsigned made : parts->programs) {
        glUseProgram(made);
        int unit = 0;
        for (const char* sampler : {"first", "second", "third", "fourth", "letters"})
            glUniform1i(glGetUniformLocation(made, sampler), unit++);
    }
}

Renderer::~Renderer() {
    if (keepsTextures) Texture::ReadAllFromDevice();
    for (const unsigned program : parts->programs) glDeleteProgram(program);
    glDeleteVertexArrays(2, parts->arrays);
    glDeleteBuffers(3, parts->buffers);
    device::End();
}

void Renderer::Draw(Stage& argStage, int argPixelWidth, int argPixelHeight) {
    Draw(Paint(argStage, argPixelWidth, argPixelHeight), kWholeWindow, argPixelWidth, argPixelHeight);
    UploadPending(argStage, argPixelWidth, argPixelHeight);
}

bool Renderer::DrawChanges(Stage& argStage, int argPixelWidth, int argPixelHeight) {
    const int changes = Texture::changes;
    DrawList& list = Paint(argStage, argPixelWidth, argPixelHeight);
    const bool isOther = changes != parts->shownChanges;
    const bool isNew = isOther || !list.IsLike(parts->shown);
    if (isNew) {
        DrawPart(list, isOther ? kWholeWindow : list.DifferenceFrom(parts->shown), argPixelWidth, argPixelHeight);
        std::swap(list, parts->shown);
        parts->shownChanges = changes;
    }
    UploadPending(argStage, argPixelWidth, argPixelHeight);
    return isNew;
}

void Renderer::DrawPart(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight) {
    constexpr float kLargePart = 2.0f;  // half of the window; for larger parts, keeping a copy costs more than it saves
    int samples = 0;
    glGetIntegerv(GL_SAMPLES, &samples);
    // A window cannot be copied into if it is multisampled, which the user may have forced in the driver's settings.
    if (samples > 0 || argPart.width * argPart.height > kLargePart) {
        parts->windowCopy.Invalidate();
        Draw(argList, kWholeWindow, argPixelWidth, argPixelHeight);
        return;
    }
    const bool isCopyValid = parts->windowCopy.Begin(argPixelWidth, argPixelHeight);
    Draw(argList, isCopyValid ? argPart : kWholeWindow, argPixelWidth, argPixelHeight);
    parts->windowCopy.Show();
}

DrawList& Renderer::Paint(Stage& argStage, int argPixelWidth, int argPixelHeight) {
    parts->list.Clear(argPixelWidth, argPixelHeight);
    parts->order.Paint(argStage, parts->list);
    return parts->list;
}

void Renderer::UploadPending(Stage& argStage, int argPixelWidth, int argPixelHeight) {
    const bool isWaitedFor = RequestCoveredTextures(argStage, argPixelWidth, argPixelHeight);
    Texture::UploadPending(isWaitedFor ? 0.01 : 0.003);
}

// Requests the upload of textures that a covering camera still hides. Returns true if there is such a camera.
bool Renderer::RequestCoveredTextures(Stage& argStage, int argPixelWidth, int argPixelHeight) {
    DrawList& list = parts->covered;
    list.Clear(argPixelWidth, argPixelHeight);
    if (!parts->order.PaintCovered(argStage, list)) return false;
    for (const DrawList::Batch& batch : list.batches) {
        for (const Texture* texture : batch.textures) {
            if (texture && !texture->IsOnDevice()) const_cast<Texture*>(texture)->UploadSoon();
        }
    }
    return true;
}

void Renderer::Invalidate() {
    parts->shownChanges = -1;
}

void Renderer::Draw(const DrawList& argList, const Rect& argPart, int argPixelWidth, int argPixelHeight) {
    glViewport(0, 0, argPixelWidth, argPixelHeight);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    device::SetScissor(argPart, argPixelWidth, argPixelHeight);
    glClearColor(0.0f, 0.0f, 0.0f, 1.0f);
    glClear(GL_COLOR_BUFFER_BIT);

    Fill(GL_ARRAY_BUFFER, parts->buffers[0], argList.pictureVertices);
    Fill(GL_ARRAY_BUFFER, parts->buffers[1], argList.tileVertices);
    glBindVertexArray(0);
    Fill(GL_ELEMENT_ARRAY_BUFFER, parts->buffers[2], argList.indices);

    parts->groups.BeginFrame(argPixelWidth, argPixelHeight, argPart);
    for (const DrawList::Batch& batch : argList.batches) {
        if (batch.kind == DrawList::Kind::GroupBegins) parts->groups.Begin(batch.place);
        if (batch.indexCount == 0) continue;
        unsigned group = 0;
        if (batch.kind == DrawList::Kind::GroupEnds) {
            group = parts->groups.End();
            glActiveTexture(GL_TEXTURE0);
            glBindTexture(GL_TEXTURE_2D, group);
        }
        for (unsigned unit = 0; unit < DrawList::kTextures; ++unit) {
            if (!batch.textures[unit]) continue;
            // The unit must be active before Handle is called, because uploading a texture binds it.
            glActiveTexture(GL_TEXTURE0 + unit);
            glBindTexture(GL_TEXTURE_2D, const_cast<Texture*>(batch.textures[unit])->Handle());
        }
        if (batch.hasLetters) {
            glActiveTexture(GL_TEXTURE0 + DrawList::kTextures);
            glBindTexture(GL_TEXTURE_2D, Glyphs().Handle());
        }
        const std::size_t pictureProgram = batch.textures[2]                       ? 3
                                           : batch.textures[1] || batch.hasLetters ? 2
                                           : batch.textures[0] || group            ? 1
                                                                                   : 0;
        const bool isTile = batch.kind == DrawList::Kind::Tiles;
        glUseProgram(parts->programs[isTile ? 4 : pictureProgram]);
        glBindVertexArray(parts->arrays[isTile ? 1 : 0]);
        glDrawElements(GL_TRIANGLES, static_cast<int>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }
    glBindVertexArray(0);
    glDisable(GL_SCISSOR_TEST);
    parts->groups.EndFrame();
    parts->width = argPixelWidth;
    parts->height = argPixelHeight;
}

Bitmap Renderer::Capture() const {
    Bitmap frame(parts->width, parts->height);
    Bitmap upsideDown(parts->width, parts->height);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, frame.width, frame.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    const std::size_t row = static_cast<std::size_t>(frame.width) * 4;
    for (int y = 0; y < frame.height; ++y) std::memcpy(frame.At(0, y), upsideDown.At(0, frame.height - 1 - y), row);
    return frame;
}

}  // namespace engine
