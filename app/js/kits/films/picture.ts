/**
 * One click on the picture plays or pauses. A second one right after it takes that back and fills the monitor, also where
 * a large button has come under the pointer meanwhile. Whoever presses such a button twice only wants to watch.
 */
export function pressPicture(
  screen: HTMLElement,
  canvas: HTMLElement,
  { toggle, showWhole }: { toggle(): void; showWhole(): void },
  signal?: AbortSignal,
): void {
  let first: EventTarget | null = null;
  const onClick = ({ detail, target }: MouseEvent) => {
    if (detail < 2) first = target;
    if (first !== canvas) return;
    if (target === canvas) toggle();
    if (detail === 2) showWhole(); // No `dblclick` comes when the button takes the second click and goes away.
  };
  screen.addEventListener('click', onClick, signal ? { signal } : {});
}

/** Once a film can be watched, its keys work without a click, unless somebody writes or plays elsewhere. */
export function takeKeys(screen: HTMLElement): void {
  const { activeElement: at, body } = document;
  if (at && at !== body && at.contains(screen)) screen.focus({ preventScroll: true });
}

/** A track that is pressed and dragged: `go` takes how far along, 0 to 1. */
export function dragAlong(track: HTMLElement, go: (share: number) => void, signal?: AbortSignal): void {
  const options = signal ? { signal } : {};
  const follow = (event: PointerEvent) => {
    const { left, width } = track.getBoundingClientRect();
    go(Math.max(0, Math.min(1, (event.clientX - left) / Math.max(1, width))));
  };
  const onDown = (event: PointerEvent) => {
    if (event.button !== 0) return;
    track.setPointerCapture(event.pointerId);
    follow(event);
  };
  track.addEventListener('pointerdown', onDown, options);
  track.addEventListener('pointermove', (event) => track.hasPointerCapture(event.pointerId) && follow(event), options);
}
