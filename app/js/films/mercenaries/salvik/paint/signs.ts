// Everything that carries a dial, a number or a word.
import { type Pen, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { COND } from '../../kit/art.ts';
import { centered, disc, fill, SANS, shape, slabWord, speckle } from './common.ts';

/**
 * Paints a dark frame with a lit pane in it and lets bones draw on the pane in a space of 256 by
 * 256, whatever the texture's size.
 */
function lightBox(pen: Pen, w: number, h: number, middle: string, bones: (own: Pen) => void): void {
  fill(pen, '#2a2e30', 0, 0, w, h);
  const glow = pen.createRadialGradient(w / 2, h / 2, 10, w / 2, h / 2, 0.7 * w);
  glow.addColorStop(0, middle);
  glow.addColorStop(1, '#2a8aa0');
  fill(pen, glow, 0.07 * w, 0.06 * h, 0.86 * w, 0.88 * h);
  pen.save();
  pen.beginPath();
  // The clip keeps the bones off the frame. It is set in real pixels, so it must come before the
  // scale; only restore lifts it again.
  pen.rect(0.07 * w, 0.06 * h, 0.86 * w, 0.88 * h);
  pen.clip();
  pen.strokeStyle = 'rgba(236, 250, 250, 0.85)';
  // Stroke and fill are set in advance, so a bones function that wants the pale tone need not
  // choose a colour.
  pen.fillStyle = 'rgba(236, 250, 250, 0.8)';
  pen.lineCap = 'round';
  pen.scale(w / 256, h / 256);
  bones(pen);
  pen.restore();
}
const ribs = (pen: Pen): void => {
  pen.lineWidth = 9;
  // Vertebrae are 17 high and 22 apart, which leaves gaps of 5.
  for (let bone = 0; bone < 9; bone++) pen.fillRect(121, 34 + bone * 22, 14, 17);
  for (let rib = 0; rib < 7; rib++)
    for (const side of [-1, 1]) {
      // The sine makes the cage bulge: the first rib reaches out by about 62, the fourth by 74 and
      // the last by about 62 again.
      const [y, far] = [58 + rib * 20, 52 + 22 * Math.sin(0.5 + rib * 0.36)];
      pen.beginPath();
      pen.moveTo(128 + side * 8, y);
      // Each side mirrors the other around x = 128; the rib leaves the spine, swings out and ends
      // 30 lower, 26 from the middle.
      pen.bezierCurveTo(128 + side * far, y - 22, 128 + side * far * 1.15, y + 22, 128 + side * 26, y + 30);
      pen.stroke();
    }
};
const skull = (pen: Pen): void => {
  pen.beginPath();
  pen.ellipse(128, 106, 62, 66, 0, 0, 7);
  pen.fill();
  pen.fillRect(94, 150, 68, 42);
  // Eye sockets are painted in a tone close to the pane's, not cut out, so they must follow the
  // bone.
  pen.fillStyle = '#2f8fa4';
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.ellipse(128 + side * 25, 116, 16, 18, 0, 0, 7);
    pen.fill();
  }
  shape(
    pen,
    [
      [128, 132],
      [138, 152],
      [118, 152],
    ],
    '#2f8fa4',
  );
  // These are the gaps between the teeth, not the teeth: slits 3 wide in the jaw, in the colour
  // that shape has just left on the pen.
  for (let tooth = 0; tooth < 6; tooth++) pen.fillRect(99 + tooth * 11, 170, 3, 22);
};

const arc = (pen: Pen, x: number, y: number, r: number, from: number, to: number, colour: string, width: number) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  // Flat ends stop the band exactly at its angles; round ones would reach past them.
  pen.lineCap = 'butt';
  pen.beginPath();
  pen.arc(x, y, r, from, to);
  pen.stroke();
};
/**
 * A stroke along a ray from x, y, between two distances. Colour and width are the caller's, so
 * they must be set before the loop.
 */
const tick = (pen: Pen, x: number, y: number, angle: number, from: number, to: number) => {
  pen.beginPath();
  pen.moveTo(x + from * Math.cos(angle), y + from * Math.sin(angle));
  pen.lineTo(x + to * Math.cos(angle), y + to * Math.sin(angle));
  pen.stroke();
};

/** What was sold here, and what is sold now. */
const prices: readonly (readonly [before: TextPair, now: TextPair])[] = [
  [
    ['Батон нарезной', 'Sliced loaf'],
    ['Шов ровный', 'Straight seam'],
  ],
  [
    ['Рогалик', 'Crescent roll'],
    ['Почка', 'Kidney'],
  ],
  [
    ['Пирог с рыбой', 'Fish pie'],
    ['Селезёнка', 'Spleen'],
  ],
  [
    ['Торт на заказ', 'Cake to order'],
    ['Сердце на заказ', 'Heart to order'],
  ],
];

export function servingN(pen: Pen, w: number, h: number, n: number): void {
  fill(pen, '#2e2a28', 0, 0, w, h);
  fill(pen, '#d8d0c4', 0.04 * w, 0.1 * h, 0.6 * w, 0.8 * h);
  const font = `bold ${Math.round(0.26 * h)}px ${SANS}`;
  centered(pen, 'NOW', 0.34 * w, 0.44 * h, font, '#2e2a28');
  // Same font as the line above, but squeezed to 0.56 of the width if need be, so that it stays
  // inside the panel of 0.6.
  centered(pen, 'SERVING', 0.34 * w, 0.76 * h, font, '#2e2a28', 0.56 * w);
  // Centred in the dark strip to the right of the panel: halfway between 0.64 and 1 is 0.82.
  centered(pen, `${n}`, 0.82 * w, 0.8 * h, `bold ${Math.round(0.7 * h)}px ${SANS}`, '#e8e0d4', 0.32 * w);
}
/**
 * Makes a painter for one number; signs calls it once for each entry of slipNumbers.
 */
const slip =
  (n: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, '#f2ead8', 0, 0, w, h);
    fill(pen, '#b03a30', 0, 0, w, 0.16 * h);
    centered(pen, `${n}`, w / 2, 0.86 * h, `bold ${Math.round(0.74 * h)}px ${SANS}`, '#2a2420');
  };
/** Numbers that hang around necks. */
export const slipNumbers = [2, 8, 9, 11, 17, 23, 40, 41, 99] as const;
/** What the sign shows: it counts what is left. */
export const servings = [7, 6, 5] as const;

/**
 * Painters by texture name. The spreads at the end add names built from the two number lists, such
 * as slip17 and serving6, so a number added there gets its texture without further code.
 */
export const signs: Record<string, TexturePainter> = {
  xray1: (pen, w, h) => lightBox(pen, w, h, '#5fd2e2', ribs),
  xray2: (pen, w, h) => lightBox(pen, w, h, '#62d6e4', skull),
  gauge(pen, w, h) {
    fill(pen, '#2a2624', 0, 0, w, h);
    const [x, y] = [w / 2, h / 2];
    disc(pen, x, y, 0.44 * w, '#ece4cc');
    pen.strokeStyle = '#1e1c1a';
    pen.lineWidth = 3;
    // Thirteen ticks over three quarters of a turn. Canvas angles grow clockwise, so 0.75π is at
    // the lower left, tick 6 points straight up and tick 12 ends at the lower right.
    for (let at = 0; at <= 12; at++) tick(pen, x, y, 0.75 * Math.PI + (1.5 * Math.PI * at) / 12, 0.3 * w, 0.4 * w);
    // Covers the last fifth of the scale: 0.3π of its 1.5π.
    arc(pen, x, y, 0.36 * w, 1.95 * Math.PI, 2.25 * Math.PI, '#b82a22', 10);
    pen.save();
    pen.translate(0.5 * w, 0.72 * h);
    pen.rotate(-0.5);
    centered(pen, 'SURGE', 0, 0, `bold ${Math.round(0.1 * w)}px ${SANS}`, '#2a2624');
    pen.restore();
  },
  meterFace(pen, w, h) {
    fill(pen, '#1a1816', 0, 0, w, h);
    // The pivot lies low, at 0.9 of the height, because only the upper half of the dial is shown.
    const [x, y] = [0.5 * w, 0.9 * h];
    pen.fillStyle = '#e6e0cc';
    pen.beginPath();
    pen.arc(x, y, 0.44 * w, Math.PI, 2 * Math.PI);
    pen.closePath();
    pen.fill();
    pen.strokeStyle = '#2a2622';
    pen.lineWidth = 2;
    // Every fifth tick starts farther in, at 0.3 instead of 0.36 of the width, and so is longer:
    // 0, 5, 10, 15 and 20.
    for (let at = 0; at <= 20; at++)
      tick(pen, x, y, Math.PI + (Math.PI * at) / 20, (at % 5 ? 0.36 : 0.3) * w, 0.41 * w);
    arc(pen, x, y, 0.38 * w, 1.78 * Math.PI, 2 * Math.PI, '#b82a22', 12);
    // What the dial said when it was an oven's.
    const words: readonly TextPair[] = [
      ['сырое', 'raw'],
      ['булочки', 'buns'],
      ['корочка', 'crust'],
    ];
    words.forEach((word, at) => {
      pen.save();
      pen.translate(x, y);
      // Turning the pen around the pivot sets each word along the dial, at -1.05, -0.1 and 0.85
      // radians from upright. The save and restore keep the turns from adding up.
      pen.rotate(-1.05 + at * 0.95);
      centered(pen, inLanguage(word), 0, -0.21 * w, `${Math.round(0.055 * w)}px ${SANS}`, '#5a4a3c');
      pen.restore();
    });
  },
  lampOn(pen, w, h) {
    const glow = pen.createRadialGradient(w / 2, h / 2, 4, w / 2, h / 2, 0.6 * w);
    glow.addColorStop(0, '#ffb060');
    glow.addColorStop(1, '#e05a18');
    fill(pen, glow, 0, 0, w, h);
    const font = `bold ${Math.round(0.3 * h)}px ${SANS}`;
    centered(pen, 'SURGECHARGE', 0.5 * w, 0.48 * h, font, '#fff2dc');
    centered(pen, 'READY', 0.5 * w, 0.86 * h, font, '#fff2dc');
  },
  // Same layout as lampOn in dull colours. Change positions in both, or the words will jump when
  // one is swapped for the other.
  lampOff(pen, w, h) {
    fill(pen, '#3a221a', 0, 0, w, h);
    const font = `bold ${Math.round(0.3 * h)}px ${SANS}`;
    centered(pen, 'SURGECHARGE', 0.5 * w, 0.48 * h, font, '#5a382a');
    centered(pen, 'READY', 0.5 * w, 0.86 * h, font, '#5a382a');
  },
  ticket(pen, w, h) {
    fill(pen, '#c4c2b4', 0, 0, w, h);
    speckle(pen, w, h, 551, 2000, [230, 230, 220], [80, 80, 70], 2);
    pen.fillStyle = '#7a3a36';
    pen.beginPath();
    // Starts and ends at the bottom edge; fill closes the outline along it, so only the two upper
    // corners are rounded.
    pen.moveTo(0.04 * w, h);
    pen.lineTo(0.04 * w, 0.3 * h);
    pen.quadraticCurveTo(0.04 * w, 0.04 * h, 0.3 * w, 0.04 * h);
    pen.lineTo(0.74 * w, 0.04 * h);
    pen.quadraticCurveTo(0.96 * w, 0.04 * h, 0.96 * w, 0.3 * h);
    pen.lineTo(0.96 * w, h);
    pen.fill();
    const font = `bold ${Math.round(0.07 * h)}px ${SANS}`;
    ['PLEASE', 'TAKE A', 'TICKET'].forEach((word, at) => {
      centered(pen, word, w / 2, (0.2 + 0.09 * at) * h, font, '#cfc6bc');
    });
  },
  magazine(pen, w, h) {
    fill(pen, '#e8e2d2', 0, 0, w, h);
    pen.textAlign = 'left';
    pen.textBaseline = 'alphabetic';
    pen.font = `bold ${Math.round(0.12 * h)}px ${SANS}`;
    pen.fillStyle = '#2a2622';
    pen.fillText('HEALTH', 0.06 * w, 0.16 * h);
    fill(pen, '#7a6a5a', 0.06 * w, 0.24 * h, 0.4 * w, 0.36 * h);
    const g = rand(557);
    // Every line draws its own length, 0.3 to 0.4 of the width, which gives the ragged right edge
    // of a text column.
    const line = (x: number, y: number) => fill(pen, 'rgba(40,36,32,0.7)', x * w, y * h, w * (0.3 + 0.1 * g()), 2);
    // Eighteen lines make two columns of nine: at = 9 switches to the right column, and the
    // remainder brings it back to the top row at 0.66.
    for (let at = 0; at < 18; at++) line(at < 9 ? 0.06 : 0.54, 0.66 + 0.035 * (at % 9));
    // Fills the right column beside the picture, from 0.24 down to 0.57.
    for (let at = 0; at < 12; at++) line(0.54, 0.24 + 0.03 * at);
  },
  heartSkin(pen, w, h) {
    const tone = pen.createLinearGradient(0, 0, w, h);
    tone.addColorStop(0, '#d0444a');
    tone.addColorStop(1, '#9a1e26');
    fill(pen, tone, 0, 0, w, h);
    const g = rand(563);
    pen.strokeStyle = 'rgba(110,20,40,0.6)';
    pen.lineCap = 'round';
    for (let vessel = 0; vessel < 14; vessel++) {
      let [x, y] = [g() * w, g() * h];
      pen.lineWidth = 2 + 4 * g();
      pen.beginPath();
      pen.moveTo(x, y);
      for (let step = 0; step < 5; step++) {
        // Sideways a vessel may go either way, by up to an eighth of the width; downwards it never
        // turns back. Each step goes on from the last point, which is why x and y are variables.
        x += 0.25 * w * (g() - 0.5);
        y += 0.15 * h * g();
        pen.lineTo(x, y);
      }
      pen.stroke();
    }
    speckle(pen, w, h, 564, 600, [255, 190, 190], [90, 10, 20], 2);
  },
  beam(pen, w, h) {
    // Wiped first, because the gradient is transparent at its edges and would otherwise show what
    // was there before.
    pen.clearRect(0, 0, w, h);
    const across = pen.createLinearGradient(0, 0, w, 0);
    for (const [at, alpha] of [
      [0, 0],
      [0.3, 0.75],
      [0.5, 1],
      [0.7, 0.75],
      [1, 0],
    ] as const)
      across.addColorStop(at, `rgba(255,255,255,${alpha})`);
    fill(pen, across, 0, 0, w, h);
  },
  organs(pen, w, h) {
    fill(pen, '#5a1a26', 0, 0, w, h);
    const g = rand(565);
    for (let blob = 0; blob < 70; blob++) {
      const [x, y, rr] = [g() * w, g() * h, 8 + 22 * g()];
      const isPink = g() < 0.5;
      const [flat, turn] = [0.5 + 0.4 * g(), g() * Math.PI];
      // The bright centre sits up and to the left of the blob's own, so that all of them seem lit
      // from the same side.
      const tone = pen.createRadialGradient(x - 0.3 * rr, y - 0.3 * rr, 2, x, y, rr);
      tone.addColorStop(0, isPink ? '#c86a8a' : '#d06a5a');
      tone.addColorStop(1, isPink ? '#5a2a4a' : '#6a1a1e');
      pen.fillStyle = tone;
      pen.beginPath();
      pen.ellipse(x, y, rr, rr * flat, turn, 0, 2 * Math.PI);
      pen.fill();
    }
  },
  /** Cracked glass; the rest is clear. */
  crack(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    const g = rand(571);
    const [cx, cy] = [0.58 * w, 0.42 * h];
    // Thirteen rays stand about 0.48 radians apart and each is shifted by 0.3 at most, so they
    // keep their order and neighbours in the list are neighbours on the glass.
    const rays = Array.from({ length: 13 }, (_, at) => (at / 13) * 2 * Math.PI + 0.3 * g());
    const reach = Math.hypot(w, h);
    const stroke = (points: readonly (readonly [number, number])[], width: number) => {
      // The dark line goes first, 1.5 px down and to the right, and the bright one over it;
      // together they read as an edge in the glass.
      for (const [dx, colour] of [
        [1.5, 'rgba(20,24,30,0.5)'],
        [0, 'rgba(244,250,255,0.9)'],
      ] as const) {
        pen.strokeStyle = colour;
        pen.lineWidth = width;
        pen.beginPath();
        for (const [x, y] of points) pen.lineTo(x + dx, y + dx);
        pen.stroke();
      }
    };
    // The remainder leads from ray 12 back to ray 0, so that the rings below can close.
    const on = (ray: number, far: number) =>
      [cx + far * Math.cos(rays[ray % 13]!), cy + far * Math.sin(rays[ray % 13]!)] as const;
    rays.forEach((angle, ray) => {
      const far = reach * (0.28 + 0.5 * g());
      // The outer half of a ray turns off by up to 0.06 radians; its inner half keeps the angle
      // that the rings use.
      const bend = angle + 0.12 * (g() - 0.5);
      stroke([[cx, cy], on(ray, far * 0.5), [cx + far * Math.cos(bend), cy + far * Math.sin(bend)]], 1.6);
    });
    // Three broken rings of chords between neighbouring rays. About a quarter of the pieces are
    // left out, and the far end of each is moved by up to a tenth. A piece left out takes no
    // second draw from g, so changing the 0.75 alters the pieces that follow too.
    for (const far of [0.05, 0.11, 0.19])
      for (let ray = 0; ray < 13; ray++)
        if (g() < 0.75) stroke([on(ray, far * w), on(ray + 1, far * w * (0.9 + 0.2 * g()))], 1.1);
  },
  /** The same on a lens: few lines, or nobody would see them. */
  lensCrack(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    const rays = [0.2, 1.1, 1.9, 3, 3.8, 4.9, 5.6];
    // All dark lines are drawn before any bright one, so no shadow falls across a bright line
    // where the rays meet.
    for (const [dx, colour, width] of [
      [1, 'rgba(20,24,30,0.7)', 4],
      [0, 'rgba(250,253,255,0.95)', 2.4],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      rays.forEach((angle, at) => {
        // No random numbers here: the sine spreads the lengths between 0.16 and 0.44 of the width.
        const far = w * (0.3 + 0.14 * Math.sin(at * 2.3));
        pen.beginPath();
        pen.moveTo(0.56 * w + dx, 0.45 * h + dx);
        pen.lineTo(
          0.56 * w + dx + 0.5 * far * Math.cos(angle + 0.16),
          0.45 * h + dx + 0.5 * far * Math.sin(angle + 0.16),
        );
        pen.lineTo(0.56 * w + dx + far * Math.cos(angle), 0.45 * h + dx + far * Math.sin(angle));
        pen.stroke();
      });
    }
  },
  /** A cloud with folds, so that one sees it move. */
  billow(pen, w, h) {
    const g = rand(587);
    for (let fold = 0; fold < 46; fold++) {
      // The square root spreads the folds evenly over the disc; without it they would crowd in the
      // middle.
      const [angle, far] = [g() * 2 * Math.PI, 0.3 * Math.sqrt(g())];
      // One value serves all three channels, so the folds are greys from 150 to 255.
      const tone = Math.round(150 + 105 * g());
      soft(
        pen,
        w * (0.5 + far * Math.cos(angle)),
        h * (0.5 + far * Math.sin(angle)),
        w * (0.08 + 0.1 * g()),
        w * (0.07 + 0.1 * g()),
        `${tone},${tone},${tone}`,
        0.8,
      );
    }
  },
  balaclava(pen, w, h) {
    fill(pen, '#7a2a26', 0, 0, w, h);
    speckle(pen, w, h, 573, 1800, [190, 90, 80], [40, 10, 10], 2);
    // The dark ellipse is 14 per cent larger and comes first, which leaves a rim around the
    // opening.
    for (const [grow, colour] of [
      [1.14, '#4a1614'],
      [1, '#dcae90'],
    ] as const) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.ellipse(0.5 * w, 0.44 * h, 0.115 * w * grow, 0.062 * h * grow, 0, 0, 7);
      pen.fill();
    }
    pen.strokeStyle = '#2a1a14';
    pen.lineWidth = 0.02 * h;
    for (const side of [-1, 1]) {
      pen.beginPath();
      // The inner end of each brow is lower than the outer one, which makes the look a stern one.
      pen.moveTo((0.5 + side * 0.02) * w, 0.405 * h);
      pen.lineTo((0.5 + side * 0.085) * w, 0.39 * h);
      pen.stroke();
    }
  },
  lips(pen, w, h) {
    // Outside the ellipse the texture stays clear.
    pen.clearRect(0, 0, w, h);
    pen.fillStyle = '#b0685c';
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, 0.49 * w, 0.48 * h, 0, 0, 7);
    pen.fill();
    pen.fillStyle = '#30100e';
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, 0.38 * w, 0.3 * h, 0, 0, 7);
    pen.fill();
  },
  /** Hangs behind him, where everybody could have read it. */
  diploma(pen, w, h) {
    fill(pen, '#6a4626', 0, 0, w, h);
    fill(pen, '#f2e8cc', 0.05 * w, 0.07 * h, 0.9 * w, 0.86 * h);
    pen.strokeStyle = '#a8842e';
    pen.lineWidth = 0.008 * w;
    pen.strokeRect(0.08 * w, 0.11 * h, 0.84 * w, 0.78 * h);
    // Heights and sizes are fractions of h. The limit of 0.78 of the width keeps long words within
    // the ruled border, which is 0.84 wide.
    const say = (text: TextPair, y: number, size: number, colour: string, font = COND) =>
      centered(pen, inLanguage(text), w / 2, y * h, `${Math.round(size * h)}px ${font}`, colour, 0.78 * w);
    say(['ДИПЛОМ', 'DIPLOMA'], 0.32, 0.18, '#8a2a22');
    say(['Салвик', 'Salvik'], 0.47, 0.11, '#2a2420', `italic Georgia, serif`);
    say(['ПЕКАРЬ-КОНДИТЕР', 'BAKER AND CONFECTIONER'], 0.65, 0.14, '#2a2420');
    say(['с отличием', 'with honours'], 0.77, 0.08, '#5a4a3c', SANS);
    disc(pen, 0.82 * w, 0.78 * h, 0.05 * w, '#b8342a');
    disc(pen, 0.82 * w, 0.78 * h, 0.034 * w, '#d8604a');
  },
  priceList(pen, w, h) {
    fill(pen, '#2c3a34', 0, 0, w, h);
    speckle(pen, w, h, 577, 1400, [150, 170, 160], [10, 14, 12], 2);
    pen.strokeStyle = '#8a6a44';
    pen.lineWidth = 0.03 * w;
    pen.strokeRect(0, 0, w, h);
    prices.forEach(([before, now], at) => {
      // Rows are 0.19 apart, so the four entries stand at 0.2, 0.39, 0.58 and 0.77, above the
      // closing line at 0.92. A fifth would run into it.
      const y = (0.2 + at * 0.19) * h;
      const size = Math.round(0.085 * h);
      pen.textAlign = 'left';
      pen.font = `${size}px ${COND}`;
      pen.fillStyle = 'rgba(240,236,220,0.6)';
      const old = inLanguage(before);
      pen.fillText(old, 0.08 * w, y, 0.42 * w);
      // Strikes the old ware through. measureText gives the width before squeezing, so it is
      // capped at 0.43 of the width to suit a text held to 0.42. Otherwise the line sticks out by
      // 0.01 at either end.
      fill(pen, '#e8e4d4', 0.07 * w, y - size * 0.38, Math.min(0.43 * w, pen.measureText(old).width + 0.02 * w), 4);
      pen.fillStyle = '#f4d070';
      pen.fillText(inLanguage(now), 0.53 * w, y, 0.42 * w);
    });
    centered(
      pen,
      inLanguage(['Вчерашнее — полцены', 'Yesterday’s at half price']),
      0.5 * w,
      0.92 * h,
      `${Math.round(0.075 * h)}px ${COND}`,
      '#f0ece0',
      0.86 * w,
    );
  },
  /** Over the door it still says what one could buy. */
  bakery(pen, w, h) {
    fill(pen, '#d8c8a0', 0, 0, w, h);
    fill(pen, '#7a3a22', 0, 0.86 * h, w, 0.14 * h);
    const word = inLanguage(['ХЛЕБ', 'BREAD']);
    // Set far off to the left just to learn the width, since slabWord measures only by drawing.
    // Size and gap must equal those of the two calls below.
    const wide = slabWord(pen, word, -9999, 0, 0.56 * h, 16, '#000');
    const [x, y] = [w / 2 - wide / 2, 0.16 * h];
    // The shadow goes first, 5 px to the right and 6 down, so that the letters cover most of it.
    slabWord(pen, word, x + 5, y + 6, 0.56 * h, 16, 'rgba(60,20,10,0.5)');
    slabWord(pen, word, x, y, 0.56 * h, 16, '#a8442a');
    speckle(pen, w, h, 579, 5000, [236, 222, 190], [120, 90, 60], 4);
  },
  ...Object.fromEntries(slipNumbers.map((n) => [`slip${n}`, slip(n)])),
  ...Object.fromEntries(
    servings.map((n): [string, TexturePainter] => [`serving${n}`, (pen, w, h) => servingN(pen, w, h, n)]),
  ),
};
