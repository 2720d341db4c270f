/*
 * Builds the rich-text label above an actor and decides who counts as a friend. ActorNameText
 * picks a WholeName method by the actor's runtime type, and a null actor falls through to the
 * player branch, where NameOf turns it into an empty name. Player names get their colour from the
 * PK helper, while NPCs and monsters have fixed colours. The public methods are virtual, so a
 * derived state can change one step and the others pick it up.
 */
namespace zr;

public abstract partial class CommonInstanceState
{
    /// <summary>Text above the actor's head, as rich text.</summary>
    public virtual string ActorNameText(Actor? actor) => actor switch
    {
        LocalPlayer => LocalPlayerWholeName(actor),
        NpcPlayer npc => NpcWholeName(npc),
        Monster => MonsterWholeName(actor),
        _ => PlayerWholeName(actor),
    };

    public virtual string LocalPlayerSocietyName(Actor? actor) => "";

    public virtual string LocalPlayerName(Actor? actor) => Colored("0AE800", NameOf(actor));

    public virtual string LocalPlayerWholeName(Actor? actor) => InPKColor(actor, PKModeManagerEx.Instance.LocalPlayerNameColor, isLocal: true);

    public virtual string PlayerSvrName(Actor actor) => string.Format(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_39"), actor.SvrId);

    public virtual string PlayerName(Actor? actor) => Colored(IsFriend(actor) ? "00ff00" : "ff880a", NameOf(actor));

    /// <summary>Some kinds of instance give all other players the same name.</summary>
    public virtual string PlayerWholeName(Actor? actor) => InstanceManager.Instance.Rules is { m_replace_name: { Length: > 0 } common }
        ? common
        : InPKColor(actor, actor?.NameColor ?? 0, isLocal: false);

    public virtual string NpcWholeName(NpcPlayer npc)
    {
        // The title goes on its own line above the name, so title "Smith" and name "Bo" give two
        // coloured lines. An escorted NPC has this whole text put into a format together with its
        // escort's name.
        var text = Colored("fbbd65", npc.Name);
        if (npc.Define?.ConstTitle is { Length: > 0 } title)
            text = $"{Colored("68e0fa", title)}\n{text}";
        return npc is { IsEscortNPC: true, Define: not null, ParentActor: { } escort }
            ? string.Format(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_40"), NameOf(escort), text)
            : text;
    }

    /// <summary>The second text closes the colour tag.</summary>
    public virtual string MonsterWholeName(Actor actor) =>
        $"<color=#f5f97a>{actor.Name}{string.Format(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_41"), actor.Level)}"
            + TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_42");

    /// <summary>
    /// Nobody is a friend while there is no local player, and the local player is his own friend.
    /// </summary>
    public virtual bool IsFriend(Actor? actor) => Game.Instance.GetLocalPlayer() is LocalPlayer local && actor switch
    {
        _ when actor == local => true,
        Monster monster => IsMonsterFriend(local, monster),
        RemotePlayer player => IsRemotePlayerFriend(local, player),
        _ => false,
    };

    /// <summary>Whether the monster was summoned by the player or by someone of the player's camp.</summary>
    public virtual bool IsMonsterFriend(LocalPlayer local, Monster monster) =>
        monster is { BeSummonedType: Monster.BeSummonType.BE_SUMMON_BY_PLAYER, ParentActor: { } master }
            && (master == local || master.Camp == local.Camp);

    /// <summary>
    /// Unless a derived state overrides this, PlayerName shows remote players in ff880a.
    /// </summary>
    public virtual bool IsRemotePlayerFriend(LocalPlayer local, RemotePlayer player) => false;

    private static string Colored(string color, string text) => $"<color=#{color}>{text}</color>";

    private static string NameOf(Actor? player) => player?.UserName ?? "";

    private static string InPKColor(Actor? player, uint color, bool isLocal)
    {
        var name = NameOf(player);
        // The helper changes the name through the ref argument, so the changed text is what gets
        // returned.
        ActorHelper.GetPKColorName(color, ref name, isLocal);
        return name;
    }
}
