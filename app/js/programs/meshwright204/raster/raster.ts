/*
 * Draws lines, points and polygons given in model space into the pixel buffer inherited from the
 * flat surface, beside which it keeps a depth for each pixel. A corner goes through the matrix to
 * clip coordinates, is cut or dropped where it lies behind the eye, is divided by w and set into
 * the viewport, and is then drawn within the clip rectangle. The matrix, viewport and depth
 * switches are shared state that the caller sets before drawing. Resizing puts them all back, so
 * they must be set after it. Loading the module also hangs the class on the suite object.
 */
import { identity, type Mat4, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { clampByte } from './colour.ts';
import { Surface } from './surface.ts';

/** Nearer to the eye than this nothing is drawn. */
const NEAR = 0.0001;

/** A corner on its way to the screen: clip coordinates, colour (0 to 1) and texture coordinates. */
interface ClipVertex {
  /**
   * The fourth number, w, is the one compared with NEAR. The coordinates are not yet divided by
   * it, so corners can still be mixed linearly.
   */
  c: [number, number, number, number];
  col?: readonly number[] | undefined;
  uv?: readonly number[] | undefined;
}

/**
 * A corner after the division: x and y in pixels, z as the depth that is compared. The old w is
 * kept because textures need it for true perspective.
 */
export interface ScreenVertex {
  x: number;
  y: number;
  z: number;
  w: number;
  col?: readonly number[] | undefined;
  uv?: readonly number[] | undefined;
}

/** Gives the pixel word for a texture coordinate and the colour there (0 to 1); alpha 0 leaves the pixel as it is. */
export type Shader = (u: number, v: number, red: number, green: number, blue: number) => number;

/** The frame buffer with lines, points and polygons in space. Depth grows away from the eye. */
export class Raster extends Surface {
  /**
   * Laid out like `buf`, top row first, so one index serves both. Infinity means that nothing has
   * been drawn there, and any finite depth passes.
   */
  depth = new Float32Array(1);
  vx = 0;
  vy = 0;
  vw = 1;
  vh = 1;
  mvp: Mat4 = identity();
  depthTest = false;
  depthWrite = true;
  /** Filled faces leave out every other pixel, so that what lies behind them is seen. */
  sieve = false;
  /** How far lines and points are lifted towards the eye, so that the edges of a face are seen on it. */
  depthOffset = 0;

  constructor(w = 1, h = 1) {
    super();
    // This must follow super(), since the field initialisers above run when super() returns and
    // would put the one-pixel depth buffer back.
    this.resize(w, h);
  }

  /**
   * The surface goes first because it rounds the size down and holds it to at least 1; the depth
   * buffer and the viewport rely on those corrected numbers.
   */
  override resize(w: number, h: number): void {
    super.resize(w, h);
    this.depth = new Float32Array(this.w * this.h).fill(Number.POSITIVE_INFINITY);
    this.setViewport(0, 0, this.w, this.h);
    this.mvp = identity();
    this.depthTest = false;
    this.depthWrite = true;
    this.depthOffset = 0;
    this.sieve = false;
  }

  /**
   * The viewport only places and scales the picture. It cuts nothing off; that is left to the clip
   * rectangle.
   */
  setViewport(x: number, y: number, w: number, h: number): void {
    this.vx = x;
    this.vy = y;
    this.vw = w;
    this.vh = h;
  }

  /** Forgets the depths inside the clip rectangle. */
  clearDepth(): void {
    for (let y = this.cy1; y <= this.cy2; y++) {
      const row = (this.h - 1 - y) * this.w;
      this.depth.fill(Number.POSITIVE_INFINITY, row + this.cx1, row + this.cx2 + 1);
    }
  }

  /**
   * The matrix is stored by columns, with the translation in places 12 to 14. The division by w is
   * left out, because a w near zero or below it must first be cut away.
   */
  private toClip([x, y, z]: readonly number[]): [number, number, number, number] {
    const m = this.mvp;
    return [
      m[0]! * x! + m[4]! * y! + m[8]! * z! + m[12]!,
      m[1]! * x! + m[5]! * y! + m[9]! * z! + m[13]!,
      m[2]! * x! + m[6]! * y! + m[10]! * z! + m[14]!,
      m[3]! * x! + m[7]! * y! + m[11]! * z! + m[15]!,
    ];
  }

  /**
   * Maps −1 to 1 onto the viewport: with vx = 0 and vw = 100, x / w = 0 lands on 50. Callers make
   * sure that w is at least NEAR, or points behind the eye would come out mirrored.
   */
  clipToScreen([x, y, z, w]: readonly number[]): Vec3 {
    return [this.vx + (x! / w! + 1) * 0.5 * this.vw, this.vy + (y! / w! + 1) * 0.5 * this.vh, z! / w!];
  }

  /** A model point as screen x, y and depth, or null behind the eye. */
  toScreen(point: readonly number[]): Vec3 | null {
    const clip = this.toClip(point);
    return clip[3] < NEAR ? null : this.clipToScreen(clip);
  }

  line3(a: readonly number[], b: readonly number[], colour: number, stipple = 0): void {
    let from = this.toClip(a);
    let to = this.toClip(b);
    if (from[3] < NEAR && to[3] < NEAR) return;
    // The line above has dealt with both ends being behind, so here at most one is, and the other
    // gives the cut a valid end to aim at.
    if (from[3] < NEAR) from = cutNear(from, to);
    else if (to[3] < NEAR) to = cutNear(to, from);
    const [x1, y1, z1] = this.clipToScreen(from);
    const [x2, y2, z2] = this.clipToScreen(to);
    if (this.depthTest) this.lineZ(x1, y1, z1, x2, y2, z2, colour, stipple);
    else this.line(x1, y1, x2, y2, colour, stipple);
  }

  /**
   * Compares each pixel with the stored depth but does not store its own, so lines do not hide
   * what is drawn later.
   */
  lineZ(x1: number, y1: number, z1: number, x2: number, y2: number, z2: number, colour: number, stipple = 0): void {
    if (!Number.isFinite(x1 + y1 + x2 + y2)) return;
    const inside = this.clipSeg(x1, y1, x2, y2);
    if (!inside) return;
    const long = Math.abs(x2 - x1) > Math.abs(y2 - y1);
    // How far along the whole segment a clipped end lies, measured on the longer axis for
    // accuracy. A segment without length gives 0 / 0, which becomes 0.
    const share = (x: number, y: number) => (long ? (x - x1) / (x2 - x1) : (y - y1) / (y2 - y1)) || 0;
    const [fromX, fromY, toX, toY] = inside.map(Math.round) as [number, number, number, number];
    const steps = Math.max(Math.abs(toX - fromX), Math.abs(toY - fromY));
    const fromZ = z1 + (z2 - z1) * share(inside[0], inside[1]) - this.depthOffset;
    const toZ = z1 + (z2 - z1) * share(inside[2], inside[3]) - this.depthOffset;
    for (let n = 0; n <= steps; n++) {
      if (stipple !== 0 && !((stipple >> (n & 15)) & 1)) continue;
      const t = steps === 0 ? 0 : n / steps;
      const x = Math.round(fromX + (toX - fromX) * t);
      const y = Math.round(fromY + (toY - fromY) * t);
      // The segment was clipped to a rectangle one pixel wider, so its ends may lie just outside.
      // Without this test such an x would spill into the neighbouring row of the buffer.
      if (x < this.cx1 || x > this.cx2 || y < this.cy1 || y > this.cy2) continue;
      const at = (this.h - 1 - y) * this.w + x;
      if (fromZ + (toZ - fromZ) * t <= this.depth[at]!) this.buf[at] = colour;
    }
  }

  point3(point: readonly number[], colour: number, size = 1): void {
    const screen = this.toScreen(point);
    if (screen) this.pointZ(screen, colour, size);
  }

  /**
   * Centres a square on the point: size 3 at x = 10 covers 9 to 11, size 4 covers 9 to 12. Points
   * are lifted twice as far as lines.
   */
  pointZ([x, y, z]: Vec3, colour: number, size: number): void {
    const left = Math.round(x - (size - 1) / 2);
    const low = Math.round(y - (size - 1) / 2);
    for (let py = Math.max(low, this.cy1); py < low + size && py <= this.cy2; py++) {
      for (let px = Math.max(left, this.cx1); px < left + size && px <= this.cx2; px++) {
        const at = (this.h - 1 - py) * this.w + px;
        if (!this.depthTest || z - 2 * this.depthOffset <= this.depth[at]!) this.buf[at] = colour;
      }
    }
  }

  /** Cuts away what lies behind the eye. */
  clipPoly(polygon: readonly ClipVertex[]): ClipVertex[] {
    const kept: ClipVertex[] = [];
    polygon.forEach((a, at) => {
      const b = polygon[(at + 1) % polygon.length]!;
      if (a.c[3] >= NEAR) kept.push(a);
      // An edge with its ends on different sides of the plane adds a corner where it crosses. A
      // triangle with one corner behind the eye thus becomes a quadrilateral, and one with two
      // behind stays a triangle; the order of corners is kept.
      if (a.c[3] >= NEAR === b.c[3] >= NEAR) return;
      const t = (NEAR - a.c[3]) / (b.c[3] - a.c[3]);
      const between = (from: readonly number[], to: readonly number[]) => from.map((v, i) => v + (to[i]! - v) * t);
      kept.push({
        c: between(a.c, b.c) as ClipVertex['c'],
        col: a.col && b.col ? between(a.col, b.col) : a.col,
        uv: a.uv && b.uv ? between(a.uv, b.uv) : a.uv,
      });
    });
    return kept;
  }

  polyClip(
    points: readonly (readonly number[])[],
    colour: number,
    colours?: readonly (readonly number[])[] | null,
    uvs?: readonly (readonly number[])[] | null,
    shader?: Shader | null,
  ): void {
    let polygon: ClipVertex[] = points.map((point, at) => ({
      c: this.toClip(point),
      col: colours?.[at],
      uv: uvs?.[at],
    }));
    // A polygon wholly behind the eye comes back empty and is dropped by the next line.
    if (polygon.some(({ c }) => c[3] < NEAR)) polygon = this.clipPoly(polygon);
    if (polygon.length < 3) return;
    const corners = polygon.map(({ c, col, uv }): ScreenVertex => {
      const [x, y, z] = this.clipToScreen(c);
      return { x, y, z, w: c[3], col, uv };
    });
    // Splits the polygon into a fan around its first corner: a quadrilateral becomes 0-1-2 and
    // 0-2-3. This is right only for convex polygons.
    for (let at = 2; at < corners.length; at++)
      this.triScreen(corners[0]!, corners[at - 1]!, corners[at]!, colour, shader);
  }

  /** Fills the pixels whose middle lies in the triangle. */
  triScreen(a: ScreenVertex, b: ScreenVertex, c: ScreenVertex, colour: number, shader?: Shader | null): void {
    // Twice the area, with a sign that depends on the winding. The divisions below cancel the
    // sign, so both sides of a face are drawn; triangles seen edge-on are left out before they
    // divide by almost zero.
    const area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    if (!Number.isFinite(area) || Math.abs(area) < 1e-9) return;
    // How depth changes with each pixel to the right and upwards.
    const zx = ((b.z - a.z) * (c.y - a.y) - (c.z - a.z) * (b.y - a.y)) / area;
    const zy = ((c.z - a.z) * (b.x - a.x) - (b.z - a.z) * (c.x - a.x)) / area;
    // The corners' colours as planes over the screen: their value at `a`, and their change to the right and upwards.
    const [ca, cb, cc] = [a.col, b.col, c.col];
    const coloured = Boolean(!shader && ca && cb && cc);
    let [rx, ry, gx, gy, bx, by] = [0, 0, 0, 0, 0, 0];
    if (!shader && ca && cb && cc) {
      const [ux, uy, vx, vy] = [b.x - a.x, b.y - a.y, c.x - a.x, c.y - a.y];
      const scale = 255 / area;
      const [r1, r2] = [(cb[0]! - ca[0]!) * scale, (cc[0]! - ca[0]!) * scale];
      const [g1, g2] = [(cb[1]! - ca[1]!) * scale, (cc[1]! - ca[1]!) * scale];
      const [b1, b2] = [(cb[2]! - ca[2]!) * scale, (cc[2]! - ca[2]!) * scale];
      rx = r1 * vy - r2 * uy;
      ry = r2 * ux - r1 * vx;
      gx = g1 * vy - g2 * uy;
      gy = g2 * ux - g1 * vx;
      bx = b1 * vy - b2 * uy;
      by = b2 * ux - b1 * vx;
    }
    const paint = shader ? this.painter(a, b, c, area, colour, shader) : null;
    const { buf, depth, depthTest, sieve } = this;
    // Depth is written only while it is also tested.
    const depthWrite = depthTest && this.depthWrite;
    // The lower bound belongs to the triangle and the upper does not: from y = 2 to 5, rows 2, 3
    // and 4 are filled. Neighbouring triangles therefore do not both draw a shared edge.
    const low = Math.max(this.cy1, Math.ceil(Math.min(a.y, b.y, c.y)));
    const high = Math.min(this.cy2, Math.ceil(Math.max(a.y, b.y, c.y)) - 1);
    for (let y = low; y <= high; y++) {
      let left = Number.POSITIVE_INFINITY;
      let right = Number.NEGATIVE_INFINITY;
      for (let side = 0; side < 3; side++) {
        const from = side === 0 ? a : side === 1 ? b : c;
        const to = side === 0 ? b : side === 1 ? c : a;
        // Skips sides that do not cross this row. Level sides are among them, so the division
        // below is never by zero, and a corner lying on the row is not counted against the rule
        // for the bounds.
        if (from.y <= y === to.y <= y) continue;
        const x = from.x + ((y - from.y) * (to.x - from.x)) / (to.y - from.y);
        if (x < left) left = x;
        if (x > right) right = x;
      }
      const first = Math.max(this.cx1, Math.ceil(left));
      const last = Math.min(this.cx2, Math.ceil(right) - 1);
      if (last < first) continue;
      const row = (this.h - 1 - y) * this.w;
      // Without depth, shader, colours or sieve the whole run has one word and can be filled at
      // once.
      if (!depthTest && !paint && !coloured && !sieve) {
        buf.fill(colour, row + first, row + last + 1);
        continue;
      }
      const [dx, dy] = [first - a.x, y - a.y];
      let z = a.z + dx * zx + dy * zy;
      let red = 0;
      let green = 0;
      let blue = 0;
      if (coloured) {
        red = ca![0]! * 255 + dx * rx + dy * ry;
        green = ca![1]! * 255 + dx * gx + dy * gy;
        blue = ca![2]! * 255 + dx * bx + dy * by;
      }
      for (let x = first; x <= last; x++, z += zx, red += rx, green += gx, blue += bx) {
        // The sieve drops pixels whose x + y is odd, in a chequered pattern. Their depth stays
        // untouched too, so faces behind show through even when drawn later.
        if ((depthTest && z > depth[row + x]!) || (sieve && (x + y) & 1)) continue;
        let word = colour;
        // Red sits in the lowest byte and alpha in the highest.
        if (coloured) word = 0xff000000 | (clampByte(blue) << 16) | (clampByte(green) << 8) | clampByte(red);
        else if (paint) word = paint(x, y);
        // A transparent pixel leaves the depth alone as well, so that a hole in a texture does not
        // hide later faces.
        if (word >>> 24 === 0) continue;
        buf[row + x] = word;
        if (depthWrite) depth[row + x] = z;
      }
    }
  }

  /** The colour at a pixel, from the corners' colours and texture coordinates in true perspective. */
  private painter(
    a: ScreenVertex,
    b: ScreenVertex,
    c: ScreenVertex,
    area: number,
    flat: number,
    shader: Shader,
  ): (x: number, y: number) => number {
    // Corners without a colour of their own take the flat colour, unpacked to 0 to 1.
    const white = [(flat & 255) / 255, ((flat >>> 8) & 255) / 255, ((flat >>> 16) & 255) / 255];
    const [ca, cb, cc] = [a.col ?? white, b.col ?? white, c.col ?? white];
    const none = [0, 0];
    const [ua, ub, uc] = [a.uv ?? none, b.uv ?? none, c.uv ?? none];
    return (x, y) => {
      // Each corner's share of the pixel is divided by its w, and the shares are then scaled to
      // add up to 1. Halfway on screen between a (w = 1) and b (w = 3) they are 0.5 and 0.167, so
      // b counts for 0.25: the middle on screen is nearer to a in space.
      let wb = (((x - a.x) * (c.y - a.y) - (c.x - a.x) * (y - a.y)) / area) * (1 / b.w);
      let wc = (((b.x - a.x) * (y - a.y) - (x - a.x) * (b.y - a.y)) / area) * (1 / c.w);
      const wa = (1 - wb * b.w - wc * c.w) * (1 / a.w);
      const sum = wa + wb + wc;
      wb /= sum;
      wc /= sum;
      const at = (from: readonly number[], second: readonly number[], third: readonly number[], i: number) =>
        from[i]! + (second[i]! - from[i]!) * wb + (third[i]! - from[i]!) * wc;
      const red = at(ca, cb, cc, 0);
      const green = at(ca, cb, cc, 1);
      const blue = at(ca, cb, cc, 2);
      return shader(at(ua, ub, uc, 0), at(ua, ub, uc, 1), red, green, blue);
    };
  }
}

/**
 * Needs one end on each side of the plane. The w is set to NEAR itself, not interpolated, so
 * rounding cannot leave it below the limit.
 */
function cutNear(behind: ClipVertex['c'], before: ClipVertex['c']): ClipVertex['c'] {
  const t = (NEAR - behind[3]) / (before[3] - behind[3]);
  const at = (i: 0 | 1 | 2) => behind[i] + (before[i] - behind[i]) * t;
  return [at(0), at(1), at(2), NEAR];
}

MW204.Raster = Raster;

declare module '../mw204.ts' {
  interface Suite {
    Raster: typeof Raster;
  }
}
