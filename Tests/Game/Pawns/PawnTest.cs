/*
 * Signs in, waits for the street and the player's skin, then builds a yard of its own at Middle
 * and puts the player there. Derived tests add blocks, thugs and enemies under that yard, call
 * BuildPaths once the obstacles stand, and let time run. The helpers take places relative to
 * Middle and give them back that way through PlaceOf, so a test can reckon from zero.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Effects;
using Tarnwick.Levels;
using Tarnwick.Npcs;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Movement;
using Tarnwick.Players;

namespace Tarnwick.Tests.Pawns;

/// <summary>The running game, with the player on an empty floor far from the level. Places count from its middle.</summary>
public abstract class PawnTest : PlayTest
{
    protected static readonly Vector3 Middle = new(300, 0, 0);

    /// <summary>
    /// Parent of the floor, the blocks, the pawns and the spawners, and the object that BuildPaths
    /// adds the navigation mesh to.
    /// </summary>
    private readonly SceneObject _yard;

    protected PawnTest()
    {
        SignIn();
        WaitForStreet();
        RunUntil(() => Pawn.SkinHandler.Set, "the player's skin");
        _yard = new SceneObject("Yard");
        _yard.Transform.Position = Middle;
        // The block is 1 high and centred at y = -0.5, so its top, the ground the tests count
        // from, lies at y = 0.
        Block(new(0, -0.5f, 0), new(80, 1, 80));
        Put(Vector3.Zero);
    }

    /// <summary>
    /// Looked up on each access and not kept, so a test sees whichever player the spawner holds at
    /// that moment.
    /// </summary>
    protected static Player Player => Get<PlayerSpawner>().Player!;
    protected static Pawn Pawn => Player.Pawn;
    protected static PlayerPawnMovement Legs => (PlayerPawnMovement)Pawn.Movement;
    protected static Vector3 Place => PlaceOf(Pawn);
    protected static StunEffectRecord Stun => Pawn.Effects.OnCriticalHitEffect;

    protected static Vector3 PlaceOf(Pawn pawn) => pawn.Transform.Position - Middle;

    protected static void Put(Vector3 place) => Teleport(Middle + place);

    /// <summary>The button stays down.</summary>
    protected static void Drag(Vector2 from, Vector2 to)
    {
        Input.MoveMouse(from);
        Input.Press(MouseButton.Left);
        Frames(1);
        // Press, small move and large move each get a frame of their own. The mouse ends one pixel
        // to the right of the given end.
        Input.MoveMouse(from + Vector2.UnitX);
        Frames(1);
        Input.MoveMouse(to + Vector2.UnitX);
        Frames(1);
    }

    protected static void Give(Pawn pawn, string stat, float value) => pawn.Traits.Stats.Modifiers.Update(
        "test", new StatModifier(Content.Get<StatRecord>($"Records/Stats/{stat}"),
            new Modifier(ModifierType.Constant, Corvane.Traits.Stats.ValueType.Decimal, value)));

    protected static void Near(Vector3 expected, Vector3 actual, float within = 0.05f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"expected {expected}, but it is {actual}");

    protected static void ReloadLevel()
    {
        var levels = Get<LevelManager>();
        levels.Restart();
        RunUntil(() => levels.Loaded, "the level");
    }

    /// <summary>With a pitch it rises towards z.</summary>
    protected SceneObject Block(Vector3 center, Vector3 size, float pitch = 0)
    {
        var block = new SceneObject("Block", _yard.Transform);
        // The pitch is negated so that a positive one lifts the side towards +Z. The block turns
        // about its centre, so its lower edge shifts as well; a ramp has to allow for that.
        block.Transform.SetPose(Middle + center, Rotations.FromEuler(-pitch, 0, 0));
        block.Add<BoxCollider>().Size = size;
        return block;
    }

    /// <summary>Its skin may still be on its way.</summary>
    protected Pawn Thug(Vector3 place, float heading = 0)
    {
        var point = new SceneObject("Spawn", _yard.Transform).Transform;
        point.SetPose(Middle + place, Rotations.FromEuler(0, heading, 0));
        var record = Content.Get<PawnRecord>("Records/Pawns/Thug");
        // The repository returns the same entity for the same id, so a fresh Guid keeps two thugs
        // from sharing one entity.
        return Get<PawnFactory>().Create(new CreatePawnRequest(
            new PawnId(record.Id, Guid.NewGuid().ToString()), Content.Get<SceneObject>("Templates/Pawns/NpcPawn").Get<Pawn>()!, record,
            Content.Get<AssetKey>("Keys/Keys/AssetKey_PawnSkin_Thug"), _yard.Transform, point));
    }

    protected Pawn DressedThug(Vector3 place)
    {
        var thug = Thug(place);
        RunUntil(() => thug.SkinHandler.Set, "the skin");
        Frames(2);
        return thug;
    }

    /// <summary>Places a template of Templates/Enemies and waits until its NPC thinks.</summary>
    protected Npc Enemy(string kind, Vector3 place, Action<NpcSpawner>? adjust = null)
    {
        var spawner = Spawner(kind, place, adjust);
        RunUntil(() => spawner.Npcs.Any(npc => npc.Brain.Enabled), "the enemy");
        return spawner.Npcs.First();
    }

    /// <summary>
    /// The callback places and adjusts the copy before the services are injected, so what adjust
    /// authors is there when the spawner gets them. Clearing Savable comes before adjust, which
    /// could set it again.
    /// </summary>
    protected NpcSpawner Spawner(string kind, Vector3 place, Action<NpcSpawner>? adjust = null) =>
        Copies.Instantiate(Content.Get<SceneObject>($"Templates/Enemies/{kind}").Get<NpcSpawner>()!, _yard.Transform, copy =>
        {
            copy.Transform.Position = Middle + place;
            copy.Get<NpcSpawner>()!.Savable = false;
            adjust?.Invoke(copy.Get<NpcSpawner>()!);
            ServicesOf("Game")!.Inject(copy);
        });

    /// <summary>Sets a private field or a property as a content file would.</summary>
    internal static void Author(object owner, string name, object value)
    {
        // A non-public field wins over a property of that name. Private fields declared in a base
        // class aren't found through the derived type, and a name that matches neither fails with
        // a null reference.
        if (owner.GetType().GetField(name, BindingFlags.Instance | BindingFlags.NonPublic) is { } field) field.SetValue(owner, value);
        else owner.GetType().GetProperty(name)!.SetValue(owner, value);
    }

    /// <summary>
    /// Adds another NavigationMesh with each call, so it belongs once in a test, after its blocks.
    /// </summary>
    protected void BuildPaths() => _yard.Add<NavigationMesh>().Build();
}
