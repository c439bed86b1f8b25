using Engine;
using Tarnwick.Core;

namespace Tarnwick.LoadingScreens;

/// <summary>The picture and words shown while a level or place loads.</summary>
public sealed class LoadingGraphicsRecord : Asset, IIdentifiable
{
    [Authored] public string Id { get; private set; } = "UNSET";

    /// <summary>The chapter's, from 0.</summary>
    [Authored] public int Index { get; private set; }

    [Authored] public string Title { get; private set; } = "UNSET";

    [Authored] public AssetReference Background { get; private set; }

    /// <summary>Tells the chapter's number and title.</summary>
    [Authored] public bool ShowTitleHeader { get; private set; } = true;
}
