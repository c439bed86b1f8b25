/*
 * Puts buttons of the template into states that need code: one waits with a message, one loads and
 * one counts its clicks. Find goes by name, so the names must match the template.
 */
using Engine;
using Tarnwick.UIManagement.Buttons;

namespace Gallery;

public sealed class Dynamics() : Page("UI/Gallery/Dynamics")
{
    public override string About => "interface: buttons that change, call for attention, wait or repeat; the joystick";

    protected override void Fill(SceneObject shown)
    {
        Find("Waiting").Get<DynamicButtonLoadingState>()!.Activate("No advert yet");
        Find("Loading").Loading = true;
        var (hold, count) = (Find("Hold"), 0);
        hold.OnClick.Add(() => hold.Object.GetInChildren<Label>()!.Text = $"{++count}");

        Button Find(string name) => shown.Transform.Find(name)!.Get<Button>()!;
    }
}
