// The log of client and server. It never holds passwords or keys.
#pragma once
#include <functional>
#include <string>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(const std::string& line);
void Warning(const std::string& line);
void Error(const std::string& line);

// Tests and tools read along. The listener is called on whatever thread writes the line; none ends it.
void Listen(std::function<void(Level, const std::string&)> listener);
// Lines below this level are not printed; listeners hear them all the same.
void Show(Level lowest);

}  // namespace Log
