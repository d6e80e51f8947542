namespace MorvaneWorld.Desktop.Window;

/// <summary>The window could not be created. The message contains the reason.</summary>
internal sealed class WindowException(string message) : Exception(message);
