/*
 * Tests the response that carries other responses as sections: a count, then for each section its
 * method number and directly its body. Results land in Responses by method, and Fault tells why
 * reading ended early. Bodies come from Add and Wire, or by hand from Ints, and Read passes them
 * through the catalogue.
 */
using static MorvaneWorld.Tests.Protocol.PlayerMessageTests;

namespace MorvaneWorld.Tests.Protocol;

public class InitialPlayerDataTests
{
    /// <summary>
    /// Both orders must give the same result, because the method number before each section selects
    /// its reader.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sections_are_read_in_any_order(bool skillsFirst)
    {
        MethodMessageResponseBase[] sections =
            [new GetSkillsResponse { Skills = [4, 5] }, new GetPlayerInfoResponse { Success = true, Name = "Ada" }];
        var sent = new GetInitialPlayerDataResponse();
        foreach (var section in skillsFirst ? sections : sections.Reverse())
            sent.Add(section);

        var read = Read(Wire.Serialize(sent).GetByteArray());

        Assert.Null(read.Fault);
        Assert.Equal([4, 5], ((GetSkillsResponse)read.Responses[Method.GetSkills]).Skills);
        Assert.Equal("Ada", ((GetPlayerInfoResponse)read.Responses[Method.GetPlayerInfo]).Name);
    }

    /// <summary>
    /// Sections carry no length, so after the unknown method 140 the reader cannot tell where the
    /// next one starts. It ends with a fault instead of an exception, and the skills of section 63
    /// remain.
    /// </summary>
    [Fact]
    public void Reading_stops_at_an_unknown_section_and_keeps_the_previous_ones()
    {
        // Skills, then an account deletion, whose body would be valid as a section of facts.
        var read = Read(Ints(3, 63, 0, 140, 59, 0));
        Assert.Equal([Method.GetSkills], read.Responses.Keys);
        Assert.Equal("NonFatalError: GetInitialDataResponse: no handler for method DeleteAccount", read.Fault);
    }

    /// <summary>
    /// Both sections are skills with one entry, 7 and then 8; the later one replaces the earlier
    /// and is not merged with it.
    /// </summary>
    [Fact]
    public void Last_of_duplicate_sections_is_used()
    {
        var read = Read(Ints(2, 63, 1, 7, 63, 1, 8));
        Assert.Equal([8], ((GetSkillsResponse)read.Responses[Method.GetSkills]).Skills);
    }

    /// <summary>
    /// The batch refuses the section in Add, before anything is serialized.
    /// </summary>
    [Fact]
    public void Section_that_is_not_allowed_in_the_batch_cannot_be_sent() =>
        Assert.Throws<ArgumentException>(() => new GetInitialPlayerDataResponse().Add(new PingResponse(true)));

    private static GetInitialPlayerDataResponse Read(byte[] body) =>
        (GetInitialPlayerDataResponse)MethodCatalogue.Find(Method.GetInitialPlayerData)!.ReadResponse(new ByteBuffer(body));
}
