using MorvaneWorld.Poi;

namespace MorvaneWorld.Enviro;

/// <summary>Takes the player from the map into a 3D background or the AR scene, and back.</summary>
public interface IEnviroModule : IEnviroData
{
    /// <summary>True from <see cref="LoadEnviro"/> until <see cref="EnviroUnloaded"/>.</summary>
    bool IsActive { get; }

    /// <summary>Whether an entry would now ask for the camera.</summary>
    bool WantsAr(bool isForced);

    /// <summary>
    /// Fades to black, hides the map and loads the scene. Answers with <see cref="EnviroReady"/> (at once when the scene is
    /// loaded already), or with <see cref="EnviroLoadFailed"/>. The screen stays black until a mechanic starts.
    /// </summary>
    /// <param name="onMapPosition">The map camera moves towards it during the fade; zero = it stays.</param>
    /// <param name="checkPermissionResult">Told whether the camera may be used; false also when AR is not wanted.</param>
    void LoadEnviro(
        Vector3 onMapPosition,
        string backgroundName,
        Action<bool>? checkPermissionResult = null,
        Footprint? footprint = null,
        BackgroundLoadParams? loadParams = null,
        bool forceAr = false,
        Action? onBlackScreen = null);

    /// <summary>Unloads the scene and shows the map, without any fade. Always answers with <see cref="EnviroUnloaded"/>.</summary>
    void ExitEnviro();

    /// <summary>
    /// The way out from any state: fades out, interrupts the mechanic, leaves and fades in. On the map, or while it is
    /// under way already, it does nothing. A surrender does this by itself.
    /// </summary>
    void Abort();
}

public interface IEnviroData
{
    /// <summary>Where the actors stand: on the selected plane in AR, else at the origin.</summary>
    Vector3 StartPosition { get; }
}

public interface IARState
{
    /// <summary>A switch has unloaded the old scene and flipped <see cref="InAR"/>: the running graph has to enter again.</summary>
    event Action? ArModeChanged;

    bool InAR { get; }

    /// <summary>The current entry demanded AR.</summary>
    bool ForcedAr { get; }

    bool ArModeSwitchInProgress { get; }

    bool IsArAvailable { get; }
}
