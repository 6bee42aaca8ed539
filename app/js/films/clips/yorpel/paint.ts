/*
 * Paints the pictures that the film's surfaces wear, on a 2D canvas. TEXTURES is the way in: it
 * pairs a name with a width, a height and a painter, which is handed a pen and the size of its
 * canvas. A name that ends in a colon stands for a family, and what follows the colon goes to a
 * function, so 'sky:night' leads to texSky('night'). Specks, stems, clouds and wood grain come
 * from seeded number sequences, where an added or dropped draw shifts what comes after it.
 */
import { gradient, letters, soft } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand, rand233280 } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Daylight } from './shots.ts';

const fill = (pen: CanvasRenderingContext2D, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};

/**
 * The first lineTo after beginPath acts as a moveTo, and fill closes the outline, so the six
 * points make one arrow that points right. On 256 pixels the arrows start at x 46, 113 and 179,
 * and the last tip lies at 0.94 of the width.
 */
const texChevron: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f2c41a');
  pen.fillStyle = '#16161a';
  for (let i = 0; i < 3; i++) {
    const x = w * (0.18 + 0.26 * i);
    pen.beginPath();
    for (const [dx, y] of [
      [0, 0.12],
      [0.16, 0.5],
      [0, 0.88],
      [0.08, 0.88],
      [0.24, 0.5],
      [0.08, 0.12],
    ] as const)
      pen.lineTo(x + dx * w, y * h);
    pen.fill();
  }
};
const texField: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#7a8a3e');
  const g = rand233280(11);
  for (let at = 0; at < 2600; at++) {
    // Three draws make a speck: two for the place, one for the kind. A k of 0.5 gives an upright
    // blade in '#8e9a46'; from 0.6 up it is a small square dot.
    const [x, y, k] = [g() * w, g() * h, g()];
    pen.fillStyle =
      k < 0.35 ? '#5e7a32' : k < 0.6 ? '#8e9a46' : k < 0.82 ? '#e2c83a' : k < 0.94 ? '#f2eedc' : '#c8b030';
    if (k < 0.6) pen.fillRect(x, y, 2.6, 5.72);
    else pen.fillRect(x, y, 1.8, 1.8);
  }
};
const texSteppe: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#a89468');
  const g = rand233280(23);
  for (let at = 0; at < 1800; at++) {
    const [x, y, k] = [g() * w, g() * h, g()];
    pen.fillStyle = k < 0.4 ? '#8e7e56' : k < 0.7 ? '#b8a478' : k < 0.88 ? '#7e8a52' : '#c8b88c';
    pen.fillRect(x, y, 2 + 3 * g(), 1.5 + 2 * g());
  }
};
/**
 * Four different tufts side by side, with a generator per quarter, so that a change to one leaves
 * the others as they are. The ground stays unpainted and thus clear, because the picture is
 * blended over the scene. At 512 wide a stem stands at least 12.8 pixels inside its quarter; a
 * lean of 4 and a blossom of 6.5 reach 10.5 at most, so nothing grows into the neighbour's
 * picture.
 */
export const texClump: TexturePainter = (pen, w, h) => {
  const quarter = w / 4;
  for (let v = 0; v < 4; v++) {
    const g = rand233280(31 + 7 * v);
    for (let stem = 0; stem < 14; stem++) {
      const x = quarter * (v + 0.1 + 0.8 * g());
      pen.strokeStyle = g() < 0.5 ? '#4e6a2a' : '#6a7e34';
      pen.lineWidth = 2;
      const [top, lean] = [h * (0.15 + 0.5 * g()), 8 * (g() - 0.5)];
      pen.beginPath();
      pen.moveTo(x, h);
      pen.lineTo(x + lean, top);
      pen.stroke();
      // In the last quarter a stem stays bare when the draw is above 0.4. The test for v comes
      // first, so the other quarters spend no number here.
      if (v === 3 && g() > 0.4) continue;
      pen.fillStyle = v === 1 ? '#f4f0e0' : g() < 0.7 ? '#f2d23a' : '#f6f0d8';
      pen.beginPath();
      pen.arc(x + lean, top, 3.5 + 3 * g(), 0, 2 * Math.PI);
      pen.fill();
    }
  }
};
export const [SONG, SINGER] = ['Мест нет', 'ЙОРПЕЛЬ'];
const texTitle: TexturePainter = (pen, w, h) => {
  const script = '"Segoe Script", "Brush Script MT", "Lucida Handwriting", cursive';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.font = `italic ${Math.round(0.5 * h)}px ${script}`;
  // The outline goes first and the letters over it: the fill covers the inner half of the stroke,
  // and the letters keep their full shape.
  pen.strokeStyle = 'rgba(60,40,0,0.55)';
  pen.lineWidth = 7;
  pen.strokeText(SONG, 0.5 * w, 0.36 * h, 0.94 * w);
  const light = pen.createLinearGradient(0, 0.1 * h, 0, 0.6 * h);
  light.addColorStop(0, '#fff2a0');
  light.addColorStop(1, '#e8c228');
  pen.fillStyle = light;
  pen.fillText(SONG, 0.5 * w, 0.36 * h, 0.94 * w);
  pen.font = `bold ${Math.round(0.17 * h)}px "Arial Black", Arial, sans-serif`;
  pen.strokeStyle = 'rgba(0,0,0,0.45)';
  pen.lineWidth = 5;
  pen.strokeText(SINGER, 0.53 * w, 0.8 * h);
  pen.fillStyle = '#fff';
  pen.fillText(SINGER, 0.53 * w, 0.8 * h);
};

const skies: Readonly<Record<Daylight, { stops: readonly (readonly [number, string])[]; cloud: string }>> = {
  day: {
    stops: [
      [0, '#2f78c8'],
      [0.55, '#6fb2ea'],
      [0.86, '#c4e2f4'],
      [1, '#dcebf2'],
    ],
    cloud: 'rgb(255 255 255)',
  },
  back: {
    stops: [
      [0, '#6a8ac0'],
      [0.5, '#b8c0d0'],
      [0.82, '#ffdca0'],
      [0.93, '#ffc878'],
      [1, '#f0b070'],
    ],
    cloud: 'rgb(255 240 210)',
  },
  golden: {
    stops: [
      [0, '#5a74b4'],
      [0.5, '#c8a8b0'],
      [0.8, '#ffc080'],
      [0.93, '#ffa858'],
      [1, '#e09050'],
    ],
    cloud: 'rgb(255 214 170)',
  },
  sunset: {
    stops: [
      [0, '#2c2c66'],
      [0.45, '#8a4a88'],
      [0.75, '#f07050'],
      [0.92, '#ffb050'],
      [1, '#e08040'],
    ],
    cloud: 'rgb(255 150 120)',
  },
  night: {
    stops: [
      [0, '#070a22'],
      [0.6, '#141c46'],
      [0.9, '#33386c'],
      [1, '#2a2c50'],
    ],
    cloud: 'rgb(60 66 120)',
  },
};
const texSky =
  (light: Daylight): TexturePainter =>
  (pen, w, h) => {
    const { stops, cloud } = skies[light];
    gradient(pen, w, h, stops);
    const g = rand(17);
    if (light === 'night') {
      // The stars have a generator of their own, so the clouds stand in the same places by night
      // as by day. They are painted first because clouds may cover them.
      const stars = rand(18);
      pen.fillStyle = 'rgb(255 250 230 / 85%)';
      for (let star = 0; star < 260; star++) pen.fillRect(stars() * w, stars() * h * 0.9, 1 + stars(), 1 + stars());
    }
    for (let at = 0; at < 16; at++) {
      const [x, y, size] = [g() * w, h * (0.5 + 0.34 * g()), w * (0.012 + 0.022 * g())];
      // Seven puffs in a row, 0.8 of a size apart. The lift is 0 for the outer two and up to 1.2
      // sizes for the middle one, which gives a flat foot and a heaped top. With a size of 20 the
      // centres run 48 pixels to either side and rise by up to 24.
      for (let ball = 0; ball < 7; ball++)
        soft(
          pen,
          x + (ball - 3) * size * 0.8,
          y - size * 0.4 * g() * (3 - Math.abs(ball - 3)),
          size,
          size * 0.42,
          cloud,
          0.5,
        );
    }
  };
const texTable: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#8a5a34');
  const g = rand(40);
  for (let plank = 0; plank < 5; plank++) {
    pen.fillStyle = ['#94623a', '#84552f', '#9a683e', '#8a5a34', '#7e502c'][plank]!;
    // The 2 pixels left free above and below let the base colour show as joints: at 256 high a
    // plank has 51.2 pixels and fills 47.2.
    pen.fillRect(0, (plank * h) / 5 + 2, w, h / 5 - 4);
    pen.strokeStyle = 'rgb(60 34 16 / 30%)';
    for (let line = 0; line < 7; line++) {
      const y = (plank + g()) * (h / 5);
      pen.beginPath();
      pen.moveTo(0, y);
      pen.bezierCurveTo(w * 0.3, y + 6 * (g() - 0.5), w * 0.6, y + 8 * (g() - 0.5), w, y);
      pen.stroke();
    }
  }
};
/** White, with room for the picture, and a line below. */
const texPaper =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#f8f5ec');
    fill(pen, w, 2, '#d8d2c4');
    pen.fillStyle = '#22242a';
    pen.fillRect(w * 0.05, h * 0.06, w * 0.9, h * 0.72);
    letters(pen, text, w / 2, h * 0.885, h * 0.105, '#2a4a8a', {
      font: '"Segoe Script", "Comic Sans MS", cursive',
      weight: 'italic bold',
      width: w * 0.88,
    });
  };

export const TEXTURES: TextureEntries = {
  chevron: [256, 64, texChevron],
  field: [256, 256, texField],
  steppe: [256, 256, texSteppe],
  clump: [512, 128, texClump, { clamp: true }],
  title: [512, 256, texTitle, { clamp: true }],
  table: [512, 256, texTable, { clamp: true }],
  'sky:': (light) => [1024, 256, texSky(light as Daylight), { clamp: false }],
  'paper:': (text) => [512, 320, texPaper(text), { clamp: true }],
};
