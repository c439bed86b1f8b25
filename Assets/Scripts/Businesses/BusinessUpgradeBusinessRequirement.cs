namespace Tarnwick.Businesses;

/// <summary>A level that a business must have reached. One that doesn't exist yet hasn't.</summary>
public readonly record struct BusinessUpgradeBusinessRequirement(int Level, BusinessEntity? Business)
{
    public bool Completed => Business?.Level >= Level;
}
