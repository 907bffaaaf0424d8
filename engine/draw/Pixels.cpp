/*
 * Decodes PNG and JPEG files, writes PNG files and recolours pixels in place. DecodeSize reads
 * only the header, and Decode calls it first, so that a picture larger than LIMIT is rejected
 * before SDL_image sees it; afterwards the decoded surface must have the same size. The
 * recolouring methods change red, green and blue but leave alpha alone.
 */
#include <SDL_image.h>

#include "Image.h"
#include "Log.h"

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* s) const { SDL_FreeSurface(s); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// The lengths are given since the first string contains zero bytes, where it would otherwise end.
constexpr std::string_view PNG_START("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16), JPEG_START("\xff\xd8\xff", 3);

int Number(std::string_view bytes, size_t at, int count) {
    int64_t n = 0;
    for (int i = 0; i < count; ++i) n = n << 8 | uint8_t(bytes[at + size_t(i)]);
    // Large values are cut to INT32_MAX, so they exceed LIMIT instead of turning negative.
    return int(std::min<int64_t>(n, INT32_MAX));
}

Size JpegSize(std::string_view bytes) {
    size_t at = 2;
    while (at + 9 <= bytes.size() && uint8_t(bytes[at]) == 0xff) {
        const uint8_t marker = uint8_t(bytes[at + 1]);
        if (marker == 0xff) {  // padding
            ++at;
            continue;
        }
        // These markers start a frame header, which has the height before the width; the three
        // excluded ones in this range don't.
        if (marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc)
            return {Number(bytes, at + 7, 2), Number(bytes, at + 5, 2)};
        // The length includes its own two bytes but not the marker. Even with a length of 0, `at`
        // moves on and the loop ends.
        at += 2 + size_t(Number(bytes, at + 2, 2));
    }
    return {};
}

}  // namespace

Size Pixels::DecodeSize(std::string_view bytes) {
    Size size;
    if (bytes.starts_with(PNG_START) && bytes.size() >= 24) size = {Number(bytes, 16, 4), Number(bytes, 20, 4)};
    else if (bytes.starts_with(JPEG_START)) size = JpegSize(bytes);
    return size.width > 0 && size.height > 0 && std::max(size.width, size.height) <= LIMIT ? size : Size();
}

Pixels Pixels::Decode(std::string_view bytes, const std::string& name) {
    const Size size = DecodeSize(bytes);
    Surface picture;
    if (size.width > 0) {
        SDL_RWops* const file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
        picture.reset(bytes.starts_with(PNG_START) ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file));
        SDL_RWclose(file);
        if (picture) picture.reset(SDL_ConvertSurfaceFormat(picture.get(), SDL_PIXELFORMAT_ABGR8888, 0));
    }
    if (!picture || picture->w != size.width || picture->h != size.height) {
        Log::Error("The picture " + name + " is broken");
        return {};
    }
    Pixels pixels{size, std::vector<uint8_t>(4 * size_t(size.width) * size_t(size.height))};
    // Rows of the surface may be padded, so its pitch can be larger than 4 * width.
    for (int y = 0; y < size.height; ++y)
        std::memcpy(pixels.At(0, y), static_cast<uint8_t*>(picture->pixels) + y * picture->pitch,
                    size_t(size.width) * 4);
    return pixels;
}

bool Pixels::SavePng(const std::string& path) const {
    const Surface picture(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(rgba.data()), size.width, size.height,
                                                             32, size.width * 4, SDL_PIXELFORMAT_ABGR8888));
    if (picture && IMG_SavePNG(picture.get(), path.c_str()) == 0) return true;
    Log::Error("The picture " + path + " could not be written: " + SDL_GetError());
    return false;
}

// Rotates the hue; saturation and brightness stay the same.
static void TurnHue(uint8_t* p, float degrees) {
    const float r = p[0], g = p[1], b = p[2], high = std::max({r, g, b}), low = std::min({r, g, b}), range = high - low;
    // Gray has no hue, and the division below would be by zero.
    if (range == 0) return;
    float sixth = high == r ? (g - b) / range : high == g ? 2 + (b - r) / range : 4 + (r - g) / range;
    // Red is 0, green 2 and blue 4. Adding 6 keeps hues between blue and red, which start below 0,
    // positive for fmod. Pure red turned by 120 degrees gets 0 + 2 + 6 = 8, which becomes 2:
    // green.
    sixth = std::fmod(sixth + degrees / 60 + 6, 6.0f);
    const auto channel = [&](float n) {
        const float k = std::fmod(n + sixth, 6.0f);
        return uint8_t(high - range * std::clamp(std::min(k, 4 - k), 0.0f, 1.0f) + 0.5f);
    };
    p[0] = channel(5);
    p[1] = channel(3);
    p[2] = channel(1);
}

// The weights add up to 256, so white stays 255.
static int GetBrightness(const uint8_t* p) { return (p[0] * 77 + p[1] * 151 + p[2] * 28) >> 8; }

void Pixels::Gray() {
    for (size_t i = 0; i < rgba.size(); i += 4) rgba[i] = rgba[i + 1] = rgba[i + 2] = uint8_t(GetBrightness(&rgba[i]));
}

void Pixels::TurnToStone() {
    struct Tone {
        int below;
        uint8_t r, g, b;
    };
    constexpr Tone TONES[] = {{34, 0x6E, 0x68, 0x74},
                              {90, 0x93, 0x8D, 0x98},
                              {140, 0xB4, 0xAE, 0xB6},
                              {200, 0xD0, 0xCB, 0xCF},
                              {256, 0xE6, 0xE2, 0xE2}};
    for (size_t i = 0; i < rgba.size(); i += 4) {
        // Finds the first tone whose `below` is above the brightness: 33 gets the first, 34 the
        // second. The tones must ascend, and the last limit of 256 ensures that one is found.
        const Tone& tone = *std::ranges::upper_bound(TONES, GetBrightness(&rgba[i]), {}, &Tone::below);
        rgba[i] = tone.r;
        rgba[i + 1] = tone.g;
        rgba[i + 2] = tone.b;
    }
}

void Pixels::Whiten() {
    for (size_t i = 0; i < rgba.size(); ++i)
        if (i % 4 != 3) rgba[i] = 255;
}

void Pixels::ShiftHue(int degrees) {
    for (size_t i = 0; i < rgba.size(); i += 4) TurnHue(&rgba[i], float(degrees));
}
