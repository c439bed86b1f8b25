/*
 * Runs a chest from its appearance to its removal. Enabling removes a chest that is already
 * opened, and Starting picks the variant and dresses the model with its meshes and effects. Open
 * asks the service for the reward, raises OnOpen with it and plays the animation, after which the
 * object is destroyed. A failed call turns the interaction on again. The interaction's Enabled
 * flag doubles as the guard against opening twice.
 */
using System;
using System.Globalization;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Interactions;
using Tarnwick.Levels;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Chests;

/// <summary>A chest in a level. It opens once the server has rolled its reward, and then disappears.</summary>
public sealed class Chest : Component, IIdentifiable
{
    private ChestService _service = null!;
    private Animator _animator = null!;
    private Interaction _interaction = null!;
    private ILevelEntity? _levelEntity;
    private CancellationToken _sessionCanceller;

    [Authored] private bool useRandomVariant;
    [Authored] private string variant = "0";
    [Authored(Required = true)] private MeshRenderer body = null!;
    [Authored(Required = true)] private MeshRenderer lid = null!;
    [Authored(Required = true)] private Transform marker = null!;
    [Authored(Required = true)] private Transform openIdle = null!;
    [Authored(Required = true)] private Transform openBurst = null!;

    public event Action<Reward>? OnOpen;

    /// <summary>Raised when the server has refused or couldn't be reached. The chest can then be opened again.</summary>
    public event Action? OnOpenFailed;

    /// <summary>The server stores the chest under this id, so it must be unique in the whole game.</summary>
    [Authored] public string Id { get; set; } = "";

    public ChestEntity Entity { get; private set; } = null!;

    public void Construct(
        ChestEntity entity, ChestService service, Animator chestAnimator, Interaction interaction, CancellationToken sessionCanceller,
        ILevelEntity? levelEntity = null) =>
        (Entity, _service, _animator, _interaction, _sessionCanceller, _levelEntity) =
        (entity, service, chestAnimator, interaction, sessionCanceller, levelEntity);

    [Callable]
    public void Open()
    {
        if (_interaction.Enabled) OpenAsync().Forget();
    }

    protected override void Enabling()
    {
        if (Entity.Opened) Object.Destroy();
    }

    protected override void Starting()
    {
        // Drawn before the lookup and kept in the field, because OpenAsync sends the same variant
        // to the server that is shown here.
        if (useRandomVariant) variant = DrawVariant().ToString(CultureInfo.InvariantCulture);
        // A variant that is unknown or has no visual leaves the authored meshes in place and adds
        // no effects. The chest can still be opened.
        if (!Entity.Variants.TryGetValue(variant, out var shown) || shown.Visual is not { } visual) return;
        (body.Mesh, lid.Mesh) = (visual.Mesh, visual.TopMesh);
        AddEffect(visual.MarkerParticles, marker);
        AddEffect(visual.OpenIdleParticles, openIdle);
        AddEffect(visual.OpenBurstParticles, openBurst);
    }

    private static void AddEffect(SceneObject? template, Transform parent)
    {
        if (template is not null) Copies.Instantiate(template, parent);
    }

    /// <summary>
    /// The upper bound is exclusive, hence the + 1: a range of 2 to 4 calls Range(2, 5) and gives
    /// 2, 3 or 4. Elsewhere three variants give 0 to 2, so their keys need to be numbers counted
    /// from 0.
    /// </summary>
    private int DrawVariant() => _levelEntity is CityLevelEntity run && run.Chests.TryGetValue(Entity.Id.RecordId, out var range)
        ? Rng.Range(range.Min, range.Max + 1)
        : Rng.Range(0, Entity.Variants.Count);

    // The call belongs to the session, so its reply counts even when the chest's object is gone by then.
    private async Task OpenAsync()
    {
        // Runs before the first await, so a second Open finds the interaction off while the call
        // is pending.
        _interaction.Enabled = false;
        try
        {
            var request = new ChestOpenRequest(Entity, variant, (_levelEntity as ICityLevelEntity)?.Id ?? "");
            OnOpen.TryInvoke(await _service.OpenAsync(request, _sessionCanceller));
        }
        catch (RpcException)
        {
            // The object may have been destroyed during the call. Listeners are told of the
            // failure either way.
            if (this.IsAlive()) _interaction.Enabled = true;
            OnOpenFailed.TryInvoke();
            return;
        }
        if (this.IsAlive()) await PlayOpening();
    }

    private async Task PlayOpening()
    {
        marker.Object.SetActive(false);
        openIdle.Object.SetActive(true);
        openBurst.Object.SetActive(true);
        _animator.SetTrigger("Open");
        // The state's name is checked too, because the state before it may already have a
        // normalized time of 1 or more, which would end the wait before the lid opens. Lifetime
        // ends the wait if the chest goes away first.
        await Tasks.WaitUntil(() => _animator.GetState() is { NormalizedTime: >= 1 } state && state.Is("Open"), Lifetime);
        Object.Destroy();
    }
}
