// Runs long file operations on a thread of its own. The destructor stops the work and waits until it has ended.
//
//     m_work = std::make_unique<FileWork>([](FileWork& work) { work.Unpack("/res_12.zip"); });
//
// Errors end the work and are logged.
#pragma once
#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <thread>

class FileWork {
public:
    enum State { RUNNING, DONE, FAILED, NO_ROOM };  // NO_ROOM: the disk is full
    explicit FileWork(std::function<void(FileWork&)> work);

    State GetState() const { return m_state; }
    double GetPercent() const { return m_percent; }  // 0 to 1, for the current step

    // ---- To be called by the work itself
    void SetPercent(double percent);  // throws if the work must stop
    void Unpack(std::string_view archive, const std::string& password = "", std::string_view folder = "/");

private:
    std::atomic<State> m_state = RUNNING;
    std::atomic<double> m_percent = 0;
    std::stop_token m_stop;  // of the thread
    std::jthread m_thread;   // must be the last member, because it uses the others
};
