using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>Written and spoken lines, with the sample server's stand-ins for translation and voice.</summary>
public sealed class ChatTests
{
    private static VoiceManager Voice => VoiceManager.Instance;

    private static AudioSource? Speaker => WorldGame.Shown<AudioSource>().FirstOrDefault(source => source.SceneObject.Name == "VoiceMessage");

    [Fact]
    public void A_line_is_answered_and_the_answer_translated()
    {
        using var game = OpenChat();
        using var eve = new Companion(game);
        var heard = new List<string>();
        SmallTalk.Join(eve.Client);
        eve.Client.On<S2CChatCommon>(line => heard.Add(Encoding.UTF8.GetString(line.info!.content!)));
        NetClient.BaseClient.Send(new C2SChatCommon { info = new() { content = "#nothing"u8.ToArray() } });
        game.Click("Field");
        game.Type("Hello, <b>anybody</b>?");
        game.Press(KeyCode.Return);
        eve.StepUntil(() => game.Find("ChatLine2") is not null, "gets an answer");
        Assert.Equal("Hello, <b>anybody</b>?", heard[0]);

        game.Click("ChatLine2/TranslateButton");
        eve.StepUntil(() => game.Read("ChatLine2/Translation") == "From Korean: A fine day. Have you had your tea?", "translates it");
        game.Shot("chat");

        const string signs = "a+b & c=d? #é 100%";
        object? echo = null;
        TranslateManager.Instance.GetTranslation(signs, LanguageType.THAI, result => echo = result[0]);
        game.StepUntil(() => echo is not null, "hears from the service");
        Assert.Equal(signs, echo);
        Assert.Throws<ArgumentOutOfRangeException>(() => TranslateManager.Instance.GetTranslation(signs, LanguageType.ENGLISH, null));

        game.ExpectErrors("翻译错误");
        KilnSettings.Current.Chat.TranslateAddress += "gone/";
        game.Click("ChatLine1/TranslateButton");
        game.StepUntil(() => game.Sees("No translation has come") && game.Errors.Count > 0, "gives up");
        Assert.DoesNotContain(game.Errors, error => error.Contains(KilnSettings.Current.Chat.TranslateKey));
    }

    [Fact]
    public void What_is_said_into_the_microphone_is_fetched_and_played()
    {
        using var game = OpenChat();
        using var eve = new Companion(game);
        byte[]? passedOn = null;
        eve.Client.On<S2CChatCommon>(line => passedOn = line.info!.client_data);
        Application.Device.OpenMicrophone = () => new Hum();
        game.StepUntil(() => ((WebVoiceEngine)Voice.VoiceEngine!).HasKey, "has the service's key");
        var button = game.ScreenPointOf(game.Find("TalkButton")!);
        game.Drag(button, button, 0.5f);
        game.StepUntil(() => game.Sees("Too short"), "refuses a short one");
        game.Drag(button, button + new Vector2(0, 200), 2);
        Assert.False(Voice.IsUnloading);

        // Held past the longest recording, which is sent once.
        game.Drag(button, button, 3, letsGo: false);
        game.Shot("chat-recording");
        game.Step(19);
        Assert.Null(game.Find("Recording"));
        game.LetGo();
        eve.StepUntil(() => passedOn is not null && game.Find("ChatLine1") is not null, "sends the message");
        var file = Encoding.UTF8.GetString(passedOn!).Split(',')[0];
        Assert.InRange(Voice.GetRecFileSecond(file), 19u, 20u);

        // Without the sender's own copy, as on any other client.
        var path = Voice.GenFilePathByFileId(file);
        var recorded = File.ReadAllBytes(path);
        File.Delete(path);
        game.Click("ChatLine1/PlayButton");
        game.StepUntil(() => Speaker is { IsPlaying: true }, "plays it");
        game.Shot("chat-playing");
        Assert.Equal(recorded, File.ReadAllBytes(path));
        Assert.True(Loudness() < 0.5f);
        game.StepUntil(() => !Voice.IsPlaying(), "comes to its end");
        Assert.Equal(GlobalSettings.Instance.SFXVolume, Loudness());
        Assert.Null(game.Find("ChatLine2"));
    }

    [Fact]
    public void Without_a_microphone_and_after_bad_files_the_game_is_heard_again()
    {
        using var game = OpenChat();
        game.ExpectErrors("StartRecord = ", "OnDownloadRecordFileComplete", "OnPlayRecordFilComplete");
        game.Click("TalkButton");
        game.StepUntil(() => game.Sees("No microphone"), "tells of the microphone");

        var ended = new List<string>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_GVOICE_RECORD_PLAY_DONE, args => ended.Add(((CEventGVoiceArgs)args!).FileID));
        File.WriteAllBytes(Voice.GenFilePathByFileId("damaged"), "RIFF....WAVEfmt "u8);
        File.WriteAllBytes(Voice.GenFilePathByFileId("whole"), WavFile.Write(new short[4000], IAudioInput.SampleRate));
        game.Hear(new S2CChatCommon { info = new() { name = "Ida"u8.ToArray(), content = [], client_data = "../../outside,3"u8.ToArray() } });
        game.Click("ChatLine1/PlayButton");
        Voice.PlayReocrdFile("damaged");
        Voice.PlayReocrdFile("whole");
        game.StepUntil(() => !Voice.IsPlaying(), "goes through the queue");
        Assert.Equal(["../../outside", "damaged", "whole"], ended);
        Assert.Equal(GlobalSettings.Instance.SFXVolume, Loudness());
        Assert.All(Voice.FilePathToFileId.Keys, path => Assert.Matches("/voice/[0-9a-f]{32}.dat$", path));
    }

    [Fact]
    public void A_press_is_a_click_or_is_held()
    {
        using var game = WorldGame.Enter();
        var press = new SceneObject("Button").AddComponent<ChatVoicePressCtrl>();
        var told = new List<ClientEvent>();
        ClientEvent[] events = [ClientEvent.CE_CHAT_VOICE_CLICK_MESSAGE, ClientEvent.CE_CHAT_VOICE_START_MESSAGE, ClientEvent.CE_CHAT_VOICE_END_MESSAGE];
        foreach (var id in events)
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => told.Add(id));
        foreach (var seconds in new[] { 0.5f, 1.5f })
        {
            press.OnPress(true);
            game.Step(seconds);
            press.OnPress(false);
            game.Step(2);
        }

        Assert.Equal(events, told);
    }

    /// <summary>Of the interface's sounds.</summary>
    private static float Loudness() => WorldGame.Shown<AudioListener>().First().GetComponent<AudioSource>()!.Volume;

    private static WorldGame OpenChat()
    {
        var game = WorldGame.Enter();
        game.Shot("display");
        game.Click("ChatButton");
        game.StepUntil(() => game.Find("TalkButton") is not null, "opens the chat");
        game.Step(0.5f);
        return game;
    }

    /// <summary>A tone, as much of it as game time has passed.</summary>
    private sealed class Hum : IAudioInput
    {
        private readonly float _start = Application.Clock.RealTime;
        private int _given;

        public int Read(Span<short> samples)
        {
            var count = Math.Min(samples.Length, (int)((Application.Clock.RealTime - _start) * IAudioInput.SampleRate) - _given);
            for (var i = 0; i < count; i++)
                samples[i] = (short)(8000 * MathF.Sin(_given++ * 0.1f));
            return count;
        }

        public void Dispose()
        {
        }
    }
}
