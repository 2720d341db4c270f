using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Knows which names and looks a new role may have.</summary>
[Service]
public sealed class NewRoles(TableFile file, Tables tables)
{
    private const uint Face = 13, Hair = 14;
    private const int ColorsPerStyle = 9;

    /// <summary>What an ASCII letter, a digit or a space adds to a name's length, as on the client. Any other letter adds 1.</summary>
    private const float NarrowLetter = 0.7f;

    /// <returns>An error code, or 0.</returns>
    public ushort Check(C2SCreateRole request, string name)
    {
        if (!tables.Vocations.ContainsKey(request.rid))
            return ErrorCode.ERR_ACCOUNT_INVALID_RID;
        if (PlainLooksOf(request) is null)
            return ErrorCode.ERR_ACCOUNT_GENDER_ERR;
        if (name.Length == 0)
            return ErrorCode.ERR_ACCOUNT_NAME_TOO_SHORT;
        if (name.Sum(letter => char.IsAscii(letter) ? NarrowLetter : 1) > tables.Float("GAME_NAME_MAX_COUNT"))
            return ErrorCode.ERR_ACCOUNT_NAME_TOO_LONG;
        if (!name.All(letter => char.IsLetterOrDigit(letter) || letter == ' '))
            return ErrorCode.ERR_ACCOUNT_NAME_SENS;
        return LooksOf(request) is null ? ErrorCode.ERR_BAD_REQUEST : default;
    }

    /// <summary>Body, weapon, face and hair. Null if the vocation, gender, face or hair is not on offer.</summary>
    public uint[]? LooksOf(C2SCreateRole request)
    {
        if (PlainLooksOf(request) is not { } plain)
            return null;

        return request.shows switch
        {
            [] => [plain.Id("body"), plain.Id("weapon"), plain.Id("face"), plain.Id("hair")],
            [var face, var hair] when IsOffered(request, Face, face) && IsOffered(request, Hair, hair) =>
                [plain.Id("body"), plain.Id("weapon"), face, hair],
            _ => null,
        };
    }

    /// <summary>The faces or hairstyles that a vocation and gender can choose from.</summary>
    private IEnumerable<uint> Offers(uint vocation, uint gender, uint part) => file.Rows("data_vocation_show")
        .Where(row => row.Id("type") == part && row.Id("gender") == gender && (row.Id("vocation") == 0 || row.Id("vocation") == vocation))
        .SelectMany(row => Enumerable.Range(1, ColorsPerStyle).Select(color => row.Id($"color_{color}")))
        .Where(id => id != 0);

    /// <summary>A random face and hairstyle, in the form that a request uses.</summary>
    public uint[] AnyLooks(uint vocation, uint gender, Random dice) =>
        [dice.GetItems(Offers(vocation, gender, Face).ToArray(), 1)[0], dice.GetItems(Offers(vocation, gender, Hair).ToArray(), 1)[0]];

    private bool IsOffered(C2SCreateRole request, uint part, uint id) => Offers(request.rid, request.gender, part).Contains(id);

    private TableRow? PlainLooksOf(C2SCreateRole request) =>
        file.Rows("avatar_default").FirstOrDefault(row => row.Id("vocation") == request.rid && row.Id("gender") == request.gender);
}
