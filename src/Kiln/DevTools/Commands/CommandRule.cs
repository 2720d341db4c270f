using System.Globalization;

namespace Kiln;

/// <summary>What happens to a word after its rule has run.</summary>
internal enum CommandEnding
{
    Handled,
    NotHandled,

    /// <summary>The scripts get the word too, and it counts as not handled.</summary>
    GoesOn,
}

/// <summary>A word that the client knows, and what it does.</summary>
internal sealed record CommandRule(string Word, Action<CommandCall> Run)
{
    /// <summary>Whether the rule also applies to every word that begins with this one.</summary>
    public bool IsPrefix { get; init; }

    /// <summary>With fewer parameters, the rule does nothing.</summary>
    public int Needs { get; init; }

    public CommandEnding Ending { get; init; }

    /// <summary>Replaces <see cref="Ending"/> if parameters are missing.</summary>
    public CommandEnding? EndingWithout { get; init; }

    /// <param name="word">In lower case.</param>
    public bool Matches(string word) => IsPrefix ? word.StartsWith(Word, StringComparison.Ordinal) : word == Word;

    public CommandEnding Apply(IReadOnlyList<string> parameters, DebugUI? console)
    {
        if (parameters.Count < Needs)
            return EndingWithout ?? Ending;

        var call = new CommandCall(parameters, console) { Ending = Ending };
        Run(call);
        return call.Ending;
    }
}

/// <summary>One call of a rule: its parameters, and the console that made it, if any.</summary>
internal sealed class CommandCall(IReadOnlyList<string> parameters, DebugUI? console)
{
    public IReadOnlyList<string> Parameters => parameters;

    public DebugUI? Console => console;

    /// <summary>The rule's ending, unless the call changes it.</summary>
    public CommandEnding Ending { get; set; }

    public int Count => parameters.Count;

    /// <exception cref="ArgumentException">There is no such parameter.</exception>
    public string this[int index] => index < Count ? parameters[index] : throw new ArgumentException($"parameter {index + 1} is missing");

    /// <summary>Throws if the parameter is missing, or is not a number of this type.</summary>
    public T Number<T>(int index = 0) where T : IParsable<T> => T.Parse(this[index], CultureInfo.InvariantCulture);

    /// <summary>Null if the parameter is missing, or is not a number of this type.</summary>
    public T? Lenient<T>(int index = 0) where T : struct, IParsable<T> =>
        index < Count && T.TryParse(parameters[index], CultureInfo.InvariantCulture, out var number) ? number : null;

    public void Print(string line) => console?.PushLog(line);

    /// <summary>Runs the lines as if they were typed one after another.</summary>
    public void RunLines(params IEnumerable<string> lines)
    {
        foreach (var line in lines)
            console?.ProcessCommand(line);
    }
}
