// A grid of palette characters to draw pixel art on with lines, shapes, light and small pieces of text art.
// A colour is one character of app/js/shell/icons/palette.ts, or a function (x, y) => character: see `ramp` and `ball`.

const clear = '.';

export class Grid {
  constructor(width = 32, height = width) {
    this.width = width;
    this.height = height;
    this.rows = Array.from({ length: height }, () => Array(width).fill(clear));
  }

  at(x, y) {
    return this.rows[y]?.[x] ?? clear;
  }

  set(x, y, colour) {
    const [column, row] = [Math.round(x), Math.round(y)];
    const character = typeof colour === 'function' ? colour(column, row) : colour;
    if (character && this.rows[row]?.[column]) this.rows[row][column] = character;
    return this;
  }

  /** Single pixels: `dots('9', 3, 4, 4, 4)`. */
  dots(colour, ...places) {
    for (let index = 0; index < places.length; index += 2) this.set(places[index], places[index + 1], colour);
    return this;
  }

  line(x, y, toX, toY, colour) {
    const steps = Math.max(Math.abs(toX - x), Math.abs(toY - y), 1);
    for (let step = 0; step <= steps; step++) {
      this.set(x + ((toX - x) * step) / steps, y + ((toY - y) * step) / steps, colour);
    }
    return this;
  }

  path(points, colour, closed = false) {
    const ends = closed ? [...points, points[0]] : points;
    for (let index = 1; index < ends.length; index++) this.line(...ends[index - 1], ...ends[index], colour);
    return this;
  }

  across(x, y, length, colour) {
    return this.rect(x, y, length, 1, colour);
  }

  down(x, y, length, colour) {
    return this.rect(x, y, 1, length, colour);
  }

  /** Leave out `fill` to draw the edge alone, or `edge` to fill it all. */
  rect(x, y, width, height, fill, edge) {
    for (let row = y; row < y + height; row++) {
      for (let column = x; column < x + width; column++) {
        const border = row === y || column === x || row === y + height - 1 || column === x + width - 1;
        this.set(column, row, (border && edge) || fill);
      }
    }
    return this;
  }

  /** A rectangle with light on its upper and left edges and shade on the others. */
  raised(x, y, width, height, fill, light = '9', shade = '0') {
    this.rect(x, y, width, height, fill)
      .across(x, y, width - 1, light)
      .down(x, y, height - 1, light);
    return this.across(x, y + height - 1, width, shade).down(x + width - 1, y, height, shade);
  }

  polygon(points, fill, edge) {
    if (fill) {
      const heights = points.map(([, y]) => y);
      for (let y = Math.min(...heights); y <= Math.max(...heights); y++) this.fillRow(points, y, fill);
      this.path(points, fill, true);
    }
    return edge ? this.path(points, edge, true) : this;
  }

  fillRow(points, y, fill) {
    const crossings = [];
    points.forEach(([x, top], index) => {
      const [nextX, bottom] = points[(index + 1) % points.length];
      if (top <= y !== bottom <= y) crossings.push(x + ((nextX - x) * (y - top)) / (bottom - top));
    });
    crossings.sort((one, other) => one - other);
    for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
      for (let x = Math.ceil(crossings[pair]); x <= crossings[pair + 1]; x++) this.set(x, y, fill);
    }
  }

  /** An ellipse that fills the box. */
  oval(x, y, width, height, fill, edge) {
    const inside = (column, row) =>
      ((column - x + 0.5) / (width / 2) - 1) ** 2 + ((row - y + 0.5) / (height / 2) - 1) ** 2 <= 1;
    for (let row = y; row < y + height; row++) {
      for (let column = x; column < x + width; column++) {
        if (!inside(column, row)) continue;
        const surrounded =
          inside(column - 1, row) && inside(column + 1, row) && inside(column, row - 1) && inside(column, row + 1);
        this.set(column, row, (!surrounded && edge) || fill);
      }
    }
    return this;
  }

  /** Puts a colour around all that is drawn so far; `light` is for the sides towards the upper left. */
  outline(shade = '0', light = shade) {
    const drawn = this.copy();
    this.each((x, y) => {
      if (drawn.at(x, y) !== clear) return;
      if (drawn.at(x - 1, y) !== clear || drawn.at(x, y - 1) !== clear) this.rows[y][x] = shade;
      else if (drawn.at(x + 1, y) !== clear || drawn.at(x, y + 1) !== clear) this.rows[y][x] = light;
    });
    return this;
  }

  /** Lays another grid, or text art, over this one. */
  put(art, x = 0, y = 0) {
    const other = typeof art === 'string' ? textArt(art) : art;
    other.each((column, row) => {
      if (other.at(column, row) !== clear) this.set(x + column, y + row, other.at(column, row));
    });
    return this;
  }

  /** `recolour({ r: 'd', X: 'D' })` makes red things blue. */
  recolour(colours) {
    this.each((x, y) => {
      this.rows[y][x] = colours[this.rows[y][x]] ?? this.rows[y][x];
    });
    return this;
  }

  erase(x, y, width = 1, height = 1) {
    return this.rect(x, y, width, height, clear);
  }

  copy() {
    return new Grid(this.width, this.height).put(this);
  }

  moved(x, y) {
    return new Grid(this.width, this.height).put(this, x, y);
  }

  mirrored() {
    const other = this.copy();
    for (const row of other.rows) row.reverse();
    return other;
  }

  each(visit) {
    for (let y = 0; y < this.height; y++) for (let x = 0; x < this.width; x++) visit(x, y);
  }

  toString() {
    return this.rows.map((row) => row.join('')).join('\n');
  }
}

/** Text art as a grid; points and blanks are transparent. */
export function textArt(text) {
  const rows = text.replace(/^\n|\s+$/g, '').split('\n');
  const grid = new Grid(Math.max(...rows.map((row) => row.length)), rows.length);
  rows.forEach((row, y) => {
    [...row].forEach((character, x) => {
      if (character !== ' ') grid.set(x, y, character);
    });
  });
  return grid;
}

/** Two colours in a checkerboard. */
export const mix = (one, other) => (x, y) => ((x + y) % 2 ? one : other);

// The order in which the pixels of a 4 × 4 square change from one shade to the next.
const order = [
  [0, 8, 2, 10],
  [12, 4, 14, 6],
  [3, 11, 1, 9],
  [15, 7, 13, 5],
];
function shade(colours, share, softness, x, y) {
  const scatter = ((order[y & 3][x & 3] + 0.5) / 16 - 0.5) * softness;
  const step = Math.round(share * (colours.length - 1) + scatter);
  return colours[Math.max(0, Math.min(colours.length - 1, step))];
}

/** Colours from one point to another, one after the other; softness 0 gives bands with hard edges. */
export const ramp =
  (colours, fromX, fromY, toX, toY, softness = 0.6) =>
  (x, y) => {
    const [width, height] = [toX - fromX, toY - fromY];
    const share = ((x - fromX) * width + (y - fromY) * height) / (width ** 2 + height ** 2);
    return shade(colours, share, softness, x, y);
  };

/** A ball in the light from the upper left: colours from the lightest to the darkest. */
export const ball =
  (colours, centreX, centreY, radius, softness = 0.6) =>
  (x, y) => {
    const distance = Math.hypot(x - centreX + radius * 0.4, y - centreY + radius * 0.45);
    return shade(colours, distance / (radius * 1.45), softness, x, y);
  };
