// Everything that is written over the picture: hopes, smells, marks, and how far away the inspector is.
import type { Captions } from '#kits/films/captions.ts';
import { ease, type FilmFrame, within } from '#kits/films/frame.ts';
import { project } from '#lib/gpu/camera.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { portrait, text } from './labels.ts';
import type { Stage } from './stage.ts';

/**
 * Both ends are on the same clock as stage.t. The tuples below spread a Span first, so the two
 * times are at index 0 and 1 and the texts follow.
 */
type Span = readonly [from: number, to: number];
interface Dish {
  name: TextPair;
  /** Its title is shown from here on. */
  at: number;
  /**
   * Left out, it becomes at + 2.6 in drawOver.
   */
  until?: number;
  /**
   * The start of the hope also cuts the title short, because both strips stand in the same place.
   */
  hope?: readonly [...Span, TextPair];
  smell?: readonly [...Span, TextPair];
  /**
   * The third value is the number of points: drawOver counts stamps up to it and standings draws
   * its bar from it.
   */
  mark: readonly [...Span, number, TextPair];
  /** The mark stands on the left. */
  isLeft?: boolean;
}
/**
 * The order carries meaning. The index gives the dish number, the first entry is renamed in the
 * standings, and the last is left out of them and changes its smell midway. The total of 9 is
 * written out in the title text, so it has to follow the length of this list.
 */
export const dishes: readonly Dish[] = [
  { name: ['Посылка', 'Parcel'], at: 0.4, mark: [21.3, 24.5, 7, ['коробка', 'the box']] },
  {
    name: ['Сковорода', 'Frying pan'],
    at: 24.65,
    until: 26,
    hope: [47, 50.6, ['с корочкой вкусно всё', 'with a crust anything is good']],
    smell: [70.4, 74.6, ['рыбалка. Ночью. Под лодкой', 'fishing. By night. Under the boat']],
    mark: [81, 83.7, 2, ['один из них сковородке', 'one of them for the pan']],
  },
  {
    name: ['Кастрюля', 'Saucepan'],
    at: 89.2,
    hope: [91, 94, ['вода всё смоет', 'water washes all away']],
    smell: [103.7, 107.4, ['причал', 'a jetty']],
    mark: [121.1, 124.7, 3, ['за воду', 'for the water']],
    isLeft: true,
  },
  {
    name: ['Микроволновка', 'Microwave'],
    at: 125.1,
    hope: [127.2, 130, ['быстро', 'quick']],
    smell: [143.7, 146, ['быстро', 'quick']],
    mark: [146.5, 150.5, 1, ['поставила печь', 'given by the oven']],
  },
  {
    name: ['Тазик', 'Washing-up bowl'],
    at: 160.5,
    hope: [167.6, 171.6, ['в большом объёме не так стыдно', 'in bulk there is less shame']],
    smell: [174.6, 178.6, ['перец, лавр и зоопарк', 'pepper, bay leaf and zoo']],
    mark: [190.3, 193.8, 4, ['тазику', 'for the bowl']],
  },
  {
    name: ['Лапша', 'Noodles'],
    at: 200.2,
    hope: [203.9, 207.6, ['лапшу испортить нельзя', 'noodles cannot go wrong']],
    smell: [217.2, 220.6, ['можно', 'they can']],
    mark: [232.3, 236, 1, ['честное слово', 'word of honour']],
  },
  {
    name: ['Помидоры', 'Tomatoes'],
    at: 245.2,
    hope: [247.2, 250.4, ['помидор не рыба', 'a tomato is no fish']],
    smell: [270.6, 274, ['долгая дружба', 'a long friendship']],
    mark: [348.1, 351.8, 2, ['по баллу за половинку', 'a point for each half']],
  },
  {
    name: ['Салат', 'Salad'],
    at: 352.1,
    hope: [354.3, 357.6, ['майонез всё скроет', 'mayonnaise hides it all']],
    smell: [368.3, 371.9, ['майонез и тревога', 'mayonnaise and dread']],
    mark: [377.7, 381.6, 5, ['если не есть', 'as long as one does not eat it']],
  },
  {
    name: ['Уха из всего', 'Soup of it all'],
    at: 402.1,
    hope: [406.3, 410.4, ['домой', 'home']],
    smell: [411.7, 417.6, ['…', '…']],
    mark: [471.5, 475.2, 10, ['Ревизор', 'the Inspector']],
  },
];

/** How far he is from the food, whenever he is seen. */
const distances: readonly (readonly [...Span, TextPair])[] = [
  [12.3, 15.9, ['4,1 м', '4.1 m']],
  [65.2, 68.9, ['3,2 м', '3.2 m']],
  [115.1, 117.9, ['2,6 м', '2.6 m']],
  [185.3, 187.1, ['2,0 м', '2.0 m']],
  [227.6, 231.8, ['1,1 м', '1.1 m']],
  [274.5, 278.1, ['0,7 м', '0.7 m']],
  [372.4, 377.2, ['0,4 м', '0.4 m']],
  [418.2, 424, ['0,3 м', '0.3 m']],
  [460.6, 467, ['0 м', '0 m']],
];

/**
 * Reads the first two values and ignores the rest, so a whole hope, smell or distance row can be
 * passed in.
 */
const now = (t: number, [from, to]: readonly [number, number, ...unknown[]]) => within(t, from, to, 0.3);

/** The standings, as he has written them on the side of a box. */
function standings(pen: CanvasRenderingContext2D, w: number, h: number): void {
  // One hundredth of the height. Type and row spacing hang on it, while columns and bars go by the
  // width.
  const unit = h / 100;
  pen.fillStyle = '#c79a66';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(110,70,36,0.18)';
  for (let x = 0; x < w; x += unit * 2.4) pen.fillRect(x, 0, unit, h);
  text(
    pen,
    inLanguage(['ПРОМЕЖУТОЧНЫЙ ИТОГ', 'HALF-TIME STANDINGS']),
    w / 2,
    10 * unit,
    `900 ${8 * unit}px Arial`,
    '#4a2410',
    'center',
  );
  // Index 0 is falsy, which is how the first dish gets its other name. Sorting works on the new
  // array, so dishes keeps its order, and equal marks stay in the order of the film: 7, 5, 4, 3,
  // 2, 2, 1, 1.
  const rows = dishes
    .slice(0, -1)
    .map(({ name, mark }, at) => [inLanguage(at ? name : ['Картон', 'Cardboard']), mark[2]] as const)
    .sort(([, one], [, other]) => other - one);
  rows.forEach(([name, mark], at) => {
    // Eight rows run from 24 to 24 + 7 × 9.2 = 88.4 hundredths of the height, so a ninth would
    // come to 97.6, right at the lower edge.
    const y = (24 + at * 9.2) * unit;
    text(pen, name, w * 0.36, y, `700 ${6.2 * unit}px Arial`, '#3a1c0c', 'right');
    pen.fillStyle = at ? '#8a3a20' : '#2a7a3a';
    // Seven points make a bar of 0.35 w, from 0.39 w to 0.74 w, and the figure follows at 0.76 w.
    pen.fillRect(w * 0.39, y - 3 * unit, w * 0.05 * mark, 6 * unit);
    text(pen, String(mark), w * (0.41 + 0.05 * mark), y, `900 ${6.6 * unit}px Arial`, '#3a1c0c');
  });
  portrait(pen, w * 0.9, h * 0.8, 9 * unit, 'worried');
}

/**
 * Works out the whole overlay from stage.t and keeps nothing between calls, so any moment can be
 * drawn without the ones before it.
 */
export function drawOver(captions: Captions, frame: FilmFrame, stage: Stage): void {
  const { t } = stage;
  captions.begin();
  if (stage.portrait) {
    captions.text(['КАК\nВАРИТЬ', 'HOW TO\nBOIL'], 0.14, 0.3, { size: 0.085, weight: 900, colour: '#ffe27a' });
    captions.text(['от Дромика', 'by Dromik'], 0.14, 0.47, { size: 0.045, colour: '#fff' });
    captions.text(t < 200 ? ['ШАГ 1', 'STEP 1'] : ['ШАГ 2', 'STEP 2'], 0.86, 0.3, {
      size: 0.085,
      weight: 900,
      colour: '#ffe27a',
    });
    captions.text(t < 200 ? ['уверенность', 'confidence'] : ['без вопросов', 'no questions'], 0.86, 0.42, {
      size: 0.045,
      colour: '#fff',
    });
  }
  if (t > 381.9 && t < 388.2) {
    // As k goes from 0 to 1 the board rises from 0.36 to 0.06 of the height and becomes opaque.
    const k = ease((t - 381.9) / 0.4);
    captions.hud('standings', 0.12, 0.06 + 0.3 * (1 - k), 0.76, 0.84, standings, { alpha: k });
    // Nothing below is drawn while the board is up. The times above leave room for this: the
    // salad's mark ends at 381.6 and the soup's title starts at 402.1.
    return;
  }
  // Three lines, explained once.
  if (t > 16.2 && t < 20.5) {
    // The smaller of a rise over 0.4 and a fall that reaches zero at 20.5, so the three lines come
    // one by one and leave together. HOPE is half in at 17.6 and half out at 20.35.
    const come = (at: number) => Math.min(clamp((t - at) / 0.4), clamp((20.5 - t) / 0.3));
    captions.strip(['НАДЕЖДА', 'HOPE'], ['чего жду', 'what I expect'], come(17.4), { y: 0.1, colour: '#ffc93a' });
    captions.strip(['ЗАПАХ', 'SMELL'], ['что приходит', 'what arrives'], come(18.1), { y: 0.28, colour: '#7ad84a' });
    captions.strip(['ОЦЕНКА', 'MARK'], ['от 1 до 10', 'from 1 to 10'], come(18.8), { y: 0.46, colour: '#e8404a' });
  }
  // Here at is the index and the dish's own at is renamed from.
  for (const [at, { name, at: from, until = from + 2.6, hope, smell, mark, isLeft }] of dishes.entries()) {
    // The title has to be gone before HOPE takes its place. The microwave's would last until 125.1
    // + 2.6 = 127.7, but its hope starts at 127.2, so it ends at 127.15.
    const k = now(t, [from, Math.min(until, (hope?.[0] ?? from + 9) - 0.05)]);
    if (k > 0)
      captions.strip(inLanguage(name).toUpperCase(), [`блюдо ${at + 1} из 9`, `dish ${at + 1} of 9`], k, {
        x: 0.05,
        y: 0.07,
        size: 0.075,
      });
    if (hope) captions.strip(['НАДЕЖДА', 'HOPE'], hope[2], now(t, hope), { x: 0.05, y: 0.07, colour: '#ffc93a' });
    if (smell) {
      // The last dish swaps its text in the middle of its smell, which runs from 411.7 to 417.6.
      const said: TextPair = at === dishes.length - 1 && t > 414.6 ? ['привык', 'used to it'] : smell[2];
      captions.strip(['ЗАПАХ', 'SMELL'], said, now(t, smell), { x: 0.05, y: 0.07, colour: '#7ad84a' });
    }
    const [shown, fades, points, whom] = mark;
    // Skips the rest of the body, so anything that does not belong to the mark has to stand above
    // this line.
    if (t < shown || t > fades) continue;
    // As many stamps as points, one after the other.
    const count = Math.min(points, 1 + Math.floor((t - shown) / (points > 7 ? 0.14 : 0.2)));
    const out = clamp((fades - t) / 0.25);
    const x = isLeft ? 0.17 : 0.83;
    const beat = (t - shown) % (points > 7 ? 0.14 : 0.2);
    // A stamp lands at 1.25 times its size and shrinks quickly: 0.1 later about 1.05 is left. A
    // mark of one point has its full count from the outset, so it is the second test that gives it
    // a jump.
    const jump = count < points || beat > t - shown - 0.1 * points ? 1 + 0.25 * Math.exp(-beat * 16) : 1;
    const digits = {
      size: 0.36,
      weight: 900,
      outline: '#000',
      outlineWidth: 0.12,
      colour: points > 7 ? '#ffe23a' : '#fff',
    };
    captions.text(String(count), x, 0.32, digits, { alpha: out, scale: jump });
    captions.text(['из 10', 'out of 10'], x, 0.54, { size: 0.075, weight: 900, outline: '#000' }, { alpha: out });
    const about = { size: 0.046, width: 0.3, outline: '#000', colour: '#ffe9c8' };
    // Waits 0.6 after the first stamp, takes a third of a second to come in, and fades out with
    // the figures.
    captions.text(whom, x, 0.63, about, { alpha: out * clamp((t - shown - 0.6) * 3) });
  }
  for (const each of distances) {
    const k = now(t, each);
    if (k > 0)
      captions.strip(['РЕВИЗОР', 'INSPECTOR'], [`до еды ${each[2][0]}`, `${each[2][1]} to the food`], k, {
        x: 0.7,
        y: 0.07,
        colour: '#e8a04a',
        size: 0.055,
      });
  }
  // The bubble hangs on a point in the scene, projected afresh through the camera, so it follows
  // when the camera moves. Its k starts to grow at 266 and is full at 266.3.
  if (t > 265.7 && t < 269.6)
    captions.bubble(['спасибо', 'thank you'], project(stage.camera, [0.035, 0.05, 0.0], frame.aspect), {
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
