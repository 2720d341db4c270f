using System.Globalization;
using System.Text;
using Hearth;
using Net;

namespace zr;

/// <summary>A letter. Its body, link and gifts are empty until the server has sent its details.</summary>
[ScriptVisible]
public class MailInfo(PkgMail? header)
{
    /// <summary>States of a letter; the server can also send 0.</summary>
    internal const uint Unread = 1, Read = 2, Collected = 3;

    private const uint MoneyAttachment = 11;

    /// <summary>Ages in seconds up to which a letter has a special text.</summary>
    private const long JustNow = 10, AboutAnHour = 4259;

    /// <summary>The record as received; its state is changed in place.</summary>
    public PkgMail? netEmailInfo = header;

    public List<PkgAttachment> netEmailAttachs = [];

    /// <summary>Pages of the market that a letter may lead to.</summary>
    public enum JumpType : ushort
    {
        TRADE_FOCUS = 401,
        TRADE_DARK,
        TRADE_SUIT,
        TRADE_SELL,
        TRADE_AUCTION,
        TRADE_COLLECT,
        TRADE_CROSS_COLLECT,
    }

    public bool IsNew { get; set; }

    public string Content { get; set; } = "";

    public string? LinkUrl { get; set; }

    public string? LinkTitle { get; set; }

    public ulong MailId => netEmailInfo?.mail_id ?? 0;

    /// <summary>Seconds since 1970.</summary>
    public uint CreateTime => netEmailInfo?.createtime ?? 0;

    public string From => Utf8(netEmailInfo?.from);

    public string Title => Utf8(netEmailInfo?.title);

    public List<PkgAttachment> Accessories => netEmailAttachs;

    /// <summary>Writing it marks the letter as read, whatever the value.</summary>
    public bool IsRead
    {
        get => State > Unread;
        set => State = Read;
    }

    /// <summary>Writing it marks the gifts as collected, whatever the value.</summary>
    public bool IsGet
    {
        get => State == Collected;
        set => State = Collected;
    }

    internal uint State
    {
        get => netEmailInfo?.state ?? 0;
        set => netEmailInfo?.state = value;
    }

    public bool IsHaveAccessories() => netEmailInfo is { is_attached: not 0 };

    public bool IsHaveAccessoriesToGet() => IsHaveAccessories() && !IsGet;

    public List<Money> GetAccessoriesMoney()
    {
        var money = new List<Money>();
        foreach (var attachment in IsHaveAccessories() ? netEmailAttachs : [])
        {
            if (attachment is { type: MoneyAttachment, goods: { } goods })
                money.Add(new Money { Type = (ushort)goods.gid, Num = goods.num });
        }

        return money;
    }

    /// <summary>The letter's age in words; from one day on, its date in the device's time zone.</summary>
    public string GetStringTime()
    {
        var now = Game.Instance.ServerTime is > 0 and var known ? known : DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var age = now - CreateTime;
        return age switch
        {
            <= JustNow => TextHelper.GetConstText("OFFLINE_TIME_FORMAT_JUST_NOW"),
            <= DateHelper.ONE_MINUTE_TIME => TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_79"),
            < DateHelper.ONE_HOUR_TIME => age / DateHelper.ONE_MINUTE_TIME + TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_80"),
            <= AboutAnHour => TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_81"),
            < DateHelper.ONE_DAY_TIME => age / DateHelper.ONE_HOUR_TIME + TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_82"),
            _ => DateTimeOffset.FromUnixTimeSeconds(CreateTime).ToLocalTime().ToString("MM-dd", CultureInfo.InvariantCulture),
        };
    }

    internal void Fill(S2CMailDetail detail)
    {
        netEmailAttachs = detail.attachments;
        (Content, LinkUrl, LinkTitle) = (Utf8(detail.content), Utf8(detail.link_url), Utf8(detail.link_desc));
    }

    private static string Utf8(byte[]? text) => Encoding.UTF8.GetString(text ?? []);
}
