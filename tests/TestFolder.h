// Gives a test empty folders for data and package, and deletes them at the end.
#pragma once
#include <filesystem>

#include "Files.h"

class TestFolder {
public:
    TestFolder() {
        static int s_count = 0;
        m_folder = std::filesystem::temp_directory_path() /
                   ("bellwild_test_" + std::to_string(getpid()) + "_" + std::to_string(++s_count));
        std::filesystem::create_directories(m_folder / "package");
        Files::SetRoots(m_folder / "data", m_folder / "package");
    }
    ~TestFolder() {
        Files::SetRoots("", "");
        std::filesystem::remove_all(m_folder);
    }

private:
    std::filesystem::path m_folder;
};
