/// <summary>A speech recorder of the platform.</summary>
public interface ISpeechManager
{
    int startRecord(string filePath);
    string? stopRecord();
    int getRecordingVoiceVolume();
    int getWriteOver();
}
