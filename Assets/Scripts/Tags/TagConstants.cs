/*
 * Holds the naming convention that TagCollection checks names against, and two family keys.
 */
namespace Tarnwick.Tags;

public static class TagConstants
{
    /// <summary>
    /// Despite its name, it is compared with the first part of a tag's name.
    /// </summary>
    public const string SUFFIX = "Tag";
    public const string CONVENTION = "Tag_Key_Type";

    public static class Keys
    {
        public const string GANG = "Gang";
        public const string FEATURE = "Feature";
    }
}
