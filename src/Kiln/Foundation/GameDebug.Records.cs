/*
 * Turns an object into readable text by walking its instance fields with reflection. Two Dump
 * methods call each other: one opens a record and lists its fields, the other picks a form for a
 * single value and goes back to the first for nested records. Both append to the same builder.
 */
using System.Collections;
using System.Reflection;
using System.Text;

public static partial class GameDebug
{
    private const int DeepestRecord = 16;

    /// <summary>Fields that open an account, a session or a locked offer.</summary>
    private static readonly HashSet<string> _secrets = ["password", "token", "openkey", "pass"];

    /// <summary>The fields of a protocol record, or of any object, as lines of text. Secrets are masked.</summary>
    public static string ParseProtoPack(object? pack)
    {
        var text = new StringBuilder();
        Dump(text, pack, 0);
        return text.ToString();
    }

    internal static bool IsSecret(string field) => _secrets.Contains(field);

    private static void Dump(StringBuilder text, object? record, int depth)
    {
        // Objects that refer to each other would recurse without end; the depth limit stops that.
        // A null field therefore shows its name and nothing more.
        if (record == null || depth > DeepestRecord)
            return;

        text.AppendLine(record.GetType().Name).AppendLine("{");
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (!field.Name.Contains("extension", StringComparison.OrdinalIgnoreCase))
                Dump(text, NameOf(field), field.GetValue(record), depth);
        }

        text.AppendLine("}");
    }

    private static void Dump(StringBuilder text, string name, object? value, int depth)
    {
        // Tested before the value's kind, so a secret list or record is masked as a whole. Names
        // must match exactly, case included.
        if (IsSecret(name))
        {
            text.AppendLine($"{name} : ***");
        }
        else if (IsPlain(value))
        {
            text.AppendLine($"{name} : {value}");
        }
        else if (value is byte[] bytes)
        {
            text.AppendLine($"{name} : {Convert.ToHexString(bytes)}");
        }
        else if (value is IList list)
        {
            text.AppendLine($"{name} len={list.Count} ");
            for (var i = 0; i < list.Count; i++)
                Dump(text, $"[{i}]", list[i], depth);
        }
        else
        {
            text.AppendLine($"{name} : ");
            Dump(text, value, depth + 1);
        }
    }

    /// <summary>
    /// Structs and enums count as plain and print through ToString; their fields are not opened.
    /// </summary>
    private static bool IsPlain(object? value) => value is string or ValueType;

    /// <summary>A property's hidden field is shown under the property's name.</summary>
    private static string NameOf(FieldInfo field) =>
        field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
