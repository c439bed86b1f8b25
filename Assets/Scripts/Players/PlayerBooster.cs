using System;
using System.Collections;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Corvane.ProcessManagement;
using Corvane.Tickwell;
using Corvane.Traits.Modifiers;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Effects;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Shop;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>
/// Raises the damage that the player's tool does to resources. The free booster lasts as long as its server timer and only
/// while the game is connected. The permanent one is bought in the shop and always works.
/// </summary>
public sealed class PlayerBooster : Component
{
    public const int FREE_BOOSTER_DURATION = 180;
    public const string DAMAGE_MODIFIER_KEY = "tool_damage_booster";

    private const string TimerId = "PlayerBooster_Timer";
    private const string RequestId = "PlayerBooster";

    private readonly ProcessHandle _activation = new("PlayerBooster/Activation");
    private readonly ProcessHandle _toolBurst = new("PlayerBooster/Activation Tool Effect");
    private readonly ProcessHandle _pawnBurst = new("PlayerBooster/Activation Pawn Effect");

    [Authored] private float activationStartDelay = 0.5f;
    [Authored] private float activationApplyDelay = 0.4f;
    [Authored] private float activationFinishDelay = 0.6f;
    [Authored(Required = true)] private ParticleSystem persistentToolEffect = null!;
    [Authored(Required = true)] private ParticleSystem activationToolEffect = null!;
    [Authored] private float activationToolEffectDelay = 0.4f;
    [Authored] private Vector3 activationToolEffectOffset = new(0, 0.4f, 0);
    [Authored(Required = true)] private PawnExpressionClip activationExpression = null!;
    [Authored(Required = true)] private ParticleSystem activationPawnEffect = null!;
    [Authored] private float activationPawnEffectDelay = 0.5f;
    [Authored(Required = true)] private StunEffectRecord attackStunEffect = null!;
    [Authored] private int attackDamage = 100;
    [Authored] private float attackRadius = 2;

    private ILogger _logger = null!;
    private ISatellite _satellite = null!;
    private Supervisor _supervisor = null!;
    private ProcessManager _processManager = null!;
    private AssetManager _assetManager = null!;
    private ShopManager _shopManager = null!;
    private LevelManager _levelManager = null!;
    private Player _player = null!;
    private TimerService _timerService = null!;
    private Tool? _tool;
    private bool _applied;

    // The shop reads its purchase history a moment after it has reported a purchase.
    private bool _justBought;

    public event Action? OnTimerEnd;
    public event Action? OnActivatePermanent;
    public event Action? OnActivationToolEffect;
    public event Action? OnActivationPawnEffect;

    /// <summary>True from the start of the activation, also while a lost connection suspends the boost.</summary>
    public bool Active { get; private set; }

    /// <summary>The timer of the last free booster. It stays after it has completed, and is null before the first one.</summary>
    public Timer? Timer { get; private set; }

    public ShopOfferId PermanentOfferId => field ??= new ShopOfferId(_assetManager.References.BoosterOfferRecord.Id);

    public bool Permanent => _justBought || _shopManager.Purchased(PermanentOfferId);

    /// <summary>The first booster needs no advert.</summary>
    public bool FreeAvailable => Timer is null;

    public bool FreeCompleted => Timer is { Completed: true };

    /// <summary>The bonus is this many times the normal damage, on top of it.</summary>
    public float DamageMultiplier => PlexoraConfig.remoteConfig.toolBooster.damageMultiplier;

    private Pawn Pawn => _player.Pawn;

    private Tool? Tool => _tool.IsAlive() ? _tool : null;

    public void Construct(
        ILogger logger, ISatellite satellite, Supervisor supervisor, ProcessManager processManager, AssetManager assetManager, ShopManager shopManager,
        LevelManager levelManager, Player player, TimerService timerService)
    {
        (_logger, _satellite, _supervisor, _processManager, _assetManager) = (logger, satellite, supervisor, processManager, assetManager);
        (_shopManager, _levelManager, _player, _timerService) = (shopManager, levelManager, player, timerService);
        // The player makes its pawn in its own start hook, and whoever hears of that pawn may read this booster.
        player.OnPawnSpawned += OnPawnSpawned;
    }

    /// <summary>Starts the free booster on the server. After a failure nothing is active, and the call can be repeated.</summary>
    /// <param name="duration">In seconds.</param>
    public async Task ActivateAsync(int duration, CancellationToken canceller)
    {
        Timer?.OnCompleted -= OnTimerCompleted;
        if (_supervisor.TryGet(TimerId, out var old))
        {
            await _timerService.DisposeAsync(old, canceller);
            // After a refusal the old countdown is still there, and it would be taken for the new one.
            if (_supervisor.TryGet(TimerId, out old)) _supervisor.Dispose(old);
        }
        await _timerService.StartAsync(new StartTimerRequest(TimerId, RequestId, duration), canceller);
        if (!ResumeTimer()) _logger.Error($"Failed to start booster's timer: {TimerId}");
    }

    protected override void Destroying()
    {
        if (_satellite is null) return;
        _satellite.OnConnected -= OnConnectionChanged;
        _satellite.OnDisconnected -= OnConnectionChanged;
        _shopManager.OnPurchaseSuccessful -= OnPurchaseSuccessful;
        Timer?.OnCompleted -= OnTimerCompleted;
        if (_processManager.IsAlive()) KillProcesses();
    }

    private void OnPawnSpawned(Pawn pawn)
    {
        if (pawn.Equipment.TryGet<Tool>(PawnEquipmentSlot.MainHand, out var tool)) ChangeTool(tool);
        pawn.Equipment.OnChanged += change => ChangeTool(change.Equipped as Tool);
        _satellite.OnConnected += OnConnectionChanged;
        _satellite.OnDisconnected += OnConnectionChanged;
        _shopManager.OnPurchaseSuccessful += OnPurchaseSuccessful;
        if (Permanent) Activate();
        else ResumeTimer();
    }

    /// <summary>Takes over the server's timer, and activates if it still runs.</summary>
    private bool ResumeTimer()
    {
        if (!_supervisor.TryGet(TimerId, out var timer)) return false;
        Timer = timer;
        if (timer.Completed) return true;
        timer.OnCompleted += OnTimerCompleted;
        Activate();
        return true;
    }

    private void OnTimerCompleted()
    {
        if (!Active || Permanent) return;
        Active = false;
        KillProcesses();
        SetApplied(false);
        OnTimerEnd.TryInvoke();
    }

    private void OnPurchaseSuccessful(ShopOfferEntity offer)
    {
        if (offer.Sku != PermanentOfferId.Value || (Active && Timer is null)) return;
        _justBought = true;
        Activate();
        OnActivatePermanent.TryInvoke();
    }

    private void OnConnectionChanged()
    {
        if (Active && !Permanent) SetApplied(_satellite.Connected);
    }

    private void Activate()
    {
        if (Active)
        {
            SetApplied(true);
            return;
        }
        Active = true;
        _processManager.Run(_activation, ActivationSequence(), onStop: () => SetFrozen(false));
    }

    private IEnumerator ActivationSequence()
    {
        yield return new WaitSeconds(activationStartDelay);
        if (Pawn.Alive)
        {
            SetFrozen(true);
            Pawn.Expressions.Play(activationExpression);
        }
        Burst(_toolBurst, activationToolEffect, activationToolEffectDelay, OnActivationToolEffect,
            () => Tool?.Transform.ToWorldPoint(activationToolEffectOffset) ?? Pawn.Transform.Position);
        Burst(_pawnBurst, activationPawnEffect, activationPawnEffectDelay, OnActivationPawnEffect, () => Pawn.Transform.Position);
        yield return new WaitSeconds(activationApplyDelay);
        SetApplied(Permanent || _satellite.Connected);
        StrikeNearbyNpcs();
        yield return new WaitSeconds(activationFinishDelay);
    }

    private void Burst(ProcessHandle process, ParticleSystem effect, float delay, Action? onAppeared, Func<Vector3> position) =>
        _processManager.Run(process, effect.Spawn(new ParticleSystemExt.SpawnEffectRequest
        {
            Delay = delay, Destroy = true, Parent = Transform, OnInstantiate = onAppeared, Orientation = () => new Orientation(position()),
        }));

    private void StrikeNearbyNpcs()
    {
        if (_levelManager.Active is not { } level) return;
        var hit = new DamageContext(Pawn, attackDamage, Effects: [attackStunEffect]);
        // The list is a copy, because a death may remove the NPC from its spawner.
        foreach (var npc in level.Objects.NpcSpawners.SelectMany(spawner => spawner.Npcs).ToList())
        {
            if (npc is { PawnSpawned: true, Pawn: { Alive: true } pawn } && Vector3.Distance(pawn.Transform.Position, Pawn.Transform.Position) <= attackRadius)
                pawn.Damage(hit);
        }
    }

    private void SetFrozen(bool frozen)
    {
        if (frozen)
        {
            _player.Controls.Disable(RequestId);
            Pawn.Combat.Disable(RequestId);
            Tool?.Wield(RequestId);
        }
        else if (!Lifetime.IsCancellationRequested)
        {
            _player.Controls.Enable(RequestId);
            Pawn.Combat.Enable(RequestId);
            Tool?.Holster(RequestId);
        }
    }

    private void SetApplied(bool applied)
    {
        if (_applied == applied) return;
        _applied = applied;
        var modifiers = Pawn.Entity.Traits.ResourceDamage?.Modifiers;
        if (applied) modifiers?.Add(DAMAGE_MODIFIER_KEY, new Modifier(ModifierType.Percentage, ValueType.Integer, DamageMultiplier * 100));
        else modifiers?.RemoveAll(DAMAGE_MODIFIER_KEY);
        ShowToolEffect(applied);
    }

    private void ChangeTool(Tool? tool)
    {
        if (tool is null || tool.Entity.Sets?.ContainsKey(EquipmentSetConstants.UTILITY) == true) return;
        ShowToolEffect(false);
        _tool = tool;
        ShowToolEffect(_applied);
    }

    private void ShowToolEffect(bool show)
    {
        if (show) Tool?.Effects.Play(persistentToolEffect, activationToolEffectOffset);
        else Tool?.Effects.Stop(persistentToolEffect);
    }

    private void KillProcesses()
    {
        _processManager.Kill(_activation);
        _processManager.Kill(_toolBurst);
        _processManager.Kill(_pawnBurst);
    }
}
