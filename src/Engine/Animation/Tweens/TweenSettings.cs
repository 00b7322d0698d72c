namespace Orvel.Engine;

/// <summary>What can be said of a tween where it is made. Each answers the tween, so that they can follow one another.</summary>
public static class TweenSettings
{
    extension<T>(T tween) where T : struct, ITween
    {
        /// <summary>Tweens ease out unless told otherwise, sequences are even. The overshoot is that of the back eases.</summary>
        public T Ease(Ease ease, float overshoot = Eases.Overshoot)
        {
            if (tween.Reference.Live is { } job)
            {
                job.Ease = ease;
                job.Overshoot = overshoot;
            }

            return tween;
        }

        /// <summary>Waits before the first round.</summary>
        public T Delay(float seconds)
        {
            if (tween.Reference.Live is { } job) job.Delay = MathF.Max(0f, seconds);
            return tween;
        }

        /// <summary>Runs so many rounds; -1 for ever.</summary>
        public T Loop(int rounds = -1, LoopKind kind = LoopKind.Restart)
        {
            if (tween.Reference.Live is { } job)
            {
                job.Loops = rounds < 0 ? TweenJob.Endless : Math.Max(1, rounds);
                job.LoopKind = kind;
            }

            return tween;
        }

        /// <summary>Chooses what moves it on: every frame, or only the game's stage.</summary>
        public T On(TweenClock clock)
        {
            if (tween.Reference.Live is { } job) job.Clock = clock;
            return tween;
        }

        /// <summary>Goes on at its own pace when game time is slowed or stopped.</summary>
        public T Unscaled()
        {
            if (tween.Reference.Live is { } job) job.IgnoresTimeScale = true;
            return tween;
        }

        /// <summary>Belongs to an owner: ends with it, and can be found through it.</summary>
        public T Of(object owner)
        {
            if (tween.Reference.Live is { } job) job.Owner = owner;
            return tween;
        }

        /// <summary>Stays after its end, so that it can be played again.</summary>
        public T Keep()
        {
            if (tween.Reference.Live is { } job) job.IsKept = true;
            return tween;
        }

        /// <summary>Calls something after each step that it makes.</summary>
        public T Each(Action call)
        {
            if (tween.Reference.Live is { } job) job.Each += call;
            return tween;
        }

        /// <summary>Calls something at the end of its last round; not when it is killed.</summary>
        public T Done(Action call)
        {
            if (tween.Reference.Live is { } job) job.Done += call;
            return tween;
        }
    }

    /// <summary>Takes the seconds for units a second: the farther the way, the longer it takes.</summary>
    public static Tween BySpeed(this Tween tween)
    {
        if (TweenReference.Of(tween).Live is ValueTween job) job.IsBySpeed = true;
        return tween;
    }
}
