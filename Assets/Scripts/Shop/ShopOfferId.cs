/*
 * Wraps an offer's id so that it compares by value.
 */
namespace Tarnwick.Shop;

public sealed record ShopOfferId(string Value)
{
    public static implicit operator string(ShopOfferId id) => id.Value;
}
