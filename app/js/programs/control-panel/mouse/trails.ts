/*
 * Draws a delayed trail from a short history of pointer places. Each move adds a place with its
 * time, and a frame loop shows in each picture the place that has the right age. The loop ends
 * itself once the history is empty, and the next move starts it again.
 */
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';

const step = 40; // Milliseconds from one picture of the trail to the next.

/**
 * At most one trail lives at a time; a new call ends the former one with its layer and listener.
 */
let life: Lifetime | undefined;

/** The picture of the pointer over an element, and where its tip is. */
function pointerOver(target: EventTarget | null) {
  const { cursor } = getComputedStyle(target instanceof Element ? target : document.body);
  // Only a picture with a hot spot matches; a plain keyword such as `pointer` gives undefined, and
  // that move leaves no place.
  const [, picture, x, y] = /(url\("[^"]*"\)) (\d+) (\d+)/.exec(cursor) ?? [];
  return picture ? { picture, x: Number(x), y: Number(y) } : undefined;
}

/** Lets pictures of the pointer follow it, each a little later. */
export function syncPointerTrails(isOn: boolean, length: number): void {
  life?.end();
  life = undefined;
  if (!isOn || length < 1) return;
  const trail = new Lifetime();
  life = trail;
  const layer = make('div', 'pointer-trail');
  const pictures = Array.from({ length }, () => make('span'));
  layer.append(...pictures);
  document.body.append(layer);
  trail.onEnd(() => layer.remove());

  const places: { at: number; x: number; y: number; picture: string }[] = [];
  let stop: (() => void) | undefined;
  const draw = () => {
    const now = performance.now();
    // With a length of 5, places older than 40 * 6 = 240 ms go, since the last picture shows ages
    // from 200 to 240.
    while (places[0] && now - places[0].at > step * (length + 1)) places.shift();
    pictures.forEach((each, index) => {
      // Places lie in order of time, so this is the newest one old enough: the first picture takes
      // ages from 40 up to 80 ms.
      const place = places.findLast(({ at }) => now - at >= step * (index + 1));
      const isSeen = place !== undefined && now - place.at < step * (index + 2);
      each.style.display = isSeen ? 'block' : 'none';
      if (!isSeen) return;
      each.style.backgroundImage = place.picture;
      each.style.transform = `translate(${place.x}px, ${place.y}px)`;
    });
    if (places.length > 0) return;
    stop?.();
    stop = undefined;
  };
  window.addEventListener(
    'pointermove',
    (event) => {
      const pointer = pointerOver(event.target);
      if (!pointer) return;
      const { clientX, clientY } = event;
      places.push({ at: performance.now(), x: clientX - pointer.x, y: clientY - pointer.y, picture: pointer.picture });
      stop ??= trail.frames(draw);
    },
    { capture: true, passive: true, signal: trail.signal },
  );
}
