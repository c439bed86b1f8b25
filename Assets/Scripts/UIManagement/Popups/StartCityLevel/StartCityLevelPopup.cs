using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Loading;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.UIManagement.Popups.StartLocation;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.UIManagement.Popups.StartCityLevel;

/// <summary>The card of a heist or a riot on the map: what it asks for, what it yields, and the button that starts it.</summary>
public sealed class StartCityLevelPopup : UIPopup
{
    private const string DebugVehicleId = "veh-ventura";

    private StartCityLevelPopupContext _context;
    private RunLocationEntity _location = null!;
    private AssetManager _assetManager = null!;
    private LevelManager _levelManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private ItemRepository _itemRepository = null!;
    private WorldService _worldService = null!;
    private LoadingGraphicsHandler _loadingGraphics = null!;
    private bool _startingLevel;

    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label descriptionLabel = null!;
    [Authored(Required = true)] private LoadableImage previewImage = null!;
    [Authored(Required = true)] private StartCityLevelObjectiveRow primaryObjective = null!;
    [Authored(Required = true)] private StartCityLevelObjectiveRow secondaryObjective = null!;
    [Authored(Required = true)] private StartCityLevelRecommendation[] recommendations = [];
    [Authored(Required = true)] private LootGrid loot = null!;
    [Authored(Required = true)] private ServerButton startButton = null!;
    [Authored(Required = true)] private Label startButtonLabel = null!;

    private VehicleItemEntity? VehicleEntity => _context.DebugMode
        ? _itemRepository.Get<VehicleItemEntity>(new ItemId(DebugVehicleId))
        : _playerSpawner.Equipped<VehicleItemEntity>(PawnEquipmentSlot.Vehicle);

    public void Construct(
        StartCityLevelPopupContext context, AssetManager assetManager, LevelManager levelManager, PlayerSpawner playerSpawner,
        ItemRepository itemRepository, WorldService worldService, LoadingGraphicsHandler loadingGraphics)
    {
        _location = context.Entity as RunLocationEntity ?? throw new ArgumentException($"{context.Entity.Title} isn't played in a level");
        (_context, _assetManager, _levelManager, _playerSpawner) = (context, assetManager, levelManager, playerSpawner);
        (_itemRepository, _worldService, _loadingGraphics) = (itemRepository, worldService, loadingGraphics);
    }

    [Callable]
    public void OnClickStart()
    {
        if (_startingLevel || !startButton.CheckReady()) return;
        if (VehicleEntity is not { } vehicle) startButton.Refuse("Vehicle Required");
        else if (!_context.DebugMode && !_location.EnoughEnergy) RefuelPopup.Offer(Screen, startButton.Button);
        else startButton.Run(session => StartAsync(vehicle, session), () => startButton.Button.Loading = true);
    }

    [Callable]
    public override void OnClickClose()
    {
        if (_startingLevel) return;
        base.OnClickClose();
        _context.OnClickedClose.TryInvoke();
    }

    protected override void Open()
    {
        base.Open();
        var level = _location.LevelRecord;
        (titleLabel.Text, descriptionLabel.Text) = (_location.Title, _location.Description);
        previewImage.SetSprite(level.PreviewSpriteAsset);
        _loadingGraphics.Preload(level.LoadingGraphicsRecord);
        primaryObjective.Show(_context.PrimaryObjectiveEntity);
        secondaryObjective.Show(_context.SecondaryObjectiveEntity);
        foreach (var recommendation in recommendations) recommendation.Show(_location);
        loot.Show(level.Loot.Select(line => new ItemContainer(_itemRepository.Get<IItemEntity>(line.ItemId!), line.Amount))
            .OrderByDescending(line => line.Item?.Rarity?.Priority));
        WhileOpen.AddEnergies(_location.RequiredEnergy, ShowPrice);
        ShowPrice();
    }

    private void ShowPrice()
    {
        var (icon, amount) = EnergyCostText.Describe(_location.RequiredEnergy, _assetManager.Data);
        startButtonLabel.Text = _location switch
        {
            HeistLocationEntity => $"Start Heist<br><size=70>{icon} {amount}",
            RiotLocationEntity => "Stop the Riot",
            _ => "Enter Location",
        };
    }

    /// <summary>The level loads even if the map has closed this card meanwhile, because the fuel is spent.</summary>
    private async Task StartAsync(VehicleItemEntity vehicle, CancellationToken canceller)
    {
        _startingLevel = true;
        try
        {
            if (!_context.DebugMode) await TellServer(canceller);
        }
        catch
        {
            _startingLevel = false;
            throw;
        }
        var features = _context.DebugMode ? LevelFeatures.None : LevelFeatures.Saving | LevelFeatures.Analytics;
        var request = LoadCityLevelRequest.For(_location, features, vehicle, _context.PrimaryObjectiveEntity, _context.SecondaryObjectiveEntity);
        _levelManager.Load(request with { OnLoadHidden = OnLevelLoad }, LevelLoadingSettings.SkipScreenZoomOut);
    }

    private Task TellServer(CancellationToken canceller) => _location switch
    {
        HeistLocationEntity heist => _worldService.StartHeistAsync(heist, canceller),
        RiotLocationEntity riot => _worldService.StartRiotAsync(riot, canceller),
        _ => throw new InvalidOperationException($"{_location.Title} doesn't start from the map"),
    };

    private void OnLevelLoad()
    {
        Screen.Popups.Close(this, animate: false);
        _context.OnLoad.TryInvoke();
    }
}
