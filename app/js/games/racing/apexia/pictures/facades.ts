/*
 * Paints the wall pictures, one square canvas for each facade name, and gives each name its layer
 * number. paintFacade takes one of three ways: the ground floors of another module, the church
 * walls of landmarkWall, or the table of fronts, which facade2 runs through bay by bay. Each way
 * yields the rectangles of its glass, and these go to markGlass once the painting is done. The
 * seed comes from the layer number, so the order of the names also decides how a wall looks. The
 * grain canvas is made on first use and shared by the walls that are roughened.
 */
import { hash2, rng } from '../core/math.ts';
import { paintGroundFloors } from './ground-floor.ts';
import { canvas, eachPixel, type Pen, penOf, tileNoise } from './tex.ts';
import { markGlass, type Palette, Windows } from './windows.ts';

/** All walls lie in one stack of pictures; each shows four bays of four floors. */
export const WALL = 512;
const bay = WALL / 4;

interface Front {
  palette: Palette;
  /** The bare wall; the house's own colour is laid over it. */
  wall(pen: Pen, seed: number): void;
  /** One bay of one floor, by its upper left corner. */
  bay(windows: Windows, x: number, y: number, column: number, floor: number): void;
  /** What runs over the whole width, before the windows and after them. */
  under?(pen: Pen): void;
  over?(pen: Pen): void;
}

/**
 * Stays undefined until the first call of roughen and is kept from then on, so later walls reuse
 * the same pixels.
 */
let grain: HTMLCanvasElement | undefined;
/** One grain for all walls, laid on at another place each time: reckoning it anew would take a second. */
function roughen(pen: Pen, seed: number, strength: number): void {
  if (!grain) {
    grain = canvas(256, 256);
    const own = penOf(grain);
    tileNoise(own, 256, 256, [128, 128, 128], 200, 90, 32);
    eachPixel(own, 256, 256, (data, at) => {
      // The grey must be read before the fill overwrites it. Its distance from 128 becomes
      // opacity: 178 turns into white with alpha 80, 78 into black with alpha 80, and 128 itself
      // vanishes, so the grain lightens and darkens whatever colour lies below.
      const value = data[at]! - 128;
      data.fill(value > 0 ? 255 : 0, at, at + 3);
      data[at + 3] = Math.abs(value) * 1.6;
    });
  }
  pen.globalAlpha = strength;
  // Seed 300 gives the offset 92, 124. The offset is at most 255, so three tiles of 256 still
  // reach 513 pixels and cover the whole wall. As 512 is twice 256, the grain also meets itself at
  // opposite edges.
  const [x, y] = [(seed * 37) % 256, (seed * 61) % 256];
  for (const [dx, dy] of [
    [0, 0],
    [256, 0],
    [512, 0],
    [0, 256],
    [256, 256],
    [512, 256],
    [0, 512],
    [256, 512],
    [512, 512],
  ] as const)
    pen.drawImage(grain, dx - x, dy - y);
  // The pen is shared with all later painting, which would turn out faint if the strength stayed
  // set.
  pen.globalAlpha = 1;
}

/**
 * Builds a wall painter rather than painting at once, so it can stand directly in the table or be
 * called inside another wall. amp is turned into opacity: 14 gives 0.1 and 24 about 0.17.
 */
const plaster =
  (light: number, amp = 14) =>
  (pen: Pen, seed: number) => {
    pen.fillStyle = `rgb(${light},${light},${light - 2})`;
    pen.fillRect(0, 0, WALL, WALL);
    roughen(pen, seed, amp / 140);
    streaks(pen, seed);
  };
/** Rain has run down the wall. */
function streaks(pen: Pen, seed: number): void {
  for (let k = 0; k < 46; k++) {
    const x = hash2(k, 1, seed) * WALL;
    // A streak begins 8 pixels below the top of a floor and fades out over 90, so it ends at 98
    // and stays within the 128 of its floor. The changing second argument of hash2 gives each
    // property a draw of its own.
    const y = Math.floor(hash2(k, 2, seed) * 4) * bay + 8;
    const run = pen.createLinearGradient(0, y, 0, y + 90);
    run.addColorStop(0, `rgba(60,56,50,${0.05 + hash2(k, 3, seed) * 0.08})`);
    run.addColorStop(1, 'rgba(60,56,50,0)');
    pen.fillStyle = run;
    pen.fillRect(x, y, 3 + hash2(k, 4, seed) * 12, 90);
  }
}
/**
 * Repeats one stripe on all four floors; offset counts down from the upper edge of each floor.
 */
const bands = (pen: Pen, colour: string, offset: number, height: number) => {
  pen.fillStyle = colour;
  for (let floor = 0; floor < 4; floor++) pen.fillRect(0, floor * bay + offset, WALL, height);
};
/**
 * The mortar is laid first over the whole wall and shows through the gaps of 1.2 pixels between
 * bricks. With 64 rows a brick is 8 high and 16 wide, and every second row is shifted by 8.
 */
function bricks(pen: Pen, base: readonly [number, number, number], seed: number, rows = 64): void {
  const h = WALL / rows;
  pen.fillStyle = `rgb(${base.map((value) => value * 0.72 + 30).join()})`;
  pen.fillRect(0, 0, WALL, WALL);
  for (let row = 0; row < rows; row++) {
    // Shifted rows start half a brick in. Column -1 fills that hole at the left edge; in the other
    // rows it falls outside the picture.
    for (let column = -1; column < rows / 2; column++) {
      const k = 0.86 + hash2(column, row, seed) * 0.26;
      pen.fillStyle = `rgb(${base.map((value) => Math.min(255, value * k)).join()})`;
      pen.fillRect(column * 2 * h + (row % 2) * h + 0.7, row * h + 0.7, 2 * h - 1.2, h - 1.2);
    }
  }
}
function boards(pen: Pen, isUpright: boolean, seed: number): void {
  pen.fillStyle = '#d8d4cc';
  pen.fillRect(0, 0, WALL, WALL);
  // 64 boards of 8 pixels make up the wall, lying or upright. The dark joint is a little wider
  // than the pixel left for it, and the next board paints over the excess.
  for (let at = 0; at < 64; at++) {
    const light = 196 + hash2(at, 0, seed) * 34;
    pen.fillStyle = `rgb(${light},${light - 3},${light - 8})`;
    if (isUpright) pen.fillRect(at * 8, 0, 8, WALL);
    else pen.fillRect(0, at * 8, WALL, 8);
    pen.fillStyle = 'rgba(30,24,18,0.34)';
    if (isUpright) pen.fillRect(at * 8 + 7, 0, 1.4, WALL);
    else pen.fillRect(0, at * 8 + 7, WALL, 1.4);
    for (let knot = 0; knot < 3; knot++) {
      pen.fillStyle = 'rgba(70,50,30,0.08)';
      // seed + 1 keeps the place of the first knot apart from the draw that set the board's
      // lightness. a runs along the board and b across it, so the two change places when the
      // boards are upright.
      const [a, b] = [hash2(at, knot, seed + 1) * WALL, at * 8 + 2];
      pen.fillRect(isUpright ? b : a, isUpright ? a : b, isUpright ? 4 : 60, isUpright ? 60 : 3);
    }
  }
}

// ── Ornament ──

function pediment(pen: Pen, x: number, y: number, w: number, palette: Palette, isRound = false): void {
  // The same outline is painted twice: first in shade, 2 pixels lower, then in trim on top, so a
  // thin shadow is left below.
  for (const [dy, colour] of [
    [2, palette.shade],
    [0, palette.trim],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    // From Math.PI to 0 the ellipse runs clockwise over the top, which gives the upper half only.
    if (isRound) pen.ellipse(x + w / 2, y + dy, w / 2, 13, 0, Math.PI, 0);
    else {
      pen.moveTo(x, y + dy);
      pen.lineTo(x + w / 2, y - 14 + dy);
      pen.lineTo(x + w, y + dy);
    }
    pen.fill();
  }
  pen.fillStyle = palette.trim;
  pen.fillRect(x - 2, y, w + 4, 5);
}

/** A woman who has looked down at this street for a hundred years. */
function mask(pen: Pen, x: number, y: number, size: number, palette: Palette): void {
  pen.save();
  pen.translate(x, y);
  // The face is drawn for a size of 20, and scaling fits it to others; 19 gives a factor of 0.95.
  // Line widths shrink with it.
  pen.scale(size / 20, size / 20);
  pen.fillStyle = palette.shade;
  pen.beginPath();
  // An end angle of 7 is more than a full turn, so the ellipse closes.
  pen.ellipse(1.5, 2, 11, 14, 0, 0, 7);
  pen.fill();
  pen.fillStyle = palette.trim;
  pen.beginPath();
  pen.ellipse(0, 0, 11, 13, 0, 0, 7);
  pen.fill();
  pen.strokeStyle = 'rgba(60,50,40,0.55)';
  pen.lineWidth = 1.3;
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(side * 2, -8);
    pen.quadraticCurveTo(side * 13, -6, side * 9, 11);
    pen.stroke();
    pen.beginPath();
    pen.arc(side * 3.6, -1, 1.7, Math.PI, 0);
    pen.stroke();
  }
  pen.beginPath();
  pen.moveTo(0, -1);
  pen.lineTo(-1, 4);
  pen.lineTo(1, 4);
  pen.moveTo(-2.6, 7);
  pen.quadraticCurveTo(0, 8.4, 2.6, 7);
  pen.stroke();
  pen.restore();
}

function garland(pen: Pen, x: number, y: number, w: number, palette: Palette): void {
  for (const [dy, colour, width] of [
    [2, palette.shade, 5],
    [0, palette.trim, 4],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.setLineDash([4, 1.5]);
    pen.beginPath();
    pen.moveTo(x, y + dy);
    // A quadratic curve reaches half the way to its control point, so the garland sags by 7.5
    // pixels, not 15.
    pen.quadraticCurveTo(x + w / 2, y + 15 + dy, x + w, y + dy);
    pen.stroke();
    // The dashes would otherwise carry over to every later stroke of this pen, such as the curves
    // over the windows.
    pen.setLineDash([]);
  }
}

/**
 * Has to be called after the window behind it, since it covers the lower part of the pane. y is
 * the top of the rail, the front is 30 high, and the slab is painted last so that it lies over the
 * start of the shadow.
 */
function balcony(pen: Pen, x: number, y: number, w: number, colour: string, isSolid = false): void {
  pen.fillStyle = 'rgba(0,0,0,0.3)';
  pen.fillRect(x + 3, y + 30, w, 9);
  pen.fillStyle = colour;
  if (isSolid) pen.fillRect(x, y, w, 30);
  else for (let at = 0; at <= w; at += 5) pen.fillRect(x + at, y, 1.5, 30);
  pen.fillRect(x, y, w, 3);
  pen.fillStyle = '#a8a49a';
  pen.fillRect(x - 2, y + 29, w + 4, 5);
}

const light: Palette = { trim: '#f6f3ea', shade: 'rgba(50,44,36,0.38)', deep: 'rgba(40,34,28,0.5)' };
const wooden: Palette = { trim: '#fbfaf4', shade: 'rgba(40,32,24,0.35)', deep: 'rgba(40,32,24,0.4)' };
const sober: Palette = { trim: '#e2e2de', shade: 'rgba(40,40,44,0.25)', deep: 'rgba(30,30,34,0.4)' };
const dark: Palette = { trim: '#3c4a48', shade: 'rgba(20,20,20,0.4)', deep: 'rgba(20,20,20,0.5)' };

/**
 * The order of the keys is the order of the layers. A front put in between moves the numbers of
 * all that follow, and with them their seeds. The satisfies at the end checks each entry but keeps
 * the exact keys, from which FacadeName is drawn.
 */
const fronts = {
  hansaA: {
    palette: light,
    wall: plaster(214, 18),
    bay(win, x, y) {
      win.surround(x + 38, y + 32, 50, 72, 7);
      win.pane(x + 38, y + 32, 50, 72);
      win.pen.fillStyle = light.trim;
      win.pen.fillRect(x + 26, y + 110, 74, 6);
    },
    over: (pen) => bands(pen, 'rgba(255,255,250,0.55)', 0, 5),
  },
  hansaB: {
    palette: light,
    wall: plaster(206, 24),
    bay(win, x, y, column) {
      const { pen } = win;
      win.surround(x + 42, y + 36, 42, 64, 5, true);
      win.pane(x + 42, y + 36, 42, 64, true);
      // Shutters hang only in columns 0 and 2; the odd ones stop here with the bare window.
      if (column % 2) return;
      for (const side of [x + 22, x + 90]) {
        pen.fillStyle = '#5a6a54';
        pen.fillRect(side, y + 40, 15, 60);
        pen.fillStyle = 'rgba(0,0,0,0.25)';
        for (let at = 44; at < 98; at += 5) pen.fillRect(side + 2, y + at, 11, 2);
      }
    },
  },
  jugendA: {
    palette: light,
    wall: plaster(210),
    under(pen) {
      for (let x = 0; x < WALL; x += bay) {
        // Pilasters stand on the bay lines. The shade reaches 3 pixels further right than the trim
        // laid over it, and that strip remains as the shadow.
        pen.fillStyle = light.shade;
        pen.fillRect(x - 6, 0, 16, WALL);
        pen.fillStyle = light.trim;
        pen.fillRect(x - 8, 0, 15, WALL);
        for (let y = 0; y < WALL; y += bay) {
          pen.fillRect(x - 12, y + 4, 23, 7);
          garland(pen, x - 9, y + 16, 17, light);
        }
      }
    },
    bay(win, x, y, column, floor) {
      const { pen } = win;
      const isArch = floor === 0;
      win.surround(x + 36, y + 36, 54, 78, 7, isArch);
      win.pane(x + 36, y + 36, 54, 78, isArch);
      // Floor 0 is the top row of the picture. It has arches, with masks in the odd columns; floor
      // 1 has pediments, round and pointed in turn; floor 2 has a mask on each bay, and floor 3
      // garlands.
      if (floor === 1) pediment(pen, x + 28, y + 28, 70, light, column % 2 === 0);
      if (floor === 2 || (floor === 0 && column % 2)) mask(pen, x + 63, y + 17, 19, light);
      if (floor === 3) garland(pen, x + 34, y + 12, 58, light);
    },
    over: (pen) => bands(pen, light.trim, 122, 5),
  },
  jugendB: {
    palette: light,
    wall(pen, seed) {
      plaster(212)(pen, seed);
      bands(pen, 'rgba(90,120,116,0.25)', 0, 26);
    },
    bay(win, x, y, column, floor) {
      const { pen } = win;
      // The two middle columns get wide windows, 76 against 46. Both are centred: the wide one
      // starts 26 into its bay, the narrow one 41.
      const isWide = column % 4 === 1 || column % 4 === 2;
      const w = isWide ? 76 : 46;
      const left = x + (bay - w) / 2;
      win.surround(left, y + 30, w, 80, 5);
      win.pane(left, y + 30, w, 80);
      if (isWide) {
        pen.fillStyle = light.trim;
        for (const at of [0.25, 0.75]) pen.fillRect(left + w * at - 1, y + 30, 3, 80);
        if (floor % 2) balcony(pen, left - 6, y + 86, w + 12, '#2c3230');
      }
      pen.strokeStyle = light.trim;
      pen.lineWidth = 3;
      pen.beginPath();
      // Both wings start from the middle of the bay, 64, and mirror each other through side.
      for (const side of [-1, 1]) {
        pen.moveTo(x + 64, y + 6);
        pen.quadraticCurveTo(x + 64 + side * 34, y + 6, x + 64 + side * 30, y + 22);
      }
      pen.stroke();
    },
  },
  jugendC: {
    palette: light,
    wall: (pen, seed) => bricks(pen, [222, 206, 190], seed),
    // These bands must come before the windows. Those at 62 and 106 cross the height of the panes,
    // 30 to 108, and would run over the glass if they were painted afterwards.
    under: (pen) => {
      bands(pen, light.trim, 0, 9);
      bands(pen, light.trim, 62, 6);
      bands(pen, light.trim, 106, 6);
    },
    bay(win, x, y, _column, floor) {
      win.surround(x + 40, y + 30, 48, 78, 9, floor < 2);
      win.pane(x + 40, y + 30, 48, 78, floor < 2);
      win.pen.fillStyle = light.trim;
      win.pen.fillRect(x + 58, y + 12, 12, 18);
    },
  },
  woodA: {
    palette: wooden,
    wall: (pen, seed) => boards(pen, false, seed),
    bay(win, x, y) {
      const { pen } = win;
      win.surround(x + 40, y + 36, 48, 66, 9);
      win.pane(x + 40, y + 36, 48, 66);
      pediment(pen, x + 28, y + 28, 72, wooden);
      pen.fillStyle = wooden.trim;
      for (let at = 0; at < 9; at++) pen.fillRect(x + 31 + at * 8, y + 111, 4, 7);
    },
    over: (pen) => {
      // A step of two bays puts an upright board at 0 and at 256 only.
      for (let x = 0; x < WALL; x += bay * 2) {
        pen.fillStyle = wooden.trim;
        pen.fillRect(x, 0, 9, WALL);
      }
      bands(pen, wooden.trim, 0, 6);
    },
  },
  woodB: {
    palette: wooden,
    wall: (pen, seed) => boards(pen, true, seed),
    bay(win, x, y) {
      win.surround(x + 44, y + 38, 42, 62, 6);
      win.pane(x + 44, y + 38, 42, 62);
    },
    over: (pen) => bands(pen, 'rgba(40,30,20,0.35)', 2, 4),
  },
  panelA: {
    palette: sober,
    wall(pen, seed) {
      plaster(200, 20)(pen, seed);
      pen.fillStyle = 'rgba(60,60,62,0.5)';
      for (let at = 0; at < WALL; at += bay) {
        pen.fillRect(at, 0, 2.5, WALL);
        pen.fillRect(0, at, WALL, 2.5);
      }
    },
    bay(win, x, y, column) {
      // Column 2 alone gets the wide pane and the balcony, so the balconies stand above one
      // another.
      const isLoggia = column === 2;
      const w = isLoggia ? 96 : 64;
      win.pane(x + (bay - w) / 2, y + 34, w, 62);
      if (!isLoggia) return;
      const colours = ['#b8c4c8', '#c8b48c', '#a8b8a0', '#c4a898'];
      // The colour hangs on the bay's place in the picture, not on the seed, and is the same at
      // each painting. The index fits the four colours as long as hash2 stays below 1.
      balcony(win.pen, x + 10, y + 78, 108, colours[Math.floor(hash2(x, y, 9) * 4)]!, true);
    },
  },
  panelB: {
    palette: sober,
    wall: (pen, seed) => bricks(pen, [214, 210, 200], seed, 64),
    bay(win, x, y, column) {
      win.pane(x + 36, y + 38, 56, 58);
      win.pen.fillStyle = '#c8c4bc';
      win.pen.fillRect(x + 32, y + 97, 64, 4);
      // Only column 1 has balconies; the draw decides between a solid front and railings.
      if (column % 4 === 1) balcony(win.pen, x + 22, y + 78, 84, '#7a8a8a', hash2(x, y, 5) < 0.5);
    },
  },
  panelC: {
    palette: sober,
    wall(pen, seed) {
      plaster(204, 10)(pen, seed);
      pen.fillStyle = 'rgba(120,140,160,0.4)';
      // The tinted strips lie under columns 0 and 2, the same even columns that get a recess and
      // balcony in bay below. Change one and the other has to follow.
      for (const x of [0, 256]) pen.fillRect(x, 0, 128, WALL);
      bands(pen, 'rgba(60,60,66,0.4)', 0, 3);
    },
    bay(win, x, y, column) {
      if (column % 2) win.pane(x + 26, y + 36, 76, 60);
      else {
        win.pen.fillStyle = '#4a5058';
        win.pen.fillRect(x + 8, y + 16, 112, 96);
        win.pane(x + 14, y + 30, 100, 50);
        balcony(win.pen, x + 8, y + 80, 112, '#c2cad0', true);
      }
    },
  },
  industryA: {
    palette: dark,
    wall: (pen, seed) => bricks(pen, [158, 84, 62], seed),
    under: (pen) => {
      for (let x = 0; x < WALL; x += bay) {
        pen.fillStyle = 'rgba(90,40,30,0.45)';
        pen.fillRect(x - 8, 0, 16, WALL);
      }
    },
    bay(win, x, y) {
      const { pen } = win;
      win.surround(x + 22, y + 24, 84, 86, 3, true);
      win.pane(x + 22, y + 24, 84, 86, true);
      pen.fillStyle = dark.trim;
      // Four uprights cut the pane of 84 into five parts of about 17. They begin 16 below its top,
      // which leaves the head of the arch free.
      for (let at = 1; at < 5; at++) pen.fillRect(x + 22 + at * 17, y + 40, 2, 70);
      for (let at = 1; at < 4; at++) pen.fillRect(x + 22, y + 46 + at * 16, 84, 2);
    },
  },
  industryB: {
    palette: sober,
    wall(pen, seed) {
      plaster(190, 12)(pen, seed);
      for (let x = 0; x < WALL; x += 8) {
        pen.fillStyle = 'rgba(0,0,0,0.13)';
        pen.fillRect(x, 0, 3, WALL);
      }
    },
    bay(win, x, y, _column, floor) {
      // Windows appear in the top row only. They take up all but 4 pixels of a bay, so the four
      // read as one long strip.
      if (floor === 0) win.pane(x + 2, y + 26, bay - 4, 34);
    },
    over: (pen) => bands(pen, 'rgba(40,44,48,0.3)', 126, 2),
  },
  villaA: {
    palette: wooden,
    wall: (pen, seed) => boards(pen, false, seed),
    bay(win, x, y, column, floor) {
      const { pen } = win;
      const isPorch = column % 4 > 1;
      // Columns 2 and 3 are the glazed porch with a wide window; the other two have ordinary ones.
      const [left, w] = isPorch ? [x + 8, 112] : [x + 38, 52];
      win.surround(left, y + 30, w, 74, 6);
      win.pane(left, y + 30, w, 74);
      pen.fillStyle = wooden.trim;
      if (isPorch) for (let at = 1; at < 5; at++) pen.fillRect(left + (w * at) / 5, y + 30, 3, 74);
      for (let at = 0; at < 13; at++) {
        pen.beginPath();
        // Running clockwise from 0 to Math.PI draws the lower half, so the thirteen scallops hang
        // down. At steps of 10 they span the whole bay.
        pen.arc(x + at * 10 + 4, y + 4, 5, 0, Math.PI);
        pen.fill();
      }
      if (floor % 2 === 0 && !isPorch) pediment(pen, left - 8, y + 24, w + 16, wooden);
    },
  },
  glass: {
    palette: dark,
    wall: plaster(150, 6),
    bay(win, x, y) {
      win.pane(x + 2, y + 26, bay - 4, 100);
    },
    over: (pen) => {
      pen.fillStyle = '#b4bcc0';
      // Painted after the panes, so the uprights divide the glass every 32 pixels. The band below
      // this then covers their tops and the gap above each pane, which starts at 26.
      for (let x = 0; x < WALL; x += 32) pen.fillRect(x, 0, 3, WALL);
      bands(pen, '#c4ccd0', 0, 24);
    },
  },
  party: {
    palette: sober,
    wall: (pen, seed) => {
      bricks(pen, [206, 178, 158], seed);
      // One sequence feeds opacity, place, size and turn of each patch in this order, so an added
      // or moved call changes every patch after it. The same seed brings back the same wall.
      const random = rng(seed);
      for (let k = 0; k < 15; k++) {
        pen.fillStyle = `rgba(222,216,204,${0.35 + random() * 0.4})`;
        pen.beginPath();
        pen.ellipse(random() * WALL, random() * WALL, 30 + random() * 80, 24 + random() * 60, random() * 3, 0, 7);
        pen.fill();
      }
    },
    bay() {},
  },
  court: {
    palette: sober,
    wall: plaster(196, 26),
    bay(win, x, y, column) {
      // The last column gets a narrow, lower-set window in place of the usual one.
      if (column === 3) win.pane(x + 54, y + 44, 22, 40);
      else win.pane(x + 42, y + 36, 46, 66);
    },
  },
} satisfies Record<string, Front>;

/**
 * The ground floors ask for a palette with nothing left out, so iron and stone are added to the
 * light one here.
 */
const stone = { ...light, iron: '#24282a', stone: '#a49c90' };

/** Layers of the stack, by name. */
export const FACADES = [
  ...Object.keys(fronts),
  'gHansa',
  'gJugend',
  'gothic',
  'ashlar',
] as unknown as readonly FacadeName[];
/**
 * The last four names are written out here and in FACADES. The cast there hides a mismatch from
 * the type checker, so both must be changed together.
 */
export type FacadeName = keyof typeof fronts | 'gHansa' | 'gJugend' | 'gothic' | 'ashlar';
const numbers = new Map(FACADES.map((name, at) => [name, at]));
export const facadeLayer = (name: FacadeName): number => numbers.get(name)!;

/**
 * The order makes the layers of paint: wall, what lies under the windows, sixteen bays, then what
 * runs over them. The windows object lives through the whole call, so the caller can read the
 * rectangles of all bays from it.
 */
function facade2(pen: Pen, front: Front, seed: number): Windows {
  const windows = new Windows(pen, front.palette);
  front.wall(pen, seed);
  front.under?.(pen);
  for (let floor = 0; floor < 4; floor++)
    for (let column = 0; column < 4; column++) front.bay(windows, column * bay, floor * bay, column, floor);
  front.over?.(pen);
  return windows;
}

/** The great churches: brick with blind arches, and hewn stone. */
function landmarkWall(pen: Pen, isBrick: boolean): Windows {
  const windows = new Windows(pen, isBrick ? { ...dark, trim: '#6a3a2c' } : light);
  if (isBrick) bricks(pen, [164, 92, 68], 71, 64);
  else {
    pen.fillStyle = '#cac4b6';
    pen.fillRect(0, 0, WALL, WALL);
    roughen(pen, 72, 0.12);
    pen.strokeStyle = 'rgba(70,62,52,0.4)';
    // Blocks are 64 by 32, and odd rows are shifted left by 32. The ninth column is needed there,
    // as eight would end at 480.
    for (let row = 0; row < 16; row++)
      for (let column = 0; column < 9; column++) pen.strokeRect(column * 64 - (row % 2) * 32, row * 32, 64, 32);
  }
  for (let column = 0; column < 4; column++) {
    const x = column * bay;
    // Two rows of tall windows instead of four: each is 160 high and reaches across two floors,
    // from 60 to 220 in the upper half.
    for (const y of [0, 256]) {
      windows.surround(x + 42, y + 60, 44, 160, 9, true);
      windows.pane(x + 42, y + 60, 44, 160, true);
    }
    pen.fillStyle = isBrick ? 'rgba(120,60,44,0.8)' : 'rgba(240,236,226,0.7)';
    pen.fillRect(x - 7, 0, 14, WALL);
  }
  return windows;
}

/**
 * The painters run while the arguments of markGlass are worked out, so the picture is complete
 * before markGlass gets the pen.
 */
export function paintFacade(name: FacadeName): HTMLCanvasElement {
  const picture = canvas(WALL, WALL);
  const pen = penOf(picture);
  // The first layer gets 300, the third 314. The church walls do without it and use fixed numbers
  // of their own.
  const seed = 300 + facadeLayer(name) * 7;
  if (name === 'gHansa' || name === 'gJugend') {
    const style = name === 'gHansa' ? 'hansa' : 'jugend';
    markGlass(
      pen,
      WALL,
      WALL,
      paintGroundFloors(pen, style, stone, (own) => plaster(206)(own, seed)),
    );
  } else if (name === 'gothic' || name === 'ashlar')
    markGlass(pen, WALL, WALL, landmarkWall(pen, name === 'gothic').glassRects);
  else markGlass(pen, WALL, WALL, facade2(pen, fronts[name], seed).glassRects);
  return picture;
}
