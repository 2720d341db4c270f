using Hearth;

/// <summary>The button of one system on the main display.</summary>
[ScriptVisible]
public partial class UISysConfigBtn : Behaviour;
