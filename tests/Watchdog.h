// Prints the current step when a test crashes. Ends the test if a step takes over 10 s of processor time or adds over
// 500 MB to the memory that the process has used so far, and if that exceeds 2 GB.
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
