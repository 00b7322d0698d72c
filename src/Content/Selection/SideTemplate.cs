using Orvel.Content.Building;
using Orvel.Content.Rewards;
using Orvel.Content.Templates;
using Orvel.Content.Vehicles;
using Orvel.Racing.VehicleSelection;
using Orvel.Sprites;
using Orvel.TouchInput;
using Orvel.UI.Components;
using Orvel.UI.Scrollers;
using static Orvel.Racing.VehicleSelection.VehicleSelectorItemManager;

namespace Orvel.Content.Selection;

/// <summary>One player's side of the choice of cars: the cards, their buttons, the podiums, and the states that run them.</summary>
internal static class SideTemplate
{
    // From the back to the front.
    private const float TooltipDepth = -250f, ButtonDepth = -300f, OverlayDepth = -315f;

    public static VehicleSelectionContext Add(string name, SideLayout side, float x, Transform parent)
    {
        var home = parent.AddPlace(name, new Vector2(x, 0f));
        var front = home.AddPlace("Front", Vector2.Zero, ButtonDepth, side.Zoom);
        var context = home.With<VehicleSelectionContext>();
        var selector = context.m_VehicleSelector = home.With<VehicleSelector>();
        (context.m_IsLeft, selector.m_VehicleSelectionContext) = (side == SideLayout.Left, context);
        (selector.m_Definitions, selector.m_DefaultSelection) = (VehicleDefinitions.Collection, VehicleDefinitions.Collection[0]!);
        selector.m_TemplateCardScrollDataItem = CardTemplate.Add(side, home);
        selector.m_PreviewRenderer = PreviewSets.AddRenderer(984, 680, side == SideLayout.Right ? 1 : 0, parent);
        selector.m_PreviewRenderer.m_Camera!.FieldOfView = PreviewSets.CardView;
        AddButtons(selector, side, front);
        AddScroller(selector, side, home, front);

        var visual = context.m_VehicleSelectionVisual = home.With<VehicleSelectionVisual>();
        (visual.m_VehicleSelectionContext, visual.m_Selector) = (context, selector);
        (visual.m_ConfirmButton, visual.m_ConfirmButtonSprite) = (selector.m_ConfirmButton, selector.m_ConfirmButton.m_Button.IconSprite);
        AddStates(context, side, home, front);

        var layer = !side.IsHalf ? "UI" : side == SideLayout.Left ? "RaceCam" : "RaceCam2";
        home.SceneObject.SetLayerOfTree(Layers.Find(selector.m_Scroller.LayerMask = layer));
        return context;
    }

    private static void AddButtons(VehicleSelector selector, SideLayout side, Transform front)
    {
        var back = selector.m_BackButton = AddSliding<VehicleSelectionBackButton>(front.AddPlace("Back place", side.At(-594f, 296f, -265f, 304f), 0f, side.Pick(1f, 0.95f)), 190f);
        Fit(back, Widgets.AddButton<EliteUIButton>("Back", "SkyRound", "SkyRoundDown", "", new Vector2(124f), back.Transform), "Back", Key.Escape);

        var confirm = selector.m_ConfirmButton = AddSliding<ConfirmSelectionButton>(front.AddPlace("Confirm place", side.At(556f, -256f, -242f, -292f), 0f, side.Pick(1f, 0.82f)), -310f);
        Sheets.AddGlow(confirm.Transform, 340f, Palette.Lime);
        var beckoning = confirm.Transform.AddPlace("Beckoning").With<Beckoning>().Transform;
        Fit(confirm, Widgets.AddButton<EliteUIButton>("Confirm", "BigLimeRound", "BigLimeRoundDown", "", new Vector2(200f), beckoning), VehicleSelectionVisual.FLAG_UP_ICON, side.Keys.Confirm);
    }

    private static T AddSliding<T>(Transform place, float hiddenBy) where T : SlidingSelectionButton, new()
    {
        var sliding = place.With<T>();
        var panel = sliding.m_Panel = place.With<EliteUIPanel>();
        (panel.m_HiddenPositionDiff, panel.m_EaseType, panel.m_EnableButtonsWhileMovingIn) = (new Vector3(0f, hiddenBy, 0f), Ease.OutQuad, true);
        return sliding;
    }

    private static void Fit(SlidingSelectionButton sliding, EliteUIButton button, string icon, Key key) =>
        (sliding.m_Button, sliding.m_Panel.m_UIButtons) = (Dress(button, icon, key), [button]);

    // The list behind never hears of a finger on a button.
    private static T Dress<T>(T button, string icon, Key key) where T : UIButton
    {
        button.SceneObject.Add<KeyPress>().Key = key;
        (button.IconSprite, button.TouchPriority) = (button.IconObject!.AddSprite(icon), TouchPriority.Interface5);
        return button;
    }

    private static void AddScroller(VehicleSelector selector, SideLayout side, Transform home, Transform front)
    {
        var list = home.AddPlace("Cards", new Vector2(side.CardsX, 0f));
        var scroller = selector.m_Scroller = list.With<VehicleSelectorScroller>();
        var apart = side.CardsApart * side.Zoom;
        (scroller.IsVertical, scroller.IsLoopable, scroller.SnapItems, scroller._firstItemAtBegin) = (true, true, true, false);
        (scroller.FixedPadding, scroller.NbItemContainer) = (apart - side.Card.Y * side.Zoom / side.Focus, selector.m_Definitions.Count);
        (scroller.BeginClippingPoint, scroller.EndClippingPoint) = (list.AddPlace("Begin", new Vector2(0f, 1.5f * apart)), list.AddPlace("End", new Vector2(0f, -1.5f * apart)));
        (scroller.ScrollBehaviourType, scroller.ScrollVelocity, scroller.SnapSpeed, scroller.Decceleration) = (ScrollItemBehaviour.Custom, 4.5f * apart, 3.5f * apart, 14f * apart);
        (scroller.m_IdleTimerDuration, scroller.MaxScrollableAngleInDegrees, scroller._detectButtonsInItemContainer) = (0.25f, 70f, true);
        scroller.InitialScrollData = list.AddPlace("Items").With<ScrollData>();
        scroller.InitialScrollData.ShouldSortComponentList = false;

        var manager = scroller.m_ItemManager = list.AddPlace("Manager").With<VehicleSelectorItemManager>();
        manager.m_ScrollItemController = scroller;
        manager.m_MultiplayerScreenSide = !side.IsHalf ? eMultiplayerScreenSide.NONE : side == SideLayout.Left ? eMultiplayerScreenSide.LEFT : eMultiplayerScreenSide.RIGHT;
        manager.SubjectsList.Add(scroller);

        var area = list.AddPlace("Touch area", z: -280f);
        selector.m_ScrollerBoxCollider = area.TouchBox(new Vector2(side.Card.X + 40f, 768f) * side.Zoom);
        scroller.m_ScrollTouchController = area.With<ScrollTouchController>();
        (scroller.m_ScrollTouchController.ScrollItemController, scroller.m_ScrollTouchController.DraggingOutsideCancels) = (scroller, false);
        (scroller.m_UpArrow, scroller.m_DownArrow) = (AddArrow("Up", 1f, side, front), AddArrow("Down", -1f, side, front));

        var hint = scroller.m_TapHint = selector.m_ConfirmButton.Transform.AddPlace("First race hint", new Vector2(-16f, 0f), -20f).With<ZovuverTapHintHandler>().Hidden();
        Hands.AddHandBeside(hint.m_VisualContainer = hint.Transform.AddPlace("Fingertip"));
    }

    private static UIButton AddArrow(string name, float up, SideLayout side, Transform front)
    {
        var place = front.AddPlace($"{name} place", side.At(0f, 274f * up, -69f, 280f * up), 0f, side.Pick(1f, 0.95f));
        place.LocalScale *= new Vector3(1f, up, 1f);
        var arrow = Dress(Widgets.AddButton<UIButton>(name, "SkyRound", "SkyRoundDown", "", new Vector2(124f), place.AddPlace("Lift")), name, up > 0f ? side.Keys.Up : side.Keys.Down);
        arrow.Transform.LocalScale = new Vector3(1f, up, 1f);
        return arrow;
    }

    private static void AddStates(VehicleSelectionContext context, SideLayout side, Transform home, Transform front)
    {
        var (select, customize, ready) = (home.With<VehicleSelectionSelectState>(), home.With<VehicleSelectionCustomizeState>(), home.With<VehicleSelectionReadyState>());
        (select.m_StateID, customize.m_StateID, ready.m_StateID) = (VehicleSelectionSelectState.STATE_NAME, VehicleSelectionCustomizeState.STATE_NAME, VehicleSelectionReadyState.STATE_NAME);
        (context.m_States, context.m_InitialState, select.m_NextState) = ([select, customize, ready], select, customize);

        var podiums = customize.m_VehicleCustomization = home.AddPlace("Podiums").Hidden();
        customize.m_ModsPodiumContexts = PodiumTemplate.AddRow(podiums, side.Pick(210f, 168f), side.Pick(1f, 0.78f));
        context.m_VehicleSelectionVisual.m_PodiumOrvelSprites = podiums.SceneObject.GetAllInChildren<OrvelSprite>(true);
        var tooltipPlace = home.AddPlace("Tooltip place", side.At(-295f, -48f, 0f, -146f) * side.Zoom, TooltipDepth, side.Zoom);
        customize.m_Tooltip = CardParts.AddTooltip(tooltipPlace, side.IsHalf ? new(560f, 84f) : new(380f, 200f));

        if (side.IsHalf) AddReadySign(ready, front);
        else select.m_OverlayController = customize.m_OverlayController = AddOverlay(home);
    }

    private static void AddReadySign(VehicleSelectionReadyState ready, Transform front)
    {
        var sign = front.AddPlace("Ready", new Vector2(0f, -284f));
        Widgets.AddPlate("Pill", "Slab", new Vector2(400f, 110f), sign).Color = Palette.Night;
        sign.AddSprite("Done", new Vector2(-130f, 0f), -2f, 1.3f).Color = Palette.Lime;
        ready.m_VehicleLabel = Widgets.AddMessage("Car name", new Vector2(250f, 80f), 58f, sign).At(50f, 0f, -2f);
        (ready.m_VehicleLabel.Color, ready.m_PlayerReady) = (Palette.Lime, sign.With<PopOnShow>().Hidden().SceneObject);
    }

    private static VehicleSelectionOverlayController AddOverlay(Transform home)
    {
        var overlay = home.AddPlace("Overlay").With<VehicleSelectionOverlayController>();
        var night = new Material(Shader.Find("Engine/Sprite")!) { Color = Palette.Dusk.WithAlpha(0f) };
        overlay.m_OverlayRenderer = Loading.FlatShapes.Quad("Night", overlay.Transform, night, new Vector2(1500f, 800f)).At(0f, 0f, OverlayDepth);
        overlay.m_OverlayRenderer.Transform.LocalScale = Vector3.One;
        overlay.m_TapHint = Hands.Add<TapHint>(overlay.Transform);
        // The finger touches the button's rim, so that the icon stays in sight.
        overlay.m_TapHint.m_RenderersToDuplicate[0].Transform.LocalPosition -= 46f * Vector3.UnitY;
        return overlay.Hidden();
    }
}
