// Collects log lines instead of printing them, for as long as the object lives.
#pragma once
#include <mutex>

#include "Log.h"
#include "Test.h"

class TestLog {
public:
    TestLog() {
        Log::Show(Log::Level(3));
        Log::Listen([this](Log::Level level, const std::string& line) {
            std::lock_guard guard(m_lock);
            m_lines.push_back(line);
            m_errors += level == Log::Level::Error;
        });
    }
    ~TestLog() {
        Log::Listen({});
        Log::Show(Log::Level::Info);
    }
    int Errors() {
        std::lock_guard guard(m_lock);
        return m_errors;
    }
    Strings Take() {
        std::lock_guard guard(m_lock);
        m_errors = 0;
        return std::exchange(m_lines, {});
    }

private:
    std::mutex m_lock;
    Strings m_lines;
    int m_errors = 0;
};
