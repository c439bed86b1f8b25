using System.Collections.Generic;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Server.Energies;

namespace Tarnwick.AssetManagement;

/// <summary>Items, layers and colours that many features share.</summary>
public sealed class AssetDataRecord : Asset
{
    /// <summary>Every business that stands somewhere in the world.</summary>
    [Authored] public IReadOnlyList<BusinessInstancesData> BusinessInstances { get; private set; } = [];

    [Authored(Required = true)] public CurrencyItemRecord GoldCoin { get; private set; } = null!;
    [Authored(Required = true)] public CurrencyItemRecord CampaignCoin { get; private set; } = null!;
    [Authored(Required = true)] public EnergyRecord Fuel { get; private set; } = null!;

    /// <summary>Renderers on it show through houses.</summary>
    public int SilhouetteLayer => GameLayers.Silhouette;

    [Authored(Required = true)] public LayerMaskData LayerMasks { get; private set; }

    [Authored] public Color UnavailableTintColor { get; private set; } = Color.White;
    [Authored] public Color DefaultTextColor { get; private set; } = Color.White;
    [Authored] public Color SpecialTextColor { get; private set; } = Color.White;
    [Authored] public Color AvailableTextColor { get; private set; } = Color.White;
    [Authored] public Color UnavailableTextColor { get; private set; } = Color.White;

    /// <summary>For the colour tags of labels: "A7F42A".</summary>
    public string DefaultTextColorHex => DefaultTextColor.ToHex();

    public string SpecialTextColorHex => SpecialTextColor.ToHex();
    public string AvailableTextColorHex => AvailableTextColor.ToHex();
    public string UnavailableTextColorHex => UnavailableTextColor.ToHex();

    [Authored] public Material DefaultMaterial { get; private set; } = Material.Standard;

    /// <summary>For a part of a business that is shown before it is bought.</summary>
    [Authored(Required = true)] public Material GhostMaterial { get; private set; } = null!;
}

[Authored]
public struct BusinessInstancesData
{
    public BusinessRecord Record { get; set; }

    /// <summary>That of the business in its level.</summary>
    public string InstanceId { get; set; }
}

[Authored]
public struct LayerMaskData
{
    public LayerMask Default { get; set; }
    public LayerMask UI { get; set; }
    public LayerMask Ground { get; set; }
    public LayerMask Water { get; set; }
    public LayerMask TransparentFX { get; set; }
    public LayerMask IgnoreRaycast { get; set; }
    public LayerMask Pawns { get; set; }
    public LayerMask Attackables { get; set; }
    public LayerMask Obstacles { get; set; }
}
