using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Makes numbers and dates look alike on every machine, whatever its language; the build puts it into every program and test.</summary>
internal static class InvariantCulture
{
    [ModuleInitializer]
    internal static void Use() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
