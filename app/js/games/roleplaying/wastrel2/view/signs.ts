/*
 * Keeps wall pictures by name, each a function that paints rectangles or paths in the coordinates
 * of one tile, with row 0 at the top. Posters and the two halves of the gate come from functions
 * that return such a painter, so their common parts are written once. Painting runs from back to
 * front, and what is listed later covers what came before. An entry may also carry the light it
 * throws and a mark that it shines by itself; the two are separate, as the gate shines without a
 * lamp.
 */
import type { Lamp } from './light.ts';

/** Pictures on walls, drawn on the face of one tile of wall: 32 across, 56 high, its foot at the bottom. */
type Draw = (context: CanvasRenderingContext2D) => void;

/**
 * The lamp leaves out its place, since one sign may hang on several walls; whoever hangs it has to
 * add x and y.
 */
interface Sign {
  draw: Draw;
  lamp?: Omit<Lamp, 'x' | 'y'>;
  /** Shines by itself, so it is drawn after the wall has been lit. */
  glows?: boolean;
}

/**
 * Boxes are painted one after another, so see-through colours add up where boxes of one call
 * overlap. The colour stays set on the context afterwards.
 */
const fill = (context: CanvasRenderingContext2D, colour: string, ...boxes: [number, number, number, number][]) => {
  context.fillStyle = colour;
  for (const [x, y, width, height] of boxes) context.fillRect(x, y, width, height);
};

/** Old paper with a heading, a drawing and lines that nobody reads. */
const poster =
  (paper: string, ink: string, picture: Draw): Draw =>
  (context) => {
    // The shadow is the paper's box moved by one pixel, so a thin strip shows at the right and at
    // the bottom.
    fill(context, 'rgba(0,0,0,0.35)', [7, 11, 20, 27]);
    fill(context, paper, [6, 10, 20, 27]);
    fill(context, ink, [8, 12, 16, 3]);
    // The heading ends above row 15 and the writing starts at row 31, which leaves rows 15 to 30
    // for the picture. A picture must not leave a shift or a clip behind, or the lines after it
    // would suffer.
    picture(context);
    fill(context, 'rgba(40,30,20,0.6)', [8, 31, 16, 1], [8, 33, 12, 1]);
    // Stains come last and are see-through, so they dull paper and ink alike.
    fill(context, 'rgba(90,70,40,0.35)', [6, 10, 20, 1], [6, 36, 6, 1], [22, 24, 4, 9]);
  };

const tube: Draw = (context) => {
  fill(context, '#5c6462', [4, 5, 24, 4]);
  fill(context, '#e9fbff', [5, 8, 22, 3]);
  // The shimmer reaches two pixels past the tube at either end and lies over it and its holder.
  fill(context, 'rgba(200,240,255,0.35)', [3, 7, 26, 6]);
};

/** A hole in the mountain, two tiles wide: sky, sand, and on it the tower that waits for its lamp. */
const gate =
  (offset: number): Draw =>
  (context) => {
    context.save();
    // Both halves paint the whole picture, 64 across, and differ in this shift. The tower at 42
    // lands at 10 with an offset of 32, so it belongs to the right half. The clip below follows
    // the hole, not the tile, so cutting at the tile's edge is left to the surface.
    context.translate(-offset, 0);
    context.beginPath();
    context.moveTo(7, 56);
    context.lineTo(5, 30);
    context.lineTo(12, 17);
    context.lineTo(25, 10);
    context.lineTo(41, 12);
    context.lineTo(53, 20);
    context.lineTo(59, 34);
    context.lineTo(57, 56);
    context.closePath();
    context.lineWidth = 3;
    context.strokeStyle = '#2c241e';
    // Stroked before the clip: the sky then covers the inner half of the line, and a rim of 1.5
    // pixels stays outside the hole.
    context.stroke();
    context.clip();
    // The scale runs over rows 10 to 44, so its middle colour sits near row 30; the sand hides
    // everything from row 42 down.
    const sky = context.createLinearGradient(0, 10, 0, 44);
    sky.addColorStop(0, '#8cbce4');
    sky.addColorStop(0.6, '#dceaf0');
    sky.addColorStop(1, '#fff4d4');
    context.fillStyle = sky;
    context.fillRect(0, 0, 64, 56);
    fill(context, '#f4f8fa', [14, 22, 13, 2], [18, 20, 6, 2], [36, 17, 12, 2]);
    // Red and pale bands of three rows take turns from row 30 and end at row 42, exactly where the
    // sand begins.
    fill(context, '#b85040', [42, 30, 3, 3], [42, 36, 3, 3]);
    fill(context, '#f2ece0', [42, 33, 3, 3], [42, 39, 3, 3]);
    fill(context, '#5c4438', [41, 28, 5, 2], [42, 26, 3, 2]);
    fill(context, '#ecd09a', [0, 42, 64, 14]);
    fill(context, '#f8e4b8', [8, 42, 22, 1], [30, 44, 28, 1], [14, 48, 30, 1]);
    fill(context, '#d0ac74', [24, 46, 20, 1], [8, 51, 26, 1]);
    // Takes back both the shift and the clip, which would otherwise spoil whatever is drawn next
    // on this context.
    context.restore();
  };

export const signs: Readonly<Record<string, Sign>> = {
  gate_left: { glows: true, draw: gate(0) },
  gate_right: { glows: true, draw: gate(32) },
  wave: {
    draw: (context) => {
      // Gaps of one pixel keep the upright bars apart. The first three end at row 22, where the
      // block begins, so the see-through colour is not laid twice there.
      fill(
        context,
        'rgba(150,48,30,0.75)',
        [8, 14, 3, 8],
        [12, 11, 3, 11],
        [16, 12, 3, 10],
        [20, 16, 3, 7],
        [8, 22, 15, 7],
      );
    },
  },
  poster_siren: {
    draw: poster('#cdbb8e', '#9c2f22', (context) => {
      fill(context, '#9c2f22', [13, 19, 6, 6], [11, 18, 2, 8], [9, 17, 2, 10]);
      fill(context, '#2e2a2a', [20, 20, 3, 1], [20, 23, 3, 1], [21, 17, 3, 1]);
    }),
  },
  poster_mask: {
    draw: poster('#c6b88f', '#2c5a50', (context) => {
      fill(context, '#2c3a36', [12, 17, 8, 8], [14, 25, 4, 4]);
      fill(context, '#d8e4c8', [13, 19, 2, 3], [17, 19, 2, 3]);
    }),
  },
  poster_duty: {
    draw: poster('#d0bf94', '#28406e', (context) => {
      fill(context, '#28406e', [13, 22, 6, 7], [12, 17, 8, 2]);
      fill(context, '#c89468', [14, 19, 4, 3]);
    }),
  },
  poster_exit: {
    draw: poster('#c9d0b4', '#2a6a3c', (context) => {
      fill(context, '#2a6a3c', [9, 22, 9, 3], [16, 20, 2, 7], [18, 21, 2, 5], [20, 22, 2, 3]);
    }),
  },
  poster_scorpion: {
    draw: poster('#cdb888', '#6a3a20', (context) => {
      fill(
        context,
        '#4a2a18',
        [11, 23, 9, 3],
        [9, 21, 2, 2],
        [20, 18, 2, 6],
        [17, 17, 4, 2],
        [12, 26, 1, 2],
        [15, 26, 1, 2],
        [18, 26, 1, 2],
      );
    }),
  },
  poster_charge: {
    draw: poster('#d2c090', '#b0301e', (context) => {
      fill(context, '#b0301e', [11, 22, 8, 5], [19, 20, 2, 2], [21, 18, 1, 2]);
      fill(context, '#f0b030', [21, 16, 3, 2]);
    }),
  },
  poster_best: {
    draw: poster('#d8cba4', '#8a6a20', (context) => {
      fill(context, '#c89468', [13, 18, 6, 6]);
      fill(context, '#4a3a2a', [13, 17, 6, 2], [12, 24, 8, 5]);
    }),
  },
  photo: {
    draw: (context) => {
      fill(context, '#3c2818', [9, 16, 15, 12]);
      fill(context, '#b8b09a', [10, 17, 13, 10]);
      fill(context, '#6a6658', [10, 23, 13, 4], [15, 18, 2, 5], [12, 21, 8, 2]);
    },
  },
  blackboard: {
    draw: (context) => {
      // Frame and board run to the right edge of the tile without a border, to join
      // blackboard_right on the next tile. Rows and heights must stay equal in both.
      fill(context, '#5a3e26', [2, 12, 30, 25]);
      fill(context, '#243c34', [4, 14, 28, 20]);
      fill(
        context,
        '#cfd8cc',
        [7, 17, 9, 1],
        [17, 17, 6, 1],
        [7, 20, 14, 1],
        [7, 24, 5, 5],
        [9, 23, 1, 7],
        [16, 26, 9, 1],
        [25, 17, 3, 1],
      );
    },
  },
  blackboard_right: {
    draw: (context) => {
      fill(context, '#5a3e26', [0, 12, 30, 25]);
      fill(context, '#243c34', [0, 14, 28, 20]);
      fill(context, '#cfd8cc', [3, 18, 12, 1], [3, 21, 8, 1], [14, 24, 10, 1], [18, 21, 1, 7], [21, 28, 5, 1]);
    },
  },
  speaker: {
    draw: (context) => {
      fill(context, '#4a3a28', [9, 8, 14, 14]);
      fill(context, '#8c7450', [10, 9, 12, 12]);
      fill(context, '#3a3026', [12, 11, 8, 1], [12, 13, 8, 1], [12, 15, 8, 1], [12, 17, 8, 1]);
    },
  },
  lamp: {
    glows: true,
    draw: (context) => {
      // The two boxes of the halo overlap, so its middle is stronger: 0.16 laid twice covers about
      // 0.29.
      fill(context, 'rgba(255, 190, 90, 0.16)', [5, 6, 22, 26], [8, 3, 16, 32]);
      fill(context, '#2e2620', [15, 6, 2, 5], [11, 10, 10, 2], [10, 12, 12, 1], [11, 25, 10, 2], [13, 27, 6, 1]);
      // Three boxes, 8, 6 and 2 pixels wide, go from orange to nearly white and make the glass
      // seem brightest inside.
      fill(context, '#e89a3c', [12, 13, 8, 12]);
      fill(context, '#ffd98a', [13, 14, 6, 10]);
      fill(context, '#fffbe6', [15, 17, 2, 6]);
      fill(context, '#2e2620', [11, 13, 1, 12], [20, 13, 1, 12]);
    },
    lamp: { colour: [1.15, 0.8, 0.4], reach: 5.5, flicker: 0.25, height: 36 },
  },
  tube: { glows: true, draw: tube, lamp: { colour: [0.78, 0.98, 1.06], reach: 6.4, flicker: 0.08, height: 48 } },
  red: {
    glows: true,
    draw: (context) => {
      fill(context, '#4a4644', [12, 8, 8, 3]);
      fill(context, '#ff5a3c', [13, 11, 6, 6]);
      fill(context, '#ffc0a0', [14, 12, 2, 3]);
    },
    lamp: { colour: [1.2, 0.26, 0.16], reach: 5.5, flicker: 0.3, height: 42 },
  },
};
