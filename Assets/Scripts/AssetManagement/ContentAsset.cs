/*
 * Pairs a key with the asset it selects; AssetManager.CacheKeys builds its lookup from these
 * pairs.
 */
using Engine;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.AssetManagement;

[Authored]
public struct ContentAsset
{
    public AssetKey Key { get; set; }

    public AssetReference Asset { get; set; }
}
