/*
 * Tests Crypter by itself and MsgHandler against a pipe server that plays the hall. Listen opens
 * the server, and Accept waits for the game and reads its greeting; after that a test moves the
 * link with Poll if it made the MsgHandler itself, or by stepping the game if Begin started it. A
 * frame is a head of three integers (cipher length, check number, zero) and then the cipher, whose
 * plain body starts with a command and a length. Frame builds one, and ReadFrame checks and opens
 * one.
 */
using System.IO.Pipes;
using System.Text;
using Hearth;
using Kiln.Protocol;
using QQGameMsg;
using Channel = zr.PCReleaseChannelType;

namespace Kiln.Tests.Platform;

/// <summary>The hall's cipher, and its pipe with a stand-in at the other end.</summary>
public sealed class HallPipeTests : PcTest
{
    /// <summary>
    /// A random name for each test keeps tests from meeting on the same pipe.
    /// </summary>
    private readonly string _name = Guid.NewGuid().ToString("N")[..12];
    private NamedPipeServerStream? _hall;

    public HallPipeTests() => Pc.Hall.Link = HallLink.Pipe;

    private static byte[] Key => Encoding.ASCII.GetBytes(Pc.Hall.Key);

    /// <summary>
    /// The second ID, which has an equals sign in its value, must be ignored: the restart test
    /// expects only ID=ash to be passed on.
    /// </summary>
    private string Launch => $"ID=ash,Key=open-secret,PfKey=pf-secret,PROCPARA={_name},VERSION=7,ID=a=b";

    public override void Dispose()
    {
        base.Dispose();
        _hall?.Dispose();
    }

    [Fact]
    public void The_cipher_is_the_one_that_the_hall_uses()
    {
        // Computed independently of this program.
        Assert.Equal("67BFECCF65C446F483222A8F2C26E8E0EB7DCE2CAB10EF75", Convert.ToHexString(Crypter.Encrypt("HELLO QQGAME"u8.ToArray(), Key)));
        // The cipher grows in steps of 8: 0 to 6 bytes give 16, and 7 bytes give (7 + 17) / 8 * 8
        // = 24. The leading 9 lies outside the range given and must not show up in the result.
        for (var length = 0; length < 20; length++)
        {
            var text = Enumerable.Range(1, length).Select(i => (byte)i).ToArray();
            var cipher = Crypter.Encrypt([9, .. text], 1, length, Key);
            Assert.Equal((length + 17) / 8 * 8, cipher.Length);
            Assert.Equal(text, Crypter.Decrypt([9, .. cipher], 1, cipher.Length, Key));
        }
        // 20 is not a multiple of 8, so it cannot be the length of a cipher.
        Assert.Equal("len is not correct.", Assert.Throws<CrypterException>(() => Crypter.Decrypt(new byte[20], Key)).Message);
        Assert.Equal("key is null.", Assert.Throws<CrypterException>(() => Crypter.Encrypt([], null)).Message);
    }

    /// <summary>
    /// The first case ends the pipe's name with a zero character, which must not reach the new
    /// arguments. The second shows where ModelID goes: before VERSION, though it came last.
    /// </summary>
    [Theory]
    [InlineData("", "next\0", "PROCPARA=next")]
    [InlineData(",ModelID=m", "next", "PROCPARA=next,ModelID=m")]
    public void The_game_starts_again_when_the_hall_grants_a_new_pipe(string more, string sent, string expected)
    {
        Application.Program.LastingOptions = ["--player", "a folder"];
        using var link = Connect(more);
        link.ReqestNewConnection();
        Assert.Equal(Numbers(11, 0, 0), ReadFrame());

        // All three frames arrive in one write. The middle one has 0 as its check number and is
        // still accepted; its command 12 is the refusal logged below, and the grant after it must
        // still be followed.
        Send(Frame(Numbers(3, 4, 1, 0)), Frame(Numbers(12, 0), check: 0), Frame([.. Numbers(11, sent.Length), .. Encoding.ASCII.GetBytes(sent)]));
        Poll(link, () => App.HasEnded);
        Assert.Equal(["MsgHandler.OnNewConnectionRefused"], Errors);
        // The lasting options come first, then the hall's arguments as a single string with the
        // new pipe's name in place of the old.
        Assert.Equal(["--player", "a folder", $"ID=ash,Key=open-secret,PfKey=pf-secret,{expected},VERSION=7"],
            Application.Program.Successor!.ArgumentList);
        // Both keys contain "secret", so this one search covers them.
        Assert.DoesNotContain(Lines, line => line.Contains("secret"));
    }

    [Fact]
    public void The_small_client_gets_its_dialogs_through_the_pipe()
    {
        _hall = Listen();
        Begin(Channel.QQGame, Launch + ",ModelID=m");
        Accept();
        StepUntilLogged("连接成功");
        Answer("/pay/v3/order", """{"state":1,"data":{"extInfo":"{\"url_params\":\"/goods\"}"}}""");
        Bridge.pay("""{"price":6}""");
        StepUntilLogged("Pay success");
        Bridge.doAction2SDK("""{"action":"openBlueDiamond"}""");

        // Buying goes out as command 80 and the blue diamond page as 81, in the order of the
        // calls. The text is URL-escaped and lies between the 8 bytes of command and length and
        // the last 4 bytes.
        foreach (var (command, part) in new[] { (80, "\"action\":\"buy\""), (81, "\"action\":\"openVip\"") })
        {
            var frame = ReadFrame();
            Assert.Equal(command, System.BitConverter.ToInt32(frame));
            Assert.Contains(part, UrlText.Unescape(Encoding.ASCII.GetString(frame[8..^4])));
        }
        Bridge.reboot();
        Assert.Equal(Numbers(11, 0, 0), ReadFrame());
    }

    [Fact]
    public void The_hall_is_told_when_the_game_ends()
    {
        _hall = Listen();
        Begin(Channel.QQGame, Launch);
        Accept();
        StepUntilLogged("连接成功");
        Application.Quit();
        App.Step(0.01f);
        Assert.Equal(Numbers(1, 0, 0), ReadFrame());
        // Reading 0 bytes means that the game has closed its end after the farewell, command 1.
        Assert.Equal(0, _hall.Read(new byte[1]));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("gone", "管道由大厅侧断开")]
    [InlineData("cut", "接收数据长度有误")]
    [InlineData("slow", "接收数据超时")]
    [InlineData("too short", "接收到的加密数据错误！")]
    [InlineData("too long", "接收到的加密数据错误！")]
    [InlineData("wrong check", "接收到的加密数据错误！")]
    [InlineData("wrong key", "tail is not filled correct.")]
    [InlineData("no command", "解密后的数据格式错误！")]
    [InlineData("wrong length", "解密后的数据格式错误！")]
    public void A_bad_frame_ends_the_link_after_the_good_ones(string fault, string error)
    {
        // Only this case has to wait for the time limit, so it is cut from 30 seconds to one,
        // before the link is made.
        if (fault == "slow")
            Pc.Hall.PatienceMilliseconds = 1000;
        using var link = Connect();
        var good = Frame(Numbers(12, 0));
        // The length 15 is below 16, the shortest cipher there is, and 65,537 is one above 65,536.
        // Both carry the check number 0, which is accepted elsewhere, so the length alone must be
        // refused. "wrong key" can reuse the good head because its cipher is equally long.
        Send(good, fault switch
        {
            "cut" or "slow" => good[..^3],
            "too short" => Numbers(15, 0, 0),
            "too long" => Numbers(65_537, 0, 0),
            "wrong check" => Frame(Numbers(12, 0), check: 5),
            "wrong key" => [.. good[..12], .. Crypter.Encrypt(Numbers(12, 0), new byte[16])],
            "no command" => Frame([1]),
            "wrong length" => Frame(Numbers(12, int.MaxValue)),
            _ => [],
        });
        // "cut" and "slow" send the same bytes; only closing the pipe here makes them differ.
        if (fault is "gone" or "cut")
            _hall!.Dispose();
        // The good frame logs the first error, a refusal, and the fault the second, which proves
        // the order of handling.
        Poll(link, () => Errors.Count == 2);
        Assert.EndsWith("msg:" + error, Errors[1]);
    }

    /// <summary>
    /// The cases lack the key, name a pipe with a path in it, give a port that is no number, and
    /// lack the id.
    /// </summary>
    [Theory]
    [InlineData(HallLink.Pipe, "ID=ash,PROCPARA=one")]
    [InlineData(HallLink.Pipe, "ID=ash,Key=k,PROCPARA=../other")]
    [InlineData(HallLink.WebSocket, "id=ash", "port=many")]
    [InlineData(HallLink.WebSocket, "port=80")]
    public void Without_the_halls_arguments_the_game_ends(HallLink link, params string[] arguments)
    {
        Pc.Hall.Link = link;
        Begin(Channel.QQGame, arguments);
        App.Step(0.01f);
        Assert.True(App.HasEnded && zr.Game.Instance.ForceQuitGame);
        Assert.Contains("not started by the hall", Assert.Single(Errors));
    }

    [Fact]
    public void An_absent_hall_is_tried_21_times()
    {
        // Nobody listens in this test, so a short patience keeps the failing attempts brief.
        Pc.Hall.PatienceMilliseconds = 1;
        Begin(Channel.QQGame, Launch);
        StepUntil(() =>
        {
            App.Step(1);
            return App.HasEnded;
        });
        Assert.Equal(21, Lines.Count(line => line.StartsWith("MsgHandler pipeName:")));
    }

    private static byte[] Numbers(params int[] numbers) => [.. numbers.SelectMany(System.BitConverter.GetBytes)];

    /// <summary>
    /// Without a check number the right one is worked out: a cipher of 24 bytes gives 24 ^ 0x1234 =
    /// 0x122C.
    /// </summary>
    private static byte[] Frame(byte[] body, int? check = null)
    {
        var cipher = Crypter.Encrypt(body, Key);
        return [.. Numbers(cipher.Length, check ?? cipher.Length ^ Pc.Hall.CheckConstant, 0), .. cipher];
    }

    private NamedPipeServerStream Listen() =>
        new("QQGAME" + _name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous, 4096, 4096);

    /// <summary>
    /// The order matters: the server must listen and the arguments must be set before MsgHandler is
    /// made, and HaveConnected is awaited only after the greeting has been read.
    /// </summary>
    private MsgHandler Connect(string more = "")
    {
        _hall = Listen();
        Application.Program.Arguments = ["program", Launch + more];
        var link = new MsgHandler();
        Accept();
        Poll(link, () => link.HaveConnected);
        return link;
    }

    private void Accept()
    {
        Soon(limit => _hall!.WaitForConnectionAsync(limit));
        Assert.Equal("HELLO QQGAME"u8, ReadFrame());
    }

    /// <summary>
    /// No game runs this link, so its Update has to be called here on each step.
    /// </summary>
    private void Poll(MsgHandler link, Func<bool> done) => StepUntil(() =>
    {
        link.Update();
        return done();
    });

    private void Send(params byte[][] frames) => _hall!.Write([.. frames.SelectMany(frame => frame)]);

    private byte[] ReadFrame()
    {
        var head = Read(12);
        var length = System.BitConverter.ToInt32(head);
        Assert.Equal(Numbers(length, length ^ Pc.Hall.CheckConstant, 0), head);
        return Crypter.Decrypt(Read(length), Key);
    }

    private byte[] Read(int count)
    {
        var bytes = new byte[count];
        Soon(limit => _hall!.ReadExactlyAsync(bytes, limit).AsTask());
        return bytes;
    }

    /// <summary>
    /// Runs the work on a pool thread and blocks until it ends, so a silent game fails the test
    /// after 30 seconds instead of hanging it.
    /// </summary>
    private static void Soon(Func<CancellationToken, Task> work)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(30));
        Task.Run(() => work(limit.Token)).GetAwaiter().GetResult();
    }
}
