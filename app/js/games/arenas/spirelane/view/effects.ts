import { fillDisc } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { FxOptions } from '../rules/types.ts';

type Pen = CanvasRenderingContext2D;
export interface Effect {
  kind: string;
  x: number;
  y: number;
  t: number;
  seconds: number;
  seed: number;
  options: FxOptions;
}
/** Draws an effect at a place of the canvas; `share` runs from 0 to 1, `r` is its reach in pixels. */
type Painter = (pen: Pen, x: number, y: number, share: number, r: number, effect: Effect) => void;

const ring = (pen: Pen, x: number, y: number, r: number, colour: string, width: number, flat = 0.62) => {
  pen.beginPath();
  pen.ellipse(x, y, Math.max(0.5, r), Math.max(0.5, r * flat), 0, 0, Math.PI * 2);
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.stroke();
};
const scatter =
  (colours: readonly string[], count: number, size: number, rise = 0): Painter =>
  (pen, x, y, share, r, { seed }) => {
    const random = mulberry32(seed);
    pen.globalAlpha *= 1 - share;
    for (let each = 0; each < count; each++) {
      const [angle, far] = [random() * Math.PI * 2, r * (0.3 + random() * 0.7) * Math.sqrt(share)];
      fillDisc(
        pen,
        colours[each % colours.length]!,
        x + Math.cos(angle) * far,
        y + Math.sin(angle) * far * 0.7 - rise * share * r,
        size * (1.1 - share * 0.7),
      );
    }
  };
const blast =
  (...colours: string[]): Painter =>
  (pen, x, y, share, r, effect) => {
    pen.save();
    pen.globalAlpha = (1 - share) * 0.5;
    fillDisc(pen, colours[0]!, x, y, r * (0.4 + share * 0.6));
    pen.globalAlpha = 1 - share;
    ring(pen, x, y, r * (0.3 + share * 0.8), '#ffffff', 3 * (1 - share) + 0.5, 0.75);
    pen.restore();
    scatter(colours, 14, 3.4, 0.3)(pen, x, y, share, r, effect);
  };
const sign =
  (words: TextPair, colour: string): Painter =>
  (pen, x, y, share) => {
    const text = inLanguage(words);
    pen.globalAlpha = Math.min(1, (1 - share) * 3);
    pen.font = 'bold 17px Georgia, serif';
    pen.textAlign = 'center';
    pen.fillStyle = '#201018';
    pen.fillText(text, x + 1, y - 65 - share * 14 + 1);
    pen.fillStyle = colour;
    pen.fillText(text, x, y - 65 - share * 14);
  };
const rise =
  (colours: readonly string[], size: number): Painter =>
  (pen, x, y, share, _, { seed }) => {
    const random = mulberry32(seed);
    pen.globalAlpha *= 1 - share;
    for (let each = 0; each < 12; each++) {
      const up = (share * 60 + random() * 50) % 70;
      pen.fillStyle = colours[each % colours.length]!;
      pen.fillRect(x - 20 + random() * 40 - size / 2, y - up, size, size);
    }
  };

const painters: Readonly<Record<string, Painter>> = {
  spark: scatter(['#ffffff', '#ffe080'], 8, 2.6),
  boom: blast('#ff9030', '#ffe060', '#ff5040'),
  ring: (pen, x, y, share, r, { options }) => {
    pen.globalAlpha = 1 - share;
    ring(pen, x, y, r * share, options.colour ?? '#fff', 4 * (1 - share) + 1);
  },
  slash: (pen, x, y, share, r, { options }) => {
    pen.globalAlpha = 1 - share;
    pen.strokeStyle = options.colour ?? '#fff';
    pen.lineWidth = 5 * (1 - share) + 1;
    for (const turn of [0, Math.PI]) {
      pen.beginPath();
      pen.ellipse(x, y - 12, r, r * 0.6, 0, share * 6 + turn, share * 6 + turn + 1.8);
      pen.stroke();
    }
  },
  snip: (pen, x, y, share, r) => {
    pen.globalAlpha = 1 - share;
    pen.strokeStyle = '#ffffff';
    pen.lineWidth = 3;
    for (const side of [-1, 1]) {
      pen.beginPath();
      pen.moveTo(x - r, y + side * r * (1 - share));
      pen.lineTo(x + r, y - side * r * 0.2 * (1 - share));
      pen.stroke();
    }
  },
  stomp: (pen, x, y, share, r, effect) => {
    pen.save();
    pen.globalAlpha = 1 - share;
    for (const size of [1, 0.7, 0.4]) ring(pen, x, y, r * share * size, '#d8b890', 4);
    pen.restore();
    scatter(['#a89078', '#e0d0b0'], 16, 3.5, 0.4)(pen, x, y, share, r, effect);
  },
  heal: rise(['#70ff90', '#ffffff'], 4),
  leaves: rise(['#70d050', '#b0f070', '#3c9040'], 5),
  shield: (pen, x, y, share) => {
    pen.globalAlpha = (1 - share) * 0.7;
    pen.beginPath();
    pen.ellipse(x, y - 30, 25, 38, 0, 0, Math.PI * 2);
    pen.strokeStyle = '#b0e8ff';
    pen.lineWidth = 3;
    pen.stroke();
  },
  flash: (pen, x, y, share, r) => {
    pen.globalAlpha = 1 - share;
    pen.fillStyle = '#ffffff';
    for (let ray = 0; ray < 8; ray++) {
      const angle = (ray / 8) * Math.PI * 2;
      pen.beginPath();
      pen.moveTo(x + Math.cos(angle) * r * 1.6, y - 20 + Math.sin(angle) * r * 1.6);
      pen.lineTo(x + Math.cos(angle + 1.5) * 5, y - 20 + Math.sin(angle + 1.5) * 5);
      pen.lineTo(x + Math.cos(angle - 1.5) * 5, y - 20 + Math.sin(angle - 1.5) * 5);
      pen.fill();
    }
  },
  poof: scatter(['#e8e0f0', '#c8c0d8'], 9, 4, 0.5),
  levelup: (pen, x, y, share, r, effect) => {
    pen.save();
    pen.globalAlpha = (1 - share) * 0.6;
    pen.fillStyle = '#ffe890';
    pen.fillRect(x - 16 * (1 - share), y - 150, 32 * (1 - share), 150);
    pen.restore();
    rise(['#ffe060', '#ffffff'], 4)(pen, x, y, share, r, effect);
  },
  recall: (pen, x, y, share) => {
    pen.globalAlpha = 0.75;
    for (let each = 0; each < 3; each++) ring(pen, x, y - ((share * 400 + each * 24) % 72), 24, '#80d0ff', 2);
    ring(pen, x, y, 34, '#ffffff', 1.5);
  },
  bolt: (pen, x, y, share, _, { options }) => {
    const [toX, toY] = [options.x2!, options.y2!];
    pen.globalAlpha = 1 - share;
    pen.strokeStyle = options.colour ?? '#fff';
    pen.lineWidth = 4 * (1 - share) + 1;
    pen.beginPath();
    pen.moveTo(x, y - 22);
    pen.lineTo((x + toX) / 2 + 8, (y + toY) / 2 - 32);
    pen.lineTo((x + toX) / 2 - 6, (y + toY) / 2 - 18);
    pen.lineTo(toX, toY - 22);
    pen.stroke();
  },
  warn: (pen, x, y, share, r, { options }) => {
    pen.globalAlpha = 0.28;
    pen.fillStyle = options.colour ?? '#ff6050';
    pen.beginPath();
    pen.ellipse(x, y, r * share, r * share * 0.85, 0, 0, Math.PI * 2);
    pen.fill();
    pen.globalAlpha = 0.9;
    ring(pen, x, y, r, options.colour ?? '#ff6050', 2, 0.85);
  },
  portal: (pen, x, y, share, r) => {
    pen.globalAlpha = 0.8;
    for (let each = 0; each < 4; each++)
      ring(pen, x, y, r * ((share * 3 + each / 4) % 1), ['#c080ff', '#ffe080'][each % 2]!, 3);
  },
  hedge: (pen, x, y, share, r, { seed }) => {
    const random = mulberry32(seed);
    pen.globalAlpha = Math.min(1, (1 - share) * 4);
    const grown = Math.min(1, share * 8);
    for (let each = 0; each < 12; each++) {
      const angle = each * 0.52;
      fillDisc(
        pen,
        each % 2 ? '#3c9048' : '#58b858',
        x + Math.cos(angle) * r * 0.75,
        y + Math.sin(angle) * r * 0.6 - 8 * grown,
        13 * grown * (0.8 + random() * 0.4),
      );
    }
  },
  scent: scatter(['rgba(170,230,80,0.6)', 'rgba(210,250,130,0.5)'], 18, 7, 0.2),
  hall: (pen, x, y, share, r) => {
    pen.globalAlpha = Math.min(1, (1 - share) * 2);
    for (let each = 0; each < 8; each++) {
      const angle = each * 0.785 + share;
      const [atX, atY] = [x + Math.cos(angle) * r, y + Math.sin(angle) * r * 0.7];
      pen.fillStyle = '#e8c050';
      pen.beginPath();
      pen.ellipse(atX, atY - 22, 13, 26, 0, 0, Math.PI * 2);
      pen.fill();
      pen.fillStyle = '#c8f8ff';
      pen.beginPath();
      pen.ellipse(atX, atY - 22, 10, 22, 0, 0, Math.PI * 2);
      pen.fill();
    }
  },
  /** A safety pin through the hem. */
  clip: (pen, x, y, share) => {
    pen.globalAlpha = Math.min(1, (1 - share) * 5);
    pen.lineCap = 'round';
    for (const [colour, width] of [
      ['#201018', 5],
      ['#e0e8f4', 2.4],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.beginPath();
      pen.moveTo(x - 13, y - 3);
      pen.lineTo(x + 12, y - 3);
      pen.arc(x + 12, y - 7, 4, Math.PI / 2, -Math.PI / 2, true);
      pen.lineTo(x - 10, y - 10);
      pen.stroke();
    }
    pen.fillStyle = '#e04868';
    pen.fillRect(x - 17, y - 12, 6, 11);
  },
  gossip: sign(['пс-пс-пс', 'psst, psst'], '#ff9070'),
  yawn: sign(['хр-р-р', 'z z z'], '#d0c0ff'),
  gulp: sign(['АМ!', 'GULP!'], '#b0ff70'),
  swan: (pen, x, y, share, r, effect) => {
    blast('#ffffff', '#ffd0e0', '#ff90b0')(pen, x, y, share, Math.max(40, r), effect);
  },
  wings: (pen, x, y, share) => {
    pen.globalAlpha = 0.85;
    pen.fillStyle = '#fff8e0';
    for (const side of [-1, 1]) {
      pen.beginPath();
      pen.moveTo(x, y - 8);
      pen.quadraticCurveTo(x + side * 22, y - 60 - Math.sin(share * 20) * 8, x + side * 46, y - 44);
      pen.quadraticCurveTo(x + side * 36, y - 14, x, y);
      pen.fill();
    }
  },
  revive: blast('#fff0b0', '#ffffff', '#ffe060'),
  collapse: blast('#c8b090', '#8a7460', '#ffe0a0'),
  smite: blast('#ffe060', '#ffffff', '#ffb030'),
  aim: (pen, x, y, share, _, { options }) => {
    pen.globalAlpha = 0.35 + share * 0.5;
    const away = Math.hypot(options.x2! - x, options.y2! - y) || 1;
    pen.strokeStyle = '#ff5050';
    pen.lineWidth = 1 + share * 2;
    pen.beginPath();
    pen.moveTo(x, y - 14);
    pen.lineTo(x + ((options.x2! - x) / away) * 840, y - 14 + ((options.y2! - y) / away) * 840);
    pen.stroke();
  },
  /** Where the player has sent the champion. */
  go: (pen, x, y, share, _, { options }) => {
    pen.globalAlpha = 1 - share;
    const gap = 14 * (1 - share) + 3;
    pen.fillStyle = options.colour ?? '#80ff90';
    for (const [dx, dy] of [
      [-1, -1],
      [1, -1],
      [-1, 1],
      [1, 1],
    ] as const) {
      pen.beginPath();
      pen.moveTo(x + dx * gap * 0.3, y + dy * gap * 0.2);
      pen.lineTo(x + dx * gap, y + dy * gap * 0.35);
      pen.lineTo(x + dx * gap * 0.7, y + dy * gap * 0.7);
      pen.fill();
    }
  },
};
const lengths: Readonly<Record<string, number>> = {
  boom: 0.5,
  collapse: 1.1,
  levelup: 1.1,
  heal: 0.9,
  leaves: 0.9,
  stomp: 0.5,
  poof: 0.5,
  revive: 0.8,
  smite: 0.6,
};
/** These lie on the ground, under all feet. */
export const underfoot = new Set(['warn', 'portal', 'stomp', 'ring', 'scent', 'go', 'recall']);

export const newEffect = (kind: string, x: number, y: number, options: FxOptions): Effect => ({
  kind,
  x,
  y,
  t: 0,
  seconds: options.t ?? lengths[kind] ?? 0.45,
  seed: Math.floor(Math.random() * 1e9),
  options,
});

export function drawEffect(pen: Pen, effect: Effect, x: number, y: number, r: number): void {
  pen.save();
  painters[effect.kind]?.(pen, x, y, Math.min(1, effect.t / effect.seconds), r, effect);
  pen.restore();
}
