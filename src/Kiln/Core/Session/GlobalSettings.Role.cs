/*
 * Caches the role's server-stored options: changes are applied locally and sent at once, while a
 * server message replaces the whole list and fires the change event.
 */
using Net;

namespace zr;

public partial class GlobalSettings
{
    /// <summary>The options that the server stores for the role; null until it has sent them or one is changed.</summary>
    public List<PkgPlayerPersonality>? PlayerSettings { get; private set; }

    public void RegisterAllMessages() => Game.Instance.On<S2CPlayerPersonality>(OnSettings);

    /// <summary>
    /// 0 can mean no list yet, an absent type or a stored 0.
    /// </summary>
    public uint PlayerSettingValue(uint type) => PlayerSettings?.Find(setting => setting.type == type)?.value ?? 0;

    public void ChangePlayerSetting(uint type, uint value)
    {
        PlayerSettings ??= [];
        PkgPlayerPersonality? changed = null;
        foreach (var setting in PlayerSettings)
        {
            // The loop runs on after a match, so duplicates of a type are all updated and the last
            // is sent.
            if (setting.type != type)
                continue;
            setting.value = value;
            changed = setting;
        }

        if (changed == null)
        {
            changed = new PkgPlayerPersonality { type = type, value = value };
            PlayerSettings.Add(changed);
        }

        NetClient.BaseClient.Send(new C2SPlayerPersonality { setting = changed });
    }

    private void OnSettings(S2CPlayerPersonality message)
    {
        PlayerSettings = message.settings;
        ClientEventMgr.Fire(ClientEvent.CE_SETTING_CHANGED);
    }
}
