// Information about the machine, and the few functions of the desktop that the game uses.
#pragma once
#include <string>

namespace Device {

std::string Model();
std::string Name();
std::string UniqueId();  // always the same for this user on this machine
std::string System();    // name and version of the operating system
std::string Language();  // such as "zh" or "en"
int ProcessorCount();
int MemoryMb();
int UsedMemoryMb();  // by this program; 0 if unknown
float Dpi();         // 96 if unknown

struct Graphics {
    int id = 0, vendorId = 0, memoryMb = 0;  // 0 if unknown
    std::string name, version;               // only known while a window is open
};
Graphics GetGraphics();

struct ScreenSize {
    int width, height;
};
ScreenSize GetScreenSize();  // of the display, in pixels; 1280 x 720 without one

enum class Kind { Android, Iphone, Desktop };
Kind GetKind();
void SetKind(Kind kind);  // for tests of how the game starts on other devices

void CopyToClipboard(const std::string& text);
std::string GetClipboard();                      // "" if it contains no text
void OpenInBrowser(const std::string& address);  // only web addresses; does nothing without a screen
void KeepAwake();                                // disables the screen saver
std::string NewId();                             // 32 random hexadecimal digits

}  // namespace Device
