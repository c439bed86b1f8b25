/*
 * Supplies the authored sprite of an item set, under the id that the server's definition uses.
 */
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Economy.Items.Core;

public sealed class ItemSetRecord : Asset, IIdentifiable
{
    [Authored(Required = true)]
    public string Id { get; private set; } = "";

    [Authored]
    public Sprite? Sprite { get; private set; }
}
