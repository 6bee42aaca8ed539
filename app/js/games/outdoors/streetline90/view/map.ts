import { paint } from '#kits/games/pictures.ts';
import type { City } from '../rules/city.ts';
import type { Game } from '../rules/game.ts';
import { size } from '../rules/plan.ts';
import { linePath, type Pen, ringPath } from './ground.ts';

/** Pixels of the map for one of the city. */
const scale = 0.1;

/** The plan of the city as it is sold at the station: out of date, but with the pond. */
export const paintMap = (city: City): HTMLCanvasElement =>
  paint(size.width * scale, size.height * scale, (pen) => {
    pen.fillStyle = '#e4dcc2';
    pen.fillRect(0, 0, 4000, 4000);
    pen.scale(scale, scale);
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
    for (const [by, colour] of [
      [40, '#a89a78'],
      [0, '#fdf8e8'],
    ] as const)
      for (const road of city.roads) {
        pen.strokeStyle = road.kind === 'side' || road.kind === 'lane' || by ? colour : '#f4d884';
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
    if (told.has(name) || closed || kind === 'lane') continue;
    told.add(name);
    const angle = Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!);
    pen.save();
    pen.translate((pts[0]! + pts[2]!) / 2, (pts[1]! + pts[3]!) / 2);
    pen.rotate(angle);
    pen.lineWidth = 30;
    pen.strokeStyle = 'rgba(253,248,232,0.9)';
    pen.strokeText(name, 0, 0, 1300);
    pen.fillStyle = '#4a4030';
    pen.fillText(name, 0, 0, 1300);
    pen.restore();
  }
}

/** What one finds by its roof. */
function signs(pen: Pen, { buildings }: City): void {
  pen.font = 'bold 170px Arial, sans-serif';
  for (const { sign, cx, cy } of buildings) {
    if (!sign) continue;
    pen.lineWidth = 44;
    pen.strokeStyle = 'rgba(253,248,232,0.92)';
    pen.strokeText(sign.text, cx, cy);
    pen.fillStyle = '#a03020';
    pen.fillText(sign.text, cx, cy);
  }
}

const garageSigns: Readonly<Record<string, readonly [string, string]>> = {
  spray: ['#3a7a9c', 'М'],
  bomb: ['#b8442c', 'П'],
  arms: ['#4a5a3c', 'О'],
  export: ['#b08a30', 'Э'],
};

/** The map over the whole picture, with where one is and where one should be. */
export function drawMap(pen: Pen, w: number, h: number, picture: HTMLCanvasElement, game: Game, time: number): void {
  pen.fillStyle = 'rgba(12,12,18,0.86)';
  pen.fillRect(0, 0, w, h);
  const fit = Math.min((w - 24) / picture.width, (h - 58) / picture.height);
  const [left, top] = [(w - picture.width * fit) / 2, 12];
  pen.imageSmoothingEnabled = true;
  pen.drawImage(picture, left, top, picture.width * fit, picture.height * fit);
  const place = (x: number, y: number) => [left + x * scale * fit, top + y * scale * fit] as const;
  const dot = (x: number, y: number, r: number, colour: string, letter = '') => {
    const [px, py] = place(x, y);
    pen.beginPath();
    pen.arc(px, py, r, 0, 7);
    pen.fillStyle = colour;
    pen.fill();
    pen.strokeStyle = '#1a1a20';
    pen.lineWidth = 1.5;
    pen.stroke();
    pen.fillStyle = '#fff';
    pen.font = 'bold 10px Arial, sans-serif';
    pen.textAlign = 'center';
    pen.fillText(letter, px, py + 3.5);
  };
  const { world, city } = game;
  for (const garage of Object.values(city.garages)) {
    const sign = garageSigns[garage.kind];
    if (sign) dot(garage.x, garage.y, 7, ...sign);
  }
  for (const phone of world.ringing)
    dot(city.places[phone]!.x, city.places[phone]!.y, 7 + Math.sin(time * 6), '#e0a020', '☎');
  for (const { x, y, phone } of game.markers()) if (!phone) dot(x, y, 8 + 2 * Math.sin(time * 6), '#e83a2a');
  const [px, py] = place(world.px, world.py);
  pen.save();
  pen.translate(px, py);
  pen.rotate((world.player.car ?? world.player).a);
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
  pen.restore();
  const legend = '☎ звонит таксофон   М малярка   П пиротехники   О оружие   Э экспорт   ● дело      M — сложить карту';
  pen.font = '13px Arial, sans-serif';
  pen.font = `${Math.min(13, (13 * (w - 24)) / pen.measureText(legend).width)}px Arial, sans-serif`;
  pen.textAlign = 'center';
  pen.fillStyle = '#e8e0c8';
  pen.fillText(legend, w / 2, h - 16);
  pen.textAlign = 'left';
}
