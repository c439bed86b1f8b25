using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Expands <c>&lt;ForEachFile folder="…"&gt;</c>: its elements are repeated for each file directly in that folder, with
/// {name} and {id} in their attributes replaced. A list written this way needs no edit when a file is added.
/// </summary>
internal static class FolderExpansion
{
    public static XElement Expand(XElement root, IEnumerable<ContentFile> files)
    {
        foreach (var loop in root.Descendants("ForEachFile").ToList())
        {
            // A loop without a folder stays where it is and is reported as an unknown element.
            if (loop.Attribute("folder")?.Value is not { } folder) continue;
            var ids = files.Select(file => file.Id).Where(id => id.StartsWith(folder + "/", StringComparison.Ordinal));
            var names = ids.Select(id => id[(folder.Length + 1)..]).Where(name => !name.Contains('/'));
            loop.ReplaceWith(names.SelectMany(name => loop.Elements().Select(element => Fill(element, name, $"{folder}/{name}"))).ToList());
        }
        return root;
    }

    private static XElement Fill(XElement pattern, string name, string id)
    {
        var copy = new XElement(pattern);
        foreach (var attribute in copy.DescendantsAndSelf().Attributes())
            attribute.Value = attribute.Value.Replace("{name}", name).Replace("{id}", id);
        return copy;
    }
}
