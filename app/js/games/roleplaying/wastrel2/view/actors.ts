/*
 * Turns the state of game entities into what is seen of them: gliding positions, actions and
 * rendered pictures in coloured light. An Actor watches its entity; update has to run first in a
 * frame, because it notices moves and lost hp and sets the place and action that pictureOf then
 * reads. Pictures come from one cache shared between figures, which foresee fills step by step and
 * forgetPictures empties. Drawing in light works on a shared scratch surface and leaves the cached
 * picture as it was. Times are in seconds, except for the lunge, which counts milliseconds.
 */
import { createSurface, type Surface } from '#lib/canvas.ts';
import type { Place } from '#lib/cells.ts';
import type { Vector } from '#lib/vector.ts';
import type { Figure } from './figures/cast.ts';
import type { Action } from './figures/human.ts';
import { type Sprite, sculpt, shadowOf } from './sculpt.ts';

/** Pictures and seconds of one round of each action. */
const rounds: Record<Action, { frames: number; seconds: number }> = {
  stand: { frames: 4, seconds: 2.2 },
  walk: { frames: 8, seconds: 1 },
  strike: { frames: 6, seconds: 0.34 },
  hurt: { frames: 3, seconds: 0.24 },
  die: { frames: 7, seconds: 0.6 },
};
const directions = 8;
const secondsPerTile = 0.19;

export interface Entity extends Place {
  hp: number;
  isDead?: boolean;
}

interface Lunge {
  lx: number;
  ly: number;
  start: number;
  duration: number;
}

interface Picture extends Sprite {
  shadow: Sprite;
}

/** What one creature is seen doing: it glides from tile to tile and remembers what hit it. */
export class Actor {
  x: number;
  y: number;
  lunge: Lunge | null = null;
  private from: Place;
  private to: Place;
  private leftAt = 0;
  private seconds = 0;
  private direction = 1;
  private walked = 0;
  private action: Action = 'stand';
  private actionAt = 0;
  private hp: number;
  readonly entity: Entity;

  constructor(entity: Entity) {
    this.entity = entity;
    this.from = this.to = { x: entity.x, y: entity.y };
    this.x = entity.x;
    this.y = entity.y;
    this.hp = entity.hp;
    // The first direction follows from the tile: at (5, 2) it is 35 + 6 = 41, 41 % 4 = 1, and (1 +
    // 7) % 8 = 0.
    this.direction = Math.floor(((entity.x * 7 + entity.y * 3) % 4) + 7) % directions;
  }

  get isMoving(): boolean {
    return this.action === 'walk';
  }

  turnTo(dx: number, dy: number): void {
    // Counts eighths of a turn from the x axis: (0, 1) gives 2, while (0, -1) gives -2, which the
    // added 8 makes 6. A step of (0, 0) keeps the old direction.
    if (dx || dy) this.direction = (Math.round((Math.atan2(dy, dx) * 4) / Math.PI) + directions) % directions;
  }

  begin(action: Action, now: number): void {
    this.action = action;
    this.actionAt = now;
  }

  update(now: number): void {
    const { entity } = this;
    if (entity.x !== this.to.x || entity.y !== this.to.y) this.setOff(now);
    const share = this.seconds ? Math.min(1, (now - this.leftAt) / this.seconds) : 1;
    const x = this.from.x + (this.to.x - this.from.x) * share;
    const y = this.from.y + (this.to.y - this.from.y) * share;
    // Has to come before x and y are overwritten; the walking frame is taken from this distance.
    this.walked += Math.hypot(x - this.x, y - this.y);
    this.x = x;
    this.y = y;
    if (entity.hp < this.hp) this.begin(entity.hp > 0 ? 'hurt' : 'die', now);
    this.hp = entity.hp;
    // Nothing below may replace death with standing or walking.
    if (this.action === 'die') return;
    const isOver = now - this.actionAt >= rounds[this.action].seconds;
    // A strike or a hurt plays out its seconds even during a glide, unless begin replaces it.
    if (this.action !== 'stand' && this.action !== 'walk' && !isOver) return;
    this.action = share < 1 ? 'walk' : 'stand';
  }

  private setOff(now: number): void {
    const { x, y } = this.entity;
    const far = Math.hypot(x - this.x, y - this.y);
    this.turnTo(x - this.to.x, y - this.to.y);
    // Starts from where the actor is drawn, perhaps between two tiles, so a new step in mid-glide
    // does not jerk. Beyond 3 tiles it appears at the goal at once.
    this.from = far > 3 ? { x, y } : { x: this.x, y: this.y };
    this.to = { x, y };
    this.leftAt = now;
    this.seconds = far * secondsPerTile;
  }

  pictureOf(figure: Figure, now: number): Picture {
    const { frames, seconds } = rounds[this.action];
    // Walking goes by distance, not time, so the feet keep pace with the floor: 0.5 tiles give
    // 0.45 of a round, frame 3 of 8. Dying stops at 0.999 * 7, the last frame, instead of starting
    // again.
    const passed = this.action === 'walk' ? this.walked * 0.9 : (now - this.actionAt) / seconds;
    const share = this.action === 'die' ? Math.min(0.999, passed) : passed % 1;
    return pictureOf(figure, this.action, Math.floor(share * frames), this.direction);
  }

  /**
   * Takes milliseconds on the same clock as lunge.start, not the seconds of update. The sine goes
   * out and back: full reach at half the duration, none at its end, where the lunge is dropped.
   */
  lungeAt(milliseconds: number): Place {
    if (!this.lunge) return { x: 0, y: 0 };
    const share = (milliseconds - this.lunge.start) / this.lunge.duration;
    if (share >= 1) this.lunge = null;
    const reach = share >= 0 && share < 1 ? Math.sin(share * Math.PI) : 0;
    return this.lunge ? { x: this.lunge.lx * reach, y: this.lunge.ly * reach } : { x: 0, y: 0 };
  }
}

const kept = new Map<string, Picture>();

function pictureOf({ key, zoom, pose }: Figure, action: Action, frame: number, direction: number): Picture {
  // Figures with equal keys share pictures, so whatever changes a look, zoom included, must change
  // the key.
  const name = `${key} ${action} ${frame} ${direction}`;
  let picture = kept.get(name);
  if (!picture) {
    const { frames } = rounds[action];
    // Death runs through to 1 (frame 6 of 7 is 6 / 6); the looping actions stop short of it (frame
    // 7 of 8 is 0.875), because 1 would repeat their start.
    const solids = pose(action, action === 'die' ? frame / (frames - 1) : frame / frames);
    const angle = (direction * 2 * Math.PI) / directions;
    const size = Math.round(116 * zoom);
    picture = {
      ...sculpt(solids, { width: size, height: size, x: size / 2, y: Math.round(size * 0.72), angle, zoom }),
      shadow: shadowOf(solids, 128, angle),
    };
    kept.set(name, picture);
  }
  return picture;
}

/** Draws ahead what will soon be needed, one picture a call; answers whether there is more to do. */
export function* foresee(figure: Figure): Generator<void> {
  for (const action of ['stand', 'walk', 'strike', 'hurt'] as const) {
    for (let direction = 0; direction < directions; direction++) {
      for (let frame = 0; frame < rounds[action].frames; frame++) {
        pictureOf(figure, action, frame, direction);
        yield;
      }
    }
  }
}

export const forgetPictures = (): void => kept.clear();

let scratch: Surface | undefined;

/** Draws a picture in coloured light. */
export function drawLit(
  target: CanvasRenderingContext2D,
  picture: HTMLCanvasElement,
  x: number,
  y: number,
  [red, green, blue]: Vector,
): void {
  const { width, height } = picture;
  if (!scratch || scratch.canvas.width < width || scratch.canvas.height < height)
    scratch = createSurface(Math.max(width, 200), Math.max(height, 200));
  const { canvas, context } = scratch;
  // Copying also wipes what an earlier, larger picture left on the shared surface.
  context.globalCompositeOperation = 'copy';
  context.drawImage(picture, 0, 0);
  context.globalCompositeOperation = 'multiply';
  const part = (value: number) => Math.round(255 * Math.min(1, 0.12 + value * 1.05));
  context.fillStyle = `rgb(${part(red)},${part(green)},${part(blue)})`;
  context.fillRect(0, 0, width, height);
  // The multiplied rectangle has also filled the clear pixels around the figure; this cuts it back
  // to the outline.
  context.globalCompositeOperation = 'destination-in';
  context.drawImage(picture, 0, 0);
  target.drawImage(canvas, 0, 0, width, height, x, y, width, height);
}
