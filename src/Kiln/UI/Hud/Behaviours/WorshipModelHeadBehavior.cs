/*
 * Builds two UI3DText plates on a statue's model object and builds both anew at each
 * RES_LOADED_CHANGE event. OnModelChange fills the name plate from the statue's rank, guild, name,
 * honor and title. The button plate starts hidden and appears only through ShowWorshipButton; a
 * click hides it again, sends the request for the statue's rank and may start a skill of the local
 * player.
 */
using System.Numerics;
using Hearth;
using Net;
using zr.ui.wui;

namespace zr;

/// <summary>The two plates of a statue: one with rank, guild and name, and one with the button to worship it.</summary>
[ScriptVisible]
public class WorshipModelHeadBehavior(Actor owner) : IActorBehavior(owner)
{
    private const int NameFontSize = 22;
    private const int ButtonFontSize = 24;
    private const float HandSwingSeconds = 0.8f;

    /// <summary>The rank whose button is placed lower.</summary>
    private const uint LoweredRank = 5;

    /// <summary>Invisible; keeps the brackets around a guild named "b" from forming a tag.</summary>
    private const char ZeroWidth = '\u200B';

    private UI3DText? _names;
    private UI3DText? _button;

    public uint Honor
    {
        set => _names?.Honor = value;
    }

    public uint Title
    {
        set => _names?.Title = value;
    }

    public override void InitBehaviors() => mOwner?.SubscribeActorEvent(Actor.ActorEvent.RES_LOADED_CHANGE, OnModelChange);

    public void OnModelChange(CEventBaseArgs? args)
    {
        if (mOwner is not WorshipModel statue || statue.GetModelParent() is not { } root)
            return;

        // Each old plate is destroyed before its successor is added to the model object. Honor and
        // Title come last, since their setters write to the plate in _names and keep no value
        // themselves.
        EngineObject.DestroyNow(_names);
        _names = NamePlate(statue, root);
        EngineObject.DestroyNow(_button);
        _button = ButtonPlate(statue, root);
        (Honor, Title) = (statue.ActorAttribute.Honor, statue.ActorAttribute.Title);
    }

    /// <summary>A hand points at the button until the player has worshipped for the first time.</summary>
    public void ShowWorshipButton(bool isShow)
    {
        if (!_button.IsAlive())
            return;

        _button.ShowButton(isShow);
        // Asks the script at each showing, so the hand stays away once the count is above 0.
        if (isShow)
            _button.ButtonImage.SetShown(LuaScriptMgr.Instance.Ask<int>("WorshipMeetingDataManager_GetWorshipedModelUnitIdsCount") == 0);
    }

    /// <summary>Does nothing: the plates are created again with each model.</summary>
    public void ResetHeadInfo()
    {
    }

    private static UI3DText NamePlate(WorshipModel statue, SceneObject root)
    {
        // Scales both the height and the screen offset: with a scale of 1.5, a statue of height 2
        // has its name plate 3 units up.
        var scale = GameConstHelper.GetFloat("GAME_DUNGEON_WORSHIP_MODEL_SCALE");
        var plate = root.AddComponent<UI3DText>();
        plate.ResetStyleInfo(
            new UI3DText.StyleInfo { HeadOffset = new Vector3(0, scale * statue.Height, 0), ScreenOffset = UI3DText.NameTextScreenOffset * scale },
            null);
        plate.SetHeadTrans(root.Transform);
        plate.RankTextLabel = string.Format(TextHelper.GetConstText("WORSHIP_MODEL_RANK_TEXT_FMT"), statue.Rank);
        plate.FontSize = NameFontSize;
        if (statue.GuildName.Length > 0)
            plate.GuildNameTextLabel = $"<color=#4ef269><{ZeroWidth}{TextHelper.PlainName(statue.GuildName)}></color>";
        plate.Text = $"<color=#5ec4ff>{statue.UserName}</color>";
        return plate;
    }

    private static UI3DText ButtonPlate(WorshipModel statue, SceneObject root)
    {
        var plate = root.AddComponent<UI3DText>();
        // Rank 5 gives a vertical offset of -100, other ranks 0.
        plate.ResetStyleInfo(new UI3DText.StyleInfo { ScreenOffset = new Vector3(0, statue.Rank == LoweredRank ? -100 : 0, 0) }, null);
        plate.SetHeadTrans(ModelHelper.FindChildInHierarchy(root.Transform, "root_node"));
        plate.SetButtonStyle("InstanceHall@Bth_4", TextHelper.GetConstText("WORSHIP"), ButtonFontSize, Color.White, new Vector3(0, -9, 0));

        if (plate.ButtonImage is { } hand)
        {
            hand.SetPicture(plate.LoadSprite("MainWindow_New@Chatting@Hands"), atOwnSize: true);
            hand.Transform.LocalPosition = new Vector3(75, 40, 0);
            // The hand swings between (75, 40), set above, and (100, 55), taking 0.8 seconds each
            // way.
            TweenPosition.Begin(hand.SceneObject, HandSwingSeconds, new Vector3(100, 55, 0)).style = UITweener.Style.PingPong;
            // Hidden until ShowWorshipButton has asked whether the player still needs the hint.
            hand.SetShown(false);
        }

        // Captures the plate and the statue, not the _button field, so a click acts on the plate
        // it belongs to. The button is hidden before the message is sent, and the callback does
        // not wait for a reply.
        plate.SetClickCallback(() =>
        {
            plate.ShowButton(false);
            plate.ButtonImage.SetShown(false);
            NetClient.BaseClient.Send(new C2SPlayerWorship { rank = statue.Rank });
            // A configured skill id of 0 means that the player makes no move.
            if (GameConstHelper.GetUint("GAME_DUNGEON_WORSHIP_SKILL_ID") is not 0 and var bow)
                Fight.LocalPlayer?.AttackCtrl?.Attack(bow);
        });
        plate.ShowButton(false);
        return plate;
    }
}
