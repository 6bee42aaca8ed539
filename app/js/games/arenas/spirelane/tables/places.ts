import { MAP } from './constants.ts';

export type Spot = readonly [x: number, y: number];

/** The other half of the land is this one, turned halfway round. */
export const turned = ([x, y]: Spot): [number, number] => [MAP - x, MAP - y];
/** What lies above the middle lane lies below it as well. */
const folded = ([x, y]: Spot): [number, number] => [MAP - y, MAP - x];

const topLane: readonly Spot[] = [
  [1800, 12200],
  [1350, 10900],
  [1250, 2700],
  [1650, 1650],
  [2700, 1250],
  [10900, 1350],
  [12200, 1800],
];
/** From the lower left to the upper right, as the first team walks. */
export const lanes = {
  top: topLane,
  mid: [
    [1800, 12200],
    [12200, 1800],
  ] as readonly Spot[],
  bot: topLane.map(turned).reverse() as readonly Spot[],
};

export const river: readonly Spot[] = [
  [1900, 1900],
  [3300, 3500],
  [5000, 5300],
  [7000, 7000],
  [9000, 8700],
  [10700, 10500],
  [12100, 12100],
];

const halfPaths: readonly (readonly Spot[])[] = [
  [
    [1300, 8200],
    [2600, 8150],
    [3300, 8950],
    [3250, 10200],
    [2700, 11000],
  ],
  [
    [3300, 8950],
    [3700, 7300],
    [4700, 6500],
    [5400, 5700],
  ],
  [
    [3700, 7300],
    [2500, 6300],
    [1300, 6300],
  ],
  [
    [2500, 6300],
    [2900, 4900],
    [3300, 3600],
  ],
  [
    [4700, 6500],
    [5900, 8050],
  ],
  [
    [3300, 8950],
    [4700, 9250],
  ],
];
const quarters = <Thing>(half: readonly Thing[], change: (thing: Thing, by: (spot: Spot) => Spot) => Thing): Thing[] =>
  half.flatMap((thing) => [
    thing,
    change(thing, folded),
    change(thing, turned),
    change(thing, (spot) => turned(folded(spot))),
  ]);
export const paths = quarters(halfPaths, (path, by) => path.map(by));

/** Tall grass: who stands in it is seen only from within. */
export const brushes: readonly { x: number; y: number; r: number }[] = quarters<readonly Spot[]>(
  [
    [[1640, 7300]],
    [[1650, 5150]],
    [[1620, 3700]],
    [[2700, 7250]],
    [[4250, 6850]],
    [[2780, 5500]],
    [[5350, 7350]],
    [[4000, 9150]],
    [[3250, 9600]],
    [[6150, 6350]],
  ],
  (spots, by) => spots.map(by),
).map(([spot]) => ({ x: spot![0], y: spot![1], r: 230 }));

export const pits = { vorgul: [5050, 3900] as Spot, dragon: turned([5050, 3900]) };

/** Towers, dressing rooms and mirror of the lower left team. */
export const structures: readonly {
  what: 'outer' | 'inner' | 'inhib' | 'nexus' | 'inhibitor' | 'heart';
  lane?: 'top' | 'mid' | 'bot';
  at: Spot;
}[] = [
  { what: 'outer', lane: 'top', at: [1500, 5600] },
  { what: 'inner', lane: 'top', at: [1120, 8100] },
  { what: 'inhib', lane: 'top', at: [1450, 10150] },
  { what: 'outer', lane: 'mid', at: [5450, 8150] },
  { what: 'inner', lane: 'mid', at: [4250, 9950] },
  { what: 'inhib', lane: 'mid', at: [3050, 10700] },
  { what: 'outer', lane: 'bot', at: [8400, 12500] },
  { what: 'inner', lane: 'bot', at: [5900, 12880] },
  { what: 'inhib', lane: 'bot', at: [3850, 12550] },
  { what: 'inhibitor', lane: 'top', at: [1420, 10750] },
  { what: 'inhibitor', lane: 'mid', at: [2700, 11250] },
  { what: 'inhibitor', lane: 'bot', at: [3250, 12580] },
  { what: 'nexus', at: [1850, 11600] },
  { what: 'nexus', at: [2400, 12150] },
  { what: 'heart', at: [1750, 12250] },
];
export const fountains: readonly [Spot, Spot] = [
  [700, 13300],
  [13300, 700],
];

/** What people call the places, in the chat and on the map. */
export const placeNames: readonly { at: Spot; r: number; name: readonly [string, string] }[] = [
  { at: pits.vorgul, r: 700, name: ['ложа критика', "the critic's box"] },
  { at: pits.dragon, r: 700, name: ['ателье дракона', "the dragon's atelier"] },
  { at: [7000, 7000], r: 1100, name: ['красная дорожка', 'the red carpet'] },
  { at: [1500, 1500], r: 1500, name: ['верхний балкон', 'the upper balcony'] },
  { at: [12500, 12500], r: 1500, name: ['нижний балкон', 'the lower balcony'] },
  { at: [3700, 7300], r: 1000, name: ['синяя гардеробная', 'the blue wardrobe'] },
  { at: [10300, 6700], r: 1000, name: ['синяя гардеробная', 'the blue wardrobe'] },
  { at: [6700, 10300], r: 1000, name: ['комната Помады', "Lipstick's room"] },
  { at: [7300, 3700], r: 1000, name: ['комната Помады', "Lipstick's room"] },
];
