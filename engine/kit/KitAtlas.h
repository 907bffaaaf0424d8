// A set of small pictures by name: a folder below /AssetBundles/Atlases, read entry by entry when first shown.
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
        Shape::Border border;  // pixels of the picture; all 0 when it is not sliced
        Size size;             // in interface units
    };

    // "Common", "ItemAtlas_01"; none, with a log line, when there is no such atlas.
    static KitAtlas* Find(const std::string& name);
    static void ReleaseAll();  // files may have changed; they are read again when next shown

    const std::string& GetName() const { return m_name; }
    bool Has(const std::string& entry) const { return m_files.contains(entry); }
    const Entry* Get(const std::string& entry);  // none when it has none
    int GetCount() const { return int(m_order.size()); }
    const std::vector<std::string>& GetNames() const { return m_order; }  // in order

private:
    std::string m_name;
    std::map<std::string, std::string> m_files;  // entry and full path
    std::map<std::string, Shape::Border> m_borders;
    std::map<std::string, Entry> m_entries;
    std::vector<std::string> m_order;
};
