namespace Orvel.Engine.Tests.Objects;

public sealed partial class CloningTests : EngineTest
{
    [Fact]
    public void A_live_tree_is_copied_with_its_inner_references_and_shares_what_lies_outside()
    {
        var settings = DataAsset.Create<Settings>();
        var outside = new SceneObject("Outside").Add<Part>();
        var root = new SceneObject("Root").Add<Part>();
        var child = new SceneObject("Child", root.Transform).Add<Part>();
        root.Other = child;
        root.Settings = settings;
        root.Place = child.Transform;
        child.Other = root;
        child.Home = root.SceneObject;
        child.Friend = outside;
        root.SceneObject.Tag = "Finish";
        root.SceneObject.Layer = 5;
        child.Enabled = false;
        Frames(1);

        var copy = root.Clone();

        var copiedChild = copy.Other!;
        Assert.Equal(("Root(Clone)", "Child", "Finish", 5), (copy.Name, copiedChild.Name, copy.SceneObject.Tag, copy.SceneObject.Layer));
        Assert.NotSame(child, copiedChild);
        Assert.Same(copy.Transform.Children[0], copy.Place);
        Assert.Same(copy.Place, copiedChild.Transform);
        Assert.Equal<object?>([settings, copy, copy.SceneObject, outside], [copy.Settings, copiedChild.Other, copiedChild.Home, copiedChild.Friend]);
        Assert.True(copy.Enabled && !copiedChild.Enabled);
    }

    [Fact]
    public void The_whole_copy_is_wired_before_its_first_callback_which_may_clone_too()
    {
        Resources.RegisterTemplate("Nest", () =>
        {
            var nest = new SceneObject("Nest").Add<Nest>();
            nest.Inner = new SceneObject("Egg", nest.Transform).Add<Part>();
            nest.Generations = 3;
            return nest.SceneObject;
        });

        var copy = Resources.Load<Nest>("Nest")!.Clone();

        var generations = 0;
        for (var at = copy; at is not null; at = at.Child, generations++) Assert.True(at.WasWired);
        Assert.Equal(4, generations);
        Assert.False(Resources.Load<Nest>("Nest")!.WasWired);
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_copy_stands_at_the_root_of_the_active_scene_or_under_its_parent_with_the_local_placement()
    {
        var parent = new SceneObject("Parent").Transform;
        parent.Position = new Vector3(10f, 0f, 0f);
        parent.LocalScale = new Vector3(2f);
        var source = new SceneObject("Source", parent);
        source.Transform.LocalPosition = new Vector3(1f, 2f, 3f);
        source.Transform.LocalEuler = new Vector3(0f, 90f, 0f);
        source.SetActive(false);

        var alone = source.Clone();
        var below = source.Clone(parent);
        var placed = source.Clone(new Vector3(4f, 0f, 0f), Quaternion.Identity, parent);

        Assert.Equal((null, Scenes.Active), (alone.Transform.Parent, alone.Scene));
        Assert.Equal(new Vector3(1f, 2f, 3f), alone.Transform.Position);
        Assert.Equal(new Vector3(12f, 4f, 6f), below.Transform.Position);
        Assert.Equal(new Vector3(4f, 0f, 0f), placed.Transform.Position);
        Assert.Equal(Quaternion.Identity, placed.Transform.Rotation);
        Assert.False(alone.ActiveSelf || below.ActiveSelf);
    }

    [Fact]
    public void What_is_destroyed_can_not_be_copied()
    {
        var source = new SceneObject("Source");
        source.DestroyNow();
        Assert.Contains("Source", Assert.Throws<InvalidOperationException>(() => source.Clone()).Message);
    }

    private sealed partial class Settings : DataAsset;

    private partial class Part : Behaviour
    {
        [Copied] public Part? Other;
        [Copied] public Part? Friend;
        [Copied] public SceneObject? Home;
        [Copied] public Transform? Place;
        [Copied] public Settings? Settings;
    }

    private sealed partial class Nest : Behaviour
    {
        [Copied] public Part? Inner;
        [Copied] public int Generations;
        public Nest? Child;
        public bool WasWired;

        protected override void OnCreate()
        {
            WasWired = Inner!.Transform.Parent == Transform && Inner.SceneObject.IsActive;
            if (Generations-- > 0) Child = this.Clone();
        }
    }
}
