import { Pictures, paint } from '#kits/games/pictures.ts';
import { channelsOf } from '#lib/colour.ts';
import type { ChampDef, LookFx } from '../rules/types.ts';
import { CHAMPS } from '../tables/champions.ts';
import * as SK from '../tables/skins.ts';
import { measure, type Pose, paintHorse, type Rendered, render, room } from './figures.ts';
import { fairyPet, picture } from './kit.ts';
import { paintScene, SCENES, type SceneKey } from './scenes.ts';

/** Everything that shows a champion in one costume. */
export interface Look {
  id: string;
  cid: string;
  def: SK.SkinDef;
  P: Record<string, string>;
  parts: Record<string, string>;
  fx: LookFx;
  scene: string;
  champ: ChampDef;
}

export function lookOf(skinId: string): Look {
  const skin = SK.get(skinId) ?? SK.get(SK.baseId(skinId.split('.')[0]!))!;
  const { id, cid, def } = skin;
  const [base] = SK.SKINS[cid]!;
  return {
    id,
    cid,
    def,
    P: { ...base!.pal, ...def.pal },
    parts: { ...def.parts },
    fx: { proj: '', aura: '', ...def.fx },
    scene: def.scene,
    champ: CHAMPS[cid]!,
  };
}

export interface Bounds {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

export function bbox(canvas: HTMLCanvasElement): Bounds {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, width, height);
  const box = { x0: width, y0: height, x1: -1, y1: -1 };
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[(y * width + x) * 4 + 3]! <= 8) continue;
      box.x0 = Math.min(box.x0, x);
      box.x1 = Math.max(box.x1, x);
      box.y0 = Math.min(box.y0, y);
      box.y1 = Math.max(box.y1, y);
    }
  }
  return box.x1 < 0 ? { x0: 0, y0: 0, x1: 0, y1: 0 } : box;
}

const outline = [10, 6, 12] as const;
const sceneOf = (look: Look): SceneKey => (Object.hasOwn(SCENES, look.scene) ? look.scene : 'rift') as SceneKey;

/** The figure, and its silhouette in the light of its scene. */
export function figure(look: Look, pose: Pose, px: number): Rendered & { rim: HTMLCanvasElement } {
  const drawn = render(look, pose, px, { outline });
  const light = Object.hasOwn(SCENES, look.scene) ? SCENES[look.scene as SceneKey].light : '#ffffff';
  const rim = paint(drawn.cv.width, drawn.cv.height, (pen) => {
    pen.drawImage(drawn.cv, 0, 0);
    pen.globalCompositeOperation = 'source-in';
    pen.fillStyle = light;
    pen.fillRect(0, 0, drawn.cv.width, drawn.cv.height);
  });
  return { ...drawn, rim };
}

/** A stable number for a text. */
export function hash(text: string): number {
  let sum = 2166136261;
  for (const letter of text) sum = Math.imul(sum ^ letter.charCodeAt(0), 16777619);
  return sum >>> 0;
}

/** Scale of the head, its height and its place across, in parts of a portrait. */
const BUST: Readonly<Record<string, readonly [number, number, number]>> = {
  gulbarra: [1.25, 0.58, 0.48],
  grolith: [0.8, 0.56, 0.56],
  kelvor: [0.95, 0.5, 0.42],
  ozmer: [0.95, 0.6, 0.5],
};

const icons = new Pictures();
export const icon = (skinId: string, size: number): HTMLCanvasElement =>
  icons.get(`${skinId} ${size}`, () => {
    const look = lookOf(skinId);
    const [b0, b1, b2] = BUST[look.cid] ?? [1, 0.53, 0.5];
    const px = Math.max(1, Math.min(40, (size * 0.34 * b0) / measure(look).head[2]));
    const drawn = render(look, { kind: 'idle', f: 0, breath: 0 }, px, { outline });
    return paint(size, size, (pen) => {
      pen.save();
      paintScene(pen, 2.4 * size, 2.4 * size, sceneOf(look), hash(`${skinId}i`));
      pen.restore();
      pen.imageSmoothingEnabled = false;
      pen.drawImage(drawn.cv, Math.round(size * b2 - drawn.head[0]), Math.round(size * b1 - drawn.head[1]));
      const half = size / 2;
      const shadow = pen.createRadialGradient(half, half, 0.3 * size, half, half, 0.75 * size);
      shadow.addColorStop(0, 'rgba(0,0,0,0)');
      shadow.addColorStop(1, 'rgba(0,0,0,0.45)');
      pen.fillStyle = shadow;
      pen.fillRect(0, 0, size, size);
    });
  });

export interface Sprite {
  cv: HTMLCanvasElement;
  /** From the ground point to the picture's corner. */
  dx: number;
  dy: number;
}
export interface SpriteSet {
  frames: Readonly<Record<Pose['kind'], readonly Sprite[]>>;
  /** From the ground to the top of the head. */
  top: number;
}

export const spritePx = 1.5;
const counts = { idle: 4, walk: 6, atk: 3, cast: 2 } as const;

function trimmed({ cv, ground }: Pick<Rendered, 'cv' | 'ground'>): Sprite {
  const { x0, y0, x1, y1 } = bbox(cv);
  const [width, height] = [x1 - x0 + 1, y1 - y0 + 1];
  const small = paint(width, height, (pen) => void pen.drawImage(cv, -x0, -y0));
  return { cv: small, dx: Math.round(x0 - ground[0]), dy: Math.round(y0 - ground[1]) };
}

const sets = new Pictures<SpriteSet>();
export const sprites = (skinId: string, { rocket = false }: { rocket?: boolean } = {}): SpriteSet =>
  sets.get(`${skinId} ${rocket}`, () => {
    const look = lookOf(skinId);
    if (rocket) look.parts.weapon = 'rocket';
    const frames = Object.fromEntries(
      Object.entries(counts).map(([kind, count]) => [
        kind,
        Array.from({ length: count }, (_, f) =>
          trimmed(render(look, { kind: kind as Pose['kind'], f }, spritePx, { outline })),
        ),
      ]),
    ) as unknown as SpriteSet['frames'];
    return { frames, top: measure(look).top * spritePx };
  });

const fairyKinds: Readonly<Record<string, string>> = {
  'pimbrel.candy': 'candy',
  'pimbrel.plague': 'wicked',
  'pimbrel.frost': 'snow',
};
const companions = new Pictures<readonly Sprite[] | undefined>();
/** Who goes with a champion: the fairy who keeps Pimbrel's books, and Countess on her own. */
export const pets = (skinId: string): readonly Sprite[] | undefined => {
  const look = lookOf(skinId);
  if (look.cid !== 'pimbrel' && look.cid !== 'kelvor') return undefined;
  return companions.get(skinId, () =>
    look.cid === 'pimbrel'
      ? [0, 1].map((frame) => {
          const cv = picture(16, 16, 1.6, (k) => fairyPet(k, fairyKinds[look.id] ?? 'classic', frame), {
            outline,
            originX: 8,
            originY: 8,
          });
          return { cv, dx: -13, dy: -13 };
        })
      : Array.from({ length: 6 }, (_, f) => {
          const cv = picture(
            room.width,
            room.height,
            spritePx * 1.08,
            (k) => paintHorse(k, look.P, (f / 6) * Math.PI * 2, true),
            { outline, originX: room.x, originY: room.y },
          );
          return trimmed({ cv, ground: [room.x * spritePx * 1.08, room.y * spritePx * 1.08] });
        }),
  );
};

const cards = new Pictures(90);
/** A costume before its scene. `tall` for cards, `hub` for the whole screen. */
export const splash = (skinId: string, width: number, height: number, kind = ''): HTMLCanvasElement =>
  cards.get(`${skinId} ${width} ${height} ${kind}`, () => {
    const look = lookOf(skinId);
    const { top } = measure(look);
    const share = kind === 'tall' ? 0.78 : kind === 'hub' ? 0.86 : 0.92;
    const px = (height * share) / (top + 4);
    const drawn = figure(look, kind === '' ? { kind: 'cast', f: 1 } : { kind: 'idle', f: 0 }, px);
    return paint(width, height, (pen) => {
      pen.save();
      paintScene(pen, width, height, sceneOf(look), hash(look.id));
      pen.restore();
      const x = Math.round(width * (kind === 'hub' ? 0.68 : 0.5) - drawn.ground[0] - (kind === 'tall' ? 0 : px * 1.5));
      const y = Math.round(height * (kind === 'tall' ? 0.95 : 0.985) - drawn.ground[1]);
      pen.fillStyle = 'rgba(0,0,0,0.4)';
      pen.beginPath();
      pen.ellipse(x + drawn.ground[0], y + drawn.ground[1], px * 13, px * 2.4, 0, 0, Math.PI * 2);
      pen.fill();
      pen.globalAlpha = 0.75;
      const off = Math.max(1, Math.round(px * 0.35));
      pen.drawImage(drawn.rim, x - off, y - off);
      pen.globalAlpha = 1;
      pen.drawImage(drawn.cv, x, y);
      const [r, g, b] = channelsOf(SCENES[sceneOf(look)].light);
      const glow = pen.createLinearGradient(0, 0, width, height);
      glow.addColorStop(0, `rgba(${r},${g},${b},0.16)`);
      glow.addColorStop(0.5, 'rgba(0,0,0,0)');
      glow.addColorStop(1, 'rgba(8,4,20,0.35)');
      pen.fillStyle = glow;
      pen.fillRect(0, 0, width, height);
    });
  });

/** The art module under one name. */
export const Art = { lookOf, bbox, figure, icon, sprites, pets, splash, BUST };
