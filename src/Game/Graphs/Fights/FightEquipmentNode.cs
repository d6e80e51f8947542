using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Equipment of a scripted fight. Values that are not set are taken from <see cref="FullEquipment"/> or from the player.</summary>
public sealed record EquipmentOptions
{
    public Out<IFightEquipment>? FullEquipment { get; init; }

    public Out<Sword>? Sword { get; init; }

    public Out<Armor>? Armor { get; init; }

    public Out<Bomb>? Bomb { get; init; }

    /// <summary>Ignored when <see cref="ConsumesPlayerResources"/> is set.</summary>
    public int BombQuantity { get; init; }

    /// <summary>Asset names such as "sign_pyrra". Null uses the signs that the player has learned.</summary>
    public IReadOnlyList<string>? Signs { get; init; }

    /// <summary>Applied like the effects of an additional skill.</summary>
    public Out<IReadOnlyList<CombatEffect>>? Effects { get; init; }

    /// <summary>Whether <see cref="Effects"/> replace the player's skills.</summary>
    public bool OverrideSkills { get; init; }

    /// <summary>Whether bombs are taken from the player's inventory.</summary>
    public bool ConsumesPlayerResources { get; init; }
}

/// <summary>Provides equipment without a window or a request, and without waiting.</summary>
public sealed class FightEquipmentNode(EquipmentOptions options) : Node, IInitializableNode
{
    private ScriptableSign[]? signs;
    private IFightEquipment? equipment;

    /// <summary>Created on first read, so that it can use the selection of a previous preparation.</summary>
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
        var equipmentFactory = Graph.Resolve<FightEquipmentFactory>();
        var result = equipmentFactory.CurrentEquipment();
        var start = options.FullEquipment?.Value ?? result;
        result.Sword = options.Sword?.Value ?? start.Sword;
        result.Armor = options.Armor?.Value ?? start.Armor;
        result.Bomb = options.Bomb?.Value ?? start.Bomb;
        result.BombQuantity = options.BombQuantity;
        if (signs is not null)
            result.Signs = [.. signs];
        if (options.Effects is { } effects)
        {
            var scripted = new Skill(Graph.Resolve<ICataloguePlayer>)
            {
                SkillEffects = [.. effects.Value],
            };
            result.Skills = [scripted, .. options.OverrideSkills ? [] : result.Skills];
        }

        return options.ConsumesPlayerResources ? equipmentFactory.Consuming(result) : result;
    }
}
