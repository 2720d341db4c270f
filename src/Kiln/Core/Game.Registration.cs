/*
 * Connects the game and its managers to the server's messages at the start. RegisterAllMessage
 * first subscribes HandleServerData to the game's own ids, then runs the table of managers from
 * top to bottom. Since handlers of one message run in the order they were added, a manager's place
 * in the table decides when it sees a message that others share. The lambdas read Instance only
 * when they run, not when the table is built.
 */
using zr.Dungeon;
using zr.protocol;

namespace zr;

public partial class Game
{
    /// <summary>Subscribes every manager that listens from the start, in the order in which they get messages.</summary>
    private static readonly Action[] _registrations =
    [
        () => CustomDataMgr.Instance.RegisterMessages(),
        () => DebugServer.Instance.RegisterAllMessage(),
        () => MainmapManager.Instance.RegisterAllMessage(),
        () => GlobalSettings.Instance.RegisterAllMessages(),
        MoveCtrl.RegisterAllMessage,
        AttackCtrl.RegisterAllMessage,
        BeattackedCtrl.RegisterAllMessage,
        BuffCtrl.RegisterAllMessage,
        () => CooldownManager.Instance.RegisterAllMessage(),
        () => LocalPlayerManager.Instance.RegisterAllMessage(),
        () => GuideManager.Instance.RegisterAllMessages(),
        () => SysConfigManager.Instance.RegisterAllMessages(),
        () => SysPreviewManager.Instance.RegisterAllMessages(),
        () => CullManager.Instance.RigisterAllMessage(),
        () => InstanceManager.Instance.RegisterAllMessages(),
        () => TaskNet.Instance.RegisterMessages(),
        () => TaskManager.Instance.RegisterAllMessage(),
        () => MailNet.Instance.RegisterAllMessage(),
        () => InstanceDropManager.Instance.RegisterAllMessages(),
        () => TeamManager.Instance.RegisterAllMessage(),
        () => SkillManager.Instance.RegisterAllMessage(),
        () => CollectionObjectManager.Instance.RegisterMessages(),
        () => HookSettingManager.Instance.RegisterMessages(),
        () => GuildLeagueManager.Instance.RegisterAllMessages(),
        () => SpanServerManager.Instance.RegisterAllMessage(),
        () => MarryManager.Instance.RegisterAllMessage(),
        () => MiniGameManager.Instance.RegisterAllMessages(),
    ];

    public void RegisterAllMessage()
    {
        // Each id here leads to HandleServerData. One that has no case there does nothing, but
        // being subscribed keeps Dispatch from logging it as unhandled.
        ReadOnlySpan<ushort> own =
        [
            NetMsg.MSG_ENTER_GAME, NetMsg.MSG_EASY_LOGIN, NetMsg.MSG_ACC_QUEUE, NetMsg.MSG_ACC_QUEUE_OK,
            NetMsg.MSG_ACC_PING, NetMsg.MSG_ACC_HOTUP, NetMsg.MSG_ACC_SYS_SETTING, NetMsg.MSG_ACC_UDP_TOKEN,
            NetMsg.MSG_PLAYER_REQUEST_ALL_INFO_END, NetMsg.MSG_ACC_ROLE_CHANGE_FAIL, NetMsg.MSG_PLAYER_OPEN_TIME,
            NetMsg.MSG_PLAYER_DAILY_RESET, NetMsg.MSG_CREATE_ROLE,
        ];
        // Calling the method again adds no second handler for these ids: delegates with the same
        // target and method are equal, and Subscribe skips one it already has.
        foreach (var id in own)
            SubscribeNetNotify(id, HandleServerData);
        foreach (var register in _registrations)
        {
            // One manager's failure does not keep the later ones from registering. Whatever it
            // subscribed before it threw stays subscribed.
            try
            {
                register();
            }
            catch (Exception failure)
            {
                // The label is the same for all managers, so look in the exception to find which
                // one failed.
                GameDebug.LogException("registration", failure);
            }
        }
    }
}
