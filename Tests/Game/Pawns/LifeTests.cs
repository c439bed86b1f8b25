/*
 * Follows pawns through hits, death, respawn, a change of level and sign-out, and checks the parts
 * that hits are made of. Listen writes a pawn's events to a list, so the tests can compare their
 * order and number, while waits of set length check the timing. Other tests look at what a hit
 * shows on screen, at the health events and at the order in which targets are chosen. Several
 * tests kill the pawn and then interrupt its fall, because its death and return have to come once
 * even so.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Health;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Comparers;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Pawns;

public sealed class LifeTests : PawnTest
{
    private static Vector3 Entrance => Get<LevelManager>().Active!.GetPlayerSpawnPoint().Position;

    [Fact]
    public void ThePlayerFallsAndStandsAtTheEntranceTwoSecondsLater()
    {
        // Must come before the hit, since the list holds just what happens after Listen. "died"
        // comes from the spawner and is added to the same list, so its place among the pawn's
        // events shows.
        var heard = Listen(Pawn);
        Get<PlayerSpawner>().OnDied += _ => heard.Add("died");
        Pawn.Entity.Traits.Hp.Value = 10.5f;
        // The key stays down through the death, so a fallen pawn that still took input would walk.
        Input.Press(Key.W);
        Frames(2);
        Pawn.Kill();
        Seconds(1);
        Assert.Equal(["hit", "death"], heard);
        // One second in, the pawn is still falling: it is visible and can't be controlled, and its
        // collider is already off.
        Assert.Equal((PlayerStateType.Static, true, false), (Player.State, Pawn.Object.ActiveSelf, Pawn.Collider.Enabled));

        Input.Release(Key.W);
        RunUntil(() => heard.Contains("died"), "the fall");
        Assert.True(Pawn.Effects.DeathEffect.IsPlaying);
        Seconds(1.9f);
        // 1.9 seconds after the fall he is still gone, and 0.3 later he is back, which puts the
        // respawn between 1.9 and 2.2 seconds.
        Assert.False(Pawn.Object.ActiveSelf);
        Seconds(0.3f);
        Assert.Equal(["hit", "death", "died", "completed", "respawn"], heard);
        Assert.Equal((PlayerStateType.Dynamic, 100f, false), (Player.State, Pawn.Entity.Traits.Hp.Value, Pawn.HealthBar.Visible));
        Near(Entrance, Pawn.Transform.Position, 0.3f);

        Input.Press(Key.S);
        Seconds(0.3f);
        // Moving away from the entrance shows that the controls came back as well.
        Assert.True(Pawn.SpawnDistance > 0.5f);
    }

    [Fact]
    public void ADeathCompletesOnceHoweverItsExpressionEnds()
    {
        var bare = Thug(Vector3.UnitX);
        // This thug has no skin, so its death has to complete without anything being cut short.
        Assert.False(bare.SkinHandler.Set);
        Check(bare, _ => { });
        Check(DressedThug(Vector3.UnitX), pawn => pawn.Expressions.Stop());
        Check(DressedThug(Vector3.UnitX), pawn => pawn.Expressions.PlayLoop(pawn.Expressions.StunnedExpression));
        Check(DressedThug(Vector3.UnitX), pawn => pawn.DeactivateSceneObject("Cutscene"));

        // Interrupts the death right after it began. "completed" must come within a frame, and two
        // seconds later there must be no second one.
        static void Check(Pawn pawn, System.Action<Pawn> cutShort)
        {
            var heard = Listen(pawn);
            pawn.Kill();
            cutShort(pawn);
            Frames(1);
            Assert.Equal(["hit", "death", "completed"], heard);
            // Takes back the deactivation of the last case. The object must still stay inactive,
            // because the pawn is dead.
            pawn.ActivateSceneObject("Cutscene");
            Seconds(2);
            Assert.Equal((3, false), (heard.Count, pawn.Object.ActiveSelf));
        }
    }

    [Fact]
    public void ANewLevelFindsThePlayerWholeAtItsEntrance()
    {
        var heard = Listen(Pawn);
        // The stun is there so that the new level has more to undo than lost health: the legs have
        // to work again too.
        Pawn.Damage(new DamageContext(Thug(Vector3.UnitX * 3), 30, Effects: [Stun]));
        ReloadLevel();
        Frames(2);
        Assert.Equal((100f, true), (Pawn.Entity.Traits.Hp.Value, Legs.Enabled));
        Near(Entrance, Pawn.Transform.Position, 0.3f);

        Pawn.Kill();
        // The reload comes while the pawn is falling and must bring him back at once.
        ReloadLevel();
        Assert.True(Pawn.Alive && Pawn.Object.ActiveSelf && Player.State == PlayerStateType.Dynamic);
        Seconds(3);
        // Three seconds outlast the usual wait, so a respawn left over from the fall would show up
        // as a second entry. The first reload, which found him alive, must not add one either.
        Assert.Single(heard, "respawn");
    }

    [Fact]
    public void InARunThePlayerStaysDead()
    {
        var level = Get<LevelManager>().Active!;
        var (usual, died) = (level.Entity, false);
        var entity = typeof(Level).GetProperty(nameof(Level.Entity))!;
        // The proxy makes the level count as a city level without a real run behind it.
        entity.SetValue(level, DispatchProxy.Create<ICityLevelEntity, Run>());
        Get<PlayerSpawner>().OnDied += _ => died = true;
        Pawn.Kill();
        // Well beyond the two seconds after which he would otherwise stand up.
        Seconds(6);
        Assert.True(died && !Pawn.Alive);
        // Gives the level its own entity back, so whatever follows finds it as it was.
        entity.SetValue(level, usual);
    }

    [Fact]
    public void AHitShowsAndFadesAgain()
    {
        var values = new MaterialValues();
        Pawn.Damage(new DamageContext(null, 25));
        Frames(3);
        Assert.True(Pawn.HealthBar.Object.ActiveInHierarchy);
        Assert.InRange(Flash(), 0.5f, 1);
        Assert.Equal(["25"], Numbers());

        // A few seconds later he begins to recover, which shows the bar again.
        RunUntil(() => !Pawn.HealthBar.Object.ActiveInHierarchy, within: 4);
        Assert.Equal(0, Flash());
        Assert.Empty(Numbers());
        Get<CutsceneHandler>().Play(FindAll<Cutscene>()[0]);
        Pawn.Damage(new DamageContext(null, 25));
        Frames(3);
        // The same hit as before, but a cutscene keeps the bar hidden.
        Assert.False(Pawn.HealthBar.Object.ActiveInHierarchy);

        float Flash()
        {
            // GetValues fills the shared object, so the alpha is current only right after this
            // call.
            Pawn.SkinHandler.Skin!.Renderers[0].GetValues(values);
            return values.GetColor(ShaderConstants.EffectFlashColor).A;
        }

        // Popups that have faded stay in the pool as inactive objects, so only active ones count.
        static string[] Numbers() =>
            [.. Get<PoolManager>().Object.GetAllInChildren<InfoPopup>().Where(each => each.ActiveAndEnabled)
                .Select(each => each.Object.GetInChildren<Label>()!.Text)];
    }

    [Fact]
    public void HealthEventsComeOnceAndOnlyOnTheWayDown()
    {
        List<int> reached = [];
        foreach (var percentage in new[] { 50, 25, 10 })
        {
            var onReach = new AuthoredEvent();
            // Each round has its own percentage, so each handler adds the value it was made for.
            onReach.Add(() => reached.Add(percentage));
            Pawn.HealthEvents.HealthEvents.Add(new PawnHealthEvent { Percentage = percentage, OnReach = onReach });
        }
        Pawn.Damage(new DamageContext(null, 80));
        Pawn.Heal(new HealInfo(500));
        Pawn.Damage(new DamageContext(null, 80));
        // The first hit goes from 100 to 20 and passes 50 and 25 but not 10. The second passes
        // them again without an event. 25 is reported before 50, although 50 was added first.
        Assert.Equal([25, 50], reached);
        // The healing of 500 stops at 100, otherwise more than 20 would be left after the second
        // hit of 80.
        Assert.Equal(20, Pawn.Entity.Traits.Hp.Value);
    }

    [Fact]
    public void HitsAreMadeOfStats()
    {
        var hits = Pawn.Object.Container!.Get<DamageContextFactory>();
        var (thug, tree) = (Thug(Vector3.UnitX), new SceneObject("Tree").AddBareNode());
        // With the main hand empty, the damage depends on the stats given here and not on a
        // weapon.
        Pawn.Entity.Equipment.Remove(PawnEquipmentSlot.MainHand);
        Give(Pawn, "Damage", 2.9f);
        // Negative values push both chances down so far that the plain hit can't be critical or
        // stun by luck.
        Give(Pawn, "CriticalChance", -500);
        Give(Pawn, "StunChance", -10000);
        var plain = hits.Create(thug);
        // The damage is a whole number, although the stat was given as 2.9.
        Assert.Equal((12, DamageAttributes.None, 0), (plain.Damage, plain.Attributes, plain.Effects!.Count));

        // 10000 stands for certainty, so the second hit needs no luck either.
        Give(Pawn, "CriticalChance", 10000);
        Give(Pawn, "StunChance", 10000);
        var best = hits.Create(tree);
        Assert.Equal((15, DamageAttributes.CriticalHit, Stun), (best.Damage, best.Attributes, best.Effects!.Single()));
    }

    [Fact]
    public void PawnsAreTargetsBeforeResourcesAndWhatIsAheadBeforeTheRest()
    {
        ITarget?[] order = [Thug(new(0, 0, 2)), Thug(new(0, 0, -5)), Tree(10), Tree(2), Tree(-1), null];
        // Sorting starts from the reversed list. Order keeps equal elements in place, so a
        // comparer that found them equal would fail. The thug behind still comes before the trees,
        // the tree 10 ahead before the one 2 ahead, and null last.
        Assert.Equal(order, Enumerable.Reverse(order).Order(new TargetComparer(Pawn.Transform)));

        static ResourceNode Tree(float ahead)
        {
            var tree = new SceneObject("Tree").AddBareNode();
            tree.Transform.Position = Middle + Vector3.UnitZ * ahead;
            return tree;
        }
    }

    [Fact]
    public void SigningOutInMidFallLeavesNothingOfThePlayer()
    {
        var pools = Get<PoolManager>();
        // Both are kept in locals, because after signing out there is no player left to ask for
        // them.
        var (pawn, puff) = (Pawn, Pawn.Effects.DeathEffect);
        pawn.Kill();
        Wait(Login.LogOutAsync(default));
        // Long enough for the respawn that was under way to act on the pawn if signing out had not
        // ended it.
        Seconds(3);
        Assert.False(pawn.IsAlive() || puff.IsAlive());
        Assert.DoesNotContain(pools.Pools.Keys, template => template.Name is "TarnwickSkin" or "ToolTrail" or "Damage");
    }

    /// <summary>
    /// Returns the list while it is still being filled, so a test can read it again after later
    /// events. The handlers stay attached, and a second call for the same pawn would start a
    /// separate list.
    /// </summary>
    private static List<string> Listen(Pawn pawn)
    {
        List<string> heard = [];
        pawn.OnDamageReceived += _ => heard.Add("hit");
        pawn.OnDeath += _ => heard.Add("death");
        pawn.OnDeathCompleted += () => heard.Add("completed");
        pawn.OnRespawn += () => heard.Add("respawn");
        return heard;
    }

    /// <summary>A level of which only the kind counts.</summary>
    public class Run : DispatchProxy
    {
        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => null;
    }
}
