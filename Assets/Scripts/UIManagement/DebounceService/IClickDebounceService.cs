namespace Tarnwick.UIManagement.DebounceService;

/// <summary>Keeps two clicks that come too close from both acting, whatever buttons they hit.</summary>
public interface IClickDebounceService
{
    bool Clickable { get; }

    /// <summary>In seconds.</summary>
    float DebounceDuration { get; }

    /// <summary>A click acts now.</summary>
    void Register();
}
