/*
 * Turns a notice template into display text. FillTemplateByContentList walks the placeholders from
 * left to right and hands each one's number, as an EFillType, to Fill along with the whole
 * parameter list. Fill answers from the game's tables and helpers, and passes types it does not
 * handle to AskScripts, which calls a script function by name. Some types also read the one or two
 * parameters before their own, so the order of the list matters.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace zr;

public partial class DBNotice
{
    /// <summary>Types of goods that are not stacked, so that a link names the exact piece.</summary>
    private static readonly uint[] _singleGoods =
    [
        GameConst.GIVE_TYPE_EQUIP, GameConst.GIVE_TYPE_DECORATE, GameConst.GIVE_TYPE_GOD_EQUIP, GameConst.GIVE_TYPE_RIDE_EQUIP,
        GameConst.GIVE_TYPE_ELEMENT_EP, GameConst.GIVE_TYPE_MAGIC_EQUIP, GameConst.GIVE_TYPE_ARTIFACT_EP, GameConst.GIVE_TYPE_FIVE_ELEM,
    ];

    /// <summary>Fills each placeholder {N} with the next parameter, in the form given by N; without parameters, nothing changes.</summary>
    /// <exception cref="FormatException">A parameter that must be a number is not one.</exception>
    public static string FillTemplateByContentList(string template, string[] param_list)
    {
        if (param_list.Length == 0)
            return template;

        // Counts placeholders, since N is a type and not an index: with two parameters, the first
        // placeholder takes all[0], the second all[1], and a third becomes empty.
        var next = 0;
        return Place().Replace(template, match =>
        {
            if (next >= param_list.Length)
                return "";
            // Moves on even if the placeholder yields nothing, so that later placeholders keep
            // their own parameters.
            var at = next++;
            // A bare {} is two characters long and has no type; {12} is cut to 12.
            return match.Length < 3 ? "" : Fill((EFillType)DBTextResource.ParseI(match.Value[1..^1]), param_list, at);
        });
    }

    private static string Fill(EFillType type, string[] all, int at)
    {
        var text = all[at];
        switch (type)
        {
            // These leave no text, but their parameters stay in the list, where a later type can
            // read them.
            case EFillType.GOODS_GID or EFillType.HIDE_PLAYER_ID or EFillType.InitVocation or EFillType.SHOW_TYPE_TO_PARAM or EFillType.Gender:
                return "";
            case EFillType.COLOR_TYPE:
                // Gives only the start of the colour, without the closing tag that Coloured adds.
                return GoodsHelper.GetGoodsColor_whiteBkg(DBTextResource.ParseUI_s(text, uint.MaxValue));
            case EFillType.CHAT_GOODS_TYPELINK:
                // Needs owner, goods and piece in this order: at 2, they are all[0], all[1] and
                // all[2]. With fewer before it, the raw text stays.
                return all.Length < 3 || at < 2
                    ? text
                    : LinkPiece(Uint(all[at - 2]), Uint(all[at - 1]), ulong.Parse(text, CultureInfo.InvariantCulture));
            case EFillType.CLIENT_GOODS_TYPELINK:
                return at < 1 ? text : LinkGoods("CODE_TEXT_LOCALIZATION_22", Uint(all[at - 1]), text);
            case EFillType.MARKET_ID:
                return at < 1 ? text : LinkGoods("GAME_CHAT_CLICK_MARKET_GOODS", Uint(all[at - 1]), text);
            case EFillType.GOODS_GID_NEW:
                // Here the goods id is the parameter itself and the one before it leads the data;
                // in the two cases above, the goods id comes first.
                return at < 1 ? text : LinkGoods("CODE_TEXT_LOCALIZATION_21", Uint(text), $"{Uint(all[at - 1])},{Uint(text)}");
            case EFillType.PET_ID:
                // A pet of quality 2 gets the colour of quality 3; an unknown pet leaves its id as
                // text.
                return DBManager.Instance.GetDB<DBPet>()?.GetOnePetInfo(Uint(text)) is { } pet
                    ? Coloured(pet.Quality + 1, ActorHelper.GetActorName(pet.Actor_id)) : text;
            case EFillType.TITLE_ID:
                return DBManager.Instance.GetDB<DBHonor>()?.GetData(Uint(text)) is { } honor ? Coloured(honor.Quality, honor.Name) : text;
            case EFillType.QUAL_WORD:
                return Coloured(Uint(text), GoodsHelper.GetGoodsColorName(Uint(text)));
            case EFillType.MALL_NAME:
                return DBManager.Instance.GetDB<DBMallType>()?.GetOneItem(Uint(text))?.Name ?? text;
            case EFillType.ESCORT_TASK_ID:
                return TaskDefine.MakeDefine(Uint(text))?.GetFollowNpcName(0) ?? text;
            case EFillType.INSTANCE_ID:
                return DBInstance.Instance?.GetInstanceInfo(Uint(text))?.mName ?? text;
            case EFillType.TIMEFORMAT:
                return CommonTool.SecondsToStr(int.Parse(text, CultureInfo.InvariantCulture));
            case EFillType.BIG_PACKET:
                return RedPacket("RAIN_RED_PACKET_BIG", Uint(text));
            case EFillType.SMALL_PACKET:
                return RedPacket("RAIN_RED_PACKET_SMALL", Uint(text));
            case EFillType.CONTROL_ID:
                return SpanServerManager.Instance.GetServerNameByControlServerId(Uint(text));
            case EFillType.CHANNEL_ID:
                return ChannelHelper.GetChannelName(text);
            default:
                // A null from the scripts means that the type is unknown there too, and the
                // parameter is then translated as a text.
                return AskScripts(type, all, at) ?? TextHelper.GetTranslateText(text);
        }
    }

    /// <summary>Null for a type that the scripts do not know.</summary>
    private static string? AskScripts(EFillType type, string[] all, int at)
    {
        var text = all[at];
        var scripts = LuaScriptMgr.Instance;
        switch (type)
        {
            case EFillType.TRANSFER_LV:
                // The script takes the parameters in another order than the list: the one before,
                // this one, then the one two before, which must fit a byte.
                return all.Length > 2 && at >= 2
                    ? scripts.Ask<string>("TransferMgr_GetVocationName", Uint(all[at - 1]), Uint(text),
                        byte.Parse(all[at - 2], CultureInfo.InvariantCulture)) ?? text
                    : text;
            case EFillType.SHOW_TYPE_TO_FACADE_ID:
                return at >= 1 ? scripts.Ask<string>("ShowManager_GetFacadeName", Uint(all[at - 1]), Uint(text)) ?? text : text;
            case EFillType.Mercenary:
                // Without a name the result is empty, not the id; null would make Fill translate
                // the id.
                return scripts.Ask<string>("MercenaryManager_GetMercenaryNameByID", Uint(text)) ?? "";
        }

        var function = type switch
        {
            EFillType.SHOW_TYPE_TO_NAME => "ShowManager_GetShowName",
            EFillType.SHOW_TYPE_TO_SYS_ID => "ShowManager_GetSysIdStr",
            EFillType.FASHION_NAME => "FashionManager_GetFashionNameWithColor",
            EFillType.GODWARE_ID => "GodWareManager_GetGodWareName",
            EFillType.SUIT_ID => "HallowEquipManager_GetSuitName",
            EFillType.POS_INDEX => "HallowEquipManager_GetPositionName",
            EFillType.SUBSTITUTE => "SubstituteManager_GetSuitName",
            _ => null,
        };
        // A known type without an answer falls back to its id, so null is kept for unknown types.
        return function == null ? null : scripts.Ask<string>(function, Uint(text)) ?? text;
    }

    /// <summary>A link to goods that a player owns.</summary>
    private static string LinkPiece(uint owner, uint goods, ulong piece) =>
        _singleGoods.Contains(GoodsHelper.GetGoodsType(goods))
            ? LinkGoods("CODE_TEXT_LOCALIZATION_20", goods, $"{owner},{piece},{goods}")
            : LinkGoods("CODE_TEXT_LOCALIZATION_21", goods, $"{owner},{goods}");

    /// <summary>The text begins a link, and the data in braces ends it.</summary>
    private static string LinkGoods(string textKey, uint goods, string data)
    {
        var colour = GoodsHelper.GetGoodsColor_whiteBkg(GoodsHelper.GetGoodsColorTypeByTypeId(goods));
        var name = GoodsHelper.GetGoodsOriginalNameByTypeId(goods);
        // The data is joined on after Format, which would read its braces as a placeholder. Data
        // of 3,7 ends the link with {3,7}), and Replace does not scan inserted text again.
        return string.Format(TextHelper.GetConstText(textKey), colour, name) + "{" + data + "})";
    }

    private static string Coloured(uint quality, string text) => $"{GoodsHelper.GetGoodsColor_whiteBkg(quality)}{text}</color>";

    private static string RedPacket(string textKey, uint number) =>
        number == 0 ? "" : string.Format(TextHelper.GetConstText(textKey), number);

    /// <summary>
    /// Throws FormatException for text that is no number, and OverflowException for one that is
    /// negative or too large.
    /// </summary>
    private static uint Uint(string text) => uint.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Digits are optional, so {} matches as well, while {name} or {1,2} stays in the template
    /// untouched.
    /// </summary>
    [GeneratedRegex(@"\{[0-9]*?\}")]
    private static partial Regex Place();
}
