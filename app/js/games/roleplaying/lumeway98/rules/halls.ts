import { CLASHES } from '../data/chars.ts';
import { FH } from '../data/encounters.ts';
import { Battle } from './battle.ts';
import type { Game } from './game.ts';
import { pathThings } from './spoils.ts';

/** A way through one stage: two crews, two nodes, and cycles that all fights share. */
export interface HallRun {
  stage: number;
  teams: readonly (readonly string[])[];
  node: number;
  fight: number;
  cycles: number;
  down: number;
}

/** Why a stage cannot be begun, or nothing. */
export function hallTrouble(game: Game, stage: number, teams: readonly (readonly string[])[]): string | undefined {
  if (stage > 0 && game.state.halls[stage - 1] === undefined) return 'Сначала пройдите предыдущий этап.';
  if (teams.some((team) => team.length === 0)) return 'В каждом узле нужен хотя бы один герой.';
  // Whoever does not sit beside somebody does not fight beside them, either.
  const clash = CLASHES.find(([one, other]) => teams.some((team) => team.includes(one) && team.includes(other)));
  return clash?.[2];
}

export function hallOptions(stage: number, node: number, fight: number) {
  const { lvl, budget, turb, nodes } = FH.STAGES[stage]!;
  return {
    waves: nodes[node]![fight]!.waves.map((wave) => wave.map((foe) => `${foe}:${lvl}`)),
    lvl,
    budget,
    allyBuff: turb.ally ?? [],
    field: turb.field ?? [],
    foeHp: FH.TUN.hp[stage]!,
    foeAtk: 1 + stage * FH.TUN.atkRamp,
  };
}

/** The next fight of a run. */
export function hallBattle(game: Game, { stage, teams, node, fight, cycles }: HallRun): Battle {
  const { budget, lvl: _, ...options } = hallOptions(stage, node, fight);
  return new Battle({
    ...options,
    party: game.fhSpecs(teams[node]!),
    seed: Math.floor(game.random() * 1e9) + 1,
    noFlee: true,
    noContact: true,
    fh: { budget: budget - cycles },
  });
}

/** Goes on after a fight: `next` when there is one more, `won` at the end, `lost` when cycles or heroes are used up. */
export function afterHall(game: Game, run: HallRun, battle: Battle): 'next' | 'won' | 'lost' {
  run.cycles += battle.fh.cyc;
  run.down += battle.fh.down;
  if (!battle.result.win) return 'lost';
  const { nodes } = FH.STAGES[run.stage]!;
  if (++run.fight >= nodes[run.node]!.length) {
    run.fight = 0;
    run.node++;
  }
  if (run.node < nodes.length) return 'next';
  const best = game.state.halls[run.stage];
  if (best === undefined) {
    game.state.jade += 30;
    game.addItem('pass', 1);
    game.addTrailExp(60 * (run.stage + 1));
  }
  const things = pathThings(game, run.teams.flat(), FH.STAGES[run.stage]!.lvl, 2);
  for (const [id, count] of Object.entries(things)) game.addItem(id, count);
  if (best === undefined || run.cycles < best) game.state.halls[run.stage] = run.cycles;
  return 'won';
}
