#include "platform/draw/texture.h"

#include "platform/base/log_sink.h"
#include "platform/draw/device.h"
#include "platform/draw/sprite.h"
#include "platform/files/asset_folder.h"

#include <epoxy/gl.h>
#include <zstd.h>

#include <algorithm>
#include <fstream>
#include <utility>
#include <vector>

namespace engine {

namespace {

// Pictures of the resources and of asset bundles come as either.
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

// Those with pixels in graphics memory alone, which must not be lost with it.
std::vector<Texture*>& Uploaded() {
    static std::vector<Texture*> uploaded;
    return uploaded;
}

std::vector<Ref<Texture>>& Wanted() {
    static std::vector<Ref<Texture>> wanted;
    return wanted;
}

void Premultiply(Bitmap& argBitmap) {
    for (std::size_t i = 0; i < argBitmap.pixels.size(); i += 4) {
        std::uint8_t* pixel = argBitmap.pixels.data() + i;
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel) {
            const unsigned product = pixel[channel] * alpha + 128;
            pixel[channel] = static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
        }
    }
}

void Unpremultiply(Bitmap& argBitmap) {
    for (std::size_t i = 0; i < argBitmap.pixels.size(); i += 4) {
        std::uint8_t* pixel = argBitmap.pixels.data() + i;
        const unsigned alpha = pixel[3];
        if (alpha == 255 || alpha == 0) continue;
        for (int channel = 0; channel < 3; ++channel) {
            pixel[channel] = static_cast<std::uint8_t>(std::min(255u, (pixel[channel] * 255u + alpha / 2) / alpha));
        }
    }
}

// The next smaller level: each pixel is the mean of four. Of an odd side the last row goes.
Bitmap Half(const Bitmap& argBitmap) {
    Bitmap half(std::max(argBitmap.width / 2, 1), std::max(argBitmap.height / 2, 1));
    const int right = argBitmap.width > 1 ? 4 : 0;
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t* upper = argBitmap.At(0, std::min(2 * y, argBitmap.height - 1));
        const std::uint8_t* lower = argBitmap.At(0, std::min(2 * y + 1, argBitmap.height - 1));
        std::uint8_t* mean = half.At(0, y);
        for (int x = 0; x < half.width; ++x, upper += 8, lower += 8) {
            for (int channel = 0; channel < 4; ++channel) {
                *mean++ = static_cast<std::uint8_t>(
                    (upper[channel] + upper[channel + right] + lower[channel] + lower[channel + right] + 2) >> 2);
            }
        }
    }
    return half;
}

// Unpacks a page of the atlas piece by piece.
class PageReader {
public:
    PageReader(const std::string& argPath, std::size_t argOffset)
        : file(argPath, std::ios::binary), decoder(ZSTD_createDStream(), ZSTD_freeDStream), packed(1u << 17) {
        file.seekg(static_cast<std::streamoff>(argOffset));
    }

    bool Read(void* argTo, std::size_t argSize) {
        ZSTD_outBuffer out{argTo, argSize, 0};
        while (out.pos < out.size) {
            if (in.pos == in.size) {
                file.read(packed.data(), static_cast<std::streamsize>(packed.size()));
                in = {packed.data(), static_cast<std::size_t>(file.gcount()), 0};
            }
            const std::size_t before = in.pos + out.pos;
            if (ZSTD_isError(ZSTD_decompressStream(decoder.get(), &out, &in)) || in.pos + out.pos == before)
                return false;
        }
        return true;
    }

private:
    std::ifstream file;
    std::unique_ptr<ZSTD_DStream, decltype(&ZSTD_freeDStream)> decoder;
    std::vector<char> packed;
    ZSTD_inBuffer in{};
};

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
    if (handle && device::IsThere() && deviceAge == device::Age()) glDeleteTextures(1, &handle);
}

std::shared_ptr<Texture> Texture::Load(const std::string& argPath, const Options& argOptions) {
    std::optional<Bitmap> bitmap = Bitmap::Load(argPath);
    if (!bitmap) return nullptr;
    auto texture = std::make_shared<Texture>(std::move(*bitmap), argOptions);
    const std::size_t slash = argPath.find_last_of('/');
    const std::string file = slash == std::string::npos ? argPath : argPath.substr(slash + 1);
    texture->name = file.substr(0, file.find_last_of('.'));
    return texture;
}

std::shared_ptr<Texture> Texture::AtlasPage(const std::string& argPath, std::size_t argOffset, int argWidth,
                                            int argHeight, int argLevels) {
    auto texture = std::make_shared<Texture>(Bitmap());
    texture->width = argWidth;
    texture->height = argHeight;
    texture->page = {argPath, argOffset, argLevels};
    texture->arePremultiplied = true;
    return texture;
}

void Texture::SetWrap(Wrap argWrap) {
    ++changes;
    options.wrap = argWrap;
    isWrapSet = false;
}

void Texture::SetPixels(Bitmap argPixels) {
    ++changes;
    page = {};
    pixels = std::move(argPixels);
    width = pixels.width;
    height = pixels.height;
    arePremultiplied = options.premultiplied;
    isUploaded = false;
}

Bitmap Texture::ReadPixels() const {
    Bitmap copy = page.levels > 0 ? ReadPage() : pixels.pixels.empty() ? FromDevice() : pixels;
    if (arePremultiplied) Unpremultiply(copy);
    return copy;
}

int Texture::LargestSize() {
    if (!device::IsThere()) return 4096;
    int size = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
    return size;
}

unsigned Texture::Handle() {
    if (!isUploaded || deviceAge != device::Age()) Upload();
    if (!isWrapSet) {
        glBindTexture(GL_TEXTURE_2D, handle);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GlWrap(options.wrap));
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GlWrap(options.wrap));
        isWrapSet = true;
    }
    return handle;
}

void Texture::UploadSoon() {
    Wanted().emplace_back(this);
}

void Texture::UploadNext() {
    while (!Wanted().empty()) {
        const Ref<Texture> next = Wanted().front();
        Wanted().erase(Wanted().begin());
        if (!next || (next->isUploaded && next->deviceAge == device::Age())) continue;
        next->Handle();
        return;
    }
}

void Texture::Upload() {
    if (deviceAge != device::Age()) handle = 0;
    deviceAge = device::Age();
    if (!handle) glGenTextures(1, &handle);
    isUploaded = true;
    isWrapSet = false;
    glBindTexture(GL_TEXTURE_2D, handle);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, options.mipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    if (width > LargestSize() || height > LargestSize()) {
        log_sink::Write(LogLevel::Error, "The picture " + name + " is too large for this device");
        return;
    }

    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (page.levels > 0)
        UploadPage();
    else
        UploadPixels();
}

void Texture::UploadPixels() {
    // Premultiplied colours alone can be filtered without a rim of what lies under the transparent parts.
    Bitmap converted;
    const Bitmap* sent = &pixels;
    if (!arePremultiplied) {
        if (options.keepPixels) {
            converted = pixels;
            Premultiply(converted);
            sent = &converted;
        } else {
            Premultiply(pixels);
            arePremultiplied = true;
        }
    }
    const auto send = [](int argLevel, const Bitmap& argPixels) {
        glTexImage2D(GL_TEXTURE_2D, argLevel, GL_RGBA8, argPixels.width, argPixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     argPixels.pixels.data());
    };
    send(0, *sent);
    if (options.mipmaps) {
        // Many times faster than asking a device that has no graphics processor.
        Bitmap half;
        for (int level = 1; sent->width > 1 || sent->height > 1; ++level) {
            half = Half(*sent);
            sent = &half;
            send(level, half);
        }
    }
    if (!options.keepPixels) {
        pixels = Bitmap();
        if (std::find(Uploaded().begin(), Uploaded().end(), this) == Uploaded().end()) Uploaded().push_back(this);
    }
}

// In strips: memory for a whole page would take longer to touch for the first time than the page takes to read.
void Texture::UploadPage() {
    constexpr int kRows = 32;
    PageReader reader(page.path, page.offset);
    bool isWhole = true;
    std::vector<char> strip(static_cast<std::size_t>(width) * kRows * 4);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, page.levels - 1);
    for (int level = 0; level < page.levels; ++level) {
        const int levelWidth = width >> level, levelHeight = height >> level;
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, levelWidth, levelHeight, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        for (int y = 0; y < levelHeight; y += kRows) {
            const int rows = std::min(kRows, levelHeight - y);
            isWhole = isWhole && reader.Read(strip.data(), static_cast<std::size_t>(levelWidth) * rows * 4);
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, y, levelWidth, rows, GL_RGBA, GL_UNSIGNED_BYTE, strip.data());
        }
    }
    if (!isWhole) log_sink::Write(LogLevel::Error, "The picture atlas " + page.path + " is damaged");
}

Bitmap Texture::ReadPage() const {
    Bitmap read(width, height);
    PageReader(page.path, page.offset).Read(read.pixels.data(), read.pixels.size());
    return read;
}

Bitmap Texture::FromDevice() const {
    if (!isUploaded || !device::IsThere() || deviceAge != device::Age()) return {};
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

void Texture::LeaveDevice() {
    for (Texture* texture : std::exchange(Uploaded(), {})) {
        texture->pixels = texture->FromDevice();
        glDeleteTextures(1, &texture->handle);
        texture->handle = 0;
        texture->isUploaded = false;
    }
}

}  // namespace engine
