import { paintModel } from '#kits/games/canvas-models.ts';
import { Pictures } from '#kits/games/pictures.ts';
import type { Joint, Pose } from '#kits/games/solids.ts';
import { heroModel } from './hero-art.ts';
import { MODELS, type Model, mk } from './model.ts';
import { buildModels, pivotOf } from './unit-art.ts';

export type Anim = 'idle' | 'walk' | 'attack' | 'cast' | 'die' | 'channel';
/** Pictures of each movement. */
export const frames: Readonly<Record<Anim, number>> = { idle: 2, walk: 6, attack: 5, cast: 3, die: 4, channel: 2 };
export const facings = 16;

export interface Sprite {
  picture: HTMLCanvasElement;
  /** Where the feet stand in it. */
  x: number;
  y: number;
  /** The first line with anything on it. */
  top: number;
}

/** Model units that one pixel of the match shows. */
export const figureScale = 0.46;

function swing(pose: Record<string, Joint>, group: string, joint: Joint): void {
  pose[group] = { ...pose[group], ...joint };
}

/** How the groups of a figure stand at a moment of a movement. */
export function poseOf(model: Model, anim: Anim, frame: number): Pose {
  const { hip, sh } = pivotOf(model);
  const share = frame / frames[anim];
  const pose: Record<string, Joint> = {};
  const wave = Math.sin(share * 2 * Math.PI);
  if (anim === 'die') {
    const fallen = (frame + 1) / frames.die;
    return { all: { rot: -1.45 * fallen, dz: 7 * fallen } };
  }
  if (model.walks === 'float') {
    pose.all = { dz: 3 + wave * 3, pivot: hip, ...(anim === 'attack' && { rot: Math.sin(share * Math.PI) * 0.25 }) };
    swing(pose, 'armL', { pivot: [sh[0], -sh[1], sh[2]], roll: wave * 0.25 });
    swing(pose, 'armR', { pivot: sh, roll: -wave * 0.25 });
  } else if (anim === 'walk') {
    swing(pose, 'legL', { pivot: hip, rot: wave * 0.55 });
    swing(pose, 'legR', { pivot: hip, rot: -wave * 0.55 });
    pose.all = { dz: Math.abs(wave) * 2.2 };
    if (model.walks === 'person') {
      swing(pose, 'armL', { pivot: [0, -sh[1], sh[2]], rot: -wave * 0.4 });
      swing(pose, 'armR', { pivot: sh, rot: wave * 0.25 });
    }
  } else if (anim === 'idle') {
    swing(pose, 'body', { dz: frame });
    swing(pose, 'head', { dz: frame * 1.4 });
  }
  if (anim === 'attack') {
    // Back, and then down with all one's weight.
    const turn = [-0.5, -1.25, 0.75, 0.45, 0.1][frame] ?? 0;
    swing(pose, 'armR', { pivot: sh, rot: turn });
    swing(pose, 'armL', { pivot: [0, -sh[1], sh[2]], rot: -turn * 0.3 });
    if (model.walks !== 'float') pose.all = { pivot: [0, 0, 0], rot: turn > 0 ? 0.12 : -0.06, yaw: turn * 0.22 };
    if (model.walks === 'beast') swing(pose, 'head', { pivot: hip, rot: turn * 0.3, da: turn * 5 });
  } else if (anim === 'cast' || anim === 'channel') {
    const up = anim === 'cast' ? [-0.8, -1.9, -1.2][frame]! : -1.7 + frame * 0.3;
    swing(pose, 'armR', { pivot: sh, rot: up });
    swing(pose, 'armL', { pivot: [0, -sh[1], sh[2]], rot: up });
  }
  return pose;
}

/** Figures as they were painted once. */
export class SpriteCache {
  private readonly pictures = new Pictures<Sprite>(2600, 'unused');
  private left = Number.POSITIVE_INFINITY;

  get size(): number {
    return this.pictures.size;
  }

  get(id: string, facing: number, anim: Anim = 'idle', frame = 0, scale = 1): Sprite {
    const turn = ((Math.round((facing / (2 * Math.PI)) * facings) % facings) + facings) % facings;
    const step = frame % frames[anim];
    const key = `${id}|${turn}|${anim}|${step}|${scale}`;
    if (this.left <= 0 && !this.pictures.has(key)) {
      // Too much is new in this frame: for a moment he stands as he was last painted.
      const known = [`${id}|${turn}|idle|0|${scale}`, `${id}|${turn & ~1}|idle|0|${scale}`].find((one) =>
        this.pictures.has(one),
      );
      if (known) return this.pictures.get(known, () => this.paint(id, 0, 'idle', 0, scale));
    }
    return this.pictures.get(key, () => {
      const begun = performance.now();
      const made = this.paint(id, (turn / facings) * 2 * Math.PI, anim, step, scale);
      this.left -= performance.now() - begun;
      return made;
    });
  }

  /** A new frame may spend so many milliseconds on pictures that are missing. */
  begin(milliseconds = 7): void {
    this.left = milliseconds;
  }

  /** Things that only stand there. */
  static(id: string, facing = 0.8, scale = 1): Sprite {
    return this.get(id, facing, 'idle', 0, scale);
  }

  private paint(id: string, face: number, anim: Anim, frame: number, scale: number): Sprite {
    buildModels();
    if (!Object.hasOwn(MODELS, id) && id.split('#')[0]! in MODELS === false) heroModel(id);
    const model = MODELS[id] ?? MODELS.kobold!;
    const k = figureScale * (model.size ?? 1) * scale;
    const reach = Math.ceil((model.tall ?? 135) * k * 1.25) + 6;
    const picture = mk(reach * 2, reach * 1.75);
    const pen = picture.getContext('2d')!;
    const [x, y] = [reach, Math.round(reach * 1.25)];
    paintModel(pen, model, { x, y, face, pose: poseOf(model, anim, frame), scale: k });
    return this.trim(picture, x, y);
  }

  /** Cuts the empty edges off: less to draw, and the top is known. */
  private trim(picture: HTMLCanvasElement, x: number, y: number): Sprite {
    const { width, height } = picture;
    const { data } = picture.getContext('2d')!.getImageData(0, 0, width, height);
    let [left, right, top, bottom] = [width, 0, height, 0];
    for (let row = 0; row < height; row++) {
      for (let column = 0; column < width; column++) {
        if (data[(row * width + column) * 4 + 3]! < 24) continue;
        left = Math.min(left, column);
        right = Math.max(right, column);
        top = Math.min(top, row);
        bottom = row;
      }
    }
    if (right < left) return { picture, x, y, top: 0 };
    const made = document.createElement('canvas');
    Object.assign(made, { width: right - left + 1, height: bottom - top + 1 });
    made.getContext('2d')!.drawImage(picture, -left, -top);
    return { picture: made, x: x - left, y: y - top, top: top - y };
  }
}
