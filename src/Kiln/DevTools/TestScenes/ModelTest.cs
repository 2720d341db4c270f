using System.Globalization;
using System.Numerics;
using Hearth;

/// <summary>Scatters copies of a player and a monster over a field, to see what a crowd costs.</summary>
public class ModelTest : Behaviour
{
    [Stored] public SceneObject? Player, Monster, WingObject;

    /// <summary>How many figures the test shows, originals included.</summary>
    [Stored] public int PlayerNum = 30, MonsterNum = 20;

    /// <summary>The field in x and z: its centre, and the distance from there to its edges.</summary>
    [Stored] public Vector2 Center = new(633.6f, 588), Size = new(30, 30);
    [Stored] public float Height = 155;
    [Stored] public InputField? PlayerNumInput, MonsterNumInpu, SizeXInput, SizeYInput;
    [Stored] public Toggle? WingToggle;

    /// <summary>Called by a button in the scene.</summary>
    public void StartTest()
    {
        (PlayerNum, MonsterNum) = (Read(PlayerNumInput) ?? PlayerNum, Read(MonsterNumInpu) ?? MonsterNum);
        Size = new Vector2(Read(SizeXInput) ?? Size.X, Read(SizeYInput) ?? Size.Y);
        if (WingToggle != null)
            WingObject?.SetActive(WingToggle.IsOn);

        Scatter(Player, PlayerNum - 1);
        Scatter(Monster, MonsterNum - 1);
        Monster?.Transform.Position = new Vector3(Center.X, Height, Center.Y);
    }

    private static int? Read(InputField? input) => int.TryParse(input?.Text, CultureInfo.InvariantCulture, out var number) ? number : null;

    private void Scatter(SceneObject? original, int copies)
    {
        var (from, to, dice) = (Center - Size, Center + Size, Application.Random);
        for (var i = 0; original != null && i < copies; i++)
            Clone(original, original.Transform.Parent).Transform.Position = new Vector3(dice.Range(from.X, to.X), Height, dice.Range(from.Y, to.Y));
    }
}
