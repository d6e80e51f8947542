/*
 * Reads and writes go straight to SDL; a null result becomes empty text.
 */
using SDL;

namespace MorvaneWorld.Desktop.Window;

internal sealed class SystemClipboard : IClipboard
{
    public string Text
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }
}
