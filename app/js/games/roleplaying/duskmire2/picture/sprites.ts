import { Pictures } from '#kits/games/pictures.ts';
import type { Animation } from '../rules/types.ts';
import { drawBeast } from './beasts.ts';
import { drawBiped } from './biped.ts';
import { Body } from './body.ts';
import type { FigureModel } from './models.ts';
import { poseOf } from './poses.ts';
import { densityNow, INK, type Pen, paint, type Sprite, whenDensityChanges } from './shapes.ts';

/** Pictures of one round of an animation; more would not be told apart. */
const frames: Readonly<Record<Animation['n'], number>> = {
  idle: 4,
  walk: 8,
  run: 8,
  attack: 8,
  cast: 6,
  hit: 2,
  death: 7,
  appear: 5,
  spin: 8,
  block: 1,
};
const ways = 8;
const kept = new Pictures<Sprite>(2600);
whenDensityChanges(() => kept.clear());

/** How long figures may be painted in one frame, in milliseconds; who comes later wears his last picture a moment longer. */
const patience = 3;
let spent = 0;
export function beginFrame(): void {
  spent = 0;
}

const keyOf = (model: FigureModel, anim: Animation['n'], phase: number, dir: number, tint: string) => {
  const way = ((Math.round((dir / (2 * Math.PI)) * ways) % ways) + ways) % ways;
  const frame = Math.min(frames[anim] - 1, Math.floor(phase * frames[anim]));
  return { way, frame, key: `${model.key}|${anim}${frame}|${way}|${tint}` };
};

/** A figure in a moment of an animation, seen from the side to which it has turned. */
export function sprite(model: FigureModel, anim: Animation['n'], phase: number, dir: number, tint = ''): Sprite {
  const { way, frame, key } = keyOf(model, anim, phase, dir, tint);
  return kept.get(key, () => paintFigure(model, anim, frame, way, tint));
}

/** The same while the time for painting lasts, else what was shown before. */
export function spriteSoon(
  model: FigureModel,
  anim: Animation['n'],
  phase: number,
  dir: number,
  tint: string,
  last?: Sprite,
): Sprite {
  const { key } = keyOf(model, anim, phase, dir, tint);
  if (last && spent > patience && !kept.has(key)) return last;
  if (kept.has(key)) return sprite(model, anim, phase, dir, tint);
  const begun = performance.now();
  const made = sprite(model, anim, phase, dir, tint);
  spent += performance.now() - begun;
  return made;
}

function paintFigure(model: FigureModel, anim: Animation['n'], frame: number, way: number, tint: string): Sprite {
  const count = frames[anim];
  // The last picture of a fall is the one that stays.
  const phase = anim === 'death' || anim === 'appear' ? frame / (count - 1) : (frame + 0.35) / count;
  const turned = (way / ways) * 2 * Math.PI + (anim === 'spin' ? phase * 2 * Math.PI : 0);
  const body = new Body(turned, model.scale);
  if (model.shape) drawBeast(body, model, anim, phase);
  else drawBiped(body, model, poseOf(model, anim, phase));
  return finish(body.picture(), model, tint);
}

const around = [
  [-0.8, 0],
  [0.8, 0],
  [0, -0.8],
  [0, 0.8],
] as const;

/** A thin line of ink around it, and the colour that lies over all. */
function finish(made: Sprite, { tint, alpha = 1 }: FigureModel, state: string): Sprite {
  const { width, height } = made.cv;
  const thick = densityNow();
  const cover = (pen: Pen, colour: string, strength = 1) => {
    pen.globalAlpha = strength;
    pen.fillStyle = colour;
    pen.fillRect(0, 0, width, height);
    pen.globalAlpha = 1;
  };
  const cv = paint(width, height, (pen) => {
    for (const [x, y] of around) pen.drawImage(made.cv, x * thick, y * thick);
    pen.globalCompositeOperation = 'source-in';
    cover(pen, INK);
    pen.globalCompositeOperation = 'source-over';
    pen.drawImage(made.cv, 0, 0);
    pen.globalCompositeOperation = 'source-atop';
    if (tint) cover(pen, tint, 0.34);
    if (state) cover(pen, state, 0.42);
    if (alpha === 1) return;
    pen.globalCompositeOperation = 'destination-in';
    cover(pen, '#000000', alpha);
  });
  return { ...made, cv };
}
