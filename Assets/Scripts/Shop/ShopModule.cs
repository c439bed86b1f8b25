namespace Tarnwick.Shop;

/// <summary>The name of one of the shop's modules. It equals the asset name of the module's record.</summary>
public sealed record ShopModule(string Value)
{
    public static ShopModule Module_BundleOffers => new("Module_BundleOffers");
    public static ShopModule Module_DailyOffers => new("Module_DailyOffers");
    public static ShopModule Module_DealsDeals => new("Module_DealsDeals");
    public static ShopModule Module_SpecialOffers => new("Module_SpecialOffers");
    public static ShopModule Module_ResourceOffersGold => new("Module_ResourceOffersGold");
    public static ShopModule Module_ResourceOffersMoney => new("Module_ResourceOffersMoney");

    public static implicit operator string(ShopModule module) => module.Value;

    public override string ToString() => Value;
}

public static class ShopModuleHelper
{
    /// <summary>Returns the module that sells a currency, or null when there is none.</summary>
    public static ShopModule? GetModuleName(string resourceId) => resourceId switch
    {
        "cur-goldcoin" => ShopModule.Module_ResourceOffersGold,
        "cur-money" => ShopModule.Module_ResourceOffersMoney,
        _ => null,
    };
}
