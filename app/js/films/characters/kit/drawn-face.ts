// Faces that are drawn on a patch of a head: large eyes, a mouth of few lines.
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/**
 * What a face shows at one moment. Any part may be missing; the defaults are written out in both
 * faceKey and paintFace and have to stay equal, or a key would stand for another picture than the
 * one painted.
 */
export interface FaceRecord {
  eyes?: 'open' | 'wide' | 'shut' | 'smug' | 'glow' | 'half' | 'happy' | 'cross' | 'wink';
  brows?: 'calm' | 'up' | 'angry' | 'devil' | 'worry';
  mouth?: 'flat' | 'yell' | 'o' | 'smirk' | 'grin' | 'teeth' | 'wave' | 'smile' | 'gasp' | 'a' | 'e';
  /**
   * Sideways and up, positive to the right of the picture and to its top. At 1 the iris moves by
   * 0.4 of the eye's half size.
   */
  gaze?: readonly [number, number];
  shade?: boolean;
}

/**
 * A text that is equal for faces that look equal: an empty record gives 'open calm flat 0.00 0.00
 * shaded'. Two decimals let tiny changes of gaze share a key and so keep the number of different
 * faces small. Tones and onlyGlow are not part of it, so a store that holds several of those must
 * tell them apart itself.
 */
export const faceKey = ({ eyes = 'open', brows = 'calm', mouth = 'flat', gaze = [0, 0], shade = true }: FaceRecord) =>
  [eyes, brows, mouth, ...gaze.map((part) => part.toFixed(2)), shade ? 'shaded' : 'plain'].join(' ');

/**
 * The grid in which all strokes are measured, whatever size the texture has; paintFace scales it
 * to fit.
 */
export const FACE_W = 256;
export const FACE_H = 256;
/** The part of the head that a face covers. */
export const facePatch = { yaw: 1.12, low: -1.25, high: 0.62 } as const;
/**
 * Given as angles on the head. On the grid they put the eyes at about x = 78 and 178, y = 99.
 */
export const eyePlace = { yaw: 0.44, pitch: -0.1 } as const;

/** Colours of a face, as a canvas writes them. */
export interface FaceTones {
  skin: string;
  /** Under the fringe, and on the cheeks. */
  under: string;
  ink: string;
  nose: string;
  brow: string;
  /** From the pupil outwards. */
  iris: readonly [dark: string, light: string];
  /** Under the eyes. */
  crease: string;
  tongue: string;
  isGirl: boolean;
  /** Turns the outer corners of the eyes down, in radians: cats become friendly. */
  slant?: number;
}

/** The outline of an eye; `outer` is the side of its outer corner. */
export function eyeShape(
  pen: CanvasRenderingContext2D,
  cx: number,
  cy: number,
  rw: number,
  rh: number,
  outer: 1 | -1,
  { top = 1, bot = 1 }: { top?: number; bot?: number } = {},
): void {
  const o = outer;
  // Works in units of the eye: x is -1 at the inner corner and about 1 at the outer, and `outer`
  // mirrors it for the other eye. Negative y is up, as a canvas counts downwards.
  const at = (x: number, y: number) => [cx + o * x * rw, cy + y * rh] as const;
  pen.beginPath();
  pen.moveTo(...at(-1, 0.15));
  pen.bezierCurveTo(...at(-0.6, -1.05 * top), ...at(0.5, -1.15 * top), ...at(1.05, -0.55 * top));
  pen.bezierCurveTo(...at(1, 0.4 * bot), ...at(0.4, bot), ...at(-0.2, 0.95 * bot));
  pen.quadraticCurveTo(...at(-0.8, 0.8 * bot), ...at(-1, 0.15));
  pen.closePath();
}

/**
 * How far each lid is open, as a factor on the eye's outline; a missing bot counts as 1. 'shut'
 * and 'happy' are absent because they are drawn as lines before this table is read.
 */
const lids = {
  open: { top: 1 },
  wide: { top: 1.18 },
  smug: { top: 0.42, bot: 0.85 },
  glow: { top: 0.5, bot: 0.8 },
  half: { top: 0.3 },
  cross: { top: 1.05 },
  wink: { top: 0.95 },
} as const;

/** With `onlyGlow` nothing but eyes that shine, on clear ground. */
export const paintFace =
  (tones: FaceTones, face: FaceRecord, onlyGlow = false): TexturePainter =>
  (pen, w, h) => {
    const { skin, under, ink, isGirl, slant = 0 } = tones;
    pen.scale(w / FACE_W, h / FACE_H);
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    const { eyes = 'open', brows = 'calm', mouth = 'flat', gaze = [0, 0], shade = true } = face;
    // Angles become places on the grid here: yaw 0 is the middle, 128, and the patch's highest
    // pitch is the top edge. Moving facePatch therefore moves every feature placed by angle.
    const across = (yaw: number) => FACE_W * (0.5 + yaw / (2 * facePatch.yaw));
    const down = (pitch: number) => (FACE_H * (facePatch.high - pitch)) / (facePatch.high - facePatch.low);
    const [eyeY, mouthY] = [down(eyePlace.pitch), down(-0.74)];
    // Each call starts a fresh path, so a stroke never draws an earlier shape again.
    const line = (width: number, colour: string, draw: () => void) => {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.beginPath();
      draw();
      pen.stroke();
    };
    if (!onlyGlow) {
      pen.fillStyle = skin;
      pen.fillRect(0, 0, FACE_W, FACE_H);
      if (shade) {
        // Under the fringe, and on the cheeks.
        const fringe = pen.createLinearGradient(0, 0, 0, eyeY);
        fringe.addColorStop(0, under);
        fringe.addColorStop(0.62, under);
        fringe.addColorStop(0.66, skin);
        pen.fillStyle = fringe;
        // The colour changes between 0.62 and 0.66 of the way down to the eyes, and the rectangle
        // ends at 0.7, when it is skin already. So its lower edge leaves no line.
        pen.fillRect(0, 0, FACE_W, eyeY * 0.7);
        for (const side of [-1, 1])
          for (let dash = 0; dash < 3; dash++) {
            const [x, y] = [across(side * 0.62) + (dash - 1) * 8, down(-0.44)];
            line(3, under, () => (pen.moveTo(x + 3, y - 5), pen.lineTo(x - 3, y + 5)));
          }
      }
    }
    for (const side of [-1, 1] as const) {
      const [x, rw, rh] = [across(side * eyePlace.yaw), 33, isGirl ? 34 : 28];
      // A wink shuts only the eye on the right of the picture.
      const own = eyes === 'wink' && side > 0 ? 'shut' : eyes;
      if (own === 'shut' || own === 'happy') {
        // Shut eyes do not shine. Leaving here is balanced, since nothing has been saved yet.
        if (onlyGlow) continue;
        line(7, ink, () => {
          // This part of the ellipse passes over its top, so the eye becomes an arch.
          if (own === 'happy') pen.ellipse(x, eyeY + 12, rw * 0.85, rh * 0.75, 0, 1.08 * Math.PI, 1.92 * Math.PI);
          else {
            // Squeezed shut: an arrow that points to the nose.
            pen.moveTo(x + side * rw * 0.8, eyeY - rh * 0.55);
            pen.lineTo(x - side * rw * 0.75, eyeY + 2);
            pen.lineTo(x + side * rw * 0.8, eyeY + rh * 0.5);
          }
        });
        continue;
      }
      const lid = lids[own];
      pen.save();
      pen.translate(x, eyeY);
      // Turned round the middle of the eye. The sign of side mirrors the turn, so both outer
      // corners go down together.
      pen.rotate(side * slant);
      pen.translate(-x, -eyeY);
      // Saved a second time for the clip alone. Both states must be restored on every way out,
      // including the early one for onlyGlow, or the next eye would inherit the tilt.
      pen.save();
      eyeShape(pen, x, eyeY, rw, rh, side, lid);
      pen.fillStyle = '#ffffff';
      pen.fill();
      if (onlyGlow) {
        pen.restore();
        pen.restore();
        continue;
      }
      // From here on the iris can wander with the gaze and is cut off at the edge of the eye.
      pen.clip();
      const isSmall = own === 'wide';
      const size = isSmall ? 0.3 : own === 'cross' ? 0.42 : 0.74;
      // Crossed eyes move towards the nose by about half the eye's half width, 17 on the grid, and
      // a little down.
      const ix = x + gaze[0] * rw * 0.4 + (own === 'cross' ? -side * rw * 0.52 : 0);
      const iy = eyeY - gaze[1] * rh * 0.4 + (own === 'cross' ? rh * 0.3 : 0);
      const oval = (px: number, py: number, rx: number, ry: number, colour: string) => {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.ellipse(px, py, rx, ry, 0, 0, 2 * Math.PI);
        pen.fill();
      };
      // The ovals lie on top of each other, so their order counts: dark rim, two tones of iris,
      // pupil, then the lights. Wide and crossed eyes keep just this first one, as a small dot.
      oval(ix, iy, rw * size * 0.86, rh * size * 1.08, ink);
      if (!isSmall && own !== 'cross') {
        oval(ix, iy + rh * 0.16, rw * size * 0.68, rh * size * 0.78, tones.iris[0]);
        oval(ix, iy + rh * 0.4, rw * size * 0.5, rh * size * 0.42, tones.iris[1]);
        oval(ix, iy, rw * size * 0.34, rh * size * 0.44, ink);
        oval(ix - rw * 0.22, iy - rh * 0.32, rw * 0.2, rh * 0.22, '#ffffff');
        oval(ix + rw * 0.24, iy + rh * 0.4, rw * 0.1, rh * 0.1, '#ffffff');
      }
      // Ends the clip but keeps the tilt. Inside the clip, half the width of the lid's line would
      // be lost.
      pen.restore();
      // The upper lid, with lashes for those who have them.
      const top = lid.top ?? 1;
      line(isGirl ? 8 : 6, ink, () => {
        // Follows the same curve as the top of eyeShape and has to change with it, or the lid
        // would leave the white.
        pen.moveTo(x - side * rw, eyeY + 0.15 * rh);
        pen.bezierCurveTo(
          x - side * 0.6 * rw,
          eyeY - 1.05 * top * rh,
          x + side * 0.5 * rw,
          eyeY - 1.15 * top * rh,
          x + side * 1.08 * rw,
          eyeY - 0.55 * top * rh,
        );
        if (isGirl) pen.lineTo(x + side * 1.34 * rw, eyeY - 0.72 * top * rh);
      });
      line(2.5, tones.crease, () => {
        pen.moveTo(x + side * 0.7 * rw, eyeY + 0.66 * rh);
        pen.quadraticCurveTo(x + side * 0.2 * rw, eyeY + 1.04 * rh, x - side * 0.4 * rw, eyeY + 0.92 * rh);
      });
      pen.restore();
    }
    if (onlyGlow) return;
    // A positive tilt lowers the inner end of the brow and lifts the outer. Angry, 13, puts the
    // ends at 13 below and 3.8 above the base line; worry, -13, puts them at 13 above and 11.8
    // below.
    const tilt = { calm: 0, up: -2, angry: 13, devil: 15, worry: -13 }[brows];
    const raised = { calm: 0, up: 12, angry: -6, devil: 0, worry: 6 }[brows];
    for (const side of [-1, 1]) {
      const [x, y] = [across(side * eyePlace.yaw), eyeY - 46 - raised];
      line(isGirl ? 5 : 8, tones.brow, () => {
        pen.moveTo(x - side * 26, y + tilt);
        pen.quadraticCurveTo(x + side * 4, y - 7, x + side * 28, y - tilt * 0.6 + 4);
      });
    }
    line(4, tones.nose, () => {
      const y = down(-0.43);
      pen.moveTo(FACE_W / 2 + 1, y - 4);
      pen.lineTo(FACE_W / 2 + 6, y + 3);
      pen.lineTo(FACE_W / 2 - 1, y + 4);
    });
    paintMouth(pen, FACE_W / 2, mouthY, mouth, tones, line);
  };

/** Half sizes of round mouths, and how far down their teeth are seen. */
const rounds = { o: [14, 19, 0], gasp: [20, 12, 0], a: [25, 25, 42], e: [29, 12, 53] } as const;

function paintMouth(
  pen: CanvasRenderingContext2D,
  x: number,
  y: number,
  mouth: NonNullable<FaceRecord['mouth']>,
  { ink, tongue }: FaceTones,
  line: (width: number, colour: string, draw: () => void) => void,
): void {
  /** A hole with a tongue, and teeth above. */
  const hole = (outline: () => void, tongueY: number, teeth: number) => {
    // The clip keeps tongue and teeth inside the lips, with the teeth painted later because they
    // hang in front. It ends before the outline is drawn, which would otherwise lose its outer
    // half.
    pen.save();
    pen.beginPath();
    outline();
    pen.closePath();
    pen.fillStyle = ink;
    pen.fill();
    pen.clip();
    pen.fillStyle = tongue;
    pen.beginPath();
    pen.ellipse(x, tongueY, 22, 14, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.fillStyle = '#ffffff';
    // The strip starts 60 above the mouth, so `teeth` is not the height that is seen. For 'a' it
    // is 42 and ends at y - 18; the mouth begins at y - 25, which leaves 7 in view. With 0 there
    // are none.
    if (teeth) pen.fillRect(x - 60, y - 60, 120, teeth);
    pen.restore();
    line(4, ink, () => (outline(), pen.closePath()));
  };
  if (mouth === 'yell')
    hole(
      () => {
        pen.moveTo(x - 34, y - 24);
        pen.quadraticCurveTo(x, y - 34, x + 34, y - 24);
        pen.bezierCurveTo(x + 42, y + 22, x + 24, y + 38, x, y + 38);
        pen.bezierCurveTo(x - 24, y + 38, x - 42, y + 22, x - 34, y - 24);
      },
      y + 34,
      42,
    );
  else if (mouth === 'grin')
    hole(
      () => {
        pen.moveTo(x - 42, y - 14);
        pen.quadraticCurveTo(x, y - 4, x + 42, y - 14);
        pen.bezierCurveTo(x + 34, y + 22, x + 14, y + 26, x, y + 26);
        pen.bezierCurveTo(x - 14, y + 26, x - 34, y + 22, x - 42, y - 14);
      },
      y + 26,
      60,
    );
  else if (mouth in rounds) {
    const [rx, ry, teeth] = rounds[mouth as keyof typeof rounds];
    // The tongue's middle is on the lower edge, so only its upper half shows.
    hole(() => pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI), y + ry, teeth);
  } else if (mouth === 'teeth') {
    pen.fillStyle = '#ffffff';
    pen.beginPath();
    pen.roundRect(x - 38, y - 15, 76, 30, 12);
    pen.fill();
    line(4, ink, () => {
      // Box and zigzag are one path and one stroke. The nine points run from x - 36 to x + 36,
      // just inside the box, and swing by 4 up and down.
      pen.roundRect(x - 38, y - 15, 76, 30, 12);
      // They chatter.
      for (let at = 0; at <= 8; at++) pen[at ? 'lineTo' : 'moveTo'](x - 36 + at * 9, y + (at % 2 ? 4 : -4));
    });
  } else
    line(5, ink, () => {
      if (mouth === 'wave') {
        for (let at = 0; at <= 24; at++) pen[at ? 'lineTo' : 'moveTo'](x - 30 + at * 2.5, y + Math.sin(at * 0.8) * 5);
      } else if (mouth === 'smirk') {
        pen.moveTo(x - 22, y + 4);
        pen.quadraticCurveTo(x + 8, y + 10, x + 30, y - 12);
      } else if (mouth === 'smile') {
        pen.moveTo(x - 24, y - 5);
        pen.quadraticCurveTo(x, y + 14, x + 24, y - 5);
      } else {
        // Only 'flat' gets here, since every other mouth has been dealt with above. A new kind
        // without a branch of its own would become this short line too.
        pen.moveTo(x - 14, y);
        pen.lineTo(x + 14, y);
      }
    });
}
