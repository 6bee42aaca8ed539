import { isRecord } from '#lib/records.ts';
import { MISSIONS } from '../levels/missions.ts';
import type { Game } from './game.ts';

const counted = ['kills', 'orbs', 'style', 'items', 'deaths', 'time', 'dmg'] as const;
const done = ['fights', 'breaks', 'items'] as const;

/**
 * What is kept of an act that somebody leaves. He comes back to where he entered the place, as after a fall: what was
 * done there stays done, and a fight or a scene that was on begins anew.
 */
export interface Moment {
  mission: number;
  diff: number;
  area: string;
  spawn: string;
  flags: string[];
  places: Record<string, Record<(typeof done)[number], string[]>>;
  stats: Game['stats'];
  own: Record<string, number>;
  bossSouls: number;
  mercy: number;
  hp: number;
  ravok: number;
  exceed: number;
}

/** Nobody strikes, nobody sings, nobody falls: the moment can be told by what has been done so far. */
export const isCalm = ({ state, cut, fight, boss, player }: Game): boolean =>
  state === 'play' && !cut && !fight && (!boss || boss.outro === true) && !player.dead;

export function momentOf(game: Game): Moment {
  const { mission, diffIndex, check, flags, stats, own, bossSouls, mercy, player } = game;
  const places = [...game.memory].map(([area, memory]) => [
    area,
    Object.fromEntries(done.map((kind) => [kind, [...memory[kind]]])),
  ]);
  return {
    mission,
    diff: diffIndex,
    ...check,
    flags: [...flags],
    places: Object.fromEntries(places),
    stats: { ...stats },
    own: { ...own },
    bossSouls,
    mercy,
    hp: player.hp,
    ravok: player.ravok,
    exceed: player.exceed,
  };
}

export function comeBack(game: Game, moment: Moment): void {
  const { area, spawn, flags, places, stats, own, bossSouls, mercy, hp, ravok, exceed } = moment;
  for (const flag of flags) game.flags.add(flag);
  for (const [id, memory] of Object.entries(places))
    for (const kind of done) for (const name of memory[kind]) game.aState(id)[kind].add(name);
  Object.assign(game.stats, stats);
  Object.assign(game.own, own);
  game.bossSouls = bossSouls;
  game.enterArea(area, spawn);
  game.mercy = mercy;
  Object.assign(game.player, { hp: Math.min(game.maxHp, hp), ravok, exceed });
}

const areNumbers = (values: readonly unknown[]) => values.every((value) => Number.isFinite(value));
const areNames = (value: unknown) => Array.isArray(value) && value.every((name) => typeof name === 'string');

/** What was written elsewhere, or by an older act, is no moment. */
export function isMoment(value: unknown): value is Moment {
  if (!isRecord(value) || !isRecord(value.stats) || !isRecord(value.own) || !isRecord(value.places)) return false;
  const { mission, diff, area, spawn, flags, places, stats, own, bossSouls, mercy, hp, ravok, exceed } = value;
  const areas = MISSIONS[mission as number]?.areas;
  return (
    typeof area === 'string' &&
    areas !== undefined &&
    Object.hasOwn(areas, area) &&
    typeof spawn === 'string' &&
    areNames(flags) &&
    Object.values(places).every((memory) => isRecord(memory) && done.every((kind) => areNames(memory[kind]))) &&
    [0, 1, 2, 3].includes(diff as number) &&
    areNumbers([...counted.map((name) => stats[name]), ...Object.values(own), bossSouls, mercy, ravok, exceed, hp]) &&
    (hp as number) > 0
  );
}
