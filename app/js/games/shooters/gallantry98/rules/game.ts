/*
 * Runs one mission step by step and holds its state. The constructor sets up the level, the world
 * and the player, then the people and tanks; after that, each call of tick advances the mission by
 * DT seconds. tick passes this object to the update functions of the other modules, which change
 * it in place. What has happened is left in events and notices for whoever shows it. Chance comes
 * from one generator, seeded at the start.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import type { Language } from '#shell/texts.ts';
import { missions } from '../levels/missions.ts';
import { updateActors } from '../minds/actors.ts';
import { newActor, newDog } from '../minds/people.ts';
import { newTank, updateTanks } from '../minds/tanks.ts';
import { type MessageKey, messages } from '../texts/messages.ts';
import { type AmmoKind, ammo, type Skill, skills, type WeaponId, weapons } from './arms.ts';
import { goToMark, type Mark } from './mark.ts';
import { newPlayer, updatePlayer } from './player.ts';
import { newStats, type Stats } from './rating.ts';
import type {
  Actor,
  Command,
  Focus,
  Good,
  Happening,
  Level,
  Mission,
  Objective,
  Plant,
  Player,
  Projectile,
  Tank,
  Target,
  Text,
} from './records.ts';
import { updateProjectiles } from './shots.ts';
import { updateDoors, updateObjectives, updatePickups, updatePlants } from './things.ts';
import { DT, World } from './world.ts';

export interface Codes {
  IRONSKINNED?: boolean;
  ARMOURY?: boolean;
}

export interface GameOptions {
  mission?: number;
  skill?: number;
  lang?: Language;
  codes?: Codes;
  seed?: number;
  /** What earlier missions have decided. */
  past?: readonly string[];
  /** Goes on where an aim was fulfilled; mission, skill and seed must be its own. */
  mark?: Mark | undefined;
}

/** Seconds of alarm after which those come who were further away. */
const secondWave = 30;
/** After so many shots nobody believes in a hunter any more; one is forgotten every few seconds. */
const mostShots = 14;
const forgotten = 4;

/**
 * The input of a player who does nothing, used when tick gets none. It is one shared object, so
 * nobody may write to it.
 */
export const still: Command = {
  fwd: 0,
  strafe: 0,
  walk: false,
  crouch: false,
  jump: false,
  lean: 0,
  fire: false,
  aim: false,
};

export interface Notice {
  text: string;
  colour: string;
  t: number;
  /** Says what to do: it stands large, apart from what has merely happened. */
  isHint?: boolean;
}

/** A mission in progress. It runs without a page: `tick` takes what the player does and leaves `events`. */
export class Game {
  readonly mi: number;
  readonly mission: Mission;
  readonly skill: number;
  readonly seed: number;
  readonly sk: Skill;
  lang: Language;
  readonly codes: Codes;
  readonly rng: Random;
  readonly past: ReadonlySet<string>;
  realT = 0;
  events: Happening[] = [];
  notices: Notice[] = [];

  readonly player: Player;
  own: WeaponId[] = [];
  ammo: Partial<Record<AmmoKind, number>> = {};
  mag: Partial<Record<WeaponId, number>> = {};
  items: string[] = [];
  charges = 0;
  cur: WeaponId | null = null;

  readonly stats: Stats = newStats();
  alarm = false;
  /** Raised only when all was done: nobody counts it against the quiet ones. */
  alarmLate = false;
  alarmT = 0;
  /**
   * Adds up over several alarms and is not set back in between: three alarms of 10 seconds bring
   * the second wave as surely as one of 30.
   */
  private alarmFor = 0;
  private heard = 0;
  /** Shots have been heard: the neighbours come. */
  isLoud = false;
  done = false;
  /**
   * False while nothing is lost, true for a failure without words, otherwise the text of the
   * reason.
   */
  failed: false | true | Text = false;
  readonly msgT: Record<string, number> = {};
  invulnerable: boolean;

  readonly def: Level;
  readonly W: World;
  actors: Actor[] = [];
  /** Counts people of this mission: what they do depends on it, and must not depend on earlier games. */
  uids = 0;
  tanks: Tank[] = [];
  targets: Target[];
  pickups: Good[];
  projs: Projectile[] = [];
  objectives: Objective[];
  focus: Focus | undefined;
  planting: Plant | undefined;
  disguised = false;
  /** Seconds that an inspector still waits. */
  inspectT = 0;

  constructor({ mission = 0, skill = 1, lang = 'ru', codes = {}, seed = 12345, past = [], mark }: GameOptions = {}) {
    this.mi = mission;
    // The mission number must exist in the list, whereas an unknown skill falls back to the second
    // one.
    this.mission = missions[mission]!;
    this.skill = skill;
    this.seed = seed;
    this.sk = skills[skill] ?? skills[1]!;
    this.lang = lang;
    this.codes = { ...codes };
    this.past = new Set(past);
    // A seed of 0 counts as none and starts the generator from 12345, though the seed field still
    // says 0.
    this.rng = mulberry32(seed || 12345);
    this.invulnerable = codes.IRONSKINNED === true;
    this.def = this.mission.level(this.past);
    // The level and the world must stand before people and tanks are made: newTank asks them for
    // its path and its ground height.
    this.W = new World(this.def);
    const start = this.def.spawns.start!;
    this.player = newPlayer(start.x, this.W.groundAt(start.x, start.z), start.z, start.yaw);
    this.targets = this.def.targets;
    this.pickups = this.def.pickups;
    // Copies, so a state set during play does not stay in the mission's own list. The targets and
    // pickups above are the level's own arrays.
    this.objectives = this.mission.aims.map((aim) => ({ ...aim, state: 'open' }));
    this.actors = this.def.npcs.map((post) => newActor(this, post));
    this.actors.push(...this.def.dogs.map((post) => newDog(this, post)));
    this.tanks = this.def.tanks.map((post) => newTank(this, post));
    this.giveKit(this.mission.kit);
    if (codes.ARMOURY) this.giveArmoury();
    // Applied to a finished game, when people, tanks and kit are already there.
    if (mark) goToMark(this, mark);
    if (this.invulnerable) this.stats.isIronskinned = true;
  }

  // ── What one carries ──

  giveWeapon(id: WeaponId, isFull = false): void {
    if (this.own.includes(id)) return;
    this.own.push(id);
    const { mag } = weapons[id];
    // A weapon that is not given full starts with an empty magazine. One already owned has
    // returned above and is not refilled.
    if (mag) this.mag[id] = isFull ? mag : 0;
  }

  giveAmmo(kind: AmmoKind, count: number): boolean {
    const had = this.ammo[kind] ?? 0;
    this.ammo[kind] = Math.min(ammo[kind].max, had + count);
    // True only if something was taken: 5 rockets plus 3 store 6 and give true, and the next try
    // gives false.
    return this.ammo[kind]! > had;
  }

  giveKit({ weapons: ids, ammo: rounds }: Mission['kit']): void {
    for (const id of ids) this.giveWeapon(id, true);
    for (const [kind, count] of Object.entries(rounds)) {
      // Charges stand in the same table as the ammunition, but are counted apart and have no upper
      // limit.
      if (kind === 'charges') this.charges += count!;
      else this.giveAmmo(kind as AmmoKind, count!);
    }
    // Takes a weapon of category 2 in hand, else the first one owned, or null with empty hands.
    this.cur = this.own.find((id) => weapons[id].cat === 2) ?? this.own[0] ?? null;
  }

  giveArmoury(): void {
    for (const id of Object.keys(weapons) as WeaponId[]) if (!weapons[id].npcOnly) this.giveWeapon(id, true);
    for (const kind of Object.keys(ammo) as AmmoKind[]) this.giveAmmo(kind, ammo[kind].max);
    this.charges += 4;
  }

  // ── What it says ──

  emit(event: Happening): void {
    this.events.push(event);
    if (this.events.length > 4000) this.events.splice(0, 2000); // Nobody reads them.
  }

  sound(s: string, at?: { x: number; y: number; z: number }, vol = 1, up = 0): void {
    // `up` lifts the source above the given place, as for a siren on its post. Without a place the
    // event carries no position.
    this.emit({ t: 'sound', s, vol, ...(at && { x: at.x, y: at.y + up, z: at.z }) });
  }

  L(text: Text): string {
    return text[this.lang === 'en' ? 1 : 0];
  }

  str(key: MessageKey): string {
    return this.L(messages[key]);
  }

  /** A message with a key is not repeated before its seconds are over. */
  msg(text: string, colour = '#e0e0c0', key?: string, seconds = 2): void {
    if (key !== undefined) {
      // The time left runs down in tick. A message held back here does not prolong the wait.
      if ((this.msgT[key] ?? 0) > 0) return;
      this.msgT[key] = seconds;
    }
    // Longer texts stay longer: 40 characters give 5.3 seconds. Beyond five notices the first in
    // the list goes, even if it is a hint.
    this.notices.push({ text, colour, t: 3.5 + text.length * 0.045 });
    if (this.notices.length > 5) this.notices.shift();
  }

  /** Only the newest hint stands there. */
  hint(text: string): void {
    this.notices = this.notices.filter(({ isHint }) => !isHint);
    this.notices.push({ text, colour: '#f4ecd0', t: 5 + text.length * 0.06, isHint: true });
  }

  // ── The alarm ──

  raiseAlarm(reason: 'siren' | 'shot' | 'papers' | 'level'): void {
    // During a running alarm a further call only sets the clock back to 75 seconds and isLoud to
    // true; the rest happens once for each alarm.
    this.alarmT = 75;
    this.isLoud = true;
    if (this.alarm) return;
    this.alarm = true;
    this.stats.alarms++;
    // Optional aims that are still open do not matter here, and an alarm raised by the level
    // itself is not marked as late.
    const open = this.objectives.filter(({ optional, state }) => !optional && state === 'open');
    if (open.length === 0 && reason !== 'level') this.alarmLate = true;
    this.msg(this.str('alarm'), '#ff8060', 'alarm', 5);
    this.sound('siren');
    // Enemies woken here are alert for 40 seconds. As they are no longer idle, the loop below
    // passes them over and does not cut that to 25.
    this.wake('alarm');
    if (this.disguised && reason !== 'level') this.blow();
    const { x, y, z } = this.player;
    for (const { hidden, dead, ally, tpl, kind, ai } of this.actors) {
      if (hidden || dead || ally || tpl === 'worker' || kind === 'dog' || ai.state !== 'idle') continue;
      Object.assign(ai, { state: 'alert', t: 0, path: null, alertT: 25, lastSeen: { x, y, z } });
    }
  }

  /** Where one has to get away unseen, whoever goes on shooting need not wait for a siren. */
  hearShot(): void {
    if (!this.objectives.some(({ unseen }) => unseen)) return;
    this.heard++;
    // During an alarm each shot prolongs it. Otherwise it takes a siren that is not cut and a
    // count of 14: at one shot a second, each adds 1 while a second takes off 0.25, so the 19th
    // shot gets there.
    if (this.alarm || (this.heard >= mostShots && this.def.alarms.some(({ cut }) => !cut))) this.raiseAlarm('shot');
  }

  blow(): void {
    if (!this.disguised) return;
    this.disguised = false;
    this.inspectT = 0;
    this.msg(this.str('blown'), '#ff8060', 'blown', 4);
  }

  /** Brings a group into play. */
  wake(group: string): void {
    for (const actor of this.actors) {
      // The names must match exactly, so 'alarm' does not wake 'alarm later'. Both begin with
      // 'alarm', though, so their enemies arrive alert and knowing where the player is.
      if (actor.post.group !== group || !actor.hidden) continue;
      actor.hidden = false;
      if (group.startsWith('alarm') && !actor.ally) {
        const { x, y, z } = this.player;
        Object.assign(actor.ai, { state: 'alert', alertT: 40, lastSeen: { x, y, z }, path: null, t: 0 });
      }
    }
    for (const tank of this.tanks) {
      if (tank.group !== group) continue;
      tank.hidden = false;
      // A sleeping tank takes another 35 seconds. The check of wakeT keeps a second call from
      // starting a running countdown again.
      if (tank.asleep && tank.wakeT <= 0) tank.wakeT = 35;
    }
  }

  fail(reason: true | Text): void {
    // The first outcome stands: nothing fails after the mission is done, and a second reason does
    // not replace the first.
    if (!this.done && !this.failed) this.failed = reason;
  }

  // ── One step ──

  tick(input: Command = still): void {
    // This clock runs on after the end, while the time in the stats stops there.
    this.realT += DT;
    if (!this.done && !this.failed) this.stats.time += DT;
    const { player } = this;
    if (!player.dead) updatePlayer(this, input);
    else {
      // The dead take no input; a tenth of the speed goes with each tick, so the body slides to
      // rest.
      player.vx *= 0.9;
      player.vz *= 0.9;
      this.W.move(player, DT);
    }
    updateDoors(this);
    updatePlants(this);
    updateProjectiles(this);
    updateActors(this);
    updateTanks(this);
    updatePickups(this);
    // Comes after the other updates, so aims are judged by what this tick's moves, shots and
    // pickups have brought about.
    updateObjectives(this);
    this.heard = Math.max(0, this.heard - DT / forgotten);
    if (this.alarm) {
      const before = this.alarmFor;
      this.alarmFor += DT;
      // Holds only in the one tick that crosses 30 seconds. As alarmFor only grows, the group is
      // called once.
      if (before < secondWave && this.alarmFor >= secondWave) this.wake('alarm later');
    }
    if (this.alarmT > 0) {
      const before = Math.ceil(this.alarmT / 6);
      this.alarmT -= DT;
      // True whenever the clock reaches or passes a multiple of 6: starting from 75, first at 72,
      // three seconds in, and then every six seconds.
      if (Math.ceil(this.alarmT / 6) !== before)
        for (const siren of this.def.alarms) if (!siren.cut) this.sound('siren', siren, 0.7, 2);
      if (this.alarmT <= 0 && this.alarm) {
        this.alarm = false;
        // The alarm ends even while somebody is still fighting; only the message differs.
        const isHunted = this.actors.some(
          ({ hidden, dead, ally, ai }) => !hidden && !dead && !ally && ai.state === 'combat',
        );
        this.msg(this.str(isHunted ? 'lull' : 'calm'), '#b8c8a0');
      }
    }
    for (const key of Object.keys(this.msgT)) this.msgT[key] = Math.max(0, this.msgT[key]! - DT);
    for (const notice of this.notices) notice.t -= DT;
    // The list is replaced only when a notice has run out, which spares a new array in the other
    // ticks.
    if (this.notices.some(({ t }) => t <= 0)) this.notices = this.notices.filter(({ t }) => t > 0);
  }
}
