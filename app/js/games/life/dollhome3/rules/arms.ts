/*
 * Moves small sims between floor, arms and crib, and keeps both ends of each link in step: `carry`
 * with `carriedBy`, and `inCrib` with the crib's `use.baby`. Each move first undoes the old link
 * and then writes the new one.
 */
import { BED_H } from '../tables/looks.ts';
import { OBJECTS } from '../tables/objects.ts';
import { dirAngle } from './core.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';
import type { Ob } from './world.ts';

// Who carries whom, and who lies in a crib. Nobody else writes `carry`, `carriedBy` and `inCrib`.

export function takeInArms(carrier: Sim, baby: Sim): void {
  Object.assign(carrier, { carry: baby.id, prop: 'baby' });
  Object.assign(baby, { carriedBy: carrier.id });
}
/**
 * Clears the carrier's side alone; the caller must settle the baby's `carriedBy`.
 */
export const emptyArms = (carrier: Sim): void => void Object.assign(carrier, { carry: null, prop: null });

/** From the floor, out of his crib, or out of somebody else's arms. */
export function pickUp(game: Game, carrier: Sim, baby: Sim): void {
  // One pair of arms holds one baby, so whoever is in them goes down first.
  if (carrier.carry !== null) putDown(game, carrier);
  const before = baby.carriedBy === null ? undefined : game.dollhome.get(baby.carriedBy);
  if (before) emptyArms(before);
  leaveCrib(game, baby);
  game.agenda.hardStop(baby);
  takeInArms(carrier, baby);
}

const carriedBy = (game: Game, { carry }: Sim): Sim | undefined =>
  carry === null ? undefined : game.dollhome.get(carry);

/** On the floor beside him. */
export function putDown(game: Game, carrier: Sim): void {
  // Looked up before the arms are emptied, since `carry` is the only way to find him.
  const carried = carriedBy(game, carrier);
  emptyArms(carrier);
  if (!carried) return;
  Object.assign(carried, { carriedBy: null });
  // With no walkable tile within 3, he lands on the carrier's own.
  const tile = game.world.nearestWalkable(carrier.x, carrier.y, 3, null, carrier.lv) ?? [
    Math.floor(carrier.x),
    Math.floor(carrier.y),
  ];
  game.putAt(carried, tile[0], tile[1], carrier.lv);
}

/** Into a free crib, if there is one for somebody so small. */
export function layDown(game: Game, carrier: Sim): void {
  const carried = carriedBy(game, carrier);
  const crib = carried?.isBaby
    ? game.nearby.thing(carrier, (ob) => OBJECTS[ob.t]!.crib === true && ob.use.baby === undefined, 40)
    : null;
  // Without a crib, or when the carried id finds nobody, `putDown` still empties the arms.
  if (carried && crib) putInCrib(game, carrier, carried, crib);
  else if (carrier.carry !== null) putDown(game, carrier);
}

export function putInCrib(game: Game, carrier: Sim, baby: Sim, crib: Ob): void {
  emptyArms(carrier);
  // Comes before the new place and pose are written: it makes him get up and may move him, which
  // would undo them.
  game.agenda.hardStop(baby);
  const { x, y } = game.world.center(crib);
  Object.assign(baby, {
    x,
    y,
    lv: crib.lv,
    lot: crib.lot,
    face: dirAngle(crib.r),
    inCrib: crib.id,
    carriedBy: null,
    anim: 'lie',
  });
  baby.lie(BED_H[crib.t] ?? 0.4);
  crib.use.baby = baby.id;
  // Queued last, as `hardStop` above empties the queue.
  if (baby.isToddler) game.agenda.queue(baby, 'crib_sleep', crib);
}

export function leaveCrib(game: Game, baby: Sim): void {
  const crib = baby.inCrib === null ? undefined : game.world.objects.get(baby.inCrib);
  // The crib is freed only if it is still his. For somebody in no crib, this just makes him get
  // up.
  if (crib?.use.baby === baby.id) delete crib.use.baby;
  Object.assign(baby, { inCrib: null });
  baby.getUp();
}
