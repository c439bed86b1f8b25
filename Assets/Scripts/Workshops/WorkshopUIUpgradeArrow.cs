using Engine;

namespace Tarnwick.Workshops;

/// <summary>Shows an arrow while the workshop has the experience for its next level.</summary>
public sealed class WorkshopUIUpgradeArrow : Component
{
    private WorkshopEntity _workshop = null!;

    [Authored(Required = true)] private SceneObject arrow = null!;

    public void Construct(WorkshopService workshops) => _workshop = workshops.Get();

    protected override void Enabling()
    {
        _workshop.OnExperienceChanged += Refresh;
        Refresh();
    }

    protected override void Disabling() => _workshop.OnExperienceChanged -= Refresh;

    private void Refresh() => arrow.SetActive(_workshop.UpgradeAvailable);
}
