using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Something authored that scenes and records share: one file, or one entry of a file, gives one object for the whole run.
/// A class derived from it with <see cref="AuthoredAttribute"/> fields is all that a new kind of record needs;
/// its class name is the element to write.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>Where it lies under the content folder, without ending: "Records/Items/Hammer". Empty when made by code.</summary>
    public string AssetId { get; internal set; } = "";

    /// <summary>The whole path of its file, for kinds that read their bytes themselves.</summary>
    protected internal string SourceFile { get; internal set; } = "";

    /// <summary>All fields are set, those of the assets it points at too. Check them here and report by <see cref="Mistake"/>.</summary>
    protected internal virtual void Built() { }

    /// <summary>Gives back what is heavy once nobody holds a handle. The asset stays, and fetches it again when it is used.</summary>
    protected internal virtual void Unload() { }

    /// <summary>Reports a fault of the file with its line: that of a nested value when one is named.</summary>
    protected void Mistake(string text, object? part = null) => Mistakes.Add(Mistakes.PlaceOf(part) ?? Mistakes.PlaceOf(this), $"{AssetId}: {text}");

    /// <summary>Whether a chain of assets that build on each other comes back to this one. That is a mistake; the caller cuts it.</summary>
    protected bool BuildsOnItself<T>(Func<T, T?> next) where T : Asset
    {
        var seen = new HashSet<T>();
        for (var at = next((T)this); at is not null && seen.Add(at); at = next(at))
        {
            if (at != this) continue;
            Mistake("builds on itself");
            return true;
        }
        return false;
    }
}

/// <summary>On an asset class: files of these endings become assets of it. It reads <see cref="Asset.SourceFile"/> itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class FileEndingAttribute(params string[] endings) : Attribute
{
    public string[] Endings { get; } = endings;
}
