namespace MorvaneWorld.Combat;

/// <summary>One ability of a character. It lives for one fight.</summary>
public abstract class CharacterModule
{
    public virtual void SetTarget(ICharacter target)
    {
    }

    public virtual void OnFightConditionsSet(FightConditions conditions)
    {
    }

    /// <param name="deltaTime">Unscaled for the player's modules, scaled for the monster's.</param>
    public virtual void Update(float deltaTime)
    {
    }

    public virtual void Pause()
    {
    }

    public virtual void Resume()
    {
    }

    /// <summary>The fight is over, but still on screen. May be called more than once.</summary>
    public virtual void PreCleanup()
    {
    }

    public virtual void Cleanup()
    {
    }
}
