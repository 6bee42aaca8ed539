import type { LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import { Bench, keyOf, type RunResult } from './bench.ts';
import { bossConditions, type Column, columnOf, hallStage, pathOf } from './tiers.ts';

export type Goal = { kind: 'hall'; stage: number; node: number } | { kind: 'boss'; encounter: string };

export interface Wish {
  team: string[];
  unknown: string[];
  doubles: string[];
}

/** A team as an address or a visitor writes it: at most four who are known, each once. */
export function readTeam({ CHARS }: LumewayEngine, text = ''): Wish {
  const wish: Wish = { team: [], unknown: [], doubles: [] };
  const names = text.split(',').map((name) => name.trim().toLowerCase());
  for (const name of names) {
    if (!name) continue;
    const id = keyOf(name);
    if (!Object.hasOwn(CHARS, id)) wish.unknown.push(name);
    else if (wish.team.some((one) => keyOf(one) === id)) wish.doubles.push(name);
    else if (wish.team.length < 4) wish.team.push(name);
  }
  return wish;
}

export type Built = { error: string } | { run: RunResult; shares: [id: string, share: number][] };

/** Lets a crew fight for its goal, and says who has done how much of the work. */
export function build(engine: LumewayEngine | undefined, team: readonly string[], goal: Goal): Built {
  if (!engine) return { error: 'движок игры не загружен' };
  if (team.length === 0) return { error: 'некого ставить на стенд' };
  const bench = new Bench(engine);
  const clash = bench.clashOf(team);
  if (clash) return { error: clash[2] };
  const run =
    goal.kind === 'hall'
      ? bench.hallRun(team, goal.stage, goal.node, { cone: 'sig' })!
      : bench.bossRun(team, goal.encounter, { cone: 'sig', ...bossConditions })!;
  const all = Object.values(run.damage).reduce((sum, amount) => sum + amount, 0) || 1;
  const shares = team.map((id): [string, number] => [id, (run.damage[keyOf(id)] ?? 0) / all]);
  return { run, shares: shares.sort(([, one], [, other]) => other - one) };
}

export interface Pick {
  team: string[];
  win: number;
  cycles: number;
  /** The one who is not there yet. */
  missing?: string;
}
export interface Picks {
  owned: Pick[];
  missing: Pick[];
}

const isBetter = (one: Pick, other: Pick) =>
  one.win > other.win || (one.win === other.win && one.cycles < other.cycles);
const byResult = (one: Pick, other: Pick) => other.win - one.win || one.cycles - other.cycles;
const sameCrew = (one: readonly string[], other: readonly string[]) => one.every((id) => other.includes(id));

/** Who should ride together, out of those who are there; and whom it would pay to wait for. */
export function* findPicks(
  engine: LumewayEngine,
  owned: readonly string[],
  score: (id: string) => number,
): Generator<number, Picks> {
  const bench = new Bench(engine);
  const best = (column: Column, count: number, among: readonly string[]) =>
    among
      .filter((id) => columnOf(pathOf(engine, id)) === column)
      .sort((one, other) => score(other) - score(one))
      .slice(0, count);
  const measure = (team: string[]): Pick | undefined => {
    const runs = [0, 1].map((node) => bench.hallRun(team, hallStage, node, { seeds: 2 }));
    if (!runs[0] || !runs[1]) return undefined;
    return { team, win: (runs[0].win + runs[1].win) / 2, cycles: (runs[0].cycles + runs[1].cycles) / 2 };
  };

  const teams = crewsOf(best('dps', 4, owned), best('amp', 3, owned), best('sus', 2, owned));
  if (teams.length === 0 && owned.length > 0) teams.push(owned.slice(0, 4));
  const outside = (['dps', 'amp', 'sus'] as const).flatMap((column) =>
    best(
      column,
      4,
      Object.keys(engine.CHARS).filter((id) => !owned.includes(id)),
    ),
  );
  const all = teams.length + outside.length * 3;
  let done = 0;
  const found: Pick[] = [];
  for (const team of teams) {
    const pick = measure(team);
    if (pick) found.push(pick);
    yield ++done / all;
  }
  found.sort(byResult);
  const [top] = found;
  const missing = new Map<string, Pick>();
  if (top)
    for (const id of outside)
      for (const leaver of top.team.slice(0, 3)) {
        const pick = measure([...top.team.filter((one) => one !== leaver), id]);
        const before = missing.get(id) ?? top;
        if (pick && isBetter(pick, before)) missing.set(id, { ...pick, missing: id });
        yield ++done / all;
      }
  return { owned: differing(found), missing: [...missing.values()].sort(byResult).slice(0, 3) };
}

/** Two who strike, one who helps them and one who keeps them alive; or one and two, or none to keep anybody alive. */
function crewsOf(dps: readonly string[], amp: readonly string[], sus: readonly string[]): string[][] {
  const crews: string[][] = [];
  const keepers = sus.length > 0 ? sus.map((id) => [id]) : [[]];
  for (const keeper of keepers)
    for (const [at, one] of dps.entries()) {
      for (const other of dps.slice(at + 1)) for (const helper of amp) crews.push([one, other, helper, ...keeper]);
      for (const [first, helper] of amp.entries())
        for (const second of amp.slice(first + 1)) crews.push([one, helper, second, ...keeper]);
    }
  if (crews.length === 0 && dps.length + amp.length + sus.length > 0)
    crews.push([...dps.slice(0, 2), ...amp, ...sus, ...dps.slice(2)].slice(0, 4));
  return crews;
}

/** The three best that are not merely the same four in another order. */
function differing(found: readonly Pick[]): Pick[] {
  const kept: Pick[] = [];
  for (const pick of found) if (kept.length < 3 && !kept.some(({ team }) => sameCrew(team, pick.team))) kept.push(pick);
  return kept;
}
