// Whoever speaks in a room is shown near, in the corner away from him.
import type { Buf } from '../../kit/paint/buffer.ts';
import type { Room } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { bevel } from '../overlays/overlay.ts';
import { C } from '../palette.ts';
import { PH, PW } from './portraits.ts';

type Drawer = (frame: Buf, box: readonly [number, number, number, number], game: Game) => void;
const [wide, high, gap] = [PW + 8, PH + 8, 12];

export function withPortraits<Rooms extends Readonly<Record<string, Room>>>(
  rooms: Rooms,
  ids: readonly string[],
  drawer: (id: string) => Drawer,
): Rooms {
  const drawers = new Map(ids.map((id) => [id, drawer(id)]));
  const show = (frame: Buf, game: Game, camX: number): void => {
    const said = game.speech.findLast(({ who }) => drawers.has(who));
    const actor = said && game.actors[said.who];
    if (!actor || actor.room !== game.roomId) return;
    const x = actor.x - camX > 320 ? gap : 640 - gap - wide;
    const y = 480 - gap - high;
    bevel(frame, [x, y, wide, high], C.char);
    drawers.get(said.who)!(frame, [x, y, wide, high], game);
  };
  return Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => [
      id,
      {
        ...room,
        drawFront: (frame: Buf, game: Game, camX: number, renderer: Parameters<NonNullable<Room['drawFront']>>[3]) => {
          room.drawFront?.(frame, game, camX, renderer);
          show(frame, game, camX);
        },
      },
    ]),
  ) as unknown as Rooms;
}
