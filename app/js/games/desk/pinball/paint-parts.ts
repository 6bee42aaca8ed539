/*
 * Draws the fixed parts of the table and the pieces that lie above the ball, with coordinates from
 * the table's own data. paintBoard goes from the back to the front: cabinet, sea, porthole and
 * captions, rocks, slings, rails and posts, and last the outer rails. paintRamp and paintJellyfish
 * are separate because they are not part of that still picture. Most shapes go through trace,
 * which sets the path that the painters then fill, clip or stroke.
 */
import { type Context, fieldOutline, glow, gradient } from './paint-sea.ts';
import {
  domeLine,
  guide,
  laneGate,
  laneRail,
  laneRails,
  laneWall,
  mouth,
  type Pair,
  type Point,
  posts,
  RAMP_PATH,
  reef,
  rocks,
  slings,
  tableSize,
} from './table.ts';

const { width, height } = tableSize;

/**
 * Only builds the path. On an empty path the first lineTo acts as a moveTo, so no special first
 * step is needed. The path stays open; whoever wants a closed shape calls closePath afterwards.
 */
function trace(ctx: Context, points: readonly Pair[]): void {
  ctx.beginPath();
  for (const [x, y] of points) ctx.lineTo(x, y);
}

/** A rail of polished metal with its shadow on the board. */
function paintRail(ctx: Context, points: readonly Pair[], thickness = 4): void {
  ctx.save();
  ctx.lineJoin = 'round';
  ctx.lineCap = 'round';
  // The shadow is the same line, moved and one pixel wider. The move is taken back before the
  // metal is drawn.
  ctx.translate(2, 4);
  trace(ctx, points);
  ctx.strokeStyle = 'rgba(0,0,10,0.4)';
  ctx.lineWidth = thickness + 1;
  ctx.stroke();
  ctx.translate(-2, -4);
  const layers = [
    ['#3a2408', thickness],
    ['#c8923a', thickness - 1.4],
    ['#fff0b8', thickness - 3.1],
  ] as const;
  // Dark edge, brass and highlight lie on top of each other, each narrower than the last. A
  // thickness of 4 gives widths of 4, 2.6 and 0.9. A thickness of 3 would give the highlight -0.1,
  // a width that the canvas ignores, leaving the 1.6 of the brass in force; the lower limit of 0.8
  // prevents that.
  for (const [color, wide] of layers) {
    trace(ctx, points);
    ctx.strokeStyle = color;
    ctx.lineWidth = Math.max(0.8, wide);
    ctx.stroke();
  }
  ctx.restore();
}

/** A piece of rock or coral that stands on the board. */
function paintRock(ctx: Context, points: readonly Pair[], colors: readonly [string, string, string]): void {
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  const [from, to] = [
    { x: Math.min(...xs), y: Math.min(...ys) },
    { x: Math.max(...xs), y: Math.max(...ys) },
  ];
  ctx.save();
  // Shadow settings belong to the saved state, so the restore after the fill keeps them off the
  // speckles and the outline.
  ctx.shadowColor = 'rgba(0,0,10,0.55)';
  ctx.shadowBlur = 4;
  ctx.shadowOffsetX = 3;
  ctx.shadowOffsetY = 5;
  trace(ctx, points);
  ctx.closePath();
  ctx.fillStyle = gradient(ctx, from, to, colors);
  ctx.fill();
  ctx.restore();
  // A clip can only be widened again by a restore, hence this second pair of save and restore
  // around the speckles.
  ctx.save();
  trace(ctx, points);
  ctx.closePath();
  ctx.clip();
  ctx.fillStyle = 'rgba(255,255,255,0.25)';
  for (let dot = 0; dot < 60; dot++) {
    // Multiplying and taking the remainder scatters the speckles without a random generator, so a
    // rock looks the same each time. Dot 1 lands at 37 % of the width and about 59 % of the height
    // of the surrounding box; the clip drops those that miss the rock.
    const x = from.x + ((dot * 37) % 101) * 0.01 * (to.x - from.x);
    const y = from.y + ((dot * 61) % 103) * 0.0097 * (to.y - from.y);
    ctx.fillRect(Math.floor(x), Math.floor(y), dot % 3 === 0 ? 2 : 1, 1);
  }
  ctx.restore();
  trace(ctx, points);
  ctx.closePath();
  ctx.strokeStyle = 'rgba(255,235,200,0.8)';
  ctx.lineWidth = 1.2;
  ctx.stroke();
}

function paintPost({ x, y, r }: Point & { r: number }, ctx: Context): void {
  ctx.fillStyle = 'rgba(0,0,10,0.4)';
  ctx.beginPath();
  ctx.arc(x + 2, y + 3, r + 0.5, 0, 7);
  ctx.fill();
  ctx.fillStyle = '#f4f0e8';
  ctx.beginPath();
  ctx.arc(x, y, r, 0, 7);
  ctx.fill();
  ctx.fillStyle = '#b02840';
  ctx.beginPath();
  ctx.arc(x, y, r * 0.5, 0, 7);
  ctx.fill();
}

/** The white rubber around a slingshot, and the shell under it. */
function paintSling(ctx: Context, points: readonly Pair[]): void {
  paintRock(ctx, points, ['#ffb080', '#f06078', '#a03070']);
  // The star sits at the mean of the corners. Dividing by 3 holds for a triangle: corners (0,0),
  // (30,0) and (0,30) give (10,10).
  const [x, y] = [0, 1].map((axis) => points.reduce((sum, point) => sum + point[axis]!, 0) / 3) as [number, number];
  ctx.save();
  ctx.translate(x, y);
  ctx.fillStyle = '#ffe8a0';
  ctx.beginPath();
  // Ten points, 36 degrees apart, alternate between a long and a short reach and make a star of
  // five tips. The quarter turn taken off makes the first tip point up.
  for (let arm = 0; arm < 10; arm++) {
    const reach = arm % 2 === 0 ? 8 : 3.4;
    const angle = (arm * Math.PI) / 5 - Math.PI / 2;
    ctx.lineTo(reach * Math.cos(angle), reach * Math.sin(angle));
  }
  ctx.fill();
  ctx.restore();
  ctx.lineJoin = 'round';
  trace(ctx, points);
  ctx.closePath();
  ctx.strokeStyle = '#f8f4ec';
  ctx.lineWidth = 3;
  ctx.stroke();
}

/** The brass porthole in the middle, around which the ranks light up. */
export const porthole = { x: 176, y: 330, r: 27 };

/**
 * The ring is 6 wide around radius 27, so it covers 24 to 30. The glass is filled to r - 3 and
 * meets its inner edge.
 */
function paintPorthole(ctx: Context): void {
  const { x, y, r } = porthole;
  ctx.strokeStyle = gradient(ctx, { x: x - r, y: y - r }, { x: x + r, y: y + r }, ['#ffe9a0', '#a87020', '#5c3808']);
  ctx.lineWidth = 6;
  ctx.beginPath();
  ctx.arc(x, y, r, 0, 7);
  ctx.stroke();
  const glass = ctx.createRadialGradient(x - 8, y - 10, 2, x, y, r);
  glass.addColorStop(0, '#5cc8e0');
  glass.addColorStop(0.5, '#14507c');
  glass.addColorStop(1, '#061830');
  ctx.fillStyle = glass;
  ctx.beginPath();
  ctx.arc(x, y, r - 3, 0, 7);
  ctx.fill();
  for (let bolt = 0; bolt < 8; bolt++) {
    // The half step sets the bolts at 22.5, 67.5 degrees and so on, which keeps them off the
    // horizontal and vertical axes.
    const angle = (bolt + 0.5) * (Math.PI / 4);
    ctx.fillStyle = '#4a2c08';
    ctx.fillRect(x + r * Math.cos(angle) - 1, y + r * Math.sin(angle) - 1, 2, 2);
  }
}

/**
 * Draws the text twice, first dark and one pixel to the lower right, so that it stays readable on
 * the sea. Font, alignment and fill style remain changed afterwards.
 */
const caption = (ctx: Context, text: string, x: number, y: number, color = '#d8f4ff') => {
  ctx.font = '11px "Orvane Interface"';
  ctx.textAlign = 'center';
  ctx.fillStyle = 'rgba(0,10,40,0.7)';
  ctx.fillText(text, x + 1, y + 1);
  ctx.fillStyle = color;
  ctx.fillText(text, x, y);
};

function paintCabinet(ctx: Context): void {
  ctx.fillStyle = gradient(ctx, { x: 0, y: 0 }, { x: width, y: height }, ['#30405c', '#141c30', '#080c18']);
  ctx.fillRect(0, 0, width, height);
  for (const [x, y] of [
    [14, 14],
    [358, 14],
    [38, 8],
    [334, 8],
    [8, 40],
    [364, 40],
  ] as const) {
    ctx.fillStyle = '#0a0e18';
    ctx.beginPath();
    ctx.arc(x + 0.5, y + 0.5, 3, 0, 7);
    ctx.fill();
    ctx.fillStyle = '#8a9cb8';
    ctx.beginPath();
    ctx.arc(x, y, 2.2, 0, 7);
    ctx.fill();
  }
}

/** Everything that never moves, painted once. */
export function paintBoard(ctx: Context, paintSea: (ctx: Context) => void): void {
  // The cabinet fills the whole table with opaque colour and wipes what was there, so it has to
  // come first. The sea then covers it inside the outline.
  paintCabinet(ctx);
  paintSea(ctx);
  ctx.save();
  fieldOutline(ctx);
  // From here to the restore, nothing can spill over the outer rail, neither shadows nor rail
  // ends.
  ctx.clip();
  paintPorthole(ctx);
  caption(ctx, 'PIPELINE', 270, 286);
  caption(ctx, 'PEARLS', 90, 234);
  for (const rock of rocks) paintRock(ctx, rock, ['#7a6a90', '#4c3c68', '#281c40']);
  paintRock(ctx, reef, ['#58d0a8', '#2a7c80', '#184058']);
  for (const sling of slings) paintSling(ctx, sling);
  for (const points of guide) paintRail(ctx, points);
  paintRail(ctx, mouth);
  for (const x of laneRails) {
    paintRail(ctx, [
      [x, laneRail.top],
      [x, laneRail.bottom],
    ]);
  }
  for (const post of posts) paintPost(post, ctx);
  paintRail(ctx, laneGate, 3);
  ctx.restore();
  // The outer rails are painted after the clip is lifted, since the dome's rail runs along the
  // outline itself and would lose its outer half. The ends at height + 9 put the round caps below
  // the table's edge.
  paintRail(ctx, [
    [laneWall.x, height + 9],
    [laneWall.x, laneWall.top],
  ]);
  paintRail(ctx, [[10, height + 9], ...domeLine, [366, height + 9]], 5);
}

// ── Things that are drawn over the ball ──

/** The two wires of the ramp run at both sides of the ball's way. */
export function paintRamp(ctx: Context): void {
  // Each wire is the path shifted by 8 at right angles to its direction, which is taken from the
  // neighbours before and after. Where the path runs to the right, the two wires lie 8 above and 8
  // below it. The end points use themselves as the neighbour they lack. Neighbours must not
  // coincide, or the division by a length of 0 gives NaN.
  const sides = [-8, 8].map((aside) =>
    RAMP_PATH.map(({ x, y }, index): Pair => {
      const before = RAMP_PATH[Math.max(0, index - 1)]!;
      const after = RAMP_PATH[Math.min(RAMP_PATH.length - 1, index + 1)]!;
      const [dx, dy] = [after.x - before.x, after.y - before.y];
      const length = Math.hypot(dx, dy);
      return [x - (dy / length) * aside, y + (dx / length) * aside];
    }),
  );
  // Rounds the corners: the inner points only pull the curve, which passes through the midpoints
  // between them. For (0,0), (10,0), (10,10) it bends to (10,5) and then runs straight to the last
  // point.
  const smooth = (points: readonly Pair[]) => {
    ctx.beginPath();
    ctx.moveTo(...points[0]!);
    for (let index = 1; index < points.length - 1; index++) {
      const [x, y] = points[index]!;
      const [nextX, nextY] = points[index + 1]!;
      ctx.quadraticCurveTo(x, y, (x + nextX) / 2, (y + nextY) / 2);
    }
    ctx.lineTo(...points.at(-1)!);
  };
  ctx.lineCap = 'round';
  ctx.save();
  ctx.translate(5, 9);
  ctx.strokeStyle = 'rgba(0,0,10,0.3)';
  ctx.lineWidth = 2.5;
  for (const points of sides) {
    smooth(points);
    ctx.stroke();
  }
  ctx.restore();
  ctx.strokeStyle = '#8a5c18';
  ctx.lineWidth = 1.4;
  // Every second inner point gets a tie; both sides have one point for each point of the path, so
  // the same index lies opposite. The wires come later and cover the ends of the ties.
  for (let tie = 1; tie < RAMP_PATH.length - 1; tie += 2) {
    ctx.beginPath();
    ctx.moveTo(...sides[0]![tie]!);
    ctx.lineTo(...sides[1]![tie]!);
    ctx.stroke();
  }
  for (const points of sides) {
    for (const [color, wide] of [
      ['#4a2c08', 3],
      ['#e0a840', 2],
      ['#fff4c8', 0.8],
    ] as const) {
      smooth(points);
      ctx.strokeStyle = color;
      ctx.lineWidth = wide;
      ctx.stroke();
    }
  }
}

/** A jellyfish from above: the colour tells its level. */
export function paintJellyfish(ctx: Context, r: number, color: string, lit: boolean): void {
  // The drawing fills a square of 2r + 16 from the origin: for r = 20 the centre is at 28 and the
  // square is 56 wide. The margin of 8 is just what the glow takes, and the shadow, shifted by 3
  // and 5, fits as well.
  const middle = r + 8;
  ctx.save();
  ctx.translate(middle, middle);
  ctx.fillStyle = 'rgba(0,0,10,0.4)';
  ctx.beginPath();
  ctx.arc(3, 5, r, 0, 7);
  ctx.fill();
  if (lit) glow(ctx, 0, 0, r + 8, color);
  const bell = ctx.createRadialGradient(-r * 0.3, -r * 0.4, 1, 0, 0, r);
  bell.addColorStop(0, '#ffffff');
  // When lit, the white reaches further out and the rim keeps the level's colour instead of
  // turning dark.
  bell.addColorStop(lit ? 0.55 : 0.3, color);
  bell.addColorStop(1, lit ? color : '#301848');
  ctx.fillStyle = bell;
  ctx.beginPath();
  for (let step = 0; step <= 96; step++) {
    const angle = (step / 96) * 2 * Math.PI;
    // The edge swings between r - 2.4 and r in twelve waves of eight steps each. The twelve ribs
    // below stand at the same angles as the crests.
    const reach = r - 1.2 + 1.2 * Math.cos(angle * 12);
    ctx.lineTo(reach * Math.cos(angle), reach * Math.sin(angle));
  }
  ctx.fill();
  ctx.strokeStyle = 'rgba(255,255,255,0.45)';
  ctx.lineWidth = 1;
  for (let rib = 0; rib < 12; rib++) {
    const angle = (rib * Math.PI) / 6;
    ctx.beginPath();
    ctx.moveTo(r * 0.5 * Math.cos(angle), r * 0.5 * Math.sin(angle));
    ctx.lineTo(r * 0.9 * Math.cos(angle), r * 0.9 * Math.sin(angle));
    ctx.stroke();
  }
  // Four rings, like the ones that real ones carry.
  ctx.strokeStyle = lit ? '#ffffff' : 'rgba(255,255,255,0.8)';
  ctx.lineWidth = 1.6;
  for (const [x, y] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const) {
    ctx.beginPath();
    ctx.arc(x * r * 0.24, y * r * 0.24, r * 0.17, 0, 7);
    ctx.stroke();
  }
  ctx.restore();
}
