// What the game may know of the machine it runs on, and the few things it asks of the desktop.
#pragma once
#include <string>

namespace Device {

std::string Model();
std::string Name();
std::string UniqueId();  // stays the same on this machine, for this user
std::string System();    // name and version of the operating system
std::string Language();  // "zh", "en"
int ProcessorCount();
int MemoryMb();
float Dpi();  // 96 when unknown

struct Graphics {
    int id = 0, vendorId = 0, memoryMb = 0;  // 0 when unknown
    std::string name, version;               // known while a window is open
};
Graphics GetGraphics();

struct ScreenSize {
    int width, height;
};
ScreenSize GetScreenSize();  // of the display, in pixels; 1280 x 720 without one

enum class Kind { Android, Iphone, Desktop };
Kind GetKind();
void SetKind(Kind kind);  // tests look at the other ways of a start

void CopyToClipboard(const std::string& text);
void OpenInBrowser(const std::string& address);  // web addresses only; nothing without a screen
void KeepAwake();                                // the screen never sleeps
std::string NewId();                             // 32 hexadecimal digits, unique

}  // namespace Device
