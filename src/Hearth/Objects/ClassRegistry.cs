using System.Reflection;

namespace Hearth;

/// <summary>The known classes that data and scripts may name; nothing else is ever created from a text.</summary>
/// <remarks>A class is found by its full name ("zr.ui.UIJoystick"); Hearth's own also without the namespace ("Image").</remarks>
public static class ClassRegistry
{
    /// <summary>Makes all components, stored records and data assets of an assembly known. Harmless when repeated.</summary>
    public static void AddAssembly(Assembly assembly) => throw new NotImplementedException();

    public static Type? Find(string className) => throw new NotImplementedException();
}
