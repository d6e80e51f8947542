namespace MorvaneWorld.Content.People;

/// <summary>Models and pictures of the story's characters and of their props.</summary>
public sealed class PeopleFeature : Feature
{
    public override void Assets(AssetTable table)
    {
        foreach (var member in Cast.All)
        {
            table.AddSlow(member.Address, () => PersonTemplate.Of(member));
            table.AddAsync(member.FaceAddress, () => FacePicture.Draw(member));
        }

        foreach (var prop in HeldProps.All)
            table.AddSlow(HeldProps.AddressOf(prop), () => HeldProps.Of(prop));
    }
}
