namespace MorvaneWorld.Combat;

/// <summary>A capability of a character, such as health or attacks. Created for one fight.</summary>
public abstract class CharacterModule
{
    public virtual void SetTarget(ICharacter target)
    {
    }

    public virtual void OnFightConditionsSet(FightConditions conditions)
    {
    }

    /// <param name="deltaTime">Seconds: unscaled for the player's modules, scaled for the monster's.</param>
    public virtual void Update(float deltaTime)
    {
    }

    public virtual void Pause()
    {
    }

    public virtual void Resume()
    {
    }

    /// <summary>Called when the fight is over but still visible, possibly more than once.</summary>
    public virtual void PreCleanup()
    {
    }

    public virtual void Cleanup()
    {
    }
}
