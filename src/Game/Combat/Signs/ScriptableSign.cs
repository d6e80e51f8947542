namespace MorvaneWorld.Combat;

/// <summary>A sign as the player owns it. Each fight makes an <see cref="EncounterSign"/> of it.</summary>
public class ScriptableSign
{
    /// <summary>Also the id of its patterns.</summary>
    public string Slug { get; init; } = "";

    public string TranslationPath { get; init; } = "";

    /// <summary>From 0 to 1.</summary>
    public float RequiredScore { get; init; } = 0.7f;

    public IReadOnlyList<GesturePattern> GestureList { get; init; } = [];

    public Sprite? Icon { get; init; }

    /// <summary>Has a <see cref="SignVfx"/> on its root.</summary>
    public Template? TriggerVfxPrefab { get; init; }

    public virtual EncounterSign GetEncounterSign(SignContext context) => new(this, context);
}

/// <summary>Pushes the monster back and delays its next attack.</summary>
public sealed class ScriptableVorthSign : ScriptableSign
{
    /// <summary>Seconds.</summary>
    public float AdditionalCooldownPenalty { get; init; } = 0.5f;

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterVorthSign(this, context);
}

/// <summary>Burns the monster.</summary>
public sealed class ScriptablePyrraSign : ScriptableSign
{
    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterPyrraSign(this, context);
}

public class ScriptableLoopingSign : ScriptableSign
{
    /// <summary>Plays when the sign ends.</summary>
    public Template? EndVfxPrefab { get; init; }

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterSignLooping(this, context);
}

/// <summary>Shields the player from the next blow.</summary>
public class ScriptableShieldSign : ScriptableLoopingSign
{
    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterShieldSign(this, context);
}

public sealed class ScriptableTesselSign : ScriptableShieldSign
{
    /// <summary>The address of the screen effect that shows while the shield holds.</summary>
    public required string ScreenEffectPath { get; init; }

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterTesselSign(this, context);
}
