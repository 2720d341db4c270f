/*
 * Converts between level files, their stored form SerializeData and the game's Data. Loading reads
 * records into SerializeData, and ConverSerializeDataToData then fills a Data object from it.
 * Saving runs the other way: ConvertDataToSerializeData makes a twin for each node, and ToBinary
 * writes the result as bytes. Both directions take their surrogates from CreateSurrogateSelector,
 * so a stored type is always read and written alike.
 */
#pragma warning disable SYSLIB0050 // the level toolkit's file format is built on these interfaces

using System.Numerics;
using System.Runtime.Serialization;
using Hearth;
using Kiln.Nrbf;

namespace Tessel;

/// <summary>Reads and writes binary level files, and converts their nodes to those of the game.</summary>
public static class TesselSerializeHelper
{
    /// <summary>
    /// Goes into files both as the library name and as the AssemblyName of stored types, so
    /// changing it changes the format.
    /// </summary>
    internal const string Library = "Kiln";

    /// <summary>Closes the stream. If it is not a level file, logs that and returns null.</summary>
    public static SerializeData? LoadSceneDataBinaryWithStream(Stream stream)
    {
        try
        {
            using (stream)
                return (SerializeData?)new LevelRecordReader(CreateSurrogateSelector()).Read(NrbfReader.Read(stream), typeof(SerializeData));
        }
        catch (Exception failure)
        {
            Log.Error("Load Scene Data Binary With Stream fail! " + failure.Message);
            return null;
        }
    }

    public static SerializeData? LoadSceneDatafromBinary(string path)
    {
        try
        {
            // Only failures to open the file reach the catch below. Failures while reading are
            // already logged and turned into null by the called method.
            return LoadSceneDataBinaryWithStream(File.OpenRead(path));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error("Load Scene Data Binary with path fail! " + failure.Message);
            return null;
        }
    }

    /// <summary>Makes the game's nodes from the stored ones, and shares their records and lists. Missing nodes are left out.</summary>
    public static bool ConverSerializeDataToData(SerializeData? source, Data? target)
    {
        if (source == null || target == null)
            return false;

        target.BaseInfo = source.baseInfo ?? new BaseInfo();
        target.AllDatas.Clear();
        // Skips null entries, and a container listed twice gives only one group.
        foreach (var stored in (source.AllDatas ?? []).OfType<SerializeData.SerializeContainer>().Distinct())
        {
            var group = new Data.Container(stored.ItemRealType);
            foreach (var (id, twin) in stored.Data ?? [])
            {
                if (twin != null)
                    group.Data[id] = twin.CreateBaseGenericNode();
            }

            target.AllDatas.Add(group);
        }

        return true;
    }

    /// <summary>Makes the stored form of level data. It lists the groups in reverse, like all level files.</summary>
    public static SerializeData? ConvertDataToSerializeData(Data? data)
    {
        if (data == null)
            return null;

        var groups = new List<SerializeData.SerializeContainer?>();
        foreach (var group in data.AllDatas)
        {
            var twins = new OrderedDictionary<int, IBaseNodedataInterface?>();
            foreach (var (id, node) in group.Data)
            {
                // The factory goes by the exact class name. A class it does not list gets a plain
                // SerializeBaseNodeData.
                var twin = NodeSerializeDataSimpleFactory.CreateSerializeData(node.GetType().FullName!);
                twin.UpdateData(node);
                twins[id] = twin;
            }

            // Inserting at the front reverses the order: groups A, B, C are stored as C, B, A.
            groups.Insert(0, new SerializeData.SerializeContainer { ItemRealType = group.ItemRealType, Data = twins });
        }

        return new SerializeData { baseInfo = data.BaseInfo, AllDatas = groups };
    }

    /// <summary>
    /// Needs data that is not null, since the conversion would return null for it.
    /// </summary>
    public static byte[] ToBinary(Data data) => ToBinary(ConvertDataToSerializeData(data)!);

    /// <summary>First removes an empty folder in the file's place.</summary>
    public static void WriteSceneDataToBinary(string path, SerializeData data)
    {
        // Delete is not recursive, so a folder with content throws, and outside the try block that
        // reaches the caller.
        if (Directory.Exists(path))
            Directory.Delete(path);

        try
        {
            // The bytes are complete before the file is opened, so a failed conversion leaves an
            // existing file untouched. The caller learns of a failure only through the log.
            File.WriteAllBytes(path, ToBinary(data));
        }
        catch (Exception failure)
        {
            Log.Error("serialize binary fail! " + failure.Message);
        }
    }

    /// <summary>Defines how the engine's values are stored.</summary>
    public static SurrogateSelector CreateSurrogateSelector()
    {
        var selector = new SurrogateSelector();
        selector.AddSurrogate(typeof(Vector3), default, new Vector3SerializationSurrogate());
        selector.AddSurrogate(typeof(Quaternion), default, new QuaternionSerializationSurrogate());
        selector.AddSurrogate(typeof(Vector2), default, new Vector2SerializationSurrogate());
        selector.AddSurrogate(typeof(CurveKey), default, new KeyframeSerializationSurrogate());
        return selector;
    }

    private static byte[] ToBinary(SerializeData data)
    {
        using var bytes = new MemoryStream();
        // Each call needs a new writer, because a writer remembers the records of objects it has
        // seen and would return outdated ones after a change.
        NrbfWriter.Write(bytes, new LevelRecordWriter(CreateSurrogateSelector()).WriteFields(data), Library);
        return bytes.ToArray();
    }
}
