using System.Linq;

namespace Orvel.Engine;

/// <summary>
/// Counts how often parts of the picture get lighter or darker, or saturated red and back, within a second. Two such changes are a flash, and more
/// than three flashes a second can cause a seizure. Changes count if they cover a quarter of a field, which is a third of the picture's width and
/// height. These limits are those of the guidelines for web pages (WCAG 2.3.1).
/// </summary>
/// <param name="leastPart">The part of a field that must change; less than the guidelines' quarter finds more.</param>
/// <param name="movement">
/// When something moves, some of a field gets lighter and some darker. That doesn't count if the smaller of these parts is more than this share of
/// the larger one. A higher value finds more flashes.
/// </param>
internal sealed class FlashCounter(float leastPart = 0.25f, float movement = 0.5f)
{
    /// <summary>The size of the small pictures that it takes.</summary>
    public const int Width = 160, Height = 90;

    public const int MostChanges = 6, MomentsASecond = 60;

    public const int FieldWidth = Width / 3, FieldHeight = Height / 3;

    /// <summary>Fields overlap: the next one begins so many pixels farther on.</summary>
    private const int FieldStep = 4;

    /// <summary>How much light each level of red, green or blue gives.</summary>
    private static readonly float[] s_light = [.. Enumerable.Range(0, 256).Select(static level => ToLinear(level / 255f))];

    private readonly float[] _luminance = new float[Width * Height], _red = new float[Width * Height];

    public Signal Luminance { get; } = new(0.1f, 0.8f, leastPart, movement);

    public Signal Red { get; } = new(1f / 16f, 1f, leastPart, movement);

    /// <param name="pixels">RGBA of <see cref="Width"/> x <see cref="Height"/> pixels, with rows from the bottom.</param>
    /// <param name="moment">The time in sixtieths of a second.</param>
    public void Add(ReadOnlySpan<byte> pixels, int moment)
    {
        for (var i = 0; i < _luminance.Length; i++)
        {
            var (red, green, blue) = (s_light[pixels[i * 4]], s_light[pixels[i * 4 + 1]], s_light[pixels[i * 4 + 2]]);
            _luminance[i] = 0.2126f * red + 0.7152f * green + 0.0722f * blue;
            _red[i] = red >= 0.8f * (red + green + blue) ? red - green - blue : 0f;
        }

        Luminance.Add(_luminance, moment);
        Red.Add(_red, moment);
    }

    private static float ToLinear(float level) => level <= 0.04045f ? level / 12.92f : MathF.Pow((level + 0.055f) / 1.055f, 2.4f);

    /// <summary>A part of the picture, with its changes within the last second.</summary>
    public sealed class Field(int left, int bottom, float leastPart, float movement)
    {
        private readonly Queue<int> _changes = new(16);
        private bool? _hasRisen;

        /// <summary>The moments of the changes.</summary>
        public IReadOnlyCollection<int> Changes => _changes;

        public int Left => left;

        public int Bottom => bottom;

        internal void Add(int[] sums, int moment)
        {
            while (_changes.TryPeek(out var first) && moment - first >= MomentsASecond) _changes.Dequeue();
            const int Row = Width + 1, Up = FieldHeight * Row;
            var at = bottom * Row + left;
            var sum = sums[at + Up + FieldWidth] - sums[at + Up] - sums[at + FieldWidth] + sums[at];
            var (rising, falling) = (sum % Signal.Falling, sum / Signal.Falling);
            var (most, least) = (Math.Max(rising, falling), Math.Min(rising, falling));
            var isLarge = most >= FieldWidth * FieldHeight * leastPart;
            var isMovement = least > most * movement;
            var hasRisen = rising > falling;
            if (!isLarge || isMovement || hasRisen == _hasRisen) return;
            _hasRisen = hasRisen;
            _changes.Enqueue(moment);
        }
    }

    /// <summary>The luminance or the red of all pixels.</summary>
    /// <param name="least">The smallest change that counts.</param>
    /// <param name="brightest">Changes between values above this one don't count.</param>
    /// <param name="leastPart">The same as for <see cref="FlashCounter"/>.</param>
    /// <param name="movement">The same as for <see cref="FlashCounter"/>.</param>
    public sealed class Signal(float least, float brightest, float leastPart, float movement)
    {
        /// <summary>What a pixel that gets darker counts in <see cref="_sums"/>. One that gets lighter counts 1.</summary>
        internal const int Falling = 1 << 16;

        /// <summary>The highest value since a pixel began to rise, or the lowest since it began to fall.</summary>
        private readonly float[] _values = new float[Width * Height];

        /// <summary>Positive for pixels that rose last, negative for those that fell, and 0 before the first change.</summary>
        private readonly float[] _ways = new float[Width * Height];

        /// <summary>The moments at which that began.</summary>
        private readonly int[] _starts = new int[Width * Height];

        private readonly int[] _marks = new int[Width * Height];

        /// <summary>How many pixels below and to the left of a place have begun to rise or fall within the last tenth of a second.</summary>
        private readonly int[] _sums = new int[(Width + 1) * (Height + 1)];

        private bool _hasBegun;

        public Field[] Fields { get; } =
        [
            .. from row in Enumerable.Range(0, (Height - FieldHeight) / FieldStep + 1)
               from column in Enumerable.Range(0, (Width - FieldWidth) / FieldStep + 1)
               select new Field(column * FieldStep, row * FieldStep, leastPart, movement),
        ];

        /// <summary>The field with the most changes within the last second.</summary>
        public Field Worst => Fields.MaxBy(static part => part.Changes.Count)!;

        internal void Add(float[] values, int moment)
        {
            Compare(values, moment);
            for (var y = 0; y < Height; y++)
            {
                var (row, at) = (0, y * (Width + 1) + 1);
                for (var x = 0; x < Width; x++) _sums[at + Width + 1 + x] = _sums[at + x] + (row += _marks[y * Width + x]);
            }

            foreach (var field in Fields) field.Add(_sums, moment);
        }

        private void Compare(float[] values, int moment)
        {
            if (!_hasBegun)
            {
                _hasBegun = true;
                values.CopyTo(_values, 0);
                Array.Fill(_starts, moment - MomentsASecond);
            }

            for (var i = 0; i < values.Length; i += Vector<float>.Count)
            {
                Vector<float> next = new(values, i), value = new(_values, i), way = new(_ways, i);
                var start = new Vector<int>(_starts, i);
                var change = next - value;
                var goesOn = Vector.GreaterThan(change * way, Vector<float>.Zero);
                var isSeen = Vector.GreaterThanOrEqual(Vector.Abs(change), new Vector<float>(least)) &
                    Vector.LessThan(Vector.Min(next, value), new Vector<float>(brightest));
                var turns = Vector.AndNot(isSeen, goesOn);
                way = Vector.ConditionalSelect(turns, change, way);
                start = Vector.ConditionalSelect(turns, new Vector<int>(moment), start);
                Vector.ConditionalSelect(goesOn | turns, next, value).CopyTo(_values, i);
                way.CopyTo(_ways, i);
                start.CopyTo(_starts, i);
                var mark = Vector.ConditionalSelect(Vector.GreaterThan(way, Vector<float>.Zero), Vector<int>.One, new Vector<int>(Falling));
                (mark & Vector.GreaterThan(start, new Vector<int>(moment - MomentsASecond / 10))).CopyTo(_marks, i);
            }
        }
    }
}
