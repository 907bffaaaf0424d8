// Long work on files beside the game, on a thread of its own. Destroying it stops the work and waits for that.
//
//     m_work = std::make_unique<FileWork>([](FileWork& work) { work.Unpack("/res_12.zip"); });
//
// An error ends the work, with a line in the log.
#pragma once
#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <thread>

class FileWork {
public:
    enum State { RUNNING, DONE, FAILED, NO_ROOM };  // the last: the disk is full
    explicit FileWork(std::function<void(FileWork&)> work);

    State GetState() const { return m_state; }
    double GetPercent() const { return m_percent; }  // 0 to 1, of the present step

    // ---- For the work itself
    void SetPercent(double percent);  // throws when the work is to stop
    void Unpack(std::string_view archive, const std::string& password = "", std::string_view folder = "/");

private:
    std::atomic<State> m_state = RUNNING;
    std::atomic<double> m_percent = 0;
    std::stop_token m_stop;  // of the thread
    std::jthread m_thread;   // last: it uses all the others
};
