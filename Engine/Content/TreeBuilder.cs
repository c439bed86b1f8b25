/*
 * Builds scenes and templates from XML in two passes. The first walks the elements, makes objects
 * and components, links children to their parents and queues jobs for the attributes it meets.
 * SetFields then runs the queue, so a field can point at something written further down. Jobs run
 * in the order they were queued, and those of a template are queued before those of the element
 * that copies it, which is why the copy's values win. Each file's elements are read with a scope
 * of its own, even when the objects end up in another file's tree.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds object trees from files. It first creates all objects and components of a tree, and then sets their fields, so
/// that they can refer to each other. No hooks run meanwhile.
/// </summary>
internal sealed class TreeBuilder
{
    // Those of an object itself; all others belong to its transform.
    private static readonly string[] OfObject = ["name", "active", "layer"];
    private static readonly string[] OfCopy = [.. OfObject, "template"];
    private static readonly string[] OfChange = ["path", "active", "layer"];

    /// <summary>
    /// Filled by AddParts and AddComponent, emptied by SetFields. The order decides which value
    /// wins, since a later job overwrites what an earlier one set.
    /// </summary>
    private readonly List<Job> _jobs = [];
    /// <summary>
    /// Ids of the templates being expanded right now, outermost first. If A uses B and B uses A, it
    /// holds A and B when A is asked for again, and Copy refuses.
    /// </summary>
    private readonly List<string> _open = [];
    private readonly TemplateParameters _parameters = new();

    /// <summary>All roots of a scene file, fields included.</summary>
    public void Build(ContentEntry entry, Scene scene)
    {
        var scope = new Scope(entry.File);
        foreach (var attribute in entry.Element!.Attributes())
            if (attribute.Name.LocalName != "parent") Mistakes.Add(entry.File, attribute, "a scene has only a parent");
        foreach (var element in entry.Element.Elements())
        {
            if (element.Name.LocalName is "Object" or "Rect" or "Use" or "Row") scene.Adopt(Add(element, scope, 0));
            else Mistakes.Add(entry.File, element, "a scene holds objects: <Object>, <Rect>, <Use> or <Row>");
        }
        // Only after the last root, as a field of the first root may refer to an object in the
        // last.
        SetFields();
    }

    /// <summary>The tree of a template file, fields included. It is handed out before they are set, so that files may point at each other.</summary>
    public SceneObject Build(ContentEntry template, Action<SceneObject> made)
    {
        var root = Add(template, 0);
        made(root);
        SetFields();
        return root;
    }

    private SceneObject Add(ContentEntry template, int layer)
    {
        _open.Add(template.Id);
        // The new scope keeps the names inside a template apart from those of the file that uses
        // it, so both may have a "Door".
        var root = Add(template.Element!, new Scope(template.File), layer, template.Name);
        // Taken off again, so that a template can be used twice side by side. Only nesting in
        // itself is refused.
        _open.RemoveAt(_open.Count - 1);
        return root;
    }

    /// <summary>An &lt;Object&gt;, &lt;Rect&gt;, &lt;Use&gt; or &lt;Row&gt; with all below it.</summary>
    private SceneObject Add(XElement element, Scope scope, int layer, string name = "")
    {
        name = element.Attribute("name")?.Value ?? name;
        SceneObject item;
        if (element.Name.LocalName == "Use")
        {
            item = Copy(element.Attribute("template")?.Value ?? "", element, scope, layer);
            if (name.Length > 0) item.Name = name;
            ChangeLayer(item, element, scope);
        }
        else item = new SceneObject(name, element.Name.LocalName == "Rect") { Layer = ReadLayer(element, scope, layer) };
        // Of a template's own objects only the root is registered here. Those inside are known to
        // the template's scope, and this file reaches them by a path such as #Copy/Handle.
        scope.Add(item);
        if (element.Name.LocalName == "Row") AddRow(item, element, scope);
        else AddParts(item, element, scope);
        return item;
    }

    private void AddRow(SceneObject item, XElement element, Scope scope)
    {
        var row = new Row();
        // Filled at once and not queued, because Copies needs the values now to know how many
        // objects to make.
        new FieldReader(scope).Fill(row, element, false, "name", "layer");
        if (row.Problem is { } problem)
        {
            Mistakes.Add(scope.File, element, problem);
            return;
        }
        foreach (var (template, position, heading, scale) in row.Copies())
        {
            var copy = Copy(template, element, scope, item.Layer).Transform;
            (copy.LocalPosition, copy.LocalRotation, copy.LocalScale) = (position, Rotations.FromEuler(0, heading, 0), scale);
            copy.LinkSilently(item.Transform);
        }
    }

    private void SetFields()
    {
        foreach (var job in _jobs)
        {
            var reader = new FieldReader(job.Scope, job.Item);
            if (job.Target is not Transform)
            {
                reader.Fill(job.Target, job.Element, job.Fresh);
                continue;
            }
            if (job.Element.Attribute("active") is { } active) SetActive(job.Item, active, job.Scope);
            // The list is worked out before the call, so parameters are applied first. Their names
            // are then left out, or a parameter called "text" would also be sought among the
            // transform's fields.
            reader.FillFromAttributes(job.Target, job.Element, [.. OwnAttributes(job.Element), .. SetParameters(job, reader)]);
        }
        _jobs.Clear();
    }

    /// <summary>Applies the attributes of a copy that are parameters of its template, and returns their names.</summary>
    private List<string> SetParameters(Job job, FieldReader reader)
    {
        var names = new List<string>();
        if (job.Element.Name.LocalName is not ("Use" or "Set")) return names;
        foreach (var attribute in job.Element.Attributes())
        {
            // A name may stand for several fields, and each of them gets the same text.
            foreach (var (owner, member) in _parameters.Find(job.Item, attribute.Name.LocalName))
            {
                names.Add(attribute.Name.LocalName);
                if (member is null) SetActive((SceneObject)owner, attribute, job.Scope);
                else reader.FillMember(owner, member, attribute);
            }
        }
        return names;
    }

    private static void SetActive(SceneObject item, XAttribute active, Scope scope)
    {
        // Case and outer spaces don't matter to TryParse, but "1" or "yes" is a mistake and leaves
        // the flag as it was.
        if (bool.TryParse(active.Value, out var on)) item.SetActiveSilently(on);
        else Mistakes.Add(scope.File, active, $"expects true or false, not \"{active.Value}\"");
    }

    private static string[] OwnAttributes(XElement element) => element.Name.LocalName switch
    {
        "Use" => OfCopy,
        "Set" => OfChange,
        _ => OfObject,
    };

    /// <summary>Adds components and children. On a copy of a template, they change existing ones or are added to them.</summary>
    private void AddParts(SceneObject item, XElement element, Scope scope)
    {
        var copied = element.Name.LocalName is "Use" or "Set";
        // Queued before the parts below, so that a component element inside a Use runs later and
        // wins over a parameter that sets the same field.
        _jobs.Add(new Job(item.Transform, element, scope, item, false));
        var seen = new Dictionary<Type, int>();
        foreach (var part in element.Elements())
        {
            switch (part.Name.LocalName)
            {
                case "Object" or "Rect" or "Use" or "Row":
                    Add(part, scope, item.Layer).Transform.LinkSilently(item.Transform);
                    break;
                // Outside a copy this case doesn't match, and Set is looked up as a component
                // class like any other element.
                case "Set" when copied:
                    Change(item, part, scope);
                    break;
                case not "Parameter":
                    AddComponent(item, part, scope, copied ? seen : null);
                    break;
            }
        }
        // Comes last, because Declare resolves path and field at once against the children and
        // components made above.
        foreach (var parameter in element.Elements("Parameter")) _parameters.Declare(item, parameter, scope.File);
    }

    private void AddComponent(SceneObject item, XElement element, Scope scope, Dictionary<Type, int>? seen)
    {
        if (ContentTypes.Find(element.Name.LocalName, typeof(Component), out var problem) is not { } type)
        {
            Mistakes.Add(scope.File, element, problem);
            return;
        }
        Component? component = null;
        if (seen is not null)
        {
            // The second element of a class stands for the second component of that class.
            var index = seen[type] = seen.GetValueOrDefault(type, -1) + 1;
            // Only the exact class counts. With index 1, the first match counts it down to 0 and
            // the second is taken. If there are too few, component stays null and a new one is
            // added.
            foreach (var candidate in item.Components)
                if (candidate.GetType() == type && index-- == 0) component = candidate;
        }
        var fresh = component is null;
        // The template's own would keep its values, and both would do the work.
        if (fresh && seen is not null && item.Components.FirstOrDefault(part => part.GetType().IsSubclassOf(type)) is { } kin)
            Mistakes.Add(scope.File, element, $"adds a second component; <{kin.GetType().Name}> changes the one that the template has");
        try
        {
            component ??= item.AddSilently(type);
        }
        catch (Exception failure)
        {
            Mistakes.Add(scope.File, element, $"can't be made: {(failure.InnerException ?? failure).Message}");
            return;
        }
        _jobs.Add(new Job(component, element, scope, item, fresh));
    }

    private void Change(SceneObject copy, XElement element, Scope scope)
    {
        if (Scope.FindPath(copy, element.Attribute("path")?.Value, out var problem) is not { } item)
        {
            Mistakes.Add(scope.File, element, problem);
            return;
        }
        // Done first, so that children added by AddParts inherit the new layer.
        ChangeLayer(item, element, scope);
        AddParts(item, element, scope);
    }

    private SceneObject Copy(string id, XElement element, Scope scope, int layer)
    {
        var template = Content.Index.Find(id);
        if (template is { IsTemplate: true } && !_open.Contains(id)) return Add(template, layer);
        if (template is { IsTemplate: false, IsScene: false } && Content.Find(id) is IPlaceable thing) return thing.MakeObjects(layer);
        Mistakes.Add(scope.File, element, template is null ? $"finds no template \"{id}\"{Content.Hint(id)}"
            : template.IsTemplate ? $"\"{id}\" contains itself" : $"\"{id}\" is no template");
        // An empty object stands in for the copy, so that building goes on and mistakes further
        // down are found too.
        return new SceneObject(element.Attribute("name")?.Value ?? "", false);
    }

    /// <summary>Changes the layer of a copy's root and of all its descendants that were on the same layer.</summary>
    private static void ChangeLayer(SceneObject item, XElement element, Scope scope)
    {
        // Without a layer attribute, ReadLayer returns the present layer and nothing changes.
        // Going from 0 to 2 moves a child on 0 along, while a child on 3 stays there.
        var (old, layer) = (item.Layer, ReadLayer(element, scope, item.Layer));
        if (layer == old) return;
        foreach (var transform in item.GetAllInChildren<Transform>())
            if (transform.Object.Layer == old) transform.Object.Layer = layer;
    }

    /// <summary>An object without a layer of its own takes that of its parent.</summary>
    private static int ReadLayer(XElement element, Scope scope, int above)
    {
        if (element.Attribute("layer") is not { } layer) return above;
        if (Layers.TryFind(layer.Value, out var number)) return number;
        Mistakes.Add(scope.File, layer, $"there is no layer \"{layer.Value}\"{Mistakes.Hint(layer.Value, Layers.Known)}");
        return above;
    }

    /// <summary>
    /// Scope belongs to the file in which Element was written, so that references and mistakes
    /// inside a template are judged by the template's file. Fresh tells that this element added the
    /// component instead of finding it on the copy.
    /// </summary>
    private readonly record struct Job(Component Target, XElement Element, Scope Scope, SceneObject Item, bool Fresh);
}
