namespace MorvaneWorld.Graphs;

public enum Presentationtype
{
    Monster = 0,
    Npc = 1,
}

/// <summary>The monster or character presented in the enviro.</summary>
public interface IPresentationData
{
    Presentationtype PresentationType { get; }

    /// <summary>Can be empty for a monster, which is then identified by <see cref="PoiInstanceType"/>.</summary>
    string Slug { get; set; }

    /// <summary>The monster's catalogue id; -1 for a character.</summary>
    int PoiInstanceType { get; }
}

/// <summary>A character that is not on the map.</summary>
public sealed class NonPoiInstanceData(string slug = "") : IPresentationData
{
    public Presentationtype PresentationType => Presentationtype.Npc;

    public string Slug { get; set; } = slug;

    public int PoiInstanceType => -1;

    public override string ToString() => Slug;
}

/// <summary>A monster that is not on the map, such as in the bestiary.</summary>
public sealed class PresentedMonster(string slug) : IPresentationData
{
    public Presentationtype PresentationType => Presentationtype.Monster;

    public string Slug { get; set; } = slug;

    public int PoiInstanceType => -1;
}
