using System.Linq;

namespace Engine;

/// <summary>A named value, such as a colour or a text size. Any field that isn't a text can be written as "$Name".</summary>
internal sealed class Constant : Asset
{
    [Authored(Required = true)] private string value = "";

    public static bool TryResolve(string name, out string text, out string problem)
    {
        var found = Content.Index.FindByName(name).Where(IsConstant).ToList();
        text = found is [var one] && Content.Find(one.Id) is Constant constant ? constant.value : "";
        problem = found.Count switch
        {
            1 => "",
            0 => $"finds no constant \"{name}\"{Mistakes.Hint(name, Content.Index.All().Where(IsConstant).Select(entry => entry.Name))}",
            _ => $"the constant \"{name}\" is defined in {string.Join(" and ", found.Select(entry => entry.File.ShownPath))}",
        };
        return found.Count == 1;
    }

    private static bool IsConstant(ContentEntry entry) => entry.Element?.Name.LocalName == nameof(Constant);
}
