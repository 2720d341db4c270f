/*
 * Reads the .proto files into one ProtocolSchema, links it and then writes the generated sources
 * and the script text. Nothing is written before Link succeeds, so a broken declaration or an
 * unknown name leaves the folder as it was. A declaration that cannot be parsed ends the run with
 * exit code 1.
 */
using System.Text;
using Kiln.Protocol;
using Kiln.Protocol.Generator;

// Runs before Kiln.Protocol compiles: Program OUTPUT-FOLDER FILE.proto...
var folder = args[0];
var schema = new ProtocolSchema();
var scriptSchema = new StringBuilder();
var filesOfRecords = new Dictionary<string, string[]>();

foreach (var file in args[1..])
{
    try
    {
        var text = File.ReadAllText(file);
        // Must be copied before Add, because Records is a live view; Except then yields just the
        // records of this file.
        string[] known = [.. schema.Records.Keys];
        schema.Add(text);
        filesOfRecords[Path.GetFileNameWithoutExtension(file)] = [.. schema.Records.Keys.Except(known)];
        foreach (var line in text.Split('\n').Where(line => !line.TrimStart().StartsWith("//") && line.Length > 0))
            scriptSchema.Append(line).Append('\n');
    }
    catch (InvalidDataException error)
    {
        Console.Error.WriteLine($"{file}: error : {error.Message}");
        return 1;
    }
}

schema.Link();
Directory.CreateDirectory(folder);
// A file that declares only enumerations gets no source of its own; Constants.cs covers NetMsg and
// ErrorCode.
foreach ((var file, var names) in filesOfRecords.Where(file => file.Value.Length > 0))
    File.WriteAllText(Path.Combine(folder, file + ".cs"), RecordCode.Write(names.Select(name => schema.Records[name])));
File.WriteAllText(Path.Combine(folder, "Constants.cs"), ConstantCode.Write(schema));
File.WriteAllText(Path.Combine(folder, "MessageTable.cs"), ConstantCode.WriteTable(schema));
File.WriteAllText(Path.Combine(folder, ProtocolSchema.ScriptFileName), scriptSchema.ToString());
return 0;
