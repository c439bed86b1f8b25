/*
 * Sets up pooled containers and flyers for UIFly, so that each starts a flight in a known state.
 * Spawn takes a copy and restores its size, Place resets a flyer's parent, scale, rotation,
 * position and flags, and ReturnWhenDone attaches the clean-up that gives the flyer back.
 * Containers have no such clean-up: UIFly returns them when their flight ends.
 */
using System;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Takes containers and flyers from their pools. A flyer returns by itself when it arrives or is discarded.</summary>
public sealed class UIFlyFactory(PoolManager poolManager, UIFactory uiFactory)
{
    private const float StartSpread = 15;
    private const float LargestScale = 1.1f;
    private static readonly UIFlyContainerSettings DefaultSettings = new();

    public void Prewarm(Component template, int copies)
    {
        // Pools are keyed by the template's object, so a second call for the same template changes
        // nothing, whatever its number of copies.
        if (!poolManager.Pools.ContainsKey(template.Object)) poolManager.Create(template.Object, new PoolSettings(copies));
    }

    public UIFlyContainer CreateContainer(UIFlyContainer template, Transform parent, UIFlyContainerSettings? settings)
    {
        settings ??= DefaultSettings;
        var created = Spawn(template, parent);
        var rect = created.RectTransform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.LocalScale) = (settings.AnchorMin, settings.AnchorMax, settings.Pivot, settings.LocalScale);
        var canvas = created.Get<Canvas>()!;
        canvas.OverrideSorting = settings.OverrideSorting;
        // The parent needs a canvas on itself or above it. If that canvas has order 100, a
        // SortOrder of 2 gives 102.
        canvas.SortingOrder = parent.Object.GetInParents<Canvas>()!.SortingOrder + settings.SortOrder;
        return created;
    }

    /// <summary>Icons start slightly apart and in slightly different sizes; particles start exactly at the position.</summary>
    public T Create<T>(T template, Transform parent, Vector2 startPosition) where T : UIFlyer
    {
        var flyer = Spawn(template, parent);
        if (flyer is UIFlyerParticle) Place(flyer, parent, startPosition, 1);
        else SetupUIFlyer(flyer, parent, startPosition);
        ReturnWhenDone(flyer, () => Return(template, flyer));
        return flyer;
    }

    public UIFlyerModule Create(UIFlyerItemElementDto itemElementDto, Transform parent, Vector2 startPosition)
    {
        // Cells come from UIFactory's own method rather than from a template, so they must go back
        // through ReturnItemElement.
        var cell = uiFactory.CreateItemElement(parent);
        cell.ItemContainer = new ItemContainer(itemElementDto.ItemEntity, 0);
        var flyer = cell.Get<UIFlyerModule>();
        Place(flyer, parent, startPosition, 1);
        ReturnWhenDone(flyer, () => uiFactory.ReturnItemElement(cell));
        return flyer;
    }

    public void SetupUIFlyer(IUIFlyer uiFlyer, Transform parent, Vector2 startPosition)
    {
        var scale = Rng.Range(1, LargestScale);
        var spread = new Vector2(Rng.Range(-StartSpread, StartSpread), Rng.Range(-StartSpread, StartSpread));
        // Place sets a world position, so the offset is scaled first: an offset of 10 under a
        // parent scale of 2 moves the flyer by 20.
        Place(uiFlyer, parent, startPosition + spread * parent.WorldScale.X, scale);
    }

    public void Return<T>(T template, T instance) where T : Component => uiFactory.Return(template, instance);

    private static void Place(IUIFlyer flyer, Transform parent, Vector2 position, float scale)
    {
        var rect = flyer.RectTransform;
        rect.SetParent(parent, keepWorld: false);
        (rect.LocalScale, rect.LocalRotation) = (new Vector3(scale), Quaternion.Identity);
        rect.Position = new Vector3(position, 0);
        flyer.Confirmed = flyer.Dropped = false;
    }

    private static void ReturnWhenDone(IUIFlyer flyer, Action giveBack)
    {
        flyer.OnComplete += Release;
        flyer.OnDiscarded += Release;

        // Nothing of this flight may go on, or it would act on the next flight that gets the flyer.
        void Release()
        {
            // The listeners go first, because killing a tween sequence from BeginWhole calls
            // Complete, which would otherwise run Release again.
            flyer.ClearListeners();
            flyer.RectTransform.StopRoutines();
            Tweens.Kill(flyer.RectTransform);
            flyer.RectTransform.LocalRotation = Quaternion.Identity;
            giveBack();
        }
    }

    private T Spawn<T>(T template, Transform parent) where T : CanvasComponent
    {
        var copy = uiFactory.Spawn(template, parent);
        // A flight can change the size, as UIFlyFeatureIntroductionSequence does, and a reused
        // copy would keep it.
        copy.RectTransform.SizeDelta = template.RectTransform.SizeDelta;
        return copy;
    }
}
