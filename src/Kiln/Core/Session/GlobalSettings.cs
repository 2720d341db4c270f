using Hearth;

namespace zr;

/// <summary>The player's options: those of this device, and those that the server stores for the role.</summary>
[ScriptVisible]
public partial class GlobalSettings : Singleton<GlobalSettings>
{
    private const string FileName = "player_config";

    private readonly UserPlayerPrefs _file = UserPlayerPrefs.Instance;
    private float _sfxVolume = 1;
    private bool _sfxMute;
    private int _maxPlayerCount;
    private bool _actorOutline;
    private int _aaOption = -1;
    private bool _dynamicBone;
    private bool _holdsSprings;

    public bool NormalMonsterVisible = true;
    public bool SummonMonsterVisible = true;
    public float MusicVolume = 1;
    public bool MarryNotified;
    public bool MusicMute;
    public bool CameraShake = true;
    public int GraphicLevel = 4;
    public string LastAccount = "";
    public string LastServer = "";
    public int LastActorIndex;

    public GlobalSettings() => Init();

    public float SFXVolume
    {
        get => _sfxVolume;
        set => WUITools.soundVolume = _sfxVolume = value;
    }

    public bool SFXMute
    {
        get => _sfxMute;
        set => WUITools.Mute = _sfxMute = value;
    }

    public int MaxPlayerCount
    {
        get => Math.Max(GlobalConst.MinPlayerCount, _maxPlayerCount);
        set => _maxPlayerCount = Math.Max(GlobalConst.MinPlayerCount, value);
    }

    /// <summary>Draws an outline around every figure whose shader supports this.</summary>
    public bool ActorOutline
    {
        get => _actorOutline;
        set
        {
            if (_actorOutline == value)
                return;
            _actorOutline = value;
            Application.Rendering.SetGlobalKeyword("OUTLINE_ON", value);
        }
    }

    /// <summary>Samples per pixel that smooth edges; 0 follows the graphics level. -1 while none has been chosen.</summary>
    public int AAOption
    {
        get => _aaOption;
        set
        {
            if (_aaOption == value)
                return;
            _aaOption = value;
            Application.Rendering.Quality.Multisampling = value;
        }
    }

    /// <summary>The player's choice whether hair and ribbons swing.</summary>
    public bool DynamicBone
    {
        get => _dynamicBone;
        set => SwitchSprings(ref _dynamicBone, value);
    }

    /// <summary>Keeps hair and ribbons stiff for a while, whatever the player has chosen.</summary>
    internal bool HoldsSprings
    {
        get => _holdsSprings;
        set => SwitchSprings(ref _holdsSprings, value);
    }

    internal bool SpringsSwing => _dynamicBone && !_holdsSprings;

    /// <summary>Reads the options; a damaged file is replaced.</summary>
    public void Init()
    {
        var readable = _file.Init(FileName);
        MusicVolume = _file.GetFloat("MusicVolume", 1);
        SFXVolume = _file.GetFloat("SFXVolume", 1);
        LastAccount = _file.GetString("LastAccount", "") ?? "";
        LastServer = _file.GetString("LastServer", "") ?? "";
        LastActorIndex = _file.GetInt("LastActorIndex", 0);
        GraphicLevel = _file.GetInt("GraphicLevel", 2);
        MaxPlayerCount = _file.GetInt("MaxPlayerCount", 1);
        MusicMute = Flag("MusicMute", false);
        CameraShake = Flag("CameraShake", true);
        SFXMute = Flag("SFXMute", false);
        NormalMonsterVisible = Flag("NormalMonsterVisible", true);
        SummonMonsterVisible = Flag("SummonMonsterVisible", true);
        MarryNotified = Flag("MarryNotified", false);
        ActorOutline = Flag("ActorOutline", false);
        AAOption = _file.GetInt("AAOption", -1);
        DynamicBone = Flag("DynamicBone", false);
        if (readable)
            return;
        Save();
        // Saved values count as the player's choice, but these still have to adapt to the device.
        _file.Clear();
    }

    public void Save()
    {
        _file.SetFloat("MusicVolume", MusicVolume);
        _file.SetFloat("SFXVolume", SFXVolume);
        _file.SetString("LastAccount", LastAccount);
        _file.SetString("LastServer", LastServer);
        _file.SetInt("LastActorIndex", LastActorIndex);
        _file.SetInt("GraphicLevel", GraphicLevel);
        _file.SetInt("MaxPlayerCount", MaxPlayerCount);
        SetFlag("CameraShake", CameraShake);
        SetFlag("MusicMute", MusicMute);
        SetFlag("SFXMute", SFXMute);
        SetFlag("NormalMonsterVisible", NormalMonsterVisible);
        SetFlag("SummonMonsterVisible", SummonMonsterVisible);
        SetFlag("MarryNotified", MarryNotified);
        SetFlag("ActorOutline", ActorOutline);
        _file.SetInt("AAOption", AAOption);
        SetFlag("DynamicBone", DynamicBone);
        _file.Save();
    }

    /// <summary>Keeps the interface clear of a notch, or inside a safe area narrower than the screen.</summary>
    public void FringeScreenFit()
    {
        var screen = Application.Screen;
        var safe = screen.SafeArea;
        UIFitTool.IsFringeScreen =
            PQOSManager.getOSBridge().hasNotch()
            || (float)screen.Width / screen.Height > safe.Width / safe.Height;
    }

    private void SwitchSprings(ref bool setting, bool value)
    {
        if (setting == value)
            return;
        setting = value;
        if (ActorManager.Instance.IsAlive())
            ActorManager.Instance.DynamicBonesOn(SpringsSwing);
    }

    private bool Flag(string key, bool byDefault) => _file.GetInt(key, byDefault ? 1 : 0) == 1;

    private void SetFlag(string key, bool value) => _file.SetInt(key, value ? 1 : 0);
}
