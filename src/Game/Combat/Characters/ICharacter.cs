namespace MorvaneWorld.Combat;

/// <summary>One of the two opponents in a fight: an ordered list of modules, a brain and a target.</summary>
public interface ICharacter
{
    /// <summary>At the start of every update, with the scaled seconds since the last one.</summary>
    event Action<ICharacter, float>? OnUpdate;

    /// <summary>The first module that is a <typeparamref name="T"/>, if there is one.</summary>
    T? GetModule<T>()
        where T : class;

    void AddModule(CharacterModule module);

    ICharacter? GetTarget();

    SceneObject GetGameObject();

    /// <summary>Seconds that its entrance takes.</summary>
    float GetEngageTime();

    /// <summary>Whether the oil on the blade is meant for the target's family.</summary>
    bool HasUsedProperOil();

    /// <summary>Whether that oil also earns experience.</summary>
    bool GrantOilXP();
}
