using Engine;
using Tarnwick.Core;

namespace Tarnwick.Tags;

/// <summary>
/// Marks pawns, zones and other things: "Tag_Gang_Player" is of the family "Gang". Its name is all it has, yet two tags
/// of one name stay two tags.
/// </summary>
public sealed class Tag : Asset, IIdentifiable
{
    string IIdentifiable.Id => Name;
}
