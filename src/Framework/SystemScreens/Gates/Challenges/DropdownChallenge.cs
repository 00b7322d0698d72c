using System.Linq;
using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>Lets the year of birth be picked from a list.</summary>
public sealed class DropdownChallenge : AgeGateChallenge
{
    public const string Name = "DropdownChallenge";
    public const string AgeRange = "AgeRange";
    public const string MinimumAge = "MinimumAge";

    private readonly int _minimumAge;

    public DropdownChallenge(AgeGateViewUi? ui, Dictionary<string, object?>? parameters) : base(ui)
    {
        var years = Required(parameters, AgeRange);
        _minimumAge = Required(parameters, MinimumAge);
        ui?._dropdown?.Options = [.. Enumerable.Range(0, years).Select(static age => $"{CurrentYear - age}")];
    }

    public override void EnableUI()
    {
        ShowList(true);
        Title = OTKText.GetLocalizedText("PARENTS_BIRTHDAYGATE_DOB", null);
    }

    public override void DisableUI() => ShowList(false);

    public override void Reset() => UI?._dropdown?.Value = 0;

    public override bool IsValidResponse(string input) => int.TryParse(input, out var year) && CurrentYear - year >= _minimumAge;

    private static int Required(Dictionary<string, object?>? parameters, string key) =>
        parameters?.GetValueOrDefault(key) as int?
            ?? throw new ArgumentException($"No '{key}' parameter was present for the DropdownChallenge Gate.");

    private void ShowList(bool isShown)
    {
        if (!UI.Exists()) return;
        UI.SetInteractiveUIElementsActive(!isShown);
        UI._leavingAppDisclaimerText.SetShown(!isShown);
        UI._dropdown.SetShown(isShown);
        UI._dropDownConfirmButton.SetShown(isShown);
    }
}
