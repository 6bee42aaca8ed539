import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import type { Creature } from '../rules/types.ts';
import type { Camera } from '../view/eye.ts';
import { isTiny } from './parts.ts';

/** How high a beast's eyes are, as a share of a man's. */
const lowness: Readonly<Record<string, number>> = {
  dog: 0.55,
  cat: 0.5,
  goose: 0.62,
  goat: 0.66,
  cow: 0.8,
  griffin: 0.85,
};
const heightOf = (c: Creature): number =>
  (c.look.size ?? 1) *
  (c.look.kind === 'ogre' ? 1.7 : 1) *
  (c.race === 'dwarf' ? 0.82 : 1) *
  (isTiny(c) ? 0.2 : (lowness[c.look.kind ?? ''] ?? 1));

type Aim = Pick<Camera, 'tx' | 'ty' | 'tz' | 'dist' | 'pitch'>;
type Point = { x: number; z: number };

const atFace = (speaker: Creature): Aim => {
  const big = heightOf(speaker);
  return {
    tx: speaker.x,
    ty: speaker.y + (big < 0.5 ? 0.03 : 1.22 * big - 0.2 * Math.min(1, big * 1.8)),
    tz: speaker.z,
    dist: big < 0.5 ? 1.6 : 2.5 + big * 0.9,
    pitch: 0.16,
  };
};

/** The camera goes with the leader, and comes close to whoever speaks. */
export class Sight {
  private readonly eye: Required<Camera> = { tx: 0, ty: 1, tz: 0, yaw: 0, pitch: 0.7, dist: 10, fov: 0.95 };
  private zoom = 0.3;
  /** Where the player looked before a talk. */
  private before: number | undefined;

  get view(): Readonly<Camera> {
    return this.eye;
  }
  get yaw(): number {
    return this.eye.yaw;
  }

  look(yaw: number, zoom = 0.3): void {
    this.eye.yaw = yaw;
    this.zoom = zoom;
  }
  turn(by: number): void {
    this.eye.yaw += by;
  }
  /** From 0, right behind the leader, to 1, high above him. */
  goBack(by: number): void {
    this.zoom = clamp(this.zoom + by, 0, 1);
  }

  /** In another area nothing glides. */
  arrive({ x, y, z, face }: Creature, isTalk: boolean): void {
    Object.assign(this.eye, { tx: x, ty: y + 1, tz: z });
    if (!isTalk) this.eye.yaw = face;
    this.before = isTalk ? face : undefined;
  }

  follow(game: Game, speaker: Creature | null, seconds: number): void {
    const { leader } = game;
    if (!leader) return;
    const face = game.L ? speaker : null;
    const thing = game.mode === 'dialog' && !speaker ? game.dialog?.thing : null;
    const closeTo = face ?? thing ?? null;
    const behind = { dist: 5 + this.zoom * 16, pitch: 0.5 + this.zoom * 0.72 };
    const wanted: Aim = face
      ? atFace(face)
      : thing
        ? { tx: thing.x, ty: leader.y + 0.75, tz: thing.z, dist: 4.8, pitch: 0.3 }
        : { tx: leader.x, ty: leader.y + 1.05, tz: leader.z, ...behind };
    const quick = Math.min(1, seconds * (face ? 4.5 : 8));
    // A talk begins with a cut to whoever speaks, and ends with one back to where the player looked.
    const isCut = (closeTo !== null) !== (this.before !== undefined);
    const { eye } = this;
    const isNew = isCut || Math.hypot(eye.tx - wanted.tx, eye.tz - wanted.tz) > 30;
    for (const key of ['tx', 'ty', 'tz', 'dist', 'pitch'] as const)
      eye[key] += (wanted[key] - eye[key]) * (isNew ? 1 : quick);
    if (closeTo) this.stepAside(leader, closeTo, face !== null, isCut ? 1 : quick);
    else {
      eye.yaw = this.before ?? eye.yaw;
      this.before = undefined;
    }
  }

  /** From beside the listener's shoulder, with the face in the upper half of the picture. */
  private stepAside(leader: Creature, { x, z }: Point, isFace: boolean, quick: number): void {
    const { eye } = this;
    this.before ??= eye.yaw;
    const isHere = Math.hypot(x - leader.x, z - leader.z) < (isFace ? 0.3 : 0.7);
    const wanted = isHere
      ? leader.face + (isFace ? Math.PI : 0) + 0.4
      : Math.atan2(x - leader.x, z - leader.z) + (isFace ? 0.36 : 0.5);
    eye.yaw += Math.atan2(Math.sin(wanted - eye.yaw), Math.cos(wanted - eye.yaw)) * quick;
  }
}
