/*
 * Paints the scenery behind the panels of the comic, one painter for each page, and keeps every
 * finished picture for later frames. panelOf is the way in: it picks the painter by page and
 * passes on the panel, which shifts colours, shapes or places a little. Things are scattered by
 * remainders or by a seeded generator, so a page and panel give the same picture each time.
 * Painters work from back to front, and the floor comes late because it covers the lower ends of
 * what stands on it.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc, fill, stroke } from '../../kit/scenery.ts';

/** A panel without its frame: 240 by 152, the floor 20 above its lower edge. */
export const panelSize = { width: 240, height: 152 };
const { width, height } = panelSize;
const ground = 134;
const ink = '#14101c';

/** Printed dots that grow towards one side. */
function dots(brush: Brush, colour: string, fromY: number, toY: number, downwards = true): void {
  // Sizes run from 0 to 3 on a grid of 4, so the dots never close up. From 20 to 120 the first
  // rows round to 0 and stay empty, the dots begin at 36 with size 1 and end at 3. Every second
  // row is shifted by half a step.
  for (let y = fromY, row = 0; y < toY; y += 4, row++) {
    const share = (y - fromY) / (toY - fromY);
    const size = Math.round((downwards ? share : 1 - share) * 3.4);
    if (size > 0) for (let x = row % 2 ? 2 : 0; x < width; x += 4) fill(brush, colour, x, y, size, size);
  }
}

/** A box with an ink line around it, as everything in a comic has. */
function box(brush: Brush, colour: string, x: number, y: number, wide: number, high: number, light?: string): void {
  // The line is part of the given size, so the coloured inside is 2 smaller each way. The optional
  // light strip lies over the left 3 pixels of it.
  fill(brush, ink, x, y, wide, high);
  fill(brush, colour, x + 1, y + 1, wide - 2, high - 2);
  if (light) fill(brush, light, x + 1, y + 1, 3, high - 2);
}

type Painter = (brush: Brush, panel: number) => void;

const roofs: Painter = (brush, panel) => {
  fill(brush, ['#3858b8', '#583890', '#203060'][panel]!, 0, 0, width, height);
  dots(brush, ['#88a8f0', '#c870b0', '#4868b0'][panel]!, 20, 120);
  // The moon stands 60 further left on each panel, at 190, 130 and 70. An ink disc 2 larger
  // beneath it leaves the outline.
  disc(brush, ink, 190 - panel * 60, 34, 17);
  disc(brush, '#fff098', 190 - panel * 60, 34, 15);
  for (let house = 0; house < 8; house++) {
    // Roofs start between 66 and 103, scattered by the remainder. At 90 high even the tallest
    // house reaches below the ground line, so none ends in the air.
    const [x, y] = [house * 32 - 8, 66 + ((house * 29 + panel * 17) % 38)];
    box(brush, house % 2 ? '#203070' : '#283c88', x, y, 31, 90, '#3850a8');
    // Nine panes in three columns, of which one column stays dark: the left one for house 0 on
    // panel 0, the middle one for house 1. The panel moves the dark column along.
    for (let pane = 0; pane < 9; pane++)
      if ((pane * 5 + house + panel) % 3)
        fill(brush, '#fff098', x + 6 + (pane % 3) * 8, y + 8 + Math.floor(pane / 3) * 11, 4, 6);
  }
  box(brush, '#906048', 16, 96, 22, 38, '#c08868');
  box(brush, '#906048', 196, 84, 20, 50, '#c08868');
  fill(brush, ink, 0, ground - 3, width, 30);
  fill(brush, '#b87050', 0, ground - 1, width, 30);
  for (let x = 0; x < width; x += 12)
    for (let row = 0; row < 3; row++)
      stroke(brush, '#804030', x + row * 6, ground + row * 7, x + row * 6 + 8, ground + row * 7);
};

const gutter: Painter = (brush, panel) => {
  fill(brush, '#385848', 0, 0, width, height);
  // Bricks are 18 by 10, and odd rows begin at -9, half a brick outside, so that the joints
  // alternate and the left edge is covered.
  for (let y = 0; y < ground; y += 10)
    for (let x = (y / 10) % 2 ? -9 : 0; x < width; x += 18) {
      fill(brush, '#284038', x, y, 18, 10);
      fill(brush, (x * 7 + y * 3) % 5 ? '#487058' : '#588868', x + 1, y + 1, 16, 8);
    }
  dots(brush, '#203828', 0, 60, false);
  const x = 50 + panel * 40;
  disc(brush, ink, x + 40, 70, 38);
  disc(brush, '#788878', x + 40, 70, 35);
  disc(brush, '#101c18', x + 40, 70, 29);
  // The strands start at uneven heights and end at 134 or lower. The floor is filled afterwards
  // from 132 on and hides these ends.
  for (let drop = 0; drop < 26; drop++)
    fill(brush, drop % 3 ? '#58b848' : '#a8e870', x + 26 + drop, 84 + ((drop * 5) % 9), 2, 50);
  for (const y of [18, 32]) box(brush, '#a87040', 0, y, width, 9, '#e0b078');
  fill(brush, ink, 0, ground - 2, width, 30);
  fill(brush, '#68a850', 0, ground, width, 30);
  for (let wave = 0; wave < 26; wave++)
    fill(brush, '#b8f078', (wave * 37) % width, ground + 3 + ((wave * 7) % 16), 10, 1);
};

const primeval: Painter = (brush, panel) => {
  fill(brush, ['#f8b060', '#f09050', '#d86048'][panel]!, 0, 0, width, height);
  dots(brush, '#fce8a0', 0, 100);
  // The mountain is built from 60 lines, each 2 wider than the one above. In row 10 the ink runs
  // 34 wide from 139 and the rock 32 wide from 140, which leaves one pixel of outline on each
  // side.
  for (let row = 0; row < 60; row++) {
    fill(brush, ink, 150 - row - 1, 36 + row, row * 2 + 14, 1);
    fill(brush, '#985048', 150 - row, 36 + row, row * 2 + 12, 1);
    fill(brush, '#c07860', 150 - row, 36 + row, Math.floor(row / 2) + 3, 1);
  }
  fill(brush, '#fff098', 150, 33, 12, 5);
  // A fixed seed for each panel puts the ferns in the same places whenever the picture is painted,
  // and a different seed gives the next panel its own arrangement.
  const random = mulberry32(panel + 4);
  for (let fern = 0; fern < 12; fern++) {
    const x = random() * width;
    // Five leaves fan out from one root, and those that lean further are shorter: the upright one
    // rises 42, the outermost about 25. Each is stroked 5 wide in ink and then 3 wide in colour to
    // get its outline.
    for (const lean of [-1.2, -0.6, 0, 0.6, 1.2]) {
      stroke(brush, ink, x, ground, x + lean * 22, ground - 42 + Math.abs(lean) * 14, 5);
      stroke(brush, fern % 2 ? '#38883c' : '#58a848', x, ground, x + lean * 22, ground - 42 + Math.abs(lean) * 14, 3);
    }
  }
  fill(brush, ink, 0, ground - 2, width, 30);
  fill(brush, '#a86838', 0, ground, width, 30);
  for (let stone = 0; stone < 16; stone++)
    disc(brush, '#784420', (stone * 41) % width, ground + 6 + ((stone * 5) % 12), 3, 0.5);
};

const station: Painter = (brush, panel) => {
  fill(brush, '#586890', 0, 0, width, height);
  for (let x = 0; x < width; x += 60) box(brush, '#7888b0', x + 2, 4, 56, 128, '#a8b8d8');
  box(brush, '#0c1030', 50, 22, 140, 66);
  // The remainders keep the stars between 52 and 185 across and 24 and 83 down, inside the frame
  // of the window.
  for (let star = 0; star < 40; star++)
    fill(brush, star % 4 ? '#fff' : '#98c8f8', 52 + ((star * 47) % 134), 24 + ((star * 29) % 60), 1, 1);
  disc(brush, ['#e87048', '#58a8e0', '#c888e0'][panel]!, 150, 66, 17);
  disc(brush, '#fff', 144, 60, 4);
  fill(brush, '#fce8a0', 126, 65, 49, 2);
  for (const x of [14, 204]) {
    box(brush, '#303850', x, 60, 22, 60);
    // Two columns of four lamps. Adding the panel moves each lamp on to the next colour, so the
    // lights seem to change from panel to panel.
    for (let lamp = 0; lamp < 8; lamp++)
      fill(
        brush,
        ['#e83040', '#f8c828', '#68d868'][(lamp + panel) % 3]!,
        x + 5 + (lamp % 2) * 8,
        66 + Math.floor(lamp / 2) * 12,
        4,
        4,
      );
  }
  dots(brush, '#384868', 96, ground);
  fill(brush, ink, 0, ground - 2, width, 30);
  fill(brush, '#98a0b8', 0, ground, width, 30);
  for (let x = -40; x < width; x += 30) stroke(brush, '#586890', x + 20, ground, x, height);
};

const press: Painter = (brush, panel) => {
  fill(brush, '#282438', 0, 0, width, height);
  dots(brush, '#484060', 30, 130);
  for (const [x, y, r] of [
    [50, 62, 28],
    [112, 50, 22],
    [178, 66, 31],
  ] as const) {
    disc(brush, ink, x, y, r + 2);
    disc(brush, '#8890a8', x, y, r);
    disc(brush, '#c8ccd8', x - 4, y - 5, r - 8);
    disc(brush, '#585c78', x, y, 5);
  }
  // A long sheet runs over the rollers.
  for (let x = 0; x < width; x++) {
    // The sheet is drawn one column at a time along a sine wave between 18 and 50. The panel
    // shifts the wave by 40, as if the paper had run on.
    const y = Math.round(34 + Math.sin((x + panel * 40) / 30) * 16);
    fill(brush, ink, x, y - 1, 1, 15);
    fill(brush, '#f0f0e8', x, y, 1, 13);
    if (x % 7 < 5) for (const line of [3, 6, 9]) fill(brush, '#80849c', x, y + line, 1, 1);
  }
  for (const x of [20, 84, 146, 212]) box(brush, '#a83840', x, 92, 13, 44, '#e06868');
  fill(brush, ink, 0, ground - 2, width, 30);
  fill(brush, '#605870', 0, ground, width, 30);
  for (let sheet = 0; sheet < 9; sheet++)
    box(brush, '#f0f0e8', (sheet * 31) % 220, ground + 3 + ((sheet * 5) % 10), 15, 5);
};

const desk: Painter = (brush, panel) => {
  fill(brush, panel === 2 ? '#fffdf4' : '#f0e8d8', 0, 0, width, height);
  // The first two panels show squared paper, the third a paler sheet with slanting strokes.
  if (panel < 2) {
    for (let x = 0; x < width; x += 8) fill(brush, '#d8ccb8', x, 0, 1, ground);
    for (let y = 0; y < ground; y += 8) fill(brush, '#d8ccb8', 0, y, width, 1);
  } else
    for (let line = 0; line < 9; line++)
      stroke(brush, '#c8d8e8', 10 + line * 26, 8 + ((line * 17) % 30), 40 + line * 22, 96 + ((line * 13) % 30));
  box(brush, '#3858b8', 12, 70, 26, 64, '#88a8f0');
  // The height is worked out from the top, so all three end at 72, just past the upper edge of the
  // box at 70.
  for (const [x, top, colour] of [
    [15, 38, '#e83040'],
    [21, 30, '#f8c828'],
    [28, 42, '#40a840'],
  ] as const)
    box(brush, colour, x, top, 6, 72 - top);
  disc(brush, ink, 200, 112, 21, 0.5);
  box(brush, '#fff', 184, 76, 30, 38, '#e0e8f0');
  disc(brush, '#703818', 199, 78, 13, 0.3);
  box(brush, '#f8a0a0', 92, 112, 44, 22, '#fcd0d0');
  fill(brush, ink, 0, ground - 2, width, 30);
  fill(brush, '#c08850', 0, ground, width, 30);
  for (let grain = 0; grain < 14; grain++)
    fill(brush, '#905c30', (grain * 53) % width, ground + 3 + ((grain * 5) % 14), 30, 1);
};

/**
 * The order is that of the pages: page 1 takes the first painter, so moving an entry changes which
 * page it decorates.
 */
const painters: readonly Painter[] = [roofs, gutter, primeval, station, press, desk];
const painted = new Map<string, OffscreenCanvas>();

/**
 * Pages count from 1 to 6 and panels from 0 to 2, as the colour lists have three entries. Callers
 * share the kept canvas, so anything drawn on it would stay there.
 */
export function panelOf(page: number, panel: number): OffscreenCanvas {
  const key = `${page}.${panel}`;
  let picture = painted.get(key);
  if (!picture) painted.set(key, (picture = paintOnce(width, height, (brush) => painters[page - 1]!(brush, panel))));
  return picture;
}
