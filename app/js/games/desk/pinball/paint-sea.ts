/*
 * Offers the outline, gradient and glow that other painters share, and paints the sea behind the
 * table with them. paintSea clips to the outline and lays water, whale, fishes, reefs, bubbles,
 * anglerfish and launching lane over each other. One seeded generator is handed from painter to
 * painter, so the picture is the same at each call. An added, dropped or moved random call changes
 * everything random that is drawn after it.
 */
import { between, mulberry32, type Random } from '#lib/random.ts';
import { dome, domeLine, laneWall, type Point, tableSize } from './table.ts';

export type Context = CanvasRenderingContext2D;

const { width, height } = tableSize;
/**
 * Lies 40 below the table, so that the outline's lower edge stays out of sight.
 */
const bottom = height + 40;

/** The board inside the outer rail. */
export function fieldOutline(ctx: Context): void {
  // Replaces the current path and draws nothing; the caller decides what to do with it, such as
  // clipping.
  ctx.beginPath();
  ctx.moveTo(10, bottom);
  for (const [x, y] of domeLine) ctx.lineTo(x, y);
  ctx.lineTo(366, bottom);
  ctx.closePath();
}

/**
 * Spreads the colours evenly from one point to the other: three colours stand at 0, 0.5 and 1. It
 * needs at least two, because a single one would give 0 / 0 as its place, which addColorStop
 * refuses. The points are in the coordinates in force when the gradient is used for painting.
 */
export function gradient(ctx: Context, from: Point, to: Point, colors: readonly string[]): CanvasGradient {
  const blend = ctx.createLinearGradient(from.x, from.y, to.x, to.y);
  colors.forEach((color, index) => {
    blend.addColorStop(index / (colors.length - 1), color);
  });
  return blend;
}

/**
 * Adds light to what is already there instead of covering it, so overlapping glows get brighter.
 * The colour fades out at r, which is why a plain square can be filled without its edges showing.
 * Save and restore keep the blending and the alpha from leaking to the caller.
 */
export function glow(ctx: Context, x: number, y: number, r: number, color: string, alpha = 1): void {
  const light = ctx.createRadialGradient(x, y, 0, x, y, r);
  light.addColorStop(0, color);
  light.addColorStop(1, 'transparent');
  ctx.save();
  ctx.globalAlpha = alpha;
  ctx.globalCompositeOperation = 'lighter';
  ctx.fillStyle = light;
  ctx.fillRect(x - r, y - r, 2 * r, 2 * r);
  ctx.restore();
}

function paintWater(ctx: Context, random: Random): void {
  const depths = ['#58e8e0', '#1ca8c8', '#1478b4', '#104f94', '#0e2f70', '#0c1a4c', '#090c2a'];
  ctx.fillStyle = gradient(ctx, { x: 0, y: 12 }, { x: 0, y: height }, depths);
  ctx.fillRect(0, 0, width, height);
  // Sunlight, in shafts that lose themselves in the deep.
  ctx.save();
  ctx.globalCompositeOperation = 'lighter';
  for (let shaft = 0; shaft < 11; shaft++) {
    const x = 20 + shaft * 32 + random() * 16;
    const wide = 6 + random() * 18;
    // The shafts fan out from the middle of the dome: one that starts 50 to the left leans 35 to
    // the left, less a random amount of up to 20.
    const lean = (x - dome.x) * 0.7 + random() * 20;
    const reach = 210 + random() * 170;
    ctx.fillStyle = gradient(ctx, { x, y: 10 }, { x, y: reach }, ['rgba(190,255,240,0.2)', 'rgba(120,220,255,0)']);
    ctx.beginPath();
    ctx.moveTo(x - wide / 3, 0);
    ctx.lineTo(x + wide / 3, 0);
    ctx.lineTo(x + lean + wide, reach);
    ctx.lineTo(x + lean - wide, reach);
    ctx.fill();
  }
  ctx.restore();
  // The waves, seen from below.
  ctx.lineCap = 'round';
  for (let wave = 0; wave < 60; wave++) {
    const x = random() * width;
    // Squaring crowds the waves near the surface; a draw of 0.5 gives 31.5, not 49. With y between
    // 14 and 84 the opacity below falls from 0.42 to 0.03 and never becomes negative.
    const y = 14 + random() ** 2 * 70;
    const long = 8 + random() * 24;
    ctx.strokeStyle = `rgba(230,255,250,${(0.5 * (1 - y / 90)).toFixed(2)})`;
    ctx.lineWidth = 0.8 + random();
    ctx.beginPath();
    ctx.moveTo(x, y);
    ctx.quadraticCurveTo(x + long / 2, y + 3 + random() * 3, x + long, y);
    ctx.stroke();
  }
}

/** The whale swims behind everything, more felt than seen. */
function paintWhale(ctx: Context): void {
  ctx.save();
  // The whale is drawn around its own origin, head to the left, so it can be moved or turned here
  // without touching the curves. The negative angle lifts the tail and lowers the head.
  ctx.translate(192, 274);
  ctx.rotate(-0.16);
  const skin = gradient(ctx, { x: 0, y: -30 }, { x: 0, y: 34 }, ['#2c6cae', '#17407e', '#5d8fc0']);
  ctx.fillStyle = skin;
  ctx.globalAlpha = 0.75;
  ctx.beginPath();
  ctx.moveTo(-108, 4);
  ctx.bezierCurveTo(-104, -26, -50, -36, 0, -28);
  ctx.bezierCurveTo(40, -22, 76, -8, 98, -10);
  ctx.bezierCurveTo(106, -22, 118, -32, 132, -32);
  ctx.bezierCurveTo(126, -18, 122, -8, 112, -2);
  ctx.bezierCurveTo(120, 4, 128, 14, 128, 24);
  ctx.bezierCurveTo(112, 22, 102, 12, 96, 4);
  ctx.bezierCurveTo(60, 14, 20, 28, -30, 30);
  ctx.bezierCurveTo(-70, 32, -104, 26, -108, 4);
  ctx.fill();
  ctx.beginPath();
  ctx.moveTo(-46, 18);
  ctx.bezierCurveTo(-40, 40, -22, 56, -2, 60);
  ctx.bezierCurveTo(-6, 42, -14, 26, -22, 18);
  ctx.fill();
  ctx.globalAlpha = 0.5;
  ctx.strokeStyle = '#0d2c5e';
  ctx.lineWidth = 1;
  for (let fold = 0; fold < 6; fold++) {
    ctx.beginPath();
    ctx.moveTo(-104 + fold * 3, 10 + fold * 3);
    ctx.bezierCurveTo(-70, 16 + fold * 3, -40, 16 + fold * 2, -16 + fold * 2, 12 + fold * 2.4);
    ctx.stroke();
  }
  // Body and folds are see-through; the eye needs full opacity again.
  ctx.globalAlpha = 1;
  ctx.fillStyle = '#06142e';
  ctx.beginPath();
  ctx.arc(-74, -2, 2.6, 0, 7);
  ctx.fill();
  ctx.fillStyle = '#d8f0ff';
  ctx.fillRect(-75, -4, 1.4, 1.4);
  ctx.restore();
}

function paintFishes(ctx: Context, random: Random): void {
  const schools = [
    { x: 300, y: 110, color: '#ffd860', count: 9 },
    { x: 84, y: 116, color: '#ff9a58', count: 8 },
    { x: 226, y: 228, color: '#a8f0ff', count: 10 },
    { x: 110, y: 318, color: '#7cc8f0', count: 8 },
  ];
  for (const { x, y, color, count } of schools) {
    for (let fish = 0; fish < count; fish++) {
      const [fx, fy] = [x + (random() - 0.5) * 46, y + (random() - 0.5) * 26];
      const long = 3 + random() * 2.5;
      ctx.fillStyle = color;
      ctx.globalAlpha = 0.55 + random() * 0.4;
      ctx.beginPath();
      ctx.ellipse(fx, fy, long, long * 0.42, 0, 0, 7);
      // The tail is a second shape in the same path. One fill paints both, so the strip where tail
      // and body overlap does not turn out denser than the rest.
      ctx.moveTo(fx + long * 0.8, fy);
      ctx.lineTo(fx + long * 1.6, fy - long * 0.45);
      ctx.lineTo(fx + long * 1.6, fy + long * 0.45);
      ctx.fill();
    }
  }
  // There is no save around the fishes, so the opacity must be put back by hand for the painters
  // that follow.
  ctx.globalAlpha = 1;
}

function paintKelp(ctx: Context, random: Random, x: number, reach: number): void {
  const lean = (random() - 0.5) * 14;
  const shade = ['#1d6b4a', '#2c8a4e', '#14523f'][between(random, 0, 2)]!;
  ctx.strokeStyle = shade;
  ctx.fillStyle = shade;
  ctx.lineWidth = 1.6;
  ctx.beginPath();
  // Gives the stem's x at a height. The lean is 0 at the foot and complete 160 above it, while the
  // sine adds a sway of up to 3.5 whose phase depends on x, so that neighbours differ. Stem and
  // leaves both use it, which keeps the leaves attached.
  const at = (y: number) => x + lean * ((height - y) / 160) + 3.5 * Math.sin(y / 13 + x);
  ctx.moveTo(at(height), height);
  for (let y = height; y > reach; y -= 4) ctx.lineTo(at(y), y);
  ctx.stroke();
  for (let y = height - 8; y > reach; y -= 7) {
    // Each step goes up by 7, so the rounded quotient drops by exactly one and the leaves change
    // sides.
    const side = Math.floor(y / 7) % 2 ? 1 : -1;
    ctx.beginPath();
    ctx.ellipse(at(y) + side * 4, y - 2, 5, 1.7, side * -0.6, 0, 7);
    ctx.fill();
  }
}

function paintReefs(ctx: Context, random: Random): void {
  for (let strand = 0; strand < 9; strand++) paintKelp(ctx, random, 12 + random() * 40, 350 + random() * 90);
  for (let strand = 0; strand < 9; strand++) paintKelp(ctx, random, 300 + random() * 40, 350 + random() * 90);
  const corals = [
    [66, 462, '#e8588a'],
    [44, 480, '#ff9a58'],
    [286, 462, '#b86ae0'],
    [310, 482, '#ffb050'],
    [26, 420, '#e8588a'],
    [328, 418, '#58d0b8'],
  ] as const;
  for (const [x, y, color] of corals) {
    ctx.strokeStyle = color;
    ctx.lineCap = 'round';
    const branch = (bx: number, by: number, angle: number, long: number): void => {
      // Ends the recursion. From 11 the lengths shrink to 7.92, 5.70, 4.11 and then 2.96, so a
      // coral has four generations, 1 + 2 + 4 + 8 = 15 strokes. A factor of 1 or more would never
      // get here.
      if (long < 3) return;
      const [ex, ey] = [bx + Math.cos(angle) * long, by + Math.sin(angle) * long];
      ctx.lineWidth = long / 3.4;
      ctx.beginPath();
      ctx.moveTo(bx, by);
      ctx.lineTo(ex, ey);
      ctx.stroke();
      branch(ex, ey, angle - 0.35 - random() * 0.3, long * 0.72);
      branch(ex, ey, angle + 0.35 + random() * 0.3, long * 0.72);
    };
    branch(x, y + 10, -Math.PI / 2, 11);
  }
}

/** Between the flippers waits the anglerfish; what it swallows is lost. */
function paintAngler(ctx: Context): void {
  ctx.save();
  // Only x is shifted, to the middle between the flippers; the heights remain those of the table.
  // That makes mirroring a matter of the sign of x.
  ctx.translate(176, 0);
  ctx.fillStyle = gradient(ctx, { x: 0, y: 462 }, { x: 0, y: 520 }, ['#4a3560', '#2a1a40', '#150a24']);
  ctx.beginPath();
  ctx.moveTo(-104, 530);
  ctx.bezierCurveTo(-110, 488, -84, 470, -52, 468);
  ctx.lineTo(-30, 478);
  ctx.bezierCurveTo(-16, 488, 16, 488, 30, 478);
  ctx.lineTo(52, 468);
  ctx.bezierCurveTo(84, 470, 110, 488, 104, 530);
  ctx.fill();
  ctx.fillStyle = '#08030e';
  ctx.beginPath();
  ctx.moveTo(-56, 530);
  ctx.bezierCurveTo(-52, 500, -30, 490, 0, 490);
  ctx.bezierCurveTo(30, 490, 52, 500, 56, 530);
  ctx.fill();
  glow(ctx, 0, 520, 34, '#801840', 0.6);
  ctx.fillStyle = '#f0ecd0';
  for (let tooth = -4; tooth <= 4; tooth++) {
    // The teeth follow the curve of the mouth: the middle one starts near 491, the outermost near
    // 506. Odd ones are 4 longer, so the lengths run 15, 17.8, 12.6 from the middle outwards. For
    // negative teeth the remainder is -1, which counts as true too, so both halves match.
    const x = tooth * 11;
    const y = 491 + tooth * tooth * 0.95;
    const long = 15 - Math.abs(tooth) * 1.2 + (tooth % 2 ? 4 : 0);
    ctx.beginPath();
    ctx.moveTo(x - 3.4, y - 2);
    ctx.quadraticCurveTo(x, y + long * 0.6, x - tooth * 0.5, y + long);
    ctx.quadraticCurveTo(x + 1.4, y + long * 0.5, x + 3.4, y - 2);
    ctx.fill();
  }
  for (const side of [-1, 1]) {
    ctx.fillStyle = '#e8e070';
    ctx.beginPath();
    ctx.arc(side * 72, 487, 8, 0, 7);
    ctx.fill();
    ctx.strokeStyle = '#6a4c84';
    ctx.lineWidth = 2.4;
    ctx.beginPath();
    ctx.moveTo(side * 60, 478);
    ctx.quadraticCurveTo(side * 72, 472, side * 86, 482);
    ctx.stroke();
  }
  // Its lure is the lamp between the flippers.
  ctx.strokeStyle = '#6a4c84';
  ctx.lineWidth = 2;
  ctx.beginPath();
  ctx.moveTo(0, 487);
  ctx.bezierCurveTo(-14, 470, 12, 452, 0, 436);
  ctx.stroke();
  ctx.restore();
}

function paintBubbles(ctx: Context, random: Random): void {
  for (let bubble = 0; bubble < 70; bubble++) {
    // The cube keeps most bubbles small: a draw of 0.5 gives a radius of 1.3, and the largest stay
    // under 4.8. Those below 2 get no highlight.
    const [x, y, r] = [14 + random() * 326, 60 + random() * 440, 0.8 + random() ** 3 * 4];
    ctx.strokeStyle = `rgba(200,245,255,${(0.25 + random() * 0.35).toFixed(2)})`;
    ctx.lineWidth = 0.7;
    ctx.beginPath();
    ctx.arc(x, y, r, 0, 7);
    ctx.stroke();
    if (r < 2) continue;
    ctx.fillStyle = 'rgba(255,255,255,0.7)';
    ctx.fillRect(x - r / 2, y - r / 2, 1, 1);
  }
}

/** The picture on the board: from the sunlit waves at the far end down to the jaws in front of the player. */
export function paintSea(ctx: Context): void {
  const random = mulberry32(1998);
  ctx.save();
  fieldOutline(ctx);
  ctx.clip();
  paintWater(ctx, random);
  paintWhale(ctx);
  paintFishes(ctx, random);
  paintReefs(ctx, random);
  paintBubbles(ctx, random);
  // Comes after reefs and bubbles so that the jaws cover them.
  paintAngler(ctx);
  // The launching lane is a brass tube of its own.
  const lane = { x: laneWall.x, y: 0 };
  // Both ends have the same y, so the colours run across the lane and make it look round.
  ctx.fillStyle = gradient(ctx, lane, { x: 366, y: 0 }, ['#181008', '#5c4418', '#8a6a2c', '#4a3410', '#140c04']);
  ctx.fillRect(laneWall.x, laneWall.top - 6, 24, height);
  ctx.restore();
}
