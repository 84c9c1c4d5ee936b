/*
 * Covers the layer with black, plays the match layout in its middle with both names and guilds
 * filled in, and clears it away after 0.2 + 1.5 + 0.2 = 1.9 seconds. The banner itself runs the
 * act that times this.
 */
#include "Classes/Scene/Battle/MatchBanner.h"

#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

void drawPlayer(Node* page, const std::string& user, const std::string& emblem, const TeamInfo& side) {
    setTextOfChildNode(page, user + "_nick", side.nick);
    showGuild(page, user + "_guild", emblem, side);
}

Act passBy(Weak<Node> banner, Weak<Node> cover) {
    banner->opacity = 0;
    co_await fadeIn(banner, 0.2f);
    co_await wait(1.5f);
    co_await fadeOut(banner, 0.2f);
    // The banner is a child of the cover, so this takes both away.
    cover->remove();
}

}  // namespace

void drawPlayers(Node* page) {
    drawPlayer(page, "f_Text_user1", "emblem_user_1", *teams().getTesselLeagueEnemyTeamInfo());
    drawPlayer(page, "f_Text_user2", "emblem_user_2", *teams().getPlayerTeamInfo());
}

void showMatchBanner(Node& layer) {
    Node* banner = playCSNode("Ingame_Scene/ingame_match_info.csb", true);
    // Checked before the cover is made, so a failed load leaves no black layer behind.
    if (!banner) return;
    Node* cover = layer.add(make());
    addBlackLayer(cover, 0, {}, 0);
    centre(cover->add(banner));
    drawPlayers(banner);
    banner->run(passBy(banner, cover));
}

}  // namespace RV
