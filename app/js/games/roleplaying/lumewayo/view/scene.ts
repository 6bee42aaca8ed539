/*
 * Steers the camera around the hero and gathers what the renderer needs for one picture. Turning
 * and zooming change only the wished yaw, pitch and distance; placeCamera then works out the real
 * eye, giving way to walls and leaves. The world moves in steps, so remember has to store the old
 * places before a step, and positionOf blends from them to the present ones by share. The camera
 * aims at that blended hero, which keeps the two from jittering against each other. The character
 * picture has its own fixed eye and leaves the camera alone.
 */
import { clamp } from '#lib/numbers.ts';
import { rayBoxes } from '../front/pick.ts';
import { flat, wrapAngle } from '../rules/base.ts';
import type { Actor, Box } from '../rules/records.ts';
import { los } from '../rules/sight.ts';
import type { UI } from '../ui.ts';
import { backFrom, standBehind } from './eye.ts';
import type { Triple } from './mesh.ts';
import type { Fan, Figure, Sprite, View } from './renderer.ts';
import { isShown } from './stand.ts';

const fieldOfView = 58;

/** Where the eye is, and what it sees. */
export class Scene {
  /**
   * The wished distance is dist, while shown is the one in use, shorter when something blocks the
   * view. Only placeCamera updates eye and shown.
   */
  readonly cam = { yaw: 0, pitch: 0.28, dist: 6.5, eye: [0, 2, 6] as Triple, shown: 6.5 };
  private readonly prev = new Map<number, { x: number; y: number; z: number; yaw: number }>();
  private sway = 0;
  /** How much steeper than wished one looks, over what stands in the way. */
  private lift = 0;
  /**
   * How far the picture lies between the last step and the present one: 0 draws the remembered
   * places, 1 the present ones.
   */
  share = 0;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Where everybody was before this step, for the pictures in between. */
  remember(): void {
    // Run this before the actors move, or old and new places are equal and the blend in positionOf
    // does nothing.
    for (const { uid, x, y, z, yaw } of this.ui.world.state.actors) {
      const before = this.prev.get(uid);
      if (before) Object.assign(before, { x, y, z, yaw });
      else this.prev.set(uid, { x, y, z, yaw });
    }
  }
  /** The eye turns with the hero, and slowly comes to stand behind whoever walks. */
  follow(turned: number): void {
    const { cam } = this;
    const { hero } = this.ui;
    // Takes 5% of the angle left after the turn by hand. With cam.yaw 0, turned 0.2 and hero.yaw
    // 1.2 it adds 0.05, so the eye ends at 0.25. A standing hero leaves the eye where it is.
    const behind = hero.vx || hero.vz ? wrapAngle(hero.yaw - cam.yaw - turned) * 0.05 : 0;
    cam.yaw = wrapAngle(cam.yaw + turned + behind);
  }
  /** By hand: to the side and up. */
  turn(across: number, up: number): void {
    this.cam.yaw = wrapAngle(this.cam.yaw + across);
    this.cam.pitch = clamp(this.cam.pitch + up, -0.5, 1.3);
    this.ui.gaze.leave();
  }
  face(yaw: number): void {
    this.cam.yaw = yaw;
  }
  /** From where the eye sees somebody past the hero, who stands before it; nothing where it does so already. */
  pastShoulder(foe: Actor, ahead: number): number | undefined {
    const { cam } = this;
    const aside = wrapAngle(cam.yaw - ahead);
    // The nearer the foe, the further aside the eye must be: flat of 10 asks for 0.1 radians, flat
    // of 2 for the full 0.36.
    const least = Math.min(0.36, 1 / Math.max(1, flat(foe, this.ui.hero)));
    const side = aside < 0 ? -1 : 1;
    if (Math.abs(aside) >= least && Math.abs(aside) <= 0.6 && this.sees(foe, cam.yaw)) return undefined;
    // The side the eye is already on is tried first. The extra 15% lands beyond the least angle,
    // so the next call finds the eye well placed instead of asking again; even 0.36 gives 0.414,
    // below the limit of 0.6.
    const wishes = [side, -side].map((one) => ahead + one * least * 1.15);
    return wishes.find((yaw) => this.sees(foe, yaw)) ?? ahead;
  }
  private sees(foe: Actor, yaw: number): boolean {
    const { boxes } = this.ui.world;
    const head = this.lookTarget();
    // Tries the place the eye would take at this yaw without moving the camera. Only the world's
    // boxes count here, not the leaves that placeCamera adds.
    const { pitch, room } = standBehind(boxes, head, yaw, this.cam.pitch, this.cam.dist);
    const back = backFrom(yaw, pitch);
    const [x, y, z] = [0, 1, 2].map((axis) => head[axis]! + back[axis]! * room) as unknown as Triple;
    return los({ boxes }, { x, y: y - 1.5, z }, foe);
  }
  /** Another place: nobody was anywhere before. */
  arrive(view?: { yaw: number; pitch: number; dist: number }): void {
    // Old places from elsewhere would otherwise be blended with the new ones. Until the next
    // remember, positionOf gives the actors' present places.
    this.prev.clear();
    if (view) Object.assign(this.cam, view);
  }
  /** Where somebody stood before the last step. */
  before(uid: number): Readonly<{ x: number; y: number; z: number; yaw: number }> | undefined {
    return this.prev.get(uid);
  }
  come(times: number): void {
    this.cam.dist = clamp(this.cam.dist * times, 1.6, 15);
  }

  positionOf(actor: Actor): { x: number; y: number; z: number; yaw: number } {
    const before = this.prev.get(actor.uid);
    // A jump of more than 4 along x and z together is shown at once, not as a slide across the
    // map. The actor itself is returned then, not a copy, so callers must not write to the result.
    if (!before || this.ui.mode !== 'world' || Math.abs(before.x - actor.x) + Math.abs(before.z - actor.z) > 4)
      return actor;
    const k = this.share;
    const between = (key: 'x' | 'y' | 'z') => before[key] + (actor[key] - before[key]) * k;
    // Yaw is blended over the wrapped difference, so going from 3.1 to -3.1 turns by about 0.08
    // and not almost a full circle.
    return {
      x: between('x'),
      y: between('y'),
      z: between('z'),
      yaw: before.yaw + wrapAngle(actor.yaw - before.yaw) * k,
    };
  }
  rayAt(px: number, py: number): { eye: Triple; dir: Triple } {
    const { eye } = this.cam;
    const target = this.lookTarget();
    const unit = (v: Triple): Triple => v.map((part) => part / (Math.hypot(...v) || 1)) as unknown as Triple;
    const cross = (a: Triple, b: Triple): Triple => [
      a[1] * b[2] - a[2] * b[1],
      a[2] * b[0] - a[0] * b[2],
      a[0] * b[1] - a[1] * b[0],
    ];
    const ahead = unit([target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]]);
    const right = unit(cross(ahead, [0, 1, 0]));
    const up = cross(right, ahead);
    // Half the field of view in radians: dividing by 360 instead of 180 does the halving. It must
    // be the same angle view hands to the renderer, or clicks miss what is drawn.
    const wide = Math.tan((fieldOfView * Math.PI) / 360);
    const [sx, sy] = [
      ((px / this.ui.hud.w) * 2 - 1) * wide * (this.ui.hud.w / this.ui.hud.h),
      (1 - (py / this.ui.hud.h) * 2) * wide,
    ];
    return { eye, dir: unit([0, 1, 2].map((at) => ahead[at]! + right[at]! * sx + up[at]! * sy) as unknown as Triple) };
  }
  private lookTarget(): Triple {
    const at = this.positionOf(this.ui.hero);
    if (this.ui.mode !== 'world') return [at.x, at.y + 0.95, at.z];
    return [at.x, at.y + (this.ui.hero.sit || this.ui.hero.dead ? 0.9 : 1.5), at.z];
  }
  /**
   * Each call eases the camera by one step, so extra calls for the same picture would make it move
   * faster.
   */
  placeCamera(): void {
    const { cam } = this;
    const target = this.lookTarget();
    const sway = this.ui.mode === 'world' ? 0 : Math.sin(this.ui.time * 0.25) * 0.12;
    const yaw = cam.yaw + sway;
    const boxes = this.opaque(target);
    const stand = standBehind(boxes, target, yaw, cam.pitch, cam.dist);
    const wanted = stand.pitch - cam.pitch;
    const isRising = wanted > this.lift;
    // Rises quickly to look over an obstacle and sinks slowly: from 0 towards 0.5 the first call
    // reaches 0.2, while from 0.5 back towards 0 it only reaches 0.475. This stops the view
    // bobbing past a row of obstacles.
    this.lift += (wanted - this.lift) * (isRising ? 0.4 : 0.05);
    const back = backFrom(yaw, cam.pitch + this.lift);
    // On its way up the eye is not pushed towards the hero by what it is about to look over.
    const room = isRising ? stand.room : rayBoxes(boxes, target, back, cam.dist + 0.3) - 0.3;
    // Walls push the eye at once; it comes back slowly.
    cam.shown = Math.min(Math.max(0.5, room), cam.shown + (cam.dist - cam.shown) * 0.15);
    // The height is held at 0.25 or more, so a low pitch cannot take the eye under ground level 0.
    cam.eye = [
      target[0] + back[0] * cam.shown,
      Math.max(0.25, target[1] + back[1] * cam.shown),
      target[2] + back[2] * cam.shown,
    ];
  }
  /** Leaves stop nobody, but nobody sees through them either; whoever stands among them is not walled in. */
  private opaque([x, , z]: Triple): readonly Box[] {
    const { boxes, zone } = this.ui.world;
    const leaves = zone.decor.filter(
      ([x0, , z0, x1, , z1, tag]) => tag === 'plant' && (x < x0 - 0.3 || x > x1 + 0.3 || z < z0 - 0.3 || z > z1 + 0.3),
    );
    return [...boxes, ...leaves];
  }
  /** A lift or a neighbour between the eye and the hero, who would fill the whole picture. */
  private isInTheWay({ x, z, y, r, h, kind }: Actor): boolean {
    if (this.ui.mode !== 'world' || kind === 'foe' || kind === 'hero') return false;
    const [ex, ey, ez] = this.cam.eye;
    const [dx, dz] = [this.ui.hero.x - ex, this.ui.hero.z - ez];
    // The point on the line from eye to hero nearest to this actor, as a share of its length.
    // Stopping at 0.85 spares those standing right beside the hero, and the 1 avoids dividing by
    // zero when the eye is straight above.
    const k = clamp(((x - ex) * dx + (z - ez) * dz) / (dx * dx + dz * dz || 1), 0, 0.85);
    const high = ey + (this.ui.hero.y + 1 - ey) * k;
    // Hides an actor only if the line of sight passes below its top plus 0.6. With r of 0.5 it
    // must be within 0.6 of the line, or within 1 of the eye itself when k is 0.
    return high < y + h + 0.6 && Math.hypot(x - ex - dx * k, z - ez - dz * k) < (k > 0 ? r * 0.8 + 0.2 : r + 0.5);
  }
  view(): View {
    const { world, time } = this.ui;
    // Has to come first, as the hiding tests below read the new eye and shown distance.
    this.placeCamera();
    const figures: Figure[] = [];
    const sprites: Sprite[] = [];
    const fans: Fan[] = [];
    for (const actor of world.state.actors) {
      if (!isShown(actor, world.state.tick) || flat(actor, this.ui.hero) > 95) continue;
      const figure = this.ui.stand.figure(actor, this.positionOf(actor), world.zone, time);
      // Pushed this close, the eye would look out from inside the hero's own body.
      const isInEye = actor === this.ui.hero && this.ui.mode === 'world' && this.cam.shown < 1.1;
      if (figure && !isInEye && !this.isInTheWay(actor)) figures.push(figure);
      if (actor.kind === 'foe' && actor.prep) this.showPrep(actor, sprites, fans);
      // A neighbour hidden for blocking the view still keeps its ring, as this asks for a figure
      // and not whether it was added.
      if (actor.uid === this.ui.hero.target && actor !== this.ui.hero && figure) {
        const tint: Triple = actor.kind === 'foe' ? [1, 0.35, 0.25] : [0.4, 1, 0.6];
        sprites.push({
          cell: 'ring',
          x: figure.x,
          y: figure.y + 0.07,
          z: figure.z,
          size: Math.max(1.3, actor.r * 3.2),
          tint,
          alpha: 0.9,
          isFlat: true,
          turn: time,
        });
      }
    }
    sprites.push(...this.ui.sparks.sprites(time));
    return {
      eye: this.cam.eye,
      target: this.lookTarget(),
      fov: fieldOfView,
      time,
      figures,
      sprites,
      fans,
      openGates: world.gates,
    };
  }
  /** The warning, and how much of its time has gone. */
  private showPrep({ prep, y }: Extract<Actor, { kind: 'foe' }>, sprites: Sprite[], fans: Fan[]): void {
    if (!prep) return;
    // Share makes the warning grow smoothly between steps: from 100 until 120, at tick 109 and
    // share 0.5, k is 0.475.
    const k = clamp((this.ui.world.state.tick + this.share - prep.from) / (prep.until - prep.from), 0, 1);
    const tint: Triple = [1, 0.16, 0.1];
    const disc = (x: number, z: number, r: number) => {
      sprites.push({ cell: 'disc', x, y: y + 0.09, z, size: (r * 64) / 29, tint, alpha: 0.62, isFlat: true });
      // The brighter disc grows inside the first and fills it exactly when k reaches 1. It lies
      // 0.01 higher so that the two do not flicker through each other.
      sprites.push({
        cell: 'disc',
        x,
        y: y + 0.1,
        z,
        size: (r * k * 64) / 29,
        tint: [1, 0.5, 0.2],
        alpha: 0.6,
        isFlat: true,
      });
    };
    if (prep.kind === 'cone') {
      fans.push({ x: prep.x, y, z: prep.z, r: prep.r, yaw: prep.yaw, arc: prep.arc, tint, alpha: 0.34 });
      fans.push({
        x: prep.x,
        y: y + 0.01,
        z: prep.z,
        r: prep.r * k,
        yaw: prep.yaw,
        arc: prep.arc,
        tint: [1, 0.5, 0.2],
        alpha: 0.4,
      });
    } else if (prep.kind === 'circles') for (const { x, z } of prep.pts) disc(x, z, prep.r);
    else disc(prep.x, prep.z, prep.r);
  }
  charView(): View {
    const { hero } = this.ui;
    this.sway += 0.004;
    const at = { x: 0, y: 0, z: 0, yaw: Math.PI + 0.6 * Math.sin(this.sway) };
    // A copy, so the real hero keeps its state while the picture shows it alive, standing and at
    // rest.
    const still = { ...hero, vx: 0, vz: 0, cast: null, sit: false, dead: false, ghost: false, ground: true, uid: -1 };
    const figure = this.ui.stand.figure(
      still,
      at,
      { ...this.ui.world.zone, lamps: [{ x: 1, y: 3, z: 3, colour: [1, 0.95, 0.9], reach: 9 }] },
      this.ui.time,
    );
    return {
      eye: [0, 1.15, 4.2],
      target: [0, 0.92, 0],
      fov: 30,
      time: this.ui.time,
      figures: figure ? [figure] : [],
      sprites: [],
      fans: [],
      openGates: new Set(),
    };
  }
  /**
   * The way back from rayAt: a world point to screen pixels, using the renderer's current matrix,
   * stored column by column. Points behind the eye or almost at it give undefined, but a result
   * can still lie outside the screen.
   */
  project(x: number, y: number, z: number): [x: number, y: number] | undefined {
    const m = this.ui.renderer.viewProj;
    const clip = (row: number) => m[row]! * x + m[row + 4]! * y + m[row + 8]! * z + m[row + 12]!;
    const w = clip(3);
    if (w <= 0.1) return undefined;
    return [((clip(0) / w) * 0.5 + 0.5) * this.ui.hud.w, (0.5 - (clip(1) / w) * 0.5) * this.ui.hud.h];
  }
}
