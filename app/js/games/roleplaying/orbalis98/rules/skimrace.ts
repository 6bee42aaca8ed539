import type { Dice } from '#lib/dice.ts';

export interface Hurdle {
  at: number;
  /** −1 to 1 across the track. */
  x: number;
  kind: 'rock' | 'boost';
  isUsed: boolean;
}
export interface Rival {
  name: string;
  time: number;
  colour: string;
  x: number;
}
export type Shift = 'good' | 'early' | 'late' | 'none';

export const trackLength = 2250;
const gears = [0, 16, 27, 39, 52, 66, 82];
const rivalNames = [
  ['Тина Без Тормозов', '#d84030'],
  ['Старый Ммоль', '#50a070'],
  ['Князь Поворотов', '#8050b0'],
  ['Сестра Карбюратор', '#d0a030'],
] as const;

/** Alone against the clock; the rivals' times are known, and their skimmers drive along. */
export class SkimRace {
  finished = false;
  time = 0;
  /** The rivals' best time. */
  readonly rival: number;
  readonly rivals: Rival[];
  readonly hurdles: Hurdle[] = [];
  at = 0;
  x = 0;
  speed = 0;
  gear = 1;
  /** Share of the engine's speed in this gear; the needle's green zone lies between these. */
  revs = 0;
  readonly green: readonly [number, number] = [0.78, 0.95];
  boost = 0;
  bump = 0;
  /** −1 to 1: where the track bends here. */
  countdown = 2.4;

  constructor(rng: Dice, league = 1) {
    const base = [0, 33.5, 29, 25.8][Math.max(1, Math.min(3, league))]!;
    this.rivals = rivalNames.map(([name, colour], at) => ({
      name,
      colour,
      x: -0.75 + at * 0.5,
      time: Math.round((base + at * 0.9 + rng.next() * 0.8) * 100) / 100,
    }));
    this.rival = Math.min(...this.rivals.map(({ time }) => time));
    for (let at = 130; at < trackLength - 60; at += 34 + rng.int(0, 22)) {
      const kind = rng.next() < 0.36 ? 'boost' : 'rock';
      this.hurdles.push({ at, x: rng.int(-4, 4) / 4.6, kind, isUsed: false });
    }
  }

  get top(): number {
    return gears[this.gear]!;
  }

  bend(at: number): number {
    return Math.sin(at / 130) * 0.7 + Math.sin(at / 47) * 0.25;
  }

  step(dt: number, steering: number): void {
    if (this.finished) return;
    if (this.countdown > 0) {
      this.countdown -= dt;
      return;
    }
    const before = this.time;
    this.time += dt;
    this.boost = Math.max(0, this.boost - dt);
    this.bump = Math.max(0, this.bump - dt);
    while (this.gear > 1 && this.speed < gears[this.gear - 1]! * 0.62) this.gear--;
    const [low, top] = [gears[this.gear - 1]! * 0.72, this.top];
    const limit = top * (this.boost > 0 ? 1.3 : 1);
    const pull = (30 - this.gear * 2.6) * (this.boost > 0 ? 2 : 1);
    this.speed = this.speed < limit ? Math.min(limit, this.speed + pull * dt) : Math.max(limit, this.speed - 24 * dt);
    this.revs = Math.max(0, Math.min(1, (this.speed - low) / (top - low)));
    this.x += steering * dt * 2.1 - this.bend(this.at) * dt * (this.speed / 82) * 0.75;
    if (Math.abs(this.x) > 1) {
      this.x = Math.sign(this.x);
      this.speed = Math.max(12, this.speed - 40 * dt);
    }
    const from = this.at;
    this.at += this.speed * dt;
    for (const hurdle of this.hurdles) {
      if (hurdle.isUsed || hurdle.at < from || hurdle.at > this.at || Math.abs(hurdle.x - this.x) > 0.2) continue;
      hurdle.isUsed = true;
      if (hurdle.kind === 'boost') this.boost = 1.4;
      else {
        this.speed *= 0.55;
        this.bump = 0.5;
      }
    }
    if (this.at < trackLength) return;
    this.finished = true;
    this.time = before + (dt * (trackLength - from)) / Math.max(0.001, this.at - from);
  }

  /** A well-timed change gives a push, a bad one costs speed. */
  shift(): Shift {
    if (this.finished || this.countdown > 0 || this.gear >= gears.length - 1 || this.revs < 0.25) return 'none';
    const [from, to] = this.green;
    const quality = this.revs < from ? 'early' : this.revs > to ? 'late' : 'good';
    this.gear++;
    this.speed *= quality === 'good' ? 1.06 : quality === 'late' ? 0.95 : 0.86;
    return quality;
  }
}
