using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;

namespace MorvaneWorld.Graphs;

/// <summary>The equipment of a scripted fight. What is left out stays as in <see cref="FullEquipment"/>, or as the player has it.</summary>
public sealed record EquipmentOptions
{
    public Out<IFightEquipment>? FullEquipment { get; init; }

    public Out<Sword>? Sword { get; init; }

    public Out<Armor>? Armor { get; init; }

    public Out<Bomb>? Bomb { get; init; }

    /// <summary>Ignored with <see cref="ConsumesPlayerResources"/>.</summary>
    public int BombQuantity { get; init; }

    /// <summary>Asset names such as "sign_pyrra"; null for the signs that the player owns.</summary>
    public IReadOnlyList<string>? Signs { get; init; }

    /// <summary>They work like one more skill.</summary>
    public Out<IReadOnlyList<CombatEffect>>? Effects { get; init; }

    /// <summary><see cref="Effects"/> take the place of the player's skills.</summary>
    public bool OverrideSkills { get; init; }

    /// <summary>The bombs are the player's own and leave the bag.</summary>
    public bool ConsumesPlayerResources { get; init; }
}

/// <summary>Offers equipment without a window or a request. It never holds the token.</summary>
public sealed class FightEquipmentNode(EquipmentOptions options) : Node, IInitializableNode
{
    private ScriptableSign[]? signs;
    private IFightEquipment? equipment;

    /// <summary>Put together at the first read, so that it can start from what a preparation has chosen.</summary>
    public Out<IFightEquipment> FullEquipmentOutput => new(() => equipment ??= Assemble());

    public void Initialize()
    {
        equipment = null;
        if (options.Signs is not { } names)
            return;
        signs = new ScriptableSign[names.Count];
        foreach (var (index, name) in names.Index())
            Lasting.Load<ScriptableSign>(AssetsPaths.GetPathForScriptableSignFullPath(name), sign => signs[index] = sign);
    }

    private IFightEquipment Assemble()
    {
        var armoury = Graph.Resolve<Armoury>();
        var result = armoury.Own();
        var start = options.FullEquipment?.Value ?? result;
        result.Sword = options.Sword?.Value ?? start.Sword;
        result.Armor = options.Armor?.Value ?? start.Armor;
        result.Bomb = options.Bomb?.Value ?? start.Bomb;
        result.BombQuantity = options.BombQuantity;
        if (signs is not null)
            result.Signs = [.. signs];
        if (options.Effects is { } effects)
        {
            var scripted = new Skill(() => (Graph.Resolve<IPlayerData>(), Graph.Resolve<IPlayerSkills>()))
            {
                SkillEffects = [.. effects.Value],
            };
            result.Skills = [scripted, .. options.OverrideSkills ? [] : result.Skills];
        }

        return options.ConsumesPlayerResources ? armoury.Consuming(result) : result;
    }
}
