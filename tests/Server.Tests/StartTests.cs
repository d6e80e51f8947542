/*
 * Checks what the server demands of its content at the start and what a player receives with the
 * first request for data. That request answers with a batch of responses, keyed by method, from
 * which the tests take single sections.
 */
namespace MorvaneWorld.Tests.Server;

public class StartTests
{
    /// <summary>
    /// Numbers of the methods expected in the batch. They must stay in ascending order, because the
    /// test sorts the keys before it compares.
    /// </summary>
    private static readonly int[] Sections = [3, 5, 6, 7, 9, 20, 24, 27, 43, 56, 59, 60, 63, 69, 70, 79, 83, 91, 94, 112, 117, 122, 131];

    [Fact]
    public void Server_does_not_start_without_a_number_of_its_rules()
    {
        // The rule is removed before the start, and the exception has to name it, so that whoever
        // edits the content can find it.
        using var content = new EditedContent().Edit("catalogue/configuration.json", json =>
            json["game_configuration"]!.AsArray().RemoveAll(row => (string?)row!["param_name"] == "nestDailyLimit"));

        Assert.Contains("nestDailyLimit", Assert.Throws<IOException>(() => content.StartServer()).Message);
    }

    [Fact]
    public void Skill_of_a_reached_level_is_added_at_the_next_start()
    {
        const int glassShelf = 11;
        using var bench = new RuleBench();
        // Setting the level directly skips whatever a normal rise in level does, so the skill has
        // to come from the request for initial data.
        bench.Player.Progress.Level = 10;

        bench.Do<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        Assert.Contains(glassShelf, bench.Player.Progress.Skills);
    }

    [Fact]
    public void New_player_gets_all_sections_and_initial_items()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);

        var batch = client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());

        Assert.Null(batch.Fault);
        Assert.Equal(Sections, batch.Responses.Keys.Select(method => (int)method).Order());
        var info = (GetPlayerInfoResponse)batch.Responses[Method.GetPlayerInfo];
        Assert.True(info.Success && info.TutorialFinished && info.PlayerStats[PlayerStatType.Health] > 0
            && info.PlayerStats[PlayerStatType.Attack] > 0);
        var gear = (GetEquipmentResponse)batch.Responses[Method.GetEquipment];
        Assert.Contains(gear.EquippedSword, gear.Swords);
        Assert.Contains(gear.EquippedArmor, gear.Armors);
        Assert.True(((GetPassProgressResponse)batch.Responses[Method.GetPassProgress]).AchievedSlots[PassConditionType.Experience] >= 1);
        Assert.NotEmpty(((GetBrewersResponse)batch.Responses[Method.GetBrewers]).Brewers);
        Assert.NotEmpty(((GetSkillsResponse)batch.Responses[Method.GetSkills]).Skills);
    }
}
