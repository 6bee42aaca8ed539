// What is printed on everything that he sells. His face is on all of it.
import { soft } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { said } from './words.ts';

type Pen = CanvasRenderingContext2D;
/** Font and alignment; with a stroke, its outline lies under the letters. */
export function text(
  ctx: Pen,
  wording: string,
  x: number,
  y: number,
  font: string,
  fill: string,
  align: CanvasTextAlign = 'left',
  stroke?: readonly [colour: string, width: number],
): void {
  // Outline and letters are drawn from this one string, so they can't differ in wording.
  const str = said(wording);
  ctx.font = font;
  ctx.textAlign = align;
  ctx.textBaseline = 'middle';
  if (stroke) {
    // Sharp joins would make a wide outline stick out in spikes at the corners of letters.
    ctx.lineJoin = 'round';
    [ctx.strokeStyle, ctx.lineWidth] = stroke;
    // A stroke is centred on the edge of a letter and the fill then covers its inner half, so a
    // width of 16 shows as about 8 outside.
    ctx.strokeText(str, x, y);
  }
  ctx.fillStyle = fill;
  ctx.fillText(str, x, y);
}

const bold = (size: number) => `900 ${size}px "Arial Black", Arial, sans-serif`;
const plain = (size: number) => `600 ${size}px Arial, sans-serif`;

/** The maker, in a hat for the season. */
export function portrait(
  ctx: Pen,
  x: number,
  y: number,
  r: number,
  mood: 'proud' | 'wink' | 'worried' = 'proud',
): void {
  // Positions and radii are in units of r, measured from the centre of the face: with r = 60, a dx
  // of 0.42 is 25.2 to the right.
  const dot = (dx: number, dy: number, rx: number, ry: number, colour: string, from = 0, to = 2 * Math.PI) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.ellipse(x + dx * r, y + dy * r, rx * r, ry * r, 0, from, to);
    ctx.fill();
  };
  // Six numbers: start, control point, end. The curve only goes half way towards its control
  // point: a mouth with ends at 0.42 and control at 0.66 is lowest at 0.54.
  const line = (points: readonly number[], colour: string, width: number) => {
    ctx.strokeStyle = colour;
    ctx.lineWidth = width * r;
    ctx.lineCap = 'round';
    ctx.beginPath();
    ctx.moveTo(x + points[0]! * r, y + points[1]! * r);
    ctx.quadraticCurveTo(x + points[2]! * r, y + points[3]! * r, x + points[4]! * r, y + points[5]! * r);
    ctx.stroke();
  };
  // Painted from back to front in opaque colours, so the order matters: the skin leaves a rim of
  // this larger ellipse as hair, and the beard then covers the lower part of the skin.
  dot(0, 0.18, 0.92, 0.86, '#4a3222');
  dot(0, -0.08, 0.78, 0.76, '#eeb890');
  dot(0, 0.5, 0.72, 0.5, '#4a3222');
  dot(-0.42, 0.12, 0.17, 0.12, '#e8907a');
  dot(0.42, 0.12, 0.17, 0.12, '#e8907a');
  for (const side of [-1, 1]) {
    if (mood === 'wink' && side > 0) line([0.16, -0.12, 0.3, -0.22, 0.46, -0.12], '#2a1a10', 0.07);
    else {
      dot(0.3 * side, -0.12, 0.14, 0.15, '#fff');
      // The shift of 0.03 is not multiplied by side, so both pupils move the same way, to -0.27
      // and 0.33, and the eyes look in one direction.
      dot(0.3 * side + 0.03, -0.11, 0.075, 0.085, '#1c1410');
    }
    // Added at the inner end of a brow and subtracted at the outer one. As y grows downwards,
    // 'worried' raises the inner end to -0.44 and lowers the outer one to -0.24; otherwise they
    // are at -0.28 and -0.40.
    const tilt = mood === 'worried' ? -0.1 : 0.06;
    line([0.14 * side, -0.34 + tilt, 0.3 * side, -0.44, 0.47 * side, -0.34 - tilt], '#3a2416', 0.1);
  }
  dot(0, 0.1, 0.12, 0.14, '#e09a78');
  line([-0.32, 0.3, 0, 0.2, 0.32, 0.3], '#3a2416', 0.16);
  // The control point decides the mood: above the ends it pulls the corners down, below them it
  // makes a smile.
  if (mood === 'worried') line([-0.16, 0.5, 0, 0.42, 0.16, 0.5], '#f4ece0', 0.08);
  else line([-0.24, 0.42, 0, 0.66, 0.24, 0.42], '#fffaf0', 0.12);
  // A red cap with a white edge.
  ctx.fillStyle = '#c8282c';
  ctx.beginPath();
  ctx.moveTo(x - 0.78 * r, y - 0.42 * r);
  ctx.quadraticCurveTo(x - 0.3 * r, y - 1.5 * r, x + 0.9 * r, y - 1.02 * r);
  ctx.quadraticCurveTo(x + 0.55 * r, y - 0.8 * r, x + 0.78 * r, y - 0.42 * r);
  ctx.fill();
  ctx.fillStyle = '#fbf8f0';
  ctx.beginPath();
  // Reaches from -0.6 to -0.34 and so hides the lower edge of the cap at -0.42. The radius is half
  // the height, which makes the ends fully round.
  ctx.roundRect(x - 0.86 * r, y - 0.6 * r, 1.72 * r, 0.26 * r, 0.13 * r);
  ctx.fill();
  dot(0.92, -0.98, 0.16, 0.16, '#fbf8f0');
}

/**
 * Two colours do double work: ground also outlines the name, and band also outlines the words
 * beside the face. Each needs enough contrast with the letters it surrounds.
 */
interface Label {
  ground: string;
  band: string;
  ink?: string;
  name: string;
  more: string;
  /** Small print to both sides. */
  left: readonly string[];
  right: readonly string[];
  mood?: 'proud' | 'wink' | 'worried';
}
/** Runs around a can; its middle is its front. */
const around =
  ({ ground, band, ink = '#fff', name, more, left, right, mood = 'proud' }: Label): TexturePainter =>
  (ctx, w, h) => {
    ctx.save();
    // Everything below is laid out on 1024 by 256, whatever the real size of the canvas. Other
    // proportions would stretch the face and the letters; restore takes the scale back at the end.
    ctx.scale(w / 1024, h / 256);
    ctx.fillStyle = ground;
    ctx.fillRect(0, 0, 1024, 256);
    soft(ctx, 512, 110, 260, 170, '#ffffff', 0.3);
    ctx.fillStyle = band;
    ctx.fillRect(0, 0, 1024, 14);
    ctx.fillRect(0, 242, 1024, 14);
    ctx.fillRect(0, 160, 1024, 70);
    // The face runs from about 22, the top of the cap, to about 154, and so just fits between the
    // stripe that ends at 14 and the band that starts at 160.
    portrait(ctx, 512, 92, 60, mood);
    text(ctx, name, 512, 184, bold(40), ink, 'center', [ground, 9]);
    text(ctx, more, 512, 216, plain(21), ink, 'center');
    // These two stay white whatever ink is, since their outline has the colour of the band; the
    // tub has dark ink for its other words.
    text(ctx, 'ДРОМИК', 400, 60, bold(27), '#fff', 'center', [band, 8]);
    text(ctx, 'СКАЗАЛ: ДА', 634, 60, bold(22), '#fff', 'center', [band, 8]);
    // Lines are 28 apart from 38 on, so three of them stand at 38, 66 and 94.
    for (const [x, lines] of [
      [190, left],
      [836, right],
    ] as const)
      for (const [at, line] of lines.entries()) text(ctx, line, x, 38 + at * 28, plain(21), ink, 'center');
    // The price knows what it costs.
    for (let bar = 0; bar < 24; bar++) {
      // The pattern is dark, white, dark, over and over, and encodes no number. The last bar ends
      // at 1010, still inside the label.
      ctx.fillStyle = bar % 3 === 1 ? '#fff' : '#16161a';
      ctx.fillRect(948 + bar * 2.6, 172, 2.2, 44);
    }
    ctx.restore();
  };

/** Small, for jars: one word that can be read from the other end of a kitchen. */
const small =
  (ground: string, name: string, more: string, ink = '#fff'): TexturePainter =>
  (ctx, w, h) => {
    ctx.save();
    ctx.scale(w / 512, h / 256);
    ctx.fillStyle = ground;
    ctx.fillRect(0, 0, 512, 256);
    ctx.fillStyle = 'rgba(255,255,255,0.85)';
    ctx.fillRect(0, 8, 512, 8);
    ctx.fillRect(0, 240, 512, 8);
    portrait(ctx, 256, 78, 50, 'wink');
    text(ctx, name, 256, 164, bold(46), ink, 'center', ['rgba(0,0,0,0.35)', 6]);
    text(ctx, more, 256, 212, plain(25), ink, 'center');
    ctx.restore();
  };

/**
 * With satisfies, each value is checked to be a painter while the exact names of the keys stay
 * known. The painters are made on import, but draw only when they are called.
 */
export const labels = {
  canNatural: around({
    ground: '#2a6ab8',
    band: '#143a70',
    name: 'РЫБА',
    more: 'натуральная, по её словам',
    left: ['Состав: рыба, вода,', 'уверенность', 'Годна до: да'],
    right: ['Хранить подальше', 'Не трясти', 'Рыба спит'],
  }),
  canTomato: around({
    ground: '#c83a2a',
    band: '#7a1c14',
    name: 'В ТОМАТЕ',
    more: 'кто именно, секрет фирмы',
    left: ['Состав: томат,', 'не томат,', 'ещё кто-то'],
    right: ['Открывать', 'при свидетелях', 'Ключ внутри'],
    mood: 'wink',
  }),
  canDromik: around({
    ground: '#e8b030',
    band: '#8a4a10',
    name: 'ДРОМИК',
    more: 'теперь и внутри',
    left: ['Состав:', 'не скажу', '(с) Дромик'],
    right: ['Хочется ещё?', 'Мы так', 'и думали'],
    mood: 'wink',
  }),
  tub: around({
    ground: '#e8e4da',
    band: '#5a8a9a',
    ink: '#1c2a3a',
    name: 'ТАЗИК',
    more: 'порция для одного, кто решился',
    left: ['Моется', 'дождём'],
    right: ['Объём:', 'хватит'],
    mood: 'worried',
  }),
  jarSauce: small('#a83a1c', 'СОУС', '«Отвлекающий»'),
  jarPaste: small('#3a3a48', 'ПАСТА', 'еда, клей, грунтовка'),
  jarPickles: small('#2a7a44', 'ПОМИДОРЫ', 'лично знаю каждый'),
  soda: small('#d8508a', 'ЗАПИТЬ', 'лимонад со вкусом «всё»'),
} satisfies Record<string, TexturePainter>;

export const mayoLabel: TexturePainter = (ctx, w, h) => {
  ctx.save();
  ctx.scale(w / 512, h / 768);
  // The gradient uses the same scaled units as the rest, so it spans the full height on a canvas
  // of any size.
  const fill = ctx.createLinearGradient(0, 0, 0, 768);
  fill.addColorStop(0, '#3a9a4c');
  fill.addColorStop(1, '#1c5a2c');
  ctx.fillStyle = fill;
  ctx.fillRect(0, 0, 512, 768);
  soft(ctx, 256, 300, 250, 250, '#ffffe0', 0.55);
  portrait(ctx, 256, 310, 132);
  text(ctx, 'МАЙОНЕЗ', 256, 100, bold(82), '#fff', 'center', ['#14401e', 16]);
  text(ctx, '«УВЕРЕННЫЙ»', 256, 512, bold(56), '#ffe23a', 'center', ['#14401e', 14]);
  text(ctx, 'перекрывает', 256, 592, plain(40), '#fff', 'center');
  text(ctx, '9 вкусов из 10', 256, 640, bold(46), '#fff', 'center');
  text(ctx, 'десятый ищите сами', 256, 704, plain(30), '#d8f0d0', 'center');
  ctx.restore();
};
export const noodleLabel: TexturePainter = (ctx, w, h) => {
  ctx.save();
  ctx.scale(w / 512, h / 384);
  ctx.fillStyle = '#d8402c';
  ctx.fillRect(0, 0, 512, 384);
  ctx.fillStyle = '#ffd23a';
  ctx.beginPath();
  // A star with 16 points: even rays reach 140 and odd ones 105 after the factor 0.7. The first
  // lineTo of an empty path only sets its start, and ray 32 returns to the angle of ray 0 to close
  // the shape.
  for (let ray = 0; ray <= 32; ray++) {
    const [a, far] = [(ray / 32) * 2 * Math.PI, ray % 2 ? 150 : 200];
    ctx.lineTo(150 + Math.sin(a) * far * 0.7, 190 + Math.cos(a) * far * 0.7);
  }
  ctx.fill();
  portrait(ctx, 150, 200, 84, 'wink');
  text(ctx, 'ЛАПША', 376, 90, bold(62), '#fff', 'center', ['#6a1410', 14]);
  text(ctx, '«ЧЕСТНОЕ', 376, 172, bold(38), '#ffe23a', 'center', ['#6a1410', 10]);
  text(ctx, 'СЛОВО»', 376, 218, bold(38), '#ffe23a', 'center', ['#6a1410', 10]);
  text(ctx, '1. Залить', 376, 272, plain(27), '#fff', 'center');
  text(ctx, '2. Ждать', 376, 304, plain(27), '#fff', 'center');
  text(ctx, '3. Не нюхать', 376, 336, plain(27), '#fff', 'center');
  ctx.restore();
};
/** On the side of the parcel. */
export const cartonLabel: TexturePainter = (ctx, w, h) => {
  ctx.save();
  ctx.scale(w / 512, h / 256);
  ctx.fillStyle = '#c0925e';
  ctx.fillRect(0, 0, 512, 256);
  ctx.fillStyle = 'rgba(110,70,36,0.25)';
  for (let line = 0; line < 512; line += 9) ctx.fillRect(line, 0, 3, 256);
  portrait(ctx, 96, 136, 62);
  text(ctx, 'ВСЁ СРАЗУ', 330, 82, bold(58), '#5a2c14', 'center');
  text(ctx, 'ящик от Дромика', 330, 136, plain(34), '#5a2c14', 'center');
  text(ctx, 'НЕ ПЕРЕВОРАЧИВАТЬ', 330, 186, plain(26), '#a82c1c', 'center');
  text(ctx, 'оно уже перевернулось', 330, 216, plain(22), '#a82c1c', 'center');
  ctx.restore();
};

/** The shop in which one can buy it. */
export const storePicture: TexturePainter = (ctx, w, h) => {
  ctx.save();
  ctx.scale(w / 1024, h / 576);
  ctx.fillStyle = '#f4f0e2';
  ctx.fillRect(0, 0, 1024, 576);
  ctx.fillStyle = '#b8262a';
  ctx.fillRect(0, 0, 1024, 92);
  text(ctx, 'ДРОМИК.ТОРГ', 34, 48, bold(52), '#fff');
  text(ctx, 'В корзине: смелость', 990, 48, plain(28), '#ffe0c0', 'right');
  // The colours are the grounds of canNatural, canTomato and canDromik; the goods are only
  // recognisable as those cans while both places agree.
  const goods = [
    ['#2a6ab8', 'Рыба', '9 р. 90 к.'],
    ['#c83a2a', 'В томате', '9 р. 90 к.'],
    ['#e8b030', 'Дромик', 'бесценно'],
  ] as const;
  goods.forEach(([colour, name, price], at) => {
    // Cards start at 40, 240 and 440, and the last one ends at 620. A fourth would run into the
    // panel for the crate at 656.
    const x = 40 + at * 200;
    ctx.fillStyle = '#fff';
    ctx.fillRect(x, 122, 180, 236);
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.roundRect(x + 24, 142, 132, 104, 14);
    ctx.fill();
    portrait(ctx, x + 90, 198, 36, 'wink');
    text(ctx, name, x + 90, 284, bold(26), '#2a1c14', 'center');
    text(ctx, price, x + 90, 322, plain(24), '#b8262a', 'center');
  });
  ctx.fillStyle = '#ffe27a';
  ctx.fillRect(656, 122, 330, 236);
  text(ctx, 'ЯЩИК', 821, 166, bold(46), '#5a2c14', 'center');
  text(ctx, '«ВСЁ СРАЗУ»', 821, 212, bold(40), '#5a2c14', 'center');
  text(ctx, '99 р. 90 к.', 821, 266, bold(44), '#b8262a', 'center');
  text(ctx, 'возврат: вернём веру в себя', 821, 322, plain(20), '#5a2c14', 'center');
  text(ctx, 'ОТЗЫВЫ ПОКУПАТЕЛЕЙ', 40, 396, bold(24), '#5a2c14');
  const reviews = [
    ['dromik', 'Вкусно. Я ел. Покупайте.'],
    ['dromik2', 'Согласен с предыдущим. Мы не знакомы.'],
    ['ne_dromik', 'Тоже вкусно. Борода у автора настоящая.'],
  ] as const;
  // Inside this callback, said is the text of the review and hides the imported function, which
  // text still applies to it.
  reviews.forEach(([who, said], at) => {
    const y = 436 + at * 42;
    text(ctx, '★★★★★', 40, y, plain(26), '#e09a20');
    text(ctx, who, 190, y, bold(22), '#2a5a9a');
    text(ctx, said, 356, y, plain(25), '#2a1c14');
  });
  ctx.restore();
};

/** Around the picture when he answers. Its middle is open. */
export const streamPicture: TexturePainter = (ctx, w, h) => {
  ctx.save();
  ctx.scale(w / 1024, h / 576);
  // Makes the whole canvas transparent first, as nothing below fills the middle and old pixels
  // would stay visible there.
  ctx.clearRect(0, 0, 1024, 576);
  ctx.strokeStyle = '#b8262a';
  ctx.lineWidth = 20;
  // Half of the line lies on either side of its path, so a width of 20 at a distance of 10 fills
  // exactly the outer 20 on each edge.
  ctx.strokeRect(10, 10, 1004, 556);
  ctx.fillStyle = '#b8262a';
  ctx.fillRect(0, 0, 1024, 62);
  text(ctx, 'ДРОМИК ОТВЕЧАЕТ', 30, 34, bold(34), '#fff');
  text(ctx, 'смотрят: 1 (это вы)', 994, 34, plain(27), '#ffe0c0', 'right');
  ctx.fillStyle = '#3aff6a';
  ctx.beginPath();
  ctx.arc(690, 34, 9, 0, 2 * Math.PI);
  ctx.fill();
  for (let flake = 0; flake < 26; flake++) {
    // Remainders scatter the flakes without chance, so each painting is the same. Odd ones go to
    // the bottom and even ones under the title: flake 1 lands at 207, 543 and flake 2 at 404, 76.
    const [x, y] = [(flake * 197) % 1004, flake % 2 ? 556 - ((flake * 13) % 22) : 70 + ((flake * 31) % 14)];
    text(ctx, '❄', x + 10, y, plain(22), 'rgba(255,255,255,0.85)', 'center');
  }
  ctx.restore();
};
