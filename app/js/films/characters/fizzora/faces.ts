/*
 * Paints the eyes and mouths of three characters as flat textures for the head. drawEyes and
 * drawMouth take a style and a state first and return a painter, which learns its pixel size only
 * when it is called. Each painter fills its patch with skin, lets mapping turn face units into
 * pixels, and draws in multiples of the feature's half size, so the result does not depend on the
 * texture's resolution. Canvas y grows downwards, so negative heights lie above the middle of a
 * feature.
 */
import type { Pen } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Eyes, Mouth } from './scene.ts';

/** Faces are painted on two patches of the head. Face units are radians of yaw and pitch, seen from the front. */
interface Patch {
  /**
   * Lower bound first; mapping puts it at the left edge, x = 0.
   */
  yaw: readonly [number, number];
  /**
   * Lower bound first as well, but mapping flips this axis: the upper bound lands on row 0.
   */
  pitch: readonly [number, number];
}
/**
 * The lower edge, -0.26, is the upper edge of MOUTH_PATCH. Move both together, or the patches
 * overlap or leave a gap.
 */
export const EYE_PATCH: Patch = { yaw: [-0.95, 0.95], pitch: [-0.26, 0.66] };
export const MOUTH_PATCH: Patch = { yaw: [-0.5, 0.5], pitch: [-0.78, -0.26] };

interface FaceStyle {
  /**
   * Fills both patches and also paints the eyelid, so a lowered lid matches the face around it.
   */
  skin: string;
  /** Red, green and blue. */
  blush: string;
  /**
   * Distance from the middle of the face; drawEyes multiplies it by -1 and 1 to place both eyes.
   */
  eyeX: number;
  eyeY: number;
  /** Half the width and height of an eye. */
  eye: readonly [number, number];
  /**
   * The dark colour holds over the upper 45% of the iris, then runs into the light one at the
   * bottom.
   */
  iris: readonly [dark: string, light: string];
  brow: string;
  /**
   * A factor: it lengthens the lashes and also thickens the line of the upper lid.
   */
  lashes: number;
  lips: string;
  mouthY: number;
  /** Size of the mouth. */
  mouth: number;
}
/**
 * The satisfies clause checks each entry against FaceStyle yet keeps the literal keys, from which
 * StyleName is derived.
 */
export const STYLES = {
  fizzora: {
    skin: '#ffd8bd',
    blush: '255,120,96',
    eyeX: 0.41,
    eyeY: 0.06,
    eye: [0.2, 0.235],
    iris: ['#7a2c12', '#ff9a3a'],
    brow: '#a8481c',
    lashes: 1,
    lips: '#a8402e',
    mouthY: -0.45,
    mouth: 1,
  },
  tarvessa: {
    skin: '#f4d2bc',
    blush: '230,110,110',
    eyeX: 0.4,
    eyeY: 0.06,
    eye: [0.18, 0.17],
    iris: ['#1c3a5c', '#6ac0e8'],
    brow: '#26324e',
    lashes: 1.2,
    lips: '#a84450',
    mouthY: -0.47,
    mouth: 0.8,
  },
  harlune: {
    skin: '#f6dccb',
    blush: '230,120,130',
    eyeX: 0.39,
    eyeY: 0.06,
    eye: [0.175, 0.15],
    iris: ['#3c2a6a', '#a890e8'],
    brow: '#6a6284',
    lashes: 1.6,
    lips: '#b03a52',
    mouthY: -0.48,
    mouth: 0.85,
  },
} as const satisfies Record<string, FaceStyle>;
export type StyleName = keyof typeof STYLES;

/**
 * With EYE_PATCH on 190 by 92 pixels both scales are 100, so yaw 0.41 falls on x = 136 and pitch
 * 0.06 on y = 60.
 */
const mapping = ({ yaw, pitch }: Patch, w: number, h: number) => {
  const [kx, ky] = [w / (yaw[1] - yaw[0]), h / (pitch[1] - pitch[0])];
  return { x: (at: number) => (at - yaw[0]) * kx, y: (at: number) => (pitch[1] - at) * ky, kx, ky };
};

/** One cheek: warm in the middle, gone at the rim. */
export function blush(ctx: Pen, x: number, y: number, rx: number, ry: number, rgb: string): void {
  ctx.save();
  ctx.translate(x, y);
  // Squeezes the circle and its gradient together into an ellipse, so the fade reaches zero
  // exactly at the rim. rx must not be 0.
  ctx.scale(1, ry / rx);
  const fill = ctx.createRadialGradient(0, 0, 0, 0, 0, rx);
  fill.addColorStop(0, `rgba(${rgb},0.5)`);
  fill.addColorStop(1, `rgba(${rgb},0)`);
  ctx.fillStyle = fill;
  ctx.beginPath();
  ctx.arc(0, 0, rx, 0, 2 * Math.PI);
  ctx.fill();
  ctx.restore();
}

const dark = '#3a1c18';

/** The eye of a side around the origin, as large as `rx` and `ry`; its outer corner points to +x. */
function paintEye(ctx: Pen, rx: number, ry: number, state: Eyes, style: FaceStyle, sd: number): void {
  const line = rx * 0.13;
  ctx.lineCap = 'round';
  ctx.lineJoin = 'round';
  ctx.strokeStyle = dark;
  if (state === 'happy' || state === 'shut') {
    // -1 arches the closed line upwards, 1 lets it sag: the control point lies at -0.55 ry for
    // happy and at 0.95 ry for shut.
    const bow = state === 'happy' ? -1 : 1;
    ctx.lineWidth = line * 1.5;
    ctx.beginPath();
    ctx.moveTo(-rx * 0.95, -bow * ry * 0.1 + ry * 0.25);
    ctx.quadraticCurveTo(0, bow * ry * 0.75 + ry * 0.2, rx * 0.95, -bow * ry * 0.1 + ry * 0.25);
    ctx.stroke();
    for (const at of [0.62, 0.9]) {
      ctx.lineWidth = line;
      ctx.beginPath();
      ctx.moveTo(rx * at, bow * ry * (0.38 - 0.35 * at) + ry * 0.25);
      ctx.lineTo(rx * (at + 0.2 * style.lashes), ry * (0.2 + 0.2 * bow));
      ctx.stroke();
    }
    return;
  }
  // Closed eyes have returned by now, so four states are enough. The number says how far the lid
  // comes down; a negative one pulls it back.
  const lid = { open: 0.06, wide: -0.12, half: 0.5, down: 0.42 }[state];
  const shape = () => {
    ctx.beginPath();
    ctx.moveTo(-rx, ry * 0.18);
    ctx.bezierCurveTo(-rx * 0.92, -ry * 1.12, rx * 0.72, -ry * 1.25, rx, -ry * 0.22);
    ctx.bezierCurveTo(rx * 0.98, ry * 0.85, rx * 0.5, ry, 0, ry);
    ctx.bezierCurveTo(-rx * 0.62, ry, -rx * 0.95, ry * 0.72, -rx, ry * 0.18);
  };
  ctx.save();
  shape();
  // Keeps all that follows inside the outline until restore, which is why the rectangles may be
  // larger than the eye.
  ctx.clip();
  ctx.fillStyle = '#fffdfa';
  ctx.fillRect(-rx * 1.2, -ry * 1.3, rx * 2.4, ry * 2.6);
  // A startled eye gets a smaller iris, so that white shows all around it.
  const [ix, iy] = state === 'wide' ? [rx * 0.4, ry * 0.46] : [rx * 0.68, ry * 0.84];
  const cy = state === 'down' ? ry * 0.42 : ry * 0.02;
  // Eyes look at one point: the iris stands a little inwards.
  const cx = -rx * 0.06;
  const fill = ctx.createLinearGradient(0, cy - iy, 0, cy + iy);
  fill.addColorStop(0, style.iris[0]);
  fill.addColorStop(0.45, style.iris[0]);
  fill.addColorStop(1, style.iris[1]);
  ctx.fillStyle = fill;
  ctx.beginPath();
  ctx.ellipse(cx, cy, ix, iy, 0, 0, 2 * Math.PI);
  ctx.fill();
  ctx.strokeStyle = dark;
  ctx.lineWidth = line * 0.6;
  ctx.stroke();
  ctx.fillStyle = '#2a100e';
  ctx.beginPath();
  ctx.ellipse(cx, cy - iy * 0.08, ix * 0.42, iy * 0.46, 0, 0, 2 * Math.PI);
  ctx.fill();
  ctx.fillStyle = '#fff';
  // Light comes from one side for both eyes.
  for (const [x, y, size] of [
    [-0.34 * sd, -0.42, 0.3],
    [0.3 * sd, 0.42, 0.15],
  ] as const) {
    // x already holds sd, which cancels the mirroring that drawEyes sets up for the left and right
    // eye.
    ctx.beginPath();
    ctx.ellipse(cx + ix * x, cy + iy * y, ix * size, iy * size, 0, 0, 2 * Math.PI);
    ctx.fill();
  }
  // The lid throws a shadow, and covers a part of a tired or lowered eye.
  ctx.fillStyle = 'rgba(90,50,60,0.28)';
  // Reaches 0.3 ry lower than the skin painted next, so a strip of that height stays visible as
  // shadow.
  ctx.fillRect(-rx * 1.2, -ry * 1.3, rx * 2.4, ry * (0.55 + lid * 1.6));
  ctx.fillStyle = style.skin;
  ctx.fillRect(-rx * 1.2, -ry * 1.3, rx * 2.4, ry * (0.25 + lid * 1.6));
  ctx.restore();
  ctx.strokeStyle = dark;
  ctx.lineWidth = line * (1.5 + 0.2 * style.lashes);
  ctx.beginPath();
  // Meets the lower edge of the skin painted above: for half, 1.6 * 0.5 - 1.05 = -0.25 ry, the
  // same as -1.3 + 0.25 + 0.8.
  const top = lid > 0.3 ? ry * (1.6 * lid - 1.05) : 0;
  if (lid > 0.3) {
    const hangs = state === 'down' ? 0.16 : 0;
    ctx.moveTo(-rx * 0.98, top + ry * (0.1 - hangs));
    ctx.quadraticCurveTo(0, top - ry * 0.12, rx * 1.05, top + ry * (0.02 + hangs));
  } else {
    ctx.moveTo(-rx, ry * 0.12);
    // Follows the upper curve of shape; change both together, or the lid line leaves the edge of
    // the eye.
    ctx.bezierCurveTo(-rx * 0.92, -ry * 1.12, rx * 0.72, -ry * 1.25, rx, -ry * 0.22);
    ctx.lineTo(rx * (1 + 0.16 * style.lashes), -ry * (0.3 + 0.12 * style.lashes));
  }
  ctx.stroke();
  ctx.lineWidth = line * 0.5;
  ctx.beginPath();
  ctx.moveTo(-rx * 0.5, ry * 0.98);
  ctx.quadraticCurveTo(rx * 0.2, ry * 1.1, rx * 0.8, ry * 0.62);
  ctx.stroke();
}

function paintBrow(ctx: Pen, rx: number, ry: number, state: Eyes, style: FaceStyle): void {
  // Heights of the two ends in multiples of ry above the middle of the eye.
  const [inner, outer] = {
    open: [-1.5, -1.5],
    happy: [-1.45, -1.3],
    shut: [-1.25, -1.2],
    wide: [-1.95, -1.5],
    half: [-1.2, -1.5],
    down: [-1.62, -1.28],
  }[state];
  ctx.strokeStyle = style.brow;
  ctx.lineWidth = rx * 0.17;
  ctx.lineCap = 'round';
  ctx.beginPath();
  ctx.moveTo(-rx * 0.75, ry * inner!);
  // The control point lies 0.22 ry above the higher end, so the brow arches whichever way it
  // slants.
  ctx.quadraticCurveTo(rx * 0.1, ry * (Math.min(inner!, outer!) - 0.22), rx * 0.9, ry * outer!);
  ctx.stroke();
}

export const drawEyes =
  (styleName: StyleName, state: Eyes): TexturePainter =>
  (ctx, w, h) => {
    const style: FaceStyle = STYLES[styleName];
    const { x, y, kx, ky } = mapping(EYE_PATCH, w, h);
    ctx.fillStyle = style.skin;
    ctx.fillRect(0, 0, w, h);
    for (const sd of [-1, 1]) {
      // Comes before the eye, which may cover it, and outside the mirrored space, since x()
      // already takes the side into account.
      blush(ctx, x(sd * (style.eyeX + 0.12)), y(style.eyeY - 0.2), 0.2 * kx, 0.1 * ky, style.blush);
      ctx.save();
      ctx.translate(x(sd * style.eyeX), y(style.eyeY));
      // Mirrors one side, so that +x leads away from the nose for both eyes and paintEye needs one
      // outline only.
      ctx.scale(sd, 1);
      paintEye(ctx, style.eye[0] * kx, style.eye[1] * ky, state, style, sd);
      paintBrow(ctx, style.eye[0] * kx, style.eye[1] * ky, state, style);
      ctx.restore();
    }
  };

export const drawMouth =
  (styleName: StyleName, state: Mouth): TexturePainter =>
  (ctx, w, h) => {
    const style: FaceStyle = STYLES[styleName];
    const { x, y, kx, ky } = mapping(MOUTH_PATCH, w, h);
    ctx.fillStyle = style.skin;
    ctx.fillRect(0, 0, w, h);
    // The background has to be filled before this, because from here on the origin is the middle
    // of the mouth.
    ctx.translate(x(0), y(style.mouthY));
    const [rx, ry] = [0.2 * kx * style.mouth, 0.11 * ky * style.mouth];
    ctx.lineCap = 'round';
    ctx.lineJoin = 'round';
    ctx.strokeStyle = dark;
    ctx.lineWidth = rx * 0.1;
    if (state === 'smile' || state === 'shut' || state === 'worry') {
      ctx.strokeStyle = state === 'worry' ? dark : style.lips;
      ctx.lineWidth = rx * 0.13;
      ctx.beginPath();
      if (state === 'worry') {
        ctx.moveTo(-rx * 0.6, ry * 0.2);
        ctx.bezierCurveTo(-rx * 0.35, -ry * 0.7, -rx * 0.15, ry * 0.8, 0, 0);
        ctx.bezierCurveTo(rx * 0.15, -ry * 0.8, rx * 0.35, ry * 0.7, rx * 0.6, -ry * 0.1);
      } else {
        const deep = state === 'smile' ? 0.95 : 0.3;
        ctx.moveTo(-rx * 0.72, -ry * deep * 0.5);
        ctx.quadraticCurveTo(0, ry * deep * 1.1, rx * 0.72, -ry * deep * 0.5);
      }
      ctx.stroke();
      return;
    }
    const [wide, high, top] = {
      grin: [0.95, 1.15, -0.42],
      wide: [0.85, 1.75, -0.6],
      laugh: [1.15, 2, -0.65],
      talk: [0.5, 0.75, -0.3],
      open: [0.55, 1.3, -0.55],
    }[state] as [number, number, number];
    const lips = () => {
      ctx.beginPath();
      ctx.moveTo(-rx * wide, ry * top);
      ctx.quadraticCurveTo(0, ry * (top + 0.32), rx * wide, ry * top);
      // The control points lie deeper than the lip itself: for grin the lowest point is (2 * -0.42
      // + 6 * 1.15) / 8, about 0.76 ry.
      ctx.bezierCurveTo(rx * wide * 0.95, ry * high, -rx * wide * 0.95, ry * high, -rx * wide, ry * top);
      ctx.closePath();
    };
    lips();
    ctx.fillStyle = '#8c2626';
    ctx.fill();
    ctx.save();
    ctx.clip();
    ctx.fillStyle = '#f28a80';
    ctx.beginPath();
    // The tongue is centred below the lower lip, so the clip leaves only its upper part.
    ctx.ellipse(0, ry * high * 0.95, rx * wide * 0.6, ry * high * 0.45, 0, 0, 2 * Math.PI);
    ctx.fill();
    ctx.fillStyle = '#fff';
    if (state !== 'talk') ctx.fillRect(-rx * 2, ry * (top - 0.2), rx * 4, ry * (state === 'grin' ? 0.72 : 0.5));
    ctx.restore();
    // The tongue's beginPath has replaced the outline, and restore does not bring a path back, so
    // it is traced again for the stroke.
    lips();
    ctx.stroke();
  };

/**
 * Types are gone at run time, hence a list by hand; the compiler does not report a state that is
 * missing here.
 */
export const eyeStates: readonly Eyes[] = ['open', 'happy', 'shut', 'wide', 'half', 'down'];
export const mouthStates: readonly Mouth[] = ['grin', 'smile', 'wide', 'laugh', 'talk', 'open', 'shut', 'worry'];
