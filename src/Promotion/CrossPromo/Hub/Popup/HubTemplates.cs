using System.Globalization;
using static Orvel.OrvelNetwork.Utilities.OrvelNetworkHardwareSettings;

namespace Orvel.CrossPromo;

/// <summary>Finds the templates that are made for the shape of the screen.</summary>
internal static class HubTemplates
{
    /// <summary>The shape whose templates must be there.</summary>
    private static ePlayerAspect DefaultAspect => IsPortrait ? ePlayerAspect._3x4 : ePlayerAspect._4x3;

    /// <param name="path">With {0} for the shape.</param>
    /// <param name="aspect">Becomes the default when it has no such template.</param>
    public static T? Load<T>(string path, ref ePlayerAspect aspect) where T : Component
    {
        var template = LoadFor(aspect) ?? LoadFor(aspect = DefaultAspect);
        if (template is null) Log.Error($"The hub has no template \"{path}\" for {aspect}.");
        return template;

        T? LoadFor(ePlayerAspect shape) => Resources.Load<T>(string.Format(CultureInfo.InvariantCulture, path, shape));
    }
}
