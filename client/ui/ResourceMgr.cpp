#include "ResourceMgr.h"

#include <filesystem>

#include "Files.h"
#include "KitQuad.h"
#include "KitTexture.h"
#include "Log.h"
#include "Utf.h"
#include "XwFileUtils.h"
#include "XwPlatformDataMgr.h"

constexpr const char *BUNDLES = "/AssetBundles/AllBundles/", *TEMPLATES = "/Templates",
                     *PLACEHOLDER = "vnp_monster_8880_00";

Ref<Object> ResourceMgr::CreateRes(const std::string& resPath, const Ref<Object>& parent, Vec3 localPos,
                                   Vec3 localScale) {
    const Ref<Object> made = Make(resPath, parent);
    if (!made) return {};
    made->SetLocalPosition(localPos);
    made->SetLocalScale(localScale);
    return made;
}

Ref<Object> ResourceMgr::CreateEffectPrefab(const std::string& effectName) {
    return Make("Effects/" + effectName.substr(effectName.rfind('/') + 1));
}

ImagePtr ResourceMgr::CreateCharacterAvatarTexture(const std::string& avatarName) {
    if (avatarName.empty()) return nullptr;
    const std::string name = Utf::Lower(avatarName);
    if (name.starts_with("vn_mount") && XwPlatformDataMgr::IsFakeModel())
        if (ImagePtr other = KitQuad::LoadAsset(name.substr(0, name.size() - 1) + "bak_" + name.back())) return other;
    if (ImagePtr image = KitQuad::LoadAsset(name)) return image;
    Log::Error("创建AVATAR失败: avatarName=" + avatarName);
    for (const char* side : {"_back", "_front", "_follow"})
        if (name.find(side) != std::string::npos) return KitQuad::LoadAsset(std::string(PLACEHOLDER) + side);
    return nullptr;
}

void ResourceMgr::CreateTextureFormFile(const std::string& fileName, const Ref<KitTexture>& widget, bool isMultyLang,
                                        bool isMakePerfect) {
    if (!widget) return;
    widget->SetMainTexture(XwFileUtils::CreateTextureFromFile(fileName, isMultyLang));
    if (isMakePerfect) widget->MakePixelPerfect();
}

void ResourceMgr::CreateTextureFormFile(const std::string& fileName, const Ref<KitQuad>& quad, bool isMultyLang) {
    if (quad) quad->SetTexture(XwFileUtils::CreateTextureFromFile(fileName, isMultyLang));
}

void ResourceMgr::FindOutSideTemplates() {
    const std::string folder = Files::GetWritableRoot() + TEMPLATES;
    if (std::filesystem::is_directory(folder)) Templates::SetFolder(folder);
}
void ResourceMgr::DeleteOutSideBundle() {
    for (const char* folder : {BUNDLES, TEMPLATES}) Files::DeleteFolder(folder);
    Templates::SetFolder(Files::GetPackageRoot() + TEMPLATES);
}
