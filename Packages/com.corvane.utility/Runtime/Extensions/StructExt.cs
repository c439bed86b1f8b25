using System.Collections.Generic;

namespace Corvane.Utility;

/// <summary>A value that is all zero stands for "nothing found" or "not set".</summary>
public static class StructExt
{
    public static bool Default<TStruct>(this TStruct value) where TStruct : struct =>
        EqualityComparer<TStruct>.Default.Equals(value, default);

    public static bool NotDefault<TStruct>(this TStruct value) where TStruct : struct => !value.Default();
}
