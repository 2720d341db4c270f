/*
 * Records, sends, fetches and plays voice messages through VoiceManager and its web engine,
 * against the sample server. Most tests enter through EnterChat, which opens the chat and waits
 * for the service's key. Hum feeds the recorder a tone in step with the game's clock, so holding
 * the button for some seconds gives a recording of that length. Several tests also check Loudness,
 * because the game's other sounds are lowered for speech and have to come back however it ends.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Protocol;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Social;

/// <summary>Spoken lines, with the sample server's stand-in for a voice service.</summary>
public sealed class VoiceTests
{
    private static VoiceManager Voice => VoiceManager.Instance;

    private static WebVoiceEngine Engine => (WebVoiceEngine)Voice.VoiceEngine!;

    /// <summary>
    /// Null as long as no shown object has this name, so tests that use it wait for playback first.
    /// </summary>
    private static AudioSource? Speaker => WorldGame.Shown<AudioSource>().FirstOrDefault(source => source.SceneObject.Name == "VoiceMessage");

    [Fact]
    public void A_spoken_message_is_played_by_a_client_that_has_to_fetch_it()
    {
        using var game = EnterChat();
        using var eve = new Companion(game);
        byte[]? passedOn = null;
        eve.Client.On<S2CChatCommon>(line => passedOn = line.info!.client_data);
        // Without this the game has no microphone, which is the case that the next test relies on.
        Application.Device.OpenMicrophone = () => new Hum();
        var button = game.ScreenPointOf(game.Find("TalkButton")!);
        game.Drag(button, button, 0.5f);
        game.StepUntil(() => game.Sees("Too short"), "refuses a short one");
        // Letting go 200 above the button gives the recording up, so nothing is being uploaded
        // afterwards.
        game.Drag(button, button + new Vector2(0, 200), 2);
        Assert.False(Voice.IsUnloading);

        // Held past the longest recording, which is sent once.
        game.Drag(button, button, 3, letsGo: false);
        game.Shot("chat-recording");
        // Makes 22 seconds in all. The recording ends by itself at its limit, so its length is
        // between 19 and 20 seconds, and letting go later must not send a second message.
        game.Step(19);
        Assert.Null(game.Find("Recording"));
        game.LetGo();
        eve.StepUntil(() => passedOn is not null && game.Find("ChatLine1") is not null, "sends the message");
        // The message's data is text with the file's id before the first comma.
        var file = Encoding.UTF8.GetString(passedOn!).Split(',')[0];
        Assert.InRange(Voice.GetRecFileSecond(file), 19u, 20u);
        Assert.Null(game.Find("ChatLine2"));
        game.StepUntil(() => game.Sees("There is a voice message"), "shows it over the speaker");

        // There can be only one client in this process, so it starts anew without the recording, and Eve sends it the message.
        var path = Voice.GenFilePathByFileId(file);
        // Read before the restart, which removes the client's own copy. The fetched file is
        // compared with these bytes later.
        var recorded = File.ReadAllBytes(path);
        game.RestartClient();
        OpenChat(game);
        Assert.False(File.Exists(path));
        eve.Client.Main.Send(new C2SChatCommon { info = new() { content = [], client_data = passedOn } });
        game.Click("ChatLine1/PlayButton");
        game.StepUntil(() => Speaker is { IsPlaying: true }, "plays it");
        game.Shot("chat-playing");
        Assert.Equal(recorded, File.ReadAllBytes(path));
        // The interface's sounds are turned down while somebody speaks.
        Assert.True(Loudness() < 0.5f);

        game.Find("TalkButton")!.SendMessage("OnApplicationPause", true);
        game.Step(1);
        // A pause silences the source but does not end the message: the manager still counts as
        // playing, and the source goes on once the pause is over.
        Assert.Equal((true, false), (Voice.IsPlaying(), Speaker!.IsPlaying));
        game.Find("TalkButton")!.SendMessage("OnApplicationPause", false);
        Assert.True(Speaker.IsPlaying);
        game.StepUntil(() => !Voice.IsPlaying(), "comes to its end");
        Assert.Equal(GlobalSettings.Instance.SFXVolume, Loudness());

        // Before the file arrives again, the player chooses another one.
        File.Delete(path);
        // Ten seconds of silence, long enough to be still playing when the other file arrives.
        File.WriteAllBytes(Voice.GenFilePathByFileId("other"), WavFile.Write(new short[10 * IAudioInput.SampleRate], IAudioInput.SampleRate));
        Voice.PlayReocrdFile(file);
        Voice.StopAllPlayingRecordFiles();
        Voice.PlayReocrdFile("other");
        var chosen = Speaker!.Clip;
        game.StepUntil(() => File.Exists(path), "fetches it again");
        // One more step lets the client act on the file that came late. It must not take the place
        // of the chosen clip.
        game.Step();
        Assert.True(Speaker.IsPlaying && Speaker.Clip == chosen);
    }

    [Fact]
    public void Without_a_microphone_and_after_bad_files_the_games_sounds_come_back()
    {
        using var game = EnterChat();
        // Names the errors that this test provokes on purpose.
        game.ExpectErrors("StartRecord = ", "OnDownloadRecordFileComplete", "OnPlayRecordFilComplete");
        game.Click("TalkButton");
        game.StepUntil(() => game.Sees("No microphone"), "reports the missing microphone");

        var ended = new List<string>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_GVOICE_RECORD_PLAY_DONE, args => ended.Add(((CEventGVoiceArgs)args!).FileID));
        // A header that breaks off, which cannot be played, followed by a short file that can.
        File.WriteAllBytes(Voice.GenFilePathByFileId("damaged"), "RIFF....WAVEfmt "u8);
        File.WriteAllBytes(Voice.GenFilePathByFileId("whole"), WavFile.Write(new short[4000], IAudioInput.SampleRate));
        game.Receive(new S2CChatCommon { info = new() { name = "Ida"u8.ToArray(), content = [], client_data = "../../outside,3"u8.ToArray() } });
        game.Click("ChatLine1/PlayButton");
        Voice.PlayReocrdFile("damaged");
        Voice.PlayReocrdFile("whole");
        game.StepUntil(() => !Voice.IsPlaying(), "goes through the queue");
        // Each file is announced as done in the order of the queue, whether it could not be
        // fetched, could not be read or was played. One bad file must not hold up those behind it.
        Assert.Equal(["../../outside", "damaged", "whole"], ended);
        Assert.Equal(GlobalSettings.Instance.SFXVolume, Loudness());
        // Paths are made of 32 hexadecimal digits, so an id with "../" in it does not show up in
        // them.
        Assert.All(Voice.FilePathToFileId.Keys, path => Assert.Matches("/voice/[0-9a-f]{32}.dat$", path));

        // Trouble with a recording resets the manager while a file is on its way.
        Voice.PlayReocrdFile("gone");
        AudioManager.Instance.SetSFXVolume(0);
        // Starts the manager anew during the fetch. The volume, set to 0 just before, has to
        // return to the player's setting even so.
        Voice.Init();
        game.StepUntil(() => Loudness() == GlobalSettings.Instance.SFXVolume, "is heard again");
    }

    [Fact]
    public void A_message_is_sent_without_a_late_transcript_but_not_after_a_refused_one()
    {
        using var game = EnterChat();
        game.ExpectErrors("OnSpeechToText error,");
        Application.Device.OpenMicrophone = () => new Hum();
        var (announced, transcripts) = (new List<string>(), 0);
        ClientEventMgr.Instance.SubscribeClientEvent(
            ClientEvent.CE_GVOICE_SPEECH_TO_TEXT_COMPLETE, args => announced.Add(((CEventGVoiceArgs)args!).FileID));
        Engine.Transcribed += (_, _, _) => transcripts++;

        // Only China has transcripts.
        Const.Region = RegionType.KOREA;
        var button = game.ScreenPointOf(game.Find("TalkButton")!);
        game.Drag(button, button, 2);
        game.StepUntil(() => announced.Count == 1, "sends the message");
        Assert.Equal((0, false), (transcripts, Voice.IsUnloading));

        // Listens on a free port but never answers, so a request sent there can end only by its
        // timeout.
        using var mute = new TcpListener(IPAddress.Loopback, 0);
        mute.Start();
        Engine.SetServerInfo($"http://{mute.LocalEndpoint}/", "");
        Engine.SpeechToText(announced[0], 0, timeout: 1);
        game.StepUntil(() => transcripts == 1, "gives up waiting");
        // Giving up still announces the message, with the same id, so it is sent without a
        // transcript.
        Assert.Equal([announced[0], announced[0]], announced);

        Engine.SetServerInfo(game.Server.WebAddress + "voice/", "");
        Voice.SpeechToText("unknown");
        game.StepUntil(() => transcripts == 2, "is refused");
        // A refusal counts as a transcript that came back, but the message is not announced a
        // third time.
        Assert.Equal((2, false), (announced.Count, Voice.IsCanSendByGameLogic));
    }

    [Fact]
    public void A_refused_key_is_requested_less_and_less_often()
    {
        using var game = EnterChat();
        var refusals = new List<float>();
        Engine.KeyApplied += _ => refusals.Add(Application.Clock.RealTime);
        Engine.SetAppInfo("unknown", "wrong", "1");
        Voice.ReqAuthKey();
        game.StepUntil(() => refusals.Count == 4, "asks again");
        // The gaps between four refusals must be at least 1, 2 and 4 seconds, as 1 << i doubles
        // with each attempt.
        Assert.All(Enumerable.Range(0, 3), i => Assert.True(refusals[i + 1] - refusals[i] >= 1 << i));
    }

    [Fact]
    public void With_a_delay_a_short_press_is_a_tap_and_a_closed_window_ends_the_recording()
    {
        using var game = EnterChat();
        var (taps, recordings) = (0, 0);
        Application.Device.OpenMicrophone = () => new Hum();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_GVOICE_START_RECORD, _ => recordings++);
        var talk = game.Find("TalkButton")!.GetComponent<VoiceControlComponent>()!;
        (talk.DelayTime, talk.OnClickFunc) = (300, () => taps++);
        var button = game.ScreenPointOf(talk.SceneObject);
        game.Drag(button, button, 0.2f);
        Assert.Equal((1, 0), (taps, recordings));

        game.Drag(button, button, 2, letsGo: false);
        // Closes the window while the button is still held. Letting go afterwards must add no tap
        // and start no upload, and the sounds must be back at their volume.
        UIManager.Instance.CloseSysWindow("UIChatWindow");
        game.Step(1);
        game.LetGo();
        Assert.Equal((1, 1, false), (taps, recordings, Voice.IsUnloading));
        Assert.Equal(GlobalSettings.Instance.SFXVolume, Loudness());
    }

    [Fact]
    public void A_press_is_a_click_or_a_hold()
    {
        using var game = WorldGame.Enter();
        var press = new SceneObject("Button").AddComponent<ChatVoicePressCtrl>();
        var fired = new List<ClientEvent>();
        ClientEvent[] events = [ClientEvent.CE_CHAT_VOICE_CLICK_MESSAGE,
            ClientEvent.CE_CHAT_VOICE_START_MESSAGE, ClientEvent.CE_CHAT_VOICE_END_MESSAGE];
        foreach (var id in events)
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => fired.Add(id));
        // Half a second gives a click, and one and a half give a start and an end. The two seconds
        // after each release would reveal a start that still fires late from the short press.
        foreach (var seconds in new[] { 0.5f, 1.5f })
        {
            press.OnPress(true);
            game.Step(seconds);
            press.OnPress(false);
            game.Step(2);
        }

        Assert.Equal(events, fired);
    }

    /// <summary>Volume of the interface's sounds.</summary>
    private static float Loudness() => WorldGame.Shown<AudioListener>().First().GetComponent<AudioSource>()!.Volume;

    private static WorldGame EnterChat()
    {
        // The service's time runs by the wall clock, and the machine may be slow.
        var game = WorldGame.Enter(new() { BeforeStart = _ => KilnSettings.Current.Session.VoiceSeconds = 60 });
        OpenChat(game);
        return game;
    }

    private static void OpenChat(WorldGame game)
    {
        ChatTests.OpenChat(game);
        // Opening the chat is not enough, as the key comes from the service some time later.
        game.StepUntil(() => Engine.HasKey, "has the service's key");
    }

    /// <summary>A microphone that hears a tone for as long as game time has passed.</summary>
    private sealed class Hum : IAudioInput
    {
        /// <summary>
        /// Set when the microphone is opened, so each opening begins a new recording at zero.
        /// </summary>
        private readonly float _start = Application.Clock.RealTime;
        private int _given;

        public int Read(Span<short> samples)
        {
            // Gives what the clock has made due, less what was given before. At a rate of 16000,
            // half a second makes 8000 samples due; with 6000 given, at most 2000 follow. If no
            // time has passed, the count is 0.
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
