/*
 * Measures crews of the game by letting them fight automatically under equal conditions. makeGame
 * builds a game with the crew levelled and dressed by preset; fight plays one battle to its end
 * and collects cycles, losses and damage. hallRun and bossRun repeat that with seeds 1, 2, 3 and
 * so on, and sumUp condenses the results. One game object serves all the seeds of a run, so only
 * the seed of the battle changes between repetitions. The engine is handed in from outside and has
 * to be loaded before a Bench is made.
 */
import type { LumewayBattle, LumewayEngine, LumewayGame, LumewayUnit } from '#shell/neighbours/lumeway98.ts';

/** What somebody wears for a fair comparison. `elem` stands for whatever suits the own element. */
interface Preset {
  set: string;
  sphere: string;
  body: string;
  feet: string;
  rope: string;
  planar: string;
  /**
   * The wanted minor stats. gear leaves out the one that repeats the main stat of a piece.
   */
  subs: readonly string[];
}
const blade: Preset = {
  set: 'elem',
  sphere: 'elem',
  body: 'cr',
  feet: 'atkP',
  rope: 'atkP',
  planar: 'observatory',
  subs: ['cr', 'cd', 'atk', 'spd'],
};
const helper: Preset = {
  set: 'nurse',
  sphere: 'hpP',
  body: 'hpP',
  feet: 'spd',
  rope: 'ener',
  planar: 'clocktower',
  subs: ['spd', 'hp', 'def', 'res'],
};
const byPath: Readonly<Record<string, Preset>> = {
  edge: blade,
  flood: { ...blade, body: 'cd' },
  rush: { ...blade, body: 'cd', feet: 'spd' },
  hex: { ...blade, body: 'ehr', feet: 'spd', planar: 'station', subs: ['ehr', 'atk', 'spd', 'cr'] },
  choir: helper,
  mend: { ...helper, body: 'heal', planar: 'harbour' },
  ward: { ...helper, body: 'defP', rope: 'defP', planar: 'harbour' },
};
/**
 * Takes precedence over byPath, for characters whose path would dress them wrongly for this
 * comparison.
 */
const byName: Readonly<Record<string, Preset>> = {
  vessmark: { ...blade, body: 'cd', feet: 'spd' },
  galdo: { ...helper, body: 'heal' },
  quillane: { ...helper, planar: 'station' },
};

export type Cone = 'std' | 'sig';
/**
 * hallRun uses only the level, the gear, the cone and the seeds; the failure value and the two foe
 * factors matter to bossRun alone.
 */
export interface Conditions {
  level?: number;
  /** Of the relics. */
  gearLevel?: number;
  cone?: Cone;
  /** How many seeds; a run is one fight after the other with each. */
  seeds?: number;
  /** What a lost fight against a boss counts. */
  failure?: number;
  foeHp?: number;
  foeAtk?: number;
}
export interface FightResult {
  win: boolean;
  cycles: number;
  downs: number;
  clock: number;
  /** Who has done how much. */
  damage: Record<string, number>;
}
/**
 * win is a share from 0 to 1, and cycles and downs are means, but damage is the sum over all
 * seeds. runs has one entry per seed, in seed order.
 */
export interface RunResult {
  win: number;
  cycles: number;
  downs: number;
  runs: number[];
  damage: Record<string, number>;
}
export interface Fight {
  waves: readonly unknown[];
  lvl: number;
  seed: number;
  isBoss?: boolean;
  foeHp?: number;
  foeAtk?: number;
  budget?: number;
  allyBuff?: readonly unknown[];
  field?: readonly unknown[];
}

const untilFull = 80;
/**
 * Keeps a fight that never ends from blocking the page. One cut off here before the battle is over
 * counts as lost.
 */
const mostDeeds = 3000;
const failedBoss = 40;

/** Lets crews of the game fight without anybody watching, all dressed by the same rules. */
export class Bench {
  private readonly engine: LumewayEngine;

  constructor(engine: LumewayEngine) {
    this.engine = engine;
  }

  /** The two who refuse to sit at one table, with what is said about it. */
  clashOf(team: readonly string[]): readonly [string, string, string] | undefined {
    // Both must be in the crew, in whatever order; the first matching entry wins.
    return this.engine.CLASHES.find(([one, other]) => team.includes(one) && team.includes(other));
  }

  makeGame(team: readonly string[], { level = untilFull, gearLevel = 15, cone = 'std' }: Conditions = {}): LumewayGame {
    const game = new this.engine.Game({ seed: 7 });
    game.state.flags.fh_met = 1;
    game.state.roster = {};
    for (const id of team) {
      // Both forms share the key "trail", so this field is what tells the game which one is meant.
      // A crew should not hold both.
      if (id === 'trail' || id === 'trail_p') game.state.mcPath = id;
      const key = keyOf(id);
      game.debugChar(key, level);
      game.fillTraces(key);
      this.gear(game, key, cone, gearLevel);
    }
    // The party takes keys and not ids, so trail_p has to go through keyOf here too.
    game.state.party = team.map(keyOf);
    return game;
  }

  presetOf(id: string, path: string): Preset {
    return byName[id] ?? byPath[path]!;
  }

  private gear(game: LumewayGame, key: string, cone: Cone, lvl: number): void {
    const { path, elem } = game.kitOf(key);
    const { SIGNATURES, STANDARD, RELICS } = this.engine;
    const preset = this.presetOf(key, path);
    // The signature cone is used only if asked for and if the character has one; otherwise it is
    // the standard cone of the path.
    game.equipCone(key, game.debugCone((cone === 'sig' && SIGNATURES[key]) || STANDARD[path]!, 1));
    // The first relic set in the table with the character's own element.
    const set = preset.set === 'elem' ? Object.keys(RELICS).find((one) => RELICS[one]!.elem === elem)! : preset.set;
    const sphere = preset.sphere === 'elem' ? `${elem}P` : preset.sphere;
    const pieces = [
      [set, 'head', 'hpF'],
      [set, 'hands', 'atkF'],
      [set, 'body', preset.body],
      [set, 'feet', preset.feet],
      [preset.planar, 'sphere', sphere],
      [preset.planar, 'rope', preset.rope],
    ] as const;
    for (const [id, slot, main] of pieces) {
      // A minor stat is dropped if it equals the main one, or does so with a P added. For blade's
      // feet, main atkP removes atk and leaves cr, cd and spd. The flat hpF of the head removes
      // nothing, so a helper keeps hp there.
      const subs = preset.subs.filter((sub) => sub !== main && `${sub}P` !== main);
      const relic = game.debugRelic({ set: id, slot, main, lvl, subs, roll: 1 });
      // Better to stop than to go on: a crew lacking a piece would give figures that look valid
      // but cannot be compared.
      if (relic === undefined || !game.equipRelic(key, relic)) throw new Error(`relic ${id} ${slot} ${main}`);
    }
  }

  fight(game: LumewayGame, { seed, waves, lvl, isBoss = false, budget = 999, ...rest }: Fight): FightResult {
    const battle = new this.engine.Battle({
      ...rest,
      party: game.fhSpecs(),
      techs: game.state.party,
      waves,
      lvl,
      seed,
      boss: isBoss,
      noFlee: true,
      noContact: true,
      fh: { budget },
    });
    const damage: Record<string, number> = {};
    // Hits name their source by number, so this map leads back to the id. Foes are not in it,
    // which keeps their hits out of the damage.
    const ids = new Map(battle.heroes.map(({ n, id }) => [n, id]));
    const count = (events: readonly { kind: string }[]) => {
      for (const event of events) {
        if (event.kind !== 'hit') continue;
        const { who, n } = event as { kind: string; who: number; n: number };
        const id = ids.get(who);
        if (id !== undefined) damage[id] = (damage[id] ?? 0) + n;
      }
    };
    // The opening already returns events, and hits among them have to count too.
    count(battle.start());
    // A joint attack goes first; only if there is none does the engine play the next step, with
    // the ultimates in held kept back.
    for (let deeds = 0; battle.canAct() && deeds < mostDeeds; deeds++)
      count(this.fuse(battle) ?? this.engine.playOn(battle, this.held(battle)));
    const { fh, clock } = battle;
    return { win: battle.over && battle.result.win, cycles: fh.cyc, downs: fh.down, clock: clock.av, damage };
  }

  /** The first thing that two can do together, if enough is left to do it to. */
  private fuse(battle: LumewayBattle): readonly { kind: string }[] | undefined {
    // Adds up the remaining share of health over all foes: two at 0.1 and 0.15 give 0.25, too
    // little to spend a joint attack on, while a single one at half is enough.
    const left = battle.enemies.reduce((sum, { hp, maxHp }) => sum + hp / maxHp, 0);
    const [ready] = left > 0.3 ? battle.availableFusions() : [];
    return ready && battle.fusion(ready.id, battle.autoTarget()?.n);
  }

  /** Who waits with the own ultimate, because the other one of a pair is nearly there. */
  private held(battle: LumewayBattle): ReadonlySet<string> {
    const held = new Set<string>();
    for (const { pair } of Object.values(this.engine.FUSIONS)) {
      const members = pair.map((id) => battle.living.find((unit) => unit.id === id));
      members.forEach((member, index) => {
        const others = members.filter((_, at) => at !== index);
        // Near means at least half full: with a maximum of 120, a partner at 60 makes the other
        // wait and one at 59 does not. A fallen partner is undefined here, so nobody waits for
        // him.
        const isNear = (other?: LumewayUnit) => other !== undefined && other.energy >= other.energyMax / 2;
        if (member && battle.ultReady(member) && others.every(isNear)) held.add(member.id);
      });
    }
    return held;
  }

  /** All fights of one node, with the same crew; a lost one ends it. Stages and nodes count from 0. */
  hallNode(game: LumewayGame, stage: number, node: number, seed: number): FightResult {
    const { FH } = this.engine;
    const { lvl, budget, turb, nodes } = FH.STAGES[stage]!;
    const sum: FightResult = { win: true, cycles: 0, downs: 0, clock: 0, damage: {} };
    for (const [index, { waves }] of nodes[node]!.entries()) {
      // The cycles already used come off the budget, so a slow first fight leaves less for the
      // next. Node, fight and stage all enter the seed: with seed 1 at stage 0 and node 0 the
      // first fight gets 8928 and the second 8945.
      const result = this.fight(game, {
        waves: waves.map((wave) => wave.map((foe) => `${foe}:${lvl}`)),
        lvl,
        budget: budget - sum.cycles,
        allyBuff: turb.ally ?? [],
        field: turb.field ?? [],
        foeHp: FH.TUN.hp[stage]!,
        foeAtk: 1 + stage * FH.TUN.atkRamp,
        seed: seed * 7919 + node * 131 + index * 17 + (stage + 1) * 1009,
      });
      // Added before the check, so the damage of a lost fight still counts.
      addResult(sum, result);
      if (!result.win) return { ...sum, win: false };
    }
    return sum;
  }

  /** Nothing for a crew that does not sit down together. */
  hallRun(
    team: readonly string[],
    stage: number,
    node: number,
    { seeds = 6, ...conditions }: Conditions = {},
  ): RunResult | undefined {
    if (this.clashOf(team)) return undefined;
    const game = this.makeGame(team, conditions);
    const { budget } = this.engine.FH.STAGES[stage]!;
    // A lost run counts as the full budget of the stage.
    return sumUp(seeds, budget, (seed) => this.hallNode(game, stage, node, seed));
  }

  bossRun(team: readonly string[], encounter: string, conditions: Conditions = {}): RunResult | undefined {
    if (this.clashOf(team)) return undefined;
    const { seeds = 6, failure = failedBoss, foeHp, foeAtk } = conditions;
    const game = this.makeGame(team, conditions);
    // An encounter has either several waves or one plain list of foes, which is treated below as a
    // single wave.
    const { waves, enemies = [] } = this.engine.ENCOUNTERS[encounter]!;
    // Everybody in it comes up to the level of those who fight: the first journey's bosses would fall at a look.
    const raised = (wave: readonly unknown[]) => wave.map((foe) => `${String(foe).split(':')[0]}:${bossLevel}`);
    // The level behind the colon is replaced for every foe. The two factors are passed on only if
    // given, so the engine never sees them as undefined.
    return sumUp(seeds, failure, (seed) =>
      this.fight(game, {
        waves: (waves ? (waves as readonly unknown[][]) : [enemies]).map(raised),
        lvl: bossLevel,
        isBoss: true,
        seed: seed * 104_729 + 31 * encounter.length,
        ...(foeHp !== undefined && { foeHp }),
        ...(foeAtk !== undefined && { foeAtk }),
      }),
    );
  }
}

/**
 * Stands below the class that uses it, which works because the methods run only after the module
 * has been evaluated.
 */
const bossLevel = 76;
export const keyOf = (id: string): string => (id === 'trail_p' ? 'trail' : id);

/**
 * Changes sum in place, its damage map included, and leaves win to the caller.
 */
function addResult(sum: FightResult, { cycles, downs, clock, damage }: FightResult): void {
  sum.cycles += cycles;
  sum.downs += downs;
  sum.clock += clock;
  for (const [id, amount] of Object.entries(damage)) sum.damage[id] = (sum.damage[id] ?? 0) + amount;
}

/** Averages over the seeds 1, 2, 3 and so on; whoever loses has used up every cycle there is. */
function sumUp(seeds: number, failure: number, fight: (seed: number) => FightResult): RunResult {
  const damage: Record<string, number> = {};
  const results = Array.from({ length: seeds }, (_, index) => fight(index + 1));
  // The copy is thrown away, and with it the added cycles and downs. Only its damage map is the
  // shared one from above, so nothing but the damage builds up, and the results stay untouched for
  // the means below.
  for (const result of results) addResult({ ...result, damage }, result);
  // Wins of 8 and 10 cycles and a loss with failure 40 give [8, 10, 40], a mean of about 19.3.
  // There has to be at least one seed, since the means divide by their number.
  const runs = results.map(({ win, cycles }) => (win ? cycles : failure));
  const mean = (of: (result: FightResult) => number) => results.reduce((sum, one) => sum + of(one), 0) / seeds;
  return {
    win: mean(({ win }) => Number(win)),
    cycles: runs.reduce((sum, cycles) => sum + cycles, 0) / seeds,
    downs: mean(({ downs }) => downs),
    runs,
    damage,
  };
}
