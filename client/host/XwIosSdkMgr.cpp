#include "XwIosSdkMgr.h"

#include "FileWork.h"
#include "Log.h"
#include "Type.h"

static std::unique_ptr<FileWork> s_work;
static std::string s_password;  // of the last archive that had one

void XwIosSdkMgr::unzip(const std::string& param) {
    const std::vector<std::string> parts = SplitText(param, ",");
    if (parts.size() < 2) return Log::Error("Unzip failed...param without ,   param = " + param);
    if (parts.size() == 3) s_password = parts[2];
    s_work = std::make_unique<FileWork>([archive = parts[0], folder = parts[1], password = s_password](FileWork& work) {
        work.Unpack(archive, password, folder);
    });
}
