/*
 * Clears the session state held by the game's managers by running one fixed table of named steps
 * from top to bottom. Reset walks that table and uses its flag twice: to pass over the FullOnly
 * steps, and as the argument of the rest, where most lambdas drop it and a few managers take it to
 * decide for themselves what to keep. Steps share no data here, so the place in the table is the
 * only thing that sets the order. A new manager with session data needs its own entry.
 */
using zr.ui.wui;

namespace zr;

public partial class Game
{
    /// <summary>A manager's reset; with FullOnly it is skipped during a reconnect.</summary>
    private readonly record struct ResetStep(string Name, Action<bool> Reset, bool FullOnly = false);

    /// <summary>Everything that belongs to one session, in the order in which it is reset.</summary>
    private static readonly ResetStep[] _resets =
    [
        new("timers", _ => Utils.TimerManager.GetInstance().Reset(), FullOnly: true),
        new("login renewal", PcEdition.ResetRenewal),
        new("decimal timers", _ => Utils.DecimalTimerManager.GetInstance().Reset()),
        new("windows", _ => UIManager.Instance.Reset()),
        new("people", _ => NpcManager.Instance.Reset()),
        new("automatic walk", _ => TargetPathManager.Instance.Reset(), FullOnly: true),
        new("dialogs", _ => DialogManager.Instance.Reset()),
        new("change of line", _ => SceneHelp.Instance.EndLineCooldown(), FullOnly: true),
        new("instance", reconnect => InstanceManager.Instance.Reset(reconnect)),
        new("drops", _ => InstanceDropManager.Instance.Reset()),
        new("local player", reconnect => LocalPlayerManager.Instance.Reset(reconnect)),
        new("red points", _ => RedPointDataMgr.Instance.Reset()),
        new("lock icons", _ => LockIconDataMgr.Instance.Reset()),
        new("commands", _ => RockCommandSystem.Instance.Reset(), FullOnly: true),
        new("cooldowns", _ => CooldownManager.Instance.Reset()),
        new("shadows", _ => ShadowManager.Instance.Reset()),
        new("guide", _ => GuideManager.Instance.Reset()),
        new("systems", _ => SysConfigManager.Instance.Reset()),
        new("system previews", _ => SysPreviewManager.Instance.Reset()),
        new("player culling", _ => CullManager.Instance.Reset()),
        new("mail", _ => MailManager2.Instance.Reset()),
        new("target", _ => LockTargetManager.Instance.Reset()),
        new("interaction objects", _ => InterObjectManager.Instance.Reset()),
        new("team", reconnect => TeamManager.Instance.Reset(reconnect)),
        new("skill slots", _ => SkillHoleManager.Instance.Reset()),
        new("skills", _ => SkillManager.Instance.Reset()),
        new("timelines", _ => TimelineManager.Instance.Reset()),
        new("tasks", _ => TaskManager.Instance.Reset()),
        new("auto-fight settings", _ => HookSettingManager.Instance.Reset()),
        new("shields", _ => ShieldManager.Instance.Reset()),
        new("guild league", _ => GuildLeagueManager.Instance.Reset(), FullOnly: true),
        new("marriage", _ => MarryManager.Instance.Reset()),
        new("server names", _ => SpanServerManager.Instance.Reset()),
        new("camera", _ => CameraCtrlMgr.Instance.Reset(), FullOnly: true),
        new("floating tips", _ => UINotice.Instance.Reset(), FullOnly: true),
        new("reconnect", _ => NetReconnect.Instance.Reset(), FullOnly: true),
        new("guide table", _ => DBManager.Instance.GetDB<DBGuide>()?.Reset()),
        new("guide steps", _ => DBManager.Instance.GetDB<DBGuideStep>()?.Reset()),
        new("scripts", reconnect => LuaScriptMgr.Instance.Reset(reconnect)),
        new("client data", _ => CustomDataMgr.Instance.Reset()),
        new("charge", _ => ChargeManager.Instance.Reset()),
        new("audio", _ => AudioManager.Instance.Reset()),
        new("preloaded resources", _ => ResourcePreprocessor.Instance.Reset()),
    ];

    /// <summary>Clears what belongs to a session; a reconnect keeps what it still needs.</summary>
    public void Reset(bool ignore_reconnect)
    {
        // Falls before the first step, on a reconnect too, so code triggered by a step already
        // sees the player's data as missing.
        AllSystemInited = false;
        foreach (var step in _resets)
        {
            // Reset(true) passes over "timers" and starts with "login renewal"; Reset(false) runs
            // the whole table. The "reconnect" step has to be FullOnly, because resetting
            // NetReconnect would end the reconnect that is under way.
            if (step.FullOnly && ignore_reconnect)
                continue;

            // The try stands inside the loop, so an exception costs only the step that threw it.
            // Around the loop, it would leave the later managers with data of the old session.
            try
            {
                // For a FullOnly step the argument can only be false here, since true was skipped
                // above.
                step.Reset(ignore_reconnect);
            }
            catch (Exception failure)
            {
                // The exception ends here: the caller gets a normal return even if a manager is
                // only half reset, and the step's name in the log tells which.
                GameDebug.LogException($"reset of {step.Name}", failure);
            }
        }
    }
}
