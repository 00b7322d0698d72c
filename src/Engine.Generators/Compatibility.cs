namespace System.Runtime.CompilerServices;

// Records need it, and this old target doesn't bring it.
internal static class IsExternalInit;
