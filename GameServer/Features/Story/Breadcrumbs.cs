using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Breadcrumbs;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Story;

/// <summary>The badges that the player has dismissed.</summary>
internal sealed class Breadcrumbs : IFeature
{
    private const int LongestPath = 256;

    /// <summary>Beyond this the oldest paths are dropped, so their badges show again.</summary>
    private const int MostPaths = 5000;

    public void Register(ProcedureMap procedures) =>
        procedures.Action<BreadcrumbUpdateRequest, BreadcrumbUpdateResponse>(ServerRpcConstants.Breadcrumbs.LIST, (call, request) =>
        {
            var paths = call.State<BreadcrumbState>().Paths;
            paths.AddRange((request.Insert ?? []).Where(path => path is { Length: > 0 and <= LongestPath }).Except(paths));
            paths.RemoveAll((request.Delete ?? []).Contains);
            if (paths.Count > MostPaths) paths.RemoveRange(0, paths.Count - MostPaths);
            return new BreadcrumbUpdateResponse { Breadcrumbs = paths.ToArray() };
        });
}

internal sealed class BreadcrumbState : IPlayerState
{
    public static string Name => "breadcrumbs";

    public List<string> Paths { get; set; } = [];
}
