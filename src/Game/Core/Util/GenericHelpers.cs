/*
 * Reads the description attribute of an enum member by reflection, and tests build type flags.
 */
using System.ComponentModel;
using System.Reflection;

namespace Fallowmere.Core;

public static class EnumExtensions
{
    /// <summary>The text of the member's description attribute, or null.</summary>
    public static string? GetDescription<T>(this T value) where T : struct, Enum =>
        Enum.GetName(value) is { } name ? typeof(T).GetField(name)!.GetCustomAttribute<DescriptionAttribute>()?.Description : null;
}

public static class FlagsHelper
{
    /// <summary>
    /// One shared bit is enough when the flag has several; a flag of zero is never set.
    /// </summary>
    public static bool IsSet(BUILD_TYPE_ENUM flags, BUILD_TYPE_ENUM flag) => (flags & flag) != 0;
}
