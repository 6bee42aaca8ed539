// Every picture of the montage by its name: surfaces of sets, signs, cards.
import type { Renderer, Texture, TextureOptions } from '#lib/gpu/renderer.ts';
import { HulmarArt } from '../kit/art.ts';
import type { Team, TextureCache } from '../kit/types.ts';
import { cards, chatLine, timerBox, valueCards } from './cards.ts';
import type { Painters } from './paint.ts';
import { signs } from './signs.ts';
import { surfaces } from './surfaces.ts';

export const DRAW: Painters = { ...surfaces, ...signs, ...cards };

type Size = readonly [width: number, height: number];
const size = (keys: string, width: number, height: number) =>
  Object.fromEntries(keys.split(' ').map((key): [string, Size] => [key, [width, height]]));
/** What is shown over the whole frame is painted at half its size where nothing in it is sharp. */
export const SIZE: Readonly<Record<string, Size>> = {
  ...size('tinyStart tinyThen tinyEnd', 1280, 720),
  ...size('intermission previously someTime bigNever resumeText missionFailed scope gauge', 960, 540),
  ...size('heartMask iris', 960, 540),
  ...size('warpHaze streaks glitch purpleEnergy evilEyes inkWipe scratches', 480, 270),
  ...size('logo', 660, 495),
  ...size('subtitleWarmth subtitleBurn', 860, 64),
  ...size('moonSky', 520, 310),
  ...size('moonDisc moonRing ink', 400, 400),
  ...size('pageHold pageChord pageThanks', 420, 280),
  ...size('lessons', 330, 210),
  ...size('pinWas', 360, 282),
  ...size('pinCrab', 300, 400),
  ...size('pinSheep', 360, 280),
  ...size('vanSide veldroBanner versusTarq omegaSign caution', 512, 160),
  ...size('shops hills skyline', 1024, 256),
  ...size('salvik imp', 96, 96),
  ...size('ration chalkboard', 384, 256),
};
/** Toy bricks and letters of dots have hard edges. */
export const NEAREST: ReadonlySet<string> = new Set(['qblock']);
export const WRAPPING: ReadonlySet<string> = new Set(
  (
    'grass grassDark sand rainbow stripes redStuds blueStuds hills garage planks gravel coins shutterWood blueTiles ' +
    'moonFace spiral zigzag pinkZig brick darkStuds marble shops skyline'
  ).split(' '),
);

const made = (r: Renderer, painter: Painters[string], [width, height]: Size, options: TextureOptions): Texture =>
  r.texture(width, painter, { height, ...options });

/** A picture, painted when it is first asked for. What nobody paints is `null`, and is told once. */
export function tex(r: Renderer, cache: TextureCache, key: string): Texture | null {
  const known = cache.get(key);
  if (known !== undefined) return known;
  const painter = Object.hasOwn(DRAW, key) ? DRAW[key] : undefined;
  const options = { clamp: !WRAPPING.has(key), ...(NEAREST.has(key) && { nearest: true }) };
  const texture = painter
    ? made(r, painter, SIZE[key] ?? [256, 256], options)
    : Object.hasOwn(HulmarArt.DRAW, key)
      ? HulmarArt.tex(r, cache, key)
      : null;
  if (!texture) console.warn(`The montage has no picture ${key}`);
  cache.set(key, texture);
  return texture;
}

const kept = (cache: TextureCache, key: string, make: () => Texture): Texture => {
  const known = cache.get(key) ?? make();
  cache.set(key, known);
  return known;
};
export const hud = (r: Renderer, cache: TextureCache, text: string, team: Team): Texture =>
  kept(cache, `hud ${team} ${text}`, () => made(r, timerBox(text, team), [320, 80], { clamp: true }));
export const chat = (r: Renderer, cache: TextureCache, line: string): Texture =>
  kept(cache, `chat ${line}`, () => made(r, chatLine(line), [800, 48], { clamp: true }));

/** A display whose number goes on: one texture, painted anew when the number has changed. */
export function valueCard(r: Renderer, cache: TextureCache, key: keyof typeof valueCards, value: number): Texture {
  const texture = kept(cache, `value ${key}`, () => made(r, () => {}, [960, 540], { clamp: true }));
  r.repaint(texture, (pen, w, h) => valueCards[key](pen, w, h, value));
  return texture;
}
