// She lives here and has been shopping. To get past him one has to dance.
import { ease, lerp } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import type { Pose, Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { barTime, type FootPlan, footOn } from './dance.ts';
import { BEAT, footholdNear, stepY, treadEnd } from './stairs.ts';

/**
 * One crossing of the neighbour. `from` belongs to it and `to` no longer does, and `ducks` counts
 * beats from `from`, not from the start of the film.
 */
interface Way {
  from: number;
  to: number;
  /** Across the stairs; treads from the foot of the stairs, and up or down. */
  x: number;
  tread: number;
  up: 1 | -1;
  /** The beat on which she is beside him, and ducks. */
  ducks: number;
}
export const WAYS: readonly Way[] = [
  // He directs the traffic. She is the traffic.
  { from: barTime(18), to: barTime(20), x: 0.72, tread: 26, up: 1, ducks: 3.4 },
  // A gull has wings on both sides.
  { from: barTime(32), to: barTime(33.75), x: -0.42, tread: 16, up: -1, ducks: 3.6 },
];

/** How she stands at a time, if she is there. */
export function neighbourAt(t: number): Pose | undefined {
  const way = WAYS.find(({ from, to }) => t >= from && t < to);
  if (!way) return undefined;
  const { from, x, tread, up, ducks } = way;
  const place = (count: number) => footholdNear(treadEnd(tread + up * count) - 0.24);
  const beat = (t - from) / BEAT;
  // The left foot lands on beats -1, 1, 3 and so on, the right on 0, 2, 4. Standing for 1.15 beats
  // leaves both feet down for 0.15 of a beat. Multiplying the offset by `up` swaps the sides when
  // she comes down and faces the other way. Six landings reach past beat 9, so a much longer way
  // needs more.
  const foot = (side: 0 | 1): V => {
    const plan: FootPlan = Array.from({ length: 6 }, (_, at) => {
      const count = 2 * at + side - 1;
      return [from + count * BEAT, from + (count + 1.15) * BEAT, place(count)] as const;
    });
    return footOn(t, plan, x + (side ? 0.1 : -0.1) * up);
  };
  const now = Math.floor(beat);
  const k = ease((beat - now - 0.1) / 0.9);
  // With `ducks` at 3.4 she is fully down from beat 3 to 3.8, and upright before beat 2 and after
  // 4.8.
  const low = clamp(1.4 - Math.abs(beat - ducks), 0, 1);
  const sway = Math.sin(Math.PI * beat);
  // The body glides from the middle of one pair of footholds to the middle of the next, and the
  // next beat starts where this one ended, so there is no jump.
  const s = lerp((place(now - 1) + place(now)) / 2, (place(now) + place(now + 1)) / 2, k);
  // Height follows the lower foot of the pair, so that its leg can still reach the tread.
  const high = lerp(
    Math.min(stepY(place(now - 1)), stepY(place(now))),
    Math.min(stepY(place(now)), stepY(place(now + 1))),
    k,
  );
  return {
    p: [x + 0.05 * sway, high + 0.93 - 0.2 * ease(low), -s],
    up: [0.12 * sway, 1, 0],
    fwd: [0.25 * sway, 0, -up],
    sp: [0.1 + 0.5 * ease(low), 0.25 * sway, 0],
    nk: [-0.1 - 0.3 * ease(low), 0.5 * sway, 0],
    // Bags swing out wherever he leaves room.
    hL: [0.28 + 0.2 * Math.max(0, sway), -0.2 + 0.16 * Math.max(0, sway), 0.05],
    hR: [-0.28 - 0.2 * Math.max(0, -sway), -0.2 + 0.16 * Math.max(0, -sway), 0.05],
    fLw: foot(0),
    fRw: foot(1),
  };
}

const bag = (colour: number) => (b: Builder) => {
  b.box(0.24, 0.3, 0.12, colour, { base: true });
  b.at(0, 0.3, 0, () => b.box(0.2, 0.02, 0.1, 0x2a2420));
  for (const [x, tall, tint] of [
    [-0.06, 0.16, 0x4a8a3a],
    [0.05, 0.1, 0xd8b070],
  ] as const)
    b.at(x, 0.28, 0, () => b.ellipsoid(0.035, tall, 0.035, 8, 6, tint));
  for (const z of [-0.03, 0.03]) b.at(0, 0.4, z, () => b.box(0.012, 0.22, 0.012, 0x5a3a24));
};

export class Neighbour {
  private readonly r: Renderer;
  readonly person: Person;
  private readonly bags: readonly Mesh[];

  constructor(r: Renderer) {
    this.r = r;
    this.person = new Person(r, {
      size: 'woman',
      skin: 0xe8b898,
      hair: ['bun', 0x8a7a6c],
      top: { colour: 0xb04a5a, sleeves: 1 },
      over: { kind: 'coat', colour: 0x7a4a7a },
      legs: { kind: 'skirt', colour: 0x3a4a5a },
      glasses: ['round', 0x3a2a1e],
    });
    this.bags = [bag(0xd8c23a), bag(0x3a7ab0)].map((build) => r.build(build));
  }
  /**
   * The bag is shifted down by 0.5 before it is turned, so it swings about its handles in her hand
   * and not about its base. Adding `at` keeps the two bags out of step.
   */
  draw(m: Solved, t: number, options?: DrawOptions): void {
    this.person.draw(m, { mood: 'happy', grips: 'hold', gaze: [0.4 * Math.sin(t * 3), 0] }, options);
    for (const [at, side] of (['L', 'R'] as const).entries()) {
      const [x, y, z] = M4.point(m[`hand${side}`], [0, -0.08, 0]);
      const swing = 0.3 * Math.sin((Math.PI * t) / BEAT + at);
      this.r.draw(this.bags[at]!, M4.chain(M4.translate(x, y, z), M4.rotX(swing), M4.translate(0, -0.5, 0)), options);
    }
  }
}
