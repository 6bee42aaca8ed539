import type { Actor } from '../records.ts';
import type { Game } from './game.ts';

/** What goes on in somebody who is near. It is not saved: whoever is loaded thinks anew. */
export interface Mind {
  path: [number, number][];
  pathFor: { x: number; y: number } | null;
  pathT: number;
  /** Where he steps to in a fight, and until when. */
  spot: { x: number; y: number } | null;
  spotT: number;
  sees: boolean;
  react: number;
  burst: number;
  fireT: number;
  reloadT: number;
  stuck: number;
  /** Ways looked for in vain since he last got on. */
  lost: number;
  /** Seconds of a charge, a leap or a swelling throat. */
  special: number;
  rest: number;
  side: 1 | -1;
  heading: number;
  aimAt: { x: number; y: number } | null;
  wanderT: number;
}

export const minds = new WeakMap<Actor, Mind>();

export function mindOf(game: Game, a: Actor): Mind {
  const known = minds.get(a);
  if (known) return known;
  const mind: Mind = {
    path: [],
    pathFor: null,
    pathT: 0,
    spot: null,
    spotT: 0,
    sees: false,
    react: 0.5,
    burst: 0,
    fireT: 0.4,
    reloadT: 0,
    stuck: 0,
    lost: 0,
    special: 0,
    rest: 0,
    side: game.rng.chance(0.5) ? 1 : -1,
    heading: a.yaw,
    aimAt: null,
    wanderT: 0,
  };
  minds.set(a, mind);
  return mind;
}
