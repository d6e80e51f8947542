namespace MorvaneWorld.Core;

public sealed record SoundToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record MusicToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record BatterySaverToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record AnalyticsChanged(bool Value) : SimpleSignal<bool>(Value);

public sealed record HideUITagsChanged;

public sealed record GrassToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record SelfShadowsToggled(bool Value) : SimpleSignal<bool>(Value);

public sealed record GroundShadowsToggled(bool Value) : SimpleSignal<bool>(Value);

/// <summary>Part of the screen's resolution at which the world is drawn.</summary>
public sealed record RenderScaleChanged(float Value) : SimpleSignal<float>(Value);

/// <summary>The divider of the frame rate.</summary>
public sealed record FPSCapToggled(int Value) : SimpleSignal<int>(Value);

/// <summary>True while a scene wants the display's full rate whatever the quality.</summary>
public sealed record OverrideFPSCap(bool Value) : SimpleSignal<bool>(Value);

/// <summary>Another account plays from now on: forget what the last one left on this device.</summary>
public sealed record ClearData;
