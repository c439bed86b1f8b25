namespace Tarnwick.UIManagement.InfoPopups;

/// <summary>What a locked control answers to a press.</summary>
public static class LockedNotice
{
    /// <param name="condition">What opens it, such as "until the owl's hut stands". Without it, the answer is only "Locked".</param>
    public static string Until(string condition) => condition.Length > 0 ? $"Locked<br><size=82%>{condition}</size>" : "Locked";
}
