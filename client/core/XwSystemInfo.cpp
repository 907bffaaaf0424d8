#include "XwSystemInfo.h"

#include "Device.h"
#include "Format.h"
#include "Log.h"
#include "Screen.h"
#include "XwUserAccount.h"

// The login server checks a signature of this text, so its format must not change. Unknown values are 0.
const std::string& XwSystemInfo::GetInfo() {
    static const std::string s_info = [] {
        const Device::Graphics card = Device::GetGraphics();
        const Size screen = Screen::GetSize();
        std::string info = Format("deviceModel={0}&deviceName={1}&deviceUI={2}", Device::Model(), Device::Name(),
                                  XwUserAccount::GetDevice()) +
                           Format("&gpuID={0}&gpuName={1}&gpuVID={2}&gpuVer={3}&gpuMem={4}", card.id, card.name,
                                  card.vendorId, card.version, card.memoryMb) +
                           Format("&gpuPFR={0}&gpuSL={1}&cpuCount={2}&sysMem={3}&OS={4}", 0, 0,
                                  Device::ProcessorCount(), Device::MemoryMb(), Device::System()) +
                           Format("&dpi={0}&screenSize={1}x{2}", Device::Dpi(), screen.width, screen.height);
        Log::Info("SystemInfo=" + info.substr(info.find("&gpuID")));  // without the device's id, which is private
        return info;
    }();
    return s_info;
}
