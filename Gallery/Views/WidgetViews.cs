/*
 * Lists views of shared widgets, filled with sample data in a running game. The Show methods for
 * cells, timers, figures and objectives each open a template with Open and then find its widgets
 * by type or path, so those paths must match the templates. ShowWorld uses factories instead and
 * places things around the player. Hints, black bars and the city transition are obtained through
 * Load, which waits until the component is ready.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Objectives;
using Tarnwick.Pawns.Equipments;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.BlackBars;
using Tarnwick.UIManagement.CelebrationHeaders;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.PageCounter;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Components.StarProgressBar;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Tabs;
using Utility.Exceptions;

namespace Gallery.Views;

/// <summary>The shared widgets that need the running game. Their pages are in UI/Gallery/Widgets.</summary>
public sealed class WidgetViews : ILiveViews
{
    /// <summary>
    /// ShowCells reads gear[1] and gear[2], so the inventory needs at least three pieces of
    /// equipment; this text gives four. The wood and money amounts also decide how the cost rows
    /// there look.
    /// </summary>
    public const string SavedGame = "give res-wood 12; give cur-money 15000; gear eq-street-head level=3 stars=1 worn; "
        + "gear eq-guard-torso level=12 stars=3 rarity=rare worn; gear eq-guard-legs level=20 stars=5 rarity=epic worn; gear eq-watch";

    public IEnumerable<LiveView> Views =>
    [
        new("Widgets.cells", ShowCells, SavedGame),
        new("Widgets.timers", ShowTimers, SavedGame),
        new("Widgets.figures", ShowFigures, SavedGame),
        new("Widgets.objectives", ShowObjectives, SavedGame),
        new("Widgets.world", ShowWorld, SavedGame),
        new("HintUI", () => ShowHint(new HintUIRequest("Gathering", "What one hit takes from a tree, a rock or scrap.", new(Window.Size / 2, 0), 574))),
        new("HintUI.corner", () => ShowHint(new HintUIRequest("Wood", null, new(Window.Size - new Vector2(30, 60), 0), GlowActivated: true))),
        new("BlackBars", () => Load<BlackBars>().Show(BlackBarTheme.Comic)),
        new("CityTransition", () => Load<CityTransition>().OpenAsync(default).Forget()),
    ];

    /// <summary>Puts a template over the city, below hints and floating texts.</summary>
    public static SceneObject Open(string template) =>
        ServicesOf("Game")!.Instantiate(Content.Get<SceneObject>(template), Get<UIManager>().OffscreenIndicatorParent);

    /// <summary>
    /// Turns a preload that reports back through a callback into a plain call: the game is run
    /// until the callback has set the flag, and only then is the component fetched.
    /// </summary>
    public static T Load<T>() where T : UIManagerComponent
    {
        var loaded = false;
        Get<UIManager>().PreloadUIComponent<T>(() => loaded = true);
        RunUntil(() => loaded);
        return Get<UIManager>().GetUIComponent<T>()!;
    }

    /// <summary>
    /// Looks the item up by its id and wraps it with an amount, so the id must be known to the
    /// repository.
    /// </summary>
    public static ItemContainer Stack(string id, int amount) => new(Get<ItemRepository>().Get<IItemEntity>(new ItemId(id)), amount);

    public static void ShowTimers()
    {
        Open("UI/Gallery/Widgets/Timers");
        var timer = Get<Supervisor>().Create(null, 300);
        // Skipping after the timer is made leaves it partly run when the widgets get it.
        SkipTime(TimeSpan.FromSeconds(110));
        // One timer is shared by the bar, the label and the panels below, so they all show the
        // same progress.
        Find<TimerProgressBar>("Times/Bar").Timer = Find<TimerUI>("Times/Label").Timer = timer;
        foreach (var panel in FindAll<ProgressPanel>())
        {
            (panel.ProgressBar.Timer, panel.OutputTitle) = (timer, "x4");
            panel.OutputIcon.SetSprite("Sprites/Icons/Planks");
        }
        // The loop gave the running timer to the panels it found, so the claimable state is put on
        // this one afterwards.
        Find<ProgressPanel>("Done").EnableClaim();
        Find<StarProgressBar>().SetProgress(12);
        var pages = Find<PageCounter>();
        // The number of pages has to be known before one of them is chosen.
        pages.Setup(5);
        pages.SetPage(1);
        foreach (var group in FindAll<TabGroup>()) group.SelectFirstTab();
        var buy = Find<ServerButton>("Times/Buy");
        // Nothing is bought here. A press waits briefly in unscaled time and then throws, which
        // shows the button at work and then its answer to a failed call.
        buy.Button.OnClick.Add(() => buy.Run(async session =>
        {
            await Tasks.Delay(1, session, scaled: false);
            throw new RpcException();
        }));
    }

    private static void ShowCells()
    {
        Open("UI/Gallery/Widgets/Cells");
        // Made a list because single pieces are picked by index below; which piece gear[1] is
        // depends on the inventory's order.
        var gear = Get<Inventory>().Entity.Items.OfType<EquipmentItemEntity>().Select(item => new ItemContainer(item, 1)).ToList();
        var loot = Find<LootGrid>("Column/Loot");
        // Show fills the grid in one go. Each Add after it appends a cell and returns it, so that
        // one module can be switched on to show one state.
        loot.Show([.. gear, Stack("to-tool", 1), Stack("veh-ventura", 1), Stack("con-medkit", 2), Stack("cur-money", 125000), Stack("res-steel", 9999)]);
        loot.Add(Stack("res-wood", 5)).Get<CheckmarkModule>().SetActive(true);
        loot.Add(Stack("res-stone", 5)).Get<LockModule>().Show();
        loot.Add(Stack("res-scrap", 5)).Get<LoadingModule>().SetActive(true);
        // The same container is already in the grid without the icon, so both looks can be
        // compared.
        loot.Add(gear[1]).Get<UpgradeIconModule>().SetActive(true);
        loot.Add(Stack("cur-goldcoin", 40)).Get<TitleModule>().SetText("+15%", "A7F42A");
        // Three empty cells follow: a plain one, one of the heist type and one with the icon of
        // the head slot.
        loot.Add(new ItemContainer());
        loot.Add(new ItemContainer()).Get<EmptyItemModule>().SetType(EmptyItemModule.Type.Heist);
        loot.Add(new ItemContainer()).Get<EmptyItemModule>().SetEquipmentIcon(PawnEquipmentSlot.Head);
        foreach (var rarity in (string[])["common", "rare", "epic"]) loot.AddUnknownGear(rarity);

        var days = FindAll<DailyRewardSlot>();
        // Zip pairs by position and stops at the shorter side, so a fourth slot would get no item.
        // At least three slots are needed for the indexes below.
        foreach (var (day, stack) in days.Zip([Stack("cur-money", 500), Stack("cur-goldcoin", 20), gear[2]]))
        {
            day.ItemElement.ItemContainer = stack;
            day.RefreshDayLabel();
        }
        days[0].SetClaimed();
        days[1].SetActive();
        days[2].SetLocked();

        var costs = Find<RequirementList>("Column/Costs");
        // Shows a cost that is met beside one that isn't. If the game holds just what SavedGame
        // gives, 12 wood covers the 10, while 15000 money is 5000 short of 20000.
        costs.Show([Stack("res-wood", 10), Stack("cur-money", 20000)]);
        costs.Add(new UITextPairRequest("Health", "120 <color=#A7F42A>+15", SpriteReference: "Sprites/Icons/Heart"));
    }

    private static void ShowFigures()
    {
        Open("UI/Gallery/Widgets/Figures");
        var character = Find<CharacterPreviewPanel>();
        // Subscribed before OnOpen, so that the rotator also hears of a target that is set during
        // the opening.
        character.OnTargetSet += Find<PreviewRotator>().SetPreview;
        character.OnOpen();
        Find<PlayerStatsPanel>().ShowStats();
        // First throws when there is no vehicle, and SavedGame names none, so the player must own
        // one already.
        Find<CarStatsPanel>().SetData(Get<Inventory>().Entity.Items.OfType<VehicleItemEntity>().First());
        // The figure may arrive some frames after OnOpen, so the press waits for it.
        RunUntil(() => character.Target is not null);
        Press("Stats/Influence");
    }

    private static void ShowObjectives()
    {
        Open("UI/Gallery/Widgets/Objectives");
        ObjectiveEntity[] goals = [new("Sprites/Icons/Wood", 10), new("Sprites/Icons/Chest", 2)];
        Find<CelebrationHeader>("Column/Goals").SetObjectives(goals);
        // The header already holds these goals, so it goes through the changes itself: the first
        // reaches 3 of 10 and the second is completed outright.
        goals[0].Update(3);
        goals[1].Complete(DateTime.UnixEpoch);
        var done = Find<CelebrationHeader>("Column/Done");
        done.SetObjective("Sprites/Icons/Trophy").PlayCompletionAnimation();
        done.Celebrate();
        Find<SearchableItem>("Column/Search").ItemId = new ItemId("res-steel");
        // Searches from the header's parent downwards, so the tooltip may sit beside the header,
        // but the template must contain one.
        done.Transform.Parent!.Object.GetInChildren<Tooltip>()!.Show(TooltipType.Regular, "A press anywhere closes me.");
        var typewriter = Find<Typewriter>("Column/Typed");
        typewriter.SetText("This text types itself, letter by letter.");
        typewriter.Typewrite();
    }

    /// <summary>
    /// Everything is placed relative to the player, so the view doesn't depend on where the game
    /// starts.
    /// </summary>
    private static void ShowWorld()
    {
        var (player, labels) = (PlayerPawn.Transform, Get<InfoPopupFactory>());
        Get<ExpressionPopupFactory>().CreateExpressionPopup(player, new ExpressionPopupSettings { Text = "Hey, you!", Theme = ExpressionPopupThemes.Danger });
        var wish = new ExpressionPopupSettings { Text = "Need wood", Icon = Content.Get<Sprite>("Sprites/Item/Item_1"), ShowIconInside = true };
        Get<ExpressionPopupFactory>().CreateExpressionPopup(Anchor(new Vector3(2.5f, 0, 3)), wish);
        labels.CreateRequiredToolLevel(3, player.Position + new Vector3(0, 1, -3));
        labels.CreateMaxCapacity(player.Position + new Vector3(0, 1, -4.5f));
        Get<ProgressBarFactory>().CreateTimed(player.Position + new Vector3(-2, 1, 0)).StartProgress(2);
        // The first two targets are about 40 and 80 units away and the last about 7, so the
        // indicators are shown for far targets and a near one.
        foreach (var offset in (Vector3[])[new(40, 0, 5), new(-10, 0, -80), new(-2, 0, 7)])
            Get<ScreenSpaceIndicatorFactory>().Create(new(Anchor(offset), "Sprites/Icons/Wood", InsideBoundsBehaviour.Snap));

        // Takes the player's position at the moment of the call, so the anchor stays behind when
        // the player moves on.
        Transform Anchor(Vector3 offset) => Get<EmptyTransformFactory>().CreateTransform(player.Position + offset);
    }

    private static void ShowHint(HintUIRequest request) => Load<HintUI>().Show(request);
}
