/*
 * Simulates one flying stage in fixed order per step(): due entries of the timeline, base, ship,
 * allies, foes, projectiles, collisions and finally the verdict. Foes share one loose type, and
 * their mode chooses how they move. Whatever is hit or leaves is only marked gone and is filtered
 * out later, so the loops can run over the lists undisturbed. Random values come from one seeded
 * source, so the same seed with the same steps and input gives the same flight. Results are read
 * from events and stats, and from over once the closing time has run out.
 */
import { clamp } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import { FLIGHT, FLIGHTS, FOES, type FoeKind, type Pass, type StageDef } from '../tables/flights.ts';

export type Line = readonly [who: string, text: string];
export interface FlightInput {
  dx: number;
  dy: number;
  fire: boolean;
  dash: boolean;
}
export type FlightEvent =
  | { type: 'base' }
  | { type: 'boss'; pass: number }
  | { type: 'enemyFire'; kind: string; x: number; y: number }
  | { type: 'boom'; x: number; y: number; size: number; kind: string }
  | { type: 'shieldDown' }
  | { type: 'bossDown'; x: number; y: number }
  | { type: 'goal' }
  | { type: 'radio'; line: Line }
  | { type: 'shot' }
  | { type: 'hurt'; x: number; y: number }
  | { type: 'leak' }
  | { type: 'dash' };

/**
 * Many fields belong to certain modes only: pass, P, phase and their timers to the boss, target to
 * an ally, tx and ty to a streak.
 */
export interface Foe {
  kind: string;
  x: number;
  y: number;
  /**
   * Looked up in move(); a name not found there flies as a formation.
   */
  mode: string;
  /**
   * Seconds before it enters. Until then it does not move, shoot or collide.
   */
  wait: number;
  gone: boolean;
  fire: number;
  cadence?: number;
  spread?: number;
  /**
   * An ally has already been sent after it. Nothing here takes the mark back, so a foe draws one
   * ally at most.
   */
  marked?: boolean;
  hp: number;
  max: number;
  t: number;
  /** The formation: where it began, and how far it swings. */
  x0: number;
  swing: number;
  r?: number;
  seed?: number;
  pass?: number;
  P?: Pass;
  phase?: 'in' | 'fight' | 'aim' | 'dive' | 'down' | 'dead' | 'out';
  pt?: number;
  ft?: number;
  diveT?: number;
  downT?: number;
  target?: Foe;
  shotT?: number;
  tx?: number;
  ty?: number;
  flash?: number;
}
export interface Bolt {
  x: number;
  y: number;
  vx: number;
  vy: number;
  kind: string;
  r: number;
  /**
   * Seconds the bolt rests where it was fired, harmless, before it flies.
   */
  delay: number;
  gone?: boolean;
}
interface Entry {
  at: number;
  op: string;
  args: readonly unknown[];
}

/**
 * Multiplies the damage taken by the ship, and by its square root shortens the pauses between
 * enemy shots.
 */
const harder: Readonly<Record<string, number>> = { easy: 0.7, normal: 1, hard: 1.35 };
const boltRules: Readonly<Record<string, { speed: number; r: number; damage: number }>> = {
  plain: { speed: 92, r: 2, damage: 10 },
  heavy: { speed: 80, r: 3, damage: 14 },
  ion: { speed: 66, r: 5, damage: 6 },
};

export class Flight {
  readonly id: string;
  readonly def: StageDef;
  t = 0;
  scroll = 0;
  speed = FLIGHT.speed;
  readonly plan: Entry[];
  /**
   * Index of the first entry of the plan that has not run yet.
   */
  next = 0;
  base: { y: number; ty: number } | null = null;
  readonly ship: {
    x: number;
    y: number;
    shield: number;
    max: number;
    inv: number;
    dash: number;
    cool: number;
    ion: number;
    reload: number;
    dx: number;
  };
  foes: Foe[] = [];
  shots: { x: number; y: number; gone?: boolean }[] = [];
  bolts: Bolt[] = [];
  readonly stats = { kills: 0, assists: 0, leaked: 0 };
  readonly leakMax: number;
  boss: Foe | null = null;
  /**
   * While it stands, cannons swallow shots unharmed.
   */
  dome = false;
  /**
   * Seconds left between reaching the goal and the win; above zero nobody fires and the flight can
   * no longer be lost.
   */
  closing = 0;
  ended = false;
  over: false | 'win' | 'lose' = false;
  reason: 'ship' | 'city' | undefined;
  assistT: number;
  events: FlightEvent[] = [];
  private readonly force: number;
  private readonly random: () => number;

  constructor({
    id,
    seed,
    difficulty = 'normal',
    help = false,
  }: { id: string; seed: number; difficulty?: string; help?: boolean }) {
    const def = FLIGHTS[id];
    if (!def) throw new Error(`no flight ${id}`);
    this.id = id;
    this.def = def;
    // Entries at the same time keep their order from the table, because the sort is stable; map()
    // has made a new array, so the table itself is not reordered.
    this.plan = def.timeline.map(([at, op, ...args]) => ({ at, op, args })).sort((one, other) => one.at - other.at);
    // Help gives half as much again of both shield and permitted leaks.
    const more = help ? 1.5 : 1;
    const max = FLIGHT.ship.shield * more;
    this.ship = {
      x: FLIGHT.w / 2,
      y: FLIGHT.h - 40,
      shield: max,
      max,
      inv: 1,
      dash: 0,
      cool: 0,
      ion: 0,
      reload: 0,
      dx: 0,
    };
    this.leakMax = Math.round((def.leakMax ?? 0) * more);
    this.assistT = def.assist?.every ?? 0;
    // An unknown difficulty counts as normal.
    this.force = harder[difficulty] ?? 1;
    this.random = mulberry32(seed);
  }

  rnd = (): number => this.random();
  emit = (event: FlightEvent): void => void this.events.push(event);
  radio = (line: Line): void => this.emit({ type: 'radio', line });
  kind = (foe: Foe): FoeKind => FOES[foe.kind]!;

  /**
   * Starts above the upper edge with 40 to 100 percent of its pause before the first shot, so a
   * group does not fire in unison. Each call draws a random number, so making foes in another
   * order changes the rest of a seeded stage.
   */
  foe(kind: string): Foe {
    const { hp, cadence = 1 } = FOES[kind]!;
    return {
      kind,
      x: 0,
      y: -20,
      mode: 'line',
      wait: 0,
      gone: false,
      fire: cadence * (0.4 + 0.6 * this.rnd()),
      hp,
      max: hp,
      t: 0,
      x0: 0,
      swing: 0,
    };
  }

  step(seconds: number, input: FlightInput): void {
    if (this.over) return;
    this.t += seconds;
    this.scroll += this.speed * seconds;
    // A loop, since one long step may pass several entries, and each has to run.
    while (this.next < this.plan.length && this.plan[this.next]!.at <= this.t) this.run(this.plan[this.next++]!);
    // Before the foes, because the cannons take their height from the base.
    this.riseBase(seconds);
    this.fly(seconds, input);
    if (this.def.assist) this.assist(seconds);
    for (const foe of this.foes) {
      if (foe.gone) continue;
      this.move(foe, seconds);
      this.shoot(foe, seconds);
    }
    this.travel(seconds);
    this.collide();
    // Before the verdict, and after everything that can mark a foe as gone.
    this.foes = this.foes.filter(({ gone }) => !gone);
    this.judge(seconds);
  }

  private riseBase(seconds: number): void {
    const { base } = this;
    if (!base || base.y >= base.ty) return;
    // Rises into view with the scrolling, but at 30 pixels a second at least, so it also arrives
    // when the stage hardly moves.
    base.y = Math.min(base.ty, base.y + Math.max(this.speed, 30) * seconds);
    if (base.y < base.ty) return;
    // Reached once: the scrolling stops here, and the check at the top ends all later calls.
    this.speed = 0;
    this.emit({ type: 'base' });
  }

  private fly(seconds: number, { dx, dy, fire, dash }: FlightInput): void {
    const { ship } = this;
    const { speed, dash: dashTime, dashSpeed, dashCool } = FLIGHT.ship;
    for (const clock of ['inv', 'dash', 'cool', 'ion', 'reload'] as const)
      ship[clock] = Math.max(0, ship[clock] - seconds);
    if (dash && ship.cool <= 0) {
      // She cannot be hit for the dash and 0.1 seconds more. A longer protection left from a hit
      // is kept, not cut short.
      Object.assign(ship, { dash: dashTime, cool: dashCool, inv: Math.max(ship.inv, dashTime + 0.1) });
      this.emit({ type: 'dash' });
    }
    // A dash ignores the slowing by ion; otherwise it leaves 55 percent of the speed.
    const pace = ship.dash > 0 ? dashSpeed : speed * (ship.ion > 0 ? 0.55 : 1);
    const slant = dx && dy ? Math.SQRT1_2 : 1;
    ship.x = clamp(ship.x + dx * pace * slant * seconds, 10, FLIGHT.w - 10);
    ship.y = clamp(ship.y + dy * pace * slant * seconds, 70, FLIGHT.h - 12);
    ship.dx = dx;
    if (!fire || ship.reload > 0 || this.closing > 0) return;
    // Ion also doubles the pause between shots.
    ship.reload = FLIGHT.shot.every * (ship.ion > 0 ? 2 : 1);
    this.shots.push({ x: ship.x - 5, y: ship.y - 8 }, { x: ship.x + 5, y: ship.y - 8 });
    this.emit({ type: 'shot' });
  }

  // ── What a stage is made of ──

  run({ op, args }: Entry): void {
    // The arguments come untyped from the table and are taken as each step expects them; a wrong
    // entry is not noticed here.
    const [one, two, three, four] = args as [never, never, never, never];
    const deeds: Readonly<Record<string, () => void>> = {
      radio: () => this.radio(one),
      wave: () => this.wave(one, two, three, four ?? {}),
      spires: () => this.scatter('spire', one, two),
      geysers: () => this.scatter('geyser', one, two),
      orbs: () => this.orbs(one, two),
      boss: () => this.bossIn(one),
      base: () => this.raise(),
      kamikaze: () => this.kamikaze(),
      retreat: () => this.retreat(),
      end: () => {
        this.ended = true;
      },
    };
    // Only names written above count, so an inherited one such as toString is refused like any
    // unknown step.
    const deed = Object.hasOwn(deeds, op) ? deeds[op] : undefined;
    if (!deed) throw new Error(`unknown flight step ${op}`);
    deed();
  }

  wave(kind: string, count: number, form: string, { gap = 0.45 }: { gap?: number } = {}): void {
    const middle = 60 + this.rnd() * (FLIGHT.w - 120);
    for (let at = 0; at < count; at++) {
      const foe = this.foe(kind);
      // Alternates left and right, beginning left. In a vee the first flies in the middle, the
      // next at +26, -26 and +52 pixels, with waits of 0, 0.45, 0.45 and 0.9 seconds at the usual
      // gap.
      const side = at % 2 ? 1 : -1;
      const places: Readonly<Record<string, readonly [x: number, wait: number, swing: number]>> = {
        line: [30 + ((at + 0.5) * (FLIGHT.w - 60)) / count, at * 0.25, 14],
        vee: [clamp(middle + side * Math.ceil(at / 2) * 26, 20, FLIGHT.w - 20), Math.ceil(at / 2) * gap, 8],
        cross: [side < 0 ? 40 : FLIGHT.w - 40, at * gap, side < 0 ? 110 : -110],
      };
      // An unknown form gets the places of a line.
      const [x, wait, swing] = places[form] ?? places.line!;
      this.foes.push(Object.assign(foe, { x, x0: x, y: -16, mode: form, wait, swing }));
    }
  }

  scatter(kind: string, count: number, duration: number): void {
    for (let at = 0; at < count; at++) {
      const foe = this.foe(kind === 'spire' || kind === 'geyser' ? kind : 'spire');
      // Each one has its own share of the time and a random moment in its first 80 percent. With 4
      // in 8 seconds, the second comes between 2 and 3.6, so they neither bunch up nor keep a
      // beat.
      foe.wait = ((at + 0.8 * this.rnd()) * duration) / count;
      foe.x = 20 + this.rnd() * (FLIGHT.w - 40);
      foe.mode = 'ground';
      if (kind === 'spire') {
        foe.r = 8 + Math.floor(6 * this.rnd());
        // Just beyond the upper edge, whatever its size, so it scrolls in instead of popping up.
        foe.y = -foe.r - 4;
        foe.seed = Math.floor(1000 * this.rnd());
      } else foe.y = 30 + 110 * this.rnd();
      this.foes.push(foe);
    }
  }

  /** They drift across, and open into eight bolts when nobody stops them. */
  orbs(count: number, duration: number): void {
    for (let at = 0; at < count; at++) {
      const x = 30 + this.rnd() * (FLIGHT.w - 60);
      this.foes.push(
        Object.assign(this.foe('orb'), { x, x0: x, y: -10, mode: 'orb', wait: (at * duration) / count, swing: 20 }),
      );
    }
  }

  raise(): void {
    const { base } = this.def;
    if (!base) return;
    this.base = { y: -60, ty: 58 };
    this.dome = true;
    for (const [x, dy] of base.cannons) {
      // For a cannon x0 holds its height relative to the base, not a column; move() adds it to the
      // height of the base.
      this.foes.push(Object.assign(this.foe('cannon'), { x, x0: dy, y: -60 + dy, mode: 'cannon' }));
    }
  }

  /** An empty wing flies into the shield: nothing else breaks it. */
  kamikaze(): void {
    const wing = this.foe('wing');
    this.foes.push(
      Object.assign(wing, {
        x: 40,
        y: FLIGHT.h + 14,
        mode: 'streak',
        tx: FLIGHT.w / 2,
        ty: (this.base?.ty ?? 50) + 30,
      }),
    );
  }

  retreat(): void {
    // Only the mode changes: those still waiting sit out their wait first. Leaving by the upper
    // edge does not count as a leak.
    for (const foe of this.foes) if (this.kind(foe).fighter) foe.mode = 'leave';
  }

  // ── Foes ──

  private move(foe: Foe, seconds: number): void {
    if (foe.wait > 0) {
      foe.wait -= seconds;
      return;
    }
    // Starts after the wait, so swings and geysers begin at zero when the foe appears.
    foe.t += seconds;
    foe.flash = Math.max(0, (foe.flash ?? 0) - seconds);
    const { speed = 50 } = this.kind(foe);
    const moves: Readonly<Record<string, () => void>> = {
      ground: () => {
        if (foe.kind === 'geyser') foe.gone = foe.t > 4.2;
        else {
          // The same least speed as the base, so rocks do not hang in the air when the scrolling
          // stops.
          foe.y += Math.max(this.speed, 30) * seconds;
          foe.gone = foe.y > FLIGHT.h + 20;
        }
      },
      orb: () => {
        foe.y += 34 * seconds;
        foe.x = foe.x0 + Math.sin(foe.t * 1.4) * foe.swing;
        if (foe.y > 130) this.openOrb(foe);
      },
      cannon: () => {
        foe.y = this.base!.y + foe.x0;
      },
      streak: () => this.streak(foe, seconds),
      boss: () => this.moveBoss(foe, seconds),
      escort: () => this.escort(foe, seconds),
      leave: () => {
        foe.y -= speed * 1.6 * seconds;
        foe.gone = foe.y < -24;
      },
    };
    const move = moves[foe.mode];
    // Formations are not in the table above and go on below, swinging around x0 as they come down.
    if (move) {
      move();
      return;
    }
    foe.y += speed * seconds * (foe.mode === 'cross' ? 0.75 : 1);
    foe.x = clamp(foe.x0 + Math.sin(foe.t * (foe.mode === 'cross' ? 0.9 : 1.7)) * foe.swing, 12, FLIGHT.w - 12);
    if (foe.y < FLIGHT.h + 14) return;
    foe.gone = true;
    // Once the goal is reached, whoever slips through is no longer counted.
    if (this.closing > 0) return;
    this.stats.leaked++;
    // Leaks are counted on every stage, but only a stage to be held reports them.
    if (this.def.goal.type === 'hold') this.emit({ type: 'leak' });
  }

  private openOrb(foe: Foe): void {
    foe.gone = true;
    // Eight directions, 45 degrees apart. An orb shot down in time goes through kill() instead and
    // releases nothing.
    for (let at = 0; at < 8; at++) this.bolt(foe, (at * Math.PI) / 4, 'plain', 0);
    this.emit({ type: 'boom', x: foe.x, y: foe.y, size: 1, kind: 'orb' });
  }

  bossIn(number: number): void {
    const rules = this.def.boss!;
    if (!this.boss) {
      // One foe for all passes, so the damage done stays from one to the next.
      this.boss = Object.assign(this.foe('grusk'), { mode: 'boss', y: -30, hp: rules.hp, max: rules.hp });
      this.foes.push(this.boss);
    }
    const { boss } = this;
    // Once beaten it does not return, even if the timeline still has a pass.
    if (boss.phase === 'down' || boss.phase === 'dead') return;
    const P = rules.passes[number - 1]!;
    // Flying out has removed it from the list, so a further pass has to put it back.
    if (!this.foes.includes(boss)) this.foes.push(boss);
    Object.assign(boss, {
      gone: false,
      pass: number,
      P,
      phase: 'in',
      pt: 0,
      ft: 0,
      x: FLIGHT.w / 2,
      y: Math.min(boss.y, -30),
      fire: 1.2,
      diveT: P.dive,
      cadence: P.cadence,
      spread: P.spread,
    });
    this.emit({ type: 'boss', pass: number });
  }

  /**
   * A pass goes from in to fight; with a dive time it goes on through aim and dive, and back to in
   * from above. Hits lead out of this ring: to out when the pass is over, or through down to dead.
   */
  private moveBoss(boss: Foe, seconds: number): void {
    boss.pt! += seconds;
    const phases: Readonly<Record<string, () => void>> = {
      in: () => {
        boss.y += 60 * seconds;
        if (boss.y >= 44) boss.phase = 'fight';
      },
      fight: () => {
        boss.ft! += seconds;
        // ft runs only in the fight and starts at 0 with the boss in the middle, where the sine is
        // 0 too, so a pass begins without a leap.
        boss.x = FLIGHT.w / 2 + Math.sin(boss.ft! * 0.9) * 110;
        // Closes a share of the distance each step, capped at all of it, so a long step does not
        // overshoot.
        boss.y += (44 - boss.y) * Math.min(1, 3 * seconds);
        if (!boss.P!.dive) return;
        boss.diveT! -= seconds;
        if (boss.diveT! <= 0) Object.assign(boss, { phase: 'aim', pt: 0 });
      },
      aim: () => {
        // Follows the ship at no more than 50 pixels a second for one second; after that the
        // column is fixed and can be dodged.
        boss.x += clamp(this.ship.x - boss.x, -50 * seconds, 50 * seconds);
        if (boss.pt! > 1) Object.assign(boss, { phase: 'dive', pt: 0 });
      },
      dive: () => {
        boss.y += 260 * seconds;
        if (boss.y > FLIGHT.h + 30) Object.assign(boss, { phase: 'in', y: -30, diveT: boss.P!.dive });
      },
      out: () => {
        boss.y -= 90 * seconds;
        if (boss.y < -40) boss.gone = true;
      },
      down: () => {
        boss.downT! -= seconds;
        boss.y += 22 * seconds;
        if (boss.downT! <= 0) Object.assign(boss, { phase: 'dead', gone: true });
      },
    };
    phases[boss.phase!]?.();
  }

  bossOut(boss: Foe): void {
    boss.phase = 'out';
  }

  bossHit(boss: Foe): void {
    const { until } = boss.P!;
    // The health at which this pass ends. The tiny subtraction undoes rounding: 0.55 of 100 comes
    // out slightly above 55 and would be raised to 56.
    const floor = Math.ceil(boss.max * until - 1e-9);
    if (until > 0) {
      if (boss.hp > floor) return;
      // Held at the floor, so no pass can take health meant for the next.
      boss.hp = floor;
      this.bossOut(boss);
      return;
    }
    if (boss.hp > 0) return;
    // Beaten, but the goal is met only when the fall of 2.2 seconds has ended and the phase is
    // dead.
    Object.assign(boss, { hp: 0, phase: 'down', downT: 2.2 });
    this.radio(this.def.boss!.down);
    this.emit({ type: 'bossDown', x: boss.x, y: boss.y });
  }

  shoot(foe: Foe, seconds: number): void {
    const { fire, cadence = 2, bolt = 'plain' } = this.kind(foe);
    const isCalm = this.closing > 0 || foe.gone || foe.wait > 0 || foe.mode === 'leave' || foe.mode === 'escort';
    const isBusy = foe.mode === 'boss' && foe.phase !== 'fight';
    // Fires only from the upper 70 percent of the field. Outside it the clock stands still too, so
    // nothing is saved up.
    if (!fire || isCalm || isBusy || foe.y < 6 || foe.y > 0.7 * FLIGHT.h) return;
    foe.fire -= seconds;
    if (foe.fire > 0) return;
    // A new pause with 20 percent of play either way. On hard, a pause of 2 seconds becomes about
    // 1.72, since the root of 1.35 is 1.16.
    foe.fire = ((foe.cadence ?? cadence) * (0.8 + 0.4 * this.rnd())) / Math.sqrt(this.force);
    const aim = Math.atan2(this.ship.y - foe.y, this.ship.x - foe.x);
    // All three are made now with the same aim and place, so they fly in a row even if the foe
    // moves on.
    if (fire === 'burst') for (const delay of [0, 0.16, 0.32]) this.bolt(foe, aim, bolt, delay);
    else if (fire === 'spread') {
      const count = foe.spread ?? 3;
      // Fanned out evenly around the aim: three go at -0.26, 0 and 0.26 radians, four at -0.39,
      // -0.13, 0.13 and 0.39.
      for (let at = 0; at < count; at++) this.bolt(foe, aim + (at - (count - 1) / 2) * 0.26, bolt, 0);
    } else this.bolt(foe, aim, bolt, 0);
    this.emit({ type: 'enemyFire', kind: foe.kind, x: foe.x, y: foe.y });
  }

  bolt({ x, y }: Foe, angle: number, kind: string, delay: number): void {
    const { speed, r } = boltRules[kind]!;
    this.bolts.push({ x, y, vx: Math.cos(angle) * speed, vy: Math.sin(angle) * speed, kind, r, delay });
  }

  // ── Friends ──

  assist(seconds: number): void {
    if (this.ended || this.closing > 0) return;
    this.assistT -= seconds;
    if (this.assistT > 0) return;
    const far = (foe: Foe) => Math.abs(foe.x - this.ship.x);
    // Picks the fighter farthest to the side of the ship, where she reaches it last; among equals
    // the first stays.
    const target = this.foes
      .filter(
        (foe) =>
          this.kind(foe).fighter && foe.wait <= 0 && foe.mode !== 'leave' && !foe.marked && foe.y > 50 && foe.y < 190,
      )
      .reduce<Foe | undefined>((best, foe) => (best && far(best) >= far(foe) ? best : foe), undefined);
    if (!target) {
      // Nobody suitable: look again soon instead of waiting a whole turn.
      this.assistT = 0.5;
      return;
    }
    target.marked = true;
    // An ally lives in the list of foes to be moved like them; its mode keeps it out of shooting
    // and collisions.
    const ally = Object.assign(this.foe('ally'), { x: target.x, y: FLIGHT.h + 12, mode: 'escort', target, shotT: 0 });
    this.foes.push(ally);
    const { after, then, every } = this.def.assist!;
    this.assistT = this.t >= after ? then : every;
  }

  private escort(ally: Foe, seconds: number): void {
    const target = ally.target!;
    ally.y -= 110 * seconds;
    if (!target.gone) ally.x += clamp(target.x - ally.x, -120 * seconds, 120 * seconds);
    if (!target.gone && target.y < ally.y && ally.y - target.y < 90) {
      // In proportion to full health, so any target falls within an eighth of a second in reach,
      // however tough.
      target.hp -= 8 * seconds * target.max;
      if (target.hp <= 0) this.kill(target, true);
    }
    ally.gone = ally.y < -20;
  }

  streak(foe: Foe, seconds: number): void {
    const [dx, dy] = [foe.tx! - foe.x, foe.ty! - foe.y];
    const distance = Math.hypot(dx, dy);
    // What is left is less than one step: it counts as arrived. This also keeps the division away
    // from a distance of zero.
    if (distance > 90 * seconds) {
      foe.x += (dx / distance) * 90 * seconds;
      foe.y += (dy / distance) * 90 * seconds;
      return;
    }
    foe.gone = true;
    // From now on takeShots() lets the cannons be hurt.
    this.dome = false;
    this.emit({ type: 'boom', x: foe.tx!, y: foe.ty!, size: 3, kind: 'wing' });
    this.emit({ type: 'shieldDown' });
    this.radio(this.def.base!.down);
  }

  // ── What flies and what it meets ──

  travel(seconds: number): void {
    for (const shot of this.shots) shot.y -= FLIGHT.shot.speed * seconds;
    this.shots = this.shots.filter(({ y, gone }) => !gone && y > -8);
    for (const bolt of this.bolts) {
      if (bolt.delay > 0) bolt.delay -= seconds;
      else {
        bolt.x += bolt.vx * seconds;
        bolt.y += bolt.vy * seconds;
      }
    }
    // Those used up in collide() stay in the list until this filter in the next step, hence the
    // check of gone there and here.
    this.bolts = this.bolts.filter(
      ({ x, y, gone }) => !gone && x > -8 && x < FLIGHT.w + 8 && y > -16 && y < FLIGHT.h + 8,
    );
  }

  private collide(): void {
    for (const foe of this.foes) {
      if (foe.gone || foe.wait > 0 || foe.mode === 'escort' || foe.mode === 'streak') continue;
      this.takeShots(foe);
      this.crash(foe);
    }
    const { ship } = this;
    for (const bolt of this.bolts) {
      if (bolt.gone || bolt.delay > 0 || Math.hypot(bolt.x - ship.x, bolt.y - ship.y) > bolt.r + 4) continue;
      // While she is protected, bolts pass through and fly on; they are not used up.
      if (ship.inv > 0) continue;
      bolt.gone = true;
      if (bolt.kind === 'ion') ship.ion = 1.6;
      this.hit(boltRules[bolt.kind]!.damage);
    }
  }

  private takeShots(foe: Foe): void {
    const reach = (foe.r ?? this.kind(foe).r) + 2;
    const isDomed = foe.kind === 'cannon' && this.dome;
    // The boss can be hit only while it fights or aims; in its other phases shots fly through.
    const isSafe = foe.mode === 'boss' && foe.phase !== 'fight' && foe.phase !== 'aim';
    if (foe.kind === 'geyser' || isSafe) return;
    for (const shot of this.shots) {
      if (shot.gone || Math.hypot(shot.x - foe.x, shot.y - foe.y) > reach) continue;
      shot.gone = true;
      // The shot is spent all the same: rocks and cannons under the dome give cover.
      if (isDomed || foe.kind === 'spire') continue;
      foe.hp--;
      foe.flash = 0.08;
      if (foe.mode === 'boss') this.bossHit(foe);
      else if (foe.hp <= 0) this.kill(foe, false);
      // The rest of the shots fly on and may hit something else.
      if (foe.gone || foe.phase === 'out' || foe.phase === 'down') return;
    }
  }

  private crash(foe: Foe): void {
    const { ship } = this;
    const { crash = 0, r, fighter } = this.kind(foe);
    // A geyser lasts 4.2 seconds and hurts only from 1.2 to 3.4, so its start is a warning.
    const isQuiet = foe.kind === 'geyser' && (foe.t < 1.2 || foe.t > 3.4);
    if (!crash || ship.inv > 0 || isQuiet || foe.phase === 'down') return;
    if (Math.hypot(foe.x - ship.x, foe.y - ship.y) > (foe.r ?? r) + 5) return;
    this.hit(crash);
    // A fighter breaks on the ship and counts as shot down. Others stay, and the protection set by
    // hit() keeps them from hurting at every step.
    if (fighter) this.kill(foe, false);
  }

  private hit(damage: number): void {
    const { ship } = this;
    // May fall below zero; judge() asks for zero or less. A plain bolt of 10 costs 7 on easy and
    // 13.5 on hard.
    ship.shield -= damage * this.force;
    ship.inv = FLIGHT.ship.inv;
    this.emit({ type: 'hurt', x: ship.x, y: ship.y });
  }

  kill(foe: Foe, isByAlly: boolean): void {
    // Marked first, so that the count of cannons below no longer includes this one.
    foe.gone = true;
    if (isByAlly) this.stats.assists++;
    else if (this.kind(foe).fighter) this.stats.kills++;
    this.emit({ type: 'boom', x: foe.x, y: foe.y, size: foe.kind === 'cannon' ? 2 : 1, kind: foe.kind });
    if (foe.kind === 'cannon' && this.cannons === 0) this.radio(this.def.base!.done);
  }

  get cannons(): number {
    return this.foes.filter(({ kind, gone }) => kind === 'cannon' && !gone).length;
  }

  // ── How it ends ──

  get won(): boolean {
    const goals: Readonly<Record<StageDef['goal']['type'], () => boolean>> = {
      boss: () => this.boss?.phase === 'dead',
      hold: () => this.ended,
      survive: () => this.ended,
      // Without a raised base there are no cannons either, so the count alone would win the stage
      // at its start.
      base: () => this.base !== null && this.base.y >= this.base.ty && this.cannons === 0,
    };
    return goals[this.def.goal.type]();
  }

  finish(result: 'win' | 'lose', reason?: 'ship' | 'city'): void {
    this.over = result;
    this.reason = reason;
  }

  judge(seconds: number): void {
    if (this.closing > 0) {
      // The win is already certain and only waits; the checks for defeat below are no longer
      // reached.
      this.closing -= seconds;
      if (this.closing <= 0) this.finish('win');
      return;
    }
    // Defeat comes before victory: if the shield goes in the same step as the goal is met, the
    // flight is lost.
    if (this.ship.shield <= 0) this.finish('lose', 'ship');
    else if (this.def.goal.type === 'hold' && this.stats.leaked > this.leakMax) this.finish('lose', 'city');
    else if (this.won) {
      this.closing = FLIGHT.closing;
      this.emit({ type: 'goal' });
    }
  }
}
