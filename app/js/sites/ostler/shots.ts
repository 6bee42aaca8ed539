/*
 * Draws game screenshots on a canvas from tables and arithmetic, with no image files. paintShot
 * chooses the scene: a project listed in rooms gets a first-person view cast from a text map, and
 * 'lanewar' gets a battlefield seen from above. In a room, walls, floor and ceiling are computed
 * pixel by pixel, and the wall distance of each column is passed on so that barrels and stools can
 * be hidden behind walls. The generator is seeded by project and shot, so a shot comes out the
 * same each time it is painted.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import type { ProjectId } from './data.ts';

/**
 * The painters work in these fixed pixels and do not resize the canvas, so the element itself has
 * to be 320 by 200 for the picture to fit.
 */
const width = 320;
const height = 200;

type Colour = readonly [number, number, number];

interface Room {
  /** `#` wall, `=` a second kind of wall, `L` a lamp in the wall, `o` a barrel, `T` a stool. */
  map: readonly string[];
  /**
   * Position in map cells: x runs along a row and y down the rows, so 1.4 and 3.6 stand in column
   * 1 of row 3. That cell has to be open floor.
   */
  x: number;
  y: number;
  /** Radians. */
  turn: number;
  /**
   * The second colour is used for `=`; `#` and the unlit part of `L` take the first.
   */
  walls: readonly [Colour, Colour];
  floor: Colour;
  ceiling: Colour;
  fog: Colour;
  /** What the hand holds. */
  hand: 'lamp' | 'grip';
  /** Nothing is overhead. */
  isOpen?: boolean;
}

/**
 * The place of a room in its list is the shot's index. A closed room needs an unbroken border,
 * because a ray that leaves the map finds no wall and shows floor and ceiling instead.
 */
const rooms: Partial<Record<ProjectId, readonly Room[]>> = {
  resonant: [
    {
      map: ['##########', '#........#', '#L==..==L#', '#........L', '#........#', '##L##L####'],
      x: 1.4,
      y: 3.6,
      turn: -0.12,
      walls: [
        [150, 154, 146],
        [168, 96, 40],
      ],
      floor: [92, 88, 80],
      ceiling: [70, 74, 72],
      fog: [20, 24, 22],
      hand: 'lamp',
    },
    {
      map: ['==========', '=...o....=', '=.o....o.L', '=....oo..=', 'L..o.....=', '=====L===='],
      x: 1.3,
      y: 2.4,
      turn: 0.16,
      walls: [
        [120, 128, 96],
        [128, 112, 76],
      ],
      floor: [84, 78, 60],
      ceiling: [52, 54, 44],
      fog: [16, 18, 10],
      hand: 'lamp',
    },
    {
      map: ['#########', '#......##', '#......=L', '#......=L', '#......##', '#########'],
      x: 1.6,
      y: 2.9,
      turn: 0.05,
      walls: [
        [126, 130, 140],
        [180, 60, 44],
      ],
      floor: [70, 72, 80],
      ceiling: [48, 50, 58],
      fog: [12, 12, 18],
      hand: 'lamp',
    },
  ],
  resonant2: [
    {
      map: ['##########', '#....T...#', '#...=..T.#', '#..T....o#', '#........L', '####L#####'],
      x: 1.3,
      y: 3.4,
      turn: -0.3,
      walls: [
        [112, 124, 118],
        [90, 104, 84],
      ],
      floor: [40, 84, 104],
      ceiling: [60, 66, 62],
      fog: [18, 30, 34],
      hand: 'grip',
    },
    {
      map: ['==........', '=.........', '....o.....', '......T...', '=.........', '==........'],
      x: 1.2,
      y: 2.6,
      turn: 0.02,
      walls: [
        [196, 160, 104],
        [180, 140, 90],
      ],
      floor: [206, 172, 112],
      ceiling: [120, 168, 210],
      fog: [216, 196, 156],
      hand: 'grip',
      isOpen: true,
    },
    {
      map: ['=L==L==L==', 'L........=', '=...o....L', '=......o.L', 'L........=', '=L==L==L=='],
      x: 1.2,
      y: 2.9,
      turn: 0,
      walls: [
        [70, 80, 104],
        [58, 70, 98],
      ],
      floor: [50, 56, 72],
      ceiling: [30, 36, 60],
      fog: [30, 60, 120],
      hand: 'grip',
    },
  ],
};

/**
 * Outside the map the answer is a space, which ends a ray without counting as a wall.
 */
const cell = ({ map }: Room, x: number, y: number): string => map[Math.floor(y)]?.[Math.floor(x)] ?? ' ';

/** A corridor as a processor of the time would have drawn it: column by column, with 16-bit colours. */
function paintRoom(context: CanvasRenderingContext2D, room: Room, random: Random): void {
  const image = context.createImageData(width, height);
  const put = (x: number, y: number, [r, g, b]: Colour, light: number, fogged: number) => {
    const at = (y * width + x) * 4;
    // An offset of 0, 2, 4 or 6 by position softens the rounding to steps of 8 below. A shade of
    // 100 becomes 96 on half of the pixels and 104 on the other half, which averages 100.
    const dither = ((x * 3 + y * 5) % 4) * 2;
    for (const [channel, value] of [r, g, b].entries()) {
      const shade = value * light * (1 - fogged) + room.fog[channel]! * fogged;
      // Values over 255, as lamps produce, are clamped by the image data itself.
      image.data[at + channel] = (Math.floor((shade + dither) / 8) * 8) | 0;
    }
    image.data[at + 3] = 255;
  };
  const depths: number[] = [];
  for (let column = 0; column < width; column++) {
    // 190 is the distance to the picture plane in pixels, which gives a view about 80 degrees
    // wide. paintThings projects with the same 190; change both together or things slide against
    // the walls.
    const angle = room.turn + Math.atan((column - width / 2) / 190);
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    let way = 0;
    let found = '.';
    // Barrels and stools let the ray through, since they are painted later as flat shapes. The
    // limit of 14 is longer than the diagonal of the largest map, about 11.7 cells.
    while (way < 14 && '.oT'.includes(found)) {
      way += 0.012;
      found = cell(room, room.x + dx * way, room.y + dy * way);
    }
    const [hx, hy] = [room.x + dx * way, room.y + dy * way];
    // The ray stops just past a cell border, so the coordinate nearer to a whole number tells
    // which border was crossed. The other coordinate's fraction is then the place along the wall's
    // face.
    const isAcross = Math.abs(hx - Math.round(hx)) < Math.abs(hy - Math.round(hy));
    const along = (isAcross ? hy : hx) % 1;
    // Distance is measured straight ahead and not along the ray; otherwise flat walls would bulge
    // in the middle of the picture.
    const depth = way * Math.cos(angle - room.turn);
    depths[column] = depth;
    // A wall at depth 2 is about 91 pixels tall. A ray that left the map gets height 0, so its
    // whole column is floor and ceiling.
    const tall = found === ' ' ? 0 : height / depth / 1.1;
    for (let y = 0; y < height; y++) {
      const off = y - height / 2;
      if (Math.abs(off) < tall / 2) {
        // Runs from 0 at the top of the wall to 1 at its foot, so joints fall at every quarter and
        // the lamp sits in the upper third.
        const up = (off + tall / 2) / tall;
        const isJoint = along < 0.03 || up % 0.25 < 0.02;
        const isLamp = found === 'L' && up > 0.16 && up < 0.3 && along > 0.2 && along < 0.8;
        const stain = 0.86 + 0.2 * Math.sin(along * 21 + Math.floor(up * 4) * 5) * Math.sin(up * 17);
        // Faces crossed along y are darkened to 0.78, which keeps corners visible between walls of
        // the same colour.
        const light = isLamp ? 2.4 : (isJoint ? 0.55 : stain) * (isAcross ? 1 : 0.78);
        put(column, y, isLamp ? [250, 236, 190] : room.walls[found === '=' ? 1 : 0], light, Math.min(0.85, depth / 11));
      } else {
        // Inverts the wall height formula: at the row where a wall at depth 2 ends, this gives 2,
        // so floor and wall meet. The horizon row, where the offset is 0, counts as 1 to avoid
        // dividing by zero.
        const away = height / 2.2 / Math.abs(off || 1);
        const [fx, fy] = [
          room.x + (dx * away) / Math.cos(angle - room.turn),
          room.y + (dy * away) / Math.cos(angle - room.turn),
        ];
        // Squares of half a cell alternate in brightness; an open sky skips the pattern and stays
        // even.
        const isTile = (Math.floor(fx * 2) + Math.floor(fy * 2)) % 2 === 0;
        const isSky = off <= 0 && room.isOpen;
        put(column, y, off > 0 ? room.floor : room.ceiling, isTile || isSky ? 1 : 0.86, Math.min(0.9, away / 9));
      }
    }
  }
  // This replaces every pixel of the picture, so things, hand and dust have to be painted after
  // it.
  context.putImageData(image, 0, 0);
  paintThings(context, room, depths);
  paintHand(context, room.hand);
  for (let dust = 0; dust < 30; dust++) {
    context.fillStyle = `rgb(255 255 255 / ${random() * 0.16})`;
    context.fillRect(random() * width, random() * height, 1, 1);
  }
}

function paintThings(context: CanvasRenderingContext2D, room: Room, depths: readonly number[]): void {
  const things = room.map.flatMap((row, y) =>
    [...row].flatMap((kind, x) => {
      if (kind !== 'o' && kind !== 'T') return [];
      // Turns the cell's centre into distance ahead and distance to the side of the viewer. Things
      // behind or nearer than 0.6 are dropped, which also keeps the division by depth within
      // bounds.
      const [dx, dy] = [x + 0.5 - room.x, y + 0.5 - room.y];
      const depth = dx * Math.cos(room.turn) + dy * Math.sin(room.turn);
      const side = dy * Math.cos(room.turn) - dx * Math.sin(room.turn);
      return depth > 0.6 ? [{ kind, depth, at: width / 2 + (side / depth) * 190 }] : [];
    }),
  );
  // Farthest first, so that nearer things cover those behind them.
  for (const { kind, depth, at } of things.sort((one, other) => other.depth - one.depth)) {
    // The wall distance is compared at the centre column alone, so a thing is painted whole or not
    // at all. A centre outside the picture has no distance and is skipped.
    if ((depths[Math.round(at)] ?? 0) < depth) continue;
    const size = 84 / depth;
    // The same 2.2 as in the floor formula puts the foot of a thing on the floor at its depth.
    const ground = height / 2 + height / depth / 2.2;
    const shade = Math.max(0.25, 1 - depth / 9);
    const colour = (r: number, g: number, b: number) => `rgb(${r * shade} ${g * shade} ${b * shade})`;
    if (kind === 'o') {
      context.fillStyle = colour(190, 70, 40);
      context.fillRect(at - size * 0.32, ground - size, size * 0.64, size);
      context.fillStyle = colour(110, 36, 24);
      for (const rib of [0.02, 0.34, 0.66, 0.94])
        context.fillRect(at - size * 0.34, ground - size * (1 - rib), size * 0.68, size * 0.06);
      context.fillStyle = colour(230, 190, 60);
      context.fillRect(at - size * 0.12, ground - size * 0.58, size * 0.24, size * 0.2);
    } else {
      context.fillStyle = colour(170, 120, 60);
      context.fillRect(at - size * 0.3, ground - size * 0.6, size * 0.6, size * 0.1);
      for (const leg of [-0.26, 0.18]) context.fillRect(at + size * leg, ground - size * 0.5, size * 0.08, size * 0.5);
    }
  }
}

function paintHand(context: CanvasRenderingContext2D, hand: Room['hand']): void {
  // Points come as x, y pairs. The first lineTo on an empty path merely sets the start, and fill
  // closes the outline.
  const shape = (fill: string, ...points: number[]) => {
    context.fillStyle = fill;
    context.beginPath();
    for (let at = 0; at < points.length; at += 2) context.lineTo(points[at]!, points[at + 1]!);
    context.fill();
  };
  if (hand === 'grip') {
    shape('#3c4044', 196, 200, 214, 150, 246, 146, 262, 200);
    shape('#c87020', 210, 168, 248, 164, 252, 178, 208, 182);
    for (const x of [206, 226, 246]) shape('#8c9298', x, 152, x - 10, 132, x - 4, 130, x + 8, 150);
    shape('#ffd890', 218, 146, 238, 145, 236, 152, 220, 153);
  } else {
    shape('#2c2c30', 214, 200, 218, 160, 240, 160, 250, 200);
    shape('#6c7078', 212, 164, 216, 148, 242, 148, 246, 164);
    shape('#fff4c0', 217, 148, 219, 143, 239, 143, 241, 148);
  }
  context.font = 'bold 15px "Courier New", monospace';
  context.fillStyle = '#ffb020';
  context.fillText(hand === 'grip' ? '+ 87' : '+ 64', 12, 190);
  context.fillText(hand === 'grip' ? 'ЗАХВАТ' : 'ФОНАРЬ', 256, 190);
}

/** Three roads from above, a river across them, and whoever is late. */
function paintLanes(context: CanvasRenderingContext2D, index: number, random: Random): void {
  context.fillStyle = '#3c6c30';
  context.fillRect(0, 0, width, height);
  // Each dot takes two random numbers. Changing a count or the order of the calls moves the trees
  // and units painted later.
  const dots = (count: number, colour: string, size: number) => {
    context.fillStyle = colour;
    for (let dot = 0; dot < count; dot++) context.fillRect(random() * width, random() * height, size, size);
  };
  dots(1600, '#467a38', 2);
  dots(900, '#325c28', 2);
  // One entry for each of the three shots, like the unit counts and clock times below; an index
  // outside 0 to 2 fails here.
  const [shiftX, shiftY] = [
    [0, 0],
    [-120, 30],
    [60, -50],
  ][index] as [number, number];
  // The shift applies to river, roads and towers, and has to be undone before trees, units and the
  // bottom panel, which use plain canvas positions.
  context.save();
  context.translate(shiftX, shiftY);
  const road = (colour: string, wide: number, ...points: number[]) => {
    context.strokeStyle = colour;
    context.lineWidth = wide;
    context.lineCap = 'round';
    context.lineJoin = 'round';
    context.beginPath();
    for (let at = 0; at < points.length; at += 2) context.lineTo(points[at]!, points[at + 1]!);
    context.stroke();
  };
  road('#2c6c8c', 30, -80, -40, 90, 70, 190, 110, 420, 260);
  road('#58a0b8', 16, -80, -40, 90, 70, 190, 110, 420, 260);
  // Both roads get their dark edge before either gets its light middle, so no edge line cuts
  // across where they meet.
  for (const [colour, wide] of [
    ['#6c5430', 30],
    ['#a88c58', 24],
  ] as const) {
    road(colour, wide, -60, 240, 160, 100, 400, -40);
    road(colour, wide, -60, 240, -30, 30, 400, -70);
  }
  for (const [x, y, colour] of [
    [70, 156, '#58c040'],
    [236, 54, '#d04030'],
  ] as const) {
    context.fillStyle = 'rgb(0 0 0 / 0.35)';
    context.fillRect(x - 4, y + 4, 34, 10);
    context.fillStyle = '#8c8c84';
    context.fillRect(x, y - 34, 18, 44);
    context.fillStyle = '#b8b8ac';
    context.fillRect(x - 3, y - 40, 24, 8);
    context.fillStyle = colour;
    context.fillRect(x + 6, y - 30, 6, 7);
  }
  context.restore();
  for (let tree = 0; tree < 46; tree++) {
    const [x, y] = [random() * width, random() * height];
    // Keeps trees off a strip around the first road: its middle point 160, 100 gives 160 + 150 -
    // 310 = 0. Both random numbers are already drawn, so a skipped tree does not alter the next
    // ones.
    if (Math.abs(x + y * 1.5 - 310 - shiftX) < 70) continue;
    context.fillStyle = '#16340e';
    context.fillRect(x - 6, y - 4, 13, 8);
    context.fillStyle = tree % 3 ? '#2c7020' : '#488c30';
    context.beginPath();
    context.moveTo(x - 8, y);
    context.lineTo(x, y - 22);
    context.lineTo(x + 8, y);
    context.fill();
  }
  const units = [12, 5, 16][index]!;
  for (let unit = 0; unit < units; unit++) {
    const isOurs = unit % 2 === 0;
    // Even units stand to the left and odd ones to the right while the row climbs up and right:
    // the first three have x 94, 133 and 112.
    const x = 110 + unit * 9 + (isOurs ? -16 : 14);
    const y = 122 - unit * 5 + random() * 14;
    context.fillStyle = 'rgb(0 0 0 / 0.4)';
    context.fillRect(x - 5, y + 7, 12, 4);
    context.fillStyle = isOurs ? '#c8d8f0' : '#e0a080';
    context.fillRect(x - 3, y - 6, 7, 14);
    context.fillStyle = isOurs ? '#50d040' : '#e03020';
    context.fillRect(x - 6, y - 11, 12, 2);
  }
  context.fillStyle = '#242018';
  context.fillRect(0, 168, width, 32);
  context.fillStyle = '#5c4c30';
  context.fillRect(0, 168, width, 2);
  for (let slot = 0; slot < 6; slot++) {
    context.fillStyle = ['#a03020', '#2858a0', '#d0a020', '#388038', '#604080', '#404040'][slot]!;
    context.fillRect(110 + slot * 24, 174, 20, 20);
  }
  context.fillStyle = '#50c038';
  context.fillRect(8, 176, 90, 7);
  context.fillStyle = '#3068d0';
  context.fillRect(8, 186, 62, 7);
  context.font = 'bold 13px "Courier New", monospace';
  context.fillStyle = '#ffd860';
  context.fillText(['12:40', '27:03', '39:58'][index]!, 268, 190);
}

/** Paints a screenshot, 320 × 200. */
export function paintShot(canvas: HTMLCanvasElement, project: ProjectId, index: number): void {
  const context = canvas.getContext('2d');
  if (!context) return;
  // The shots in use get different seeds: 8, 15 and 22 for 'resonant', 9, 16 and 23 for
  // 'resonant2', 7, 14 and 21 for 'lanewar'.
  const random = mulberry32(index * 7 + project.length);
  // A project without rooms, or an index past its list, gives undefined; unless it is 'lanewar',
  // the canvas is then left as it was.
  const room = rooms[project]?.[index];
  if (room) paintRoom(context, room, random);
  else if (project === 'lanewar') paintLanes(context, index, random);
}
