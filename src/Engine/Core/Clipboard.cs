/*
 * Holds copied text behind an interface; the in-memory version shares nothing between instances.
 */
namespace MorvaneWorld.Engine;

public interface IClipboard
{
    string Text { get; set; }
}

public sealed class MemoryClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
