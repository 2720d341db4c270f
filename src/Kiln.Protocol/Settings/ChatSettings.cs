namespace Kiln.Protocol;

/// <summary>The outside services that the chat uses. Their keys are never logged.</summary>
public sealed class ChatSettings
{
    /// <summary>Base address of the translation service, ending with a slash.</summary>
    public string TranslateAddress { get; set; } = "";

    /// <summary>39 letters, digits, "_" and "-".</summary>
    public string TranslateKey { get; set; } = "";

    /// <summary>Voice services by region name ("CHINA"). A region without an address has no voice messages.</summary>
    public Dictionary<string, VoiceService> Voice { get; set; } = [];
}

/// <summary>The voice service of one region.</summary>
public sealed class VoiceService
{
    /// <summary>10 digits.</summary>
    public string AppId { get; set; } = "";

    /// <summary>32 lower-case hex digits.</summary>
    public string AppKey { get; set; } = "";

    /// <summary>Base address, ending with a slash.</summary>
    public string Address { get; set; } = "";
}
