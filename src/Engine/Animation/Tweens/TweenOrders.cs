namespace Orvel.Engine;

/// <summary>What a running tween can be told and asked, also from inside its own callbacks.</summary>
public static class TweenOrders
{
    extension<T>(T tween) where T : struct, ITween
    {
        /// <summary>True until the tween has ended; one that is kept stays until it is killed.</summary>
        public bool IsAlive => tween.Reference.Live is not null;

        /// <summary>True while it moves or waits for its delay; false when paused or at its end.</summary>
        public bool IsPlaying => tween.Reference.Live is { IsPaused: false, IsComplete: false };

        /// <summary>True once it has reached its end, also inside what is called there.</summary>
        public bool IsComplete => tween.Reference.Live is { IsComplete: true };

        /// <summary>How far the present round is, 0 to 1, before the ease.</summary>
        public float Ratio => tween.Reference.Live?.Ratio ?? 0f;

        /// <summary>Ends it where it stands, or at its end. Nothing of it runs any more.</summary>
        public void Kill(bool complete = false) => tween.Reference.Live?.Kill(complete);

        /// <summary>Goes to the end at once; what was due until then runs. Endless tweens ignore it.</summary>
        public void Complete() => tween.Reference.Live?.Complete();

        public T Pause()
        {
            tween.Reference.Live?.Pause();
            return tween;
        }

        public T Play()
        {
            tween.Reference.Live?.Play();
            return tween;
        }

        /// <summary>Goes back to its start values and waits there until it is played.</summary>
        public T Rewind()
        {
            tween.Reference.Live?.Rewind();
            return tween;
        }

        /// <summary>Begins anew from its first start values, delay included.</summary>
        public T Restart()
        {
            tween.Reference.Live?.Restart();
            return tween;
        }

        /// <summary>Shows a moment, delay included, and calls nothing on the way there.</summary>
        public T GoTo(float seconds)
        {
            tween.Reference.Live?.GoTo(seconds);
            return tween;
        }
    }
}
