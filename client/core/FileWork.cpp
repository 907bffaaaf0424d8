#include "FileWork.h"

#include "Archive.h"
#include "Log.h"

struct Stopped {};

FileWork::FileWork(std::function<void(FileWork&)> work)
    : m_thread([this, work = std::move(work)](std::stop_token stop) {
          m_stop = std::move(stop);
          try {
              work(*this);
              m_state = DONE;
          } catch (const Stopped&) { m_state = FAILED; } catch (const std::exception& error) {
              Log::Error(std::string("unzip error: e=") + error.what());
              m_state = dynamic_cast<const ArchiveNotWritten*>(&error) ? NO_ROOM : FAILED;
          }
      }) {}

void FileWork::SetPercent(double percent) {
    m_percent = percent;
    if (m_stop.stop_requested()) throw Stopped();
}

void FileWork::Unpack(std::string_view path, const std::string& password, std::string_view folder) {
    SetPercent(0);
    Archive archive(path, password);
    archive.Check();  // before writing anything: half an archive would be worse than none
    const double total = double(archive.TotalSize());
    int64_t before = 0;
    while (archive.Next()) {
        archive.Extract(folder, [&](int64_t written) {
            SetPercent(double(before + written) / total);
            return true;
        });
        before += archive.Size();
    }
}
