using System.Collections;
using Hearth;
using Net;
using SafeCoroutine;
using static zr.FightEffectHelp;

namespace zr;

/// <summary>A hit as decided by the server. It shows itself on its target, in several pieces if its skill says so.</summary>
[ScriptVisible]
public class Damage
{
    /// <summary>How the target reacts to the hit.</summary>
    public enum EBeattackState
    {
        BS_None = 0,
        BS_BendBack = 1,
    }

    /// <summary>Kinds of hit.</summary>
    [Flags]
    public enum EDamageEffect : uint
    {
        DE_BLOCK = 1,
        DE_CRITIC = 2,
        DE_DODGE = 4,
        DE_HP_STEAL = 8,
        DE_EN_STEAL = 16,
        DE_RE_HURT = 32,
        DE_HURT_RELIEF = 64,
        DE_EN_SHIELD = 128,
        DE_SUPER = 256,
        DE_KILL = 1024,
        DE_ABSOLUTE_DOGE = 2048,
        DB_FOLLOW_ATTACK = 4096,
        DB_FIVE_ATTR = 8192,
        DE_NOHIT = DE_DODGE | DE_ABSOLUTE_DOGE | DB_FIVE_ATTR,
    }

    /// <summary>Values of <see cref="SkillOriType"/>; for any other value, the unit cast the skill itself.</summary>
    public const uint CastByPet = 1;
    public const uint CastByMercenary = 3;

    private const float UsualPieceDelay = 0.1f;

    /// <summary>Seconds for which pieces wait for later bullets of the same cast.</summary>
    private const float LongestBulletWait = 5;

    public uint SrcID;
    public uint TargetID;

    /// <summary>The skill; 0 for damage by a buff.</summary>
    public uint SkillID;

    public EBeattackState BeattackState;
    public long DamageValue;

    /// <summary>Bits of <see cref="EDamageEffect"/>.</summary>
    public uint DamageEffectType;

    /// <summary>Further values by kind, such as stolen life.</summary>
    public Dictionary<uint, long>? DamageSpecs;

    /// <summary>The node to which the last hit effect was bound.</summary>
    public string HitNodeName = "";

    /// <summary>The row that splits the hit; 0 for none.</summary>
    public uint MulFlyWordsCfgId;

    private DBDmgMulFlyWordsCfg.MulFlyWordsCfg? _split;
    private bool _isStarted;
    private int _piecesShown;

    public Actor? src => Fight.Unit(SrcID);

    public Actor? target => Fight.Unit(TargetID);

    public uint SkillOriType { get; private set; }

    public List<PkgKv>? SkillExParms { get; private set; }

    internal EDamageEffect Kinds => (EDamageEffect)DamageEffectType;

    private List<float>? Ratios => _split?.MultiHitRatios ?? _split?.BulletMultiHitRatios;

    private int PieceCount => Math.Max(1, Ratios?.Count ?? 1);

    private bool HasPiecesLeft => _piecesShown < PieceCount;

    public void SetSkillOriType(uint type) => SkillOriType = type;

    public void SetNwarSkillExParams(List<PkgKv>? parameters) => SkillExParms = parameters;

    /// <summary>Shows the first piece now and schedules the rest; later calls do nothing.</summary>
    public void HitEffect()
    {
        if (_isStarted)
            return;

        _isStarted = true;
        HitNodeName = "";
        _split = MulFlyWordsCfgId == 0 ? null : DBDmgMulFlyWordsCfg.Instance?.GetMulFlyWordsCfg(MulFlyWordsCfgId);
        Guard.Run(static damage => damage.ShowNextPiece(), this);
        if (HasPiecesLeft)
            CoroutineManager.StartCoroutine(HitEffectRoutine());
    }

    /// <summary>Shows the pieces after the first, each after its delay or with a later bullet.</summary>
    public IEnumerator HitEffectRoutine()
    {
        if (_split is { BulletMultiHitDelayTimes.Count: > 0 })
        {
            ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_BULLET_OTHER_HURT, OnOtherBulletHit);
            yield return new SafeWaitForSeconds(LongestBulletWait);
            StopListening();
            yield break;
        }

        while (HasPiecesLeft)
        {
            var delay = _split?.MultiHitDelayTimes is { } delays && _piecesShown < delays.Count ? delays[_piecesShown] : UsualPieceDelay;
            yield return new SafeWaitForSeconds(src is { AttackSpeed: > 0 } attacker ? delay / attacker.AttackSpeed : delay);
            ShowNextPiece();
        }
    }

    public void OnOtherBulletHit(CEventBaseArgs? args)
    {
        if (args?.arg is not uint skillId || skillId != SkillID || !HasPiecesLeft)
            return;
        ShowNextPiece();
        if (!HasPiecesLeft)
            StopListening();
    }

    private void StopListening() => ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_BULLET_OTHER_HURT, OnOtherBulletHit);

    /// <summary>The size of a piece; the last one gets the remainder.</summary>
    private static long PieceOf(long whole, List<float>? ratios, int index)
    {
        if (ratios is not { Count: > 0 })
            return whole;

        var piece = (long)(ratios[index] * whole);
        if (index < ratios.Count - 1)
            return piece;

        var rest = whole;
        for (var i = 0; i < index; i++)
            rest -= (long)(ratios[i] * whole);
        return Math.Max(piece, rest);
    }

    private void ShowNextPiece()
    {
        if (!HasPiecesLeft)
        {
            GameDebug.LogError("HitEffect is excute when splitvalues is empty.");
            return;
        }

        var index = _piecesShown++;
        if (target is not { Trans: not null } victim)
            return;
        if ((Kinds & EDamageEffect.DE_NOHIT) != 0)
            ShowMiss(victim);
        else
            ShowBlow(victim, index);
    }

    private void ShowMiss(Actor victim)
    {
        if (Kinds.HasFlag(EDamageEffect.DE_ABSOLUTE_DOGE))
            victim.ShowDamageEffect(FightEffectType.AbsoluteDoge, SrcID, 0);
        else if (Kinds.HasFlag(EDamageEffect.DE_DODGE))
            victim.ShowDamageEffect(FightEffectType.Dodge, SrcID, 0);
        else if (src is { IsLocalPlayer: true })
            ClientEventMgr.Fire(ClientEvent.CE_FIVE_ATTR_NOENOUGH);
    }

    private void ShowBlow(Actor victim, int index)
    {
        var attacker = src;
        var value = PieceOf(DamageValue, Ratios, index);
        attacker?.OnBattleTrigger();
        victim.DoDamage(SrcID, value, 0, Kinds.HasFlag(EDamageEffect.DE_CRITIC), this);
        if (Kinds is EDamageEffect.DE_BLOCK or EDamageEffect.DE_SUPER)
            BeattackedCtrl.ShowDamageEffect(this, (uint)EDamageEffect.DE_BLOCK, value);
        if (DamageSpecs != null)
            ShowExtras(DamageSpecs, index);
        if (!ShieldManager.Instance.IsHideBeattackEffect(attacker, victim))
            ShowImpact(victim);
        if (Kinds != EDamageEffect.DE_SUPER)
            victim.Beattacked(this);
    }

    /// <summary>Shows the further values, split like the damage. Some kinds are shown whole, with the last piece.</summary>
    private void ShowExtras(Dictionary<uint, long> extras, int index)
    {
        var ratios = _split?.MultiHitRatios;
        // The ratios for several bullets do not apply here: the first bullet shows everything.
        if (ratios == null && index > 0)
            return;

        foreach (var (kind, whole) in extras)
        {
            if (ratios == null || DBDamageEffect.Instance?.IsCombineValue(kind) != true)
                BeattackedCtrl.ShowDamageEffect(this, kind, PieceOf(whole, ratios, index));
            else if (!HasPiecesLeft)
                BeattackedCtrl.ShowDamageEffect(this, kind, whole);
        }
    }

    private void ShowImpact(Actor victim)
    {
        var blow = SkillID == 0 ? null : Fight.SkillRow(SkillID)?.BattleFxInfo;
        var effect = blow != null ? blow.BeattackEffectData : UsualImpact();
        HitNodeName = effect?.BindNode ?? AvatarCtrl.ROOT_NODE;
        victim.ShowDamageEffectModel(effect);
    }

    private static AnimationEffect.ResInitData UsualImpact() => new()
    {
        Effect = "L_Effects/Templates/Skill/EF_GongGong_ShouJi.template",
        Audio = GameConstHelper.GetString("GAME_COMMON_BEATTACK_SOUND"),
        BindNode = AvatarCtrl.ROOT_NODE,
        EndTime = 3,
    };
}
