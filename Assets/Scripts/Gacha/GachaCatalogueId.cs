/*
 * Gives gacha catalogues an id type of their own over EntityId.
 */
using Tarnwick.Core;

namespace Tarnwick.Gacha;

public record GachaCatalogueId : EntityId
{
    public GachaCatalogueId(string id) : base(id) { }
}
