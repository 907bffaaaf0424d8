// Names of the atlases that item and creature pictures come from; what KitSprite::SetAtlas takes. In store-review and
// replacement-model mode portraits come from another atlas as far as it has them.
#pragma once
#include <string>

class XwAtlasResMgr {
public:
    static std::string GetItemAtlas();                                            // entries are icon numbers
    static std::string GetCharacterPortraitAtlas(const std::string& spriteName);  // entries are model names
    static std::string GetMultiLangTextAtlas(const std::string& atlas);  // the player's language's, if there is one
    static void LoadAllAtlasRes();                                       // reads them again: files have come
    static void DeleteAllExternalAtlases();                              // the downloaded ones
};
