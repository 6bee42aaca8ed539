import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';

const family = 'Georgia, "Liberation Serif", "Times New Roman", serif';
const fontOf = (isItalic: boolean, size: number): string => `${isItalic ? 'italic ' : ''}${size}px ${family}`;

/** Pieces of a text between its asterisks, upright and italic in turn. */
const spans = (text: string): { text: string; isItalic: boolean }[] =>
  text
    .split('*')
    .map((part, at) => ({ text: part, isItalic: at % 2 === 1 }))
    .filter((span) => span.text !== '');

function measure(pen: Pen, text: string, size: number): number {
  return spans(text).reduce((sum, span) => {
    pen.font = fontOf(span.isItalic, size);
    return sum + pen.measureText(span.text).width;
  }, 0);
}

/** Lines no wider than `width`. Italics that go on over a break are closed and opened again. */
export function wrapLines(pen: Pen, text: string, size: number, width: number): string[] {
  const lines: string[] = [];
  let current = '';
  pen.font = fontOf(false, size);
  for (const word of text.split(' ')) {
    const candidate = current ? `${current} ${word}` : word;
    if (current && pen.measureText(candidate.replaceAll('*', '')).width > width) {
      lines.push(current);
      current = word;
    } else current = candidate;
  }
  if (current) lines.push(current);
  let isOpen = false;
  return lines.map((line) => {
    const opened = isOpen ? `*${line}` : line;
    isOpen = opened.split('*').length % 2 === 0;
    return isOpen ? `${opened}*` : opened;
  });
}

/** One line with its shadow; answers its width. */
export function textRun(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  align: 'left' | 'center' = 'left',
): number {
  const width = measure(pen, text, size);
  let at = align === 'center' ? x - width / 2 : x;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  for (const span of spans(text)) {
    pen.font = fontOf(span.isItalic, size);
    pen.save();
    pen.fillStyle = 'rgba(0,0,0,0.6)';
    pen.shadowColor = 'rgba(0,0,0,0.95)';
    pen.shadowBlur = 4;
    pen.shadowOffsetX = 1;
    pen.shadowOffsetY = 1;
    pen.fillText(span.text, at + 1, y + 1);
    pen.restore();
    pen.fillStyle = colour;
    pen.fillText(span.text, at, y);
    at += pen.measureText(span.text).width;
  }
  return width;
}

/** A gauntlet's finger that points up to the left. */
export const cursor = K.textCanvas(32, 32, (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.translate(2, 2);
  pen.rotate(-0.55);
  pen.beginPath();
  for (const [x, y] of [
    [0, 0],
    [4.5, 2],
    [14, 8],
    [17, 13],
    [13, 16],
    [7, 12],
    [2, 5],
  ] as const)
    pen.lineTo(x, y);
  pen.closePath();
  pen.fillStyle = '#d8d4cc';
  pen.fill();
  pen.strokeStyle = '#2a2420';
  pen.lineWidth = 1.4;
  pen.stroke();
  pen.fillStyle = '#8a8478';
  pen.fillRect(9, 9, 4, 3);
});

/** A skill that nobody could name; the same seed always gives the same one. */
export function glyph(pen: Pen, x: number, y: number, s: number, kind: string, colour: string, seed: number): void {
  const g = rand(seed);
  pen.fillStyle = '#16171c';
  pen.fillRect(x, y, s, s);
  pen.strokeStyle = colour;
  pen.lineWidth = 1.3;
  pen.beginPath();
  for (let scribble = 0; scribble < 3; scribble++) {
    pen.moveTo(x + 3 + g() * (s - 6), y + 3 + g() * (s - 6));
    pen.quadraticCurveTo(x + g() * s, y + g() * s, x + 3 + g() * (s - 6), y + 3 + g() * (s - 6));
  }
  pen.stroke();
  if (kind === 'fill') {
    pen.save();
    pen.globalAlpha = 0.55;
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x + s / 2, y + s / 2, 0.25 * s, 0, 2 * Math.PI);
    pen.fill();
    pen.restore();
  }
  pen.strokeStyle = 'rgba(120,110,90,0.6)';
  pen.lineWidth = 0.6;
  pen.strokeRect(x + 0.5, y + 0.5, s - 1, s - 1);
}

// ── Where everything lies, in a picture of 960 by 540 ──

export const screen = { width: 960, height: 540 } as const;
export const menuBox = { x: 216, y: 362, w: 528, h: 166 } as const;
const rowHeight = 35;
/** The middle of an option's row. */
export const optionAt = (option: number): readonly [x: number, y: number] => [
  menuBox.x + 74,
  menuBox.y + 31 + option * rowHeight,
];

/** The answers in a frame of iron and gold. */
export function menuPainter(options: readonly string[], gold: number, isChosen: boolean) {
  return K.textCanvas(menuBox.w, menuBox.h, (pen, w, h) => {
    const ground = pen.createLinearGradient(0, 0, 0, h);
    ground.addColorStop(0, 'rgba(26,22,20,0.93)');
    ground.addColorStop(1, 'rgba(10,9,12,0.96)');
    pen.fillStyle = ground;
    pen.fillRect(3, 3, w - 6, h - 6);
    pen.strokeStyle = '#8a6c38';
    pen.lineWidth = 2;
    pen.strokeRect(4, 4, w - 8, h - 8);
    pen.strokeStyle = 'rgba(240,208,130,0.35)';
    pen.lineWidth = 1;
    pen.strokeRect(7.5, 7.5, w - 15, h - 15);
    for (const [x, y] of [
      [4, 4],
      [w - 4, 4],
      [4, h - 4],
      [w - 4, h - 4],
    ] as const) {
      pen.save();
      pen.translate(x, y);
      pen.rotate(Math.PI / 4);
      pen.fillStyle = '#c89c50';
      pen.fillRect(-4, -4, 8, 8);
      pen.restore();
    }
    options.forEach((option, at) => {
      const middle = optionAt(at)[1] - menuBox.y;
      const isGold = at === gold;
      if (isGold) {
        const glow = pen.createLinearGradient(10, 0, w - 10, 0);
        const strong = isChosen ? 0.75 : 0.3;
        glow.addColorStop(0, `rgba(220,160,60,${strong})`);
        glow.addColorStop(1, 'rgba(220,160,60,0)');
        pen.fillStyle = glow;
        pen.fillRect(10, middle - rowHeight / 2 + 1, w - 20, rowHeight - 2);
      }
      const colour = isGold ? (isChosen ? '#fffbe8' : '#ffd978') : '#cfc4b0';
      textRun(pen, `${at + 1}.`, 24, middle + 8, 22, isGold ? '#ffd978' : '#8a7c64');
      textRun(pen, option, 52, middle + 8, 25, colour);
    });
  });
}

/** What somebody says, over the lower part of the picture. */
export const lineBox = { x: 225, y: 440, w: 510, h: 92 } as const;
/** Over the answers, when there are any. */
export const lineOverMenu = 300;
export const linePainter = (text: string, who: string, colour: string) =>
  K.textCanvas(lineBox.w, lineBox.h, (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    const lines = wrapLines(pen, text, 25, w - 16);
    textRun(pen, who, w / 2, h - 12 - lines.length * 29, 16, colour, 'center');
    for (const [at, line] of lines.entries())
      textRun(pen, line, w / 2, h - 9 - (lines.length - 1 - at) * 29, 25, '#f6efe0', 'center');
  });

/** Where one is, as such games tell it: once, in large letters. */
export const placeBox = { x: 230, y: 70, w: 500, h: 92 } as const;
export const placePainter = (name: string, about: string) =>
  K.textCanvas(placeBox.w, placeBox.h, (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    textRun(pen, name, w / 2, 40, 36, '#f4e2b4', 'center');
    pen.fillStyle = 'rgba(220,180,100,0.7)';
    pen.fillRect(w / 2 - 120, 53, 240, 1.5);
    textRun(pen, about, w / 2, 77, 18, '#cfc4b0', 'center');
  });

/** Skills along the lower edge; the hero has learnt them all, and none of them is "look". */
export const barBox = { x: 12, y: 480, w: 200, h: 48 } as const;
const colours = ['#d8644a', '#e8b04a', '#7ab85a', '#5aa0c8', '#b07ad0', '#c8c0b0', '#e08a3a', '#6ac8b0'];
export const barPainter = (first: number) =>
  K.textCanvas(barBox.w, barBox.h, (pen, w, h) => {
    pen.fillStyle = 'rgba(14,12,14,0.82)';
    pen.fillRect(0, 0, w, h);
    for (let at = 0; at < 16; at++)
      glyph(
        pen,
        4 + (at % 8) * 24.2,
        3 + Math.floor(at / 8) * 22,
        21,
        at % 3 === 1 ? 'fill' : 'line',
        colours[(at * 3 + first) % colours.length]!,
        first * 40 + at + 1,
      );
  });
