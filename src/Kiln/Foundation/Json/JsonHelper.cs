using Newtonsoft.Json;

namespace JsonEx;

/// <summary>Settings for JSON that holds objects of several classes. Only known classes are created from it.</summary>
[Hearth.ScriptVisible]
public static class JsonHelper
{
    /// <summary>Writes type names only where a value's type differs from the declared one.</summary>
    public static JsonSerializerSettings IndentedAndAutoNameHandling => Indented(TypeNameHandling.Auto);

    /// <summary>Writes type names everywhere.</summary>
    public static JsonSerializerSettings IndentedAndAllNameHandling => Indented(TypeNameHandling.All);

    private static JsonSerializerSettings Indented(TypeNameHandling names) => new()
    {
        Formatting = Formatting.Indented,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        TypeNameHandling = names,
        SerializationBinder = new OwnTypesBinder(),
    };
}
