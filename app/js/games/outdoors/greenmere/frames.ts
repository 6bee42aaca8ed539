// Twelve pictures that hang in the air, each to be found by flying in another way.
import type { TextPair } from '#shell/texts.ts';
import { add, cameraBasis, dot, sub, type Vec } from './core.ts';
import { buildBirds, busAt, flockAt, flockCircle, groundHeight, road, standing, thermals, village } from './world.ts';

/**
 * A rectangle w by h around `pos`, facing along yaw and pitch. Only `found` and `thumb` change
 * during a game; the rest stays as makeFrames() made it.
 */
export interface Frame {
  id: string;
  name: TextPair;
  /** The back of a postcard. */
  clue: TextPair;
  pos: Vec;
  yaw: number;
  pitch: number;
  w: number;
  h: number;
  /** How far behind the frame its picture is taken: in the middle of a cloud there is nothing to see. */
  ahead?: number;
  found: boolean;
  thumb?: HTMLCanvasElement;
}
/**
 * A frame's height is given either as `up`, above the ground at that place, or as `y`, which is
 * absolute and wins over `up`.
 */
type Row = Omit<Frame, 'found' | 'pos'> & { x: number; z: number; up?: number; y?: number };

/**
 * Stands on a point of the road and looks towards the next one, so `at` may not be the last index.
 * Forward is (−sin yaw, −cos yaw), hence both minus signs: a road leading to +x gives a yaw of
 * −π/2.
 */
const along = (at: number) => {
  const [[x, z], [toX, toZ]] = [road[at]!, road[at + 1]!];
  return { x, z, yaw: Math.atan2(-(toX - x), -(toZ - z)) };
};

/**
 * The order here is the order in the album. The ids are what the saved album holds, so renaming
 * one would make players lose that picture; momentOf() also knows 'bus' and 'flock' by name.
 */
const rows: readonly Row[] = [
  {
    id: 'bus',
    ...along(122),
    up: 7,
    pitch: 0,
    w: 16,
    h: 9,
    name: ['Автобус', 'The bus'],
    clue: [
      'Погода хорошая. Автобус здесь один, и я его обогнал. Целую.',
      'The weather is fine. There is one bus here, and I overtook it. Love.',
    ],
  },
  {
    id: 'avenue',
    ...along(78),
    up: 8,
    pitch: 0,
    w: 14,
    h: 10,
    name: ['Аллея', 'The avenue'],
    clue: [
      'Деревья тут стоят парами, как мы с тобой в кино. Я прошёл посередине.',
      'The trees here stand in pairs, like us at the pictures. I went down the middle.',
    ],
  },
  {
    id: 'hawks',
    x: thermals[0]!.x,
    z: thermals[0]!.z,
    y: 430,
    yaw: 0.4,
    pitch: 0,
    w: 22,
    h: 16,
    name: ['Ястребы', 'The hawks'],
    clue: [
      'Ястребы не машут крыльями, а всё выше. Спросил как. Просто встал к ним в круг.',
      'The hawks do not flap, and still they rise. I asked how. I just joined the circle.',
    ],
  },
  {
    id: 'cloud',
    x: standing[5]![0],
    z: standing[5]![2],
    y: standing[5]![1] + 44,
    yaw: -1.94,
    pitch: 0,
    w: 24,
    h: 18,
    ahead: 50,
    name: ['Внутри', 'Inside'],
    clue: [
      'Самое большое облако здесь никуда не торопится. Внутри сыро и почему-то как дома.',
      'The largest cloud here is in no hurry. Inside it is damp, and for some reason like home.',
    ],
  },
  {
    id: 'pass',
    x: 1330,
    z: -980,
    up: 30,
    yaw: -0.33,
    pitch: 0,
    w: 11,
    h: 26,
    name: ['На боку', 'On one side'],
    clue: [
      'Два склона почти поцеловались. Пришлось лечь на бок, чтобы не мешать.',
      'Two slopes had almost kissed. I lay down on my side, so as not to disturb them.',
    ],
  },
  {
    id: 'flock',
    x: -400 + flockCircle,
    z: 420,
    up: 45,
    yaw: 0,
    pitch: 0,
    w: 26,
    h: 16,
    name: ['Стая', 'The flock'],
    clue: [
      'Летел с четырнадцатью. Никто не спросил, кто я. Кормить не обещали, но место дали.',
      'I flew with fourteen. Nobody asked who I was. They promised no food, but made room.',
    ],
  },
  {
    id: 'roofs',
    x: village.x + 26,
    z: village.z - 34,
    up: 15,
    yaw: 1.1,
    pitch: 0,
    w: 14,
    h: 9,
    name: ['Крыши', 'The roofs'],
    clue: [
      'Девять домов. Над предпоследним пахнет пирогом. Я не спускался, но ниже уже некуда.',
      'Nine houses. Over the last but one it smells of pie. I did not land, but only just.',
    ],
  },
  {
    id: 'summit',
    x: -1620,
    z: -2360,
    up: 12,
    yaw: 2.2,
    pitch: 0,
    w: 18,
    h: 12,
    name: ['Наверху', 'At the top'],
    clue: [
      'Выше этого холма тут никого. Оставил там привет, забери, если будешь.',
      'Nobody here is higher than this hill. I left greetings up there. Take them if you pass.',
    ],
  },
  {
    id: 'hollow',
    x: 1900,
    z: -2040,
    up: 6,
    yaw: 0.8,
    pitch: 0,
    w: 15,
    h: 8,
    name: ['Ложбина', 'The hollow'],
    clue: [
      'Нашёл самую низкую траву. Она щекочется. Больше не скажу, сам попробуй.',
      'I found the lowest grass. It tickles. I shall say no more, try it yourself.',
    ],
  },
  {
    id: 'down',
    x: 60,
    z: -620,
    up: 92,
    yaw: 0,
    pitch: -1.42,
    w: 20,
    h: 20,
    name: ['Вниз', 'Down'],
    clue: [
      'Одна картина лежит на воздухе, лицом вверх. Смотреть надо как в колодец.',
      'One picture lies on the air, face up. One has to look at it as into a well.',
    ],
  },
  {
    id: 'sun',
    x: 2100,
    z: -1900,
    y: 390,
    yaw: -0.62,
    pitch: 0.16,
    w: 22,
    h: 16,
    name: ['Против солнца', 'Into the sun'],
    clue: [
      'Летел на солнце, щурился. Далеко. Вернулся загорелый с одной стороны.',
      'I flew at the sun, squinting. It is far. I came back brown on one side.',
    ],
  },
  {
    id: 'edge',
    x: -2800,
    z: 2500,
    up: 26,
    yaw: 0.84,
    pitch: 0,
    w: 20,
    h: 14,
    name: ['Дальше некуда', 'As far as it goes'],
    clue: [
      'Карта кончилась, а трава нет. Скучаю ли я? Погода, говорю, хорошая.',
      'The map ended, the grass did not. Do I miss you? The weather, I said, is fine.',
    ],
  },
];

/**
 * Every call makes new frames, so two open games do not share what was found. Frames without `y`
 * follow the ground: should the land change shape, they move with it.
 */
export const makeFrames = (): Frame[] =>
  rows.map(({ x, z, up = 0, y, ...row }) => ({ ...row, pos: [x, y ?? groundHeight(x, z) + up, z], found: false }));

/** When the one whom a picture is of comes by, a little behind the frame: a photographer waits for him. */
export function momentOf({ id, pos, yaw }: Pick<Frame, 'id' | 'pos' | 'yaw'>): number | undefined {
  // The other pictures have no guest to wait for, and are taken at whatever time it is.
  if (id !== 'bus' && id !== 'flock') return undefined;
  const flock = buildBirds(thermals).flocks[0]!;
  const [where, far] = id === 'bus' ? [busAt, 24] : [(time: number) => flockAt(flock, time), 30];
  // The spot where the guest should be, beyond the frame as seen from its front. For a yaw of 0
  // and the bus it lies 24 further along −z.
  const [x, z] = [pos[0] - Math.sin(yaw) * far, pos[2] - Math.cos(yaw) * far];
  let [best, least] = [0, Number.POSITIVE_INFINITY];
  // Simply tries 3200 moments, a quarter of a second apart, and keeps the nearest. Among equals
  // the earliest stays, so the same frame gets the same moment each time.
  for (let time = 0; time < 800; time += 0.25) {
    const guest = where(time);
    const away = Math.hypot(guest.x - x, guest.z - z);
    if (away < least) [best, least] = [time, away];
  }
  return best;
}

/** Whether somebody has flown through it, from either side. The opening is a little more generous than the frame. */
export function crossed(
  { pos, yaw, pitch, w, h }: Pick<Frame, 'pos' | 'yaw' | 'pitch' | 'w' | 'h'>,
  a: Vec,
  b: Vec,
): boolean {
  const { f: n, r, u } = cameraBasis(yaw, pitch, 0);
  // How far the start and the end of the step lie before or behind the frame's plane. Testing the
  // whole step, not just where it ends, keeps a fast flyer from slipping through between two
  // pictures.
  const [sa, sb] = [dot(sub(a, pos), n), dot(sub(b, pos), n)];
  // The same sign on both means the plane was not reached. Equal values that get this far are both
  // zero: a step within the plane, which would divide by zero below.
  if (sa * sb > 0 || sa === sb) return false;
  // Finds where the step meets the plane. With −6 before and 2 behind, the share is −6 / −8 =
  // 0.75, three quarters of the way from a to b.
  const d = sub(add(a, sub(b, a), sa / (sa - sb)), pos);
  // Three metres are added on each side: the bus frame, 16 by 9, lets one through up to 11 to the
  // side and 7.5 up or down.
  return Math.abs(dot(d, r)) < w / 2 + 3 && Math.abs(dot(d, u)) < h / 2 + 3;
}
