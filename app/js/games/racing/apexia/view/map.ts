/*
 * Draws the city map in two sizes. The constructor paints land, parks, buildings, streets and rail
 * once into a picture of five metres to a pixel, and later drawing copies from it. The small
 * window turns that picture under a fixed car, while the whole page keeps it upright, moves and
 * zooms it, and replaces the streets with fresh lines when close. World x runs to the right and z
 * downwards, and each view has its own function from metres to pixels.
 */
import { clamp } from '../core/math.ts';
import type { Route } from '../festival/route.ts';
import { PARKS } from '../map/places.ts';
import type { World } from '../world/world.ts';

type Pen = CanvasRenderingContext2D;
/** Metres of a pixel. */
const STEP = 5;

interface Placed {
  x: number;
  z: number;
  yaw: number;
}
export interface Pin {
  x: number;
  z: number;
  col: string;
  r?: number;
  /** Stays at the rim when it is beyond it. */
  isFar?: boolean;
}
export interface MiniState {
  veh: Placed;
  pins?: readonly Pin[];
  route?: Route | null;
  /**
   * Stretch of the route to draw, as distances along it. Both default to 0.
   */
  from?: number;
  to?: number;
}
interface MapMarker {
  kind: string;
  x: number;
  z: number;
  col: string;
  r?: number;
}
export interface MapState {
  /** The middle of the view, pixels of a metre, and the cursor. */
  cx: number;
  cz: number;
  zoom: number;
  x: number;
  z: number;
  veh: Placed;
  markers: readonly MapMarker[];
  near: MapMarker | undefined;
  gps: Route | null;
  waypoint: { x: number; z: number } | null;
}

/** The city on paper: small beside the gauges, and whole when one asks for it. */
export class CityMap {
  readonly picture: HTMLCanvasElement;
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    const { b } = world;
    const width = (b.x1 - b.x0) / STEP;
    const height = (b.z1 - b.z0) / STEP;
    this.picture = Object.assign(document.createElement('canvas'), { width, height });
    const pen = this.picture.getContext('2d')!;
    // Has to come first, because putImageData overwrites pixels instead of painting over them.
    this.land(pen, width, height);
    const at = (x: number, z: number): [number, number] => [(x - b.x0) / STEP, (z - b.z0) / STEP];
    pen.fillStyle = 'rgba(96,134,84,0.75)';
    for (const { poly, plaza } of PARKS) {
      if (plaza) continue;
      pen.beginPath();
      // On an empty path lineTo acts as moveTo, so the first corner needs no special case; filling
      // closes the outline.
      for (const [x, z] of poly) pen.lineTo(...at(x, z));
      pen.fill();
    }
    pen.fillStyle = 'rgba(140,128,112,0.5)';
    for (const { poly, h } of world.buildings) {
      // Low buildings are left out of the picture.
      if (h < 6) continue;
      pen.beginPath();
      for (const [x, z] of poly) pen.lineTo(...at(x, z));
      pen.fill();
    }
    pen.lineCap = pen.lineJoin = 'round';
    // Ranks go up, so larger roads lie over smaller ones. Within a rank the dark edges of all
    // roads come before the surfaces, so crossings join without a line through them.
    for (const rank of [0, 1, 2, 3]) {
      for (const [colour, more] of [
        ['#3c4248', 1.6],
        [rank === 3 ? '#f2cf86' : rank ? '#f4f2ea' : '#cabf9f', 0],
      ] as const) {
        pen.strokeStyle = colour;
        for (const { k, pts, hw } of world.edges) {
          if (k.rank !== rank) continue;
          // A half width of 4 metres gives 8 / 5 = 1.6 pixels, and the dark pass 3.2, which leaves
          // 0.8 showing on each side.
          pen.lineWidth = Math.max(1.2, (hw * 2) / STEP) + more;
          pen.beginPath();
          for (const [x, z] of pts) pen.lineTo(...at(x, z));
          pen.stroke();
        }
      }
    }
    pen.strokeStyle = '#50565c';
    pen.lineWidth = 1.4;
    // The dashes stay set on this pen, so solid lines have to be drawn before.
    pen.setLineDash([5, 3]);
    pen.beginPath();
    for (const [x, z] of world.rail.pts) pen.lineTo(...at(x, z));
    pen.stroke();
  }

  private land(pen: Pen, width: number, height: number): void {
    const image = pen.createImageData(width, height);
    const { world } = this;
    const { b } = world;
    // The index moves by four, one byte each for red, green, blue and opacity.
    for (let y = 0, at = 0; y < height; y++) {
      for (let x = 0; x < width; x++, at += 4) {
        const h = world.sample(world.h, b.x0 + x * STEP, b.z0 + y * STEP);
        const isWoods = world.biome[world.gi(b.x0 + x * STEP, b.z0 + y * STEP)] === 3;
        // The height is tested first, so woods below zero are painted blue as well.
        const colour = h < 0 ? [92, 132, 162] : isWoods ? [128, 150, 112] : [186, 184, 168];
        image.data.set([...colour, 255], at);
      }
    }
    pen.putImageData(image, 0, 0);
  }

  /** Lines of a course, as the map shows them. */
  private way(c: Pen, route: Route, from: number, to: number, put: (x: number, z: number) => [number, number]): void {
    c.beginPath();
    // A point at every 9 along the course: from 0 to 100 the last one is at 99. Nothing is drawn
    // when to is less than from.
    for (let s = from; s <= to; s += 9) {
      const p = route.point(s);
      c.lineTo(...put(p.x, p.z));
    }
    c.stroke();
  }

  /** A round window with the car in its middle, going up. */
  drawMini(
    c: Pen,
    left: number,
    top: number,
    size: number,
    { veh, pins = [], route, from = 0, to = 0 }: MiniState,
    s: number,
  ): void {
    const { b } = this.world;
    const { x, z, yaw } = veh;
    const r = size / 2;
    c.save();
    c.beginPath();
    c.arc(left + r, top + r, r, 0, 7);
    // This fill also shows where the window reaches past the edge of the picture.
    c.fillStyle = '#5c84a2';
    c.fill();
    // Holds for everything up to the matching restore, so the picture, the route and the pins stay
    // inside the circle.
    c.clip();
    // The car sits below the middle by 0.22 of the radius, which shows more of the road ahead.
    c.translate(left + r, top + r + r * 0.22);
    // Turning the world against the car's yaw makes its heading point up.
    c.rotate(-yaw);
    // Screen pixels for one picture pixel, that is for 5 metres. A window of 146s has a radius of
    // 73s, or 73 / 1.5 * 5 = about 243 metres.
    const k = 1.5 * s;
    // The scaling is for the picture alone. Route and pins get k through at, so their line widths
    // are not enlarged.
    c.save();
    c.scale(k, k);
    c.drawImage(this.picture, -(x - b.x0) / STEP, -(z - b.z0) / STEP);
    c.restore();
    const at = (px: number, pz: number): [number, number] => [((px - x) / STEP) * k, ((pz - z) / STEP) * k];
    if (route) {
      c.strokeStyle = '#e8401e';
      c.lineWidth = 4 * s;
      c.lineCap = c.lineJoin = 'round';
      this.way(c, route, from, to, at);
    }
    const edge = r * 0.9;
    // A pin's radius is in screen units and does not grow with the map.
    for (const { x: px, z: pz, col, r: wide = 4, isFar } of pins) {
      let [mx, my] = at(px, pz);
      // In the frame of the window, where up is forward.
      const away = Math.hypot(mx, my + r * 0.22);
      if (away > edge) {
        if (!isFar) continue;
        [mx, my] = [(mx * edge) / away, (my * edge) / away];
      }
      c.fillStyle = col;
      c.strokeStyle = 'rgba(16,20,24,0.85)';
      c.lineWidth = 1.6 * s;
      c.beginPath();
      c.arc(mx, my, wide * s, 0, 7);
      c.fill();
      c.stroke();
    }
    // Drops the clip and the turn, so the rim is drawn at its full width and the arrow points
    // straight up.
    c.restore();
    c.save();
    c.strokeStyle = 'rgba(10,14,18,0.75)';
    c.lineWidth = 3 * s;
    c.beginPath();
    c.arc(left + r, top + r, r, 0, 7);
    c.stroke();
    c.translate(left + r, top + r + r * 0.22);
    arrow(c, 8 * s);
    c.restore();
  }

  /** As much of it as the page of the map asks for. */
  drawWhole(c: Pen, w: number, h: number, state: MapState): void {
    const { picture, world } = this;
    const { b } = world;
    const { cx, cz, zoom, veh, markers, near, gps, waypoint } = state;
    // Zoom is pixels per metre: at 0.5 on a width of 800, a point 100 metres right of the middle
    // lands at x = 450.
    const at = (px: number, pz: number): [number, number] => [(px - cx) * zoom + w / 2, (pz - cz) * zoom + h / 2];
    c.fillStyle = '#5c84a2';
    c.fillRect(0, 0, w, h);
    c.drawImage(picture, ...at(b.x0, b.z0), (b.x1 - b.x0) * zoom, (b.z1 - b.z0) * zoom);
    // At 0.32 a pixel of the picture covers 1.6 on the screen; beyond that it would look coarse,
    // so the streets are drawn over it as lines.
    if (zoom > 0.32) this.streets(c, state, w, h, at);
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    c.lineJoin = 'round';
    const size = clamp(10 + zoom * 12, 11, 20);
    // Street names start at 0.6, so between there and 0.7 both kinds of names show.
    if (zoom < 0.7) {
      c.font = `700 ${size}px Arial`;
      c.lineWidth = 3;
      c.strokeStyle = 'rgba(244,242,232,0.85)';
      c.fillStyle = '#24303a';
      for (const { name, poly } of world.districts) {
        // The plain mean of the corners, so a side with many points draws the name towards it.
        const middle = [0, 1].map((axis) => poly.reduce((sum, point) => sum + point[axis]!, 0) / poly.length);
        const [x, y] = at(middle[0]!, middle[1]!);
        // The pale outline goes first, so the filled letters stay sharp on top of it.
        c.strokeText(name, x, y);
        c.fillText(name, x, y);
      }
    }
    if (gps) {
      c.strokeStyle = '#e8401e';
      c.lineWidth = 5;
      c.lineCap = 'round';
      this.way(c, gps, 0, gps.total, at);
    }
    for (const marker of markers) {
      const [x, y] = at(marker.x, marker.z);
      // The margin keeps markers whose middle is just outside but whose shape still reaches in.
      if (x < -80 || y < -80 || x > w + 80 || y > h + 80) continue;
      // Compares objects, not places: near must be the very entry from markers.
      const isNear = marker === near;
      c.strokeStyle = isNear ? '#fff' : 'rgba(16,20,24,0.9)';
      c.lineWidth = isNear ? 3 : 2;
      c.fillStyle = marker.col;
      c.beginPath();
      if (marker.r) {
        c.globalAlpha = 0.3;
        c.arc(x, y, marker.r * zoom, 0, 7);
        c.fill();
        // Set back before the shared stroke below, so an area is faint but its rim is solid.
        c.globalAlpha = 1;
      } else if (marker.kind === 'ev') {
        // Corners at quarter turns, 9 pixels out, make a square standing on its tip.
        for (let k = 0; k < 4; k++) c.lineTo(x + Math.cos((k * Math.PI) / 2) * 9, y + Math.sin((k * Math.PI) / 2) * 9);
        c.closePath();
        c.fill();
      } else {
        c.arc(x, y, marker.kind === 'op' ? 8 : 5, 0, 7);
        c.fill();
      }
      c.stroke();
    }
    if (waypoint) {
      const [x, y] = at(waypoint.x, waypoint.z);
      c.strokeStyle = '#e8401e';
      c.lineWidth = 4;
      c.beginPath();
      c.arc(x, y, 11, 0, 7);
      c.stroke();
    }
    c.save();
    c.translate(...at(veh.x, veh.z));
    // The page does not turn, so here the arrow takes the yaw.
    c.rotate(veh.yaw);
    arrow(c, 12);
    c.restore();
    const [mx, my] = at(state.x, state.z);
    c.strokeStyle = '#10161c';
    c.lineWidth = 2;
    c.beginPath();
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      // Leaves the inner 5 pixels free, so the spot under the cursor can be seen.
      c.moveTo(mx + dx * 5, my + dy * 5);
      c.lineTo(mx + dx * 14, my + dy * 14);
    }
    c.stroke();
  }

  /** From near, streets are lines with names, and not the pixels of a small picture. */
  private streets(
    c: Pen,
    { cx, cz, zoom }: MapState,
    w: number,
    h: number,
    at: (x: number, z: number) => [number, number],
  ): void {
    // Half the view in metres: 800 pixels at a zoom of 0.5 reach 800 metres to each side.
    const [rx, rz] = [w / zoom / 2, h / zoom / 2];
    // Keeps an edge whose bounding box overlaps the view, even if none of its points lies inside.
    const seen = this.world.edges.filter(
      ({ x0, x1, z0, z1 }) => x1 > cx - rx && x0 < cx + rx && z1 > cz - rz && z0 < cz + rz,
    );
    c.lineCap = c.lineJoin = 'round';
    // Two passes over all streets, dark edges and then surfaces, so that crossings stay open.
    for (const [more, paint] of [
      [2.4, () => '#3c4248'],
      [0, (rank: number) => (rank === 3 ? '#f2cf86' : rank ? '#f4f2ea' : '#cabf9f')],
    ] as const)
      for (const { k, pts, hw } of seen) {
        c.strokeStyle = paint(k.rank);
        c.lineWidth = Math.max(1.5, hw * 2 * zoom) + more;
        c.beginPath();
        for (const [x, z] of pts) c.lineTo(...at(x, z));
        c.stroke();
      }
    if (zoom < 0.6) return;
    const named = new Set<string>();
    c.font = `600 ${clamp(zoom * 12, 10, 15)}px Arial`;
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    c.fillStyle = '#24303a';
    for (const { name, pts, len } of seen) {
      // A name is written once, on the first visible piece at least 90 pixels long. Shorter pieces
      // do not use it up.
      if (named.has(name) || len * zoom < 90) continue;
      named.add(name);
      // The name sits on the segment around the middle point: with five points, between the second
      // and the third.
      const k = pts.length >> 1;
      const [a, b] = [at(...pts[Math.max(0, k - 1)]!), at(...pts[k]!)];
      let angle = Math.atan2(b[1] - a[1], b[0] - a[0]);
      // Half a turn more keeps the words from standing on their heads: 120 degrees becomes 300,
      // which reads upwards to the right.
      if (Math.abs(angle) > Math.PI / 2) angle += Math.PI;
      c.save();
      c.translate((a[0] + b[0]) / 2, (a[1] + b[1]) / 2);
      c.rotate(angle);
      c.fillText(name, 0, 0, len * zoom);
      c.restore();
    }
  }
}

/**
 * Draws around the origin with the tip up, so the caller moves and turns the canvas first. The tip
 * is 1.1 * r ahead, and the point at 0.5 cuts a notch into the tail.
 */
function arrow(c: Pen, r: number): void {
  c.fillStyle = '#e8401e';
  c.strokeStyle = '#fff';
  c.lineWidth = r * 0.2;
  c.beginPath();
  for (const [x, y] of [
    [0, -1.1],
    [0.75, 0.9],
    [0, 0.5],
    [-0.75, 0.9],
  ] as const)
    c.lineTo(x * r, y * r);
  c.closePath();
  c.fill();
  c.stroke();
}
