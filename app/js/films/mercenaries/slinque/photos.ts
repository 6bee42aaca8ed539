// Three photographs that somebody took from behind a curtain.
import type { Pen } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { speckle } from '../kit/zippet-art.ts';

/**
 * Centre, the two radii and a turn in radians. The turn may be left out and then counts as 0.
 */
type Spot = readonly [x: number, y: number, rx: number, ry: number, turn?: number];
function oval(pen: Pen, [x, y, rx, ry, turn = 0]: Spot, colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
}
/**
 * The path starts with lineTo instead of moveTo: on an empty path the canvas takes the first point
 * as the start. closePath draws the last side, so callers don't repeat the first corner.
 */
function area(pen: Pen, points: readonly (readonly [number, number])[], colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const point of points) pen.lineTo(...(point as [number, number]));
  pen.closePath();
  pen.fill();
}

/** What years and fingers do to a print. */
export function sepia(pen: Pen, w: number, h: number, seed: number): void {
  // Both radii are measured in widths, so the dark reaches the corners first. On a 200 by 200
  // picture the outer circle has radius 140 and a corner lies 141 from the middle, where the full
  // 0.55 applies.
  const edge = pen.createRadialGradient(w / 2, h / 2, 0.1 * w, w / 2, h / 2, 0.7 * w);
  edge.addColorStop(0, 'rgba(255,230,190,0)');
  edge.addColorStop(1, 'rgba(60,30,10,0.55)');
  pen.fillStyle = edge;
  pen.fillRect(0, 0, w, h);
  // The amount grows with the area, so large and small prints look equally worn: 250 by 200 gives
  // 1000.
  speckle(pen, w, h, seed, 0.02 * w * h, '255,240,210', '60,30,10', 2);
}
/** Light through slats. */
export function blinds(pen: Pen, w: number, h: number, n: number, a: number): void {
  // Bands are h / n high and start 0.06 h down, so the top strip stays free and the last band runs
  // over the bottom edge. With n = 9 and h = 900 the first starts at 54 and the last covers 854 to
  // 954; the clip in `photo` cuts off the rest.
  for (let slat = 0; slat < n; slat++) {
    const y = (0.06 + slat / n) * h;
    const band = pen.createLinearGradient(0, y, 0, y + h / n);
    band.addColorStop(0, `rgba(255,236,190,${a})`);
    band.addColorStop(0.55, `rgba(255,214,150,${0.6 * a})`);
    // Light turns to shade between 0.55 and 0.62 of a band, which gives the slat a fairly sharp
    // edge. `a` changes the light alone; the shade keeps its fixed strength.
    band.addColorStop(0.62, 'rgba(30,12,4,0.55)');
    band.addColorStop(1, 'rgba(30,12,4,0.25)');
    pen.fillStyle = band;
    pen.fillRect(0, y, w, h / n);
  }
}
/**
 * Moves to the centre of the head first and turns afterwards, so the head tilts about its own
 * middle and the shapes can be given in units of r. The openings lie at positive x, so he looks to
 * the right; `light` is the opacity of the highlight.
 */
export function maskHead(pen: Pen, x: number, y: number, r: number, rotation: number, light: number): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(rotation);
  oval(pen, [0, 0, 0.8 * r, r], '#3a1c12');
  oval(pen, [-0.25 * r, -0.3 * r, 0.4 * r, 0.5 * r, 0.3], `rgba(255,210,150,${light})`);
  area(
    pen,
    [
      [0.15 * r, -0.2 * r],
      [0.85 * r, -0.25 * r],
      [0.85 * r, -0.02 * r],
      [0.2 * r, 0],
    ],
    '#c88a5a',
  );
  area(
    pen,
    [
      [0.45 * r, 0.25 * r],
      [0.85 * r, 0.2 * r],
      [0.82 * r, 0.55 * r],
      [0.45 * r, 0.55 * r],
    ],
    '#b87a4c',
  );
  pen.restore();
}
/**
 * Built like maskHead, but eye and mouth lie at negative x: she looks to the left, towards him
 * wherever he stands on the left of the print.
 */
export function ladyHead(pen: Pen, x: number, y: number, r: number, rotation: number): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(rotation);
  // The dark ovals go first and the face covers their middle; what is left showing is the hair.
  oval(pen, [0.55 * r, -0.65 * r, 0.55 * r, 0.5 * r, 0.3], '#1e0e06');
  oval(pen, [0, -0.2 * r, 0.9 * r, 0.75 * r], '#24120a');
  oval(pen, [-0.15 * r, 0.15 * r, 0.62 * r, 0.8 * r, -0.1], '#d89a68');
  oval(pen, [-0.35 * r, 0.05 * r, 0.08 * r, 0.05 * r], '#3a1e10');
  oval(pen, [-0.4 * r, 0.55 * r, 0.14 * r, 0.07 * r], '#8a3a24');
  oval(pen, [0.45 * r, 0.45 * r, 0.09 * r, 0.09 * r], '#f2d890');
  pen.restore();
}

/** Shoulders below a head; he wears a tie everywhere. */
function suit(pen: Pen, x: number, y: number, r: number): void {
  // Jacket, then shirt, then tie, each over the one before. The measures hang from the centre of
  // the head, so the caller gives nearly the same x and y to this and to maskHead, and paints the
  // head later to hide the collar.
  area(
    pen,
    [
      [x - 1.9 * r, y + 4.4 * r],
      [x - 1.7 * r, y + 1.9 * r],
      [x - 0.6 * r, y + 0.95 * r],
      [x + 0.6 * r, y + 0.95 * r],
      [x + 1.7 * r, y + 1.9 * r],
      [x + 1.9 * r, y + 4.4 * r],
    ],
    '#6a3222',
  );
  area(
    pen,
    [
      [x - 0.35 * r, y + 0.85 * r],
      [x + 0.5 * r, y + 0.85 * r],
      [x + 0.15 * r, y + 2.9 * r],
    ],
    '#f0e2c4',
  );
  area(
    pen,
    [
      [x, y + 1 * r],
      [x + 0.24 * r, y + 1 * r],
      [x + 0.2 * r, y + 2.6 * r],
      [x + 0.1 * r, y + 2.8 * r],
    ],
    '#2a120a',
  );
}
/**
 * The neck is painted before the cloth, whose shoulders begin at 1.2 r and overlap the skin, which
 * ends at 1.3 r.
 */
function dress(pen: Pen, x: number, y: number, r: number, colour: string): void {
  area(
    pen,
    [
      [x - 0.25 * r, y + 0.7 * r],
      [x + 0.35 * r, y + 0.7 * r],
      [x + 0.4 * r, y + 1.3 * r],
      [x - 0.3 * r, y + 1.3 * r],
    ],
    '#cf9160',
  );
  area(
    pen,
    [
      [x - 1.5 * r, y + 4.4 * r],
      [x - 1.3 * r, y + 1.8 * r],
      [x - 0.5 * r, y + 1.2 * r],
      [x, y + 1.7 * r],
      [x + 0.6 * r, y + 1.2 * r],
      [x + 1.4 * r, y + 1.8 * r],
      [x + 1.6 * r, y + 4.4 * r],
    ],
    colour,
  );
}

type Kind = 'dinner' | 'sea' | 'safe';
/**
 * Positions are fractions of w and h, counted from the corner of the picture and not of the print.
 * Heads and bodies take their size from h alone, so a wider print moves people apart without
 * stretching them. Whatever is painted later lies in front.
 */
const places: Readonly<Record<Kind, (pen: Pen, w: number, h: number) => void>> = {
  /** Fish for two, by candle light. One of them pays, and it is not him. */
  dinner(pen, w, h) {
    // An opaque ground has to come first, because the blinds are made of translucent colours.
    area(
      pen,
      [
        [0, 0],
        [w, 0],
        [w, h],
        [0, h],
      ],
      '#7a4c2a',
    );
    blinds(pen, w, h, 9, 0.42);
    suit(pen, 0.27 * w, 0.36 * h, 0.13 * h);
    dress(pen, 0.73 * w, 0.38 * h, 0.13 * h, '#b8523a');
    // The heads come after the bodies. His reaches down to 0.36 h + 0.16 h = 0.52 h and covers the
    // top of the shirt at about 0.47 h.
    maskHead(pen, 0.27 * w, 0.36 * h, 0.16 * h, 0.06, 0.3);
    ladyHead(pen, 0.73 * w, 0.37 * h, 0.165 * h, 0.04);
    // The table starts at 0.76 h and hides the lower edge of the jacket, which would otherwise end
    // in the air at 0.36 h + 4.4 * 0.13 h = 0.93 h.
    area(
      pen,
      [
        [0.03 * w, h],
        [0.1 * w, 0.76 * h],
        [0.9 * w, 0.76 * h],
        [0.97 * w, h],
      ],
      '#f2e6cc',
    );
    area(
      pen,
      [
        [0.488 * w, 0.5 * h],
        [0.512 * w, 0.5 * h],
        [0.516 * w, 0.8 * h],
        [0.484 * w, 0.8 * h],
      ],
      '#fff4da',
    );
    // The fill covers the whole picture, but the glow is fully transparent from 0.22 h outwards,
    // so it shows around the candle alone and leaves no visible border.
    const flame = pen.createRadialGradient(0.5 * w, 0.45 * h, 0, 0.5 * w, 0.45 * h, 0.22 * h);
    flame.addColorStop(0, 'rgba(255,236,170,0.95)');
    flame.addColorStop(1, 'rgba(255,190,90,0)');
    pen.fillStyle = flame;
    pen.fillRect(0, 0, w, h);
    oval(pen, [0.5 * w, 0.455 * h, 0.008 * w, 0.04 * h], '#fffbe8');
    oval(pen, [0.5 * w, 0.88 * h, 0.2 * w, 0.06 * h], '#d8c8a4');
    oval(pen, [0.49 * w, 0.87 * h, 0.12 * w, 0.035 * h], '#9a6a40');
    // The tail starts at 0.59 w, inside the body that ends at 0.61 w, so no gap opens between
    // them.
    area(
      pen,
      [
        [0.59 * w, 0.87 * h],
        [0.65 * w, 0.83 * h],
        [0.65 * w, 0.91 * h],
      ],
      '#9a6a40',
    );
    oval(pen, [0.41 * w, 0.862 * h, 0.006 * w, 0.007 * h], '#1a0a04');
    for (const x of [0.3, 0.7]) {
      area(
        pen,
        [
          [(x - 0.025) * w, 0.66 * h],
          [(x + 0.025) * w, 0.66 * h],
          [(x + 0.006) * w, 0.76 * h],
          [(x - 0.006) * w, 0.76 * h],
        ],
        'rgba(180,40,30,0.75)',
      );
      pen.fillStyle = '#f6ecd8';
      pen.fillRect((x - 0.003) * w, 0.76 * h, 0.006 * w, 0.07 * h);
    }
  },
  /** He swims in his suit. She has stopped asking. */
  sea(pen, w, h) {
    const sky = pen.createLinearGradient(0, 0, 0, 0.5 * h);
    sky.addColorStop(0, '#d8a870');
    sky.addColorStop(1, '#f8e0b0');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, w, 0.5 * h);
    oval(pen, [0.5 * w, 0.44 * h, 0.1 * h, 0.1 * h], '#fff6dc');
    // The water begins at 0.47 h, a little above the end of the sky, and cuts the sun, which would
    // reach down to 0.54 h.
    area(
      pen,
      [
        [0, 0.47 * h],
        [w, 0.47 * h],
        [w, h],
        [0, h],
      ],
      '#8a6a48',
    );
    // Multiples of 0.37 and 0.61 without their whole part scatter the streaks without chance, so
    // the sea is the same at every painting. Streak 1 starts at 0.37 w - 0.1 w = 0.27 w and is
    // 0.181 w long.
    for (let wave = 0; wave < 44; wave++) {
      pen.fillStyle = wave % 3 ? 'rgba(255,232,180,0.3)' : 'rgba(70,36,14,0.3)';
      // The power crowds the streaks near the horizon, as distance does: number 22 of 44 lies at
      // 0.586 h and not halfway at 0.62 h.
      const y = 0.48 + 0.28 * (wave / 44) ** 1.4;
      pen.fillRect(((wave * 0.37) % 1) * w - 0.1 * w, y * h, (0.12 + 0.1 * ((wave * 0.61) % 1)) * w, 2 + wave / 12);
    }
    area(
      pen,
      [
        [0, 0.82 * h],
        [0.4 * w, 0.75 * h],
        [w, 0.79 * h],
        [w, h],
        [0, h],
      ],
      '#e2c08c',
    );
    suit(pen, 0.36 * w, 0.36 * h, 0.12 * h);
    dress(pen, 0.62 * w, 0.42 * h, 0.115 * h, '#f0dcb4');
    maskHead(pen, 0.36 * w, 0.35 * h, 0.15 * h, 0.04, 0.4);
    ladyHead(pen, 0.62 * w, 0.41 * h, 0.15 * h, -0.02);
    // A ring to float in, over the jacket.
    pen.lineWidth = 0.075 * h;
    // Six arcs of 60 degrees in two colours. Each runs 1.2 degrees into the next, so no seam
    // shows: the second goes from 60 to 121.2.
    for (const [at, colour] of ['#f4e8cc', '#b8523a', '#f4e8cc', '#b8523a', '#f4e8cc', '#b8523a'].entries()) {
      pen.strokeStyle = colour;
      pen.beginPath();
      pen.ellipse(0.36 * w, 0.77 * h, 0.17 * w, 0.08 * h, 0, (at * Math.PI) / 3, ((at + 1.02) * Math.PI) / 3);
      pen.stroke();
    }
    area(
      pen,
      [
        [0.47 * w, 0.17 * h],
        [0.8 * w, 0.17 * h],
        [0.635 * w, 0.02 * h],
      ],
      '#b8523a',
    );
    // The pole stands under the tip of the triangle at 0.635 w and ends at 0.79 h, slightly inside
    // the sand, which begins there at about 0.77 h.
    pen.fillStyle = '#5a3218';
    pen.fillRect(0.632 * w, 0.17 * h, 0.006 * w, 0.62 * h);
  },
  /** The cash office of the blue team: both have a hand on the handle. */
  safe(pen, w, h) {
    area(
      pen,
      [
        [0, 0],
        [w, 0],
        [w, h],
        [0, h],
      ],
      '#6a4426',
    );
    blinds(pen, w, h, 12, 0.3);
    pen.fillStyle = '#4a3a2e';
    pen.fillRect(0.33 * w, 0.12 * h, 0.34 * w, 0.82 * h);
    pen.fillStyle = '#8a7460';
    pen.fillRect(0.36 * w, 0.17 * h, 0.28 * w, 0.72 * h);
    pen.strokeStyle = '#2e2018';
    pen.lineWidth = 0.012 * h;
    pen.strokeRect(0.375 * w, 0.2 * h, 0.25 * w, 0.66 * h);
    oval(pen, [0.5 * w, 0.54 * h, 0.075 * h, 0.075 * h], '#d8c8a4');
    // Spokes 72 degrees apart, the first pointing right. They are 0.12 h long and the hub has
    // radius 0.075 h, so 0.045 h sticks out.
    for (let spoke = 0; spoke < 5; spoke++) {
      const angle = (spoke / 5) * 2 * Math.PI;
      pen.lineWidth = 0.02 * h;
      pen.strokeStyle = '#d8c8a4';
      pen.beginPath();
      pen.moveTo(0.5 * w, 0.54 * h);
      pen.lineTo(0.5 * w + 0.12 * h * Math.cos(angle), 0.54 * h + 0.12 * h * Math.sin(angle));
      pen.stroke();
    }
    pen.font = `bold ${0.065 * h}px Arial, "Liberation Sans", sans-serif`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = '#f6ecd2';
    pen.fillText(inLanguage(['МАРТ', 'MARCH']), 0.5 * w, 0.29 * h);
    suit(pen, 0.2 * w, 0.4 * h, 0.135 * h);
    dress(pen, 0.8 * w, 0.42 * h, 0.13 * h, '#b8523a');
    // An arm narrows from 0.11 h at the body to 0.06 h at the wheel. `from` is the shoulder side:
    // 0.1 and 0.9 give mirrored arms that meet in the middle, and the hands painted next cover the
    // joint.
    const arm = (from: number, colour: string) =>
      area(
        pen,
        [
          [from * w, 0.64 * h],
          [from * w, 0.75 * h],
          [0.5 * w, 0.585 * h],
          [0.5 * w, 0.525 * h],
        ],
        colour,
      );
    arm(0.1, '#5e2c1e');
    arm(0.9, '#c8895a');
    oval(pen, [0.485 * w, 0.55 * h, 0.032 * h, 0.028 * h], '#1e100a');
    oval(pen, [0.512 * w, 0.56 * h, 0.03 * h, 0.026 * h], '#d89a68');
    maskHead(pen, 0.2 * w, 0.38 * h, 0.165 * h, 0.05, 0.3);
    ladyHead(pen, 0.8 * w, 0.41 * h, 0.165 * h, -0.03);
  },
};

/** A print with its white edge. */
export const photo =
  (kind: Kind): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#f2eee4';
    pen.fillRect(0, 0, w, h);
    // A twentieth of the width on all four sides, so the border is even on prints that aren't
    // square: 400 by 300 leaves a picture of 360 by 260.
    const edge = 0.05 * w;
    // The clip is set before the move, in the measures of the whole print. It keeps blinds and
    // shoulders off the white edge; restore then removes the clip, the move and the styles the
    // scene has set.
    pen.save();
    pen.beginPath();
    pen.rect(edge, edge, w - 2 * edge, h - 2 * edge);
    pen.clip();
    pen.translate(edge, edge);
    places[kind](pen, w - 2 * edge, h - 2 * edge);
    // Ageing comes after the scene so that it lies over everything in it, while the clip keeps the
    // edge white.
    sepia(pen, w - 2 * edge, h - 2 * edge, 53);
    pen.restore();
  };
