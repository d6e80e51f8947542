namespace MorvaneWorld.Combat;

/// <summary>The player's equipment in one fight.</summary>
public interface IFightEquipment
{
    Armor? Armor { get; set; }

    Bomb? Bomb { get; set; }

    int BombQuantity { get; set; }

    List<ScriptableSign> Signs { get; set; }

    List<Skill> Skills { get; set; }

    Sword? Sword { get; set; }

    /// <summary>Effects of oils, potions and other temporary modifiers.</summary>
    List<CombatEffect> CombatEffects { get; set; }

    /// <summary>Called when the fight starts.</summary>
    void StartUsing();

    void StopUsing();
}

/// <summary>Equipment without an inventory behind it: consumables cost the player nothing.</summary>
public sealed class FightEquipment : IFightEquipment
{
    public FightEquipment()
    {
    }

    public FightEquipment(Sword? sword, Bomb? bomb, List<ScriptableSign> signs, int bombQuantity, Armor? armor, List<Skill> skills)
    {
        Sword = sword;
        Bomb = bomb;
        Signs = signs;
        BombQuantity = bombQuantity;
        Armor = armor;
        Skills = skills;
    }

    public Armor? Armor { get; set; }

    public Bomb? Bomb { get; set; }

    public int BombQuantity { get; set; }

    public List<ScriptableSign> Signs { get; set; } = [];

    public List<Skill> Skills { get; set; } = [];

    public Sword? Sword { get; set; }

    public List<CombatEffect> CombatEffects { get; set; } = [];

    public void StartUsing()
    {
    }

    public void StopUsing()
    {
    }
}
