// The page with the guild's lanterns. Each member can light a few per day. The kinds of lanterns give the guild
// different bonuses, and when enough are lit, every member can collect a reward.
#pragma once
#include "Component.h"
#include "guild_prayer.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;

class UnionPrayPanel : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowKinds();
    void OnPrayed(const AllianceBlessOnceSC& reply);
    void OnTaken(const AllianceBlessGetAwardSC& reply);
    void Show(const AllianceInfoSC& guild);
    void OnKind(int type);
    void OnReward(int rewardId);

    rec::List<AllianceBlessAward> m_awards;
    int m_count = 0;  // lanterns that the guild has lit today
    Ref<KitGrid> m_kinds;
    Ref<KitProgress> m_bar;
    Ref<Object> m_marks;
    Ref<KitLabel> m_remaining, m_total;
    XW_TEMPLATE(UnionPrayPanel, Component, m_kinds, m_bar, m_marks, m_remaining, m_total, OnKind, OnReward)
};
