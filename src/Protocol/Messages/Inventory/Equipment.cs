namespace MorvaneWorld.Protocol;

public sealed class GetEquipmentRequest() : MethodMessageRequestBase(Method.GetEquipment);

/// <summary>The swords and armours that the player owns and wears. Has no flag.</summary>
public sealed class GetEquipmentResponse() : MethodMessageResponseBase(Method.GetEquipment)
{
    public IReadOnlyList<int> Swords { get; set; } = [];
    public IReadOnlyList<int> Armors { get; set; } = [];
    public int EquippedArmor { get; set; }
    public int EquippedSword { get; set; }

    public override void Describe(Wire wire)
    {
        Swords = wire.List(Swords);
        Armors = wire.List(Armors);
        EquippedArmor = wire.Int(EquippedArmor);
        EquippedSword = wire.Int(EquippedSword);
    }
}

public sealed class EquipArmorRequest(int armorId = 0) : IntRequest(Method.EquipArmor, armorId);

/// <summary><see cref="IntResponse.Param"/> is the armour now worn.</summary>
public sealed class EquipArmorResponse(bool result = false, int armorId = 0) : IntResponse(Method.EquipArmor, result, armorId);

public sealed class EquipSwordRequest(int swordId = 0) : IntRequest(Method.EquipSword, swordId);

/// <summary><see cref="IntResponse.Param"/> is the sword now worn.</summary>
public sealed class EquipSwordResponse(bool result = false, int swordId = 0) : IntResponse(Method.EquipSword, result, swordId);
