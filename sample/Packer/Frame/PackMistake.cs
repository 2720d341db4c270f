namespace Packer;

/// <summary>A mistake in the sources, which the packer reports without a stack trace.</summary>
public sealed class PackMistake(string message) : Exception(message);
