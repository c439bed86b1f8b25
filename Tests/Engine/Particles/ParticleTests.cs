/*
 * Checks how many particles a ParticleSystem makes and how it restarts, with effects written as
 * XML and instantiated from it.
 */
namespace Engine.Tests;

public class ParticleTests : ContentTest
{
    [Theory]
    [InlineData(1 / 144f)]
    [InlineData(1 / 30f)]
    [InlineData(0.5f)]
    public void AsManyComeAtAnyFrameRate(float delta)
    {
        Write("Burst.xml", """
            <Object>
              <ParticleSystem duration="0.5" rate="20" life="9" pull="0 -2 0"><bursts><Burst count="3" /><Burst at="0.3" count="4" /></bursts></ParticleSystem>
            </Object>
            """);
        var effect = Copies.Instantiate(Content.Get<SceneObject>("Burst")).Get<ParticleSystem>()!;
        for (var time = 0f; time < 1.99f; time += delta) effect.Step(delta);
        // 0.5 seconds at 20 a second give 10 and the bursts add 3 and 4, so 17, with one to spare
        // for rounding. With a life of 9 none has died yet.
        Assert.InRange(effect.Count, 16, 17);
        Assert.True(effect.IsPlaying);
        for (var i = 0; i < 9; i++) effect.Step(1);
        Assert.False(effect.IsPlaying || effect.IsShowing());
    }

    [Fact]
    public void APooledEffectStartsAnewWithAllBelowIt()
    {
        Write("Two.xml", """
            <Object>
              <ParticleSystem loop="true" rate="50" /><Object name="Below"><ParticleSystem loop="true" rate="50" playOnActivate="false" /></Object>
            </Object>
            """);
        var item = Copies.Instantiate(Content.Get<SceneObject>("Two"));
        var (top, below) = (item.Get<ParticleSystem>()!, item.Transform.Find("Below")!.Get<ParticleSystem>()!);
        Frames(10);
        Assert.True(top.Count > 0 && below.Count == 0);
        top.Play();
        Frames(10);
        Assert.True(below.Count > 0);
        item.SetActive(false);
        item.SetActive(true);
        // Switching off and on empties both systems, but only the top one plays again, since the
        // lower has playOnActivate set to false and was started by its parent's Play.
        Assert.Equal((0, 0, true, false), (top.Count, below.Count, top.IsPlaying, below.IsPlaying));
        top.Stop(true);
        Assert.False(top.IsShowing());
    }
}
