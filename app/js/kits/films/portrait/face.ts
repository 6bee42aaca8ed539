// A whole painted face for a head of `shape.ts`, out of a record. Eyes and brows can be painted once more on a patch that
// lies over them (`eyesPainter` with `buildPatch`), so that somebody blinks and frowns without a second face.
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Pen, sheer, soft } from '../painters.ts';
import {
  brow,
  bruise,
  type FaceFrame,
  type FacePaint,
  folds,
  frame,
  line,
  nose,
  structure,
  stubble,
} from './details.ts';
import type { PortraitHead } from './shape.ts';

export interface PortraitFace extends FacePaint {
  skin: string;
  iris: string;
  lips: string;
  /** How far the corners of a closed mouth go up, 0 to 1. */
  smile?: number;
  /** How deep the folds beside the mouth are, and how many lines the forehead has. */
  age?: number;
  wrinkles?: number;
  /** Colour of the hair, whose line (pitch for each yaw) is softened by single hairs. */
  hair?: string;
  edge?(yaw: number): number;
  beard?: { colour: string; inside(x: number, y: number, frame: FaceFrame): boolean; dense?: number; length?: number };
  freckles?: number;
  flush?: number;
  bags?: number;
  isBruised?: boolean;
  /** Size of the eyes, 1 when left out. */
  eyes?: number;
}

/** What eyes and brows do; left is one's own left. `lift` in millimetres; `tilt` turns the brows inwards and down. */
export interface EyeState {
  open?: number;
  gaze?: readonly [across: number, down: number];
  lift?: number;
  tilt?: number;
  /** Only one brow goes up. */
  doubt?: boolean;
}

export const eyeStates = {
  calm: {},
  blink: { open: 0 },
  wide: { open: 1.4, lift: 5 },
  squint: { open: 0.45, lift: -2, tilt: 0.12 },
  angry: { open: 0.8, lift: -3, tilt: 0.3 },
  sad: { open: 0.75, lift: 2, tilt: -0.26 },
  happy: { open: 0.55, lift: 3 },
  doubt: { open: 0.85, lift: 1, doubt: true },
  left: { gaze: [0.9, 0], lift: 1 },
  right: { gaze: [-0.9, 0], lift: 1 },
  up: { gaze: [0.25, -0.8], open: 1.1, lift: 3 },
  down: { gaze: [0, 0.9], open: 0.65 },
} as const satisfies Record<string, EyeState>;
export type EyeName = keyof typeof eyeStates;

function skin(pen: Pen, M: FaceFrame, face: PortraitFace): void {
  const { dark, flush = 0.5, freckles = 0 } = face;
  pen.fillStyle = face.skin;
  pen.fillRect(-M.backX - 5, M.topY - 5, 2 * M.backX + 10, -2 * M.topY + 10);
  const g = rand(29);
  for (let at = 0; at < 240; at++) {
    const [x, y] = [(g() * 2 - 1) * 95, g() * 170 - 70];
    soft(
      pen,
      x,
      y,
      3 + 5 * g(),
      3 + 5 * g(),
      g() < 0.5 ? (dark ? '#30160c' : '#b86a58') : '#ffe6d2',
      dark ? 0.05 : 0.06,
    );
  }
  const red = dark ? 'rgba(150,60,40,A)' : 'rgba(214,88,74,A)';
  for (const s of [-1, 1]) soft(pen, 42 * s, M.baseY - 6, 22, 17, red, 0.34 * flush);
  for (let at = 0; at < freckles; at++) {
    const [x, y] = [(g() * 2 - 1) * 52, M.eyeY + 8 + g() * 26];
    soft(pen, x, y, 0.9 + g(), 0.8 + g(), 'rgba(140,70,30,A)', 0.6);
  }
}

function eye(pen: Pen, M: FaceFrame, face: PortraitFace, s: 1 | -1, state: EyeState): void {
  const { dark, eyes: size = 1, bags = 0.3 } = face;
  const { open = 1, gaze = [0, 0] } = state;
  const [x, y] = [s * M.eyeX, M.eyeY];
  const [half, up, down] = [16.5 * size, 7.6 * size * open, 5.2 * size * Math.min(1, 0.35 + 0.65 * open)];
  const shadow = dark ? 'rgba(30,12,8,A)' : 'rgba(110,56,46,A)';
  soft(pen, x, y - 3, 22, 13, shadow, 0.22);
  soft(pen, x - 2 * s, y + 10, 15, 6, dark ? 'rgba(30,14,10,A)' : 'rgba(130,80,90,A)', 0.3 * bags + 0.08);
  const inner = x - s * half;
  const outer = x + s * half;
  const lid = () => {
    pen.beginPath();
    pen.moveTo(inner, y + 1.6);
    pen.bezierCurveTo(x - s * half * 0.5, y - up * 1.3, x + s * half * 0.55, y - up * 1.35, outer, y - 0.6);
  };
  const lash = dark ? '#160b08' : '#3a1e18';
  if (open < 0.08) {
    pen.beginPath();
    pen.moveTo(inner, y + 1);
    pen.bezierCurveTo(x - s * half * 0.4, y + 5.5, x + s * half * 0.5, y + 5, outer, y + 0.4);
    pen.lineWidth = 1.9;
    pen.strokeStyle = lash;
    pen.stroke();
    line(
      pen,
      [
        [inner, y - 2],
        [x, y - 7],
        [outer, y - 3],
      ],
      1,
      sheer(dark ? '#1c0c08' : '#7a4438', 0.5),
    );
    return;
  }
  pen.save();
  lid();
  pen.bezierCurveTo(x + s * half * 0.5, y + down * 1.25, x - s * half * 0.4, y + down * 1.3, inner, y + 1.6);
  pen.closePath();
  pen.fillStyle = '#f2ece4';
  pen.fill();
  pen.clip();
  soft(pen, inner + 2 * s, y + 1.5, 4, 3.4, '#d8766a', 0.7);
  const [ix, iy] = [x + gaze[0] * 6.2, y - 0.8 + gaze[1] * 4];
  const r = 7.1 * size;
  const iris = pen.createRadialGradient(ix, iy, 0, ix, iy, r);
  iris.addColorStop(0, face.iris);
  iris.addColorStop(0.62, face.iris);
  iris.addColorStop(0.9, '#241a16');
  iris.addColorStop(1, sheer('#241a16', 0));
  pen.fillStyle = iris;
  pen.fillRect(ix - r, iy - r, 2 * r, 2 * r);
  pen.fillStyle = '#0c0808';
  pen.beginPath();
  pen.arc(ix, iy, 3.1 * size, 0, 2 * Math.PI);
  pen.fill();
  soft(pen, x, y - up * 0.85, half * 1.1, 4.6, '#2a1410', 0.5);
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  pen.arc(ix + 2.4, iy - 2.5, 1.5 * size, 0, 2 * Math.PI);
  pen.fill();
  pen.restore();
  lid();
  pen.lineCap = 'round';
  pen.lineWidth = 2;
  pen.strokeStyle = lash;
  pen.stroke();
  line(
    pen,
    [
      [inner + 2 * s, y + 2.4],
      [x, y + down * 1.25],
      [outer, y],
    ],
    0.8,
    sheer(dark ? '#1c0c08' : '#8a4a40', 0.55),
  );
  const crease = y - up * 1.15 - 3;
  line(
    pen,
    [
      [inner + 1.5 * s, crease + 4],
      [x, crease - 1],
      [outer + s, crease + 3.5],
    ],
    1,
    sheer(dark ? '#1c0c08' : '#7a4438', 0.55),
  );
}

function eyes(pen: Pen, M: FaceFrame, face: PortraitFace, state: EyeState): void {
  const { lift = 0, tilt = 0, doubt = false } = state;
  for (const s of [1, -1] as const) {
    eye(pen, M, face, s, state);
    pen.save();
    pen.translate(s * M.eyeX, M.eyeY - 13 - lift - (doubt && s > 0 ? 7 : 0));
    pen.rotate(s * tilt);
    pen.translate(-s * M.eyeX, -M.eyeY + 13);
    brow(pen, M, face, s);
    pen.restore();
  }
  if (tilt > 0.1)
    for (const s of [-1, 1])
      line(
        pen,
        [
          [4 * s, M.eyeY - 18],
          [3 * s, M.eyeY - 11],
          [4.5 * s, M.eyeY - 5],
        ],
        1.1,
        'rgba(90,40,30,0.5)',
      );
}

function lips(pen: Pen, M: FaceFrame, face: PortraitFace): void {
  const { smile = 0 } = face;
  const c = M.cornerX * (1 + 0.22 * smile);
  const y = M.mouthY;
  const corner = y - 6.5 * smile;
  pen.fillStyle = sheer(face.lips, 0.82);
  pen.beginPath();
  pen.moveTo(-c, corner);
  pen.bezierCurveTo(-c * 0.6, y - 3.5, -c * 0.3, y - 7.5 + 3 * smile, 0, y - 5 + 3.5 * smile);
  pen.bezierCurveTo(c * 0.3, y - 7.5 + 3 * smile, c * 0.6, y - 3.5, c, corner);
  pen.bezierCurveTo(c * 0.5, y + 9.5, -c * 0.5, y + 9.5, -c, corner);
  pen.fill();
  soft(pen, 0, y + 4.5, c * 0.5, 2.2, '#ffe4dc', 0.28);
  line(
    pen,
    [
      [-c, corner],
      [-c * 0.4, y + 0.8 + 1.6 * smile],
      [c * 0.4, y + 0.8 + 1.6 * smile],
      [c, corner],
    ],
    1.3 + 0.5 * smile,
    face.dark ? '#1e0c0a' : '#6a2a26',
  );
  for (const s of [-1, 1]) soft(pen, s * (c + 1), corner + 0.5, 4, 4, 'rgba(80,36,30,A)', 0.4);
  soft(pen, 0, y + 13, 15, 4, 'rgba(95,45,35,A)', 0.25);
}

function hairline(pen: Pen, M: FaceFrame, { hair, edge }: PortraitFace): void {
  if (!hair || !edge) return;
  const g = rand(41);
  // Under the hair all is dark, or skin would shine through between the locks.
  pen.fillStyle = sheer(hair, 0.8);
  pen.beginPath();
  const steps = Array.from({ length: 81 }, (_, at) => (at / 40 - 1) * Math.PI);
  for (const yaw of steps) pen.lineTo(M.X(yaw), M.Y(edge(yaw) + 0.05));
  pen.lineTo(M.backX, M.topY);
  pen.lineTo(-M.backX, M.topY);
  pen.fill();
  pen.lineWidth = 0.6;
  pen.lineCap = 'round';
  for (let at = 0; at < 1500; at++) {
    const yaw = (g() * 2 - 1) * 2.4;
    const [x, y] = [M.X(yaw), M.Y(edge(yaw)) + 3 - 9 * g()];
    pen.strokeStyle = sheer(hair, 0.35 + 0.5 * g());
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + (g() - 0.5) * 4, y - 5 - 5 * g());
    pen.stroke();
  }
}

function forehead(pen: Pen, M: FaceFrame, { wrinkles = 0, dark }: PortraitFace): void {
  for (let at = 0; at < wrinkles; at++) {
    const y = M.eyeY - 30 - at * 6.5;
    line(
      pen,
      [
        [-30 + at * 3, y + 2],
        [-12, y - 2.5],
        [12, y - 2.5],
        [30 - at * 3, y + 2],
      ],
      1,
      dark ? 'rgba(30,12,8,0.4)' : 'rgba(120,60,48,0.3)',
    );
  }
}

/** Everything, in the frame's millimetres. */
function paintFace(pen: Pen, M: FaceFrame, face: PortraitFace): void {
  const { beard, age = 0 } = face;
  skin(pen, M, face);
  structure(pen, M, face);
  forehead(pen, M, face);
  folds(pen, M, face, age);
  lips(pen, M, face);
  nose(pen, M, face);
  if (beard) {
    const inside = (x: number, y: number) => beard.inside(x, y, M);
    stubble(pen, rand(7), M, inside, 9000, sheer(beard.colour, 0.75), beard.length ?? 0.9, beard.dense ?? 1);
  }
  hairline(pen, M, face);
  hurt(pen, M, face);
  eyes(pen, M, face, {});
}

/** What of it lies between cheeks and hairline: a patch is painted many times. */
function paintEyes(pen: Pen, M: FaceFrame, face: PortraitFace, state: EyeState): void {
  skin(pen, M, face);
  structure(pen, M, face);
  forehead(pen, M, face);
  folds(pen, M, face, face.age ?? 0);
  nose(pen, M, face);
  hurt(pen, M, face);
  eyes(pen, M, face, state);
}

/** Twice: it is still fresh. */
function hurt(pen: Pen, M: FaceFrame, { isBruised }: PortraitFace): void {
  if (isBruised) for (let coat = 0; coat < 2; coat++) bruise(pen, M);
}

/** The texture that goes around the whole head. */
export const facePainter =
  (head: PortraitHead, face: PortraitFace): TexturePainter =>
  (pen, w, h) => {
    const M = frame(head, w, h);
    M.apply(pen);
    paintFace(pen, M, face);
    pen.resetTransform();
  };

/** Where the patch over eyes and brows lies. */
export const eyeRegion = ({ eyeX, eyeY }: PortraitHead) =>
  ({ yaws: [-eyeX - 0.36, eyeX + 0.36], pitches: [eyeY - 0.17, eyeY + 0.36] }) as const;

/** The same face on a patch over eyes and brows. */
export const eyesPainter =
  (head: PortraitHead, face: PortraitFace, state: EyeState): TexturePainter =>
  (pen, w, h) => {
    const { yaws, pitches } = eyeRegion(head);
    const across = w / (yaws[1] - yaws[0]);
    const down = h / (pitches[1] - pitches[0]);
    const M = frame(head, across * 2 * Math.PI);
    pen.setTransform(M.sx, 0, 0, down / (1000 * head.ry), -yaws[0] * across, pitches[1] * down);
    paintEyes(pen, M, face, { ...state, open: clamp(state.open ?? 1, 0, 1.5) });
    pen.resetTransform();
  };

/** Only the whites of the eyes and their pupils, for the same patch: what is left of somebody in the dark. */
export const eyesInTheDark =
  (head: PortraitHead, { gaze = [0, 0] }: EyeState = {}): TexturePainter =>
  (pen, w, h) => {
    const { yaws, pitches } = eyeRegion(head);
    const [across, down] = [w / (yaws[1] - yaws[0]), h / (pitches[1] - pitches[0])];
    for (const s of [-1, 1]) {
      const [x, y] = [(s * head.eyeX - yaws[0]) * across, (pitches[1] - head.eyeY) * down];
      const oval = (colour: string, rx: number, ry: number, dx = 0, dy = 0) => {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.ellipse(x + dx * across, y + dy * down, rx * across, ry * down, 0, 0, 2 * Math.PI);
        pen.fill();
      };
      oval('#e4ecf4', 0.2, 0.075);
      oval('#05060a', 0.07, 0.05, gaze[0] * 0.1, gaze[1] * 0.02);
    }
  };
