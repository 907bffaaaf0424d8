// The window of the guild's fruit tree. All members can water it and pick fruit.
#pragma once
#include "Component.h"
#include "GulidFruitTree.h"
#include "guild_tree.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwGuildFruittreeRun : public Component {
public:
    static GulidFruitTree GetStage(const PlayerAllianceTreeInfoSC& info);

protected:
    void Created() override;
    void Enabled() override;

private:
    enum Care { WATER = 1, FERTILIZE };
    void Request();
    void SetUIData(PlayerAllianceTreeInfoSC info);
    void CountDown();
    Routine Watch();
    void OnCared();
    bool MayCare(int left, const char* refusal) const;
    void Send(Care care);
    void OnWater();
    void OnFertilize();
    void OnPick();
    void OnRipen();
    void OnRule();

    PlayerAllianceTreeInfoSC m_info;
    GulidFruitTree m_stage{};  // 0 before the first reply
    int64_t m_AllTime = 0;     // until the next stage, milliseconds
    Care m_care = WATER;       // of the last request
    Ref<KitSprite> m_tree;
    Ref<KitLabel> m_name, m_stageLabel, m_time, m_picks, m_ripenings, m_waterLeft, m_fertilizeLeft, m_waterPrice,
        m_fertilizePrice;
    Ref<KitGrid> m_rewards;
    Ref<Object> m_picked, m_pick, m_ripen;
    XW_TEMPLATE(XwGuildFruittreeRun, Component, m_tree, m_name, m_stageLabel, m_time, m_picks, m_ripenings, m_waterLeft,
                m_fertilizeLeft, m_waterPrice, m_fertilizePrice, m_rewards, m_picked, m_pick, m_ripen, OnWater,
                OnFertilize, OnPick, OnRipen, OnRule)
};
