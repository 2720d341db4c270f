using System.Collections.Frozen;

namespace Kiln.Protocol;

/// <summary>Finds the record of a message by its direction and id.</summary>
public static partial class MessageTable
{
    private static readonly Lazy<FrozenDictionary<ushort, string>> _serverRecords = new(() => NamesOf("S2C"));
    private static readonly Lazy<FrozenDictionary<ushort, string>> _clientRecords = new(() => NamesOf("C2S"));

    /// <summary>Record names by message id. Where two empty requests share an id, the first one declared counts.</summary>
    public static IReadOnlyDictionary<ushort, string> Server => _serverRecords.Value;

    /// <inheritdoc cref="Server"/>
    public static IReadOnlyDictionary<ushort, string> Client => _clientRecords.Value;

    public static Type? ServerRecord(ushort messageId) => TypeOf(Server, messageId);

    public static Type? ClientRecord(ushort messageId) => TypeOf(Client, messageId);

    private static Type? TypeOf(IReadOnlyDictionary<ushort, string> names, ushort messageId) =>
        names.TryGetValue(messageId, out var name) ? typeof(MessageTable).Assembly.GetType("Net." + name) : null;

    private static FrozenDictionary<ushort, string> NamesOf(string direction)
    {
        var names = new Dictionary<ushort, string>();
        foreach (string binding in Bindings.Split('\n'))
        {
            var space = binding.IndexOf(' ');
            if (binding.AsSpan(space + 1).StartsWith(direction))
                names.TryAdd(ushort.Parse(binding.AsSpan(0, space)), binding[(space + 1)..]);
        }

        return names.ToFrozenDictionary();
    }
}
