namespace Orvel.Patterns.Observer;

internal static class SubjectList
{
    /// <summary>Registers an observer with each subject that exists.</summary>
    public static void Register(List<Subject?> subjects, IObserver observer)
    {
        foreach (var subject in subjects)
            if (subject.Exists()) subject.RegisterObserver(observer);
    }
}
