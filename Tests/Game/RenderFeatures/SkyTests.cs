/*
 * Checks which Sky component fills the shader's globals: the one added last, then the earlier one
 * when that is disabled, and none once its object is destroyed.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.Tests.RenderFeatures;

public sealed class SkyTests : GameTest
{
    [Fact]
    public void TheLastSkyIsDrawnAndTheOneBeforeComesBack()
    {
        var (first, second) = (new SceneObject("First").Add<Sky>(), new SceneObject("Second").Add<Sky>());
        second.ImageScale = new Vector2(2, 3);
        first.ImageOffset = new Vector2(4, 5);
        Assert.Equal(new Vector4(2, 3, 0, 0), Shader.Globals.GetVector("_SkyTexST"));
        second.Enabled = false;
        // The first sky has its own offset and the untouched scale of 1, so nothing of the second
        // remains.
        Assert.Equal(new Vector4(1, 1, 4, 5), Shader.Globals.GetVector("_SkyTexST"));
        first.Object.Destroy();
        Frames(1);
        Assert.Null(SkyRendererer.ActiveSky);
    }
}
