using MorvaneWorld.Data;

namespace MorvaneWorld.Encounter;

public static class Weaknesses
{
    /// <summary>Returns the first vulnerability of the monster that a sword or bomb exploits.</summary>
    public static Vulnerability? HitBy(this Monster monster, Item? item) => monster.Vulnerabilities.FirstOrDefault(weakness => item switch
    {
        Sword { SwordType: SwordType.Steel } => weakness.EqualsType(Vulnerability.Type.Steel),
        Sword { SwordType: SwordType.Silver } => weakness.EqualsType(Vulnerability.Type.Silver),
        Bomb bomb => weakness.Matches(bomb.BombData.DmgByType),
        _ => false,
    });
}
