/*
 * Shows one creature per page on a stage scaled to its size. Open builds the full creature and
 * adds a Performer, whose endless routine drives the animator through the "Speed" value, a direct
 * Play and triggers, with pauses long enough to watch each movement.
 */
using System.Collections;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Shows each creature with its animations: idle, walking, threatening and attacking.</summary>
public sealed class CreaturePages : GalleryEntry
{
    private readonly string creature;

    public CreaturePages() : this(CreatureLibrary.Names[0])
    {
    }

    private CreaturePages(string creature) => this.creature = creature;

    public override string Name => creature;

    public override string About => $"Stands, walks and attacks ({CreatureLibrary.Find(creature).Skeleton})";

    protected override IEnumerable<GalleryEntry> Entries => CreatureLibrary.Names.Select(name => new CreaturePages(name));

    public override void Open()
    {
        var size = CreatureLibrary.Mesh(creature).Bounds.Size;
        // The largest of height, width and 80% of the depth. A size of 1 by 2 by 3 gives 2.4, and
        // both stage measures grow in proportion.
        var reach = MathF.Max(MathF.Max(size.Y, size.Z * 0.8f), size.X);
        var shown = CreatureTemplate.Build(creature);
        shown.Transform.EulerAngles = new(0, 148, 0);
        shown.Add(new Performer());
        Stage.Build(reach * 3.1f, reach * 0.42f, shadowTarget: shown.Transform);
    }

    private sealed class Performer : Component
    {
        protected override void OnStarted() => StartRoutine(Perform());

        private IEnumerator Perform()
        {
            var animator = Object.Require<Animator>();
            while (true)
            {
                yield return Wait.Seconds(2.5f);
                // Just above the walk's 1.2 in the blend of MonsterPlan, so this is nearly pure
                // walking; 4 below is the full run.
                animator.SetFloat("Speed", 1.3f);
                yield return Wait.Seconds(3);
                animator.SetFloat("Speed", 4);
                yield return Wait.Seconds(2);
                animator.SetFloat("Speed", 0);
                yield return Wait.Seconds(1);
                // MonsterPlan has no trigger for "engage", so the state is entered by name.
                animator.Play("engage");
                yield return Wait.Seconds(3);
                animator.SetTrigger("attack");
                yield return Wait.Seconds(2);
                animator.SetTrigger("heavy_attack");
                yield return Wait.Seconds(2.5f);
            }
        }
    }
}
