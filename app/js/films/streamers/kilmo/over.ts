// Everything that is written over the picture: hopes, smells, marks, and how far away the inspector is.
import type { Captions } from '#kits/films/captions.ts';
import { clamp, ease, type FilmFrame, within } from '#kits/films/frame.ts';
import { project } from '#lib/gpu/camera.ts';
import { portrait, text } from './labels.ts';
import type { Stage } from './stage.ts';

type Span = readonly [from: number, to: number];
interface Dish {
  name: string;
  /** Its title is shown from here on. */
  at: number;
  until?: number;
  hope?: readonly [...Span, string];
  smell?: readonly [...Span, string];
  mark: readonly [...Span, number, string];
  /** The mark stands on the left. */
  isLeft?: boolean;
}
export const dishes: readonly Dish[] = [
  { name: 'Посылка', at: 0.4, mark: [21.3, 24.5, 7, 'коробка'] },
  {
    name: 'Сковорода',
    at: 24.65,
    until: 26,
    hope: [47, 50.6, 'с корочкой вкусно всё'],
    smell: [70.4, 74.6, 'рыбалка. Ночью. Под лодкой'],
    mark: [81, 83.7, 2, 'один из них сковородке'],
  },
  {
    name: 'Кастрюля',
    at: 89.2,
    hope: [91, 94, 'вода всё смоет'],
    smell: [103.7, 107.4, 'причал'],
    mark: [121.1, 124.7, 3, 'за воду'],
    isLeft: true,
  },
  {
    name: 'Микроволновка',
    at: 125.1,
    hope: [127.2, 130, 'быстро'],
    smell: [143.7, 146, 'быстро'],
    mark: [146.5, 150.5, 1, 'поставила печь'],
  },
  {
    name: 'Тазик',
    at: 160.5,
    hope: [167.6, 171.6, 'в большом объёме не так стыдно'],
    smell: [174.6, 178.6, 'перец, лавр и зоопарк'],
    mark: [190.3, 193.8, 4, 'тазику'],
  },
  {
    name: 'Лапша',
    at: 200.2,
    hope: [203.9, 207.6, 'лапшу испортить нельзя'],
    smell: [217.2, 220.6, 'можно'],
    mark: [232.3, 236, 1, 'честное слово'],
  },
  {
    name: 'Помидоры',
    at: 245.2,
    hope: [247.2, 250.4, 'помидор не рыба'],
    smell: [270.6, 274, 'долгая дружба'],
    mark: [348.1, 351.8, 2, 'по баллу за половинку'],
  },
  {
    name: 'Салат',
    at: 352.1,
    hope: [354.3, 357.6, 'майонез всё скроет'],
    smell: [368.3, 371.9, 'майонез и тревога'],
    mark: [377.7, 381.6, 5, 'если не есть'],
  },
  {
    name: 'Уха из всего',
    at: 402.1,
    hope: [406.3, 410.4, 'домой'],
    smell: [411.7, 417.6, '…'],
    mark: [471.5, 475.2, 10, 'Ревизор'],
  },
];

/** How far he is from the food, whenever he is seen. */
const distances: readonly (readonly [...Span, string])[] = [
  [12.3, 15.9, '4,1 м'],
  [65.2, 68.9, '3,2 м'],
  [115.1, 117.9, '2,6 м'],
  [185.3, 187.1, '2,0 м'],
  [227.6, 231.8, '1,1 м'],
  [274.5, 278.1, '0,7 м'],
  [372.4, 377.2, '0,4 м'],
  [418.2, 424, '0,3 м'],
  [460.6, 467, '0 м'],
];

const now = (t: number, [from, to]: readonly [number, number, ...unknown[]]) => within(t, from, to, 0.3);

/** The standings, as he has written them on the side of a box. */
function standings(pen: CanvasRenderingContext2D, w: number, h: number): void {
  const unit = h / 100;
  pen.fillStyle = '#c79a66';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(110,70,36,0.18)';
  for (let x = 0; x < w; x += unit * 2.4) pen.fillRect(x, 0, unit, h);
  text(pen, 'ПРОМЕЖУТОЧНЫЙ ИТОГ', w / 2, 10 * unit, `900 ${8 * unit}px Arial`, '#4a2410', 'center');
  const rows = dishes
    .slice(0, -1)
    .map(({ name, mark }) => [name === 'Посылка' ? 'Картон' : name, mark[2]] as const)
    .sort(([, one], [, other]) => other - one);
  rows.forEach(([name, mark], at) => {
    const y = (24 + at * 9.2) * unit;
    text(pen, name, w * 0.36, y, `700 ${6.2 * unit}px Arial`, '#3a1c0c', 'right');
    pen.fillStyle = at ? '#8a3a20' : '#2a7a3a';
    pen.fillRect(w * 0.39, y - 3 * unit, w * 0.05 * mark, 6 * unit);
    text(pen, String(mark), w * (0.41 + 0.05 * mark), y, `900 ${6.6 * unit}px Arial`, '#3a1c0c');
  });
  portrait(pen, w * 0.9, h * 0.8, 9 * unit, 'worried');
}

export function drawOver(captions: Captions, frame: FilmFrame, stage: Stage): void {
  const { t } = stage;
  captions.begin();
  if (stage.portrait) {
    captions.text('КАК\nВАРИТЬ', 0.14, 0.3, { size: 0.085, weight: 900, colour: '#ffe27a' });
    captions.text('от Дромика', 0.14, 0.47, { size: 0.045, colour: '#fff' });
    captions.text(t < 200 ? 'ШАГ 1' : 'ШАГ 2', 0.86, 0.3, { size: 0.085, weight: 900, colour: '#ffe27a' });
    captions.text(t < 200 ? 'уверенность' : 'без вопросов', 0.86, 0.42, { size: 0.045, colour: '#fff' });
  }
  if (t > 381.9 && t < 388.2) {
    const k = ease((t - 381.9) / 0.4);
    captions.hud('standings', 0.12, 0.06 + 0.3 * (1 - k), 0.76, 0.84, standings, { alpha: k });
    return;
  }
  // Three lines, explained once.
  if (t > 16.2 && t < 20.5) {
    const come = (at: number) => Math.min(clamp((t - at) / 0.4), clamp((20.5 - t) / 0.3));
    captions.strip('НАДЕЖДА', 'чего жду', come(17.4), { y: 0.1, colour: '#ffc93a' });
    captions.strip('ЗАПАХ', 'что приходит', come(18.1), { y: 0.28, colour: '#7ad84a' });
    captions.strip('ОЦЕНКА', 'от 1 до 10', come(18.8), { y: 0.46, colour: '#e8404a' });
  }
  for (const [at, { name, at: from, until = from + 2.6, hope, smell, mark, isLeft }] of dishes.entries()) {
    const k = now(t, [from, Math.min(until, (hope?.[0] ?? from + 9) - 0.05)]);
    if (k > 0) captions.strip(name.toUpperCase(), `блюдо ${at + 1} из 9`, k, { x: 0.05, y: 0.07, size: 0.075 });
    if (hope) captions.strip('НАДЕЖДА', hope[2], now(t, hope), { x: 0.05, y: 0.07, colour: '#ffc93a' });
    if (smell) {
      const said = name === 'Уха из всего' && t > 414.6 ? 'привык' : smell[2];
      captions.strip('ЗАПАХ', said, now(t, smell), { x: 0.05, y: 0.07, colour: '#7ad84a' });
    }
    const [shown, fades, points, whom] = mark;
    if (t < shown || t > fades) continue;
    // As many stamps as points, one after the other.
    const count = Math.min(points, 1 + Math.floor((t - shown) / (points > 7 ? 0.14 : 0.2)));
    const out = clamp((fades - t) / 0.25);
    const x = isLeft ? 0.17 : 0.83;
    const beat = (t - shown) % (points > 7 ? 0.14 : 0.2);
    const jump = count < points || beat > t - shown - 0.1 * points ? 1 + 0.25 * Math.exp(-beat * 16) : 1;
    const digits = {
      size: 0.36,
      weight: 900,
      outline: '#000',
      outlineWidth: 0.12,
      colour: points > 7 ? '#ffe23a' : '#fff',
    };
    captions.text(String(count), x, 0.32, digits, { alpha: out, scale: jump });
    captions.text('из 10', x, 0.54, { size: 0.075, weight: 900, outline: '#000' }, { alpha: out });
    const about = { size: 0.046, width: 0.3, outline: '#000', colour: '#ffe9c8' };
    captions.text(whom, x, 0.63, about, { alpha: out * clamp((t - shown - 0.6) * 3) });
  }
  for (const each of distances) {
    const k = now(t, each);
    if (k > 0) captions.strip('РЕВИЗОР', `до еды ${each[2]}`, k, { x: 0.7, y: 0.07, colour: '#e8a04a', size: 0.055 });
  }
  if (t > 265.7 && t < 269.6)
    captions.bubble('спасибо', project(stage.camera, [0.035, 0.05, 0.0], frame.aspect), {
      k: clamp((t - 266) / 0.3),
      size: 0.055,
    });
  if (t > 322.4 && t < 326.8)
    captions.text(
      '4 / 300',
      0.82,
      0.16,
      { size: 0.12, weight: 900, outline: '#000' },
      { alpha: now(t, [322.4, 326.8]) },
    );
}
