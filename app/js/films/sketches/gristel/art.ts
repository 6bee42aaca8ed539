// Every picture of the zone, by its key. What is not here, the village has.
import type { TextureEntries, TextureEntry, TextureTable } from '#kits/films/textures.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import { textures as villageTextures } from '../kit/village-art.ts';
import { board, inventory, protection, TITLES, titleBox } from './art/cards.ts';
import * as hud from './art/hud.ts';
import type { Painter } from './art/noise.ts';
import * as s from './art/surfaces.ts';

/**
 * Width and height are in pixels of the finished picture. Painters get them back as `w` and `h`
 * and work largely in shares of them, but some strokes and offsets are plain pixels, so a new size
 * also changes how heavy those look.
 */
type Row = readonly [width: number, height: number, painter: Painter];
/**
 * Bare red, green and blue numbers, without `rgb()` or a hash, unlike the base colours beside
 * them. Both corrugated sheets share this list.
 */
const rust = ['120,70,40', '80,50,30', '150,100,60'];

/**
 * The calls in this table, such as `board(...)`, run when the module loads, but they only build
 * painters; drawing waits until a painter is called with a pen. A key added here repeats by
 * default. If its picture must not, the same key has to go into `CLAMP` as well, and a misspelt
 * one there is passed over in silence.
 */
export const DRAW: Readonly<Record<string, Row>> = {
  // Skies: what is low in the picture stands at the horizon.
  skyGrey: [
    1024,
    512,
    s.sky(
      [
        [0, '#5e666c'],
        [0.6, '#8d9391'],
        [1, '#b4b4a8'],
      ],
      '92,98,102',
      '190,192,186',
      401,
    ),
  ],
  skyDusk: [
    1024,
    512,
    s.sky(
      [
        [0, '#3c4658'],
        [0.55, '#8a7c7c'],
        [0.86, '#d09a62'],
        [1, '#c87c4a'],
      ],
      '70,66,80',
      '226,170,120',
      402,
    ),
  ],
  skyBlue: [
    1024,
    512,
    s.sky(
      [
        [0, '#4f80ae'],
        [0.6, '#94b4c4'],
        [1, '#d6d8c8'],
      ],
      '120,136,146',
      '240,240,232',
      403,
      40,
    ),
  ],
  skyGreen: [
    1024,
    512,
    s.sky(
      [
        [0, '#3e4a40'],
        [0.6, '#77835e'],
        [1, '#b4b078'],
      ],
      '62,74,60',
      '176,180,130',
      404,
    ),
  ],

  corrDark: [512, 256, s.corrugated('#3c4244', 411, rust)],
  corrBlue: [256, 256, s.corrugated('#5e7a86', 412, rust)],
  plasterGrey: [256, 256, s.concrete('#8a8a84', 413)],
  concrete: [256, 256, s.concrete('#8e8f8a', 414, true)],
  asphalt: [256, 256, s.cracked('#66686a', 415)],
  bricks: [256, 256, s.bricks('#7a7268', ['#8a4a38', '#9a5a42', '#7a4232', '#a4664c'], 416)],
  fieldDry: [512, 512, s.field(['#7c7040', '104,92,50', '128,116,66', '84,84,46', '112,84,46'], 417, 2200)],
  fieldGreen: [512, 512, s.field(['#66743a', '84,98,46', '116,122,62', '70,82,40', '120,104,56'], 418, 2200)],
  tarpaulin: [256, 256, s.fabric('#5a6040', 419, ['70,76,50', '110,112,76', '50,52,36'], [[0, 0.48, 1, 0.5]])],
  lattice: [128, 512, s.lattice('#8a5a44', 420, 6, 0.09)],
  machine: [256, 256, s.rustMetal('#5c7466', 421)],
  yellow: [256, 256, s.rustMetal('#c89a2c', 422)],
  green: [256, 256, s.rustMetal('#5e6a44', 423)],
  tiles: [256, 256, s.tiles],
  exo: [128, 128, s.exo],
  gasmask: [128, 128, s.gasmask],
  chrome: [128, 128, s.chrome],
  gunMetal: [128, 128, s.rustMetal('#4c5056', 424, ['70,72,76', '40,42,46', '96,92,86'])],
  cabin: [256, 128, s.cabin],
  letters: [512, 128, s.letters],
  signBoard: [512, 64, s.signBoard],
  stack: [128, 512, s.stack],
  sarcophagus: [512, 256, s.sarcophagus],
  outDoor: [128, 256, s.outDoor],
  booth: [256, 128, s.booth],
  rail: [192, 48, s.rail],

  // Boards with something to read.
  hours: [
    512,
    320,
    board(
      [
        ['ОТКРЫТЫЙ МИР', 0.2, 0.16, '#f4f4ec'],
        ['09:00 – 18:00', 0.49, 0.22, '#ffd84a'],
        ['обед 13:00 – 14:00', 0.72, 0.1, '#f4f4ec'],
        ['вс — выходной', 0.87, 0.1, '#f4f4ec'],
      ],
      '#2a5a3c',
    ),
  ],
  shut: [256, 96, board([['ЗАКРЫТО', 0.54, 0.52, '#fff0e0']], '#b82a20')],
  buyer: [
    512,
    128,
    board(
      [
        ['ПЕРВОМУ ПОКУПАТЕЛЮ', 0.36, 0.3, '#3a2c12'],
        ['место свободно', 0.72, 0.22, '#3a2c12'],
      ],
      '#c8a454',
    ),
  ],
  mortgage: [
    256,
    160,
    board(
      [
        ['ЖК «БОЧКА»', 0.32, 0.24],
        ['200 л, свой люк', 0.66, 0.17],
      ],
      '#e8e4d4',
    ),
  ],
  slow: [
    256,
    128,
    board(
      [
        ['НЕ ОБГОНЯТЬ', 0.36, 0.24, '#b82a20'],
        ['идёт погоня', 0.7, 0.2],
      ],
      '#f6f0dc',
    ),
  ],
  bill: [
    128,
    192,
    board(
      [
        ['СЧЁТ', 0.13, 0.12, '#b02018'],
        ['за свет', 0.26, 0.08],
        ['лампа  1 шт.', 0.42, 0.065],
        ['страх  2 ч', 0.52, 0.065],
        ['ИТОГО', 0.7, 0.08],
        ['4 р. 12 к.', 0.84, 0.11, '#b02018'],
      ],
      '#f6f2e4',
    ),
  ],
  badge: [
    128,
    64,
    board(
      [
        ['ЧУДОВИЩЕ', 0.4, 0.3],
        ['2-я смена', 0.74, 0.22],
      ],
      '#f4f4ee',
    ),
  ],

  hudBattery: [128, 40, hud.battery],
  hudBars: [240, 60, hud.bars],
  hudBelt: [260, 68, hud.belt],
  crossDot: [32, 32, hud.crossDot],
  crossTicks: [88, 88, hud.crossTicks],
  drop: [44, 64, hud.drop],
  redArc: [256, 128, hud.redArc],
  alert: [128, 128, hud.alert],
  arrow: [256, 96, hud.arrow],
  rating: [960, 540, hud.rating],
  invFrame: [64, 512, hud.invFrame],
  invBars: [128, 512, hud.invBars],
  inventory: [960, 540, inventory],
};

/** Keys whose pictures do not repeat. */
export const CLAMP: ReadonlySet<string> = new Set([
  ...[
    'letters',
    'signBoard',
    'outDoor',
    'booth',
    'hours',
    'shut',
    'buyer',
    'mortgage',
    'bill',
    'slow',
    'badge',
    'gasmask',
  ],
  ...['hudBattery', 'hudBars', 'hudBelt', 'crossDot', 'crossTicks', 'drop', 'redArc', 'alert', 'arrow', 'rating'],
  ...['invFrame', 'invBars', 'inventory', 'cabin'],
]);

/** What a key with a parameter is painted with. */
const kinds: Readonly<Record<string, (argument: string) => Row | null>> = {
  // Gives a card twice the size in `TITLES`: `title:price` is 300 by 170 there and comes out as
  // 600 by 340. An unknown name gives `null`.
  title(name) {
    const title = TITLES[name];
    return title ? [2 * title.w, 2 * title.h, titleBox(title.lines)] : null;
  },
  map(argument) {
    // The label and the seed share one argument, parted by a bar: `Лес|7` is the label `Лес` with
    // seed 7. Without a bar the seed is undefined, `Number` makes it NaN, and 5 is used. A seed of
    // 0 also turns into 5.
    const [label = '', seed] = argument.split('|');
    return [256, 256, hud.minimap(label, Number(seed) || 5)];
  },
  ammo: (text) => [256, 128, hud.ammo(text)],
  stance: (name) => [128, 128, hud.stance(name)],
  // The argument is how many rows to show, so `armour:2` leaves the third one untold. Text that is
  // no number becomes NaN, which shows the heading and no rows.
  armour: (count) => [560, 400, protection(Number(count))],
  fps: (frames) => [256, 192, hud.raysCounter(frames)],
};

/** The picture of a key such as `fps:12`, or `null`. */
export function dynamic(key: string): Row | null {
  const colon = key.indexOf(':');
  // The first colon is the divider, and later ones stay in the argument. A key without a colon, a
  // kind that is not in the table and a refusal by the kind itself come out alike as `null`.
  return colon < 0 ? null : (kinds[key.slice(0, colon)]?.(key.slice(colon + 1)) ?? null);
}

/**
 * Two sorts of entry in one table. The plain keys of `DRAW` map to finished rows, while a kind is
 * listed with its colon, as `fps:`, and maps to a function that takes what follows it. The plain
 * keys have no colon, so the two sorts cannot overwrite each other.
 */
const entries: TextureEntries = {
  ...Object.fromEntries(
    Object.entries(DRAW).map(([key, [w, h, painter]]): [string, TextureEntry] => [
      key,
      [w, h, painter, { clamp: CLAMP.has(key) }],
    ]),
  ),
  ...Object.fromEntries(
    Object.keys(kinds).map((kind) => [
      `${kind}:`,
      (argument: string): TextureEntry => {
        // The key is joined again so that `dynamic` stays the one place that reads such keys. When
        // it gives `null`, an entry of 2 by 2 with a painter that draws nothing stands in, so a
        // wrong title leaves an empty picture and does not throw here.
        const [w, h, painter] = dynamic(`${kind}:${argument}`) ?? [2, 2, () => {}];
        // Pictures made from a parameter are clamped whatever they are, so their kinds need no
        // place in `CLAMP`.
        return [w, h, painter, { clamp: true }];
      },
    ]),
  ),
};

/**
 * The entries are built once for the module; each call hands the same ones to the village's table
 * together with the renderer it was given.
 */
export const textures = (r: Renderer): TextureTable => villageTextures(r, entries);
