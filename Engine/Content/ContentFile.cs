using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One file below the content folder. Its text is read once, on any thread.</summary>
internal sealed class ContentFile
{
    /// <summary>The root element of a file that holds several assets.</summary>
    public const string Sheet = "Assets";

    private readonly Lazy<XElement?> _root;
    private Mistake? _broken;

    public ContentFile(string folder, string path, IEnumerable<ContentFile> allFiles)
    {
        FullPath = path;
        var local = System.IO.Path.GetRelativePath(folder, path).Replace('\\', '/');
        ShownPath = $"{System.IO.Path.GetFileName(folder)}/{local}";
        Ending = System.IO.Path.GetExtension(local).ToLowerInvariant();
        Id = local[..^Ending.Length];
        _root = new Lazy<XElement?>(() => Read(allFiles), LazyThreadSafetyMode.ExecutionAndPublication);
    }

    public string Id { get; }

    public string Ending { get; }

    public string FullPath { get; }

    /// <summary>The path that is shown in mistakes.</summary>
    public string ShownPath { get; }

    public bool IsText => Ending == ".xml";

    public bool IsRead => !IsText || _root.IsValueCreated;

    /// <summary>Null if it isn't an XML file. If the file can't be read, it is null too, and that is reported as a mistake.</summary>
    public XElement? Root
    {
        get
        {
            var root = IsText ? _root.Value : null;
            if (_broken is not null) Mistakes.Add(_broken);
            return root;
        }
    }

    /// <summary>Reads the text ahead; safe on every thread.</summary>
    public void Prefetch()
    {
        if (IsText) _ = _root.Value;
    }

    public IEnumerable<ContentEntry> Entries()
    {
        if (!IsText) yield return new ContentEntry(Id, this, null);
        else if (Root is not { } root) yield break;
        else if (root.Name.LocalName != Sheet) yield return new ContentEntry(Id, this, root);
        else
        {
            foreach (var element in root.Elements())
            {
                if (element.Attribute("name")?.Value is { Length: > 0 } name) yield return new ContentEntry($"{Id}/{name}", this, element);
                else Mistakes.Add(this, element, "needs a name");
            }
        }
    }

    private XElement? Read(IEnumerable<ContentFile> allFiles)
    {
        try
        {
            using var reader = XmlReader.Create(FullPath, new XmlReaderSettings { IgnoreComments = true, IgnoreProcessingInstructions = true });
            return FolderExpansion.Expand(XElement.Load(reader, LoadOptions.SetLineInfo), allFiles);
        }
        catch (XmlException failure)
        {
            _broken = new Mistake(ShownPath, failure.LineNumber, "", failure.Message);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            _broken = new Mistake(ShownPath, 0, "", failure.Message);
        }
        return null;
    }
}

/// <summary>One asset, template or scene in a file. The element is null if the file isn't XML or can't be read.</summary>
internal sealed record ContentEntry(string Id, ContentFile File, XElement? Element)
{
    public string Name => Id[(Id.LastIndexOf('/') + 1)..];

    public bool IsInSheet => Element?.Parent is not null;

    public bool IsScene => Element?.Name.LocalName == "Scene";

    public bool IsTemplate => Element?.Name.LocalName is "Object" or "Rect" or "Use";
}
