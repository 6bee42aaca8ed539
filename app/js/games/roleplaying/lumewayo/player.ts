import { stat } from './rules/auras.ts';
import { bagFree } from './rules/bag.ts';
import { flat, sec } from './rules/base.ts';
import { mendSomebody, shakeOff, useSomething } from './rules/companions.ts';
import { canEquip } from './rules/gear.ts';
import { compMove, escapeFrom } from './rules/party.ts';
import { goalNeed, goalProgress, questAvailable, questReady } from './rules/quest-rules.ts';
import type { Actor, Foe, Hero, Point } from './rules/records.ts';
import { enterZone, travelOf } from './rules/session.ts';
import { inPrep } from './rules/shapes.ts';
import { newSheet } from './rules/sheet.ts';
import { los } from './rules/sight.ts';
import type { World } from './rules/world.ts';
import { abilitiesOf } from './tables/abilities.ts';
import { FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { PATHS, type PathId, type RaceId, START_ZONE } from './tables/paths.ts';
import type { Goal } from './tables/quest-row.ts';
import { QUEST_IDS, QUESTS } from './tables/quests.ts';
import { LIFT_ZONES, ZONES } from './tables/zones.ts';

const zoneOfNpc = (id: string) =>
  Object.values(ZONES).find(({ id: zone, npcs }) => zone !== 'greybox' && npcs.some((npc) => npc.id === id))!.id;
const zonesWith = (isThere: (zone: (typeof ZONES)[string]) => boolean) =>
  Object.values(ZONES)
    .filter((zone) => zone.id !== 'greybox' && isThere(zone))
    .map(({ id }) => id);

/** Plays by commands, as anybody does who has read the tracker, and notes what it cost. */
export class Player {
  world: World;
  readonly log: string[] = [];
  readonly path: PathId;
  /** Steps out of what is about to explode. */
  isCareful = true;
  deaths = 0;
  /** How often friends have gone down. */
  fallen = 0;
  /** The share of health of whoever was worst off in this fight. */
  private worst = 1;
  /** Ticks in all zones. */
  ticks = 0;
  seed: number;
  /** Every command and event, for those who compare evenings. */
  onStep: ((world: World) => World | undefined) | undefined;
  private readonly companions: readonly string[];

  constructor(path: PathId, race: RaceId = 'human', seed = 7) {
    this.path = path;
    this.seed = seed;
    const zone = START_ZONE[race];
    const { spawn } = ZONES[zone]!;
    this.world = enterZone(newSheet({ name: 'Проба', path, race }), { zone, ...spawn }, { seed, day: 1 });
    const others = {
      bulwark: ['kompot', 'iskorka', 'tishina'],
      sparkwright: ['shkaf', 'kompot', 'tishina'],
      mendwell: ['shkaf', 'iskorka', 'tishina'],
    };
    this.companions = others[path];
  }

  get hero(): Hero {
    return this.world.heroAt(0)!;
  }
  get sheet() {
    return this.hero.sheet;
  }
  get minutes(): number {
    return Math.round(this.ticks / sec(6)) / 10;
  }
  private do(command: Record<string, unknown>): void {
    this.world.apply({ seat: 0, ...command } as Parameters<World['apply']>[0]);
  }

  step(): void {
    this.world.step();
    this.ticks++;
    const events = this.world.events.splice(0);
    for (const one of this.world.heroes()) this.worst = Math.min(this.worst, one.hp / stat(one, 'maxHp'));
    for (const { k, uid } of events) {
      if (k === 'dead' && this.world.byUid(uid)?.kind === 'hero' && uid !== this.hero.uid) this.fallen++;
      if (k === 'evade') {
        const foe = this.world.byUid(uid) as Foe;
        this.log.push(
          `${this.minutes} ${foe.id} gives up at ${Math.round(flat(foe, foe.home))} m from home, ${Math.round(flat(foe, this.hero))} m from the hero ${this.hero.hp}`,
        );
      }
    }
    const trip = travelOf(events, this.hero);
    if (trip)
      this.world = enterZone(this.sheet, trip, { seed: ++this.seed, day: 1 }, { world: this.world, hero: this.hero });
    this.world = this.onStep?.(this.world) ?? this.world;
  }

  /** Goes on until it is so; false when it takes longer than that. */
  private until(isSo: () => boolean, seconds: number, act: () => void = () => {}): boolean {
    for (let left = sec(seconds); left > 0; left--) {
      if (isSo()) return true;
      if (this.hero.dead || this.hero.ghost) this.comeBack();
      act();
      this.step();
    }
    return isSo();
  }

  private comeBack(): void {
    if (this.hero.dead) {
      this.deaths++;
      if (this.deaths > 40) throw new Error('dies too often');
      this.log.push(`${this.minutes} dies in ${this.world.state.zone}, level ${this.hero.lvl}`);
      this.do({ t: 'release' });
    }
    const { corpse } = this.hero;
    for (let left = sec(90); left > 0 && this.hero.ghost && corpse; left--) {
      this.hero.goal = { ...corpse, near: 20 };
      compMove(this.world, this.hero);
      if (flat(this.hero, corpse) < 28) this.do({ t: 'revive' });
      this.step();
    }
    if (this.hero.ghost) throw new Error('a ghost does not find back');
    this.hero.goal = null;
    this.do({ t: 'move', f: 0, s: 0, r: 0 });
    this.until(() => !this.hero.inCombat, 12);
    this.rest();
  }

  private go(to: Point, near: number): void {
    const isThere = () => flat(this.hero, to) <= near;
    const { zone } = this.world.state;
    const arrived = this.until(
      () => isThere() || this.world.state.zone !== zone,
      150,
      () => {
        const enemy = this.world.foes().find(({ state, threat }) => state === 'fight' && this.hero.uid in threat);
        if (enemy && !this.hero.ghost) this.beat(enemy);
        this.hero.goal = { x: to.x, z: to.z, near: near * 0.9 };
        compMove(this.world, this.hero);
      },
    );
    this.hero.goal = null;
    this.do({ t: 'move', f: 0, s: 0, r: 0 });
    if (!arrived)
      throw new Error(
        `cannot reach ${Math.round(to.x)} ${Math.round(to.z)} in ${zone} from ${Math.round(this.hero.x)} ${Math.round(this.hero.z)}`,
      );
  }

  private rest(): void {
    const isFit = () =>
      this.hero.hp > stat(this.hero, 'maxHp') * 0.85 &&
      (!this.hero.base.pool || this.hero.res > this.hero.base.pool * 0.7);
    this.until(
      () => isFit() || this.hero.inCombat,
      30,
      () => {
        if (!this.hero.sit && !this.hero.inCombat) this.do({ t: 'sit', on: true });
      },
    );
  }

  private fightTick(foe: Foe): void {
    const { hero, world } = this;
    const isClose = PATHS[hero.path].reach < 3;
    const danger = world.foes().find(({ prep }) => prep && prep.kind !== 'all' && inPrep(prep, hero));
    const isLate = this.isCareful && danger?.prep && world.state.tick - danger.prep.from > sec(0.7);
    const out = isLate && escapeFrom(world, hero, danger);
    hero.goal = out
      ? { ...out, near: 0.5, dodge: true }
      : {
          x: foe.x,
          z: foe.z,
          near: isClose || !los(world, hero, foe) ? foe.r + 1.6 : 12,
          face: { x: foe.x, z: foe.z },
        };
    compMove(world, hero);
    if (hero.target !== foe.uid) this.do({ t: 'target', uid: foe.uid });
    if (!hero.attacking) this.do({ t: 'attack', on: true });
    if (world.state.tick % 8) return;
    shakeOff(world, hero);
    if (hero.path === 'mendwell' && world.state.party && !out && mendSomebody(world, hero)) return;
    const mend = abilitiesOf(hero.path, hero.race).find(
      ({ id, heal = 0, mends }) => hero.sheet.learned[id] && (heal > 1 || mends),
    );
    if (mend && hero.hp < stat(hero, 'maxHp') * 0.55) {
      const before = hero.cast;
      this.do({ t: 'move', f: 0, s: 0, r: 0 });
      hero.goal = null;
      this.do({ t: 'cast', ab: mend.id, uid: hero.uid });
      if (hero.cast !== before) return;
    }
    const snack = hero.sheet.bag.findIndex((stack) => stack && (ITEMS[stack.id]!.mends ?? 1) < 0.5);
    if (snack >= 0 && hero.hp < stat(hero, 'maxHp') * 0.4) this.do({ t: 'consume', slot: snack });
    useSomething(world, hero, foe);
  }

  private beat(foe: Foe): void {
    const { fallen, deaths } = this;
    this.worst = 1;
    const { zone } = this.world.state;
    this.until(
      () => foe.dead || foe.state === 'evade' || this.world.state.zone !== zone || this.deaths > deaths,
      360,
      () => {
        const nearer = this.world
          .foes()
          .find((one) => one.state === 'fight' && one.aim === this.hero.uid && flat(one, this.hero) < 6);
        this.fightTick(nearer && !FOES[foe.id]!.isElite ? nearer : foe);
      },
    );
    this.hero.goal = null;
    this.do({ t: 'move', f: 0, s: 0, r: 0 });
    if (FOES[foe.id]!.isElite) {
      const seconds = Math.round((this.world.state.tick - foe.fightAt) / sec(1));
      this.log.push(
        `${this.minutes} ${foe.id} ${foe.dead ? 'falls' : 'stands'} after ${seconds} s, friends fell ${this.fallen - fallen} times, worst ${Math.round(this.worst * 100)}%`,
      );
    }
    if (!foe.dead || !foe.loot?.[this.hero.uid]) return;
    this.hero.goal = { x: foe.x, z: foe.z, near: 2 };
    this.until(
      () => flat(this.hero, foe) <= 2.4 || !foe.dead,
      10,
      () => compMove(this.world, this.hero),
    );
    this.hero.goal = null;
    this.do({ t: 'loot', uid: foe.uid });
    this.dress();
  }

  /** Puts on what is better, and throws away what nobody needs. */
  private dress(): void {
    const worth = (id: string | undefined) => {
      const { hp = 0, atk = 0, def = 0 } = (id && ITEMS[id]?.stats) || {};
      return hp + atk * 6 + def * 2;
    };
    for (const [slot, stack] of this.sheet.bag.entries()) {
      const item = stack && ITEMS[stack.id];
      if (item?.kind !== 'gear') continue;
      if (canEquip(this.sheet, item.id) && worth(item.id) > worth(this.sheet.gear[item.slot!]?.id))
        this.do({ t: 'equip', slot });
    }
    for (const [slot, stack] of this.sheet.bag.entries())
      if (stack && bagFree(this.sheet) < 8 && ['junk', 'gear'].includes(ITEMS[stack.id]!.kind))
        this.do({ t: 'discard', slot });
  }
  private learn(): void {
    for (const { id } of abilitiesOf(this.hero.path, this.hero.race))
      if (!this.sheet.learned[id]) this.do({ t: 'learn', ab: id });
  }

  // Where to

  private travel(zone: string): void {
    for (let trips = 0; this.world.state.zone !== zone; trips++) {
      if (trips > 8) throw new Error(`no way to ${zone}`);
      const here = this.world.state.zone;
      const isLift = LIFT_ZONES.includes(here) && LIFT_ZONES.includes(zone);
      const deep = ['storage', 'storage2', 'incubator'];
      const next = deep[deep.indexOf(here) + Math.sign(deep.indexOf(zone) - deep.indexOf(here))];
      const door = this.world.things().find(({ id, x, z }) => {
        const def = this.world.zone.objects.find((one) => one.id === id && one.x === x && one.z === z);
        return isLift || !deep.includes(here) || (here === 'storage' && !deep.includes(zone))
          ? def?.act === 'lift'
          : def?.to === next;
      })!;
      this.go(door, door.r + 2);
      this.until(
        () => !this.hero.inCombat,
        60,
        () => this.world.foes().some(({ aim }) => aim === this.hero.uid) && this.hunt(),
      );
      if (door.id === 'lift') this.do({ t: 'lift', zone: LIFT_ZONES.includes(zone) ? zone : 'storage' });
      else this.do({ t: 'use', uid: door.uid });
      this.step();
    }
  }
  /** Until whoever was woken lies down again. */
  private defend(): void {
    const isAngry = ({ state }: Foe) => state === 'fight' || state === 'raid';
    for (let steps = 0; steps < 30; steps++) this.step();
    for (let tries = 0; tries < 8 && this.world.foes().some(isAngry); tries++) {
      const foe = this.nearest(this.world.foes().filter(isAngry));
      if (foe) this.beat(foe);
    }
    this.until(() => !this.hero.inCombat, 12);
  }
  private hunt(): void {
    const foe = this.world.foes().find(({ aim, dead }) => aim === this.hero.uid && !dead);
    if (foe) this.beat(foe);
  }

  private nearest<T extends Actor>(actors: readonly T[]): T | undefined {
    return actors.toSorted((one, other) => flat(one, this.hero) - flat(other, this.hero))[0];
  }

  private reachGoal(id: string, at: number): void {
    const goal = QUESTS[id]!.goals[at]!;
    const isDone = () => !this.sheet.quests[id] || goalProgress(this.sheet, id, at) >= goalNeed(goal);
    for (let tries = 0; !isDone(); tries++) {
      if (tries > 90) throw new Error(`${id}: ${goal.text} does not end`);
      if (goal.k === 'travel') this.visit(goal);
      else if (goal.k === 'escort') this.escort(goal);
      else this.fetch(goal);
    }
  }

  private visit(goal: Goal): void {
    const zone = goal.zone ?? zonesWith(({ areas }) => areas.some(({ id }) => id === goal.area))[0]!;
    this.travel(zone);
    const area = this.world.zone.areas.find(({ id }) => id === goal.area);
    if (area?.climb) this.climb(area.climb);
    else if (area) this.go(this.middle(area), 2);
    for (let steps = 0; steps < 12; steps++) this.step();
    if (area?.climb) this.climb(area.climb.toReversed());
  }
  /** Up or down by stairs, which are no way for those who stay on the ground. */
  private climb(way: readonly Point[]): void {
    for (const [at, to] of way.entries()) {
      if (!at && this.hero.y < 1) this.go(to, 0.8);
      this.until(
        () => flat(this.hero, to) < 0.5,
        30,
        () => {
          this.do({ t: 'face', yaw: Math.atan2(to.x - this.hero.x, -(to.z - this.hero.z)) });
          this.do({ t: 'move', f: 1, s: 0, r: 0 });
        },
      );
    }
    this.do({ t: 'move', f: 0, s: 0, r: 0 });
  }
  private middle({ x0, x1, z0, z1 }: { x0: number; x1: number; z0: number; z1: number }): Point {
    const { nav } = this.world;
    return nav.pointOf(nav.nearestFree((x0 + x1) / 2, (z0 + z1) / 2));
  }
  private escort(goal: Goal): void {
    const area = this.world.zone.areas.find(({ id }) => id === goal.area)!;
    const npc = this.world.npcs().find(({ id }) => id === goal.npc)!;
    this.go(this.middle(area), 2);
    this.until(() => !npc.follow, 30);
  }

  private fetch(goal: Goal): void {
    const isThing = (object: { id: string; give?: string }) =>
      goal.k === 'use' ? object.id === goal.obj : object.give === goal.item;
    const isPrey = (id: string) => FOES[id]!.drops.some(({ item }) => item === goal.item);
    const isHere = (zone: (typeof ZONES)[string]) =>
      zone.objects.some(isThing) || zone.foes.some(({ id }) => isPrey(id));
    if (goal.obj === 'incubator_chest') {
      this.lastFight();
      return;
    }
    if (!isHere(this.world.zone)) this.travel(zonesWith(isHere)[0]!);
    const defs = this.world.zone.objects.filter(isThing);
    if (defs.length) {
      const isFree = (thing: Actor) =>
        thing.kind === 'obj' && thing.hiddenUntil <= this.world.state.tick && defs.some(({ id }) => id === thing.id);
      const thing = this.nearest(this.world.things().filter(isFree));
      if (!thing) return void this.until(() => false, 3);
      const { wakes } = defs.find(({ id, x, z }) => id === thing.id && flat(thing, { x, z }) < 0.1) ?? {};
      if (wakes) this.rest();
      this.go(thing, thing.r + 1.8);
      this.do({ t: 'use', uid: thing.uid });
      this.step();
      if (wakes) this.defend();
      return;
    }
    const prey = this.nearest(
      this.world.foes().filter(({ id, dead, state }) => !dead && state !== 'evade' && isPrey(id)),
    );
    if (!prey) return void this.until(() => false, 5);
    this.rest();
    const { isElite, isBoss } = FOES[prey.id]!;
    if ((isElite || isBoss) && !this.world.state.party) this.do({ t: 'hire', ids: this.companions });
    const reach = PATHS[this.path].reach > 3 ? 18 : 10;
    if (flat(prey, this.hero) > reach + 4) this.go(prey, reach);
    if (!prey.dead) this.beat(prey);
    if (isElite && this.world.state.party && !this.hero.inCombat) this.do({ t: 'dismiss' });
  }

  private lastFight(): void {
    this.travel('incubator');
    if (!this.world.state.party) this.do({ t: 'hire', ids: this.companions });
    const boss = this.world.foes().find(({ id }) => id === 'incubator');
    if (boss && !boss.dead) {
      this.rest();
      this.beat(boss);
      this.log.push(`${this.minutes} the Incubator ${boss.crumbled ? 'crumbles' : boss.dead ? 'is beaten' : 'stays'}`);
    }
    this.until(() => this.world.things().some(({ chest }) => chest), 5);
    const chest = this.world.things().find((thing) => thing.chest);
    if (!chest) return;
    this.go(chest, 2.5);
    this.do({ t: 'use', uid: chest.uid });
  }

  private visitNpc(id: string): void {
    this.travel(zoneOfNpc(id));
    const npc = this.world.npcs().find((one) => one.id === id)!;
    this.go(npc, npc.r + 2);
  }

  /** Plays one errand from its first word to the last. */
  quest(id: string): void {
    const quest = QUESTS[id]!;
    const begun = this.ticks;
    if (!this.sheet.quests[id]) {
      this.visitNpc(quest.giver);
      this.do({ t: 'accept', q: id });
      if (!this.sheet.quests[id]) throw new Error(`${id} is not given: ${JSON.stringify(this.world.events.at(-1))}`);
    }
    this.dress();
    for (let at = 0; at < quest.goals.length; at++) this.reachGoal(id, at);
    if (!questReady(this.sheet, id)) throw new Error(`${id} is not ready`);
    this.visitNpc(quest.turnIn);
    this.do({ t: 'turnIn', q: id });
    if (!this.sheet.done[id]) throw new Error(`${id} is not taken: ${JSON.stringify(this.world.events.at(-1))}`);
    this.learn();
    this.dress();
    const spent = Math.round((this.ticks - begun) / sec(6)) / 10;
    this.log.push(`${this.minutes} ${id}: ${spent} min, level ${this.sheet.lvl}, ${this.sheet.credits} cr`);
  }

  /** The next errand that is to be had, those close by first. */
  next(): string | undefined {
    const open = QUEST_IDS.filter((id) => questAvailable(this.sheet, id) || this.sheet.quests[id]);
    const here = open.filter((id) => zoneOfNpc(QUESTS[id]!.giver) === this.world.state.zone);
    return (here.length ? here : open).toSorted((one, other) => QUESTS[one]!.lvl - QUESTS[other]!.lvl)[0];
  }

  playAll(most = Infinity): void {
    for (let count = 0; count < most; count++) {
      const id = this.next();
      if (!id) return;
      this.quest(id);
    }
  }
}
