namespace MorvaneWorld.Protocol;

public sealed class GetEquipmentRequest() : MethodMessageRequestBase(Method.GetEquipment);

/// <summary>The player's swords and armours, and which are equipped. Has no success flag.</summary>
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

/// <summary><see cref="IntResponse.Param"/> is the equipped armour.</summary>
public sealed class EquipArmorResponse(bool result = false, int armorId = 0) : IntResponse(Method.EquipArmor, result, armorId);

public sealed class EquipSwordRequest(int swordId = 0) : IntRequest(Method.EquipSword, swordId);

/// <summary><see cref="IntResponse.Param"/> is the equipped sword.</summary>
public sealed class EquipSwordResponse(bool result = false, int swordId = 0) : IntResponse(Method.EquipSword, result, swordId);
