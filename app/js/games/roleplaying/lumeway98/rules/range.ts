/*
 * Builds practice fights from up to three waves of foes, a crew and a few conditions, then lets
 * them be shown or played out in bulk. The settings live on one TestRange, and battleWith turns
 * them into a Battle for the preview, the single fight and the batch alike. A single fight is
 * announced through game.emit and driven from outside, while a batch needs rangeBatchStart first
 * and then rangeBatchStep until it answers false. Both kinds of fight end in rangeReportOf, which
 * reads the battle together with the range's own firstBreak, edited and hack.
 */
import { mostTrace } from '../data/costs.ts';
import { type BattleGround, battleGrounds, battleTunes, ENCOUNTERS } from '../data/encounters.ts';
import { ENEMIES } from '../data/enemies.ts';
import { playOn } from './auto.ts';
import { Battle } from './battle.ts';
import type { Game } from './game.ts';
import { newEntry, type RosterEntry } from './state.ts';
import type { ElementId, FoeRow, StatId, Wave } from './types.ts';
import { readRow } from './unit.ts';

/**
 * Bounds and step sizes for rangeStep. Guard is the exception to its upper bound: a step beyond
 * 600 makes it infinite.
 */
export const rangeFields = {
  lvl: { name: 'Уровень', least: 1, most: 90, small: 1, big: 10 },
  tough: { name: 'Защита', least: 0, most: 600, small: 10, big: 50 },
  hpStart: { name: 'Здоровье в начале, %', least: 1, most: 100, small: 1, big: 10 },
} as const;
export type RangeField = keyof typeof rangeFields;

/**
 * The keys are what rangeTick looks for in the hack set, so a new one does nothing until it is
 * handled there.
 */
export const rangeHacks = {
  unhurt: 'Отряд не ранен',
  energy: 'Энергия полна',
  points: 'Очки навыка без счёта',
} as const;
export type RangeHack = keyof typeof rangeHacks;

interface RangeSet {
  name: string;
  waves: readonly Wave[];
  /**
   * A share, unlike the percentage that a FoeRow holds in the range. It goes to the first foe of
   * the first wave alone.
   */
  hpStart?: number;
  field?: readonly (readonly [StatId, number])[];
  allyBuff?: readonly (readonly [StatId, number])[];
  bg?: string;
  music?: string;
}
/**
 * Waves taken from ENCOUNTERS are looked up while the module loads, so removing one of those
 * encounters makes the import itself throw.
 */
export const RANGE_SETS: Readonly<Record<string, RangeSet>> = {
  one: { name: 'Один терпеливый', waves: [['turnstile:20']] },
  crowd: { name: 'Толпа', waves: [['dashkin:20', 'dashkin:20', 'twins:20', 'dashkin:20', 'dashkin:20']] },
  family: { name: 'Вся семья', waves: ENCOUNTERS.family!.waves!, bg: 'luggage', music: 'boss' },
  forty: { name: 'Караул в сборе', waves: ENCOUNTERS.forty!.waves!, bg: 'palace', music: 'palace' },
  teaparty: { name: 'Чаепитие', waves: ENCOUNTERS.teaparty!.waves!, bg: 'diner', music: 'boss' },
  tired: { name: 'Уставший капитан', waves: [['captain:30']], hpStart: 0.4, bg: 'palace' },
  express: { name: 'На полном ходу', waves: [['inspector:30', 'tannoy:30']], field: [['spd', 0.4]], bg: 'coach' },
  glass: { name: 'Стеклянный бой', waves: [['matriarch:30', 'spiderling:30']], field: [['vuln', 1]] },
  generous: {
    name: 'Щедрый вечер',
    waves: [['samovar:30']],
    allyBuff: [
      ['dmg', 0.5],
      ['ener', 0.5],
    ],
  },
};

/** Cycles after which a fight of the range is broken off. */
export const cycleLimit = 30;

export interface RangeReport {
  /**
   * 'left' is a victory in which at least one foe is gone rather than beaten; 'limit' and 'abort'
   * are fights without a decision.
   */
  kind: 'win' | 'left' | 'lose' | 'limit' | 'abort';
  cycles: number;
  total: number;
  perCycle: number;
  breaks: number;
  taken: number;
  downs: number;
  turns: number;
  /**
   * Counted from 1; 0 means that no break was noticed.
   */
  firstBreak: number;
  selfKills: number;
  edited: boolean;
  hacked: boolean;
  seed: number;
  wave: number;
  waves: number;
  heroes: { id: string; damage: number }[];
  /**
   * Health is in whole percent of the maximum, so 250 of 1000 reads 25.
   */
  foes: { id: string; hp: number }[];
}

/**
 * The five outcome counters bear the names of RangeReport kinds because rangeBatchStep raises
 * batch[kind]. Together they add up to done.
 */
export interface RangeBatch {
  n: number;
  done: number;
  seed: number;
  win: number;
  left: number;
  lose: number;
  limit: number;
  abort: number;
  cycles: { sum: number; min: number; max: number };
  hacked: boolean;
}

/**
 * Compares without regard to order. It relies on the first list having no duplicates, which holds
 * because the callers spread a Set into it.
 */
const same = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((word) => other.includes(word));

/** Where one composes the fights that one would like to have, once or a hundred times. */
export class TestRange {
  /**
   * Three slots, some of which may be empty. Fights use the filled ones only, so with the second
   * slot empty the third is fought as wave 2.
   */
  waves: FoeRow[][] = [[{ id: 'turnstile', lvl: 10 }], [], []];
  wave = 0;
  team: string[] = [];
  /** With the levels that they have; otherwise everybody is at the highest, fully taught. */
  own = true;
  /**
   * Here hp is a percentage of health for the whole crew. Seed 0 means a random fight in
   * rangeFight, but a batch takes 1 instead.
   */
  cond: { bg: string; music: string; hp: number; seed: number } = { bg: 'auto', music: 'auto', hp: 100, seed: 0 };
  /** The set whose conditions hold. */
  extra = '';
  edited = false;
  hack = new Set<RangeHack>();
  batch: RangeBatch | undefined;
  private readonly game: Game;
  private preview: { key: string; rows: unknown } | undefined;
  private firstBreak = 0;

  constructor(game: Game) {
    this.game = game;
  }

  get crew(): string[] {
    return this.team.length ? this.team : this.game.state.party;
  }
  /**
   * The rounded average, used for the first foe of an empty wave: levels 20 and 31 give 26. The
   * divisor falls back to 1 so that an empty crew does not divide by zero.
   */
  private get teamLevel(): number {
    const levels = this.crew.map((key) => this.game.state.roster[key]?.lvl ?? 1);
    return Math.max(1, Math.round(levels.reduce((sum, lvl) => sum + lvl, 0) / (levels.length || 1)));
  }

  turnToWave(wave: number): void {
    this.wave = wave;
  }
  /** The same number makes the same fight; 0 is another one each time. */
  sow(seed: number): void {
    // Negative numbers and NaN end as 0, and fractions are cut off: 12.7 becomes 12.
    this.cond.seed = Math.max(0, Math.floor(seed)) || 0;
  }
  turnHack(hack: RangeHack): void {
    // Set.delete answers whether the key was there, so one call both tests and switches off.
    if (!this.hack.delete(hack)) this.hack.add(hack);
  }
  turnLevels(): void {
    this.own = !this.own;
  }
  callJourneyCrew(): void {
    // An empty team makes crew read the party of the journey again, including its later changes.
    this.team = [];
  }

  rangePut(id: string, row: number): boolean {
    const rows = this.waves[this.wave];
    // A wave holds at most five foes. Replacing one is still allowed when it is full; only
    // appending is refused.
    if (!ENEMIES[id] || !rows || (row >= rows.length && rows.length >= 5)) return false;
    const old = rows[row];
    // A replacement keeps the level of the old foe, and a newcomer takes that of the last row. The
    // row is made anew, so changed guard, health or elements do not carry over to another foe.
    const lvl = old?.lvl ?? rows.at(-1)?.lvl ?? this.teamLevel;
    this.edited = true;
    if (old) rows[row] = { id, lvl };
    else rows.push({ id, lvl });
    return true;
  }
  rangeTake(row: number): void {
    this.waves[this.wave]?.splice(row, 1);
    this.edited = true;
  }

  rangeLoadSet(id: string): boolean {
    const set = RANGE_SETS[id];
    if (!set) return false;
    this.edited = true;
    // Rows are copied because rangeStep and rangeElemStep change them in place.
    this.waves = set.waves.map((wave) => wave.map((entry) => ({ ...readRow(entry) })));
    // Sets have fewer waves than the range has slots; without the padding rangePut would find no
    // list to add to.
    while (this.waves.length < 3) this.waves.push([]);
    const first = this.waves[0]?.[0];
    if (set.hpStart && first) first.hpStart = Math.round(set.hpStart * 100);
    this.wave = 0;
    // Only the id is kept, and battleWith looks up the conditions by it. They stay in force while
    // rows are edited, until another set is loaded.
    this.extra = set.field || set.allyBuff ? id : '';
    this.cond.bg = set.bg && battleGrounds.includes(set.bg as BattleGround) ? set.bg : 'auto';
    this.cond.music = set.music && (battleTunes as readonly string[]).includes(set.music) ? set.music : 'auto';
    return true;
  }

  /** One step up or down; above the highest guard lies an endless one. */
  rangeStep(row: FoeRow, key: RangeField, d: number, isBig = false): void {
    const { least, most, small, big } = rangeFields[key];
    const now = row[key] ?? (key === 'tough' ? ENEMIES[row.id]!.tough : 100);
    let next = now + d * (isBig ? big : small);
    // Infinity less any step is still infinity, so a step down must return to 600 by hand.
    // Upwards, 570 and a big step make 620, which is over the bound and turns endless.
    if (key === 'tough' && now === Number.POSITIVE_INFINITY) next = d < 0 ? most : now;
    else if (key === 'tough' && next > most) next = Number.POSITIVE_INFINITY;
    else next = Math.max(least, Math.min(most, next));
    row[key] = next;
    this.edited = true;
  }
  /** How healthy the crew begins: by quarters, and round again. */
  rangeStepHp(): void {
    // Runs 100, 75, 50, 25 and then 100 again, so the crew never starts at 0.
    this.cond.hp = this.cond.hp > 25 ? this.cond.hp - 25 : 100;
  }
  /** Sends somebody into the crew of the range or home; without any, the crew of the journey fights. */
  rangeTeam(key: string): boolean {
    const team = this.crew;
    // While team is empty this starts from the party, so the first change copies it into the
    // range. Sending the last one home empties the team, which brings the party back.
    const next = team.includes(key) ? team.filter((one) => one !== key) : [...team, key];
    if (next.length > 4 || !this.game.has(key)) return false;
    this.team = next;
    return true;
  }
  /** Background and tune step through their lists. */
  rangeStepCond(key: 'bg' | 'music', d: number): void {
    const list = ['auto', ...(key === 'bg' ? battleGrounds : battleTunes)];
    // Adding the length keeps the index from going negative: from 'auto' at 0, a step of −1 lands
    // on the last entry.
    this.cond[key] = list[(list.indexOf(this.cond[key]) + d + list.length) % list.length]!;
  }

  rangeElemStep(row: FoeRow, element: ElementId, by = 1): void {
    const enemy = ENEMIES[row.id]!;
    const weak = new Set(row.weak ?? enemy.weak);
    const resist = new Set(row.resist ?? enemy.resist);
    const now = weak.has(element) ? 1 : resist.has(element) ? 2 : 0;
    // The round is neutral, weak, resistant. Adding 3 lets a step of −1 from neutral give 2,
    // resistant.
    const next = (now + by + 3) % 3;
    weak.delete(element);
    resist.delete(element);
    if (next === 1) weak.add(element);
    if (next === 2) resist.add(element);
    this.edited = true;
    // Once the lists equal the enemy's own again, the overrides are removed and the row counts as
    // unaltered.
    if (same([...weak], enemy.weak) && same([...resist], enemy.resist)) {
      delete row.weak;
      delete row.resist;
    } else Object.assign(row, { weak: [...weak], resist: [...resist] });
  }

  rangeLook(ids: readonly string[], isBoss = ids.some((id) => ENEMIES[id]?.boss)): { bg: string; music: string } {
    // A boss decides the look before an elite, and an elite before whoever stands first. The first
    // encounter with that foe lends its background and tune wherever the choice is 'auto'.
    const lead = ids.find((id) => ENEMIES[id]?.boss) ?? ids.find((id) => ENEMIES[id]?.elite) ?? ids[0];
    const known = Object.values(ENCOUNTERS).find(({ waves, enemies }) =>
      [enemies ?? [], ...(waves ?? [])].flat().some((entry) => readRow(entry).id === lead),
    );
    const { bg, music } = this.cond;
    return {
      bg: bg === 'auto' ? (known?.bg ?? 'sim') : bg,
      music: music === 'auto' ? (known?.music ?? (isBoss ? 'boss' : 'battle')) : music,
    };
  }

  private battleWith(seed: number, waves = this.filled()): Battle {
    const { field, allyBuff } = RANGE_SETS[this.extra] ?? {};
    // The percentage becomes a share here, 40 turning into 0.4, on fresh rows so that the edited
    // ones keep their percentage.
    const rows = waves.map((wave) =>
      wave.map((row) => ({ ...row, ...(row.hpStart && { hpStart: row.hpStart / 100 }) })),
    );
    const party = this.crew.map((key) => this.specOf(key));
    return new Battle({
      party,
      seed,
      waves: rows,
      noContact: false,
      ...(field && { field }),
      ...(allyBuff && { allyBuff }),
    });
  }
  private specOf(key: string) {
    const hp = this.cond.hp / 100;
    const { roster } = this.game.state;
    if (this.own) return this.game.specOf(key, { hp });
    const traces: RosterEntry['traces'] = [mostTrace, mostTrace, mostTrace, mostTrace];
    // Only level, phase and traces are raised; the rest of the roster entry stays. Somebody
    // without an entry gets a new one, and the saved roster is left unchanged.
    return this.game.specOf(key, { hp, entry: { ...(roster[key] ?? newEntry(1)), lvl: 80, asc: 6, traces } });
  }
  private filled = () => this.waves.filter((wave) => wave.length > 0);

  rangePreview() {
    // JSON writes infinity as null, so the word stands in for it in the key. Rows are reused until
    // the waves, crew, choice of levels or starting health change.
    const key = JSON.stringify([this.waves, this.crew, this.own, this.cond.hp], (_, value) =>
      value === Number.POSITIVE_INFINITY ? 'endless' : value,
    );
    if (this.preview?.key !== key) {
      // This battle is never played; it only spawns its waves so that their final figures can be
      // read.
      const battle = this.battleWith(1);
      const rows = this.filled().map((_, wave) =>
        battle.spawnWave(wave).map((unit) => ({
          id: unit.id,
          hp: unit.maxHp,
          start: unit.hp,
          atk: Math.round(unit.stats.atk),
          def: Math.round(unit.stats.def),
          spd: Math.round(unit.stats.spd),
          tough: unit.maxTough,
          res: [...unit.resist],
        })),
      );
      this.preview = { key, rows };
    }
    return this.preview.rows as {
      id: string;
      hp: number;
      start: number;
      atk: number;
      def: number;
      spd: number;
      tough: number;
      res: ElementId[];
    }[][];
  }

  rangeFight(seed?: number): Battle | undefined {
    const waves = this.filled();
    if (waves.length === 0) return undefined;
    // A given seed wins over the chosen one. The random one runs from 1 to 1e9, since 0 would mean
    // that none was chosen.
    const chosen = seed || this.cond.seed || Math.floor(Math.random() * 1e9) + 1;
    const battle = this.battleWith(chosen, waves);
    this.firstBreak = 0;
    const ids = waves.flat().map(({ id }) => id);
    const boss = ids.some((id) => ENEMIES[id]!.boss);
    this.game.emit({ kind: 'battle', battle, boss, range: true, ...this.rangeLook(ids, boss) });
    return battle;
  }

  /** Called before each decision of a fight of the range. */
  rangeTick(battle: Battle): void {
    // The clock counts cycles from 0, so 1 is added to keep 0 free for no break. Later breaks do
    // not overwrite the first.
    if (battle.breaks > 0 && this.firstBreak === 0) this.firstBreak = battle.clock.cycle + 1;
    for (const hero of battle.living) {
      if (this.hack.has('unhurt')) hero.hp = hero.maxHp;
      if (this.hack.has('energy')) hero.energy = hero.energyMax;
    }
    if (this.hack.has('points')) battle.fray.points = 5;
  }

  rangeReportOf(battle: Battle): RangeReport {
    // At least 1, so that damage per cycle can be divided by it even when the fight ends in cycle
    // 0.
    const cycles = Math.max(1, Math.min(battle.clock.cycle, cycleLimit));
    const total = battle.heroes.reduce((sum, { n }) => sum + battle.dealt[n]!, 0);
    const left = battle.foes.filter(({ isGone }) => isGone);
    const isOver = battle.over;
    // The order matters: an unfinished fight is sorted out before its result is read, and fleeing
    // is asked about before losing.
    const kind = !isOver
      ? battle.clock.cycle >= cycleLimit
        ? 'limit'
        : 'abort'
      : battle.result.fled
        ? 'abort'
        : !battle.result.win
          ? 'lose'
          : left.length
            ? 'left'
            : 'win';
    const shown = kind === 'left' ? left : battle.enemies;
    // A foe counts among selfKills when it has fallen and has dealt at least its own maximum
    // health: 5000 dealt with a maximum of 4000 counts.
    return {
      kind,
      cycles,
      total,
      perCycle: Math.round(total / cycles),
      breaks: battle.breaks,
      taken: battle.taken,
      downs: battle.fh.down,
      turns: battle.clock.turns,
      firstBreak: this.firstBreak,
      selfKills: battle.foes.filter(
        ({ hp, n }) => hp <= 0 && battle.dealt[n]! > 0 && battle.dealt[n]! >= battle.units[n]!.maxHp,
      ).length,
      edited: this.edited,
      hacked: this.hack.size > 0,
      seed: battle.opts.seed,
      wave: battle.wave + 1,
      waves: battle.waves.length,
      heroes: battle.heroes
        .map(({ id, n }) => ({ id, damage: battle.dealt[n]! }))
        .sort((one, other) => other.damage - one.damage),
      foes: shown.map(({ id, hp, maxHp }) => ({ id, hp: Math.round((hp / maxHp) * 100) })),
    };
  }

  /**
   * Replaces any earlier batch and plays nothing yet. The lowest cycle count begins at infinity so
   * that the first fight sets it.
   */
  rangeBatchStart(n: number, seed = this.cond.seed || 1): RangeBatch {
    this.batch = {
      n,
      seed,
      done: 0,
      win: 0,
      left: 0,
      lose: 0,
      limit: 0,
      abort: 0,
      cycles: { sum: 0, min: Number.POSITIVE_INFINITY, max: 0 },
      hacked: this.hack.size > 0,
    };
    return this.batch;
  }

  /** One more fight of the batch; answers whether there are more to come. */
  rangeBatchStep(): boolean {
    const { batch } = this;
    const waves = this.filled();
    if (!batch || batch.done >= batch.n || waves.length === 0) return false;
    // Consecutive seeds make the batch repeatable: seed 7 with three fights plays 7, 8 and 9.
    const battle = this.battleWith(batch.seed + batch.done, waves);
    battle.start();
    // The limit ends fights that would go on for ever; the report then calls them 'limit'.
    while (battle.canAct() && battle.clock.cycle < cycleLimit) {
      this.rangeTick(battle);
      playOn(battle);
    }
    const { kind, cycles } = this.rangeReportOf(battle);
    batch[kind]++;
    batch.done++;
    batch.cycles.sum += cycles;
    batch.cycles.min = Math.min(batch.cycles.min, cycles);
    batch.cycles.max = Math.max(batch.cycles.max, cycles);
    return batch.done < batch.n;
  }
}
