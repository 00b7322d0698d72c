using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Races;

/// <summary>A singleton without members of its own, which outlives scenes.</summary>
public sealed class CameraInGameManager : SingletonComponent<CameraInGameManager>;
