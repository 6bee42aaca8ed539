import { clamp } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import { hasPerk } from './perks.ts';
import { addXp } from './progress.ts';

export type SkillKind = 'drift' | 'near' | 'draft' | 'air' | 'smash' | 'speed' | 'bump';
export const SKILL_NAMES: Readonly<Record<SkillKind, string>> = {
  drift: 'Занос',
  near: 'Впритирку',
  draft: 'За чужой спиной',
  air: 'Полёт',
  smash: 'Забор был',
  speed: 'Быстро',
  bump: 'Извините',
};
export interface Chain {
  pts: number;
  count: number;
  t: number;
  last: SkillKind;
  lastPts: number;
  /** Whether the last one has been shown here before. */
  isOld?: boolean;
  list: { kind: SkillKind; pts: number }[];
}
/** A slide without an end is paid in pieces of so many points. */
const LONG = 400;
/** What a driver is in the middle of. */
export interface Doing {
  drift: number;
  straight: number;
  fast: number;
  /** Cars that were passed closely, and for how long nothing has come of it. */
  near: Map<object, number>;
}
export const nothingDone = (): Doing => ({ drift: 0, straight: 0, fast: 0, near: new Map() });

export function addSkill(game: Game, kind: SkillKind, points: number, counts = true): void {
  if (game.rewinding) return;
  game.chain ??= { pts: 0, count: 0, t: 0, last: kind, lastPts: 0, list: [] };
  const { chain } = game;
  chain.pts += points;
  if (counts) {
    chain.count++;
    chain.list.push({ kind, pts: points });
    if (chain.list.length > 5) chain.list.shift();
  }
  Object.assign(chain, { t: 0, last: kind, lastPts: points });
  game.emit({ t: 'skill', kind, pts: points });
}

export const chainMult = ({ chain, profile }: Pick<Game, 'chain' | 'profile'>): number =>
  chain ? clamp(1 + 0.5 * Math.floor(chain.count / 2), 1, hasPerk(profile, 'links') ? 7 : 5) : 1;
export const chainTime = ({ profile }: Pick<Game, 'profile'>): number => (hasPerk(profile, 'breath') ? 5.5 : 4);

export function bankChain(game: Game): void {
  const { chain, profile } = game;
  if (!chain) return;
  const total = Math.round(chain.pts * chainMult(game));
  game.chain = null;
  if (total < 10) return;
  const { stats } = profile;
  stats.bestChain = Math.max(stats.bestChain, total);
  const xp = Math.round((total / 8) * (hasPerk(profile, 'fans') ? 1.25 : 1));
  const cr = Math.round(total / 30);
  profile.spAcc += total;
  const sp = Math.floor(profile.spAcc / 3500);
  profile.spAcc -= sp * 3500;
  profile.credits += cr;
  profile.sp += sp;
  game.emit({ t: 'bank', total, xp, cr, sp });
  addXp(game, xp);
}
export function chainLost(game: Game): void {
  if (game.chain && game.chain.pts >= 10) game.emit({ t: 'lost', pts: Math.round(game.chain.pts) });
  game.chain = null;
}

/** Where and when, in seconds of play, something was shown. */
export interface Shown {
  x: number;
  z: number;
  at: number;
}
/** So many times they clap for it within a hundred metres and five minutes. */
const CLAPS = 3;
/** What is worth seeing here: whoever turns in circles is soon watched by nobody. */
export function novelty({ shown, veh, profile }: Pick<Game, 'shown' | 'veh' | 'profile'>): number {
  const { x, z } = veh;
  const now = profile.stats.time;
  while (shown[0] && now - shown[0].at > 300) shown.shift();
  // A fence of ten boards falls at once.
  const times = shown.filter((one) => now - one.at > 8 && Math.hypot(one.x - x, one.z - z) < 100).length + 1;
  shown.push({ x, z, at: now });
  return Math.min(1, (CLAPS / times) ** 2);
}

/** What people see is worth more at night and in the rain, and less when they have just seen it. */
function show(game: Game, kind: SkillKind, points: number, perk?: string, factor = 1): void {
  const { profile, clock, wx } = game;
  if (game.rewinding) return;
  const fresh = novelty(game);
  let k = fresh * (perk && hasPerk(profile, perk) ? factor : 1);
  if ((clock >= 22 || clock < 5) && hasPerk(profile, 'owl')) k *= 1.5;
  if (wx.rain > 0.2 && hasPerk(profile, 'umbrella')) k *= 1.5;
  addSkill(game, kind, Math.round(points * k), fresh === 1);
  if (game.chain) game.chain.isOld = fresh < 1;
}

interface Other {
  x: number;
  z: number;
  vx: number;
  vz: number;
}
const othersOf = (game: Game): (Other & { car: object })[] => [
  ...game.traffic.cars.map((car) => ({
    car,
    x: car.x,
    z: car.z,
    vx: car.state === 'hit' ? car.vx : car.tx * car.v,
    vz: car.state === 'hit' ? car.vz : car.tz * car.v,
  })),
  ...(game.race?.rivals ?? []).map((car) => ({
    car,
    x: car.x,
    z: car.z,
    vx: Math.sin(car.yaw) * car.v,
    vz: -Math.cos(car.yaw) * car.v,
  })),
];

export function drafting(game: Game, dt: number, others = othersOf(game)): void {
  const { veh } = game;
  if (veh.speed < 25) {
    game.draftT = 0;
    return;
  }
  const [fx, fz] = veh.forward;
  const isBehind = others.some(({ x, z }) => {
    const [dx, dz] = [x - veh.x, z - veh.z];
    const ahead = dx * fx + dz * fz;
    return ahead > 3 && ahead < 14 && Math.abs(-dx * fz + dz * fx) < 1.6;
  });
  if (isBehind) {
    game.draftT += dt;
    // Less air for whoever is in front.
    veh.draft = Math.min(1, veh.draft + dt);
  } else {
    game.draftT = Math.min(0, game.draftT + (game.draftT < 0 ? dt : 0));
    veh.draft = Math.max(0, veh.draft - dt * 2);
  }
  if (game.draftT > (hasPerk(game.profile, 'wake') ? 1 : 1.6)) {
    game.draftT = -3;
    show(game, 'draft', 200);
  }
}

/** Looks at how the car is driven, and counts what is worth telling. */
export function skills(game: Game, dt: number): void {
  const { veh, doing, profile } = game;
  if (game.chain) {
    game.chain.t += dt;
    if (game.chain.t > chainTime(game)) bankChain(game);
  }
  const [fx, fz] = veh.forward;
  const angle = Math.atan2(Math.abs(-veh.vx * fz + veh.vz * fx), Math.abs(veh.u));
  const isSideways = veh.speed > 7 && angle > 0.16 && angle < 1.35 && !veh.air && veh.waterT === 0;
  if (isSideways) {
    doing.drift += dt * veh.speed * (0.5 + angle) * 7;
    doing.straight = 0;
    profile.stats.drift += veh.speed * dt;
    if (doing.drift > LONG) {
      show(game, 'drift', doing.drift, 'sideways', 1.33);
      doing.drift = 0;
    }
  } else if (doing.drift > 0 && (doing.straight += dt) > 0.35) {
    if (doing.drift > 45) show(game, 'drift', doing.drift, 'sideways', 1.33);
    doing.drift = 0;
  }
  doing.fast = veh.speed > 38 ? doing.fast + dt : 0;
  if (doing.fast > 4) {
    doing.fast = 0;
    show(game, 'speed', 150);
  }
  const others = othersOf(game);
  drafting(game, dt, others);
  for (const { car, x, z, vx, vz } of others) {
    const [dx, dz] = [x - veh.x, z - veh.z];
    const away = Math.hypot(dx, dz);
    const since = doing.near.get(car);
    if (since !== undefined) {
      // A moment later it is clear that nothing has happened.
      if (since >= 0 && since + dt > 0.45) {
        profile.stats.near++;
        show(game, 'near', 120, 'close', 1.5);
      }
      if (away > 18) doing.near.delete(car);
      else doing.near.set(car, since < 0 || since + dt > 0.45 ? -1 : since + dt);
      continue;
    }
    if (away > 4.2 || Math.hypot(vx - veh.vx, vz - veh.vz) < 11) continue;
    const across = Math.abs(-dx * fz + dz * fx);
    if (across > 1.5 && across < 2.75) doing.near.set(car, 0);
  }
}

export function flown(game: Game, seconds: number): void {
  if (seconds > 0.45) show(game, 'air', seconds * 220, 'wings', 1.5);
}
export function smashed(game: Game): void {
  show(game, 'smash', 30, 'broom', 2);
}
/** A blow ends what was going well. */
export function struck(game: Game, speed: number, other?: object): void {
  if (other) game.doing.near.set(other, -1);
  if (speed > (hasPerk(game.profile, 'thick') ? 12 : 5.5)) chainLost(game);
}
