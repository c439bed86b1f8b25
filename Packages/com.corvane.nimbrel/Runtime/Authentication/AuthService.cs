/*
 * Signs an authenticated player in to the game server, by platform code or by device id, and hands
 * back the session or the failure in a response.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Corvane.Nimbrel.GameServer;
using Corvane.Nimbrel.Utility.Responses;
using Engine;

namespace Corvane.Nimbrel.Authentication;

/// <summary>Turns a player whom a provider knows into a session of the game server.</summary>
public sealed class AuthService(ISignInClient client, string deviceId)
{
    /// <summary>The provider must have authenticated the player before.</summary>
    public async Task<Response<IGameServerSession>> Login(IAuthProvider authProvider, IReadOnlyDictionary<string, string> sessionVariables)
    {
        try
        {
            // Thrown inside the try, so the caller gets it as a failed response, like an error of
            // the client.
            if (!authProvider.Authenticated)
                throw new InvalidOperationException("Authentication failed: The user is not authenticated.");
            // Authenticated is true for this provider only while its token isn't empty, which is
            // why the token can't be null here.
            return new Response<IGameServerSession>(authProvider is PlayGamesAuthProvider platform
                ? await client.SignInWithPlatform(platform.Token!, sessionVariables)
                : await client.SignInWithDevice(deviceId, sessionVariables));
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            return new Response<IGameServerSession>(failure);
        }
    }
}
