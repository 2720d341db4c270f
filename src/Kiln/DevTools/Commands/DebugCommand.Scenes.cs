/*
 * Supplies the rules for maps and instances, cameras and timelines, graphics and sound, which
 * mainly pass their parameters on to a manager. Jump serves two words, and SetGraphicLevel gives
 * the word to the scripts when it cannot read a level. ReceiveTestDrops needs no server: it
 * encodes a message itself and feeds it to the client's handling of server data. The two "xihun"
 * words work together through the field xihun_sound_id.
 */
using System.Text;
using Kiln;
using Kiln.Protocol;
using Net;
using zr.protocol;

namespace zr;

// Commands for maps and instances, cameras, cut-scenes and sound.
public static partial class DebugCommand
{
    private const uint TestDrops = 100, TestDropGoods = 1085;

    /// <summary>
    /// "event" without a parameter fires event 0.
    /// </summary>
    private static CommandRule[] SceneRules() =>
    [
        new("start_inst", Jump) { IsPrefix = true, Needs = 1, Ending = CommandEnding.GoesOn },
        new("jump", Jump) { IsPrefix = true, Needs = 1, Ending = CommandEnding.GoesOn },
        new("exit", _ => ClientEventMgr.Fire(ClientEvent.CE_EXITINSTANCE)) { IsPrefix = true },
        new("pause_instance", _ => InstanceHelper.PauseInstance()) { Ending = CommandEnding.GoesOn },
        new("resume_instance", _ => InstanceHelper.ResumeInstance()) { Ending = CommandEnding.GoesOn },
        new("enter_guild_manor", _ => InstanceHelper.EnterGuildManor(true)),
        new("testdrop", _ => ReceiveTestDrops()) { Ending = CommandEnding.GoesOn },
        new("clear_drop", _ => InstanceDropManager.Instance.DestroyAllDrops()) { Ending = CommandEnding.GoesOn },
        new("event", call => ClientEventMgr.Instance.FireEvent(call.Count > 0 ? call.Number<int>() : 0)) { Ending = CommandEnding.GoesOn },
    ];

    /// <summary>
    /// Without a CameraControl the "cam_" words do not even read their number, because "?." skips
    /// the right side of the assignment. "timeline_change_skin" switches on for 1 and off for other
    /// numbers, such as 0 or 2.
    /// </summary>
    private static CommandRule[] CameraRules() =>
    [
        new("cam_zoom", call => Game.Instance.CameraControl?.Zoom = call.Number<float>()) { Needs = 1 },
        new("cam_fov", call => Game.Instance.CameraControl?.FOV = call.Number<float>()) { Needs = 1 },
        new("cam_follow_dis", call => Game.Instance.CameraControl?.FollowDistance = call.Number<float>()) { Needs = 1 },
        new("play_timeline", call => TimelineManager.Instance.Play(call.Number<uint>(), null)) { Needs = 1 },
        new("play_timeline_and_jump", call =>
        {
            // Read before the timeline starts, so a malformed scene number stops the command here
            // and does not throw later inside the callback.
            var scene = call.Number<uint>(1);
            TimelineManager.Instance.Play(call.Number<uint>(), () => SceneHelp.JumpToScene(scene));
        }) { Needs = 2 },
        new("timeline_change_skin", call => TimelineManager.Instance.changeSkin = call.Number<uint>() == 1) { Needs = 1 },
        new("preload_timeline", call => TimelineManager.Instance.Preload(call.Number<uint>(), null)) { Needs = 1 },
        new("st", _ => TimelineManager.Instance.Stop()),
        new("posteffect", _ => WaterWaveEffect.Instance.Start(2)),
        new("lowfps", _ => ClientEventMgr.Instance.PostEvent(ClientEvent.CE_SETTING_LOW_FPS)),
        new("gl", SetGraphicLevel),
    ];

    /// <summary>
    /// "play_xihun" stores the id of its sound and "stop_xihun" stops whatever id the field holds,
    /// which is FirstSoundId before the first play.
    /// </summary>
    private static CommandRule[] SoundRules() =>
    [
        new("test_voice", _ => AudioManager.Instance.PlayBattleSFX("Assets/Res/Sound/voice/Test4.ogg", SoundType.NPC)),
        new("play_xihun", _ => xihun_sound_id = AudioManager.Instance.PlayAudio_dynamic_out("Assets/Res/Sound/sfx/09xihun.ogg", false, 1)),
        new("stop_xihun", _ => AudioManager.Instance.StopAudio_dynamic(xihun_sound_id)),
    ];

    private static void Jump(CommandCall call) => SceneHelp.JumpToScene(DBTextResource.ParseUI(call[0]));

    private static void SetGraphicLevel(CommandCall call)
    {
        // The test is for null, so level 0 counts as given.
        if (call.Lenient<int>() is { } level)
            QualitySetting.GraphicLevel = level;
        else
            call.Ending = CommandEnding.GoesOn;
    }

    /// <summary>Makes drops appear as if the server had sent them.</summary>
    private static void ReceiveTestDrops()
    {
        var message = new S2CNwarDrop { drop_type = 1 };
        // Encoded once, because the drops can share the same bytes.
        var owner = Encoding.UTF8.GetBytes("掉落归属者");
        // Ids start at 1 and include TestDrops, so they run from 1 to 100 and no two drops have
        // the same oid.
        for (var id = 1u; id <= TestDrops; id++)
            message.drops.Add(new PkgDropGive { oid = id, type = 1, gid = TestDropGoods, num = 1, time = Game.Instance.ServerTime, name = owner });
        // Encoding the message sends the drops through the same entry point as real server data,
        // so decoding and handling are tested too.
        Game.Instance.ProcessServerData(NetMsg.MSG_NWAR_DROP, RecordWriter.Encode(message));
    }
}
