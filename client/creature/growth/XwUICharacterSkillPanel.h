// A page of the creature window: the creature's moves. Its views list the moves that it uses in battle, those that it
// can learn from books, and those that it has forgotten or learns by level. A creature can use four moves: to learn
// another one, the player has to choose one to forget.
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

    // For red dots: whether the player can do something about the creature's moves now.
    static bool HasRedDot(const Card& card);
    static bool IsHaveSkillStudy(const Card& card);
    static bool IsHaveZskillRedPoint(const Card& card);

protected:
    void Created() override;

private:
    enum View { FIGHT, STUDY, RECALL, FORGET };
    enum State { LOCKED, LEARNABLE, REPLACED, NO_BOOK };
    struct Offer {
        Skill skill;
        int level;  // required level; 0: none; or XwUICharacterSkillItem::LAST_FORM
        State state;
    };
    std::vector<Offer> GetStudyBoxList() const;
    std::vector<Offer> GetRecallList() const;
    void Open(View view);
    void ShowOffers(const std::vector<Offer>& offers);
    void LetDrag(XwUICharacterSkillItem& item);
    void Sort();
    void OnSortRefused();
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
    int m_currentSkillId = 0, m_newSkillId = 0;  // m_newSkillId: to learn while another is forgotten; else 0
    std::map<View, int> m_chosen;                // the chosen move of each view

    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_skillItemGrid;
    Ref<KitLabel> m_title, m_tip, m_skillLevel, m_skillBookTotalLabel;
    Ref<KitSprite> m_skillBtn;
    Ref<XwUICharacterSkillItem> m_wantedItem;  // the move to learn, in the view FORGET
    Ref<Object> m_practice, m_practiseBtn, m_fightButtons, m_listButtons, m_empty, m_wanted, m_StudySkillBtnRedPoint,
        m_RecallSkillBtnRedPoint, m_zSkillRedPoint;
    XW_TEMPLATE(XwUICharacterSkillPanel, XwCharacterPage, m_scroll, m_skillItemGrid, m_title, m_tip, m_skillBtn,
                m_fightButtons, m_listButtons, m_empty, m_wanted, m_wantedItem, m_StudySkillBtnRedPoint,
                m_RecallSkillBtnRedPoint, m_zSkillRedPoint, StudySkillListen, RecallListen, ZSkillBtnClick, OnSetDew,
                RecommendSkillBtn, GoReviewAction, CloseListen, ClickSkill, m_practice, m_practiseBtn, m_skillLevel,
                m_skillBookTotalLabel, OnPractise)
};
