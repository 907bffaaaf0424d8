#include "Showcase.h"

std::vector<ShowcaseRow>& ShowcaseRow::All() {
    static std::vector<ShowcaseRow> rows;
    return rows;
}

const ShowcaseRow* ShowcaseRow::Find(const std::string& name) {
    for (const ShowcaseRow& row : All())
        if (row.name == name) return &row;
    return nullptr;
}
