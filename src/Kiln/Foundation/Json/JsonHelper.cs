using Newtonsoft.Json;

namespace JsonEx;

/// <summary>Settings for objects of several classes in one text; only known classes are made from it.</summary>
[Hearth.ScriptVisible]
public static class JsonHelper
{
    /// <summary>Type names where a value is of another type than declared.</summary>
    public static JsonSerializerSettings IndentedAndAutoNameHandling => Indented(TypeNameHandling.Auto);

    /// <summary>Type names everywhere.</summary>
    public static JsonSerializerSettings IndentedAndAllNameHandling => Indented(TypeNameHandling.All);

    private static JsonSerializerSettings Indented(TypeNameHandling names) => new()
    {
        Formatting = Formatting.Indented,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        TypeNameHandling = names,
        SerializationBinder = new OwnTypesBinder(),
    };
}
