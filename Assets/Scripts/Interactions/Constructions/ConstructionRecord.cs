using Engine;
using Tarnwick.Core;

namespace Tarnwick.Interactions.Constructions;

/// <summary>A kind of building site. Its id is the server's id with <see cref="ConstructionId.RECORD_PREFIX"/> in front.</summary>
public sealed class ConstructionRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>The icon that shows while a stage is being built.</summary>
    [Authored(Required = true)] public AssetReference Sprite { get; private set; }
}
