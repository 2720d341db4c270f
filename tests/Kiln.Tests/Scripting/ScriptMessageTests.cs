/*
 * Sends message bodies through Lua and back to check that the script codec agrees with the C#
 * records. The constructor loads the real schema file and defines Copy, which decodes a body and
 * encodes it again. Fill and Value call each other to build records with random content by
 * reflection, and the bytes written from these are compared with what Copy returns. Further tests
 * cover the defaults of absent fields and the wording of errors.
 */
using System.Collections;
using Hearth;
using Kiln.Protocol;

namespace Kiln.Tests.Scripting;

/// <summary>Scripts build and parse message bodies with the schema in their archive.</summary>
public sealed class ScriptMessageTests : ScriptTest
{
    /// <summary>
    /// The fixed seed makes a failing run repeatable.
    /// </summary>
    private readonly Random _random = new(24);

    public ScriptMessageTests()
    {
        var schema = File.ReadAllText(Path.Join(AppContext.BaseDirectory, ProtocolSchema.ScriptFileName));
        // Global.lua makes pb.load the InitProtobuf function, so OnBundleLoaded passes it the
        // schema. Without that step pb.encode and pb.decode would know no records.
        Give(
            ("Global.lua", "pb = require('protobuf.c'); InitProtobuf = pb.load"),
            ("Main.lua", "function Main() end function Copy(name, body) return pb.encode(name, pb.decode(name, body)) end"),
            (ProtocolSchema.ScriptFileName, schema));
        Scripts.OnBundleLoaded();
    }

    [Fact]
    public void Every_record_passes_through_a_script_unchanged()
    {
        var count = 0;
        using var copy = Scripts.GetLuaFunction("Copy");
        // IsClass leaves out the interface itself, which could not be instantiated.
        foreach (var type in typeof(IRecord).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRecord))))
        {
            var writer = new RecordWriter();
            Fill(type).Write(writer);
            var body = writer.Written.ToArray();
            // The C# type name doubles as the record name in the schema. The result is requested
            // as byte[] because Lua strings carry both text and bytes, and Call returns a list of
            // results, hence the extra brackets.
            Assert.Equal([body], copy!.Call([type.Name, body], [typeof(byte[])]));
            count++;
        }

        // The loop would pass without testing anything if the reflection found no types, so the
        // count is checked too.
        Assert.InRange(count, 3000, 4000);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Missing_fields_read_as_defaults()
    {
        // An empty body leaves out all fields: a number reads as 0, a nested record as nil and a
        // list as an empty table, while guild_train_score has a default of its own, 10.
        Assert.Equal([0, null, 0, 10], Run("""
            local war, guild = pb.decode('PkgBriefWar', ''), pb.decode('PkgBriefGuild', '')
            return war.hp, war.pos, #war.buffs, guild.guild_train_score
            """));
        // A record without a message id, such as PkgKv, gives nil instead of an error.
        Assert.Equal([14009, null, 10003], Run(
            "return pb.message_id('C2SNwarMapLoad'), pb.message_id('PkgKv'), pb.constants('NetMsg').MSG_EASY_LOGIN"));
    }

    /// <summary>
    /// The decode row passes a body of a single byte, which ends before the field's value. The
    /// errors are raised in C#, pass through Lua and arrive as LuaException, hence the prefix in
    /// the check.
    /// </summary>
    [Theory]
    [InlineData("pb.encode('None', {})", "the schema has no record None")]
    [InlineData("pb.encode('PkgKv', { k = 'one' })", "PkgKv.k must be a number")]
    [InlineData("pb.encode('PkgKv', { k = -1 })", "PkgKv.k must be a number within uint32")]
    [InlineData("pb.encode('PkgBriefGuild', { guild_name = 5 })", "PkgBriefGuild.guild_name must be a text")]
    [InlineData("pb.encode('PkgBriefWar', { buffs = 5 })", "PkgBriefWar.buffs must be a list")]
    [InlineData("pb.decode('PkgKv', '\\8')", "a field runs past the end")]
    public void Errors_name_the_faulty_field(string code, string message) =>
        Assert.Contains("c# exception:" + message, Assert.Throws<LuaException>(() => Run(code)).Message);

    private IRecord Fill(Type type, int depth = 0)
    {
        var record = (IRecord)Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties())
        {
            // A byte array is also an IList but has a fixed size, so Add would throw. It is set as
            // a plain value instead.
            if (property.GetValue(record) is IList list && property.PropertyType != typeof(byte[]))
            {
                var element = property.PropertyType.GetGenericArguments()[0];
                // The depth limit ends the recursion for records that contain each other. Starting
                // from 0, nested records reach depth 3, where lists of records stay empty and
                // record fields keep their initial value.
                if (depth < 3 || !element.IsAssignableTo(typeof(IRecord)))
                    list.Add(Value(element, depth));
            }
            else if (depth < 3 || !property.PropertyType.IsAssignableTo(typeof(IRecord)))
            {
                property.SetValue(record, Value(property.PropertyType, depth));
            }
        }

        return record;
    }

    private object Value(Type type, int depth)
    {
        if (type == typeof(byte[]))
            return new byte[] { 0, 255, (byte)_random.Next(256) };
        if (type == typeof(float))
            return _random.NextSingle();
        if (type.IsAssignableTo(typeof(IRecord)))
            return Fill(type, depth + 1);

        // The low bits of a long fill the whole range of any smaller type, with either sign.
        var bits = _random.NextInt64(long.MinValue, long.MaxValue);
        // These types share no common type, so the conditional is converted to object and each
        // branch boxes its own type. SetValue depends on that, as it does not accept a boxed long
        // for a uint. A field of a type not handled in this method would need a case of its own.
        return type == typeof(uint) ? (uint)bits : type == typeof(int) ? (int)bits : type == typeof(ulong) ? (ulong)bits : bits;
    }
}
