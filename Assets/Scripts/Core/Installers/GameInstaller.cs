using Engine;

namespace Tarnwick.Core.Installers;

/// <summary>
/// What lives while the player plays. The numbers fix the order in which the services start and who hears an event
/// first. A feature binds its own in its folder, by filling in one of the methods below; one that is left out binds
/// nothing.
/// </summary>
public sealed partial class GameInstaller : Installer
{
    public override void InstallBindings()
    {
        var game = new Places(Container);
        BindCore(game);
        BindGameSettings(game);
        BindLevels(game);
        BindWorlds(game);
        BindWorldObjects(game);
        BindPawns(game);
        BindNpcs(game);
        BindPlayer(game);
        BindCamera(game);
        BindInput(game);
        BindDrone(game);
        BindAudio(game);
        BindUI(game);
        BindItems(game);
        BindItemUpgrades(game);
        BindPower(game);
        BindMappers(game);
        BindBusinesses(game);
        BindWorkshops(game);
        BindConstructions(game);
        BindResourceNodes(game);
        BindPickupNodes(game);
        BindChests(game);
        BindObjectives(game);
        BindChapters(game);
        BindTutorial(game);
        BindCutscenes(game);
        BindFeatures(game);
        BindRewards(game);
        BindRewardGenerators(game);
        BindRewardPass(game);
        BindIntervalRewards(game);
        BindShop(game);
        BindResourceDeficit(game);
        BindGacha(game);
        BindEnergies(game);
        BindMail(game);
        BindBreadcrumbs(game);
        BindAccount(game);
        BindServerNotices(game);
        BindAds(game);
        BindAnalytics(game);
        BindDebugTools(game);
    }

    /// <summary>Places 1 to 3, 14, 53, 108 and 155.</summary>
    partial void BindCore(Places game);

    /// <summary>Places 6 to 8.</summary>
    partial void BindGameSettings(Places game);

    /// <summary>Places 4 and 25.</summary>
    partial void BindLevels(Places game);

    /// <summary>Places 21, 49, 90 and 107.</summary>
    partial void BindWorlds(Places game);

    /// <summary>Places 20, 127, 128 and 160.</summary>
    partial void BindWorldObjects(Places game);

    /// <summary>Places 42, 43 and 79.</summary>
    partial void BindPawns(Places game);

    /// <summary>Places 41 and 76.</summary>
    partial void BindNpcs(Places game);

    /// <summary>Place 159.</summary>
    partial void BindPlayer(Places game);

    /// <summary>Places 16 and 130.</summary>
    partial void BindCamera(Places game);

    /// <summary>Places 18 and 19.</summary>
    partial void BindInput(Places game);

    /// <summary>Places 22 and 131.</summary>
    partial void BindDrone(Places game);

    /// <summary>Places 17 and 154.</summary>
    partial void BindAudio(Places game);

    /// <summary>Places 5, 23, 36, 37, 40, 125, 135 and 156.</summary>
    partial void BindUI(Places game);

    /// <summary>Places 29 to 31, 35, 58, 60 to 68, 70 and 158.</summary>
    partial void BindItems(Places game);

    /// <summary>Places 97, 123 and 124.</summary>
    partial void BindItemUpgrades(Places game);

    /// <summary>Place 145.</summary>
    partial void BindPower(Places game);

    /// <summary>Places 98 to 105.</summary>
    partial void BindMappers(Places game);

    /// <summary>Places 28, 38, 39, 54, 55 and 115 to 119.</summary>
    partial void BindBusinesses(Places game);

    /// <summary>Places 32, 57, 69, 73 and 122.</summary>
    partial void BindWorkshops(Places game);

    /// <summary>Places 75 and 109.</summary>
    partial void BindConstructions(Places game);

    /// <summary>Places 80 and 143.</summary>
    partial void BindResourceNodes(Places game);

    /// <summary>Place 81.</summary>
    partial void BindPickupNodes(Places game);

    /// <summary>Places 92 and 111.</summary>
    partial void BindChests(Places game);

    /// <summary>Places 33, 77, 78, 138, 139 and 141.</summary>
    partial void BindObjectives(Places game);

    /// <summary>Places 91 and 110.</summary>
    partial void BindChapters(Places game);

    /// <summary>Places 51, 71, 146 and 147.</summary>
    partial void BindTutorial(Places game);

    /// <summary>Places 52, 72, 126 and 148.</summary>
    partial void BindCutscenes(Places game);

    /// <summary>Places 95, 144 and 153.</summary>
    partial void BindFeatures(Places game);

    /// <summary>Places 94, 113 and 142.</summary>
    partial void BindRewards(Places game);

    /// <summary>Places 34, 59 and 114.</summary>
    partial void BindRewardGenerators(Places game);

    /// <summary>Places 47, 88, 136 and 162 to 165.</summary>
    partial void BindRewardPass(Places game);

    /// <summary>Places 12, 45, 74 and 137.</summary>
    partial void BindIntervalRewards(Places game);

    /// <summary>Places 9, 13, 26, 27, 44, 46, 50, 83 to 85, 96 and 149 to 152.</summary>
    partial void BindShop(Places game);

    /// <summary>Places 120, 121 and 157.</summary>
    partial void BindResourceDeficit(Places game);

    /// <summary>Places 11, 56, 93 and 112.</summary>
    partial void BindGacha(Places game);

    /// <summary>Places 24 and 82.</summary>
    partial void BindEnergies(Places game);

    /// <summary>Places 86, 129 and 161.</summary>
    partial void BindMail(Places game);

    /// <summary>Places 87, 132 and 133.</summary>
    partial void BindBreadcrumbs(Places game);

    /// <summary>Places 48 and 89.</summary>
    partial void BindAccount(Places game);

    /// <summary>Place 134.</summary>
    partial void BindServerNotices(Places game);

    /// <summary>Places 10 and 106.</summary>
    partial void BindAds(Places game);

    /// <summary>Place 140.</summary>
    partial void BindAnalytics(Places game);

    /// <summary>Place 15.</summary>
    partial void BindDebugTools(Places game);
}
