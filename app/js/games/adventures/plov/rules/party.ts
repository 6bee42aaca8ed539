// People who come in together, as they stand in the door.
import { DOOR } from '../tables/room.ts';
import { TUNE } from '../tables/tune.ts';
import type { Arrival, Group, Member } from './records.ts';

/**
 * The result has no table and slot -1; seating is left to whoever takes the group over.
 */
export function partyOf({ size, type, vip = false, courier = false, inspector = false }: Arrival, id: number): Group {
  // Guests trail off to the left of the door in a zigzag: three of them stand at offsets (0, 0),
  // (-10, 8) and (-20, 0).
  const members = Array.from(
    { length: size },
    (_, at): Member => ({
      x: DOOR.x - at * 10,
      y: DOOR.y + (at % 2) * 8,
      tx: 0,
      ty: 0,
      path: [],
      dir: 'right',
      pose: 'walk',
    }),
  );
  // A courier's party begins in 'toTake' and so skips 'arrive'.
  return {
    id,
    size,
    members,
    type,
    vip,
    courier,
    inspector,
    state: courier ? 'toTake' : 'arrive',
    mood: 'ok',
    patience: TUNE.hearts,
    t: 0,
    slot: -1,
    table: undefined,
    pending: [],
    order: undefined,
    round: 0,
    fastUntil: 0,
    eatTime: 0,
    bill: 0,
    waited: 0,
    line: '',
    lineT: 0,
  };
}
