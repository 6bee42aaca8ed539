/*
 * Paints a paper map of the city onto its own canvas and shows part of it over the game picture.
 * The sheet is painted on the first draw and kept; after that a draw only places it and adds live
 * signs on top. Opening, keys and moving change nothing but a step of nearness and a centre in
 * city units, and draw brings both within bounds before using them. Paths and lettering on the
 * sheet are given in city units, while dots, arrow and legend are in pixels of the page.
 */
import { paint } from '#kits/games/pictures.ts';
import type { City } from '../rules/city.ts';
import { clamp, type Spot } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { size } from '../rules/plan.ts';
import { linePath, type Pen, ringPath } from './ground.ts';

/** Pixels of the map for one of the city. */
const scale = 0.14;

/** The plan of the city as it is sold at the station: out of date, but with the pond. */
const paintMap = (city: City): HTMLCanvasElement =>
  paint(size.width * scale, size.height * scale, (pen) => {
    // From here the pen works in city units, so later layers cover earlier ones and a 128px letter
    // comes out about 18 pixels high.
    pen.fillStyle = '#e4dcc2';
    pen.scale(scale, scale);
    pen.fillRect(0, 0, size.width, size.height);
    pen.fillStyle = '#cfd6ae';
    for (const item of city.ground) {
      if (item.t !== 'lawn') continue;
      pen.beginPath();
      ringPath(pen, item.ring);
      pen.fill();
    }
    pen.fillStyle = '#9cc0d4';
    for (const ring of city.water) {
      pen.beginPath();
      ringPath(pen, ring);
      pen.fill();
    }
    // All roads are drawn 40 wider in the dark tone first and in their own colour afterwards.
    // Finishing one pass before the other keeps the edge of one road from cutting across another
    // at a crossing.
    for (const [by, colour] of [
      [40, '#a89a78'],
      [0, '#fdf8e8'],
    ] as const)
      for (const road of city.roads) {
        pen.strokeStyle = road.kind === 'side' || road.kind === 'lane' || by ? colour : '#f4d884';
        // Narrow roads are widened to stay visible: a width of 60 gives 70, with an edge pass of
        // 110, while 100 gives 90 and 130.
        pen.lineWidth = Math.max(70, road.w * 0.9) + by;
        pen.lineCap = 'round';
        pen.beginPath();
        linePath(pen, road.pts);
        pen.stroke();
      }
    for (const building of city.buildings) {
      pen.fillStyle = building.name ? '#b8745c' : '#c4b694';
      pen.beginPath();
      ringPath(pen, building.rings[0]!);
      pen.fill();
    }
    names(pen, city);
    signs(pen, city);
  });

function names(pen: Pen, { roads }: City): void {
  const told = new Set<string>();
  pen.font = '128px Arial, sans-serif';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  const byLength = [...roads].sort(
    (a, b) => b.pts[2]! + b.pts[3]! - b.pts[0]! - b.pts[1]! - (a.pts[2]! + a.pts[3]! - a.pts[0]! - a.pts[1]!),
  );
  for (const { name, pts, closed, kind } of byLength) {
    // A street may consist of several roads with one name; the first that comes up in the sorted
    // order carries the label. Closed roads and lanes are skipped before the name is noted, so
    // they don't use it up.
    if (told.has(name) || closed || kind === 'lane') continue;
    told.add(name);
    const angle = Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!);
    pen.save();
    pen.translate((pts[0]! + pts[2]!) / 2, (pts[1]! + pts[3]!) / 2);
    pen.rotate(angle);
    pen.lineWidth = 30;
    pen.strokeStyle = 'rgba(253,248,232,0.9)';
    // The last argument squeezes a longer name into 1300 units; outline and filling need the same
    // limit to lie on each other.
    pen.strokeText(name, 0, 0, 1300);
    pen.fillStyle = '#4a4030';
    pen.fillText(name, 0, 0, 1300);
    pen.restore();
  }
}

/** What one finds by its roof. Where two would run into each other, the later one goes up or down. */
function signs(pen: Pen, { buildings }: City): void {
  const high = 190;
  pen.font = 'bold 170px Arial, sans-serif';
  const taken: { x: number; y: number; half: number }[] = [];
  for (const { sign, cx: x, cy } of buildings) {
    if (!sign) continue;
    const half = pen.measureText(sign.text).width / 2 + 40;
    const isFree = (y: number) =>
      taken.every((one) => Math.abs(one.y - y) >= high || Math.abs(one.x - x) >= one.half + half);
    // Rows are tried outward from the building's own. With a sign already at 1000 and too near
    // sideways, one for 1000 moves to 1190, exactly one row off. When all seven rows are taken it
    // stays at its own place and overlaps.
    const y = cy + high * ([0, 1, -1, 2, -2, 3, -3].find((lines) => isFree(cy + lines * high)) ?? 0);
    taken.push({ x, y, half });
    pen.lineWidth = 44;
    pen.strokeStyle = 'rgba(253,248,232,0.92)';
    pen.strokeText(sign.text, x, y);
    pen.fillStyle = '#a03020';
    pen.fillText(sign.text, x, y);
  }
}

/**
 * The letters are explained to the player in the legend, so the two must change together. A garage
 * of a kind not listed here gets no dot.
 */
const garageSigns: Readonly<Record<string, readonly [string, string]>> = {
  spray: ['#3a7a9c', 'М'],
  bomb: ['#b8442c', 'П'],
  arms: ['#4a5a3c', 'О'],
  export: ['#b08a30', 'Э'],
};

/** How near one holds it: pixels of the page for one of the city; the first is all that fits. */
const near = [0, 0.1, 0.16];
const legend = [
  '☎ звонит таксофон   М малярка   П пиротехники   О оружие   Э экспорт   ● дело',
  'Колесо, + и −: ближе и дальше   Стрелки: в сторону   Esc: сложить',
];

/** The map over the whole picture, with where one is and where one should be. */
export class CityMap {
  private picture: HTMLCanvasElement | undefined;
  /**
   * Index into near; press keeps it within the list, and open leaves it as it was last time.
   */
  private step = 1;
  private x = 0;
  private y = 0;

  /** Opens around somebody. */
  open({ x, y }: Spot): void {
    Object.assign(this, { x, y });
  }

  /** Answers whether the key was for the map. */
  press(code: string): boolean {
    const by = /^(WheelUp|Equal|NumpadAdd)$/.test(code) ? 1 : /^(WheelDown|Minus|NumpadSubtract)$/.test(code) ? -1 : 0;
    this.step = clamp(this.step + by, 0, near.length - 1);
    return by !== 0;
  }

  /** Moves the part that is seen, by so many pixels of the page. */
  move(right: number, down: number): void {
    // The first step holds 0, which can't be divided by, so 0.1 stands in for it. At 0.1 a push of
    // 50 pixels moves the centre by 500 city units.
    const zoom = near[this.step] || near[1]!;
    this.x += right / zoom;
    this.y += down / zoom;
  }

  draw(pen: Pen, width: number, height: number, game: Game, time: number): void {
    this.picture ??= paintMap(game.city);
    pen.fillStyle = 'rgba(12,12,18,0.86)';
    pen.fillRect(0, 0, width, height);
    const [w, h] = [width - 24, height - 62];
    // The scale at which the whole sheet fits is the lower limit. If that is 0.12, step 1 is shown
    // at 0.12 too, and only step 2 goes nearer.
    const zoom = Math.max(near[this.step]!, Math.min(w / size.width, h / size.height));
    // What is seen never leaves the sheet.
    const [wide, high] = [Math.min(w, size.width * zoom), Math.min(h, size.height * zoom)];
    // The centre keeps half of the visible width from either side. Once the whole width is visible
    // both limits meet in the middle of the city.
    this.x = clamp(this.x, wide / zoom / 2, size.width - wide / zoom / 2);
    this.y = clamp(this.y, high / zoom / 2, size.height - high / zoom / 2);
    pen.save();
    pen.translate(width / 2, 12 + h / 2);
    pen.beginPath();
    pen.rect(-wide / 2, -high / 2, wide, high);
    pen.clip();
    pen.imageSmoothingEnabled = true;
    pen.drawImage(this.picture, -this.x * zoom, -this.y * zoom, size.width * zoom, size.height * zoom);
    const place = (spot: Spot): Spot => ({ x: (spot.x - this.x) * zoom, y: (spot.y - this.y) * zoom });
    /** What calls from beyond the edge is seen at the edge. */
    const within = (spot: Spot): Spot => {
      // The limit lies 12 pixels inside the sheet, so a dot for something far away isn't cut by
      // the clip. Garages use place directly and vanish beyond the edge.
      const { x, y } = place(spot);
      return { x: clamp(x, 12 - wide / 2, wide / 2 - 12), y: clamp(y, 12 - high / 2, high / 2 - 12) };
    };
    const { world, city } = game;
    for (const garage of Object.values(city.garages)) {
      const [colour, letter] = garageSigns[garage.kind] ?? [];
      if (colour) dot(pen, place(garage), 7, colour, letter);
    }
    for (const phone of world.ringing) dot(pen, within(city.places[phone]!), 8 + Math.sin(time * 6), '#e0a020', '☎');
    for (const marker of game.markers())
      if (!marker.phone) dot(pen, within(marker), 8 + 2 * Math.sin(time * 6), '#e83a2a');
    // Must come last before restore, since arrow shifts and turns the pen without putting it back.
    // In a car the car's heading counts, not the player's own.
    arrow(pen, within({ x: world.px, y: world.py }), (world.player.car ?? world.player).a);
    pen.restore();
    pen.textAlign = 'center';
    pen.fillStyle = '#e8e0c8';
    for (const [row, text] of legend.entries()) {
      pen.font = '13px Arial, sans-serif';
      pen.font = `${Math.min(13, (13 * w) / pen.measureText(text).width)}px Arial, sans-serif`;
      pen.fillText(text, width / 2, height - 30 + row * 19);
    }
    pen.textAlign = 'left';
  }
}

function dot(pen: Pen, { x, y }: Spot, r: number, colour: string, letter = ''): void {
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fillStyle = colour;
  pen.fill();
  pen.strokeStyle = '#1a1a20';
  pen.lineWidth = 1.5;
  pen.stroke();
  pen.fillStyle = '#fff';
  pen.font = 'bold 10px Arial, sans-serif';
  pen.textAlign = 'center';
  pen.fillText(letter, x, y + 3.5);
}

function arrow(pen: Pen, { x, y }: Spot, angle: number): void {
  pen.translate(x, y);
  pen.rotate(angle);
  pen.beginPath();
  pen.moveTo(12, 0);
  pen.lineTo(-8, -8);
  pen.lineTo(-4, 0);
  pen.lineTo(-8, 8);
  pen.closePath();
  pen.fillStyle = '#1a5ad0';
  pen.fill();
  pen.strokeStyle = '#fff';
  pen.lineWidth = 2;
  pen.stroke();
}
