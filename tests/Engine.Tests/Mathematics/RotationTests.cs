namespace Orvel.Engine.Tests;

public sealed class RotationTests
{
    [Theory]
    [InlineData(0f, 90f, 0f, 0f, 0f, 1f, 1f, 0f, 0f)] // a quarter turn to the right
    [InlineData(90f, 0f, 0f, 0f, 0f, 1f, 0f, -1f, 0f)] // looking down
    [InlineData(0f, 0f, 90f, 1f, 0f, 0f, 0f, 1f, 0f)] // rolling left
    [InlineData(90f, 90f, 0f, 0f, 1f, 0f, 1f, 0f, 0f)] // about x first, then about y
    [InlineData(90f, 0f, 90f, 1f, 0f, 0f, 0f, 0f, 1f)] // about z first, then about x
    public void Euler_angles_turn_about_z_then_x_then_y(
        float x, float y, float z, float fromX, float fromY, float fromZ, float toX, float toY, float toZ)
    {
        var turned = Rotations.FromEuler(x, y, z).Rotate(new Vector3(fromX, fromY, fromZ));
        Assert.True(Vector3.Distance(new Vector3(toX, toY, toZ), turned) < 1e-5f, $"{turned}");
    }

    [Fact]
    public void Angles_read_back_between_0_and_360_as_the_same_rotation()
    {
        float[] angles = [-270f, -90f, -30f, 0f, 10f, 89f, 90f, 135f, 180f, 271f, 359f, 360f];
        foreach (var x in angles)
            foreach (var y in angles)
                foreach (var z in angles)
                {
                    var rotation = Rotations.FromEuler(x, y, z);
                    var read = Rotations.ToEuler(rotation);
                    Assert.True(read is { X: >= 0f and < 360f, Y: >= 0f and < 360f, Z: >= 0f and < 360f }, $"{read}");
                    Assert.True(Rotations.Angle(rotation, Rotations.FromEuler(read)) < 0.1f, $"{x} {y} {z} became {read}");
                }

        Assert.Equal(0f, Rotations.ToEuler(Rotations.FromEuler(0f, 360f, 0f)).Y, 1e-3f);
        Assert.Equal(90f, Rotations.ToEuler(Rotations.FromEuler(0f, -270f, 0f)).Y, 1e-3f);
    }

    [Fact]
    public void A_product_turns_about_the_first_rotations_own_axes()
    {
        var lookingRight = Rotations.FromEuler(0f, 90f, 0f);
        var thenRolled = lookingRight * Rotations.FromEuler(0f, 0f, 90f);
        Assert.True(Vector3.Distance(Vector3.UnitX, thenRolled.Rotate(Vector3.UnitZ)) < 1e-5f);
        Assert.True(Vector3.Distance(Vector3.UnitY, thenRolled.Rotate(Vector3.UnitX)) < 1e-5f);
    }

    [Theory]
    [InlineData(0f, 0f, 1f, 0f, 1f, 0f)]
    [InlineData(1f, 2f, -3f, 0f, 1f, 0f)]
    [InlineData(0f, 1f, 0f, 0f, 0f, -1f)]
    [InlineData(0f, -5f, 0f, 0f, 1f, 0f)] // no lean is possible: any roll will do
    [InlineData(0f, 0f, -1f, 1f, 1f, 0f)]
    public void A_look_rotation_has_that_forward_and_leans_towards_up(float x, float y, float z, float upX, float upY, float upZ)
    {
        Vector3 forward = new(x, y, z), up = new(upX, upY, upZ);
        var rotation = Rotations.Look(forward, up);
        Assert.True(Vector3.Distance(forward.Normalized(), rotation.Rotate(Vector3.UnitZ)) < 1e-5f);
        Assert.True(Vector3.Dot(rotation.Rotate(Vector3.UnitY), up) >= -1e-5f);
        Assert.Equal(0f, Vector3.Dot(rotation.Rotate(Vector3.UnitX), up), 1e-4f);
    }
}
