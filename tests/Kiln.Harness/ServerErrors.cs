using Microsoft.Extensions.Logging;

namespace Kiln.Harness;

/// <summary>Hands on every error that the server logs, which no player is told.</summary>
internal sealed class ServerErrors(Action<string> remember) : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Error;

    public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        if (IsEnabled(logLevel))
            remember($"server: {formatter(state, exception)}: {exception?.Message}\n{exception}");
    }

    public void Dispose()
    {
    }
}
