/*
 * Paints one town as a canvas: first the landscape of its faction, then the houses that are built.
 * paintTown walks a fixed list of places, skips what does not stand yet and moves the pen's origin
 * to the foot of the house, so the house functions draw around zero with negative y going up. They
 * share one Brush over that same pen, which is why the shift reaches them too. Dwellings are sized
 * by their tier, while other houses come from a table keyed by building id. Later strokes cover
 * earlier ones, so the order of calls is part of the picture.
 */
import { paint } from '#kits/games/pictures.ts';
import { cloud, speck } from '#lib/noise.ts';
import type { FactionId, Town } from '../rules/types.ts';
import { FACTIONS } from '../tables/factions.ts';
import { Brush, tone } from './brush.ts';
import { drawCreature } from './creatures.ts';
import { objectPicture, roofs, tower } from './sprites.ts';

/**
 * The sea, the waves and the places of the houses are fixed pixels made for this size, so a change
 * here alone would not move them.
 */
export const townSize = { width: 640, height: 250 };

interface Scene {
  sky: readonly [top: string, bottom: string];
  far: string;
  /**
   * Used three times: darkened to 0.82 for the middle hills, plain for the ground, and a little
   * lighter or darker for the blades on it.
   */
  near: string;
  /** What hangs in the sky. */
  light: readonly [colour: string, x: number, y: number, size: number];
}

const scenes: Readonly<Record<FactionId, Scene>> = {
  knight: { sky: ['#5c94d8', '#cce4f4'], far: '#7c9cac', near: '#5c9040', light: ['#fff4c0', 540, 36, 16] },
  wood: { sky: ['#2c6c74', '#e8d898'], far: '#3c6c50', near: '#3c7434', light: ['#ffe890', 110, 56, 14] },
  steppe: { sky: ['#c86034', '#ffd884'], far: '#b87840', near: '#c89c4c', light: ['#fff0a0', 470, 70, 24] },
  parish: { sky: ['#181430', '#54487c'], far: '#2c2848', near: '#3c4850', light: ['#f4f0d8', 120, 40, 18] },
  mire: { sky: ['#7c9078', '#d0d8b0'], far: '#687c58', near: '#5c7434', light: ['#f4f4d0', 500, 50, 13] },
  guild: { sky: ['#70645c', '#e0b47c'], far: '#7c685c', near: '#8c8070', light: ['#ffc870', 130, 60, 18] },
};

function drawScene(pen: CanvasRenderingContext2D, faction: FactionId, hasSea: boolean): void {
  const { width, height } = townSize;
  const { sky, far, near, light } = scenes[faction];
  // In bands, as a machine with few colours had to.
  for (let band = 0; band < 14; band++) {
    // Goes from 0 to 1 over the 14 bands: the first is purely the top colour, the last purely the
    // bottom one, and band 6 gets the bottom colour at 6/13, about 0.46.
    const share = band / 13;
    pen.fillStyle = sky[0];
    pen.fillRect(0, band * 11, width, 11);
    pen.globalAlpha = share;
    pen.fillStyle = sky[1];
    pen.fillRect(0, band * 11, width, 11);
    // Without this reset the next band's base coat, and the hills after the loop, would come out
    // see-through.
    pen.globalAlpha = 1;
  }
  const b = new Brush(pen);
  const [colour, x, y, size] = light;
  b.oval(colour, x, y, size);
  if (faction === 'parish') {
    // A slightly smaller disc in the top sky colour, shifted right and up, covers part of the
    // light and leaves a crescent.
    b.oval(sky[0], x + 7, y - 3, size * 0.85);
    for (let star = 0; star < 40; star++) b.box('#d8d4f0', speck(star, 1) * width, speck(star, 2) * 90, 1, 1);
  }
  for (let column = 0; column < width; column += 4) {
    const ridge = 92 - cloud(column / 60, 1, 3) * 46;
    b.box(far, column, ridge, 4, height);
    // The sky bands end at 14 * 11 = 154. This line starts from 140 and rises with the noise, so
    // the hills hide the lower edge of the sky.
    const hill = 140 - cloud(column / 110, 2, 5) * 22;
    b.box(tone(near, 0.82), column, hill, 4, height);
  }
  for (let column = 0; column < width; column += 4) b.box(near, column, 186 - cloud(column / 90, 3, 9) * 14, 4, height);
  for (let blade = 0; blade < 260; blade++)
    b.box(tone(near, blade % 2 ? 1.15 : 0.85), speck(blade, 3) * width, 190 + speck(blade, 4) * 58, 2, 1);
  // Inland towns are finished here. The water lies at the right edge, from x 560 on, under the
  // place of the shipyard.
  if (!hasSea) return;
  b.shape('#2c62a0', [560, 168], [640, 160], [640, 250], [590, 250], [600, 206]);
  for (let wave = 0; wave < 14; wave++) b.box('#78a8d8', 606 + speck(wave, 5) * 30, 172 + speck(wave, 6) * 72, 6, 1);
}

type House = (b: Brush, faction: FactionId, town: Town) => void;

/** Drawn around the middle of its foot. */
const lamp = (b: Brush, x: number, y: number) => b.box('#ffe080', x, y, 3, 4);

/**
 * Keyed by building id. The chapel, bench, track, ossuary, pond and mint have no place of their
 * own and are reached only through the 'special' place, by way of the faction's specialBuilding.
 */
const houses: Readonly<Record<string, House>> = {
  castle: (b, faction) => {
    const [wall] = roofs[faction];
    // The three rear towers come first so that the wall covers their feet; the two corner towers
    // and the gate follow the wall and stand in front of it.
    tower(b, faction, -16, -46, 32, 40);
    tower(b, faction, -42, -34, 20, 34);
    tower(b, faction, 22, -34, 20, 34);
    b.block(wall, -58, -40, 116, 40);
    for (let x = -58; x < 58; x += 10) b.block(wall, x, -46, 6, 7);
    tower(b, faction, -70, 0, 20, 58);
    tower(b, faction, 50, 0, 20, 58);
    b.shape('#20140c', [-11, 0], [-11, -18], [0, -28], [11, -18], [11, 0]);
    for (const x of [-7, 0, 7]) b.line('#8a6a44', 1, [x, -22], [x, 0]);
    for (const x of [-40, -26, 26, 40]) lamp(b, x, -26);
  },
  tavern: (b) => {
    b.block('#d0b080', -20, -22, 40, 22);
    for (const x of [-20, -8, 6, 17]) b.box('#6a4424', x, -22, 3, 22);
    b.shape('#a04028', [-25, -22], [-14, -38], [14, -38], [25, -22]);
    b.box('#40240c', -4, -14, 8, 14);
    lamp(b, -14, -14);
    lamp(b, 11, -14);
    b.box('#6a4424', 22, -30, 2, 30);
    b.block('#f0c840', 24, -28, 8, 8);
    b.box('#fff8e8', 24, -29, 8, 2.4);
  },
  well: (b) => {
    // Ends at y = 2, just below the foot, because the 40 pixel picture starts at -38.
    b.pen.drawImage(objectPicture({ type: 'well' }), -20, -38, 40, 40);
  },
  thieves_guild: (b) => {
    b.shape('#3c3840', [-14, 0], [-18, -34], [12, -38], [15, 0]);
    b.shape('#24202c', [-22, -32], [-2, -56], [17, -36]);
    b.oval('#f0d840', -3, -26, 5, 3);
    b.oval('#181018', -3, -26, 1.6, 2.6);
    b.box('#100c14', 2, -13, 8, 13);
    b.line('#24202c', 1.4, [-14, 0], [-22, -6]);
  },
  mage_guild: (b, faction, { buildings }) => {
    // Counts the levels that are built, from one to four here, since hasHouse lets the guild
    // through only with level 1. The four window colours below rely on that upper limit.
    const floors = [1, 2, 3, 4].filter((level) => buildings[`mage_guild_${level}`]).length;
    const [wall, roof] = roofs[faction];
    for (let floor = 0; floor < floors; floor++) {
      const wide = 26 - floor * 3;
      b.block(tone(wall, 1.1), -wide / 2, -20 * (floor + 1), wide, 20);
      b.box('#5838a0', -wide / 2 - 2, -20 * (floor + 1), wide + 4, 3);
      b.oval(['#80e0ff', '#a0ff90', '#ffb0f0', '#ffe060'][floor]!, 0, -20 * floor - 9, 3.4, 4.6);
    }
    // The roof and the star hang from this height. With three floors it is -60, so the roof peaks
    // at -84 and the star at -94.
    const top = -20 * floors;
    b.shape(roof, [-13, top], [0, top - 24], [13, top]);
    b.shape(
      '#ffe060',
      [0, top - 34],
      [2, top - 29],
      [7, top - 28],
      [3, top - 25],
      [4, top - 20],
      [0, top - 23],
      [-4, top - 20],
      [-3, top - 25],
      [-7, top - 28],
      [-2, top - 29],
    );
  },
  shipyard: (b) => {
    b.box('#7a5028', -34, -6, 56, 5);
    for (const x of [-30, -14, 2, 16]) b.box('#5a3818', x, -6, 3, 14);
    b.shape('#9a6430', [-16, -8], [26, -8], [18, 4], [-10, 4]);
    b.line('#6a4424', 2, [4, -8], [4, -40]);
    b.shape('#f0e8d4', [6, -38], [22, -14], [6, -12]);
  },
  chapel: (b) => {
    b.block('#e0dcd0', -18, -26, 36, 26);
    b.shape('#3c62b4', [-22, -26], [0, -44], [22, -26]);
    b.block('#e0dcd0', -5, -58, 10, 20);
    b.shape('#3c62b4', [-8, -58], [0, -74], [8, -58]);
    b.oval('#f0c040', 0, -50, 3);
    b.shape('#40240c', [-5, 0], [-5, -11], [0, -16], [5, -11], [5, 0]);
    b.oval('#ff90a0', -12, -14, 2.4, 4);
    b.oval('#90c0ff', 12, -14, 2.4, 4);
  },
  bench: (b) => {
    b.ball('#4c963a', 0, -44, 26, 16);
    b.box('#6a4424', -4, -34, 8, 30);
    b.block('#8a5a30', -24, -12, 48, 5);
    b.block('#7a4a20', -20, -7, 4, 7);
    b.block('#7a4a20', 16, -7, 4, 7);
    b.block('#e8dcc0', -4, -22, 9, 8);
  },
  track: (b) => {
    b.oval('#a07838', 0, -10, 38, 12);
    b.oval('#c89c4c', 0, -10, 24, 6);
    // The feet of the posts follow the front edge of the oval: y is 2 in the middle and about -0.7
    // at x = 36 or -36.
    for (let x = -36; x <= 36; x += 9) b.line('#f0e8d4', 1.4, [x, -1 - (1 - (x / 38) ** 2) * -3], [x, -8]);
    b.line('#c03428', 1.6, [0, -12], [0, -34]);
    b.shape('#ffe060', [0, -34], [14, -29], [0, -24]);
  },
  ossuary: (b) => {
    b.block('#8c8898', -22, -24, 44, 24);
    b.shape('#5c5470', [-26, -24], [0, -42], [26, -24]);
    for (const x of [-15, -5, 5, 15]) {
      b.ball('#e8e4cc', x, -14, 4.4);
      b.box('#181018', x - 2, -15, 1.4, 1.8);
      b.box('#181018', x + 0.8, -15, 1.4, 1.8);
    }
    b.oval('#80f0a0', 0, -31, 3);
  },
  pond: (b) => {
    b.oval('#48582c', 0, -7, 36, 11);
    b.oval('#3c7c8c', 0, -8, 32, 8.6);
    for (const [x, y] of [
      [-16, -9],
      [4, -6],
      [15, -11],
    ] as const) {
      b.oval('#78b850', x, y, 6, 2);
      b.oval('#ffe8f0', x + 1, y - 1.6, 1.8);
    }
    for (const x of [-32, -29, 30, 34]) b.line('#5a7c30', 1.6, [x, -4], [x + 1, -26]);
  },
  mint: (b) => {
    b.block('#b87c50', -24, -30, 48, 30);
    b.box('#7a4818', -26, -33, 52, 4);
    b.ball('#f0c840', 0, -18, 10);
    b.box('#a07818', -1.6, -23, 3.2, 10);
    b.block('#7a5038', 12, -52, 8, 20);
    b.oval('#c8c0b8', 18, -58, 6, 4);
    b.oval('#d8d0c8', 26, -66, 8, 5);
  },
};

/** From small to large, with those who live there at the door. */
function drawDwelling(b: Brush, faction: FactionId, tier: number): void {
  const [wall] = roofs[faction];
  // From 15.4 at tier 1 to 27.4 at tier 6. The towers scale with it, but the door keeps its size.
  const size = 13 + tier * 2.4;
  // Side towers have their foot at -4 and are painted before the main one, so they seem to stand
  // behind it.
  if (tier >= 3) tower(b, faction, size * 0.35, -4, size * 0.7, size * 1.35);
  if (tier >= 5) tower(b, faction, -size * 1.15, -4, size * 0.7, size * 1.15);
  tower(b, faction, -size * 0.8, 0, size * 1.5, size * 1.05);
  b.shape('#20140c', [-5, 0], [-5, -9], [0, -13], [5, -9], [5, 0]);
  b.box(tone(wall, 0.6), -size * 0.8, -2, size * 1.5, 2);
}

/**
 * The x and y are the foot of the house on the canvas. The id is a building id, except 'special'
 * and 'mage_guild', which hasHouse translates.
 */
type Place = readonly [id: string, x: number, y: number];

/** From the back to the front. */
const places: readonly Place[] = [
  ['mage_guild', 92, 168],
  ['castle', 300, 168],
  ['dwell_6', 506, 174],
  ['dwell_5', 424, 182],
  ['dwell_4', 178, 186],
  ['thieves_guild', 34, 196],
  ['special', 480, 240],
  ['tavern', 36, 240],
  ['dwell_1', 112, 236],
  ['dwell_2', 204, 242],
  ['well', 278, 240],
  ['dwell_3', 356, 238],
  ['shipyard', 612, 186],
];

/**
 * The guild is stored one level at a time, so level 1 decides whether there is anything to draw.
 */
const hasHouse = (town: Town, id: string): boolean =>
  id === 'special'
    ? Boolean(town.buildings[FACTIONS[town.faction]!.specialBuilding])
    : Boolean(town.buildings[id === 'mage_guild' ? 'mage_guild_1' : id]);

/** The town as it stands today; it grows with everything that is built. */
export function paintTown(town: Town): HTMLCanvasElement {
  const { faction } = town;
  return paint(townSize.width, townSize.height, (pen) => {
    drawScene(pen, faction, town.coastal);
    const b = new Brush(pen);
    for (const [id, x, y] of places) {
      if (!hasHouse(town, id)) continue;
      pen.save();
      pen.translate(x, y);
      b.oval('rgba(0,0,0,0.22)', 4, 1, id === 'castle' ? 74 : 30, 5);
      // Zero for everything that is not a dwelling; 'dwell_5' gives 5.
      const tier = Number(/^dwell_(\d)$/.exec(id)?.[1] ?? 0);
      if (tier > 0) drawDwelling(b, faction, tier);
      else houses[id === 'special' ? FACTIONS[faction]!.specialBuilding : id]?.(b, faction, town);
      // The creature is placed in canvas coordinates, so the shift has to be undone first. For
      // dwell_5 at 424, 182 it stands at 424 + 26 + 10 = 460, 187.
      pen.restore();
      if (tier > 0)
        drawCreature(pen, FACTIONS[faction]!.dwellings[id]!.unit, x + 26 + tier * 2, y + 5, tier > 4 ? 1.4 : 1.1);
    }
  });
}
