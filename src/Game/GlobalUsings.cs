// The game's areas call each other all the time; content and tests see them through this file too.
global using Orvel.Racing.Core;
global using Orvel.Racing.Menu;
global using Orvel.Racing.TrackPieces;
global using Orvel.Racing.Vehicles;
