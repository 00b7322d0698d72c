using Orvel.Engine.UI;

namespace Orvel.SystemUi;

public sealed class OTKScrollRect : ScrollRect;

public sealed class OTKMask : Mask;

public sealed class OTKRectMask2D : Mask;
