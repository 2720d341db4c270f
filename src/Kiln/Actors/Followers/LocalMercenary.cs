using Hearth;
using zr;
using zr.ui.wui;

/// <summary>The local player's mercenary, who chooses his own skills and speaks now and then.</summary>
[ScriptVisible]
public class LocalMercenary : Mercenary
{
    private readonly List<uint> _voices = [];
    private readonly List<uint> _usableSkillIds = [];
    private List<float>? _voicePause;
    private Utils.Timer? _voiceTimer;

    private static bool IsTimeToSpeak =>
        !UIManager.Instance.IsOpeningSysWinExceptMainmapWin() && !TimelineManager.Instance.IsPlaying()
        && !AudioManager.Instance.IsPlayingAudio && Fight.LocalPlayer?.IsAttacking() == false && !GuideManager.Instance.IsPlayingGuideStep;

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        Is_Show_Name = false;
        EmptyNamePlate();
    }

    public override void Destroy()
    {
        base.Destroy();
        _voiceTimer?.Destroy();
    }

    public override void UpdateBattleAttribute()
    {
        base.UpdateBattleAttribute();
        AskFightIndex();
    }

    /// <summary>Updates the skills that he may choose; the fury skill is among them only if the player has allowed it.</summary>
    public override void UpdateSkillCastInfo()
    {
        List<uint> skills = [.. CommonSkillIds];
        if (LuaScriptMgr.Instance.Ask<bool>("CheckMercenaryFurySkillIsAutoByFightIdx", FightIdx))
            skills.Add(SkillManager.Instance.GetFitSkillId(LuaScriptMgr.Instance.Ask<uint>("GetMercenaryFurySkillSlotByFightIdx", FightIdx)));
        SetSkillCastInfo(skills);
    }

    /// <summary>The skills that he can cast now. The next call reuses the list.</summary>
    public List<uint> GetMercenaryAvaliableSkillIdList()
    {
        _usableSkillIds.Clear();
        foreach (var id in GetAvaliableSkillIdList())
        {
            if (!IsExtendFurySkill(id) || HasFuryFor(id))
                _usableSkillIds.Add(id);
        }
        return _usableSkillIds;
    }

    /// <param name="lastLength">Length of the last voice line in seconds.</param>
    public void PlayVoiceDelay(float lastLength)
    {
        _voiceTimer?.Destroy();
        _voicePause ??= GameConstHelper.GetFloatList("MERCENARY_VOICE_PLAY_INTERVAL");
        if (IsDestroy || _voicePause is not [var shortest, var longest, ..])
            return;

        var seconds = Application.Random.Range(shortest, longest) + lastLength;
        _voiceTimer = Utils.Timer.Once(seconds * 1000, () => PlayRandomVoice());
    }

    /// <returns>The index of the voice; -1 if he has none.</returns>
    public int PlayRandomVoice()
    {
        _voiceTimer?.Destroy();
        if (_voices.Count == 0)
            return -1;

        var index = Application.Random.Range(0, _voices.Count);
        PlayVoice(_voices[index]);
        return index;
    }

    /// <summary>Says a line now, or a random one later if this is no time to speak.</summary>
    public void PlayVoice(uint voiceId)
    {
        if (IsTimeToSpeak)
            ActorVoice.Say(voiceId, GetModelParent(), PlayVoiceDelay);
        else if (voiceId != 0)
            PlayVoiceDelay(0);
    }

    protected override void SetUp()
    {
        base.SetUp();
        AskFightIndex();
        UpdateSkillCastInfo();
        NamePlate?.Active(GetModelParent());
        NameSceneObject(nameof(LocalMercenary));

        foreach (var row in DBManager.Instance.GetDB<DBMercenaryShape>()?.GetMercenaryShapeInfos(MercenaryId) ?? [])
            _voices.AddRange(MercenaryShapeId.Values.Where(shape => shape >= row.SkinStep).SelectMany(_ => row.Voices));
        mEvents.Add(_ => PlayVoiceDelay(0), ClientEvent.CLOSE_SYS_WIN);
        PlayVoiceDelay(0);
        ClientEventMgr.Fire(ClientEvent.CE_FOLLOW_ACTOR_MERCENARY_CREATED);
    }

    private static bool HasFuryFor(uint skillId) =>
        LocalPlayerManager.Instance.GetFuryBySkillHole(SkillManager.Instance.GetNormalFitBySkillId(skillId)) >= Fight.SkillRow(skillId)?.CostFury;

    private void AskFightIndex() => FightIdx = LuaScriptMgr.Instance.Ask<uint>("GetMercenaryFightIdxByMercenaryId", MercenaryId);
}
