/*
 * Sets up the player's character for a page without a server. The one object is installer, outfit
 * and client worker at once: Install registers the assets, binds itself as the worker and passes
 * itself to the character feature as the outfit.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A player without a server, with an outfit chosen by the page.</summary>
internal sealed class GalleryPlayer(string head, string armor, string sword, Gender gender = Gender.Male)
    : Installer, IPlayerOutfit, IClientWorker
{
    public Gender Gender => gender;

    public Sword? Sword { get; } = new() { Slug = sword };

    /// <summary>
    /// Armor takes its gender through a function, unlike sword and head, which need just the slug.
    /// </summary>
    public Armor? Armor { get; } = new(() => gender) { Slug = armor };

    public Head? Head { get; } = new() { Slug = head };

    public override void Install(Container container)
    {
        // The table is filled by both sources before the installer receives it.
        var table = new AssetTable();
        new CharacterFeature().Assets(table);
        ScreenEffects.AddTo(table);
        container.Install(new AddressablesInstaller(table));
        container.BindInstance<IClientWorker>(this);
        container.BindInstance(Stub.Of<IBehaviourGraphModule>());
        container.Bind<IFactDatabaseModule, MockFactDatabaseModule>();
        container.Install(CharacterFeature.OnMap(this));
    }

    /// <summary>
    /// Requests are dropped, and no answer follows.
    /// </summary>
    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
    }
}
