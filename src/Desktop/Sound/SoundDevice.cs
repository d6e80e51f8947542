using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using MorvaneWorld.Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace MorvaneWorld.Desktop.Sound;

/// <summary>
/// Plays the output of a host's mixer. The audio device requests samples on its own thread. Without an audio device the game runs silently,
/// and the mixer advances by itself.
/// </summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>43 ms. A busy machine requests the samples of a smaller buffer too late.</summary>
    private const int BufferSize = 2048;

    /// <summary>
    /// The size while the game starts, because loading keeps all cores busy. Later, the buffer is doubled up to this size while sound drops
    /// out. It delays every sound, but gaps are worse.
    /// </summary>
    private const int MaxBufferSize = 8192;

    private readonly Host host;
    private readonly Mixer mixer;
    private readonly GCHandle self;

    /// <summary>The device can hold two buffers.</summary>
    private readonly QuietTime quietTime = new(2 * MaxBufferSize);

    private SDL_AudioStream* stream;
    private int bufferSize = MaxBufferSize;
    private LateRequests lateRequests = new(0, 0);
    private long lastRequest;

    /// <summary>SDL does not tell whether it was the one in use.</summary>
    private volatile bool hasLostDevice;

    private bool hasStarted;
    private float[] block = new float[MaxBufferSize * 2];

    public SoundDevice(Host host)
    {
        this.host = host;
        mixer = host.Sound;
        self = GCHandle.Alloc(this);
        mixer.HasDevice = Connect();
        SDL_AddEventWatch(&OnEvent, GCHandle.ToIntPtr(self));
        host.Paused += SetPaused;
        host.WindowFocusChanged += ReconnectIfLost;
        mixer.SceneChanging += EndStartBetweenScenes;
    }

    public void Dispose()
    {
        host.Paused -= SetPaused;
        host.WindowFocusChanged -= ReconnectIfLost;
        mixer.SceneChanging -= EndStartBetweenScenes;
        mixer.HasDevice = false;
        SDL_RemoveEventWatch(&OnEvent, GCHandle.ToIntPtr(self));
        Disconnect();
        self.Free();
    }

    private bool Connect()
    {
        hasLostDevice = false;
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return Open();
        Log.Info($"No sound: {SDL_GetError()}");
        return false;
    }

    /// <summary>
    /// Also closes the stream, after Fill has returned on the audio thread. Closing it alone can take forever, because that thread may wait for
    /// a sound server that has ended. Only the end of the subsystem wakes it.
    /// </summary>
    private void Disconnect()
    {
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        stream = null;
    }

    /// <summary>SDL connects to the system's sound server only once, but the server may start later, or again.</summary>
    private void ReconnectIfLost(bool hasFocus)
    {
        // PipeWire may end without SDL reporting it. Others are left alone, because to close one that has only hung would take as long as that.
        var isSilent = SDL_GetCurrentAudioDriver() == "pipewire"
            && Stopwatch.GetElapsedTime(Volatile.Read(ref lastRequest)).TotalSeconds > 1;
        if (hasFocus && (stream is null || hasLostDevice || isSilent))
            Reconnect();
    }

    private void Reconnect()
    {
        Disconnect();
        mixer.HasDevice = Connect();
    }

    private bool Open()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{bufferSize}");
        var wanted = new SDL_AudioSpec { channels = 2, format = SDL_AUDIO_F32, freq = SoundClip.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wanted, &Fill, GCHandle.ToIntPtr(self));
        if (stream is null)
        {
            Log.Info($"No sound: {SDL_GetError()}");
            return false;
        }

        lastRequest = Stopwatch.GetTimestamp();
        SetPaused(host.Clock.IsSuspended);
        return true;
    }

    private void EnlargeBuffer()
    {
        if (bufferSize >= MaxBufferSize)
            return;
        Log.Info("Sound dropped out, so its buffer is enlarged.");
        Reopen(bufferSize * 2);
    }

    /// <summary>The sound can have gone on since the request.</summary>
    private void EndStartIfQuiet()
    {
        if (quietTime.IsLongEnough)
            EndStart();
    }

    /// <summary>Music may play on without a pause until the first fight, whose sounds must not be delayed.</summary>
    private void EndStartBetweenScenes()
    {
        if (lateRequests.IsCalm)
            EndStart();
    }

    /// <summary>Happens once: if sound drops out later, the larger buffer stays.</summary>
    private void EndStart()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        Reopen(BufferSize);
    }

    /// <summary>Runs on the main thread. The game continues silently if the device does not open again.</summary>
    private void Reopen(int size)
    {
        if (stream is null)
            return;
        bufferSize = size;
        Reconnect();
    }

    private void SetPaused(bool isPaused)
    {
        if (stream is null)
            return;
        if (isPaused && lateRequests.IsCalm)
            EndStart();
        // Starts anew, because the time of a pause does not count.
        lateRequests = new LateRequests((double)bufferSize / SoundClip.Rate, (double)BufferSize / SoundClip.Rate);
        if (isPaused)
            SDL_PauseAudioStreamDevice(stream);
        else
            SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint userdata, SDL_AudioStream* stream, int missing, int total)
    {
        if (missing <= 0 || GCHandle.FromIntPtr(userdata).Target is not SoundDevice device)
            return;
        var now = Stopwatch.GetTimestamp();
        Volatile.Write(ref device.lastRequest, now);
        if (device.lateRequests.Add(now / (double)Stopwatch.Frequency))
            device.host.MainThread.Enqueue(device.EnlargeBuffer);
        var count = missing / sizeof(float) & ~1;
        if (device.block.Length < count)
            device.block = new float[count];
        try
        {
            device.mixer.Pull(device.block.AsSpan(0, count));
        }
        catch (Exception exception)
        {
            // An exception must not reach native code.
            Log.Exception(exception, "mixing");
            device.block.AsSpan().Clear();
        }

        device.quietTime.Add(device.block.AsSpan(0, count));
        if (!device.hasStarted && device.lateRequests.IsCalm && device.quietTime.IsLongEnough)
            device.host.MainThread.Enqueue(device.EndStartIfQuiet);

        fixed (float* samples = device.block)
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint userdata, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED
            && GCHandle.FromIntPtr(userdata).Target is SoundDevice device)
        {
            var isConnected = e->Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED;
            device.hasLostDevice |= !isConnected;
            device.host.MainThread.Enqueue(() => device.mixer.NotifyDeviceChange(isConnected));
        }

        return true;
    }
}
