namespace Kiln.Sample.Server;

/// <summary>Marks a class of which the server makes one at its start. Its constructor may ask for any other such class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServiceAttribute : Attribute;
