namespace Orvel.UI.Animations;

/// <summary>Sets parameters on several animators at once. Ids are hashes of the parameters' names.</summary>
public interface IAnimatorCollection
{
    void ResetTrigger(int id);

    void SetBool(int id, bool value);

    void SetFloat(int id, float value);

    void SetInteger(int id, int value);

    void SetTrigger(int id);
}

/// <summary>A list of animators whose parameters are set together. Null and destroyed animators are skipped.</summary>
public sealed class AnimatorList : List<Animator?>, IAnimatorCollection
{
    public AnimatorList()
    {
    }

    public AnimatorList(IEnumerable<Animator?> collection)
        : base(collection)
    {
    }

    public AnimatorList(int capacity)
        : base(capacity)
    {
    }

    public void ResetTrigger(int id)
    {
        foreach (var animator in this)
            if (animator.Exists()) animator.ResetTrigger(id);
    }

    public void SetBool(int id, bool value)
    {
        foreach (var animator in this)
            if (animator.Exists()) animator.SetBool(id, value);
    }

    public void SetFloat(int id, float value)
    {
        foreach (var animator in this)
            if (animator.Exists()) animator.SetFloat(id, value);
    }

    public void SetInteger(int id, int value)
    {
        foreach (var animator in this)
            if (animator.Exists()) animator.SetInt(id, value);
    }

    public void SetTrigger(int id)
    {
        foreach (var animator in this)
            if (animator.Exists()) animator.SetTrigger(id);
    }
}
