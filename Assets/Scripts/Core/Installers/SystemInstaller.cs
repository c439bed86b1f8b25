/*
 * Registers the systems that make up the game's server side in the container it is given. Its
 * single method makes bindings and nothing else; the container creates and runs the systems. Since
 * position in the list decides when a system is initialised and refreshed, moving a line changes
 * behaviour even though the same types stay bound.
 */
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Breadcrumbs;
using Tarnwick.Server.Businesses;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Chests;
using Tarnwick.Server.Constructions;
using Tarnwick.Server.Cutscenes;
using Tarnwick.Server.Equipments;
using Tarnwick.Server.Features;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.ItemUpgrades;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.ObjectiveWatchers;
using Tarnwick.Server.ObjectStates;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Quotas;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Server.RewardGenerators;
using Tarnwick.Server.Rewards;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Tutorials;
using Tarnwick.Server.Workshops;
using Tarnwick.Server.Worlds;

namespace Tarnwick.Core.Installers;

/// <summary>Binds the server systems of a session, in the order in which they are initialised and refreshed.</summary>
public sealed class SystemInstaller(Container container)
{
    public void InstallBindings()
    {
        // Stands first, so the timers are initialised and refreshed ahead of the systems listed
        // below.
        container.BindAll<TimerSystem>();
        // The backend system goes directly before its counterpart here, as it does for the
        // inventory and the tutorials below; keep such pairs together and in this order.
        container.BindAll<BackendEconomySystem>();
        container.BindAll<EconomySystem>();
        container.BindAll<BackendInventorySystem>();
        container.BindAll<InventorySystem>();
        container.BindAll<BackendEnergiesSystem>();
        // The only binding that is given an object made on the spot: the store goes along with
        // this line and is not bound by itself in this method.
        container.BindAll<StorePurchasingSystem>().With(new TestStore());
        container.BindAll<WorldSystem>();
        container.BindAll<EquipmentSystem>();
        container.BindAll<ConstructionSystem>();
        container.BindAll<BusinessSystem>();
        container.BindAll<ResourceNodeSystem>();
        container.BindAll<PickupNodeSystem>();
        container.BindAll<WorkshopSystem>();
        container.BindAll<ShopSystem>();
        container.BindAll<ObjectStateSystem>();
        container.BindAll<ItemUpgradeSystem>();
        container.BindAll<BreadcrumbSystem>();
        container.BindAll<ObjectiveSystem>();
        container.BindAll<ObjectiveWatcherSystem>();
        container.BindAll<ChapterSystem>();
        container.BindAll<ChestSystem>();
        container.BindAll<RewardSystem>();
        container.BindAll<FeatureSystem>();
        container.BindAll<CutsceneSystem>();
        container.BindAll<QuotasSystem>();
        container.BindAll<BackendTutorialsSystem>();
        container.BindAll<TutorialsSystem>();
        container.BindAll<RewardGeneratorSystem>();
    }
}
