/*
 * Fills the container of the game scene, one method for each group of services. InstallBindings
 * sets the order of the groups and each method the order within its own, so moving a line can
 * change behaviour even though it still compiles. Components that already exist in the scene are
 * taken with FromScene, ready objects are handed over with Given, and IConfig is made by a
 * delegate from the timer rules of the session.
 */
using Engine;
using Tarnwick.Ads;
using Tarnwick.Analytics;
using Tarnwick.Audio;
using Tarnwick.Breadcrumbs;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.CameraService;
using Tarnwick.Chapters;
using Tarnwick.Chests;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Repositories;
using Tarnwick.Core.Timers;
using Tarnwick.Cutscenes;
using Tarnwick.DeficitViewer;
using Tarnwick.Drone;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Consumables;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Goons;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Features;
using Tarnwick.Gacha;
using Tarnwick.GameSettings;
using Tarnwick.InputService;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Interactions.Stations;
using Tarnwick.Levels;
using Tarnwick.Npcs;
using Tarnwick.Objectives;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Skin;
using Tarnwick.Players;
using Tarnwick.Power;
using Tarnwick.Quotas;
using Tarnwick.ResourceNodes;
using Tarnwick.Rewards;
using Tarnwick.Rewards.Generators;
using Tarnwick.Server.Account;
using Tarnwick.Server.Core;
using Tarnwick.Server.Energies;
using Tarnwick.Server.IntervalReward;
using Tarnwick.Server.Mail;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Trackers;
using Tarnwick.Server.Timers;
using Tarnwick.Shop;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.Utility.Repository;
using Tarnwick.Workshops;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Particles;
using BadgeTree = Corvane.Breadcrumbs.BreadcrumbSystem;

namespace Tarnwick.Core.Installers;

/// <summary>
/// Binds the services that live as long as the game scene. They start in the order of this file, and are disposed in reverse.
/// The order also decides who receives an event first. That matters where several services follow the same one: the loading
/// of a level, the player's spawning, and changes of the inventory. Add a new service at the end of its list.
/// </summary>
public sealed partial class GameInstaller : Installer
{
    /// <summary>
    /// This object and mailTypes are set in authored content, not in code. BindLast hands both to
    /// the container as they are, so services that ask for these types get the authored objects.
    /// </summary>
    [Authored(Required = true)] private ResourceDeficitSettings resourceDeficitSettings = null!;
    [Authored(Required = true)] private MailTypesRecord mailTypes = null!;

    /// <summary>
    /// CreateConfig is passed on as a delegate and not called on the first line. That matters
    /// because it asks for ItemMapper, which BindMappers binds only further down. BindLast has to
    /// stay at the end: a group added after it would hear of a new level later than the player
    /// spawner does.
    /// </summary>
    public override void InstallBindings()
    {
        Container.Bind<IConfig>().From(CreateConfig);
        BindManagers();
        BindFactories();
        BindRepositories();
        BindMappers();
        BindServices();
        BindLast();
    }

    /// <summary>
    /// The lines with FromScene name components that must already be in the game scene, while the
    /// container makes the others itself. LoadingManager and LevelManager stand near the top, so
    /// for any event they share with later services they are told first.
    /// </summary>
    private void BindManagers()
    {
        Container.BindAll<LoadingManager>();
        Container.BindAll<LoadingGraphicsHandler>();
        Container.Bind<PlayerPlaceService>();
        Container.BindAll<LevelManager>();
        Container.Bind<ScreenManager>();
        Container.BindAll<SettingsManager>();
        Container.BindAll<QualitySettingsManager>();
        Container.BindAll<VibrationSettingsManager>();
        Container.BindAll<AdsManager>().FromScene();
        Container.BindAll<GachaTransitionManager>();
        Container.Bind<IntervalRewardManager>();
        Container.Bind<ShopModuleMiddleware>();
        // GameManager is a component, so it is found in the scene and gets its dependencies
        // through Construct; the IAnalytics among them is bound by RootInstaller. Its Starting
        // loads the first level in the same call when every gate is already open, and otherwise
        // waits for the closed ones in turn.
        Container.BindAll<GameManager>().FromScene();
        // Where the method has no body, C# drops this call and the list goes straight on from
        // GameManager to CameraManager. Where it has one, its bindings take this place in the
        // start order: after GameManager, before the camera, audio and input managers.
        BindDebugTools();
        Container.BindAll<CameraManager>().FromScene();
        Container.BindAll<AudioManager>().FromScene();
        Container.BindAll<InputManager>().FromScene();
        Container.BindAll<PlayerInputManager>().FromScene();
        Container.Bind<WorldParticleManager>();
        Container.BindAll<WorldManager>().FromScene();
        Container.Bind<DroneManager>().FromScene();
        Container.Bind<UIFly>().FromScene();
        Container.BindAll<EnergyManager>();
    }

    /// <summary>
    /// Each line is a plain Bind of a concrete class, with no scene object, ready instance or
    /// delegate, so the container has to be able to construct each of these by itself. The group
    /// stands before the repositories and services, and so starts ahead of them.
    /// </summary>
    private void BindFactories()
    {
        Container.Bind<LevelEntityFactory>();
        Container.Bind<ShopOfferEntityFactory>();
        Container.Bind<BusinessEntityFactory>();
        Container.Bind<WorkshopEntityFactory>();
        Container.Bind<ObjectiveEntityFactory>();
        Container.Bind<RewardGeneratorEntityFactory>();
        Container.Bind<ItemFactory>();
        Container.Bind<ExpressionPopupFactory>();
        Container.Bind<EmptyTransformFactory>();
        Container.Bind<BusinessComponentUIFactory>();
        Container.Bind<UIFlyFactory>();
        Container.Bind<NpcFactory>();
        Container.Bind<PawnFactory>();
        Container.Bind<PawnSkinFactory>();
        Container.Bind<IntervalRewardFactory>();
        Container.Bind<RewardPassFactory>();
        Container.Bind<UserFactory>();
        Container.Bind<LetterEntityFactory>();
        Container.Bind<WorldFactory>();
        Container.Bind<TutorialEntityFactory>();
        Container.Bind<CutsceneEntityFactory>();
    }

    /// <summary>
    /// Sorting this list by name would change its behaviour, since the place of a repository
    /// decides when it starts and when it hears of an event that others follow too. On disposal the
    /// order turns round: ItemUpgradeRepository goes first and TimerRepository last of the group.
    /// </summary>
    private void BindRepositories()
    {
        Container.BindAll<TimerRepository>();
        Container.Bind<BusinessComponentRepository>();
        Container.BindAll<BusinessRepository>();
        Container.Bind<GachaCatalogueRepository>();
        Container.Bind<StationRepository>();
        Container.BindAll<InventoryRepository>();
        Container.BindAll<RewardGeneratorRepository>();
        Container.BindAll<ItemRepository>();
        Container.BindAll<ConsumableItemRepository>();
        Container.BindAll<VehicleItemRepository>();
        Container.BindAll<GoonItemRepository>();
        Container.BindAll<ResourceItemRepository>();
        Container.BindAll<CurrencyItemRepository>();
        Container.BindAll<ToolItemRepository>();
        Container.BindAll<EquipmentItemRepository>();
        Container.BindAll<RecipeItemRepository>();
        Container.Bind<WorkshopRecipeRepository>();
        Container.BindAll<ItemSetRepository>();
        Container.Bind<TutorialRepository>();
        Container.BindAll<CutsceneRepository>();
        Container.BindAll<WorkshopRepository>();
        Container.Bind<IntervalRewardRepository>();
        Container.BindAll<ConstructionRepository>();
        Container.BindAll<NpcRepository>();
        Container.BindAll<ObjectiveRepository>();
        Container.Bind<ObjectiveWatcherRepository>();
        Container.BindAll<PawnRepository>();
        Container.BindAll<ResourceNodeRepository>();
        Container.BindAll<PickupNodeRepository>();
        Container.BindAll<EnergyRepository>();
        // ShopTimers isn't a repository by name but stands here to start before the shop module,
        // offer and purchase repositories that follow. In the services' list it would start after
        // them.
        Container.Bind<ShopTimers>();
        Container.BindAll<ShopModuleRepository>();
        Container.BindAll<ShopOfferRepository>();
        Container.BindAll<ShopPurchaseRepository>();
        Container.BindAll<MailRepository>();
        Container.BindAll<BreadcrumbRepository>();
        Container.Bind<RewardPassRepository>();
        Container.BindAll<UserRepository>();
        Container.BindAll<WorldRepository>();
        Container.BindAll<ChapterRepository>();
        Container.BindAll<ChestRepository>();
        Container.BindAll<QuotasRepository>();
        Container.BindAll<RewardRepository>();
        Container.Bind<FeatureRepository>();
        Container.BindAll<ShopCatalogRepository>();
        Container.Bind<ItemUpgradeRepository>();
    }

    private void BindMappers()
    {
        Container.Bind<RewardConfigMapper>();
        Container.Bind<RewardMapper>();
        Container.Bind<RewardDefinitionMapper>();
        Container.Bind<ItemSetMapper>();
        // CreateConfig needs this mapper to translate the price of ending a timer. Without the
        // binding, IConfig can't be made.
        Container.Bind<ItemMapper>();
        Container.Bind<ModifierMapper>();
        Container.Bind<BusinessUpgradeRequirementMapper>();
        Container.Bind<RarityMapper>();
    }

    private void BindServices()
    {
        // Exactly one of the two is bound. Where Device.Android is null, as on a desktop, it is
        // StandaloneAdsService, otherwise MobileAdsService. Either way it holds the first place
        // among the services and comes after AdsManager, which BindManagers has bound.
        if (Device.Android is null) Container.BindAll<StandaloneAdsService>();
        else Container.BindAll<MobileAdsService>();
        Container.Bind<WorldService>();
        Container.BindAll<TimerService>();
        Container.Bind<ConstructionService>();
        Container.BindAll<ConstructionShowcase>();
        Container.Bind<ChapterService>();
        // The one entry of this list that is taken from the scene. The scene must contain this
        // component, as the container doesn't create it.
        Container.Bind<ChapterCelebration>().FromScene();
        Container.BindAll<ChapterLevel>();
        Container.Bind<ChestService>();
        Container.Bind<QuotasService>();
        Container.Bind<RewardService>();
        Container.Bind<RewardGeneratorService>();
        Container.BindAll<IdleIncomeBadge>();
        Container.Bind<BusinessService>();
        Container.Bind<BusinessUpgradeableService>();
        Container.Bind<PlacedBusinesses>();
        Container.Bind<BusinessComponentGraphicsService>();
        Container.BindAll<BusinessAnalytics>();
        Container.BindAll<BusinessCelebration>();
        Container.Bind<BusinessPopupHelper>();
        Container.Bind<ResourceDeficitViewer>();
        Container.BindAll<ResourceDeficitOfferCaller>();
        Container.Bind<WorkshopService>();
        Container.Bind<ItemUpgradeService>();
        Container.BindAll<EquipmentService>();
        Container.BindAll<GearBadges>();
        Container.Bind<UIFlyItemProcessor>();
        Container.Bind<CutsceneHandler>();
        Container.Bind<CutsceneStage>();
        Container.BindAll<WorldObjectTracker>();
        Container.BindAll<LevelObjectTrackingService>();
        Container.Bind<WayFinder>();
        Container.Bind<SupplyFinder>();
        Container.Bind<MailService>();
        Container.BindAll<TouchCameraControls>();
        Container.BindAll<DroneClickHandler>();
        Container.Bind<DroneBusinessPopups>();
        // The alias stands for the library's BreadcrumbSystem. A new tree is made each time this
        // installer runs, so one game scene doesn't inherit the badges of another, and whoever
        // asks this container for the tree shares the same instance.
        Container.Bind<BadgeTree>().Given(new BadgeTree());
        Container.Bind<BreadcrumbService>();
        Container.BindAll<ServerSoftVersionMismatchService>();
        Container.BindAll<ScreenLoadingService>();
        Container.BindAll<RewardPassService>();
        Container.BindAll<IntervalRewardService>();
        Container.Bind<ObjectiveService>();
        Container.Bind<ObjectiveWatcherService>();
        Container.BindAll<VehicleRepairService>();
        Container.BindAll<ObjectiveAnalytics>();
        Container.Bind<ObjectiveMainCatalogueIndexService>();
        Container.BindAll<RewardCheckerService>();
        Container.Bind<ResourceNodeService>();
        Container.BindAll<FeatureService>();
        Container.BindAll<PowerService>();
        Container.Bind<TutorialService>();
        Container.Bind<TutorialPointers>();
        Container.BindAll<TutorialUIHandler>();
        Container.Bind<CutsceneService>();
        Container.Bind<ShopOfferService>();
        Container.Bind<ShopModuleService>();
        Container.Bind<ShopPurchaseHistoryService>();
        Container.Bind<ShopCatalogService>();
        Container.BindAll<CatalogBadges>();
        Container.BindAll<ShopManager>();
        Container.BindAll<WorkspacePurchases>();
        Container.Bind<FeatureIntroductionService>();
        Container.Bind<AudioStateService>();
        Container.BindAll<AudioContextFollower>();
        // As disposal runs in reverse, this one goes after the entries of BindLast but before the
        // other services and all the repositories, so the repositories are still undisposed at
        // that point.
        Container.BindAll<RepositoryClearService>();
    }

    /// <summary>These hear of a new level after all services above, so those are ready for it when the player is placed there.</summary>
    private void BindLast()
    {
        Container.Bind<ResourceDeficitSettings>().Given(resourceDeficitSettings);
        Container.Bind<Inventory>().FromScene();
        // The spawner comes after LevelManager, WorldManager and the services, which have
        // therefore handled a new level by the time it acts on it. Moved up into BindServices, it
        // could place the player before the later services there are ready.
        Container.BindAll<PlayerSpawner>();
        Container.Bind<WorldParticleSpawner>();
        Container.Bind<MailTypesRecord>().Given(mailTypes);
        // The four trackers follow PlayerSpawner, so when they share an event with it they are
        // told after it. They are also disposed first, starting with the campaign's, while
        // everything they might still use is there.
        Container.BindAll<RewardPassTrackerVehicle>();
        Container.BindAll<RewardPassTrackerBusiness>();
        Container.BindAll<RewardPassTrackerUser>();
        Container.BindAll<RewardPassTrackerCampaign>();
    }

    /// <summary>Only debug builds implement this.</summary>
    partial void BindDebugTools();

    /// <summary>The timer configuration has arrived by now, because the game scene loads after the session's refresh.</summary>
    private static IConfig CreateConfig(Container container)
    {
        // The exclamation mark only quiets the compiler. If the configuration were null, reading
        // CompleteCost below would throw, so IConfig mustn't be resolved before the session's
        // refresh has filled it.
        var rules = container.Get<TimerSystem>().Config!;
        // The values are copied once, so a configuration that TimerSystem receives later doesn't
        // change this object. CompleteCost goes through ItemMapper because the game works with its
        // own ItemContainer and not with the server's form of a price. The casts don't round, and
        // the limits have to fit an int.
        return new Config
        {
            CompleteCost = container.Get<ItemMapper>().Map(rules.CompleteCost),
            SkipSeconds = (int)rules.SkipSeconds,
            SkipAdAvailableMin = (int)rules.SkipAdAvailableMin,
            SkipAdAvailableMax = (int)rules.SkipAdAvailableMax,
            AutoComplete = (int)rules.AutoComplete,
        };
    }
}
