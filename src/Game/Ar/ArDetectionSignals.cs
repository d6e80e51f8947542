namespace MorvaneWorld.Ar;

/// <summary>Fired when the AR scene is ready to be displayed.</summary>
public sealed record ArSessionInitialized;

public sealed record ResumeDetectionSignal;

public sealed record PauseDetectionSignal;

/// <summary>Discards all planes and restarts detection.</summary>
public sealed record ResetDetectionSignal;

public sealed record StartDetectionSignal;

/// <summary>Fired when the planes have changed. Contains the largest one, or null.</summary>
public sealed record PlaneFoundSignal(TrackedPlane? FoundPlane);

/// <summary>Fired when a plane is large enough to be used.</summary>
public sealed record SelectedPlaneSignal(TrackedPlane Plane);

/// <param name="Points">The list is reused, so it must be read immediately.</param>
public readonly record struct PointsUpdatedSignal(IReadOnlyList<Vector3> Points);

/// <summary>Sets the creature's footprints that are shown on the floor.</summary>
public sealed record SetupFootprintsSignal(Footprint? Footprint);

public sealed record CleanUpFootprintsSignal;
