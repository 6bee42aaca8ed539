/*
 * Runs one match as a fixed-step simulation. The constructor puts up structures and champions, and
 * each `step` adds DT to the clock and carries the match one tick further: delayed actions first,
 * then camps, votes and waves, then bots' decisions, units and projectiles, and last the removal
 * of the fallen. `order` only notes on a unit what it shall do, and `follow` carries it out during
 * the unit's own update. The imported rule modules take the game as their first argument and call
 * back into it, so all lasting state sits here or on the units. What happened is appended to
 * `events` for whoever watches.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import { CHAMPS } from '../tables/champions.ts';
import { DT, HASH_N, VIS_N } from '../tables/constants.ts';
import { think } from './bots/mind.ts';
import * as casting from './casting.ts';
import * as fights from './fights.ts';
import { kits } from './kits.ts';
import { sharedMap } from './map.ts';
import * as moving from './moving.ts';
import * as statuses from './statuses.ts';
import type {
  Brain,
  Camp,
  Channel,
  DamageType,
  FxOptions,
  GameEvent,
  LaneName,
  LookFx,
  Order,
  Projectile,
  Target,
  TeamStats,
  Unit,
} from './types.ts';
import { mkUnit, rebuildHash } from './units.ts';
import * as votes from './votes.ts';
import * as world from './world.ts';

/** Who takes part. */
export interface Seat {
  /**
   * Key into the champion table and into `kits`. It must exist in CHAMPS, because `enter` takes
   * the definition without checking.
   */
  cid: string;
  team: number;
  name: string;
  lane?: LaneName | 'jungle';
  /**
   * At most two make sense, since a champion gets two spell cooldowns. When left out, `enter`
   * gives flash and heal.
   */
  spells?: readonly string[];
  skinId?: string;
  lookFx?: LookFx;
  /** Somebody plays this one. */
  isPlayer?: boolean;
}

export interface MatchOptions {
  seats: readonly Seat[];
  random?: Random;
  /** 0 to 3: how well the bots play. */
  diff?: number;
  /** A match of one lane in which nothing can go wrong. */
  isLesson?: boolean;
  /** Nobody watches: no effects, no sums. */
  isQuiet?: boolean;
}

const newTeam = (): TeamStats => ({ kills: 0, towers: 0, inhibs: 0, gold: 0 });

/** One match: everybody on the map, and all that anybody may do there. */
export class Game {
  time = 0;
  tick = 0;
  nextId = 0;
  units: Unit[] = [];
  readonly champs: Unit[] = [];
  readonly structs: Unit[] = [];
  projectiles: Projectile[] = [];
  readonly camps: Camp[] = world.makeCamps();
  readonly map = sharedMap();
  readonly hash: Unit[][] = Array.from({ length: HASH_N * HASH_N }, () => []);
  readonly vis = [new Uint8Array(VIS_N * VIS_N), new Uint8Array(VIS_N * VIS_N)];
  readonly teamStats: TeamStats[] = [newTeam(), newTeam()];
  readonly dragonStacks = [0, 0];
  readonly diff: number;
  readonly rng: Random;
  readonly isLesson: boolean;
  readonly isQuiet: boolean;
  /** Whom the lesson spares. */
  pupil: Unit | undefined;
  /**
   * Stays -1 while the match runs. From 0 upwards it is the winning team, and `step` does nothing
   * more.
   */
  winner = -1;
  nextWave = 35;
  wave = 0;
  /** Whose admirers the great critic has praised. */
  praised = { team: -1, until: 0 };
  events: GameEvent[] = [];
  readonly votes = votes.newVotes();
  /** What a team goes for together. */
  readonly calls: ({ kind: string; until: number } | undefined)[] = [undefined, undefined];
  /** Somebody who does not come back lies about. */
  hasFallen = false;
  /**
   * Kept in the order of adding, not of time. Two actions due in the same step therefore run in
   * the order in which they were handed to `later`.
   */
  private waiting: { at: number; act(): void }[] = [];

  /**
   * Without a given `random` the generator starts from 1, so such matches draw the same sequence
   * of numbers. The settings are stored first because the building and entering that follow
   * receive this game. Sight comes last, when everybody stands in place.
   */
  constructor({ seats, random = mulberry32(1), diff = 1, isLesson = false, isQuiet = false }: MatchOptions) {
    this.rng = random;
    this.diff = diff;
    this.isLesson = isLesson;
    this.isQuiet = isQuiet;
    if (isLesson) this.nextWave = 12;
    world.buildStructures(this);
    for (const seat of seats) this.enter(seat);
    world.updateVision(this);
  }

  private enter({
    cid,
    team,
    name,
    lane,
    spells = ['flash', 'heal'],
    skinId = `${cid}.base`,
    lookFx,
    isPlayer,
  }: Seat): void {
    const [x, y] = this.map.fountain[team]!;
    // Counts the teammates already entered, which gives each a place of their own. For team 0 the
    // first three stand at (+150, -150), (+220, -290) and (+290, -220) from the fountain; team 1
    // has the signs turned round.
    const at = this.champs.filter((one) => one.team === team).length;
    const aside = team === 0 ? 1 : -1;
    // Made for every seat but handed over only when no player sits there. An undefined brain is
    // how the rest of the code knows a player's champion.
    const brain: Brain = {
      buildIdx: 0,
      wardT: 0,
      dodgeT: 0,
      lane,
      next: 0.2 + at * 0.05,
      chatT: 0,
      mood: 0,
      doing: '',
      retreatT: 0,
      camp: -1,
      gankT: 150,
    };
    const champ = mkUnit(this, 'champ', team, x + aside * (150 + at * 70), y - aside * (150 + ((at * 2) % 3) * 70), {
      cid,
      def: CHAMPS[cid]!,
      name,
      r: 55,
      gold: 500,
      ranks: [0, 0, 0, 0],
      cds: [0, 0, 0, 0],
      casts: [0, 0, 0, 0],
      items: Array.from({ length: 6 }),
      spells: [...spells],
      spellCds: [0, 0],
      skinId,
      lookFx: lookFx ?? { proj: '', aura: '' },
      brain: isPlayer ? undefined : brain,
      hp: 1,
      maxHp: 1,
    });
    champ.face = aside;
    this.champs.push(champ);
    // The champion was made with 1 of 1 life as a stopgap. The real maxima have to be worked out
    // before life and mana can be filled up to them.
    statuses.recalc(this, champ);
    champ.hp = champ.maxHp;
    champ.mp = champ.maxMp;
    if (isPlayer) this.pupil = champ;
  }

  // ── One step ──

  step(): void {
    // Tested only at the start, so the step in which a team wins is still played to its end. After
    // that the clock and the delayed actions stand still too.
    if (this.winner >= 0) return;
    this.time += DT;
    this.tick++;
    // Comes before bots and units, so they already see what a delayed action changed in this step.
    this.runWaiting();
    if (this.tick % 30 === 0) {
      world.fillCamps(this);
      votes.update(this);
    }
    world.sendWaves(this);
    if (this.tick % 8 === 0) world.updateVision(this);
    if (this.tick % 15 === 0) world.updateFountains(this);
    // Has to follow the delayed actions and the waves, so that searches by the bots and units
    // below start from the places as they are now.
    rebuildHash(this);
    // Now one end of the list begins, now the other, so that no side is always first.
    const isForth = this.tick % 2 === 0;
    // The length is read once, so whoever is added during the walk waits for the next step. The
    // list must not shrink meanwhile, or an index would point at nothing; that is why the fallen
    // are removed only at the end.
    const each = <Thing>(list: readonly Thing[], act: (one: Thing) => void) => {
      const { length } = list;
      for (let at = 0; at < length; at++) act(list[isForth ? at : length - 1 - at]!);
    };
    // Bots decide before the units are updated, so an order given here is already followed in this
    // step.
    each(this.champs, (champ) => {
      if (champ.brain && !champ.dead) think(this, champ);
    });
    each(this.units, (unit) => this.updateUnit(unit));
    // A shot added to this list while the loop runs, such as one launched by another's hit, first
    // moves in the next step. Ended shots are filtered out afterwards, and only if there are some.
    const { length } = this.projectiles;
    let isOver = false;
    for (let at = 0; at < length; at++) {
      const shot = this.projectiles[at]!;
      casting.updateProjectile(this, shot);
      isOver ||= !!shot.ended;
    }
    if (isOver) this.projectiles = this.projectiles.filter(({ ended }) => !ended);
    if (!this.hasFallen) return;
    this.hasFallen = false;
    // Dead champions and structures stay in the list, because champions count down to their return
    // there and a fallen inhib still gets its own update.
    this.units = this.units.filter((one) => !one.dead || one.kind === 'champ' || one.structure);
  }

  private runWaiting(): void {
    if (!this.waiting.length) return;
    const due = this.waiting.filter(({ at }) => at <= this.time);
    if (!due.length) return;
    // The remaining actions are put aside before the due ones run. An action may therefore call
    // `later` itself: its entry lands in the new list and waits for the next step at the earliest,
    // even with a delay of 0.
    this.waiting = this.waiting.filter(({ at }) => at > this.time);
    for (const { act } of due) act();
  }

  /**
   * The order matters: statuses, then dash, then a blow being wound up, then what the kind of unit
   * does. Statuses and the landed blow can both fell the unit, so `dead` is asked again after
   * each.
   */
  private updateUnit(unit: Unit): void {
    // Holds where the unit stood before this update, so it must be noted before anything moves it.
    // The dead get it too.
    unit.px = unit.x;
    unit.py = unit.y;
    const { anim, kind } = unit;
    if (anim.atk > 0) anim.atk -= DT;
    if (anim.cast > 0) anim.cast -= DT;
    // A dead champion counts down and an inhib is handed to the world; others wait for removal.
    // Cooldowns do not run while dead.
    if (unit.dead) {
      if (kind === 'champ') {
        unit.respawnT -= DT;
        if (unit.respawnT <= 0) fights.respawn(this, unit);
      } else if (kind === 'inhib') world.updateInhibitor(this, unit);
      return;
    }
    statuses.updateStatuses(this, unit);
    if (unit.dead) return;
    if (unit.atkCd > 0) unit.atkCd -= DT;
    if (unit.dash) moving.updateDash(this, unit);
    // The countdown happens inside the condition, so the blow lands in the one step in which it
    // crosses zero. Setting it to 0 before landing clears the negative rest.
    if (unit.windup > 0 && (unit.windup -= DT) <= 0) {
      unit.windup = 0;
      fights.landAttack(this, unit);
      if (unit.dead) return;
    }
    // The ward's condition at the end of this chain also counts its life down, so it must be
    // reached only by wards.
    if (kind === 'champ') this.updateChamp(unit);
    else if (kind === 'minion') world.updateMinion(this, unit);
    else if (kind === 'tower') world.updateTower(this, unit);
    else if (kind === 'monster') world.updateMonster(this, unit);
    else if (kind === 'pet') world.updatePet(this, unit);
    else if (kind === 'trap') casting.updateTrap(this, unit);
    else if (kind === 'ward' && (unit.life -= DT) <= 0) this.killUnit(unit);
  }

  private updateChamp(unit: Unit): void {
    const { st, k } = unit;
    // Counting stops once a value is no longer above zero, so a finished cooldown may rest
    // slightly below it. Compare with `> 0`, not with equality.
    for (let slot = 0; slot < 4; slot++) if (unit.cds[slot]! > 0) unit.cds[slot]! -= DT;
    for (let slot = 0; slot < 2; slot++) if (unit.spellCds[slot]! > 0) unit.spellCds[slot]! -= DT;
    for (const item of unit.items) if (item && item.cd > 0) item.cd -= DT;
    unit.hp = Math.min(unit.maxHp, unit.hp + st.hpReg * DT);
    unit.mp = Math.min(unit.maxMp, unit.mp + st.mpReg * DT);
    if (this.time > 40) this.giveGold(unit, 2 * DT);
    // The id shifts the round, so champions take turns: with id 3 it falls on ticks 12, 27, 42.
    // Stats are worked out before the kit's `tick`, which can thus rely on them. This also happens
    // during a channel.
    if ((this.tick + unit.id) % 15 === 0) {
      statuses.recalc(this, unit);
      statuses.auras(this, unit);
      kits[unit.cid]?.tick?.(this, unit);
      if (unit.items.some((item) => item?.id === 'briselBook')) this.giveGold(unit, 0.15);
      if (unit.buys.length && !this.inShop(unit)) unit.buys = [];
    }
    const { channel } = k;
    if (channel) {
      unit.anim.moving = false;
      channel.t -= DT;
      if (channel.t <= 0) {
        // Cleared before `done` is called, so that `done` may start another channel without having
        // it wiped out. Until then no order is followed; one that was accepted meanwhile waits.
        k.channel = undefined;
        channel.done();
      }
      return;
    }
    if (!unit.dash) this.follow(unit);
  }

  /** Does what a champion was told. */
  private follow(unit: Unit): void {
    const { order } = unit;
    // The champion stands still until the blow has landed. The order stays and is taken up again
    // afterwards.
    if (unit.windup > 0) {
      unit.anim.moving = false;
      return;
    }
    // A spinning champion walks but does not strike. An attack order then merely leads towards the
    // target, to within 90.
    const isSpinning = statuses.has(unit, 'spin');
    if (order?.type === 'move') {
      if (moving.walkTo(this, unit, order.x, order.y)) unit.order = undefined;
    } else if (order?.type === 'attackMove') {
      // Looks a little beyond the reach, but at least 500 far: a range of 150 gives 500, one of
      // 550 gives 670. With nobody there the walk goes on.
      const target = isSpinning ? undefined : fights.autoTarget(this, unit, Math.max(unit.st.range + 120, 500));
      if (target) fights.attackUnit(this, unit, target);
      else if (moving.walkTo(this, unit, order.x, order.y)) unit.order = undefined;
    } else if (order?.type === 'attack') {
      // Also drops a target that went out of sight or became untargetable, not just a dead one.
      if (!this.validAttackTarget(unit, order.unit)) {
        unit.order = undefined;
        unit.target = undefined;
      } else if (isSpinning) moving.walkTo(this, unit, order.unit.x, order.unit.y, 90);
      else fights.attackUnit(this, unit, order.unit);
    } else if (order?.type === 'cast') this.followCast(unit, order.slot, order.tgt);
    else {
      unit.anim.moving = false;
      // Without an order only a player's visible, non-spinning champion strikes on its own. Bots
      // get their targets from `think`.
      if (isSpinning || unit.stealth || unit.brain) return;
      const target = fights.autoTarget(this, unit, unit.st.range + 60);
      if (target) fights.attackUnit(this, unit, target, true);
    }
  }

  private followCast(unit: Unit, slot: number, target: Target): void {
    const { range } = unit.def.abilities[slot]!;
    const aimed = target.unit;
    // Friends pass `targetable` without being seen; an enemy who slips out of sight ends the
    // order.
    if (aimed?.dead || (aimed && !this.targetable(aimed, unit.team))) {
      unit.order = undefined;
      return;
    }
    const [x, y] = aimed ? [aimed.x, aimed.y] : [target.x!, target.y!];
    // Half the target's radius is taken off the distance: with range 600 and radius 55 the cast
    // starts from 627.5 away. Otherwise the champion walks until 20 inside the range.
    if (Math.hypot(x - unit.x, y - unit.y) - (aimed ? aimed.r / 2 : 0) <= range) {
      // Replaced before the cast, so that an order changed by the cast itself stands. After a cast
      // at an enemy the champion goes on attacking it.
      unit.order = aimed && aimed.team !== unit.team ? { type: 'attack', unit: aimed } : undefined;
      unit.anim.moving = false;
      casting.doCast(this, unit, slot, target);
    } else moving.walkTo(this, unit, x, y, Math.max(0, range - 20));
  }

  // ── Units ──

  isStructureVulnerable(unit: Unit): boolean {
    if (!unit.structure) return true;
    const { team, lane, kind, tier } = unit;
    // What must have fallen in the same lane first: outer before inner, inner before inhib tower,
    // and that tower before the inhib. Undefined means that no single tower decides.
    const before = kind === 'inhib' ? 'inhib' : tier === 'inner' ? 'outer' : tier === 'inhib' ? 'inner' : undefined;
    // Outer towers are open from the start. The nexus is open unless a tower of nexus tier still
    // stands, and those towers stay closed until some inhib of their team is dead, in whichever
    // lane.
    let isOpen = before === undefined && (kind === 'nexus' || tier !== 'nexus');
    for (const one of this.structs) {
      if (one.team !== team) continue;
      if (before && one.tier === before && one.lane === lane && one.dead) return true;
      if (kind === 'nexus' && one.tier === 'nexus' && !one.dead) return false;
      if (tier === 'nexus' && one.kind === 'inhib' && one.dead) isOpen = true;
    }
    return isOpen;
  }

  /**
   * The dead, traps, and units that are untargetable or in stasis are out for both sides. One's
   * own team needs no sight; an enemy must be seen and, if a structure, be open. Teams above 1
   * skip the question of sight.
   */
  targetable(unit: Unit | undefined, byTeam: number): boolean {
    if (!unit || unit.dead || unit.kind === 'trap') return false;
    if (statuses.has(unit, 'untargetable') || statuses.has(unit, 'stasis')) return false;
    if (unit.team === byTeam) return true;
    return (byTeam > 1 || unit.vis[byTeam] === true) && this.isStructureVulnerable(unit);
  }

  shield(unit: Unit, amt: number, t: number): void {
    unit.shields.push({ amt, t });
    this.fx('shield', unit.x, unit.y, { unit, t: 0.5 });
  }

  // ── Orders and ways ──

  order(unit: Unit, order: Order | undefined): void {
    if (unit.dead || !order) return;
    if (order.type === 'stop') {
      // Taking the windup away means that a blow not yet landed is lost. A running channel is left
      // alone.
      Object.assign(unit, { order: undefined, path: undefined, target: undefined, struck: undefined, windup: 0 });
      return;
    }
    if (order.type === 'attack' && (!order.unit || order.unit.team === unit.team)) return;
    // An attack-move breaks off a recall but leaves other channels running. Any other order ends
    // the channel unless it is of type 'cast'.
    if (order.type !== 'attackMove') this.endChannel(unit, true);
    this.interruptRecall(unit);
    unit.order = order;
    // The old way leads to the old goal, so it has to go with the old order.
    unit.path = undefined;
    unit.target = order.type === 'attack' ? order.unit : undefined;
  }

  /**
   * Takes the place of a running channel without calling that one's `done`. Only time running out
   * in `updateChamp` calls it, so an interrupted channel has no effect.
   */
  channel(unit: Unit, type: Channel['type'], t: number, done: () => void): void {
    unit.k.channel = { type, t, max: t, done };
    unit.order = undefined;
    unit.path = undefined;
    unit.windup = 0;
  }
  recall(unit: Unit): void {
    if (unit.dead || unit.k.channel || !statuses.canAct(unit)) return;
    const t = this.isLesson ? 3.5 : 7;
    this.channel(unit, 'recall', t, () => {
      const [x, y] = this.map.fountain[unit.team]!;
      const aside = unit.team === 0 ? 150 : -150;
      casting.blink(this, unit, x + aside, y - aside);
      this.fx('flash', unit.x, unit.y, { r: 120 });
      this.sfx('recallDone', unit.x, unit.y, unit.id);
      this.emit({ type: 'recall', unit: unit.id });
    });
    this.fx('recall', unit.x, unit.y, { unit, t });
    this.sfx('recall', unit.x, unit.y, unit.id);
  }
  interruptRecall(unit: Unit): void {
    if (unit.k.channel?.type === 'recall') unit.k.channel = undefined;
  }
  /**
   * By will, a 'cast' cannot be broken off. Called without `isByWill`, it ends whatever is
   * running.
   */
  endChannel(unit: Unit, isByWill = false): void {
    if (!isByWill || unit.k.channel?.type !== 'cast') unit.k.channel = undefined;
  }

  // ── Fights ──

  validAttackTarget(unit: Unit, target: Unit | undefined): boolean {
    return !!target && target.team !== unit.team && this.targetable(target, unit.team);
  }
  /** Statuses, abilities and things hurt, heal and fell; how that is done they need not know. */
  damage(
    source: Unit | undefined,
    target: Unit,
    amount: number,
    type: DamageType,
    options?: fights.DamageOptions,
  ): number {
    return fights.damage(this, source, target, amount, type, options);
  }
  heal(target: Unit, amount: number, source?: Unit, isSilent = false): number {
    return fights.heal(this, target, amount, source, isSilent);
  }
  killUnit(unit: Unit, killer?: Unit): void {
    fights.killUnit(this, unit, killer);
  }
  /**
   * Adds to the team's sum as well, so it is meant for income, not for gold that changes hands
   * within a team. The number floats up only when there is a source and at least 1 gold, so the
   * steady trickle stays unseen.
   */
  giveGold(unit: Unit, amount: number, from?: Unit): void {
    unit.gold += amount;
    this.teamStats[unit.team]!.gold += amount;
    if (from && amount >= 1) this.float(from, `+${Math.round(amount)}`, '#ffd040', 11, unit.id);
  }
  end(winner: number): void {
    // The first winner stands, even if the other side's end comes in the same step.
    if (this.winner >= 0) return;
    this.winner = winner;
    this.emit({ type: 'end', winner });
  }

  // ── Abilities ──

  mayLearn(unit: Unit, slot: number): boolean {
    // The prompter counts on the first ability, and a beginner has one choice.
    if (this.isLesson && unit === this.pupil && slot > 0 && !unit.ranks[0]) return false;
    const spent = unit.ranks.reduce((sum, rank) => sum + rank, 0);
    const rank = unit.ranks[slot]!;
    // The last ability opens at levels 6, 11 and 16. The others allow half the level rounded up,
    // at most 5: level 3 allows rank 2, level 9 rank 5. One point per level is the other limit.
    const most =
      slot === 3
        ? unit.level >= 16
          ? 3
          : unit.level >= 11
            ? 2
            : unit.level >= 6
              ? 1
              : 0
        : Math.min(5, Math.ceil(unit.level / 2));
    return spent < unit.level && rank < most;
  }
  learn(unit: Unit, slot: number): boolean {
    if (!this.mayLearn(unit, slot)) return false;
    unit.ranks[slot]!++;
    this.sfx('learn', unit.x, unit.y, unit.id);
    return true;
  }

  // ── The shop ──

  inShop(unit: Unit): boolean {
    const [x, y] = this.map.fountain[unit.team]!;
    return !unit.dead && Math.hypot(unit.x - x, unit.y - y) < 1150;
  }
  // ── What is told ──

  later(seconds: number, act: () => void): void {
    // The action cannot be called back and runs even if its unit has died, so it must check for
    // that itself where it matters.
    this.waiting.push({ at: this.time + seconds, act });
  }
  emit(event: GameEvent): void {
    // The end is reported even in a quiet match, so whoever runs one can learn the result from the
    // events.
    if (!this.isQuiet || event.type === 'end') this.events.push(event);
  }
  fx(kind: string, x: number, y: number, options: FxOptions = {}): void {
    if (!this.isQuiet) this.events.push({ type: 'fx', kind, x, y, options });
  }
  sfx(name: string, x: number, y: number, who = 0): void {
    if (!this.isQuiet) this.events.push({ type: 'sfx', name, x, y, who });
  }
  float(at: Unit, text: string, colour: string, size: number, who = 0): void {
    if (!this.isQuiet) this.events.push({ type: 'float', x: at.x, y: at.y, text, colour, size, who });
  }
}
