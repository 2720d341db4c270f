/*
 * Builds the text of two C# sources from a ProtocolSchema and returns it; Program saves it to
 * disk. Write makes the NetMsg and ErrorCode classes, and WriteTable makes the Bindings text that
 * MessageTable parses at run time. WriteTable depends on the message ids that ProtocolSchema.Link
 * fills in, so linking comes first.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Kiln.Protocol.Generator;

/// <summary>Writes the message ids, the error codes and the table that binds ids to records.</summary>
internal static partial class ConstantCode
{
    public static string Write(ProtocolSchema schema)
    {
        var code = new StringBuilder(RecordCode.Header);
        code.Append("\nnamespace zr.protocol\n{\n    /// <summary>Message ids, and the names of the nested records.</summary>\n")
            .Append("    public class NetMsg\n    {\n");
        foreach (var record in schema.Records.Values.Where(record => record.Name.StartsWith("Pkg")))
            code.Append($"        public const string {MarkerOf(record)} = \"\";\n");
        // The indexer throws KeyNotFoundException if no added text declares this enumeration,
        // although Link accepts a schema without NetMsg.
        AppendConstants(code, schema.Enums["NetMsg"]);
        code.Append("    }\n}\n\nnamespace zr\n{\n    /// <summary>Why the server refused something.</summary>\n    public class ErrorCode\n    {\n");
        AppendConstants(code, schema.Enums["ErrorCode"]);
        return code.Append("    }\n}\n").ToString();
    }

    public static string WriteTable(ProtocolSchema schema)
    {
        // Id 0 marks a record that is no message of its own. MessageTable.NamesOf cuts each line
        // at its first space and keeps the first name where a direction repeats an id, so the
        // order counts.
        var bindings = schema.Records.Values
            .Where(record => record.MessageId != 0)
            .Select(record => $"{record.MessageId} {record.Name}");
        return RecordCode.Header + "\nnamespace Kiln.Protocol;\n\npublic static partial class MessageTable\n{\n"
            + $"    private const string Bindings = \"\"\"\n{string.Join('\n', bindings)}\n\"\"\";\n}}\n";
    }

    private static void AppendConstants(StringBuilder code, IEnumerable<ConstantSchema> constants)
    {
        foreach (var constant in constants)
            code.Append($"        public const ushort {constant.Name} = {constant.Value};\n");
    }

    /// <summary>Name of a record's constant: PKG_CHAT_C2S for PkgChatC2S. A capital starts a word unless it follows a digit.</summary>
    private static string MarkerOf(RecordSchema record) =>
        record.Marker.Length > 0 ? record.Marker : WordStart().Replace(record.Name, "_").ToUpperInvariant();

    /// <summary>
    /// Matches only positions, so Replace inserts "_" and removes nothing. Capitals in a row are
    /// all parted: PkgHPInfo gives PKG_H_P_INFO.
    /// </summary>
    [GeneratedRegex("(?<=[a-zA-Z])(?=[A-Z])")]
    private static partial Regex WordStart();
}
