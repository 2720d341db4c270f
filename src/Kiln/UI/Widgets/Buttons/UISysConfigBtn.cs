using Hearth;

/// <summary>The button of one system on the main display. Not built yet.</summary>
[ScriptVisible]
public partial class UISysConfigBtn : Behaviour;
