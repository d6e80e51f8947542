namespace MorvaneWorld.Enviro;

/// <summary>Switches between the map and the scene of an encounter, in 3D or AR.</summary>
public interface IEnviroModule : IEnviroData
{
    /// <summary>True from <see cref="LoadEnviro"/> until <see cref="GlobalSignals.EnviroUnloaded"/>.</summary>
    bool IsActive { get; }

    /// <summary>Whether entering now would use the camera.</summary>
    bool WantsAr(bool isForced);

    /// <summary>
    /// Fades to black, hides the map and loads the scene. Fires <see cref="GlobalSignals.EnviroReady"/> (immediately if the scene is already
    /// loaded) or <see cref="EnviroLoadFailed"/>. The screen stays black until a mechanic starts.
    /// </summary>
    /// <param name="onMapPosition">The map camera moves towards it during the fade. Zero disables the movement.</param>
    /// <param name="checkPermissionResult">Receives whether the camera may be used. Also false if AR is not wanted.</param>
    void LoadEnviro(
        Vector3 onMapPosition,
        string backgroundName,
        Action<bool>? checkPermissionResult = null,
        Footprint? footprint = null,
        BackgroundLoadParams? loadParams = null,
        bool forceAr = false,
        Action? onBlackScreen = null);

    /// <summary>Unloads the scene and shows the map without fading. Always fires <see cref="GlobalSignals.EnviroUnloaded"/>.</summary>
    void ExitEnviro();

    /// <summary>
    /// Returns to the map from any state: fades out, interrupts the mechanic, unloads and fades in. Has no effect on the map or if already
    /// in progress. Called automatically after a surrender.
    /// </summary>
    void Abort();
}

public interface IEnviroData
{
    /// <summary>The actors' position: on the selected plane in AR, otherwise the origin.</summary>
    Vector3 StartPosition { get; }
}

public interface IARState
{
    /// <summary>
    /// Raised when a switch has unloaded the old scene and changed <see cref="InAR"/>. The running graph must then load the enviro again.
    /// </summary>
    event Action? ArModeChanged;

    bool InAR { get; }

    /// <summary>Whether the current entry requires AR.</summary>
    bool ForcedAr { get; }

    bool ArModeSwitchInProgress { get; }

    bool IsArAvailable { get; }
}
