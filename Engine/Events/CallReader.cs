/*
 * Turns the text of an event entry into the calls that the event later runs. TryRead splits the
 * text at semicolons, and ReadOne takes each part apart into object, class, method and constant,
 * then looks for the method on the object and its components. Fit decides whether a method can
 * take the constant or the event's own argument. The first part that fails ends the reading, and
 * its problem text goes back to the caller.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Reads what an event calls: "#Screen.OnClickClose", "#Door.Open('north')", "#Shop:ShopScreen.Close", or
/// "Close" for the own object; several with ";" between them.
/// </summary>
internal static class CallReader
{
    public static bool TryRead(AuthoredEventBase into, string text, Scope scope, SceneObject? self, out string problem)
    {
        problem = "";
        var calls = new List<AuthoredCall>();
        foreach (var part in Split(text))
        {
            if (ReadOne(part, into.ArgumentType, scope, self, out problem) is not { } call) return false;
            calls.Add(call);
        }
        // Assigned only after all parts were read, so a failure leaves the event's earlier calls
        // in place. Empty text succeeds with no calls.
        into.Calls = [.. calls];
        return true;
    }

    private static AuthoredCall? ReadOne(string text, Type? given, Scope scope, SceneObject? self, out string problem)
    {
        var open = text.IndexOf('(');
        if (open >= 0 && !text.EndsWith(')'))
        {
            problem = $"expects a call such as #Door.Open('north'), not \"{text}\"";
            return null;
        }
        // "Open()" counts as having no constant, just like "Open", whereas "Open('')" passes an
        // empty one.
        var constant = open < 0 || open == text.Length - 2 ? null : text[(open + 1)..^1].Trim();
        var path = open < 0 ? text : text[..open];
        // "#Shop:ShopScreen.Close" gives where "Shop", kind "ShopScreen" and name "Close". Without
        // "#" the whole path is a method name on self.
        var dot = path.StartsWith('#') ? path.LastIndexOf('.') : -1;
        var (where, name) = dot < 0 ? ("", path) : (path[1..dot], path[(dot + 1)..]);
        var colon = where.IndexOf(':');
        var kind = colon < 0 ? "" : where[(colon + 1)..];
        if (colon >= 0) where = where[..colon];
        problem = "this file has no objects to call";
        var target = where.Length == 0 ? self : scope.Find(where, self, out problem);
        if (target is null) return null;

        var found = new List<AuthoredCall>();
        var names = new List<string>();
        var reason = "";
        foreach (var candidate in Callables.PartsOf(target))
        {
            // If there are several components of one class, the first one is used.
            if (found.Exists(call => call.Target.GetType() == candidate.GetType())) continue;
            if (kind.Length > 0 && candidate.GetType().Name != kind && ContentTypes.FullName(candidate.GetType()) != kind) continue;
            foreach (var method in Callables.Of(candidate.GetType()))
            {
                names.Add(method.Name);
                if (method.Name != name) continue;
                // A method that doesn't fit only leaves its reason, so that an overload of the
                // same name can still match.
                if (Fit(candidate, method, constant, given, scope, self, out reason) is not { } call) continue;
                found.Add(call);
                break;
            }
        }
        // Matches in two different classes are an error rather than a guess; the message shows how
        // to name the class.
        problem = found.Count switch
        {
            0 when reason.Length > 0 => reason,
            0 => $"\"{target.Name}\" has no callable method \"{name}\"{Mistakes.Hint(name, names)}",
            1 => "",
            _ => $"\"{target.Name}\" has several components with {name}: write #{target.Name}:{found[0].Target.GetType().Name}.{name}",
        };
        return found.Count == 1 ? found[0] : null;
    }

    private static AuthoredCall? Fit(EngineObject target, CallableMethod method, string? constant, Type? given,
        Scope scope, SceneObject? self, out string problem)
    {
        problem = "";
        if (constant is null)
        {
            // Without a constant, a parameter must be able to hold the event's argument type; an
            // event without an argument can't fill one.
            if (method.Parameter is null || (given is not null && method.Parameter.IsAssignableFrom(given)))
                return new AuthoredCall(target, method, false, null);
            problem = $"{method.Name} needs a {method.Parameter.Name}: write {method.Name}('…')";
            return null;
        }
        if (method.Parameter is null)
        {
            problem = $"{method.Name} takes no value";
            return null;
        }
        if (constant.Length > 1 && constant[0] == '\'' && constant[^1] == '\'') constant = constant[1..^1];
        return ValueReader.TryRead(method.Parameter, constant, scope, self, out var value, out problem) ? new AuthoredCall(target, method, true, value) : null;
    }

    private static IEnumerable<string> Split(string text)
    {
        var start = 0;
        var quoted = false;
        for (var i = 0; i <= text.Length; i++)
        {
            // Semicolons within quotes don't split: "Open('a;b');Close" gives two parts. The step
            // at i == text.Length yields the last part.
            if (i < text.Length && text[i] == '\'') quoted = !quoted;
            if (i < text.Length && (text[i] != ';' || quoted)) continue;
            if (text[start..i].Trim() is { Length: > 0 } part) yield return part;
            start = i + 1;
        }
    }
}
