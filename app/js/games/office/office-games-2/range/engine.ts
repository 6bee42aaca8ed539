/*
 * Keeps the state and rules of a shooting round without drawing anything. `update` runs the
 * clocks, brings and moves targets, drops those that are gone and returns what happened, while
 * `shoot` answers at once with its outcome. A target that was shot stays in `entities` to fade and
 * can no longer be met. Shots change the time left, but only `update` ends the round. Chance comes
 * from the function given to the constructor, so a seeded one repeats a round if the calls are the
 * same.
 */
import { between, pick, type Random } from '#lib/random.ts';
import { flag, number, oneOf, whole } from '#lib/saved-state.ts';
import { count, duration, things } from '../../kit/kinds.ts';

export type TargetType = 'plane' | 'pigeon' | 'clock' | 'boss';
/** 0 is the nearest. */
export type Layer = 0 | 1 | 2;
type ShotOutcome = 'locked' | 'empty' | 'hit' | 'clock' | 'bossHit' | 'miss';
export type RangeEvent = 'wave' | 'reloaded' | 'tick' | 'over';

export interface Target {
  type: TargetType;
  layer: Layer;
  /** The middle; for the boss, the point between his feet. */
  x: number;
  y: number;
  /**
   * 1 goes right, -1 left.
   */
  dir: 1 | -1;
  alive: boolean;
  /** Seconds since it was shot, and since it came. */
  fade: number;
  age: number;
  phase: number;
  /**
   * 0 until it is hit, then what that hit earned.
   */
  points: number;
  /**
   * A factor on the pace, not pixels: from 0.85 in the first wave to at most 2.2 × 1.15 = 2.53.
   */
  speed: number;
  /** Where it flies, sits or stands. */
  homeY: number;
  /** Seconds that it stays in its place. */
  stay: number;
}

export const WIDTH = 660;
export const HEIGHT = 420;
/** The drawing scale of each layer. */
export const SCALE = [1.15, 0.88, 0.66] as const;
/** The row below which a layer is hidden by the desks in front of it. */
export const cover = [HEIGHT, 362, 326] as const;
/** Seconds for which a shot target is still seen. */
export const fadeTime = 0.8;

/**
 * Radii before scaling. The boss is missing because `targetAt` tests him with a box.
 */
const reach = { plane: 19, pigeon: 18, clock: 18 } as const;
const worth = { plane: 20, pigeon: 30, clock: 10 } as const;
const waveTime = 14;
const hitsForMore = 5;
const mostMultiplier = 5;

/**
 * The fields of a round that is saved, with the values each may hold. The names match the engine's
 * fields, and the upper limit of `ammo` has to follow `magazine`.
 */
export const round = {
  score: count,
  timeLeft: duration,
  shots: count,
  hits: count,
  bosses: count,
  streak: count,
  ammo: whole(0, 8),
  reloading: duration,
  wave: whole(1, 1_000_000),
  entities: things({
    type: oneOf(...Object.keys(reach), 'boss'),
    layer: whole(0, 2),
    x: number,
    y: number,
    dir: oneOf(-1, 1),
    alive: flag,
    fade: duration,
    age: duration,
    phase: number,
    points: count,
    speed: number,
    homeY: number,
    stay: duration,
  }),
  played: duration,
  untilNext: number,
  untilClock: number,
};

/** How often each kind comes, by the kind of wave. */
const waves = [
  { plane: 6, pigeon: 2, boss: 1 },
  { plane: 2, pigeon: 6, boss: 1 },
  { plane: 3, pigeon: 2, boss: 4 },
  { plane: 9, pigeon: 0, boss: 1 },
] as const;

export class Og2RangeEngine {
  readonly random: Random;
  readonly magazine = 8;
  readonly reloadTime = 0.9;
  score = 0;
  timeLeft = 0;
  shots = 0;
  hits = 0;
  /** Hits on the cardboard boss. */
  bosses = 0;
  /** Hits in a row. */
  streak = 0;
  ammo = 0;
  /** Seconds left. */
  reloading = 0;
  wave = 1;
  state: 'playing' | 'over' = 'playing';
  lastHit: Target | null = null;
  entities: Target[] = [];
  private played = 0;
  private untilNext = 0;
  private untilClock = 0;
  private untilShot = 0;

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  restart(): void {
    this.score = this.shots = this.hits = this.bosses = this.streak = this.reloading = this.played = 0;
    this.timeLeft = 50;
    this.ammo = this.magazine;
    this.wave = 1;
    this.state = 'playing';
    this.lastHit = null;
    this.entities = [];
    this.untilNext = 0.4;
    this.untilClock = 6;
    this.untilShot = 0;
  }

  /** In whole per cent. */
  get accuracy(): number {
    // Without a shot it is 100, which also avoids dividing by 0. Two hits in three shots give 67.
    return this.shots ? Math.round((100 * this.hits) / this.shots) : 100;
  }

  get multiplier(): number {
    // A streak of 0 to 4 gives 1, 5 gives 2, and from 20 on it stays at 5.
    return Math.min(mostMultiplier, 1 + Math.floor(this.streak / hitsForMore));
  }

  /** Which kind of wave it is, from 0. */
  get waveKind(): number {
    // The kinds repeat after four waves: wave 5 is again kind 0.
    return (this.wave - 1) % waves.length;
  }

  // ── Shooting ──

  reload(): boolean {
    // Refuses while a reload is running or the magazine is full. The ammunition is filled only
    // when `update` has counted the time down.
    if (this.state !== 'playing' || this.reloading > 0 || this.ammo === this.magazine) return false;
    this.reloading = this.reloadTime;
    return true;
  }

  shoot(x: number, y: number): [ShotOutcome] {
    // A locked or empty shot costs nothing: neither ammunition nor streak nor accuracy.
    if (this.state !== 'playing' || this.reloading > 0 || this.untilShot > 0) return ['locked'];
    if (this.ammo === 0) return ['empty'];
    this.ammo--;
    this.shots++;
    this.untilShot = 0.12;
    const target = this.targetAt(x, y);
    if (!target) {
      this.streak = 0;
      return ['miss'];
    }
    target.alive = false;
    // The shot counts but not as a hit, so the boss lowers the accuracy too. Score and time stop
    // at 0.
    if (target.type === 'boss') {
      this.bosses++;
      this.streak = 0;
      this.score = Math.max(0, this.score - 50);
      this.timeLeft = Math.max(0, this.timeLeft - 3);
      return ['bossHit'];
    }
    this.hits++;
    // Raised before the points are worked out, so the fifth hit in a row already pays double: a
    // pigeon in the farthest layer then brings 30 × 3 × 2 = 180.
    this.streak++;
    target.points = worth[target.type] * (1 + target.layer) * this.multiplier;
    this.score += target.points;
    this.lastHit = target;
    if (target.type !== 'clock') return ['hit'];
    this.timeLeft += 4;
    return ['clock'];
  }

  /** The nearest target that the shot meets; the desks stop what goes below their edge. */
  targetAt(x: number, y: number): Target | undefined {
    const met = this.entities.filter((target) => {
      if (!target.alive || y >= cover[target.layer]) return false;
      const scale = SCALE[target.layer];
      // Brings the distance back to the unscaled size, so one set of measures serves the three
      // layers.
      const [aside, below] = [(x - target.x) / scale, (y - target.y) / scale];
      if (target.type === 'boss') return Math.abs(aside) < 20 && below > -72 && below < 2;
      // Dividing by the scale makes the margin 3 pixels on the screen in each layer: a plane in
      // layer 2 is met within 19 × 0.66 + 3, about 15.5 pixels.
      return Math.hypot(aside, below) < reach[target.type] + 3 / scale;
    });
    // Sorting keeps the order of equals, so within one layer the target that came first is met.
    // With none it gives undefined.
    return met.sort((one, other) => one.layer - other.layer)[0];
  }

  // ── Time ──

  update(seconds: number): RangeEvent[] {
    if (this.state !== 'playing') return [];
    const events: RangeEvent[] = [];
    // Kept for the tick, which sounds when the rounded-up second changes: from 5.01 to 4.99 it
    // falls from 6 to 5.
    const before = Math.ceil(this.timeLeft);
    this.timeLeft -= seconds;
    this.played += seconds;
    this.untilShot = Math.max(0, this.untilShot - seconds);
    // The assignment inside the condition makes this true only in the step that reaches 0, so the
    // magazine is filled once.
    if (this.reloading > 0 && (this.reloading = Math.max(0, this.reloading - seconds)) === 0) {
      this.ammo = this.magazine;
      events.push('reloaded');
    }
    // Counts time played, not time left, so seconds won from clocks lead to later waves. After 28
    // s it is wave 3.
    const wave = 1 + Math.floor(this.played / waveTime);
    if (wave > this.wave) {
      this.wave = wave;
      events.push('wave');
    }
    // Newcomers are added before the moving, so they take their first step in this same update.
    this.bring(seconds);
    for (const target of this.entities) this.move(target, seconds);
    this.entities = this.entities.filter((target) => !isGone(target));
    if (this.timeLeft <= 0) {
      this.timeLeft = 0;
      this.state = 'over';
      events.push('over');
    } else if (this.timeLeft <= 5 && Math.ceil(this.timeLeft) < before) events.push('tick');
    return events;
  }

  private bring(seconds: number): void {
    this.untilNext -= seconds;
    this.untilClock -= seconds;
    if (this.untilNext <= 0) {
      // The pause shrinks with the waves: 0.94 s times 0.7 to 1.3 in the first, and from wave 11
      // on the lower limit of 0.36 s holds.
      this.untilNext = Math.max(0.36, 1 - 0.06 * this.wave) * (0.7 + 0.6 * this.random());
      // Each type is repeated by its weight and one entry is drawn: in the first wave 6 of 9 are
      // planes. A weight of 0 leaves the type out.
      const kinds = Object.entries(waves[this.waveKind]!) as [TargetType, number][];
      this.entities.push(
        this.create(
          pick(
            this.random,
            kinds.flatMap(([type, count]) => Array(count).fill(type)),
          ),
        ),
      );
    }
    if (this.untilClock <= 0) {
      // Clocks become rarer: 6.9 s apart in wave 1, 10.5 s in wave 5.
      this.untilClock = 6 + 0.9 * this.wave;
      this.entities.push(this.create('clock'));
    }
  }

  /** Everything in the air comes from a side; the rest from behind the desks. */
  create(type: TargetType, layer = between(this.random, 0, 2) as Layer): Target {
    // The order of the random draws below is part of what a seed yields; changing it changes
    // seeded rounds.
    const { random } = this;
    const dir = random() < 0.5 ? 1 : -1;
    const speed = Math.min(2.2, 1 + 0.07 * (this.wave - 1)) * (0.85 + 0.3 * random());
    // Pigeons in the nearest layer fly through, while those farther back sit on the desks. `move`
    // repeats this condition, and the two must agree.
    const isFlying = type === 'plane' || (type === 'pigeon' && layer === 0);
    const scale = SCALE[layer];
    const homeY = isFlying
      ? between(random, 60, cover[layer] - 90)
      : cover[layer] + { plane: 0, pigeon: -12, clock: -24, boss: 6 }[type] * scale;
    // Flyers start 30 pixels outside the view. That has to stay under the 40 at which `isGone`
    // removes them.
    const x = isFlying ? (dir > 0 ? -30 : WIDTH + 30) : between(random, 50, WIDTH - 50);
    const stay = { plane: 0, pigeon: 1.1, clock: 1.7, boss: 1.8 }[type] / Math.sqrt(speed);
    const phase = random() * 2 * Math.PI;
    // The others start 90 scaled units below their place and rise from there.
    const y = isFlying ? homeY : homeY + 90 * scale;
    return { type, layer, x, y, dir, alive: true, fade: 0, age: 0, phase, points: 0, speed, homeY, stay };
  }

  private move(target: Target, seconds: number): void {
    if (!target.alive) {
      // A shot target stays where it was hit while this counts up.
      target.fade += seconds;
      return;
    }
    target.age += seconds;
    const { type, layer, dir, age, phase, speed, homeY, stay } = target;
    const scale = SCALE[layer];
    if (type === 'plane' || (type === 'pigeon' && layer === 0)) {
      target.x += dir * speed * (type === 'plane' ? 190 : 160) * scale * seconds;
      target.y = homeY + (type === 'plane' ? 26 : 14) * Math.sin((type === 'plane' ? 1.7 : 4) * age + phase);
      return;
    }
    const rising = Math.min(1, age / 0.25);
    // Rising takes 0.25 s, then `stay` passes, then it leaves. A clock at speed 1 stays 1.7 s,
    // begins to sink at 1.95 and is down at 2.2.
    const leaving = Math.max(0, age - 0.25 - stay);
    // A sitting pigeon flies off to the side and upwards instead of sinking, until it is out of
    // view.
    if (type === 'pigeon' && leaving > 0) {
      target.x += dir * speed * 150 * scale * seconds;
      target.y -= speed * 130 * scale * seconds;
    } else target.y = homeY + 90 * scale * (1 - rising + Math.min(1, leaving / 0.25));
  }
}

function isGone({ type, alive, fade, age, stay, x, y }: Target): boolean {
  if (!alive) return fade >= fadeTime;
  if (x < -40 || x > WIDTH + 40 || y < -40) return true;
  // The 0.5 is the time for rising and sinking, 0.25 s each, so they are removed only once they
  // are down again.
  return (type === 'clock' || type === 'boss') && age > stay + 0.5;
}
