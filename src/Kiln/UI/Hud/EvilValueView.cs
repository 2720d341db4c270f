using System.Globalization;
using Hearth;
using zr;

/// <summary>Shows how much killing a beast adds to a player's wickedness, in the two kinds of instance that count it.</summary>
internal sealed class EvilValueView(Transform? tag, Label? text)
{
    private uint? _written;

    public void Show(uint actorId)
    {
        var value = ValueOf(actorId);
        tag.SetShown(value is not null);
        if (_written != (value ?? 0))
            text?.Text = (_written = value ?? 0).Value.ToString(CultureInfo.InvariantCulture);
    }

    public void Hide() => tag.SetShown(false);

    private static uint? ValueOf(uint actorId)
    {
        if (SceneHelp.Instance.IsInSouthLandInstance)
            return DBManager.Instance.GetDB<DBEvilValue>()?.GetData(actorId)?.Value;
        return SceneHelp.Instance.IsInElementAreaInstance ? DBManager.Instance.GetDB<DBElementAreaEvilValue>()?.GetData(actorId)?.Value : null;
    }
}
