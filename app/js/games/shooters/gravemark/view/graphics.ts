import { doors } from './paint/doors.ts';
import { flats, moving } from './paint/flats.ts';
import type { Pic } from './paint/pic.ts';
import { skies } from './paint/sky.ts';
import { walls } from './paint/walls.ts';

/** A picture column by column, as the renderer walks through it. */
export interface Columns {
  w: number;
  h: number;
  cols: Uint8Array;
  ox: number;
  oy: number;
  dx: number;
  dy: number;
}

export function columnsOf({ w, h, px, ox, oy, dx, dy }: Pic): Columns {
  const cols = new Uint8Array(w * h);
  for (let y = 0; y < h; y++) for (let x = 0; x < w; x++) cols[x * h + y] = px[y * w + x]!;
  return { w, h, cols, ox, oy, dx, dy };
}

const painters: Readonly<Record<string, () => Pic>> = { ...walls, ...doors, ...flats, ...skies };

/** All pictures by name. Textures are painted when a level first asks for them. */
export class Graphics {
  readonly sprites = new Map<string, Columns>();
  readonly hud = new Map<string, Columns>();
  private readonly painted = new Map<string, Columns>();

  isPainted(name: string): boolean {
    return this.painted.has(name);
  }

  has(name: string): boolean {
    return Object.hasOwn(painters, name);
  }

  texture(name: string): Columns {
    let texture = this.painted.get(name);
    if (!texture) {
      const paint = painters[name];
      if (!paint) throw new Error(`No texture is called ${name}`);
      texture = columnsOf(paint());
      this.painted.set(name, texture);
    }
    return texture;
  }

  /** Every picture that belongs to a name: floors that move have several. */
  momentsOf(name: string): readonly string[] {
    return moving[name] ?? [name];
  }

  /** The picture that a floor shows at this moment. */
  flat(name: string, leveltime: number): Columns {
    const moments = moving[name];
    return this.texture(moments ? moments[(leveltime >> 3) % moments.length]! : name);
  }
}
