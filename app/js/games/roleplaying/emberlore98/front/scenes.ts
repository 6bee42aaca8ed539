import { mulberry32 } from '#lib/random.ts';
import { valueNoise } from '../rules/nav.ts';

type Pen = CanvasRenderingContext2D;
type Scene = (c: Pen, W: number, H: number) => void;
type Stops = readonly (readonly [at: number, colour: string])[];
const r = Math.random;

export function sky(c: Pen, W: number, H: number, stops: Stops): void {
  const fall = c.createLinearGradient(0, 0, 0, H);
  for (const [at, colour] of stops) fall.addColorStop(at, colour);
  c.fillStyle = fall;
  c.fillRect(0, 0, W, H);
}

/** A ridge; the numbers say which one, and how many peaks it has. */
export function mountains(
  c: Pen,
  W: number,
  H: number,
  base: number,
  rise: number,
  colour: string,
  seed = 1,
  peaks = 3,
): void {
  c.fillStyle = colour;
  c.beginPath();
  c.moveTo(0, H);
  for (let x = 0; x <= W + 8; x += 8) {
    const far = (x / W) * peaks * 2;
    const up = valueNoise(far, 3, seed) * 0.7 + valueNoise(far * 2.7, 5, seed + 7) * 0.3;
    c.lineTo(x, base - (up - 0.35) * 2 * rise);
  }
  c.lineTo(W, H);
  c.fill();
}

export function ruins(c: Pen, W: number, H: number, colour: string): void {
  c.fillStyle = colour;
  for (let at = 0; at < 9; at++) {
    const x = (0.06 + at * 0.11) * W;
    const tall = H * (0.1 + 0.22 * valueNoise(at * 1.7, 1, 5));
    c.beginPath();
    c.moveTo(x, H * 0.8);
    c.lineTo(x, H * 0.8 - tall);
    c.lineTo(x + W * 0.02, H * 0.8 - tall * 0.8);
    c.lineTo(x + W * 0.035, H * 0.8 - tall * 1.1);
    c.lineTo(x + W * 0.055, H * 0.8 - tall * 0.7);
    c.lineTo(x + W * 0.055, H * 0.8);
    c.fill();
  }
  c.fillRect(0, H * 0.78, W, H * 0.22);
}

function clear(colour: string): string {
  const [, red = '0', green = '0', blue = '0'] = /rgba?\((\d+),\s*(\d+),\s*(\d+)/.exec(colour) ?? [];
  return `rgba(${red},${green},${blue},0)`;
}
export function clouds(c: Pen, W: number, H: number, colour: string, count: number, seed: number, top = 0.5): void {
  const next = mulberry32(seed);
  for (let at = 0; at < count; at++) {
    const [x, y, w, h] = [next() * W, next() * H * top, 60 + 240 * next(), 12 + 40 * next()];
    c.save();
    c.translate(x, y);
    c.scale(1, h / w);
    const soft = c.createRadialGradient(0, 0, 0, 0, 0, w);
    soft.addColorStop(0, colour);
    soft.addColorStop(1, clear(colour));
    c.fillStyle = soft;
    c.beginPath();
    c.arc(0, 0, w, 0, Math.PI * 2);
    c.fill();
    c.restore();
  }
}
function glow(c: Pen, x: number, y: number, radius: number, colour: string, to = clear(colour)): void {
  const light = c.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, colour);
  light.addColorStop(1, to);
  c.fillStyle = light;
  c.fillRect(x - radius, y - radius, radius * 2, radius * 2);
}

export function castle(c: Pen, x: number, y: number, w: number, h: number, colour: string, burning: boolean): void {
  c.fillStyle = colour;
  c.fillRect(x, y - 0.45 * h, w, 0.45 * h);
  c.fillRect(x - 0.05 * w, y - 0.8 * h, 0.16 * w, 0.8 * h);
  c.fillRect(x + 0.4 * w, y - h, 0.2 * w, h);
  c.fillRect(x + 0.88 * w, y - 0.75 * h, 0.16 * w, 0.75 * h);
  for (let at = 0; at < 14; at++) c.fillRect(x + (at * w) / 14, y - 0.5 * h, w / 28, 0.06 * h);
  if (burning)
    for (let at = 0; at < 8; at++) {
      const [fx, fy] = [x + r() * w, y - r() * 0.6 * h];
      glow(c, fx, fy, 40, 'rgba(255,150,40,0.9)', 'rgba(255,40,0,0)');
    }
  else {
    c.fillStyle = '#e8b040';
    for (let at = 0; at < 6; at++) c.fillRect(x + 0.1 * w + at * 0.14 * w, y - 0.3 * h, 4, 6);
  }
}

export function rider(c: Pen, x: number, y: number, scale: number): void {
  c.save();
  c.translate(x, y);
  c.scale(scale, scale);
  c.fillStyle = '#080506';
  c.beginPath();
  c.ellipse(0, -30, 34, 14, 0, 0, Math.PI * 2);
  c.fill();
  for (const [lx, tall] of [
    [-26, 30],
    [-16, 28],
    [14, 28],
    [24, 30],
  ] as const)
    c.fillRect(lx, -tall, 5, tall);
  c.beginPath();
  c.moveTo(20, -34);
  c.lineTo(42, -58);
  c.lineTo(56, -50);
  c.lineTo(34, -26);
  c.fill();
  c.fillRect(-6, -66, 12, 30);
  c.beginPath();
  c.arc(0, -72, 7, 0, Math.PI * 2);
  c.fill();
  c.restore();
}

const shape = (c: Pen, colour: string, ...points: readonly (readonly [number, number])[]) => {
  c.fillStyle = colour;
  c.beginPath();
  for (const [x, y] of points) c.lineTo(x, y);
  c.fill();
};
const disc = (c: Pen, colour: string, x: number, y: number, rx: number, ry = rx) => {
  c.fillStyle = colour;
  c.beginPath();
  c.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2);
  c.fill();
};
const stars = (c: Pen, W: number, H: number, count: number) => {
  for (let at = 0; at < count; at++) {
    c.fillStyle = `rgba(255,255,255,${0.2 + r() * 0.6})`;
    c.fillRect(r() * W, r() * H * 0.5, 1.5, 1.5);
  }
};
/** Somebody seen against the light; the table tells whether he sits. */
const person = (c: Pen, x: number, y: number, s: number, colour: string) => {
  disc(c, colour, x, y - 58 * s, 9 * s, 10 * s);
  shape(
    c,
    colour,
    [x - 9 * s, y - 47 * s],
    [x + 9 * s, y - 47 * s],
    [x + 14 * s, y - 12 * s],
    [x + 10 * s, y],
    [x - 10 * s, y],
    [x - 14 * s, y - 12 * s],
  );
};

export const scenes: Readonly<Record<string, Scene>> = {
  castle_night: (c, W, H) => {
    sky(c, W, H, [
      [0, '#05060e'],
      [0.6, '#1a1428'],
      [1, '#0a0608'],
    ]);
    stars(c, W, H, 80);
    disc(c, '#e8e0c0', 0.8 * W, 0.18 * H, 26);
    mountains(c, W, H, 0.72 * H, 0.03 * H, '#0c0a10', 4, 3);
    castle(c, 0.3 * W, 0.75 * H, 0.5 * W, 0.4 * H, '#141018', false);
  },
  castle_fire: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0404'],
      [0.55, '#5a1a08'],
      [1, '#1a0602'],
    ]);
    clouds(c, W, H, 'rgba(40,20,10,0.8)', 16, 3, 0.6);
    castle(c, 0.25 * W, 0.8 * H, 0.55 * W, 0.45 * H, '#100808', true);
    for (let at = 0; at < 60; at++) {
      c.fillStyle = `rgba(255,${120 + Math.floor(r() * 110)},40,${r()})`;
      c.fillRect((0.25 + r() * 0.55) * W, (0.4 + r() * 0.4) * H, 2, 2);
    }
  },
  road_south: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a3a5a'],
      [0.5, '#d8905a'],
      [1, '#3a2a1a'],
    ]);
    mountains(c, W, H, 0.6 * H, 0.08 * H, '#5a3a3a', 5, 4);
    mountains(c, W, H, 0.72 * H, 0.05 * H, '#2a1a14', 9, 4);
    c.fillStyle = '#6a5038';
    c.beginPath();
    c.moveTo(0.45 * W, H);
    c.quadraticCurveTo(0.62 * W, 0.86 * H, 0.52 * W, 0.72 * H);
    c.lineTo(0.54 * W, 0.72 * H);
    c.quadraticCurveTo(0.72 * W, 0.86 * H, 0.7 * W, H);
    c.fill();
    rider(c, 0.55 * W, 0.8 * H, 0.6);
    rider(c, 0.6 * W, 0.82 * H, 0.62);
  },
  karnhold: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a4a6a'],
      [0.5, '#c89868'],
      [1, '#2a2018'],
    ]);
    mountains(c, W, H, 0.5 * H, 0.1 * H, '#5a5058', 2, 4);
    ruins(c, W, H, '#3a3028');
    c.fillStyle = '#4a3a2a';
    c.fillRect(0.38 * W, 0.55 * H, 0.26 * W, 10);
    for (let at = 0; at < 6; at++) c.fillRect((0.38 + at * 0.05) * W, 0.55 * H, 6, 0.3 * H);
  },
  battle: (c, W, H) => {
    sky(c, W, H, [
      [0, '#040406'],
      [0.6, '#20181a'],
      [1, '#0a0606'],
    ]);
    mountains(c, W, H, 0.7 * H, 0.03 * H, '#0a0808', 3, 3);
    for (let at = 0; at < 120; at++) {
      const [x, y] = [r() * W, (0.72 + r() * 0.25) * H];
      c.fillStyle = r() < 0.5 ? '#1a1010' : '#2a1a18';
      c.fillRect(x, y - 16, 5, 16);
      if (r() >= 0.05) continue;
      c.fillStyle = 'rgba(255,120,40,0.7)';
      c.fillRect(x + 1, y - 22, 3, 5);
    }
    const fire = c.createLinearGradient(0, 0.7 * H, 0, H);
    fire.addColorStop(0, 'rgba(255,90,30,0)');
    fire.addColorStop(1, 'rgba(255,90,30,0.25)');
    c.fillStyle = fire;
    c.fillRect(0, 0.7 * H, W, 0.3 * H);
    c.strokeStyle = 'rgba(150,160,180,0.25)';
    c.beginPath();
    for (let at = 0; at < 200; at++) {
      const [x, y] = [r() * W, r() * H];
      c.moveTo(x, y);
      c.lineTo(x - 4, y + 16);
    }
    c.stroke();
  },
  tower: (c, W, H) => {
    sky(c, W, H, [
      [0, '#06080e'],
      [0.7, '#281a20'],
      [1, '#0a0606'],
    ]);
    c.save();
    c.beginPath();
    c.rect(0, 0, W, 0.4 * H);
    c.clip();
    glow(c, 0.5 * W, 0.06 * H, 120, 'rgba(255,150,50,0.6)');
    c.restore();
    c.fillStyle = '#16121a';
    c.fillRect(0.45 * W, 0.1 * H, 0.1 * W, 0.8 * H);
    for (let at = 0; at < 6; at++) c.fillRect((0.44 + at * 0.02) * W, 0.08 * H, 0.012 * W, 14);
    disc(c, '#ff9a3a', 0.5 * W, 0.06 * H, 12);
    mountains(c, W, H, 0.85 * H, 0.03 * H, '#080606', 6, 3);
  },
  joining: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050308'],
      [0.5, '#1a0a14'],
      [1, '#050305'],
    ]);
    glow(c, 0.5 * W, 0.45 * H, 0.4 * W, 'rgba(120,20,40,0.35)');
    const silver = '#9a9aa8';
    shape(c, silver, [0.45 * W, 0.35 * H], [0.55 * W, 0.35 * H], [0.52 * W, 0.5 * H], [0.48 * W, 0.5 * H]);
    shape(
      c,
      silver,
      [0.48 * W, 0.5 * H],
      [0.52 * W, 0.5 * H],
      [0.505 * W, 0.56 * H],
      [0.52 * W, 0.62 * H],
      [0.56 * W, 0.66 * H],
      [0.44 * W, 0.66 * H],
      [0.48 * W, 0.62 * H],
      [0.495 * W, 0.56 * H],
    );
    disc(c, '#300', 0.5 * W, 0.35 * H, 0.05 * W, 5);
  },
  wyrmking: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0206'],
      [0.6, '#3a0a14'],
      [1, '#0a0206'],
    ]);
    c.fillStyle = '#060204';
    c.beginPath();
    c.moveTo(0.5 * W, 0.3 * H);
    c.quadraticCurveTo(0.3 * W, 0.1 * H, 0.02 * W, 0.34 * H);
    c.quadraticCurveTo(0.25 * W, 0.38 * H, 0.42 * W, 0.62 * H);
    c.lineTo(0.58 * W, 0.62 * H);
    c.quadraticCurveTo(0.75 * W, 0.38 * H, 0.98 * W, 0.34 * H);
    c.quadraticCurveTo(0.7 * W, 0.1 * H, 0.5 * W, 0.3 * H);
    c.fill();
    disc(c, '#060204', 0.5 * W, 0.37 * H, 0.035 * W, 0.07 * H);
    c.fillStyle = '#c33';
    c.fillRect(0.48 * W, 0.36 * H, 6, 3);
    c.fillRect(0.515 * W, 0.36 * H, 6, 3);
  },
  hexmira: (c, W, H) => {
    sky(c, W, H, [
      [0, '#2a2a3a'],
      [0.6, '#8a6a58'],
      [1, '#1a1612'],
    ]);
    c.fillStyle = '#141210';
    for (let at = 0; at < 12; at++) {
      const top = 0.3 * H + r() * 60;
      c.fillRect(((at + 0.3) / 12) * W, top, 8, H - top);
    }
    shape(c, '#2a2018', [0.4 * W, 0.75 * H], [0.5 * W, 0.45 * H], [0.62 * W, 0.75 * H]);
    c.fillStyle = '#ffb060';
    c.fillRect(0.49 * W, 0.62 * H, 14, 18);
    c.fillStyle = 'rgba(40,50,40,0.5)';
    c.fillRect(0, 0.75 * H, W, 0.25 * H);
  },
  brevarth: (c, W, H) => {
    sky(c, W, H, [
      [0, '#6a7a8a'],
      [0.6, '#c8c0b0'],
      [1, '#4a4a3a'],
    ]);
    mountains(c, W, H, 0.62 * H, 0.03 * H, '#6a7a5a', 2, 3);
    c.fillStyle = '#5a6a3a';
    c.fillRect(0, 0.66 * H, W, 0.34 * H);
    for (let at = 0; at < 7; at++) {
      const x = (0.1 + at * 0.12) * W;
      c.fillStyle = '#8a7a5a';
      c.fillRect(x, 0.66 * H - 30, 50, 30);
      shape(c, '#6a5030', [x - 5, 0.66 * H - 30], [x + 25, 0.66 * H - 55], [x + 55, 0.66 * H - 30]);
    }
    c.fillStyle = '#a8a090';
    c.fillRect(0.62 * W, 0.4 * H, 40, 0.26 * H);
    shape(c, '#a8a090', [0.62 * W - 4, 0.4 * H], [0.62 * W + 20, 0.3 * H], [0.62 * W + 44, 0.4 * H]);
  },
  tanglerow: (c, W, H) => {
    sky(c, W, H, [
      [0, '#6a7a98'],
      [0.6, '#c8b8a0'],
      [1, '#3a3028'],
    ]);
    for (let at = 0; at < 9; at++) {
      c.fillStyle = at % 2 ? '#6a5a48' : '#5a4a3a';
      const top = 0.35 * H + (at % 3) * 20;
      c.fillRect((at * W) / 8 - 20, top, W / 8 + 10, H - top);
    }
    shape(c, '#8a8a7a', [0.5 * W, 0.2 * H], [0.57 * W, 0.9 * H], [0.43 * W, 0.9 * H]);
    disc(c, '#4a6a2a', 0.5 * W, 0.3 * H, 60);
  },
  forest: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a6a8a'],
      [0.5, '#a8b890'],
      [1, '#1a2a14'],
    ]);
    for (const [l, colour] of ['#3a4a30', '#2a3820', '#18220e'].entries())
      for (let at = 0; at < 18; at++) {
        const x = r() * W;
        const top = (0.2 + 0.1 * l) * H;
        c.fillStyle = colour;
        c.fillRect(x, top, 10 + 8 * l, H - top);
        disc(c, colour, x + 5 + 4 * l, top, 40 + 20 * l);
      }
    const wash = c.createLinearGradient(0, 0, W, H);
    wash.addColorStop(0, 'rgba(255,240,180,0.25)');
    wash.addColorStop(1, 'rgba(255,240,180,0)');
    c.fillStyle = wash;
    c.fillRect(0, 0, W, H);
  },
  mirror: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050808'],
      [1, '#0a1210'],
    ]);
    c.fillStyle = '#6a6a5a';
    c.fillRect(0.4 * W, 0.15 * H, 0.2 * W, 0.7 * H);
    const glass = c.createLinearGradient(0, 0.2 * H, 0, 0.82 * H);
    for (const [at, colour] of [
      [0, '#3a8a7a'],
      [0.5, '#8af0d8'],
      [1, '#2a5a50'],
    ] as const)
      glass.addColorStop(at, colour);
    c.fillStyle = glass;
    c.fillRect(0.42 * W, 0.2 * H, 0.16 * W, 0.62 * H);
    c.fillStyle = 'rgba(160,255,230,0.5)';
    for (let at = 0; at < 40; at++) c.fillRect((0.35 + r() * 0.3) * W, (0.1 + r() * 0.8) * H, 2, 2);
  },
  dunvelk: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0604'],
      [0.6, '#3a1a0a'],
      [1, '#0a0604'],
    ]);
    for (let at = 0; at < 5; at++) {
      const x = (0.1 + at * 0.2) * W;
      c.fillStyle = '#1a100a';
      c.fillRect(x, 0, 0.06 * W, H);
      c.fillStyle = '#6a4a1a';
      c.fillRect(x, 0.3 * H, 0.06 * W, 8);
    }
    c.fillStyle = '#2a1a10';
    c.fillRect(0.4 * W, 0.3 * H, 0.2 * W, 0.55 * H);
    const light = c.createLinearGradient(0, 0.5 * H, 0, H);
    light.addColorStop(0, 'rgba(255,100,20,0)');
    light.addColorStop(1, 'rgba(255,100,20,0.5)');
    c.fillStyle = light;
    c.fillRect(0, 0.5 * H, W, 0.5 * H);
    c.fillStyle = '#ff7a20';
    c.fillRect(0, 0.85 * H, W, 0.15 * H);
  },
  stoneways: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050403'],
      [1, '#141008'],
    ]);
    shape(c, '#1a1510', [0, 0], [0.35 * W, 0.3 * H], [0.35 * W, 0.75 * H], [0, H]);
    shape(c, '#1a1510', [W, 0], [0.65 * W, 0.3 * H], [0.65 * W, 0.75 * H], [W, H]);
    c.fillStyle = '#0a0806';
    c.fillRect(0.35 * W, 0.3 * H, 0.3 * W, 0.45 * H);
    c.fillStyle = '#c44';
    for (let at = 0; at < 20; at++) c.fillRect((0.37 + r() * 0.26) * W, (0.5 + r() * 0.2) * H, 2, 2);
  },
  circle: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a2030'],
      [0.6, '#6a7a8a'],
      [1, '#2a3a4a'],
    ]);
    c.fillStyle = '#3a4050';
    c.fillRect(0, 0.7 * H, W, 0.3 * H);
    c.fillStyle = '#5a6070';
    c.fillRect(0.46 * W, 0.08 * H, 0.08 * W, 0.62 * H);
    shape(c, '#4a5060', [0.45 * W, 0.08 * H], [0.5 * W, 0], [0.55 * W, 0.08 * H]);
    c.fillStyle = 'rgba(200,210,230,0.3)';
    c.fillRect(0, 0.72 * H, W, 3);
  },
  fade: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a0a2a'],
      [0.5, '#3a5a4a'],
      [1, '#101818'],
    ]);
    for (let at = 0; at < 8; at++) {
      const [x, y, w] = [r() * W, r() * 0.6 * H, 40 + r() * 60];
      disc(c, '#20282a', x, y, w, 14);
      shape(c, '#20282a', [x - w * 0.6, y + 6], [x + w * 0.6, y + 6], [x, y + 50]);
    }
    shape(c, '#0a0e10', [0.48 * W, 0], [0.52 * W, 0], [0.56 * W, H], [0.44 * W, H]);
  },
  ashwarren: (c, W, H) => {
    sky(c, W, H, [
      [0, '#050403'],
      [1, '#1a140c'],
    ]);
    for (let at = 0; at < 10; at++) {
      c.fillStyle = at % 2 ? '#1e170e' : '#2a2014';
      const top = 0.4 * H + (at % 3) * 30;
      c.fillRect((at * W) / 9, top, W / 10, H - top);
    }
    c.fillStyle = 'rgba(200,150,60,0.4)';
    c.fillRect(0.2 * W, 0.55 * H, 6, 8);
    c.fillRect(0.7 * W, 0.6 * H, 6, 8);
  },
  proving: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0a0604'],
      [0.7, '#3a2010'],
      [1, '#1a0e06'],
    ]);
    c.fillStyle = '#140c06';
    for (let at = 0; at < 60; at++) c.fillRect((0.05 + r() * 0.9) * W, (0.45 + r() * 0.15) * H, 5, 10);
    disc(c, '#2a1a10', 0.5 * W, 0.8 * H, 0.45 * W, 0.18 * H);
    disc(c, '#4a3020', 0.5 * W, 0.8 * H, 0.35 * W, 0.12 * H);
  },

  // ── Of the game's own places ──
  wedding: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a4a78'],
      [0.55, '#e8a878'],
      [1, '#4a3a28'],
    ]);
    c.strokeStyle = '#5a4030';
    c.lineWidth = H * 0.07;
    c.beginPath();
    c.moveTo(-10, 0.7 * H);
    c.quadraticCurveTo(0.5 * W, 0.86 * H, W + 10, 0.64 * H);
    c.stroke();
    for (let at = 0; at < 16; at++) {
      const x = (at / 15) * W;
      const y = 0.26 * H + Math.sin((at / 15) * Math.PI) * 0.13 * H;
      disc(c, ['#ffd070', '#ff8a5a', '#8ad0a0'][at % 3]!, x, y, 6, 8);
      glow(c, x, y, 34, 'rgba(255,210,120,0.4)');
    }
    for (let at = 0; at < 9; at++)
      person(
        c,
        (0.1 + at * 0.1) * W,
        (0.76 + Math.sin((at / 8) * Math.PI) * 0.05) * H,
        1.05,
        at === 4 ? '#f4ead4' : at === 5 ? '#8a3a3a' : '#2a1c1a',
      );
  },
  soup: (c, W, H) => {
    sky(c, W, H, [
      [0, '#1a1010'],
      [0.6, '#7a3a1a'],
      [1, '#2a1208'],
    ]);
    glow(c, 0.5 * W, 0.5 * H, 0.5 * W, 'rgba(255,170,80,0.5)');
    for (const [x, s] of [
      [0.12, 1.5],
      [0.22, 1.35],
      [0.34, 1.6],
      [0.66, 1.7],
      [0.78, 1.3],
      [0.89, 1.5],
    ] as const)
      person(c, x * W, 0.76 * H, s * (H / 450), '#1c0e0a');
    c.fillStyle = '#0c0808';
    c.beginPath();
    c.moveTo(0.5 * W, 0.74 * H);
    c.quadraticCurveTo(0.4 * W, 0.6 * H, 0.46 * W, 0.34 * H);
    c.quadraticCurveTo(0.5 * W, 0.2 * H, 0.57 * W, 0.33 * H);
    c.lineTo(0.63 * W, 0.39 * H);
    c.lineTo(0.55 * W, 0.43 * H);
    c.quadraticCurveTo(0.58 * W, 0.62 * H, 0.6 * W, 0.74 * H);
    c.fill();
    disc(c, '#ffcf60', 0.555 * W, 0.345 * H, 4);
    c.fillStyle = '#5a3018';
    c.fillRect(0, 0.73 * H, W, 0.27 * H);
    c.fillStyle = '#7a4a28';
    c.fillRect(0, 0.73 * H, W, 8);
    for (let at = 0; at < 8; at++) {
      const x = (0.09 + at * 0.117) * W;
      disc(c, '#d8c8a8', x, 0.8 * H, 30, 9);
      disc(c, '#a83028', x, 0.795 * H, 24, 6);
      for (let puff = 0; puff < 3; puff++)
        glow(c, x + Math.sin(puff * 2) * 6, 0.74 * H - puff * 18, 16, 'rgba(255,240,220,0.16)');
    }
  },
  ember: (c, W, H) => {
    sky(c, W, H, [
      [0, '#05060c'],
      [0.7, '#1c1422'],
      [1, '#08060a'],
    ]);
    stars(c, W, H, 140);
    mountains(c, W, H, 0.8 * H, 0.08 * H, '#0a080e', 8, 3);
    glow(c, 0.5 * W, 0.7 * H, 0.3 * W, 'rgba(255,140,50,0.55)');
    disc(c, '#ffd080', 0.5 * W, 0.715 * H, 6);
    person(c, 0.46 * W, 0.78 * H, 1.1, '#120a0a');
    c.fillStyle = '#120a0a';
    c.fillRect(0.535 * W, 0.74 * H, 30, 14);
    disc(c, '#120a0a', 0.535 * W + 34, 0.735 * H, 8);
  },
  sword: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a1018'],
      [0.55, '#c85a2a'],
      [1, '#1a0a08'],
    ]);
    clouds(c, W, H, 'rgba(60,20,16,0.7)', 14, 12, 0.6);
    mountains(c, W, H, 0.78 * H, 0.06 * H, '#14080a', 3, 2);
    c.fillStyle = '#0c0406';
    c.beginPath();
    c.moveTo(0.12 * W, 0.84 * H);
    c.quadraticCurveTo(0.3 * W, 0.52 * H, 0.55 * W, 0.66 * H);
    c.quadraticCurveTo(0.75 * W, 0.6 * H, 0.92 * W, 0.84 * H);
    c.fill();
    for (const [at, x] of [0.32, 0.44, 0.55, 0.62].entries()) person(c, x * W, (0.6 + at * 0.014) * H, 0.9, '#080204');
    c.strokeStyle = '#ffe8b0';
    c.lineWidth = 3;
    c.beginPath();
    c.moveTo(0.45 * W, 0.52 * H);
    c.lineTo(0.49 * W, 0.3 * H);
    c.stroke();
  },
  market: (c, W, H) => {
    sky(c, W, H, [
      [0, '#7a98b8'],
      [0.6, '#e8d8b0'],
      [1, '#6a5a3a'],
    ]);
    mountains(c, W, H, 0.6 * H, 0.06 * H, '#8a9a78', 6, 3);
    for (let at = 0; at < 7; at++) {
      const x = (0.02 + at * 0.145) * W;
      c.fillStyle = '#6a4a30';
      c.fillRect(x, 0.6 * H, 5, 0.22 * H);
      c.fillRect(x + 0.12 * W, 0.6 * H, 5, 0.22 * H);
      for (let stripe = 0; stripe < 6; stripe++)
        shape(
          c,
          stripe % 2 ? '#f0e4c8' : ['#b84030', '#3a6a8a', '#5a7a3a'][at % 3]!,
          [x + stripe * 0.02 * W, 0.53 * H],
          [x + (stripe + 1) * 0.02 * W, 0.53 * H],
          [x + (stripe + 1) * 0.02 * W, 0.61 * H],
          [x + stripe * 0.02 * W, 0.61 * H],
        );
    }
    for (let at = 0; at < 22; at++)
      person(
        c,
        r() * W,
        (0.84 + r() * 0.13) * H,
        0.8 + r() * 0.4,
        ['#4a3028', '#5a4a6a', '#6a3a2a', '#3a4a3a'][at % 4]!,
      );
  },
  saltcorner: (c, W, H) => {
    sky(c, W, H, [
      [0, '#4a7a98'],
      [0.55, '#f0e0c0'],
      [1, '#8a9a98'],
    ]);
    c.fillStyle = '#6a9aa4';
    c.fillRect(0, 0.56 * H, W, 0.44 * H);
    c.fillStyle = 'rgba(255,255,255,0.35)';
    for (let at = 0; at < 60; at++) c.fillRect(r() * W, (0.57 + r() * 0.4) * H, 10 + r() * 30, 1.5);
    c.fillStyle = '#2a3a44';
    c.beginPath();
    c.moveTo(0.5 * W, 0.6 * H);
    c.quadraticCurveTo(0.66 * W, 0.44 * H, 0.86 * W, 0.6 * H);
    c.fill();
    for (const s of [1, -1]) {
      c.strokeStyle = '#dff0f4';
      c.lineWidth = 3;
      c.beginPath();
      c.moveTo(0.66 * W, 0.5 * H);
      c.quadraticCurveTo((0.66 + s * 0.02) * W, 0.38 * H, (0.66 + s * 0.05) * W, 0.44 * H);
      c.stroke();
    }
    shape(c, '#5a3a28', [0.14 * W, 0.66 * H], [0.4 * W, 0.66 * H], [0.36 * W, 0.74 * H], [0.18 * W, 0.74 * H]);
    shape(c, '#e8dcc0', [0.27 * W, 0.36 * H], [0.37 * W, 0.62 * H], [0.27 * W, 0.62 * H]);
  },
  nameless: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a3a44'],
      [0.6, '#98907c'],
      [1, '#2a2a22'],
    ]);
    mountains(c, W, H, 0.74 * H, 0.04 * H, '#4a4a3c', 9, 2);
    for (let at = 0; at < 5; at++)
      glow(c, (0.15 + r() * 0.7) * W, (0.76 + r() * 0.16) * H, 30, 'rgba(140,240,180,0.6)');
    c.fillStyle = '#1c1a16';
    c.fillRect(0.7 * W, 0.5 * H, 6, 0.32 * H);
    c.fillRect(0.64 * W, 0.52 * H, 0.12 * W, 26);
    c.fillStyle = '#98907c';
    c.fillRect(0.65 * W, 0.54 * H, 0.1 * W, 12);
  },
  library: (c, W, H) => {
    sky(c, W, H, [
      [0, '#120e14'],
      [1, '#2a1c14'],
    ]);
    const colours = ['#7a2a24', '#2a4a6a', '#3a5a34', '#8a6a2a', '#5a3a5a'];
    for (let row = 0; row < 6; row++)
      for (let x = 0; x < W; ) {
        const w = 6 + r() * 10;
        if (x < 0.36 * W || x > 0.64 * W) {
          c.fillStyle = colours[Math.floor(r() * 5)]!;
          const tall = (0.09 + r() * 0.04) * H;
          c.fillRect(x, (row + 1) * 0.15 * H - tall, w - 1, tall);
        }
        x += w;
      }
    c.fillStyle = '#6a4426';
    c.fillRect(0.38 * W, 0.14 * H, 0.24 * W, 0.86 * H);
    c.fillStyle = '#8a5c34';
    c.fillRect(0.4 * W, 0.18 * H, 0.2 * W, 0.82 * H);
    disc(c, '#d8a840', 0.57 * W, 0.58 * H, 7);
    glow(c, 0.5 * W, H, 0.4 * W, 'rgba(255,200,110,0.5)');
  },
  camp: (c, W, H) => {
    sky(c, W, H, [
      [0, '#060a18'],
      [0.6, '#1c2438'],
      [1, '#0a0a0c'],
    ]);
    stars(c, W, H, 120);
    mountains(c, W, H, 0.7 * H, 0.1 * H, '#0a0e14', 5, 6);
    glow(c, 0.5 * W, 0.82 * H, 0.32 * W, 'rgba(255,150,60,0.65)');
    for (const [x, s] of [
      [0.3, 1.2],
      [0.38, 1.3],
      [0.62, 1.35],
      [0.7, 1.1],
    ] as const)
      person(c, x * W, 0.9 * H, s, '#100a0a');
    shape(c, '#ff9a3a', [0.48 * W, 0.88 * H], [0.5 * W, 0.76 * H], [0.52 * W, 0.88 * H]);
    shape(c, '#ffe0a0', [0.492 * W, 0.88 * H], [0.5 * W, 0.81 * H], [0.508 * W, 0.88 * H]);
  },
  loading_out: (c, W, H) => {
    sky(c, W, H, [
      [0, '#3a5a8a'],
      [0.55, '#e8c088'],
      [1, '#3a3a20'],
    ]);
    clouds(c, W, H, 'rgba(255,240,220,0.45)', 9, 5, 0.45);
    mountains(c, W, H, 0.58 * H, 0.12 * H, '#7a7a8a', 3, 4);
    mountains(c, W, H, 0.7 * H, 0.08 * H, '#4a5a3a', 7, 3);
    mountains(c, W, H, 0.84 * H, 0.05 * H, '#2a3418', 2, 2);
    for (let at = 0; at < 4; at++) person(c, (0.4 + at * 0.05) * W, 0.86 * H, 0.7, '#141008');
    c.fillStyle = '#141008';
    c.fillRect(0.62 * W, 0.86 * H - 12, 20, 8);
    c.fillRect(0.62 * W + 16, 0.86 * H - 18, 8, 8);
  },
  loading_in: (c, W, H) => {
    sky(c, W, H, [
      [0, '#0c0a0c'],
      [1, '#241a14'],
    ]);
    for (let at = 4; at >= 0; at--) {
      const half = (0.16 + at * 0.09) * W;
      c.fillStyle = `rgb(${24 + at * 13},${18 + at * 9},${16 + at * 6})`;
      c.fillRect(0.5 * W - half, (0.32 - at * 0.07) * H, half * 2, H);
      c.fillStyle = '#0c0a0a';
      c.fillRect(0.5 * W - half + 0.045 * W, (0.38 - at * 0.07) * H, half * 2 - 0.09 * W, H);
    }
    for (const x of [0.22, 0.78]) {
      glow(c, x * W, 0.42 * H, 90, 'rgba(255,160,70,0.65)');
      disc(c, '#ffd890', x * W, 0.42 * H, 5, 9);
    }
    glow(c, 0.5 * W, 0.62 * H, 80, 'rgba(255,190,110,0.5)');
  },
};

/** Paints a scene over the whole canvas; an unknown one is the road. */
export function paintScene(pen: Pen, W: number, H: number, id: string): void {
  pen.save();
  pen.clearRect(0, 0, W, H);
  (scenes[id] ?? scenes.loading_out!)(pen, W, H);
  // The corners of a small painting are darker.
  const edge = pen.createRadialGradient(W / 2, H / 2, H * 0.45, W / 2, H / 2, W * 0.68);
  edge.addColorStop(0, 'rgba(0,0,0,0)');
  edge.addColorStop(1, 'rgba(0,0,0,0.45)');
  pen.fillStyle = edge;
  pen.fillRect(0, 0, W, H);
  pen.restore();
}
