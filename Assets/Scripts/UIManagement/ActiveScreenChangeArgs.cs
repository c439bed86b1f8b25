namespace Tarnwick.UIManagement;

/// <summary>Either may be missing: the first screen replaces none, and the last one leaves none.</summary>
public readonly record struct ActiveScreenChangeArgs(UIScreen? Opened, UIScreen? Closed);
