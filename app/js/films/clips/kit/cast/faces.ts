import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { FaceColours } from './types.ts';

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
  blush?: number;
  /** One corner of the mouth and one brow higher. */
  crooked?: number;
}

/** By name; cast files add their own. */
export const EXPRESSIONS: Record<string, Expression> = {
  calm: { smile: 4 },
  happy: { smile: 12, brows: 4, blush: 0.3 },
  laugh: { arcs: true, open: [19, 13], tongue: true, brows: 7, blush: 0.5 },
  smug: { smile: 8, crooked: 6, eyes: 0.7, tilt: 4 },
  angry: { tilt: 12, brows: -5, smile: -7, eyes: 0.85 },
  scowl: { tilt: 9, brows: -3, smile: -5, eyes: 0.65, gaze: [5, 0] },
  sad: { tilt: -9, smile: -8, eyes: 0.8, gaze: [0, 4] },
  surprised: { brows: 11, eyes: 1.2, open: [8, 11] },
  scared: { tilt: -10, brows: 9, eyes: 1.15, open: [13, 7] },
  blush: { tilt: -5, eyes: 0.75, gaze: [-6, 4], smile: 3, blush: 1 },
  sleep: { eyes: 0, smile: 2 },
  sing: { open: [14, 13], tongue: true, brows: 5 },
  ooh: { open: [7, 9], brows: 5 },
  talk: { open: [12, 6], brows: 2 },
};

/** Places of the picture: the face lies between yaw ±1.1 and pitch −1.1 to 0.85. */
export const faceArea = { yaw: 1.1, low: -1.1, high: 0.85 };
const eyeLine = 108;
const mouthPoint = [128, 178] as const;

export const facePainter =
  (skin: number, colours: FaceColours, expression: Expression, isBlinking: boolean): TexturePainter =>
  (pen) => {
    const { tilt = 0, brows = 0, eyes = 1, arcs = false, gaze = [0, 0], blush = 0, crooked = 0 } = expression;
    pen.fillStyle = `#${skin.toString(16).padStart(6, '0')}`;
    pen.fillRect(0, 0, 256, 256);
    const oval = (x: number, y: number, rx: number, ry: number, colour: string) => {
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
        oval(x + side * 8, 146, 17, 8, colours.blush ?? '#f0607a');
        pen.globalAlpha = 1;
      }
      const open = isBlinking ? 0 : eyes;
      if (arcs || open < 0.1) {
        stroke(5, colours.brow, () =>
          pen.arc(x, eyeLine + (arcs ? 12 : -12), 22, arcs ? 3.75 : 0.7, arcs ? 5.65 : 2.44),
        );
      } else {
        const height = 25 * Math.min(1.15, open);
        pen.save();
        pen.beginPath();
        pen.ellipse(x, eyeLine, 21, height, 0, 0, 2 * Math.PI);
        pen.clip();
        oval(x, eyeLine, 21, height, '#ffffff');
        const [ix, iy] = [x + gaze[0], eyeLine + 3 + gaze[1]];
        oval(ix, iy, 14, 19, colours.iris);
        oval(ix, iy - 3, 11, 13, 'rgb(0 0 0 / 35%)');
        oval(ix, iy, 7, 10, '#14101c');
        oval(ix - 5, iy - 8, 5, 6, '#ffffff');
        oval(ix + 5, iy + 8, 2.5, 3, 'rgb(255 255 255 / 80%)');
        pen.restore();
        stroke(6, '#20141c', () => pen.ellipse(x, eyeLine, 22, height + 1, 0, Math.PI * 1.06, Math.PI * 1.94));
      }
      const high = eyeLine - 38 - brows - (side > 0 ? crooked : 0);
      stroke(6, colours.brow, () => {
        pen.moveTo(x - side * 20, high + tilt);
        pen.quadraticCurveTo(x, high - 7 + tilt * 0.2, x + side * 22, high - tilt * 0.4 + 3);
      });
    }
    const [mx, my] = mouthPoint;
    const { open, tongue, smile = 0 } = expression;
    if (open) {
      const [rx, ry] = open;
      oval(mx, my + 2, rx, ry, colours.mouth);
      if (tongue) oval(mx, my + 2 + ry * 0.5, rx * 0.6, ry * 0.35, colours.lip);
    } else {
      stroke(5, colours.lip, () => {
        pen.moveTo(mx - 17, my - smile * 0.4);
        pen.quadraticCurveTo(mx, my + smile, mx + 17, my - smile * 0.4 - crooked);
      });
    }
  };
