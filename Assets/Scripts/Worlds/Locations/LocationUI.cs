/*
 * Draws one location's panel and runs its animations. OnSpawned fills in the entity's data and
 * ties the button to the selection handler. ShowInstant works out the difficulty anew and sets the
 * finished look, and Show plays an entrance on top of it. PlayClaimAnimationAsync fills and fades
 * the panel, and what it changes is put back by OnDespawned and the next ShowInstant. Both
 * sequences are kept in fields, so that they can be killed before others touch the same values.
 */
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Corvane.PoolManagement;
using Corvane.ProcessManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.CameraService;
using Tarnwick.Power;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Locations;

/// <summary>The panel of a location's marker: its title, how hard it is for the player, and the animation that ticks it off.</summary>
public class LocationUI : CanvasComponent
{
    private const string DIFFICULTY_SPRITE_TAG = "<sprite=\"Icon\" name=\"Icon_60\">";

    private readonly ProcessHandle _burstCleanup = new("LocationUI/Claim Particle Cleanup");
    private readonly Subscriptions _whileSpawned = new();
    private PoolManager _poolManager = null!;
    private ProcessManager _processManager = null!;
    private CameraManager _cameraManager = null!;
    private SelectionHandler _selection = null!;
    private PowerService _power = null!;
    private District _district = null!;
    private Sequence? _show;
    private Sequence? _claim;

    [Authored(Required = true)] private Canvas canvas = null!;
    [Authored(Required = true)] private CanvasGroup contentCanvasGroup = null!;
    [Authored(Required = true)] private RectTransform contentRectTransform = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumb = null!;

    /// <summary>Plays while the location is at least as strong as the player. It must start when it is activated.</summary>
    [Authored] private ParticleSystem? backgroundFX;

    [Authored(Required = true)] private Image fillImage = null!;
    [Authored] private Label? title;
    [Authored] private Label? difficultyTitle;
    [Authored(Required = true)] private LocationUIStyleRecord styleRecord = null!;

    [Authored(Required = true)] public Button Button { get; private set; } = null!;

    /// <summary>From 0, when the player's gear is stronger than suggested, to 3.</summary>
    public int DifficultyLevel => RateDifficulty(Entity.SuggestedCombatPower, _power.Get(PowerCategory.Equipment));

    protected ILocationEntity Entity { get; private set; } = null!;

    /// <summary>
    /// Rates the gap as a share of the player's power. At power 100, a suggested 99 gives 0, 100 to
    /// 110 give 1, 111 to 130 give 2, and 131 gives 3. Without the cast to float, the division
    /// would drop the fraction. At power 0, a positive suggestion divides to infinity and gives 3.
    /// </summary>
    public static int RateDifficulty(int suggested, int power) => suggested < power ? 0 : ((float)(suggested - power) / power) switch
    {
        <= 0.1f => 1,
        <= 0.3f => 2,
        _ => 3,
    };

    public void Construct(
        PoolManager poolManager, ProcessManager processManager, CameraManager cameraManager, SelectionHandler selection, PowerService power) =>
        (_poolManager, _processManager, _cameraManager, _selection, _power) = (poolManager, processManager, cameraManager, selection, power);

    public void OnSpawned(ILocationEntity entity, District district)
    {
        (Entity, _district) = (entity, district);
        breadcrumb.NodeName = entity.BreadcrumbPath;
        canvas.WorldCamera = _cameraManager.WorldUICamera;
        title?.Text = entity.Title;
        _whileSpawned.Add(() => _selection.OnEnabled += UpdateButton, () => _selection.OnEnabled -= UpdateButton);
        _whileSpawned.Add(() => _selection.OnDisabled += UpdateButton, () => _selection.OnDisabled -= UpdateButton);
        // The events only report changes. The selection may have been disabled before this spawn,
        // so the current state is read once here.
        UpdateButton();
    }

    public void OnDespawned()
    {
        Hide();
        // A claim that still runs would go on writing to the fill after the reset below. Alpha and
        // scale aren't reset here, because ShowInstant sets them at each show.
        _claim?.Kill();
        _whileSpawned.Clear();
        (fillImage.FillAmount, fillImage.Enabled, contentCanvasGroup.Interactable) = (0, false, true);
        difficultyTitle?.Enabled = true;
    }

    public void Show()
    {
        // This kills an earlier entrance, sets the texts and activates the object. The tweens then
        // start again from 0 and end at the alpha and scale it has set.
        ShowInstant();
        _show = new Sequence()
            .Append(contentCanvasGroup.FadeTo(1, styleRecord.ShowDuration).From(0).Ease(styleRecord.ShowEase))
            .Join(contentRectTransform.ScaleTo(1, styleRecord.ShowDuration).From(Vector3.Zero).Ease(styleRecord.ShowEase))
            .Unscaled();
    }

    public virtual void ShowInstant()
    {
        // A running entrance would overwrite the alpha and scale set below.
        _show?.Kill();
        backgroundFX?.Object.SetActive(DifficultyLevel > 0);
        // One icon for each level: level 2 repeats the tag twice, and level 0 leaves the text
        // empty.
        difficultyTitle?.Text = string.Concat(Enumerable.Repeat(DIFFICULTY_SPRITE_TAG, DifficultyLevel));
        (contentCanvasGroup.Alpha, contentRectTransform.LocalScale) = (1, Vector3.One);
        Object.SetActive(true);
    }

    public void Hide()
    {
        _show?.Kill();
        Object.SetActive(false);
    }

    /// <summary>
    /// The content stops taking input for the length of the claim, and stays that way until
    /// OnDespawned.
    /// </summary>
    public async Task PlayClaimAnimationAsync(CancellationToken canceller)
    {
        (fillImage.Enabled, contentCanvasGroup.Interactable) = (true, false);
        difficultyTitle?.Enabled = false;
        backgroundFX?.Object.SetActive(false);
        _claim?.Kill();
        // With the style's default times, the fill starts after 1 s, the burst comes at 1.84 s,
        // the fill ends at 2 s and the fade at 2.15 s. The end delay makes it 3.15 s, unless the
        // district is pending.
        _claim = new Sequence()
            .Wait(styleRecord.ClaimStartDelay)
            .Append(fillImage.FillTo(1, styleRecord.FillDuration).From(0).Ease(styleRecord.FillEase))
            .Join(Tweens.Later(styleRecord.ClaimParticleDelay, PlayBurst))
            .Append(contentCanvasGroup.FadeTo(0, styleRecord.HideDuration).Ease(styleRecord.HideEase))
            .Join(contentRectTransform.ScaleTo(0, styleRecord.HideDuration).Ease(styleRecord.HideEase))
            .Wait(_district.Entity.State == DistrictState.Pending ? 0 : styleRecord.ClaimEndDelay)
            .Unscaled();
        await _claim.WaitForEnd(canceller);
    }

    /// <summary>
    /// The burst is a child of this panel, so the process that waits for its particles ends with
    /// the panel.
    /// </summary>
    protected override void Disabling() => _processManager.Kill(_burstCleanup);

    private void UpdateButton() => Button.Interactable = _selection.Enabled;

    private void PlayBurst()
    {
        var template = styleRecord.CompletedParticlePrefab;
        // It is spawned disabled and moved under the panel first, so that it doesn't show or play
        // at its former place.
        var burst = _poolManager.Spawn(template, enable: false);
        burst.Transform.SetParent(RectTransform, new Orientation());
        burst.Object.SetActive(true);
        burst.Play();
        // The burst goes back to the pool under the same template it was spawned from.
        _processManager.Run(_burstCleanup, ParticleSystemExt.WaitForParticles([burst]), onStop: () => _poolManager.Return(template, burst));
    }
}
