/*
 * Takes a sawn tree by the road through its life: it stands, falls, lies as a log, is gone, and at
 * last stands again. fell writes the first record, and sawnStep moves each record on, calling land
 * at the moment the trunk comes down. A spot without a record counts as standing, so regrowth is
 * just the deletion of the record. While a trunk lies, sawnStep keeps a box for it in W.dyn;
 * trunkFrame turns the same record into a pose and changes nothing.
 */
import { apart, farFrom } from '../core.ts';
import type { Terrain } from '../land/terrain.ts';
import { resolveBox, type World } from '../move/world.ts';
import type { GameEvent, Place, State } from '../types.ts';
import { state } from './caravans.ts';
import { CRUSH, FALL_TIME, REGROW, type Sawn, sawnSpots, TRUNK } from './roads.ts';
import type { TreeState } from './types.ts';

const STUMP = 2.6;
/**
 * One shared object answers for every tree without a record, so it must not be written to; fell
 * puts a fresh record in its place.
 */
const standing: TreeState = { state: 'stand', t: 0, day: 0 };
export const treeOf = (S: State, id: string): TreeState => S.caravans?.sawn[id] ?? standing;

export function fell(S: State, id: string): boolean {
  if (treeOf(S, id).state !== 'stand' || !sawnSpots().some((spot) => spot.id === id)) return false;
  state(S).sawn[id] = { state: 'falling', t: 0, day: S.day };
  return true;
}

/** The middle of a trunk that lies there. */
export function logCentre({ at, fall }: Sawn, W: World): Place {
  // Half of TRUNK from the stump along the fall: a trunk rooted at [10, 10] with fall [1, 0] has
  // its middle at x = 10 + TRUNK / 2.
  const [x, z] = [at[0] + (fall[0] * TRUNK) / 2, at[1] + (fall[1] * TRUNK) / 2];
  return [x, W.terrain.meshHeightAt(x, z), z];
}
const yawOf = ({ fall }: Sawn) => Math.atan2(fall[0], -fall[1]);

function logBox(spot: Sawn, W: World) {
  const [x, y, z] = logCentre(spot, W);
  const rot = (yawOf(spot) * 180) / Math.PI;
  // The log mark lets sawnStep tell these boxes from the others in W.dyn.
  return { ...resolveBox({ x, z, w: 0.62, d: TRUNK, rot, y0: y - 0.2, y1: y + 0.62, kind: 'log' }), log: 1 };
}

/** Answers whether somebody stands where a trunk comes down. */
function pathOf(spot: Sawn, W: World): (pos: Place) => boolean {
  const centre = logCentre(spot, W);
  const yaw = yawOf(spot);
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  return (pos) => {
    const [dx, dz] = [pos[0] - centre[0], pos[2] - centre[2]];
    // Beside the stump whoever has felled it feels no more than the wind.
    if (farFrom(pos, spot.at) < STUMP) return false;
    // The offset is turned into the trunk's own axes: under 0.8 across it and under half of TRUNK
    // along it.
    return Math.abs(dx * c + dz * s) < 0.8 && Math.abs(dx * s - dz * c) < TRUNK / 2;
  };
}

/** Whoever stands under it is hurt, the player first. */
export function land(S: State, spot: Sawn, W: World, events: GameEvent[]): void {
  const centre = logCentre(spot, W);
  const isUnder = pathOf(spot, W);
  for (const soul of [S.player, ...S.people]) {
    if (soul.fight.down || !isUnder(soul.mv.pos)) continue;
    soul.fight.life -= CRUSH;
    // A longer stun that is already running is kept, not cut down to 2.
    soul.fight.stun = Math.max(2, soul.fight.stun);
    events.push({ kind: 'crushed', who: 'id' in soul ? soul.id : 0, at: [...soul.mv.pos] });
  }
  for (const beast of S.beasts)
    if (apart(beast.mv.pos, centre) < TRUNK && isUnder(beast.mv.pos)) {
      beast.fight.life -= CRUSH * 2;
      beast.fight.bleed = Math.max(1, beast.fight.bleed);
    }
  events.push({ kind: 'treefall', spot: spot.id, at: centre });
}

export function sawnStep(S: State, dt: number, W: World, events: GameEvent[]): void {
  const { sawn } = state(S);
  let hasChanged = false;
  for (const spot of sawnSpots()) {
    const tree = sawn[spot.id];
    if (!tree || tree.state === 'stand') continue;
    if (tree.state === 'falling') {
      // t is 0 only before the first step is added, so the warning comes at the start of the fall.
      if (tree.t === 0 && pathOf(spot, W)(S.player.mv.pos))
        events.push({ kind: 'toast', text: 'Дерево идёт на вас. В сторону!', seconds: 2.4 });
      tree.t += dt;
      if (tree.t < FALL_TIME) continue;
      // The day is set anew on landing, so the two days of lying count from here and not from the
      // sawing.
      Object.assign(tree, { state: 'down', t: 0, day: S.day });
      land(S, spot, W, events);
    } else if (tree.state === 'down' && S.day - tree.day >= 2) Object.assign(tree, { state: 'gone', day: S.day });
    else if (tree.state === 'gone' && S.day - tree.day >= REGROW) delete sawn[spot.id];
    hasChanged = true;
  }
  if (!hasChanged && !W.dyn.some(({ log }) => log)) return;
  const down = sawnSpots().filter(({ id }) => sawn[id]?.state === 'down');
  if (down.length !== W.dyn.filter(({ log }) => log).length || hasChanged)
    W.dyn = [...W.dyn.filter(({ log }) => !log), ...down.map((spot) => logBox(spot, W))];
}

/** Twelve numbers of a trunk that stands, falls or lies; nothing for one that is gone. */
export function trunkFrame(S: State, spot: Sawn, T: Terrain): number[] | null {
  const tree = treeOf(S, spot.id);
  if (tree.state === 'gone') return null;
  // Squaring makes the fall gather speed: at half of FALL_TIME the trunk has done a quarter of its
  // tilt.
  const k = tree.state === 'stand' ? 0 : tree.state === 'down' ? 1 : Math.min(1, tree.t / FALL_TIME) ** 2;
  const tilt = k * (Math.PI / 2) * 0.985;
  const [fx, fz] = spot.fall;
  const [s, c] = [Math.sin(tilt), Math.cos(tilt)];
  const up = [fx * s, c, fz * s] as const;
  const side = [-fz, 0, fx] as const;
  const forward = [
    up[1] * side[2] - up[2] * side[1],
    up[2] * side[0] - up[0] * side[2],
    up[0] * side[1] - up[1] * side[0],
  ];
  const y = T.meshHeightAt(...spot.at) + (tree.state === 'down' ? 0.3 : 0);
  // Three scaled axes come first, then the position of the foot.
  return [
    ...side.map((part) => part * 0.3),
    ...up.map((part) => part * TRUNK),
    ...forward.map((part) => part * 0.3),
    ...[spot.at[0], y, spot.at[1]],
  ];
}
