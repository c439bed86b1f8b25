/*
 * Authored base of item records: Id is the database key, and the subclass decides which repository
 * owns the item.
 */
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Economy.Items.Core;

public abstract class ItemRecord : Asset, IIdentifiable
{
    [Authored(Required = true)]
    public string Id { get; private set; } = "";

    [Authored]
    public AssetReference Sprite { get; private set; }
}
