// What the author's sister has drawn: foes and a map, in wax crayons, the same ones each time.
import { escape } from '#lib/escape.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import type { GameState } from './records.ts';
import { reachableIds } from './road.ts';
import type { Drawing } from './tables/foes.ts';
import { NODES, SHORTCUTS } from './tables/road.ts';

type Point = readonly [x: number, y: number];

/**
 * Turns a name into a 32-bit seed, so the same name gives the same drawing. For "a" it is 7 * 31 +
 * 97 = 314; "| 0" wraps longer names into range.
 */
const seedOf = (name: string): number => [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) | 0, 7);

/** A line by a hand that presses too hard. */
function line(random: Random, points: readonly Point[], colour: string, width = 2, shake = 1.2): string {
  const path = points.map(([x, y], at) => {
    // Moves a coordinate by up to shake either way. Each point takes two numbers from random, so
    // one point more or less changes whatever is drawn after it from the same source.
    const off = () => (random() - 0.5) * 2 * shake;
    return `${at ? 'L' : 'M'}${(x + off()).toFixed(1)} ${(y + off()).toFixed(1)}`;
  });
  return `<path d="${path.join('')}" stroke="${colour}" stroke-width="${width}"/>`;
}
/**
 * from and turn are parts of a full circle. A turn of 1.08 runs 8 per cent past the start, so the
 * ends overlap as they do when drawn by hand.
 */
const oval = (x: number, y: number, rx: number, ry: number, from = 0, turn = 1.08): Point[] =>
  Array.from({ length: 22 }, (_, at) => {
    const angle = (from + (at / 21) * turn) * 2 * Math.PI;
    return [x + Math.cos(angle) * rx, y + Math.sin(angle) * ry];
  });
/** Filled in as one fills in: to and fro, and a little over the border. */
const scribble = (x: number, y: number, rx: number, ry: number): Point[] =>
  Array.from({ length: Math.ceil(ry / 1.6) }, (_, at): Point => {
    // Rows lie 3.2 apart, and ry / 1.6 of them cover the whole height 2 * ry. With ry = 22 there
    // are 14 rows, from -20.4 to 21.2.
    const down = -ry + (at + 0.5) * 3.2;
    // Half the width of the oval at this height. With ry = 18 the last row lands at 18.8, below
    // the oval; Math.max then gives width 0 where the root of a negative number would be NaN.
    const half = rx * Math.sqrt(Math.max(0, 1 - (down / ry) ** 2));
    // Even rows give the left end and odd rows the right one, so joining the points makes a
    // zigzag.
    return [x + (at % 2 ? half : -half), y + down];
  });

/**
 * Half the width and half the height of each body; the limbs and extras are measured from these.
 */
const bodies = { round: [24, 22], tall: [15, 28], wide: [30, 18], post: [9, 32] } as const;

type Extra = Drawing['more'][number];
/**
 * An extra gets the draw function of its portrait, and so shares its random source, and answers
 * with SVG markup.
 */
type DrawExtra = (
  draw: (points: readonly Point[], colour: string, width?: number) => string,
  rx: number,
  ry: number,
) => string;
/**
 * The middle of the body in the 100 by 100 view box. The tallest body, with ry = 32, has its feet
 * at 52 + 32 + 11 = 95 and still fits.
 */
const [cx, cy] = [50, 52];
const extras: Readonly<Record<Extra, DrawExtra>> = {
  horns: (draw, rx, ry) =>
    [-1, 1]
      .map((side) =>
        draw(
          [
            [cx + side * rx * 0.4, cy - ry * 0.85],
            [cx + side * rx * 0.9, cy - ry - 12],
            [cx + side * rx * 0.7, cy - ry * 0.7],
          ],
          '#653',
          3,
        ),
      )
      .join(''),
  hat: (draw, rx, ry) =>
    draw(
      [
        [cx - rx, cy - ry + 3],
        [cx + rx, cy - ry + 2],
      ],
      '#222',
      4,
    ) +
    draw(
      [
        [cx - rx * 0.5, cy - ry],
        [cx - rx * 0.45, cy - ry - 12],
        [cx + rx * 0.5, cy - ry - 13],
        [cx + rx * 0.5, cy - ry],
      ],
      '#222',
      4,
    ),
  // Seven points spread from -0.6 to 0.6 of rx; the odd ones are 12 higher than the top of the
  // body, which makes three peaks.
  crown: (draw, rx, ry) =>
    draw(
      Array.from({ length: 7 }, (_, at): Point => [cx - rx * 0.6 + at * rx * 0.2, cy - ry + (at % 2 ? -12 : 1)]),
      '#da0',
      3,
    ),
  beak: (draw, rx) =>
    draw(
      [
        [cx + rx * 0.3, cy - 6],
        [cx + rx + 12, cy - 2],
        [cx + rx * 0.3, cy + 2],
      ],
      '#e80',
      4,
    ),
  tail: (draw, rx) =>
    draw(
      [
        [cx - rx, cy + 4],
        [cx - rx - 10, cy - 4],
        [cx - rx - 8, cy - 14],
        [cx - rx - 15, cy - 18],
      ],
      '#764',
      3,
    ),
  stick: (draw, rx, ry) =>
    draw(
      [
        [cx + rx + 8, cy - ry],
        [cx + rx + 10, cy + ry + 8],
      ],
      '#963',
      4,
    ),
  // Nine points across the width of rx, every other one 6 lower. The beard is the same zigzag, 14
  // deep.
  teeth: (draw, rx) =>
    draw(
      Array.from({ length: 9 }, (_, at): Point => [cx - rx * 0.5 + at * rx * 0.125, cy + 7 + (at % 2) * 6]),
      '#111',
      1.6,
    ),
  beard: (draw, rx) =>
    draw(
      Array.from({ length: 9 }, (_, at): Point => [cx - rx * 0.5 + at * rx * 0.125, cy + 9 + (at % 2) * 14]),
      '#998',
      3,
    ),
  wings: (draw, rx) => [-1, 1].map((side) => draw(oval(cx + side * (rx + 9), cy - 6, 11, 7), '#79c', 2)).join(''),
  coat: (draw, rx, ry) =>
    draw(
      [
        [cx, cy],
        [cx - rx - 5, cy + ry + 6],
        [cx + rx + 5, cy + ry + 5],
        [cx, cy],
      ],
      '#345',
      3,
    ),
  // The pairs are shares of rx and ry, not units, so the spots stay inside the oval of any body.
  spots: (draw, rx, ry) =>
    [
      [-0.5, 0.4],
      [0.4, 0.5],
      [0.1, -0.6],
    ]
      .map(([x, y]) => draw(oval(cx + x! * rx, cy + y! * ry, 3, 3), '#b22', 2))
      .join(''),
  glasses: (draw) =>
    [-7, 7].map((x) => draw(oval(cx + x, cy - 6, 6, 5), '#111', 1.8)).join('') +
    draw(
      [
        [cx - 2, cy - 6],
        [cx + 2, cy - 6],
      ],
      '#111',
    ),
};

/**
 * The result depends on the arguments alone: the random source is seeded from the name, so a foe
 * looks the same each time it is drawn.
 */
export function portrait(name: string, { body, colour, more }: Drawing, size = 110): string {
  const random = mulberry32(seedOf(name));
  const draw = (points: readonly Point[], ink: string, width = 2) => line(random, points, ink, width);
  const [rx, ry] = bodies[body];
  // For each side a leg with its foot turned outward, then an arm.
  const limbs = [-1, 1].flatMap((side): Point[][] => [
    [
      [cx + side * rx * 0.4, cy + ry * 0.9],
      [cx + side * rx * 0.5, cy + ry + 10],
      [cx + side * (rx * 0.5 + 6), cy + ry + 11],
    ],
    [
      [cx + side * rx * 0.9, cy],
      [cx + side * (rx + 11), cy + 8],
    ],
  ]);
  // Later parts cover earlier ones: the body hides the tops of the limbs, and eyes and mouth lie
  // over the extras. The order is also the order in which random is used up, so moving a part
  // changes the shape of those after it.
  const art = [
    ...limbs.map((points) => draw(points, '#222', 2.4)),
    draw(scribble(cx, cy, rx, ry), colour, 3.6),
    draw(oval(cx, cy, rx, ry, random()), '#222', 2.2),
    ...more.map((extra) => extras[extra](draw, rx, ry)),
    ...[-6, 6].map((x) => draw(oval(cx + x, cy - 6, 1.6, 2), '#111', 2.4)),
    draw(
      [
        [cx - 5, cy + 5],
        [cx, cy + (more.includes('teeth') ? 5 : 8)],
        [cx + 6, cy + 4],
      ],
      '#111',
      2,
    ),
  ];
  // The view box stays at 100 by 100 whatever the size, so size scales the whole picture and no
  // coordinate depends on it.
  return `<svg class="ar-crayon" width="${size}" height="${size}" viewBox="0 0 100 100" role="img" aria-label="${escape(name)}">${art.join('')}</svg>`;
}

// ── The map ──

const [wide, high] = [680, 330];
/**
 * Turns the coordinates of the table into those of the map: x = 50, y = 50 becomes 332, 179.
 */
const at = (id: string): Point => [12 + NODES[id]!.x * 6.4, 14 + NODES[id]!.y * 3.3];
const treeAt = (random: Random): string => {
  const [x, y] = [random() * wide, random() * high];
  return line(
    random,
    [
      [x - 4, y + 6],
      [x, y - 6],
      [x + 4, y + 6],
      [x - 4, y + 6],
    ],
    '#9c8',
    1.6,
    0.8,
  );
};

/** All of the road; a place that one can reach from here is a button. */
export function roadMap(state: GameState): string {
  // A fixed seed keeps the map still between drawings. Trees and roads use the source before the
  // shortcuts do, so opening a shortcut does not move them.
  const random = mulberry32(1998);
  const { road } = state;
  const near = reachableIds(state);
  const trees = Array.from({ length: 70 }, () => treeAt(random));
  // A road listed at both ends is drawn once, from the end whose id sorts first: between "ford"
  // and "toll" that is "ford". A connection listed only at the later id would not be drawn.
  const ways = Object.values(NODES).flatMap(({ id, connections }) =>
    connections
      .filter((other) => other > id)
      .map((other) => line(random, bend(random, at(id), at(other)), '#b96', 3, 0.8)),
  );
  const paths = Object.entries(SHORTCUTS)
    .filter(([key]) => road.shortcuts[key])
    .map(([, { from, to }]) => line(random, bend(random, at(from), at(to)), '#39c', 2, 0.8));
  // Only the hero's place, the gates and the places within reach get a written name; the others
  // have just their title, which leaves room on the map.
  const named = Object.values(NODES).filter(
    ({ id, type }) => id === road.currentNodeId || type === 'gate' || near.includes(id),
  );
  const labels = placeNames(named.map(({ id, name }) => ({ id, name, isHere: id === road.currentNodeId })));
  const places = Object.values(NODES).map(({ id, name, type, tier }) => {
    const [x, y] = at(id);
    const isHere = id === road.currentNodeId;
    const isNear = near.includes(id);
    // The first match decides: a gate stays blue and a breather orange even when cleared, then
    // cleared places are green, and the rest darken with their tier from 1 to 6.
    const colour =
      type === 'gate'
        ? '#36c'
        : type === 'breather'
          ? '#e60'
          : road.clearedNodes[id]
            ? '#7a5'
            : ['', '#caa', '#c99', '#c77', '#b55', '#a33', '#811'][tier]!;
    const title = `<title>${escape(name)}</title>`;
    const dot = `<circle cx="${x}" cy="${y}" r="${isHere ? 9 : isNear ? 8 : 5}" fill="${colour}" stroke="${isNear || isHere ? '#000' : '#fff'}" stroke-width="${isHere ? 3 : 1.5}"/>`;
    // Only places within reach carry the act "move" and their node id.
    const act = isNear ? ` data-ar-act="move" data-node="${id}" role="button" aria-label="${escape(name)}"` : '';
    return `<g${act}>${title}${dot}${labels.get(id) ?? ''}</g>`;
  });
  return `<svg class="ar-map ar-crayon" viewBox="0 0 ${wide} ${high}" width="100%">${[...trees, ...ways, ...paths, ...places].join('')}</svg>`;
}
/**
 * Shifts the middle of a road by up to 7 units each way, so it is not straight; its ends stay on
 * the two places.
 */
const bend = (random: Random, [x1, y1]: Point, [x2, y2]: Point): Point[] => [
  [x1, y1],
  [(x1 + x2) / 2 + (random() - 0.5) * 14, (y1 + y2) / 2 + (random() - 0.5) * 14],
  [x2, y2],
];

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}
/**
 * The area two boxes have in common, or 0 if they are apart on either axis. Two boxes 18 by 18,
 * one 10 to the right of the other, share 8 * 18 = 144.
 */
const shared = (one: Box, other: Box): number =>
  Math.max(0, Math.min(one.left + one.width, other.left + other.width) - Math.max(one.left, other.left)) *
  Math.max(0, Math.min(one.top + one.height, other.top + other.height) - Math.max(one.top, other.top));

/** Each name stands where it hides least: around its point, clear of the other points and names. */
function placeNames(names: readonly { id: string; name: string; isHere: boolean }[]): Map<string, string> {
  // Every place counts as taken from the start, named or not. 18 by 18 just holds the largest dot,
  // whose radius is 9.
  const taken = Object.keys(NODES).map((id): Box => {
    const [x, y] = at(id);
    return { left: x - 9, top: y - 9, width: 18, height: 18 };
  });
  const labels = new Map<string, string>();
  // The hero's place chooses first, while only the points are taken; each name placed then becomes
  // an obstacle for the next.
  for (const { id, name, isHere } of names.toSorted((one, other) => Number(other.isHere) - Number(one.isHere))) {
    const text = `${isHere ? '★ ' : ''}${name}`;
    // The width is estimated from the number of letters, as nothing is measured here: a name of 5
    // letters counts as 35 by 13.
    const [width, height] = [text.length * (isHere ? 8.2 : 7), isHere ? 15 : 13];
    const [x, y] = at(id);
    // Six heights, below and above by turns and ever farther off, with three positions along each:
    // 18 boxes.
    const tries = [11, -11 - height, 24, -24 - height, 37, -37 - height].flatMap((down) =>
      [-width / 2, -8, 8 - width].map((along) => ({ left: x + along, top: y + down, width, height })),
    );
    const beside = [12, -12 - width].map((along) => ({ left: x + along, top: y - height / 2, width, height }));
    // The lower the better. Area that sticks out of the map, less a margin of 2, weighs four times
    // as much as area that covers a point or a name.
    const hides = (box: Box) => {
      const outside = width * height - shared(box, { left: 2, top: 2, width: wide - 4, height: high - 4 });
      return taken.reduce((sum, one) => sum + shared(box, one), outside * 4);
    };
    // The sort is stable, so among equal boxes the earlier wins: right of the point, then left of
    // it, then centred just below.
    const [best] = [...beside, ...tries].toSorted((one, other) => hides(one) - hides(other)) as [Box];
    taken.push(best);
    const style = isHere ? ' class="is-here"' : '';
    // SVG sets text by its baseline, not its top, hence the 0.8 of the height.
    labels.set(
      id,
      `<text x="${best.left.toFixed(1)}" y="${(best.top + height * 0.8).toFixed(1)}"${style}>${escape(text)}</text>`,
    );
  }
  return labels;
}
