// What remains to be read at the end.
import type { Pen } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { COND, gameName, in1280 } from '../../kit/art.ts';
import { CARD, centered, fill, shape, THIN } from './common.ts';

/** The word mark with steps of shadow behind it. */
export function smallLogo(pen: Pen, x: number, y: number, h: number, top: string, side: string): void {
  // The font has to be set before measureText below, which measures with whatever font the pen
  // holds.
  pen.font = `bold ${h}px ${COND}`;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  // The second word starts after the width of the first plus a gap of 0.22 of the letter height.
  const first = pen.measureText(gameName[0]).width + 0.22 * h;
  // Runs from the farthest shadow to the face, so that step 0, the only one in the top colour,
  // covers the rest. At h = 84 step 6 lies 12.6 px to the left and 17.64 px down.
  for (let step = 6; step >= 0; step--) {
    pen.fillStyle = step ? side : top;
    const [dx, dy] = [-0.025 * step * h, 0.035 * step * h];
    pen.fillText(gameName[0], x + dx, y + dy);
    pen.fillText(gameName[1], x + first + dx, y + dy);
  }
}

/**
 * Drawn around its own middle, from -150 to 150, so x and y name the centre and s = 1.5 makes it
 * 450 px long.
 */
export function syringe(pen: Pen, x: number, y: number, s: number, col: string): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(-0.06);
  pen.scale(s, s);
  fill(pen, col, -150, -2, 60, 4);
  fill(pen, col, -84, -14, 8, 28);
  fill(pen, col, -76, -8, 26, 16);
  fill(pen, col, -50, -12, 100, 24);
  // The window in the barrel is painted in the card's colour, not cut out; the two marks go on top
  // of it and must come later.
  fill(pen, CARD, -40, -6, 80, 12);
  for (const at of [-20, 10]) fill(pen, col, at, -6, 4, 12);
  fill(pen, col, 50, -8, 14, 16);
  shape(
    pen,
    [
      [64, -2],
      [150, 0],
      [64, 2],
    ],
    col,
  );
  pen.restore();
}

export function feather(pen: Pen, x: number, y: number): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(-0.55);
  pen.fillStyle = '#ece6dc';
  pen.beginPath();
  pen.ellipse(0, 0, 44, 13, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.strokeStyle = '#b8b0a4';
  pen.lineWidth = 2;
  pen.beginPath();
  // The shaft starts at -60 while the vane ends at -44, which leaves a bare quill at one end.
  pen.moveTo(-60, 2);
  pen.lineTo(42, 0);
  pen.stroke();
  pen.restore();
}

/**
 * quoteCard picks these by index, so their order is tied to the positions and sizes given there.
 */
const quotation: readonly TextPair[] = [
  ['«Тесто не спрашивает, больно ли подниматься.»', '“Dough does not ask whether rising hurts.”'],
  ['Гуго Крумпель, пекарь', 'Hugo Krumpel, baker'],
  ['Больной спрашивает.', 'The patient does.'],
  ['НЕМНОГО', 'A BIT'],
];
/** Each step adds a line. */
export const quoteCard =
  (step: 1 | 2 | 3): TexturePainter =>
  (pen, w, h) => {
    // The black ground uses the real size of the texture; the lines after it are placed in 1280
    // units through in1280.
    fill(pen, '#000', 0, 0, w, h);
    in1280((own) => {
      const say = (line: number, x: number, y: number, size: number, colour: string) =>
        centered(own, inLanguage(quotation[line]!), x, y, `300 ${size}px ${THIN}`, colour);
      say(0, 640, 286, 30, '#d8d8d8');
      say(1, 900, 308, 14, '#7a7a7a');
      if (step > 1) say(2, 640, 336, 38, '#d0d0d0');
      if (step > 2) say(3, 640, 412, 82, '#ffffff');
    })(pen, w, h);
  };

export const f2p: TexturePainter = in1280((pen) => {
  fill(pen, CARD, 0, 0, 1280, 720);
  const shade = pen.createRadialGradient(640, 330, 80, 640, 360, 760);
  shade.addColorStop(0, 'rgba(255, 170, 110, 0.35)');
  shade.addColorStop(1, 'rgba(20, 4, 4, 0.75)');
  fill(pen, shade, 0, 0, 1280, 720);
  pen.font = `bold 84px ${COND}`;
  // Must use the same font and the same gap of 0.22 of the height as smallLogo, since half of this
  // sum is what centres the word mark at 640.
  const wide = gameName.reduce((sum, part) => sum + pen.measureText(part).width, 0.22 * 84);
  smallLogo(pen, 640 - wide / 2, 190, 84, '#f6ead2', '#4a120e');
  centered(pen, inLanguage(['ИГРАТЬ БЕСПЛАТНО', 'FREE TO PLAY']), 640, 340, `112px ${COND}`, '#ffffff', 1000);
  centered(
    pen,
    inLanguage(['Лечиться дороже. Живая очередь.', 'Treatment is extra. Walk-ins welcome.']),
    640,
    394,
    `300 32px ${THIN}`,
    '#f4d8bc',
  );
  syringe(pen, 420, 600, 1.5, '#f6ead2');
  for (const [x, y] of [
    [900, 596],
    [968, 628],
    [170, 150],
    [1130, 140],
    [1064, 580],
  ] as const)
    feather(pen, x, y);
});
/**
 * Paints the whole card first and then sets the address into the free band at 498, between the
 * small print at 394 and the syringe at 600. The three pieces have their own centres and sizes, so
 * a longer text needs new x values.
 */
export const f2pUrl: TexturePainter = (pen, w, h) => {
  f2p(pen, w, h);
  in1280((own) => {
    for (const [text, x, size] of [
      ['http://', 520, 22],
      ['vardune', 650, 38],
      ['.rec/next', 784, 22],
    ] as const)
      centered(own, text, x, 498, `300 ${size}px ${THIN}`, '#ffffff');
  })(pen, w, h);
};
