/*
 * Builds still pictures as strings of SVG markup on a 720 × 260 canvas. drawScene paints the
 * ground first and then the figures in list order, so a later figure covers an earlier one. Each
 * figure is drawn around its own origin between the eyes and then moved to its x and to y 104. SVG
 * has no depth but paint order, so the sequence of the pieces inside every string matters. The
 * result has no svg element of its own; the caller must supply one.
 */
import { mulberry32 } from '#lib/random.ts';

/**
 * Each name needs a painter in `grounds`, which is typed by this union.
 */
export type Ground = 'stars' | 'arcade' | 'street' | 'city' | 'rain' | 'kitchen' | 'school' | 'sea' | 'room' | 'noise';
/**
 * Keys the tables of brows and mouths. The eyes tell apart happy, wow and fierce; calm and sad
 * share one shape.
 */
export type Mood = 'calm' | 'happy' | 'sad' | 'fierce' | 'wow';
/**
 * x is the middle of the figure in canvas units, so 360 stands at the centre. `hair`, `eyes` and
 * `colour` are put into fill attributes as they are and must be valid SVG colours.
 */
export type Figure = { x: number } & (
  | { kind: 'girl'; hair: string; eyes: string; style: 'long' | 'bob' | 'tails'; mood: Mood }
  | { kind: 'boy'; hair: string; eyes: string; mood: Mood }
  | { kind: 'cat'; colour: string }
  | { kind: 'robot' }
  | { kind: 'tanuki' }
);
/**
 * `who` runs from back to front, and an empty list leaves the bare ground.
 */
export interface Scene {
  ground: Ground;
  who: readonly Figure[];
}

/**
 * The outline colour shared by the figures. The kitchen, sea and room grounds write their colours
 * out, so changing this does not recolour their outlines.
 */
const line = '#2a1830';
const skin = '#ffe2cc';

// ── Grounds, 720 × 260 ──

const scatter = (seed: number, count: number, draw: (random: () => number) => string): string => {
  // One seeded generator serves the whole run, so a ground looks the same at each drawing. The
  // picture depends on the order of the random calls: one more call inside `draw` shifts every
  // later item.
  const random = mulberry32(seed);
  return Array.from({ length: count }, () => draw(random)).join('');
};
/**
 * Gives a whole number from 0 to `most`, both ends included: for 26, a random value of 0.5 gives
 * 13 and 0.99 gives 26.
 */
const at = (random: () => number, most: number): number => Math.round(random() * most);

const grounds: Record<Ground, () => string> = {
  // Radii run from 0.4 to 2.2. Star centres stop at y 200, clear of the dark strip that starts at
  // 232, and the envelope is painted after the stars so that none shine through it.
  stars: () =>
    `<path d="M0 0h720v260H0z" fill="#18204e"/><path d="M0 150q180-60 360-10t360-40v160H0z" fill="#2c3a7c"/>${scatter(7, 90, (random) => `<circle cx="${at(random, 720)}" cy="${at(random, 200)}" r="${(random() * 1.8 + 0.4).toFixed(1)}" fill="#fff6c8"/>`)}` +
    '<path d="M470 60h54v36h-54zM470 60l27 20 27-20" fill="#fff" stroke="#c0a060" stroke-width="2"/><path d="M540 50l80-26" stroke="#fff6c8" stroke-width="2" stroke-dasharray="2 6"/><path d="M0 232h720v28H0z" fill="#10142e"/>',
  // Cabinet positions and screen colours are paired by index, five of each. A sixth position needs
  // a sixth colour, or its fill would read "undefined". The gap from 230 to 440 leaves the middle
  // open for figures.
  arcade: () =>
    `<path d="M0 0h720v260H0z" fill="#2a1440"/>${[40, 150, 440, 550, 650].map((x, index) => `<path d="M${x} 60h80v200h-80z" fill="#1a0c2a"/><path d="M${x + 8} 76h64v54h-64z" fill="${['#3cc8ff', '#ff5a8a', '#8aff5a', '#ffd23c', '#b88aff'][index]}"/><path d="M${x + 4} 60h72v10h-72z" fill="#ff9ccf"/><circle cx="${x + 26}" cy="150" r="6" fill="#ff3c3c"/><circle cx="${x + 50}" cy="152" r="5" fill="#ffd23c"/>`).join('')}<path d="M0 236h720v24H0z" fill="#120820"/>`,
  street: () =>
    `<path d="M0 0h720v260H0z" fill="#3a3a68"/><path d="M0 180h720v80H0z" fill="#26264a"/>${[0, 96, 520, 610].map((x) => `<path d="M${x} 40h84v150h-84z" fill="#1c1c3a"/><path d="M${x + 12} 56h16v20h-16zM${x + 50} 56h16v20h-16zM${x + 12} 100h16v20h-16z" fill="#ffd98a"/>`).join('')}` +
    '<path d="M330 92q0-26 26-26h128q26 0 26 26v98H330z" fill="#c8502c"/><path d="M342 86h44v44h-44zM396 86h48v44h-48zM454 86h44v44h-44z" fill="#fff0b8"/><path d="M330 146h180v12H330z" fill="#f4e4c0"/><circle cx="366" cy="196" r="12" fill="#111"/><circle cx="474" cy="196" r="12" fill="#111"/><path d="M510 100q26 20 34 62-20 6-34-10" fill="#7a5236"/><path d="M0 46L720 30M420 66V36" stroke="#111" stroke-width="2"/>',
  // A tower rises 40 to 130 units from the bottom edge, and its right side then drops 140, which
  // ends below the canvas. At height 130 the top is at y 130 and the side ends at 270. A tower
  // taller than 140 would show a slanted foot.
  city: () =>
    `<path d="M0 0h720v260H0z" fill="#f4a66a"/><circle cx="560" cy="90" r="54" fill="#ffe0a0"/>${scatter(3, 26, (random) => `<path d="M${at(random, 700)} 260v-${40 + at(random, 90)}h${24 + at(random, 26)}v140z" fill="${random() < 0.5 ? '#8a4a5a' : '#6a3a54'}"/>`)}`,
  // Drops lean 5 units left as they fall 18, so starts slightly past 720 let some streaks cross
  // the right edge.
  rain: () =>
    `<path d="M0 0h720v260H0z" fill="#6a8090"/><path d="M0 190q360-24 720 0v70H0z" fill="#4a5e6c"/><ellipse cx="520" cy="226" rx="96" ry="12" fill="#8aa4b4"/><path d="M600 190V70h6v120M586 70h34v10h-34z" fill="#3a4a56"/><circle cx="603" cy="84" r="18" fill="#ffe8a8" opacity=".6"/>${scatter(5, 110, (random) => `<path d="M${at(random, 730)} ${at(random, 250)}l-5 18" stroke="#c8dce8" stroke-width="1.4"/>`)}`,
  kitchen: () =>
    '<path d="M0 0h720v260H0z" fill="#e8b878"/><path d="M0 0h720v50H0z" fill="#a83a2a"/><path d="M40 0v60M120 0v60M200 0v60M280 0v60M360 0v60M440 0v60M520 0v60M600 0v60M680 0v60" stroke="#7a2418" stroke-width="4"/><path d="M0 210h720v50H0z" fill="#7a4a2a"/>' +
    '<path d="M430 158h150q-6 54-40 54h-70q-34 0-40-54z" fill="#fff" stroke="#2a1830" stroke-width="3"/><path d="M436 170h138" stroke="#c8322b" stroke-width="6"/><ellipse cx="505" cy="158" rx="75" ry="13" fill="#f4d88a" stroke="#2a1830" stroke-width="3"/><path d="M470 156q10-8 20 0t20 0 20 0" fill="none" stroke="#c89a3a" stroke-width="3"/><path d="M480 140q-10-20 0-36M510 136q-10-22 0-40M540 140q-10-20 0-36" fill="none" stroke="#fff" stroke-width="4" opacity=".7"/>',
  school: () =>
    '<path d="M0 0h720v260H0z" fill="#e8dcc0"/><path d="M60 20h160v130H60zM280 20h160v130H280zM500 20h160v130H500z" fill="#a8d4ec" stroke="#8a6a4a" stroke-width="8"/><path d="M140 20v130M360 20v130M580 20v130" stroke="#8a6a4a" stroke-width="5"/><path d="M70 130q70-40 140 0v16H70zM510 120q70-20 140 10v16H510z" fill="#7ab86a"/><path d="M0 200h720v60H0z" fill="#c8a070"/><path d="M0 200h720" stroke="#8a6a4a" stroke-width="5"/>',
  // The sun is a full circle centred on y 122. The water is painted after it from that same height
  // and hides the lower half.
  sea: () =>
    '<path d="M0 0h720v130H0z" fill="#ffc88a"/><circle cx="470" cy="122" r="46" fill="#fff0c8"/><path d="M0 122h720v90H0z" fill="#3a7a9a"/><path d="M420 134h100M400 150h140M430 166h80M410 184h124" stroke="#ffe8b8" stroke-width="4"/><path d="M0 206h720v54H0z" fill="#a8a090"/><path d="M0 212h720" stroke="#f4e04a" stroke-width="5" stroke-dasharray="16 8"/><path d="M590 206V96h70v34h-64v76" fill="#f4f4ec" stroke="#2a1830" stroke-width="2"/><text x="626" y="118" text-anchor="middle" font-size="16" fill="#1a4a6a">海</text>',
  // The wall is filled twice, with a flat colour and then with the pattern `inkreel-wall`. That id
  // is not defined in this string, so the surrounding document has to provide it.
  room: () =>
    '<path d="M0 0h720v260H0z" fill="#8a9a6a"/><path d="M0 0h720v260H0z" fill="url(#inkreel-wall)"/><path d="M420 90h190v120H420z" fill="#3a2a20"/><path d="M434 102h130v94H434z" fill="#a8e0f0"/><circle cx="588" cy="120" r="8" fill="#c8c0a8"/><circle cx="588" cy="146" r="8" fill="#c8c0a8"/><path d="M410 210h210v12H410z" fill="#5a3a20"/><path d="M430 222h170v20H430z" fill="#1a1a1e"/><path d="M444 228h60v7h-60z" fill="#4a4a52"/><path d="M470 90l40-50M530 90l30-46" stroke="#c8c8c8" stroke-width="3"/><path d="M0 244h720v16H0z" fill="#5a3a2a"/>',
  // Multiplying by 4 puts the streaks on rows four units apart, each two high, which gives the
  // look of scan lines. The bottom edge always runs back 30, so a streak 30 wide is a rectangle
  // and a shorter one slants to the left.
  noise: () =>
    `<path d="M0 0h720v260H0z" fill="#101014"/>${scatter(30, 420, (random) => `<path d="M${at(random, 720)} ${at(random, 65) * 4}h${4 + at(random, 26)}v2h-30z" fill="#fff" opacity="${(random() * 0.5).toFixed(2)}"/>`)}<path d="M260 50h200v130H260z" fill="none" stroke="#8a8a92" stroke-width="5"/><path d="M310 82h100v66H310z" fill="none" stroke="#8a8a92" stroke-width="4"/><path d="M335 98h50v34h-50z" fill="none" stroke="#8a8a92" stroke-width="3"/>`,
};

// ── People, 0 0 is between the eyes ──

const eye = (x: number, colour: string, mood: Mood): string => {
  // A happy eye is a closed arch, so the iris colour goes unused.
  if (mood === 'happy')
    return `<path d="M${x - 14} 14q14-19 28 0" fill="none" stroke="${line}" stroke-width="5" stroke-linecap="round"/>`;
  // `tall` is the vertical radius of the white and `iris` the base size of the coloured part. The
  // cap of tall - 1 takes effect for fierce: min(14, 12) gives 12, and the iris, centred one unit
  // lower, ends level with the white at y 25. For calm, min(15, 16) gives 15.
  const [tall, iris] = mood === 'wow' ? [21, 10] : mood === 'fierce' ? [13, 13] : [17, 14];
  // The sign of x mirrors the slant, so the eye must not sit at 0. For the left eye at -25 the lid
  // value is 4: the line starts at 9 - 6.5 - 4 = -1.5 on the outer side and drops 8 to 6.5 near
  // the nose. The right eye gets -4 and runs the other way.
  const lid = mood === 'fierce' ? Math.sign(x) * -4 : 0;
  // Painted from the white up to the lid. Both highlights keep the same offsets in either eye, so
  // the light seems to come from one side; mirroring them would lose that.
  return (
    `<ellipse cx="${x}" cy="12" rx="13" ry="${tall}" fill="#fff"/><ellipse cx="${x}" cy="13" rx="${iris * 0.72}" ry="${Math.min(iris + 1, tall - 1)}" fill="${colour}"/><ellipse cx="${x}" cy="15" rx="4" ry="7" fill="${line}"/>` +
    `<circle cx="${x - 4}" cy="6" r="4" fill="#fff"/><circle cx="${x + 4}" cy="19" r="2" fill="#fff"/><path d="M${x - 15} ${9 - tall / 2 - lid}q14-13 30 ${lid * 2}" fill="none" stroke="${line}" stroke-width="5" stroke-linecap="round"/>`
  );
};
/**
 * Each path holds both brows, starting from the outer ends. Fierce lowers the inner ends from -20
 * to -10, while sad raises them from -12 to -22.
 */
const brows: Record<Mood, string> = {
  calm: 'M-34-16q10-6 20-2M34-16q-10-6-20-2',
  happy: 'M-36-18q12-9 22-3M36-18q-12-9-22-3',
  sad: 'M-34-12q8-8 20-10M34-12q-8-8-20-10',
  fierce: 'M-36-20l24 10M36-20l-24 10',
  wow: 'M-36-24q12-8 22-4M36-24q-12-8-22-4',
};
/**
 * These shapes rely on the group in `face` for their stroke and for fill "none"; a fill written
 * here overrides the latter. The wow ellipse has no cx, which SVG takes as 0.
 */
const mouths: Record<Mood, string> = {
  calm: '<path d="M-6 48q6 3 12 0"/>',
  happy: '<path d="M-13 43q13 22 26 0z" fill="#c84a5a"/>',
  sad: '<path d="M-7 51q7-6 14 0"/>',
  fierce: '<path d="M-11 45l22 0-4 9h-14z" fill="#fff"/>',
  wow: '<ellipse cy="49" rx="5" ry="7" fill="#c84a5a"/>',
};
/**
 * The neck and the top of the head come first, then the face outline over them, then the features.
 * The fringe or spikes must follow this string, or the skin would cover them.
 */
const face = (eyes: string, mood: Mood): string =>
  `<path d="M-14 58v34h28V58z" fill="#f0c4a8"/><path d="M-54-16Q-54-72 0-74 54-72 54-16z" fill="${skin}"/><path d="M-54-20Q-58 34-24 58-8 70 0 72 8 70 24 58 58 34 54-20z" fill="${skin}" stroke="${line}" stroke-width="2.5"/>` +
  `${eye(-25, eyes, mood)}${eye(25, eyes, mood)}<path d="${brows[mood]}" fill="none" stroke="${line}" stroke-width="3" stroke-linecap="round"/>` +
  `<path d="M1 32l3 4" stroke="${line}" stroke-width="2"/><g fill="none" stroke="${line}" stroke-width="2.5">${mouths[mood]}</g><path d="M-42 36l5 6M-35 35l5 6M42 36l-5 6M35 35l-5 6" stroke="#f08a8a" stroke-width="2"/>`;

/**
 * Back hair, painted before body and face so that both lie over it.
 */
const behind = {
  long: 'M-62-30Q-86 60-74 170H74Q86 60 62-30z',
  bob: 'M-62-30Q-80 30-66 70L-30 66H30l36 4Q80 30 62-30z',
  tails:
    'M-50-40Q-120-50-112 40q2 60-26 92 54-12 60-78Q-78 0-50-10zM50-40Q120-50 112 40q-2 60 26 92-54-12-60-78Q78 0 50-10z',
};
/**
 * White at 35 percent opacity, so one shape lightens whatever hair colour is under it.
 */
const shine = '<path d="M-44-52q20-22 52-20-30 6-44 26z" fill="#fff" opacity=".35"/>';
/**
 * The lock tips end between y -14 and -6, just above the white of a calm eye, whose top is at 12 -
 * 17 = -5. Longer locks would begin to cover the eyes.
 */
const fringe = (colour: string): string =>
  `<path d="M-60 16Q-76-82 0-88 76-82 60 16L52-14 46-34 32-6 20-38 6-8-10-38-22-8-36-36-48-12z" fill="${colour}" stroke="${line}" stroke-width="2.5" stroke-linejoin="round"/>${shine}`;
/**
 * The highest tip is at y -100, which lands at 4 on the canvas after the shift of 104. Anything
 * much taller would be cut off at the top.
 */
const spikes = (colour: string): string =>
  `<path d="M-60 10L-78-18-64-30-80-56-54-58-52-86-26-74-6-100 12-76 40-92 44-64 74-64 62-38 80-20 60 10 50-22 38 0 26-30 10-4-8-32-22-4-38-28-50-6z" fill="${colour}" stroke="${line}" stroke-width="2.5" stroke-linejoin="round"/>${shine}`;

/**
 * The body runs down to y 190, or 294 on the canvas, so its flat lower edge falls below the
 * picture. The jacket does the same.
 */
const sailor = `<path d="M-92 190q0-82 64-98L0 116l28-24q64 16 64 98z" fill="#fff" stroke="${line}" stroke-width="2.5"/><path d="M-30 90L0 134 30 90l26 12L6 158H-6L-56 102z" fill="#2c4a9c" stroke="${line}" stroke-width="2"/><path d="M-16 150L0 138l16 12-6 30L0 160l-10 20z" fill="#d8322b"/>`;
const jacket = `<path d="M-96 190q0-80 66-98l30 10 30-10q66 18 66 98z" fill="#20283c" stroke="${line}" stroke-width="2.5"/><path d="M-22 88h44v14q-22 10-44 0z" fill="#303a54" stroke="${line}" stroke-width="2"/><path d="M0 104v86" stroke="${line}" stroke-width="2"/><circle cx="8" cy="124" r="4" fill="#e8c04a"/><circle cx="8" cy="152" r="4" fill="#e8c04a"/>`;

function drawFigure(figure: Figure): string {
  // Order from back to front: back hair, clothes, face, fringe.
  if (figure.kind === 'girl')
    return `<path d="${behind[figure.style]}" fill="${figure.hair}" stroke="${line}" stroke-width="2.5"/>${sailor}${face(figure.eyes, figure.mood)}${fringe(figure.hair)}`;
  if (figure.kind === 'boy') return `${jacket}${face(figure.eyes, figure.mood)}${spikes(figure.hair)}`;
  // The tail is one curve stroked twice, 20 wide in the outline colour and 14 wide in the fur
  // colour, which leaves an outline of 3 on each side. The eyes stay green and calm, as a cat has
  // no mood field.
  if (figure.kind === 'cat')
    return (
      `<path d="M-46 40Q-70 120-48 170H48Q70 120 46 40z" fill="${figure.colour}" stroke="${line}" stroke-width="3"/><path d="M60 150q50-10 40-70" fill="none" stroke="${line}" stroke-width="20" stroke-linecap="round"/><path d="M60 150q50-10 40-70" fill="none" stroke="${figure.colour}" stroke-width="14" stroke-linecap="round"/>` +
      `<path d="M-70 6L-66-66-30-42Q0-52 30-42L66-66 70 6Q66 58 0 60-66 58-70 6z" fill="${figure.colour}" stroke="${line}" stroke-width="3" stroke-linejoin="round"/><path d="M-58-46l4 24 16-12zM58-46l-4 24-16-12z" fill="#ff9c9c"/>` +
      `${eye(-28, '#3a9a6a', 'calm')}${eye(28, '#3a9a6a', 'calm')}<path d="M-5 30h10l-5 6zM0 36q-8 12-16 4M0 36q8 12 16 4" fill="#ff7a8a" stroke="${line}" stroke-width="2.5"/><path d="M-88 26l32 6M-86 44l30-4M88 26l-32 6M86 44l-30-4" stroke="${line}" stroke-width="2"/><path d="M-40 62q40 16 80 0" fill="none" stroke="#d8322b" stroke-width="9"/><circle cy="78" r="11" fill="#ffd23c" stroke="${line}" stroke-width="3"/><path d="M0 80v8" stroke="${line}" stroke-width="3"/>`
    );
  // The flower in its pot is part of this figure and reaches x 152, against -120 on the left, so
  // it needs more room on the right.
  if (figure.kind === 'robot')
    return (
      `<path d="M-120 190V90l40-26H80l40 26v100z" fill="#c8322b" stroke="${line}" stroke-width="3"/><path d="M-60 80H60v70H-60z" fill="#f4f4ec" stroke="${line}" stroke-width="3"/><path d="M-44-30V54H44V-30L24-56H-24z" fill="#3a5a9c" stroke="${line}" stroke-width="3"/><path d="M-34-8H34V14H-34z" fill="#ffe04a" stroke="${line}" stroke-width="3"/><path d="M-44-30l-34-40 20 50M44-30l34-40-20 50" fill="#ffd23c" stroke="${line}" stroke-width="3"/><path d="M-18 30H18M-18 40H18" stroke="${line}" stroke-width="4"/>` +
      `<path d="M128 150V70" stroke="#3a8a3a" stroke-width="6"/><path d="M128 110q20-16 28 2-18 10-28-2z" fill="#3a8a3a"/><circle cx="128" cy="58" r="20" fill="#ff9ccf" stroke="${line}" stroke-width="3"/><circle cx="128" cy="58" r="9" fill="#ff5a8a"/><path d="M100 124h52v28h-52z" fill="#a83a2a" stroke="${line}" stroke-width="3"/>`
    );
  // Reached by whatever kind was not matched above, at present the tanuki. A new kind added to
  // Figure without its own branch would be drawn as a tanuki, with no type error to warn of it.
  return (
    `<path d="M-70 190q0-110 70-110t70 110z" fill="#2c4a7c" stroke="${line}" stroke-width="3"/><path d="M0 84v106" stroke="#e8c04a" stroke-width="4" stroke-dasharray="7 12"/><circle cx="-56" cy="-34" r="18" fill="#7a5236" stroke="${line}" stroke-width="3"/><circle cx="56" cy="-34" r="18" fill="#7a5236" stroke="${line}" stroke-width="3"/><path d="M-72 14Q-70-56 0-58 70-56 72 14 60 68 0 70-60 68-72 14z" fill="#a8784a" stroke="${line}" stroke-width="3"/>` +
    `<path d="M-62 4q34-24 56 14-6 26-34 22-22-6-22-36zM62 4Q28-20 6 18q6 26 34 22 22-6 22-36z" fill="#3a2418"/>${eye(-28, '#8a5a2a', 'calm')}${eye(28, '#8a5a2a', 'calm')}<ellipse cy="36" rx="9" ry="6" fill="${line}"/><path d="M0 42q-8 10-16 3M0 42q8 10 16 3" fill="none" stroke="${line}" stroke-width="3"/><path d="M-52-40q4-34 52-34t52 34l12 8q-64-18-128 0z" fill="#20283c" stroke="${line}" stroke-width="3"/><path d="M-8-62h16l-8 16z" fill="#e8c04a"/>`
  );
}

/** A picture of 720 × 260, as a television shows it. */
export const drawScene = ({ ground, who }: Scene): string =>
  `${grounds[ground]()}${who.map((figure) => `<g transform="translate(${figure.x} 104)">${drawFigure(figure)}</g>`).join('')}`;
