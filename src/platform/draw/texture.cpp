#include "platform/draw/texture.h"

#include "platform/base/clock.h"
#include "platform/base/log_sink.h"
#include "platform/draw/graphics_device.h"
#include "platform/draw/sprite.h"
#include "platform/files/asset_folder.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

namespace engine {

namespace {

// Asset folders can load a picture as a texture or as a sprite.
[[maybe_unused]] const bool kAreRead = [] {
    for (const char* extension : {".png", ".jpg", ".jpeg"}) {
        AssetFolder::AddReader<Texture>(extension, [](const std::string& argPath) { return Texture::Load(argPath); });
        AssetFolder::AddReader<Sprite>(extension, [](const std::string& argPath) {
            std::shared_ptr<Texture> texture = Texture::Load(argPath);
            return texture ? Sprite::From(std::move(texture)) : nullptr;
        });
    }
    return true;
}();

// Textures whose pixels are only in graphics memory, and must be saved before that is lost. Never destroyed, because
// the last textures access it when the program ends.
std::vector<Texture*>& Uploaded() {
    static auto& uploaded = *new std::vector<Texture*>;
    return uploaded;
}

std::deque<Ref<Texture>>& PendingUploads() {
    static std::deque<Ref<Texture>> wanted;
    return wanted;
}

int GlWrap(Wrap argWrap) {
    if (argWrap == Wrap::Repeat) return GL_REPEAT;
    return argWrap == Wrap::Mirror ? GL_MIRRORED_REPEAT : GL_CLAMP_TO_EDGE;
}

}  // namespace

int Texture::changes = 0;

Texture::Texture(Bitmap argPixels, const Options& argOptions) : options(argOptions) {
    SetPixels(std::move(argPixels));
}

Texture::~Texture() {
    std::erase(Uploaded(), this);
    if (handle && device::IsAvailable() && deviceGeneration == device::Generation()) glDeleteTextures(1, &handle);
}

std::shared_ptr<Texture> Texture::From(std::shared_ptr<const PixelSource> argSource, const Options& argOptions) {
    auto texture = std::make_shared<Texture>(Bitmap(), argOptions);
    texture->width = argSource->Width();
    texture->height = argSource->Height();
    texture->source = std::move(argSource);
    return texture;
}

std::shared_ptr<Texture> Texture::Load(const std::string& argPath, const Options& argOptions) {
    std::shared_ptr<const PixelSource> file = PixelSource::OfFile(argPath);
    if (!file) return nullptr;
    const std::shared_ptr<Texture> texture = From(std::move(file), argOptions);
    const std::size_t slash = argPath.find_last_of('/');
    const std::string name = slash == std::string::npos ? argPath : argPath.substr(slash + 1);
    texture->name = name.substr(0, name.find_last_of('.'));
    return texture;
}

std::shared_ptr<Texture> Texture::AtlasPage(const std::string& argPath, std::size_t argOffset, int argWidth,
                                            int argHeight, int argLevels) {
    const std::shared_ptr<Texture> texture =
        From(PixelSource::OfPage(argPath, argOffset, argWidth, argHeight, argLevels), Options());
    texture->name = "a page of " + argPath;
    return texture;
}

void Texture::SetWrap(Wrap argWrap) {
    ++changes;
    options.wrap = argWrap;
    isWrapSet = false;
}

void Texture::SetPixels(Bitmap argPixels) {
    ++changes;
    stream.reset();
    width = argPixels.width;
    height = argPixels.height;
    source = PixelSource::Of(std::move(argPixels), options.premultiplied);
    isUploaded = false;
}

Bitmap Texture::ReadPixels() const {
    return source ? source->Read() : PixelSource::Of(ReadFromDevice(), true)->Read();
}

int Texture::LargestSize() {
    if (!device::IsAvailable()) return 4096;
    int size = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
    return size;
}

bool Texture::IsOnDevice() const {
    return isUploaded && deviceGeneration == device::Generation();
}

unsigned Texture::Handle() {
    if (!IsOnDevice()) {
        const bool isUploading = stream && deviceGeneration == device::Generation();
        if (isUploading) {
            while (const std::optional<PixelStrip> strip = stream->Take(true)) Upload(*strip);
            FinishUpload(stream->WasWhole());
        } else if (BeginUpload()) {
            FinishUpload(source->Produce(levels, [this](const PixelStrip& argStrip) { Upload(argStrip); }));
        }
    }
    if (!isWrapSet) {
        glBindTexture(GL_TEXTURE_2D, handle);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GlWrap(options.wrap));
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GlWrap(options.wrap));
        isWrapSet = true;
    }
    return handle;
}

void Texture::UploadSoon() {
    if (std::ranges::find(PendingUploads(), this, &Ref<Texture>::Get) == PendingUploads().end())
        PendingUploads().emplace_back(this);
}

bool Texture::HasPendingUploads() {
    return device::IsAvailable() && !PendingUploads().empty();
}

void Texture::UploadPending(double argSeconds) {
    const double end = SecondsSinceBoot() + argSeconds;
    while (!PendingUploads().empty() && SecondsSinceBoot() < end) {
        Texture* next = PendingUploads().front().Get();
        if (!next || next->IsOnDevice()) {
            PendingUploads().pop_front();
        } else if (!next->stream || next->deviceGeneration != device::Generation()) {
            if (next->BeginUpload()) next->stream = std::make_unique<PixelStream>(next->source, next->levels);
        } else if (const std::optional<PixelStrip> strip = next->stream->Take(false)) {
            next->Upload(*strip);
        } else if (next->stream->HasEnded()) {
            next->FinishUpload(next->stream->WasWhole());
        } else {
            return;  // the other thread has not produced the next strip yet
        }
    }
}

bool Texture::BeginUpload() {
    stream.reset();
    if (deviceGeneration != device::Generation()) handle = 0;
    deviceGeneration = device::Generation();
    isUploaded = false;  // it may have been uploaded to an earlier device
    if (!handle) glGenTextures(1, &handle);
    isWrapSet = false;
    glBindTexture(GL_TEXTURE_2D, handle);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, options.mipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    const bool isTooLarge = width > LargestSize() || height > LargestSize();
    if (isTooLarge) log_sink::Write(LogLevel::Error, "The picture " + name + " is too large for this device");
    if (isTooLarge || !source) {
        isUploaded = true;
        return false;
    }

    levels = source->Levels(options.mipmaps);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels - 1);
    for (int level = 0; level < levels; ++level) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, std::max(width >> level, 1), std::max(height >> level, 1), 0,
                     GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    return true;
}

void Texture::Upload(const PixelStrip& argStrip) const {
    glBindTexture(GL_TEXTURE_2D, handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, argStrip.level, 0, argStrip.y, argStrip.width, argStrip.rows, GL_RGBA,
                    GL_UNSIGNED_BYTE, argStrip.pixels.data());
}

void Texture::FinishUpload(bool argIsWhole) {
    if (!argIsWhole) log_sink::Write(LogLevel::Error, "The picture " + name + " is damaged");
    stream.reset();
    isUploaded = true;
    if (options.keepPixels || source->IsOnDisk()) return;
    source = nullptr;
    if (std::find(Uploaded().begin(), Uploaded().end(), this) == Uploaded().end()) Uploaded().push_back(this);
}

Bitmap Texture::ReadFromDevice() const {
    if (!IsOnDevice() || !device::IsAvailable()) return {};
    Bitmap read(width, height);
    int bound = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    unsigned buffer = 0;
    glGenFramebuffers(1, &buffer);
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, read.pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(bound));
    glDeleteFramebuffers(1, &buffer);
    return read;
}

void Texture::ReadAllFromDevice() {
    for (Texture* texture : std::exchange(Uploaded(), {})) {
        if (texture->source) continue;  // SetPixels has set new ones, not uploaded yet
        texture->source = PixelSource::Of(texture->ReadFromDevice(), true);
        glDeleteTextures(1, &texture->handle);
        texture->handle = 0;
        texture->isUploaded = false;
    }
}

}  // namespace engine
