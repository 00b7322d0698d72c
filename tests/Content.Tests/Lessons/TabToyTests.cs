using Orvel.Content.Lessons;

namespace Orvel.Content.Tests.Lessons;

public sealed class TabToyTests : ContentTest
{
    [Theory]
    [InlineData(eGridTrayType.EPIC_GRID_OBJECTS)]
    [InlineData(eGridTrayType.DECORATIONS)]
    [InlineData(eGridTrayType.CARS)]
    public void Toys_that_explain_a_tab_do_not_touch_the_frame_of_their_popup_while_they_hop(eGridTrayType tab)
    {
        var toys = Resources.Load<SceneObject>(TabToys.PathOf(tab))!.Clone();
        var farthest = Vector2.Zero;
        Host.RunUntil(() =>
        {
            foreach (var part in toys.GetAllInChildren<MeshRenderer>())
                foreach (var corner in part.Mesh!.Vertices) farthest = Vector2.Max(farthest, Vector2.Abs(part.Transform.TransformPoint(corner).XY()));
            return false;
        }, 2f);
        // The picture's middle is at 0, and half of it is 280 x 157 units large.
        Assert.InRange(farthest.X, 100f, 270f);
        Assert.InRange(farthest.Y, 100f, 147f);
    }
}
