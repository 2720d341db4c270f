using Hearth;
using Kiln;

/// <summary>The speech recorder of phones with Java, where the Java side does the work.</summary>
public class AndroidSpeechManager : ISpeechManager
{
    public const string JAVA_CLASS_NAME = "cn.ot.pq.speech.SpeechEngine";

    public AndroidSpeechManager()
    {
        Log.Info("AndroidSpeechManager init");
        if (!Java.Calls.HasClass(JAVA_CLASS_NAME))
            GameDebug.LogError("AndroidSpeechManager is  no enable!");
    }

    public static AndroidSpeechManager getInstance() => zr.Singleton<AndroidSpeechManager>.Instance;

    /// <summary>The Java side chooses the file itself.</summary>
    public int startRecord(string filePath) => Java.Call<int>(JAVA_CLASS_NAME, nameof(startRecord));

    public string? stopRecord() => Java.Call<string?>(JAVA_CLASS_NAME, nameof(stopRecord));

    public int getRecordingVoiceVolume() => Java.Call<int>(JAVA_CLASS_NAME, nameof(getRecordingVoiceVolume));

    public int getWriteOver() => Java.Call<int>(JAVA_CLASS_NAME, nameof(getWriteOver));
}

/// <summary>For platforms without a speech recorder: it records nothing.</summary>
public abstract class SilentSpeechManager : ISpeechManager
{
    protected SilentSpeechManager() => Log.Info(GetType().Name + " init");

    public int startRecord(string filePath) => 1;

    public string? stopRecord() => null;

    public int getRecordingVoiceVolume() => 1;

    public int getWriteOver() => 1;
}

/// <inheritdoc/>
public class IOSSpeechManager : SilentSpeechManager
{
    public static IOSSpeechManager getInstance() => zr.Singleton<IOSSpeechManager>.Instance;
}

/// <inheritdoc/>
public class WinSpeechManager : SilentSpeechManager
{
    public static WinSpeechManager getInstance() => zr.Singleton<WinSpeechManager>.Instance;
}
