namespace MorvaneWorld.Ui;

public static class AnimatorExtensions
{
    /// <summary>
    /// Sets a trigger if the animator has it and is active. Otherwise returns false, because the animation would never report its end.
    /// </summary>
    public static bool TryTrigger(this Animator? animator, string name) => animator.TryTrigger(Animator.Hash(name));

    /// <inheritdoc cref="TryTrigger(Animator?, string)"/>
    public static bool TryTrigger(this Animator? animator, int hash)
    {
        if (animator is not { IsActiveAndEnabled: true })
            return false;
        animator.ResetAnimatorTriggers();
        if (!animator.Parameters.Any(parameter => Animator.Hash(parameter.Name) == hash))
            return false;
        animator.SetTrigger(hash);
        return true;
    }

    public static void ResetAnimatorBools(this Animator animator)
    {
        foreach (var parameter in animator.Parameters)
        {
            if (parameter.Kind == ParameterKind.Bool)
                animator.SetBool(parameter.Name, false);
        }
    }

    public static void ResetAnimatorTriggers(this Animator animator)
    {
        foreach (var parameter in animator.Parameters)
        {
            if (parameter.Kind == ParameterKind.Trigger)
                animator.ResetTrigger(parameter.Name);
        }
    }
}
