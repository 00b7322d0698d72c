using Orvel.Content.Templates;

namespace Orvel.Content.Building;

/// <summary>The bin that covers the tabs while a piece is moved.</summary>
public static class BinTemplate
{
    public static GarbageTray Add(Transform parent)
    {
        var bin = parent.AddPlace("Bin").SceneObject.Add<GarbageTray>();
        var panel = (bin.m_GarbagePanel = bin.Transform.AddSlide("BinPanel", 220f, 0f, -100f)).Transform;
        (bin.m_VisualContainerOff, bin.m_VisualContainerOn) = (AddWell(panel, "BinShut", "Delete", 120f), AddWell(panel, "BinHungry", "BinOpen", 140f));

        // Narrow, and ending above the tray: a piece touches it with its whole outline.
        bin.m_GarbageZone = panel.AddPlace("Drop area", 643f, -34f).SceneObject.Add<BoxCollider>();
        bin.m_GarbageZone.Size = new Vector3(80f, 400f, 1f);
        return bin;
    }

    private static SceneObject AddWell(Transform panel, string picture, string icon, float iconSize)
    {
        var well = panel.AddPicture(picture, picture, 622f, -104f).Transform;
        well.AddIcon(icon, iconSize, -16f, 40f);
        return well.SceneObject;
    }
}
