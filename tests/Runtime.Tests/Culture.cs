using System.Globalization;
using System.Runtime.CompilerServices;

namespace Fallowmere.Runtime.Tests;

/// <summary>Numbers are written and read as in the game's programs, whatever the system speaks.</summary>
static class Culture
{
    [ModuleInitializer]
    internal static void Set() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
