/*
 * Lets hero cards be dragged between five team slots and eight on the bench. Show makes the slots,
 * and Slot gives cards to some of them. A dragged DragCard leaves its slot for the shared Lifted
 * layer; the DropSlot it is dropped on takes it in and sends its former card to the slot the new
 * one left. A card still on the layer when the drag ends goes home.
 */
using System.Numerics;
using Orvane.Audio;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class DragPage
{
    [Scene("gallery/drag"), Exhibit("Drag and drop", "Put a team together", "Handshake", Tone.Green)]
    static void Show()
    {
        var page = new Page("Drag and drop");
        SamplePlayer.Join();
        var team = page.Section("Your team. Three behind, two in front", 1000, Tone.Purple);
        var bench = page.Section("The bench", 950, Tone.Blue);
        Vector2[] places = [new(-450, 250), new(0, 250), new(450, 250), new(-225, -250), new(225, -250)];
        var layer = Build.Group(page.Canvas, "Lifted").Fill();
        // Runs on through both sections, so the team has 0 to 4 and the bench 5 to 12.
        int next = 0;
        foreach (var place in places)
            Slot(team, place, layer, next++);
        for (int i = 0; i < 8; i++)
            Slot(bench, new((i % 4 - 1.5f) * 336, i < 4 ? 236 : -236), layer, next++);
    }

    static void Slot(Component parent, Vector2 place, Transform layer, int index)
    {
        var slot = Build.Inset(parent, CardTemplates.Width + 20, CardTemplates.Height + 20).Place(place.X, place.Y).Named("Slot");
        slot.RaycastTarget = true;
        slot.GameObject.AddComponent<DropSlot>();
        // Leaves the last two bench slots, 11 and 12, empty, and also those beyond the length of
        // the roster.
        if (index % 13 >= 11 || index >= Roster.All.Count)
            return;
        // Steps through the roster by four to mix the heroes: with 13 of them, slots 0 to 4 take
        // 0, 4, 8, 12 and 3.
        Roster.All[index * 4 % Roster.All.Count].Card(slot).Pressable().GameObject.AddComponent<DragCard>().Layer = layer;
    }

    /// <summary>Follows the finger above everything else, leaning into its way, and returns when nobody takes it.</summary>
    sealed class DragCard : Component, IBeginDragHandler, IDragHandler, IEndDragHandler, IInitializePotentialDragHandler
    {
        Transform? home;
        float lean;

        public Transform Layer { get; set; } = null!;

        public void OnInitializePotentialDrag(PointerEventData eventData) => eventData.UseDragThreshold = true;

        public void OnBeginDrag(PointerEventData eventData)
        {
            // Has to be read before the card changes its parent.
            home = Transform.Parent;
            Transform.SetParent(Layer, keepWorldPlace: true);
            SetHits(false);
            Tween.Scale(Transform, 1.12f, 0.15).Ease(Ease.OutBack);
        }

        public void OnDrag(PointerEventData eventData)
        {
            Transform.Position = new(Stage.ScreenToWorld(eventData.Position), 0);
            // Tilts against the movement: 10 to the right gives -8, and from 17.5 on the limit of
            // 14 holds.
            lean = Math.Clamp(-eventData.Delta.X * 0.8f, -14, 14);
        }

        public void OnEndDrag(PointerEventData eventData)
        {
            SetHits(true);
            // A slot that took the card has already become its parent, so one still on the layer
            // was not taken.
            if (Transform.Parent == Layer)
                MoveInto(home!);
        }

        /// <summary>
        /// The card keeps its world place while it changes parent, so the tweens carry it from
        /// there to the slot's origin and back to plain size.
        /// </summary>
        public void MoveInto(Transform slot)
        {
            Transform.SetParent(slot, keepWorldPlace: true);
            Tween.MoveLocal(Transform, Vector3.Zero, 0.25).Ease(Ease.OutBack);
            Tween.Scale(Transform, 1, 0.2);
            AudioTrigger.Play("SFX/UI/ButtonSelect");
        }

        protected override void OnUpdate()
        {
            // Closes a share of the gap, a fifth at 60 frames a second; the cap of 1 keeps a long
            // frame from overshooting. Meanwhile lean fades by a tenth each frame, so a resting
            // card straightens up.
            Transform.LocalAngle += (lean - Transform.LocalAngle) * Math.Min(1, Time.Delta * 12);
            lean *= 0.9f;
        }

        /// <summary>While it is dragged, pointers find what lies below.</summary>
        void SetHits(bool isOn) => GameObject.GetOrAddComponent<CanvasGroup>().BlocksRaycasts = isOn;

        public Transform? Home => home;
    }

    /// <summary>Takes a card that is dropped on it, and sends one that was there to where the new one came from.</summary>
    sealed class DropSlot : Component, IDropHandler
    {
        public void OnDrop(PointerEventData eventData)
        {
            if (eventData.Dragged?.GetComponent<DragCard>() is not { } card)
                return;
            // Looked up before the new card moves in, or the search could find that one. A card
            // dropped on its own slot finds no other, as it hangs on the layer, and just moves
            // back.
            if (GameObject.GetComponentInChildren<DragCard>() is { } other)
                other.MoveInto(card.Home!);
            card.MoveInto(Transform);
        }
    }
}
