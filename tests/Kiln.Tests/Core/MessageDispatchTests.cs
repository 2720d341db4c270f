/*
 * Checks the way of a server message from its number and bytes to plain, typed and script
 * handlers, and the texts and flags that the game makes of errors. The constructor loads the
 * constant texts and error codes, on which the error tests rely. Receive encodes a record and
 * hands it to ProcessServerData under the number of its type. Handlers note their calls in _calls,
 * so that order and count can be compared at the end.
 */
using System.Text;
using Kiln.Protocol;
using Kiln.Tests.Config;
using Net;
using zr;
using zr.protocol;

namespace Kiln.Tests.Core;

/// <summary>How server messages reach their handlers, and what the game makes of errors.</summary>
public sealed class MessageDispatchTests : IDisposable
{
    private readonly TableWorld _world = new("""
        const_text(id TEXT, text TEXT)
        CODE_TEXT_LOCALIZATION_31|The servers rest
        CODE_TEXT_LOCALIZATION_32|Logged in elsewhere
        CODE_TEXT_LOCALIZATION_35|Error 

        error_code(id INT, name TEXT, desc TEXT)
        7|BAG_FULL|{0} does not fit into {1}
        8|BRACES|100 {percent}
        112|CONFLICT|Somebody else is here
        """);

    private readonly List<string> _calls = [];

    public MessageDispatchTests()
    {
        _world.Load<DBConstText>("const_text");
        _world.Load<DBErrorCode>("error_code");
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Handlers_run_in_order_once_each_and_a_failing_script_stops_nobody()
    {
        var game = Game.Instance;
        game.SubscribeNetNotify(5, First);
        game.SubscribeNetNotify(5, First);
        game.SubscribeLuaNetNotify(5, (_, _) => throw new InvalidOperationException("script"));
        game.SubscribeLuaNetNotify(5, (_, _) => _calls.Add("script"));
        game.ProcessServerData(5, []);
        // First was subscribed twice but runs once. The handler that it adds while the message is
        // being handed out still gets this message, and ahead of the scripts. The first script
        // throws, which is logged, and the second still runs.
        Assert.Equal(["first", "added", "script"], _calls);
        Assert.Equal(["Protocol 5 error: script"], _world.TakeErrors());

        void First(ushort id, byte[] data)
        {
            _calls.Add("first");
            game.SubscribeNetNotify(5, (_, _) => _calls.Add("added"));
        }
    }

    [Fact]
    public void A_typed_handler_gets_each_record_once_until_it_unsubscribes()
    {
        Game.Instance.On<S2CSysDebug>(Note);
        // Both uses of Note make equal delegates, so the second subscription can be recognised as
        // a repeat, and a single Off is enough to end it.
        Game.Instance.On<S2CSysDebug>(Note);
        Receive(new S2CSysDebug { err = "first"u8.ToArray() });
        Game.Instance.Off<S2CSysDebug>(Note);
        Receive(new S2CSysDebug { err = "second"u8.ToArray() });
        Assert.Equal(["first"], _calls);

        void Note(S2CSysDebug message) => _calls.Add(Encoding.UTF8.GetString(message.err!));
    }

    [Fact]
    public void A_message_without_a_handler_is_logged_once()
    {
        Hearth.Log.Written += Note;
        Game.Instance.ProcessServerData(NetMsg.MSG_ACC_PING, []);
        Game.Instance.ProcessServerData(NetMsg.MSG_ACC_PING, []);
        Hearth.Log.Written -= Note;
        // The line names the record type that belongs to the number, and the second message of the
        // same kind adds no line.
        Assert.Contains(nameof(S2CAccPing), Assert.Single(_calls));

        void Note(string line, string stack, Hearth.LogKind kind, bool fromMainThread) => _calls.Add(line);
    }

    /// <summary>
    /// A code's text is filled when its parameters fit: two fill "{0} does not fit into {1}", while
    /// one or four leave it as it is. An unknown code is appended to the general error text, giving
    /// "Error 99". Code 0 shows the message itself. There an inserted "{1}" is not expanded again,
    /// and a form with a width such as {0,999999} is left alone.
    /// </summary>
    [Theory]
    [InlineData(7u, null, "the jar does not fit into the bag", "the jar", "the bag")]
    [InlineData(7u, null, "{0} does not fit into {1}", "alone")]
    [InlineData(8u, null, "100 {percent}", "alone")]
    [InlineData(99u, null, "Error 99")]
    [InlineData(0u, "plain words", "plain words")]
    [InlineData(0u, "{0} and {1}, {0,999999}", "{1} and {1}, {0,999999}", "{1}")]
    [InlineData(7u, null, "{0} does not fit into {1}", "1", "2", "3", "4")]
    public void An_error_becomes_a_text_with_its_parameters(uint code, string? message, string shown, params string[] parameters)
    {
        var error = new S2CSysError { err_code = code, err_msg = message is null ? null : Encoding.UTF8.GetBytes(message) };
        error.@params.AddRange(parameters.Select(Encoding.UTF8.GetBytes));
        Assert.Equal(shown, Game.TextOf(error));
    }

    [Fact]
    public void A_login_conflict_is_remembered_for_the_disconnect_that_follows()
    {
        var errors = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, _ => errors++);
        Receive(new S2CSysError { err_code = 112 });
        Receive(new S2CSysError { err_code = 7 });
        // Code 112 sets both flags, and the ordinary error after it does not clear them. Of the
        // two errors, just one raises CE_SYS_ERROR.
        Assert.True(Game.Instance.LoginConflict && Game.Instance.ForceDisconnect);
        Assert.Equal(1, errors);
    }

    /// <summary>
    /// The number comes from the type itself through the static T.MessageId, so a test cannot pair
    /// a record with a wrong number.
    /// </summary>
    private static void Receive<T>(T message) where T : IServerMessage =>
        Game.Instance.ProcessServerData(T.MessageId, RecordWriter.Encode(message));
}
