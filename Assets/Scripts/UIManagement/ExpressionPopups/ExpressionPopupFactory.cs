/*
 * Takes a bubble from the pool, injects it, and applies settings and position before showing it.
 * The callback given to Show returns it to the pool of the same template. CreateExpressionPopup
 * picks that template by theme, while Create takes it from the request.
 */
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.ExpressionPopups;

public readonly record struct ExpressionPopupRequest(Transform? Parent, ExpressionPopup Template, ExpressionPopupSettings Settings);

/// <summary>Shows speech bubbles over things in the world. Each returns to its pool by itself.</summary>
public sealed class ExpressionPopupFactory(Container container, AssetManager assetManager, PoolManager poolManager)
{
    public ExpressionPopup CreateExpressionPopup(Transform transform, ExpressionPopupSettings settings) =>
        Create(new ExpressionPopupRequest(transform, GetExpressionPopupTemplate(settings.Theme), settings));

    public ExpressionPopup Create(ExpressionPopupRequest request)
    {
        // Spawned disabled, because enabling subscribes to managers that only the injection
        // supplies.
        var bubble = poolManager.Spawn(request.Template, enable: false);
        container.InjectOnce(bubble.Object);
        bubble.SetSettings(request.Settings).SetPosition(request.Parent, request.Settings.Offset).Show(() =>
        {
            // A bubble also closes when its object is disabled in a teardown, and the pool may be
            // gone by then.
            if (poolManager.IsAlive()) poolManager.Return(request.Template, bubble);
        });
        return bubble;
    }

    /// <summary>
    /// Any theme other than Danger gets the white bubble.
    /// </summary>
    private ExpressionPopup GetExpressionPopupTemplate(ExpressionPopupThemes theme) =>
        theme is ExpressionPopupThemes.Danger ? assetManager.References.DangerExpressionPopup : assetManager.References.WhiteExpressionPopup;
}
