/*
 * Builds the avatar in a child container, so that its parts and controllers are bound apart from
 * the rest of the game. Build wraps the template so that Install runs on the parts of the fresh
 * copy, and completes the scope afterwards.
 */
namespace MorvaneWorld.Character;

/// <summary>Bindings of one avatar, in its own scope.</summary>
public sealed class PlayerInstaller(PlayerParts parts) : Installer
{
    /// <summary>Creates an avatar with its scope.</summary>
    public static SceneObject Build(Template template, Container parent)
    {
        var scope = new Container(parent, "Avatar");
        parent.Own(scope);
        // The parts to bind exist only once the template has run, so the bindings are installed
        // inside it, before Copy returns.
        Template installed = () =>
        {
            var avatar = template();
            scope.Install(new PlayerInstaller(avatar.Require<PlayerParts>()));
            return avatar;
        };
        var built = installed.Copy(container: scope);
        // Must follow the copy, as the bindings are not there earlier.
        scope.Complete();
        return built;
    }

    public override void Install(Container container)
    {
        container.BindInstance(parts.Object, PlayerIds.PlayerObject);
        container.BindInstance(parts.RendererObject, PlayerIds.RendererObject);
        container.BindInstance(parts.MorvaneSensesIndicator, PlayerIds.MorvaneSensesIndicator);
        container.BindInstance(parts.HorseController, PlayerIds.HorseController);
        container.BindInstance(parts.Figure, PlayerIds.Figure);
        container.Bind<PlayerAnimationHandler>().AndInterfaces().AtOnce();
        container.Bind<PlayerController>().AndInterfaces().AtOnce();
        container.Install(new PlayerCustomizationInstaller(parts));
    }
}
