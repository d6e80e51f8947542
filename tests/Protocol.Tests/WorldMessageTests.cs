/*
 * Pins the binary layout of messages: exact bytes for requests, lengths for larger messages, and
 * the values read from bodies put together by hand. The bodies come from Ints, and Read passes
 * them to the reader of a method; both are imported from PlayerMessageTests. Further tests cover
 * what reading does beyond copying, such as dropping entries, converting units and choosing
 * between duplicates.
 */
using static MorvaneWorld.Tests.Protocol.PlayerMessageTests;

namespace MorvaneWorld.Tests.Protocol;

/// <summary>
/// Compares messages about map, fights, workshop and inventory with bytes written by hand. See <see cref="PlayerMessageTests"/>.
/// </summary>
public class WorldMessageTests
{
    /// <summary>
    /// Thirteen numbers, 0 to 12. In CombatEndRequest they take 13 * 4 = 52 bytes; with the flag,
    /// the count and one closing byte that makes 1 + 4 + 52 + 1 = 58.
    /// </summary>
    private static readonly int[] Counters = [.. Enumerable.Range(0, 13)];

    /// <summary>
    /// Integers have four bytes, highest first, so 258 is 0, 0, 1, 2. Lists and texts begin with
    /// their length. Some requests also send a constant that the caller doesn't pass, such as the
    /// -1 before the oil potions. Degrees are sent as whole numbers, multiplied by 100,000: 20.25
    /// becomes 2,025,000.
    /// </summary>
    public static TheoryData<MethodMessageRequestBase, byte[]> Requests => new()
    {
        { new GetMonsterInstancesRequest(["ab", "cde"]), [0, 0, 0, 2, 0, 0, 0, 2, 97, 98, 0, 0, 0, 3, 99, 100, 101] },
        { new CombatEndRequest(true, [258]), [1, 0, 0, 0, 1, 0, 0, 1, 2, 0] },
        { new UseOilPotionsRequest([7]), Ints(-1, 1, 7) },
        { new CraftItemRequest(1, 2, ItemTypeIds.Oils), Ints(1, 2, 4) },
        { new SummonLocalMonstersRequest(16, 5, WireDegrees.FromDegrees(20.25), WireDegrees.FromDegrees(10.5)), Ints(16, 5, 2_025_000, 1_050_000) },
        { new UseLureRequest(2, 3), Ints(0, 2, 3) },
        { new UseSensesRequest(4), Ints(4, 0) },
        { new SellResourcesInventoryItemsRequest(1, 2, 3), Ints(1, 2, 3) },
    };

    public static TheoryData<WireRecord, int> Sizes => new()
    {
        { new GetLocationsByCellRequest([1, 2, 3]), 28 },
        { new CombatEndRequest(true, Counters), 58 },
        { new EndNestCombatRequest(false, 1, 2, Counters), 77 },
        { new CombatEndResponse(), 36 },
        { new GetInventoryResponse(), 44 },
        { new GetPlayerModifiersResponse { Modifiers = [new(), new()] }, 48 },
        { new DropOilResponse(), 9 },
        { new GatherHerbResponse(), 17 },
    };

    /// <summary>
    /// Without enumeration at discovery, the test runner doesn't have to serialize the messages to
    /// list each case.
    /// </summary>
    [Theory, MemberData(nameof(Requests), DisableDiscoveryEnumeration = true)]
    public void Request_has_the_expected_bytes(MethodMessageRequestBase request, byte[] bytes) =>
        Assert.Equal(bytes, request.Serialize().GetByteArray());

    /// <summary>
    /// Capacity equals the message length only because Serialize returns a buffer of exactly the
    /// needed size.
    /// </summary>
    [Theory, MemberData(nameof(Sizes), DisableDiscoveryEnumeration = true)]
    public void Messages_have_the_expected_length(WireRecord message, int size) => Assert.Equal(size, Wire.Serialize(message).Capacity);

    [Theory]
    [InlineData(Method.GetMonsterInstance)]
    [InlineData(Method.EncounterNest)]
    [InlineData(Method.UseLure)]
    [InlineData(Method.EndNestCombat)]
    [InlineData(Method.SummonLocalMonsters)]
    [InlineData(Method.ClaimLegacyBrewers)]
    public void Some_responses_end_after_a_failed_flag(Method method)
    {
        Assert.Equal(1, Wire.Serialize(MethodCatalogue.Find(method)!.NewFailure()).Capacity);
        // The first byte, 2, isn't taken as success, so reading stops after it and leaves the
        // second byte. Were it a success, the reader would go on to the remaining fields.
        var two = new ByteBuffer([2, 0]);
        MethodCatalogue.Find(method)!.ReadResponse(two);
        Assert.Equal(1, two.RemainingToRead());
    }

    [Fact]
    public void Responses_outside_the_method_table_have_the_expected_layout()
    {
        // This one has no flag: it starts with the count of its loot. The boss response below puts
        // a flag before the count.
        Assert.Equal([.. Ints(2, 7, 7)], Wire.Serialize(new EndNestMonsterCombatResponse { Loot = [7, 7] }).GetByteArray());
        Assert.Equal([1, .. Ints(1, 7)], Wire.Serialize(new EndNestBossCombatResponse { Success = true, Loot = [7] }).GetByteArray());
        var slot = new PassSlotAcquiredResponse { Success = true, PassId = 1, PassConditionTypeId = 2, SlotNumber = 3, CurrentProgress = 4 };
        Assert.Equal([1, .. Ints(1, 2, 3, 4)], Wire.Serialize(slot).GetByteArray());
        // The catalogue has no entry for these three, so the tests that look a method up there
        // can't cover them.
        Assert.All(
            [Method.EndNestMonsterCombat, Method.EndNestBossCombat, Method.PassSlotAcquired],
            method => Assert.Null(MethodCatalogue.Find(method)));
    }

    [Fact]
    public void Placements_without_a_location_are_removed()
    {
        // A location: a text of length 1, then three integers.
        byte[] place = [.. Ints(1), (byte)'a', .. Ints(0, 0, 0)];
        // Seven integers, the last of which is read as the instance id.
        byte[] monster = [.. Ints(0, 0, 0, 0, 0, 0, 9)];
        // The flag 0 means failure, yet this response is read to its end. One map entry follows,
        // with the 64-bit key 77 written as 0 and 77 and a list of one location. Of the two
        // monster placements, one names "a" and the other "z", which no location has. The last
        // three zeros are empty lists.
        byte[] body =
        [
            0, .. Ints(1, 0, 77, 1), .. place,
            .. Ints(2), 1, .. Ints(1), (byte)'a', .. monster, 1, .. Ints(1), (byte)'z', .. monster,
            .. Ints(0, 0, 0),
        ];
        var answer = Read<GetLocationsByCellResponse>(Method.GetLocationsByCell, body);
        Assert.False(answer.Success);
        Assert.Equal("a", answer.LocationMap[77][0].PlaceId);
        Assert.Equal("a", Assert.Single(answer.MonsterPlacements).PlaceId);
        Assert.Equal(9, answer.MonsterPlacements[0].Entity!.InstanceId);
    }

    [Fact]
    public void Monster_times_are_in_seconds_and_a_nest_state_keeps_its_lowest_byte()
    {
        // 8 bytes for the spawn time, 4 for the respawn delay and 16 that don't matter here.
        var spawned = new ByteBuffer(28);
        spawned.WriteLong(1_700_000_000_999);
        spawned.WriteInt(600);
        spawned.Write(new byte[16]);
        var monster = Wire.Read(spawned, new MapMonster());
        // The time arrives in milliseconds and is cut, not rounded: the 999 disappears. The delay
        // of 600 is already in seconds.
        Assert.Equal((1_700_000_000, 1_700_000_600), (monster.SpawnTime, monster.GetRespawnTime()));

        // 259 is 256 + 3, so the lowest byte alone gives 3.
        Assert.Equal(NestState.Lured, Wire.Read(new ByteBuffer(Ints(0, 1, 2, 259)), new Nest()).NestState);
    }

    [Fact]
    public void Respawn_order_is_by_time_with_missing_monsters_first()
    {
        // The two times lie 2^33 apart, and the low 32 bits of that difference are all zero. A
        // comparer that cast the difference to int would call them equal.
        Placement<MapMonster>? gone = null, empty = new(1, "e", null), soon = At(10), late = At(10 + (1L << 33));
        Placement<MapMonster>?[] placements = [late, soon, gone, empty];
        Array.Sort(placements, MapMonster.RespawnComparer);
        // Only the last two places are checked. A missing placement and one without a monster
        // compare as equal, so the sort may leave them in either order.
        Assert.Equal([soon, late], placements[2..]);
        Assert.Equal(0, MapMonster.RespawnComparer.Compare(gone, empty));

        static Placement<MapMonster> At(long time) => new(1, "p", new MapMonster { SpawnTime = time });
    }

    [Fact]
    public void Items_with_amount_0_are_not_in_the_inventory()
    {
        // Three pairs of id and amount: 5 of item 1, 0 of item 2 and -2 of item 3, so a negative
        // amount is dropped as well. The 40 zero bytes fill the rest of the response, which is 44
        // bytes long when empty, including the first count.
        byte[] body = [.. Ints(3, 1, 5, 2, 0, 3, -2), .. new byte[8 * 4 + 8]];
        Assert.Equal([1], Read<GetInventoryResponse>(Method.GetInventory, body).IngredientMap.Keys);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void Adding_a_modifier_succeeds_with_result_1(int result, bool success)
    {
        // The leading 4 counts the integers after it; the last line shows that a 3 there is
        // refused. Potions and -1 aren't in the body but are set while reading.
        var answer = Read<AddPlayerModifierResponse>(Method.AddPlayerModifier, Ints(4, result, 8, 100, 200));
        Assert.Equal(success, answer.Success);
        Assert.Equal((8, ItemTypeIds.Potions, -1), (answer.Modifier.Id, answer.Modifier.UsedItemTypeId, answer.Modifier.UsedItemId));
        Assert.Throws<ProtocolException>(() => Read<AddPlayerModifierResponse>(Method.AddPlayerModifier, Ints(3, 1, 2, 3)));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)]
    public void Reading_and_removing_modifiers_succeed_with_result_0(int result, bool success)
    {
        // Here 0 means success, the reverse of adding a modifier.
        Assert.Equal(success, Read<GetPlayerModifiersResponse>(Method.GetPlayerModifiers, Ints(result, 0)).Success);
        Assert.Equal(success, Read<RemovePlayerModifierResponse>(Method.RemovePlayerModifier, Ints(result, 1)).Success);
    }

    [Fact]
    public void Last_of_duplicate_stations_and_recipe_keys_is_used()
    {
        // After the flag and the count come two stations of five integers, both for slot 7, with
        // durability 1 and then 2. The later one replaces the earlier.
        var brewers = Read<GetBrewersResponse>(Method.GetBrewers, [1, .. Ints(2, 7, 1, 9, -1, 0, 7, 2, 9, -1, 0)]).Brewers;
        Assert.Equal(2, Assert.Single(brewers).Value.CurrentDurability);
        // A negative durability ends at 0.
        brewers[7].UpdateCurrentDurability(-5);
        Assert.Equal(0, brewers[7].CurrentDurability);

        // Key 1 comes twice, first with recipe 5, then with 6 and 6. The second list replaces the
        // first instead of joining it, and the repeated recipe is kept once.
        var recipes = Read<GetKnownRecipesResponse>(Method.GetKnownRecipes, Ints(2, 1, 1, 5, 1, 2, 6, 6)).KnownRecipes;
        Assert.Equal([6], recipes[1]);
    }

    /// <summary>
    /// Rounding halves away from zero would give 3 and -3 for the first and last case.
    /// </summary>
    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(1.5, 2)]
    [InlineData(-2.5, -2)]
    public void Halves_are_rounded_to_even(double scaled, int sent) =>
        Assert.Equal(sent, WireDegrees.FromDegrees(scaled / 100_000));
}
