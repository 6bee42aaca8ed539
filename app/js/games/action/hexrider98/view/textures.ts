/*
 * Paints small square textures by code, from flat fills, noise, blocks, stains and lines.
 * paintTexture is the way in: it seeds the shared random source from the texture's name, clears
 * the square and runs the maker of that name between save and restore. The makers draw their
 * random numbers from that one source, so a texture comes out the same each time, whatever was
 * painted before it. Within a maker the order of calls matters twice: later paint covers earlier
 * paint, and an added random call shifts all that follow.
 */
import { speck } from '#lib/noise.ts';
import { mulberry32 } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
/**
 * Many makers write 64 and 32 out as numbers, so changing this alone would not resize the
 * pictures.
 */
const side = 64;
/**
 * Replaced at the start of each paintTexture; a maker called directly would go on from wherever
 * the sequence stands.
 */
let chance = mulberry32(98);
/**
 * Looks chance up at each call, so a new seed takes effect at once.
 */
const R = () => chance();
const rr = (a: number, b: number) => a + (b - a) * R();
const col = (r: number, g: number, b: number) => `rgb(${Math.round(r)},${Math.round(g)},${Math.round(b)})`;

/** Clouds of several sizes that meet at the edges of the square, around 0 to 1. */
export function fbm(x: number, y: number, octaves: number, seed = 0): number {
  // all gathers the strengths, 1 + 0.5 + 0.25 = 1.75 for three octaves, and turns the sum into a
  // weighted mean. At least one octave is needed, or the result is 0 / 0.
  let [sum, all, strength] = [0, 0, 1];
  for (let octave = 0, size = 1; octave < octaves; octave++, size *= 2, strength /= 2) {
    const [px, py] = [x * size, y * size];
    const [left, top] = [Math.floor(px), Math.floor(py)];
    // Eases the share within the cell so that no creases show at cell borders: 0.25 becomes about
    // 0.16, 0.5 stays 0.5.
    const [u, v] = [px - left, py - top].map((share) => share * share * (3 - 2 * share)) as [number, number];
    // Each octave reads with a seed of its own, so the sizes do not repeat one another's pattern.
    const at = (dx: number, dy: number) => speck(left + dx, top + dy, seed + octave);
    sum += strength * ((at(0, 0) * (1 - u) + at(1, 0) * u) * (1 - v) + (at(0, 1) * (1 - u) + at(1, 1) * u) * v);
    all += strength;
  }
  return sum / all;
}

function fill(pen: Pen, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, side, side);
}

/** Roughens every pixel; transparency stays as it is. */
export function grain(pen: Pen, amount: number, scale = 1): void {
  // Works on what has been painted so far: whatever a maker draws afterwards stays crisp.
  const picture = pen.getImageData(0, 0, side, side);
  const { data } = picture; // It keeps each channel within 0 and 255 by itself.
  for (let y = 0; y < side; y++) {
    for (let i = 0; i < side; i++) {
      // The clouds use the fixed seed 3, and only the last term draws on the random source. A
      // larger scale widens the clouds without changing their strength.
      const n = (fbm(i / (5 * scale), y / (5 * scale), 3, 3) - 0.5) * amount * 2 + (R() - 0.5) * amount;
      // The same amount goes to red, green and blue, so brightness changes rather than hue.
      // Channel 3, the alpha, is left out. The pixel at x 2, y 1 starts at (64 + 2) * 4 = 264.
      for (let channel = 0; channel < 3; channel++) data[(y * side + i) * 4 + channel]! += n;
    }
  }
  pen.putImageData(picture, 0, 0);
}

export function blocks(
  pen: Pen,
  rows: number,
  per: number,
  [r, g, b]: readonly [number, number, number],
  jitter: number,
  mortar: string,
): void {
  fill(pen, mortar);
  const [high, wide] = [side / rows, side / per];
  for (let row = 0; row < rows; row++) {
    // Odd rows are shifted by half a block, and block -1 fills the gap this leaves on the left:
    // with two blocks to a row it starts at -32 + 16 = -16 and shows its right half.
    for (let block = -1; block <= per; block++) {
      const v = rr(-jitter, jitter);
      pen.fillStyle = col(r + v, g + v, b + v);
      const x = block * wide + (row % 2 ? wide / 2 : 0);
      // One pixel is left free on each side, so the mortar between two blocks is two pixels wide.
      pen.fillRect(x + 1, row * high + 1, wide - 2, high - 2);
    }
  }
}

function stains(pen: Pen, count: number, colour: string): void {
  pen.fillStyle = colour;
  for (let stain = 0; stain < count; stain++) {
    pen.beginPath();
    // From 0 to 7 radians is more than a full turn, which the canvas draws as a closed ellipse.
    pen.ellipse(rr(0, side), rr(0, side), rr(2, 9), rr(2, 6), rr(0, 3), 0, 7);
    pen.fill();
  }
}

function veins(pen: Pen, count: number, segments: number, d: number, colour: string): void {
  pen.strokeStyle = colour;
  pen.lineWidth = 1;
  for (let vein = 0; vein < count; vein++) {
    let [x, y] = [rr(0, side), rr(0, side)];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let segment = 0; segment < segments; segment++) {
      // A random walk: each step moves by at most d along either axis, and parts that leave the
      // square are cut off.
      x += rr(-d, d);
      y += rr(-d, d);
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
}

function boards(pen: Pen, colour: readonly [number, number, number], count: number, isAcross = false): void {
  const wide = side / count;
  for (let board = 0; board < count; board++) {
    const v = rr(-12, 12);
    pen.fillStyle = col(colour[0] + v, colour[1] + v, colour[2] + v);
    // With isAcross the boards run from left to right and are stacked downwards; otherwise they
    // stand side by side.
    if (isAcross) pen.fillRect(0, board * wide, side, wide - 1);
    else pen.fillRect(board * wide, 0, wide - 1, side);
  }
}
const rect = (pen: Pen, colour: string, ...places: readonly (readonly [number, number, number, number])[]) => {
  pen.fillStyle = colour;
  for (const place of places) pen.fillRect(...place);
};
/**
 * Beyond the radius the colour of the last stop goes on, so that stop must be fully transparent
 * for the corners to stay empty.
 */
function soft(pen: Pen, stops: readonly (readonly [number, string])[], radius = 32): void {
  const light = pen.createRadialGradient(32, 32, 0, 32, 32, radius);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, side, side);
}

/** One maker for each texture; the square is 64 by 64. */
export const MAKERS: Readonly<Record<string, (pen: Pen) => void>> = {
  // Nearly white, so that the corner colours it is multiplied with show almost unchanged. As
  // channels stop at 255, the grain can only darken it.
  plain(pen) {
    fill(pen, '#ffffff');
    grain(pen, 9, 2);
  },
  stone(pen) {
    blocks(pen, 4, 2, [134, 128, 122], 13, '#4a4644');
    grain(pen, 16);
    // Laid on after the grain, so the stains tint the roughened stone without being roughened
    // themselves.
    stains(pen, 5, 'rgba(40,50,40,0.16)');
  },
  darkstone(pen) {
    blocks(pen, 4, 3, [84, 80, 92], 10, '#2a2830');
    grain(pen, 14);
  },
  brick(pen) {
    blocks(pen, 8, 4, [146, 82, 62], 17, '#5e524a');
    grain(pen, 13);
  },
  plaster(pen) {
    fill(pen, '#cdbd9c');
    grain(pen, 12, 2);
    veins(pen, 3, 5, 9, 'rgba(90,70,50,0.35)');
    stains(pen, 3, 'rgba(120,90,60,0.16)');
  },
  marble(pen) {
    fill(pen, '#d8d4cc');
    grain(pen, 10, 2);
    veins(pen, 6, 5, 12, 'rgba(120,110,100,0.35)');
    pen.strokeStyle = 'rgba(80,70,60,0.35)';
    // The half pixel puts the line's middle in the pixel's centre, which gives a sharp border one
    // pixel wide.
    pen.strokeRect(0.5, 0.5, 63, 63);
  },
  facade(pen) {
    fill(pen, '#8a7a64');
    grain(pen, 12, 1.5);
    rect(pen, '#2a2a38', [12, 10, 14, 20], [38, 10, 14, 20]);
    // Lights the left window only. The seed depends on the name, so the outcome is the same at
    // each painting.
    if (R() < 0.7) rect(pen, 'rgba(255,200,110,0.55)', [14, 12, 10, 16]);
    rect(pen, '#5a4a3a', [0, 40, 64, 3], [10, 30, 18, 2], [36, 30, 18, 2]);
    stains(pen, 6, 'rgba(40,40,40,0.3)');
  },
  rockfloor(pen) {
    fill(pen, '#4a3a30');
    grain(pen, 22, 1.5);
    stains(pen, 10, 'rgba(20,10,5,0.4)');
    veins(pen, 6, 3, 10, 'rgba(20,12,8,0.6)');
  },
  stained(pen) {
    const glass = ['#c81818', '#1848c8', '#18a848', '#d8b818', '#8818a8'];
    for (let row = 0; row < 8; row++)
      for (let column = 0; column < 4; column++) rect(pen, glass[Math.floor(R() * 5)]!, [column * 16, row * 8, 16, 8]);
    pen.strokeStyle = '#141010';
    pen.lineWidth = 2;
    pen.beginPath();
    // Runs up to and including 64: half of the line falls outside at each edge, and the halves
    // join when the texture repeats.
    for (let y = 0; y <= 64; y += 8) {
      pen.moveTo(0, y);
      pen.lineTo(64, y);
    }
    for (let x = 0; x <= 64; x += 16) {
      pen.moveTo(x, 0);
      pen.lineTo(x, 64);
    }
    pen.stroke();
    pen.fillStyle = '#f0e0a0';
    pen.beginPath();
    pen.arc(32, 22, 9, 0, 7);
    pen.fill();
  },
  seal(pen) {
    pen.strokeStyle = 'rgba(255,40,30,1)';
    pen.lineWidth = 2;
    for (const radius of [6, 12, 18, 24, 30]) {
      pen.beginPath();
      // Start and end draw separate random numbers, so the arcs span between 1 and 7 radians: some
      // stay open, others may close.
      pen.arc(32, 32, radius, 3 * R(), 3 * R() + 4);
      pen.stroke();
    }
    pen.font = 'bold 12px serif';
    pen.fillStyle = 'rgba(255,120,80,1)';
    const runes = 'ᛟᚱᛞᛗᛉᚦ';
    // Eight signs from six runes, so the first two appear twice.
    for (let rune = 0; rune < 8; rune++) pen.fillText(runes[rune % 6]!, rr(0, 56), rr(4, 64));
  },
  spark(pen) {
    pen.beginPath();
    for (let corner = 0; corner < 8; corner++) {
      // Corners alternate between radius 30 and 8, which makes a star with four points.
      const [angle, radius] = [(corner / 8) * Math.PI * 2, corner % 2 ? 8 : 30];
      pen.lineTo(32 + Math.cos(angle) * radius, 32 + Math.sin(angle) * radius);
    }
    // Confines the soft light to the star. The clip lasts until the restore in paintTexture.
    pen.clip();
    soft(
      pen,
      [
        [0, 'rgba(255,255,255,1)'],
        [0.15, 'rgba(255,255,255,0.8)'],
        [1, 'rgba(255,255,255,0)'],
      ],
      30,
    );
  },
  particle: (pen) =>
    soft(pen, [
      [0, 'rgba(255,255,255,1)'],
      [0.35, 'rgba(255,255,255,0.55)'],
      [1, 'rgba(255,255,255,0)'],
    ]),
  swoosh(pen) {
    // Changes along x only and is brightest at 0.92, about pixel 59, then fades out quickly.
    const light = pen.createLinearGradient(0, 0, side, 0); // From the guard to the tip.
    light.addColorStop(0, 'rgba(255,255,255,0)');
    light.addColorStop(0.75, 'rgba(255,255,255,0.7)');
    light.addColorStop(0.92, 'rgba(255,255,255,1)');
    light.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, side, side);
  },
  smoke(pen) {
    soft(pen, [
      [0, 'rgba(255,255,255,0.9)'],
      [0.6, 'rgba(235,235,235,0.45)'],
      [1, 'rgba(220,220,220,0)'],
    ]);
  },
  petal(pen) {
    pen.fillStyle = '#ffffff';
    pen.beginPath();
    pen.ellipse(32, 32, 22, 11, 0.6, 0, 7);
    pen.fill();
  },
  note(pen) {
    pen.fillStyle = '#ffffff';
    pen.font = 'bold 54px serif';
    pen.textAlign = 'center';
    pen.fillText('♪', 32, 52);
  },
  gold(pen) {
    fill(pen, '#c89a38');
    grain(pen, 18, 2);
    rect(pen, 'rgba(255,240,170,0.35)', [0, 8, 64, 3], [0, 40, 64, 2]);
  },
  // Pure white without grain, so that what is drawn with it keeps exactly its own colours.
  glow: (pen) => fill(pen, '#ffffff'),
  iron(pen) {
    fill(pen, '#565860');
    grain(pen, 16);
    stains(pen, 5, 'rgba(120,60,30,0.25)');
    rect(pen, '#34363e', [0, 0, 64, 2], [0, 0, 2, 64]);
    rect(pen, '#8a8c94', [5, 5, 3, 3], [56, 5, 3, 3], [5, 56, 3, 3], [56, 56, 3, 3]);
  },
  rust(pen) {
    fill(pen, '#6a4430');
    grain(pen, 26, 1.4);
    stains(pen, 8, 'rgba(180,90,40,0.3)');
    rect(pen, '#3c2a22', [0, 31, 64, 2]);
  },
  grate(pen) {
    fill(pen, '#1a1a20');
    // Bars three pixels wide every eight pixels, in both directions, leave dark openings of 5 by
    // 5.
    for (let at = 0; at < 8; at++) rect(pen, '#6a6870', [at * 8, 0, 3, 64], [0, at * 8, 64, 3]);
    grain(pen, 10);
  },
  labmetal(pen) {
    fill(pen, '#8c9a9c');
    grain(pen, 8, 2);
    rect(pen, '#5a6668', [0, 0, 64, 2], [0, 32, 64, 1]);
  },
  tankglass(pen) {
    fill(pen, '#7ad8c0');
    grain(pen, 10, 2);
    rect(pen, 'rgba(255,255,255,0.5)', [8, 0, 5, 64], [17, 0, 2, 64]);
  },
  tile(pen) {
    fill(pen, '#5a8484');
    for (let row = 0; row < 4; row++)
      for (let column = 0; column < 4; column++) {
        const v = rr(-7, 7);
        rect(pen, col(204 + v, 224 + v, 218 + v), [column * 16 + 1, row * 16 + 1, 14, 14]);
      }
    grain(pen, 6);
  },
  tilefloor(pen) {
    for (let row = 0; row < 4; row++)
      for (let column = 0; column < 4; column++)
        rect(pen, (row + column) % 2 ? '#3c6870' : '#c8d8d0', [column * 16, row * 16, 15, 15]);
    grain(pen, 8);
  },
  checker(pen) {
    fill(pen, '#e0d4bc');
    // Two dark quarters on a diagonal are enough, since repeating the texture continues the
    // chequered pattern.
    rect(pen, '#3a2c38', [0, 0, 32, 32], [32, 32, 32, 32]);
    grain(pen, 8, 2);
    veins(pen, 5, 4, 9, 'rgba(140,120,110,0.3)');
  },
  parquet(pen) {
    fill(pen, '#5a3418');
    for (let row = 0; row < 8; row++)
      for (let column = 0; column < 4; column++) {
        const v = rr(-13, 13);
        const isTurned = (row + column) % 2 === 0;
        rect(
          pen,
          col(148 + v, 94 + v, 52 + v),
          isTurned ? [column * 16, row * 8, 15, 7] : [column * 16 + 1, row * 8, 14, 7],
        );
      }
    grain(pen, 8);
  },
  carpet(pen) {
    fill(pen, '#8a1c30');
    grain(pen, 14);
    pen.strokeStyle = '#d8a838';
    pen.lineWidth = 2;
    pen.strokeRect(6, 6, 52, 52);
    pen.beginPath();
    pen.moveTo(32, 14);
    pen.lineTo(50, 32);
    pen.lineTo(32, 50);
    pen.lineTo(14, 32);
    pen.closePath();
    pen.stroke();
  },
  wallpaper(pen) {
    fill(pen, '#6a2a44');
    for (let at = 0; at < 4; at++) rect(pen, '#7a3450', [at * 16, 0, 8, 64]);
    pen.fillStyle = '#c89a50';
    // The centres at 4, 20, 36 and 52 are the middles of the lighter stripes, which are 8 wide.
    for (const [x, y] of [
      [4, 10],
      [20, 42],
      [36, 10],
      [52, 42],
    ] as const) {
      pen.beginPath();
      pen.ellipse(x, y, 3, 6, 0, 0, 7);
      pen.fill();
    }
    grain(pen, 7);
  },
  velvet(pen) {
    const folds = pen.createLinearGradient(0, 0, 64, 0);
    // Stops 0 and 8 are both dark, so the folds pass over the edge without a seam.
    for (let fold = 0; fold <= 8; fold++) folds.addColorStop(fold / 8, fold % 2 ? '#a01c34' : '#4a0a18');
    pen.fillStyle = folds;
    pen.fillRect(0, 0, side, side);
    grain(pen, 8);
  },
  wood(pen) {
    boards(pen, [122, 82, 48], 4);
    grain(pen, 14);
    veins(pen, 6, 4, 5, 'rgba(50,28,12,0.4)');
  },
  deck(pen) {
    boards(pen, [134, 104, 74], 5, true);
    grain(pen, 13);
    for (let row = 0; row < 5; row++)
      rect(pen, '#3a2c22', [(row * 23) % 60, row * 12.8, 1, 12], [6, row * 12.8 + 5, 2, 2]);
  },
  roof(pen) {
    fill(pen, '#4a2c28');
    // Starts at -1 because odd rows move right by 6, which would leave a gap at the left edge.
    for (let row = 0; row < 6; row++)
      for (let shingle = -1; shingle < 6; shingle++) {
        const v = rr(-14, 14);
        rect(pen, col(140 + v, 68 + v, 52 + v), [shingle * 12 + (row % 2) * 6, row * 10.7, 11, 9]);
      }
    grain(pen, 10);
  },
  grass(pen) {
    fill(pen, '#4c6434');
    grain(pen, 26, 1.2);
    for (let blade = 0; blade < 90; blade++) rect(pen, R() < 0.5 ? '#6a8444' : '#35502c', [rr(0, 63), rr(0, 60), 1, 3]);
  },
  earth(pen) {
    fill(pen, '#7a5c3e');
    grain(pen, 20, 1.6);
    stains(pen, 6, 'rgba(60,40,24,0.3)');
    for (let pebble = 0; pebble < 16; pebble++) rect(pen, '#9a8468', [rr(0, 62), rr(0, 62), 2, 1]);
  },
  gravel(pen) {
    fill(pen, '#7c7a78');
    for (let pebble = 0; pebble < 150; pebble++) {
      const v = rr(90, 168);
      rect(pen, col(v, v, v + 3), [rr(0, 62), rr(0, 62), rr(1, 4), rr(1, 3)]);
    }
    grain(pen, 10);
  },
  cliff(pen) {
    fill(pen, '#74706a');
    grain(pen, 34, 2.4);
    veins(pen, 9, 5, 11, 'rgba(36,32,30,0.55)');
    // Each layer has its own range of 13 pixels and shifts by less than 5, so the bands, 2 high,
    // cannot overlap.
    for (let layer = 0; layer < 5; layer++) rect(pen, 'rgba(40,36,34,0.25)', [0, layer * 13 + rr(0, 5), 64, 2]);
  },
  moss(pen) {
    fill(pen, '#3a4a34');
    grain(pen, 26, 1.4);
    stains(pen, 12, 'rgba(110,140,60,0.22)');
  },
  bark(pen) {
    fill(pen, '#4a3a2e');
    for (let ridge = 0; ridge < 14; ridge++) rect(pen, R() < 0.5 ? '#5e4a3a' : '#2c2018', [rr(0, 62), 0, rr(1, 4), 64]);
    grain(pen, 18);
  },
  hedge(pen) {
    fill(pen, '#24401e');
    for (let leaf = 0; leaf < 200; leaf++)
      rect(pen, ['#3c6428', '#50803a', '#1c3016'][Math.floor(R() * 3)]!, [rr(0, 62), rr(0, 62), 3, 2]);
  },
  vine(pen) {
    // Leaves and a bunch of grapes, on nothing.
    for (let leaf = 0; leaf < 110; leaf++) {
      pen.fillStyle = ['#4a7030', '#6a9040', '#345024', '#a08838'][Math.floor(R() * 4)]!;
      const y = rr(6, 58);
      pen.beginPath();
      // The foliage widens downwards: the spread to either side is about 14 at y 6 and nearly 26
      // at y 58.
      pen.ellipse(32 + rr(-26, 26) * (0.5 + y / 120), y, 5, 3.4, rr(0, 3), 0, 7);
      pen.fill();
    }
    pen.fillStyle = '#5a2860';
    for (const x of [20, 42])
      for (let grape = 0; grape < 9; grape++) {
        pen.beginPath();
        // The remainder gives the column and the quotient the row, so nine grapes form a block of
        // 3 by 3.
        pen.arc(x + ((grape % 3) - 1) * 3.4, 32 + Math.floor(grape / 3) * 4, 2.2, 0, 7);
        pen.fill();
      }
    rect(pen, '#4a3420', [31, 20, 3, 44]);
  },
  leaves(pen) {
    for (let leaf = 0; leaf < 190; leaf++) {
      // The square root spreads the leaves evenly over the disc; without it they would crowd in
      // the middle. A draw of 0.25 lands at 14.5, half the radius, and that inner circle is a
      // quarter of the area.
      const [angle, out] = [rr(0, 6.3), Math.sqrt(R()) * 29];
      pen.fillStyle = ['#40683a', '#2c4c2c', '#5c8448', '#22402a'][Math.floor(R() * 4)]!;
      pen.beginPath();
      pen.ellipse(32 + Math.cos(angle) * out, 32 + Math.sin(angle) * out, 4.5, 3, angle, 0, 7);
      pen.fill();
    }
  },
  reed(pen) {
    for (let blade = 0; blade < 22; blade++) {
      pen.strokeStyle = ['#6a8040', '#8a9450', '#48602c'][blade % 3]!;
      pen.lineWidth = 2;
      pen.beginPath();
      // Every blade starts on the lower edge and ends at a random height between 4 and 34 from the
      // top.
      pen.moveTo(rr(10, 54), 64);
      pen.lineTo(rr(2, 62), rr(4, 34));
      pen.stroke();
    }
  },
  water(pen) {
    fill(pen, '#244c5c');
    grain(pen, 14, 3);
    veins(pen, 9, 4, 12, 'rgba(190,230,235,0.25)');
  },
  lava(pen) {
    fill(pen, '#d84a10');
    grain(pen, 50, 2.2);
    stains(pen, 9, 'rgba(60,16,8,0.75)');
    veins(pen, 7, 4, 12, 'rgba(255,220,90,0.8)');
  },
  board(pen) {
    fill(pen, '#e8dcb8');
    pen.strokeStyle = '#6a2c30';
    pen.lineWidth = 4;
    pen.strokeRect(4, 4, 56, 56);
    grain(pen, 9, 2);
  },
  keys(pen) {
    fill(pen, '#f0e8d8');
    for (let key = 0; key < 8; key++) rect(pen, '#3a3430', [key * 8, 0, 1, 64]);
    // Each black key straddles a line between two white ones: 5 to 10 covers the line at 8. None
    // stands at 21, which gives the group of two and the group of three.
    rect(pen, '#181418', [5, 0, 5, 38], [13, 0, 5, 38], [29, 0, 5, 38], [37, 0, 5, 38], [45, 0, 5, 38]);
  },
  sheet(pen) {
    fill(pen, '#efe6cc');
    for (let line = 0; line < 10; line++)
      rect(pen, '#4a4038', [3, 8 + (line % 5) * 4 + Math.floor(line / 5) * 28, 58, 1]);
    for (let note = 0; note < 14; note++)
      rect(pen, '#201810', [5 + (note % 7) * 8, 7 + Math.floor(note / 7) * 28 + rr(0, 15), 4, 3]);
    grain(pen, 7);
  },
};

/** Those whose edges do not go on at the other side. */
export const clamped = ['particle', 'spark', 'swoosh', 'seal', 'smoke', 'petal', 'note', 'vine', 'leaves', 'reed'];

export function paintTexture(name: string, pen: Pen): void {
  // Hashes the name letter by letter, so the order of letters counts, and cuts the result to 32
  // bits. Renaming a texture therefore changes its random details.
  chance = mulberry32([...name].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), 7) | 0);
  // Several makers paint on nothing, so remains of an earlier picture would show through.
  pen.clearRect(0, 0, side, side);
  // Makers leave clips, fonts, alignments and line widths behind; restore takes them back before
  // the next one uses the same pen.
  pen.save();
  // The name must be a key of MAKERS, otherwise this call throws.
  MAKERS[name]!(pen);
  pen.restore();
}

/** All textures as canvases, by name. */
export function textures(): Record<string, HTMLCanvasElement> {
  const all: Record<string, HTMLCanvasElement> = {};
  for (const name of Object.keys(MAKERS)) {
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width: side, height: side });
    // The hint about frequent reading suits grain, which fetches the pixels back from the canvas.
    paintTexture(name, canvas.getContext('2d', { willReadFrequently: true })!);
    all[name] = canvas;
  }
  return all;
}
