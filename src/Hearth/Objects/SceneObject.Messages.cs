namespace Hearth;

public sealed partial class SceneObject
{
    /// <summary>Sends a message to the first active object with this name, from any thread.</summary>
    [ScriptHidden]
    public static void SendMessageTo(string objectName, string method, object? argument = null)
    {
        if (!Application.MainThread.IsCurrent)
        {
            Application.MainThread.Post(() => SendMessageTo(objectName, method, argument));
            return;
        }
        if (Find(objectName) is { } target)
            target.SendMessage(method, argument);
        else
            Log.Error($"no object \"{objectName}\" for the message \"{method}\"");
    }

    /// <summary>Calls the named method on every created component that has it. It may take no argument or one.</summary>
    [ScriptHidden]
    public void SendMessage(string method, object? argument = null, bool receiverRequired = false)
    {
        if (!CanAct("send a message to"))
            return;
        using var components = new Snapshot<Component>();
        components.Items.AddRange(_components);
        var received = false;
        foreach (var component in components.Items)
        {
            if (!component.IsCreated || component.Class.MethodNamed(method) is not { } found)
                continue;
            received = true;
            found.Run(component, argument);
        }
        if (receiverRequired && !received)
            Log.Error($"{Name} has no receiver for the message \"{method}\"");
    }
}
