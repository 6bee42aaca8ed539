import type { Item } from '../tables/items.ts';

/** A round thing of a sign. */
const o = (x: number, y: number, r: number): string =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;
const box = (x: number, y: number, w: number, h: number): string => `M${x} ${y}h${w}v${h}h${-w}z`;

/** What a thing looks like, 24 by 24: what is filled with its colour, what is drawn on it, and what shines. */
type Shape = readonly [solid: string, lines: string, light?: string];
const shapes = {
  // On the head
  cap: ['M4 14c0-6 4-8 8-8s8 2 8 8l3 2c-4 2-8 1-11-2z', 'M4 14h8M12 6v3'],
  helmet: ['M3 17c0-8 4-12 9-12s9 4 9 12z', 'M2 17h20M12 5v8', 'M7 9c1-2 2-2 3-2l-2 6H6z'],
  phones: [`${box(2, 12, 5, 8)}${box(17, 12, 5, 8)}`, 'M4.500 12C4 1 20 1 19.500 12'],
  hat: [`M5 16c0-8 3-10 7-10s7 2 7 10z${o(12, 4.5, 2)}${box(3, 15, 18, 4)}`, '', 'M3 15h18v4H3z'],
  hood: ['M12 2c7 2 9 9 8 19H4C3 11 5 4 12 2z', 'M8 20c-2-8 0-12 4-12s6 4 4 12'],
  goggles: [o(7, 12, 4.5) + o(17, 12, 4.5), 'M1 11h2M21 11h2M11 11h2', o(7, 12, 2.3) + o(17, 12, 2.3)],
  mask: ['M2 9c6-2 14-2 20 0 0 8-7 9-10 5-3 4-10 3-10-5z', 'M5 11q2 3 4 0M15 11q2 3 4 0'],
  scarfed: ['M3 9c5-7 13-7 18 0l-7 3 2 8-4-5-4 5 2-8z', 'M8 8h.1M12 7h.1M16 8h.1'],
  crown: ['M3 19L2 7l6 5 4-8 4 8 6-5-1 12z', 'M4 16h16'],
  party: ['M12 2l7 18H5z', 'M8 13l7 3M10 8l4 2', o(12, 3, 2)],
  // On the hands
  gloves: ['M6 21v-7l-3-4 2-1 2 2V4h2v6l1-7h2l0 7 2-6h2l-1 7 2-4h2l-3 9v5z', 'M6 18h9'],
  mittens: ['M7 21v-6l-4-3 1-3 4 2c0-11 11-11 11 0v10z', 'M7 17h12', 'M7 18h12v3H7z'],
  muff: ['M4 7c5-3 11-3 16 0v10c-5 3-11 3-16 0z', 'M4 7c3 3 3 7 0 10M20 7c-3 3-3 7 0 10'],
  sleeve: ['M9 2h9l-1 13-9 7-4-5 4-5z', 'M5 16l4 5M12 5v6'],
  // On the body
  vest: ['M7 2l5 5 5-5 3 3v16H4V5z', 'M12 7v14M8 14h2M15 14h2'],
  coat: ['M8 2h8l6 6-3 4-1-1v11H6V11l-1 1-3-4z', 'M12 3v19M9 12h.1M9 16h.1', 'M9 2h6l-3 5z'],
  apron: ['M8 3h8v7l4 2v9H4v-9l4-2z', 'M8 3c0-3 8-3 8 0M8 15h8v3H8z'],
  scarf: ['M4 4c5 3 11 3 16 0l1 5c-3 2-5 2-7 2l2 11h-5l-2-11C6 11 4 10 3 9z', 'M10 18h5M9 15h5'],
  belt: ['M1 9h22v6H1z', 'M9 7h6v10H9zM12 12h5'],
  bag: ['M3 10h18v11H3z', 'M6 10C6 1 18 1 18 10M3 14h18M11 14v3h2v-3'],
  quilt: ['M4 3h16v18H4z', 'M4 9h16M4 15h16M9 3v18M15 3v18', box(9, 9, 6, 6) + box(4, 3, 5, 6)],
  // On the feet
  shoes: ['M2 11h5l5 4c2 1 3 1 3 4H2zM13 6h3l5 4c1 1 2 1 2 3h-6z', 'M4 13l2 2M2 17h13'],
  boots: ['M7 2h8v11l6 3c1 1 1 2 1 4H7z', 'M7 6h8M7 18h15'],
  skates: [`M5 3h8v8l7 2v4H5z${o(7, 20, 2)}${o(13, 20, 2)}${o(19, 20, 2)}`, 'M9 6h4M9 9h4'],
  socks: ['M8 2h7v10l5 5c2 3-2 6-5 4l-7-6z', 'M8 6h7M8 9h7', 'M8 2h7v3H8z'],
  paws: [o(12, 16, 5) + o(5, 11, 2.3) + o(9, 6, 2.5) + o(15, 6, 2.5) + o(19, 11, 2.3), ''],
  // What shines
  lamp: ['M7 20h10v2H7zM11 13h2v7h-2zM8 3h8l5 11H3z', '', 'M9 5h3l-3 8H5z'],
  lantern: ['M7 7h10l1 13H6z', 'M9 7c0-6 6-6 6 0M5 20h14', 'M9 10h6v7H9z'],
  beam: ['M2 9h7v6H2zM9 7l4-2v14l-4-2z', 'M16 7l5-3M16 12h6M16 17l5 3', 'M10 9l2-1v8l-2-1z'],
  torch: ['M3 18l9-9 3 3-9 9z', 'M13 8l4 4M16 6l2-4M19 9l4-1M18 7l4-4', 'M12 7c2-3 6-2 6 2l-3 3z'],
  bulb: [o(12, 10, 7) + box(9, 17, 6, 5), 'M10 17l-1-6 3 2 3-2-1 6M9 19h6', o(9.5, 7.5, 1.7)],
  // What is small and dear
  key: [`${o(7, 7, 5)}M10 9l2-2 10 10v4h-4v-3h-2v-3h-2z`, o(6.5, 6.5, 1.7)],
  bell: [`M12 3c5 0 6 5 6 9l3 6H3l3-6c0-4 1-9 6-9z${o(12, 20, 2)}`, 'M5 15h14', 'M8 8c0-2 1-3 2-3v6H8z'],
  ticket: ['M1 7h22v3c-3 0-3 4 0 4v3H1v-3c3 0 3-4 0-4z', 'M8 7v10M12 11h6M12 14h4'],
  spoon: ['M15 2c5 0 7 6 3 9-2 2-5 2-6 1L5 21l-3-3 9-7c-1-3 0-9 4-9z', 'M14 5c2-1 4 1 3 3'],
  weight: ['M6 9h12l3 12H3z', 'M9 9c-4-8 10-8 6 0M10 15h4', 'M7 11h2l-2 8H5z'],
  fuse: [box(6, 7, 12, 10), 'M1 12h5M18 12h5M9 13l2-2 2 3 2-2', box(6, 7, 3, 10) + box(15, 7, 3, 10)],
  string: ['', 'M5 4c12-4 17 6 8 9S2 12 6 18s12 3 15 1M4 4h.1M21 19h.1'],
  star: ['M12 1l3 8 8 0-6 5 2 8-7-5-7 5 2-8-6-5 8 0z', '', 'M12 4l2 6-4 1z'],
  button: [o(12, 12, 9.5), o(9, 9, 1) + o(15, 9, 1) + o(9, 15, 1) + o(15, 15, 1) + o(12, 12, 7)],
  card: [box(2, 6, 20, 13), 'M5 10h8M5 13h10M5 16h5', box(16, 9, 3.5, 4)],
  medal: [`M7 1h4l2 8-3 2zM17 1h-4l-2 8 3 2z${o(12, 16, 6)}`, 'M12 13v6M9 16h6'],
  badge: [o(12, 12, 10), 'M9 8v8M15 8v8M12 8v8', o(12, 4.5, 1.2)],
  cup: ['M4 6h12v13H4z', 'M16 9c7-1 7 8 0 7M7 3c1-1-1-1 0-3M12 3c1-1-1-1 0-3', 'M6 8h3v9H6z'],
  page: ['M4 2h12l4 4v16H4z', 'M7 9h10M7 13h10M7 17h6M16 2v4h4'],
  stone: ['M4 18C1 13 5 5 11 4s12 6 10 12-14 7-17 2z', 'M11 15l3 1', 'M8 9c1-2 3-2 4-2l-3 4z'],
  egg: ['M12 2c5 0 8 8 8 12s-3 8-8 8-8-4-8-8 3-12 8-12z', 'M5 13l3 2 3-3 3 3 3-2 2 1', 'M9 6l2-1-2 5H8z'],
  ball: [o(12, 12, 9.5), 'M3 10c7 4 11 4 18 0M12 3c-4 6-4 12 0 18', o(8, 7, 1.6)],
  shell: ['M12 3c6 0 10 6 9 11l-7 7h-4l-7-7C2 9 6 3 12 3z', 'M12 4v16M7 6l4 14M17 6l-4 14M3 12l7 8M21 12l-7 8'],
  lens: [`${o(10, 10, 7.5)}M15 17l2-2 6 6-2 2z`, '', o(10, 10, 5)],
  anchor: [o(12, 4, 3), 'M12 7v14M7 11h10M3 14c1 9 17 9 18 0M3 14l-1 3M21 14l1 3'],
  bow: [`M12 12L2 5v14zM12 12l10-7v14z${o(12, 12, 3)}`, 'M5 9l3 2M19 9l-3 2'],
  nut: ['M7 3h10l6 9-6 9H7l-6-9z', o(12, 12, 4.5), 'M8 5h3l-4 6H4z'],
  level: [box(1, 8, 22, 8), 'M9 10v4M15 10v4', o(12, 12, 2)],
  trunk: ['M7 2c8 0 9 6 8 11s2 4 4 2l3 3c-5 7-14 3-12-5 1-4-1-5-3-5z', 'M13 7l3-1M13 11l3 0M15 17l1-2'],
  fluff: [o(8, 9, 5) + o(15, 8, 5) + o(17, 15, 4.5) + o(9, 16, 5.5), 'M10 11c2-2 4 0 3 2'],
  horn: ['M3 9l14-6v18L3 15z', 'M6 15l1 6h3l-1-5M20 9l2-1M20 12h3M20 15l2 1'],
  ghost: ['M5 22V10c0-10 14-10 14 0v12l-3-3-2 3-2-3-2 3-2-3z', o(9.5, 10, 1) + o(14.5, 10, 1)],
  // What others have lost
  handle: ['M3 17V9c0-4 3-5 9-5s9 1 9 5v8h-4v-7H7v7z', 'M5 14h.1M19 14h.1'],
  bits: [
    box(3, 4, 4, 4) + box(14, 3, 5, 3) + box(9, 10, 4, 5) + box(17, 12, 4, 4) + box(3, 16, 5, 3),
    '',
    o(14, 19, 2),
  ],
  spring: ['', 'M6 3h12M6 3l12 4L6 10l12 3L6 16l12 4H6'],
  wheel: [o(12, 14, 7.5) + box(9, 1, 6, 6), `${o(12, 14, 3)}M12 7v3`],
  tap: ['M2 8h13c5 0 6 3 6 8h-5c0-3-1-3-3-3H2zM7 2h6v3H7z', 'M10 5v3', 'M18.500 18c3 4-3 5 0 0z'],
  clip: ['', 'M8 7v10c0 5 8 5 8 0V6c0-6-11-6-11 0v11'],
  blot: [`M12 3c3 3 6 0 8 4s-3 5 0 8-4 6-7 4-6 4-8 0 1-5-1-8 4-4 5-6 2-3 3-2z${o(20, 20, 1.5)}`, ''],
  cloth: ['M3 5l6-2 6 3 6-2-1 15-6 2-5-3-6 2z', 'M4 9l5-2 6 3 5-2M15 6v14'],
  sand: ['M1 20C6 19 9 8 12 8s6 11 11 12z', 'M10 15h.1M13 13h.1M14 17h.1M8 18h.1'],
  pendant: ['M12 6l6 7-6 10-6-10z', 'M12 1v5M6 13h12M12 6v17', 'M11 8v5H8z'],
  web: ['', 'M12 2v20M2 12h20M5 5l14 14M19 5L5 19M12 7l4 2 1 3-1 4-4 1-4-1-1-4 1-3zM12 3l7 3 2 6-3 6-6 3'],
  moth: [
    'M12 9C8 2 1 4 3 11c1 4 5 4 9 1 4 3 8 3 9-1 2-7-5-9-9-2zM12 12c-4 1-6 9-2 9l2-4 2 4c4 0 2-8-2-9z',
    'M12 8v10M12 8L9 4M12 8l3-4',
  ],
  plume: ['M21 2c-9 0-16 6-15 14l-3 6 4-4c9 1 13-6 14-16z', 'M18 5L7 17M13 10l-1-5M11 13h6'],
  watch: [o(12, 14, 8) + box(10, 1, 4, 5), o(12, 14, 5.5), o(12, 14, 4.5)],
  photo: [box(2, 3, 20, 18), box(5, 6, 14, 10), 'M6 15l4-6 3 4 2-2 3 4z'],
  letter: [box(1, 5, 22, 15), 'M1 5l11 9L23 5M1 20l8-8M23 20l-8-8'],
  jar: [`${box(6, 2, 12, 4)}M6 6h12v2c2 1 2 3 2 5v9H4v-9c0-2 0-4 2-5z`, 'M6 13h12v5H6z', 'M6 2h12v4H6z'],
  horse: ['M7 22c0-5 5-7 4-10l-5 2-2-3 6-8 1-2c8 1 10 8 9 21z', 'M11 7h.1M5 22h16'],
  stick: ['M4 19L18 3l3 2L7 22z', 'M6 20l-3 1'],
  stamp: ['M9 2h6l-1 9 6 3v4H4v-4l6-3z', 'M3 21h18'],
  note: [o(7, 18, 4) + o(18, 16, 4), 'M11 18V4l11-2v14M11 8l11-2'],
  shoe: ['M3 8h7l2 4 8 2c2 1 2 4 1 6H3z', 'M3 17h18M11 12l-2 2M14 13l-2 2'],
  // What somebody has asked for
  glass: ['M6 3h12l-2 19H8z', 'M4 12h16M18 13c4 0 3 6-1 6', 'M8 5h8l0 4H8z'],
  lid: [`M2 16c0-6 5-9 10-9s10 3 10 9z${o(12, 5, 2.5)}`, 'M1 17h22'],
  flag: ['M6 3c6-3 9 4 16 0v11c-7 4-10-3-16 0z', 'M5 2v21'],
  potato: ['M4 16C1 9 9 3 15 4s9 8 5 13-13 5-16-1z', 'M9 10h.1M14 9h.1M11 15h.1M16 14h.1'],
  blanket: ['M3 7h16v13H3zM5 3h16v13h-2V7H5z', 'M3 12h16M3 16h16'],
  bun: ['M2 15c0-7 4-10 10-10s10 3 10 10c0 5-20 5-20 0z', 'M7 10l2 3M12 8v4M17 10l-2 3', 'M5 10c1-2 3-3 4-3l-3 5z'],
  whistle: [`${o(9, 15, 6.5)}M9 8h14v5H14z`, o(9, 15, 2), ''],
  paper: ['M5 2h14v20l-3-2-2 2-2-2-2 2-2-2-3 2z', 'M8 7h8M8 11h8M8 15h5'],
  brake: ['M2 8h13v9H2zM15 10l8-5v15l-8-5z', 'M5 11h7M5 14h7'],
  tag: ['M2 12l7-8h13v16H9z', `${o(8, 12, 1.5)}M13 9h6M13 13h6`],
  heart: ['M12 21C-4 10 6-1 12 7c6-8 16 3 0 14z', '', 'M6 7c1-2 3-2 4-1L7 10z'],
  umbrella: ['M1 13C2 2 22 2 23 13c-3-3-5-3-7 0-3-3-5-3-8 0-2-3-4-3-7 0z', 'M12 2v18c0 4-5 4-5 0'],
  dream: [`M6 17c-6 0-5-8 0-8 1-7 11-7 12 0 6 0 6 8 0 8z${o(7, 20, 1.6)}${o(3, 22.5, 1)}`, 'M10 10h4l-4 4h4'],
  hanger: ['M12 10l11 8v3H1v-3z', 'M12 10V7c4-1 2-6-1-5', 'M12 13l6 5H6z'],
  crystal: ['M6 3h12l5 7-11 12L1 10z', 'M1 10h22M6 3l3 7 3 12 3-12 3-7', 'M8 4h6l1 5H9z'],
  pillow: ['M3 5c6 2 12 2 18 0-2 5-2 9 0 14-6-2-12-2-18 0 2-5 2-9 0-14z', 'M9 12c2 3 4 3 6 0'],
  thermos: [`${box(8, 1, 8, 6)}M7 7h10v15H7z`, 'M7 11h10M7 18h10', 'M8 1h8v6H8z'],
  shard: ['M4 9l4 3 3-5 4 5 5-3c1 16-17 16-16 0z', 'M8 17c2 2 5 2 8 0'],
  folder: ['M2 5h8l2 3h10v12H2z', 'M2 11h20M9 15h6'],
  ring: [o(12, 12, 10), o(12, 12, 4.5), ''],
  suitcase: [box(2, 8, 20, 13), 'M8 8V3h8v5M6 8v13M18 8v13', box(9, 12, 6, 5)],
  tape: [`${o(9, 10, 7.5)}M9 15h14v5H9z`, `${o(9, 10, 3)}M13 15v2M17 15v2M21 15v2`],
  wall: [box(2, 4, 20, 16), 'M2 9h20M2 15h20M9 4v5M16 4v5M6 9v6M13 9v6M20 9v6M9 15v5M16 15v5'],
  rug: [box(4, 5, 16, 14), 'M7 8h10v8H7zM4 5H1M4 9H1M4 14H1M4 19H1M20 5h3M20 9h3M20 14h3M20 19h3'],
  pillar: ['M4 2h16v4h-3v12h3v4H4v-4h3V6H4z', 'M10 6v12M14 6v12'],
  // What is eaten
  plate: [o(12, 14, 9), o(12, 14, 5.5), o(10, 13, 3)],
  pancakes: [
    'M2 17c0-4 20-4 20 0s-20 5-20 0zM3 12c0-4 18-4 18 0s-18 5-18 0zM4 8c0-4 16-4 16 0s-16 4-16 0z',
    '',
    box(10, 4, 5, 3),
  ],
  soup: ['M2 11h20c0 7-4 10-10 10S2 18 2 11z', 'M8 8c-2-2 2-3 0-6M13 8c-2-2 2-3 0-6', 'M3 10h18v2H3z'],
} as const satisfies Readonly<Record<string, Shape>>;
type ShapeId = keyof typeof shapes;
const dark = '#1a1830';

const colours = {
  red: '#e0604c',
  rose: '#f09ab0',
  orange: '#f0984a',
  gold: '#f0cc5c',
  green: '#6cba64',
  teal: '#56b8b0',
  blue: '#5c94e0',
  violet: '#a882e0',
  white: '#eef0ea',
  grey: '#a2acbc',
  brown: '#b08258',
  dark: '#66708c',
} as const;
type Look = `${ShapeId} ${keyof typeof colours}`;

/** Four pieces: head, hands, body, feet. */
const dressed = (piece: string, looks: readonly [head: Look, hands: Look, body: Look, feet: Look]) =>
  ['head', 'hands', 'body', 'feet'].map((slot, at) => [piece.replace('*', slot), looks[at]!] as const);

/** Each thing has a look of its own; a new one without gets that of its kind. */
const looks: Readonly<Record<string, Look>> = {
  ...Object.fromEntries([
    ...dressed('*1', ['cap blue', 'gloves brown', 'vest green', 'shoes red']),
    ...dressed('*2', ['helmet orange', 'mittens orange', 'coat orange', 'boots brown']),
    ...dressed('*3', ['phones violet', 'gloves white', 'coat violet', 'shoes violet']),
    ...dressed('*3s', ['torch gold', 'gloves teal', 'hood teal', 'boots teal']),
    ...dressed('rel3_*', ['hat rose', 'mittens rose', 'quilt rose', 'boots rose']),
    ...dressed('rel4_*', ['egg white', 'shard white', 'shard gold', 'egg gold']),
    ...dressed('b5_*', ['pillow blue', 'gloves blue', 'belt blue', 'boots blue']),
    ...dressed('s5_*', ['goggles gold', 'gloves orange', 'coat gold', 'shoes dark']),
    ...dressed('m5_*', ['scarfed white', 'gloves rose', 'coat white', 'shoes white']),
    ...dressed('b8_*', ['helmet blue', 'gloves grey', 'wall blue', 'boots grey']),
    ...dressed('s8_*', ['crown gold', 'fuse gold', 'hood gold', 'boots gold']),
    ...dressed('m8_*', ['hood green', 'sleeve green', 'quilt green', 'socks green']),
  ]),
  ...{ cone_b1: 'lantern grey', cone_b2: 'beam blue', cone_b3: 'torch blue', cone_b4: 'lantern blue' },
  ...{ cone_s1: 'bulb gold', cone_s2: 'torch orange', cone_s3: 'fuse violet', cone_s4: 'beam violet' },
  ...{ cone_m1: 'lamp rose', cone_m2: 'lamp green', cone_m3: 'lamp orange', cone_m4: 'photo gold' },
  ...{ gloves0: 'gloves red', apron0: 'apron rose', whistle_cap: 'lid gold', mop_belt: 'belt brown' },
  ...{ skates: 'skates red', ear_warmers: 'phones red', signal_gloves: 'gloves green', hall_scarf: 'scarf red' },
  ...{ moth_boots: 'boots violet', crystal_hat: 'pendant teal', sleepers_sleeve: 'sleeve blue', last_coat: 'coat red' },
  ...{ party_hat: 'party rose', oven_mitts: 'mittens red', rain_coat: 'hood blue', felt_steps: 'shoes grey' },
  ...{ night_cap: 'party blue', horn_hat: 'horn teal', cashier_gloves: 'sleeve dark', skates_lace: 'skates teal' },
  ...{ cat_boots: 'paws orange', stoker_mitts: 'mittens dark', post_bag: 'bag brown', drill_helm: 'helmet red' },
  ...{ guard_sash: 'scarf gold', sleep_mask: 'mask violet', ear_scarf: 'scarf violet', museum_shoes: 'shoes gold' },
  ...{ baroness_muff: 'muff white', star_hood: 'hood violet', quiet_socks: 'socks blue', relief_coat: 'coat teal' },
  ...{ growing_mittens: 'mittens green' },
  ...{
    c_key: 'key gold',
    c_bell: 'bell gold',
    c_ticket: 'ticket green',
    c_spoon: 'spoon grey',
    c_weight: 'weight gold',
  },
  ...{
    c_fuse: 'fuse red',
    c_string: 'string gold',
    c_star: 'star gold',
    c_button: 'button red',
    c_rabbit: 'card white',
  },
  ...{
    c_helmet: 'badge gold',
    c_thermos: 'cup red',
    c_schedule: 'page gold',
    c_egg: 'stone rose',
    c_mitten: 'mittens gold',
  },
  ...{ c_ball: 'ball teal', c_shell: 'shell rose', c_kilo: 'fluff white', c_lens: 'lens blue', c_ghost: 'ghost white' },
  ...{ c_anchor: 'anchor blue', c_bow: 'bow red', c_nut: 'nut gold', c_elephant: 'trunk grey', c_tea6: 'spoon gold' },
  ...{ c_level: 'level green', c_list: 'page white', c_name: 'page rose' },
  ...{
    handle: 'handle brown',
    mitten: 'mittens blue',
    confetti: 'bits rose',
    spring: 'spring grey',
    castor: 'wheel grey',
  },
  ...{ scale_stone: 'stone white', tap: 'tap gold', clip: 'clip grey', blot: 'blot dark', lining: 'cloth rose' },
  ...{ pocket_sand: 'sand gold', pendant: 'pendant white', cobweb: 'web grey', moth: 'moth brown', plume: 'plume red' },
  ...{ sheet: 'cloth white', sand_eye: 'sand violet', fluff: 'fluff gold', warm_stone: 'stone orange' },
  ...{ broken_watch: 'watch gold', old_photo: 'photo brown', lost_sock: 'socks grey', postcard: 'card teal' },
  ...{ jar: 'jar rose', chess_horse: 'horse white', umbrella_rib: 'stick grey', stamp_dry: 'stamp brown' },
  ...{ tin_medal: 'medal grey', choir_note: 'note violet', sock_note: 'paper white', baby_shoe: 'shoe rose' },
  ...{ tea_glass: 'glass orange', lid: 'lid grey', flag: 'flag green', potato: 'potato brown', ticket: 'ticket rose' },
  ...{ blanket: 'blanket blue', bun_hot: 'bun orange', whistle: 'whistle grey', weight: 'weight dark' },
  ...{ invoice: 'paper blue', brake: 'brake red', letter9: 'letter white', tag_warm: 'tag orange' },
  ...{
    sorter_core: 'heart red',
    badge: 'badge blue',
    bulb: 'bulb white',
    string: 'string white',
    log_page: 'page blue',
  },
  ...{ waybill: 'page green', umbrella: 'umbrella violet', button: 'button violet', helmet: 'helmet grey' },
  ...{ dream: 'dream blue', hanger: 'hanger brown', crystal: 'crystal teal', pillow: 'pillow white' },
  ...{
    thermos: 'thermos green',
    timetable: 'page orange',
    shell: 'shard rose',
    folder: 'folder gold',
    gasket: 'ring dark',
  },
  ...{
    sea_case: 'suitcase blue',
    price_tag: 'tag red',
    receipt: 'paper rose',
    nut42: 'nut grey',
    ear_size: 'tape gold',
  },
  ...{ first_wall: 'wall orange', first_floor: 'rug red', first_pillar: 'pillar white', tag41: 'badge orange' },
  ...{ bun: 'bun gold', potato_pie: 'plate gold', soup: 'soup red', pancakes: 'pancakes gold', feast: 'plate white' },
  ...{ tea_hot: 'cup green', jam: 'jar red', elixir: 'glass red' },
};
const usual: Readonly<Record<string, Look>> = {
  ...{ cone: 'lamp gold', head: 'cap blue', hands: 'gloves brown', body: 'coat brown', feet: 'boots brown' },
  ...{ charm: 'star gold', junk: 'bits grey', quest: 'letter white', food: 'bun gold' },
};

export const lookOf = ({ id, slot, kind }: Pick<Item, 'id' | 'slot' | 'kind'>): Look =>
  looks[id] ?? usual[slot ?? kind] ?? 'bits grey';

/** Paints a thing into a square of 24 by 24. */
export function paintThing(pen: CanvasRenderingContext2D, look: Look): void {
  const [shape, colour] = look.split(' ') as [ShapeId, keyof typeof colours];
  const [solid, lines, light = ''] = shapes[shape] as Shape;
  const [body, drawn] = [new Path2D(solid), new Path2D(lines)];
  const stroke = (path: Path2D, ink: string, width: number) => {
    pen.strokeStyle = ink;
    pen.lineWidth = width;
    pen.stroke(path);
  };
  pen.lineCap = pen.lineJoin = 'round';
  // What reaches beyond the thing itself, a handle or steam, has its colour, too.
  stroke(drawn, dark, 4);
  stroke(drawn, colours[colour], 2);
  if (!solid) return;
  stroke(body, dark, 2.2);
  pen.fillStyle = colours[colour];
  pen.fill(body);
  pen.clip(body);
  pen.fillStyle = 'rgba(255,255,255,0.62)';
  pen.fill(new Path2D(light));
  stroke(drawn, dark, 1.3);
}
