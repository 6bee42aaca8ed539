import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';

/** What the arrow keys can go to: a card or an empty place. */
export interface Stop {
  key: string;
  x: number;
  y: number;
  /** Of the upper row: the arrows to the left and right neither leave it nor lead into it. */
  isUpper?: boolean;
}

export interface CardKeysOptions {
  stops(): readonly Stop[];
  /** Enter or Space. */
  press(key: string): void;
  /** Escape. */
  cancel?(): void;
}

export interface CardKeys {
  /** Draws the frame where its card lies now. */
  follow(): void;
  /** Puts the frame on another card, if it can go there. */
  go(key: string): void;
}

const ways: Readonly<Record<string, readonly [across: number, down: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** The next stop in a direction; what lies aside counts less than what lies ahead. */
function nextStop(stops: readonly Stop[], from: Stop, [across, down]: readonly [number, number]): Stop {
  let best = from;
  let least = Number.POSITIVE_INFINITY;
  for (const stop of stops) {
    if (across && stop.isUpper !== from.isUpper) continue;
    const [dx, dy] = [stop.x - from.x, stop.y - from.y];
    const ahead = dx * across + dy * down;
    const aside = Math.abs(dx * down) + Math.abs(dy * across);
    if (ahead < 3 || ahead + aside * (down ? 4 : 0.4) >= least) continue;
    least = ahead + aside * (down ? 4 : 0.4);
    best = stop;
  }
  return best;
}

/** Playing without a pointer: the arrows lead a frame from card to card. The table itself has the focus. */
export function cardKeys(table: HTMLElement, options: CardKeysOptions, { signal }: Lifetime): CardKeys {
  const frame = make('div', 'card-cursor');
  frame.hidden = true;
  table.append(frame);
  table.tabIndex = 0;
  let at: Stop | undefined;

  const find = (key = at?.key) => options.stops().find((stop) => stop.key === key);
  const show = (stop: Stop | undefined) => {
    at = stop;
    frame.hidden = !stop;
    if (!stop) return;
    frame.style.left = `${stop.x}px`;
    frame.style.top = `${stop.y}px`;
  };
  /** The card that lay there may have gone: then the nearest one is meant. */
  const follow = () => {
    const stops = options.stops();
    const distance = (stop: Stop) => Math.hypot(stop.x - at!.x, stop.y - at!.y);
    if (!at) return;
    frame.hidden = stops.length === 0; // After the last card of a hand there is nothing to point at until the next one.
    if (!frame.hidden) show(find() ?? stops.reduce((one, other) => (distance(other) < distance(one) ? other : one)));
  };

  table.addEventListener(
    'keydown',
    (event) => {
      if (event.altKey || event.ctrlKey || event.metaKey) return;
      const way = ways[event.key];
      if (way) show(at ? nextStop(options.stops(), at, way) : options.stops()[0]);
      else if (event.key === 'Escape') options.cancel?.();
      else if (event.key !== ' ' && event.key !== 'Enter') return;
      else if (at) options.press(at.key);
      else show(options.stops()[0]);
      event.preventDefault();
    },
    { signal },
  );
  table.addEventListener('pointerdown', () => show(undefined), { signal });
  return { follow, go: (key) => at && show(find(key) ?? at) };
}
