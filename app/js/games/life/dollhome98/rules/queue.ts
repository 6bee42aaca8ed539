/*
 * Builds the acts a person can be given, queues them, and tells who may do which. An act names an
 * entry of ADS or, without one, a place to walk to. sim.act is the one under way and sim.queue
 * holds those waiting, and the two count together against the limit.
 */
import { ADS, type Ad } from '../tables/ads.ts';
import { cancel, release } from './sim.ts';
import { type Act, AGE_RANK, type Goal, has, type Lot, type Sim, type World } from './types.ts';

const QUEUE_LIMIT = 8;

export const adAct = (ad: string, lot: Lot | null, item = -1, more: Partial<Act> = {}): Act => ({
  ad,
  lot: lot?.index ?? -1,
  item,
  step: 0,
  phase: 'start',
  left: 0,
  mins: 0,
  auto: false,
  with: -1,
  ...more,
});

/**
 * ad is cleared after the spread, so adOf finds nothing for a plain walk, even if more names one.
 */
export const goAct = (goal: Pick<Goal, 'x' | 'z'> & Partial<Goal>, more: Partial<Act> = {}): Act => ({
  ...adAct('', null, -1, more),
  ad: undefined,
  go: {
    x: goal.x,
    z: goal.z,
    floor: goal.floor ?? 0,
    lot: goal.lot?.index ?? -1,
    enter: goal.enter?.index ?? -1,
    run: goal.run ?? false,
    car: goal.car ?? null,
  },
});

export const list = (sim: Sim): Act[] => (sim.act ? [sim.act, ...sim.queue] : [...sim.queue]);

export function dropCurrent(world: World, sim: Sim, told?: (world: World, sim: Sim) => void): void {
  if (!sim.act) return;
  // Told before the act is cleared, so the callback can still read it.
  told?.(world, sim);
  sim.act = null;
  sim.line = null;
  if (sim.state === 'use') release(sim);
  else cancel(world, sim);
}

/** False when the queue is full. */
export function add(world: World, sim: Sim, act: Act, first = false): boolean {
  // An act marked auto gives way to any new one and takes no place in the count. This happens even
  // if the queue then proves full.
  if (sim.act?.auto) dropCurrent(world, sim);
  if (list(sim).length >= QUEUE_LIMIT) return false;
  if (first) {
    dropCurrent(world, sim);
    sim.queue.unshift(act);
  } else sim.queue.push(act);
  return true;
}

/** Who may take an action. */
export function adAllowed(ad: Ad, sim: Sim): boolean {
  if (AGE_RANK[sim.age] < AGE_RANK[ad.age]) return false;
  if (ad.traits.length > 0 && !ad.traits.some((trait) => has(sim, trait))) return false;
  if (ad.job && !(sim.job?.id === ad.job[0] && sim.job.level >= ad.job[1])) return false;
  // A childish person passes the upper age limit, but not the lower one above.
  return !ad.ageMax || AGE_RANK[sim.age] <= AGE_RANK[ad.ageMax] || has(sim, 'childish');
}

export const adOf = (act: Act | null): Ad | undefined => (act?.ad ? ADS[act.ad] : undefined);
