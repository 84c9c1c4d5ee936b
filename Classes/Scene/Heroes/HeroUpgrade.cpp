/*
 * Takes a hero from the question to the celebration of a new level. The popup shows the price and
 * the coming gain, its button sends the request through upgradeHero, and the reply opens
 * HeroUpgradeScene, which leads back to the hero's page. Only the id is handed on, and each stage
 * looks the hero up again, so the scene reads the values as they stand after the reply.
 */
#include "Classes/Scene/Heroes/HeroUpgrade.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Heroes/LevelUpScene.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

class HeroUpgradeScene : public LevelUpScene {
 public:
    explicit HeroUpgradeScene(int heroId) : heroId_(heroId) {}

    void init() override {
        const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId_);
        if (!hero) return;
        // Draws the level, the name, the pieces and the emblem, which spells have as well; the
        // stats below are particular to heroes.
        Node* page = showRecord(*hero, kHeroEmblem, heroPicture(hero->heroId, ThumSize::All), "LEVEL_UP_HERO");
        setTextWithUI(page, "Text_DSC_CHECK_STAT_UP\n", "Show_Lang", "DSC_CHECK_STAT_UP");
        setLabels(page, "Hero_common_Lang", {{"Text_ATK_POINT", "ATK_POINT"}, {"Text_HEALTH_POINT", "HEALTH_POINT"}});
        setTextOfChildNode(page, "Text_stat_1", hero->getAtk());
        setTextOfChildNode(page, "Text_stat_2", hero->getHp());
        // By now the hero's level is the new one, so the gain is measured from the level before.
        // The popup, shown earlier, uses getDiffNext for the same step.
        setTextOfChildNode(page, "Text_stat_1_add", format("+%d", hero->getDiffPrev(HeroStat::Atk)));
        setTextOfChildNode(page, "Text_stat_2_add", format("+%d", hero->getDiffPrev(HeroStat::Hp)));
        showGrade(page, hero->getGrade(), hero->getGradeName());
    }

 private:
    const int heroId_;
};

void upgradeHero(MainMenuScene& screen, int heroId) {
    // The scene is opened from the callback, not straight after sending. The id is captured by
    // value because the callbacks outlive this call.
    Http::Req::Heroes::levelUp(heroId, screen.then([&screen, heroId] {
        screen.visit([heroId] { return sceneOf<HeroUpgradeScene>(heroId); }, fade(0.3f),
                     [heroId](MainMenuScene& back) { showHeroInfo(back, heroId, true); });
    }));
}

}  // namespace

void showHeroUpgradePopup(MainMenuScene& screen, int heroId) {
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    if (!hero) return;
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_upgrade_confirm.csb", .name = "HeroUpgradePopup"});
    bind(popup, {{"Button_upgrade", [&screen, heroId] { upgradeHero(screen, heroId); }}});
    for (const char* glow : {"FileNode_1", "FileNode_1_0"}) playChildCSNode(popup, glow, "Node/fx_upgrade_3.csb", true);
    playChildCSNode(popup, "FileNode_2", "Node/fx_upgrade_1.csb", true);
    setLabels(popup, "Hero_common_Lang",
              {{"Text_ATK_POINT\n", "ATK_POINT"},
               {"Text_HEALTH_POINT\n", "HEALTH_POINT"},
               {"Text_CONFIRM_UPGRADE_DSC", "CONFIRM_UPGRADE_DSC"},
               {"Text_UPGRADE", "UPGRADE"}});
    setTextWithUI(popup, "f_Text_CANCEL", "Common_Lang", "CANCEL");
    setTextOfChildNode(popup, "nl_Text_lv_now", shortLevelText(hero->level));
    // The popup stands before the step, so a hero at level 4 is shown with 4 and 5.
    setTextOfChildNode(popup, "nl_Text_lv_upgrade", shortLevelText(hero->level + 1));
    setHeroThum(*hero, popup, "hero_001_1", ThumSize::Large, true);
    setTextOfChildNode(popup, "Text_HERO_NAME", hero->getName());
    setTextOfChildNode(popup, "Text_atk_point_num", hero->getAtk());
    setTextOfChildNode(popup, "Text_hp_num", hero->getHp());
    // Stands beside the present value as an addition, not as the new total.
    setTextOfChildNode(popup, "Text_atk_point_num_up", format("+%d", hero->getDiffNext(HeroStat::Atk)));
    setTextOfChildNode(popup, "Text_hp_num_up", format("+%d", hero->getDiffNext(HeroStat::Hp)));
    setTextOfChildNode(popup, "Text_upgrage_price_1", hero->lvupGold);
    // The last argument is where the hero list passes isMaxLevel(); here the gauge is drawn as for
    // a hero who can still rise.
    UISupport::setPieceGauge(popup, "Piece_gauge", hero->curPiece, hero->neededPiece, false);
}

}  // namespace RV
