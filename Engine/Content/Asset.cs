using System;
using System.Collections.Generic;
using System.IO;

namespace Engine;

/// <summary>
/// The base class for shared content. Each file, or entry of a file, becomes one object for the whole run. To add a kind of record,
/// derive a class with <see cref="AuthoredAttribute"/> fields; its class name is the XML element.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>The path below the content folder without extension, such as "Records/Items/Hammer". Empty for assets created in code.</summary>
    public string AssetId { get; internal set; } = "";

    /// <summary>The full path of the file, for assets that read it themselves.</summary>
    protected internal string SourceFile { get; internal set; } = "";

    /// <summary>Called once the fields of this asset and of the assets it references are set. Validate them here and call <see cref="Mistake"/>.</summary>
    protected internal virtual void Built() { }

    /// <summary>Called when the last handle is released. Free large data here, and load it again at the next use.</summary>
    protected internal virtual void Unload() { }

    /// <summary>Reads <see cref="SourceFile"/> as text. Lines end in "\n", however the file was saved.</summary>
    protected string ReadSourceText() => File.ReadAllText(SourceFile).Replace("\r\n", "\n");

    /// <summary>Reports an error with the asset's file and line, or with the line of a nested value if one is given.</summary>
    protected void Mistake(string text, object? part = null) => Mistakes.Add(Mistakes.PlaceOf(part) ?? Mistakes.PlaceOf(this), $"{AssetId}: {text}");

    /// <summary>Returns true and reports a mistake if a chain of base assets leads back to this one. The caller must then break the cycle.</summary>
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

/// <summary>Makes every file with one of these extensions an asset of the marked class, which reads <see cref="Asset.SourceFile"/> itself.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class FileEndingAttribute(params string[] endings) : Attribute
{
    public string[] Endings { get; } = endings;
}
