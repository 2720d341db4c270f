/*
 * Follows a level between its forms. LevelJson.Read turns JSON into a Data,
 * TesselSerializeHelper.ToBinary writes that as bytes, and the local Read loads bytes and converts
 * them back, with null for a refused file. Stream and NrbfWriter make input for the cases that
 * ToBinary does not cover. The last tests edit nodes in the shared DataManager.Instance and pump
 * the toolkit's event bus.
 */
using System.Numerics;
using Hearth;
using Kiln.Nrbf;
using Newtonsoft.Json;
using Tessel;
using Tessel.External;
using Collider = Tessel.Collider;

namespace Kiln.Tests.Scenes;

/// <summary>Levels in their JSON and binary forms, including damaged files and those of other writers, and the toolkit that edits them.</summary>
public sealed class LevelFileTests : GameTest
{
    /// <summary>
    /// Key 9 stands before 2, so a reader that sorts would be noticed. Omitted fields, such as the
    /// first tag's Type, bring out the defaults, and $id and $ref let two tags share one
    /// TemplateInfo.
    /// </summary>
    private const string Level = """
        { "BaseInfo": { "SceneFilename": "Hill", "LevelId": 7 }, "mAllDatas": [
          { "ItemRealType": "Tessel.Tag", "Data": [
            { "Key": 9, "Value": { "$type": "Tessel.Tag", "Id": 9, "Position": { "x": 1, "y": 2, "z": 3.5 }, "TemplateInfo": { "$id": "0", "TemplateFile": "Res/Flag" } } },
            { "Key": 2, "Value": { "$type": "Tessel.Tag", "Id": 2, "Type": "boss_pos", "TemplateInfo": { "$ref": "0" } } } ] },
          { "ItemRealType": "Tessel.MonsterBase", "Data": [
            { "Key": 1, "Value": { "$type": "Tessel.Monster", "ExcelId": 2001, "AI": { "Id": 4 }, "Path": { "NodesState": [{ "StayStates": ["sit"] }] } } },
            { "Key": 2, "Value": { "$type": "Tessel.MonsterGroup", "Id": 2, "ExcelId": 33, "SpawnDirectly": false } } ] },
          { "ItemRealType": "Tessel.NPC", "Data": [{ "Key": 1, "Value": { "$type": "Tessel.NPC", "Relationship": "HOSTILE", "SpawnDirectly": false } }] },
          { "ItemRealType": "Tessel.Collider", "Data": [{ "Key": 1, "Value": { "$type": "Tessel.Collider", "LifeTime": 0, "Shape": { "Type": "BOX" },
            "BindEvent": { "$type": "Tessel.External.DummyEventCollider", "EnterEventId": 12 } } }] },
          { "ItemRealType": "Tessel.FlyingPos", "Data": [{ "Key": 1, "Value": { "$type": "Tessel.FlyingPos",
            "Curve": { "keys": [{ "time": 1, "value": 4, "inTangent": 2 }], "postWrapMode": "Loop" } } }] },
          { "ItemRealType": "Tessel.Door", "Data": [] } ] }
        """;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Both_forms_give_the_same_nodes_in_the_order_of_the_file(bool binary)
    {
        // Assert.Fail as the report callback turns any complaint about the text into a failure.
        var data = LevelJson.Read(Level, report: Assert.Fail);
        if (binary)
            data = Read(TesselSerializeHelper.ToBinary(data))!;

        Assert.Equal(7, data.BaseInfo.LevelId);
        // The binary form brings the containers in its own order, Door first; the nodes inside a
        // container keep the order of the file.
        Assert.Equal(binary ? typeof(Door) : typeof(Tag), data.AllDatas[0].ItemRealType);
        var tags = data.NodesOf<Tag>().ToList();
        Assert.Equal([(9, "born_pos", new Vector3(1, 2, 3.5f)), (2, "boss_pos", Vector3.Zero)], tags.Select(tag => (tag.Id, tag.Type, tag.Position)));
        Assert.Same(tags[0].TemplateInfo, tags[1].TemplateInfo);
        Assert.True(data.GetNode<MonsterBase>(1) is Tessel.Monster { ExcelId: 2001, AI.Id: 4, Path.NodesState: [{ StayStates: ["sit"] }] });
        Assert.True(data.GetNode<NPC>(1) is { Relationship: Relationship.HOSTILE, SpawnDirectly: false, State: 1 });
        Assert.True(data.GetNode<Collider>(1) is
        {
            LifeTime: Collider.ETypeLifeTime.ONCE,
            Shape.Type: ShapeType.BOX, EventInfo: DummyEventCollider { EnterEventId: 12 }
        });
        Assert.True(data.GetNode<FlyingPos>(1)!.Curve is { Keys: [{ Time: 1, Value: 4, InTangent: 2 }], WrapAfter: CurveWrap.Loop });

        // A group has two members named ExcelId, of which the first counts. The binary form does not store how a group appears.
        var group = Assert.IsType<MonsterGroup>(data.GetNode<MonsterBase>(2));
        // The JSON says SpawnDirectly false. After the binary form it is back at its default,
        // true, so the expected value equals the parameter.
        Assert.Equal((33u, binary), (group.ExcelId, group.SpawnDirectly));
    }

    [Fact]
    public void Every_field_that_the_binary_form_stores_comes_back()
    {
        var data = new Data();
        // One node of each kind is filled with values other than the defaults, so that a field
        // which the binary form drops comes back different.
        foreach (var kind in DataManager.NodeKinds)
            data.GetData(kind).Data[1] = (BaseGenericNode)Fill(Activator.CreateInstance(kind)!);

        var read = Read(TesselSerializeHelper.ToBinary(data))!;

        // Value types and strings compare by content. Other fields hold references, which would
        // differ after loading, and are left out.
        var lost = DataManager.NodeKinds.SelectMany(kind => kind.GetFields().Where(field => !field.IsStatic)
            .Where(field => field.FieldType.IsValueType || field.FieldType == typeof(string))
            .Where(field => !Equals(field.GetValue(data.GetData(kind).Data[1]), field.GetValue(read.GetData(kind).Data[1])))
            .Select(field => $"{kind.Name}.{field.Name}"));
        // The list is exact: a compared field that is added without being stored makes the test
        // fail, and so does storing one of these.
        Assert.Equal(["MonsterGroup.SpawnAnimationName", "MonsterGroup.SpawnDirectly", "NPC.SpawnAnimationName"], lost.Order());
    }

    [Fact]
    public void Json_that_names_foreign_classes_or_holds_nonsense_leaves_the_defaults()
    {
        var reports = new List<string>();
        var data = LevelJson.Read("""
            { "BaseInfo": null, "mAllDatas": [{ "ItemRealType": "Tessel.NPC", "Data": [
              { "Key": 1, "Value": { "$type": "System.Diagnostics.Process", "Id": 5 } },
              { "Key": 2, "Value": { "$type": "Tessel.NPC", "ExcelId": -1, "State": "x", "Position": [1], "Path": { "$ref": "7" }, "Unknown": 1 } },
              { "Key": 3, "Value": null } ] }] }
            """, report: reports.Add);

        Assert.Equal([typeof(BaseGenericNode), typeof(NPC)], data.GetData<NPC>().Data.Values.Select(node => node.GetType()));
        // Bad values are passed over one by one: -1 leaves ExcelId at 0, "x" leaves State at 1,
        // and the reference to nothing leaves a Path that still has the NPC as its parent.
        Assert.True(data.GetNode<NPC>(2) is { ExcelId: 0, State: 1, Path.Parent: NPC });
        Assert.Equal(5, reports.Count);
        // Text that breaks off throws, unlike bad values inside a complete text.
        Assert.ThrowsAny<JsonException>(() => LevelJson.Read("{ \"BaseInfo\": "));
    }

    [Fact]
    public void A_stream_from_another_writer_may_refer_forwards_group_nulls_and_omit_types()
    {
        // The casts matter, since Stream writes a byte as one byte and a plain number as four.
        var stream = Stream(
            (byte)0, 1, -1, 1, 0,
            (byte)12, 2, "Some library",
            (byte)5, 1, "Tessel.SerializeData", 2, "baseInfo", "AllDatas", (byte)4, (byte)3, "Tessel.BaseInfo", 2, "List", 2, (byte)9, 3, (byte)9, 4,
            (byte)3, 3, "Tessel.BaseInfo", 2, "SceneFilename", "LevelId", 2, (byte)6, 9, "Hill", (byte)8, (byte)8, 7,
            (byte)4, 4, "List", 2, "_items", "_size", (byte)5, (byte)0, (byte)8, (byte)9, 5, 1,
            (byte)7, 5, (byte)0, 1, 4, (byte)4, "Container", 2, (byte)9, 6, (byte)13, (byte)3,
            (byte)3, 6, "Tessel.SerializeData+SerializeContainer", 2, "ItemRealType", "Data", 2,
            (byte)2, 7, "Holder", 1, "Data", (byte)6, 10, "Tessel.Door", (byte)2, 8, "Dictionary", 0,
            (byte)11);

        var data = Read(stream)!;

        Assert.Equal(("Hill", 7), (data.BaseInfo.SceneFilename, data.BaseInfo.LevelId));
        // The container names its kind, Tessel.Door, but brings no entries, and still becomes an
        // empty Door container.
        Assert.True(Assert.Single(data.AllDatas) is { RootSceneObjectName: "Door", Data.Count: 0 });
    }

    [Fact]
    public void A_binary_file_cannot_create_unlisted_classes_or_huge_arrays()
    {
        // A listed class is refused as the root if it is not the level itself, and a foreign class
        // is refused inside a proper root.
        NrbfRecord[] roots =
        [
            new("Tessel.BaseInfo", [], []),
            new("Tessel.SerializeData", ["baseInfo"], [new NrbfRecord("System.Diagnostics.Process", [], [])]),
        ];
        foreach (var root in roots)
        {
            using var bytes = new MemoryStream();
            NrbfWriter.Write(bytes, root, "Any");
            Assert.Null(Read(bytes.ToArray()));
        }

        // This case comes after both roots, so the last error, with its "too many", belongs to the
        // array.
        Assert.Null(Read(Stream((byte)0, 1, -1, 1, 0, (byte)16, 1, int.MaxValue, (byte)14, int.MaxValue, (byte)11)));
        Assert.Equal(3, Errors.Count(error => error.StartsWith("Load Scene Data Binary With Stream fail! ")));
        Assert.Contains("too many", Errors[^1]);
    }

    [Fact]
    public void A_damaged_binary_file_is_read_or_refused_but_never_throws()
    {
        var bytes = TesselSerializeHelper.ToBinary(LevelJson.Read(Level));
        // The fixed seed damages the same bytes in each run, which keeps the number of refusals
        // stable.
        var random = new Random(1);
        // The cut file is refused and logged too, so the count starts at 1 to match Errors at the
        // end.
        Assert.Null(Read(bytes[..^20]));
        var refused = 1;
        for (var i = 0; i < 200; i++)
        {
            var damaged = bytes.ToArray();
            damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            refused += Read(damaged) is null ? 1 : 0;
        }

        // Some bytes belong to texts and numbers, where any value is valid.
        Assert.InRange(refused, 20, 180);
        Assert.Equal(refused, Errors.Count);
    }

    /// <summary>
    /// The group asks for the first taken id, or 1 if there is none. With 1, 2 and 4 taken it moves
    /// to 3; with 5 taken it moves down to 1, not up to 6.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 1)]
    [InlineData(new[] { 1, 2, 4 }, 3)]
    [InlineData(new[] { 2, 1 }, 3)]
    [InlineData(new[] { 5 }, 1)]
    public void An_edited_node_whose_id_is_taken_gets_the_smallest_free_one(int[] taken, int expected)
    {
        foreach (var id in taken)
            new Tessel.Monster { Id = id }.OnValidate();

        // Groups and monsters share the ids of MonsterBase, so a group collides with single
        // monsters.
        var group = new MonsterGroup { Id = taken.FirstOrDefault(1) };
        group.OnValidate();

        Assert.Same(group, DataManager.Instance.Data.GetNode<MonsterBase>(expected));
        Assert.Equal(14, DataManager.Instance.Data.AllDatas.Count);
    }

    [Fact]
    public void The_toolkits_pump_continues_after_an_event_whose_handler_failed()
    {
        var (bus, received) = (Tessel.ClientEventManager<int>.Instance, new List<int>());
        bus.SubscribeClientEvent(1, _ => throw new InvalidOperationException());
        bus.SubscribeClientEvent(2, _ => bus.PostEvent(3, null));
        bus.SubscribeClientEvent(3, _ => received.Add(3));
        bus.PostEvent(1, null);
        bus.PostEvent(2, null);

        // The handler's exception reaches the caller, but the failed event is gone: the second
        // call does not throw, and event 3, posted from within a handler, has arrived by its end.
        Assert.Throws<InvalidOperationException>(bus.UpdateMessagePump);
        bus.UpdateMessagePump();

        Assert.Equal([3], received);
    }

    /// <summary>
    /// The var pattern always matches and merely declares data, so the result depends on the
    /// conversion alone.
    /// </summary>
    private static Data? Read(byte[] bytes) => new Data() is var data
        && TesselSerializeHelper.ConverSerializeDataToData(
            TesselSerializeHelper.LoadSceneDataBinaryWithStream(new MemoryStream(bytes)), data) ? data : null;

    /// <summary>Gives every plain field a value that is not its default.</summary>
    private static object Fill(object node)
    {
        foreach (var field in node.GetType().GetFields().Where(field => !field.IsStatic))
        {
            // The current value picks the arm. A null string matches no type pattern and is caught
            // by its field type, and bool comes before IsPrimitive, which it would also satisfy.
            // Numbers come from the length of the name, so two fields mixed up are noticed if
            // their names differ in length.
            field.SetValue(node, field.GetValue(node) switch
            {
                bool flag => !flag,
                Vector2 => new Vector2(1, 2),
                Vector3 => new Vector3(1, 2, field.Name.Length),
                Quaternion => new Quaternion(1, 2, 3, 4),
                Enum => Enum.ToObject(field.FieldType, 2),
                _ when field.FieldType == typeof(string) => field.Name,
                _ when field.FieldType.IsPrimitive => System.Convert.ChangeType(field.Name.Length + 10, field.FieldType),
                var record => record,
            });
        }

        return node;
    }

    private static byte[] Stream(params object[] values)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        // Through dynamic, the value's runtime type picks the overload of BinaryWriter.Write; a
        // string gets its length in front.
        foreach (var value in values)
            ((dynamic)writer).Write((dynamic)value);
        return bytes.ToArray();
    }
}
