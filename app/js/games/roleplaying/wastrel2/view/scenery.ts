/*
 * Turns the layout's things, the temple's containers and its doors into pieces that can be drawn
 * and, but for pillars and open doors, tested for cover. Unlit photographs are kept for good,
 * while their lit copies last until the light changes. light() has to run before pieces() yields
 * any furniture, because the list starts empty. Doors are gathered anew by each call of pieces(),
 * which also starts and advances their opening from the time it is given.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Vector } from '#lib/vector.ts';
import { layout } from '../rules/layout.ts';
import type { WastrelTemple } from '../rules/temple.ts';
import { drawLit } from './actors.ts';
import { doorModel } from './doors.ts';
import type { Ground } from './ground.ts';
import { propOf } from './props.ts';
import { type Sprite, sculpt, shadowOf } from './sculpt.ts';

interface Piece {
  x: number;
  y: number;
  /** At the middle of its tile. */
  draw(context: CanvasRenderingContext2D, x: number, y: number): void;
  /** Whether it is seen so far from the middle of its tile. A pillar only hides the floor behind it. */
  covers?(x: number, y: number): boolean;
}

const doorSeconds = 0.9;
const doorSteps = 10;
/**
 * The offset counts from the model's origin, so the sprite's own origin is added to find the
 * pixel. In the frame below, an offset of (0, -100) reads pixel (60, 0), and (0, 30) falls under
 * the picture and counts as empty.
 */
const isSolidAt = ({ canvas, x, y }: Sprite, fromX: number, fromY: number): boolean => {
  const [atX, atY] = [Math.round(fromX + x), Math.round(fromY + y)];
  if (atX < 0 || atY < 0 || atX >= canvas.width || atY >= canvas.height) return false;
  return canvas.getContext('2d')!.getImageData(atX, atY, 1, 1).data[3]! > 127;
};
const frame = { width: 120, height: 130, x: 60, y: 100 };

/** What stands in the temple and never walks: furniture, containers and doors, each in the light of its place. */
export class Scenery {
  private readonly temple: WastrelTemple;
  private readonly ground: Ground;
  private readonly pillar: HTMLCanvasElement;
  private furniture: Piece[] = [];
  /**
   * Not tinted, so a change of light leaves these valid.
   */
  private readonly photos = new Map<string, { sprite: Sprite; shadow: Sprite }>();
  /**
   * The time at which a door was first seen open; a closed door has no entry.
   */
  private readonly opened = new Map<string, number>();
  private readonly doorPictures = new Map<string, { lit: Sprite; shape: Sprite }>();

  constructor(temple: WastrelTemple, ground: Ground, pillar: HTMLCanvasElement) {
    this.temple = temple;
    this.ground = ground;
    this.pillar = pillar;
  }

  /** The light has changed: what stands in it is tinted anew when it is next seen. */
  light(): void {
    this.doorPictures.clear();
    // Containers are copied here, so a change to their list shows after the next light(). They
    // have no direction of their own and get turn 0.
    const standing = [...layout.things, ...this.temple.containers.map((container) => ({ ...container, turn: 0 }))];
    this.furniture = standing.map(({ kind, x, y, turn = 0 }): Piece => {
      let lit: Sprite | undefined;
      return {
        x,
        y,
        draw: (target, left, top) => {
          lit ??= kind === 'pillar' ? this.pillarAt(x, y) : this.furnitureAt(kind, turn, x, y);
          target.drawImage(lit.canvas, left - lit.x, top - lit.y);
        },
        ...(kind !== 'pillar' && {
          // Asks the unlit photograph, because the lit picture also holds the shadow, which must
          // hide nothing.
          covers: (atX: number, atY: number) => isSolidAt(this.photograph(kind, turn).sprite, atX, atY),
        }),
      };
    });
  }

  private pillarAt(x: number, y: number): Sprite {
    const { width, height } = this.pillar;
    const { canvas, context } = createSurface(width, height);
    drawLit(context, this.pillar, 0, 0, this.ground.light.at(x + 0.9, y + 1.1));
    return { canvas, x: width / 2, y: 66 };
  }

  private furnitureAt(kind: string, turn: number, x: number, y: number): Sprite {
    const { sprite, shadow } = this.photograph(kind, turn);
    const { canvas, context } = createSurface(sprite.canvas.width, sprite.canvas.height);
    context.save();
    context.globalAlpha = 0.4;
    // Lays the flat shadow onto the slanted floor: 10 pixels along the map's x axis become about
    // 7.1 to the right and 3.5 down. It is painted before the furniture, which therefore stands on
    // top of it.
    context.transform(Math.SQRT1_2, Math.SQRT1_2 / 2, -Math.SQRT1_2, Math.SQRT1_2 / 2, sprite.x, sprite.y);
    context.drawImage(shadow.canvas, -shadow.x, -shadow.y);
    context.restore();
    const { light } = this.ground;
    // Light is taken in the middle of the tile and just beyond its two front sides, and the
    // strongest sum of the three wins. Sums of 0.9, 1.5 and 1.2 choose the second.
    const around = [light.at(x + 0.5, y + 0.5), light.at(x + 0.5, y + 1.3), light.at(x + 1.3, y + 0.5)];
    const strength = ([red, green, blue]: Vector) => red + green + blue;
    const brightest = around.reduce((best, one) => (strength(one) > strength(best) ? one : best));
    drawLit(context, sprite.canvas, 0, 0, brightest);
    return { ...sprite, canvas };
  }

  /** A kind of furniture is photographed once for each way it stands. */
  private photograph(kind: string, turn: number): { sprite: Sprite; shadow: Sprite } {
    const key = `${kind} ${turn}`;
    let photo = this.photos.get(key);
    if (!photo) {
      // A kind without a prop gives an empty model, and so a blank picture instead of an error.
      const solids = propOf(kind)?.model() ?? [];
      const angle = (turn * Math.PI) / 2;
      photo = { sprite: sculpt(solids, { ...frame, angle }), shadow: shadowOf(solids, 160, angle) };
      this.photos.set(key, photo);
    }
    return photo;
  }

  pieces(now: number): Piece[] {
    return [
      ...this.furniture,
      ...this.temple.doors.map((door) => this.doorPiece(door.id, door.isOpen, door.x, door.y, now)),
    ];
  }

  private doorPiece(id: string, isOpen: boolean, x: number, y: number, now: number): Piece {
    // Closing forgets the time, so the next opening starts from the beginning. A door that is
    // already open when first seen swings open too.
    if (!isOpen) this.opened.delete(id);
    else if (!this.opened.has(id)) this.opened.set(id, now);
    const since = isOpen ? now - this.opened.get(id)! : 0;
    // Rounded up to tenths, which limits a door to eleven pictures per light. After 0.2 seconds
    // the share is 0.22, which becomes 0.3.
    const open = Math.ceil(Math.min(1, since / doorSeconds) * doorSteps) / doorSteps;
    const key = `${id} ${open}`;
    let picture = this.doorPictures.get(key);
    if (!picture) {
      const angle = id === 'door_store' ? Math.PI / 2 : 0;
      const { canvas, context } = createSurface(frame.width, frame.height);
      const shape = sculpt(doorModel(id, open), { ...frame, angle });
      drawLit(context, shape.canvas, 0, 0, this.ground.light.at(x + 0.5, y + 1.2));
      picture = { lit: { canvas, x: frame.x, y: frame.y }, shape };
      this.doorPictures.set(key, picture);
    }
    const { lit, shape } = picture;
    // A door stops covering as soon as it counts as open, even while its picture is still
    // swinging.
    return {
      x,
      y,
      draw: (target, left, top) => target.drawImage(lit.canvas, left - lit.x, top - lit.y),
      ...(!isOpen && { covers: (atX: number, atY: number) => isSolidAt(shape, atX, atY) }),
    };
  }
}
