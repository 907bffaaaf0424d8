#include "XwAtlasResMgr.h"

#include "Files.h"
#include "KitSprite.h"
#include "Log.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"

namespace {

constexpr const char *ATLASES = "/AssetBundles/Atlases/", *BUNDLE = ".assetbundle";
constexpr const char *PORTRAITS = "CharacterPortrait_01_Atlas", *OTHER_PORTRAITS = "CharacterPortrait_bak_01_Atlas";

bool HasOtherPictures() { return XwAppManager::IsApCheck() || XwPlatformDataMgr::IsFakeModel(); }
bool Exists(const std::string& atlas) { return Files::Exists(ATLASES + atlas + BUNDLE); }

// If an atlas has a variant of a picture for the current mode, sprites show the variant.
std::string ChooseName(const KitAtlas& atlas, const std::string& name) {
    const std::string other = HasOtherPictures() ? name + XwAppManager::GetPrefabReviewAffix() : name;
    return atlas.Has(other) ? other : name;
}
const char* ChooseGrayName(const std::string& name) {  // all disabled buttons look the same
    constexpr std::string_view BUTTONS[] = {"btn_blue", "btn_green",  "btn_gold",
                                            "btn_red",  "btn_bg_red", "btn_bg_blue"};
    return std::ranges::count(BUTTONS, name) ? "btn_gray" : "";
}
[[maybe_unused]] const bool s_registered = [] {
    KitSprite::nameRule = ChooseName;
    KitSprite::grayRule = ChooseGrayName;
    return true;
}();

}  // namespace

std::string XwAtlasResMgr::GetCharacterPortraitAtlas(const std::string& spriteName) {
    KitAtlas* other = HasOtherPictures() && Exists(OTHER_PORTRAITS) ? KitAtlas::Find(OTHER_PORTRAITS) : nullptr;
    return other && other->Has(spriteName) ? OTHER_PORTRAITS : PORTRAITS;
}

std::string XwAtlasResMgr::GetMultiLangTextAtlas(const std::string& atlas) {
    const size_t at = atlas.find("_Text_");
    if (at == std::string::npos) return atlas;
    const std::string translated = atlas.substr(0, at) + "_Text_" + XwPlatformDataMgr::GetLanguageLocale();
    if (Exists(translated)) return translated;
    Log::Error("读取多语言图集失败 path=" + translated);
    return atlas;
}

void XwAtlasResMgr::LoadAllAtlasRes() { KitAtlas::ReleaseAll(); }

void XwAtlasResMgr::DeleteAllExternalAtlases() {
    for (const std::string& atlas : {GetItemAtlas(), std::string(PORTRAITS), std::string(OTHER_PORTRAITS)})
        Files::DeleteFolder(ATLASES + atlas + BUNDLE);
}
