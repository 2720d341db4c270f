/*
 * Checks the type names that JSON data carries against a fixed set of permitted types. JsonHelper
 * puts it into its settings, so it also guards those of JSONEditorHelper. The base class resolves
 * the name, then IsAllowed judges the resulting type.
 */
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace JsonEx;

/// <summary>Lets a text name this program's classes, plain values and collections of them, and nothing else.</summary>
internal sealed class OwnTypesBinder : DefaultSerializationBinder
{
    private static readonly Type[] _collections = [typeof(List<>), typeof(Dictionary<,>), typeof(HashSet<>), typeof(Queue<>)];

    public override Type BindToType(string? assemblyName, string typeName)
    {
        var type = base.BindToType(assemblyName, typeName);
        return IsAllowed(type) ? type : throw new JsonSerializationException($"data must not name the type {typeName}");
    }

    private static bool IsAllowed(Type type)
    {
        if (type.IsArray)
            return IsAllowed(type.GetElementType()!);
        // Each argument must pass as well: List<Dictionary<string, int>> is accepted,
        // List<FileInfo> is refused.
        if (type.IsGenericType && _collections.Contains(type.GetGenericTypeDefinition()))
            return Array.TrueForAll(type.GetGenericArguments(), IsAllowed);
        // DateTime and decimal are not primitive, so they are refused. Vector3 shares the core
        // library with types such as File, hence the test of its namespace too.
        return type.IsPrimitive
            || type == typeof(string)
            || type == typeof(object)
            || type.Assembly == typeof(Vector3).Assembly && type.Namespace == typeof(Vector3).Namespace
            || type.Assembly == typeof(OwnTypesBinder).Assembly
            || type.Assembly == typeof(Hearth.Application).Assembly;
    }
}
