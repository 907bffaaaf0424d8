#include "Device.h"

#include <SDL.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <random>
#include <thread>

#include "Digest.h"
#include "Files.h"
#include "Log.h"

namespace fs = std::filesystem;

namespace Device {
namespace {

Kind s_kind = Kind::Desktop;

std::string FirstLine(const fs::path& file) {
    std::ifstream in(file);
    std::string line;
    std::getline(in, line);
    return line;
}
int64_t NumberIn(const fs::path& file) { return std::strtoll(FirstLine(file).c_str(), nullptr, 0); }

std::set<fs::path> Sorted(const fs::path& folder) {
    std::error_code error;
    std::set<fs::path> paths;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, error)) paths.insert(entry.path());
    return paths;
}

bool HasScreen() {
    const char* const driver = SDL_GetCurrentVideoDriver();
    return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

}  // namespace

std::string Model() {
    const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    return model.empty() ? "PC" : model;
}

std::string Name() {
    utsname names{};
    uname(&names);
    return names.nodename;
}

std::string UniqueId() {
    // Servers receive only a digest of the machine's id.
    const std::string machine = FirstLine("/etc/machine-id");
    if (!machine.empty()) return Digest::Md5("bellwild " + machine + " " + std::to_string(getuid()));
    constexpr const char* FILE = "/device-id";
    if (const auto kept = Files::Read(FILE)) return *kept;
    const std::string id = NewId();
    Files::Write(FILE, id);
    return id;
}

std::string System() {
    std::string name = "Linux";
    std::ifstream release("/etc/os-release");
    for (std::string line; std::getline(release, line);)
        if (line.starts_with("PRETTY_NAME=\"")) name = line.substr(13, line.size() - 14);
    utsname names{};
    uname(&names);
    return name + " (" + names.release + ")";
}

std::string Language() {
    const std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    return locales && locales->language ? locales->language : "en";
}

int ProcessorCount() { return SDL_GetCPUCount(); }
int MemoryMb() { return SDL_GetSystemRAM(); }
int UsedMemoryMb() {
    long size = 0, inUse = 0;  // pages
    std::ifstream("/proc/self/statm") >> size >> inUse;
    return int(inUse * sysconf(_SC_PAGESIZE) >> 20);
}

float Dpi() {
    float dpi = 0;
    return HasScreen() && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 && dpi > 0 ? dpi : 96;
}

Graphics GetGraphics() {
    Graphics graphics;
    for (const fs::path& card : Sorted("/sys/class/drm")) {
        if (!fs::exists(card / "device" / "vendor")) continue;
        graphics.vendorId = int(NumberIn(card / "device" / "vendor"));
        graphics.id = int(NumberIn(card / "device" / "device"));
        graphics.memoryMb = int(NumberIn(card / "device" / "mem_info_vram_total") >> 20);
        break;
    }
    if (!SDL_WasInit(SDL_INIT_VIDEO) || !SDL_GL_GetCurrentContext()) return graphics;
    using GetString = const char* (*)(unsigned);
    if (const auto get = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"))) {
        const char *const name = get(0x1F01), *const version = get(0x1F02);  // GL_RENDERER, GL_VERSION
        graphics.name = name ? name : "";
        graphics.version = version ? version : "";
    }
    return graphics;
}

ScreenSize GetScreenSize() {
    SDL_DisplayMode mode;
    if (SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDesktopDisplayMode(0, &mode) == 0) return {mode.w, mode.h};
    return {1280, 720};
}

Kind GetKind() { return s_kind; }
void SetKind(Kind kind) { s_kind = kind; }

static std::string s_copied;  // without a screen, there is no other clipboard
void CopyToClipboard(const std::string& text) {
    s_copied = text;
    if (HasScreen() && SDL_SetClipboardText(text.c_str()) != 0)
        Log::Warning(std::string("No clipboard: ") + SDL_GetError());
}
std::string GetClipboard() {
    if (!HasScreen()) return s_copied;
    char* const text = SDL_GetClipboardText();
    const std::string copied = text ? text : "";
    SDL_free(text);
    return copied;
}

void OpenInBrowser(const std::string& address) {
    const std::string shown = address.substr(0, address.find('?'));  // the parameters may be confidential
    if (!address.starts_with("http://") && !address.starts_with("https://"))
        return Log::Warning("Not a web address: " + shown);
    Log::Info("Opening " + shown);
    if (!HasScreen()) return;
    std::thread([address] { SDL_OpenURL(address.c_str()); }).detach();  // may block until the browser is closed
}

void KeepAwake() { SDL_DisableScreenSaver(); }

std::string NewId() {
    std::random_device random;
    std::string id;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() & 15];
    return id;
}

}  // namespace Device
