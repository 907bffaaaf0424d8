#include "KitAtlas.h"

#include <sstream>

#include "Files.h"
#include "Log.h"

static std::map<std::string, std::unique_ptr<KitAtlas>>& Atlases() {
    static std::map<std::string, std::unique_ptr<KitAtlas>> atlases;
    return atlases;
}

void KitAtlas::ReleaseAll() { Atlases().clear(); }

KitAtlas* KitAtlas::Find(const std::string& name) {
    if (name.empty()) return nullptr;
    const auto known = Atlases().find(name);
    if (known != Atlases().end()) return known->second.get();
    const std::string folder = "/AssetBundles/Atlases/" + name + ".assetbundle/";
    auto atlas = std::make_unique<KitAtlas>();
    atlas->m_name = name;
    for (const std::string& file : Files::List(folder)) {
        if (!file.ends_with(".png")) continue;
        const std::string entry = file.substr(0, file.size() - 4);
        atlas->m_files[entry] = folder + file;
        atlas->m_order.push_back(entry);
    }
    if (atlas->m_files.empty()) {
        Log::Error("no atlas " + name);
        atlas = nullptr;
    } else if (const auto borders = Files::Read(folder + "borders.txt")) {
        std::istringstream lines(*borders);
        std::string entry;
        Shape::Border b;
        while (lines >> entry >> b.left >> b.right >> b.top >> b.bottom) atlas->m_borders[entry] = b;
    }
    return (Atlases()[name] = std::move(atlas)).get();
}

const KitAtlas::Entry* KitAtlas::Get(const std::string& name) {
    if (const auto known = m_entries.find(name); known != m_entries.end()) return &known->second;
    const auto file = m_files.find(name);
    if (file == m_files.end()) return nullptr;
    const auto path = Files::Find(file->second);
    Entry entry{Image::Load(path ? *path : file->second), {}, {}};
    if (const auto border = m_borders.find(name); border != m_borders.end()) entry.border = border->second;
    entry.size = entry.image->GetSize();
    return &m_entries.emplace(name, std::move(entry)).first->second;
}
