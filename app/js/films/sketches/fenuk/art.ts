// Cards that fill the frame, in its own units: 640 by 480 from the upper left corner.
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

/**
 * The cards in TITLES use these units for their places and take no size of their own, so the pen
 * has to be scaled to 640 by 480 beforehand.
 */
export const TW = 640;
export const TH = 480;
export const SANS = 'Arial, "Liberation Sans", sans-serif';
export const SERIF = 'Georgia, "Liberation Serif", serif';
export const PRINT = '"Comic Sans MS", "Comic Neue", "Segoe Print", Verdana, sans-serif';
/**
 * Ends with the whole SANS list, so text still gets a plain face where the narrow ones are not
 * installed.
 */
export const POSTER = `Impact, "Arial Narrow", ${SANS}`;

type Pen = CanvasRenderingContext2D;

interface Words {
  font: string;
  colour: string;
  align?: CanvasTextAlign;
  baseline?: CanvasTextBaseline;
  /** Stretches the letters. */
  wide?: number;
  /**
   * Works like `wide` in the other direction. Both count from the anchor, so a stretched text
   * keeps its place.
   */
  high?: number;
  /** Leans them, as a share of their height. */
  shear?: number;
}

/**
 * Draws one line of text without leaving traces on the pen. A shadow set by the caller still
 * applies, because save keeps the current state and only restore drops what was changed here.
 */
function write(pen: Pen, text: string, x: number, y: number, words: Words): void {
  const { font, colour, align = 'center', baseline = 'middle', wide = 1, high = 1, shear = 0 } = words;
  pen.save();
  pen.translate(x, y);
  // Moving to x, y first and drawing at 0, 0 makes the stretch and the lean happen about the
  // anchor. Up is negative, so a negative shear leans to the right: with -0.18, a point 50 above
  // the anchor moves 9 to the right.
  pen.transform(wide, 0, shear, high, 0, 0);
  pen.font = font;
  pen.fillStyle = colour;
  pen.textAlign = align;
  pen.textBaseline = baseline;
  pen.fillText(text, 0, 0);
  pen.restore();
}

/** Letters with so much air between them, around a middle. */
export function spaced(pen: Pen, text: string, x: number, y: number, gap: number): void {
  // Font, colour and baseline are taken from the pen as they are, so set them before the call.
  // Only the alignment is changed, and it is put back at the end.
  const align = pen.textAlign;
  const widths = [...text].map((letter) => pen.measureText(letter).width);
  // The gaps lie between letters only, one fewer than there are letters. Two letters of 20 with a
  // gap of 9 make 49, so the first starts 24.5 left of x and the second 29 further on.
  let left = x - (widths.reduce((sum, width) => sum + width, 0) + gap * (widths.length - 1)) / 2;
  pen.textAlign = 'left';
  [...text].forEach((letter, at) => {
    pen.fillText(letter, left, y);
    left += widths[at]! + gap;
  });
  pen.textAlign = align;
}

/**
 * Covers the whole card, so it has to come before anything else that is drawn on it.
 */
const ground = (pen: Pen, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, TW, TH);
};

/** Every line of it is true of both. */
const biography = [
  'МЯГКИЙ, ЕСЛИ СОГРЕТЬ.',
  'ТЯНЕТСЯ К ЛЮДЯМ.',
  'ЛИПНЕТ К ЧУЖОМУ.',
  'ПУСКАЕТ ПУЗЫРИ.',
  'НАЙДЕН ПОД СТОЛОМ.',
  'ВТОРОЙ РАЗ НИКТО НЕ БЕРЁТ.',
];
/**
 * Returns a painter, so two cards can share a layout and differ only in the surname.
 */
const bobsCard =
  (surname: string): TexturePainter =>
  (pen) => {
    ground(pen, '#f2f0ea');
    const name = { font: `900 54px ${POSTER}`, colour: '#141414', wide: 0.86 };
    write(pen, 'ЯШКА', 470, 100, name);
    write(pen, surname, 470, 160, name);
    // The six lines stand 38 apart from 264 down to 454, which leaves no room for a seventh above
    // the lower edge at 480.
    biography.forEach((line, at) => {
      write(pen, line, 64, 264 + 38 * at, { font: `bold 30px ${SANS}`, colour: '#141414', align: 'left', wide: 0.78 });
    });
  };

/** The notice of a game in which one had better not be seen. */
function noticed(pen: Pen): void {
  pen.save();
  pen.translate(0.38 * TW, 330);
  // Set once for the eye and the words alike, and dropped by the restore at the end.
  pen.shadowColor = 'rgba(0,0,0,0.85)';
  pen.shadowBlur = 10;
  pen.strokeStyle = '#fff';
  pen.lineWidth = 6;
  pen.beginPath();
  pen.moveTo(-62, 0);
  // A quadratic curve gets only half as far as its control point, so 52 puts the lids 26 from the
  // middle. The white with its radius of 20 fits between them.
  pen.quadraticCurveTo(0, -52, 62, 0);
  pen.quadraticCurveTo(0, 52, -62, 0);
  pen.stroke();
  for (const [radius, colour] of [
    [20, '#fff'],
    [9, '#1a1a1a'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(0, 0, radius, 0, 2 * Math.PI);
    pen.fill();
  }
  write(pen, 'ВАС ЗАМЕТИЛИ', 0, 82, { font: `40px ${SANS}`, colour: '#fff', wide: 0.8 });
  pen.restore();
}

/**
 * Paints from back to front: sky, table, old gum, then the fresh piece with its face. Moving a
 * step up would hide it under a later one.
 */
function gumPicture(pen: Pen): void {
  const sky = pen.createLinearGradient(0, 0, 0, TH);
  sky.addColorStop(0, '#bfe6f2');
  sky.addColorStop(1, '#fdf0c8');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, TW, TH);
  // The lower side of a table, and what generations have left there.
  pen.fillStyle = '#9a6a3c';
  pen.fillRect(0, 0, TW, 118);
  pen.fillStyle = '#6e4826';
  pen.fillRect(0, 108, TW, 14);
  // The seed is fixed, so the grain is the same whenever the card is painted. One more call of g
  // before or inside the loop would change the lines that follow.
  const g = rand(9);
  pen.strokeStyle = 'rgba(80,48,20,0.4)';
  pen.lineWidth = 3;
  for (let at = 0; at < 7; at++) {
    pen.beginPath();
    pen.moveTo(0, 10 + at * 14 + g() * 6);
    // The bends stay above 110 and the ends at 100 or less, so the grain does not run out of the
    // wood into the sky.
    pen.bezierCurveTo(200, g() * 110, 420, g() * 110, TW, 10 + at * 14);
    pen.stroke();
  }
  // Here w and h are half the width and half the height, since ellipse takes radii.
  const blob = (x: number, y: number, w: number, h: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x, y, w, h, 0, 0, 2 * Math.PI);
    pen.fill();
  };
  blob(90, 122, 34, 16, '#8cc7a0');
  blob(560, 122, 26, 13, '#e8d98a');
  pen.fillStyle = '#f27aa6';
  pen.beginPath();
  // The strand starts at 110, inside the table edge, which reaches down to 122. So it seems to be
  // stuck there, with no gap.
  pen.moveTo(212, 110);
  pen.bezierCurveTo(250, 190, 230, 240, 250, 320);
  pen.bezierCurveTo(262, 420, 392, 420, 404, 318);
  pen.bezierCurveTo(412, 240, 400, 180, 446, 110);
  pen.closePath();
  pen.fill();
  blob(328, 330, 78, 70, '#f58db4');
  blob(300, 296, 20, 13, '#ffd0e2');
  // It has kept the pirate's face, and his patch.
  blob(298, 330, 10, 13, '#2a1420');
  blob(356, 328, 21, 17, '#1a1014');
  pen.strokeStyle = '#1a1014';
  pen.lineWidth = 6;
  pen.beginPath();
  // The strap runs through the patch: at x 356 it has come down to about 326, and the middle of
  // the patch is at 328.
  pen.moveTo(254, 286);
  pen.lineTo(408, 346);
  pen.stroke();
  pen.lineWidth = 7;
  pen.strokeStyle = '#8a2a52';
  pen.beginPath();
  // Angles grow clockwise on a canvas, so this is the lower part of the circle, a smile. The ends
  // differ by 0.1, which makes it slightly crooked.
  pen.arc(322, 352, 26, 0.25, Math.PI - 0.35);
  pen.stroke();
}

/**
 * Painters by name. The key is typed as any string, so a misspelt name is not caught by the
 * compiler and finds nothing. Some cards fill the whole area, while others, such as pykh, news,
 * vas and caption, draw only their own part and leave the rest as it was.
 */
export const TITLES: Readonly<Record<string, TexturePainter>> = {
  pykh(pen) {
    write(pen, 'Production', TW / 2, 112, { font: `bold 26px ${SANS}`, colour: '#c8c4c0' });
    write(pen, 'ПЫХ', TW / 2, 200, { font: `900 76px ${POSTER}`, colour: '#e01c1c', shear: -0.18 });
    pen.fillStyle = '#060406';
    // Five dark bars from 174 to 226, laid over the finished word so that they cut its letters
    // into stripes.
    for (let at = 0; at < 5; at++) pen.fillRect(TW / 2 - 90, 200 - 26 + 13 * at, 180, 2);
    // spaced takes its looks from the pen, so they are set here and not passed along. The font has
    // to be set first, because the letters are measured with it.
    pen.font = `bold 24px ${SANS}`;
    pen.fillStyle = '#c8c4c0';
    pen.textBaseline = 'middle';
    spaced(pen, 'Center', TW / 2, 292, 9);
  },
  news(pen) {
    pen.fillStyle = '#fff';
    pen.fillRect(118, 150, 404, 100);
    const headline = { font: `bold 21px ${SANS}`, colour: '#141414', align: 'left' } as const;
    write(pen, 'Россия начнёт поставлять', 134, 174, headline);
    write(pen, 'топинамбур в Китай', 134, 200, headline);
    write(pen, 'Сотрудничество открывает новые торговые возможности', 134, 234, {
      font: `11px ${SANS}`,
      colour: '#3a3a3a',
      align: 'left',
    });
  },
  vas: noticed,
  caption(pen) {
    pen.fillStyle = '#e8b830';
    pen.fillRect(272, 50, 206, 58);
    const words = { font: `bold 21px ${POSTER}`, colour: '#5a1810' };
    write(pen, '«МЫ НЕ СИДИМ,', 375, 67, words);
    write(pen, 'СЛОЖА РУКИ»', 375, 92, words);
  },
  rzhu(pen) {
    ground(pen, '#fff');
    // The three sizes differ widely, so each y is where the letters stand and not their middle.
    const place = { align: 'left', baseline: 'alphabetic' } as const;
    write(pen, 'РЖУ', 96, 152, { font: `bold 118px ${SANS}`, colour: '#0c0c0c', high: 1.1, ...place });
    write(pen, '6', 506, 176, { font: `bold 170px ${POSTER}`, colour: '#0c0c0c', ...place });
    write(pen, 'шоу', 300, 236, { font: `bold 66px ${PRINT}`, colour: '#e01010', ...place });
  },
  yuklBig(pen) {
    // The glow reaches its last colour at 384 from the middle, and the corners, 400 away, simply
    // keep it.
    const glow = pen.createRadialGradient(TW / 2, TH / 2, 40, TW / 2, TH / 2, 0.6 * TW);
    glow.addColorStop(0, '#7a1020');
    glow.addColorStop(1, '#2a0408');
    pen.fillStyle = glow;
    pen.fillRect(0, 0, TW, TH);
    pen.save();
    pen.strokeStyle = '#ff5a78';
    pen.lineWidth = 46;
    pen.shadowColor = '#ff4060';
    pen.shadowBlur = 40;
    pen.beginPath();
    // The ring is wider than the card, so only its upper and lower arcs are seen. They are 220
    // from the middle line at the centre and about 142 at the side edges.
    pen.ellipse(TW / 2, TH / 2, 420, 220, 0, 0, 2 * Math.PI);
    pen.stroke();
    pen.restore();
    pen.fillStyle = 'rgba(255,210,220,0.25)';
    // Drawn after the restore, so the band has no glow of its own. The letters set up theirs
    // afterwards and lie on top.
    pen.fillRect(0, TH / 2 - 120, TW, 240);
    pen.save();
    pen.shadowColor = '#fff';
    pen.shadowBlur = 30;
    write(pen, 'ЮКЛ', TW / 2, TH / 2 + 10, { font: `bold 230px ${SANS}`, colour: '#fff8fa' });
    pen.restore();
  },
  bobsOld: bobsCard('ПИРАТОВ'),
  bobs: bobsCard('ЖВАЧКИН'),
  gum: gumPicture,
  /** The name of the show, as large as it thinks of itself. */
  cumBig(pen) {
    const g = rand(31);
    // From here on 0, 0 is the middle of the card, which the rays, the dots and the turned plate
    // all count from.
    pen.translate(TW / 2, TH / 2);
    // Rays of a fairground behind a telephone handset that is off its hook.
    for (let at = 0; at < 24; at++) {
      // There are 24 wedges of 15 degrees. The number has to be even, or the first and the last
      // would have the same colour side by side.
      pen.fillStyle = at % 2 ? '#f0a81e' : '#d8361c';
      pen.beginPath();
      pen.moveTo(0, 0);
      // The corners of the card are 400 from the middle. The outer side of a wedge is straight and
      // comes in to about 416, so a length of 420 still covers them.
      pen.lineTo(Math.cos((at * Math.PI) / 12) * 420, Math.sin((at * Math.PI) / 12) * 420);
      pen.lineTo(Math.cos(((at + 1) * Math.PI) / 12) * 420, Math.sin(((at + 1) * Math.PI) / 12) * 420);
      pen.fill();
    }
    for (let at = 0; at < 70; at++) {
      pen.fillStyle = `rgba(255,246,200,${0.3 + 0.6 * g()})`;
      pen.beginPath();
      // An end angle of 7 is more than a full turn, which canvas draws as a closed circle.
      pen.arc((g() - 0.5) * TW, (g() - 0.5) * TH, 1 + 3 * g(), 0, 7);
      pen.fill();
    }
    // Only what follows is tilted; the rays and dots are already painted.
    pen.rotate(-0.07);
    pen.fillStyle = '#1c1030';
    pen.beginPath();
    pen.roundRect(-292, -104, 584, 208, 30);
    pen.fill();
    pen.strokeStyle = '#fff3c0';
    pen.lineWidth = 7;
    pen.stroke();
    // Outlines the name in black, shifted by 4 and 5, and then fills it unshifted, so the outline
    // is heavier below and to the right, like a shadow. Round joins keep the thick stroke from
    // growing spikes at sharp corners.
    const name = (text: string, y: number, size: number, colour: string) => {
      pen.font = `900 ${size}px ${POSTER}`;
      pen.lineJoin = 'round';
      pen.textAlign = 'center';
      pen.textBaseline = 'middle';
      pen.strokeStyle = '#000';
      pen.lineWidth = 12;
      pen.strokeText(text, 4, y + 5);
      pen.fillStyle = colour;
      pen.fillText(text, 0, y);
    };
    name('НЕ ПЕРЕКЛЮЧАЙ', -36, 58, '#ffe14a');
    name('МЫ УЗНАЕМ', 52, 58, '#fff');
  },
  warning(pen) {
    ground(pen, '#101c5a');
    pen.strokeStyle = '#e8ecff';
    pen.lineWidth = 5;
    pen.strokeRect(22, 22, TW - 44, TH - 44);
    const line = { font: `bold 39px ${SANS}`, colour: '#f4f6ff', wide: 0.86 };
    write(pen, 'ПЕРЕДАЧА СНЯТА', TW / 2, 110, line);
    write(pen, 'СКРЫТОЙ КАМЕРОЙ.', TW / 2, 160, line);
    // The spread comes first so that the colour after it replaces the common one.
    write(pen, 'КАМЕРА НЕ ЗНАЛА.', TW / 2, 250, { ...line, colour: '#ffd84a' });
    write(pen, 'Зоя, закройте воду.', TW / 2, 370, { font: `italic 27px ${SERIF}`, colour: '#c8d0ff' });
  },
  fin(pen) {
    // The screen stays to be seen behind it.
    ground(pen, 'rgba(10,8,16,0.72)');
    write(pen, 'КОНЕЦ', TW / 2, 190, { font: `900 118px ${POSTER}`, colour: '#ffe14a' });
    write(pen, 'Оба носка были правы.', TW / 2, 310, { font: `italic 33px ${SERIF}`, colour: '#f4f0e8' });
    write(pen, 'ПЫХ Center, 4 июля 1984', TW / 2, 420, { font: `bold 18px ${SANS}`, colour: '#8a8698' });
  },
  star(pen) {
    // A golden frame with a hole for whoever is honoured.
    const gold = pen.createLinearGradient(0, 0, TW, TH);
    for (const [at, colour] of [
      [0, '#f8e08a'],
      [0.3, '#b8842a'],
      [0.55, '#fbeaa8'],
      [1, '#9a6a1e'],
    ] as const)
      gold.addColorStop(at, colour);
    pen.fillStyle = gold;
    pen.beginPath();
    pen.rect(0, 0, TW, TH);
    // The ellipse lies inside the rectangle in one path. By the even-odd rule its inside counts
    // twice and stays empty, so what is behind the card shows through.
    pen.ellipse(TW / 2, 212, 232, 178, 0, 0, 2 * Math.PI, true);
    pen.fill('evenodd');
    pen.strokeStyle = '#5a3a10';
    pen.lineWidth = 5;
    pen.beginPath();
    // The radii are 4 larger than those of the hole. With a stroke of 5 the rim runs just outside
    // the edge and ends at 396.5, above the plate that begins at 398.
    pen.ellipse(TW / 2, 212, 236, 182, 0, 0, 2 * Math.PI);
    pen.stroke();
    pen.fillStyle = '#3a1418';
    pen.fillRect(70, 398, 500, 62);
    write(pen, 'НОС. ОСТАЛЬНОЙ АРТИСТ В ПУТИ', TW / 2, 430, {
      font: `bold 27px ${SANS}`,
      colour: '#ffe9a8',
      wide: 0.9,
    });
  },
};

/** The mark of the channel in a corner. Mirrored, it reads backwards, and nobody has complained. */
export const cornerLogo =
  (isMirrored = false): TexturePainter =>
  (pen, w, h) => {
    pen.save();
    // The logo is designed on 160 by 80 and scaled to whatever size it is given. Another
    // proportion than 2 to 1 would distort it.
    pen.scale(w / 160, h / 80);
    // Turns x into 160 - x, so the mirrored logo stays in the same area. It has to come before the
    // drawing to affect it.
    if (isMirrored) pen.transform(-1, 0, 0, 1, 160, 0);
    pen.strokeStyle = '#9cc4e8';
    pen.lineWidth = 6;
    pen.beginPath();
    pen.ellipse(80, 40, 72, 36, 0, 0, 2 * Math.PI);
    pen.stroke();
    pen.fillStyle = '#2c4c86';
    pen.beginPath();
    pen.moveTo(14, 22);
    pen.lineTo(146, 22);
    pen.quadraticCurveTo(156, 40, 146, 58);
    pen.lineTo(14, 58);
    pen.quadraticCurveTo(4, 40, 14, 22);
    pen.fill();
    pen.font = `bold 36px ${SANS}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.strokeStyle = '#1a2a50';
    pen.lineWidth = 3;
    // The outline goes first and the white over it, which hides the inner half of the stroke and
    // keeps the letters from getting thinner.
    pen.strokeText('ЮКЛ', 80, 42);
    pen.fillStyle = '#fff';
    pen.fillText('ЮКЛ', 80, 42);
    pen.restore();
  };

/** The picture through the glasses of somebody who has just woken up. */
export const rims: TexturePainter = (pen, w, h) => {
  // Leaves the canvas transparent, so that only the rims cover the picture beneath.
  pen.clearRect(0, 0, w, h);
  pen.strokeStyle = '#141210';
  pen.lineCap = 'round';
  // The numbers are shares of the width and height, followed by two angles. The middle of both
  // ellipses lies left of the picture, and the angles keep only their right side, so the rims
  // bulge in to about a third of the width.
  for (const [width, x, y, rx, ry, from, to] of [
    [0.05, -0.1, 0.55, 0.42, 0.75, -1.2, 1.25],
    [0.02, -0.02, 0.52, 0.42, 0.72, -1.1, 1.1],
  ] as const) {
    pen.lineWidth = width * w;
    pen.beginPath();
    pen.ellipse(x * w, y * h, rx * w, ry * h, 0.15, from, to);
    pen.stroke();
  }
};

/**
 * White lines on a transparent ground, radiating from the middle. The fixed seed gives the same
 * break every time it is painted.
 */
export const cracks: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const g = rand(121);
  pen.strokeStyle = '#fff';
  for (let ray = 0; ray < 22; ray++) {
    const way = g() * 2 * Math.PI;
    pen.lineWidth = 1 + 2.5 * g();
    let [x, y] = [w / 2, h / 2];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let step = 0; step < 6; step++) {
      // A ray keeps its way and strays by up to 0.4 radians at a step. Six steps of 0.09 come to
      // 0.54, so a fairly straight ray gets past the edge, which is half the size away.
      x += 0.09 * w * Math.cos(way + (g() - 0.5) * 0.8);
      y += 0.09 * h * Math.sin(way + (g() - 0.5) * 0.8);
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
  pen.lineWidth = 1.5;
  for (let ring = 0; ring < 4; ring++) {
    pen.beginPath();
    // Both radii follow the width, so the rings stay round on an oblong canvas. They are 0.08,
    // 0.17, 0.26 and 0.35 of it.
    pen.arc(w / 2, h / 2, (0.08 + 0.09 * ring) * w, 0, 2 * Math.PI);
    pen.stroke();
  }
};

/**
 * Adds lines to the current path and nothing more. The caller begins the path and strokes it,
 * which lets one letter be stroked twice.
 */
type Stroke = (pen: Pen) => void;
/**
 * The letters are drawn in a box 1 high and up to 0.76 wide, with 0 at the top. Size, lean and
 * place come from adekGlyphs.
 */
const letters: readonly Stroke[] = [
  (pen) => {
    pen.moveTo(0, 1);
    pen.lineTo(0.36, 0);
    pen.lineTo(0.72, 1);
    pen.moveTo(0.2, 0.64);
    pen.lineTo(0.52, 0.64);
  },
  (pen) => {
    pen.moveTo(0, 0);
    pen.lineTo(0.38, 0);
    pen.quadraticCurveTo(0.76, 0, 0.76, 0.5);
    pen.quadraticCurveTo(0.76, 1, 0.38, 1);
    pen.lineTo(0, 1);
    pen.closePath();
  },
  (pen) => {
    pen.moveTo(0.74, 0);
    pen.lineTo(0, 0);
    pen.lineTo(0, 1);
    pen.lineTo(0.74, 1);
    pen.moveTo(0, 0.5);
    pen.lineTo(0.56, 0.5);
  },
  (pen) => {
    pen.moveTo(0, 0);
    pen.lineTo(0, 1);
    pen.moveTo(0.72, 0);
    pen.lineTo(0.08, 0.52);
    pen.lineTo(0.74, 1);
  },
];

/** Who made the lorry. Hollow letters are cut out of the ground, so they want a canvas of their own. */
export function adekGlyphs(pen: Pen, x: number, y: number, s: number, mode: 'outline' | 'full' = 'full'): void {
  pen.save();
  // The lean starts at the top, which stays at x, and moves the foot of a letter left by 0.22 of
  // its height.
  pen.transform(1, 0, -0.22, 1, x, y);
  pen.lineJoin = 'miter';
  pen.lineCap = 'butt';
  letters.forEach((letter, at) => {
    pen.save();
    // The letters start 1.02 * s apart, so the fourth begins at 3.06 * s. The step is taken before
    // the scaling, hence the s in it.
    pen.translate(1.02 * s * at, 0);
    pen.scale(s, s);
    pen.beginPath();
    letter(pen);
    // The pen is scaled by s, so widths are shares of the height: with s 100, 0.19 gives a stroke
    // of 19.
    pen.lineWidth = mode === 'outline' ? 0.2 : 0.19;
    pen.stroke();
    if (mode === 'outline') {
      // The same path is stroked again, half as wide, and erases instead of painting. Of the 0.2 a
      // wall of 0.05 remains on either side.
      pen.globalCompositeOperation = 'destination-out';
      pen.lineWidth = 0.1;
      pen.stroke();
    }
    // Also brings back normal painting, without which the next letter would erase instead of being
    // drawn.
    pen.restore();
  });
  pen.restore();
}
