namespace Kiln.Sample.Server;

/// <summary>Answers one group of messages. Every subclass is found and created at startup.</summary>
/// <remarks>Constructors may ask for any service of the server and for other modules.</remarks>
public abstract class MessageModule
{
    /// <summary>Sets the order after a login: modules with low numbers run their <see cref="SendAll"/> first.</summary>
    public abstract int Number { get; }

    /// <summary>Registers the messages that this module answers.</summary>
    public abstract void Register(MessageRouter router);

    /// <summary>Sends the module's part of what a player's client must know after entering.</summary>
    public virtual void SendAll(Player player)
    {
    }
}
