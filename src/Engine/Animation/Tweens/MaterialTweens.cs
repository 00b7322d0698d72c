namespace Orvel.Engine;

/// <summary>Changes of a material's values. All begin from what the material then shows.</summary>
public static class MaterialTweens
{
    extension(Material material)
    {
        /// <summary>Changes the alpha of a colour and leaves the rest of it.</summary>
        public Tween FadeTo(float alpha, float seconds, string property = "_Color") =>
            new(Doors.Tweens.Start(material, TweenChannel.MaterialColor, new Vector4(alpha), seconds).Named(property).Only(3));

        public Tween ColorTo(Color color, float seconds, string property = "_Color") =>
            new(Doors.Tweens.Start(material, TweenChannel.MaterialColor, color.ToVector4(), seconds).Named(property));

        public Tween FloatTo(string property, float value, float seconds) =>
            new(Doors.Tweens.Start(material, TweenChannel.MaterialFloat, new Vector4(value), seconds).Named(property));

        /// <summary>Moves a texture over the surface.</summary>
        public Tween OffsetTo(Vector2 offset, float seconds, string property = "_MainTex") =>
            new(Doors.Tweens.Start(material, TweenChannel.TextureOffset, new Vector4(offset, 0f, 0f), seconds).Named(property));
    }
}
