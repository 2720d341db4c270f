using Hearth;
using Net;

namespace zr;

/// <summary>Handles the server's messages about the local player's cooldowns.</summary>
[ScriptVisible]
public class CooldownManager : Singleton<CooldownManager>
{
    /// <summary>Lengths in milliseconds, by the cooldown's id.</summary>
    private readonly Dictionary<uint, uint> _lengths = [];

    public void RegisterAllMessage()
    {
        Game.Instance.On<S2CNwarSkillClearCd>(OnCleared);
        Game.Instance.On<S2CSkillsCd>(OnLengths);
        Game.Instance.On<S2CMercenarySkillsCd>(OnMercenarySkill);
        Game.Instance.On<S2CNwarSkillReduceCd>(OnReduced);
    }

    public void Reset() => _lengths.Clear();

    /// <summary>Milliseconds that the server has set for a cooldown; 0 if none.</summary>
    public uint GetCDFromServer(uint cd_id) => _lengths.GetValueOrDefault(cd_id);

    /// <summary>The server's milliseconds for this id, or those of the skill's row.</summary>
    public uint GetCD(uint id) => _lengths.TryGetValue(id, out var length) ? length : SkillCooldownHelper.GetClientCfgCDInfo(id)?.CDTime ?? 0;

    private void OnLengths(S2CSkillsCd message)
    {
        _lengths.Clear();
        foreach (var skill in message.sks)
        {
            if (SkillCooldownHelper.GetClientCfgCDInfo(skill.id) is { } cooldown)
                _lengths[cooldown.CD_Id] = skill.cd;
        }
    }

    private void OnCleared(S2CNwarSkillClearCd message)
    {
        if (!ActorHelper.IsLocalPlayer(message.uuid))
        {
            GameDebug.LogError("Not need rev others clear cd");
            return;
        }
        foreach (var id in message.skill_ids)
            Fight.LocalPlayer?.RemoveSkillCD(id);
    }

    private void OnReduced(S2CNwarSkillReduceCd message)
    {
        if (ActorHelper.IsLocalPlayer(message.uuid))
            Fight.LocalPlayer?.ReduceSkillCD(message.skill_id, message.time);
        else
            GameDebug.LogError("Not need rev others reduce cd");
    }

    private void OnMercenarySkill(S2CMercenarySkillsCd message) => Fight.LocalPlayer?.StartSkillCD(message.skill_id);
}
