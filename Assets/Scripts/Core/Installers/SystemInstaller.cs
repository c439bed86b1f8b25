using Engine;

namespace Tarnwick.Core.Installers;

/// <summary>
/// The server systems of a session, in the order in which they are refreshed and hear of changes. Each is bound in the
/// folder of its feature, by filling in one of the methods below; one that is left out binds nothing.
/// </summary>
public sealed partial class SystemInstaller
{
    public void InstallBindings(Places session)
    {
        BindTimers(session);
        BindBackend(session);
        BindInventory(session);
        BindPurchases(session);
        BindWorlds(session);
        BindEquipment(session);
        BindConstructions(session);
        BindBusinesses(session);
        BindResourceNodes(session);
        BindPickupNodes(session);
        BindWorkshops(session);
        BindShop(session);
        BindObjectStates(session);
        BindItemUpgrades(session);
        BindBreadcrumbs(session);
        BindObjectives(session);
        BindChapters(session);
        BindChests(session);
        BindRewards(session);
        BindFeatures(session);
        BindCutscenes(session);
        BindQuotas(session);
        BindTutorial(session);
        BindRewardGenerators(session);
        BindAccount(session);
        BindMail(session);
        BindIntervalRewards(session);
        BindRewardPass(session);
    }

    /// <summary>Places 8 and 48.</summary>
    partial void BindTimers(Places session);

    /// <summary>Places 9 to 11, 13, 15 to 17 and 38.</summary>
    partial void BindBackend(Places session);

    /// <summary>Places 12, 14, 49 and 50.</summary>
    partial void BindInventory(Places session);

    /// <summary>Places 18 and 44.</summary>
    partial void BindPurchases(Places session);

    /// <summary>Place 19.</summary>
    partial void BindWorlds(Places session);

    /// <summary>Place 20.</summary>
    partial void BindEquipment(Places session);

    /// <summary>Place 21.</summary>
    partial void BindConstructions(Places session);

    /// <summary>Place 22.</summary>
    partial void BindBusinesses(Places session);

    /// <summary>Place 23.</summary>
    partial void BindResourceNodes(Places session);

    /// <summary>Place 24.</summary>
    partial void BindPickupNodes(Places session);

    /// <summary>Place 25.</summary>
    partial void BindWorkshops(Places session);

    /// <summary>Places 26 and 51.</summary>
    partial void BindShop(Places session);

    /// <summary>Place 27.</summary>
    partial void BindObjectStates(Places session);

    /// <summary>Place 28.</summary>
    partial void BindItemUpgrades(Places session);

    /// <summary>Place 29.</summary>
    partial void BindBreadcrumbs(Places session);

    /// <summary>Places 30 and 31.</summary>
    partial void BindObjectives(Places session);

    /// <summary>Place 32.</summary>
    partial void BindChapters(Places session);

    /// <summary>Place 33.</summary>
    partial void BindChests(Places session);

    /// <summary>Place 34.</summary>
    partial void BindRewards(Places session);

    /// <summary>Place 35.</summary>
    partial void BindFeatures(Places session);

    /// <summary>Place 36.</summary>
    partial void BindCutscenes(Places session);

    /// <summary>Place 37.</summary>
    partial void BindQuotas(Places session);

    /// <summary>Place 39.</summary>
    partial void BindTutorial(Places session);

    /// <summary>Place 40.</summary>
    partial void BindRewardGenerators(Places session);

    /// <summary>Place 52.</summary>
    partial void BindAccount(Places session);

    /// <summary>Place 53.</summary>
    partial void BindMail(Places session);

    /// <summary>Place 55.</summary>
    partial void BindIntervalRewards(Places session);

    /// <summary>Place 58.</summary>
    partial void BindRewardPass(Places session);
}
