using System.Globalization;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Power;
using Tarnwick.UIManagement.Popups.StartLocation;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.UIManagement.Popups.StartCityLevel;

/// <summary>One figure of the start card: the time, or the hammer or the power that the player should bring.</summary>
public sealed class StartCityLevelRecommendation : CanvasComponent
{
    private AssetManager _assetManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private PowerService _powerService = null!;

    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label valueLabel = null!;

    /// <summary>What the player has, shown while it is too little.</summary>
    [Authored(Required = true)] private Label ownLabel = null!;

    [Authored] public StartCityLevelRecommendationType Type { get; private set; }

    /// <summary>The labels are green or red, by whether the player meets the figure.</summary>
    [Authored] public bool Satisfiable { get; private set; }

    public void Construct(AssetManager assetManager, PlayerSpawner playerSpawner, PowerService powerService) =>
        (_assetManager, _playerSpawner, _powerService) = (assetManager, playerSpawner, powerService);

    public void Show(ILocationEntity location)
    {
        var power = _powerService.Get(PowerCategory.Equipment);
        var tool = _playerSpawner.Equipped<ToolItemEntity>(PawnEquipmentSlot.MainHand)?.Level;
        (titleLabel.Text, valueLabel.Text, ownLabel.Text, var met) = Type switch
        {
            StartCityLevelRecommendationType.CombatPower => ("Combat Power", location.SuggestedCombatPower.ToString(CultureInfo.InvariantCulture),
                $"Yours: {power}", power >= location.SuggestedCombatPower),
            StartCityLevelRecommendationType.Tool => ("Tool Level Needed", $"LVL {location.SuggestedToolLevel}",
                $"Yours: {tool ?? 0}", tool >= location.SuggestedToolLevel),
            _ => ("Time Available", (location.Duration + location.AlarmDuration).ToTimer(0), "", true),
        };
        ownLabel.Object.SetActive(!met);
        var data = _assetManager.Data;
        titleLabel.Color = valueLabel.Color = !Satisfiable ? Color.White : met ? data.AvailableTextColor : data.UnavailableTextColor;
    }
}
