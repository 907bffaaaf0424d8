// An archive in the writable root, for what reads archives. Names that end in "/" are folders.
#pragma once
#include <string>
#include <utility>
#include <vector>

using ZipEntries = std::vector<std::pair<std::string, std::string>>;
void MakeZip(const std::string& path, const ZipEntries& entries, const char* password = nullptr);
std::string ZipBytes(const ZipEntries& entries);
