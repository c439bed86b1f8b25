/*
 * Checks gallery pages on screen: shrinking labels must not be cut, a scrolled storage list must
 * survive window resizes, and a button in nested lists must tell a click from a drag. Each test
 * shows its page through the WidgetTest base, then reads places, raycasts or click counts. The
 * window outlives a test, so its size is taken at construction and put back in Dispose.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.Tests.UIManagement;

public sealed class GalleryPageTests : WidgetTest
{
    /// <summary>
    /// Field initialisers run before the base constructor, so this is the size from before
    /// WidgetTest does its setup.
    /// </summary>
    private readonly Vector2 _sizeBefore = Window.Size;

    [Fact]
    public void EveryPageAndPartOfTheKitShowsWithItsWholeText()
    {
        foreach (var page in Gallery.Page.Find())
        {
            var cut = Show(page).GetAllInChildren<Label>()
                .Where(label => label is { ActiveAndEnabled: true, Fit: TextFit.Shrink, IsCut: true });
            Assert.Empty(cut.Select(label => $"{page.Name}: {label.Text}"));
        }
    }

    [Fact]
    public void AnOpenScreenStaysRightInEveryWindow()
    {
        var screen = Show(new Gallery.Storage());
        var list = screen.GetInChildren<ScrollView>()!;
        // Scrolled once, by 50 rows of 230. The loop never sets it again, so the offset has to
        // survive each resize.
        list.Content!.AnchoredPosition = new Vector2(0, 50 * 230);
        foreach (var (width, height, columns) in ((int, int, int)[])[(540, 960, 5), (1280, 720, 10), (1080, 1920, 5), (400, 1200, 5), (720, 1280, 5)])
        {
            Window.Resize(width, height);
            Frames(2);
            foreach (var button in screen.GetAllInChildren<Button>())
            {
                var box = OnScreen(button.RectTransform);
                Assert.True(box.X >= 0 && box.Y >= 0 && box.Max.X <= width && box.Max.Y <= height, $"{button.Name} at {box} in {Window.Size}");
                // The ray must hit the button itself, so nothing may cover its centre.
                Assert.Equal(button.Object, Pointers.Raycast(box.Center)?.Object);
            }
            Assert.DoesNotContain(screen.GetAllInChildren<Label>(), label => label.IsCut);
            Assert.InRange(list.Content.Children.Count, 30, 100);

            // The place in the list is kept, and cells reach from its upper to its lower edge.
            var cells = list.Content.Children.Where(cell => cell.Object.ActiveSelf).Cast<RectTransform>().ToList();
            var view = OnScreen(list.View);
            // Y grows upwards: a cell counts once its lower edge is more than a pixel below the
            // upper edge of the view. Numbers start at 1, so 50 hidden rows make 251 the first
            // with 5 columns and 501 with 10.
            var first = cells.Where(cell => OnScreen(cell).Y < view.Max.Y - 1).Min(cell => int.Parse(cell.Object.GetInChildren<Label>()!.Text));
            Assert.Equal(50 * columns + 1, first);
            Assert.True(cells.Min(cell => OnScreen(cell).Y) <= view.Y);
        }
    }

    [Fact]
    public void AButtonInNestedListsClicksOrScrollsButNeverBoth()
    {
        var page = Show(new Gallery.Shelves());
        var (list, shelf) = (page.GetInChildren<ScrollView>()!, page.GetAllInChildren<BaseScrollRect>()[2]);
        list.Inertia = shelf.Inertia = false;
        var button = shelf.Object.GetAllInChildren<Button>()[2];
        var clicks = 0;
        button.OnClick.Add(() => clicks++);

        // Clicks add up over the gestures, so the 1 in the later results means no further click.
        // In the last gesture the step (-2, 1) points sideways but the whole way (-2, 10) points
        // up, and the whole way must decide.
        Assert.Equal((1, false, false), Gesture(new Vector2(3, 4)));
        Assert.Equal((1, true, false), Gesture(new Vector2(-12, 0), new Vector2(-60, 0)));
        // The step that makes it a drag slips sideways.
        Assert.Equal((1, false, true), Gesture(new Vector2(0, 9), new Vector2(-2, 10), new Vector2(-2, 60)));
        Assert.Equal(Vector3.One, button.RectTransforms[0].RectTransform.LocalScale);

        (int Clicks, bool Sideways, bool Upwards) Gesture(params Vector2[] steps)
        {
            // The button's place is read anew, because the gesture before may have scrolled it.
            var (start, row, column) = (PlaceOf(button), shelf.Content!.AnchoredPosition, list.Content!.AnchoredPosition);
            Press(start);
            foreach (var step in steps) Press(start + step);
            Release(20);
            return (clicks, row != shelf.Content.AnchoredPosition, column != list.Content.AnchoredPosition);
        }
    }

    public override void Dispose()
    {
        Window.Resize((int)_sizeBefore.X, (int)_sizeBefore.Y);
        base.Dispose();
    }

    private static Rect OnScreen(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetCorners(corners);
        return Rect.Between(new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
    }
}
