#include "BattleLine.h"

#include "XwCharacterEntity.h"

std::string BattleLine::ToArgument(const XwCharacterEntity& who) { return who.m_characterName; }
std::string BattleLine::ToArgument(const Ref<XwCharacterEntity>& who) {
    return who ? who->m_characterName : std::string();
}
void BattleLine::Note(const XwCharacterEntity& who) { (first ? second : first) = who.GetId(); }
void BattleLine::Note(const Ref<XwCharacterEntity>& who) {
    if (who) Note(*who);
}
