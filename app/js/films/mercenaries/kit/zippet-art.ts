// Walls, shutters and signs of the runner's yard, and the boxes on the end cards.
//   const FilmArt = artOf({ …my own… }, {}, [], ZippetArt);
//   retailBox(pen, 175, 182, 236, 366);   plumtinBox(pen, 84, 214, 170, 238, '#2a2a2a');      // in 1280 by 720
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage } from '#shell/texts.ts';
import { artOf, COND, emblem, gameName, in1280 } from './art.ts';

/**
 * Paints walls, ground, signs, a sky and two end cards on 2D canvases. The painters given to artOf
 * share small pieces: fill and band lay the grounds, speckle roughens them, textSign and cardText
 * write. Chance comes from generators with fixed seeds, so the order of the g() calls belongs to
 * the picture: one more call shifts everything drawn after it. Later strokes cover earlier ones,
 * so grounds come first. The two boxes put the pen back as they found it, while the other pieces
 * leave their colours and fonts set, and whoever paints next sets what it needs.
 */
const SANS = 'Arial, "Liberation Sans", sans-serif';

// ── Pieces ──

/** Many small dots, light and dark; colours as `r, g, b`. */
export function speckle(
  pen: Pen,
  w: number,
  h: number,
  seed: number,
  count: number,
  light: string,
  dark: string,
  size = 2,
): void {
  // A generator of its own, so the dots do not change when the caller draws more or fewer numbers.
  const g = rand(seed);
  // Few colours, written once: making one for each dot takes longer than the dot.
  const [lights, darks] = [light, dark].map((colour) =>
    Array.from({ length: 71 }, (_, step) => `rgba(${colour}, ${(0.03 + step / 1000).toFixed(3)})`),
  ) as [string[], string[]];
  // The count may be a fraction, as callers pass a share of the area: 0.08 · 256 · 256 = 5242.88
  // gives 5243 dots.
  for (let dot = 0; dot < count; dot++) {
    const shades = g() < 0.5 ? lights : darks;
    // Rounding 70 · g() gives 0 to 70, hence the 71 shades, whose alpha runs from 0.03 to 0.1.
    pen.fillStyle = shades[Math.round(70 * g())]!;
    pen.fillRect(g() * w, g() * h, size, size);
  }
}

/** A star that somebody has cut out in a hurry. */
export function burst(pen: Pen, x: number, y: number, R: number, n: number, colour: string, seed: number): void {
  const g = rand(seed);
  pen.fillStyle = colour;
  pen.beginPath();
  // Even steps are tips, 0.7 to 1.2 of R away, odd ones are notches at 0.32 to 0.47. The last step
  // lies in the direction of the first with a new length, and the fill closes the outline.
  for (let at = 0; at <= 2 * n; at++) {
    const angle = (2 * Math.PI * at) / (2 * n) - 0.4;
    const far = at % 2 ? R * (0.32 + 0.15 * g()) : R * (0.7 + 0.5 * g());
    // The first lineTo of an empty path only sets the starting point, so no moveTo is needed.
    pen.lineTo(x + far * Math.cos(angle), y + far * Math.sin(angle));
  }
  pen.fill();
}

export function textSign(
  pen: Pen,
  w: number,
  h: number,
  background: string,
  foreground: string,
  lines: readonly string[],
  font: string,
  border?: string,
): void {
  pen.fillStyle = background;
  pen.fillRect(0, 0, w, h);
  // Both insets are taken from the height, so the frame is equally thick on all sides of a wide
  // sign. Half of the line lies on either side of its path: it covers 0.02 to 0.08 of h from the
  // edge.
  if (border) {
    pen.strokeStyle = border;
    pen.lineWidth = 0.06 * h;
    pen.strokeRect(0.05 * h, 0.05 * h, w - 0.1 * h, 0.9 * h);
  }
  pen.font = font;
  pen.fillStyle = foreground;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  lines.forEach((line, at) => {
    // Lines share the height evenly: two of them on a sign 192 high sit at 64 and 128. One that is
    // wider than 0.9 of the sign is squeezed to fit.
    pen.fillText(line, w / 2, (h * (at + 1)) / (lines.length + 1), w * 0.9);
  });
}

const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/** A band that is lit from one side to the other. */
function band(pen: Pen, [x, y, w, h]: readonly number[], colours: readonly string[], upright: boolean): void {
  // The gradient spans the band and not the canvas, so the same colours can be repeated for rib
  // after rib. `upright` shades from left to right, as on a standing rib, otherwise it goes from
  // top to bottom.
  const shade = upright ? pen.createLinearGradient(x!, 0, x! + w!, 0) : pen.createLinearGradient(0, y!, 0, y! + h!);
  // Spreads the colours evenly, three of them at 0, 0.5 and 1. There must be at least two, since a
  // single one would divide 0 by 0.
  for (const [at, colour] of colours.entries()) shade.addColorStop(at / (colours.length - 1), colour);
  pen.fillStyle = shade;
  pen.fillRect(x!, y!, w!, h!);
}

// ── Boxes on cards ──

/** A box of the game: nine of them want the same briefcase, and there is room for one. */
export function retailBox(pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.save();
  pen.translate(x, y);
  // From here on everything is in units of a box of 236 by 366, fonts and line widths too; another
  // ratio of w to h stretches the picture.
  pen.scale(w / 236, h / 366);
  pen.fillStyle = 'rgba(0, 0, 0, 0.16)';
  // Shadow, 8 to the right and 10 down. The front is painted over it, so a rim is left that
  // reaches beyond w and h.
  pen.fillRect(8, 10, 236, 366);
  band(pen, [0, 0, 236, 366], ['#e2713a', '#b23a26', '#5e1c18'], false);
  // A second save, for the clip alone: the rays are 420 long, while the farthest corner is about
  // 260 away from their centre. The inner restore ends the clip but keeps the box's scale for the
  // lettering.
  pen.save();
  pen.beginPath();
  pen.rect(0, 0, 236, 366);
  pen.clip();
  for (let ray = 0; ray < 14; ray++) {
    pen.fillStyle = ray % 2 ? 'rgba(255, 214, 120, 0.12)' : 'rgba(60, 10, 8, 0.1)';
    pen.beginPath();
    pen.moveTo(118, 232);
    // The two edges of a ray, 1/14 of a turn apart, so light and dark rays meet without gaps.
    for (const k of [0, 1]) {
      const angle = ((ray + k) / 14) * 2 * Math.PI;
      pen.lineTo(118 + 420 * Math.cos(angle), 232 + 420 * Math.sin(angle));
    }
    pen.fill();
  }
  // Who pulls at the handle, and who pulls at him.
  const somebody = (px: number, size: number, colour: string, lean: number) => {
    // Drawn around a point near the feet, at y 340, so leaning and size leave the feet where they
    // are.
    pen.save();
    pen.translate(px, 340);
    pen.rotate(lean);
    pen.scale(size, size);
    pen.fillStyle = colour;
    pen.fillRect(-14, -62, 28, 44);
    pen.fillRect(-13, -22, 10, 26);
    pen.fillRect(3, -22, 10, 26);
    pen.beginPath();
    pen.arc(0, -74, 11, 0, 2 * Math.PI);
    pen.fill();
    // The arm points against the lean: whoever leans right (lean above 0) reaches left. With the
    // figures placed as below, both groups reach for the middle and lean away from it.
    pen.fillRect(lean > 0 ? -44 : 10, -56, 34, 8);
    pen.restore();
  };
  // From the outside inwards on either side, so the one nearest to the case is painted over those
  // behind him.
  [
    [24, 0.9, '#3a1412', -0.25],
    [62, 1.35, '#4c1a16', -0.18],
    [96, 1, '#6e241c', -0.3],
    [212, 0.95, '#14283a', 0.26],
    [176, 1.3, '#1c3a54', 0.18],
    [142, 1, '#2c5678', 0.3],
  ].forEach(([px, size, colour, lean]) => {
    somebody(px as number, size as number, colour as string, lean as number);
  });
  pen.fillStyle = '#3c2412';
  // After the figures, so that the case covers their hands.
  pen.fillRect(97, 268, 44, 30);
  pen.fillStyle = '#f2c462';
  pen.fillRect(113, 278, 12, 8);
  pen.strokeStyle = '#3c2412';
  pen.lineWidth = 5;
  pen.strokeRect(109, 259, 20, 12);
  pen.restore();
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = '#fff4dc';
  pen.font = `62px ${COND}`;
  // The last number is the greatest width: a longer name is squeezed and keeps 12 free on each
  // side.
  pen.fillText(gameName[0], 118, 78, 212);
  pen.font = `38px ${COND}`;
  pen.fillText(gameName[1], 118, 118, 212);
  emblem(pen, 118, 160, 26, '#fff4dc', '#a83a26');
  pen.fillStyle = '#191412';
  // Also hides the feet, which end at about 344 or a little lower for the big figures.
  pen.fillRect(0, 344, 236, 22);
  pen.fillStyle = '#e8dcc8';
  pen.font = `bold 11px ${SANS}`;
  pen.fillText('PC CD-ROM  ·  9 PEOPLE  ·  1 BRIEFCASE', 118, 359, 220);
  pen.restore();
}

/** Five games, in a tin that is printed on a box. */
export function plumtinBox(pen: Pen, x: number, y: number, w: number, h: number, colour: string | null): void {
  const ground = colour ?? '#7a3a8a';
  // Looks at the first hex digit of red alone: c to f counts as light and gets dark ink, so
  // `#5ab03a` gets the cream one. Expects a colour written as `#rrggbb`.
  const isLight = /^#[c-f]/i.test(ground);
  const ink = isLight ? '#2c2430' : '#ffe9b0';
  pen.save();
  pen.translate(x, y);
  pen.scale(w / 170, h / 238);
  pen.fillStyle = 'rgba(0, 0, 0, 0.18)';
  pen.fillRect(6, 7, 170, 238);
  fill(pen, 170, 238, ground);
  // See-through white and black, so the same sheen goes over whatever ground was chosen.
  band(pen, [0, 0, 170, 238], ['rgba(255, 255, 255, 0.22)', 'rgba(255, 255, 255, 0)', 'rgba(0, 0, 0, 0.28)'], true);
  band(pen, [45, 84, 80, 92], ['#7c8084', '#f4f6f6', '#a4a8ac', '#e4e8e8', '#5c6064'], true);
  // Bottom first, then the lid. Both are 40 to each side of 85, which fits the band of the tin
  // from 45 to 125, and their centres lie on its lower and upper edge.
  for (const [cy, tone] of [
    [176, '#8a8e92'],
    [84, '#e8ecec'],
  ] as const) {
    pen.fillStyle = tone;
    pen.beginPath();
    pen.ellipse(85, cy, 40, 9, 0, 0, 2 * Math.PI);
    pen.fill();
  }
  emblem(pen, 85, 133, 23, '#5a2a6a', '#d8dcde');
  pen.textAlign = 'center';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = ink;
  pen.font = `44px ${COND}`;
  pen.fillText('PLUMTIN', 85, 54, 150);
  pen.font = `bold 13px ${SANS}`;
  pen.fillText('5 GAMES · 1 TIN', 85, 208, 150);
  // Darkens a light ground and lightens a dark one, so the line shows on both.
  pen.fillStyle = isLight ? 'rgba(0, 0, 0, 0.3)' : 'rgba(255, 255, 255, 0.3)';
  pen.fillRect(0, 224, 170, 3);
  pen.restore();
}

/**
 * Here y is the line on which the letters stand, not their top. Font and alignment are set on each
 * call, because the boxes painted before may have used others.
 */
const cardText = (pen: Pen, text: string, x: number, y: number) => {
  pen.font = `19px ${SANS}`;
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  pen.fillStyle = '#3a3a3a';
  pen.fillText(text, x, y);
};

// ── Surfaces ──

const corrugated: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#7d8a96');
  // Each rib goes from light to dark by itself; sixteen of them fill the width exactly, so the
  // pattern continues when the texture repeats.
  for (let rib = 0; rib < 16; rib++) band(pen, [(rib * w) / 16, 0, w / 16, h], ['#93a0ac', '#6f7c88', '#55606a'], true);
  speckle(pen, w, h, 61, 0.08 * w * h, '255, 255, 255', '20, 20, 30');
  const g = rand(62);
  for (let streak = 0; streak < 5; streak++) {
    // A streak begins somewhere in the lowest 30% and always runs down to the edge: at 256 high,
    // from 179 or lower.
    const top = h * (0.7 + 0.3 * g());
    const wide = 10 + 30 * g();
    pen.fillStyle = `rgba(110, 80, 60, ${0.06 + 0.08 * g()})`;
    pen.fillRect(g() * w, top, wide, h - top);
  }
};

/**
 * Takes the colours first and gives back a painter, so that two walls can share one pattern.
 */
const bricks =
  (joint: string, stones: readonly string[], seed: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, joint);
    const g = rand(seed);
    const [rows, columns] = [16, 6];
    for (let row = 0; row < rows; row++)
      for (let column = -1; column < columns; column++) {
        // Odd rows move by half a brick. With w = 256 a brick takes 42.7, so they are shifted by
        // 21.3.
        const x = ((column + (row % 2) / 2) * w) / columns;
        // The floor keeps the index below the length, so the list can be of any size but must not
        // be empty.
        pen.fillStyle = stones[Math.floor(g() * stones.length)]!;
        // What leaves the picture on one side comes in on the other.
        for (const aside of [0, w])
          pen.fillRect(x + aside + 1.5, (row * h) / rows + 1.5, w / columns - 3, h / rows - 3);
      }
    // Another seed than that of the bricks, or the dots would follow the same numbers as the
    // colours.
    speckle(pen, w, h, seed + 1, 0.08 * w * h, '255, 235, 210', '30, 14, 8');
  };

/**
 * First the painters by key, then the sizes of those that are not 256 by 256, then the keys that
 * may repeat across a surface. A key in the second or third list has to match a painter's name.
 */
export const ZippetArt = artOf(
  {
    wallCream(pen, w, h) {
      fill(pen, w, h, '#ece6de');
      speckle(pen, w, h, 12, 0.04 * w * h, '255, 255, 255', '90, 80, 70');
      const g = rand(13);
      for (let stain = 0; stain < 5; stain++) {
        pen.fillStyle = `rgba(150, 130, 110, ${0.03 + 0.04 * g()})`;
        pen.fillRect(g() * w, g() * h, 20 + 60 * g(), 20 + 60 * g());
      }
    },
    // The speckle is far denser than on the walls: 0.3 dots for each pixel, against 0.04 to 0.08.
    concrete(pen, w, h) {
      fill(pen, w, h, '#8f8c88');
      speckle(pen, w, h, 31, 0.3 * w * h, '255, 255, 255', '0, 0, 0');
      const g = rand(32);
      for (let blotch = 0; blotch < 14; blotch++) {
        pen.fillStyle = `rgba(60, 56, 52, ${0.04 + 0.06 * g()})`;
        pen.beginPath();
        pen.ellipse(g() * w, g() * h, 10 + 40 * g(), 6 + 20 * g(), 3 * g(), 0, 2 * Math.PI);
        pen.fill();
      }
      // A joint along the bottom and the right edge only. Where the texture repeats, the neighbour
      // brings the other two; on all four sides the joints would be twice as thick.
      pen.fillStyle = 'rgba(50, 46, 44, 0.35)';
      pen.fillRect(0, h - 2, w, 2);
      pen.fillRect(w - 2, 0, 2, h);
    },
    plaster(pen, w, h) {
      fill(pen, w, h, '#cdc2ae');
      speckle(pen, w, h, 41, 0.08 * w * h, '255, 255, 255', '80, 64, 48');
      const g = rand(42);
      for (let drip = 0; drip < 8; drip++) {
        const x = g() * w;
        const wide = 12 + 30 * g();
        const dark = `rgba(90, 70, 50, ${0.05 + 0.08 * g()})`;
        // Fades in from the same brown with alpha 0, so the drip darkens towards the floor without
        // a visible start.
        band(pen, [x, 0, wide, h], ['rgba(90, 70, 50, 0)', dark], false);
      }
      pen.fillStyle = 'rgba(60, 50, 40, 0.5)';
      // The skirting comes last and covers the lower ends of the drips.
      pen.fillRect(0, 0.94 * h, w, 0.06 * h);
    },
    shutter(pen, w, h) {
      fill(pen, w, h, '#6a6e74');
      // Light at the top of a slat and dark at its bottom, which makes the slats look as if they
      // overlap.
      for (let slat = 0; slat < 16; slat++)
        band(pen, [0, (slat * h) / 16, w, h / 16], ['#8a8e94', '#6c7076', '#45484c'], false);
      speckle(pen, w, h, 51, 0.06 * w * h, '255, 255, 255', '0, 0, 0');
      pen.fillStyle = '#3c3f44';
      pen.fillRect(0, h - 10, w, 10);
    },
    corrugated,
    container(pen, w, h) {
      // Borrows the whole sheet, ribs and streaks included, and tints it with a see-through blue,
      // so a change to `corrugated` shows here too.
      corrugated(pen, w, h);
      fill(pen, w, h, 'rgba(40, 60, 90, 0.35)');
      pen.fillStyle = 'rgba(230, 236, 244, 0.75)';
      pen.font = `bold ${0.16 * h}px ${SANS}`;
      pen.textAlign = 'center';
      pen.textBaseline = 'middle';
      // One letter below the other, at 0.28, 0.48, 0.68 and 0.88 of the height.
      [...'TARQ'].forEach((letter, at) => {
        pen.fillText(letter, 0.78 * w, (0.28 + 0.2 * at) * h);
      });
    },
    fence(pen, w, h) {
      // No ground is filled in: between the wires the picture stays transparent.
      pen.clearRect(0, 0, w, h);
      pen.strokeStyle = 'rgb(150, 154, 156)';
      pen.lineWidth = 2.4;
      // A wire moves sideways by a whole width on its way down, so some have to start as far out
      // as −w and 2w to fill the corners. The spacing of w / 8 makes the mesh meet itself at the
      // edges when it repeats.
      for (let wire = -8; wire <= 16; wire++)
        for (const way of [1, -1]) {
          pen.beginPath();
          pen.moveTo((wire * w) / 8, 0);
          pen.lineTo((wire * w) / 8 + way * w, h);
          pen.stroke();
        }
    },
    ties(pen, w, h) {
      fill(pen, w, h, '#7a746c');
      const g = rand(71);
      for (let stone = 0; stone < 0.35 * w * h; stone++) {
        const v = 70 + 90 * g();
        // `| 0` cuts the fraction off. Less green and still less blue make the grey a warm one.
        pen.fillStyle = `rgb(${v | 0}, ${(0.96 * v) | 0}, ${(0.9 * v) | 0})`;
        const size = 2 + 2 * g();
        pen.fillRect(g() * w, g() * h, size, size);
      }
      // A tie is 0.42 of a step thick and leaves 0.58 free. From the last one to the first of the
      // next tile it is also 0.58, so the spacing holds across the seam.
      const step = h / 4;
      for (let tie = 0; tie < 4; tie++) {
        const y = (tie + 0.2) * step;
        pen.fillStyle = '#4a3a2c';
        pen.fillRect(0, y, w, 0.42 * step);
        pen.fillStyle = 'rgba(30, 22, 16, 0.4)';
        // The lowest part of the tie itself, from 0.36 to 0.42 of a step, as its shaded edge.
        pen.fillRect(0, y + 0.36 * step, w, 0.06 * step);
      }
    },
    lockers(pen, w, h) {
      fill(pen, w, h, '#b8bab6');
      for (let door = 0; door < 4; door++) {
        const [x, wide] = [(door * w) / 4, w / 4];
        pen.fillStyle = '#c8cac4';
        // Three pixels are left free around a door, so between two doors six of the ground remain,
        // partly under their outlines.
        pen.fillRect(x + 3, 3, wide - 6, h - 6);
        pen.strokeStyle = '#7e807c';
        pen.lineWidth = 3;
        pen.strokeRect(x + 3, 3, wide - 6, h - 6);
        pen.fillStyle = '#7e807c';
        // Two groups of five slots, near the top and near the bottom of the door.
        for (const from of [0.08, 0.82])
          for (let slot = 0; slot < 5; slot++) pen.fillRect(x + wide / 4, (from + 0.025 * slot) * h, wide / 2, 3);
        pen.fillStyle = '#5a5c58';
        pen.fillRect(x + 0.78 * wide, 0.45 * h, 6, 0.08 * h);
      }
      speckle(pen, w, h, 81, 0.04 * w * h, '255, 255, 255', '0, 0, 0');
    },
    controlPoint(pen, w, h) {
      fill(pen, w, h, '#5a86b0');
      pen.fillStyle = '#e8eef4';
      pen.font = `bold ${0.42 * h}px ${SANS}`;
      pen.textAlign = 'left';
      pen.textBaseline = 'middle';
      // Starts at 0.22 of the width and may take 0.75, so it ends by 0.97 and stays clear of the
      // arrow.
      pen.fillText('CONTROL POINT', 0.22 * w, 0.54 * h, 0.75 * w);
      // An arrow with its tip at the left. The path has no moveTo, as the first lineTo sets the
      // start, so beginPath is needed to drop any older path.
      pen.beginPath();
      for (const [x, y] of [
        [0.04, 0.5],
        [0.12, 0.2],
        [0.12, 0.38],
        [0.18, 0.38],
        [0.18, 0.62],
        [0.12, 0.62],
        [0.12, 0.8],
      ] as const)
        pen.lineTo(x * w, y * h);
      pen.fill();
    },
    respawn(pen, w, h) {
      fill(pen, w, h, '#6e2a24');
      pen.fillStyle = '#e8dcd0';
      pen.font = `bold ${0.7 * h}px ${SANS}`;
      pen.textAlign = 'center';
      pen.textBaseline = 'middle';
      pen.fillText('2', w / 2, 0.55 * h);
    },
    brick: bricks('#6e6058', ['#8c4a38', '#7e4232', '#94543f', '#723a2c'], 91),
    brickWarm: bricks('#b09a80', ['#c07a52', '#b46e48', '#cc8a60', '#a8623e'], 93),
    watchStep(pen, w, h) {
      // The language is asked for while painting, so a texture that is already painted keeps its
      // words.
      const lines = [inLanguage(['СМОТРИ', 'WATCH']), inLanguage(['ПОД НОГИ', 'YOUR STEP'])];
      textSign(pen, w, h, '#e8b830', '#1c1a16', lines, `bold ${0.26 * h}px ${SANS}`, '#1c1a16');
    },
    redLogo(pen, w, h) {
      fill(pen, w, h, '#8e3226');
      emblem(pen, w / 2, h / 2, 0.38 * w, '#f0dcc0', '#8e3226');
    },
    sky(pen, w, h) {
      gradient(pen, w, h, [
        [0, '#5d8fb8'],
        [0.55, '#a8c4cc'],
        [0.85, '#ecd9b4'],
        [1, '#f2c890'],
      ]);
      const g = rand(5);
      for (let cloud = 0; cloud < 46; cloud++) {
        // Clouds keep between a quarter and three quarters of the height.
        const [x, y] = [g() * w, h * (0.25 + 0.5 * g())];
        pen.fillStyle = `rgba(255, 248, 232, ${0.05 + 0.1 * g()})`;
        for (const aside of [-w, 0, w]) {
          pen.beginPath();
          pen.ellipse(x + aside, y, w * (0.03 + 0.07 * g()), h * (0.01 + 0.02 * g()), 0, 0, 2 * Math.PI);
          pen.fill();
        }
      }
    },
    retail: in1280((pen) => {
      fill(pen, 1280, 720, '#efefef');
      retailBox(pen, 175, 182, 236, 366);
      cardText(pen, 'April 9 in North America.', 578, 352);
      cardText(pen, 'April 11 in Europe.', 578, 378);
    }),
    boxes: in1280((pen) => {
      fill(pen, 1280, 720, '#efefef');
      // The boxes overlap and grow to the right, each painted over the one before: they cover 84
      // to 254, 150 to 322 and 218 to 396. The null gives the first its standard purple.
      plumtinBox(pen, 84, 214, 170, 238, null);
      plumtinBox(pen, 150, 238, 172, 242, '#5ab03a');
      plumtinBox(pen, 218, 264, 178, 248, '#2a2a2a');
      cardText(pen, 'Available now in Plumtin.', 615, 362);
    }),
  },
  {
    container: [256, 256],
    controlPoint: [512, 96],
    watchStep: [256, 192],
    sky: [1024, 256],
    retail: [1280, 720],
    boxes: [1280, 720],
    lockers: [512, 512],
  },
  ['wallCream', 'concrete', 'plaster', 'corrugated', 'fence', 'ties', 'lockers', 'brick', 'brickWarm'],
);
