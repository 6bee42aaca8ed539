/*
 * Holds the state of a running mission and moves it on one fixed step at a time. step passes the
 * input through hold, then either lets a scene take over or runs hero, foes, shots, objects, orbs,
 * fight and style in that order. Other modules are handed the Game itself, so the order inside
 * step and enterArea matters to them too. Fights advance by waves inside the current area, and
 * what was finished, broken or taken there is remembered after it is left. Orbs, souls and items
 * are booked straight into the save profile.
 */
import { missionAt } from '../levels/missions.ts';
import { updateBoss } from './bosses.ts';
import { hitFoe } from './combat.ts';
import { spawnFoe, updateFoe } from './foes.ts';
import { newPlayer, updateHero } from './hero.ts';
import { comeBack, isCalm, type Moment, momentOf } from './moments.ts';
import { boardHop, updateObjects, updateShots } from './objects.ts';
import { updatePlaces } from './places.ts';
import { type Chance, RNG } from './random.ts';
import type {
  AreaDef,
  Barrier,
  Board,
  Cut,
  Env,
  FightDef,
  Foe,
  Happening,
  Hero,
  Hit,
  Input,
  ItemId,
  Mission,
  OrbKind,
  Pickup,
  Press,
  Profile,
  Shot,
  SolidBox,
  Thing,
  TrialDef,
  Zone,
} from './records.ts';
import { startScene, updateScene } from './story.ts';
import {
  DIFFS,
  type Difficulty,
  GRADE_ORBS,
  GRADE_SOULS,
  ITEMS,
  maxHpOf,
  RANKS,
  RAVOK_MAX,
  recast,
  STYLE_MAX,
  TICK,
} from './tables.ts';
import { World } from './world.ts';

interface Options {
  mission: number;
  diff: number;
  save: Profile;
  seed: number;
  /** Where somebody has left it before. */
  from?: Moment | undefined;
}
/**
 * `wave` counts from 0 and begins at -1, before the first wave. `wait` runs down while nobody is
 * left to fight, and `pend` is set while a scene stands between two waves.
 */
export interface Fight {
  def: FightDef;
  wave: number;
  wait: number;
  pend: boolean;
  /** For a trial: seconds that are left. */
  left: number;
  /** How often the hero was hurt in it. */
  touched: number;
  /** The meter has shouted loud enough. */
  reached?: boolean;
}
/**
 * Keeps ids and not objects, because an area is built anew on each visit and its things are then
 * sifted against these sets.
 */
interface AreaMemory {
  fights: Set<string>;
  breaks: Set<string>;
  items: Set<string>;
}
/**
 * `time`, `style` and `orbs` are marks from 0 to 4; `rank` goes from 0 to 6.
 */
export interface Grade {
  time: number;
  style: number;
  orbs: number;
  rank: number;
}
export interface Result extends Grade {
  souls: number;
  bonus: number;
  stats: Game['stats'];
}

/**
 * Presses that must survive a standstill. Whatever is held down, such as a direction, is not
 * listed, since the next input brings it again.
 */
const presses: readonly Press[] = ['sword', 'gun', 'bring', 'jump', 'exceed', 'ravokKey', 'taunt', 'skip'];
/** What somebody says who fell the wrong way in a trial. */
const protest: Partial<Record<TrialDef['rule'], string>> = {
  air: 'На полу не считается! Подбросьте!',
  gun: 'Мечом не считается! Я репетирую пулю!',
  arm: 'Не считается! Пусть рука добьёт, я ей обещал!',
};

/** One mission. Time, input and chance are handed in; what happens is told through `ev` and `sfx`. */
export class Game {
  readonly M: Mission;
  readonly mission: number;
  readonly diffIndex: number;
  readonly diff: Difficulty;
  readonly save: Profile;
  readonly rng: Chance;
  player: Hero;
  foes: Foe[] = [];
  boss: Foe | undefined;
  bossSouls = 0;
  tokens = new Set<number>();
  pickups: Pickup[] = [];
  shots: Shot[] = [];
  objs: Thing[] = [];
  barriers: Barrier[] = [];
  board: Board | undefined;
  woods: { frag: string; trapDone: boolean } | undefined;
  /** Where there is one light only, nobody is struck outside of it. */
  beam: { x: number; z: number; r: number } | undefined;
  def!: AreaDef;
  env!: Env;
  W!: World;
  areaId = '';
  /**
   * The area and spawn that continueGame returns to; enterArea sets both on each entry.
   */
  check = { area: '', spawn: 'start' };
  /** Seconds of play. */
  t = 0;
  state: 'play' | 'dead' | 'clear' = 'play';
  deadT = 0;
  cleared = false;
  result: Result | undefined;
  cut: Cut | undefined;
  sealed: Zone | undefined;
  slowmo = 0;
  /** A blow that is felt: nothing moves for so long. */
  freeze = 0;
  shake = 0;
  maxHp: number;
  readonly ravokMax = RAVOK_MAX;
  flags = new Set<string>();
  fight: Fight | undefined;
  extraFights: FightDef[] = [];
  style = { sp: 0, rank: 0, hist: [] as string[], idle: 99, flash: 0 };
  stats = { kills: 0, orbs: 0, style: 0, items: 0, deaths: 0, time: 0, dmg: 0 };
  message = { text: '', t: 0 };
  hint = { text: '', t: 0 };
  /** Numbers that a mission keeps for its own rule. */
  own: Record<string, number> = {};
  nextId = 1;
  lastVerse = -9;
  /** What is left of each blow: whoever has died here has the house on his side. */
  mercy = 1;
  /**
   * Both do nothing until somebody outside replaces them, so the rules run without picture or
   * sound.
   */
  ev: (happening: Happening) => void = () => {};
  sfx: (name: string, x?: number, y?: number, z?: number, volume?: number) => void = () => {};
  readonly memory = new Map<string, AreaMemory>();
  /** The last calm moment, and when it was. */
  private calm: Moment;
  private calmAt = 0;
  private waiting: Partial<Input> = {};
  private slowCount = 0;

  constructor({ mission, diff, save, seed, from }: Options) {
    this.mission = mission;
    this.M = missionAt(mission);
    this.diffIndex = diff;
    // An unknown difficulty plays with the values of index 1, while `diffIndex` keeps the number
    // that was handed in.
    this.diff = DIFFS[diff] ?? DIFFS[1];
    this.save = save;
    this.rng = RNG(seed);
    this.maxHp = maxHpOf(save);
    // The hero must exist before an area is entered, because entering places him. The first calm
    // moment is taken last, when area and hero are both complete.
    this.player = newPlayer(this);
    if (from) comeBack(this, from);
    else this.enterArea(this.M.start, 'start');
    this.calm = momentOf(this);
  }

  /** Where whoever leaves now comes back to. */
  get moment(): Moment {
    const { calm, stats, maxHp, state } = this;
    // Deaths are counted in continueGame, so whoever leaves while lying dead would not have this
    // one counted yet. It is added here, with full life to start from.
    if (state !== 'dead') return calm;
    return { ...calm, hp: maxHp, stats: { ...calm.stats, deaths: stats.deaths + 1 } }; // A fall stays a fall.
  }

  // ── A step ──

  step(input: Input): void {
    const held = this.hold(input);
    if (!held) return;
    const { player } = this;
    this.message.t = Math.max(0, this.message.t - TICK);
    this.hint.t = Math.max(0, this.hint.t - TICK);
    this.shake = Math.max(0, this.shake - TICK * 1.6);
    // During a scene the play clock, foes and fight all stand still; just the messages and the
    // shaking above run on.
    if (this.cut) {
      updateScene(this, held);
      return;
    }
    this.t += TICK;
    if (this.state === 'dead') this.deadT += TICK;
    if (this.state === 'play') this.stats.time += TICK;
    if (held.item) this.useItem(held.item);
    if (player.special === 'board') boardHop(this);
    else updateHero(this, held);
    // Foes that are pushed onto this list during the loop are still visited in the same step.
    // Removal waits until the loop is over, so nobody is skipped.
    for (const foe of this.foes) foe.boss ? updateBoss(this, foe) : updateFoe(this, foe);
    this.foes = this.foes.filter((foe) => !foe.gone);
    updateShots(this);
    updateObjects(this);
    this.updatePickups();
    this.updateFight();
    this.updateStyle();
    if (this.state === 'play') updatePlaces(this);
    // A moment is taken at most every half second, and not while things are unsettled. In between
    // the last calm one stays valid.
    if (this.t < this.calmAt + 0.5 || !isCalm(this)) return;
    this.calmAt = this.t;
    this.calm = momentOf(this);
  }

  /** Presses that come while time stands still are kept for when it goes on. */
  private hold(input: Input): Input | undefined {
    const merged = { ...input };
    for (const press of presses) if (this.waiting[press]) merged[press] = true;
    if (this.waiting.item && !merged.item) merged.item = this.waiting.item;
    // In slow motion two steps of three are withheld, so play runs at a third of its speed. The
    // counter is not reached while `freeze` holds, which leaves the rhythm untouched by it.
    const isStill = this.freeze > 0 || (this.slowmo > 0 && ++this.slowCount % 3 !== 0);
    // Both clocks run in real steps, including the withheld ones: 0.9 seconds of slow motion last
    // 0.9 seconds for the player and about 0.3 in play.
    this.freeze = Math.max(0, this.freeze - TICK);
    this.slowmo = Math.max(0, this.slowmo - TICK);
    // A withheld step hands its presses on to the next one; a step that goes through clears them,
    // or a single press would repeat. Scenes ignore both kinds of standstill.
    this.waiting = isStill && !this.cut ? merged : {};
    return isStill && !this.cut ? undefined : merged;
  }

  // ── What is said ──

  msg(text: string, seconds = 2.5): void {
    this.message = { text, t: seconds };
  }

  hintMsg(text: string): void {
    // Up to about 50 characters stay for 5 seconds; a hint of 100 characters stays for 7.7.
    this.hint = { text, t: Math.max(5, 2.2 + text.length * 0.055) }; // As long as it takes to read.
  }

  /** A level's own answers. */
  hook(name: string, argument?: string): void {
    // `hook('fight', 'a')` sets the flag `fight_a` and then looks for an answer of the same name.
    // The flag comes first and is set even where the mission has no answer, so later checks can
    // rely on it.
    const key = argument === undefined ? name : `${name}_${argument}`;
    this.flags.add(key);
    this.M.on?.[key]?.(this);
  }

  has(ability: string): boolean {
    return this.save.skills[ability] === true;
  }

  // ── Areas ──

  aState(area: string): AreaMemory {
    let memory = this.memory.get(area);
    if (!memory) this.memory.set(area, (memory = { fights: new Set(), breaks: new Set(), items: new Set() }));
    return memory;
  }

  enterArea(area: string, spawn = 'start'): void {
    // Must come before the pickups are emptied below. Red orbs are paid out at once, while other
    // kinds still lying about are lost.
    for (const orb of this.pickups) if (orb.kind === 'red') this.pickupOrb(orb); // Nobody forgets his pay.
    const make = this.M.areas[area];
    if (!make) throw new Error(`${this.M.id} has no area ${area}`);
    this.def = make();
    // Compared before the new id is written. Returning to the same area after a death keeps the
    // mercy; moving on to another takes it away.
    if (area !== this.areaId) this.mercy = 1;
    this.areaId = area;
    this.env = this.def.env;
    this.check = { area, spawn };
    this.barriers = this.def.bars.map((bar) => {
      const [x0, z0, x1, z1] = bar.zone;
      // A bar stands until its flag is set. `on` and `box.off` say the same thing for the rules
      // and for the solid world, so whoever opens one must change both.
      const on = !this.flags.has(bar.flag);
      const common = { tex: 'iron', top: 'iron', side: 'iron', uvs: 2, render: false, flag: bar.flag };
      const box: SolidBox = { x0, z0, x1, z1, y0: bar.y, y1: bar.y + bar.h, off: !on, ...common };
      return { bar, on, box };
    });
    this.W = new World(
      this.def,
      this.barriers.map(({ box }) => box),
    );
    const { breaks, items } = this.aState(area);
    // Leaves out what was broken here, what was taken here or in an earlier game of this save, and
    // ropes whose flag is already set.
    this.objs = this.def.things.filter(
      ({ key, id, kind, flag }) =>
        !(key && breaks.has(key)) &&
        !(id && (items.has(id) || this.save.took[id])) &&
        !(kind === 'rope' && this.flags.has(flag!)),
    );
    for (const thing of this.objs) if (thing.kind === 'switch') thing.on = !this.flags.has(thing.flag!);
    this.board = this.def.board;
    Object.assign(this, {
      foes: [],
      shots: [],
      pickups: [],
      extraFights: [],
      fight: undefined,
      boss: undefined,
      beam: undefined,
    });
    this.tokens.clear();
    // Old foes, tokens and seal have to go before the hero is placed, and the placing needs the
    // new world to ask for the ground.
    this.setSeal(false);
    this.place(spawn);
    this.ev({ t: 'enter' });
    this.ev({ t: 'music', m: this.env.music ?? 'explore' });
  }

  private place(spawn: string): void {
    const { player, def } = this;
    // An unknown spawn falls back to 'start', and failing that to the first one listed, so an area
    // needs at least one.
    const at = def.spawns[spawn] ?? def.spawns.start ?? Object.values(def.spawns)[0]!;
    const y = this.W.groundAt(at.x, at.z, 0.3, (at.y ?? 0) + 1);
    Object.assign(player, { x: at.x, z: at.z, y: Number.isFinite(y) ? y : (at.y ?? 0), face: at.face });
    Object.assign(player, { vx: 0, vy: 0, vz: 0, ground: true, st: 'move', special: undefined, move: undefined });
    Object.assign(player, { doorCool: 0.8, lock: undefined, zip: undefined, grabbed: undefined, holding: undefined });
    player.safe = [player.x, player.y, player.z];
  }

  setSeal(on: boolean, zone?: Zone): void {
    this.sealed = on ? (zone ?? this.def.bounds) : undefined;
  }

  // ── Fights ──

  startFight(id: string): void {
    const def = [...this.def.fights, ...this.extraFights].find((one) => one.id === id);
    // Asking for a fight that is unknown, already won, or asked for during another one does
    // nothing, so triggers may call this repeatedly.
    if (!def || this.fight || this.aState(this.areaId).fights.has(id)) return;
    this.flags.add(`started_${id}`);
    this.fight = { def, wave: -1, wait: 0.2, pend: false, left: def.trial?.seconds ?? 0, touched: 0 };
    if (def.seal !== false) this.setSeal(true, def.zone);
    this.ev({ t: 'music', m: 'battle' });
  }

  updateFight(): void {
    const { fight } = this;
    if (!fight) return;
    // The trial is judged first, because it may end the fight, and nothing below may go on with
    // one that is over.
    if (fight.def.trial && !this.isTrialOn(fight)) return;
    // The next wave waits for ordinary foes alone; bosses and minions do not hold it up. As the
    // wait runs down just past this line, its 0.9 seconds are a pause after the last one falls.
    if (fight.pend || this.foes.some((foe) => !foe.dead && !foe.boss && !foe.minion)) return;
    fight.wait -= TICK;
    if (fight.wait > 0) return;
    // Looking one past the last wave finds nothing, and that is how a fight ends, after the same
    // pause as between waves.
    const wave = fight.def.waves[fight.wave + 1];
    if (!wave) {
      this.endFight(fight);
      return;
    }
    fight.wave++;
    const spawn = () => {
      for (const entry of wave) this.spawn(entry.type, entry.x, entry.z, entry);
      fight.wait = 0.9;
      fight.pend = false;
      this.sfx('spawn', wave[0]?.x, this.player.y, wave[0]?.z);
    };
    // The scene is marked as seen before it starts, so a second try of the fight goes straight to
    // the wave. `pend` holds the fight until the scene calls `spawn`, which clears it.
    const cut = fight.def.introCut?.[fight.wave];
    if (cut && !this.flags.has(`seen_${cut}`)) {
      this.flags.add(`seen_${cut}`);
      fight.pend = true;
      startScene(this, cut, spawn);
    } else spawn();
  }

  private endFight({ def }: Fight): void {
    // The fight is booked and cleared before the hook at the end, so the mission's answer finds
    // the field free and may start another fight.
    this.aState(this.areaId).fights.add(def.id);
    this.fight = undefined;
    if (this.sealed) this.setSeal(false);
    this.ev({ t: 'music', m: 'explore' });
    if (def.trial) {
      this.msg(`Испытание «${def.trial.name}»: спето!`, 3.5);
      this.sfx('fanfare');
      this.dropOrbs(this.player.x, this.player.y + 1, this.player.z, 120);
      const id = `frag_${this.M.id}_${def.id}`;
      if (!this.save.took[id])
        this.objs.push({ kind: 'item', id, x: this.player.x, y: this.player.y, z: this.player.z + 1.5 });
    }
    this.hook(`fight_${def.id}`);
  }

  /** Whether the last of a fight has just fallen: that blow is worth a second look. */
  isLastOne(): boolean {
    const { fight, foes } = this;
    // Waves count from 0: in a fight of three this lets wave 2 pass and sends the earlier ones
    // away.
    if (!fight || fight.wave + 1 < fight.def.waves.length) return false;
    return foes.every((foe) => foe.dead || foe.boss || foe.minion);
  }

  /** A trial has its own idea of how somebody should fall. Who falls otherwise gets up and says so. */
  protests(foe: Foe, hit: Hit): boolean {
    const rule = this.fight?.def.trial?.rule;
    if (!rule || foe.boss) return false;
    // A blow in the air counts, and so does one that launches with at least 5 from the ground. For
    // `gun` whatever is not the sword will do, and the last three rules accept any blow.
    const isMeant = {
      air: !foe.ground || (hit.up ?? 0) >= 5,
      gun: !hit.sword,
      arm: hit.buster || ['bowl', 'ride'].includes(hit.key ?? ''),
      time: true,
      untouched: true,
      style: true,
    }[rule];
    if (isMeant) return false;
    // The foe is left with one point of life, and true tells the caller that it does not fall.
    // Within 1.6 seconds of the last protest this happens without words.
    foe.hp = 1;
    if (this.t - this.lastVerse < 1.6) return true;
    this.lastVerse = this.t;
    this.ev({ t: 'verse', text: protest[rule]!, x: foe.x, y: foe.y + foe.h + 0.5, z: foe.z });
    return true;
  }

  /** A trial that fails is over at once, and may be asked for again. */
  private isTrialOn(fight: Fight): boolean {
    const { rule } = fight.def.trial!;
    fight.left -= TICK;
    // Once reached, the rank may drop again without harm.
    if (this.style.rank >= 3) fight.reached = true;
    // The wait falls below 0.1 only when the field has been empty for a while after the last wave.
    // That lets a style trial fail just before updateFight would count it as won.
    const isLast = fight.wave + 1 >= fight.def.waves.length && fight.wait < 0.1 && fight.wave >= 0;
    const isQuiet = rule === 'style' && isLast && !fight.reached && !this.foes.some((foe) => !foe.dead);
    const isLate = fight.left <= 0 && rule !== 'untouched';
    // With `forgiven` at 2 the third touch ends the trial. This rule ignores the clock, so a fight
    // without seconds is possible.
    const isHurt = rule === 'untouched' && fight.touched > (fight.def.trial!.forgiven ?? 0);
    if (!isLate && !isHurt && !isQuiet) return true;
    // Marked as well as removed, so that anyone still holding one of these foes sees that it is
    // finished. The fight is not entered in the area's memory, which leaves it open for another
    // try.
    for (const foe of this.foes) Object.assign(foe, { dead: true, gone: true });
    this.foes = [];
    this.tokens.clear();
    this.fight = undefined;
    this.setSeal(false);
    const why = isQuiet ? 'Гости кончились раньше аплодисментов.' : isLate ? 'Время вышло.' : 'Задели лишний раз.';
    this.msg(`${why} Камень ждёт второй попытки: T.`, 3);
    this.ev({ t: 'music', m: 'explore' });
    return false;
  }

  spawn(type: string, x: number, z: number, options: Partial<Foe> & { y?: number } = {}): Foe {
    // On the hardest index the type is drawn again from the seeded chance; minions and foes with
    // the `boss` option keep theirs.
    const isRecast = this.diffIndex === 3 && !options.minion && !options.boss;
    return spawnFoe(this, isRecast ? recast(type, this.rng()) : type, x, z, options);
  }

  // ── Orbs ──

  dropOrbs(x: number, y: number, z: number, n: number, kind: OrbKind = 'red', v = 1): void {
    // For red, `n` is the total worth, spread over one orb per three points and at most 14. 120
    // gives 14 orbs of about 8.57, which pickupOrb rounds to 9 each. For other kinds `n` is the
    // number of orbs, each worth `v`.
    const count = Math.max(1, Math.min(14, Math.floor((kind === 'red' ? n / 3 : n) + 0.5)));
    for (let at = 0; at < count; at++) {
      const a = this.rng() * Math.PI * 2;
      const s = 2 + 3 * this.rng();
      const vy = 4 + 4 * this.rng();
      const value = kind === 'red' ? n / count : v;
      const speed = { vx: Math.sin(a) * s, vy, vz: Math.cos(a) * s };
      this.pickups.push({ kind, v: value, x, y: y + 0.8, z, ...speed, t: 0, got: false });
    }
  }

  updatePickups(): void {
    const { player } = this;
    for (const orb of this.pickups) {
      orb.t += TICK;
      const [dx, dy, dz] = [player.x - orb.x, player.y + 1 - orb.y, player.z - orb.z];
      const d = Math.hypot(dx, dy, dz);
      // An orb flies free for 0.45 seconds, then homes on a hero within 5, and after 6 seconds
      // from anywhere. Its speed grows with age from 8 and stops at 24, reached after about 2.7
      // seconds.
      if (orb.t > 0.45 && (d < 5 || orb.t > 6)) {
        const way = (Math.min(24, 8 + 6 * orb.t) * TICK) / Math.max(d, 0.001);
        orb.x += dx * way;
        orb.y += dy * way;
        orb.z += dz * way;
      } else this.flyOrb(orb);
      if (d < 0.9 && orb.t > 0.3) {
        orb.got = true;
        this.pickupOrb(orb);
      }
    }
    this.pickups = this.pickups.filter(({ got }) => !got);
  }

  private flyOrb(orb: Pickup): void {
    orb.vy -= 18 * TICK;
    orb.x += orb.vx * TICK;
    orb.y += orb.vy * TICK;
    orb.z += orb.vz * TICK;
    orb.vx *= 0.97;
    orb.vz *= 0.97;
    // Orbs rest 0.3 above the ground and keep 40 percent of their speed at a bounce. The sideways
    // slowing above is per step and does not scale with TICK.
    const floor = this.W.groundAt(orb.x, orb.z, 0.1, orb.y + 0.5) + 0.3;
    if (orb.y >= floor) return;
    orb.y = floor;
    orb.vy = Math.abs(orb.vy) * 0.4;
  }

  pickupOrb({ kind, v, x, y, z }: Pickup): void {
    const { player, save } = this;
    if (kind === 'red') {
      const value = Math.floor(v + 0.5);
      save.orbs += value;
      this.stats.orbs += value;
      this.sfx('orb', x, y, z, 0.7);
    } else if (kind === 'green') {
      player.hp = Math.min(this.maxHp, player.hp + v);
      this.sfx('heal');
    } else {
      // Without `ravok` in the save the orb is still used up, but gives nothing.
      if (save.ravok) player.ravok = Math.min(this.ravokMax, player.ravok + v);
      this.sfx('orbw');
    }
    this.ev({ t: 'orbget', kind });
  }

  // ── Style ──

  styleHit(key: string, pts: number, air = false): void {
    const { style } = this;
    const same = style.hist.filter((one) => one === key).length;
    // Repeating a move within the last six pays less: 40 points are worth 40 at first, 23.5 the
    // second time and 16.7 the third. The count is taken before this hit joins the list.
    const award = (pts / (1 + 0.7 * same)) * (air ? 1.2 : 1) * (this.player.ravokOn ? 1.1 : 1);
    style.hist = [...style.hist, key].slice(-6);
    style.sp = Math.min(STYLE_MAX, style.sp + award);
    style.idle = 0;
    // The total for the grade has no ceiling, unlike the meter, and uses the rank held before this
    // hit.
    this.stats.style += award * RANKS[style.rank]!.mul;
    this.updateRank();
  }

  updateStyle(): void {
    const { style } = this;
    style.idle += TICK;
    const isFought = this.foes.some((foe) => !foe.dead && foe.spawnT <= 0);
    // The meter falls three times as fast when nobody is there to fight, and at 0.35 of its pace
    // for 1.2 seconds after a hit.
    const decay = RANKS[style.rank]!.decay * (isFought ? 1 : 3) * (style.idle <= 1.2 ? 0.35 : 1);
    style.sp = Math.max(0, style.sp - decay * TICK);
    style.flash = Math.max(0, style.flash - 2 * TICK);
    this.updateRank();
  }

  updateRank(): void {
    const { style } = this;
    // Takes the last rank whose threshold is met, so RANKS has to rise and begin at 0 or below;
    // otherwise an empty meter would find no rank at all.
    const rank = RANKS.findLastIndex(({ from }) => style.sp >= from);
    if (rank > style.rank) {
      style.flash = 1;
      this.sfx(`rank${Math.min(6, rank)}`);
    }
    style.rank = rank;
  }

  // ── Items, death and the end ──

  useItem(id: ItemId): boolean {
    const { player, save } = this;
    const item = ITEMS[id];
    // The effect is tried last, after all other conditions, and an item is spent only when it did
    // something. At full life a vital is refused and kept.
    if (!item || !(save.items[id] > 0) || player.dead || this.cut || !this.applyItem(id)) return false;
    save.items[id]--;
    this.stats.items++;
    this.msg(item.name, 1.5);
    return true;
  }

  private applyItem(id: ItemId): boolean {
    const { player, maxHp } = this;
    if (id === 'vitalS' || id === 'vitalL') {
      if (player.hp >= maxHp) return false;
      player.hp = id === 'vitalL' ? maxHp : Math.min(maxHp, player.hp + 35);
      this.sfx('heal');
    } else if (id === 'devilStar') {
      if (!this.save.ravok) return false;
      player.ravok = this.ravokMax;
      this.sfx('orbw');
    } else if (id === 'holyWater') {
      for (const foe of this.foes) {
        if (foe.dead) continue;
        hitFoe(this, foe, { dmg: 160, stun: 1.2, kb: 3, key: 'holy', raw: true, knock: !foe.boss });
      }
      this.ev({ t: 'flash', c: [1, 1, 0.9], a: 0.9 });
      this.sfx('holy');
    } else return false;
    return true;
  }

  die(): void {
    const { player, save } = this;
    // A gold orb turns the death aside: it is not counted as one, but it counts as a used item and
    // so bars the two highest ranks in grade.
    if (save.items.goldOrb > 0) {
      save.items.goldOrb--;
      this.stats.items++;
      Object.assign(player, { hp: this.maxHp, st: 'move', special: undefined, move: undefined, invul: 2 });
      this.ev({ t: 'flash', c: [1, 0.85, 0.3], a: 1 });
      this.sfx('revive');
      this.msg('Золотая сфера: воскрешение!', 2.5);
      return;
    }
    Object.assign(player, { dead: true, st: 'dead', mt: 0, hp: 0, special: undefined, move: undefined });
    this.state = 'dead';
    this.deadT = 0;
    this.sfx('death');
    this.ev({ t: 'music', m: 'none' });
  }

  continueGame(): void {
    this.stats.deaths++;
    // Four falls in one area bring it from 1 over 0.84, 0.71 and 0.59 down to the floor of 0.5.
    // The hardest index gets none of this.
    if (this.diffIndex < 3) this.mercy = Math.max(0.5, this.mercy * 0.84);
    Object.assign(this.player, { hp: this.maxHp, dead: false, ravokOn: false, invul: 1, st: 'move' });
    this.fight = undefined;
    this.state = 'play';
    this.style.sp = 0;
    this.updateRank();
    this.flags.add('retry');
    this.enterArea(this.check.area, this.check.spawn);
    if (this.diffIndex < 3) this.msg('Зал болеет за вас: чужие удары легче.', 3);
  }

  grade(): Grade {
    const { stats, M } = this;
    // Counts the thresholds reached. Twice the par time gives 0.5 and so 2 marks; par or better
    // gives 4. The lower bound of 1 in each divisor prevents a division by zero.
    const score = (k: number) => [0.3, 0.5, 0.75, 1].filter((least) => k >= least).length;
    const time = score(M.par.time / Math.max(1, stats.time));
    const style = score(stats.style / Math.max(1, M.par.style));
    const orbs = score(stats.orbs / Math.max(1, M.par.orbs));
    if (time + style + orbs === 12 && !stats.deaths && !stats.items)
      return { time, style, orbs, rank: stats.dmg < 40 ? 6 : 5 };
    // Marks of 4, 3 and 3 with one death make 3.33 - 0.7 = 2.63, which is rank 2. Items cost 0.2
    // each, together no more than 1, and the tiny margin below keeps rounding from costing a rank
    // at the edge.
    const average = (time + style + orbs) / 3 - 0.7 * stats.deaths - Math.min(1, 0.2 * stats.items);
    const rank = [1, 1.9, 2.8, 3.7].filter((least) => average >= least - 1e-9).length;
    return { time, style, orbs, rank };
  }

  clearMission(): void {
    // Souls and orbs are paid into the save below, so a second call must not get past this line.
    if (this.cleared) return;
    this.cleared = true;
    this.state = 'clear';
    const grade = this.grade();
    const souls = GRADE_SOULS[grade.rank]! + this.bossSouls;
    const bonus = GRADE_ORBS[grade.rank]!;
    const { save } = this;
    save.souls += souls;
    save.orbs += bonus;
    const key = `${this.mission}:${this.diffIndex}`;
    save.best[key] = Math.max(save.best[key] ?? 0, grade.rank);
    // Keeps the highest value, so replaying an early mission closes nothing: finishing mission 0
    // sets at least 2, mission 3 at least 5.
    save.open = Math.max(save.open, this.mission + 2);
    this.result = { souls, bonus, ...grade, stats: { ...this.stats } };
    this.ev({ t: 'clear' });
  }

  endCut(): void {
    const { cut } = this;
    // Cleared before `done` runs, so that `done` can start the next scene without having it wiped.
    // The hook still uses the scene that has just ended.
    this.cut = undefined;
    cut?.done?.();
    if (cut) this.hook('cut', cut.id);
  }
}
