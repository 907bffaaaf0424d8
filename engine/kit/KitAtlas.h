// A set of small images with names: a folder in /AssetBundles/Atlases. Each image is loaded when it is first needed.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Image.h"
#include "Shape.h"

class KitAtlas {
public:
    struct Entry {
        ImagePtr image;
        Shape::Border border;  // in image pixels; all 0 if it isn't sliced
        Size size;             // in interface units
    };

    // Names are, for example, "Common" and "ItemAtlas_01". If there is no such atlas, returns null and logs an error.
    static KitAtlas* Find(const std::string& name);
    static void ReleaseAll();  // for changed files: everything is loaded again when needed

    const std::string& GetName() const { return m_name; }
    bool Has(const std::string& entry) const { return m_files.contains(entry); }
    const Entry* Get(const std::string& entry);  // null if there is no such entry
    int GetCount() const { return int(m_order.size()); }
    const std::vector<std::string>& GetNames() const { return m_order; }  // sorted

private:
    std::string m_name;
    std::map<std::string, std::string> m_files;  // full path of each entry
    std::map<std::string, Shape::Border> m_borders;
    std::map<std::string, Entry> m_entries;
    std::vector<std::string> m_order;
};
