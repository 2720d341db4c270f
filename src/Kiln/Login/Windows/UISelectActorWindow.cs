namespace zr.ui.wui;

/// <summary>Where an account's roles are chosen.</summary>
public class UISelectActorWindow : ActorListWindow
{
}
