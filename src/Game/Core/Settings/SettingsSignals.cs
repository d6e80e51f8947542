namespace MorvaneWorld.Core;

public sealed record SoundToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record MusicToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record BatterySaverToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record AnalyticsChanged(bool Value) : SimpleSignal<bool>(Value);

public sealed record HideUITagsChanged;

public sealed record GrassToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record SelfShadowsToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record GroundShadowsToggled(bool Value) : SimpleSignal<bool>(Value);

/// <summary>The resolution of the world relative to the screen.</summary>
public sealed record RenderScaleChanged(float Value) : SimpleSignal<float>(Value);

/// <summary>The divider of the frame rate.</summary>
public sealed record FPSCapToggled(int Value) : SimpleSignal<int>(Value);

/// <summary>True while a scene requests the full frame rate regardless of the quality tier.</summary>
public sealed record OverrideFPSCap(bool Value) : SimpleSignal<bool>(Value);

/// <summary>The account has changed: delete the previous player's data from this device.</summary>
public sealed record ClearData;
