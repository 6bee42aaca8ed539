/*
 * Paints what a figure wears on and around the head: back hair, front hair, hats and faces, each
 * looked up by name in its own record. The painters share one signature and place their shapes as
 * multiples of the head radius, so the same code fits a head of whatever size. Up is negative y,
 * and the figures look towards positive x, which is why faces sit right of centre and loose hair
 * hangs left. Back hair belongs under the head and the rest over it, an order the caller must
 * keep. Some painters start from another one in the same record and add to it.
 */
import { braid, type FigureKit, longEar, roundEar, shade } from './kit.ts';

/** Colours by role: skin, hair, cloth, cloth2, armor, trim, metal, glow, boot, eye. */
export type Palette = Readonly<Record<string, string>>;
/**
 * x and y are the head's centre and r its radius: with y = 50 and r = 10, y - 1.1 * r is 39, just
 * above the skull. A ! on a palette role only quiets the type check, so a palette without that
 * role hands undefined to the kit.
 */
type HeadPainter = (k: FigureKit, x: number, y: number, r: number, p: Palette) => void;

/** What lies behind the head. */
export const hairBack: Readonly<Record<string, HeadPainter>> = {
  // Sweeps from above the crown down the back to about 2r below the centre. The closing line runs
  // behind the head, so its straight edge stays hidden, and the darker tone sets this hair apart
  // from the front part.
  long(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x + 0.3 * r, y - 1.1 * r);
        pen.quadraticCurveTo(x - 2 * r, y - 1.1 * r, x - 1.5 * r, y + 1.9 * r);
        pen.quadraticCurveTo(x - 0.8 * r, y + 2.3 * r, x - 0.2 * r, y + 1.3 * r);
        pen.closePath();
      },
      shade(p.hair!, 0.85),
      { sh: 0.5 },
    );
  },
  // trim goes in without a !, since braid accepts a palette that has none.
  braids(k, x, y, r, p) {
    braid(k, x - 0.8 * r, y + 0.2 * r, x - 1.5 * r, y + 2.1 * r, 0.42 * r, p.hair!, p.trim);
  },
  // The bun's centre lies about 1.31r from the head's, so with a radius of 0.55r it tucks roughly
  // 0.24r under the skull and leaves no gap.
  bun(k, x, y, r, p) {
    k.circ(x - 0.9 * r, y - 0.95 * r, 0.55 * r, p.hair!, { sh: 0.4 });
  },
  tail(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 0.6 * r, y - 1.1 * r);
        pen.quadraticCurveTo(x - 2.5 * r, y - 1.6 * r, x - 2.1 * r, y + 1 * r);
        pen.quadraticCurveTo(x - 1.7 * r, y - 0.4 * r, x - 0.7 * r, y - 0.3 * r);
        pen.closePath();
      },
      p.hair!,
      { sh: 0.45 },
    );
  },
};

/** What lies on it. */
export const hairFront: Readonly<Record<string, HeadPainter>> = {
  // Covers the crown and the back of the head, while the lower edge swings up over the brow and
  // leaves the face open. Several other styles build on this shape, so a change here shows in them
  // too.
  short(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 1.05 * r, y + 0.2 * r);
        pen.bezierCurveTo(x - 1.2 * r, y - 1.5 * r, x + 1 * r, y - 1.6 * r, x + 1 * r, y - 0.35 * r);
        pen.quadraticCurveTo(x + 0.2 * r, y - 0.75 * r, x - 0.35 * r, y - 0.3 * r);
        pen.quadraticCurveTo(x - 0.7 * r, y - 0.2 * r, x - 0.6 * r, y + 0.35 * r);
        pen.closePath();
      },
      p.hair!,
      { sh: 0.4 },
    );
  },
  long(k, x, y, r, p) {
    // The lookup happens when the painter runs, by which time hairFront is complete, so entries
    // may refer to each other.
    hairFront.short!(k, x, y, r, p);
    k.seg(x - 0.85 * r, y - 0.1 * r, x - 0.95 * r, y + 1 * r, 0.3 * r, 0.15 * r, p.hair!);
  },
  // The front is the same as for short; what makes this style lies in hairBack under the same key.
  // The same goes for bun and tail.
  braids: (k, x, y, r, p) => hairFront.short!(k, x, y, r, p),
  bun: (k, x, y, r, p) => hairFront.short!(k, x, y, r, p),
  tail: (k, x, y, r, p) => hairFront.short!(k, x, y, r, p),
  pompadour(k, x, y, r, p) {
    hairFront.short!(k, x, y, r, p);
    // The roll goes over the short hair and is pushed 0.45r towards the face.
    k.ell(x + 0.45 * r, y - 1.15 * r, 0.95 * r, 0.55 * r, p.hair!, { rot: -0.3, sh: 0.5 });
  },
  wig(k, x, y, r, p) {
    // The discs run from behind the jaw up over the crown to the brow, and each later one overlaps
    // the one before, which gives the look of rolled curls.
    for (const [dx, dy, size] of [
      [-1, 0.7, 0.42],
      [-1.1, 0.1, 0.46],
      [-0.9, -0.5, 0.5],
      [-0.45, -1, 0.56],
      [0.2, -1.15, 0.56],
      [0.75, -0.8, 0.42],
    ] as const)
      k.circ(x + dx * r, y + dy * r, size * r, p.hair!, { sh: 0.35 });
  },
  mohawk(k, x, y, r, p) {
    // The angles go from -2.6 to -0.68 radians, where -1.57 is straight up, so the crest leans a
    // little to the back. Each spike grows from 0.9r to about 1.8r.
    for (let each = 0; each < 5; each++) {
      const angle = -2.6 + each * 0.48;
      const [bx, by] = [x + Math.cos(angle) * r * 0.9, y + Math.sin(angle) * r * 0.95];
      const [tx, ty] = [x + Math.cos(angle) * r * 1.8, y + Math.sin(angle) * r * 1.85];
      k.poly([bx - 0.3 * r, by + 0.1 * r, tx, ty, bx + 0.35 * r, by], p.hair!, { sh: 0.3 });
    }
  },
  leaves(k, x, y, r, p) {
    // Nine leaves fan from -3.3 to -0.26 radians, from the back of the head over the top to the
    // front. Each is turned by its own angle so that its long axis points outwards, and the even
    // ones take the second tone.
    for (let each = 0; each < 9; each++) {
      const angle = -3.3 + each * 0.38;
      k.ell(
        x + Math.cos(angle) * r * 1.05,
        y + Math.sin(angle) * r * 1.05,
        0.55 * r,
        0.28 * r,
        each % 2 ? p.hair! : shade(p.hair!, 1.2),
        { rot: angle, sh: 0.25 },
      );
    }
  },
  roundEars(k, x, y, r, p) {
    roundEar(k, x - 0.6 * r, y - 0.7 * r, x - 1.2 * r, y - 1.5 * r, 0.4 * r, p.skin!, p.trim);
    roundEar(k, x + 0.3 * r, y - 0.9 * r, x + 0.5 * r, y - 1.7 * r, 0.38 * r, p.skin!, p.trim);
  },
  longEars(k, x, y, r, p) {
    // The ear comes before the hair, so the short hair covers its root.
    longEar(k, x - 0.7 * r, y - 0.3 * r, x - 2 * r, y - 1 * r, 0.34 * r, p.skin!, p.trim);
    hairFront.short!(k, x, y, r, p);
  },
};

/**
 * Hats start near 0.7r above the centre and can rise far: the ball on cone reaches 2.8r + 0.32r =
 * 3.12r, so a picture needs that much room over the head. Where a hat reads p.hat, the role is
 * optional and falls back to another colour.
 */
export const hats: Readonly<Record<string, HeadPainter>> = {
  crown(k, x, y, r, p) {
    // The middle tip stands at 1.9r, the outer ones at 1.7r, and the dips between them at 1.25r.
    // The jewel sits below the middle tip.
    k.poly(
      [
        x - 0.85 * r,
        y - 0.75 * r,
        x - 1 * r,
        y - 1.7 * r,
        x - 0.45 * r,
        y - 1.25 * r,
        x,
        y - 1.9 * r,
        x + 0.45 * r,
        y - 1.25 * r,
        x + 0.95 * r,
        y - 1.7 * r,
        x + 0.85 * r,
        y - 0.75 * r,
      ],
      p.trim!,
      { sh: 0.4 },
    );
    k.dot(x, y - 1.1 * r, 0.2 * r, p.glow!);
  },
  tophat(k, x, y, r, p) {
    k.poly(
      [x - 0.75 * r, y - 0.8 * r, x - 0.85 * r, y - 2.3 * r, x + 0.8 * r, y - 2.35 * r, x + 0.7 * r, y - 0.85 * r],
      p.hat ?? p.cloth!,
      { sh: 0.5 },
    );
    k.poly(
      [x - 0.78 * r, y - 1.2 * r, x + 0.72 * r, y - 1.25 * r, x + 0.7 * r, y - 0.85 * r, x - 0.75 * r, y - 0.8 * r],
      p.trim!,
      { sh: 0.15 },
    );
    // The brim goes last because it hides the lower edges of both the crown and the band, which
    // end between 0.8r and 0.85r.
    k.ell(x, y - 0.78 * r, 1.35 * r, 0.24 * r, p.hat ?? p.cloth!, { sh: 0.2 });
  },
  chef(k, x, y, r, p) {
    for (const [dx, dy] of [
      [-0.6, -1.7],
      [0.5, -1.75],
      [-0.05, -2],
    ] as const)
      k.circ(x + dx * r, y + dy * r, 0.6 * r, '#ffffff', { sh: 0.35 });
    // The band covers the undersides of the three puffs: the left one reaches down to 1.1r, and
    // the band's top is near 1.45r.
    k.poly(
      [x - 0.75 * r, y - 0.7 * r, x - 0.8 * r, y - 1.45 * r, x + 0.75 * r, y - 1.5 * r, x + 0.7 * r, y - 0.75 * r],
      '#f0f0f0',
      { sh: 0.3 },
    );
    k.line(x - 0.7 * r, y - 0.85 * r, x + 0.68 * r, y - 0.9 * r, p.trim!, 0.5);
  },
  helmet(k, x, y, r, p) {
    // The outline steps in at the front, from 1.08r to 0.25r and then down, so the face stays
    // visible through the notch.
    k.path(
      (pen) => {
        pen.moveTo(x - 1.1 * r, y + 0.5 * r);
        pen.bezierCurveTo(x - 1.3 * r, y - 1.7 * r, x + 1.2 * r, y - 1.7 * r, x + 1.08 * r, y - 0.2 * r);
        pen.lineTo(x + 0.25 * r, y - 0.25 * r);
        pen.lineTo(x + 0.1 * r, y + 0.6 * r);
        pen.closePath();
      },
      p.armor!,
      { sh: 0.6 },
    );
    k.poly(
      [x - 0.15 * r, y - 1.2 * r, x - 1.4 * r, y - 2.3 * r, x - 1.9 * r, y - 1.2 * r, x - 0.9 * r, y - 0.9 * r],
      p.glow!,
      { sh: 0.4 },
    );
  },
  cowboy(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 0.8 * r, y - 0.8 * r);
        pen.quadraticCurveTo(x - 0.8 * r, y - 2 * r, x - 0.2 * r, y - 1.7 * r);
        pen.quadraticCurveTo(x + 0.8 * r, y - 2.1 * r, x + 0.75 * r, y - 0.8 * r);
        pen.closePath();
      },
      p.hat ?? p.cloth!,
      { sh: 0.5 },
    );
    // The brim is a crescent with both ends at 1.05r. In the middle it spans about 0.58r to 1r
    // above the centre, so it covers the crown's lower edge at 0.8r and must follow it.
    k.path(
      (pen) => {
        pen.moveTo(x - 1.9 * r, y - 1.05 * r);
        pen.quadraticCurveTo(x, y - 0.1 * r, x + 1.9 * r, y - 1.05 * r);
        pen.quadraticCurveTo(x, y - 0.95 * r, x - 1.9 * r, y - 1.05 * r);
        pen.closePath();
      },
      p.hat ?? p.cloth!,
      { sh: 0.2 },
    );
  },
  frost(k, x, y, r, p) {
    // The tip flops over to the back and ends at x - 2r, where the white ball is then set. The
    // fallback here is a fixed red, not the cloth colour.
    k.path(
      (pen) => {
        pen.moveTo(x - 1 * r, y - 0.6 * r);
        pen.quadraticCurveTo(x - 0.2 * r, y - 2.8 * r, x - 2 * r, y - 1.6 * r);
        pen.quadraticCurveTo(x - 0.2 * r, y - 3.3 * r, x + 1 * r, y - 0.6 * r);
        pen.closePath();
      },
      p.hat ?? '#d02838',
      { sh: 0.4 },
    );
    k.circ(x - 2 * r, y - 1.5 * r, 0.4 * r, '#ffffff', { sh: 0.25 });
    // The fur band runs from 0.3r to 1r above the centre and so hides the cap's lower edge at
    // 0.6r.
    k.ell(x, y - 0.65 * r, 1.15 * r, 0.35 * r, '#ffffff', { sh: 0.25 });
  },
  beret(k, x, y, r, p) {
    k.ell(x - 0.25 * r, y - 1 * r, 1.35 * r, 0.55 * r, p.hat ?? p.cloth!, { rot: -0.2, sh: 0.4 });
    k.line(x - 0.2 * r, y - 1.45 * r, x - 0.1 * r, y - 1.8 * r, p.hat ?? p.cloth!, 0.6);
  },
  // Without a hat colour this one takes glow. The ball is centred on the cone's tip at (x - 0.1r,
  // y - 2.8r), so the two must move together.
  cone(k, x, y, r, p) {
    k.poly([x - 0.75 * r, y - 0.75 * r, x - 0.1 * r, y - 2.8 * r, x + 0.7 * r, y - 0.8 * r], p.hat ?? p.glow!, {
      sh: 0.4,
    });
    k.line(x - 0.5 * r, y - 1.4 * r, x + 0.42 * r, y - 1.5 * r, p.trim!, 0.7);
    k.circ(x - 0.1 * r, y - 2.8 * r, 0.32 * r, p.trim!, { sh: 0.2 });
  },
  wizard(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 0.95 * r, y - 0.7 * r);
        pen.quadraticCurveTo(x - 0.5 * r, y - 2.2 * r, x - 1.4 * r, y - 3.1 * r);
        pen.quadraticCurveTo(x + 0.7 * r, y - 2.6 * r, x + 0.9 * r, y - 0.75 * r);
        pen.closePath();
      },
      p.hat ?? p.cloth!,
      { sh: 0.5 },
    );
    // Brim first, then the band, which lies at about 1r and would otherwise be partly covered by
    // the brim's upper half.
    k.ell(x, y - 0.7 * r, 1.75 * r, 0.32 * r, p.hat ?? p.cloth!, { sh: 0.25 });
    k.line(x - 0.85 * r, y - 0.98 * r, x + 0.85 * r, y - 1.02 * r, p.trim!, 0.8);
  },
  cap(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 1.05 * r, y - 0.45 * r);
        pen.bezierCurveTo(x - 1.1 * r, y - 1.8 * r, x + 1 * r, y - 1.8 * r, x + 1 * r, y - 0.55 * r);
        pen.closePath();
      },
      p.hat ?? p.cloth!,
      { sh: 0.4 },
    );
    // The peak reaches out to 1.9r on the side the figure faces, in a shade of the cap's own
    // colour.
    k.poly(
      [x + 0.5 * r, y - 0.7 * r, x + 1.9 * r, y - 0.4 * r, x + 1.85 * r, y - 0.22 * r, x + 0.5 * r, y - 0.4 * r],
      shade(p.hat ?? p.cloth!, 0.75),
      { sh: 0.15 },
    );
    k.dot(x + 0.4 * r, y - 1 * r, 0.25 * r, p.trim!);
  },
  // Reads no palette, so it looks the same on every figure.
  nurse(k, x, y, r) {
    k.poly(
      [x - 0.8 * r, y - 0.8 * r, x - 1.05 * r, y - 1.75 * r, x + 0.9 * r, y - 1.8 * r, x + 0.75 * r, y - 0.85 * r],
      '#ffffff',
      { sh: 0.35 },
    );
    k.poly(
      [x - 0.2 * r, y - 1.6 * r, x + 0.1 * r, y - 1.6 * r, x + 0.1 * r, y - 1 * r, x - 0.2 * r, y - 1 * r],
      '#e03040',
      { flat: true, noInk: true },
    );
    k.poly(
      [x - 0.4 * r, y - 1.45 * r, x + 0.32 * r, y - 1.45 * r, x + 0.32 * r, y - 1.18 * r, x - 0.4 * r, y - 1.18 * r],
      '#e03040',
      { flat: true, noInk: true },
    );
  },
  bow(k, x, y, r, p) {
    k.poly([x - 0.5 * r, y - 1.15 * r, x - 1.5 * r, y - 1.8 * r, x - 1.3 * r, y - 0.7 * r], p.trim!, { sh: 0.3 });
    k.poly([x - 0.5 * r, y - 1.15 * r, x + 0.5 * r, y - 1.8 * r, x + 0.4 * r, y - 0.75 * r], p.trim!, { sh: 0.3 });
    // The knot covers the corner at (x - 0.5r, y - 1.15r) where both loops meet.
    k.circ(x - 0.48 * r, y - 1.15 * r, 0.24 * r, shade(p.trim!, 0.8), { sh: 0.15 });
  },
  flower(k, x, y, r, p) {
    // The counter itself is the angle in radians, so the petals stand about 57 degrees apart and
    // the last gap is near 74. Petals of 0.3r set 0.42r out still overlap there.
    for (let each = 0; each < 6; each++)
      k.circ(x - 0.5 * r + Math.cos(each) * 0.42 * r, y - 1.1 * r + Math.sin(each) * 0.42 * r, 0.3 * r, p.trim!, {
        sh: 0.15,
      });
    k.circ(x - 0.5 * r, y - 1.1 * r, 0.26 * r, '#ffe060', { sh: 0.1 });
  },
  hood(k, x, y, r, p) {
    // The cloth wraps the back and the top, and the inner edge curves from the brow down to x -
    // 0.3r, leaving the face free.
    k.path(
      (pen) => {
        pen.moveTo(x - 1.2 * r, y + 1 * r);
        pen.bezierCurveTo(x - 1.9 * r, y - 1.8 * r, x + 0.6 * r, y - 2 * r, x + 1.1 * r, y - 0.7 * r);
        pen.quadraticCurveTo(x - 0.1 * r, y - 0.9 * r, x - 0.3 * r, y + 1 * r);
        pen.closePath();
      },
      p.hat ?? p.cloth!,
      { sh: 0.5 },
    );
  },
  goggles(k, x, y, r, p) {
    k.line(x - 1 * r, y - 0.55 * r, x + 1 * r, y - 0.75 * r, p.boot!, 0.9);
    // Two discs make one lens: 0.38r for the frame and 0.22r for the glass, both centred on the
    // strap.
    k.circ(x + 0.35 * r, y - 0.75 * r, 0.38 * r, p.trim!, { sh: 0.15 });
    k.circ(x + 0.35 * r, y - 0.75 * r, 0.22 * r, p.glow!, { flat: true });
  },
  antlers(k, x, y, r, p) {
    // side mirrors one antler to both halves of the head. The branch starts exactly halfway up the
    // stem, at 0.4r out and 1.5r up, so changing the stem means moving the branch.
    for (const side of [-1, 1]) {
      const base = x + side * 0.45 * r;
      k.line(base, y - 0.9 * r, base + side * 0.8 * r, y - 2.1 * r, p.trim!, 0.8);
      k.line(base + side * 0.4 * r, y - 1.5 * r, base + side * 1.2 * r, y - 1.5 * r, p.trim!, 0.6);
    }
  },
  pot(k, x, y, r) {
    k.poly(
      [x - 1.05 * r, y - 0.6 * r, x - 1.05 * r, y - 1.7 * r, x + 1 * r, y - 1.75 * r, x + 1 * r, y - 0.65 * r],
      '#a0a8b4',
      { sh: 0.5 },
    );
    k.line(x - 1.05 * r, y - 1.4 * r, x - 2.1 * r, y - 1.6 * r, '#5a3a2a', 0.9);
    // The rim comes last to cover the pot's lower edge and sits low enough to touch the brow.
    k.ell(x, y - 0.62 * r, 1.12 * r, 0.18 * r, '#c8d0dc', { sh: 0.1 });
  },
  halo(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.ellipse(x, y - 1.9 * r, 0.95 * r, 0.3 * r, 0, 0, Math.PI * 2);
        // The last argument reverses the direction, so under the canvas's usual nonzero fill rule
        // the inner ellipse cuts a hole in the outer one. Drawn the same way round, it would give
        // a solid plate.
        pen.ellipse(x, y - 1.9 * r, 0.65 * r, 0.15 * r, 0, 0, Math.PI * 2, true);
      },
      p.trim!,
      {},
    );
    k.glow(x, y - 1.9 * r, 1.6 * r, p.trim!, 0.5);
  },
  feather(k, x, y, r, p) {
    // The beret comes first because the feather's root, at 1.1r, lies on top of it.
    hats.beret!(k, x, y, r, p);
    k.path(
      (pen) => {
        pen.moveTo(x - 0.2 * r, y - 1.1 * r);
        pen.quadraticCurveTo(x - 0.8 * r, y - 2.9 * r, x - 2.2 * r, y - 2.6 * r);
        pen.quadraticCurveTo(x - 1.3 * r, y - 1.9 * r, x - 0.2 * r, y - 1.1 * r);
        pen.closePath();
      },
      p.glow!,
      { sh: 0.3 },
    );
  },
};

/**
 * Moustache, beard, monocle and lady add to plain; mask, shades, stone and toad do without it and
 * draw their own features, so a change to plain leaves those four alone.
 */
export const faces: Readonly<Record<string, HeadPainter>> = {
  plain(k, x, y, r, p) {
    const eye = p.eye ?? '#201020';
    // The nearer eye gets a white behind it and sits at 0.55r, the other at -0.1r; that offset is
    // what turns the face to the right.
    k.ell(x + 0.5 * r, y - 0.02 * r, 0.17 * r, 0.24 * r, '#ffffff', { flat: true, noInk: true });
    k.ell(x + 0.55 * r, y, 0.12 * r, 0.2 * r, eye, { flat: true, noInk: true });
    k.ell(x - 0.1 * r, y, 0.12 * r, 0.2 * r, eye, { flat: true, noInk: true });
    // At a small scale the brows, mouth and cheek would only blur, so the eyes alone remain. The
    // return ends just this painter: what moustache or lady adds is still drawn.
    if (k.px < 1.6) return;
    k.line(x + 0.34 * r, y - 0.36 * r, x + 0.74 * r, y - 0.34 * r, shade(p.hair ?? eye, 0.7), 0.35);
    k.line(x - 0.3 * r, y - 0.34 * r, x + 0.06 * r, y - 0.38 * r, shade(p.hair ?? eye, 0.7), 0.35);
    k.line(x + 0.15 * r, y + 0.55 * r, x + 0.5 * r, y + 0.5 * r, shade(p.skin!, 0.55), 0.3);
    k.dot(x + 0.8 * r, y + 0.3 * r, 0.14 * r, shade(p.skin!, 0.85));
  },
  moustache(k, x, y, r, p) {
    faces.plain!(k, x, y, r, p);
    // Lies over the mouth line that plain has put at about 0.5r below the centre.
    k.path(
      (pen) => {
        pen.moveTo(x + 0.35 * r, y + 0.35 * r);
        pen.quadraticCurveTo(x + 1.2 * r, y + 0.4 * r, x + 1.5 * r, y - 0.1 * r);
        pen.quadraticCurveTo(x + 1.2 * r, y + 0.85 * r, x + 0.35 * r, y + 0.6 * r);
        pen.quadraticCurveTo(x - 0.3 * r, y + 0.85 * r, x - 0.6 * r, y + 0.15 * r);
        pen.quadraticCurveTo(x - 0.1 * r, y + 0.45 * r, x + 0.35 * r, y + 0.35 * r);
        pen.closePath();
      },
      p.hair!,
      { sh: 0.2 },
    );
  },
  beard(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 0.8 * r, y + 0.2 * r);
        pen.quadraticCurveTo(x - 0.3 * r, y + 2.4 * r, x + 0.6 * r, y + 2.1 * r);
        pen.quadraticCurveTo(x + 1.2 * r, y + 1.2 * r, x + 0.95 * r, y + 0.3 * r);
        pen.quadraticCurveTo(x + 0.3 * r, y + 0.6 * r, x - 0.8 * r, y + 0.2 * r);
        pen.closePath();
      },
      p.hair!,
      { sh: 0.5 },
    );
    // The face must follow the beard here, since the mouth line at about 0.5r falls inside the
    // beard and would vanish under it.
    faces.plain!(k, x, y, r, p);
  },
  monocle(k, x, y, r, p) {
    faces.plain!(k, x, y, r, p);
    // The ring is stroked directly on the context so that the eye under it stays visible.
    const { ctx } = k;
    ctx.beginPath();
    ctx.arc(x + 0.53 * r, y, 0.36 * r, 0, Math.PI * 2);
    ctx.strokeStyle = p.trim!;
    // Dividing by px keeps the ring about 0.9 pixels thick at small scales: px = 2 gives 0.45,
    // while px = 3 would give 0.3 and is raised to 0.35.
    ctx.lineWidth = Math.max(0.35, 0.9 / k.px);
    ctx.stroke();
    k.line(x + 0.5 * r, y + 0.36 * r, x + 0.2 * r, y + 1.1 * r, p.trim!, 0.25);
  },
  lady(k, x, y, r, p) {
    faces.plain!(k, x, y, r, p);
    k.line(x + 0.6 * r, y - 0.2 * r, x + 0.92 * r, y - 0.32 * r, '#201020', 0.4);
    // The lips lie over the front part of the mouth line from plain.
    k.ell(x + 0.42 * r, y + 0.55 * r, 0.22 * r, 0.11 * r, '#d82848', { flat: true, noInk: true });
    k.dot(x + 0.05 * r, y + 0.36 * r, 0.16 * r, 'rgba(255,110,130,0.5)');
  },
  mask(k, x, y, r, p) {
    k.path(
      (pen) => {
        pen.moveTo(x - 0.75 * r, y - 0.35 * r);
        pen.quadraticCurveTo(x + 0.2 * r, y - 0.55 * r, x + 1.05 * r, y - 0.35 * r);
        pen.quadraticCurveTo(x + 0.85 * r, y + 0.4 * r, x + 0.3 * r, y + 0.12 * r);
        pen.quadraticCurveTo(x - 0.4 * r, y + 0.45 * r, x - 0.75 * r, y - 0.35 * r);
        pen.closePath();
      },
      p.trim!,
      { sh: 0.2 },
    );
    // The eyes are plain white slits set on the mask, so the eye role has no effect here.
    k.ell(x + 0.58 * r, y - 0.05 * r, 0.17 * r, 0.13 * r, '#ffffff', { flat: true, noInk: true });
    k.ell(x - 0.08 * r, y - 0.05 * r, 0.15 * r, 0.13 * r, '#ffffff', { flat: true, noInk: true });
    k.ell(x + 0.42 * r, y + 0.58 * r, 0.2 * r, 0.1 * r, '#d82848', { flat: true, noInk: true });
  },
  shades(k, x, y, r) {
    // The dip at x + 0.25r on the lower edge is the nose bridge that parts the two lenses. The
    // shape hides the eyes, so none are drawn.
    k.poly(
      [
        x - 0.5 * r,
        y - 0.25 * r,
        x + 1.05 * r,
        y - 0.3 * r,
        x + 0.95 * r,
        y + 0.2 * r,
        x + 0.4 * r,
        y + 0.22 * r,
        x + 0.25 * r,
        y - 0.02 * r,
        x + 0.05 * r,
        y + 0.22 * r,
        x - 0.42 * r,
        y + 0.18 * r,
      ],
      '#181420',
      { sh: 0.1 },
    );
    k.line(x + 0.5 * r, y - 0.1 * r, x + 0.7 * r, y - 0.16 * r, '#a0d0ff', 0.3);
    k.line(x + 0.15 * r, y + 0.55 * r, x + 0.6 * r, y + 0.45 * r, '#602030', 0.35);
  },
  stone(k, x, y, r, p) {
    k.poly(
      [x + 0.25 * r, y - 0.2 * r, x + 0.85 * r, y - 0.12 * r, x + 0.8 * r, y + 0.14 * r, x + 0.25 * r, y + 0.06 * r],
      p.glow!,
      { flat: true, noInk: true },
    );
    k.poly(
      [x - 0.35 * r, y - 0.2 * r, x + 0.05 * r, y - 0.18 * r, x + 0.05 * r, y + 0.06 * r, x - 0.32 * r, y + 0.06 * r],
      p.glow!,
      { flat: true, noInk: true },
    );
    // The glow is laid over both eyes but centred nearer the front one, and its 0.8r radius
    // spreads it across the face.
    k.glow(x + 0.45 * r, y, 0.8 * r, p.glow!, 0.6);
    k.line(x, y + 0.5 * r, x + 0.7 * r, y + 0.5 * r, shade(p.skin!, 0.5), 0.5);
    k.line(x - 0.7 * r, y - 0.7 * r, x - 0.3 * r, y - 0.3 * r, shade(p.skin!, 0.6), 0.3);
  },
  toad(k, x, y, r, p) {
    // Both eyes bulge from the top of the head, up to 0.85r + 0.38r = 1.23r, into the space where
    // hats sit. Eyeball and pupil shift a little further right at each layer, so the toad looks
    // ahead.
    for (const side of [-0.35, 0.55]) {
      k.circ(x + side * r, y - 0.85 * r, 0.38 * r, p.skin!, { sh: 0.2 });
      k.circ(x + side * r + 0.08 * r, y - 0.88 * r, 0.25 * r, '#fff8d0', { flat: true });
      k.ell(x + side * r + 0.14 * r, y - 0.88 * r, 0.09 * r, 0.18 * r, '#201810', { flat: true, noInk: true });
    }
    k.line(x - 0.55 * r, y + 0.25 * r, x + 1 * r, y + 0.12 * r, shade(p.skin!, 0.45), 0.6);
    // The pale throat needs the cloth2 role, which the other painters here do not use.
    k.ell(x + 0.25 * r, y + 0.72 * r, 0.7 * r, 0.3 * r, p.cloth2!, { flat: true, noInk: true });
    k.dot(x - 0.35 * r, y + 0.02 * r, 0.17 * r, 'rgba(255,110,140,0.6)');
  },
};
