/*
 * Carries out the push, the pull and the pulse of sensing, and leaves their results in the field,
 * its memory and its event list. A push or pull finds one target along the line she faces, checks
 * that the target allows the verb, and then runs the deed for its type. Sliding, breaking and
 * picking up are worked out here, while levers and bridges are handed back to the field. Sensing
 * ignores direction and goes by distance alone.
 */
import type { Field } from './field.ts';
import { DIRV, type FieldObject, FORCE_RANGE, SENSE, TILES, TS } from './field-types.ts';

/** What push and pull reach. */
const reachable: ReadonlySet<string> = new Set(['crate', 'lever', 'bridge', 'brace', 'fragile', 'grab']);

/** The first thing along the line that she faces, if nothing solid stands before it. */
export function forceTarget(field: Field): FieldObject | undefined {
  const [x, y] = field.playerTile;
  const [dx, dy] = DIRV[field.p.dir];
  // Starts at 1, so what shares her own tile is not a target.
  for (let distance = 1; distance <= FORCE_RANGE; distance++) {
    const at = [x + dx * distance, y + dy * distance] as const;
    // The target is looked for before the tile is tested as an obstacle. Otherwise a solid crate
    // would end the search instead of being found.
    const object = field.objAt(...at, (one) => reachable.has(one.type) && field.visible(one));
    if (object) return object;
    if (field.sightBlocked(...at) || field.objAt(...at, (one) => field.objSolid(one))) return undefined;
  }
  return undefined;
}

/** A thing slides until something stops it; a hole stops it for good. */
export function slide(field: Field, object: FieldObject, [dx, dy]: readonly [number, number]): number {
  for (let count = 0; ; count++) {
    const [x, y] = [object.x + dx, object.y + dy];
    const tile = field.tile(x, y);
    // A body counts before a hole does: a thing that would slide into somebody stops one tile
    // short, even if that tile is a pit.
    const isStopped = field.isUnderBody(x, y);
    if (!isStopped && (tile === TILES.pit || (tile === TILES.bridge && !field.bridgeDown))) {
      field.setTile(x, y, TILES.filled);
      field.mem().filled.push([x, y]);
      Object.assign(object, { x, y });
      field.takeOff(object);
      field.events.push({ type: 'fill', at: [x, y] });
      // The hole's tile counts as travelled, too: after two free tiles and then a pit, `count` is
      // 2 and the result is 3.
      return count + 1;
    }
    if (isStopped || !field.walkable(x, y)) {
      // Just the resting place is remembered, not each tile on the way. A thing that could not
      // move at all is written down as well, and 0 comes back.
      field.remember(object.id, { x: object.x, y: object.y });
      return count;
    }
    Object.assign(object, { x, y });
  }
}

export function sense(field: Field): boolean {
  if (field.senseCool > 0) return false;
  Object.assign(field, { senseCool: SENSE.cool, senseShow: SENSE.show, wave: 0 });
  const { sensed } = field.mem();
  let found = 0;
  for (const { id, x, y, hidden, flag } of field.objs) {
    // Measured from the middle of the object's tile to a point 6 pixels above her position.
    const distance = Math.hypot(x * TS + 8 - field.p.x, y * TS + 8 - (field.p.y - 6));
    // What was sensed before is passed over, so `found` counts new things and may be 0; the event
    // is sent all the same.
    if (!hidden || sensed[id] || distance > SENSE.radius) continue;
    sensed[id] = true;
    if (flag) field.S.flags[flag] = true;
    found++;
  }
  field.events.push({ type: 'sense', found });
  return true;
}

function move(field: Field, object: FieldObject, isPush: boolean): void {
  const [dx, dy] = DIRV[field.p.dir];
  // A pull is the same slide with both signs turned, towards her.
  const way = isPush ? ([dx, dy] as const) : ([-dx, -dy] as const);
  const deeds: Readonly<Record<string, () => void>> = {
    crate: () => void slide(field, object, way),
    lever: () => field.pullLever(object),
    bridge: () => field.open(object, !isPush),
    brace: () => breakDown(field, object),
    fragile: () => breakDown(field, object),
    grab: () => {
      const [item, count] = object.gives ?? ['balm', 1];
      field.S.items[item] = (field.S.items[item] ?? 0) + count;
      if (object.flag) field.S.flags[object.flag] = true;
      field.takeOff(object);
      field.events.push({ type: 'note', text: object.name ?? 'Находка' });
    },
  };
  deeds[object.type]?.();
}

function breakDown(field: Field, object: FieldObject): void {
  field.takeOff(object);
  field.events.push({ type: 'open', obj: object.id });
  field.openAll(object.opens);
  field.refresh();
}

const use = (field: Field, verb: 'push' | 'pull'): void => {
  // Comes before the search for a target, so a push at nothing lowers the wave as well. A wave
  // already below 0.3 stays as it is.
  field.wave = Math.min(field.wave, 0.3); // It is seen from afar.
  const object = forceTarget(field);
  if (object && field.forceVerbs(object).includes(verb)) move(field, object, verb === 'push');
};
export const push = (field: Field): void => use(field, 'push');
export const pull = (field: Field): void => use(field, 'pull');
