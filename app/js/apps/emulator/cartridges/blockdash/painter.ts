/*
 * Draws the game from its state: paintBlockdash picks the title, intro, tool or stage screen by
 * mode, and the stage is built up from back to front. Backdrops and cells are painted into
 * off-screen canvases on first use and kept in two maps, so a frame mostly copies finished
 * pictures and adds sprites and text. The table of looks gives each place its sky, soil colours
 * and distant scenery, and both kinds of picture draw on it. Positions in the game are stage
 * coordinates; the painters take off one rounded scroll value to reach the screen, which is 256 by
 * 224.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { cloud, disc, fill, repeat, ridge, sky, stars } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { fireColours, heroArt, heroColours, starColours, thingArt, thingColours } from './art.ts';
import type { BlockDash } from './blockdash.ts';
import type { Place } from './courses.ts';
import type { Foe } from './foes.ts';
import { type Hero, heroHeight } from './hero.ts';
import { embersOf } from './machines.ts';

const things = new Sheet(thingArt, thingColours);
/**
 * Indexed by the hero's power: 0 and 1 share the plain colours and differ only in the pose drawn,
 * 2 has the fire colours.
 */
const heroes = [heroColours, heroColours, fireColours].map((colours) => new Sheet(heroArt, colours));
const shining = starColours.map((colours) => new Sheet(heroArt, colours));
const white = '#fcfcfc';

/**
 * What sets one place apart. The sky colours run from top to bottom and must not be empty, since
 * backOf takes the last one for the pits.
 */
interface Look {
  sky: readonly string[];
  /** Soil: edge above, light, body, dark. */
  soil: readonly [string, string, string, string];
  /**
   * Paints the distant scenery over the finished sky, on a canvas 512 wide.
   */
  far(brush: Brush): void;
}

/**
 * Shared by the ridges. It is spread first in each call, so that a property written after it, such
 * as the coast's own bottom, wins.
 */
const far = { width: 512, bottom: 224 };
/**
 * Being a full record over Place, this table fails to compile when a new place is added without a
 * look.
 */
const looks: Record<Place, Look> = {
  meadow: {
    sky: ['#5c94fc', '#6ca0fc', '#88b4fc', '#a8c8fc'],
    soil: ['#40b020', '#e09858', '#b86830', '#784018'],
    far: (brush) => {
      for (const [x, y, size] of [
        [60, 50, 11],
        [190, 74, 8],
        [330, 40, 13],
        [452, 80, 9],
      ] as const)
        cloud(brush, [white, '#b8d4fc'], x, y, size);
      // The paler ridge goes first and the stronger green one over it, which makes the hills step
      // back with distance.
      ridge(brush, '#70b8a0', { ...far, seed: 4, base: 158, height: 30 });
      ridge(brush, '#48a058', { ...far, seed: 9, base: 182, height: 22, light: '#88d078' });
    },
  },
  quarry: {
    sky: ['#e8a060', '#f0b878', '#f8d098', '#fce0b0'],
    soil: ['#f0d070', '#e8b070', '#c08040', '#804820'],
    far: (brush) => {
      disc(brush, '#fcf0c0', 400, 52, 17);
      ridge(brush, '#d09060', { ...far, seed: 12, base: 140, height: 44, sharp: true, light: '#e8b080' });
      ridge(brush, '#a86840', { ...far, seed: 31, base: 180, height: 24 });
    },
  },
  coast: {
    sky: ['#38a8d8', '#60c0e0', '#90d8e8', '#c0ecf0'],
    soil: ['#f8e8a8', '#e8c888', '#c09860', '#886038'],
    far: (brush) => {
      for (const [x, y, size] of [
        [90, 44, 9],
        [260, 60, 12],
        [430, 36, 8],
      ] as const)
        cloud(brush, [white, '#c8ecf8'], x, y, size);
      fill(brush, '#2078b0', 0, 150, 512, 80);
      // Glints on the sea grow longer and wider apart towards the viewer. Row 4 starts at 148 % 23
      // = 10, repeats every 43 pixels, lies at y 172 and is 12 long; every third row has the
      // lighter colour.
      for (let row = 0; row < 12; row++) {
        for (let x = (row * 37) % 23; x < 512; x += 31 + row * 3)
          fill(brush, row % 3 ? '#4898c8' : '#a0d8f0', x, 152 + row * 5, 8 + row, 1);
      }
      // The bottom of 162 replaces the shared 224, so the headland ends just below the horizon at
      // 150 and leaves the water in view.
      ridge(brush, '#3c8870', { ...far, seed: 8, base: 160, height: 16, bottom: 162 });
    },
  },
  night: {
    sky: ['#080828', '#101040', '#201858', '#382468'],
    soil: ['#8898a8', '#707890', '#484c68', '#282840'],
    far: (brush) => {
      stars(brush, 5, 90, 512, 130, [white, '#a0a8e0', '#6068a8']);
      disc(brush, '#f8f0c8', 120, 46, 14);
      // A second disc in a colour of the night sky covers part of the first and leaves a crescent.
      // It has to follow the pale disc.
      disc(brush, '#101040', 126, 42, 12);
      houses(brush, '#181438', '#f8c850', 3, 110);
      // The nearer row starts lower and is painted last, so it hides the feet of the houses behind
      // it.
      houses(brush, '#281c50', '#f89838', 8, 150);
    },
  },
  clouds: {
    sky: ['#3878e0', '#68a0f0', '#a0c8f8', '#e0f0fc'],
    soil: ['#fcfcfc', '#e8f0fc', '#b8cce8', '#7890c0'],
    far: (brush) => {
      // Multiplying the counter scatters the puffs without chance, so the picture comes out the
      // same each time. Puff 1 lands at x 83, y 107 with size 12.
      for (let puff = 0; puff < 14; puff++)
        cloud(brush, [white, '#c8dcf8'], (puff * 83) % 512, 60 + ((puff * 47) % 150), 7 + ((puff * 5) % 12));
    },
  },
  frost: {
    sky: ['#6888b8', '#88a8d0', '#b0c8e0', '#d8e4f0'],
    soil: ['#fcfcfc', '#c0e0f8', '#78a8d8', '#406898'],
    far: (brush) => {
      ridge(brush, '#8ca8cc', { ...far, seed: 22, base: 120, height: 50, sharp: true, light: white });
      ridge(brush, '#a8c0dc', { ...far, seed: 5, base: 172, height: 22, light: white });
    },
  },
  works: {
    sky: ['#604858', '#886060', '#b08068', '#d0a078'],
    soil: ['#a0a8a0', '#989080', '#686058', '#383430'],
    far: (brush) => {
      for (const [x, height] of [
        [40, 120],
        [78, 96],
        [250, 134],
        [300, 88],
        [430, 110],
      ] as const) {
        // Measured up from the bottom edge at 224: a height of 120 puts the top at y 104, the red
        // band at 110 to 116 and the smoke at 92. The houses painted afterwards cover the foot.
        fill(brush, '#50383c', x, 224 - height, 16, height);
        fill(brush, '#a04838', x, 230 - height, 16, 6);
        cloud(brush, ['#8c7078', '#786068'], x + 18, 212 - height, 8);
      }
      houses(brush, '#403034', '#f8a040', 14, 164);
    },
  },
  dusk: {
    sky: ['#201030', '#501c48', '#983850', '#e07050'],
    soil: ['#906080', '#785070', '#503050', '#281828'],
    far: (brush) => {
      disc(brush, '#fce080', 260, 150, 34);
      ridge(brush, '#582040', { ...far, seed: 15, base: 150, height: 40, sharp: true });
      ridge(brush, '#301028', { ...far, seed: 3, base: 184, height: 20 });
    },
  },
  cave: {
    sky: ['#000000'],
    soil: ['#00a8a8', '#00a0a0', '#006870', '#003840'],
    far: (brush) => {
      // Scattered like the cloud puffs: dot 1 falls at x 97, y 111 with radius 5. Odd and even
      // dots take two close shades, so the rock stays darker than the foreground.
      for (let dot = 0; dot < 60; dot++)
        disc(brush, dot % 2 ? '#001c24' : '#002830', (dot * 97) % 512, 50 + ((dot * 61) % 150), 4 + (dot % 7));
    },
  },
  hall: {
    sky: ['#100818', '#180c20'],
    soil: ['#b0a8b8', '#a098a8', '#686070', '#383040'],
    far: (brush) => {
      // Windows stand 64 apart and 512 is eight times 64, so the row goes on evenly when the
      // backdrop repeats. Each is a dark frame with a disc as its arch, a smaller pane inside it,
      // and two bars on top.
      for (let x = 24; x < 512; x += 64) {
        fill(brush, '#281c30', x, 70, 26, 84);
        disc(brush, '#281c30', x + 12, 70, 13);
        fill(brush, '#503048', x + 4, 72, 18, 78);
        disc(brush, '#503048', x + 12, 72, 9);
        fill(brush, '#281c30', x + 12, 62, 2, 90);
        fill(brush, '#281c30', x + 4, 100, 18, 2);
      }
    },
  },
};

/**
 * Fills the width with a row of houses whose sizes follow from the seed alone. With seed 3 and top
 * 110 the first is 24 + 51 % 30 = 45 wide and starts at y 117; the next begins at x 47. The last
 * one may run over the right edge, where the canvas cuts it.
 */
function houses(brush: Brush, wall: string, light: string, seed: number, top: number): void {
  for (let x = 0, house = seed; x < 512; house++) {
    const width = 24 + ((house * 17) % 30);
    const y = top + ((house * 29) % 40);
    fill(brush, wall, x, y, width, 224 - y);
    for (let row = y + 5; row < 214; row += 9) {
      for (let column = x + 4; column < x + width - 5; column += 7) {
        // Lights about two windows in five by a fixed sum, so that they don't flicker or line up.
        // In the first house of seed 3, at row 122, column 4 gives 1617 % 5 = 2 and stays dark,
        // while column 11 gives 1666 % 5 = 1 and is lit.
        if ((column * 7 + row * 13 + house) % 5 < 2) fill(brush, light, column, row, 3, 4);
      }
    }
    x += width + 2;
  }
}

const backs = new Map<Place, OffscreenCanvas>();
/**
 * Paints a place's backdrop when it is first asked for and returns the same canvas from then on.
 * Callers share it and must not draw on it.
 */
function backOf(place: Place): OffscreenCanvas {
  let back = backs.get(place);
  if (!back) {
    const look = looks[place];
    back = paintOnce(far.width, 224, (brush) => {
      // The order counts: the sky covers the whole canvas, the scenery stands on it, and the plain
      // strip from y 192 down goes over the scenery's lower end. Cave and hall keep their own
      // picture down to the bottom.
      sky(brush, look.sky, 0, 0, far.width, 224);
      look.far(brush);
      if (place !== 'cave' && place !== 'hall') fill(brush, look.sky.at(-1)!, 0, 192, far.width, 32); // Seen in pits.
    });
    backs.set(place, back);
  }
  return back;
}

/**
 * Two courses of bricks, each closed by a black line. The upright joint sits at 7 in the upper
 * course and at 15 in the lower, so the bond carries on across neighbouring blocks.
 */
export function drawBrickBlock(context: Brush, x: number, y: number, underground = false): void {
  fill(context, underground ? '#008088' : '#c84c0c', x, y, 16, 16);
  fill(context, '#000', x, y + 7, 16, 1);
  fill(context, '#000', x, y + 15, 16, 1);
  fill(context, '#000', x + 7, y, 1, 7);
  fill(context, '#000', x + 15, y + 8, 1, 7);
}

// ── Cells ──

const cellPictures = new Map<string, OffscreenCanvas>();
/** The look of a cell depends on its letter, the place, and whether there is air above. */
function cellPicture(letter: string, place: Place, isTop: boolean): OffscreenCanvas {
  // The letter is a single character, so the three parts can be joined without a separator and
  // still give distinct keys. Whatever else comes to affect a cell's look has to enter this key,
  // or the first picture painted would be reused for the others.
  const key = `${letter}${place}${isTop}`;
  let picture = cellPictures.get(key);
  if (!picture) {
    picture = paintOnce(16, 16, (brush) => paintCell(brush, letter, place, isTop));
    cellPictures.set(key, picture);
  }
  return picture;
}

/**
 * Turns a letter of the course into a picture. A letter without a branch leaves the cell
 * transparent. The four letters of the full box look alike, so the picture doesn't tell them
 * apart; coins are missing here because they are animated and paintTiles draws them.
 */
function paintCell(brush: Brush, letter: string, place: Place, isTop: boolean): void {
  const [edge, light, body, dark] = looks[place].soil;
  if (letter === '#') paintSoil(brush, [edge, light, body, dark], isTop);
  else if (letter === 'X') paintStone(brush, light, body, dark);
  else if (letter === 'B') drawBrickBlock(brush, 0, 0, place === 'cave' || place === 'hall');
  else if (letter === '=') paintGirder(brush, 16);
  else if ('[]{}'.includes(letter)) paintPipe(brush, letter);
  else if (letter === 'U') paintBox(brush, '#886848', '#a88860', '#503820', false);
  else if ('?MSL'.includes(letter)) paintBox(brush, '#f0a020', '#fcd880', '#a05008', true);
  else if (letter === '~') paintLava(brush, isTop);
}

function paintSoil(brush: Brush, [edge, light, body, dark]: Look['soil'], isTop: boolean): void {
  fill(brush, body, 0, 0, 16, 16);
  // Clods as position and size. Each is filled three times, every layer leaving one pixel of the
  // last: dark stays at the right and bottom, light at the left and top. The clod at 1, 7 is 6 by
  // 4 in dark, 5 by 3 in light and 4 by 2 in the body colour.
  for (const [x, y, width, height] of [
    [1, 7, 6, 4],
    [9, 6, 5, 3],
    [3, 12, 5, 3],
    [10, 11, 5, 4],
  ] as const) {
    fill(brush, dark, x, y, width, height);
    fill(brush, light, x, y, width - 1, height - 1);
    fill(brush, body, x + 1, y + 1, width - 2, height - 2);
  }
  // Buried soil gets one more clod in the upper corner, where a surface cell has its edge.
  if (!isTop) {
    fill(brush, dark, 2, 2, 5, 3);
    fill(brush, body, 2, 2, 4, 2);
    return;
  }
  fill(brush, edge, 0, 0, 16, 3);
  // Single columns that hang below the three-pixel edge by one to three pixels, to give it a
  // ragged underside.
  for (const [x, height] of [
    [0, 4],
    [3, 5],
    [4, 4],
    [8, 5],
    [11, 4],
    [13, 6],
    [14, 4],
  ] as const)
    fill(brush, edge, x, 0, 1, height);
  fill(brush, white, 1, 0, 3, 1);
  fill(brush, white, 9, 0, 4, 1);
}

function paintStone(brush: Brush, light: string, body: string, dark: string): void {
  // Each fill leaves a rim of the one before: two light pixels at the top and left, one dark at
  // the right and bottom. The same trick on a smaller square makes the raised panel in the middle.
  fill(brush, dark, 0, 0, 16, 16);
  fill(brush, light, 0, 0, 15, 15);
  fill(brush, body, 2, 2, 13, 13);
  fill(brush, light, 4, 4, 8, 8);
  fill(brush, dark, 5, 5, 8, 8);
  fill(brush, body, 5, 5, 7, 7);
}

/**
 * Serves both the cell and the lifts, which pass 32 and a position. The beam is nine pixels high,
 * so the rest of a cell below it stays transparent. The width should be a multiple of 8: with 20
 * the third brace would reach to 24.
 */
export function paintGirder(brush: Brush, width: number, x = 0, y = 0): void {
  fill(brush, '#401008', x, y, width, 9);
  fill(brush, '#e05828', x, y + 1, width, 2);
  fill(brush, '#f8a080', x, y + 1, width, 1);
  fill(brush, '#b03818', x, y + 6, width, 2);
  for (let cross = 0; cross < width; cross += 8) {
    // Two strokes per brace start at the outer ends and move one pixel inwards with each row,
    // which forms a V between the flanges.
    for (let step = 0; step < 3; step++) {
      fill(brush, '#e05828', x + cross + step, y + 3 + step, 2, 1);
      fill(brush, '#e05828', x + cross + 6 - step, y + 3 + step, 2, 1);
    }
  }
}

/**
 * The four letters are the quarters of a pipe: square brackets for the mouth, braces for the
 * shaft, opening ones for the left half. The shaft is set in by two pixels on its outer side, so
 * the mouth stands out like a collar.
 */
function paintPipe(brush: Brush, letter: string): void {
  const isMouth = letter === '[' || letter === ']';
  const isLeft = letter === '[' || letter === '{';
  const shades = isLeft
    ? ['#182030', '#7890b0', '#e8f4fc', '#a0b8d0', '#6c84a8', '#5c7498']
    : ['#5c7498', '#506888', '#405470', '#304058', '#202c40', '#182030'];
  // Widths of the shade strips, adding up to 16 in either half. The inset of a shaft therefore
  // pushes some of them past the limit.
  const edges = isLeft ? [1, 2, 4, 4, 3, 2] : [4, 3, 3, 3, 2, 1];
  const inset = isMouth ? 0 : 2;
  let x = isLeft ? inset : 0;
  shades.forEach((shade, index) => {
    const width = edges[index]!;
    // Cuts the strips at the half's outer limit. In the right half of a shaft that limit is 14:
    // the fifth strip starts at 13 and shrinks from two pixels to one, the sixth would start at 15
    // and is left out.
    if (x < 16 - (isLeft ? 0 : inset)) fill(brush, shade, x, 0, Math.min(width, 16 - (isLeft ? 0 : inset) - x), 16);
    x += width;
  });
  // The cutting above can drop the dark last strip, so the right outline is drawn separately: at
  // 13 for a shaft, at 15 for a mouth.
  if (!isLeft) fill(brush, '#182030', 15 - inset, 0, 1, 16);
  if (!isMouth) return;
  fill(brush, '#182030', 0, 0, 16, 1);
  fill(brush, '#182030', 0, 14, 16, 2);
}

/**
 * A bevelled box with four studs. The used box comes here with duller colours and isFull false,
 * and so gets no sign on its face.
 */
function paintBox(brush: Brush, body: string, light: string, dark: string, isFull: boolean): void {
  fill(brush, dark, 0, 0, 16, 16);
  fill(brush, light, 0, 0, 15, 15);
  fill(brush, body, 1, 1, 14, 14);
  for (const [x, y] of [
    [2, 2],
    [13, 2],
    [2, 13],
    [13, 13],
  ] as const)
    fill(brush, dark, x, y, 1, 1);
  if (!isFull) return;
  // A trowel is painted on it.
  fill(brush, dark, 4, 10, 8, 1);
  // The dark shapes lie one pixel lower and to the right of the white ones and must come first, to
  // show as their shadow.
  fill(brush, dark, 5, 4, 7, 6);
  fill(brush, white, 4, 9, 8, 1);
  fill(brush, white, 5, 8, 6, 1);
  fill(brush, white, 6, 6, 4, 2);
  fill(brush, white, 7, 3, 2, 3);
}

function paintLava(brush: Brush, isTop: boolean): void {
  fill(brush, '#d83000', 0, 0, 16, 16);
  fill(brush, '#f87010', 2, 6, 5, 2);
  fill(brush, '#f87010', 10, 11, 4, 2);
  // Only the surface has waves. A dark strip covers the top of the cell, then the crest alternates
  // every four pixels between y 2 and y 3. Two crests fill one cell, so neighbouring cells join
  // up.
  if (!isTop) return;
  fill(brush, '#100818', 0, 0, 16, 3);
  for (let x = 0; x < 16; x++) fill(brush, x % 8 < 4 ? '#fce060' : '#f8a020', x, x % 8 < 4 ? 2 : 3, 1, 2);
}

// ── The stage ──

export function paintBlockdash(context: Brush, game: BlockDash): void {
  // These screens paint themselves entirely and return. The other modes, such as play, pause,
  // dying, clear and over, show the stage with what belongs on top.
  if (game.mode === 'title') {
    paintTitle(context, game);
    return;
  }
  if (game.mode === 'intro') {
    paintIntro(context, game);
    return;
  }
  if (game.mode === 'tool' || game.mode === 'ending') {
    paintTool(context, game);
    return;
  }
  // Rounded once and passed to all layers. If each of them rounded for itself, tiles and figures
  // could shift by a pixel against each other.
  const scroll = Math.round(game.scrollX);
  // A third of the scroll makes the backdrop move more slowly than the street and so look far
  // away.
  repeat(context, backOf(game.place), scroll / 3, 0, 256);
  // Pliers and rising items are drawn before the tiles, which hide the part still inside a pipe or
  // box. The other foes and items come after the tiles.
  for (const foe of game.foes) if (foe.kind === 'pliers') paintFoe(context, game, foe, scroll);
  paintItems(context, game, scroll, true);
  paintTiles(context, game, scroll);
  paintMachines(context, game, scroll);
  paintItems(context, game, scroll, false);
  for (const foe of game.foes) if (foe.kind !== 'pliers') paintFoe(context, game, foe, scroll);
  for (const { x, y } of game.rivets) things.draw(context, 'rivet', x - scroll, y);
  for (const { x, y } of game.thrown) things.draw(context, 'brickbat', x - scroll, y, Boolean(game.frame & 8));
  paintHero(context, game, scroll);
  paintEffects(context, game, scroll);
  // The status line comes after the whole stage, so that nothing in it can cover score or time.
  paintTop(context, game);
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 100, white, { align: 'centre', edge: '#000' });
  if (game.mode === 'over') write(context, 'GAME OVER', 128, 100, white, { align: 'centre', edge: '#000' });
}

function paintTiles(context: Brush, game: BlockDash, scroll: number): void {
  // Seventeen columns are needed for sixteen cells of width, since scrolling may cut the first
  // one. At scroll 20 they run from column 1 at x -4 to column 17 at x 252. Columns outside the
  // course read as undefined and are skipped.
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c];
      if (!letter || letter === '.') continue;
      let y = r * 16;
      const { column, row: struck, timer } = game.bumped;
      // Lifts the struck cell and lets it down again as the timer runs from 12 to 0: at 12 it is
      // in place, at 9 it is 3 pixels up, at 6 it reaches 6, at 3 it is back to 3.
      if (timer > 0 && column === c && struck === r) y -= Math.min(timer, 12 - timer);
      // Coins swap pictures every 16 frames. For other cells any different letter above counts as
      // open, not just air, so soil below a pipe has its edge too; row 0 has nothing above and
      // counts as open as well.
      if (letter === 'o') things.draw(context, game.frame & 16 ? 'coin1' : 'coin0', c * 16 - scroll, y);
      else context.drawImage(cellPicture(letter, game.place, game.tiles[r - 1]?.[c] !== letter), c * 16 - scroll, y);
    }
  });
}

function paintMachines(context: Brush, game: BlockDash, scroll: number): void {
  // Position and scroll are both whole numbers here, which keeps the girder's one-pixel lines
  // sharp.
  for (const { x, y } of game.lifts) paintGirder(context, 32, Math.round(x) - scroll, Math.round(y));
  for (const wheel of game.wheels) {
    for (const { x, y } of embersOf(game, wheel))
      things.draw(context, 'ember', x - 4 - scroll, y - 4, Boolean(game.frame & 4));
  }
  // The hall has no crane, so nothing after this line applies there.
  if (game.place === 'hall') return;
  // The crane at the end of the street.
  const x = game.hook.x - scroll;
  // The crane's leftmost part is at x - 8, so beyond 300 it is well outside the screen.
  if (x > 300) return;
  const lift = game.mode === 'clear' ? Math.max(0, game.timer - 20) * 1.2 : 0;
  paintCrane(
    context,
    x,
    game.mode === 'clear' ? game.brindo.y - 14 : game.hook.y + 20 - lift + Math.sin(game.frame / 30) * 4,
  );
}

/**
 * Mast and beam stand still at x; the rope and hook follow hookY.
 */
function paintCrane(context: Brush, x: number, hookY: number): void {
  // Mast sections of ten pixels from 32 to 192. Halving y gives 16, 21, 26 and so on, alternately
  // even and odd, and this turns the diagonal of each section the other way to make a zigzag.
  for (let y = 32; y < 192; y += 10) {
    fill(context, '#b87800', x + 48, y, 14, 10);
    fill(context, '#f8c020', x + 48, y, 2, 10);
    fill(context, '#f8c020', x + 60, y, 2, 10);
    for (let step = 0; step < 10; step++)
      fill(context, '#fce070', x + 50 + step, y + ((y / 2) % 2 ? step : 9 - step), 1, 1);
  }
  fill(context, '#b87800', x - 8, 24, 88, 8);
  fill(context, '#f8c020', x - 8, 24, 88, 2);
  for (let cross = 0; cross < 80; cross += 8)
    for (let step = 0; step < 5; step++) fill(context, '#fce070', x - 6 + cross + step, 26 + step, 1, 1);
  fill(context, '#505868', x + 68, 30, 14, 16);
  // The rope hangs from the beam's underside at 32. A hook above that would give a negative
  // length, which is held at zero.
  fill(context, '#302820', x + 6, 32, 2, Math.max(0, hookY - 32));
  things.draw(context, 'hook', x, hookY);
}

function paintItems(context: Brush, game: BlockDash, scroll: number, rising: boolean): void {
  const names = { meal: 'mealItem', pepper: 'pepperItem', star: 'starItem', tea: 'teaItem' } as const;
  for (const item of game.items) {
    // The comparison with 0 is made first, and its result is matched against the flag. The two
    // calls from the stage thus split the items between them, and each item is drawn exactly once.
    if (item.rising > 0 === rising) things.draw(context, names[item.kind], item.x - 1 - scroll, item.y);
  }
}

function paintFoe(context: Brush, game: BlockDash, foe: Foe, scroll: number): void {
  const x = foe.x - scroll;
  // Leaves out foes beyond the screen, with a margin so that a picture partly in view isn't
  // dropped.
  if (x < -40 || x > 270) return;
  // Changes between 0 and 1 every eight frames, for all walking foes in step.
  const frame = (game.frame >> 3) & 1;
  const flipX = foe.vx > 0;
  const isOver = foe.state === 'flip';
  if (foe.kind === 'count') {
    // While safe is above zero and counting, two values out of four leave him undrawn, so he
    // blinks.
    if (foe.safe % 4 < 2) things.draw(context, 'count0', x - 2, foe.y, flipX, isOver);
  } else if (foe.kind === 'beetle') {
    // In any state but walking only the shell is shown, set two pixels lower.
    const name = foe.state === 'walk' ? (frame ? 'beetle1' : 'beetle0') : 'shell';
    things.draw(context, name, x - 1, foe.y + (name === 'shell' ? 2 : 0), flipX, isOver);
  } else if (foe.kind === 'bucket') {
    things.draw(
      context,
      foe.state === 'flat' ? 'bucketFlat' : frame ? 'bucket1' : 'bucket0',
      x - 1,
      foe.y,
      false,
      isOver,
    );
  } else if (foe.kind === 'spring') {
    things.draw(context, foe.ground ? 'spring0' : 'spring1', x - 1, foe.y, false, isOver);
  } else if (foe.state !== 'flat') {
    // The cast merely satisfies the type; the real name is the foe's kind followed by 0 or 1. A
    // new kind that ends up here needs two pictures named that way. When flat, such foes aren't
    // drawn.
    things.draw(context, `${foe.kind}${frame}` as 'screw0', x - 1, foe.y, flipX, isOver);
  }
}

/**
 * Chooses the picture by priority: dying beats all else, then ducking, throwing and jumping come
 * before standing and walking. A hero without power has the small pictures, with no duck or throw
 * among them.
 */
function heroPose(hero: Hero, game: BlockDash): keyof typeof heroArt {
  if (game.mode === 'dying') return 'smallDie';
  // Seven units of pace per picture in a round of four: a pace of 15 gives step 2, the standing
  // picture between two strides. A negative pace would give a negative index and no picture.
  const step = Math.floor(hero.pace / 7) % 4;
  const isStill = hero.vx === 0;
  if (hero.power === 0) {
    if (!hero.ground) return 'smallJump';
    return isStill ? 'smallStand' : (['smallWalk0', 'smallWalk1', 'smallStand', 'smallWalk1'] as const)[step]!;
  }
  if (hero.duck) return 'duck';
  if (hero.throwTimer > 0) return 'throw';
  if (!hero.ground) return 'jump';
  return isStill ? 'stand' : (['walk0', 'walk1', 'stand', 'walk1'] as const)[step]!;
}

function paintHero(context: Brush, game: BlockDash, scroll: number): void {
  const hero = game.brindo;
  // Hides him for two of every six values of safe. This is limited to play, so he stays visible
  // when the game is paused.
  if (hero.safe % 6 > 3 && game.mode === 'play') return;
  // The star takes precedence over his power colours and runs through three palettes, four frames
  // each.
  const sheet = hero.starTimer > 0 ? shining[(game.frame >> 2) % 3]! : heroes[hero.power]!;
  // His y is the top of the body. Placing him by the feet keeps poses of different height on the
  // same ground.
  const feet = hero.y + heroHeight(hero) + (hero.ground ? 1 : 0);
  sheet.stand(
    context,
    heroPose(hero, game),
    hero.x + 6 - scroll,
    Math.round(feet) + (hero.ground ? -1 : 0),
    hero.dir < 0,
  );
}

function paintEffects(context: Brush, game: BlockDash, scroll: number): void {
  for (const { kind, x, y, timer = 0 } of game.fx) {
    // The kinds named here have pictures. Any other kind is itself the text to write, such as a
    // number of points, so a new pictured effect needs its branch before the last one or its name
    // appears on screen.
    if (kind === 'coin') things.draw(context, timer & 4 ? 'coin1' : 'coin0', x - scroll, y);
    else if (kind === 'rubble') things.draw(context, 'rubble', x - scroll, y, Boolean(timer & 4));
    else if (kind === 'blast') drawExplosionSprite(context, x - scroll, y, 0);
    else write(context, kind, x - scroll, y, white, { edge: '#000' });
  }
}

/**
 * Shared by the stage and the intro. Positions are fixed on the screen, so no scroll is taken off.
 */
function paintTop(context: Brush, game: BlockDash): void {
  const style = { shadow: '#000' };
  write(context, 'BRINDO', 16, 8, white, style);
  write(context, digits(game.score, 6), 16, 17, white, style);
  things.draw(context, 'coin0', 76, 9);
  write(context, `×${digits(game.coins, 2)}`, 90, 17, white, style);
  write(context, 'WORLD', 136, 8, white, style);
  write(context, `${game.world}-${game.stage}`, 144, 17, white, style);
  write(context, 'TIME', 208, 8, white, style);
  write(context, digits(game.time, 3), 216, 17, white, style);
}

// ── Other screens ──

function paintTitle(context: Brush, game: BlockDash): void {
  // The backdrop's offset grows by a quarter pixel per frame and the ground's by half, which gives
  // the same sense of depth as in the stage.
  repeat(context, backOf('meadow'), game.frame / 4, 0, 256);
  // The ground shifts left by 0 to 15 pixels and then jumps back by a whole cell, which can't be
  // seen because the cells are equal. The seventeenth column fills the gap this opens at the
  // right.
  for (let x = 0; x < 17; x++) {
    const left = x * 16 - ((game.frame >> 1) % 16);
    context.drawImage(cellPicture('#', 'meadow', true), left, 192);
    context.drawImage(cellPicture('#', 'meadow', false), left, 208);
  }
  context.drawImage(titlePicture(), 18, 28);
  heroes[1]!.stand(context, (['walk0', 'walk1', 'stand', 'walk1'] as const)[(game.frame >> 3) % 4]!, 128, 192);
  things.draw(context, (game.frame >> 3) & 1 ? 'bucket1' : 'bucket0', 60, 176, true);
  // Shown for 32 frames and hidden for 32.
  if (game.frame & 32) write(context, 'PRESS START', 128, 138, white, { align: 'centre', edge: '#000' });
  // The offer to resume appears only once a world has been recorded as lost.
  if (game.lastLostWorld > 0)
    write(context, `B + START: WORLD ${game.lastLostWorld}`, 128, 152, '#fce070', { align: 'centre', edge: '#000' });
  write(context, '© 1989 MARIGOLD', 128, 210, white, { align: 'centre', edge: '#784018' });
}

let title: OffscreenCanvas | undefined;
/**
 * Builds the lettering once and keeps it, since it takes several fills for each dot of each
 * letter.
 */
function titlePicture(): OffscreenCanvas {
  title ??= paintOnce(224, 104, (brush) => {
    for (const [word, x, y, size] of [
      ['BLOCK', 10, 0, 5],
      ['DASH', 30, 50, 5],
    ] as const) {
      // The dark copy, moved by three pixels, comes first as a shadow; the coloured face is laid
      // over it.
      for (const [shift, colours] of [
        [3, ['#401008']],
        [0, ['#fcd880', '#f0a020', '#c84c0c']],
      ] as const) {
        eachDot(word, (dx, dy) => {
          // Splits the seven rows of a letter among the colours: with three, rows 0 to 2 take the
          // first, 3 and 4 the second, 5 and 6 the third. The shadow has just one colour, so its
          // index stays 0.
          const colour = colours[Math.floor((dy * colours.length) / 7)] ?? colours[0];
          fill(brush, colour!, x + dx * size + shift, y + dy * (size + 1) + shift, size, size + 1);
          if (shift === 0) fill(brush, '#fcf0c0', x + dx * size, y + dy * (size + 1), size - 1, 1);
        });
      }
    }
  });
  return title;
}

/**
 * The status line has no ground of its own, so the black fill must come first.
 */
function paintIntro(context: Brush, game: BlockDash): void {
  fill(context, '#000', 0, 0, 256, 224);
  paintTop(context, game);
  write(context, `WORLD ${game.world}-${game.stage}`, 128, 84, white, { align: 'centre' });
  heroes[0]!.draw(context, 'smallStand', 96, 104);
  write(context, `×  ${game.lives}`, 122, 110, white);
}

/**
 * One entry per world in order, each as the Russian and the English name. The world's number less
 * one is the index, so the order must not change.
 */
const tools: readonly (readonly [string, string])[] = [
  ['УРОВЕНЬ', 'THE LEVEL'],
  ['ОТВЕС', 'THE PLUMB LINE'],
  ['РУЛЕТКА', 'THE TAPE'],
  ['ВЕДРО', 'THE PAIL'],
  ['ПЕРЧАТКИ', 'THE GLOVES'],
  ['КИРОЧКА', 'THE HAMMER'],
  ['ТЕРМОС', 'THE FLASK'],
  ['МАСТЕРОК', 'THE TROWEL'],
];

/**
 * Serves the chest after a world and the ending with the same layout; isEnd swaps the scenery,
 * floor and text.
 */
function paintTool(context: Brush, game: BlockDash): void {
  const isEnd = game.mode === 'ending';
  repeat(context, backOf(isEnd ? 'meadow' : 'hall'), 0, 0, 256);
  for (let x = 0; x < 16; x++) {
    for (const y of [192, 208])
      context.drawImage(cellPicture(isEnd ? '#' : 'X', isEnd ? 'meadow' : 'hall', y === 192), x * 16, y);
  }
  heroes[game.brindo.power]!.stand(context, game.brindo.power ? 'stand' : 'smallStand', 90, 192);
  fill(context, '#f8b800', 150, 178, 24, 14);
  fill(context, '#fcf0a0', 151, 179, 22, 3);
  fill(context, '#905000', 160, 184, 4, 4);
  // Looked up for the ending as well, so the world has to lie between 1 and 8 in both modes.
  const found = inLanguage(tools[game.world - 1]!);
  const text = isEnd
    ? inLanguage([
        'МАСТЕРОК СНОВА В РУКАХ.\n\nГРАФ СНОС СТРОИТ ТЕПЕРЬ САМ:\nЕМУ ПОНРАВИЛОСЬ.\n\nБРИНДО ПЬЁТ ЧАЙ.',
        'THE TROWEL IS BACK IN HAND.\n\nTHE COUNT NOW BUILDS HIMSELF:\nHE FOUND HE LIKES IT.\n\nBRINDO IS HAVING TEA.',
      ])
    : inLanguage([
        `В СУНДУКЕ ЛЕЖИТ ${found}.\n\nВЕЩЬ НУЖНАЯ, НО БЕЗ МАСТЕРКА\nСТЕНУ НЕ СЛОЖИШЬ.\n\nИДЁМ ДАЛЬШЕ.`,
        `IN THE CHEST LIES\n${found}.\n\nUSEFUL, BUT NO WALL WAS EVER\nBUILT WITHOUT A TROWEL.\nON WE GO.`,
      ]);
  // Asked only at the ending. As soon as rollStaff reports true it has the screen, and the story
  // and score are left out.
  if (isEnd && rollStaff(context, game.id, game.timer)) return;
  // Types the text out, one character for every two counts of the timer: at 61 the first 30 are
  // shown. Slicing past the end simply gives the whole text.
  writeLines(context, text.slice(0, Math.floor(game.timer / 2)), 128, 40, white, { align: 'centre', edge: '#000' });
  if (isEnd) write(context, `SCORE ${digits(game.score, 6)}`, 128, 130, '#fcd880', { align: 'centre', edge: '#000' });
}

/**
 * A small scene made from the game's own pictures, needing no running game. It uses the same
 * caches, so calling it early also prepares those pictures.
 */
export function paintLabel(context: Brush): void {
  // Takes an 80 by 54 piece of the backdrop and shrinks it to half size.
  context.drawImage(backOf('meadow'), 30, 60, 80, 54, 0, 0, 40, 27);
  for (let x = 0; x < 3; x++) context.drawImage(cellPicture('#', 'meadow', true), x * 16, 20);
  heroes[0]!.draw(context, 'smallJump', 4, 3);
  // Placed above the upper edge on purpose of layout: five rows of the box are cut off and eleven
  // remain.
  context.drawImage(cellPicture('?', 'meadow', true), 22, -5);
  things.draw(context, 'bucket0', 24, 5);
}
