/*
 * Draws buildings as leaning walls with windows, a roof and perhaps a sign, using a projection
 * that is handed in with each call. For a frame, seen picks the buildings in view, draw paints
 * each one, and shine then lights windows again once the picture has been darkened. draw queues
 * those lights in a list that shine empties, so the two belong together. Colours, main direction
 * and the inner circle are worked out once per building and kept by its id. The roof itself is
 * chosen by a key from a table of painters, which share the helpers for blocks, ridges and
 * stripes.
 */
import type { Building, City } from '../rules/city.ts';
import { hash2, inRings, M, type Ring } from '../rules/core.ts';
import { eachEdge, edgeDistance } from '../rules/shapes.ts';
import { light, type Pen } from './ground.ts';
import { darker, lighter, mixed } from './tints.ts';

/** A point of the world at a height, as the camera sees it. */
export type Project = (x: number, y: number, z: number) => readonly [number, number];

/** Windows of a wall: every so many pixels one of such a width and height, from so high above the floor. */
interface Windows {
  every: number;
  wide: number;
  /**
   * A share of one storey's height, like from; every and wide are lengths along the wall.
   */
  high: number;
  from: number;
  glass: string;
  trim?: string;
  ledge?: string;
  /**
   * One balcony for this many windows.
   */
  balcony?: number;
}
/**
 * Keyed by the building's style. A style that is not listed gets plain walls.
 */
const windows: Readonly<Record<string, Windows>> = {
  a: { every: 31, wide: 12, high: 0.52, from: 0.28, glass: '#39434c', trim: '#f0ead8', ledge: '#f0e8d0' },
  b: { every: 34, wide: 13, high: 0.56, from: 0.25, glass: '#3a444e', trim: '#efe6cc', ledge: '#f2ead4', balcony: 5 },
  c: { every: 33, wide: 17, high: 0.46, from: 0.3, glass: '#40505c', ledge: '#8a7a70', balcony: 3 },
  d: { every: 34, wide: 19, high: 0.46, from: 0.3, glass: '#44545f', ledge: '#8a9090', balcony: 4 },
  e: { every: 27, wide: 9, high: 0.4, from: 0.34, glass: '#3a3c3a', trim: '#d8e0d8', ledge: '#5a4630' },
};

interface Look {
  /** Walls in the sun's direction are lighter; eight directions are enough. */
  walls: readonly string[];
  roof: string;
  edge: string;
  axis: readonly [number, number];
  /**
   * Filled in by innerCircle at its first call for this building.
   */
  ic?: [number, number, number];
}

/** The unit direction of a building's longest side. */
export function mainAxis({ rings }: Pick<Building, 'rings'>): [number, number] {
  // Starts with the x direction, which remains if every edge has no length. Only a strictly longer
  // edge replaces it, so the first of equal sides wins and nothing is divided by zero.
  let [best, longest] = [[1, 0] as [number, number], 0];
  eachEdge(rings[0]!, (ax, ay, bx, by) => {
    const length = Math.hypot(bx - ax, by - ay);
    if (length > longest) [best, longest] = [[(bx - ax) / length, (by - ay) / length], length];
  });
  return best;
}

/** The part of a segment inside a box. */
export function clipSeg(...args: readonly [number, number, number, number, number, number, number, number]) {
  const [ax, ay, bx, by, x0, y0, x1, y1] = args;
  const [dx, dy] = [bx - ax, by - ay];
  let [t0, t1] = [0, 1];
  // Each pair is one side of the box. A negative p means the segment is entering there and raises
  // the start, a positive one means it is leaving and lowers the end. From (-10, 5) to (10, 5) in
  // a box from 0 to 10, the left side gives -10 / -20 = 0.5 and the right one 20 / 20 = 1, so the
  // result is [0.5, 1].
  for (const [p, q] of [
    [-dx, ax - x0],
    [dx, x1 - ax],
    [-dy, ay - y0],
    [dy, y1 - ay],
  ] as const) {
    // The segment runs parallel to this side: it is either outside altogether or not limited by
    // it.
    if (p === 0) {
      if (q < 0) return null;
      continue;
    }
    const t = q / p;
    if (p < 0) t0 = Math.max(t0, t);
    else t1 = Math.min(t1, t);
  }
  // Shares of the segment, not coordinates. Null covers a miss, where the end lies before the
  // start, and also a mere touch.
  return t1 - t0 < 1e-4 ? null : ([t0, t1] as [number, number]);
}

/** Houses whose walls lean away from the middle of the picture. */
export class Bldg {
  private readonly city: City;
  /**
   * Entries are never renewed, so a building whose wall, roof colour or outline changes later
   * keeps its old look.
   */
  private readonly looks = new Map<number, Look>();
  /**
   * Nothing is ever added to it: it is the empty list for chunks that have no buildings, which
   * saves making a new one for each.
   */
  private readonly found: number[] = [];
  private readonly awake: (() => void)[] = [];

  constructor(city: City) {
    this.city = city;
  }

  /** Lights what was drawn since the last time. */
  shine(pen: Pen): void {
    // Taking all entries out at once means that each light shines for one frame only. They still
    // hold the projection of the draw that queued them, so this belongs to the same frame; without
    // it the list would keep growing after dusk. The name light here is the queued function, not
    // the sun's direction.
    for (const light of this.awake.splice(0)) light();
    pen.setLineDash([]);
  }

  lookOf(building: Building): Look {
    let look = this.looks.get(building.id);
    if (!look) {
      const wall = building.wall ?? '#a8a498';
      // Entry number at is for a wall facing at times 45 degrees, and draw must count its
      // directions the same way. A wall edge-on to the sun is darkened by 0.12, and one turned
      // away by up to half of the sun value more.
      const walls = Array.from({ length: 8 }, (_, at) => {
        const angle = (at * Math.PI) / 4;
        const sun = Math.cos(angle) * light[0] + Math.sin(angle) * light[1];
        return sun > 0 ? lighter(wall, sun * 0.28) : darker(wall, 0.12 - sun * 0.5);
      });
      const roof = building.roofC ?? '#6a6864';
      look = { walls, roof, edge: lighter(roof, 0.24), axis: mainAxis(building) };
      this.looks.set(building.id, look);
    }
    return look;
  }

  /** A large circle inside of the outline. */
  innerCircle(building: Building): [x: number, y: number, r: number] {
    const look = this.lookOf(building);
    if (look.ic) return look.ic;
    const { bb, rings, cx, cy } = building;
    // At most about 40 steps along the longer side, so a huge building costs no more than a medium
    // one, and never finer than M.
    const step = Math.max(M, Math.max(bb[2] - bb[0], bb[3] - bb[1]) / 40);
    let best: [number, number, number] = [cx, cy, 0];
    const scan = (x0: number, y0: number, x1: number, y1: number, by: number) => {
      for (let y = y0; y <= y1; y += by)
        for (let x = x0; x <= x1; x += by) {
          if (!inRings(x, y, rings)) continue;
          // Distance to the nearest edge of any ring, so a courtyard limits the circle just as the
          // outer wall does.
          const away = Math.min(...rings.map((ring) => edgeDistance(ring, x, y)));
          if (away > best[2]) best = [x, y, away];
        }
    };
    scan(bb[0], bb[1], bb[2], bb[3], step);
    const [x, y] = best;
    // The second pass looks one coarse step around the best point, six times as finely. If the
    // first pass found nothing inside, the radius is still 0 and the search starts from the
    // building's centre.
    scan(x - step, y - step, x + step, y + step, step / 6);
    return (look.ic = best);
  }

  /** Those whose boxes lie in the view, once each. */
  seen(x0: number, y0: number, x1: number, y1: number): Building[] {
    const { bChunks, bChunkSize: size, buildings } = this.city;
    // A building can be listed in several chunks. The set keeps it from being drawn twice, and the
    // ids serve as indexes into buildings.
    const ids = new Set<number>();
    for (let cy = Math.floor(y0 / size); cy <= Math.floor(y1 / size); cy++)
      for (let cx = Math.floor(x0 / size); cx <= Math.floor(x1 / size); cx++)
        for (const id of bChunks.get(`${cx},${cy}`) ?? this.found) ids.add(id);
    return Array.from(ids, (id) => buildings[id]!);
  }

  /** `dusk` from 0 to 1 lights windows. */
  draw(pen: Pen, building: Building, proj: Project, eye: { x: number; y: number; zoom: number }, dusk: number): void {
    const look = this.lookOf(building);
    const { rings, h, style } = building;
    // Zoomed out to 0.25 or less, windows are left out altogether.
    const pattern = eye.zoom > 0.25 ? windows[style] : undefined;
    for (const ring of rings)
      eachEdge(ring, (ax, ay, bx, by) => {
        // Seen are the walls that look towards the middle.
        if ((bx - ax) * (eye.y - ay) - (by - ay) * (eye.x - ax) >= 0) return;
        // Two corners on the ground, then the two above them in reverse order, so the outline runs
        // around the wall without crossing itself.
        const [a, b, c, d] = [proj(ax, ay, 0), proj(bx, by, 0), proj(bx, by, h), proj(ax, ay, h)];
        pen.beginPath();
        pen.moveTo(...a);
        pen.lineTo(...b);
        pen.lineTo(...c);
        pen.lineTo(...d);
        // The wall's outward direction in eighths of a turn; adding 8 before the remainder keeps
        // it from being negative. A wall running along +x has the angle -90 degrees, which is -2,
        // and becomes 6, the entry for 270 degrees.
        const facing = Math.round((Math.atan2(-(bx - ax), by - ay) / Math.PI) * 4 + 8) % 8;
        pen.fillStyle = look.walls[facing]!;
        pen.fill();
        // How far the roof line is from the ground line on the screen: the area they span divided
        // by the base. With a base of 100 and a roof edge shifted by (20, -30), it is 3000 / 100 =
        // 30. A base of no length divides by 1 instead.
        const deep =
          Math.abs((c[0] - b[0]) * (b[1] - a[1]) - (c[1] - b[1]) * (b[0] - a[0])) /
          (Math.hypot(b[0] - a[0], b[1] - a[1]) || 1);
        if (pattern && deep > 5) this.windows(pen, building, pattern, [ax, ay, bx, by], proj, { deep, dusk, facing });
      });
    // Comes after all walls, since the roof has to cover whatever lies behind it.
    this.roof(pen, building, look, proj);
    if (building.sign) letters(pen, building, proj, dusk);
  }

  /** A row of windows is a dashed line: floor by floor it grows with the wall. */
  private windows(
    pen: Pen,
    building: Building,
    { every, wide, high, from, glass, trim, ledge, balcony }: Windows,
    [ax, ay, bx, by]: readonly [number, number, number, number],
    proj: Project,
    { deep, dusk, facing }: { deep: number; dusk: number; facing: number },
  ): void {
    const length = Math.hypot(bx - ax, by - ay);
    // 14 is kept free of windows. A wall of 100 with one every 31 has floor(86 / 31) = 2, and a
    // width of 12 makes rest 19 + 9.5 = 28.5, which is where the first one begins.
    const count = Math.floor((length - 14) / every);
    if (count < 1) return;
    const { lv, h, seed } = building;
    const floors = Math.max(1, Math.round(lv));
    const floor = h / floors;
    const rest = (length - count * every) / 2 + (every - wide) / 2;
    const [ux, uy] = [(bx - ax) / length, (by - ay) / length];
    // One row is a single thick stroke, as wide as the windows are high. Dashes are in world
    // lengths and are scaled by how long this line is on the screen, which has to be measured anew
    // for each height because the wall widens upwards. The offset moves the start of the line, so
    // the first dash is always a window.
    const row = (z: number, width: number, colour: string, dashes: readonly number[], offset: number) => {
      const [one, two] = [proj(ax + ux * offset, ay + uy * offset, z), proj(bx, by, z)];
      const scale = Math.hypot(two[0] - one[0], two[1] - one[1]) / Math.max(1, length - offset);
      pen.setLineDash(dashes.map((dash) => dash * scale));
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.beginPath();
      pen.moveTo(...one);
      pen.lineTo(...two);
      pen.stroke();
    };
    const tall = (deep / floors) * high;
    const tone = facing > 0 && facing < 5 ? 0.3 : 0;
    for (let at = 0; at < floors; at++) {
      // The middle of the window, as a stroke spreads to both sides of its line. With from 0.28
      // and high 0.52 it lies at 0.54 of the storey.
      const z = floor * (at + from + high / 2);
      // The frame goes under the glass. It is 4 longer and starts 2 earlier, so it stands out by 2
      // on both sides of each window.
      if (trim && tall > 3.4) row(z, tall + 2.2, darker(trim, tone + 0.06), [wide + 4, every - wide - 4], rest - 2);
      row(z, tall, glass, [wide, every - wide], rest);
      // Balconies begin on the second floor and need a wall with enough windows. The odd or even
      // id moves the first one by a window, so neighbours differ.
      if (balcony && at > 0 && tall > 3 && count >= balcony)
        row(
          floor * (at + 0.14),
          tall * 0.5,
          darker(building.wall ?? '#aaaaaa', 0.16 + tone * 0.6),
          [wide + 8, every * balcony - wide - 8],
          rest - 4 + every * (1 + (building.id % 2)),
        );
      if (dusk > 0.15) {
        // Chosen by building, floor and wall rather than by time, so the same windows are lit in
        // every frame. The offset is a whole number of windows and the dashes repeat after gap of
        // them, so light falls exactly on glass: with 31, 12 and a gap of 3 it is 12 on and 81
        // off.
        const gap = 2 + Math.floor(hash2(building.id, at, facing) * 4);
        const offset = rest + every * Math.floor(hash2(at, building.id, 6) * gap);
        const colour = seed > 0.5 ? '#ffd88a' : '#ffb860';
        const dashes = [wide, every * gap - wide];
        row(z, tall, colour, dashes, offset);
        // Night falls over the picture afterwards; those who are awake shine through it.
        this.awake.push(() => row(z, tall, colour, dashes, offset));
      }
    }
    // Otherwise the ledges here and the roof's edge would come out dashed.
    pen.setLineDash([]);
    if (ledge) {
      pen.strokeStyle = darker(ledge, tone + 0.1);
      pen.lineWidth = Math.max(1, deep * 0.02);
      pen.beginPath();
      for (const z of building.style === 'd' || building.style === 'e'
        ? Array.from({ length: floors - 1 }, (_, at) => floor * (at + 1))
        : [floor * 0.98, h - 3]) {
        pen.moveTo(...proj(ax, ay, z));
        pen.lineTo(...proj(bx, by, z));
      }
      pen.stroke();
    }
  }

  private roof(pen: Pen, building: Building, look: Look, proj: Project): void {
    const { rings, h, roof } = building;
    const path = (ring: Ring, z: number) => {
      for (let at = 0; at < ring.length; at += 2) {
        const point = proj(ring[at]!, ring[at + 1]!, z);
        if (at) pen.lineTo(...point);
        else pen.moveTo(...point);
      }
      pen.closePath();
    };
    pen.beginPath();
    for (const ring of rings) path(ring, h);
    pen.fillStyle = look.roof;
    // With this rule inner rings become holes, whichever way round their points run.
    pen.fill('evenodd');
    pen.strokeStyle = look.edge;
    pen.lineWidth = 2;
    pen.stroke();
    // An unknown key gets the flat roof. The circle is passed as a function because finding it
    // takes a scan of the building, and most roofs never ask for it.
    (roofs[roof] ?? roofs.f!)({ pen, building, look, proj, circle: () => this.innerCircle(building) });
  }
}

/** A board on a roof, on stilts; after dark it is lit, but for one letter. */
export function letters(pen: Pen, { sign, h, id }: Building, proj: Project, dusk: number, isGlow = false): void {
  // Needs a building that has a sign; draw checks that before calling.
  const { text, x, y, a, long } = sign!;
  const high = h + 30;
  const [sx, sy] = proj(x, y, high);
  const [ex, ey] = proj(x + Math.cos(a) * 100, y + Math.sin(a) * 100, high);
  // How large one world length appears at the board's height, measured over 100 of them along the
  // text.
  const scale = Math.hypot(ex - sx, ey - sy) / 100;
  pen.save();
  pen.translate(sx, sy);
  pen.rotate(a);
  pen.scale(scale, scale);
  pen.font = '900 31px "Arial Black", Arial, "Liberation Sans", sans-serif';
  pen.textAlign = 'left';
  pen.textBaseline = 'middle';
  const width = pen.measureText(text).width;
  // Shrinks a text that is too long, but never stretches a short one: 280 wide on a board of 200
  // gives 200 / 300, about 0.67.
  const fit = Math.min(1, long / (width + 20));
  pen.scale(fit, fit);
  if (!isGlow) {
    pen.fillStyle = 'rgba(16,18,28,0.78)';
    pen.fillRect(-width / 2 - 9, -19, width + 18, 38);
  }
  // Fixed by the id, so it is the same letter every night.
  const dark = id % text.length;
  const before = pen.measureText(text.slice(0, dark)).width;
  const colour = ['#ff6a50', '#ffd060', '#70d0ff', '#90e088'][id % 4]!;
  pen.fillStyle = dusk > 0.2 ? colour : '#f4ecd8';
  // One letter is always out.
  if (dusk <= 0.2) pen.fillText(text, -width / 2, 1);
  else {
    pen.fillText(text.slice(0, dark), -width / 2, 1);
    // Measured with the dark letter included, so the rest of the text stays where it would be if
    // all of it were lit. With isGlow, board and dark letter are left out and only the shining
    // letters are drawn.
    const after = pen.measureText(text.slice(0, dark + 1)).width;
    pen.fillText(text.slice(dark + 1), after - width / 2, 1);
    if (!isGlow) {
      pen.fillStyle = '#3a3440';
      pen.fillText(text[dark]!, before - width / 2, 1);
    }
  }
  pen.restore();
}

interface Roof {
  pen: Pen;
  building: Building;
  look: Look;
  proj: Project;
  circle(): [number, number, number];
}

const quad = (pen: Pen, colour: string, points: readonly (readonly [number, number])[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [at, point] of points.entries()) {
    if (at) pen.lineTo(...point);
    else pen.moveTo(...point);
  }
  pen.fill();
};

/** A small block on a roof: a stair's end, a vent, a chimney. */
function block(
  { pen, proj, building }: Roof,
  x: number,
  y: number,
  w: number,
  d: number,
  high: number,
  colour: string,
): void {
  const { h } = building;
  // w and d are half sizes: 13 and 10 make a block of 26 by 20 around x, y.
  const corners = [
    [x - w, y - d],
    [x + w, y - d],
    [x + w, y + d],
    [x - w, y + d],
  ] as const;
  const low = corners.map(([px, py]) => proj(px, py, h));
  const top = corners.map(([px, py]) => proj(px, py, h + high));
  for (let at = 0; at < 4; at++) {
    const next = (at + 1) % 4;
    quad(pen, darker(colour, at === 0 || at === 1 ? 0.18 : 0.5), [low[at]!, low[next]!, top[next]!, top[at]!]);
  }
  quad(pen, colour, top);
}

const ridge = (roof: Roof, rise: number) => {
  const { pen, building, look, proj } = roof;
  const { h } = building;
  const ring = building.rings[0]!;
  // Works for four corners only. Any other outline keeps the flat fill that was drawn before.
  if (ring.length !== 8) return;
  const corner = (at: number) => [ring[(at * 2) % 8]!, ring[(at * 2 + 1) % 8]!] as const;
  const side = (at: number) => Math.hypot(corner(at + 1)[0] - corner(at)[0], corner(at + 1)[1] - corner(at)[1]);
  // Starts at the corner from which a to b is a long side, so that the ridge runs lengthwise.
  const from = side(0) >= side(1) ? 0 : 1;
  const [a, b, c, d] = [corner(from), corner(from + 1), corner(from + 2), corner(from + 3)];
  const [long, short] = [side(from), side(from + 1)];
  // How far the ridge's ends are drawn in, as a share of the length. A house of 100 by 40 gets
  // 0.2, so its ridge runs from 0.2 to 0.8; a square one is held at 0.46, which leaves a short
  // ridge instead of a point.
  const inner = Math.min(0.46, (short * 0.5) / long);
  const middle = (one: readonly [number, number], two: readonly [number, number]) =>
    [(one[0] + two[0]) / 2, (one[1] + two[1]) / 2] as const;
  const [west, east] = [middle(a, d), middle(b, c)];
  const between = (share: number) =>
    [west[0] + (east[0] - west[0]) * share, west[1] + (east[1] - west[1]) * share] as const;
  const [left, right] = [between(inner), between(1 - inner)];
  const low = (point: readonly [number, number]) => proj(point[0], point[1], h);
  const high = (point: readonly [number, number]) => proj(point[0], point[1], h + rise);
  const tone = (nx: number, ny: number) => {
    const sun = (nx * light[0] + ny * light[1]) / 0.65;
    return sun > 0 ? lighter(look.roof, sun * 0.26) : darker(look.roof, -sun * 0.3);
  };
  const [ux, uy] = [(b[0] - a[0]) / long, (b[1] - a[1]) / long];
  quad(pen, tone(uy, -ux), [low(a), low(b), high(right), high(left)]);
  quad(pen, tone(-uy, ux), [low(c), low(d), high(left), high(right)]);
  quad(pen, tone(ux, uy), [low(b), low(c), high(right)]);
  quad(pen, tone(-ux, -uy), [low(d), low(a), high(left)]);
  pen.strokeStyle = look.edge;
  pen.lineWidth = 1;
  pen.beginPath();
  pen.moveTo(...high(left));
  pen.lineTo(...high(right));
  pen.stroke();
  if (building.kind !== 'house') return;
  for (const share of building.seed > 0.4 ? [0.3, 0.7] : [0.55]) {
    const [x, y] = between(share);
    // The copy lifts the base to 0.7 of the rise without touching the city's own building. With a
    // rise of 32 the chimney ends at 22.4 + 15 = 37.4, a little above the ridge.
    block({ ...roof, building: { ...building, h: h + rise * 0.7 } }, x, y, 5, 5, 15, '#9a6650');
  }
};

/** Stripes across a roof: tents, glass, saw teeth. */
const stripes = ({ pen, building, look, proj }: Roof, every: number, colours: readonly string[]) => {
  const ring = building.rings[0]!;
  // Takes the first, second and fourth corner: stripes follow one side and reach across along the
  // other, so the outline should be a four-cornered one.
  const [ax, ay, bx, by, , , dx, dy] = ring as unknown as number[] as [
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  const length = Math.hypot(bx - ax, by - ay);
  const count = Math.max(2, Math.round(length / every));
  for (let at = 0; at < count; at++) {
    // Each stripe fills half of its share, and the roof's own colour shows in the other half. A
    // side of 100 with one every 21 gets 5 stripes, 10 wide and 10 apart.
    const [from, to] = [at / count, (at + 0.5) / count];
    const point = (share: number, side: 0 | 1) =>
      proj(ax + (bx - ax) * share + (dx - ax) * side, ay + (by - ay) * share + (dy - ay) * side, building.h);
    quad(pen, colours[at % colours.length] ?? look.edge, [point(from, 0), point(to, 0), point(to, 1), point(from, 1)]);
  }
};

const roofs: Readonly<Record<string, (roof: Roof) => void>> = {
  f(roof) {
    const { building, circle, look, pen, proj } = roof;
    if (building.area < 60) return;
    const [x, y, r] = circle();
    const [ux, uy] = look.axis;
    // The block's corners are about 16.4 from its middle, so it fits well inside a circle of more
    // than 26.
    if (r > 26) block(roof, x, y, 13, 10, 22, mixed(look.roof, '#b0a898', 0.5));
    const reach = Math.min(170, building.area / 12);
    for (const [at, share] of [-0.8, -0.35, 0.4, 0.85].entries()) {
      const off = (hash2(building.id, at, 4) - 0.5) * r * 0.9;
      const [px, py] = [x + ux * reach * share - uy * off, y + uy * reach * share + ux * off];
      // Places are guessed along the main direction, so on an angled building or one with a yard
      // some fall outside the roof and are dropped.
      if (!inRings(px, py, building.rings)) continue;
      if (at % 2) block(roof, px, py, 4, 4, 8, '#8a8a86');
      else if (building.kind !== 'house') continue;
      else {
        // Whoever has a television has a fishbone on the roof.
        pen.strokeStyle = '#2c2c2e';
        pen.lineWidth = 1;
        pen.beginPath();
        const [foot, top] = [proj(px, py, building.h), proj(px, py, building.h + 34)];
        pen.moveTo(...foot);
        pen.lineTo(...top);
        for (const bar of [-6, -2, 2, 6]) {
          pen.moveTo(top[0] + bar, top[1] - 5);
          pen.lineTo(top[0] + bar, top[1] + 5);
        }
        pen.moveTo(top[0] - 7, top[1]);
        pen.lineTo(top[0] + 7, top[1]);
        pen.stroke();
      }
    }
  },
  p: (roof) => ridge(roof, roof.building.style === 'b' ? 26 : 32),
  d({ pen, building, proj, look }) {
    const { bb, cx, cy, h } = building;
    const r = Math.min(bb[2] - bb[0], bb[3] - bb[1]) / 2;
    // Seven discs laid on each other, each narrower and higher than the last, along a quarter of
    // an ellipse. With r = 50 the fourth has a radius of about 39 and stands about 13 above the
    // walls. Its size on the screen comes from projecting a point on its rim.
    for (let ring = 0; ring < 7; ring++) {
      const share = ring / 7;
      const [x, y] = proj(cx, cy, h + r * 0.42 * Math.sin((share * Math.PI) / 2));
      const [ex] = proj(cx + r * Math.cos((share * Math.PI) / 2), cy, h + r * 0.42 * Math.sin((share * Math.PI) / 2));
      pen.fillStyle =
        ring % 2 && building.kind === 'circus'
          ? '#e8dcc0'
          : lighter(look.roof, share * (building.kind === 'heap' ? 0.1 : 0.4));
      pen.beginPath();
      pen.arc(x, y, Math.abs(ex - x), 0, 7);
      pen.fill();
    }
  },
  s({ pen, building, proj, look }) {
    const { cx, cy, h } = building;
    const top = proj(cx, cy, h + 95);
    // One triangle from each edge to a shared tip 95 above the walls, shaded by how far that side
    // is turned to the sun.
    eachEdge(building.rings[0]!, (ax, ay, bx, by) => {
      const sun = ((by - ay) * light[0] - (bx - ax) * light[1]) / Math.hypot(bx - ax, by - ay);
      quad(pen, sun > 0 ? lighter(look.roof, sun * 0.5) : darker(look.roof, -sun * 0.6), [
        proj(ax, ay, h),
        proj(bx, by, h),
        top,
      ]);
    });
    pen.fillStyle = '#d8402c';
    pen.beginPath();
    pen.arc(...top, 3, 0, 7);
    pen.fill();
  },
  w: (roof) => stripes(roof, 48, [lighter(roof.look.roof, 0.34)]),
  t: (roof) => stripes(roof, 21, ['#f0e8d8']),
  g: (roof) => stripes(roof, 26, ['#d8f0e8']),
  r: (roof) => stripes(roof, 30, [darker(roof.look.roof, 0.3)]),
  c({ pen, building, proj }) {
    const { cx, cy, h, bb } = building;
    const [x, y] = proj(cx, cy, h);
    const [ex] = proj(cx + (bb[2] - bb[0]) * 0.3, cy, h);
    pen.fillStyle = '#0c0a0a';
    pen.beginPath();
    pen.arc(x, y, Math.abs(ex - x), 0, 7);
    pen.fill();
  },
};
