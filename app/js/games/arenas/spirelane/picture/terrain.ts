/*
 * Paints the ground of a map onto one canvas, cut into a list of small functions for the caller to
 * run one after another. The steps share one pen and one seeded random stream, so running them
 * once each in list order gives the same picture for the same map. Later steps paint over earlier
 * ones, from the ground colour up to the ornaments. Places come in map units and are multiplied by
 * terrainScale, while many small details are sized in pixels directly. The canvas is handed to
 * done at the end of the last step.
 */
import { createSurface, fillBox, fillDisc } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import type { SpireMap } from '../rules/map.ts';
import { CELL, GRID, MAP } from '../tables/constants.ts';
import { fountains, lanes, pits, river } from '../tables/places.ts';
import { TEAM } from './gfx.ts';

/** A pixel of the picture for so many units: it is drawn doubled. */
export const terrainScale = 0.15;
const size = MAP * terrainScale;
type Pen = CanvasRenderingContext2D;

/**
 * In map units, which makes 189 pixels. It is both the rim that squares paints and the limit that
 * isOnSquare tests, so paving and hedges move together when it changes; the points in terrace are
 * separate numbers and do not follow.
 */
const squareRadius = 1260;
/** Round the corner in which the first fountain stands. */
const terrace: readonly (readonly [number, number])[] = [
  ...[12120, 12360, 12600, 12840, 13080, 13320].map((y) => [290, y] as const),
  [370, 13540],
  [460, 13630],
  ...[680, 920, 1160, 1400, 1640, 1880].map((x) => [x, 13710] as const),
];

/** Walks of pale stone and carpet between clipped hedges and scenery. Painted in strips, one a step. */
export function terrainSteps(map: SpireMap, done: (picture: HTMLCanvasElement) => void): (() => void)[] {
  const { canvas, context: pen } = createSurface(size, size);
  // One stream feeds the steps in turn. An extra random() call in one step shifts the draws after
  // it, in later steps too, and so changes stones, speckles, hedges and ornaments.
  const random = mulberry32(98);
  const cell = CELL * terrainScale;
  // Cells beyond the grid count as closed, so neighbour tests at the border need no range checks
  // of their own.
  const isOpen = (i: number, j: number) => i >= 0 && j >= 0 && i < GRID && j < GRID && map.t[j * GRID + i]! > 0;
  // Points and width are in map units, but dash is in pixels. On an empty path the first lineTo
  // acts as a moveTo. Without save and restore the round caps and the dashes would carry over into
  // later strokes, such as the waves and the balustrade.
  const line = (points: readonly (readonly [number, number])[], colour: string, width: number, dash: number[] = []) => {
    pen.save();
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x * terrainScale, y * terrainScale);
    pen.strokeStyle = colour;
    pen.lineWidth = width * terrainScale;
    pen.lineJoin = pen.lineCap = 'round';
    pen.setLineDash(dash);
    pen.stroke();
    pen.restore();
  };
  const ground = () => {
    fillBox(pen, '#7cc060', 0, 0, size, size);
    // Warm light from the lower left and violet light from the upper right. Past its outer radius
    // a gradient keeps its last stop, which is transparent here, so filling the whole canvas
    // leaves the far side as it was.
    const sun = pen.createRadialGradient(size * 0.1, size * 0.9, 0, size * 0.1, size * 0.9, size * 0.6);
    sun.addColorStop(0, 'rgba(255,200,90,0.75)');
    sun.addColorStop(1, 'rgba(255,200,90,0)');
    pen.fillStyle = sun;
    pen.fillRect(0, 0, size, size);
    const moon = pen.createRadialGradient(size * 0.9, size * 0.1, 0, size * 0.9, size * 0.1, size * 0.6);
    moon.addColorStop(0, 'rgba(150,120,240,0.75)');
    moon.addColorStop(1, 'rgba(150,120,240,0)');
    pen.fillStyle = moon;
    pen.fillRect(0, 0, size, size);
    // A red carpet lies where other lands have a river.
    line(river, '#8a2038', 700);
    // A narrower stroke over the 700 wide one leaves a dark border of 40 units, or 6 pixels, on
    // both sides. The lanes further down get their edge in the same way, and lie over the carpet
    // where they cross it.
    line(river, '#c83850', 620);
    line(river, '#e05868', 90, [8, 14]);
    for (const [x, y] of Object.values(pits)) {
      fillDisc(pen, '#5a2848', x * terrainScale, y * terrainScale, 560 * terrainScale);
      fillDisc(pen, '#7a3860', x * terrainScale, y * terrainScale, 470 * terrainScale);
      // Twelve studs, 0.5236 radians or a twelfth of a turn apart, sit at 510 units, between the
      // inner disc at 470 and the rim at 560.
      for (let ring = 0; ring < 12; ring++)
        fillDisc(
          pen,
          '#e8c050',
          (x + Math.cos(ring * 0.5236) * 510) * terrainScale,
          (y + Math.sin(ring * 0.5236) * 510) * terrainScale,
          3,
        );
    }
    for (const lane of Object.values(lanes)) {
      line(lane, '#c8a878', 760);
      line(lane, '#e8d0a0', 660);
    }
  };
  const stones = () => {
    for (const lane of Object.values(lanes)) {
      const whole = map.lengthOf(lane);
      // Two stones for every 95 units walked along the lane. Each is shifted by up to 280 units on
      // either axis, against a half width of 330 for the pale paving.
      for (let s = 0; s < whole; s += 95) {
        const [x, y] = map.pointAt(lane, s);
        for (let each = 0; each < 2; each++) {
          const [dx, dy] = [(random() - 0.5) * 560, (random() - 0.5) * 560];
          pen.fillStyle = random() < 0.5 ? 'rgba(255,245,215,0.55)' : 'rgba(160,120,80,0.28)';
          pen.fillRect((x + dx) * terrainScale, (y + dy) * terrainScale, 5 + random() * 7, 3 + random() * 4);
        }
      }
    }
  };
  /** Where a team begins: a round square with a fountain that is proud of its shells. */
  const squares = () => {
    // The index in fountains is also the index in TEAM, so the two must keep the same order. Discs
    // go from large to small because each covers the middle of the one before.
    fountains.forEach(([x, y], team) => {
      const { main, light, dark } = TEAM[team]!;
      const [cx, cy] = [x * terrainScale, y * terrainScale];
      const at = (r: number, colour: string) => fillDisc(pen, colour, cx, cy, r * terrainScale);
      at(squareRadius, dark);
      at(1215, light);
      at(1185, '#f0e4d0');
      // Slabs in rings, each a little different.
      for (let ring = 0; ring < 7; ring++) {
        // Ring 0 runs from 440 to 540 units and ring 6 from 1070 to 1170, which stays inside the
        // pale disc of 1185. The 5 units left between rings show as joints.
        const [inner, outer] = [440 + ring * 105, 440 + ring * 105 + 100];
        const count = 14 + ring * 5;
        for (let slab = 0; slab < count; slab++) {
          const from = (slab / count) * Math.PI * 2 + ring * 0.2;
          const to = from + (Math.PI * 2) / count - 0.012;
          const isColoured = ring === 3 || (ring === 6 && slab % 2);
          // Drawn for coloured slabs as well, so the choice of coloured rings does not disturb the
          // random stream. An even slab with a draw of 0.5 gets 241, hence rgb(241,231,211).
          const tone = 232 + random() * 18 - (slab % 2) * 9;
          pen.fillStyle = isColoured ? (slab % 2 ? main : light) : `rgb(${tone},${tone - 10},${tone - 30})`;
          pen.beginPath();
          pen.arc(cx, cy, outer * terrainScale, from, to);
          // Running back along the inner arc, against the direction of the outer one, closes the
          // outline into a curved slab instead of a wedge.
          pen.arc(cx, cy, inner * terrainScale, to, from, true);
          pen.fill();
        }
      }
      at(430, dark);
      at(405, light);
      at(370, '#3890c8');
      at(345, '#60b8e8');
      pen.strokeStyle = 'rgba(255,255,255,0.75)';
      pen.lineWidth = 1.5;
      for (let wave = 0; wave < 16; wave++) {
        // Arcs lie at 170, 218, 266 or 314 units: outside the basin's middle stone of 150 and
        // inside the water's edge of 345.
        const [angle, far] = [wave * 0.9, (170 + (wave % 4) * 48) * terrainScale];
        pen.beginPath();
        pen.arc(cx, cy, far, angle, angle + 0.45);
        pen.stroke();
      }
      at(150, '#c8b898');
      at(128, '#f4ecdc');
      for (let petal = 0; petal < 9; petal++) {
        const angle = (petal / 9) * Math.PI * 2;
        pen.fillStyle = petal % 2 ? light : '#ffffff';
        pen.beginPath();
        pen.ellipse(cx + Math.cos(angle) * 10, cy + Math.sin(angle) * 10, 8, 4, angle, 0, Math.PI * 2);
        pen.fill();
      }
      at(48, main);
      at(24, '#ffffff');
    });
  };
  /** The squares go on to the edge of the land; what ends them there is a balustrade. */
  const isOnSquare = (i: number, j: number) =>
    fountains.some(([x, y]) => Math.hypot((i + 0.5) * CELL - x, (j + 0.5) * CELL - y) < squareRadius);
  const terraces = () => {
    for (const isTurned of [false, true]) {
      // The second team's balustrade is the first one turned half round about the middle of the
      // map, so one list of points serves both corners.
      const place = ([x, y]: readonly [number, number]) =>
        (isTurned ? [MAP - x, MAP - y] : [x, y]).map((one) => one * terrainScale) as [number, number];
      const posts = terrace.map(place);
      for (const [colour, width, drop] of [
        ['rgba(40,20,50,0.4)', 9, 5],
        ['#b8a488', 8, 1.5],
        ['#fff8e8', 4.5, -1],
      ] as const) {
        pen.strokeStyle = colour;
        pen.lineWidth = width;
        pen.beginPath();
        for (const [at, [x, y]] of posts.entries()) {
          // The first post has no predecessor and stands in for it. Its curve then shrinks to a
          // point, which only starts the path.
          const [fromX, fromY] = posts[at - 1] ?? [x, y];
          // Each bay leans out a little, as a box in a theatre does.
          const [outX, outY] = [(y - fromY) * -0.35, (x - fromX) * 0.35];
          pen.quadraticCurveTo((x + fromX) / 2 + outX, (y + fromY) / 2 + outY + drop, x, y + drop);
        }
        pen.stroke();
      }
      for (const [at, [x, y]] of posts.entries()) {
        fillBox(pen, '#b8a488', x - 4, y - 7, 8, 11);
        fillBox(pen, '#fff8e8', x - 3, y - 7, 5, 10);
        fillDisc(pen, at % 2 ? '#ffffff' : TEAM[isTurned ? 1 : 0]!.light, x, y - 10, 4);
      }
    }
  };
  // Returns a step for rows from up to, but not including, to. Closed cells are skipped before any
  // draw is made.
  const speckle = (from: number, to: number) => () => {
    for (let j = from; j < to; j++) {
      for (let i = 0; i < GRID; i++) {
        if (!isOpen(i, j)) continue;
        if (random() < 0.35)
          fillBox(
            pen,
            random() < 0.5 ? 'rgba(255,255,255,0.16)' : 'rgba(30,70,40,0.16)',
            (i + random()) * cell,
            (j + random()) * cell,
            3,
            2,
          );
        if (random() < 0.035)
          fillDisc(
            pen,
            ['#ff90b0', '#ffe070', '#ffffff', '#c090ff'][Math.floor(random() * 4)]!,
            (i + random()) * cell,
            (j + random()) * cell,
            1.6,
          );
      }
    }
  };
  // Rows go from top to bottom because a hedge reaches 3 pixels up into the cell above and must
  // cover what was painted there. Cells whose centre lies on a fountain square are left alone,
  // which keeps the paving clear of hedges.
  const walls = (from: number, to: number) => () => {
    for (let j = from; j < to; j++) {
      for (let i = 0; i < GRID; i++) {
        if (isOnSquare(i, j)) continue;
        if (isOpen(i, j)) {
          // An open cell just below a closed one lies in the shadow of the hedge, over the upper
          // 55 percent of its height.
          if (!isOpen(i, j - 1)) fillBox(pen, 'rgba(20,30,40,0.35)', i * cell, j * cell, cell + 1, cell * 0.55);
          continue;
        }
        hedge(pen, i * cell, j * cell, cell, isOpen(i, j + 1), (i + j) / GRID, (i - j) / GRID, random);
      }
    }
  };
  const grass = () => {
    for (let j = 0; j < GRID; j++) {
      for (let i = 0; i < GRID; i++) {
        if (!map.brush[j * GRID + i]) continue;
        // Seven thin triangles, rooted anywhere in the cell and 8 to 12 pixels tall above their
        // root, so they may rise over the cell behind.
        for (let blade = 0; blade < 7; blade++) {
          const [x, y] = [(i + random()) * cell, (j + random()) * cell];
          pen.fillStyle = ['#2c7840', '#3c9050', '#58b060'][blade % 3]!;
          pen.beginPath();
          pen.moveTo(x - 2, y + 3);
          pen.lineTo(x + (random() - 0.5) * 4, y - 8 - random() * 4);
          pen.lineTo(x + 2, y + 3);
          pen.fill();
        }
      }
    }
  };
  const sight = () => {
    for (let each = 0; each < 170; each++) {
      // The margin of 3 cells keeps the neighbours tested next inside the grid, where closed
      // really means closed and not outside.
      const [i, j] = [3 + Math.floor(random() * (GRID - 6)), 3 + Math.floor(random() * (GRID - 6))];
      // An ornament needs its cell and the eight around it closed. A failed try is not repeated,
      // so 170 is an upper limit and not the number placed.
      if ([-1, 0, 1].some((dx) => [-1, 0, 1].some((dy) => isOpen(i + dx, j + dy)))) continue;
      ornament(pen, (i + 0.5) * cell, (j + 0.9) * cell, each % 5);
    }
    done(canvas);
  };
  // Seven strips of 20 rows cover rows 0 to 139. A GRID above 140 would need more strips, or its
  // last rows would get neither speckles nor hedges.
  const strips = (act: (from: number, to: number) => () => void) =>
    Array.from({ length: 7 }, (_, at) => act(at * 20, at * 20 + 20));
  // The order is part of the picture: squares hide the stones beneath them, and terraces come
  // after walls so that no hedge covers the rail. sight must stay last, as it delivers the canvas.
  return [ground, stones, squares, ...strips(speckle), ...strips(walls), terraces, grass, sight];
}

/** A clipped hedge; where it ends towards the viewer one sees its side. */
function hedge(
  pen: Pen,
  x: number,
  y: number,
  cell: number,
  isEdge: boolean,
  along: number,
  across: number,
  random: () => number,
): void {
  // Base colour drifts over the map. At cell 0, 0 both shares are 0, giving 60, 152, 108;
  // tone(0.55) turns that into rgb(33,84,59) for the shaded side.
  const green = [60 + along * 16, 152 - along * 14 + across * 18, 92 + (1 + across) * 16];
  const tone = (share: number) => `rgb(${green.map((value) => Math.round(value * share)).join()})`;
  // One pixel wider than the cell, so that fractional cell sizes leave no seams between
  // neighbours.
  fillBox(pen, tone(0.92 + random() * 0.1), x, y - 3, cell + 1, cell + 4);
  fillDisc(pen, tone(1.12), x + random() * cell, y + random() * cell - 3, 3.5);
  fillDisc(pen, tone(0.78), x + random() * cell, y + random() * cell - 3, 2.5);
  if (random() < 0.05)
    fillDisc(pen, random() < 0.5 ? '#ffb0d0' : '#fff0a0', x + random() * cell, y + random() * cell - 3, 1.8);
  if (isEdge) {
    fillBox(pen, tone(0.55), x, y + cell - 6, cell + 1, 6);
    fillBox(pen, tone(1.3), x, y + cell - 7, cell + 1, 1);
  }
}

/** What stands between the hedges: topiary, busts, scenery, mirrors, lamps. */
function ornament(pen: Pen, x: number, y: number, kind: number): void {
  // x and y mark the foot. After this ground shadow the shapes are built upwards, towards smaller
  // y.
  fillDisc(pen, 'rgba(10,30,30,0.3)', x + 2, y, 6);
  if (kind === 0) {
    for (const [dy, r] of [
      [-4, 7],
      [-13, 5],
      [-20, 3.4],
    ] as const) {
      fillDisc(pen, '#1c5c40', x, y + dy, r);
      fillDisc(pen, '#58b070', x - r * 0.3, y + dy - r * 0.3, r * 0.55);
    }
  } else if (kind === 1) {
    fillBox(pen, '#d8d0c0', x - 4, y - 9, 8, 9);
    fillDisc(pen, '#f4f0e4', x, y - 14, 4.4);
    fillBox(pen, '#f4f0e4', x - 4.5, y - 11, 9, 3);
  } else if (kind === 2) {
    fillBox(pen, '#b88838', x - 6, y - 20, 12, 19);
    fillBox(pen, '#b0e8ff', x - 4, y - 18, 8, 15);
    fillBox(pen, '#ffffff', x - 2, y - 16, 2, 9);
  } else if (kind === 3) {
    fillBox(pen, '#4a3a5a', x - 1, y - 20, 2, 20);
    fillDisc(pen, 'rgba(255,230,140,0.4)', x, y - 22, 8);
    fillDisc(pen, '#ffe890', x, y - 22, 3.4);
  } else {
    // The petal number is itself the angle in radians, so the six discs stand one radian apart on
    // a flattened ring.
    for (let petal = 0; petal < 6; petal++)
      fillDisc(pen, '#ff80a8', x + Math.cos(petal) * 5, y - 5 + Math.sin(petal) * 4, 2.8);
    fillDisc(pen, '#ffe060', x, y - 5, 2.6);
  }
}
