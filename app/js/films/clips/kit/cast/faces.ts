import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Form } from './types.ts';

/** How a face is drawn; measures are pixels of a picture 256 wide. */
export interface Expression {
  /** Inner ends of the brows lower than the outer ones, and how high they stand. */
  tilt?: number;
  brows?: number;
  /** How far the eyes are open, 0 to 1.2. */
  eyes?: number;
  /** Closed eyes that laugh. */
  arcs?: boolean;
  gaze?: readonly [number, number];
  /** A curve up or down, or an open mouth by its half width and half height. */
  smile?: number;
  open?: readonly [number, number];
  tongue?: boolean;
  teeth?: boolean;
  /** An open mouth whose corners go up. */
  laughs?: boolean;
  /** One eye is shut. */
  wink?: boolean;
  /** Pushed forward, round and small. */
  pucker?: boolean;
  blush?: number;
  /** One corner of the mouth and one brow higher. */
  crooked?: number;
  tears?: boolean;
  hearts?: boolean;
}

/** By name; cast files add their own. */
export const EXPRESSIONS: Record<string, Expression> = {
  calm: { smile: 4 },
  blank: { smile: 0 },
  smile: { smile: 10, brows: 2 },
  soft: { smile: 7, eyes: 0.82, brows: 1 },
  beam: { open: [21, 16], laughs: true, tongue: true, brows: 6, blush: 0.3 },
  happy: { smile: 12, brows: 4, blush: 0.3 },
  grin: { open: [20, 9], teeth: true, brows: 5, blush: 0.2 },
  laugh: { arcs: true, open: [19, 13], tongue: true, brows: 7, blush: 0.5 },
  bliss: { arcs: true, smile: 13, brows: 4, blush: 0.5 },
  smug: { smile: 8, crooked: 6, eyes: 0.7, tilt: 4 },
  sly: { smile: 7, crooked: 5, eyes: 0.6, tilt: 6, gaze: [7, 0] },
  angry: { tilt: 12, brows: -5, smile: -7, eyes: 0.85 },
  scowl: { tilt: 9, brows: -3, smile: -5, eyes: 0.65, gaze: [5, 0] },
  grit: { tilt: 13, brows: -5, eyes: 0.8, open: [18, 6], teeth: true },
  shout: { tilt: 12, brows: -3, eyes: 0.9, open: [17, 16], tongue: true },
  stop: { tilt: 9, brows: -2, open: [9, 8] },
  sad: { tilt: -9, smile: -8, eyes: 0.8, gaze: [0, 4] },
  cry: { tilt: -11, eyes: 0.7, open: [13, 9], tears: true },
  dreamy: { tilt: -5, eyes: 0.65, smile: 6, gaze: [0, -6], blush: 0.3 },
  surprised: { brows: 11, eyes: 1.2, open: [8, 11] },
  shock: { brows: 14, eyes: 1.2, open: [12, 17] },
  scared: { tilt: -10, brows: 9, eyes: 1.15, open: [13, 7], teeth: true },
  blush: { tilt: -5, eyes: 0.75, gaze: [-6, 4], smile: 3, blush: 1 },
  love: { hearts: true, smile: 12, brows: 6, blush: 0.8 },
  sleep: { eyes: 0, smile: 2 },
  tired: { eyes: 0.42, tilt: -4, smile: -2 },
  kiss: { eyes: 0, pucker: true, brows: 3, blush: 0.6 },
  cream: { arcs: true, open: [10, 7], brows: 5, blush: 0.5 },
  say: { open: [11, 5], brows: 2 },
  talk: { open: [12, 6], brows: 2 },
  sing: { open: [14, 13], tongue: true, brows: 5 },
  belt: { eyes: 0, open: [18, 20], tongue: true, brows: 9, tilt: -5 },
  ooh: { open: [7, 9], brows: 5 },
};

/** Words for eyes alone and for mouths alone, beside the names above. */
const eyes: Record<string, Expression> = {
  open: {},
  wide: { eyes: 1.2, brows: 7 },
  half: { eyes: 0.55 },
  shut: { eyes: 0 },
  closed: { eyes: 0 },
  wink: { wink: true, crooked: 4 },
  happy: { arcs: true, brows: 4 },
};
const mouths: Record<string, Expression> = {
  shut: { smile: 2 },
  closed: { smile: 2 },
  flat: { smile: 0 },
  o: { open: [7, 9] },
  a: { open: [14, 15], tongue: true },
  ah: { open: [14, 15], tongue: true },
  e: { open: [17, 6], teeth: true },
  ee: { open: [17, 6], teeth: true },
  i: { open: [16, 5], teeth: true },
  u: { open: [6, 6] },
  oh: { open: [9, 11] },
  small: { open: [9, 4] },
  mid: { open: [12, 8] },
  big: { open: [16, 16], tongue: true },
  wide: { open: [19, 11], tongue: true },
  frown: { smile: -8 },
};
const ofMouth = ['smile', 'open', 'tongue', 'teeth', 'pucker', 'laughs'];

/** The face of a name or of a pair `eyes|mouth`; nobody knows it: the resting face. */
export function expressionOf(name: string): Expression {
  const [upper = '', lower] = name.split('|');
  if (lower === undefined) return EXPRESSIONS[upper] ?? EXPRESSIONS.calm!;
  const above = eyes[upper] ?? EXPRESSIONS[upper] ?? {};
  const below = EXPRESSIONS[lower] ?? mouths[lower] ?? EXPRESSIONS.calm!;
  return Object.fromEntries([
    ...Object.entries(above).filter(([word]) => !ofMouth.includes(word)),
    ...Object.entries(below).filter(([word]) => ofMouth.includes(word)),
  ]);
}

/** Places of the picture: the face lies between yaw ±1.1 and pitch −1.1 to 0.85. */
export const faceArea = { yaw: 1.1, low: -1.1, high: 0.85 };
const eyeLine = 108;
/** The middle of the mouth. */
export const [MX, MY] = [128, 178];

export const facePainter =
  ({ skin, face, pieces = {} }: Form, name: string, expression: Expression, isBlinking: boolean): TexturePainter =>
  (pen) => {
    const { tilt = 0, brows = 0, eyes = 1, arcs = false, gaze = [0, 0], blush = 0, crooked = 0 } = expression;
    const { browW = 7 } = face;
    const mouthW = 1.4 * (face.mouthW ?? 1); // Songs are read from mouths.
    pen.fillStyle = `#${skin.toString(16).padStart(6, '0')}`;
    pen.fillRect(0, 0, 256, 256);
    const oval = (x: number, y: number, rx: number, ry: number, colour: string | CanvasGradient) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.ellipse(x, y, rx, Math.max(0.1, ry), 0, 0, 2 * Math.PI);
      pen.fill();
    };
    const stroke = (width: number, colour: string, draw: () => void) => {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.lineCap = 'round';
      pen.beginPath();
      draw();
      pen.stroke();
    };
    for (const side of [-1, 1]) {
      const x = 128 + side * 45;
      if (blush > 0) {
        pen.globalAlpha = blush * 0.45;
        oval(x + side * 8, 148, 18, 9, face.blush ?? '#f0607a');
        pen.globalAlpha = 1;
      }
      const isWinking = expression.wink && side > 0;
      const open = isBlinking || isWinking ? 0 : eyes;
      const isArc = arcs || isWinking;
      if (isArc || open < 0.1) {
        stroke(6, '#20141c', () =>
          pen.arc(x, eyeLine + (isArc ? 14 : -12), 23, isArc ? 3.75 : 0.7, isArc ? 5.65 : 2.44),
        );
      } else {
        const height = 29 * Math.min(1.15, open);
        pen.save();
        pen.beginPath();
        pen.ellipse(x, eyeLine, 24, height, 0, 0, 2 * Math.PI);
        pen.clip();
        oval(x, eyeLine, 24, height, '#ffffff');
        const [ix, iy] = [x + gaze[0] - side * 1.5, eyeLine + 2 + gaze[1]];
        if (expression.hearts) heart(pen, ix, iy, 17);
        else {
          const small = open > 1.1 ? 0.78 : 1;
          oval(ix, iy, 16 * small, 21 * small, '#1c1420');
          const light = pen.createLinearGradient(0, iy - 20, 0, iy + 20);
          light.addColorStop(0, '#1c1420');
          light.addColorStop(0.55, face.iris);
          light.addColorStop(1, face.iris);
          oval(ix, iy + 0.5, 14 * small, 19 * small, light);
          oval(ix, iy, 7.5 * small, 10.5 * small, '#14101c');
          oval(ix - 5, iy - 9, 5.5, 6.5, '#ffffff');
          oval(ix + 6, iy + 9, 3, 3.5, 'rgb(255 255 255 / 85%)');
        }
        pen.fillStyle = 'rgb(40 30 60 / 22%)'; // The shadow of the lid.
        pen.fillRect(x - 26, eyeLine - height, 52, height * 0.34);
        pen.restore();
        stroke(7, '#20141c', () => pen.ellipse(x, eyeLine, 25, height + 1, 0, Math.PI * 1.06, Math.PI * 1.94));
        stroke(1.6, 'rgb(60 30 40 / 55%)', () =>
          pen.ellipse(x, eyeLine, 23, height, 0, Math.PI * 0.25, Math.PI * 0.75),
        );
      }
      if (pieces.brow && pieces.brow(pen, face, x, side, name) !== false) continue;
      const high = eyeLine - 42 - brows - (side > 0 ? crooked : 0);
      stroke(browW, face.brow, () => {
        pen.moveTo(x - side * 21, high + tilt);
        pen.quadraticCurveTo(x, high - 7 + tilt * 0.2, x + side * 24, high - tilt * 0.5 + 3);
      });
    }
    if (expression.tears) for (const side of [-1, 1]) oval(128 + side * 50, 156, 5, 13, '#a8dcff');
    if (!pieces.mouth || pieces.mouth(pen, face, name) === false) mouth();
    pieces.over?.(pen, face, name);

    function mouth(): void {
      const { open, tongue, teeth, pucker, smile = 0 } = expression;
      if (pucker) {
        oval(MX, MY + 1, 9 * mouthW, 8, face.lip);
        oval(MX, MY + 1, 2.6, 2.2, face.mouth);
        return;
      }
      if (!open) {
        const half = 19 * mouthW;
        stroke(5.5, face.lip, () => {
          pen.moveTo(MX - half, MY - smile * 0.5);
          pen.quadraticCurveTo(MX, MY + smile * 1.1, MX + half, MY - smile * 0.5 - crooked);
        });
        return;
      }
      const [rx, ry] = [open[0] * mouthW, open[1] * 1.3];
      if (expression.laughs) {
        laughing(rx, ry);
        return;
      }
      stroke(4, face.lip, () => pen.ellipse(MX, MY + 2, rx, ry, 0, 0, 2 * Math.PI));
      oval(MX, MY + 2, rx, ry, face.mouth);
      if (tongue) oval(MX, MY + 2 + ry * 0.5, rx * 0.6, ry * 0.35, face.lip);
      pen.save();
      pen.beginPath();
      pen.ellipse(MX, MY + 2, rx, ry, 0, 0, 2 * Math.PI);
      pen.clip();
      pen.fillStyle = '#fbf8f0';
      if (teeth) pen.fillRect(MX - rx, MY + 2 - ry, rx * 2, ry * 1.5);
      else if (ry > 10) pen.fillRect(MX - rx, MY + 2 - ry, rx * 2, ry * 0.36);
      pen.restore();
    }

    /** Almost straight above, round below. */
    function laughing(rx: number, ry: number): void {
      const top = MY - ry * 0.55;
      const shape = () => {
        pen.moveTo(MX - rx, top);
        pen.quadraticCurveTo(MX, top + ry * 0.45, MX + rx, top);
        pen.bezierCurveTo(MX + rx * 0.85, top + ry * 2.1, MX - rx * 0.85, top + ry * 2.1, MX - rx, top);
      };
      pen.save();
      pen.beginPath();
      shape();
      pen.fillStyle = face.mouth;
      pen.fill();
      pen.clip();
      oval(MX, top + ry * 1.65, rx * 0.6, ry * 0.5, face.lip);
      pen.fillStyle = '#fbf8f0';
      pen.fillRect(MX - rx, top, rx * 2, ry * 0.55);
      pen.restore();
      stroke(4, face.lip, shape);
    }
  };

function heart(pen: CanvasRenderingContext2D, x: number, y: number, size: number): void {
  pen.fillStyle = '#f0285a';
  pen.beginPath();
  pen.moveTo(x, y + size);
  pen.bezierCurveTo(x - size * 1.7, y - size * 0.2, x - size * 0.8, y - size * 1.3, x, y - size * 0.4);
  pen.bezierCurveTo(x + size * 0.8, y - size * 1.3, x + size * 1.7, y - size * 0.2, x, y + size);
  pen.fill();
}
