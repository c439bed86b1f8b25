/*
 * Ties the scene objects of the raid screen to the handler that fills its list. The installer
 * binds the screen, a RaidList made from the panel template and the scroll view's content, and the
 * handler, which takes the other two in its constructor. The handler's progress flags come back
 * through Interactable, which holds off the back and hint buttons while a raid is being started or
 * rushed.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Screens.Raids;

/// <summary>Lists the city's raids. The list and what its buttons do belong to the <see cref="RaidScreenPanelHandler"/>.</summary>
public sealed class RaidScreen : UIScreen
{
    private const float HintWidth = 1009;

    private PlayerSpawner _playerSpawner = null!;

    [Authored(Required = true)] private RectTransform hintRectTransform = null!;
    [Authored(Required = true)] private Button hintButton = null!;
    [Authored(Required = true)] private SceneObject vehicleCapacityPanel = null!;
    [Authored(Required = true)] private Label vehicleCapacityLabel = null!;

    public RaidScreenPanelHandler PanelHandler { get; private set; } = null!;

    /// <summary>
    /// Looked up anew at each read and null without a vehicle, so a press on a raid is checked
    /// against what is equipped then, not at opening.
    /// </summary>
    public VehicleItemEntity? VehicleEntity => _playerSpawner.Equipped<VehicleItemEntity>(PawnEquipmentSlot.Vehicle);

    /// <summary>False while a raid is being started or rushed.</summary>
    public bool Interactable => PanelHandler is { StartingRaid: false, RushingRaid: false };

    public override bool Busy => !Interactable;

    public void Construct(RaidScreenPanelHandler panelHandler, PlayerSpawner playerSpawner) => (PanelHandler, _playerSpawner) = (panelHandler, playerSpawner);

    [Callable]
    public void BackButton()
    {
        if (Interactable) ScreenManager.OpenPrevious(animate: true);
    }

    [Callable]
    public void OnHintButton()
    {
        if (!Interactable) return;
        // The hint borrows an object of this scene as its content, so the callbacks only switch it
        // on and off.
        var body = hintRectTransform.Object;
        var content = new HintUICustomContent(hintRectTransform, OnShow: () => body.SetActive(true), OnHide: () => body.SetActive(false));
        UIManager.ShowHint(new HintUIRequest(
            "Raids Description", PreferredWidth: HintWidth, CustomContent: content, HintType: HintType.Brown, HintPivotType: HintPivotType.Horizontal,
            Button: hintButton));
    }

    protected override void Open()
    {
        base.Open();
        // Read at opening only: a vehicle changed while the screen is open shows at the next
        // opening. Without one the label is emptied too, so no old capacity stays in it.
        vehicleCapacityPanel.SetActive(VehicleEntity is not null);
        vehicleCapacityLabel.Text = VehicleEntity?.Capacity.ToSuffixed() ?? "";
    }
}

public sealed class RaidScreenInstaller : UIScreenInstaller
{
    [Authored(Required = true)] private RaidScreen raidScreen = null!;
    [Authored(Required = true)] private RaidPanel panelTemplate = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;

    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.Bind<RaidScreen>().Given(raidScreen);
        Container.Bind<RaidList>().Given(new RaidList(panelTemplate, scrollRect.Content!));
        Container.BindAll<RaidScreenPanelHandler>();
    }
}

/// <summary>What the panels are copied from, and where they go.</summary>
public sealed record RaidList(RaidPanel Template, RectTransform Content);
