/*
 * Checks calls of component methods by name, with an argument that may need converting. The
 * listener's methods record what they receive, and the tests compare that list. Messages sent on
 * the object arrive at once, while one from another thread waits for the next step.
 */
namespace Hearth.Tests.Objects;

/// <summary>Methods that are called by name.</summary>
public class MessageTests : EngineTest
{
    private class Listener : Behaviour
    {
        public List<object?> Received { get; } = [];

        /// <summary>
        /// Private in the base class, so a plain reflection lookup on Derived would not list it.
        /// </summary>
        private void OnPlain() => Received.Add("plain");

        protected void OnFlag(bool value) => Received.Add(value);

        public void OnLayer(TextureFilter value) => Received.Add(value);

        public void OnText(string value) => Received.Add(value);
    }

    private sealed class Derived : Listener;

    /// <summary>
    /// A surplus argument is dropped, 1 turns into true or an enum value, and null turns into false
    /// for a bool.
    /// </summary>
    [Theory]
    [InlineData("OnPlain", null, "plain")]
    [InlineData("OnPlain", "ignored", "plain")]
    [InlineData("OnFlag", 1, true)]
    [InlineData("OnFlag", null, false)]
    [InlineData("OnLayer", 1, TextureFilter.Linear)]
    [InlineData("OnText", "hello", "hello")]
    public void A_message_reaches_private_and_inherited_methods(string method, object? argument, object expected)
    {
        var listener = new SceneObject("Core").AddComponent<Derived>();
        // Being disabled does not keep a component from receiving messages.
        listener.Enabled = false;
        listener.SceneObject.SendMessage(method, argument);
        Assert.Equal([expected], listener.Received);
    }

    [Fact]
    public void A_message_from_another_thread_arrives_in_the_next_frame()
    {
        var listener = new SceneObject("Core").AddComponent<Listener>();
        var sender = new Thread(() => SceneObject.SendMessageTo("Core", "OnText", "hello"));
        sender.Start();
        // Waits until the message has been sent, so the empty list proves that delivery is put off
        // until the step.
        sender.Join();
        Assert.Empty(listener.Received);
        App.Step(0.02f);
        Assert.Equal(["hello"], listener.Received);
    }

    [Fact]
    public void A_missing_receiver_is_an_error_only_when_one_is_required()
    {
        var item = new SceneObject("item");
        item.SendMessage("Nothing");
        item.SendMessage("Nothing", null, receiverRequired: true);
        Assert.Single(TakeErrors());
    }
}
