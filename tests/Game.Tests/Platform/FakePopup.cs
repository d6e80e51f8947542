/*
 * Holds the content last shown, which alone decides whether the popup counts as showing.
 */
namespace MorvaneWorld.Tests.Game.Platform;

/// <summary>Records the popup without showing it.</summary>
internal sealed class FakePopup : IPreGamePopup
{
    public PreGamePopupContent? Content { get; private set; }

    public bool IsShowing => Content is not null;

    public void Show(PreGamePopupContent content) => Content = content;

    public void Close() => Content = null;

    public void Close(PreGamePopupContent shown)
    {
        // A late close for content already replaced must leave the newer popup open.
        if (ReferenceEquals(shown, Content))
            Content = null;
    }
}
