/*
 * Hands out a small canvas for a fighter and costume at once and improves it later. The first
 * request for a key paints a flat sketch and, if ui.glOk holds, queues a job that renders the
 * fighter's head on the shared stage and copies it over the sketch. Callers keep the same canvas
 * throughout, so the better picture turns up in it without their asking again.
 */
import { make } from '#lib/make.ts';
import { Animator } from '../anim/animator.ts';
import { BODY } from '../rules/core.ts';
import type { FighterDef } from '../rules/definition.ts';
import { buildLookColors } from '../view/look.ts';
import type { Item } from '../view/scene.ts';
import { standIn } from './showcase.ts';
import type { UI } from './ui.ts';

const size = 128;

/** Small pictures of faces, each taken once, one in a frame. */
export class Portraits {
  private readonly ui: UI;
  private readonly taken = new Map<string, HTMLCanvasElement>();

  constructor(ui: UI) {
    this.ui = ui;
  }

  of(def: FighterDef, costume = 0): HTMLCanvasElement {
    const key = `${def.id}:${costume}`;
    const known = this.taken.get(key);
    if (known) return known;
    const canvas = make('canvas');
    Object.assign(canvas, { width: size, height: size });
    // Stored before anything is drawn, so a second request gets this same canvas and queues no
    // second job.
    this.taken.set(key, canvas);
    this.sketch(canvas, def, costume);
    if (this.ui.glOk) this.ui.work.add(`portrait ${key}`, () => this.take(canvas, def, costume));
    return canvas;
  }

  private take(canvas: HTMLCanvasElement, def: FighterDef, costume: number): void {
    const { scene, stage } = this.ui;
    // The job runs later than the request; without a scene by then, the sketch simply stays.
    if (!scene) return;
    const an = new Animator(standIn(def), 20);
    const look = def.costumes[costume] ?? def.look;
    const B = { ...BODY, ...def.body };
    const item: Item = { key: `${def.id}:${costume}`, look, B, j: an.step(), pos: { x: 0, y: 0, z: 0 }, yaw: -0.5 };
    const [x, y, z] = item.j.head;
    // The head joint is in the fighter's own space, so it is turned by the same yaw as the figure;
    // otherwise the camera would aim beside the face.
    const [c, s] = [Math.cos(item.yaw), Math.sin(item.yaw)];
    const at: [number, number, number] = [x * c - z * s, y - 0.035 * B.size, x * s + z * c];
    const { view } = stage;
    const side = Math.min(view.width, view.height, 256);
    scene.showOnly(
      [item],
      { eye: [at[0] + 1.5, at[1] + 0.04, at[2] + 0.1], at, fov: 0.34 * B.size },
      { x: 0, y: 0, w: side, h: side },
    );
    const pen = canvas.getContext('2d')!;
    this.ground(pen, look);
    // The viewport sits at the lower left, as WebGL counts from the bottom, while drawImage counts
    // from the top: a view 600 high with side 256 is read from y 344.
    pen.drawImage(view, 0, view.height - side, side, side, 0, 0, size, size);
    scene.forget(14);
  }

  private ground(pen: CanvasRenderingContext2D, look: FighterDef['look']): void {
    const { accent, top, pants } = buildLookColors(look);
    // Colour parts run from 0 to 1 and a fourth, if present, is dropped; 0.5 with k 0.7 becomes
    // 89.
    const css = (colour: readonly number[], k: number) =>
      `rgb(${colour
        .slice(0, 3)
        .map((part) => Math.round(part * k * 255))
        .join(',')})`;
    const fade = pen.createLinearGradient(0, 0, size, size);
    fade.addColorStop(0, css(accent, 0.7));
    fade.addColorStop(1, css(top ?? pants, 0.2));
    pen.fillStyle = fade;
    pen.fillRect(0, 0, size, size);
  }

  /** Until the photograph is there, or where there is none: a head and two shoulders. */
  private sketch(canvas: HTMLCanvasElement, def: FighterDef, costume: number): void {
    const look = def.costumes[costume] ?? def.look;
    const C = buildLookColors(look);
    const pen = canvas.getContext('2d')!;
    this.ground(pen, look);
    const css = (colour: readonly number[]) =>
      `rgb(${colour
        .slice(0, 3)
        .map((part) => Math.round(part * 255))
        .join(',')})`;
    pen.fillStyle = css(C.top ?? C.skin);
    pen.beginPath();
    // These coordinates assume a canvas of 128. An end angle of 7 exceeds a full turn, so the
    // ellipse closes.
    pen.ellipse(64, 136, 54, 46, 0, 0, 7);
    pen.fill();
    pen.fillStyle = css(C.hair);
    pen.beginPath();
    pen.ellipse(64, 54, 30, 36, 0, 0, 7);
    pen.fill();
    pen.fillStyle = css(C.skin);
    pen.fillRect(54, 80, 20, 20);
    pen.beginPath();
    pen.ellipse(64, 62, 24, 30, 0, 0, 7);
    pen.fill();
    pen.fillStyle = '#181010';
    for (const x of [54, 74]) pen.fillRect(x - 3, 58, 6, 4);
    pen.fillRect(55, 78, 18, 2);
  }
}
