/** Red, green and blue out of red, green and blue, row by row, and what is added. */
export interface Filter {
  name: string;
  /**
   * In `summer`, for instance, the new red is 1.1 of the old red plus 0.03 of the green, and 0.01
   * from off3.
   */
  mat: readonly number[];
  off3: readonly [number, number, number];
}
/**
 * Mixes each channel with the brightness of the pixel by k, then tints the result. Each row adds
 * up to its tint, so a grey input takes on exactly the tint: for `amber`, the red row is about
 * 0.795, 0.308 and 0.057, together 1.16. With k = 1 no colour of the original is left.
 */
const grey = (k: number, [r, g, b]: readonly [number, number, number]): number[] =>
  [r, g, b].flatMap((own, row) =>
    [0.3, 0.59, 0.11].map((share, column) => share * own * k + (row === column ? (1 - k) * own : 0)),
  );
export const FILTERS: Readonly<Record<string, Filter>> = {
  none: { name: 'Нет', mat: [1, 0, 0, 0, 1, 0, 0, 0, 1], off3: [0, 0, 0] },
  summer: { name: 'Июль', mat: [1.1, 0.03, 0, 0.02, 1.02, 0, 0, 0, 0.86], off3: [0.01, 0.005, 0] },
  amber: { name: 'Янтарь', mat: grey(0.45, [1.16, 0.98, 0.7]), off3: [0.02, 0.01, 0] },
  north: { name: 'Балтика', mat: [0.88, 0, 0.04, 0, 1, 0.03, 0.02, 0.05, 1.12], off3: [0, 0.005, 0.02] },
  postcard: { name: 'Открытка 1978', mat: grey(0.3, [1.06, 1, 0.84]), off3: [0.05, 0.035, 0.045] },
  slide: {
    name: 'Слайд',
    mat: [1.22, -0.12, -0.06, -0.06, 1.16, -0.06, -0.04, -0.1, 1.18],
    off3: [-0.02, -0.02, -0.01],
  },
  silver: { name: 'Чёрно-белый', mat: grey(1, [1, 1, 1]), off3: [0, 0, 0] },
  sepia: { name: 'Сепия', mat: grey(1, [1.1, 0.94, 0.74]), off3: [0.02, 0.01, 0] },
  newsprint: { name: 'Газета', mat: grey(1, [1.25, 1.22, 1.12]), off3: [-0.08, -0.08, -0.09] },
  neon: { name: 'Неон', mat: [1.1, 0, 0.16, -0.04, 0.92, 0.08, 0.1, 0.04, 1.2], off3: [0.01, -0.01, 0.03] },
  cross: { name: 'Не та химия', mat: [1.12, 0.04, -0.06, 0.02, 1.1, 0, 0.05, 0.14, 0.74], off3: [-0.02, 0.01, 0.07] },
  storm: { name: 'Гроза', mat: grey(0.5, [0.88, 0.98, 1.06]), off3: [-0.015, -0.005, 0.01] },
};

export interface Caption {
  place: string;
  street: string;
  car: string;
  clock: number;
  weather: string;
  day: number;
  n: number;
  ev: string;
}
/**
 * The clock is in hours with a fraction: 7.25 becomes 7:15. Minutes are rounded down, so they
 * cannot reach 60, and hours are neither padded nor wrapped at 24.
 */
export const hourText = (clock: number): string =>
  `${Math.floor(clock)}:${String(Math.floor((clock % 1) * 60)).padStart(2, '0')}`;

type Pen = CanvasRenderingContext2D;
const face = '"Orvane Interface", Arial, sans-serif';

/** The date that a camera burns into the corner of a picture. */
export function stamp(pen: Pen, w: number, h: number, { place, street, clock, day, ev }: Caption): void {
  // Text and margins follow the height of the picture: 1080 gives 28 pixels and a margin of 33.6.
  // Small pictures keep at least 10.
  const size = Math.max(10, Math.round(h * 0.026));
  // Saved and restored so that the shadow, font and alignment do not leak into later drawing with
  // this pen.
  pen.save();
  pen.font = `bold ${size}px ${face}`;
  pen.textBaseline = 'alphabetic';
  pen.shadowColor = '#000c';
  pen.shadowBlur = size * 0.3;
  pen.fillStyle = '#ffb04a';
  pen.textAlign = 'right';
  pen.fillText(`${day}-й день  ${hourText(clock)}`, w - size * 1.2, h - size * 1.2);
  pen.fillStyle = '#fff';
  pen.textAlign = 'left';
  // An event's name takes the place's position; empty parts are dropped, so no lone separator is
  // left.
  pen.fillText([ev || place, street].filter(Boolean).join(' · '), size * 1.2, h - size * 1.2);
  pen.restore();
}

type Frame = (pen: Pen, picture: HTMLCanvasElement, caption: Caption, m: number) => void;
interface FrameStyle {
  name: string;
  /** Room at its sides, above and below, as shares of the shorter side. */
  room: readonly [side: number, top: number, bottom: number];
  /**
   * Paints on the enlarged canvas before the picture is there, so it may fill the whole area. Its
   * m is the shorter side of the picture, not of the canvas.
   */
  paint: Frame;
}
const fill = (pen: Pen, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height);
};
/**
 * The y given is the middle of the line. Text wider than 86% of the canvas is squeezed by fillText
 * rather than cut off.
 */
const write = (
  pen: Pen,
  text: string,
  x: number,
  y: number,
  font: string,
  colour: string,
  align: CanvasTextAlign = 'left',
) => {
  pen.font = font;
  pen.fillStyle = colour;
  pen.textAlign = align;
  pen.textBaseline = 'middle';
  pen.fillText(text, x, y, pen.canvas.width * 0.86);
};
export const FRAMES: Readonly<Record<string, FrameStyle>> = {
  none: { name: 'Без рамки', room: [0, 0, 0], paint: () => undefined },
  print: { name: 'Белые поля', room: [0.035, 0.035, 0.035], paint: (pen) => fill(pen, '#faf8f2') },
  instant: {
    name: 'Моментальная',
    room: [0.06, 0.06, 0.22],
    paint(pen, picture, { place, car, n }, m) {
      fill(pen, '#f4f1e8');
      // Halfway down the lower margin, which is 0.22 of m; the two lines are set just above and
      // below it.
      const y = pen.canvas.height - m * 0.11;
      write(
        pen,
        place,
        pen.canvas.width / 2,
        y - m * 0.02,
        `italic ${m * 0.055}px "Comic Sans MS", cursive`,
        '#2a3a6a',
        'center',
      );
      write(
        pen,
        `${car}, кадр ${n}`,
        pen.canvas.width / 2,
        y + m * 0.045,
        `${m * 0.026}px ${face}`,
        '#8a8578',
        'center',
      );
    },
  },
  film: {
    name: 'Плёнка',
    room: [0, 0.1, 0.1],
    paint(pen, _, { n }, m) {
      fill(pen, '#16120e');
      const { width, height } = pen.canvas;
      const step = m * 0.075;
      pen.fillStyle = '#e8e2d4';
      // Holes run from 0.022 to 0.062 of m from either edge, inside strips 0.1 deep. That leaves a
      // narrow band in the upper strip for the text, centred at 0.082.
      for (let x = step * 0.3; x < width; x += step)
        for (const y of [m * 0.022, height - m * 0.062]) pen.fillRect(x, y, step * 0.5, m * 0.04);
      write(pen, `RĪGA 200   ▸ ${n}`, m * 0.1, m * 0.082, `bold ${m * 0.022}px ${face}`, '#e8902a');
    },
  },
  cinema: {
    name: 'Кино',
    room: [0, 0.11, 0.11],
    paint(pen, _, { place, clock }, m) {
      fill(pen, '#000');
      write(
        pen,
        `${place}, ${hourText(clock)}`,
        pen.canvas.width / 2,
        pen.canvas.height - m * 0.055,
        `italic ${m * 0.034}px Georgia, serif`,
        '#f4e8a0',
        'center',
      );
    },
  },
  greeting: {
    name: 'Привет из Риги',
    room: [0.045, 0.045, 0.16],
    paint(pen, _, { place }, m) {
      fill(pen, '#fdf6e2');
      const y = pen.canvas.height - m * 0.08;
      write(pen, 'Привет из Риги!', m * 0.06, y, `italic bold ${m * 0.07}px Georgia, serif`, '#c8302a');
      write(pen, place, pen.canvas.width - m * 0.06, y, `${m * 0.03}px Georgia, serif`, '#4a5a4a', 'right');
    },
  },
  post: {
    name: 'Марка',
    room: [0.07, 0.07, 0.07],
    paint(pen, _, { n }, m) {
      fill(pen, '#f8f4e8');
      const { width, height } = pen.canvas;
      // From here circles erase instead of paint, which makes the perforation transparent. The
      // mode has to be set back before the text, and before framed draws the picture with the same
      // pen.
      pen.globalCompositeOperation = 'destination-out';
      const hole = (x: number, y: number) => {
        pen.beginPath();
        pen.arc(x, y, m * 0.014, 0, Math.PI * 2);
        pen.fill();
      };
      // The centres lie on the very edge of the canvas, so half of each circle falls outside and
      // semicircular bites remain.
      for (let x = 0; x <= width; x += m * 0.045) for (const y of [0, height]) hole(x, y);
      for (let y = 0; y <= height; y += m * 0.045) for (const x of [0, width]) hole(x, y);
      pen.globalCompositeOperation = 'source-over';
      // The value runs from 10 to 90 with the number of the picture: n = 12 leaves 3, which is
      // written as 40.
      write(pen, `LATVIJA ${(n % 9) + 1}0 s`, m * 0.075, m * 0.042, `bold ${m * 0.032}px Georgia, serif`, '#7a2a2a');
    },
  },
  paper: {
    name: 'Первая полоса',
    room: [0.05, 0.17, 0.1],
    paint(pen, _, { place, car, weather, day }, m) {
      fill(pen, '#e8e2d2');
      write(
        pen,
        'РИЖСКИЙ ВОДИТЕЛЬ',
        pen.canvas.width / 2,
        m * 0.07,
        `bold ${m * 0.08}px Georgia, serif`,
        '#1a1a1a',
        'center',
      );
      write(
        pen,
        `№ ${day} · ${weather}`,
        pen.canvas.width / 2,
        m * 0.138,
        `${m * 0.024}px Georgia, serif`,
        '#3a3a3a',
        'center',
      );
      write(
        pen,
        `${place}: замечен ${car}. Движение это не остановило.`,
        m * 0.05,
        pen.canvas.height - m * 0.05,
        `${m * 0.03}px Georgia, serif`,
        '#1a1a1a',
      );
    },
  },
};

/**
 * Returns a new canvas and leaves the picture as it was; an unknown style counts as no frame. For
 * a picture of 1920 by 1080, `instant` adds 65 at the sides and above and 238 below, making 2050
 * by 1383.
 */
export function framed(picture: HTMLCanvasElement, style: string, caption: Caption): HTMLCanvasElement {
  const frame = FRAMES[style] ?? FRAMES.none!;
  const m = Math.min(picture.width, picture.height);
  // Whole pixels, so that the picture is not blurred by being drawn at a fraction.
  const [side, top, bottom] = frame.room.map((share) => Math.round(share * m)) as [number, number, number];
  const canvas = document.createElement('canvas');
  canvas.width = picture.width + 2 * side;
  canvas.height = picture.height + top + bottom;
  const pen = canvas.getContext('2d')!;
  frame.paint(pen, picture, caption, m);
  // Has to follow the painting, since most frames fill the whole canvas and would cover the
  // picture.
  pen.drawImage(picture, side, top);
  return canvas;
}
