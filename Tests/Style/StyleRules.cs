/*
 * Parses the text of one C# file and returns its style problems with one-based line numbers. Check
 * runs four passes over the same text or tree, for whitespace, usings, declarations and events,
 * and joins their results in that order, so the problems aren't sorted by line. The passes report
 * character positions, which only Check turns into lines. Nothing is compiled: names, attributes
 * and modifiers are compared as they are written, without knowing what they refer to.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Text;

namespace Style.Tests;

/// <summary>Checks a C# file against the rules of .editorconfig that the SDK leaves out. It only parses, so the whole repository takes seconds.</summary>
internal static class StyleRules
{
    private const int LongestLine = 160;

    /// <summary>
    /// Exceptions to the field names, one per line in the form Type._field. The set is only read
    /// once it is filled, which matters because the tests call Check from several threads.
    /// </summary>
    private static readonly HashSet<string> FixedNames = [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "FixedNames.txt"))];
    /// <summary>
    /// With DEBUG defined, code inside #if DEBUG becomes part of the tree. Otherwise the parser
    /// would skip it and only the whitespace pass would see it.
    /// </summary>
    private static readonly CSharpParseOptions Parsing = new(LanguageVersion.Preview, preprocessorSymbols: ["DEBUG"]);
    private static readonly Regex PascalCase = new("^[A-Z][A-Za-z0-9]*$");
    private static readonly Regex CamelCase = new("^[a-z][A-Za-z0-9]*$");
    private static readonly Regex UnderscoreCamelCase = new("^_[a-z][A-Za-z0-9]*$");

    public static IEnumerable<(int Line, string Problem)> Check(string source)
    {
        var text = SourceText.From(source);
        var root = CSharpSyntaxTree.ParseText(text, Parsing).GetCompilationUnitRoot();
        return Whitespace(text).Concat(Usings(root)).Concat(Declarations(root)).Concat(Events(root))
            .Select(found => (text.Lines.GetLinePosition(found.Position).Line + 1, found.Problem));
    }

    /// <summary>
    /// Works on the raw text, so comments and strings count too. One line can yield several
    /// problems. The content of a line excludes its line break, so CRLF isn't taken for trailing
    /// characters.
    /// </summary>
    private static IEnumerable<(int Position, string Problem)> Whitespace(SourceText text)
    {
        foreach (var line in text.Lines)
        {
            var content = line.ToString();
            if (content.Length > LongestLine) yield return (line.Start, $"The line has {content.Length} characters; the limit is {LongestLine}.");
            if (content.EndsWith(' ')) yield return (line.Start, "The line ends with a space.");
            if (content.Contains('\t')) yield return (line.Start, "The line contains a tab.");
        }

        // A text that ends with a line break has an empty last line: "a\n" counts as two lines,
        // "a" and "". An empty file passes for the same reason.
        if (text.Lines[^1].Span.Length > 0) yield return (text.Length, "The file must end with a line break.");
    }

    private static IEnumerable<(int Position, string Problem)> Usings(CompilationUnitSyntax root)
    {
        // Aliases, static usings and global usings may stand anywhere, as they are left out of the
        // comparison.
        var plain = root.Usings.Where(u => u.Alias is null && u.StaticKeyword == default && u.GlobalKeyword == default).ToList();
        var names = plain.Select(u => u.NamespaceOrType.ToString()).ToList();
        // False sorts before true, so names whose first part is exactly System come first. Engine,
        // System.Linq, System becomes System, System.Linq, Engine.
        var sorted = names.OrderBy(name => name.Split('.')[0] != "System").ThenBy(name => name, StringComparer.OrdinalIgnoreCase).ToList();
        // Reports the whole list once. There is a first using here, because two empty lists are
        // equal.
        if (!names.SequenceEqual(sorted)) yield return (plain[0].SpanStart, $"Sort the usings: {string.Join(", ", sorted)}.");
    }

    private static IEnumerable<(int Position, string Problem)> Declarations(CompilationUnitSyntax root)
    {
        // Descends only into the file, namespaces and types. Method bodies stay out, and so do the
        // members of an enum, which can't have an access modifier and would otherwise be reported.
        foreach (var node in root.DescendantNodes(parent => parent is CompilationUnitSyntax or BaseNamespaceDeclarationSyntax or TypeDeclarationSyntax))
        {
            if (node is MemberDeclarationSyntax member && LacksAccess(member)) yield return (node.SpanStart, "Write private, internal or public.");
            switch (node)
            {
                case MethodDeclarationSyntax test when (Has(test, "Fact") || Has(test, "Theory")) && !PascalCase.IsMatch(test.Identifier.Text):
                    yield return (test.Identifier.SpanStart, $"Name the test {test.Identifier} in PascalCase without underscores.");
                    break;
                // The pattern doesn't match when WantedName returns null, so such fields skip this
                // case. One declaration can hold several variables, and each is checked by itself.
                case FieldDeclarationSyntax field when WantedName(field) is var (pattern, example):
                    foreach (var variable in field.Declaration.Variables.Where(variable => !pattern.IsMatch(variable.Identifier.ValueText)))
                    {
                        // The key has the name of the innermost type only, without namespace or
                        // outer types.
                        if (FixedNames.Contains($"{((BaseTypeDeclarationSyntax)field.Parent!).Identifier}.{variable.Identifier}")) continue;
                        yield return (variable.SpanStart, $"Name the field {variable.Identifier} in {example}.");
                    }

                    break;
            }
        }
    }

    /// <summary>In the game's own code, a handler that fails must not stop the code that raises the event.</summary>
    private static IEnumerable<(int Position, string Problem)> Events(CompilationUnitSyntax root)
    {
        // Only the first namespace decides. A file without one gets the empty string and is passed
        // over.
        var space = root.Members.OfType<BaseNamespaceDeclarationSyntax>().FirstOrDefault()?.Name.ToString() ?? "";
        if (!space.StartsWith("Tarnwick") || space.StartsWith("Tarnwick.Tests")) return [];
        // Collects events declared in this same file, by name, since syntax alone can't tell an
        // event from another delegate.
        var events = root.DescendantNodes().OfType<EventFieldDeclarationSyntax>().SelectMany(field => field.Declaration.Variables)
            .Select(variable => variable.Identifier.Text).ToHashSet();
        // OnB?.Invoke(1) splits into the expression OnB and the rest .Invoke(1). The bracket in
        // the prefix keeps out longer method names.
        return root.DescendantNodes().OfType<ConditionalAccessExpressionSyntax>()
            .Where(call => events.Contains(call.Expression.ToString()) && call.WhenNotNull.ToString().StartsWith(".Invoke("))
            .Select(call => (call.SpanStart, $"Raise {call.Expression} with TryInvoke."));
    }

    /// <summary>Returns null for constants and visible fields, which often carry the names of a protocol or a library.</summary>
    private static (Regex Pattern, string Example)? WantedName(FieldDeclarationSyntax field)
    {
        // The order of the checks decides: visibility and const win over the attribute, and the
        // attribute wins over static readonly. A private static field that isn't readonly gets
        // _camelCase.
        bool Is(SyntaxKind modifier) => field.Modifiers.Any(modifier);

        if (Is(SyntaxKind.PublicKeyword) || Is(SyntaxKind.InternalKeyword) || Is(SyntaxKind.ProtectedKeyword) || Is(SyntaxKind.ConstKeyword)) return null;
        if (Has(field, "Authored")) return (CamelCase, "camelCase");
        return Is(SyntaxKind.StaticKeyword) && Is(SyntaxKind.ReadOnlyKeyword) ? (PascalCase, "PascalCase") : (UnderscoreCamelCase, "_camelCase");
    }

    /// <summary>Members of interfaces, explicit implementations and static constructors can't say it; partial members may say it in their other part.</summary>
    private static bool LacksAccess(MemberDeclarationSyntax member)
    {
        // These count as members in the syntax tree but take no access modifier.
        if (member is BaseNamespaceDeclarationSyntax or GlobalStatementSyntax or ExtensionBlockDeclarationSyntax) return false;
        if (member.Parent is InterfaceDeclarationSyntax) return false;
        if (member is MethodDeclarationSyntax { ExplicitInterfaceSpecifier: not null }) return false;
        if (member is BasePropertyDeclarationSyntax { ExplicitInterfaceSpecifier: not null }) return false;
        if (member is ConstructorDeclarationSyntax && member.Modifiers.Any(SyntaxKind.StaticKeyword)) return false;
        // One of these is enough. "int _count;" has none and is reported, although C# would make
        // it private.
        return !member.Modifiers.Any(modifier => modifier.Kind() is SyntaxKind.PublicKeyword or SyntaxKind.PrivateKeyword or SyntaxKind.InternalKeyword
            or SyntaxKind.ProtectedKeyword or SyntaxKind.FileKeyword or SyntaxKind.PartialKeyword);
    }

    /// <summary>
    /// Compares the name without brackets or arguments, so [Fact(Skip = "x")] counts as Fact, but
    /// [Xunit.Fact] doesn't.
    /// </summary>
    private static bool Has(MemberDeclarationSyntax member, string attribute) =>
        member.AttributeLists.SelectMany(list => list.Attributes).Any(found => found.Name.ToString() == attribute);
}
