// Creates zip archives for testing, in the writable root or as bytes. Names that end in "/" are folders.
#pragma once
#include <string>
#include <utility>
#include <vector>

using ZipEntries = std::vector<std::pair<std::string, std::string>>;
void MakeZip(const std::string& path, const ZipEntries& entries, const char* password = nullptr);
std::string ZipBytes(const ZipEntries& entries);
