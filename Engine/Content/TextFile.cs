namespace Engine;

/// <summary>A text that ships with the program as it is.</summary>
[FileEnding(".txt", ".json")]
public sealed class TextFile : Asset
{
    public string Text => ReadSourceText();
}
