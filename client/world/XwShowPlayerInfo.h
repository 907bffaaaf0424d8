// What players show over their heads, by player id. Whoever isn't on the map is passed over.
#pragma once
#include <string>

#include "Ref.h"

class KitSprite;
class XwShowNameController;

class XwShowPlayerInfo {
public:
    static Ref<XwShowNameController> FindTarget(int playerId);
    static void ChangeShowName(const std::string& name, int playerId = -1);  // -1: the own player
    static void ShowTargetEmoticon(int playerId, const std::string& resource);
    static void ShowPlayerDialog(int playerId, const std::string& text);
    static void ShowOrHideTitleAndName(int playerId, bool show);

    // What one can do at a person's (OpenUIStyle): a sign, and a small picture left of it where there is one.
    static void SetNpcFuncSprite(const Ref<KitSprite>& head, const Ref<KitSprite>& icon, int funcType);
};
