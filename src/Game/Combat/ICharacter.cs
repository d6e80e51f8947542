namespace MorvaneWorld.Combat;

/// <summary>One of the two who fight.</summary>
public interface ICharacter
{
    /// <summary>Every update of the fight, with the seconds since the last one.</summary>
    event Action<ICharacter, float>? OnUpdate;

    /// <summary>The part of the character that is a <typeparamref name="T"/>, if it has one.</summary>
    T? GetModule<T>()
        where T : class;
}

/// <summary>The part of a character that can be healed.</summary>
public interface IHealing
{
    /// <summary>Gives back this part of the full health, from 0 to 1.</summary>
    void HealPercentage(float fraction);
}
