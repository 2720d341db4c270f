namespace Packer;

/// <summary>A mistake in the sources that the packer reports in one line and does not work around.</summary>
public sealed class PackMistake(string message) : Exception(message);
