namespace MorvaneWorld.Desktop.Window;

/// <summary>The window could not be created; the message says why.</summary>
internal sealed class WindowException(string message) : Exception(message);
