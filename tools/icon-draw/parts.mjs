// Things that many icons share, so that a disc or a screen looks the same everywhere.
import { Grid, ramp, textArt } from './grid.mjs';

/** A sheet of paper with a folded corner; 22 × 30 at 5, 1 for a file, and `smallSheet` for 16 × 16. */
export function sheet(grid, x = 5, y = 1, width = 22, height = 30, fold = 6) {
  const [right, bottom, crease] = [x + width - 1, y + height - 1, x + width - 1 - fold];
  grid.polygon(
    [
      [x, y],
      [crease, y],
      [right, y + fold],
      [right, bottom],
      [x, bottom],
    ],
    '9',
  );
  grid.line(x, y, crease, y, '4').line(x, y, x, bottom, '4').line(x, bottom, right, bottom, '0');
  grid.line(right - 1, y + fold + 1, right - 1, bottom - 1, '6').line(x + 1, bottom - 1, right - 1, bottom - 1, '6');
  grid
    .polygon(
      [
        [crease, y + 1],
        [crease, y + fold],
        [right - 1, y + fold],
      ],
      '7',
    )
    .line(crease, y, crease, y + fold, '4');
  return grid
    .path(
      [
        [crease, y],
        [right, y + fold],
        [crease, y + fold],
      ],
      '0',
    )
    .line(right, y + fold, right, bottom, '0');
}

export function smallSheet(grid, x = 2, y = 0, width = 12, height = 16, fold = 3) {
  const [right, bottom, crease] = [x + width - 1, y + height - 1, x + width - 1 - fold];
  grid.polygon(
    [
      [x, y],
      [crease, y],
      [right, y + fold],
      [right, bottom],
      [x, bottom],
    ],
    '9',
  );
  grid
    .path(
      [
        [x, bottom],
        [x, y],
        [crease, y],
      ],
      '4',
    )
    .path(
      [
        [x, bottom],
        [right, bottom],
        [right, y + fold],
      ],
      '0',
    );
  return grid.path(
    [
      [crease, y],
      [right, y + fold],
      [crease, y + fold],
      [crease, y],
    ],
    '0',
  );
}

/** A screen in its casing; the glass takes any colour, most often `glass(y, height)`. */
export function screen(grid, x, y, width, height, colour = glass(y, height)) {
  grid.rect(x, y, width, height, '6', '0').across(x, y, width, '4').down(x, y, height, '4');
  grid.across(x + 1, y + 1, width - 2, '9').down(x + 1, y + 1, height - 2, '9');
  grid.across(x + 2, y + height - 2, width - 3, '4').down(x + width - 2, y + 2, height - 3, '4');
  grid.rect(x + 3, y + 3, width - 7, height - 7, colour, '0');
  return grid.across(x + 3, y + height - 4, width - 6, '9').down(x + width - 4, y + 3, height - 6, '9');
}
export const glass = (y, height) => ramp(['t', 'A', 'T', 'T'], 0, y + 3, 0, y + height - 4);

/** A box seen from its upper right: the front, and `depth` pixels of its top and side. */
export function box(grid, x, y, width, height, depth, { front = '6', top = '7', side = '4', light = '9' } = {}) {
  const [right, lid, bottom] = [x + width - 1, y + depth, y + depth + height - 1];
  grid.polygon(
    [
      [x, lid],
      [x + depth, y],
      [right + depth, y],
      [right, lid],
    ],
    top,
    '0',
  );
  grid.polygon(
    [
      [right, lid],
      [right + depth, y],
      [right + depth, bottom - depth],
      [right, bottom],
    ],
    side,
    '0',
  );
  grid.rect(x, lid, width, height, front, '0').across(x + 1, lid, width - 2, light);
  return grid.down(x + 1, lid + 1, height - 2, light).line(right, lid, right + depth - 1, y + 1, light);
}

/** A compact disc with its two beams of light. */
export function disc(grid, centreX, centreY, radius) {
  const beam = [
    [10, 'q'],
    [25, 'c'],
    [65, '9'],
    [80, 'a'],
    [95, 'v'],
    [120, '6'],
    [180, '5'],
  ];
  grid.each((x, y) => {
    const [right, down] = [x - centreX, y - centreY];
    const distance = Math.hypot(right, down);
    const degrees = ((Math.atan2(down, right) * 180) / Math.PI + 360) % 180;
    if (distance > radius + 0.25) return;
    if (distance > radius - 0.75) grid.set(x, y, right + down > radius * 0.3 ? '0' : '4');
    else if (distance < radius * 0.13) grid.set(x, y, '9');
    else if (distance < radius * 0.3) grid.set(x, y, distance < radius * 0.2 ? '4' : '6');
    else grid.set(x, y, beam.find(([end]) => degrees <= end)[1]);
  });
  return grid;
}

/** A toothed wheel; colours from light to shade. */
export function wheel(grid, centreX, centreY, radius, { teeth = 8, colours = ['9', '7', '6', '5', '4'] } = {}) {
  const drawn = new Grid(grid.width, grid.height);
  const depth = Math.max(1.2, radius * 0.24);
  drawn.each((x, y) => {
    const [right, down] = [x - centreX, y - centreY];
    const distance = Math.hypot(right, down);
    const edge = radius - (Math.cos(Math.atan2(down, right) * teeth) > -0.1 ? 0 : depth);
    if (distance > edge || distance < radius * 0.3) return;
    const light = -(right + down) / (distance || 1) / Math.SQRT2;
    const slope = distance > edge - 1.3 ? -2 : distance < radius * 0.3 + 1.3 ? 2 : 0;
    drawn.set(x, y, colours[Math.round(2 + slope * light)]);
  });
  return grid.put(drawn.outline());
}

/** A magnifying glass with its handle to the lower right. */
export function lens(grid, centreX, centreY, radius, handle = 6) {
  const start = Math.round(radius * 0.72);
  for (let step = start; step < start + handle; step++) {
    const [x, y] = [Math.round(centreX) + step, Math.round(centreY) + step];
    grid.dots('0', x + 2, y, x, y + 2, x + 1, y + 2, x + 2, y + 1).dots('u', x, y, x, y + 1);
    grid.dots('n', x + 1, y + 1).dots('N', x + 1, y);
  }
  grid.each((x, y) => {
    const distance = Math.hypot(x - centreX, y - centreY);
    if (distance > radius + 0.3) return;
    const rim = x + y < centreX + centreY ? '9' : '5';
    grid.set(
      x,
      y,
      distance > radius - 0.7 ? '0' : distance > radius - 1.7 ? rim : x + y < centreX + centreY ? 'i' : 's',
    );
  });
  return grid;
}

export const pencil = () =>
  textArt(`
..........00..
.........0qQ0.
........0qqQQ0
.......07qQQX0
......0h567X0.
.....0hyh5600.
....0hyhM50...
...0hyhM00....
..0hyhM0......
.0fyhM0.......
.0ffM0........
.0wf0.........
.000..........
00............`);

export const brush = () =>
  textArt(`
............00
...........0u0
..........0un0
.........0un0.
........0un0..
.......0un0...
......0un0....
....0090......
...0970.......
..0dS0........
.0dSD0........
.0dD0.........
0DD0..........
000...........`);

export const downArrow = () =>
  textArt(`
...00000...
...0lLL0...
...0lLL0...
...0lLL0...
0000lLL0000
.0lLLLLLE0.
..0lLLLE0..
...0lLE0...
....0L0....
.....0.....`);

export const notes = () =>
  textArt(`
....VVVVVVVVV
....VVVVVVVVV
....V.......V
....V.......V
....V.......V
....V.......V
....V.......V
.VVVV....VVVV
VVVVV...VVVVV
.VV.......VV.`);
