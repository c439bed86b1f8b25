/*
 * Checks the figure a pawn wears: its combined meshes, its reuse from a pool, its silhouette
 * layer, and the expressions and tool trail played on it. Most tests act through the player's
 * SkinHandler or Expressions and read the result from the current skin's animator and renderers.
 * Changing a skin swaps the figure, so Skin, Animator and State look it up anew on each use, and a
 * test that needs the former figure must keep a reference first.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Skin;
using Tarnwick.Players;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Pawns;

public sealed class SkinTests : PawnTest
{
    private static PawnSkin Skin => Pawn.SkinHandler.Skin!;
    private static Animator Animator => Skin.Object.Get<Animator>()!;
    private static string State => Animator.GetState(AnimatorConstants.Pawn.Layers.EXPRESSION).State.Name;

    [Fact]
    public void GearBendsWithTheBodysBonesAndReplacesWhatWasWorn()
    {
        var renderer = Skin.Renderers[0];
        var (body, helmet) = (renderer.SharedMesh!, Gear("Hats/Helmet"));
        Skin.CombineMeshes([Gear("Clothes/Vest")]);
        // The second call starts from the bare body: no vest weights may remain, and the null
        // entry is skipped. Helmet weights come before the body's, while bind poses and bones stay
        // those of the body, so both bend on one skeleton.
        Skin.CombineMeshes([null, helmet]);
        Assert.Equal([.. helmet.BoneWeights, .. body.BoneWeights], renderer.SharedMesh!.BoneWeights);
        Assert.Equal(body.BindPoses, renderer.SharedMesh.BindPoses);
        Assert.Equal(body.BindPoses.Length, renderer.Bones.Length);
    }

    [Fact]
    public void ASkinFromThePoolKeepsNothingOfItsLastWearer()
    {
        var spawns = 0;
        Get<PlayerSpawner>().OnSpawned += _ => spawns++;
        var (figure, body) = (Skin.Object, Skin.Renderers[0].SharedMesh);
        Give(Pawn, "AttackSpeed", 5000);
        Assert.Equal(1.5f, Animator.GetFloat("AttackSpeed"));
        Skin.CombineMeshes([Gear("Hats/Helmet")]);
        Pawn.Expressions.PlayLoop(Expression("Wave"));
        // Changing to another skin gives the first figure back, altered speed, helmet, looping
        // wave and all. The thug then asks for the same template and must receive that very object
        // with everything reset.
        Pawn.SkinHandler.Change(Template("Thug"));
        Assert.Equal((1, GameLayers.Silhouette), (spawns, Skin.Renderers[0].Object.Layer));

        var thug = DressedThug(Vector3.UnitX * 3);
        thug.SkinHandler.Change(Template("Tarnwick"));
        var (next, animator) = (thug.SkinHandler.Skin!, figure.Get<Animator>()!);
        Assert.Same(figure, next.Object);
        Assert.Same(body, next.Renderers[0].SharedMesh);
        Assert.Equal((1, 0, 0), (animator.GetFloat("AttackSpeed"), animator.GetInteger("ExpressionType"), next.Renderers[0].Object.Layer));
    }

    [Fact]
    public void TheSilhouetteShowsWhileNobodyObjects()
    {
        var figure = Skin.Renderers[0].Object;
        Player.DisableSilhouette("Cutscene");
        // Objections are kept by key and not counted: two under one name are lifted by a single
        // Enable.
        Player.DisableSilhouette("Cutscene");
        Assert.Equal(0, figure.Layer);
        Player.EnableSilhouette("Cutscene");
        Assert.Equal(Silhouettes.Layer, figure.Layer);
    }

    [Fact]
    public void ExpressionsTakeTurnsAndOnlyAFinishedOneCallsBack()
    {
        var (expressions, wave, done) = (Pawn.Expressions, Expression("Wave"), "");
        // The query is lazy, so the three plays happen when ToArray runs in the assertion below.
        // Each callback appends its own i to the shared string.
        var states = Enumerable.Range(0, 3).Select(i =>
        {
            expressions.Play(wave, () => done += i);
            Frames(2);
            return State;
        });
        Assert.Equal(["ExpressionA", "ExpressionB", "ExpressionA"], states.ToArray());
        Seconds(wave.MaxDuration + 0.1f);
        // Plays 0 and 1 were replaced after two frames and must stay silent; the last one ran to
        // its end, so the string is "2".
        Assert.Equal(("2", "None"), (done, State));

        // The callback of the first expression starts the next, which must survive the end of the
        // first. Walking then breaks off the cheer, so its callback adds nothing.
        expressions.PlayInstant(wave, () => expressions.Play(Expression("Cheer"), () => done += "cheer"));
        Seconds(wave.MaxDuration + 0.2f);
        Assert.True(expressions.Playing(Expression("Cheer")));
        Input.Press(Key.W);
        Seconds(2);
        Assert.Equal(("2", "None"), (done, State));
    }

    [Fact]
    public void ALoopGoesOnAndOutlastsBeingHidden()
    {
        var (wave, passes) = (Expression("Wave"), 0);
        Pawn.Expressions.PlayLoop(wave, () => passes++);
        Seconds(wave.MaxDuration * 2.5f);
        // After 2.5 lengths the callback has come once, so it isn't called for each pass. The clip
        // is about half-way through a pass, within 0.3 to 0.6.
        Assert.Equal(1, passes);
        Assert.InRange(Animator.GetState(AnimatorConstants.Pawn.Layers.EXPRESSION).NormalizedTime, 0.3f, 0.6f);

        Pawn.DeactivateSceneObject("Map");
        Pawn.ActivateSceneObject("Map");
        Frames(2);
        Assert.True(Pawn.Expressions.Playing(wave));
        Assert.NotEqual("None", State);
    }

    [Fact]
    public void TheTrailShowsOnlyDuringAnAttackAndFollowsTheBoost()
    {
        var effects = Pawn.Object.GetInChildren<PlayerToolEffects>()!.Object;
        Skin.AnimatorHandler.Events.Call("ToolEffect");
        Assert.False(Trail().IsPlaying);

        Wait(Player.Booster.ActivateAsync(60, default));
        Seconds(2);
        // The skin changes during the boost, so the trail on the new figure has to pick up the
        // boosted state. The event must come from the new skin's handler, which Skin returns by
        // now.
        Pawn.SkinHandler.Change(Template("Thug"));
        Pawn.Combat.Focus = Thug(Vector3.UnitZ);
        Skin.AnimatorHandler.Events.Call("ToolEffect");
        Assert.Equal(("ToolTrailBoosted", true), (Trail().Name, Trail().IsPlaying));
        Pawn.Combat.Focus = null;
        Assert.False(Trail().IsPlaying);
        // The boost was started for 60 seconds, so skipping 63 takes it past its end.
        SkipTime(TimeSpan.FromSeconds(63));
        Assert.Equal("ToolTrail", Trail().Name);

        // Returns the first trail that is active, which tells the boosted from the plain one, and
        // throws when none is.
        ParticleSystem Trail() => effects.GetAllInChildren<ParticleSystem>().First(each => each.ActiveAndEnabled);
    }

    private static Mesh Gear(string name) => Content.Get<Mesh>($"Models/People/{name}");

    private static SceneObject Template(string name) => Content.Get<SceneObject>($"Templates/Skins/{name}");

    private static PawnExpressionClip Expression(string name) => Content.Get<PawnExpressionClip>($"Records/Pawns/Expressions/{name}");
}
