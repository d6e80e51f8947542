namespace MorvaneWorld.Combat;

/// <summary>A sign's settings. Each fight creates an <see cref="EncounterSign"/> from it.</summary>
public class ScriptableSign
{
    /// <summary>Also used as the id of its gesture patterns.</summary>
    public string Slug { get; init; } = "";

    public string TranslationPath { get; init; } = "";

    /// <summary>Minimum recognition score, from 0 to 1.</summary>
    public float RequiredScore { get; init; } = 0.7f;

    public IReadOnlyList<GesturePattern> GestureList { get; init; } = [];

    public Sprite? Icon { get; init; }

    /// <summary>Needs a <see cref="SignVfx"/> on its root.</summary>
    public Template? TriggerVfxPrefab { get; init; }

    public virtual EncounterSign GetEncounterSign(SignContext context) => new(this, context);
}

/// <summary>A sign that pushes the monster back and delays its next attack.</summary>
public sealed class ScriptableVorthSign : ScriptableSign
{
    /// <summary>Seconds added to the monster's attack cooldown.</summary>
    public float AdditionalCooldownPenalty { get; init; } = 0.5f;

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterVorthSign(this, context);
}

/// <summary>A sign that burns the monster.</summary>
public sealed class ScriptablePyrraSign : ScriptableSign
{
    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterPyrraSign(this, context);
}

public class ScriptableLoopingSign : ScriptableSign
{
    /// <summary>Played when the sign ends.</summary>
    public Template? EndVfxPrefab { get; init; }

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterSignLooping(this, context);
}

/// <summary>A sign that shields the player from the next hit.</summary>
public class ScriptableShieldSign : ScriptableLoopingSign
{
    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterShieldSign(this, context);
}

public sealed class ScriptableTesselSign : ScriptableShieldSign
{
    /// <summary>Address of the screen effect shown while the shield is active.</summary>
    public required string ScreenEffectPath { get; init; }

    public override EncounterSign GetEncounterSign(SignContext context) => new EncounterTesselSign(this, context);
}
