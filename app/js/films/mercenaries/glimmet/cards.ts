// Cards over the whole frame, displays of games that nobody is playing, and layers of dirt and light.
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import {
  arc,
  blob,
  coinFace,
  course,
  ellipse,
  FONT,
  fit,
  ground,
  MONO,
  ORANGE,
  ORANGE_DK,
  outlined,
  type Painters,
  type Pen,
  polygon,
  radial,
  SANS,
  write,
} from './paint.ts';
import { surfaces } from './surfaces.ts';

/**
 * Paints flat pictures with a canvas pen: title and caption cards, game displays, masks, and
 * layers of stains and light. Painters in `cards` are looked up by name and take their measures
 * mostly as shares of width and height, while the makers for chat lines and round clocks close
 * over a text first. Those in `valueCards` also receive a number and are run again on one lasting
 * texture, so they begin by wiping it. Scattered pictures draw from a generator with a fixed seed,
 * which makes them come out the same at each painting. Masks paint a full ground and then erase a
 * hole in it.
 */
export type ValuePainter = (pen: Pen, w: number, h: number, value: number) => void;

// ── Little creatures of the montage's own ──

export function toonCritter(pen: Pen, x: number, y: number, s: number, squash: number, angle: number): void {
  // Because the scaling comes after the turn, `squash` flattens the creature along its own height,
  // not the card's. Everything below is drawn around 0, 0 in units of `s`.
  pen.save();
  pen.translate(x, y);
  pen.rotate(angle);
  pen.scale(1, squash);
  const colours = ['#e83a3a', '#f2b81e', '#3ab83a', '#3a8ae8', '#a83ae8'] as const;
  // Six points make five coloured pieces, each 0.08 of `s` higher and swinging wider than the one
  // before. The lowest lies inside the body, which is painted afterwards and hides the root.
  const antenna = (at: number) => [(-0.05 + 0.1 * at * Math.cos(1.2 * at)) * s, (-0.45 - 0.08 * at) * s] as const;
  pen.lineWidth = 0.08 * s;
  pen.lineCap = 'round';
  colours.forEach((colour, at) => {
    pen.strokeStyle = colour;
    pen.beginPath();
    pen.moveTo(...antenna(at));
    pen.lineTo(...antenna(at + 1));
    pen.stroke();
  });
  blob(pen, 0, 0, 0.6 * s, 0.5 * s, '#3ac8b0', 0.05 * s);
  blob(pen, 0.25 * s, -0.1 * s, 0.12 * s, 0.14 * s, '#ffffff', 0.03 * s);
  ellipse(pen, 0.27 * s, -0.08 * s, 0.04 * s, 0.05 * s, '#141414');
  arc(pen, 0.1 * s, 0.15 * s, 0.2 * s, 0.2, Math.PI - 0.2, '#141414', 0.04 * s);
  pen.restore();
}

/**
 * Steps of 2.3 radii leave gaps of 0.3. The radius must be above 0, or the loop would not end. The
 * test is on a coin's middle, so the last one may be cut by the right edge.
 */
export function coinRow(pen: Pen, w: number, y: number, r: number, colour = 'rgba(255,240,180,0.75)'): void {
  for (let x = r; x < w; x += 2.3 * r) coinFace(pen, x, y, r, colour);
}

/**
 * Lays the path and paints nothing; the caller fills and strokes it, and can do both from one
 * call. Ears reach 1.15 of `s` to either side and 1.1 up.
 */
export function impHeadPath(pen: Pen, cx: number, cy: number, s: number): void {
  pen.beginPath();
  pen.moveTo(cx - 0.95 * s, cy - 0.15 * s);
  pen.lineTo(cx - 1.15 * s, cy - 1.1 * s);
  pen.lineTo(cx - 0.45 * s, cy - 0.65 * s);
  pen.quadraticCurveTo(cx, cy - 0.82 * s, cx + 0.45 * s, cy - 0.65 * s);
  pen.lineTo(cx + 1.15 * s, cy - 1.1 * s);
  pen.lineTo(cx + 0.95 * s, cy - 0.15 * s);
  pen.quadraticCurveTo(cx + 1.05 * s, cy + 0.55 * s, cx, cy + 0.78 * s);
  pen.quadraticCurveTo(cx - 1.05 * s, cy + 0.55 * s, cx - 0.95 * s, cy - 0.15 * s);
  pen.closePath();
}

export function impAntennae(pen: Pen, cx: number, cy: number, s: number, colour = '#141414'): void {
  pen.strokeStyle = colour;
  pen.lineWidth = 0.06 * s;
  for (const k of [-1, 1]) {
    const [tx, ty] = [cx + 0.55 * s * k, cy - 1.3 * s];
    pen.beginPath();
    pen.moveTo(cx + 0.2 * s * k, cy - 0.72 * s);
    pen.quadraticCurveTo(cx + 0.3 * s * k, cy - 1.15 * s, tx, ty);
    pen.stroke();
    const tip = [
      [tx + 0.16 * s * k, ty - 0.1 * s],
      [tx - 0.12 * s * k, ty - 0.06 * s],
      [tx + 0.02 * s * k, ty + 0.14 * s],
    ] as const;
    polygon(pen, tip, colour);
  }
}

/**
 * The circle's middle is lowered by 0.4 of the radius, so the top of the hill is 0.6 of the radius
 * above `y`.
 */
const greenHill = (pen: Pen, x: number, y: number, r: number) => {
  ellipse(pen, x, y + r * 0.4, r, r, '#2a6a2a');
  ellipse(pen, x - r * 0.2, y + r * 0.3, r * 0.7, r * 0.72, '#3c8a38');
};

/** The title screen of a game that one has put off for years. */
const gameTitle = (pen: Pen, w: number, h: number) => {
  pen.fillStyle = course(
    pen,
    [0, 0, 0, h],
    [
      [0, '#14305a'],
      [0.6, '#c86a4a'],
      [1, '#2a1a2a'],
    ],
  );
  pen.fillRect(0, 0, w, h);
  greenHill(pen, 0.2 * w, 0.86 * h, 0.24 * w);
  greenHill(pen, 0.84 * w, 0.9 * h, 0.3 * w);
  toonCritter(pen, 0.2 * w, 0.66 * h, 0.1 * h, 1, -0.1);
  write(pen, 'WHO AM I 2', w / 2, 0.26 * h, 0.14 * h, '#f8e8c0', { font: FONT, weight: '900' });
};

// ── Cards with words ──

/** A translation in the manner of the film's own captions. */
const subtitle =
  (text: TextPair): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    // The language is chosen when the picture is painted, not when the card is declared. `tex`
    // keeps the result under a key that does not name the language.
    const words = inLanguage(text);
    // `outlined` is handed no size: it relies on the font that `fit` leaves on the pen, so the
    // fitting has to come first. The size returned is used for the thickness of the outline.
    const size = fit(pen, words, 0.96 * w, 0.62 * h, '700', SANS);
    outlined(pen, words, w / 2, h / 2, '#f04a1a', 'rgba(60,10,0,0.9)', 0.12 * size);
  };
const tinyText =
  (text: TextPair): TexturePainter =>
  (pen, w, h) => {
    ground(pen, w, h, '#000000');
    // At the 720 rows that these cards get, the letters are under 19 high.
    write(pen, inLanguage(text), w / 2, h / 2, 0.026 * h, '#e8e8e8', { weight: '600' });
  };
const bigNumber =
  (text: TextPair): TexturePainter =>
  (pen, w, h) => {
    ground(pen, w, h, '#000000');
    write(pen, inLanguage(text), w / 2, 0.5 * h, 0.19 * h, '#ffffff');
  };
export const chatLine =
  (text: string): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    const font = { font: 'Verdana, Arial, sans-serif' };
    write(pen, text, w / 2 + 1, h / 2 + 1, 0.62 * h, 'rgba(0,0,0,0.75)', font);
    write(pen, text, w / 2, h / 2, 0.62 * h, '#f2f0e8', font);
    // White shirts and bright walls stand behind it as often as not.
    pen.save();
    pen.font = `700 ${0.62 * h}px ${font.font}`;
    // Room of 0.35 of the height is left on either side of the words, 16.8 on a card 48 high. A
    // long line stops the box at the card's width.
    const wide = Math.min(w, pen.measureText(text).width + 0.7 * h);
    // From here on paint goes behind what is already there, so the box can be measured and drawn
    // after the words. This works because the card was wiped to transparent first; `restore`
    // brings back the usual mode.
    pen.globalCompositeOperation = 'destination-over';
    pen.fillStyle = 'rgba(18, 16, 14, 0.5)';
    pen.beginPath();
    pen.roundRect((w - wide) / 2, 0.08 * h, wide, 0.86 * h, 0.2 * h);
    pen.fill();
    pen.restore();
  };
/** The clock of a round, in the colour of whoever is losing it. */
export const timerBox =
  (text: string, team: 'red' | 'tarq'): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.fillStyle = 'rgba(20,18,16,0.85)';
    pen.beginPath();
    pen.roundRect(0, 0, w, h, 0.2 * h);
    pen.fill();
    pen.fillStyle = team === 'red' ? '#b4382c' : '#3c6c9c';
    pen.beginPath();
    // The coloured field is set in by 0.03 of the width and 0.1 of the height; at 320 by 80 the
    // dark rim is 9.6 at the sides and 8 above and below.
    pen.roundRect(0.03 * w, 0.1 * h, 0.94 * w, 0.8 * h, 0.14 * h);
    pen.fill();
    write(pen, text, w / 2, 0.54 * h, fit(pen, text, 0.84 * w, 0.62 * h), '#f8f0dc', { font: FONT, weight: '900' });
  };

// ── Effect layers ──

const clear = (pen: Pen, w: number, h: number) => pen.clearRect(0, 0, w, h);
/**
 * Overlapping strokes brighten one another inside `draw`. The mode and any colours set there end
 * with it.
 */
const adding = (pen: Pen, draw: () => void) => {
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  draw();
  pen.restore();
};
const burst = (pen: Pen, count: number, place: (at: number) => readonly [number, number]) => {
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  // On a fresh path the first `lineTo` merely sets the starting point. Counting up to and
  // including `count` comes back to the first angle; with an even count, long and short points
  // keep alternating across the join.
  for (let at = 0; at <= count; at++) pen.lineTo(...place(at));
  pen.fill();
};
const heart = (pen: Pen, cx: number, cy: number, s: number) => {
  pen.beginPath();
  pen.moveTo(cx, cy + 1.1 * s);
  for (const k of [-1, 1]) {
    // One side of the heart, from the tip at the bottom to the notch at the top. The second round
    // uses the mirrored points in reverse order, from notch back to tip, so both halves form one
    // closed path.
    const points = [cx + k * 1.6 * s, cy + 0.1 * s, cx + k * 1.2 * s, cy - 1.2 * s, cx, cy - 0.45 * s] as const;
    if (k < 0) pen.bezierCurveTo(...points);
    else pen.bezierCurveTo(points[2], points[3], points[0], points[1], cx, cy + 1.1 * s);
  }
  pen.fill();
};

/**
 * `satisfies` checks the painters yet keeps their exact names, which `valueCard` needs for the
 * type of its key.
 */
export const valueCards = {
  stopwatch(pen, w, h, value) {
    clear(pen, w, h);
    // Held between 0 and 30 with three decimals: -1 shows 0.000 and 31.2 shows 30.000.
    const text = Math.max(0, Math.min(30, value)).toFixed(3);
    pen.font = `700 ${0.075 * h}px ${SANS}`;
    // Measured in the font just set. The box then leaves 9 pixels on both sides of the number, and
    // its right edge stays put while a longer number grows to the left.
    const wide = pen.measureText(text).width;
    pen.fillStyle = '#050505';
    pen.fillRect(0.94 * w - wide - 14, 0.86 * h, wide + 18, 0.1 * h);
    write(pen, text, 0.94 * w - wide - 5, 0.912 * h, 0.075 * h, '#ffffff', { align: 'left' });
  },
  gameTimer(pen, w, h, value) {
    clear(pen, w, h);
    const s = Math.max(0, value);
    // The small addition makes up for binary fractions: 0.29 * 100 comes out just below 29 and
    // would be cut to 28. A value of 75.5 gives 7550 hundredths, shown as 1:15 and 50.
    const hundredths = Math.floor(s * 100 + 1e-6);
    const two = (part: number) => String(part).padStart(2, '0');
    const style = { font: MONO, weight: 'italic 700' };
    const seconds = Math.floor(hundredths / 100);
    write(pen, `${Math.floor(seconds / 60)}:${two(seconds % 60)}`, 0.74 * w, 0.14 * h, 0.11 * h, '#e8261e', style);
    write(pen, two(hundredths % 100), 0.88 * w, 0.16 * h, 0.06 * h, '#e8261e', style);
  },
} satisfies Record<string, ValuePainter>;

/**
 * These are spread last into `DRAW`, so a name used here wins over the same name among signs or
 * surfaces. A new card gets 256 by 256 unless `SIZE` lists it.
 */
export const cards: Painters = {
  intermission(pen, w, h) {
    ground(pen, w, h, '#000000');
    coinRow(pen, w, 0.2 * h, 0.06 * h, '#a87c28');
    toonCritter(pen, 0.3 * w, 0.5 * h, 0.3 * h, 0.94, 0.06);
    const size = fit(pen, 'INTERMISSION', w / 2, 0.12 * h);
    outlined(pen, 'INTERMISSION', 0.7 * w, 0.86 * h, '#f3a43a', '#7a3a12', 0.12 * size);
  },
  previously(pen, w, h) {
    clear(pen, w, h);
    pen.save();
    pen.translate(w / 2, h / 2);
    pen.rotate(-0.06);
    // The longer line sets the size for both, and half a size up and down from the middle puts
    // them one line apart. The turn is about the card's middle, because the shift there came
    // first.
    const size = fit(pen, 'PREVIOUSLY', 0.86 * w, 0.4 * h);
    outlined(pen, 'PREVIOUSLY', 0, -size / 2, ORANGE, ORANGE_DK, 0.18 * size);
    outlined(pen, 'ON...', 0, size / 2, ORANGE, ORANGE_DK, 0.18 * size);
    pen.restore();
  },
  someTime(pen, w, h) {
    clear(pen, w, h);
    const size = fit(pen, 'TIME LATER...', 0.8 * w, 0.2 * h);
    outlined(pen, 'SOME', 0.48 * w, 0.42 * h, ORANGE, ORANGE_DK, 0.12 * size);
    outlined(pen, 'TIME LATER...', 0.52 * w, 0.6 * h, ORANGE, ORANGE_DK, 0.12 * size);
  },
  subtitleWarmth: subtitle(['Обучение должно согревать.', 'Learning ought to give warmth.']),
  subtitleBurn: subtitle(['Знание нельзя сжечь. Я пробовал.', 'Knowledge cannot be burnt. I have tried.']),
  tinyStart: tinyText([
    'Склеено из того, что девять наёмников начали.',
    'Put together from what nine mercenaries began.',
  ]),
  tinyThen: tinyText(['Того, что они закончили, в корзине не было.', 'What they finished was not in the basket.']),
  tinyEnd: tinyText(['При съёмках урока никто не научился.', 'Nobody was taught during the making of this lesson.']),
  bigNever: bigNumber(['НЕ БЫЛО', 'NEVER WAS']),
  moonSky(pen, w, h) {
    ground(pen, w, h, '#1a2ad8');
    // Stars and jagged edge share one generator: four draws go to each star, so another number of
    // stars would also reshape the edge.
    const g = rand(44);
    pen.fillStyle = 'rgba(255,255,255,0.8)';
    for (let star = 0; star < 160; star++) pen.fillRect(g() * w, g() * h, 1 + 2 * g(), 1 + 2 * g());
    burst(pen, 64, (at) => {
      const angle = (2 * Math.PI * at) / 64;
      const radius = h * (0.4 + (at % 2) * 0.05 + 0.04 * g());
      return [w / 2 + 0.85 * radius * Math.cos(angle), h / 2 + radius * Math.sin(angle)];
    });
    // Smaller than the innermost points of the burst, 0.3 against 0.34 of the height sideways and
    // 0.34 against 0.4 upwards, so a white rim is left around the dark.
    ellipse(pen, w / 2, 0.53 * h, 0.3 * h, 0.34 * h, '#05050c');
  },
  moonDisc(pen, w, h) {
    clear(pen, w, h);
    pen.save();
    pen.beginPath();
    pen.arc(w / 2, h / 2, 0.48 * w, 0, 2 * Math.PI);
    pen.clip();
    // The surface is painted twice as wide as the disc and moved left by half a width, so its
    // middle half shows. The `restore` below ends both this shift and the clip.
    pen.translate(-w / 2, 0);
    surfaces.moonFace!(pen, 2 * w, h);
    pen.restore();
    pen.save();
    pen.beginPath();
    // Slightly larger than the disc's 0.48, so that the shading covers its whole edge.
    pen.arc(w / 2, h / 2, 0.485 * w, 0, 2 * Math.PI);
    pen.clip();
    const light = pen.createRadialGradient(0.42 * w, 0.4 * h, 0.1 * w, w / 2, h / 2, 0.49 * w);
    light.addColorStop(0, 'rgba(255,230,180,0.18)');
    light.addColorStop(0.7, 'rgba(255,230,180,0)');
    light.addColorStop(1, 'rgba(10,4,0,0.75)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
    pen.restore();
  },
  moonRing(pen, w, h) {
    ground(pen, w, h, '#000000');
    const g = rand(46);
    burst(pen, 72, (at) => {
      const angle = (2 * Math.PI * at) / 72;
      const radius = w * (0.45 + (at % 2) * 0.04 + 0.03 * g());
      return [w / 2 + radius * Math.cos(angle), h / 2 + radius * Math.sin(angle)];
    });
    // Black out to 0.25 of the width, gone at 0.4: the filled star turns into a ring that fades
    // inwards.
    pen.fillStyle = radial(pen, w / 2, h / 2, 0.25 * w, 0.4 * w, [
      [0, '#000000'],
      [1, 'rgba(0,0,0,0)'],
    ]);
    pen.beginPath();
    pen.arc(w / 2, h / 2, 0.42 * w, 0, 2 * Math.PI);
    pen.fill();
  },
  evilEyes(pen, w, h) {
    ground(pen, w, h, '#030202');
    pen.fillStyle = course(
      pen,
      [0, 0.75 * h, 0, h],
      [
        [0, 'rgba(255,170,60,0)'],
        [1, 'rgba(255,190,90,0.9)'],
      ],
    );
    pen.fillRect(0, 0.75 * h, w, 0.25 * h);
    greenHill(pen, 0.95 * w, 0.3 * h, 0.12 * w);
    pen.save();
    pen.fillStyle = '#fffbe8';
    // The glow belongs to the pen, not to one shape, so without the surrounding `save` and
    // `restore` later shapes would glow too.
    pen.shadowBlur = 0.05 * h;
    pen.shadowColor = 'rgba(255,240,200,1)';
    for (const k of [-1, 1]) {
      const x = (share: number) => w * (0.5 + share * k);
      pen.beginPath();
      pen.moveTo(x(0.08), 0.38 * h);
      pen.quadraticCurveTo(x(0.2), 0.18 * h, x(0.36), 0.2 * h);
      pen.quadraticCurveTo(x(0.26), 0.42 * h, x(0.08), 0.38 * h);
      pen.fill();
    }
    pen.restore();
  },
  warpHaze(pen, w, h) {
    pen.fillStyle = radial(pen, 0.5 * w, 0.6 * h, 0, 0.7 * w, [
      [0, 'rgba(255,255,255,0.9)'],
      [0.3, 'rgba(255,140,220,0.8)'],
      [0.7, 'rgba(240,110,60,0.75)'],
      [1, 'rgba(255,80,40,0.7)'],
    ]);
    pen.fillRect(0, 0, w, h);
  },
  resumeText(pen, w, h) {
    gameTitle(pen, w, h);
    // A nearly opaque veil over the title screen, which therefore has to be painted before it.
    ground(pen, w, h, 'rgba(14,22,30,0.92)');
    const text = inLanguage([
      'Нажмите любую клавишу, чтобы продолжить искать себя',
      'Press any key to go on looking for yourself',
    ]);
    write(pen, text, w / 2, 0.56 * h, 0.05 * h, '#e8eef4', { weight: '600' });
  },
  /** The film's own name, on a sound hole. There is room for crossed guns behind it. */
  logo(pen, w, h) {
    clear(pen, w, h);
    const [cx, cy, r] = [w / 2, 0.46 * h, 0.33 * h];
    ellipse(pen, cx, cy, r * 1.07, r * 1.07, ORANGE_DK);
    ellipse(pen, cx, cy, r, r, '#e8822a');
    ellipse(pen, cx, cy, r * 0.84, r * 0.84, '#f8dca0');
    ellipse(pen, cx, cy, r * 0.78, r * 0.78, '#241408');
    for (let string = 0; string < 6; string++) {
      // Six strings spread evenly from half a radius left of the middle to half a radius right,
      // growing thinner from 5 to 2.5.
      const x = cx + (string - 2.5) * r * 0.2;
      pen.strokeStyle = '#f2e6c8';
      pen.lineWidth = 5 - string * 0.5;
      pen.beginPath();
      pen.moveTo(x, cy - r * 1.04);
      if (string === 5) {
        // This one will not last.
        pen.lineTo(x, cy - r * 0.3);
        pen.bezierCurveTo(x, cy - r * 0.1, x + r * 0.5, cy - r * 0.2, x + r * 0.3, cy - r * 0.5);
      } else pen.lineTo(x, cy + r * 1.04);
      pen.stroke();
    }
    // Both languages need the upright bar, since the two halves are fitted and placed separately.
    // Without it the second would be undefined, and the cast would hide that from the type
    // checker.
    const [first, second] = inLanguage(['УРОК|ГИТАРЫ', 'GUITAR|LESSON']).split('|') as [string, string];
    const top = fit(pen, first, 0.44 * w, 0.19 * h);
    outlined(pen, first, cx, 0.37 * h, ORANGE, '#3a1606', 0.22 * top);
    const low = fit(pen, second, 0.66 * w, 0.2 * h);
    outlined(pen, second, cx, 0.56 * h, ORANGE, '#3a1606', 0.22 * low);
    pen.fillStyle = '#3a1606';
    pen.fillRect(0.2 * w, 0.83 * h, 0.6 * w, 0.1 * h);
    const small = inLanguage(['девять наёмников · ноль закончили', 'nine mercenaries · none finished']);
    write(pen, small, cx, 0.883 * h, fit(pen, small, 0.56 * w, 0.07 * h, '700', SANS), '#f8dca0');
  },
  iris(pen, w, h) {
    ground(pen, w, h, '#000000');
    // From here paint erases, and just its opacity counts: the hole is full out to 0.36 of the
    // height and softens until 0.375. Its middle is at 0.46 and 0.52 of the card, not at the
    // centre, which matters to whoever moves or scales it.
    pen.globalCompositeOperation = 'destination-out';
    pen.fillStyle = radial(pen, 0.46 * w, 0.52 * h, 0.36 * h, 0.375 * h, [
      [0, '#000000'],
      [1, 'rgba(0,0,0,0)'],
    ]);
    pen.beginPath();
    pen.arc(0.46 * w, 0.52 * h, 0.38 * h, 0, 2 * Math.PI);
    pen.fill();
    // Left in the erasing mode, the pen would go on cutting holes with whatever it painted next.
    pen.globalCompositeOperation = 'source-over';
  },
  /** Somebody wants a doctor. */
  salvik(pen, w, h) {
    clear(pen, w, h);
    ellipse(pen, w / 2, 0.44 * h, 0.44 * w, 0.4 * h, '#1a1a1a');
    polygon(
      pen,
      [
        [0.38 * w, 0.76 * h],
        [0.62 * w, 0.76 * h],
        [0.5 * w, 0.98 * h],
      ],
      '#1a1a1a',
    );
    ellipse(pen, w / 2, 0.44 * h, 0.38 * w, 0.34 * h, '#f6f2ea');
    pen.fillStyle = '#d8281e';
    // Both bars of the cross are centred on 0.5 and 0.44, the middle of the bubble.
    pen.fillRect(0.42 * w, 0.2 * h, 0.16 * w, 0.48 * h);
    pen.fillRect(0.26 * w, 0.36 * h, 0.48 * w, 0.16 * h);
  },
  /** An imp that is sorry about the sound. */
  imp(pen, w, h) {
    clear(pen, w, h);
    // Feelers come first, so that the head and its outline are laid over their roots.
    impAntennae(pen, w / 2, 0.6 * h, 0.3 * w);
    impHeadPath(pen, w / 2, 0.6 * h, 0.3 * w);
    pen.fillStyle = '#8a3ab8';
    pen.fill();
    pen.strokeStyle = '#141414';
    pen.lineWidth = 0.02 * w;
    pen.stroke();
    for (const k of [-1, 1]) {
      ellipse(pen, w * (0.5 + 0.11 * k), 0.56 * h, 0.06 * w, 0.07 * h, '#fff8d8');
      ellipse(pen, w * (0.5 + 0.11 * k), 0.58 * h, 0.02 * w, 0.03 * h, '#141414');
    }
    // Canvas angles run clockwise, so 1.2 to 1.8 pi is the upper part of the circle: the mouth
    // bends downwards at its ends.
    arc(pen, w / 2, 0.78 * h, 0.08 * w, 1.2 * Math.PI, 1.8 * Math.PI, '#141414', 0.02 * w);
  },

  // ── Displays ──

  scope(pen, w, h) {
    ground(pen, w, h, '#000000');
    pen.globalCompositeOperation = 'destination-out';
    ellipse(pen, w / 2, h / 2, 0.46 * h, 0.46 * h, '#000000');
    // Back to ordinary painting before the shade and the cross hairs, which would otherwise be
    // erased from the glass instead of drawn on it.
    pen.globalCompositeOperation = 'source-over';
    pen.fillStyle = radial(pen, w / 2, h / 2, 0.3 * h, 0.47 * h, [
      [0, 'rgba(0,0,0,0)'],
      [1, 'rgba(0,0,0,0.9)'],
    ]);
    pen.beginPath();
    pen.arc(w / 2, h / 2, 0.47 * h, 0, 2 * Math.PI);
    pen.fill();
    pen.fillStyle = '#000000';
    pen.fillRect(w / 2 - 0.46 * h, h / 2 - 1, 0.92 * h, 2);
    pen.fillRect(w / 2 - 1, 0.04 * h, 2, 0.92 * h);
  },
  heartMask(pen, w, h) {
    ground(pen, w, h, '#000000');
    pen.globalCompositeOperation = 'destination-out';
    // `heart` sets no colour of its own; while erasing, an opaque fill of whatever colour does the
    // same.
    heart(pen, w / 2, 0.47 * h, 0.2 * w);
    pen.globalCompositeOperation = 'source-over';
  },
  gauge(pen, w, h) {
    clear(pen, w, h);
    const [x, y, r] = [0.84 * w, 0.83 * h, 0.12 * h];
    ellipse(pen, x, y, r, r, '#141414');
    arc(pen, x, y, 1.18 * r, 1.05 * Math.PI, 1.6 * Math.PI, '#d8d8d8', 0.12 * r);
    // Starts 0.02 pi after the grey arc ends, which leaves a narrow gap between the two parts of
    // the dial.
    arc(pen, x, y, 1.18 * r, 1.62 * Math.PI, 1.95 * Math.PI, '#e8a02a', 0.12 * r);
    pen.fillStyle = '#d8d8d8';
    pen.fillRect(x - 0.35 * r, y - 0.2 * r, 0.7 * r, 0.4 * r);
  },
  missionFailed(pen, w, h) {
    clear(pen, w, h);
    const lines: readonly TextPair[] = [
      ['Загрузить момент, когда гитара была целой', 'Load the last moment with a whole guitar'],
      ['Начать урок заново', 'Restart the lesson'],
      ['Выйти в люди', 'Exit to the real world'],
    ];
    const left = { align: 'left' } as const;
    const heading = inLanguage(['УРОК ПРОВАЛЕН', 'LESSON FAILED']);
    write(pen, heading, 0.08 * w, 0.68 * h, 0.055 * h, '#e8261e', left);
    for (const [at, line] of lines.entries())
      write(pen, inLanguage(line), 0.1 * w, h * (0.76 + 0.045 * at), 0.03 * h, '#f2f2f2', left);
  },

  // ── Dirt and light ──

  inkWipe(pen, w, h) {
    clear(pen, w, h);
    const g = rand(77);
    for (let stain = 0; stain < 26; stain++)
      ellipse(pen, g() * w, g() * h, w * (0.04 + 0.12 * g()), h * (0.03 + 0.1 * g()), '#0c0c08', Math.PI * g());
  },
  ink(pen, w, h) {
    clear(pen, w, h);
    const g = rand(91);
    ellipse(pen, w / 2, h / 2, 0.3 * w, 0.3 * w, '#0a0806');
    for (let drop = 0; drop < 40; drop++) {
      // Drops begin at 0.25 of the width, inside the central blot of 0.3, so the nearer ones grow
      // together with it and the farther ones stand free.
      const [angle, far] = [2 * Math.PI * g(), w * (0.25 + 0.22 * g())];
      const radius = w * (0.01 + 0.05 * g());
      ellipse(pen, w / 2 + far * Math.cos(angle), h / 2 + far * Math.sin(angle), radius, radius, '#0a0806');
    }
  },
  streaks(pen, w, h) {
    ground(pen, w, h, '#000000');
    const g = rand(17);
    adding(pen, () => {
      for (let stroke = 0; stroke < 140; stroke++) {
        const [angle, from] = [2 * Math.PI * g(), 0.08 + 0.3 * g()];
        const to = from + 0.2 + 0.6 * g();
        // Distances are taken as shares of width and height separately, so the empty middle is an
        // oval in the proportions of the frame. Past 0.5 a streak can leave the picture.
        const at = (far: number) => [w / 2 + far * w * Math.cos(angle), h / 2 + far * h * Math.sin(angle)] as const;
        // The gradient runs along the stroke itself, from nothing at the inner end to its
        // brightest at the outer one.
        pen.strokeStyle = course(
          pen,
          [...at(from), ...at(to)],
          [
            [0, 'rgba(255,255,255,0)'],
            [1, `rgba(255,255,255,${0.2 + 0.5 * g()})`],
          ],
        );
        pen.lineWidth = 1 + 6 * g();
        pen.beginPath();
        pen.moveTo(...at(from));
        pen.lineTo(...at(to));
        pen.stroke();
      }
    });
  },
  glitch(pen, w, h) {
    ground(pen, w, h, '#000000');
    const g = rand(27);
    for (let bar = 0; bar < 18; bar++) {
      const [y, high] = [h * g(), 2 + 10 * g()];
      pen.fillStyle = g() < 0.5 ? 'rgb(60,110,255)' : 'rgb(200,220,255)';
      pen.fillRect(0.3 * w * g(), y, w * (0.3 + 0.7 * g()), high);
    }
  },
  scratches(pen, w, h) {
    clear(pen, w, h);
    const g = rand(31);
    for (let line = 0; line < 9; line++) {
      pen.fillStyle = g() < 0.6 ? 'rgba(255,250,235,1)' : 'rgba(60,40,20,1)';
      pen.fillRect(w * g(), 0, 1 + 1.5 * g(), h);
    }
    pen.fillStyle = 'rgba(30,20,10,1)';
    for (let speck = 0; speck < 40; speck++) pen.fillRect(w * g(), h * g(), 2, 2);
  },
  purpleEnergy(pen, w, h) {
    ground(pen, w, h, '#000000');
    const g = rand(57);
    adding(pen, () => {
      for (let spot = 0; spot < 26; spot++) {
        const [angle, far, radius] = [2 * Math.PI * g(), w * (0.15 + 0.3 * g()), w * (0.05 + 0.08 * g())];
        // Kept as bare numbers so that both stops have the same hue and differ in opacity alone.
        const colour = g() < 0.5 ? '255,120,255' : '170,90,255';
        pen.fillStyle = radial(pen, w / 2 + far * Math.cos(angle), h / 2 + far * Math.sin(angle), 0, radius, [
          [0, `rgb(${colour})`],
          [1, `rgba(${colour},0)`],
        ]);
        // The whole frame can be filled for each spot, because beyond its radius the gradient is
        // fully transparent and adds nothing.
        pen.fillRect(0, 0, w, h);
      }
    });
  },
};
