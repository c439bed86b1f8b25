/*
 * Clones a row template under the given parent by way of the container.
 */
using Engine;

namespace Tarnwick.LoadingScreens;

public sealed class ServerListingFactory(Container container)
{
    public ServerListing Create(ServerListing template, Transform parent) => container.Instantiate(template, parent);
}
