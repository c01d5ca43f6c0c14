/*
 * Gives the game's scenes and templates their names, so that other code can ask for them by name
 * without including their headers. Whole screens and pop-ups go to Scenes, and the rows, icons and
 * other pieces they are built from go to Template. What is handed over is mostly the address of a
 * layout function, which isn't called here. Some classes register their pieces themselves through
 * addTemplates, and MapScene does so for one table at a time. The groups follow what the player
 * sees, not the folders of the headers.
 */
#include "app/game_scenes.h"

#include "board/tables/table_ids.h"
#include "devtools/console/u_game_test_device.h"
#include "economy/lottery/energy_lottery_pop_up.h"
#include "economy/rewards/currency_prize_viewer.h"
#include "engine/scene/scenes.h"
#include "events/battle_pass/screens/battle_pass_buyout_offer.h"
#include "events/battle_pass/screens/battle_pass_golden_ticket.h"
#include "events/battle_pass/screens/battle_pass_info.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "events/battle_pass/screens/singular_bp_stage.h"
#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"
#include "events/tournament/weekend_tournament_manager.h"
#include "events/tournament_views/tournament_info.h"
#include "events/tournament_views/tournament_leaderboard_pop_up.h"
#include "events/tournament_views/tournament_player_row.h"
#include "events/tournament_views/tournament_start_pop_up.h"
#include "features/bubbles/bubble_item_from_chain.h"
#include "features/bubbles/bubbles_pop_up.h"
#include "features/extra_object/extra_object_bonus_pop_up.h"
#include "features/video_bonus/fly_rv_bonus_piece.h"
#include "features/video_bonus/fly_rv_bonus_pop_up.h"
#include "popups/complete_now/complete_now_pop_up.h"
#include "popups/complete_now/stop_pop_up.h"
#include "popups/contents/content_overview_pop_up.h"
#include "popups/contents/group_tab.h"
#include "popups/contents/info_content_overview_pop_up.h"
#include "popups/contents/item_tab.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/discoveries/one_source_block.h"
#include "popups/energy/energy_purchase_row_piece.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "popups/energy/lottery_offer_widget.h"
#include "popups/islands/extra_islands_pop_up.h"
#include "popups/item_help/catch_balloon_pop_up.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "popups/item_help/how_to_get_item_pop_up.h"
#include "popups/item_help/item_info_pop_up.h"
#include "popups/levels/level_up_pop_up.h"
#include "popups/market/market_pop_up.h"
#include "popups/offers/sure_offer_pop_up.h"
#include "popups/offers/turn_off_ads_pop_up.h"
#include "popups/orders/ingredients_pop_up.h"
#include "popups/orders/orders_pop_up.h"
#include "popups/pieces/hero_item.h"
#include "popups/pieces/ingredient_item.h"
#include "popups/pieces/required_item.h"
#include "popups/pieces/reward_item.h"
#include "popups/profile/change_player_name_pop_up.h"
#include "popups/profile/language_setting_pop_up.h"
#include "popups/profile/player_avatar_pop_up.h"
#include "popups/rv_operation/rv_operation_pop_up.h"
#include "popups/tasks/task_pop_up.h"
#include "popups/tasks/task_requirement_pop_up.h"
#include "popups/terms/terms_of_service_pop_up.h"
#include "popups/travel/travel_pop_up.h"
#include "popups/travel/world_portal_piece.h"
#include "popups/workers/workers_pop_up.h"
#include "shell/layouts/global_icons.h"
#include "shell/messages/info_pop_up.h"
#include "shell/messages/like_game_pop_up.h"
#include "shell/messages/no_browser_pop_up.h"
#include "shell/messages/no_internet_pop_up.h"
#include "shell/messages/notification_pop_up.h"
#include "shell/messages/purchase_pop_up.h"
#include "shell/messages/rate_game_pop_up.h"
#include "shell/messages/reset_progress_confirmation_pop_up.h"
#include "shell/messages/update_game_pop_up.h"
#include "shell/messages/went_back_pop_up.h"
#include "shell/settings/settings_pop_up.h"
#include "shell/startup/launcher.h"
#include "shell/startup/loading_scene.h"
#include "shop/build_bundle/build_bundle_main_pop_up.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up.h"
#include "shop/build_bundle/royal_bundle_one_row.h"
#include "shop/bundles/bundle_pop_up_piece.h"
#include "shop/bundles/shop_bundle_one_row.h"
#include "shop/bundles/shop_bundle_pop_up.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/daily_deals/daily_deal_one_row.h"
#include "shop/daily_deals/prize_spot.h"
#include "shop/daily_objectives/daily_objectives_info_pop_up.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"
#include "shop/daily_video/daily_video_info_pop_up.h"
#include "shop/daily_video/daily_video_one_row.h"
#include "shop/daily_video/daily_video_pop_up.h"
#include "shop/offers/bonus_worker_offer.h"
#include "shop/offers/crown_offer.h"
#include "shop/offers/energy_flash_offer.h"
#include "shop/offers/happy_weekend_offer.h"
#include "shop/offers/harvest_season_offer.h"
#include "shop/offers/hero_boost_offer.h"
#include "shop/offers/special_merge_offer.h"
#include "shop/offers/super_energy_offer.h"
#include "shop/offers/weekend_tournament_offer.h"
#include "shop/offers/worker_rush_offer.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"
#include "shop/prize_info/prize_info_widget.h"
#include "shop/sale_icons/sale_icon.h"
#include "shop/starter_packs/starter_pack_pop_up.h"
#include "shop/vip/vip_duration_view_pop_up.h"
#include "shop/vip/vip_offer_pop_up.h"
#include "shop/vip/vip_offer_row_piece.h"
#include "shop/wheel/fortune_wheel_pop_up.h"
#include "social/invitations/invite_friends_pop_up.h"
#include "social/log_in/merge_profiles_pop_up.h"
#include "social/log_in/social_log_in_pop_up.h"
#include "social/profile/edit_profile_pop_up.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/table_sprite.h"
#include "world/composition/choose_level_scene.h"
#include "world/composition/iso_merge_level_scene.h"
#include "world/composition/map_config.h"
#include "world/composition/map_scene.h"
#include "world/composition/merge_world_renderer.h"
#include "world/composition/second_level_scene.h"
#include "world/feedback/flying_prizes.h"
#include "world/feedback/toast_widget.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

namespace {
// Saves naming the class twice, so that a scene's name can't be paired with another scene's layout
// by mistake. The class needs a static SCENE and a static layOut; if one is missing, the call
// doesn't compile. The type must be written out at the call, as there is no argument to deduce it
// from.
template <class Scene>
void add()
{
    // The layout function receives the root object of the scene, as the lambda for "FirstScene" in
    // ClosingMessage::open does, and fills it.
    Scenes::add(Scene::SCENE, &Scene::layOut);
}
}

// The list is kept by hand: a scene class doesn't register itself, so a new pop-up needs both its
// include and a line here. Call this before the first scene is loaded by name, in the order that
// ClosingMessage::open keeps for its own few scenes.
void addGameScenes()
{
    // The start
    add<Launcher>();
    // ClosingMessage::open registers this scene as well, because it runs in place of the game and
    // doesn't call this function. A change of the scene's name or layout function therefore
    // concerns both places.
    add<LoadingScene>();
    add<TermsOfServicePopUp>();
    // These two layouts are free functions without a TEMPLATE constant, so their names are written
    // out. Whoever asks for them must use the very same text, and the compiler can't notice a
    // misspelling.
    Template::add("GlobalIconStorage", &layOutGlobalIcons);
    Template::add("prefabs/GlobalIconStorageHolder", &layOutGlobalIconsHolder);
    Template::add(AllMergeItemsRendering::TEMPLATE, &AllMergeItemsRendering::layOut);
    Template::add("MapConfig", &MapConfig::layOut);
    // The second template of the same class. It has its own layout function, and the "prefabs/" in
    // front is part of the name.
    Template::add("prefabs/MapConfigHolder", &MapConfig::layOutHolder);

    // The islands
    add<ChooseLevelScene>();
    add<SecondLevelScene>();
    add<IsoMergeLevelScene>();
    Template::add(MergeWorldRenderer::TEMPLATE, &MergeWorldRenderer::layOut);
    // The maps share one class and differ by their table, so the id is the argument where add<>
    // would take a type. A further table needs a line of its own here.
    MapScene::add(MAIN_TABLE_ID);
    MapScene::add(SECOND_TABLE_ID);
    Template::add(TableSprite::TEMPLATE, &TableSprite::layOut);

    // Flights and toasts
    FlyingPrizes::addTemplates();
    // Runs at once, unlike the layout functions that are only handed over. The class decides which
    // templates it adds, so a new piece of a toast is registered there and not in this list.
    ToastWidget::addTemplates();
    Template::add(CurrencyPrizeViewer::TEMPLATE, &CurrencyPrizeViewer::layOut);

    // Settings and profile
    add<SettingsPopUp>();
    add<LanguageSettingPopUp>();
    add<EditProfilePopUp>();
    add<ChangePlayerNamePopUp>();
    add<PlayerAvatarPopUp>();

    // Heroes who speak to the player
    add<RateGamePopUp>();
    add<LikeGamePopUp>();
    add<InviteFriendsPopUp>();
    add<SureOfferPopUp>();

    // The social log-in
    add<MergeProfilesPopUp>();
    add<SocialLogInPopUp>();

    // The book of discoveries and help on items
    add<DiscoveriesPopUp>();
    // The pop-up is a scene and also has pieces of its own. add<> registers only the scene, so
    // both lines are needed.
    DiscoveriesPopUp::addTemplates();
    add<ItemInfoPopUp>();
    add<FactoryItemInfoPopUp>();
    add<HowToGetItemPopUp>();
    add<CatchBalloonPopUp>();

    // What chests and buildings hold
    add<ContentOverviewPopUp>();
    add<InfoContentOverviewPopUp>();
    // GroupTab and ItemTab are pieces, not screens, so they are registered under TEMPLATE and not
    // through add<>, which looks for SCENE.
    Template::add(GroupTab::TEMPLATE, &GroupTab::layOut);
    Template::add(ItemTab::TEMPLATE, &ItemTab::layOut);

    // Levels and travel
    add<LevelUpPopUp>();
    add<TravelPopUp>();
    WorldPortalPiece::addTemplates();

    // Purchases for real money
    add<PurchasePopUp>();
    // A piece that belongs to the purchase pop-up and has no class of its own. That is why its
    // name is LARGE_PRIZE and its layout layOutLargePrize, beside the SCENE and layOut that the
    // line above uses.
    Template::add(PurchasePopUp::LARGE_PRIZE, &PurchasePopUp::layOutLargePrize);
    add<TurnOffAdsPopUp>();

    // Tasks, and the pieces that pop-ups share
    add<TaskRequirementPopUp>();
    add<TaskPopUp>();
    // From here to the end of the group stand pieces that are shown inside other screens. They are
    // registered once, here, however many pop-ups use them.
    Template::add(TaskIcon::TEMPLATE, &TaskIcon::layOut);
    Template::add(HeroItem::TEMPLATE, &HeroItem::layOut);
    Template::add(IngredientItem::TEMPLATE, &IngredientItem::layOut);
    Template::add(OneSourceBlock::TEMPLATE, &OneSourceBlock::layOut);
    Template::add(RequiredItem::TEMPLATE, &RequiredItem::layOut);
    Template::add(RewardItem::TEMPLATE, &RewardItem::layOut);
    PrizeInfoWidget::addTemplates();

    // The market and the crystals shop
    add<MarketPopUp>();
    // MarketRowPiece has no include of its own above; its declaration comes in with another
    // header. CrystalsRowPiece below is the same, so removing an include that seems unneeded can
    // break these lines.
    Template::add(MarketRowPiece::TEMPLATE, &MarketRowPiece::layOut);
    Template::add(DailyDealOneRow::TEMPLATE, &DailyDealOneRow::layOut);
    Template::add(PrizeSpot::TEMPLATE, &PrizeSpot::layOut);
    Template::add(ShopBundleOneRow::TEMPLATE, &ShopBundleOneRow::layOut);
    Template::add(DailyVideoOneRow::TEMPLATE, &DailyVideoOneRow::layOut);
    add<ShopBundlePopUp>();
    Template::add(BundlePopUpPiece::TEMPLATE, &BundlePopUpPiece::layOut);
    add<DailyVideoPopUp>();
    // Not the same piece as DailyVideoOneRow above: each has its own class, TEMPLATE and layout
    // function, and both must stay registered.
    Template::add(DailyVideoItem::TEMPLATE, &DailyVideoItem::layOut);
    add<DailyVideoInfoPopUp>();
    add<CrystalsMarketPopUp>();
    Template::add(CrystalsRowPiece::TEMPLATE, &CrystalsRowPiece::layOut);

    // Work on the board
    add<CompleteNowPopUp>();
    add<StopPopUp>();
    add<OrdersPopUp>();
    add<IngredientsPopUp>();
    add<RvOperationPopUp>();

    // Bubbles and flying bonuses
    add<BubblesPopUp>();
    Template::add(BubbleItemFromChain::TEMPLATE, &BubbleItemFromChain::layOut);
    add<FlyRvBonusPopUp>();
    Template::add(FlyRvBonusPiece::TEMPLATE, &FlyRvBonusPiece::layOut);
    add<ExtraObjectBonusPopUp>();

    // Energy, workers and islands
    add<EnergyPurchasesPopUp>();
    Template::add(EnergyPurchaseRowPiece::TEMPLATE, &EnergyPurchaseRowPiece::layOut);
    // The lottery takes two lines: this widget is a template, while the pop-up below is a scene.
    Template::add(LotteryOfferWidget::TEMPLATE, &LotteryOfferWidget::layOut);
    add<EnergyLotteryPopUp>();
    add<WorkersPopUp>();
    add<ExtraIslandsPopUp>();

    // The themed offers
    add<HeroBoostPopUp>();
    // In this group the class names don't always match the headers. EnergyFlashSalePopUp comes
    // with energy_flash_offer.h and CrownSalePopUp with crown_offer.h, so search for the class
    // when looking for its file.
    add<EnergyFlashSalePopUp>();
    add<HarvestSeasonPopUp>();
    add<SuperEnergyOfferPopUp>();
    add<BonusWorkerOfferPopUp>();
    add<CrownSalePopUp>();
    add<SpecialMergeOfferPopUp>();
    add<WorkerRushPopUp>();
    add<HappyWeekendPopUp>();
    add<WeekendTournamentOfferPopUp>();

    // The fortune wheel
    add<FortuneWheelPopUp>();

    // Daily objectives and the piggy bank
    add<DailyObjectivesPopUp>();
    // A piece between two scenes of the same feature: the group keeps together what belongs to the
    // objectives, whichever registry it goes to.
    Template::add(DailyObjectivesTaskPiece::TEMPLATE, &DailyObjectivesTaskPiece::layOut);
    add<DailyObjectivesInfoPopUp>();
    add<PiggyEventPopUp>();

    // Sales and VIP
    SaleIcon::addTemplates();
    add<StarterPackPopUp>();
    add<VipOfferPopUp>();
    add<VipDurationViewPopUp>();
    Template::add(VipOfferRowPiece::TEMPLATE, &VipOfferRowPiece::layOut);

    // The weekend tournament
    add<TournamentStartPopUp>();
    add<TournamentInfo>();
    // Written out because the name comes from the tournament's manager and not from a SCENE of the
    // pop-up, which is what add<> would read. The manager and this line share the constant, so a
    // changed name stays the same for both.
    Scenes::add(WeekendTournamentManager::LEADERBOARD_SCENE, &TournamentLeaderboardPopUp::layOut);
    Template::add(TournamentPlayerRow::TEMPLATE, &TournamentPlayerRow::layOut);

    // The royal bundle
    Template::add(RoyalBundleOneRow::TEMPLATE, &RoyalBundleOneRow::layOut);
    add<BuildBundleMainPopUp>();
    add<BundleChestChosenPopUp>();
    // The row for one chest. RoyalBundleOneRow at the top of the group is a separate template with
    // its own name, though both come from shop/build_bundle.
    Template::add(BuildBundleOneChestRow::TEMPLATE, &BuildBundleOneChestRow::layOut);

    // The battle pass
    add<MainBattlePassPopUp>();
    // A single stage is a template, while the screens around it in this group are scenes.
    Template::add(SingularBPStage::TEMPLATE, &SingularBPStage::layOut);
    add<BattlePassInfo>();
    add<BattlePassGoldenTicket>();
    add<BattlePassBuyoutOffer>();
    add<StageAdditionalPrizePopUp>();

    // Messages
    add<InfoPopUp>();
    // Not all pop-ups from shell/messages stand here. RateGamePopUp and LikeGamePopUp are with the
    // heroes who speak to the player, and PurchasePopUp is with the purchases for real money.
    add<NoBrowserPopUp>();
    add<NoInternetPopUp>();
    add<NotificationPopUp>();
    add<ResetProgressConfirmationPopUp>();
    add<UpdateGamePopUp>();
    add<WentBackPopUp>();

    // Developers' tools
    Template::add(UGameTestDevice::TEMPLATE, &UGameTestDevice::layOut);
}

}
