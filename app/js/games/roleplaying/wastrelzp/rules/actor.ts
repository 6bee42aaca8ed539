/*
 * Holds the state of anything alive in the game and the rules that change it: carrying and wearing
 * things, taking damage, passing effects, saving and loading. An equip slot points at the same
 * entry object that lies in inv, so identity, not id, ties the two together. Worn gear and timed
 * effects both reach the sheet through its mods list, and dt and refreshMax ask the sheet for
 * their extras. applyDamage takes a blow through dt, the limbs and hp, and ends in die when
 * nothing is left. serialize turns slots into positions in inv, and restore links them up again.
 */
import { item } from '../tables/items.ts';
import { LIMBS } from './core.ts';
import type { Ai, Creature, Entry, Hit, ItemDef, Look, Mods, Vendor } from './records.ts';
import { Sheet, type SheetRecord } from './sheet.ts';

export const SLOTS = ['weapon', 'body', 'head', 'eyes'] as const;
export type SlotName = (typeof SLOTS)[number];
export type Equip = Record<SlotName, Entry | undefined>;
interface Effect {
  src: string;
  mods: Mods;
  t: number;
}

export interface ActorRecord {
  id: string;
  kind: string;
  def: string;
  name: string;
  faction?: string | undefined;
  x: number;
  y: number;
  z: number;
  yaw: number;
  hp: number;
  hpMax: number;
  rads: number;
  dead: boolean;
  cell: string;
  limbs: Record<string, number>;
  crippled: Record<string, true>;
  sheet: SheetRecord;
  inv: Entry[];
  /**
   * Positions in inv rather than entries, with -1 for an empty slot, because a saved copy cannot
   * carry object identity.
   */
  equip: Record<SlotName, number>;
  effects: Effect[];
  flags: Record<string, unknown>;
  hostile: boolean;
  ap: number;
  companion?: boolean;
  cid?: string | undefined;
  npcId?: string | undefined;
  spawnKey?: string | undefined;
  /** The name of the deed that its death calls for. */
  onDeathId?: string | undefined;
  vendor?: Vendor | undefined;
  look?: Look | undefined;
  home?: [number, number];
  homeAt?: readonly number[] | undefined;
  wait?: boolean;
  wander?: number;
  freed?: boolean;
  duel?: boolean;
  hidden?: boolean;
  aiState?: Ai['state'];
  needs?: Record<string, number>;
}

/** Every living thing: the player, people, creatures and robots. */
export class Actor {
  id: string;
  kind: string;
  def = '';
  cdef: Creature | undefined;
  name = '';
  faction: string | undefined;
  cid: string | undefined;
  npcId: string | undefined;
  spawnKey: string | undefined;
  seed = 0;
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  pitch = 0;
  vx = 0;
  vy = 0;
  vz = 0;
  height = 1.8;
  radius = 0.35;
  flying = false;
  swim = false;
  sneak = false;
  hidden = false;
  cell = 'ext';
  hp = 100;
  hpMax = 100;
  limbs: Record<string, number> = {};
  crippled: Record<string, true> = {};
  rads = 0;
  dead = false;
  essential = false;
  god = false;
  downed = 0;
  knocked = 0;
  burning = 0;
  burnT = 0;
  burnDmg: number | undefined;
  burnSrc: Actor | undefined;
  deathInfo: Hit | undefined;
  ap = 80;
  cool = 0;
  reloading = 0;
  reloadTotal = 0;
  reloadJam = false;
  combat = false;
  drawn = false;
  holstered = false;
  wieldEntry: Entry | null | undefined;
  quickSwap = false;
  lastSwingHeld = false;
  aiAccuracy: number | undefined;
  ammoLimited = false;
  hostile = false;
  provoked = false;
  companion = false;
  canTalk = false;
  beast = false;
  big = false;
  robot = false;
  /**
   * Far enough below zero that the six-second gap in bark is already over when the clock starts: 0
   * - (-99) is 99.
   */
  barkT = -99;
  duel = false;
  freed = false;
  homeAt: readonly number[] | undefined;
  inv: Entry[] = [];
  equip: Equip = { weapon: undefined, body: undefined, head: undefined, eyes: undefined };
  effects: Effect[] = [];
  sheet = new Sheet();
  flags: Record<string, unknown> = {};
  healOver = 0;
  healRate = 10;
  radOver = 0;
  radRate = 15;
  radT = 0;
  lightOn = false;
  vendor: Vendor | undefined;
  onDeathId: string | undefined;
  ai: Ai | undefined;
  look: Look | undefined;
  anim: { hit: number; swing: number; reload: number; state: string; walk: number } = {
    hit: 0,
    swing: 0,
    reload: 0,
    state: 'idle',
    walk: 0,
  };

  constructor(id: string, kind: string) {
    this.id = id;
    this.kind = kind;
    // The field defaults are set by now, so each limb starts at 100 * 0.45 = 45. Whoever changes
    // hpMax afterwards has to call healLimbs again to bring the limbs in line.
    this.healLimbs(true);
  }

  get isPlayer(): boolean {
    return this.kind === 'player';
  }

  /**
   * Stackable things share one entry that grows, and cond is ignored for them. Others get one
   * entry apiece, so give(id, 3) pushes three and returns only the last. An unknown id or a count
   * of zero or less changes nothing and returns undefined.
   */
  give(id: string, n = 1, cond?: number): Entry | undefined {
    const def = item(id);
    if (!def || n <= 0) return undefined;
    if (def.stack) {
      let entry = this.inv.find((one) => one.id === id);
      if (!entry) this.inv.push((entry = { id, n: 0 }));
      entry.n += n;
      return entry;
    }
    let last: Entry | undefined;
    for (let count = 0; count < n; count++) {
      // Condition is 1 unless given, and a weapon with a magazine starts empty. Spreading a false
      // or undefined result adds no field, so other things have no loaded at all.
      last = { id, n: 1, cond: cond ?? 1, ...(def.cat === 'weapon' && def.mag && { loaded: 0 }) };
      this.inv.push(last);
    }
    return last;
  }

  /**
   * Returns how many were really taken: asking for 5 where 3 are carried empties them and returns
   * 3. A caller who needs the full number has to compare or count first.
   */
  take(id: string, n = 1): number {
    let wanted = n;
    // Walks from the back because removeEntry replaces inv with a shorter array in mid-loop; the
    // positions still to be visited stay the same.
    for (let at = this.inv.length - 1; at >= 0 && wanted > 0; at--) {
      const entry = this.inv[at]!;
      if (entry.id !== id) continue;
      const part = Math.min(wanted, entry.n);
      entry.n -= part;
      wanted -= part;
      if (entry.n <= 0) this.removeEntry(entry);
    }
    return n - wanted;
  }

  removeEntry(entry: Entry): void {
    this.inv = this.inv.filter((one) => one !== entry);
    // A slot must not go on pointing at an entry that has left inv, or serialize would look for it
    // in vain.
    for (const slot of SLOTS) if (this.equip[slot] === entry) this.equip[slot] = undefined;
  }
  count(id: string): number {
    return this.inv.reduce((sum, entry) => sum + (entry.id === id ? entry.n : 0), 0);
  }
  has(id: string): boolean {
    return this.count(id) > 0;
  }
  /** What he carries; rounds weigh something in the hard mode only. */
  weight(withRounds: boolean): number {
    return this.inv.reduce((sum, { id, n }) => {
      const def = item(id);
      return def && (withRounds || def.cat !== 'ammo') ? sum + def.weight * n : sum;
    }, 0);
  }
  weapon(): ItemDef {
    // An empty hand and an entry whose id has no definition both fall back to the fist, so callers
    // get a definition in either case.
    return (this.equip.weapon && item(this.equip.weapon.id)) ?? item('fist')!;
  }

  applyApparel(): void {
    const { sheet } = this;
    // Drops the mods this method pushed before, known by their apparel mark, so that repeated
    // calls do not pile up bonuses. Mods of timed effects carry no such mark from here and stay.
    // Call it again after a change to body, head or eyes.
    sheet.mods = sheet.mods.filter((mods) => !mods.apparel);
    sheet.glasses = false;
    for (const slot of ['body', 'head', 'eyes'] as const) {
      const def = this.equip[slot] && item(this.equip[slot].id);
      if (!def) continue;
      if (def.glasses) sheet.glasses = true;
      if (def.bonus) sheet.mods.push({ ...def.bonus, apparel: true });
      if (def.rr) sheet.mods.push({ apparel: true, rr: def.rr });
    }
  }

  /** What armour and skin keep off each blow. */
  dt(): number {
    const worn = (['body', 'head'] as const).reduce((sum, slot) => {
      const entry = this.equip[slot];
      // Worn-out armour keeps half its worth: dt 10 at condition 0.6 counts as 10 * (0.5 + 0.3) =
      // 8, and at condition 0 as 5.
      return sum + (entry ? (item(entry.id)?.dt ?? 0) * (0.5 + 0.5 * (entry.cond ?? 1)) : 0);
    }, 0);
    return worn + (this.cdef?.dt ?? 0) + this.sheet.extra('dt');
  }

  applyDamage(amount: number, info: Hit = {}): { dmg: number; crippled?: string } {
    if (this.dead) return { dmg: 0 };
    // Piercing lowers the threshold but never below zero, so it cannot add damage of its own.
    let threshold = Math.max(0, this.dt() - (info.pierce ?? 0));
    if (info.explosion && info.hitDeck) threshold += 25;
    // At least a fifth of the blow gets through before the multiplier. With threshold 8, a blow of
    // 30 does 22; with threshold 20, a blow of 10 does 2 instead of nothing.
    let dmg = Math.max(amount * 0.2, amount - threshold) * (info.mult ?? 1);
    if (this.god) dmg = 0;
    const part = info.part ?? 'torso';
    const limb = this.limbs[part];
    if (limb !== undefined) {
      // The torso limb loses only 60 percent of the damage, while hp below loses all of it. A part
      // that has no entry in limbs costs hp alone.
      this.limbs[part] = limb - (part === 'torso' ? dmg * 0.6 : dmg);
      // Marks the limb only on the blow that breaks it. The mark is also written into the caller's
      // info, which die keeps as deathInfo, so a Hit object should not be reused for another blow.
      if (this.limbs[part]! <= 0 && !this.crippled[part]) {
        this.crippled[part] = true;
        info.crippled = part;
      }
    }
    this.hp -= dmg;
    this.anim.hit = 0.25;
    if (this.hp <= 0) {
      // Essential actors fall for a while instead of dying; the player is excepted and dies even
      // when marked essential.
      if (this.essential && !this.isPlayer) {
        this.hp = 1;
        this.downed = 8;
      } else this.die(info);
    }
    return { dmg, ...(info.crippled && { crippled: info.crippled }) };
  }

  die(info: Hit = {}): void {
    this.dead = true;
    this.hp = 0;
    this.deathInfo = info;
    this.combat = false;
    this.vx = this.vz = 0;
    this.anim.state = 'dead';
  }

  addEffect(src: string, mods: Mods, t: number): void {
    this.effects.push({ src, mods, t });
    // The same mods object goes into both lists on purpose: tickEffects finds it again by
    // identity, and a copy here would stay on the sheet after the effect has ended.
    this.sheet.mods.push(mods);
  }
  /**
   * Counts all effects down by dt seconds and returns those that ended in this tick, already taken
   * off the sheet.
   */
  tickEffects(dt: number): Effect[] {
    for (const effect of this.effects) effect.t -= dt;
    const ended = this.effects.filter(({ t }) => t <= 0);
    if (ended.length === 0) return ended;
    this.effects = this.effects.filter(({ t }) => t > 0);
    this.sheet.mods = this.sheet.mods.filter((mods) => !ended.some((effect) => effect.mods === mods));
    return ended;
  }

  heal(n: number): void {
    this.hp = Math.min(this.hpMax, this.hp + n);
  }
  /** Heals what is broken; with `all`, also what is only sore. */
  healLimbs(all: boolean): void {
    // hpMax has to be right before this runs, since a limb's full health is 45 percent of it.
    // Without all, a limb that is hurt but not crippled keeps its present value.
    for (const limb of LIMBS) if (all || this.crippled[limb]) this.limbs[limb] = this.hpMax * 0.45;
    this.crippled = {};
  }
  refreshMax(): void {
    // Creatures have a fixed maximum from their definition, which the formula must not overwrite.
    if (this.cdef) return;
    const { sheet } = this;
    // With endurance 6, level 3 and no extra hp this gives 70 + 48 + 12 = 130. A lower maximum
    // cuts hp down, but a higher one does not heal.
    this.hpMax = 70 + sheet.stat('end') * 8 + (sheet.level - 1) * 6 + sheet.extra('hp');
    this.hp = Math.min(this.hp, this.hpMax);
  }

  serialize(): ActorRecord {
    const { id, kind, def, name, faction, x, y, z, yaw, hp, hpMax, rads, dead, cell, hostile, ap } = this;
    const equip = {} as Record<SlotName, number>;
    for (const slot of SLOTS) equip[slot] = this.equip[slot] ? this.inv.indexOf(this.equip[slot]) : -1;
    const { companion, cid, npcId, spawnKey, onDeathId, vendor, look, homeAt, freed, duel, hidden, ai } = this;
    // The deep copy cuts the record off from the living actor, so later changes to inv, limbs or
    // flags do not leak into a save.
    return structuredClone({
      id,
      kind,
      def,
      name,
      faction,
      x,
      y,
      z,
      yaw,
      hp,
      hpMax,
      rads,
      dead,
      cell,
      hostile,
      ap,
      limbs: this.limbs,
      crippled: this.crippled,
      sheet: this.sheet.serialize(),
      flags: this.flags,
      inv: this.inv,
      equip,
      effects: this.effects.map(({ src, mods, t }) => ({ src, mods, t })),
      companion,
      cid,
      npcId,
      spawnKey,
      onDeathId,
      vendor,
      look,
      homeAt,
      freed,
      duel,
      hidden,
      ...(ai && { home: ai.home, wait: ai.wait ?? false, wander: ai.wander, aiState: ai.state }),
    });
  }

  /**
   * Fills a new actor, or one passed in. The latter keeps what the record lacks, such as cdef, and
   * also its own id, which is not copied.
   */
  static restore(record: ActorRecord, actor = new Actor(record.id, record.kind)): Actor {
    const saved = structuredClone(record);
    const { kind, def, name, faction, x, y, z, yaw, hp, hpMax, rads, dead, cell, hostile } = saved;
    Object.assign(actor, { kind, def, name, faction, x, y, z, yaw, hp, hpMax, rads, dead, cell, hostile });
    actor.flags = saved.flags ?? {};
    actor.ap = saved.ap ?? actor.ap;
    actor.sheet = new Sheet(saved.sheet);
    actor.limbs = saved.limbs;
    actor.crippled = saved.crippled;
    actor.inv = saved.inv;
    // inv has to be in place first: the slot must hold the very object from inv, since removeEntry
    // compares by identity.
    for (const slot of SLOTS) actor.equip[slot] = saved.equip[slot] >= 0 ? actor.inv[saved.equip[slot]] : undefined;
    actor.applyApparel();
    actor.effects = [];
    // Goes through addEffect so that the effect and the sheet share one mods object again, as
    // tickEffects needs.
    for (const { src, mods, t } of saved.effects) actor.addEffect(src, mods, t);
    if (dead) actor.anim.state = 'dead';
    const { companion, cid, npcId, spawnKey, onDeathId, vendor, look, homeAt, freed, duel, hidden } = saved;
    // What a vendor may have is the table's affair, and it may have grown since.
    if (vendor && actor.vendor) vendor.stock = actor.vendor.stock;
    Object.assign(actor, { companion: companion ?? false, cid, npcId, spawnKey, onDeathId, vendor, homeAt });
    Object.assign(actor, { freed: freed ?? false, duel: duel ?? false, hidden: hidden ?? false });
    if (look) actor.look = look;
    return actor;
  }
}
