// Tells what a test was doing when it crashed, and ends it when one step takes too long or too much memory.
//     Watchdog doing;
//     doing("seed 3, reply 12: GetMailSC");
#pragma once
#include <string>

class Watchdog {
public:
    Watchdog();
    ~Watchdog();
    void operator()(const std::string& step);
};
