// The log of client and server. Never log passwords or keys.
#pragma once
#include <functional>
#include <string>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(const std::string& line);
void Warning(const std::string& line);
void Error(const std::string& line);

// Sets a listener, for tests and tools. It is called on the thread that logs the line, and must not log anything
// itself. Null removes it.
void Listen(std::function<void(Level, const std::string&)> listener);
// Sets the lowest level that is printed. The listener receives all lines.
void Show(Level lowest);

// Must be called on threads that handle requests of other machines. For each machine but this one, only some lines per
// minute are printed, so that a modified client can't fill the log.
void SetMachine(const std::string& address);
// Prints the lines that the terminal didn't take when they were logged. To be called every few seconds.
void Flush();

}  // namespace Log
