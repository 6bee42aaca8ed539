import { hashText } from '#lib/hash-text.ts';
import type { LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import { Bench, type Cone, type RunResult } from './bench.ts';

/** What somebody is in a crew for. */
export const columns = { dps: 'Урон', amp: 'Усиление', sus: 'Живучесть' } as const;
export type Column = keyof typeof columns;
export const modes = { hall: 'Залы', boss: 'Начальники' } as const;
export type Mode = keyof typeof modes;
export const tierNames = ['T0', 'T0,5', 'T1', 'T1,5', 'T2', 'T3'] as const;

/** Points from 0 to 100, by mode, cone and name. */
export type Scores = Record<Mode, Record<Cone, Record<string, number>>>;

const columnsByPath: Readonly<Record<string, Column>> = {
  edge: 'dps',
  flood: 'dps',
  rush: 'dps',
  hex: 'amp',
  choir: 'amp',
  ward: 'sus',
  mend: 'sus',
};
export const columnOf = (path: string): Column => columnsByPath[path]!;

/** With whom everybody of a column is tried; whoever is in it already, or does not sit with one, gets the next reserve. */
const company: Readonly<Record<Column, readonly (readonly string[])[]>> = {
  dps: [
    ['velia', 'grevald', 'mirrel'],
    ['lirra', 'tamsel', 'orlec'],
  ],
  amp: [
    ['sabrel', 'tibbet', 'mirrel'],
    ['swiftan', 'pavrin', 'orlec'],
  ],
  sus: [
    ['sabrel', 'tibbet', 'velia'],
    ['swiftan', 'pavrin', 'lirra'],
  ],
};
const reserves: Readonly<Record<Column, readonly string[]>> = {
  dps: ['rhaniel', 'basko'],
  amp: ['silvette', 'kestrin'],
  sus: ['zelna', 'galdo'],
};

/** The last stage of the halls, and three bosses who stand for the rest; they are made tougher than in the journey. */
export const hallStage = 9;
const bosses = ['captain', 'revizor', 'teaparty'];
export const bossConditions = { failure: 40, foeHp: 6, foeAtk: 1.5 } as const;

export const idsOf = ({ CHARS }: LumewayEngine): string[] => [...Object.keys(CHARS), 'trail_p'];
export const pathOf = ({ CHARS }: LumewayEngine, id: string): string => (id === 'trail_p' ? 'ward' : CHARS[id]!.path);

export function crewsFor(engine: LumewayEngine, bench: Bench, id: string): string[][] {
  return company[columnOf(pathOf(engine, id))].map((friends) => {
    const crew = [id];
    for (const friend of friends) {
      const column = columnOf(engine.CHARS[friend]!.path);
      const fits = (one: string) => !crew.includes(one) && !bench.clashOf([...crew, one]);
      crew.push([friend, ...reserves[column]].find(fits)!);
    }
    return crew;
  });
}

const points = (run: RunResult | undefined, most: number) => (run ? Math.max(0, 1 - run.cycles / most) * 100 : 0);

/** How well somebody does in one mode, with one kind of cone. */
export function scoreOf(engine: LumewayEngine, id: string, mode: Mode, cone: Cone, seeds = 6): number {
  const bench = new Bench(engine);
  const { budget } = engine.FH.STAGES[hallStage]!;
  const all = crewsFor(engine, bench, id).flatMap((crew) =>
    mode === 'hall'
      ? [0, 1].map((node) => points(bench.hallRun(crew, hallStage, node, { cone, seeds }), budget))
      : bosses.map((boss) =>
          points(bench.bossRun(crew, boss, { cone, seeds, ...bossConditions }), bossConditions.failure),
        ),
  );
  return Math.round((all.reduce((sum, one) => sum + one, 0) / all.length) * 10) / 10;
}

/** Where somebody stands among those of the same column: 0 is the best tier. */
export function tierOf(score: number, column: readonly number[]): number {
  const [best, worst] = [Math.max(...column), Math.min(...column)];
  const share = best === worst ? 1 : (score - worst) / (best - worst);
  const steps = [0.88, 0.72, 0.52, 0.32, 0.14];
  const at = steps.findIndex((step) => share >= step);
  return at < 0 ? steps.length : at;
}

/** Changes with the rules and the tables that decide fights: stored tiers belong to one of them. */
export function rulesTag(engine: LumewayEngine): string {
  const { CHARS, CLASHES, ELEMENTS, ENEMIES, FH, RELICS, FUSIONS, SIGNATURES, STANDARD, CONES } = engine;
  const worn = [...Object.values(SIGNATURES), ...Object.values(STANDARD)].map((id) => CONES[id]);
  const tables = JSON.stringify([CHARS, CLASHES, ELEMENTS, ENEMIES, FH, RELICS, FUSIONS, worn]);
  const bench = new Bench(engine);
  const fights = [
    bench.hallRun(['sabrel', 'velia', 'grevald', 'mirrel'], hallStage, 0, { seeds: 1 }),
    bench.bossRun(['swiftan', 'pavrin', 'lirra', 'ludvig'], 'teaparty', { seeds: 1, ...bossConditions }),
  ];
  return hashText(tables + JSON.stringify(fights)).toString(36);
}

/** Everybody in every mode, one after the other: for the tool that writes `tier-data.ts`. */
export function* measureAll(engine: LumewayEngine): Generator<void, Scores> {
  const scores: Scores = { hall: { std: {}, sig: {} }, boss: { std: {}, sig: {} } };
  for (const id of idsOf(engine))
    for (const mode of ['hall', 'boss'] as const)
      for (const cone of ['std', 'sig'] as const) {
        scores[mode][cone][id] = scoreOf(engine, id, mode, cone);
        yield;
      }
  return scores;
}
