// Signs, labels and pictures on the montage's props. Each covers its thing once.
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import {
  arc,
  blob,
  course,
  ellipse,
  FONT,
  fit,
  ground,
  HAND,
  MONO,
  type Painters,
  type Pen,
  polygon,
  write,
} from './paint.ts';

/**
 * Eight rows of eight cells, read by qblock, which looks at exactly eight characters in a row.
 * Only an X is painted.
 */
const question = [
  '..XXXX..',
  '.XX..XX.',
  '.XX..XX.',
  '....XX..',
  '...XX...',
  '...XX...',
  '........',
  '...XX...',
] as const;

/**
 * Cleared instead of filled, so that the corners around the disc stay transparent. Both radii are
 * taken from the width, which keeps the disc round but needs a picture about as high as it is
 * wide.
 */
const pointSign: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  ellipse(pen, w / 2, h / 2, 0.48 * w, 0.48 * w, '#e8e2d2');
  ellipse(pen, w / 2, h / 2, 0.42 * w, 0.42 * w, '#b8352a');
  write(pen, 'A', w / 2, 0.54 * h, 0.56 * h, '#f2ecdc', { font: FONT, weight: '900' });
};

/**
 * Takes the kind once and returns the painter. The three kinds share the drawing and differ in
 * skin, hair and the bar over the mouth.
 */
const skyHead =
  (kind: 0 | 1 | 2): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    ellipse(pen, w / 2, h / 2, 0.36 * w, 0.42 * h, ['#e8b890', '#c88a60', '#f0c8a8'][kind]!);
    pen.strokeStyle = '#2a1a10';
    pen.lineWidth = 4;
    // This outlines the path the head was filled with, so it has to come before the next
    // beginPath.
    pen.stroke();
    pen.fillStyle = ['#3a2a1a', '#141010', '#8a5a2a'][kind]!;
    pen.beginPath();
    // From Math.PI to twice that is the upper half, since y runs downwards on a canvas; filling
    // closes it with a straight edge.
    pen.ellipse(w / 2, 0.2 * h, 0.34 * w, 0.16 * h, 0, Math.PI, 2 * Math.PI);
    pen.fill();
    pen.fillStyle = '#141010';
    for (const side of [-1, 1]) pen.fillRect(w / 2 + side * 0.12 * w - 5, 0.42 * h, 10, 8);
    arc(pen, w / 2, 0.6 * h, 0.14 * w, 0.15, Math.PI - 0.15, '#141010', 5);
    if (kind === 1) pen.fillRect(0.36 * w, 0.54 * h, 0.28 * w, 6);
  };

const paper = (pen: Pen, w: number, h: number, colour = '#f6f2e4') => {
  ground(pen, w, h, colour);
  pen.strokeStyle = 'rgba(60,70,120,0.18)';
  pen.lineWidth = 1;
  // The ruling starts at 0.14 of the height and repeats every 0.09, which gives ten lines, the
  // last at 0.95.
  for (let y = 0.14 * h; y < h; y += 0.09 * h) {
    pen.beginPath();
    pen.moveTo(0, y);
    pen.lineTo(w, y);
    pen.stroke();
  }
};
/** Drawn by a hand that has other talents. */
const sketch = (pen: Pen, colour: string, width: number, draw: () => void) => {
  // The callback only adds to a path that is begun and stroked here. It may lift the pen with
  // moveTo as often as it likes, but a beginPath inside it would drop what came before. The round
  // caps and joins are not put back afterwards and stay set for later strokes.
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  draw();
  pen.stroke();
};
const caption = (pen: Pen, text: TextPair, x: number, y: number, width: number, size: number, colour = '#b82a1e') => {
  // The language is chosen before the size is worked out, because the two versions differ in
  // length and have to be measured separately. The picture then keeps the language it was painted
  // in.
  const words = inLanguage(text);
  write(pen, words, x, y, fit(pen, words, width, size, '700', HAND), colour, { font: HAND });
};

/** A page of the self-tutor: what the lesson was going to be. */
const page =
  (title: TextPair, lines: readonly TextPair[], draw: (pen: Pen, w: number, h: number) => void): TexturePainter =>
  (pen, w, h) => {
    // The background goes first, then the title, the drawing and the lines of text. The drawing
    // gets the whole sheet, so it has to keep itself between the title at 0.12 and the first line
    // at 0.74.
    ground(pen, w, h, '#f2ead2');
    pen.fillStyle = 'rgba(120,90,40,0.16)';
    pen.fillRect(0, 0, w * 0.04, h);
    // The dark strip takes 0.04 of the width on the left, so the middle of what remains is at
    // 0.52.
    caption(pen, title, w * 0.52, h * 0.12, w * 0.86, h * 0.12, '#2a2018');
    draw(pen, w, h);
    // The lines stand at 0.74 and 0.88 of the height. A third would land at 1.02, below the edge,
    // so two is the most a page can hold.
    lines.forEach((line, at) => {
      const words = inLanguage(line);
      const size = fit(pen, words, w * 0.88, h * 0.115, '400', 'Georgia, serif');
      write(pen, words, w * 0.08, h * (0.74 + 0.14 * at), size, '#3a2e20', {
        font: 'Georgia, serif',
        weight: '400',
        align: 'left',
      });
    });
  };

/**
 * The keys are the names by which the sets ask for their pictures, and pageHold, pageChord and
 * pageThanks are also listed in PAGES, so a renaming has to be made in both places. Positions are
 * shares of the width and height and follow the size of the canvas, but many line widths are plain
 * pixels and do not.
 */
export const signs: Painters = {
  qblock(pen, w, h) {
    ground(pen, w, h, '#0a0a0a');
    pen.fillStyle = '#f2b81e';
    pen.fillRect(0.06 * w, 0.06 * h, 0.88 * w, 0.88 * h);
    pen.fillStyle = '#c87a10';
    for (const x of [0.12, 0.82]) for (const y of [0.12, 0.82]) pen.fillRect(x * w, y * h, 0.06 * w, 0.06 * h);
    // The picture is sixteen cells wide, and the mark takes the eight in the middle, from the
    // fourth on. The same side is used for the height, so the picture should be square.
    const side = w / 16;
    // The mark is painted twice: first dark and shifted by 0.3 of a cell to the right and down,
    // then light on top. In the other order the shadow would cover it.
    for (const [shift, colour] of [
      [0.3, '#0a0a0a'],
      [0, '#fbe9b0'],
    ] as const) {
      pen.fillStyle = colour;
      question.forEach((row, y) => {
        // Half a pixel is added to each cell so that neighbours overlap and no hairline shows
        // between them.
        for (let x = 0; x < 8; x++)
          if (row[x] === 'X') pen.fillRect((4 + x + shift) * side, (4 + y + shift) * side, side + 0.5, side + 0.5);
      });
    }
  },
  xedSign(pen, w, h) {
    ground(pen, w, h, '#7a2a1e');
    pen.strokeStyle = '#e8c890';
    pen.lineWidth = 0.05 * h;
    // The inset is taken from the height on all four sides, so the frame keeps an even margin
    // however long the sign is.
    pen.strokeRect(0.08 * h, 0.08 * h, w - 0.16 * h, 0.84 * h);
    write(pen, 'RED', w / 2, 0.55 * h, 0.62 * h, '#f2dcae', { font: 'Georgia, serif', weight: 'italic 700' });
  },
  pointA: pointSign,
  vanSide(pen, w, h) {
    ground(pen, w, h, '#141414');
    pen.fillStyle = '#3ad84a';
    // The windows are 0.16 wide at steps of 0.22, which leaves gaps of 0.06 and ends the fourth at
    // 0.90.
    for (let window = 0; window < 4; window++) pen.fillRect(0.08 * w + 0.22 * w * window, 0.12 * h, 0.16 * w, 0.28 * h);
    write(pen, 'PARTY VAN 98', w / 2, 0.68 * h, 0.2 * h, '#f2f2f2', { font: MONO, weight: '900' });
  },
  ration(pen, w, h) {
    ground(pen, w, h, '#ecebe4');
    const line = (text: string, y: number, size: number, weight: string) =>
      write(pen, text, w / 2, y * h, size * h, '#1a1a1a', { font: MONO, weight });
    line('RATION, TYPE K', 0.24, 0.17, '900');
    line('DINNER UNIT', 0.44, 0.17, '900');
    line('TEAR INNER BAG ALONG THE LINE. THERE IS NO LINE.', 0.64, 0.055, '700');
    line('EAT CONTENTS. DO NOT EAT INSTRUCTIONS.', 0.73, 0.055, '700');
    line('HIDE EMPTY CAN SO THAT NOBODY KNOWS', 0.82, 0.055, '700');
    line('WHAT YOU WERE MADE TO EAT.', 0.91, 0.055, '700');
  },
  chalkboard(pen, w, h) {
    ground(pen, w, h, '#5a3a22');
    pen.fillStyle = '#26302a';
    pen.fillRect(0.04 * w, 0.06 * h, 0.92 * w, 0.88 * h);
    // A fixed seed, so the scribble comes out the same each time it is painted.
    const g = rand(5);
    pen.strokeStyle = 'rgba(230,230,220,0.75)';
    pen.lineWidth = 2;
    for (let line = 0; line < 7; line++) {
      const y = (0.18 + 0.1 * line) * h;
      let x = 0.1 * w;
      pen.beginPath();
      pen.moveTo(x, y);
      // The limit is drawn anew at each step, so the lines end raggedly. With draws from 0 to 1,
      // none stops before 0.6 of the width, and all have stopped by about 0.93. Each step goes
      // forward by at least 0.01, so the loop ends.
      while (x < w * (0.6 + 0.3 * g())) {
        x += w * (0.01 + 0.02 * g());
        pen.lineTo(x, y + 0.04 * h * (g() - 0.5));
      }
      pen.stroke();
    }
  },
  tinkrelMask(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    ellipse(pen, w / 2, 0.58 * h, 0.34 * w, 0.36 * h, '#e8b880');
    pen.fillStyle = '#e88a1a';
    pen.beginPath();
    pen.ellipse(w / 2, 0.3 * h, 0.42 * w, 0.2 * h, 0, Math.PI, 2 * Math.PI);
    pen.fill();
    pen.fillRect(0.06 * w, 0.28 * h, 0.88 * w, 0.06 * h);
    pen.fillStyle = '#141414';
    pen.fillRect(0.18 * w, 0.44 * h, 0.64 * w, 0.1 * h);
    pen.fillStyle = '#ffffff';
    pen.strokeStyle = '#141414';
    pen.lineWidth = 4;
    pen.beginPath();
    // The arc passes through the bottom, and closePath joins its ends with a straight line, which
    // makes an open grin and not a bare curve.
    pen.arc(w / 2, 0.7 * h, 0.16 * w, 0.2, Math.PI - 0.2);
    pen.closePath();
    pen.fill();
    pen.stroke();
  },
  doodle(pen, w, h) {
    ground(pen, w, h, '#f4f4f2');
    pen.strokeStyle = '#2a2a3a';
    pen.fillStyle = '#2a2a3a';
    pen.lineWidth = 3;
    // Only lays the path; the caller decides whether to stroke it, as for the face and the eyes,
    // or to fill it, as for the pupils.
    const oval = (x: number, y: number, rx: number, ry: number) => {
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
    };
    oval(0.5 * w, 0.55 * h, 0.22 * w, 0.36 * h);
    pen.stroke();
    for (const side of [-1, 1]) {
      oval((0.5 + side * 0.08) * w, 0.45 * h, 0.07 * w, 0.15 * h);
      pen.stroke();
      oval((0.5 + side * 0.08) * w, 0.48 * h, 6, 6);
      pen.fill();
    }
    pen.beginPath();
    pen.moveTo(0.42 * w, 0.75 * h);
    pen.lineTo(0.58 * w, 0.73 * h);
    pen.stroke();
  },
  boardGame(pen, w, h) {
    ground(pen, w, h, '#d8ecd0');
    const colours = ['#d83a2a', '#e8c83a', '#3a8ad8', '#3ab83a', '#a83ab8', '#e87a2a'] as const;
    const side = w / 9;
    // Top, bottom, left and right, in that order. The corners belong to two edges and are painted
    // twice, and the sides win: the top left one gets colour 0 from the top row and then colour 2
    // from the left column.
    const edges = [
      (at: number) => [at * side, 0],
      (at: number) => [at * side, h - side],
      (at: number) => [0, at * side],
      (at: number) => [w - side, at * side],
    ] as const;
    edges.forEach((place, edge) => {
      for (let at = 0; at < 9; at++) {
        const [x, y] = place(at) as [number, number];
        pen.fillStyle = '#f6f4ea';
        pen.fillRect(x, y, side, side);
        pen.fillStyle = colours[(at + edge) % 6]!;
        pen.fillRect(x + 2, y + 2, side - 4, side / 4);
        pen.strokeStyle = '#2a2a2a';
        pen.lineWidth = 1;
        pen.strokeRect(x, y, side, side);
      }
    });
    // The turn is kept between save and restore, otherwise it would carry over to whatever is
    // drawn next.
    pen.save();
    pen.translate(w / 2, h / 2);
    pen.rotate(-0.6);
    write(pen, 'TYCOON', 0, 0, 0.12 * h, '#c82a1e', { font: FONT, weight: '900' });
    pen.restore();
  },
  veldroBanner(pen, w, h) {
    ground(pen, w, h, '#f6f6f2');
    const side = 0.14 * h;
    pen.fillStyle = '#141414';
    // One chequered band at the top and one at the bottom, each two squares of 0.14 high. They
    // leave the space from 0.28 to 0.72 for the two lines of text. The columns go on until the
    // width is covered, so the last square may be cut off.
    for (const top of [0, h - 2 * side])
      for (let row = 0; row < 2; row++)
        for (let column = 0; column * side < w; column++)
          if ((row + column) % 2 === 0) pen.fillRect(column * side, top + row * side, side, side);
    write(pen, 'I HOPE VELDRO DOESN’T KILL', w / 2, 0.42 * h, 0.2 * h, '#141414', { font: MONO });
    write(pen, 'ME FOR EDITING HIS MAP', w / 2, 0.64 * h, 0.2 * h, '#141414', { font: MONO });
  },
  omegaSign(pen, w, h) {
    ground(pen, w, h, '#2a2a2e');
    arc(pen, 0.3 * w, h / 2, 0.32 * h, 0, 2 * Math.PI, '#e8822a', 0.08 * h);
    write(pen, 'Ω', 0.3 * w, 0.52 * h, 0.42 * h, '#e8822a', { weight: '900' });
    write(pen, 'LAB 98', 0.7 * w, 0.52 * h, 0.3 * h, '#e8822a');
  },
  flagFake(pen, w, h) {
    ground(pen, w, h, '#1e3a6e');
    pen.fillStyle = '#e8e4d8';
    pen.fillRect(0, 0.42 * h, w, 0.16 * h);
    // The points go once round the outline, so their order matters; exchanging two of them would
    // make the edges cross differently.
    const points = [
      [0.38, 0.18],
      [0.62, 0.18],
      [0.44, 0.66],
      [0.64, 0.66],
      [0.64, 0.82],
      [0.36, 0.82],
      [0.54, 0.34],
      [0.38, 0.34],
    ] as const;
    polygon(
      pen,
      points.map(([x, y]) => [x * w, y * h] as const),
      '#e8b82a',
    );
  },
  winGrid(pen, w, h) {
    ground(pen, w, h, '#3a3e42');
    pen.fillStyle = course(
      pen,
      [0, 0.06 * h, 0, 0.94 * h],
      [
        [0, '#f2f6f8'],
        [1, '#b8c4cc'],
      ],
    );
    pen.fillRect(0.06 * w, 0.06 * h, 0.88 * w, 0.88 * h);
    pen.fillStyle = '#1a1c1e';
    // Seven bars cut the pane into eight parts of 0.11, which add up to its width of 0.88. Three
    // pixels are taken off to centre each bar of six.
    for (let bar = 1; bar <= 7; bar++) pen.fillRect((0.06 + 0.11 * bar) * w - 3, 0.06 * h, 6, 0.88 * h);
    pen.fillRect(0.06 * w, 0.48 * h, 0.88 * w, 6);
  },
  versusTarq(pen, w, h) {
    ground(pen, w, h, '#f2f0ea');
    const font = { font: FONT, weight: '900' };
    write(pen, 'VERSUS', 0.05 * w, 0.52 * h, 0.34 * h, '#4a4a4a', { ...font, align: 'left' });
    ellipse(pen, 0.78 * w, h / 2, 0.17 * w, 0.36 * h, '#3a6ab8');
    write(pen, 'TARQ', 0.78 * w, 0.53 * h, 0.3 * h, '#f2f0ea', font);
  },
  redBill(pen, w, h) {
    ground(pen, w, h, '#f2f0ea');
    ellipse(pen, 0.5 * w, 0.56 * h, 0.32 * h, 0.32 * h, '#c8301e');
    pen.fillRect(0.47 * w, 0.12 * h, 0.06 * w, 0.16 * h);
    sketch(pen, '#c8301e', 0.03 * h, () => {
      pen.moveTo(0.5 * w, 0.12 * h);
      pen.quadraticCurveTo(0.56 * w, 0.02 * h, 0.62 * w, 0.08 * h);
    });
    write(pen, 'RED', 0.5 * w, 0.6 * h, 0.26 * h, '#f2f0ea', { font: FONT, weight: 'italic 900' });
  },
  lessons(pen, w, h) {
    pen.fillStyle = course(
      pen,
      [0, 0, w, h],
      [
        [0, '#c8a878'],
        [1, '#a8885a'],
      ],
    );
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = 'rgba(90,60,30,0.35)';
    for (let x = 0; x < w; x += 6) pen.fillRect(x, 0, 1, h);
    const hand = { font: HAND, weight: '400', align: 'left' } as const;
    write(pen, 'GUITAR', 0.06 * w, 0.3 * h, 0.3 * h, '#141414', hand);
    write(pen, 'LESSONS', 0.04 * w, 0.72 * h, 0.3 * h, '#141414', hand);
    pen.fillStyle = '#9a9aa0';
    for (const x of [0.05, 0.92]) for (const y of [0.08, 0.9]) pen.fillRect(x * w, y * h, 8, 3);
  },
  flammable(pen, w, h) {
    ground(pen, w, h, '#e8e8e0');
    pen.fillStyle = '#1a2a3a';
    pen.fillRect(0, 0, w, 0.3 * h);
    write(pen, 'FLAMMABLE', w / 2, 0.15 * h, 0.13 * h, '#ffffff', { weight: '900' });
    pen.save();
    pen.translate(w / 2, 0.65 * h);
    // A square of 0.44 turned by an eighth of a circle reaches about 0.31 up and down from its
    // middle at 0.65, so its top corner, at about 0.34, stays clear of the band that ends at 0.3.
    pen.rotate(Math.PI / 4);
    pen.fillStyle = '#e8261e';
    pen.fillRect(-0.22 * h, -0.22 * h, 0.44 * h, 0.44 * h);
    pen.restore();
    pen.fillStyle = '#ffffff';
    pen.beginPath();
    pen.moveTo(w / 2, 0.48 * h);
    // The control points lie 0.24 out, but a curve of this sort goes only half as far, so the
    // flame is 0.12 wide on each side and stays within the diamond.
    pen.quadraticCurveTo(w / 2 + 0.24 * h, 0.7 * h, w / 2, 0.8 * h);
    pen.quadraticCurveTo(w / 2 - 0.24 * h, 0.7 * h, w / 2, 0.48 * h);
    pen.fill();
  },
  caution(pen, w, h) {
    ground(pen, w, h, '#f2c81e');
    // A stripe is 0.25 wide and they repeat every 0.5, so black and yellow are equal. They lean to
    // the right on the way up, and the row starts left of the edge so that the lower left corner
    // is not left bare.
    for (let x = -h; x < w; x += 0.5 * h)
      polygon(
        pen,
        [
          [x, h],
          [x + 0.25 * h, h],
          [x + 0.55 * h, 0.7 * h],
          [x + 0.3 * h, 0.7 * h],
        ],
        '#141414',
      );
    write(pen, 'CAUTION', w / 2, 0.38 * h, 0.45 * h, '#141414', { weight: '900' });
  },
  laptopScreen(pen, w, h) {
    pen.fillStyle = course(
      pen,
      [0, 0, w, h],
      [
        [0, '#1a5aa8'],
        [1, '#0a2a5a'],
      ],
    );
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#d8dde8';
    for (let icon = 0; icon < 4; icon++) pen.fillRect(0.05 * w, (0.08 + 0.18 * icon) * h, 0.08 * w, 0.1 * h);
    pen.fillStyle = '#c8c8c8';
    pen.fillRect(0, 0.92 * h, w, 0.08 * h);
  },
  freeHats(pen, w, h) {
    ground(pen, w, h, '#f8f8f6');
    write(pen, 'FREE', w / 2, 0.3 * h, 0.34 * h, '#2a5ab8', { font: FONT, weight: '900' });
    write(pen, 'HATS', w / 2, 0.72 * h, 0.34 * h, '#2a5ab8', { font: FONT, weight: '900' });
  },
  skyHead0: skyHead(0),
  skyHead1: skyHead(1),
  skyHead2: skyHead(2),

  // ── The board ──

  /** A guitar as it was. One string is drawn in red and does not arrive. */
  pinWas(pen, w, h) {
    paper(pen, w, h);
    caption(pen, ['БЫЛО', 'WAS'], 0.24 * w, 0.16 * h, 0.4 * w, 0.2 * h);
    blob(pen, 0.3 * w, 0.62 * h, 0.17 * w, 0.24 * h, '#d8a05a', 4);
    blob(pen, 0.3 * w, 0.62 * h, 0.06 * w, 0.08 * h, '#3a2412', 0);
    pen.fillStyle = '#7a4a24';
    pen.fillRect(0.44 * w, 0.57 * h, 0.4 * w, 0.1 * h);
    // Only five strings lie straight on the neck, from 0.585 to 0.649 of the height. The sixth is
    // the red one below, which starts beside them, leaves them halfway and curls up.
    for (let string = 0; string < 5; string++)
      sketch(pen, '#2a2a3a', 1.5, () => {
        pen.moveTo(0.2 * w, (0.585 + 0.016 * string) * h);
        pen.lineTo(0.88 * w, (0.585 + 0.016 * string) * h);
      });
    sketch(pen, '#d82a1e', 4, () => {
      pen.moveTo(0.2 * w, 0.56 * h);
      pen.lineTo(0.5 * w, 0.55 * h);
      pen.bezierCurveTo(0.58 * w, 0.5 * h, 0.5 * w, 0.36 * h, 0.62 * w, 0.34 * h);
    });
    caption(pen, ['дзынь', 'twang'], 0.76 * w, 0.32 * h, 0.3 * w, 0.13 * h);
  },
  /** With scissors for hands and a parting. */
  pinCrab(pen, w, h) {
    paper(pen, w, h, '#eef2e4');
    blob(pen, w / 2, 0.52 * h, 0.26 * w, 0.14 * h, '#e8502a', 4);
    // Everything in this loop is mirrored by side: the legs, the arm, the blades and the eye.
    for (const side of [-1, 1]) {
      for (let leg = 0; leg < 3; leg++)
        sketch(pen, '#a82a14', 5, () => {
          pen.moveTo(w * (0.5 + side * (0.16 + 0.03 * leg)), 0.6 * h);
          pen.lineTo(w * (0.5 + side * (0.24 + 0.07 * leg)), (0.7 - 0.02 * leg) * h);
        });
      sketch(pen, '#a82a14', 6, () => {
        pen.moveTo(w * (0.5 + side * 0.22), 0.46 * h);
        pen.lineTo(w * (0.5 + side * 0.34), 0.34 * h);
      });
      // Both blades start where the arm ends, at 0.34, and spread 0.07 to either side, which makes
      // the open scissors.
      for (const spread of [-0.07, 0.07])
        sketch(pen, '#7a8088', 7, () => {
          pen.moveTo(w * (0.5 + side * 0.34), 0.34 * h);
          pen.lineTo(w * (0.5 + side * (0.34 + spread)), 0.2 * h);
        });
      blob(pen, w * (0.5 + side * 0.08), 0.38 * h, 0.05 * w, 0.036 * h, '#ffffff', 3);
      // The shift of 0.01 is not multiplied by side, so both pupils look the same way instead of
      // squinting apart.
      ellipse(pen, w * (0.5 + side * 0.08 + 0.01), 0.385 * h, 0.016 * w, 0.014 * h, '#141414');
    }
    arc(pen, w / 2, 0.5 * h, 0.07 * w, 0.3, Math.PI - 0.3, '#4a1208', 4);
    caption(pen, ['КРАБ', 'CRAB'], w / 2, 0.1 * h, 0.8 * w, 0.13 * h);
    caption(pen, ['мастер мужского зала', 'gents’ stylist'], w / 2, 0.86 * h, 0.86 * w, 0.08 * h, '#2a3a7a');
  },
  /** Before and after. */
  pinSheep(pen, w, h) {
    paper(pen, w, h);
    for (const [x, isShorn] of [
      [0.26, false],
      [0.74, true],
    ] as const) {
      const [cx, cy] = [x * w, 0.5 * h];
      // The legs come before the body, which then covers their upper ends.
      for (const leg of [-0.09, -0.04, 0.05, 0.1])
        sketch(pen, '#2a2420', 5, () => {
          pen.moveTo(cx + leg * w, cy + 0.1 * h);
          pen.lineTo(cx + leg * w, cy + 0.28 * h);
        });
      if (isShorn) blob(pen, cx, cy, 0.12 * w, 0.12 * h, '#f4c8b8', 3);
      else {
        // Nine curls, 40 degrees apart, and then a plain white oval over the middle. The oval
        // hides the inner outlines, so that only the outer scallops remain; drawn first, it would
        // leave nine whole rings.
        for (let curl = 0; curl < 9; curl++) {
          const angle = (curl / 9) * 2 * Math.PI;
          blob(pen, cx + Math.cos(angle) * 0.12 * w, cy + Math.sin(angle) * 0.14 * h, 0.05 * w, 0.07 * h, '#ffffff', 3);
        }
        ellipse(pen, cx, cy, 0.13 * w, 0.15 * h, '#ffffff');
      }
      blob(pen, cx + 0.14 * w, cy - 0.1 * h, 0.05 * w, 0.08 * h, '#3a302a', 0);
      ellipse(pen, cx + 0.155 * w, cy - 0.12 * h, 0.012 * w, 0.018 * h, '#ffffff');
    }
    // The shaft and both barbs are one path. The second moveTo goes back to the tip, so the lower
    // barb starts from there.
    sketch(pen, '#d82a1e', 5, () => {
      pen.moveTo(0.46 * w, 0.5 * h);
      pen.lineTo(0.55 * w, 0.5 * h);
      pen.lineTo(0.525 * w, 0.45 * h);
      pen.moveTo(0.55 * w, 0.5 * h);
      pen.lineTo(0.525 * w, 0.55 * h);
    });
    caption(pen, ['ОВЦА → НИТКА', 'SHEEP → YARN'], w / 2, 0.13 * h, 0.9 * w, 0.15 * h);
    caption(pen, ['не в обиде', 'no hard feelings'], 0.74 * w, 0.9 * h, 0.46 * w, 0.1 * h, '#2a3a7a');
  },

  // ── The self-tutor, which leaves page by page ──

  pageHold: page(
    ['Глава 1. Гитара', 'Chapter 1. The guitar'],
    [
      ['Держите её. Нечего держать?', 'Hold it. Nothing to hold?'],
      ['Глава 2.', 'See chapter 2.'],
    ],
    (pen, w, h) => {
      blob(pen, 0.4 * w, 0.46 * h, 0.1 * w, 0.17 * h, '#c88a44', 3);
      pen.fillStyle = '#6a3e1e';
      pen.fillRect(0.48 * w, 0.43 * h, 0.28 * w, 0.06 * h);
    },
  ),
  pageChord: page(
    ['Глава 2. Ля минор', 'Chapter 2. A minor'],
    [
      ['Грустный. Поймёте,', 'A sad one. You will see why'],
      ['когда все уйдут.', 'when they have left.'],
    ],
    (pen, w, h) => {
      // One loop draws the six strings and the five lines across them, which is why the sixth
      // round leaves out the cross line. The first of those is thicker, as the nut of the guitar.
      for (let line = 0; line < 6; line++) {
        sketch(pen, '#2a2018', 2, () => {
          pen.moveTo(w * (0.36 + 0.056 * line), 0.24 * h);
          pen.lineTo(w * (0.36 + 0.056 * line), 0.64 * h);
        });
        if (line < 5)
          sketch(pen, '#2a2018', line ? 2 : 5, () => {
            pen.moveTo(0.36 * w, h * (0.24 + 0.1 * line));
            pen.lineTo(0.64 * w, h * (0.24 + 0.1 * line));
          });
      }
      // The dots sit on the strings and halfway between the lines: 0.584 is 0.36 plus four steps
      // of 0.056, so the fifth string from the left in the first fret, and the others are the
      // third and fourth in the second. That is an open A minor; if the grid is moved, these
      // numbers have to move too.
      for (const [x, y] of [
        [0.584, 0.29],
        [0.472, 0.39],
        [0.528, 0.39],
      ] as const)
        ellipse(pen, x * w, y * h, 0.022 * w, 0.032 * h, '#b82a1e');
    },
  ),
  pageThanks: page(
    ['Глава 3. Аплодисменты', 'Chapter 3. Applause'],
    [
      ['Написано по рассказам', 'Written from what'],
      ['других.', 'others have told.'],
    ],
    (pen, w, h) => {
      // Four fingers to a hand, each a little further out and lower than the one before and tilted
      // by 0.3 towards its own side.
      for (const side of [-1, 1])
        for (let finger = 0; finger < 4; finger++)
          ellipse(
            pen,
            w * (0.5 + side * (0.05 + finger * 0.022)),
            h * (0.36 + finger * 0.02),
            0.012 * w,
            0.11 * h,
            '#e0a878',
            side * 0.3,
          );
      // The palms come after the fingers and cover their lower ends.
      ellipse(pen, 0.42 * w, 0.52 * h, 0.07 * w, 0.1 * h, '#e0a878');
      ellipse(pen, 0.58 * w, 0.52 * h, 0.07 * w, 0.1 * h, '#e0a878');
    },
  ),
};
