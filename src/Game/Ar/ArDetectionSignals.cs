using MorvaneWorld.Poi;

namespace MorvaneWorld.Ar;

/// <summary>The AR scene has something to show.</summary>
public sealed record ArSessionInitialized;

public sealed record ResumeDetectionSignal;

public sealed record PauseDetectionSignal;

/// <summary>Forgets all planes and resumes.</summary>
public sealed record ResetDetectionSignal;

public sealed record StartDetectionSignal;

/// <summary>The planes have changed: the biggest one, if there is any.</summary>
public sealed record PlaneFoundSignal(TrackedPlane? FoundPlane);

/// <summary>This plane is big enough to play on.</summary>
public sealed record SelectedPlaneSignal(TrackedPlane Plane);

/// <param name="Points">The list is reused: read it at once.</param>
public readonly record struct PointsUpdatedSignal(IReadOnlyList<Vector3> Points);

/// <summary>Whose tracks appear on the floor.</summary>
public sealed record SetupFootprintsSignal(Footprint? Footprint);

public sealed record CleanUpFootprintsSignal;
