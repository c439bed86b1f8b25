using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The parameters that the objects of a tree declare: <c>&lt;Parameter name="text" path="Body/Text" sets="Label.text" /&gt;</c>.
/// A parameter is a short name for a field inside a template, so its default is whatever the template says there.
/// </summary>
internal sealed class TemplateParameters
{
    private readonly Dictionary<SceneObject, List<(string Name, Target Target)>> _declared = [];

    /// <summary>The object's components and children must exist by now.</summary>
    public void Declare(SceneObject owner, XElement element, ContentFile file)
    {
        if (element.Attribute("name")?.Value is not { } name || element.Attribute("sets")?.Value is not { } sets)
        {
            Mistakes.Add(file, element, "needs name and sets");
            return;
        }
        if (Scope.FindPath(owner, element.Attribute("path")?.Value, out var problem) is not { } item)
        {
            Mistakes.Add(file, element, problem);
            return;
        }
        var targets = Resolve(item, sets);
        if (targets.Count == 0) Mistakes.Add(file, element, $"the object \"{item.Name}\" has no field or parameter \"{sets}\"");
        if (!_declared.TryGetValue(owner, out var parameters)) _declared.Add(owner, parameters = []);
        parameters.AddRange(targets.Select(target => (name, target)));
    }

    /// <summary>The fields that a parameter of the object sets. The list is empty when it has no such parameter.</summary>
    public List<Target> Find(SceneObject owner, string name) =>
        _declared.TryGetValue(owner, out var parameters) ? [.. parameters.Where(one => one.Name == name).Select(one => one.Target)] : [];

    /// <summary>"Label.text" is a field of a component. A bare word is a parameter of the object, "active", or a field of its transform.</summary>
    private List<Target> Resolve(SceneObject item, string sets)
    {
        if (Find(item, sets) is { Count: > 0 } forwarded) return forwarded;
        if (sets == "active") return [new Target(item, null)];
        var dot = sets.LastIndexOf('.');
        var component = dot < 0 ? item.Transform : ContentTypes.Find(sets[..dot], typeof(Component), out _) is { } type ? item.Get(type) : null;
        return component is not null && AuthoredMembers.Of(component.GetType()).TryFind(sets[(dot + 1)..], out var member)
            ? [new Target(component, member)]
            : [];
    }

    /// <summary>A field of a component, or an object's active flag when there is no member.</summary>
    public readonly record struct Target(object Owner, AuthoredMember? Member);
}
