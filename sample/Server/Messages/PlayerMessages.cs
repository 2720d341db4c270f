using Kiln.Protocol;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Module 11: the role's attributes and options, and the data that the client keeps on the server.</summary>
public sealed class PlayerMessages(Strength strength, Growth growth, Travel travel, IServiceProvider services) : MessageModule
{
    /// <summary>Hours and minutes east of Greenwich, as digits.</summary>
    private const int TimeZone = GameClock.ZoneHours * 100;

    /// <summary>Limit of a list that a client fills: each change saves the whole list, and it is sent in one message.</summary>
    private const int MostBytes = 16_384;

    public override int Number => 11;

    public override void Register(MessageRouter router)
    {
        router.On<C2SPlayerRequestAllInfo>((player, _) => SendEverything(player));
        router.Ignore<C2SPlayerCurrentPatchId>();
        router.On<C2SPlayerPersonality>(KeepOption);
        router.On<C2SPlayerClientData>(KeepClientData);
        router.On<C2SPlayerGuideMark>(MarkGuide);
        router.Ignore<C2SPlayerGuideLog>();
    }

    public override void SendAll(Player player)
    {
        strength.Tell(player, isFirst: true);
        player.Send(Growth.Standing(player));
        player.Send(player.State<S2CPlayerPersonality>());
        player.Send(player.State<S2CPlayerGuideInfo>());
        player.Send(player.State<S2CPlayerSysOpenInfo>());
        player.Send(new S2CPlayerWlv { wlv = 1, limit_lv = growth.HighestLevel, limit_hilv = growth.HighestLevel });
        player.Send(player.State<S2CPlayerLvpointInfo>());
        player.Send(player.State<S2CPlayerClientData>());
    }

    private void SendEverything(Player player)
    {
        player.IsInformed = true;
        player.Send(new S2CPlayerOpenTime { time = GameServers.Opened, time_zone = TimeZone });
        foreach (var module in services.GetServices<MessageModule>().OrderBy(module => module.Number))
            module.SendAll(player);
        player.Send(new S2CPlayerRequestAllInfoEnd());
        travel.TellMap(player);
    }

    private static void KeepOption(Player player, C2SPlayerPersonality request)
    {
        if (request.setting is not { } setting)
            return;

        var options = player.State<S2CPlayerPersonality>();
        Keep(options, options.settings, setting, old => old.type == setting.type);
        player.SaveState<S2CPlayerPersonality>();
        // Some options change on the client only when the list is returned.
        player.Send(options);
    }

    private static void KeepClientData(Player player, C2SPlayerClientData request)
    {
        if (request.setting is not { } data)
            return;

        var kept = player.State<S2CPlayerClientData>();
        Keep(kept, kept.settings, data, old => old.type == data.type);
        player.SaveState<S2CPlayerClientData>();
    }

    private static void MarkGuide(Player player, C2SPlayerGuideMark request)
    {
        var guides = player.State<S2CPlayerGuideInfo>();
        Keep(guides, guides.guide_ids, request.guide_id, old => old == request.guide_id);
        player.SaveState<S2CPlayerGuideInfo>();
    }

    /// <summary>Adds the entry in place of the old one. If the list would be too long, the old one stays.</summary>
    private static void Keep<T>(IRecord state, List<T> list, T entry, Predicate<T> isOld)
    {
        var before = list.ToArray();
        list.RemoveAll(isOld);
        list.Add(entry);
        if (SavedState.Encode(state).Length <= MostBytes)
            return;

        list.Clear();
        list.AddRange(before);
    }
}
