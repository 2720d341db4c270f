using Hearth;
using zr.ui.wui;

namespace Kiln.Chance;

/// <summary>The way from the start of the program into the world, step by step.</summary>
internal sealed class Entrance(Hands hands)
{
    private const string Account = "ash";

    /// <summary>What leads on, the most urgent first.</summary>
    private static readonly string[] _onward =
    [
        "OKButton", "UILoginNoticeWindow/BtnOk", "AgreeButton", "UIServerListWindow/CloseButton", "PolicyWindow/CloseButton",
        "StartButton", "EnterGameButton", "NextStepButton", "LoginButton", "Actor1Button", "CloseButton",
    ];

    /// <summary>Takes one step, as somebody does who just wants to play; null if nothing can be clicked on now.</summary>
    public string? GoOn(Random chance) => AnswerAccount() ?? ChooseServer()
        ?? (chance.OneIn(3) ? hands.Click("GenerateNameButton_2") : null)
        ?? _onward.Select(hands.Click).FirstOrDefault(clicked => clicked is not null)
        ?? hands.Click($"VocationSceneBtn{chance.Next(1, 4)}");

    /// <summary>Replaces what is in a field.</summary>
    public void Write(SceneObject field, string text)
    {
        hands.Click(field);
        hands.Game.Press(KeyCode.End);
        for (var i = field.GetComponent<InputField>()!.Text.Length; i > 0 && field.IsAlive(); i--)
            hands.Game.Press(KeyCode.Backspace);
        hands.Game.Type(text);
    }

    private string? AnswerAccount()
    {
        if (SceneObject.FindFirst<AccountWindow>() is not { } question)
            return null;
        if (question.ContinueButton.Interactable)
            return hands.Click(question.ContinueButton.SceneObject);
        Write(question.Field.SceneObject, Account);
        return "account";
    }

    /// <summary>One of the two servers is closed. None is proposed while all are.</summary>
    private string? ChooseServer()
    {
        var open = hands.Controls(window => window == "UIServerListWindow").Select(each => each.Control)
            .FirstOrDefault(server => server.GetComponentInChildren<Label>()?.Text.Contains("First Firing") == true);
        var mustChoose = hands.Game.Read("ServerNameText") == "Raku Yard" || hands.Game.Sees(zr.TextHelper.GetConstText("PLEASE_SELECT_ONE_SERVER"));
        return hands.Click(open) ?? (mustChoose ? hands.Click("ChooseServerButton") : null);
    }
}
