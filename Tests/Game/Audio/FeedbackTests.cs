/*
 * Checks that events of services, screens and the map start the right sounds, and that a phone
 * gets vibrations it can play. The audio hooks under test are real, but the screens and parts they
 * listen to are mostly bare components from Asleep, whose events are raised by name. Hook wires up
 * a hook and wakes it, Open does the same for a screen and reports it as opened, and Expect
 * compares the clips started by one event after another. The vibration test puts a recording Phone
 * in place of the device instead.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Packages.Vibration;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.Businesses.UI;
using Tarnwick.CameraService;
using Tarnwick.Drone;
using Tarnwick.GameSettings;
using Tarnwick.Players;
using Tarnwick.Shop;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Audio;
using Tarnwick.UIManagement.Audio.Screens;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Gacha;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility;
using Tarnwick.Workshops;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Tests.Audio;

public sealed class FeedbackTests : AudioTest
{
    [Fact]
    public void EventsOfServicesAndOfTheMapAreHeard()
    {
        PlayInTown();
        // Two previews are loaded one after the other, because the sound must follow the latest:
        // below, the first one's dialogue is silent and the second's says "Hello".
        var (first, second) = (Asleep<TutorialCharacterPreview>(), Asleep<TutorialCharacterPreview>());
        Raise(Get<TutorialUIHandler>(), "OnCharacterPreviewLoaded", first);
        Raise(Get<TutorialUIHandler>(), "OnCharacterPreviewLoaded", second);
        var city = Get<WorldManager>().World.ActiveCity;
        var (district, location) = (city.Districts[1], Asleep<Location>());
        Hook(Asleep<CityAudio>(), hook => hook.Construct(city, Audio.GameSound.UI));
        var offer = Get<ShopOfferService>().GetOffer(new ShopOfferId("offer-booster"));
        var safe = Asleep<BusinessSafeUI>();
        // The hook needs its safe before it wakes, so the field is filled in the set-up.
        Hook(Asleep<BusinessSafeAudio>(), hook => Author(hook, "safeUI", safe));
        // The order of the cases matters. The location is heard when claimed after the district
        // has reported it as added, and is silent once it has been reported as removed. An empty
        // sound means that the event must start nothing.
        Expect(
            ("Till", Get<ShopManager>(), "OnPurchaseSuccessful", [offer]),
            ("Refusal", Get<ShopManager>(), "OnPurchaseFailed", [offer]),
            ("", Get<DroneClickHandler>(), "OnClick", [null]),
            ("HintClose", Get<UIManager>(), "OnShowHint", [false]),
            ("", first, "OnCharacterDialogueStart", []),
            ("Hello", second, "OnCharacterDialogueStart", []),
            ("Cash", safe, "OnCollect", []),
            ("Refusal", safe, "OnCollectEmpty", []),
            ("DistrictClaimed", district, "OnClaimFX", []),
            ("ActionComplete", district.Entity, "OnStateChanged", [new DistrictStateChangeArgs(district.Entity, DistrictState.Claimed, default)]),
            ("", district, "OnLocationsUpdated", [new DistrictLocationChangeArgs([location], [])]),
            ("Stamp", location, "OnClaim", []),
            ("", district, "OnLocationsUpdated", [new DistrictLocationChangeArgs([], [location])]),
            ("", location, "OnClaim", []));
    }

    [Fact]
    public void AScreenIsHeardOnlyWhileItIsOpen()
    {
        PlayInTown();
        // Made without running its constructor, so it needs no services; the test uses it just as
        // the owner of an event.
        var panels = (RaidScreenPanelHandler)RuntimeHelpers.GetUninitializedObject(typeof(RaidScreenPanelHandler));
        var (workshops, panel) = (Get<WorkshopService>(), Asleep<RaidPanel>());
        var shop = Open<ShopScreen, ShopScreenAudio>(_ => { });
        var gacha = Open<GachaScreen, GatchaScreenAudio>(_ => { });
        var workshop = Open<WorkshopScreen, WorkshopScreenAudio>(hook => hook.Construct(workshops));
        // This hook takes its events from the panel handler, so an empty screen is enough to open
        // and close it.
        var raids = Open<EmptyScreen, RaidsScreenAudio>(hook => hook.Construct(panels));
        Open<OverviewScreen, OverviewScreenAudio>(hook => hook.Construct(Get<WorldManager>(), Get<PlayerPlaceService>(), Get<TouchCameraControls>()));
        // The panel must be selected before its own click is heard, which is why OnSelected stands
        // ahead of OnClickedRush.
        Expect(
            ("Select", shop, "OnCardClick", []),
            ("Rattle", gacha, "AudioResponseGacha", [Sounds.Gacha.OpenChestAttempt]),
            ("ActionStart", workshops.Get(), "OnStarted", [workshops.Get().Workspaces[0]]),
            ("UpgradeAvailable", workshop, "OnUpgradeButtonShow", []),
            ("Select", panels, "OnSelected", [panel]),
            ("EnterHeist", panel, "OnClickedRush", [panel]),
            ("Clouds", Get<WorldManager>(), "OnStartOpen", []));
        // The same owners are raised again after closing, and silence shows that the hooks have
        // let go of them.
        foreach (var screen in new UIScreen[] { shop, workshop, raids }) Raise(screen, "OnClosePersistent");
        Expect(("", shop, "OnCardClick", []), ("", workshops.Get(), "OnUpgraded", []), ("", panel, "OnClickedStart", [panel]));

        var meter = Asleep<Slider>();
        Open<SettingsScreen, SettingsScreenAudio>(hook =>
        {
            hook.Construct(Audio, Get<QualitySettingsManager>());
            // Author returns the slider it has set, so its value can be given in the same step,
            // before the hook wakes.
            Author(hook, "musicSlider", Asleep<Slider>()).Value = 1;
            Author(hook, "targetSlider", meter);
            // The record BestQuality plays a clip named Item, which is what the change to high
            // quality has to start below.
            Author(hook, "maxG", Event("BestQuality"));
        });
        Assert.Equal("Item", Heard(() => Get<QualitySettingsManager>().Set(DeviceInfo.QualityLevel.High)));
        State.SetContext(AudioStateService.Context.Init);
        _ = new Recording();
        // The test itself writes nothing to the meter, so a value above 0.01 has to come from the
        // hook that was given it.
        RunUntil(() => meter.Value > 0.01f, within: 3);

        var list = Hook(Asleep<ScrollRectAudio>(), hook => Author(hook, "onValueChanged", Event("Tick")));
        // A tick depends on where the list stands, not on how far it moved: the step of 0.01 to
        // 0.94 ticks, the longer one to 0.9 doesn't.
        foreach (var (sound, y) in new[] { ("", 0.95f), ("Tick", 0.94f), ("", 0.9f) }) Assert.Equal(sound, Heard(() => list.Verical(new Vector2(0, y))));
    }

    /// <summary>
    /// From level 26 the strength is passed along, as in "20 at 40"; on level 25 the same kind of
    /// call carries durations alone. Patterns of several numbers go through the array calls, and
    /// None makes no call.
    /// </summary>
    [Theory]
    [InlineData(26, Vibration.Type.Selection, "20 at 40")]
    [InlineData(25, Vibration.Type.Heavy, "80")]
    [InlineData(26, Vibration.Type.Warning, "0 80 20 40 at 0 255 0 120")]
    [InlineData(25, Vibration.Type.Success, "0 20 20 80")]
    [InlineData(26, Vibration.Type.None, "")]
    public void APhoneVibratesAsWellAsItCanUnlessThatIsSwitchedOff(int apiLevel, Vibration.Type type, string felt)
    {
        var phone = new Phone(apiLevel);
        Device.Android = phone;
        // The second round is switched off. If it vibrated as well, the joined text would hold a
        // second entry after a comma.
        foreach (var enabled in new[] { true, false })
        {
            Vibration.Enabled = enabled;
            Vibration.Play(type);
        }
        // The device is shared by the whole program, so it is taken away before the assertion can
        // fail.
        Device.Android = null;
        Assert.Equal(felt, string.Join(", ", phone.Felt));
    }

    private static AudioEvent Event(string record) => new([Content.Get<SoundEventRecord>($"Audio/Views/{record}")]);

    /// <summary>A component whose hooks never run, so it needs neither a layout nor services to carry its events.</summary>
    private static T Asleep<T>() where T : Component, new()
    {
        // The holder is switched off before the component is added; the other way round its hooks
        // would run at once.
        var holder = new SceneObject(typeof(T).Name, rect: true);
        holder.SetActive(false);
        return holder.Add<T>();
    }

    /// <summary>
    /// Sets a member by its authored name. The assertion makes a renamed or missing member fail
    /// here, instead of leaving the hook without its value.
    /// </summary>
    private static T Author<T>(Component component, string field, T value)
    {
        Assert.True(AuthoredMembers.Of(component.GetType()).TryFind(field, out var member));
        member.Set(component, value);
        return value;
    }

    /// <summary>
    /// Services and fields come first and waking last, because the hook starts to listen when it
    /// wakes and needs them by then. The interface sound goes to UIAudio hooks alone; others get
    /// what they need from setUp.
    /// </summary>
    private static T Hook<T>(T hook, Action<T> setUp) where T : Component
    {
        (hook as UIAudio)?.Construct(Audio.GameSound.UI);
        setUp(hook);
        hook.Object.SetActive(true);
        return hook;
    }

    /// <summary>
    /// The screen itself stays asleep, and raising its event is what counts as opening. That comes
    /// after the hook is awake, since an event without listeners does nothing.
    /// </summary>
    private static TScreen Open<TScreen, THook>(Action<THook> setUp) where TScreen : UIScreen, new() where THook : ScreenHook, new()
    {
        var (screen, hook) = (Asleep<TScreen>(), Asleep<THook>());
        hook.Construct(screen);
        Hook(hook, setUp);
        Raise(screen, "OnOpenPersistent");
        return screen;
    }

    /// <summary>
    /// Runs the cases in the given order on the same objects, so earlier ones can change what later
    /// ones do. The event's name is part of both tuples so that a failure tells which case it was.
    /// </summary>
    private void Expect(params (string Sound, object Owner, string Event, object?[] Arguments)[] cases)
    {
        foreach (var (sound, owner, name, arguments) in cases) Assert.Equal((name, sound), (name, Heard(() => Raise(owner, name, arguments))));
    }

    /// <summary>
    /// Plays both the device and its vibrator and writes down each call. The text shows which
    /// overload was used: " at " appears when strengths were given, and spaces separate the numbers
    /// of a pattern.
    /// </summary>
    private sealed class Phone(int apiLevel) : IAndroidDevice, IAndroidVibrator
    {
        public List<string> Felt { get; } = [];
        public int ApiLevel => apiLevel;
        public int DisplayHeight => 0;
        public int? HeightAboveKeyboard => null;
        public IAndroidVibrator Vibrator => this;

        public void Vibrate(long duration) => Felt.Add($"{duration}");

        public void Vibrate(long duration, int amplitude) => Felt.Add($"{duration} at {amplitude}");

        public void Vibrate(long[] timings) => Felt.Add(string.Join(" ", timings));

        public void Vibrate(long[] timings, int[] amplitudes) => Felt.Add($"{string.Join(" ", timings)} at {string.Join(" ", amplitudes)}");
    }
}
