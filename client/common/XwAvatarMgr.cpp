#include "XwAvatarMgr.h"

#include "Engine.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "KitTexture.h"
#include "ResourceMgr.h"
#include "SharedTables.h"
#include "Template.h"
#include "UITextureShineAnimation.h"
#include "XwCharacterDataMgr.h"
#include "XwEyes.h"
#include "XwPersonalityDataMgr.h"
#include "XwTagLayer.h"
#include "XwUIAvatarAnimation.h"
#include "elf_center_root.h"
#include "mount_tables.h"
#include "personality_root.h"
#include "skin_tables.h"

namespace {

constexpr const char *FRONT = "_front", *BACK = "_back";

// Returns the frame in which a person faces the viewer. Pictures consist of 4 x 4 frames; those of players have another
// order of rows.
Rect GetFrontFrame(const std::string& modelName) {
    return {0.25f, modelName.starts_with("VN2_Hero_") || modelName.starts_with("VN_Mount_") ? 0.25f : 0.75f, 0.25f,
            0.25f};
}

bool HasSide(const std::string& name) { return name.ends_with(FRONT) || name.ends_with(BACK); }
std::string WithSide(const std::string& name) { return HasSide(name) ? name : name + FRONT; }
std::string WithoutSide(const std::string& name) { return HasSide(name) ? name.substr(0, name.rfind('_')) : name; }

Ref<Object> MakeFigure(const char* pattern, const std::string& name, const std::string& picture,
                       const Ref<Object>& parent) {
    const ImagePtr image = picture.empty() ? nullptr : ResourceMgr::CreateCharacterAvatarTexture(picture);
    const Ref<Object> figure = image ? Make(pattern, parent) : Ref<Object>();
    if (!figure) return {};
    figure->SetName(name);
    figure->GetBelow<KitQuad>(true)->SetTexture(image);
    return figure;
}

}  // namespace

// ---- Creatures

Ref<Object> XwAvatarMgr::CreateAvatar(const std::string& modelName, const Ref<Object>& parent) {
    if (modelName.empty()) return {};
    const Ref<Object> avatar = MakeFigure("Characters/CharacterAvatarRoot", modelName, WithSide(modelName), parent);
    if (avatar && !modelName.ends_with(BACK)) avatar->Add<XwEyes>().Begin(WithSide(modelName));
    const auto species = XwCharacterDataMgr::GetLocalCharacter(WithoutSide(modelName));
    if (avatar && species && species->m_isShining)
        avatar->GetBelow<KitQuad>(true)->GetObject().Add<UITextureShineAnimation>();
    return avatar;
}
Ref<Object> XwAvatarMgr::CreateAvatar(SpeciesId petId, const Ref<Object>& parent) {
    return CreateAvatar(XwCharacterDataMgr::GetLocalCharacterModelName(petId), parent);
}
Ref<Object> XwAvatarMgr::CreateAvatar(CreatureId serId, const Ref<Object>& parent) {
    return CreateAvatar(XwCharacterDataMgr::GetLocalCharacterModelName(serId), parent);
}

Ref<Object> XwAvatarMgr::AddEffects(const Ref<Object>& avatar) {
    if (!avatar) return {};
    const auto row = FindRow(SharedTables::ElfCenter->m_avatarEffectInfoList,
                             &XwLocalAvatarBodyEffectInfo::m_avatarName, WithoutSide(avatar->GetName()));
    if (!row) return avatar;
    for (const auto& effect : row->m_infoList) {
        const Ref<Object> place = avatar->FindDeep(effect.m_boneName);
        Make("Effects/Common/" + effect.m_effectName, place ? place : avatar);
    }
    return avatar;
}

Ref<Object> XwAvatarMgr::AddAnimation(const Ref<Object>& avatar) {
    if (avatar) avatar->Add<XwUIAvatarAnimation>();
    return avatar;
}

Ref<Object> XwAvatarMgr::SetAvatarToUi(const Ref<Object>& avatar) {
    SetLayer(avatar, XwTagLayer::Layer_UI);
    return avatar;
}

Ref<Object> XwAvatarMgr::CreateBlackAvatar(SpeciesId petId, const Ref<Object>& parent) {
    const Ref<Object> avatar = SetAvatarToUi(CreateAvatar(petId, parent));
    if (!avatar) return {};
    const Ref<KitClips> clips = avatar->GetBelow<KitClips>(true);
    clips->Stop();  // a clip keeps the colour that the figure has when it starts
    avatar->GetBelow<KitQuad>(true)->SetColor({0, 0, 0});
    clips->Play("idle");
    return avatar;
}

// ---- People

Ref<Object> XwAvatarMgr::CreateAppearence(const std::string& modelName, const Ref<Object>& parent) {
    const Ref<Object> figure = MakeFigure("Characters/HeroAvatarRoot", modelName, modelName, parent);
    if (!figure) return {};
    const Rect step = GetFrontFrame(modelName);
    figure->GetBelow<KitQuad>(true)->SetOffset({step.x, step.y});
    return figure;
}

std::string XwAvatarMgr::GetCreatureModel(const std::string& lookOnMap) {
    constexpr std::string_view ON_THE_MAP = "_follow";
    return lookOnMap.ends_with(ON_THE_MAP) ? lookOnMap.substr(0, lookOnMap.size() - ON_THE_MAP.size()) : "";
}
std::string XwAvatarMgr::GetPlayerAvatarName(int skinId) {
    const auto skin = FindRow(SharedTables::ElfCenter->m_CharacterSkinList, &XwCharacterSkinData::m_SkinId, skinId);
    return skin ? skin->m_SkinResource : "0";
}
int XwAvatarMgr::GetSkinOrder(const std::string& modelName) {
    const auto skin =
        FindRow(SharedTables::ElfCenter->m_CharacterSkinList, &XwCharacterSkinData::m_SkinResource, modelName);
    return skin ? skin->m_SkinOrder : 0;
}

// ---- On widgets

void XwAvatarMgr::CreateHeroUiAvatar(const std::string& modelName, const Ref<KitTexture>& texture) {
    const ImagePtr image = texture ? ResourceMgr::CreateCharacterAvatarTexture(modelName) : nullptr;
    if (!image) return;
    texture->SetMainTexture(image);
    texture->SetUvRect(GetFrontFrame(modelName));
}
void XwAvatarMgr::CreateHeroUiWithMount(const std::string& modelName, int mountId, const Ref<KitTexture>& texture) {
    const auto mount = FindRow(XwPersonalityDataMgr::m_data->m_MountList, &XwMountInfo::m_mountId, mountId);
    CreateHeroUiAvatar(mount ? mount->m_mountResource + "_" + std::to_string(GetSkinOrder(modelName)) : modelName,
                       texture);
}

void XwAvatarMgr::CreateAvatarSlide(SpeciesId petId, const Ref<KitTexture>& texture) {
    CreateAvatarSlide(XwCharacterDataMgr::GetLocalCharacterModelName(petId), texture);
}
void XwAvatarMgr::CreateAvatarSlide(const std::string& modelName, const Ref<KitTexture>& texture) {
    constexpr int UNITS = 128;
    const ImagePtr image =
        texture && !modelName.empty() ? ResourceMgr::CreateCharacterAvatarTexture(WithSide(modelName)) : nullptr;
    if (!image) return;
    texture->SetMainTexture(image);
    texture->SetSize(UNITS, UNITS);
}
