using Orvel.Downloads.Requests;

namespace Orvel.OrvelNetwork.CrossPromotion;

public interface ICrossPromotionService
{
    /// <summary>The cache that hub, button and drawer share; null before <see cref="Initialize"/>.</summary>
    ContentProvider? MediaProvider { get; }

    void Initialize();
}

public sealed class CrossPromotionService : ICrossPromotionService
{
    public ContentProvider? MediaProvider { get; private set; }

    public void Initialize() => MediaProvider ??= new ContentProvider();
}
