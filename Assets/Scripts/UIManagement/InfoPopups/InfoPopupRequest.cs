using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.InfoPopups;

/// <param name="Parent">Without one the label lies over all screens.</param>
/// <param name="Maskable">It stands within a view that scrolls.</param>
/// <param name="LocalSpace">The position counts from the parent.</param>
/// <param name="Failed">It tells of a failure, which has a colour of its own.</param>
/// <param name="Above">The text stands above the position, however many lines it has.</param>
public record struct InfoPopupRequest(
    string Text, Vector3 Position, Transform? Parent = null, bool Maskable = false, bool LocalSpace = false, bool Failed = false, bool Above = false);
