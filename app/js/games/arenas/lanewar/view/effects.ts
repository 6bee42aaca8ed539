import { mix } from '#lib/numbers.ts';
import { hash2 } from '../rules/map.ts';
import type { Projectile, Unit, Zone } from '../rules/types.ts';
import type { Effect, Renderer } from './renderer.ts';
import { KX } from './terrain.ts';

type Pen = CanvasRenderingContext2D;
type Painter = (r: Renderer, one: Effect, k: number, x: number, y: number) => void;

const radius = (r: number) => r * KX * 1.41;
const ellipse = (pen: Pen, x: number, y: number, r: number) => {
  pen.beginPath();
  pen.ellipse(x, y, Math.max(0.1, r), Math.max(0.1, r / 2), 0, 0, 2 * Math.PI);
};
const ringOf = (pen: Pen, x: number, y: number, r: number, colour: string, width: number) => {
  ellipse(pen, x, y, r);
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.stroke();
};
const zigzag = (pen: Pen, x0: number, y0: number, x1: number, y1: number, seed: number, wide: number) => {
  pen.beginPath();
  for (let at = 0; at <= 8; at++) {
    const jump = at % 8 ? wide : 0;
    pen.lineTo(
      x0 + ((x1 - x0) * at) / 8 + (hash2(at, seed) - 0.5) * jump,
      y0 + ((y1 - y0) * at) / 8 + (hash2(seed, at) - 0.5) * jump,
    );
  }
  pen.stroke();
};
const bits = (
  pen: Pen,
  x: number,
  y: number,
  k: number,
  count: number,
  far: number,
  colours: readonly string[],
  high = 26,
) => {
  for (let at = 0; at < count; at++) {
    const angle = hash2(at, count) * 2 * Math.PI;
    const away = far * k * (0.4 + hash2(at, 3) * 0.8);
    const up = Math.sin(k * Math.PI) * high * (0.4 + hash2(at, 5));
    pen.fillStyle = colours[at % colours.length]!;
    const size = 2 + hash2(at, 7) * 3 * (1 - k);
    pen.fillRect(x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.5 - up, size, size);
  }
};

/** Seconds that each effect lasts, and how it looks. */
const looks: Readonly<Record<string, readonly [seconds: number, paint: Painter]>> = {
  quake: [
    0.6,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r ?? 250));
      for (const lag of [0, 0.25])
        if (k > lag) ringOf(pen, x, y, r * Math.min(1, (k - lag) * 1.6), `rgba(230,190,130,${1 - k})`, 5 * (1 - k));
      bits(pen, x, y, k, 22, r, ['#b08a5a', '#6a4c30', '#e0c8a0']);
    },
  ],
  blast: [
    0.55,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r ?? 200));
      const fill = pen.createRadialGradient(x, y - 8, 0, x, y - 8, r * (0.3 + k * 0.8));
      fill.addColorStop(0, `rgba(255,250,200,${1 - k})`);
      fill.addColorStop(0.45, `rgba(255,150,40,${0.9 - k * 0.9})`);
      fill.addColorStop(1, 'rgba(90,30,20,0)');
      pen.fillStyle = fill;
      pen.fillRect(x - r * 1.2, y - r * 1.2, r * 2.4, r * 2.4);
      bits(pen, x, y, k, 26, r, ['#ffe080', '#ff8030', '#403028'], 40);
    },
  ],
  frost: [
    0.7,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r ?? 200));
      ellipse(pen, x, y, r * Math.min(1, k * 3));
      pen.fillStyle = `rgba(170,230,255,${0.5 * (1 - k)})`;
      pen.fill();
      for (let at = 0; at < 9; at++) {
        const [angle, away] = [at * 2.4, r * 0.8 * Math.sqrt((at + 1) / 9)];
        const [px, py, up] = [x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.5, 20 * Math.min(1, k * 5)];
        pen.fillStyle = `rgba(225,248,255,${1 - k * k})`;
        pen.beginPath();
        pen.lineTo(px - 4, py);
        pen.lineTo(px + 4, py);
        pen.lineTo(px + 1, py - up);
        pen.fill();
      }
    },
  ],
  icicle: [
    0.35,
    ({ pen }, _one, k, x, y) => {
      const fallen = Math.min(1, k * 2.5);
      pen.fillStyle = '#e8faff';
      pen.beginPath();
      pen.lineTo(x - 4, y - 110 * (1 - fallen) - 24);
      pen.lineTo(x + 4, y - 110 * (1 - fallen) - 24);
      pen.lineTo(x, y - 110 * (1 - fallen));
      pen.fill();
      if (fallen === 1) bits(pen, x, y, k, 10, 26, ['#ffffff', '#a0e0ff'], 14);
    },
  ],
  pillar: [
    0.6,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r ?? 200)) * 0.7;
      for (let at = 0; at < 13; at++) {
        const [angle, away] = [at * 2.4, r * Math.sqrt(at / 13)];
        const up = (50 + hash2(at, 2) * 40) * Math.sin(Math.min(1, k * 1.3) * Math.PI);
        const [px, py] = [x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.5];
        pen.fillStyle = at % 2 ? 'rgba(255,130,30,0.8)' : 'rgba(255,225,120,0.85)';
        pen.beginPath();
        pen.lineTo(px - 6, py);
        pen.quadraticCurveTo(px - 4, py - up * 0.5, px, py - up);
        pen.quadraticCurveTo(px + 4, py - up * 0.5, px + 6, py);
        pen.fill();
      }
    },
  ],
  slash: [
    0.28,
    ({ pen }, one, k, x, y) => {
      pen.strokeStyle = String(one.color ?? '#ffffff');
      pen.lineWidth = 7 * (1 - k);
      pen.beginPath();
      pen.arc(x, y - 20, 26, -2.4 + k * 2.6, -0.6 + k * 2.6);
      pen.stroke();
    },
  ],
  stamp: [
    0.5,
    ({ pen }, _one, k, x, y) => {
      const up = Math.max(0, 1 - k * 4) * 70;
      pen.globalAlpha = Math.min(1, (1 - k) * 3);
      pen.fillStyle = '#7a3a2a';
      pen.fillRect(x - 6, y - 72 - up, 12, 26);
      pen.fillRect(x - 22, y - 50 - up, 44, 12);
      pen.fillStyle = '#5060d8';
      pen.fillRect(x - 20, y - 38 - up, 40, 4);
      if (up === 0) ringOf(pen, x, y, 30 * k + 12, '#6a7aff', 4 * (1 - k));
      pen.globalAlpha = 1;
    },
  ],
  spin: [
    0.3,
    ({ pen }, one, k, x, y) =>
      ringOf(pen, x, y - 12, radius(Number(one.r)) * (0.5 + k * 0.5), `rgba(255,140,90,${1 - k})`, 6 * (1 - k)),
  ],
  ring: [
    0.7,
    ({ pen }, one, k, x, y) =>
      ringOf(pen, x, y, radius(Number(one.r ?? 100)) * (0.2 + k * 0.8), String(one.color), 5 * (1 - k)),
  ],
  void: [
    0.6,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r ?? 80));
      ellipse(pen, x, y, r * (1 - k));
      pen.fillStyle = 'rgba(20,8,44,0.8)';
      pen.fill();
      ringOf(pen, x, y, r * (1 - k * 0.5) + 6, `rgba(170,120,255,${1 - k})`, 4);
      bits(pen, x, y, 1 - k, 12, r + 10, ['#a070ff', '#e0d0ff'], 30);
    },
  ],
  poof: [
    0.5,
    ({ pen }, _one, k, x, y) => {
      for (let at = 0; at < 8; at++) {
        const angle = at * 0.785;
        pen.fillStyle = `rgba(240,236,250,${0.75 * (1 - k)})`;
        pen.beginPath();
        pen.arc(x + Math.cos(angle) * 26 * k, y - 18 + Math.sin(angle) * 16 * k, 9 * (1 - k * 0.4), 0, 2 * Math.PI);
        pen.fill();
      }
    },
  ],
  blink: [
    0.45,
    ({ pen }, _one, k, x, y) => {
      pen.fillStyle = `rgba(150,210,255,${0.8 * (1 - k)})`;
      pen.fillRect(x - 14 * (1 - k), y - 74, 28 * (1 - k), 76);
      ringOf(pen, x, y, 10 + 22 * k, `rgba(200,235,255,${1 - k})`, 3);
    },
  ],
  revive: [
    1.4,
    ({ pen }, _one, k, x, y) => {
      pen.fillStyle = `rgba(255,230,130,${0.6 * (1 - k)})`;
      pen.fillRect(x - 20, y - 190, 40, 192);
      for (const lag of [0, 0.3]) ringOf(pen, x, y, 60 * Math.max(0, k - lag), `rgba(255,240,180,${1 - k})`, 4);
    },
  ],
  beam: [
    0.35,
    (r, one, k, x, y) => {
      const { pen } = r;
      const [x2, y2] = [r.sx(Number(one.x2), Number(one.y2)), r.sy(Number(one.x2), Number(one.y2))];
      pen.globalAlpha = 1 - k;
      pen.strokeStyle = String(one.color);
      pen.lineWidth = Number(one.wide ?? 3) * 2.2;
      zigzag(pen, x, y - 26, x2, y2 - 22, Math.floor(one.t * 30), 8);
      pen.strokeStyle = '#fff6ec';
      pen.lineWidth = Number(one.wide ?? 3) * 0.8;
      zigzag(pen, x, y - 26, x2, y2 - 22, Math.floor(one.t * 30), 8);
      pen.globalAlpha = 1;
    },
  ],
  lightning: [
    0.3,
    (r, one, k, x, y) => {
      const { pen } = r;
      const [x2, y2] = [r.sx(Number(one.x2), Number(one.y2)), r.sy(Number(one.x2), Number(one.y2))];
      pen.globalAlpha = 1 - k;
      for (const [colour, width] of [
        ['#60a8ff', 5],
        ['#f0f8ff', 2],
      ] as const) {
        pen.strokeStyle = colour;
        pen.lineWidth = width;
        zigzag(pen, x, y - 24, x2, y2 - 24, Math.floor(one.t * 40), 22);
      }
      pen.globalAlpha = 1;
    },
  ],
  mark: [
    0.5,
    ({ pen }, one, k, x, y) => {
      const r = radius(Number(one.r));
      ringOf(pen, x, y, r, String(one.color), 2);
      ellipse(pen, x, y, r * k);
      pen.globalAlpha = 0.3;
      pen.fillStyle = String(one.color);
      pen.fill();
      pen.globalAlpha = 1;
    },
  ],
  glue: [
    2.2,
    ({ pen }, one, k, x, y) => {
      ellipse(pen, x, y, radius(Number(one.r)) * Math.min(1, k * 8));
      pen.fillStyle = `rgba(236,200,90,${0.55 * (1 - k)})`;
      pen.fill();
    },
  ],
  order: [
    0.4,
    ({ pen }, one, k, x, y) => {
      for (const side of [-1, 1]) {
        pen.strokeStyle = String(one.color);
        pen.lineWidth = 2.4;
        pen.beginPath();
        pen.moveTo(x + side * (6 + 12 * (1 - k)), y - 4);
        pen.lineTo(x + side * 12 * (1 - k), y);
        pen.lineTo(x + side * (6 + 12 * (1 - k)), y + 4);
        pen.stroke();
      }
    },
  ],
  levelup: [
    1,
    ({ pen }, _one, k, x, y) => {
      for (let at = 0; at < 3; at++) ringOf(pen, x, y - 60 * ((k + at / 3) % 1), 20, `rgba(255,230,110,${1 - k})`, 2.5);
      bits(pen, x, y, k, 14, 30, ['#ffe880', '#ffffff'], 70);
    },
  ],
};
export const effectSeconds = (kind: string): number => looks[kind]?.[0] ?? 0;

const onGround = new Set(['mark', 'glue', 'order', 'frost', 'quake']);

export function drawEffects(r: Renderer, seconds: number, isGround: boolean): void {
  for (const one of r.fx) {
    if (onGround.has(one.kind) !== isGround) continue;
    one.t += seconds;
    const [x, y] = one.kind === 'levelup' ? r.seen(one.unit as Unit) : [one.x, one.y];
    const [px, py] = [r.sx(x, y), r.sy(x, y)];
    if (one.t < one.dur && px > -300 && px < 1100 && py > -300 && py < 800)
      looks[one.kind]?.[1](r, one, one.t / one.dur, px, py);
  }
  if (!isGround) r.fx = r.fx.filter(({ t, dur }) => t < dur);
}

const shots: Readonly<Record<string, readonly [colour: string, size: number, shine?: string]>> = {
  tower0: ['#ffe890', 6, '#ffc840'],
  tower1: ['#ff8060', 6, '#ff3020'],
  fountain: ['#ffffff', 6, '#80d0ff'],
  ranged: ['#e0f0b0', 3, '#a0d060'],
  siege: ['#5a4a40', 6],
  farsel: ['#fff0c0', 2.4],
  pyrelle: ['#ffb040', 4, '#ff6020'],
  malgrin: ['#ff6070', 4, '#c02040'],
  frost_lady: ['#d0f4ff', 4, '#60b0ff'],
  voidcaller: ['#c0a0ff', 4, '#7040d0'],
  voidling: ['#a080f0', 3, '#6030c0'],
  minewright: ['#f0c040', 3.4, '#ff8030'],
  match: ['#fff4b0', 9, '#ff5010'],
  letter: ['#fffaf0', 6, '#ff5040'],
};

/** A shot leaves the one who is seen to fire, and comes to the one who is seen to be hit. */
function placeOfShot(r: Renderer, { x, y, src, target }: Projectile): [number, number] {
  const flown = Math.hypot(x - src.x, y - src.y);
  const left = target ? Math.hypot(x - target.x, y - target.y) : Math.max(0, 300 - flown);
  const share = flown / (flown + left || 1);
  const [fromX, fromY] = r.asideOf(src);
  const [toX, toY] = target ? r.asideOf(target) : [0, 0];
  return [x + mix(fromX, toX, share), y + mix(fromY, toY, share)];
}

export function drawProjectile(r: Renderer, one: Projectile): void {
  const { pen } = r;
  const place = placeOfShot(r, one);
  const [x, y] = [r.sx(...place), r.sy(...place) - 24];
  if (x < -150 || x > 950 || y < -150 || y > 700) return;
  if (one.kind === 'hook') {
    const hand = r.seen(one.src);
    const [fromX, fromY] = [r.sx(...hand), r.sy(...hand) - 24];
    const links = Math.ceil(Math.hypot(x - fromX, y - fromY) / 7);
    for (let at = 0; at < links; at++) {
      pen.fillStyle = at % 2 ? '#8a8e98' : '#c0c4cc';
      pen.fillRect(fromX + ((x - fromX) * at) / links - 2, fromY + ((y - fromY) * at) / links - 1, 5, 3);
    }
    pen.strokeStyle = '#e8ecf4';
    pen.lineWidth = 4;
    pen.beginPath();
    pen.arc(x, y, 7, -1, 3);
    pen.stroke();
    return;
  }
  if (one.width > 0) {
    const wide = radius(one.width) / 2;
    const paints: Record<string, readonly string[]> = {
      ink: ['#181020', '#382850', '#281a3a'],
      fire: ['#ff7020', '#ffd860', '#d03010'],
      sound: ['#ffe8a0', '#e0b040', '#fff8e0'],
    };
    const list = paints[one.kind] ?? ['#ffffff', '#c0c0ff'];
    for (let at = 0; at < 12; at++) {
      const side = (at / 11 - 0.5) * 2 * wide;
      const turn = one.ang + Math.PI / 2;
      // The ground lies aslant: a way across it is shorter down the screen.
      const [dx, dy] = [(Math.cos(turn) + Math.sin(turn)) * 0.7, (Math.sin(turn) - Math.cos(turn)) * 0.35];
      const size = 5 + 4 * hash2(at, Math.floor(r.t * 20));
      pen.fillStyle = list[at % list.length]!;
      pen.beginPath();
      if (one.kind === 'sound') {
        pen.strokeStyle = list[at % list.length]!;
        pen.lineWidth = 2;
        pen.arc(x + dx * side, y + dy * side + 14, size, 0, 2 * Math.PI);
        pen.stroke();
      } else {
        pen.arc(x + dx * side, y + dy * side + 16 - size, size, 0, 2 * Math.PI);
        pen.fill();
      }
    }
    return;
  }
  const [colour, size, shine] = shots[one.kind] ?? ['#e8e0c8', 3];
  const lift = one.kind.startsWith('tower') ? -16 * Math.min(1, one.left / 6000) : 0;
  if (shine) {
    const light = pen.createRadialGradient(x, y + lift, 0, x, y + lift, size * 3);
    light.addColorStop(0, shine);
    light.addColorStop(1, 'rgba(0,0,0,0)');
    pen.fillStyle = light;
    pen.fillRect(x - size * 3, y + lift - size * 3, size * 6, size * 6);
  }
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y + lift, size, 0, 2 * Math.PI);
  pen.fill();
}

export function drawZone(r: Renderer, zone: Zone): void {
  const { pen, t } = r;
  const [x, y, wide] = [r.sx(zone.x, zone.y), r.sy(zone.x, zone.y), radius(zone.r)];
  const fade = Math.min(1, zone.left * 2);
  pen.globalAlpha = fade;
  if (zone.kind === 'parcels') {
    ringOf(pen, x, y, wide, 'rgba(230,190,120,0.7)', 2);
    for (let at = 0; at < 9; at++) {
      const k = (t * 1.4 + at / 9) % 1;
      const [angle, away] = [at * 2.4 + Math.floor(t * 1.4 + at / 9), wide * Math.sqrt((at + 0.5) / 9)];
      const [px, py] = [x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.5 - (1 - k) * 130];
      pen.fillStyle = '#b88850';
      pen.fillRect(px - 6, py - 10, 12, 10);
      pen.fillStyle = '#f0e4cc';
      pen.fillRect(px - 1, py - 10, 2, 10);
    }
  } else {
    const isMaw = zone.kind === 'maw';
    ellipse(pen, x, y, wide);
    pen.fillStyle = isMaw ? 'rgba(10,2,26,0.75)' : 'rgba(50,20,100,0.4)';
    pen.fill();
    for (let arm = 0; arm < (isMaw ? 5 : 3); arm++) {
      pen.strokeStyle = arm % 2 ? '#c0a0ff' : '#7040d0';
      pen.lineWidth = isMaw ? 3 : 1.6;
      pen.beginPath();
      for (let step = 0; step <= 20; step++) {
        const [angle, away] = [step * 0.17 + arm * 1.3 - t * (isMaw ? 5 : 1.2), (wide * step) / 20];
        pen.lineTo(x + Math.cos(angle) * away, y + Math.sin(angle) * away * 0.5);
      }
      pen.stroke();
    }
  }
  pen.globalAlpha = 1;
}
