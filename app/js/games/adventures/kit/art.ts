import { costumes } from './cast/costumes.ts';
import { icons } from './cast/icons.ts';
import { driveCostumes } from './drive/costumes.ts';
import { Buf } from './paint/buffer.ts';
import { C } from './paint/palette.ts';
import { Pen } from './paint/pen.ts';
import { blit, crop } from './paint/tools.ts';
import type { Case, Costume, Icon, Pose } from './records.ts';

export interface Sprite {
  buf: Buf;
  /** Where the foot point lies in it. */
  ox: number;
  oy: number;
}

/** A figure that nobody has painted yet. */
const stranger: Costume = {
  draw(pen) {
    pen.part(pen.cap(0, -8, 0, -34, 9, 7), C.stone);
    pen.part(pen.ell(0, -46, 9, 9), C.skin);
  },
};

/** Keeps at most so many pictures; a long walk through all rooms needs a few hundred. */
const mostKept = 1500;

/** The pictures of one case, laid over those of the series, each painted when it is first needed. */
export class Art {
  readonly costumes: Readonly<Record<string, Costume>>;
  readonly icons: Readonly<Record<string, Icon>>;
  private readonly sprites = new Map<string, Sprite>();
  private readonly small = new Map<string, Buf>();

  constructor(made: Pick<Case, 'COSTUMES' | 'ICONS'> = {}) {
    this.costumes = { ...driveCostumes, ...costumes, ...made.COSTUMES };
    this.icons = { ...icons, ...made.ICONS };
  }

  costume(id: string): Costume {
    return this.costumes[id] ?? stranger;
  }

  poseKey(id: string, o: Pose, scale: number): string {
    const walk = o.walk === undefined || o.walk < 0 ? -1 : Math.floor(o.walk * 8) % 8;
    const marks = [o.talk, o.blink, o.hypno, o.helmet].map((is) => (is ? 1 : 0));
    const key = [id, o.dir ?? 'e', walk, marks[0], o.act ?? '', ...marks.slice(1), o.v ?? '', Math.round(scale * 20)];
    const frame = o.frame === undefined ? '' : `f${o.frame}`;
    return `${key.join('|')}|${o.upside ? 'u' : ''}${frame}${o.anim === undefined ? '' : `a${o.anim}`}`;
  }

  /** The picture of a figure, with its foot point. */
  sprite(id: string, pose: Pose = {}, scale = 1): Sprite {
    const key = this.poseKey(id, pose, scale);
    const kept = this.sprites.get(key);
    if (kept) return kept;
    if (this.sprites.size >= mostKept) this.sprites.clear();
    const size = Math.ceil(130 * Math.max(1, scale));
    const buf = new Buf(size * 2, size * 2);
    this.costume(id).draw(new Pen(buf, size, size * 1.5, Math.round(scale * 20) / 20), pose, this);
    const { buf: cut, x, y } = crop(buf);
    let sprite: Sprite = { buf: cut, ox: size - x, oy: Math.round(size * 1.5) - y };
    if (pose.upside) sprite = turned(sprite);
    this.sprites.set(key, sprite);
    return sprite;
  }

  /** Draws a figure with its foot point there. */
  spr(frame: Buf, id: string, pose: Pose, scale: number, x: number, y: number): void {
    const { buf, ox, oy } = this.sprite(id, pose, scale);
    blit(frame, buf, x - ox, y - oy);
  }

  /** Draws another costume at the pen's origin, and tells what it covered. Whoever wears it is turned as a whole. */
  blitSprite(pen: Pen, id: string, pose: Pose = {}): { x: number; y: number; w: number; h: number } {
    const { buf, ox, oy } = this.sprite(id, { ...pose, upside: false }, Math.abs(pen.sx));
    const [x, y] = [Math.round(pen.ox - ox), Math.round(pen.oy - oy)];
    blit(pen.b, buf, x, y);
    return { x, y, w: buf.w, h: buf.h };
  }

  icon(id: string): Buf {
    let kept = this.small.get(id);
    if (!kept) {
      kept = new Buf(24, 20);
      const pen = new Pen(kept);
      const paint = this.icons[id];
      if (paint) paint(pen, this);
      else pen.part(pen.rect(6, 4, 12, 12), C.stone);
      this.small.set(id, kept);
    }
    return kept;
  }
}

/** Standing on the head, where the feet were. */
function turned({ buf, ox, oy }: Sprite): Sprite {
  const over = new Buf(buf.w, buf.h);
  for (let y = 0; y < buf.h; y++) over.px.set(buf.px.subarray(y * buf.w, (y + 1) * buf.w), (buf.h - 1 - y) * buf.w);
  return { buf: over, ox, oy: buf.h - 1 + (buf.h - oy) };
}
