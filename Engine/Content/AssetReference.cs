namespace Engine;

/// <summary>
/// Names an asset without loading it, such as "Templates/Tree" or, for one entry of a sheet, "Sprites/Icon/Icon_37".
/// Equal when the ids are equal.
/// </summary>
public readonly record struct AssetReference(string? Id)
{
    /// <summary>An entry of a file that holds several.</summary>
    public AssetReference(string id, string subObject) : this(subObject.Length > 0 ? $"{id}/{subObject}" : id) { }

    public bool IsSet => !string.IsNullOrEmpty(Id);

    /// <summary>The last part of the id: the name of the asset, for a sprite that of the sprite ("Icon_37").</summary>
    public string Name => Id is null ? "" : Id[(Id.LastIndexOf('/') + 1)..];

    public static implicit operator AssetReference(string? id) => new(id);

    public override string ToString() => Id ?? "";
}
