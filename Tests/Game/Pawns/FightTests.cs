/*
 * Lets the player's pawn and enemies fight in real time and checks health, focus and combat state.
 * Enemies are placed at an offset, and the tests then wait for a blow, a stun or a defeat instead
 * of counting frames. The constructor clears the modifiers of critical hits and stuns, so the
 * damage can be compared exactly; a test that needs such a chance gives it itself.
 */
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.Tests.Pawns;

public sealed class FightTests : PawnTest
{
    /// <summary>
    /// Runs before each test, because the test runner creates a new instance for each.
    /// </summary>
    public FightTests()
    {
        BuildPaths();
        Pawn.Traits.Stats.Get("crit-chance")!.Modifiers.Clear();
        Pawn.Traits.Stats.Get("stun-chance")!.Modifiers.Clear();
    }

    private static float Health => Pawn.Entity.Traits.Hp.Value;

    [Theory]
    [InlineData("Pincher", 40, 4)]
    [InlineData("Runner", 30, 3)]
    [InlineData("Guard", 120, 6)]
    [InlineData("Bruiser", 300, 9)]
    [InlineData("Tinsel", 1500, 9)]
    public void AnEnemyNoticesThePlayerWalksUpAndTradesBlows(string kind, int health, int damage)
    {
        var enemy = Enemy(kind, new(0, 0, -4.5f)).Pawn;
        RunUntil(() => Health < 100, "the enemy's blow");
        Assert.Equal(100 - damage, Health);
        RunUntil(() => enemy.Entity.Traits.Hp.Value < health, "the player's blow");
        // The player's plain blow takes 15. A Guard thus goes from 120 to 105, after its own blow
        // has brought the player from 100 to 94.
        Assert.Equal(health - 15, enemy.Entity.Traits.Hp.Value);
    }

    [Fact]
    public void TheAttackEndsWithAStepOrWhenItsTargetIsGoneAndTheCombatThreeSecondsLater()
    {
        var thug = DressedThug(new(0, 0, 1.5f));
        Assert.Equal(thug, Pawn.Combat.Focus);
        Input.Press(Key.A);
        Frames(5);
        Assert.Null(Pawn.Combat.Focus);
        Input.Release(Key.A);
        RunUntil(() => Pawn.Combat.Focus is not null, "the next attack");
        thug.Object.Destroy();
        Frames(2);
        // Losing the target clears the focus within two frames, while the combat state lasts until
        // about three seconds have passed.
        Assert.Equal((null, true), (Pawn.Combat.Focus, Pawn.Combat.InCombat));
        Seconds(3.1f);
        Assert.False(Pawn.Combat.InCombat);
    }

    [Fact]
    public void AStunningBlowThrowsTheEnemyBackAndThenItFightsOn()
    {
        var enemy = Enemy("Guard", new(0, 0, 1.5f)).Pawn;
        // Chances and shares count in ten-thousandths, so 10000 makes the stun certain.
        Give(Pawn, "StunChance", 10000);
        RunUntil(() => !enemy.Combat.Enabled, "the stun");
        // Without this the following blows would stun again, and the enemy would not get to strike
        // back.
        Give(Pawn, "StunChance", 0);
        var before = Health;
        Seconds(0.9f);
        // The enemy began 1.5 away, so at least 2.2 shows that the blow moved it.
        Assert.InRange(PlaceOf(enemy).Length(), 2.2f, 5);
        Assert.Equal(before, Health);
        RunUntil(() => Health < before, "the enemy's next blow");
    }

    [Fact]
    public void ReflectionComesBackOnceAndLifeStealHeals()
    {
        // The player's own blows would also lower the thug's health, so he must not strike until
        // the reflection has been measured.
        Pawn.Combat.Disable("Test");
        var thug = DressedThug(new(0, 0, 1.5f));
        Give(Pawn, "DamageReflection", 2500);
        Give(thug, "DamageReflection", 5000);
        Pawn.Damage(new DamageContext(thug, 43));
        // The player loses exactly the 43 of the hit. If the thug's own reflection answered the
        // damage thrown back, he would fall below 57.
        Assert.Equal((57, 30), (Health, thug.Entity.Traits.Hp.Value));

        Give(thug, "DamageReflection", 0);
        Give(Pawn, "LifeSteal", 5000);
        Pawn.Combat.Enable("Test");
        RunUntil(() => thug.Entity.Traits.Hp.Value < 30, "the blow");
        // Half of a blow of 15 is 7.5, of which 7 arrive: 57 + 7 = 64.
        Assert.Equal(64, Health);
    }

    [Fact]
    public void ThePlayerHealsOnlyWhileNobodyHitsHim()
    {
        Pawn.Damage(new DamageContext(null, 30));
        Seconds(2.9f);
        Assert.Equal(70, Health);
        RunUntil(() => Health > 70, "the healing");
        Pawn.Damage(new DamageContext(null, 4));
        Seconds(2.9f);
        // The first healing brings him to 74, so a hit of 4 leads back to 70. That he stays there
        // for 2.9 seconds shows that the hit restarted the wait.
        Assert.Equal(70, Health);
        RunUntil(() => Health == 100, "full health");
    }

    [Fact]
    public void ThePlayerCanLoseAndStandsUpAgainWhileTheWinnerGoesHome()
    {
        var boss = Enemy("Tinsel", new(0, 0, 5));
        RunUntil(() => !Pawn.Alive, "the defeat");
        RunUntil(() => Pawn.Alive, "the respawn");
        // The respawn must also have cleared the winner's target, or it would go on hunting
        // instead of walking home.
        Assert.Equal((100, true, null), (Health, Pawn.Combat.Enabled, boss.Brain.Aggro.Target));
        RunUntil(() => boss.Pawn.SpawnDistance < 0.2f, "the way home");
    }

    [Fact]
    public void AScaleMultipliesAStatThatHasPercentages()
    {
        var npc = Enemy("Guard", new(0, 0, 20));
        var damage = npc.Pawn.Entity.Traits.Damage!;
        damage.Modifiers.Add("test", new Modifier(ModifierType.Percentage, default, 50));
        npc.ApplyStatScale("damage", 2);
        // The scale multiplies the finished value: 6 * 1.5 * 2 = 18. Added to the percentage, it
        // would give 6 * 2.5 = 15.
        Assert.Equal(18, damage.Value, 0.001f);
    }
}
