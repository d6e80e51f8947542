namespace MorvaneWorld.Desktop.Window;

/// <summary>This machine cannot show the game; the message says why.</summary>
internal sealed class WindowException(string message) : Exception(message);
