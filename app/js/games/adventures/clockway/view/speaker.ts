// Whoever speaks in a room is shown near, in a corner where the box hides nobody.
import type { Buf } from '../../kit/paint/buffer.ts';
import type { Room } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { bevel } from '../overlays/overlay.ts';
import { C } from '../palette.ts';
import { PH, PW } from './portraits.ts';

type Corner = readonly [x: number, y: number];
type Drawer = (frame: Buf, box: readonly [number, number, number, number], game: Game) => void;
/**
 * The box is the portrait plus 8 each way, and stands 12 from the edges of a 640 by 480 picture.
 */
const [wide, high, gap] = [PW + 8, PH + 8, 12];
const [left, right, below, above] = [gap, 640 - gap - wide, 480 - gap - high, 92];

/** Away from the speaker if nobody stands there, else on his side, else over all heads. */
function cornerFor(game: Game, x: number): Corner {
  // The x is already on the screen, with the camera subtracted. A speaker at 400 is in the right
  // half, so the left corner is tried first.
  const [away, near] = x > 320 ? [left, right] : [right, left];
  const corners: Corner[] = [
    [away, below],
    [near, below],
  ];
  // A corner is out if the box overlaps any visible actor, taken as a rectangle from head to feet
  // and 24 either side, all times his scale. A costume without a height counts as 60.
  const isHidden = ([at, top]: Corner) =>
    game.visibleActors.some((actor) => {
      const scale = game.actorScale(actor);
      const [middle, half] = [actor.x - game.camX, 24 * scale];
      const head = actor.y - (game.art.costume(actor.costume).h ?? 60) * scale;
      return middle + half > at && middle - half < at + wide && actor.y > top && head < top + high;
    });
  return corners.find((corner) => !isHidden(corner)) ?? [away, above];
}

export function withPortraits<Rooms extends Readonly<Record<string, Room>>>(
  rooms: Rooms,
  ids: readonly string[],
  drawer: (id: string) => Drawer,
): Rooms {
  const drawers = new Map(ids.map((id) => [id, drawer(id)]));
  // Keyed by the spoken line itself, so each new line picks its corner afresh, and an entry can go
  // once its line is dropped.
  const corners = new WeakMap<object, Corner>();
  const show = (frame: Buf, game: Game, camX: number): void => {
    // The latest line by somebody with a portrait counts; later lines by others are passed over.
    const said = game.speech.findLast(({ who }) => drawers.has(who));
    const actor = said && game.actors[said.who];
    if (!actor || actor.room !== game.roomId) return;
    const [x, y] = corners.get(said) ?? cornerFor(game, actor.x - camX);
    corners.set(said, [x, y]); // It stands still while others walk past.
    bevel(frame, [x, y, wide, high], C.char);
    drawers.get(said.who)!(frame, [x, y, wide, high], game);
  };
  return Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => [
      id,
      {
        ...room,
        // The room's own foreground comes first and the portrait on top of it. The rooms passed in
        // stay unchanged, as each is copied.
        drawFront: (frame: Buf, game: Game, camX: number, renderer: Parameters<NonNullable<Room['drawFront']>>[3]) => {
          room.drawFront?.(frame, game, camX, renderer);
          show(frame, game, camX);
        },
      },
    ]),
  ) as unknown as Rooms;
}
