using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Races;

/// <summary>The one object of the game's cameras that outlives scenes; it holds nothing of its own.</summary>
public sealed class CameraInGameManager : SingletonComponent<CameraInGameManager>;
