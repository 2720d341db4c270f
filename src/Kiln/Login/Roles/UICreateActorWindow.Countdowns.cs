/*
 * Moves an idle player on in the PC editions by calling the same handlers as the buttons do. The
 * automatic choice of a vocation is a routine, while the steps after it share the one timer in
 * _countdown, so starting one replaces the other. StopCountdowns ends both kinds but leaves the
 * focus timer running.
 */
using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <summary>Countdowns of the PC editions, which move an idle player on: to a vocation, to the second step, into the game.</summary>
public partial class UICreateActorWindow
{
    private const float FocusMilliseconds = 100;

    private Utils.Timer? _countdown;
    private Utils.Timer? _focusTimer;
    private Routine? _autoSelect;
    private bool _entersByItself;

    /// <summary>Makes the countdowns pause while a name is typed.</summary>
    private void InitCountdowns()
    {
        if (Const.IsPCRelease)
            _focusTimer = new Utils.Timer(60_000, true, FocusMilliseconds, OnFocusUpdate);
    }

    /// <summary>
    /// Sets the pause in both directions, so the countdown goes on once neither field has the
    /// focus. It reads the field at each call and so reaches a timer that was started later.
    /// </summary>
    private void OnFocusUpdate(float remaining) => _countdown?.Pause = _name.IsFocused || _secondName.IsFocused;

    private void StopCountdowns()
    {
        _countdown?.Destroy();
        _autoSelect?.Stop();
    }

    private void DefaultSelectVocation()
    {
        StopCountdowns();
        if (Const.IsPCRelease)
            _autoSelect = Run(AutoSelectVocation());
    }

    private IEnumerator AutoSelectVocation()
    {
        yield return new WaitForSeconds(GameConstHelper.GetFloat("GAME_AUTO_SELECT_VOCATION_COUNTDOWN"));
        // Has to stay the last step: for an open vocation, OnClickActorBtn calls StopCountdowns,
        // which stops this very routine.
        OnClickActorBtn(GameConstHelper.GetUint("GAME_PC_DEFAULT_SELECT_VOCATION_ID"));
    }

    private void CountDownToSecondStep() => CreateRoleTimeStart(
        GameConstHelper.GetFloat("GAME_AUTO_CREATE_ROLE_COUNTDOWN"), "CreateCountdownText",
        TextHelper.GetConstText("PC_AUTO_CREATE_ROLE_COUNTDOWN"), OnClickNextStepBtn);

    private void CountDownToEntering() => CreateRoleTimeStart(
        GameConstHelper.GetFloat("GAME_AUTO_ENTER_GAME_COUNTDOWN"), "CountdownEnterText",
        TextHelper.GetConstText("PC_AUTO_ENTER_GAME_COUNTDOWN"), () =>
        {
            // Set before the press, because RequestFor reads it to tell the server that the
            // countdown entered the game.
            _entersByItself = true;
            OnClickEnterGameBtn();
        });

    /// <param name="text">A format, filled with the remaining whole seconds.</param>
    private void CreateRoleTimeStart(float seconds, string label, string text, Action atEnd)
    {
        if (!Const.IsPCRelease)
            return;
        _countdown?.Destroy();
        _countdown = new Utils.Timer(seconds * 1000, false, 1000, (float remaining) =>
        {
            // The cast comes before the division, so 4900 milliseconds show as 4, and the last 999
            // show as 0.
            FindChild<Label>(label)?.Text = string.Format(text, (int)remaining / 1000);
            if (remaining > 0)
                return;
            // Destroyed before atEnd runs, because atEnd may put a new timer into the field, and
            // that one would be destroyed instead.
            _countdown?.Destroy();
            atEnd();
        });
    }
}
