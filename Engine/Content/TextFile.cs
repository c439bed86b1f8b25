namespace Engine;

/// <summary>A plain text file.</summary>
[FileEnding(".txt", ".json")]
public sealed class TextFile : Asset
{
    public string Text => ReadSourceText();
}
