namespace Orvel.Engine;

/// <summary>Gathers equal things into groups; groups outlive the pass, so that steady pictures look nothing up.</summary>
internal sealed class DrawGroups
{
    private const long PassesToKeep = 600;

    private readonly Dictionary<DrawLook, DrawGroup> _known = [];
    private readonly List<DrawGroup> _filled = [];
    private long _pass;

    /// <summary>The groups of this pass.</summary>
    public List<DrawGroup> Filled => _filled;

    public void Begin()
    {
        _filled.Clear();
        _pass++;
        if (_pass % PassesToKeep == 0) ForgetOld();
    }

    /// <summary>The group of things that look like that.</summary>
    public DrawGroup Find(in DrawLook look)
    {
        if (_known.TryGetValue(look, out var group)) return group;
        group = new DrawGroup(look);
        _known.Add(look, group);
        return group;
    }

    public void Add(DrawGroup group, in DrawPlace place)
    {
        if (group.Add(place, _pass)) _filled.Add(group);
    }

    private void ForgetOld()
    {
        foreach (var (look, group) in _known)
        {
            if (_pass - group.Pass < PassesToKeep) continue;
            group.IsGone = true;
            _known.Remove(look);
        }
    }
}
