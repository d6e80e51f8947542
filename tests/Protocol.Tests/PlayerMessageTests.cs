/*
 * Pins the layout of single messages. Requests are serialized and compared with literal bytes or
 * sizes, while responses are read from bodies built with Ints and checked field by field. Most
 * bodies go through the helper Read, which finds the reader in MethodCatalogue. Several tests fix
 * what a count means, because some messages count integers and others count entries.
 */
using System.Buffers.Binary;
using System.Globalization;

namespace MorvaneWorld.Tests.Protocol;

/// <summary>
/// Compares messages about the player with bytes written by hand, so that an error cannot be hidden by equal errors in reader and writer.
/// </summary>
public class PlayerMessageTests
{
    /// <summary>
    /// The count before the facts is the number of integers: three facts give 6. In the purchase
    /// with automatic equipping each list has its own count, so the empty one is a single 0 before
    /// 1, 9.
    /// </summary>
    public static TheoryData<MethodMessageRequestBase, byte[]> Requests => new()
    {
        { new GetPlayerInfoRequest(), [] },
        { new SetGenderRequest(1), [1] },
        { new TrackQuestRequest(TrackQuestRequest.NONE), Ints(-1) },
        { new BuyShopBundleRequest(7, 258), [0, 0, 0, 7, 0, 0, 0, 0, 0, 0, 1, 2] },
        { new SetFactsRequest(new Dictionary<int, int> { [1] = 10, [2] = 20, [3] = 30 }), Ints(6, 1, 10, 2, 20, 3, 30) },
        { new BuyAutoEquipItemsRequest([], [9], 7), Ints(0, 1, 9, 7) },
        { new LogRequest<object>(new { }), [0, 0, 0, 2, (byte)'{', (byte)'}'] },
        { new SetNameRequest("é"), [0, 0, 0, 2, 0xC3, 0xA9] },
    };

    [Theory, MemberData(nameof(Requests), DisableDiscoveryEnumeration = true)]
    public void Request_has_the_expected_bytes(MethodMessageRequestBase request, byte[] bytes) =>
        Assert.Equal(bytes, request.Serialize().GetByteArray());

    /// <summary>
    /// The texts add 4 and 3 bytes and the receipt 5, for 44 in all; their length fields are
    /// already part of the 32.
    /// </summary>
    [Fact]
    public void Store_purchase_has_32_bytes_plus_texts_and_receipt()
    {
        var model = new BuyShopInAppBundleRequestModel { ShopName = "Fake", IsoCurrencyCode = "EUR", Receipt = [1, 2, 3, 4, 5] };
        Assert.Equal(32 + 4 + 3 + 5, new BuyShopInAppBundleRequest(model).Serialize().Capacity);
    }

    /// <summary>
    /// Fractions of a hundredth are cut off, not rounded: 0.999 gives 99. The calculation must stay
    /// in decimal, as 1.15 times 100 in double is slightly below 115 and would be cut to 114.
    /// Prices are texts because attributes cannot hold decimals.
    /// </summary>
    [Theory]
    [InlineData("4.99", 499)]
    [InlineData("0.999", 99)]
    [InlineData("1.15", 115)]
    [InlineData("0", 0)]
    public void Price_is_sent_in_hundredths(string price, int sent) =>
        Assert.Equal(sent, BuyShopInAppBundleRequestModel.InHundredths(decimal.Parse(price, CultureInfo.InvariantCulture)));

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(255, false)]
    public void Only_1_means_success(byte flag, bool result) =>
        Assert.Equal(result, Read<PingResponse>(Method.Ping, [flag]).Result);

    /// <summary>
    /// The result is a four-byte code where 0 is success, the reverse of the one-byte flag in other
    /// responses.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Claiming_a_contract_succeeds_with_0(int code, bool success) =>
        Assert.Equal(success, Read<ClaimDailyContractResponse>(Method.ClaimDailyQuest, Ints(code, 5)).Success);

    /// <summary>
    /// The body stops after 42, and the reader must accept that as complete. The amounts 100 and 42
    /// become changes of currencies 2 and 3, and the 3 before the two flag bytes is the head.
    /// </summary>
    [Fact]
    public void Player_info_without_statistics_ends_with_the_hard_currency()
    {
        byte[] body = [1, .. Ints(0, 100, 5, 3), 1, 1, .. Ints(0, 42)];
        var info = Read<GetPlayerInfoResponse>(Method.GetPlayerInfo, body);
        Assert.Equal([new(2, 100), new(3, 42)], info.PlayerStateChanges);
        Assert.Equal((Gender.Female, true, 3), (info.Gender, info.TutorialFinished, info.Head));
    }

    /// <summary>
    /// Each trophy takes two integers, so 4 means two trophies. An odd count is rounded up, as 3
    /// also gives two, and a negative one gives an empty list.
    /// </summary>
    [Theory]
    [InlineData(4, 2)]
    [InlineData(3, 2)]
    [InlineData(0, 0)]
    [InlineData(-4, 0)]
    public void Trophy_count_is_the_number_of_integers(int numbers, int trophies) =>
        Assert.Equal(trophies, Read<GetAchievementsResponse>(Method.GetAchievements, [1, .. Ints(numbers, 1, 10, 2, 20)]).Achievements.Count);

    /// <summary>
    /// An item takes two integers here as well, but an odd count is not rounded up: 5 gives two
    /// items, not three.
    /// </summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(4, 2)]
    [InlineData(0, 0)]
    public void Pending_reward_count_is_the_number_of_integers(int numbers, int items) =>
        Assert.Equal(items, Read<ResolveRewardsResponse>(Method.ResolveRewards, [1, .. Ints(numbers, 9, 1, 9, 2, 9)]).Items.Count);

    /// <summary>
    /// The exit counts in UTF-8 bytes: "é" has 2, so with three facts the size is 16 + 2 + 24 = 42.
    /// </summary>
    [Theory]
    [InlineData("ab", 0, 18)]
    [InlineData("é", 3, 42)]
    public void Graph_end_has_16_bytes_plus_exit_and_8_per_fact(string exit, int facts, int bytes) =>
        Assert.Equal(bytes, new EndBGRequest(1, exit, Enumerable.Range(0, facts).ToDictionary(fact => fact)).Serialize().Capacity);

    /// <summary>
    /// The pair 1, 7 is kept as a slot, while the pair 2, 0 is dropped, so callers find no key for
    /// a type without progress. The entry with zeros at the end is dropped in the same way.
    /// </summary>
    [Fact]
    public void Empty_pass_progress_is_omitted()
    {
        byte[] body = [1, .. Ints(1, 2, 1, 7, 2, 0, 1, 2, 0, 0)];
        var progress = Read<GetPassProgressResponse>(Method.GetPassProgress, body);
        Assert.Equal(7, progress.AchievedSlots[PassConditionType.Exclusive]);
        Assert.DoesNotContain(PassConditionType.Experience, progress.AchievedSlots.Keys);
        Assert.Empty(progress.ConditionTypeCurrentProgress);
    }

    /// <summary>
    /// A failed response of these methods is the flag byte alone, so its reader must not expect
    /// further fields after a 0.
    /// </summary>
    [Theory]
    [InlineData(Method.GetPassProgress)]
    [InlineData(Method.ClaimPassSlotRewards)]
    [InlineData(Method.GetMonsterEventProgress)]
    [InlineData(Method.ClaimMonsterEvent)]
    [InlineData(Method.GetCurrentObjective)]
    [InlineData(Method.SetCurrentObjective)]
    [InlineData(Method.EndBehaviourGraph)]
    public void Some_responses_end_after_a_failed_flag(Method method) =>
        Assert.Equal(1, Wire.Serialize(MethodCatalogue.Find(method)!.NewFailure()).Capacity);

    /// <summary>
    /// After the eight-byte number and an empty list come two items of three integers. Only the
    /// item 10, 2, 100 is a currency and yields 100 of currency 2; the item 3, 5, 100 must not
    /// reach the wallet.
    /// </summary>
    [Fact]
    public void Only_currencies_of_a_friends_response_are_added_to_the_wallet()
    {
        byte[] body = [0, 0, 0, 0, 0, 0, 0, 9, .. Ints(0, 2, 3, 5, 100, 10, 2, 100)];
        Assert.Equal([new(2, 100)], Read<GetFriendsResponse>(Method.GetFriends, body).PlayerStateChanges);
    }

    /// <summary>
    /// Eight bytes for the leading number and four for each of the two empty lists.
    /// </summary>
    [Fact]
    public void Empty_friends_response_has_16_bytes() =>
        Assert.Equal(16, Wire.Serialize(new GetFriendsResponse()).Capacity);

    /// <summary>
    /// Here the count is the number of facts, unlike in SetFactsRequest. Both pairs have the key 5,
    /// and the second value replaces the first without an exception for the duplicate key.
    /// </summary>
    [Theory]
    [InlineData(Method.GetAllFacts)]
    [InlineData(Method.GetFacts)]
    public void Last_value_of_a_duplicate_fact_is_used(Method method)
    {
        var facts = MethodCatalogue.Find(method)!.ReadResponse(new ByteBuffer(Ints(2, 5, 1, 5, 2)));
        Assert.Equal(2, facts is GetAllFactsResponse all ? all.Facts[5] : ((GetFactsResponse)facts).Facts[5]);
    }

    /// <summary>
    /// Only one integer follows the count, so the count must be checked against the remaining
    /// bytes.
    /// </summary>
    [Theory]
    [InlineData(Method.GetSkills)]
    [InlineData(Method.GetAllFacts)]
    [InlineData(Method.GetKilledMonsters)]
    [InlineData(Method.GetInitialPlayerData)]
    public void Count_that_exceeds_the_remaining_bytes_is_refused(Method method) =>
        Assert.Throws<ByteBufferOverflowException>(() => MethodCatalogue.Find(method)!.ReadResponse(new ByteBuffer(Ints(int.MaxValue, 1))));

    /// <summary>
    /// Does not check that the body was read to its end; the trophy and reward tests with a count
    /// of 0 leave integers unread.
    /// </summary>
    internal static T Read<T>(Method method, byte[] body) where T : MethodMessageResponseBase =>
        (T)MethodCatalogue.Find(method)!.ReadResponse(new ByteBuffer(body));

    /// <summary>
    /// Writes each number as four big-endian bytes without using ByteBuffer, so an error in its
    /// byte order cannot cancel itself out in these tests.
    /// </summary>
    internal static byte[] Ints(params ReadOnlySpan<int> numbers)
    {
        var bytes = new byte[numbers.Length * 4];
        for (var i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(i * 4), numbers[i]);
        return bytes;
    }
}
