import { H, W } from '#kits/cards/card-art.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { suits } from './rules.ts';

type Suit = (typeof suits)[number];
export interface Place {
  x: number;
  y: number;
}

/** Each is made of 52 cards; rows are centred. */
export const signs: Readonly<Record<Suit, readonly string[]>> = {
  hearts: ['.XXX...XXX.', 'XXXXX.XXXXX', 'XXXXXXXXXXX', 'XXXXXXXXX', 'XXXXXXX', 'XXXXX', 'XXX', 'X'],
  diamonds: ['X', 'XX', 'XXXX', 'XXXXXX', 'XXXXXXXX', 'XXXXXXXXXX', 'XXXXXXXX', 'XXXXXX', 'XXXX', 'XX', 'X'],
  spades: ['X', 'XXX', 'XXXXX', 'XXXXXXX', 'XXXXXXXXX', 'XXXXXXXXXXX', '.XXX.X.XXX.', 'X', 'XXX', 'XXXXX'],
  clubs: ['XXX', 'XXXXX', 'XXX', '.XXX.X.XXX.', 'XXXXXXXXXXX', 'XXXXXXXXXXX', '.XXX.X.XXX.', 'XXXXX'],
};

/** The middles of the cards, counted from the middle of the sign, in widths and heights of a card. */
export function placesOf(suit: Suit): Place[] {
  const rows = signs[suit];
  return rows.flatMap((row, y) =>
    [...row].flatMap((mark, x) =>
      mark === 'X' ? [{ x: x - (row.length - 1) / 2, y: y - (rows.length - 1) / 2 }] : [],
    ),
  );
}

const pause = 0.035; // From one card to the next.
const flight = 0.5;
const rest = 3.5;

/** All cards come back, small, and lay the sign of the suit that was finished last. */
export function laySign(
  context: CanvasRenderingContext2D,
  cards: readonly { picture: CanvasImageSource; x: number; y: number }[],
  { suit, top }: { suit: Suit; top: number },
  life: Lifetime,
  done: () => void,
): void {
  const { width, height } = context.canvas;
  const places = placesOf(suit);
  const rows = signs[suit].length;
  const step = Math.min((height - top - 16) / (rows + 0.4), 30);
  const size = { width: (step * 1.3 * W) / H, height: step * 1.3 };
  const middle = { x: width / 2, y: top + (height - top) / 2 };
  let time = 0;
  const stop = life.frames((seconds) => {
    time += Math.min(0.1, seconds);
    context.clearRect(0, 0, width, height);
    for (const [index, { picture, x, y }] of cards.entries()) {
      const place = places[index];
      const way = Math.min(1, (time - index * pause) / flight);
      if (!place || way <= 0) continue;
      const near = 1 - (1 - way) ** 3;
      const mix = (from: number, to: number) => from + (to - from) * near;
      const [w, h] = [mix(W, size.width), mix(H, size.height)];
      const left = mix(x, middle.x + place.x * step - size.width / 2);
      const upper = mix(y, middle.y + place.y * step - size.height / 2) - Math.sin(way * Math.PI) * 26;
      context.drawImage(picture, left, upper, w, h);
    }
    if (time < cards.length * pause + flight + rest) return;
    stop();
    done();
  });
}
