/*
 * Turns the attributes and inner elements of an XML element into member values of an object. Fill
 * reads the attributes first and then the inner elements. An inner element becomes a list, a text
 * value, one named kind of an abstract type or a new object, and a new object goes through Fill
 * again, so nesting can have any depth. A value that can't be read is reported with the scope's
 * file and its place in the XML, its member is left as it was, and reading goes on with the next
 * part.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>Sets authored fields from an element: attributes and inner elements carry the fields' names.</summary>
internal sealed class FieldReader(Scope scope, SceneObject? self = null)
{
    /// <summary>Sets all fields that the element contains. For a new object it also reports required fields that are missing.</summary>
    public void Fill(object target, XElement element, bool fresh = true, params ReadOnlySpan<string> skipped)
    {
        // Inner elements are set after the attributes, so a member given both ways keeps the
        // element's value. The skipped names apply to attributes only.
        FillFromAttributes(target, element, skipped);
        var members = AuthoredMembers.Of(target.GetType());
        var inner = members.Inner is null ? null : new ArrayList();
        foreach (var part in element.Elements())
        {
            // A part that bears a member's name goes to that member, even if a class has the same
            // name. Only the other parts become items of the inner list.
            if (!members.TryFind(part.Name.LocalName, out var member) && inner is not null)
            {
                if (TryReadPart(ValueReader.ItemType(members.Inner!.Type)!, part, out var item)) inner.Add(item);
            }
            else if (member is null) ReportUnknown(members, target, part, part.Name.LocalName);
            else if (TryReadElement(member.Type, part, out var value)) Set(member, target, value, part);
        }
        // Without a readable item the inner member isn't set at all, so it keeps the value that
        // the object already had.
        if (inner is { Count: > 0 })
            Set(members.Inner!, target, ValueReader.MakeList(members.Inner!.Type, ValueReader.ItemType(members.Inner.Type)!, inner), element);
        // An object that was filled before may hold its required values already, so an element
        // that changes only some of them is complete.
        if (!fresh) return;
        foreach (var member in members.All)
            if (member.Required && !IsGiven(element, member.Name) && !(member.Inner && inner is { Count: > 0 }))
                Mistakes.Add(scope.File, element, $"needs {member.Name}");
    }

    public void FillFromAttributes(object target, XElement element, params ReadOnlySpan<string> skipped)
    {
        var members = AuthoredMembers.Of(target.GetType());
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (skipped.Contains(name)) continue;
            if (!members.TryFind(name, out var member)) ReportUnknown(members, target, attribute, name);
            else FillMember(target, member, attribute);
        }
    }

    public void FillMember(object target, AuthoredMember member, XAttribute attribute)
    {
        if (TryReadText(member, attribute.Value, attribute, out var value)) Set(member, target, value, attribute);
    }

    /// <summary>Sets a member and reports the exception if a property rejects the value.</summary>
    private void Set(AuthoredMember member, object target, object? value, XObject at)
    {
        try
        {
            member.Set(target, value);
        }
        catch (TargetInvocationException failure)
        {
            // Reflection wraps whatever a property's setter throws, so the useful message is in
            // the inner exception.
            Mistakes.Add(scope.File, at, $"can't be set: {failure.InnerException?.Message}");
        }
    }

    private bool TryReadText(AuthoredMember member, string text, XObject at, out object? value)
    {
        // A member's own text reader goes before the general one for its type.
        if (member.Text is not { } reader) return TryReadText(member.Type, text, at, out value);
        if (reader.TryRead(text, out value)) return true;
        Mistakes.Add(scope.File, at, $"expects {reader.Expectation}, not \"{text}\"");
        return false;
    }

    private bool TryReadText(Type type, string text, XObject at, out object? value)
    {
        if (ValueReader.TryRead(type, text, scope, self, out value, out var problem)) return true;
        Mistakes.Add(scope.File, at, problem);
        return false;
    }

    private bool TryReadElement(Type type, XElement element, out object? value)
    {
        // A tag that closes itself, as in <Tags/>, gives an empty list. <Tags>a b</Tags> has no
        // inner elements and isn't empty, so it goes on to the text case below.
        if (ValueReader.ItemType(type) is { } item && (element.HasElements || element.IsEmpty))
        {
            value = ReadList(type, item, element);
            return true;
        }
        if (!element.HasElements && !element.HasAttributes && ValueReader.IsText(type)) return TryReadText(type, element.Value.Trim(), element, out value);
        // The value of an abstract type is written as one inner element, named after its class.
        if (type.IsAbstract)
        {
            var inner = new List<XElement>(element.Elements());
            if (inner.Count == 1 && !element.HasAttributes) return TryReadPart(type, inner[0], out value);
            Mistakes.Add(scope.File, element, $"expects one element that names a kind of {type.Name}");
            value = null;
            return false;
        }
        return TryMake(type, element, out value);
    }

    private object ReadList(Type type, Type item, XElement element)
    {
        // An item that fails is left out and the rest move up: if the second of three is wrong,
        // the list has two.
        var values = new ArrayList();
        foreach (var part in element.Elements())
            if (TryReadPart(item, part, out var value)) values.Add(value);
        return ValueReader.MakeList(type, item, values);
    }

    /// <summary>Reads one item of a list. The element's name is its class, or Item for the list's own type.</summary>
    private bool TryReadPart(Type type, XElement element, out object? value)
    {
        var name = element.Name.LocalName;
        // For a list of an abstract type Shape with a class Circle, <Circle/> is looked up by its
        // class below, while <Item><Circle/></Item> comes through here and is unwrapped by
        // TryReadElement.
        if (name == "Item" || name == type.Name) return TryReadElement(type, element, out value);
        value = null;
        if (ContentTypes.Find(name, type, out var problem) is { } exact) return TryMake(exact, element, out value);
        Mistakes.Add(scope.File, element, problem);
        return false;
    }

    private bool TryMake(Type type, XElement element, out object? value)
    {
        // Activator returns null for a Nullable type, so the type inside it is made instead.
        type = Nullable.GetUnderlyingType(type) ?? type;
        value = null;
        if (AuthoredMembers.Of(type).All.Count == 0 && (element.HasElements || element.HasAttributes || ValueReader.IsText(type)))
        {
            Mistakes.Add(scope.File, element, ValueReader.IsText(type) ? "expects a text between its tags" : $"{type.Name} has no authored fields");
            return false;
        }
        try
        {
            // The argument true admits constructors that aren't public.
            value = Activator.CreateInstance(type, true)!;
        }
        catch (MissingMethodException)
        {
            Mistakes.Add(scope.File, element, $"{type.Name} can't be made without arguments");
            return false;
        }
        // A struct is boxed in value, so Fill changes this very box and not a copy.
        Fill(value, element);
        Mistakes.Remember(value, scope.File, element);
        // Whoever uses it would only fail again, and hide the first mistake.
        var made = value;
        // A required member that was given but couldn't be read is still null here, so the whole
        // object counts as failed and the caller doesn't use it. A wrong optional member doesn't
        // matter. The local is needed because a lambda can't capture an out parameter.
        return AuthoredMembers.Of(type).All.All(member => !member.Required || member.Get(made) is not null);
    }

    private void ReportUnknown(AuthoredMembers members, object target, XObject at, string name)
    {
        // The plain names are what the wrong name is compared with; the longer texts are for the
        // reader.
        var names = new List<string>();
        var fields = new List<string>();
        foreach (var member in members.All)
        {
            names.Add(member.Name);
            var value = member.Text?.Expectation ?? ValueReader.Describe(member.Type);
            fields.Add(member.Required ? $"{member.Name} ({value}, required)" : $"{member.Name} ({value})");
        }
        var list = fields.Count == 0 ? "It has no fields" : $"Its fields: {string.Join(", ", fields)}";
        Mistakes.Add(scope.File, at, $"{target.GetType().Name} has no field \"{name}\"{Mistakes.Hint(name, names, list)}");
    }

    /// <summary>
    /// Only the presence of the name counts, in any case of letters. A required value that is there
    /// but wrong has been reported already and isn't called missing as well.
    /// </summary>
    private static bool IsGiven(XElement element, string name)
    {
        foreach (var attribute in element.Attributes())
            if (attribute.Name.LocalName.Equals(name, StringComparison.OrdinalIgnoreCase)) return true;
        foreach (var part in element.Elements())
            if (part.Name.LocalName.Equals(name, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }
}
