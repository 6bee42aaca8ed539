/*
 * Paints the pictures for one film as canvas textures: wood, metal, dirt, signs, skies and a title
 * card. Small helpers put down fills, discs, soft patches, lettering and boards, and the painters
 * stack them from background to detail. They are gathered in one table and handed to artOf
 * together with a table of sizes. The pen is shared state: the helpers leave their colour, font
 * and alignment set on it, and some steps rely on that. Painters with scattered detail start a
 * generator from a fixed number, so the order and count of g() calls decide where everything
 * lands.
 */
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { artOf, COND } from '../kit/art.ts';

const SANS = '"Arial Black", Arial, "Liberation Sans", sans-serif';
const RED = '#b8352a';

/**
 * Covers the rectangle from the origin under the current transform, so it belongs before any
 * scaling or moving. The colour stays set on the pen afterwards.
 */
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
const disc = (pen: Pen, x: number, y: number, radius: number, colour: string | CanvasGradient) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};
const polygon = (pen: Pen, points: readonly (readonly [number, number])[], colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  // On an empty path the first lineTo acts as a moveTo, and fill closes the outline by itself, so
  // the first point need not be repeated.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};
/** A soft round patch. */
function patch(pen: Pen, x: number, y: number, radius: number, rgb: string, alpha: number): void {
  // `rgb` is three bare numbers such as '220,230,220', because the alpha is added here. Both stops
  // share the same colour and only the alpha falls to 0, so the patch is gone by the time it
  // reaches the sides of its square.
  const soft = pen.createRadialGradient(x, y, 0, x, y, radius);
  soft.addColorStop(0, `rgba(${rgb},${alpha})`);
  soft.addColorStop(1, `rgba(${rgb},0)`);
  pen.fillStyle = soft;
  pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}
function lettered(pen: Pen, text: string, x: number, y: number, font: string, colour: string, align = 'center'): void {
  pen.font = font;
  pen.textAlign = align as CanvasTextAlign;
  // With the middle baseline, y is the centre line of the text and not its foot; the callers'
  // heights count on that.
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** Boards of wood. */
function planks(pen: Pen, w: number, h: number, base: string, n: number, seed: number, vertical = false): void {
  fill(pen, w, h, base);
  // Each board takes two numbers from the generator and each mark takes four, so another board
  // count also moves all the marks that follow.
  const g = rand(seed);
  for (let board = 0; board < n; board++) {
    const rgb = g() < 0.5 ? '20,12,8' : '200,170,140';
    const alpha = 0.05 + 0.09 * g();
    // The boards share the picture evenly: nine lying boards on a height of 720 are 80 pixels
    // each. The seam is drawn on the leading edge of each board, over its tint.
    const place = vertical ? [(board * w) / n, 0, w / n, h] : [0, (board * h) / n, w, h / n];
    const [x, y, across, down] = place as [number, number, number, number];
    pen.fillStyle = `rgba(${rgb},${alpha})`;
    pen.fillRect(x, y, across, down);
    pen.fillStyle = 'rgba(20,12,8,0.55)';
    pen.fillRect(x, y, vertical ? 2 : w, vertical ? h : 2);
  }
  for (let mark = 0; mark < 700; mark++) {
    pen.fillStyle = `rgba(30,18,12,${0.12 * g()})`;
    // The grain is 6 to 28 pixels long whatever the size of the canvas, so a larger picture gets
    // relatively finer grain.
    const [x, y, long] = [w * g(), h * g(), 6 + 22 * g()];
    pen.fillRect(x, y, vertical ? 1 : long, vertical ? long : 1);
  }
}

/** Flies to the right, its nose at 1016 by 112. */
function rocketIcon(pen: Pen, colour: string): void {
  // The coordinates are fixed and do not follow w and h, so the caller has to scale and move the
  // pen first. The shape is mirrored about y = 112.
  pen.fillStyle = colour;
  pen.fillRect(682, 111, 34, 3);
  polygon(
    pen,
    [
      [818, 112],
      [758, 76],
      [778, 100],
      [722, 112],
      [778, 124],
      [758, 148],
    ],
    colour,
  );
  pen.beginPath();
  pen.moveTo(822, 92);
  pen.lineTo(840, 99);
  pen.lineTo(990, 99);
  pen.quadraticCurveTo(1016, 100, 1016, 112);
  pen.quadraticCurveTo(1016, 124, 990, 125);
  pen.lineTo(840, 125);
  pen.lineTo(822, 132);
  pen.closePath();
  pen.fill();
  pen.fillRect(884, 92, 28, 40);
  pen.fillStyle = RED;
  // Paints the squares where i + j is odd, 6 of the 12, and leaves the body colour showing in the
  // others.
  for (let i = 0; i < 4; i++)
    for (let j = 0; j < 3; j++) if ((i + j) % 2) pen.fillRect(926 + 10 * i, 97 + 10 * j, 10, 10);
  pen.fillRect(876, 99, 4, 26);
}

const crate: TexturePainter = (pen, w, h) => {
  const g = rand(77);
  fill(pen, w, h, '#a07a52');
  for (let board = 0; board < 6; board++) {
    const rgb = g() < 0.5 ? '60,40,20' : '220,190,150';
    pen.fillStyle = `rgba(${rgb},${0.06 + 0.08 * g()})`;
    pen.fillRect(0, (board * h) / 6, w, h / 6);
    pen.fillStyle = 'rgba(60,40,20,0.5)';
    pen.fillRect(0, (board * h) / 6, w, 2);
  }
  pen.strokeStyle = '#7a5634';
  pen.lineWidth = 0.09 * w;
  // A stroke lies half on each side of its path, so an inset of 0.045 with a width of 0.09 brings
  // the frame right out to the edge of a square picture.
  pen.strokeRect(0.045 * w, 0.045 * h, 0.91 * w, 0.91 * h);
  pen.beginPath();
  pen.moveTo(0.08 * w, 0.92 * h);
  pen.lineTo(0.92 * w, 0.08 * h);
  pen.stroke();
};

// ── What he has written himself ──

const chalk = '"Comic Sans MS", "Comic Neue", "Segoe Print", "DejaVu Sans", cursive';
/**
 * A function and not a list, so that the language is asked for when a board is painted and not
 * when the module loads.
 */
const rules = () => [
  inLanguage(['1. Постучи', '1. Knock']),
  inLanguage(['2. Принеси', '2. Bring']),
  inLanguage(['3. Уйди', '3. Leave']),
];
/**
 * Makes a board showing the first `count` rules; 0 gives only the heading and the drawing. The
 * generator starts from the same number for every count, so the smears match and going from one
 * board to the next only adds a line.
 */
const board =
  (count: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#26352e');
    const g = rand(97);
    for (let smear = 0; smear < 26; smear++) patch(pen, w * g(), h * g(), w * (0.06 + 0.12 * g()), '220,230,220', 0.07);
    lettered(
      pen,
      inLanguage(['ХОРОШИЕ МАНЕРЫ', 'GOOD MANNERS']),
      w / 2,
      0.14 * h,
      `bold ${0.12 * h}px ${chalk}`,
      '#f2efe2',
    );
    pen.fillStyle = 'rgba(242,239,226,0.8)';
    pen.fillRect(0.1 * w, 0.24 * h, 0.8 * w, 0.012 * h);
    // The rows sit 0.19 of the height apart: at a height of 320 they are centred on about 118, 179
    // and 240.
    for (const [at, rule] of rules().slice(0, count).entries())
      lettered(pen, rule, 0.1 * w, (0.37 + 0.19 * at) * h, `${0.15 * h}px ${chalk}`, '#f2efe2', 'left');
    // A rocket and a door, for those who cannot read.
    pen.strokeStyle = 'rgba(242,239,226,0.75)';
    pen.lineWidth = 0.01 * h;
    pen.strokeRect(0.8 * w, 0.62 * h, 0.1 * w, 0.28 * h);
    pen.beginPath();
    pen.moveTo(0.6 * w, 0.78 * h);
    pen.lineTo(0.76 * w, 0.76 * h);
    // Starts a second stroke for the arrowhead. It meets the shaft at 0.76 of the width, just
    // short of the door frame at 0.8.
    pen.moveTo(0.72 * w, 0.72 * h);
    pen.lineTo(0.76 * w, 0.76 * h);
    pen.lineTo(0.72 * w, 0.81 * h);
    pen.stroke();
  };

const title: TexturePainter = (pen, w, h) => {
  planks(pen, w, h, '#5a4030', 9, 451);
  // Clear up to 0.2 of the width, then darker outwards. At 1280 by 720 the fade runs from 256 to
  // about 794 pixels, and as the corners are some 734 from the centre, they reach an alpha of
  // about 0.67 and not the full 0.75.
  const dark = pen.createRadialGradient(w / 2, h / 2, 0.2 * w, w / 2, h / 2, 0.62 * w);
  dark.addColorStop(0, 'rgba(10,6,4,0)');
  dark.addColorStop(1, 'rgba(10,6,4,0.75)');
  pen.fillStyle = dark;
  pen.fillRect(0, 0, w, h);
  // From here on everything is measured in a space of 1280 by 720. The boards and the shading come
  // earlier because they use the real w and h.
  pen.scale(w / 1280, h / 720);
  const name = inLanguage(['КОРВАШ', 'KORVASH']);
  // The dark copy goes first, 6 to the right and 8 down, so that it becomes the shadow of the
  // light one.
  lettered(pen, name, 646, 312, `900 190px ${COND}`, '#1a100c');
  lettered(pen, name, 640, 304, `900 190px ${COND}`, '#ecdcc0');
  lettered(pen, inLanguage(['хорошие манеры', 'good manners']), 640, 440, `bold 44px ${SANS}`, '#e0a860');
  // The shift holds for the rocket alone: its nose lands at 796 by 174. The dashes after the
  // restore use unshifted coordinates, and the last one ends at x = 438, just before the rocket's
  // trail begins at 462.
  pen.save();
  pen.translate(-220, 62);
  rocketIcon(pen, '#ecdcc0');
  pen.restore();
  // It has come through the title, and left a hole in the last board.
  pen.fillStyle = 'rgba(236,220,192,0.5)';
  for (let dash = 0; dash < 9; dash++) pen.fillRect(60 + dash * 44, 172, 26, 4);
};

const skyOf =
  (stops: readonly (readonly [number, string])[], cloud: string): TexturePainter =>
  (pen, w, h) => {
    gradient(pen, w, h, stops);
    // The bands go on after the gradient and their colours are translucent, so the sky shows
    // through. At a height of 256 the first begins near 143 and is about 5 high.
    pen.fillStyle = cloud;
    for (const [y, high] of [
      [0.56, 0.02],
      [0.66, 0.03],
      [0.76, 0.015],
    ] as const)
      pen.fillRect(0, y * h, w, high * h);
  };

/**
 * The second table gives width and height by name. Painters without an entry there, such as crate,
 * noise and barn, leave their size to artOf, so they must work from the w and h they receive.
 */
export const KorvashArt = artOf(
  {
    title,
    board0: board(0),
    board1: board(1),
    board2: board(2),
    board3: board(3),
    corrugated(pen, w, h) {
      const g = rand(71);
      fill(pen, w, h, '#9a6a4c');
      for (let rib = 0; rib < 16; rib++) {
        const x = (rib * w) / 16;
        // Gradient coordinates belong to the canvas and not to the rectangle being filled, so
        // every rib needs its own. Both ends have the same shade, which lets neighbouring ribs
        // meet without a step.
        const shade = pen.createLinearGradient(x, 0, x + w / 16, 0);
        shade.addColorStop(0, 'rgba(60,30,20,0.35)');
        shade.addColorStop(0.45, 'rgba(255,220,190,0.18)');
        shade.addColorStop(1, 'rgba(60,30,20,0.35)');
        pen.fillStyle = shade;
        pen.fillRect(x, 0, w / 16, h);
      }
      for (let run = 0; run < 120; run++) {
        const [x, y, long] = [w * g(), h * g(), 20 + 120 * g()];
        const rgb = g() < 0.6 ? '120,50,20' : '200,150,110';
        // The fade covers exactly the length of the stain, so its lower end vanishes instead of
        // stopping at a hard edge.
        const stain = pen.createLinearGradient(0, y, 0, y + long);
        stain.addColorStop(0, `rgba(${rgb},${0.15 + 0.2 * g()})`);
        stain.addColorStop(1, `rgba(${rgb},0)`);
        pen.fillStyle = stain;
        pen.fillRect(x, y, 3 + 8 * g(), long);
      }
    },
    dirt(pen, w, h) {
      const g = rand(75);
      fill(pen, w, h, '#b08a5e');
      for (let speck = 0; speck < 2600; speck++) {
        const rgb = g() < 0.5 ? '120,86,56' : '214,184,140';
        pen.fillStyle = `rgba(${rgb},${0.14 * g()})`;
        pen.fillRect(w * g(), h * g(), 2 + 4 * g(), 2 + 3 * g());
      }
      for (let at = 0; at < 30; at++) {
        const [x, y, radius] = [w * g(), h * g(), w * (0.04 + 0.08 * g())];
        patch(pen, x, y, radius, g() < 0.5 ? '110,80,50' : '220,190,150', 0.14);
      }
    },
    tuft(pen, w, h) {
      // No background is filled, so the gaps between the blades keep whatever the canvas held.
      const g = rand(76);
      for (let blade = 0; blade < 70; blade++) {
        const [x, high, lean] = [w * (0.1 + 0.8 * g()), h * (0.45 + 0.55 * g()), (g() - 0.5) * 0.35 * w];
        // One draw decides among all three colours, which gives each about a third; a fresh g() in
        // the second test would shift the shares.
        const c = g();
        pen.strokeStyle = c < 0.33 ? '#c99a4e' : c < 0.66 ? '#dcb466' : '#a87c3c';
        pen.lineWidth = 1.5 + 2 * g();
        pen.beginPath();
        pen.moveTo(x, h);
        // The control point has 0.6 of the height but only 0.3 of the lean, so a blade rises
        // steeply and bends mostly towards its tip.
        pen.quadraticCurveTo(x + 0.3 * lean, h - 0.6 * high, x + lean, h - high);
        pen.stroke();
      }
    },
    crate,
    dynamite(pen, w, h) {
      crate(pen, w, h);
      // Turns the pen about the centre so that the word runs up along the crate's diagonal, which
      // it matches on a square picture. The turn is not undone, so the crate has to be painted
      // before it.
      pen.translate(w / 2, h / 2);
      pen.rotate(-Math.PI / 4);
      lettered(pen, 'DYNAMITE', 0, 0, `bold ${Math.round(0.16 * h)}px ${SANS}`, 'rgba(40,30,24,0.82)');
    },
    tarqSign(pen, w, h) {
      fill(pen, w, h, '#2d4c63');
      pen.strokeStyle = '#c9d4dc';
      pen.lineWidth = 0.05 * h;
      // The margin is taken from h on all sides, which keeps the border even on a wide sign: at
      // 512 by 160 it is inset by 8 pixels everywhere.
      pen.strokeRect(0.05 * h, 0.05 * h, w - 0.1 * h, 0.9 * h);
      disc(pen, 0.24 * w, 0.48 * h, 0.28 * h, '#eef2f4');
      disc(pen, 0.24 * w, 0.48 * h, 0.17 * h, '#2d4c63');
      // Uses the background colour left on the pen by the smaller disc. At a height of 160 the bar
      // is 48 long and the outer disc's radius is about 45, so it cuts the ring open on the right.
      pen.fillRect(0.24 * w, 0.42 * h, 0.3 * h, 0.12 * h);
      lettered(pen, 'TARQ', 0.4 * w, 0.5 * h, `bold ${Math.round(0.5 * h)}px ${SANS}`, '#eef2f4', 'left');
      const below = `bold ${Math.round(0.1 * h)}px Arial, sans-serif`;
      lettered(pen, 'TIMBER AND RAIL QUARTERMASTERS', 0.4 * w, 0.82 * h, below, '#eef2f4', 'left');
    },
    number3(pen, w, h) {
      fill(pen, w, h, '#e8e2d6');
      pen.fillStyle = RED;
      pen.fillRect(0, 0, w, 0.22 * h);
      lettered(pen, '3', w / 2, 0.62 * h, `bold ${Math.round(0.6 * h)}px ${SANS}`, RED);
    },
    siloLogo(pen, w, h) {
      const g = rand(78);
      fill(pen, w, h, '#a99c8c');
      for (let streak = 0; streak < 40; streak++) {
        const rgb = g() < 0.5 ? '80,70,60' : '220,210,200';
        pen.fillStyle = `rgba(${rgb},${0.05 + 0.08 * g()})`;
        pen.fillRect(0, h * g(), w, 2 + 6 * g());
      }
      pen.strokeStyle = 'rgba(60,52,46,0.6)';
      pen.lineWidth = 0.02 * w;
      pen.beginPath();
      pen.arc(0.5 * w, 0.45 * h, 0.12 * w, 0, 2 * Math.PI);
      pen.stroke();
    },
    corn(pen, w, h) {
      const g = rand(79);
      fill(pen, w, h, '#b39b62');
      for (let stalk = 0; stalk < 260; stalk++) {
        const [x, high] = [w * g(), h * (0.4 + 0.6 * g())];
        pen.strokeStyle = g() < 0.5 ? 'rgba(120,128,70,0.7)' : 'rgba(200,180,110,0.6)';
        pen.lineWidth = 2 + 3 * g();
        pen.beginPath();
        pen.moveTo(x, h);
        pen.lineTo(x + 10 * (g() - 0.5), h - high);
        pen.stroke();
      }
    },
    blood(pen, w, h) {
      const g = rand(82);
      pen.fillStyle = '#8e1a14';
      pen.fillRect(0, 0, w, 0.12 * h);
      for (let drip = 0; drip < 18; drip++) {
        // A drip is at least 0.15 of the height long and the band above is only 0.12, so each one
        // shows below it. The bead at its end is half as wide again as the drip.
        const [x, long, wide] = [w * g(), h * (0.15 + 0.75 * g()), 0.8 + 1.6 * g()];
        pen.fillRect(x, 0, wide, long);
        disc(pen, x + wide / 2, long, 0.75 * wide, '#8e1a14');
      }
    },
    socket(pen, w, h) {
      fill(pen, w, h, '#d6d2c8');
      for (const x of [0.3 * w, 0.7 * w]) {
        disc(pen, x, 0.5 * h, 0.16 * w, '#9c978e');
        // Has to be set again for each outlet, because disc leaves its own colour on the pen.
        pen.fillStyle = '#2a2826';
        pen.fillRect(x - 0.06 * w, 0.47 * h, 0.03 * w, 0.06 * h);
        pen.fillRect(x + 0.03 * w, 0.47 * h, 0.03 * w, 0.06 * h);
      }
    },
    streaks(pen, w, h) {
      const g = rand(91);
      for (let ray = 0; ray < 70; ray++) {
        // The inner radius stays below 0.17 of the width and the outer one runs from 0.25 to 0.5,
        // so a ray never turns inside out and, on a square picture, never crosses the edge.
        const [a, r0, r1] = [2 * Math.PI * g(), w * (0.05 + 0.12 * g()), w * (0.25 + 0.25 * g())];
        pen.strokeStyle = `rgba(255,${200 + Math.round(55 * g())},${Math.round(80 + 120 * g())},${0.35 + 0.6 * g()})`;
        pen.lineWidth = 1 + 2.5 * g();
        pen.beginPath();
        pen.moveTo(w / 2 + r0 * Math.cos(a), h / 2 + r0 * Math.sin(a));
        pen.lineTo(w / 2 + r1 * Math.cos(a), h / 2 + r1 * Math.sin(a));
        pen.stroke();
      }
    },
    noise(pen, w, h) {
      const g = rand(93);
      fill(pen, w, h, '#7a5a36');
      for (let blotch = 0; blotch < 260; blotch++) {
        const [x, y, radius] = [w * g(), h * g(), w * (0.03 + 0.12 * g())];
        patch(pen, x, y, radius, g() < 0.5 ? '60,42,22' : '170,130,80', 0.35);
      }
    },
    barn: (pen, w, h) => planks(pen, w, h, '#8a5a44', 12, 83, true),
    gate: (pen, w, h) => planks(pen, w, h, '#6e5442', 5, 84, true),
    deck: (pen, w, h) => planks(pen, w, h, '#8c7458', 8, 85),
    door(pen, w, h) {
      planks(pen, w, h, '#3f6a72', 4, 86, true);
      pen.strokeStyle = 'rgba(16,24,26,0.6)';
      pen.lineWidth = 0.05 * w;
      // Two panels, from 0.08 to 0.44 and from 0.54 to 0.9 of the height; at 128 by 256 both come
      // out square, about 92 each way. The knob overlaps their right-hand outline in width, so it
      // is painted last.
      for (const y of [0.08, 0.54]) pen.strokeRect(0.14 * w, y * h, 0.72 * w, 0.36 * h);
      disc(pen, 0.88 * w, 0.5 * h, 0.05 * w, '#e0b050');
    },
    tag(pen, w, h) {
      fill(pen, w, h, '#f6ecd2');
      pen.strokeStyle = RED;
      pen.lineWidth = 0.04 * h;
      pen.strokeRect(0.05 * h, 0.05 * h, w - 0.1 * h, 0.9 * h);
      lettered(pen, inLanguage(['ДОРОГОМУ', 'TO MY DEAR']), w / 2, 0.36 * h, `bold ${0.24 * h}px ${SANS}`, RED);
      lettered(pen, inLanguage(['ВРАГУ', 'ENEMY']), w / 2, 0.68 * h, `bold ${0.28 * h}px ${SANS}`, RED);
    },
    sky: skyOf(
      [
        [0, 'rgb(120,143,173)'],
        [0.4, '#a4b0bc'],
        [0.72, '#dcc8ae'],
        [0.92, '#eac6a0'],
        [1, '#dec2a4'],
      ],
      'rgba(255,240,220,0.16)',
    ),
    duskSky: skyOf(
      [
        [0, 'rgb(71,77,117)'],
        [0.42, '#7a6c8c'],
        [0.72, '#c88a78'],
        [0.9, '#eeaa6c'],
        [1, '#b88078'],
      ],
      'rgba(90,50,80,0.22)',
    ),
  },
  {
    title: [1280, 720],
    board0: [512, 320],
    board1: [512, 320],
    board2: [512, 320],
    board3: [512, 320],
    corrugated: [512, 512],
    dirt: [512, 512],
    tarqSign: [512, 160],
    siloLogo: [512, 512],
    corn: [512, 256],
    blood: [256, 64],
    socket: [128, 64],
    streaks: [512, 512],
    door: [128, 256],
    tag: [256, 128],
    sky: [16, 256],
    duskSky: [16, 256],
  },
  ['corrugated', 'dirt', 'noise', 'barn', 'gate', 'deck', 'corn'],
);
