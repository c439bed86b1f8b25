using System;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Online services of the platform that the program is published on. A plain desktop has none.</summary>
public static class CloudServices
{
    /// <summary>Set by a program for such a platform, before the game starts. It gets the name of the environment.</summary>
    public static Func<string, Task>? Starter { get; set; }

    public static Task Start(string environment) => Starter?.Invoke(environment) ?? Task.CompletedTask;
}
