/*
 * Reads attribute texts by trying a fixed order of cases: constant, nullable, event, asset
 * reference, parser, list, and last a reference to an object or asset. TryRead is the way in, and
 * it calls itself for the items of a list. ParserOf picks a parser by a built-in rule or by
 * reflection and keeps it in a shared cache. IsText, ItemType and Describe answer questions about
 * a type without reading a value. A failed read returns false with a problem text for the message,
 * and its value is not to be used.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>
/// Turns the text of an attribute into the value that a field asks for. A type with a method
/// <c>static bool TryParse(string, out T)</c> can be written without any change here.
/// </summary>
internal static class ValueReader
{
    /// <summary>
    /// When it returns false, value may still hold a default and must be ignored.
    /// </summary>
    private delegate bool Parser(string text, out object? value);

    /// <summary>
    /// Null is stored as well, so that a type without a parser isn't searched again.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Parser?> Parsers = new();

    /// <summary>
    /// Completes "expects …" in a message. Enums list their names instead, and other types missing
    /// here show their type name.
    /// </summary>
    private static readonly Dictionary<Type, string> Examples = new()
    {
        [typeof(bool)] = "true or false",
        [typeof(float)] = "a number such as 2.5",
        [typeof(double)] = "a number such as 2.5",
        [typeof(int)] = "a whole number",
        [typeof(long)] = "a whole number",
        [typeof(Vector2)] = "two numbers such as \"1 0.5\"",
        [typeof(Vector3)] = "three numbers such as \"0 1 0.5\"",
        [typeof(Vector4)] = "four numbers such as \"0 0 1 1\"",
        [typeof(Quaternion)] = "three angles such as \"0 90 0\"",
        [typeof(Color)] = "a colour such as #3B4A6B",
        [typeof(Curve)] = "keys of time and value such as \"0 0, 0.2 1.1, 0.3 1\"",
        [typeof(LayerMask)] = "layers such as \"Ground, Pawns\"",
    };

    private static readonly Dictionary<Type, string> ShortNames = new()
    {
        [typeof(string)] = "text",
        [typeof(bool)] = "true|false",
        [typeof(float)] = "number",
        [typeof(double)] = "number",
        [typeof(int)] = "whole number",
        [typeof(long)] = "whole number",
        [typeof(Vector2)] = "2 numbers",
        [typeof(Vector3)] = "3 numbers",
        [typeof(Vector4)] = "4 numbers",
        [typeof(Quaternion)] = "3 angles",
        [typeof(Color)] = "colour",
        [typeof(Curve)] = "curve",
        [typeof(LayerMask)] = "layers",
        [typeof(AssetReference)] = "asset",
    };

    /// <summary>
    /// An empty text is a value for some types: null for a nullable or a reference, a list without
    /// items, an empty string. For a number it is a mistake.
    /// </summary>
    public static bool TryRead(Type type, string text, Scope scope, SceneObject? self, out object? value, out string problem)
    {
        (problem, value) = ("", null);
        // A string keeps its $ as written. A list is left alone because its items come back here
        // one by one, so "$a, 2" resolves only $a. For other types the constant's text replaces
        // the written one and is read in the same way.
        if (text.StartsWith('$') && type != typeof(string) && ItemType(type) is null && !Constant.TryResolve(text[1..], out text, out problem)) return false;
        if (Nullable.GetUnderlyingType(type) is { } inner)
        {
            if (text.Length == 0) return true;
            type = inner;
        }
        if (typeof(AuthoredEventBase).IsAssignableFrom(type))
        {
            value = Activator.CreateInstance(type);
            return CallReader.TryRead((AuthoredEventBase)value!, text, scope, self, out problem);
        }
        if (type == typeof(AssetReference))
        {
            // The problem is empty from the start, so an empty text gives a reference without an
            // id and counts as read.
            var entry = text.Length == 0 ? null : FindEntry(text, out problem);
            value = new AssetReference(entry?.Id);
            return problem.Length == 0;
        }
        if (ParserOf(type) is { } parser)
        {
            if (parser(text, out value)) return true;
            problem = $"expects {Expectation(type)}, not \"{text}\"";
            return false;
        }
        if (ItemType(type) is { } item)
        {
            var values = new ArrayList();
            if (text.Trim().Length > 0)
            {
                // Commas part the items and spaces part the numbers within one, so "0 0 0, 1 0 0"
                // makes two Vector3.
                foreach (var part in text.Split(','))
                {
                    // One bad item fails the whole list. A comma at the end makes an empty last
                    // item, which a number doesn't accept.
                    if (!TryRead(item, part.Trim(), scope, self, out var one, out problem)) return false;
                    values.Add(one);
                }
            }
            value = MakeList(type, item, values);
            return true;
        }
        // An empty text must be settled here, because TryRefer looks at the first character.
        if (IsReference(type)) return text.Length == 0 || TryRefer(type, text, scope, self, out value, out problem);
        problem = $"{type.Name} can't be written as a text: write an element";
        return false;
    }

    /// <summary>Whether a text alone can describe a value of the type.</summary>
    public static bool IsText(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // These are the cases of TryRead, so a case added there belongs here too.
        return ParserOf(type) is not null || type == typeof(AssetReference) || IsReference(type) || ItemType(type) is not null
            || typeof(AuthoredEventBase).IsAssignableFrom(type);
    }

    /// <summary>What an array or list holds; nothing for other types.</summary>
    public static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType) return null;
        var shape = type.GetGenericTypeDefinition();
        // Only these shapes count as lists. Another collection interface, such as IList, is taken
        // for a reference by IsReference.
        return shape == typeof(List<>) || shape == typeof(IReadOnlyList<>) || shape == typeof(IReadOnlyCollection<>) || shape == typeof(IEnumerable<>)
            ? type.GetGenericArguments()[0] : null;
    }

    public static object MakeList(Type type, Type item, ArrayList values)
    {
        // An array fits each of the interfaces that ItemType accepts. What remains after this is a
        // List, filled through the untyped IList.
        if (type.IsArray || type.IsInterface) return values.ToArray(item);
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var value in values) list.Add(value);
        return list;
    }

    /// <summary>The kind of value in a few words, for the list of a class's fields.</summary>
    public static string Describe(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Calls itself for the items, so an array of nullable floats becomes "list of number".
        if (ItemType(type) is { } item) return $"list of {Describe(item)}";
        if (typeof(AuthoredEventBase).IsAssignableFrom(type)) return "event";
        if (type.IsEnum) return string.Join("|", Enum.GetNames(type));
        return ShortNames.GetValueOrDefault(type, type.Name);
    }

    /// <summary>
    /// Any interface passes, even that of a collection, which is why TryRead asks ItemType first.
    /// </summary>
    private static bool IsReference(Type type) => typeof(EngineObject).IsAssignableFrom(type) || type.IsInterface;

    private static bool TryRefer(Type type, string text, Scope scope, SceneObject? self, out object? value, out string problem)
    {
        value = null;
        // A # looks among the objects of the scope's file, any other text among the assets.
        if (text[0] == '#')
        {
            if (scope.Find(text[1..], self, out problem) is not { } target) return false;
            value = Content.As(target, type);
            if (value is null) problem = $"the object \"{target.Name}\" has no {type.Name}";
            return value is not null;
        }
        if (FindEntry(text, out problem) is not { } entry) return false;
        var asset = Content.Find(entry.Id);
        // A broken file has already been reported. References to it stay null.
        if (asset is null && !entry.IsScene) return true;
        // Only a scene still has a null asset here. It falls through to the message, which then
        // calls it a Scene.
        value = asset is null ? null : Content.As(asset, type);
        if (value is null) problem = $"expects a {type.Name}, but {entry.Id} is a {asset?.GetType().Name ?? "Scene"}";
        return value is not null;
    }

    /// <summary>Finds an asset by its id, or by its name alone if no other asset has it.</summary>
    private static ContentEntry? FindEntry(string text, out string problem)
    {
        problem = "";
        if (Content.Index.Find(text) is { } exact) return exact;
        // A text with a slash can only be a whole id, so it isn't tried as a name.
        var same = text.Contains('/') ? [] : Content.Index.FindByName(text);
        if (same.Count == 1) return same[0];
        var ids = new List<string>();
        foreach (var entry in same) ids.Add(entry.Id);
        problem = same.Count == 0 ? $"finds no asset \"{text}\"{Content.Hint(text)}" : $"\"{text}\" may be {string.Join(" or ", ids)}: write the whole id";
        return null;
    }

    private static string Expectation(Type type) =>
        type.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(type))}" : Examples.GetValueOrDefault(type, $"a {type.Name}");

    private static Parser? ParserOf(Type type) => Parsers.GetOrAdd(type, FindParser);

    /// <summary>
    /// The built-in cases must come before the search by reflection. Double, for one, has a public
    /// TryParse that follows the current culture and accepts separators of thousands.
    /// </summary>
    private static Parser? FindParser(Type type)
    {
        if (type == typeof(string)) return static (string text, out object? value) => (value = text) is not null;
        // No separators of thousands: "2,5" is a mistake, not 25.
        if (type == typeof(double))
            return static (string text, out object? value) =>
                Found(double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number), number, out value);
        if (type == typeof(float))
            return static (string text, out object? value) =>
                Found(float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number), number, out value);
        if (type == typeof(int))
            return static (string text, out object? value) => Found(int.TryParse(text, CultureInfo.InvariantCulture, out var number), number, out value);
        if (type == typeof(bool)) return static (string text, out object? value) => Found(bool.TryParse(text, out var on), on, out value);
        if (type == typeof(Color)) return static (string text, out object? value) => Found(Color.TryParse(text, out var color), color, out value);
        // Names are read without regard to case. TryParse joins listed names by OR, so in a plain
        // enum with A = 1, B = 2 and C = 3, "A, B" would pass as C if IsMember didn't refuse the
        // comma.
        if (type.IsEnum) return (string text, out object? value) => Enum.TryParse(type, text, true, out value) && IsMember(type, text, value);
        if (type == typeof(Vector2)) return Numbers(2, static n => new Vector2(n[0], n[1]));
        if (type == typeof(Vector3)) return Numbers(3, static n => new Vector3(n[0], n[1], n[2]));
        if (type == typeof(Vector4)) return Numbers(4, static n => new Vector4(n[0], n[1], n[2], n[3]));
        // Three angles in the order that FromEuler takes them, not the four parts of a quaternion.
        if (type == typeof(Quaternion)) return Numbers(3, static n => Rotations.FromEuler(n[0], n[1], n[2]));
        // Inherited static methods aren't among these, so a type must declare TryParse itself.
        foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Static))
        {
            if (method.Name != "TryParse") continue;
            var parameters = method.GetParameters();
            // The last parameter must be an out or ref of this very type. Overloads that take a
            // span are passed over.
            if (parameters[0].ParameterType != typeof(string) || parameters[^1].ParameterType != type.MakeByRefType()) continue;
            if (parameters.Length == 2) return Call(method, static text => [text, null]);
            if (parameters.Length == 3 && parameters[1].ParameterType == typeof(IFormatProvider))
                return Call(method, static text => [text, CultureInfo.InvariantCulture, null]);
        }
        return null;
    }

    /// <summary>Any number parses as an enum, and so does a list of names that aren't flags.</summary>
    private static bool IsMember(Type type, string text, object value) =>
        type.IsDefined(typeof(FlagsAttribute), false) || (!text.Contains(',') && Enum.IsDefined(type, value));

    /// <summary>
    /// Boxes the result, so that a parser can be a single expression. The value is stored even on
    /// failure, when a number is 0.
    /// </summary>
    private static bool Found(bool found, object read, out object? value)
    {
        value = read;
        return found;
    }

    /// <summary>
    /// The array is made anew in each call, so the cached parser keeps no state between reads.
    /// </summary>
    private static Parser Numbers(int count, Func<float[], object> make) => (string text, out object? value) =>
    {
        value = null;
        // Several spaces count as one. A comma doesn't part numbers, so "1,2" fails for a Vector2.
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        if (parts.Length != count) return false;
        for (var i = 0; i < count; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return false;
        value = make(numbers);
        return true;
    };

    /// <summary>
    /// The array from pack must be new for each call, with the text first and a slot for the out
    /// parameter last. Invoke writes the parsed value back into that slot.
    /// </summary>
    private static Parser Call(MethodInfo method, Func<string, object?[]> pack) => (string text, out object? value) =>
    {
        var arguments = pack(text);
        var read = (bool)method.Invoke(null, arguments)!;
        value = arguments[^1];
        return read;
    };
}
