namespace zr.ui.wui;

/// <summary>Where an account's first role is created.</summary>
public class UICreateActorWindow : ActorListWindow
{
}
