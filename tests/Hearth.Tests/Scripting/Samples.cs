/*
 * Provides the C# types that script tests hand to Lua. Each member of Pot stands for one case that
 * the binding has to handle, such as overloads, optional or out parameters, events, delegates and
 * exceptions. Results are simple and follow from the arguments, so a wrong conversion shows in the
 * value. SandboxTests loads the marked types from this assembly and expects Kiln, which has no
 * mark, to be missing.
 */
using System.Diagnostics;

namespace Hearth.Tests.Scripting;

/// <summary>Has a gap in its numbers, so that a value cannot be mistaken for its index.</summary>
[ScriptVisible]
public enum Glaze
{
    Clear,
    Ember = 5,
}

/// <summary>Has members of many kinds that scripts can use.</summary>
[ScriptVisible]
public class Pot(string name)
{
    public const int Rim = 12;
    public static int Made;

    public string Label = name;

    public event Action<int>? Fired;

    public int Volume { get; set; } = 3;

    public Glaze Glaze { get; set; }

    public Pot? Lid { get; set; }

    public Func<int, int>? Rule { get; set; }

    public List<int> Cracks { get; } = [1, 2, 3];

    public Dictionary<string, int> Marks { get; } = new() { ["Count"] = 7 };

    /// <summary>
    /// Gives scripts an object whose type is not marked, to check that its members stay out of
    /// reach.
    /// </summary>
    public Process? Owner => Process.GetCurrentProcess();

    public static double Add(double a, double b) => a + b;

    /// <summary>
    /// Lua numbers are integers or doubles, so a decimal has to be converted both ways.
    /// </summary>
    public static decimal Half(decimal price) => price / 2;

    /// <summary>
    /// The text names the overload that ran, whatever the value, so a caller sees which one was
    /// chosen.
    /// </summary>
    public static string Which(int value) => "int";
    public static string Which(double value) => "double";
    public static string Which(string value) => "text";
    public static string Which(bool value) => "bool";
    public static string Which(int a, int b) => "two";
    public static string Which(Pot value) => "pot";

    public string Greet(string who, string end = "!") => $"{Label} greets {who}{end}";

    public int Sum(params int[] parts) => parts.Sum();

    /// <summary>
    /// Hands back three values at once: called with height 5, it returns true, width 4 and height
    /// 10.
    /// </summary>
    public bool Measure(out int width, ref int height)
    {
        width = 4;
        height *= 2;
        return true;
    }

    /// <summary>
    /// The out parameter stands between ordinary ones and supplies no input. Stack("a", out h, 1,
    /// 2) returns "a of 2" and sets h to 3.
    /// </summary>
    public string Stack(string name, out int height, params int[] parts)
    {
        height = parts.Sum();
        return $"{name} of {parts.Length}";
    }

    /// <summary>
    /// T occurs in no parameter, so it cannot be inferred from the arguments.
    /// </summary>
    public string Kind<T>() => typeof(T).Name;

    public string Describe(Type type) => type.Name;

    public object? Same(object? value) => value;

    /// <summary>
    /// Rule must be set first, or the call throws. When Rule is a Lua function, each call passes
    /// from C# into Lua.
    /// </summary>
    public int Judge(int value) => Rule!(value);

    public void Fire(int heat) => Fired?.Invoke(heat);

    public void Break() => throw new InvalidOperationException("it broke");

    /// <summary>
    /// Takes a single member away from scripts although its class is visible.
    /// </summary>
    [ScriptHidden]
    public int Secret() => 42;
}

/// <summary>Has an indexer, but is no collection.</summary>
[ScriptVisible]
public class Shelf
{
    public string this[int place] => $"pot {place}";
}

/// <summary>A map that creates missing entries.</summary>
[ScriptVisible]
public class Rack : Dictionary<uint, Pot>
{
    /// <summary>
    /// Hides the dictionary's indexer without overriding it, so through a variable of the base type
    /// a missing key still throws. Reading rack[3] on an empty rack stores a pot labelled "new 3",
    /// and the next read returns that same pot.
    /// </summary>
    public new Pot this[uint place]
    {
        get => TryGetValue(place, out var pot) ? pot : base[place] = new Pot($"new {place}");
        set => base[place] = value;
    }
}

/// <summary>Not listed for scripts, since it is not marked.</summary>
public class Kiln
{
    public static int Heat => 1200;

    public void Open() { }
}
