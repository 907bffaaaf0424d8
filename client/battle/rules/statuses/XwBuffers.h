// Statuses with behaviour of their own. All others are plain XwCharacterBuffers, and the rules that look them up give
// them their meaning. XwCharacterBuffer::Make creates the right class for each type.
#pragma once
#include "XwCharacterBuffer.h"

// ---- Ailments, and other statuses that can keep a creature from acting
class XwBurnBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwBurnBuffer, XwCharacterBuffer)
};
class XwFreezeBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwFreezeBuffer, XwCharacterBuffer)
};
class XwParalysisBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwParalysisBuffer, XwCharacterBuffer)
};
class XwPoisonBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;

    void ResetToxic() { m_toxicRatio = 1; }  // called when the creature leaves the field
    bool m_isToxic = false;
    int m_toxicRatio = 1;  // damage at the end of this turn in sixteenths of full health, if toxic

    XW_TEMPLATE(XwPoisonBuffer, XwCharacterBuffer)
};
class XwSleepBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;
    void SetDuration() override;

    XW_TEMPLATE(XwSleepBuffer, XwCharacterBuffer)
};
class XwConfusedBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferDestroyAction() override;
    void SetDuration() override;

    XW_TEMPLATE(XwConfusedBuffer, XwCharacterBuffer)
};
class XwInfatuatedBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwInfatuatedBuffer, XwCharacterBuffer)
};
class XwAttractBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferStartAction() override;

    XW_TEMPLATE(XwAttractBuffer, XwCharacterBuffer)
};
class XwFlinchBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;

    XW_TEMPLATE(XwFlinchBuffer, XwCharacterBuffer)
};

// ---- Lasting effects of moves
class XwLeechSeedBuffer : public XwCharacterBuffer {
public:
    void Created() override;
    void DoBufferActionRoundEnd(int turn) override;

    void SeedCheckCreater(XwCharacterEntity& newcomer);  // if the seeder has fainted, its successor receives the health

    XW_TEMPLATE(XwLeechSeedBuffer, XwCharacterBuffer)
};
class XwCurseBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwCurseBuffer, XwCharacterBuffer)
};
class XwNightmareBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwNightmareBuffer, XwCharacterBuffer)
};
class XwPartiallyTrappedBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferDestroyAction() override;
    void SetDuration() override;

    XW_TEMPLATE(XwPartiallyTrappedBuffer, XwCharacterBuffer)
};
class XwFutureSightBuffer : public XwCharacterBuffer {  // also for DoomDesire; attached to the side that used the move
public:
    void DoBufferActionRoundEnd(int turn) override;

    XW_TEMPLATE(XwFutureSightBuffer, XwCharacterBuffer)
};
class XwWishBuffer : public XwCharacterBuffer {
public:
    void DoBufferDestroyAction() override;

    bool m_isAddHp = true;  // it heals when it ends

    XW_TEMPLATE(XwWishBuffer, XwCharacterBuffer)
};
class XwIngrainBuffer : public XwCharacterBuffer {
public:
    void Started() override {}  // skips the usual start
    void DoBufferActionRoundEnd(int turn) override;

    XW_TEMPLATE(XwIngrainBuffer, XwCharacterBuffer)
};
class XwPerishSongBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void DoBufferStartAction() override;

    XW_TEMPLATE(XwPerishSongBuffer, XwCharacterBuffer)
};
class XwYawnBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;

    XW_TEMPLATE(XwYawnBuffer, XwCharacterBuffer)
};
class XwRoostBuffer : public XwCharacterBuffer {
public:
    void DoBufferStartAction() override;
    void DoBufferDestroyAction() override;

    int m_element1 = -1, m_element2 = -1;  // elements before the status

    XW_TEMPLATE(XwRoostBuffer, XwCharacterBuffer)
};
class XwRageBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionBeHited(XwBullet& bullet) override;
    bool DoBufferActionSkilling(int skillId) override;

    XW_TEMPLATE(XwRageBuffer, XwCharacterBuffer)
};
class XwThrashBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;
    void SetDuration() override;

    XW_TEMPLATE(XwThrashBuffer, XwCharacterBuffer)
};
class XwEncoreBuffer : public XwCharacterBuffer {
public:
    void DoBufferStartAction() override;
    void SetDuration() override;

    int SkillId = 0;  // the move that the creature must repeat
    std::string SkillName;

    XW_TEMPLATE(XwEncoreBuffer, XwCharacterBuffer)
};
class XwDisableBuffer : public XwCharacterBuffer {
public:
    bool DoBufferActionBeforeSkill(XwSkillInfo& move, std::string& tips) override;
    void DoBufferStartAction() override;

    int LastSkillId = 0;  // the move that the creature can't use

    XW_TEMPLATE(XwDisableBuffer, XwCharacterBuffer)
};
class XwShakeStunBuffer : public XwCharacterBuffer {
public:
    void DoBufferDestroyAction() override;

    XW_TEMPLATE(XwShakeStunBuffer, XwCharacterBuffer)
};
class XwFateAddHpBuffer : public XwCharacterBuffer {
public:
    void DoBufferActionRoundEnd(int turn) override;

    XW_TEMPLATE(XwFateAddHpBuffer, XwCharacterBuffer)
};
