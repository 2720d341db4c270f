/*
 * Builds small glTF files for tests without a modelling tool. Add appends numbers to one binary
 * buffer and records a view and an accessor for them; the index it returns is meant to be placed
 * into the JSON that Save receives. Save completes that JSON with the collected tables and writes
 * header, JSON chunk and binary chunk, so it comes after the last Add.
 */
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json.Nodes;

namespace Sample.Tests.Packer;

/// <summary>Writes a binary glTF file from its JSON and lists of numbers.</summary>
internal sealed class GlbFile
{
    private readonly MemoryStream _data = new();
    private readonly JsonArray _views = [];
    private readonly JsonArray _accessors = [];

    /// <returns>The accessor's index.</returns>
    public int Add<T>(string type, params T[] values) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values.AsSpan());
        _views.Add(new JsonObject { ["buffer"] = 0, ["byteOffset"] = _data.Length, ["byteLength"] = bytes.Length });
        // A type not listed counts as 16 numbers, which fits MAT4: 32 floats give a count of 2.
        var parts = type switch { "SCALAR" => 1, "VEC2" => 2, "VEC3" => 3, "VEC4" => 4, _ => 16 };
        // Each call adds one view and one accessor, so their indexes agree. The component type
        // follows from the array: float, unsigned short, or otherwise unsigned byte.
        _accessors.Add(new JsonObject
        {
            ["bufferView"] = _views.Count - 1,
            ["type"] = type,
            ["count"] = values.Length / parts,
            ["componentType"] = values switch { float[] => 5126, ushort[] => 5123, _ => 5121 },
        });
        _data.Write(bytes);
        // Zeros up to a multiple of four keep the next view's offset aligned; the length recorded
        // above leaves them out.
        while (_data.Length % 4 != 0)
            _data.WriteByte(0);
        return _accessors.Count - 1;
    }

    /// <summary>
    /// The collected arrays become children of this JSON tree, and a node can have one parent, so
    /// an instance can save once.
    /// </summary>
    public void Save(string path, string json)
    {
        var root = JsonNode.Parse(json)!.AsObject();
        root["asset"] = new JsonObject { ["version"] = "2.0" };
        root["buffers"] = new JsonArray(new JsonObject { ["byteLength"] = _data.Length });
        root["bufferViews"] = _views;
        root["accessors"] = _accessors;
        var text = Encoding.UTF8.GetBytes(root.ToJsonString());
        // Rounds up to a multiple of four, so 101 bytes become 104. Resize fills with zeros, which
        // the next statement turns into the spaces that a JSON chunk needs.
        Array.Resize(ref text, (text.Length + 3) / 4 * 4);
        text.AsSpan(text.AsSpan().LastIndexOf((byte)'}') + 1).Fill((byte)' ');

        using var writer = new BinaryWriter(File.Create(path));
        writer.Write("glTF"u8);
        writer.Write(2);
        // The total counts the 12 bytes of the header and 8 bytes before each of the two chunks.
        writer.Write((int)(12 + 8 + text.Length + 8 + _data.Length));
        writer.Write(text.Length);
        writer.Write("JSON"u8);
        writer.Write(text);
        writer.Write((int)_data.Length);
        writer.Write("BIN\0"u8);
        writer.Write(_data.ToArray());
    }
}
