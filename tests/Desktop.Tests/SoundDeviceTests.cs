using MorvaneWorld.Desktop.Sound;
using MorvaneWorld.Engine;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Tests.Desktop;

// It opens no window, but the end of another test's window ends all of SDL, with its sound.
[Collection(nameof(TestScreen))]
public class SoundDeviceTests
{
    /// <summary>After a restart of the sound server, SDL goes on listing the devices that were not in use.</summary>
    [Fact]
    public unsafe void Lost_device_is_replaced_with_the_focus_although_others_are_listed()
    {
        // The game's window does this.
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var host = new Host();
        var connections = 0;
        host.Sound.DeviceChanged += isConnected => connections += isConnected ? 1 : 0;
        using var device = new SoundDevice(host);
        Update();
        var before = connections;

        SDL_Event lost = default;
        lost.type = (uint)SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED;
        SDL_PushEvent(&lost);
        host.SetWindowFocus(false);
        host.SetWindowFocus(true);
        Update();
        Assert.True(connections > before, "The sound was not connected again.");
        Assert.True(host.Sound.HasDevice);

        void Update()
        {
            SDL_PumpEvents();
            host.Frame();
        }
    }
}
