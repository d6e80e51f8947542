using MorvaneWorld.Protocol;
using static MorvaneWorld.Tests.Protocol.PlayerMessageTests;

namespace MorvaneWorld.Tests.Protocol;

public class InitialPlayerDataTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Sections_arrive_whatever_their_order(bool skillsFirst)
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

    [Fact]
    public void Reading_stops_at_a_section_that_nobody_can_read_and_keeps_what_came_before()
    {
        // Skills, then an account's deletion with a body that would itself look like a section of facts.
        var read = Read(Ints(3, 63, 0, 140, 59, 0));
        Assert.Equal([Method.GetSkills], read.Responses.Keys);
        Assert.Equal("NonFatalError: GetInitialDataResponse: no handler for method DeleteAccount", read.Fault);
    }

    [Fact]
    public void The_later_of_two_equal_sections_holds()
    {
        var read = Read(Ints(2, 63, 1, 7, 63, 1, 8));
        Assert.Equal([8], ((GetSkillsResponse)read.Responses[Method.GetSkills]).Skills);
    }

    [Fact]
    public void A_section_outside_the_batch_cannot_be_sent() =>
        Assert.Throws<ArgumentException>(() => new GetInitialPlayerDataResponse().Add(new PingResponse(true)));

    private static GetInitialPlayerDataResponse Read(byte[] body) =>
        (GetInitialPlayerDataResponse)MethodCatalogue.Find(Method.GetInitialPlayerData)!.ReadResponse(new ByteBuffer(body));
}
