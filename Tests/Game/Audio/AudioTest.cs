using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;
using Tarnwick.Audio;

namespace Tarnwick.Tests.Audio;

/// <summary>Tells by the names of the clips what the game plays.</summary>
public abstract class AudioTest(string? dataFolder = null) : GameTest(dataFolder)
{
    private readonly Dictionary<AudioPlayer, int> _turns = [];

    protected static AudioManager Audio => Get<AudioManager>();

    protected static AudioStateService State => Get<AudioStateService>();

    protected static MusicController Band => Audio.Object.GetInChildren<MusicController>()!;

    protected static string[] Sounding(AudioPlayerController controller) =>
        [.. controller.Players.Where(player => player.Playing).Select(player => player.Source!.Clip!.Name).Order()];

    /// <summary>Raises an event from outside its class.</summary>
    protected static void Raise(object owner, string name, params object?[] arguments)
    {
        FieldInfo? field = null;
        for (var type = owner.GetType(); type is not null; type = type.BaseType) field ??= type.GetField(name, BindingFlags.Instance | BindingFlags.NonPublic);
        Assert.NotNull(field);
        ((Delegate?)field.GetValue(owner))?.DynamicInvoke(arguments);
    }

    /// <summary>Spawns a template where the player stands.</summary>
    protected static SceneObject Spawn(string template)
    {
        var copy = ServicesOf("Game")!.Instantiate(Content.Get<SceneObject>(template), null);
        copy.Transform.Position = PlayerPosition;
        return copy;
    }

    protected static void PlayInTown(string savedGame = "")
    {
        Play(savedGame);
        Seconds(2.5f);
    }

    /// <summary>The clips that the action starts, without the numbers of their variations. It first waits until any event may play again.</summary>
    protected string Heard(Action action)
    {
        Seconds(0.1f);
        var players = Audio.Object.GetAllInChildren<AudioPlayerController>().Where(controller => controller is not CrossfadingController)
            .Append(Audio.GameSound.UI).SelectMany(controller => controller.Players).ToList();
        foreach (var player in players) _turns[player] = player.Turn;
        action();
        var started = players.Where(player => player.Turn != _turns[player]);
        return string.Join(" ", started.Select(player => player.Source!.Clip!.Name.TrimEnd('1', '2', '3', '4')).Order());
    }
}
