// Small things of a room, each with its picture beside its words; some can be taken, and are gone then.
import { Pen } from '../kit/paint/pen.ts';
import type { Hotspot, Room } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

export interface Detail extends Hotspot {
  draw?(P: Pen, game: Game): void;
}
export type Details = Readonly<Record<string, readonly Detail[]>>;

export const withDetails = (rooms: Readonly<Record<string, Room>>, details: Details): Record<string, Room> =>
  Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => {
      const own = details[id];
      return [id, own ? furnished(room, own) : room];
    }),
  );

const furnished = (room: Room, details: readonly Detail[]): Room => ({
  ...room,
  hot: [...room.hot, ...details],
  bgKey: (g) => [room.bgKey?.(g), g.flags.home, ...details.map(({ when }) => (when ? Boolean(when(g)) : ''))].join(),
  paint(b, g) {
    room.paint?.(b, g);
    const P = new Pen(b);
    for (const { draw, when } of details) if (!when || when(g)) draw?.(P, g);
  },
});
