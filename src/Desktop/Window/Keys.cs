using SDL;
using static SDL.SDL_Scancode;

namespace MorvaneWorld.Desktop.Window;

internal static class Keys
{
    /// <summary>What the keys 1 to 9 and 0 of the number pad are while Num Lock is off.</summary>
    private static readonly Key[] PadWithoutNumLock =
        [Key.End, Key.Down, Key.PageDown, Key.Left, Key.None, Key.Right, Key.Home, Key.Up, Key.PageUp, Key.None];

    /// <summary>Names a key by the letter that the keyboard layout has there. If the layout has no Latin letters, its place counts.</summary>
    /// <param name="numLock">Whether the number pad has digits. Otherwise it has arrows.</param>
    public static Key From(SDL_Scancode place, SDL_Keycode letter, bool numLock)
    {
        if (!numLock && place is >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_0)
            return PadWithoutNumLock[place - SDL_SCANCODE_KP_1];
        if ((int)letter is >= 'a' and <= 'z')
            return Key.A + ((int)letter - 'a');
        var key = At(place);
        // A comma at the place of M, as on French keyboards, is no second M.
        return key is >= Key.A and <= Key.Z && (int)letter is > 0 and < 128 ? Key.None : key;
    }

    /// <summary>Names a key by its place, as on an American keyboard.</summary>
    public static Key At(SDL_Scancode place) => place switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => Key.A + (place - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Key.D1 + (place - SDL_SCANCODE_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => Key.F1 + (place - SDL_SCANCODE_F1),
        >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9 => Key.D1 + (place - SDL_SCANCODE_KP_1),
        SDL_SCANCODE_0 or SDL_SCANCODE_KP_0 => Key.D0,
        SDL_SCANCODE_ESCAPE => Key.Escape,
        SDL_SCANCODE_GRAVE => Key.BackQuote,
        SDL_SCANCODE_TAB => Key.Tab,
        SDL_SCANCODE_RETURN or SDL_SCANCODE_KP_ENTER => Key.Return,
        SDL_SCANCODE_SPACE => Key.Space,
        SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_SCANCODE_DELETE => Key.Delete,
        SDL_SCANCODE_HOME => Key.Home,
        SDL_SCANCODE_END => Key.End,
        SDL_SCANCODE_PAGEUP => Key.PageUp,
        SDL_SCANCODE_PAGEDOWN => Key.PageDown,
        SDL_SCANCODE_UP => Key.Up,
        SDL_SCANCODE_DOWN => Key.Down,
        SDL_SCANCODE_LEFT => Key.Left,
        SDL_SCANCODE_RIGHT => Key.Right,
        SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_SCANCODE_RCTRL => Key.RightControl,
        // On a Mac, the Command key does what Control does elsewhere.
        SDL_SCANCODE_LGUI when OperatingSystem.IsMacOS() => Key.LeftControl,
        SDL_SCANCODE_RGUI when OperatingSystem.IsMacOS() => Key.RightControl,
        SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_SCANCODE_RALT => Key.RightAlt,
        _ => Key.None,
    };
}
