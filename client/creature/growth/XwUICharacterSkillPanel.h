// The page about a creature's moves: those it fights with, those it could learn from books, and those it has known or
// could know. Four are all that it keeps in mind: for a fifth the player chooses one to forget.
#pragma once
#include "XwCharacterPage.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;
class XwUICharacterSkillItem;

class XwUICharacterSkillPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

    // What it could do about its moves now, with the player's items.
    static bool HasNews(const Card& card);
    static bool IsHaveSkillStudy(const Card& card);
    static bool IsHaveZskillRedPoint(const Card& card);

protected:
    void Created() override;

private:
    enum View { FIGHT, STUDY, RECALL, FORGET };
    enum State { LOCKED, LEARNABLE, REPLACED, NO_BOOK };
    struct Offer {
        Skill skill;
        int level;  // at which it comes; 0: it isn't a matter of level
        State state;
    };
    std::vector<Offer> GetStudyBoxList() const;
    std::vector<Offer> GetRecallList() const;
    void Open(View view);
    void ShowOffers(const std::vector<Offer>& offers);
    void LetDrag(XwUICharacterSkillItem& item);
    void Sort();
    void OnNotSorted();
    void OnChosen(const Skill& skill);
    void ShowButton();
    void ShowPractice();
    void OnItemsUpdate();

    void StudySkillListen();
    void RecallListen();
    void ZSkillBtnClick();
    void OnSetDew();
    void RecommendSkillBtn();
    void GoReviewAction();
    void CloseListen();
    void ClickSkill();
    void AskWhatToForget();
    void Learn(int skillId, int replaceSkillId);
    void OnLearned();
    void OnPractise();
    void Practise();
    void OnPractised();

    CardPtr m_card;
    View m_view = FIGHT, m_cameFrom = FIGHT;
    std::vector<Offer> m_offers;
    int m_currentSkillId = 0, m_newSkillId = 0;  // the chosen one; the one to be learned while something is forgotten
    std::map<View, int> m_chosen;                // in each view

    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_skillItemGrid;
    Ref<KitLabel> m_title, m_tip, m_skillLevel, m_skillBookTotalLabel;
    Ref<KitSprite> m_skillBtn;
    Ref<XwUICharacterSkillItem> m_wantedItem;  // to compare with those that could be forgotten for it
    Ref<Object> m_practice, m_practiseBtn, m_fightButtons, m_listButtons, m_empty, m_wanted, m_StudySkillBtnRedPoint,
        m_RecallSkillBtnRedPoint, m_zSkillRedPoint;
    XW_TEMPLATE(XwUICharacterSkillPanel, XwCharacterPage, m_scroll, m_skillItemGrid, m_title, m_tip, m_skillBtn,
                m_fightButtons, m_listButtons, m_empty, m_wanted, m_wantedItem, m_StudySkillBtnRedPoint,
                m_RecallSkillBtnRedPoint, m_zSkillRedPoint, StudySkillListen, RecallListen, ZSkillBtnClick, OnSetDew,
                RecommendSkillBtn, GoReviewAction, CloseListen, ClickSkill, m_practice, m_practiseBtn, m_skillLevel,
                m_skillBookTotalLabel, OnPractise)
};
