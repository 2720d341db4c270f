using Hearth;

/// <summary>Sizes of a chat line with and without a red packet, for scripts.</summary>
[ScriptVisible]
public class ChatRechargeRedPacketHelper : Behaviour
{
    [Stored] public Padding VerticalLayoutGroupOrigPadding;
    [Stored] public Padding VerticalLayoutGroupNewPadding;
    [Stored] public uint MsgTextOrigWidth;
    [Stored] public uint MsgTextNewWidth;
}
