/*
 * Drives tests from MethodCatalogue.All, so a new entry is covered without a change here. Each
 * case finds its entry by method, creates a message, fills it through Sample where content
 * matters, and passes it to AssertArrives for a round trip through Wire and the entry's reader.
 */
namespace MorvaneWorld.Tests.Protocol;

/// <summary>Tests for every message of the protocol.</summary>
public class CatalogueTests
{
    public static TheoryData<Method> Requests => [.. MethodCatalogue.All.Where(entry => entry.HasRequest).Select(entry => entry.Method)];
    public static TheoryData<Method> Responses => [.. MethodCatalogue.All.Where(entry => entry.HasResponse).Select(entry => entry.Method)];

    /// <summary>
    /// Reflection finds the concrete request classes of the protocol assembly. Open generic classes
    /// are left out, because an instance from NewRequest has a closed type and would never equal
    /// the open definition.
    /// </summary>
    [Fact]
    public void Every_request_is_listed()
    {
        var listed = MethodCatalogue.All.Where(entry => entry.HasRequest).Select(entry => entry.NewRequest().GetType());
        var requests = typeof(MethodMessageRequestBase).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(MethodMessageRequestBase)) && type is { IsAbstract: false, ContainsGenericParameters: false });
        Assert.Empty(requests.Except(listed));
    }

    [Theory, MemberData(nameof(Requests))]
    public void Requests_are_deserialized_unchanged(Method method)
    {
        var entry = MethodCatalogue.Find(method)!;
        var sent = Sample.Fill(entry.NewRequest());
        AssertArrives(sent, entry.ReadRequest);
    }

    [Theory, MemberData(nameof(Responses))]
    public void Responses_are_deserialized_unchanged(Method method)
    {
        var entry = MethodCatalogue.Find(method)!;
        AssertArrives(Sample.Fill(entry.NewFailure()), entry.ReadResponse);
    }

    /// <summary>
    /// The unfilled failure must survive the round trip too. Its flag is looked up as Success, then
    /// as Result; a response with neither, or with one that is not a bool, gets only the round
    /// trip.
    /// </summary>
    [Theory, MemberData(nameof(Responses))]
    public void New_response_is_a_failure(Method method)
    {
        var entry = MethodCatalogue.Find(method)!;
        var failure = entry.NewFailure();
        AssertArrives(failure, entry.ReadResponse);
        var flag = failure.GetType().GetProperty("Success") ?? failure.GetType().GetProperty("Result");
        if (flag?.PropertyType == typeof(bool))
            Assert.Equal(false, flag.GetValue(failure));
    }

    /// <summary>
    /// Fields are compared through Sample.Fields. The check for zero remaining bytes catches a
    /// reader that stops early although the fields it did read are equal.
    /// </summary>
    private static void AssertArrives<T>(T sent, Func<ByteBuffer, T> read) where T : WireRecord
    {
        var body = Wire.Serialize(sent);
        Assert.Equal(Sample.Fields(sent), Sample.Fields(read(body)));
        Assert.Equal(0, body.RemainingToRead());
        Assert.StartsWith(sent.GetType().Name, sent.ToString());
    }
}
