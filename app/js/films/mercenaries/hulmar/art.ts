/*
 * Paints the film's own pictures with a canvas pen: the typed form, a tape of turnips and
 * television snow. The form depends on time. One table says when each typed line begins and when
 * it is struck out, and the key, the painter and the keystroke times are all worked out from it,
 * so that what is seen and what is heard stay together. The two still pictures are registered by
 * name at the end, and the film fetches them by those names.
 */
import { letters, type Pen } from '#kits/films/painters.ts';
import { changes } from '#kits/films/tracks.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { artOf } from '../kit/art.ts';

const typewriter = '"Courier New", "Liberation Mono", monospace';

/** What the office has typed until a time: a heading, then heights and sums, each better than the last. */
interface Entry {
  /**
   * Seconds of the film. An entry's place in the array, not its time, decides its row on the
   * sheet.
   */
  from: number;
  text: TextPair;
  /** When it is crossed out. */
  until?: number;
}
/**
 * The form's key counts letters by the first text and allows six more, so a second text may be at
 * most six letters longer. "height: up to the sky" has 21 letters against 15 and just fits; with a
 * longer one the last letters would not change the key.
 */
const entries: readonly Entry[] = [
  { from: 18, text: ['высота 0,4 м', 'height 0.4 m'], until: 33 },
  { from: 19.4, text: ['к выплате 100 р.', 'to be paid 100 r.'], until: 33.3 },
  { from: 33.5, text: ['высота 2 м', 'height 2 m'], until: 48 },
  { from: 34.3, text: ['к выплате 500 р.', 'to be paid 500 r.'], until: 48 },
  { from: 48, text: ['высота: до неба', 'height: up to the sky'], until: 73 },
  { from: 73, text: ['вернуть мячик', 'to return: 1 ball'] },
];
/**
 * Letters typed in a second. In the first entry the 0 has index 7, so its stroke falls at 18 +
 * 7/19, about 18.37 s. Spaces make no stroke but still take their time.
 */
const perSecond = 19;

/** All keystrokes; each is heard. */
export const keystrokes = entries
  .filter(({ from }) => from < 40)
  .flatMap(({ from, text }) => [...text[0]].flatMap((letter, at) => (letter === ' ' ? [] : [from + at / perSecond])));

/** A key of the form's picture at a time: it is painted anew only when a letter is added. */
export const formKey = (t: number, stamp: number): string =>
  `${entries.map(({ from, text, until = 99 }) => `${Math.max(0, Math.min(text[0].length + 6, Math.floor((t - from) * perSecond)))}${t > until ? 'x' : ''}`)} ${stamp}`;

/**
 * Indexed by the stamp's number. The first pair just keeps the numbering straight, since the
 * painter draws no stamp for 0.
 */
const stampTexts: readonly TextPair[] = [
  ['', ''],
  ['ПРИНЯТО', 'RECEIVED'],
  ['ОТКАЗАНО', 'REFUSED'],
];

/** The office's form 417; `stamp` 1 is that of its arrival, 2 that of its end. */
export const formPainter =
  (t: number, stamp: number): TexturePainter =>
  (pen, w, h) => {
    // From here on all measures are in a 960 by 540 picture, whatever size the texture has.
    pen.scale(w / 960, h / 540);
    pen.fillStyle = '#4a3a2c';
    pen.fillRect(0, 0, 960, 540);
    // The seed is fixed because the form is repainted with each new letter: the grain of the table
    // must come out the same, or it would flicker while she types.
    const g = rand(8);
    for (let line = 0; line < 90; line++) {
      pen.fillStyle = g() < 0.5 ? 'rgba(20, 12, 8, 0.12)' : 'rgba(150, 110, 80, 0.1)';
      pen.fillRect(0, g() * 540, 960, 2 + 7 * g());
    }
    pen.translate(480, 280);
    pen.rotate(-0.018);
    // The sheet's shadow is the same rectangle, 8 units lower and further right, and has to be
    // painted first.
    pen.fillStyle = 'rgba(0, 0, 0, 0.35)';
    pen.fillRect(-322, -238, 660, 560);
    pen.fillStyle = '#f4ecd8';
    pen.fillRect(-330, -246, 660, 560);
    pen.textBaseline = 'alphabetic';
    const put = (text: TextPair, x: number, y: number, size: number, colour = '#2a2420', weight = 'bold') => {
      pen.font = `${weight} ${size}px ${typewriter}`;
      pen.fillStyle = colour;
      pen.textAlign = 'left';
      pen.fillText(inLanguage(text), x, y);
    };
    put(['ФОРМА 417 · УТРАТА ЗАБОРА', 'FORM 417 · LOSS OF A FENCE'], -300, -198, 30);
    pen.fillStyle = '#2a2420';
    pen.fillRect(-300, -184, 600, 3);
    put(['Заявитель: Хулмар', 'Claimant: Hulmar'], -300, -146, 25, '#3a3a5a', 'normal');
    put(['Род занятий: сидит', 'Occupation: sits'], -300, -114, 25, '#3a3a5a', 'normal');
    entries.forEach(({ from, text, until = 99 }, at) => {
      // At 18.5 s the first entry has floor(0.5 * 19) = 9 letters. Before its start the count is
      // zero or less and the row stays empty; past the end, slice simply gives the whole text.
      const count = Math.floor((t - from) * perSecond);
      if (count <= 0) return;
      const whole = inLanguage(text);
      const typed = whole.slice(0, count);
      const y = -66 + at * 43;
      put([typed, typed], -300, y, 31, '#1c1a22');
      if (t <= until) return;
      pen.font = `bold 31px ${typewriter}`;
      // Measured on the whole line, so the stroke's final length is known at once. It grows from
      // the left and is complete 0.2 s after `until`; at 33.1 s it covers half of the first entry.
      const wide = pen.measureText(whole).width;
      pen.fillStyle = '#b8322a';
      pen.fillRect(-306, y - 12, (wide + 12) * Math.min(1, (t - until) * 5), 4);
    });
    // Last, so that the stamp lies over the typing, and still inside the sheet's shift and tilt,
    // so that it sits on the paper.
    if (stamp > 0) drawStamp(pen, inLanguage(stampTexts[stamp]!), stamp === 2);
  };

/**
 * The position and angle are relative to the sheet. The frame is drawn around the origin after the
 * shift, which is why its corner is at minus half its width and height; save and restore keep the
 * shift, tilt and transparency from leaking into the caller's pen.
 */
function drawStamp(pen: Pen, text: string, isRed: boolean): void {
  const colour = isRed ? '#c0281e' : '#3a4fa0';
  pen.save();
  pen.translate(isRed ? 60 : 170, isRed ? 60 : -40);
  pen.rotate(isRed ? -0.22 : 0.1);
  pen.globalAlpha = 0.85;
  const [w, h] = isRed ? [430, 116] : [250, 70];
  pen.strokeStyle = colour;
  pen.lineWidth = isRed ? 9 : 5;
  pen.strokeRect(-w / 2, -h / 2, w, h);
  letters(pen, text, 0, 3, isRed ? 74 : 40, colour, { weight: 900, width: w - 30 });
  pen.restore();
}

/** A neighbour's tape: a great many turnips, and in a corner something that one can step over. */
const turnips: TexturePainter = (pen, w, h) => {
  // Laid out on 320 by 240 and painted from back to front: sky, ground, the distant porch and
  // fence, then the turnips row by row, so that nearer ones cover those behind.
  pen.scale(w / 320, h / 240);
  const sky = pen.createLinearGradient(0, 0, 0, 130);
  sky.addColorStop(0, '#7fa8b8');
  sky.addColorStop(1, '#e8d0a8');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, 320, 130);
  pen.fillStyle = '#b08a5c';
  pen.fillRect(0, 118, 320, 122);
  // Far behind: the porch, and the fence before it.
  pen.fillStyle = '#6a5040';
  pen.fillRect(206, 92, 70, 24);
  pen.fillStyle = '#a83a2c';
  pen.fillRect(232, 66, 16, 22);
  pen.fillStyle = '#e0a888';
  pen.fillRect(236, 57, 8, 9);
  pen.fillStyle = '#faf4e4';
  for (let at = 0; at < 22; at++) pen.fillRect(186 + at * 5, 114, 3, 7);
  const g = rand(3);
  for (let row = 0; row < 3; row++)
    for (let at = 0; at < 5 - row * 0; at++) {
      // Rows grow towards the viewer: sizes 19, 32 and 45, each 34 lower than the last. The third
      // turnip of the middle row has its centre at x = 18 + 2 * 70 + 26 - 12 = 172, y = 180.
      const size = 19 + row * 13;
      const [x, y] = [18 + at * (62 + row * 8) + (row % 2) * 26 - row * 12, 146 + row * 34];
      pen.fillStyle = '#4f8a3a';
      for (let leaf = -2; leaf <= 2; leaf++) {
        pen.beginPath();
        // An end angle of 7 is more than a full turn, so the ellipse closes. The leaves come
        // before the root, which hides their lower ends.
        pen.ellipse(x + leaf * size * 0.2, y - size * 0.85, size * 0.13, size * 0.55, leaf * 0.35, 0, 7);
        pen.fill();
      }
      const skin = pen.createLinearGradient(0, y - size / 2, 0, y + size / 2);
      skin.addColorStop(0, '#b0508a');
      skin.addColorStop(0.55, '#e8d0d4');
      skin.addColorStop(1, '#f6efe2');
      pen.fillStyle = skin;
      pen.beginPath();
      pen.ellipse(x, y, size * 0.6, size * 0.5, 0, 0, 7);
      pen.fill();
      pen.fillStyle = `rgba(255, 255, 255, ${0.3 + 0.2 * g()})`;
      pen.beginPath();
      pen.ellipse(x - size * 0.2, y - size * 0.16, size * 0.12, size * 0.07, -0.5, 0, 7);
      pen.fill();
    }
  pen.fillStyle = 'rgba(0, 0, 0, 0.14)';
  // Scan lines darken one row in three. They go on before the lettering, which therefore stays
  // bright.
  for (let y = 0; y < 240; y += 3) pen.fillRect(0, y, 320, 1);
  letters(pen, inLanguage(['РЕПА, ЧАСТЬ 6', 'TURNIPS, PART 6']), 14, 20, 15, '#fff', {
    align: 'left',
    outline: '#000',
  });
  letters(pen, 'REC ●', 304, 224, 14, '#ff4a3a', { align: 'right', outline: '#000' });
};

const snow: TexturePainter = (pen, w, h) => {
  const picture = pen.createImageData(w, h);
  const g = rand(77);
  for (let at = 0; at < picture.data.length; at += 4) {
    // The power pulls the noise towards black: a draw of 0.5 gives about 97 and not 128. The
    // pixels are written directly, so this picture needs no scaling of the pen.
    const grey = g() ** 1.4 * 255;
    picture.data.set([grey, grey, grey, 255], at);
  }
  pen.putImageData(picture, 0, 0);
};

export const FilmArt = artOf({ turnips, snow }, { turnips: [640, 480], snow: [256, 128] }, ['snow']);

/** How the television's picture rolls before it stands. */
export const rolling = changes<number>([
  [0, 0],
  [64.2, 0.5, 0.2],
  [64.6, 0, 0.3],
]);
