namespace Kiln.Sample.Server;

/// <summary>Marks a class that the server creates once at startup. Its constructor may ask for any other such class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServiceAttribute : Attribute;
