/*
 * Turns a track into the triangles of the night city around it. Course, side streets and yard are
 * laid first and enter themselves in a grid of street places; lamps, walkers and houses are then
 * set where that grid, the water and the houses already standing leave room. Everything goes into
 * four lists, for ground, solid things, signs and glows, which the builder hands out as plain
 * numbers. The random numbers are seeded by the track, so one track gives the same city again, and
 * a draw added in one step changes all that is drawn after it.
 */
import { clamp } from '#lib/numbers.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import { carOf, cars } from '../rules/cars.ts';
import type { Track } from '../rules/track.ts';
import { carData, floatsOfVertex, Geometry, pattern, type Triple, trimData } from './geometry.ts';
import { landmarks } from './landmarks.ts';
import { signAtlas, tallSigns, walkers, wideSigns } from './signs.ts';

/**
 * Each list is a flat run of vertices, one after another, as Geometry collects them.
 */
export interface CityData {
  ground: number[];
  solid: number[];
  signs: number[];
  glows: number[];
}

const white: Triple = [1, 1, 1];
/**
 * The third part of a vertex: kind of pattern, strength of its own light, gloss. Windows, roads
 * and signs use the last two for their place in the pattern instead.
 */
const glow: Triple = [0, 1, 0];
const dark: Triple = [0.06, 0.065, 0.08];

/** Something that stands turned: its front looks along its own +z. */
class Spot {
  private readonly place: Triple;
  private readonly s: number;
  private readonly c: number;
  constructor(x: number, y: number, z: number, yaw: number) {
    this.place = [x, y, z];
    this.s = Math.sin(yaw);
    this.c = Math.cos(yaw);
  }
  /**
   * Turns a place in the spot's own measure into one in the city. With a yaw of a quarter turn,
   * one metre forward (+z) becomes one metre along +x, and one along its own +x becomes one along
   * −z. Height is only added.
   */
  at(x: number, y: number, z: number): Triple {
    const { place, s, c } = this;
    return [place[0] + x * c + z * s, place[1] + y, place[2] + z * c - x * s];
  }
}

/** Streets by cells, so that each house finds the nearest at once. */
class Streets {
  /**
   * Keyed by column and row of squares 40 metres wide. Floor, not truncation, keeps the squares on
   * both sides of zero apart.
   */
  private readonly cells = new Map<string, [x: number, z: number, half: number, yaw: number, isCourse: boolean][]>();

  add(x: number, z: number, half: number, yaw: number, isCourse: boolean): void {
    const key = `${Math.floor(x / 40)} ${Math.floor(z / 40)}`;
    const cell = this.cells.get(key);
    if (cell) cell.push([x, z, half, yaw, isCourse]);
    else this.cells.set(key, [[x, z, half, yaw, isCourse]]);
  }

  /** The nearest kerb, and the direction of its street. */
  nearest(x: number, z: number): { room: number; x: number; z: number; yaw: number; isCourse: boolean } {
    // With nothing nearer than 60 metres the answer is this one: room 60, the place asked for and
    // yaw 0. Callers that only compare the room thus need no special case.
    let best = { room: 60, x, z, yaw: 0, isCourse: false };
    const [column, row] = [Math.floor(x / 40), Math.floor(z / 40)];
    // Looking into the eight neighbours as well finds every entry within 40 metres. Those farther
    // off may be missed, so a large room is only a rough figure.
    for (let i = -1; i <= 1; i++)
      for (let j = -1; j <= 1; j++)
        for (const [px, pz, half, yaw, isCourse] of this.cells.get(`${column + i} ${row + j}`) ?? []) {
          // Measured to the edge, not the middle: 12 metres from an entry with half width 8 leaves
          // 4, and on the street itself the room is negative.
          const room = Math.hypot(px - x, pz - z) - half;
          if (room < best.room) best = { room, x: px, z: pz, yaw, isCourse };
        }
    return best;
  }
}

/** A place on the middle of the course, for what runs along it. */
interface Station {
  along: number;
  x: number;
  y: number;
  z: number;
  half: number;
  yaw: number;
}

/**
 * Where the course bends, and between at most so many metres apart. In a bend each looks half way between the pieces
 * before and after it: kerb and barrier stand where the cars touch them.
 */
function stationsOf({ line, length }: Track, most: number): Station[] {
  const stations: Station[] = [];
  let from = 0;
  line.points.forEach(([x = 0, z = 0], at) => {
    // The last point has no successor and takes itself, which gives a piece of length 0 and so
    // exactly one station to close the line.
    const [nextX = x, nextZ = z] = line.points[at + 1] ?? [];
    const piece = Math.hypot(nextX - x, nextZ - z);
    // A piece of 20 metres with at most 6 between stations is cut into 4 parts of 5.
    const parts = Math.max(1, Math.ceil(piece / most));
    for (let part = 0; part < parts; part++) {
      // Added lengths can end a hair beyond the line, so the sum is held at its length.
      const along = Math.min(length, from + (piece * part) / parts);
      // Directions are taken just before and just after the place. On a straight both agree; at a
      // bend atan2 of their sum gives the angle between them.
      const [ax, az] = line.direction(along - 0.1);
      const [bx, bz] = line.direction(along + 0.1);
      const [px = 0, pz = 0, y = 0, half = 0] = line.at(along);
      stations.push({ along, x: px, y, z: pz, half, yaw: Math.atan2(ax + bx, az + bz) });
    }
    from += piece;
  });
  return stations;
}

/** Builds a district around a course: all of it as four lists of triangles. */
class Builder {
  private readonly ground = new Geometry();
  private readonly solid = new Geometry();
  private readonly signs = new Geometry();
  private readonly glows = new Geometry();
  private readonly streets = new Streets();
  /**
   * Claimed ground, as middle and edge length. Whoever builds must enter itself here, or later
   * houses will stand in it.
   */
  private readonly houses: [x: number, z: number, size: number][] = [];
  private readonly random: Random;
  private readonly track: Track;
  /**
   * Starts inside out, so that the first station of the course replaces all four values. Only
   * layCourse writes it, and later steps measure the ground, the grid of houses and the sky by it.
   */
  readonly bounds = { x0: 1e9, z0: 1e9, x1: -1e9, z1: -1e9 };

  constructor(track: Track) {
    this.track = track;
    this.random = mulberry32(Math.round(track.length));
  }

  /**
   * The order matters. The course sets the bounds, and course, net and yard fill the streets that
   * walkers and houses ask for room. The landmark claims its ground before any house, and the row
   * along the course comes before the houses that fill the rest.
   */
  build(): CityData {
    this.layCourse();
    this.layNet();
    this.layYard();
    this.layGround();
    this.raiseRails();
    this.raiseLamps();
    this.raiseBoards();
    this.raiseRamp();
    this.raiseLandmark();
    this.lineStreet();
    this.liveThere();
    this.raiseHouses();
    this.raiseLandmarks();
    this.raiseSkyline();
    hangSky(this.solid, this.bounds, this.track.district);
    const { ground, solid, signs, glows } = this;
    return { ground: ground.data, solid: solid.data, signs: signs.data, glows: glows.data };
  }

  private get neon(): readonly Triple[] {
    return this.track.district.neon;
  }
  /**
   * The list must not be empty. Each pick uses up one random number, even when there is only one
   * choice.
   */
  private pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.random() * list.length)]!;
  }

  // ── Streets ──

  private layCourse(): void {
    // Joins each station to the one before it. Neighbouring pieces share the same edge points, so
    // no gap opens in a bend.
    const { track, ground, streets, bounds } = this;
    const [first, ...rest] = stationsOf(track, 6);
    let before = first!;
    for (const here of rest) {
      const { x, y, z, half, along: to } = here;
      const from = before.along;
      // Side 1 is to the right of the driving direction and −1 to the left: with yaw 0 and a half
      // width of 8, side 1 lies at x − 8.
      const edge = (place: Station, side: number): Triple => [
        place.x - Math.cos(place.yaw) * side * place.half,
        place.y,
        place.z + Math.sin(place.yaw) * side * place.half,
      ];
      // Green carries the half width of the road divided by 20, so 8 metres give 0.4. Yard and
      // open ground use the same pattern with [1, 0, 0] instead.
      const colour: Triple = [0, half / 20, 0];
      const tex = (side: number, along: number): Triple => [pattern.road, side * half, along];
      ground.quad([edge(before, -1), edge(before, 1), edge(here, 1), edge(here, -1)], colour, [
        tex(-1, from),
        tex(1, from),
        tex(1, to),
        tex(-1, to),
      ]);
      // A raised piece gets a dark wall 4 metres down on both sides, or one would see under the
      // road.
      if (y > 0.4 || before.y > 0.4)
        for (const side of [-1, 1]) {
          const [a, b] = [edge(before, side), edge(here, side)];
          this.solid.quad([[a[0], a[1] - 4, a[2]], [b[0], b[1] - 4, b[2]], b, a], dark);
        }
      // The last value marks the course itself: only houses whose nearest street has it get a
      // sign.
      streets.add(x, z, half, here.yaw, true);
      bounds.x0 = Math.min(bounds.x0, x);
      bounds.x1 = Math.max(bounds.x1, x);
      bounds.z0 = Math.min(bounds.z0, z);
      bounds.z1 = Math.max(bounds.z1, z);
      before = here;
    }
  }

  /** All other streets of the district: one looks into them, past the rail. */
  private layNet(): void {
    // Joins neighbouring nodes of a grid with four rows. Five columns give 16 streets one way and
    // 15 the other; in the round district the last of ten columns also meets the first, which
    // makes 40 and 30.
    const { district } = this.track;
    const columns = district.name === 'Кольцевая' ? 10 : 5;
    const isRound = columns === 10;
    for (let column = 0; column < columns; column++)
      for (let row = 0; row < 4; row++) {
        if (column + 1 < columns || isRound)
          this.layStreet(district.node(column, row), district.node((column + 1) % columns, row));
        if (row < 3) this.layStreet(district.node(column, row), district.node(column, row + 1));
      }
  }

  /**
   * The two ends must differ, since the direction is divided by the length. The street is cut into
   * steps of at most 9 metres so that it can follow the hills.
   */
  private layStreet([ax, , az]: Triple, [bx, , bz]: Triple): void {
    const { ground, streets, track } = this;
    const { district } = track;
    const length = Math.hypot(bx - ax, bz - az);
    const [dx, dz] = [(bx - ax) / length, (bz - az) / length];
    const half = district.half * 0.72;
    const steps = Math.ceil(length / 9);
    const at = (step: number, side: number): Triple => {
      const along = (step / steps) * length;
      const [x, z] = [ax + dx * along, az + dz * along];
      // It lies 0.07 below the height of the district, while the open ground lies 0.2 below. Where
      // they cross, the higher one is seen and the surfaces do not flicker through each other.
      return [x - dz * side * half, district.height(x, z) - 0.07, z + dx * side * half];
    };
    for (let step = 0; step < steps; step++) {
      const [from, to] = [(step / steps) * length, ((step + 1) / steps) * length];
      const tex = (side: number, along: number): Triple => [pattern.road, side * half, along];
      ground.quad(
        [at(step, -1), at(step, 1), at(step + 1, 1), at(step + 1, -1)],
        [0, half / 20, 0],
        [tex(-1, from), tex(1, from), tex(1, to), tex(-1, to)],
      );
      // Entered at each step, close enough together for nearest to find the street all along its
      // length.
      streets.add(ax + dx * from, az + dz * from, half, Math.atan2(dx, dz), false);
    }
  }

  private layYard(): void {
    const { secret } = this.track;
    if (!secret) return;
    // Takes the first and the third of its points as the two ends. These points hold x, z and then
    // y, unlike a Triple, which has the height in the middle.
    const [a, , b] = secret.line.points as [number[], number[], number[]];
    const [ax = 0, az = 0, ay = 0] = a;
    const [bx = 0, bz = 0, by = 0] = b;
    const length = secret.line.length;
    const [dx, dz] = [(bx - ax) / length, (bz - az) / length];
    const half = 4.2;
    // Raised by 0.015, just enough to lie over a surface at the same height.
    this.ground.quad(
      [
        [ax + dz * half, ay + 0.015, az - dx * half],
        [ax - dz * half, ay + 0.015, az + dx * half],
        [bx - dz * half, by + 0.015, bz + dx * half],
        [bx + dz * half, by + 0.015, bz - dx * half],
      ],
      [1, 0, 0],
      [
        [pattern.road, -half, 0],
        [pattern.road, half, 0],
        [pattern.road, half, length],
        [pattern.road, -half, length],
      ],
    );
    // The yard counts as a street from here on, so houses and sleeping cars keep out of it.
    for (let along = 0; along <= length; along += 6)
      this.streets.add(ax + dx * along, az + dz * along, half, Math.atan2(dx, dz), false);
    // Washing lines hang over it, with lamps of all colours.
    for (let along = 16; along < length - 14; along += 9) {
      const spot = new Spot(ax + dx * along, ay, az + dz * along, Math.atan2(dx, dz));
      for (let lamp = -3; lamp <= 3; lamp++) {
        // The line sags: its middle lamp hangs at 4.6 metres and the outer ones at 4.6 + 9 × 0.07
        // = 5.23.
        const place = spot.at(lamp * 1.3, 4.6 + lamp * lamp * 0.07, 0);
        // Adding 9 keeps the index positive, for −3 % 4 would be −3 in JavaScript and find no
        // colour.
        this.solid.box(place, [0.16, 0.2, 0.16], this.neon[(lamp + 9) % this.neon.length]!, glow);
      }
    }
  }

  /**
   * A canal along x, from z 215 to 295 without its edges, in districts that have water at all.
   */
  private isWater(z: number): boolean {
    return this.track.district.hasWater === true && Math.abs(z - 255) < 40;
  }

  private layGround(): void {
    const { bounds, ground, track } = this;
    const { district } = track;
    const cell = 26;
    // With water the land is flat at height 0, otherwise it follows the hills of the district.
    const height = (x: number, z: number) => (district.hasWater ? 0 : district.height(x, z)) - 0.2;
    for (let x = bounds.x0 - 160; x < bounds.x1 + 160; x += cell)
      for (let z = bounds.z0 - 160; z < bounds.z1 + 160; z += cell) {
        // Water is decided by the middle of the cell for all four corners, so a cell is wholly
        // land or wholly water and its surface stays level at −1.6.
        const corners = [
          [x, z],
          [x + cell, z],
          [x + cell, z + cell],
          [x, z + cell],
        ].map(([px = 0, pz = 0]): Triple => [px, this.isWater(z + cell / 2) ? -1.6 : height(px, pz), pz]);
        const isWater = this.isWater(z + cell / 2);
        ground.quad(
          corners as [Triple, Triple, Triple, Triple],
          isWater ? [0.012, 0.05, 0.08] : [1, 0, 0],
          isWater ? [pattern.plain, 0, 0.9] : [pattern.road, 60, 0],
        );
      }
  }

  // ── Beside the street ──

  private raiseRails(): void {
    // Draws both rails piece by piece, each a striped wall 0.72 high with a glowing strip of 0.12
    // on top.
    const { track, solid } = this;
    const { secret } = track;
    const stations = stationsOf(track, 7);
    const tone = this.neon[0]!;
    for (const side of [-1, 1]) {
      const at = ({ x, y, z, half, yaw, along }: Station) => {
        // The rail stands 0.2 outside the road's edge.
        const away = side * (half + 0.2);
        return { x: x - Math.cos(yaw) * away, y: track.heightAt(along, y), z: z + Math.sin(yaw) * away, along };
      };
      let before = at(stations[0]!);
      for (const station of stations.slice(1)) {
        const here = at(station);
        const [x, z] = [(here.x + before.x) / 2, (here.z + before.z) / 2];
        // Pieces whose middle is within 5.5 metres of the secret way are left out: that is its
        // entrance.
        const isOpen = secret && secret.line.project(x, z).distance < 5.5;
        if (!isOpen) {
          const [a, b] = [before, here];
          // The shade changes with every 7 metres of the course, so the stripes run past and one
          // feels the speed.
          const stripe: Triple = Math.floor(a.along / 7) % 2 ? [0.32, 0.33, 0.37] : [0.16, 0.165, 0.19];
          solid.quad(
            [
              [a.x, a.y, a.z],
              [b.x, b.y, b.z],
              [b.x, b.y + 0.72, b.z],
              [a.x, a.y + 0.72, a.z],
            ],
            stripe,
          );
          solid.quad(
            [
              [a.x, a.y + 0.72, a.z],
              [b.x, b.y + 0.72, b.z],
              [b.x, b.y + 0.84, b.z],
              [a.x, a.y + 0.84, a.z],
            ],
            [tone[0] * 0.8, tone[1] * 0.8, tone[2] * 0.8],
            glow,
          );
        }
        // Moves on even where the rail is open. Otherwise the first piece after the gap would
        // stretch right across it.
        before = here;
      }
    }
  }

  /**
   * Two upright pictures crossed at a right angle, so that the glow has breadth from any side. The
   * size counts from the middle: 2.3 makes a glow 4.6 wide and high.
   */
  private shine(x: number, y: number, z: number, size: number, colour: Triple): void {
    const [a, b, c, d] = cornersOf('glow');
    for (const [dx, dz] of [
      [1, 0],
      [0, 1],
    ] as const)
      this.glows.quad(
        [
          [x - dx * size, y - size, z - dz * size],
          [x + dx * size, y - size, z + dz * size],
          [x + dx * size, y + size, z + dz * size],
          [x - dx * size, y + size, z - dz * size],
        ],
        colour,
        [a, b, c, d],
      );
  }

  private raiseLamps(): void {
    const { track, solid } = this;
    const warm: Triple = [1, 0.74, 0.44];
    // Lamps stand at 16, 48, 80 and so on. The step of liveThere relies on this rhythm to know
    // where there is light.
    for (let along = 16; along < track.length - 8; along += 32) {
      for (const side of [-1, 1]) {
        const { x, y, z, yaw } = track.beside(along, side, 1);
        // A lamp within 5 metres of the secret way would stand in its entrance.
        if (this.track.secret && this.track.secret.line.project(x, z).distance < 5) continue;
        const spot = new Spot(x, y, z, yaw);
        solid.box(spot.at(0, 3.6, 0), [0.16, 7.2, 0.16], dark);
        // The arm reaches 1.4 metres along the spot's own x, and the sign of the side mirrors it
        // for the other row. The glow sits at the head, not at the post.
        const head = spot.at(side * 1.4, 7.1, 0);
        solid.box(spot.at(side * 0.7, 7.2, 0), [0.12, 0.12, 0.12], dark);
        solid.box(head, [0.7, 0.14, 0.7], warm, glow);
        this.shine(head[0], head[1], head[2], 2.3, [0.42, 0.3, 0.16]);
      }
    }
  }

  /** A picture that looks at whoever comes along the course; `lift` is its lower edge. */
  private board(
    id: Parameters<typeof cornersOf>[0],
    along: number,
    offset: number,
    [width, height, lift]: Triple,
    turn = Math.PI,
  ): void {
    // The turn is added to the direction of the course. Half a turn makes the picture face those
    // who arrive, and 0 makes it look the way they drive.
    const { x, y, z, yaw } = this.track.at(along, offset);
    const spot = new Spot(x, y, z, yaw + turn);
    this.signs.quad(
      [
        spot.at(-width / 2, lift, 0),
        spot.at(width / 2, lift, 0),
        spot.at(width / 2, lift + height, 0),
        spot.at(-width / 2, lift + height, 0),
      ],
      white,
      cornersOf(id),
    );
  }

  private raiseBoards(): void {
    const { track, solid } = this;
    const { half } = track.district;
    for (let along = 0; along < track.length; along += 9) {
      const bend = track.bendAt(along);
      // Nearly straight places get no arrow. In a bend one follows every 9 metres until it ends.
      if (Math.abs(bend) < 0.022) continue;
      // Opposite to the sign of the bend, and 1.3 metres beyond the edge of the road at that
      // place.
      const outside = -Math.sign(bend) * (track.at(along).half + 1.3);
      this.board(bend > 0 ? 'right' : 'left', along, outside, [3.4, 1.8, 1]);
      // From behind its arrows would lead the wrong way.
      const { x, y, z, yaw } = track.at(along, outside);
      // This spot is not turned round, so 0.08 along its z lies just behind the picture and covers
      // its back.
      const back = new Spot(x, y, z, yaw);
      solid.quad(
        [back.at(-1.7, 1, 0.08), back.at(1.7, 1, 0.08), back.at(1.7, 2.8, 0.08), back.at(-1.7, 2.8, 0.08)],
        dark,
      );
    }
    this.board('finish', 1, 0, [half * 1.9, 2.6, 6.2]);
    // The same picture once more for the other direction, 0.2 metres further on so that the two do
    // not lie in one plane.
    this.board('finish', 1.2, 0, [half * 1.9, 2.6, 6.2], 0);
    for (const side of [-1, 1]) {
      const { x, y, z } = track.at(1, side * (half + 0.6));
      solid.box([x, y + 4.6, z], [0.4, 9.2, 0.4], dark);
    }
    this.board('police', track.length * 0.62 + 8, half + 1.3, [1.1, 2.2, 0]);
  }

  private raiseRamp(): void {
    const { track, solid } = this;
    const { half } = track.district;
    // The lift keeps the painted pieces 0.03 above the road, and the bright bars at 0.05 above
    // those pieces.
    const edge = (along: number, side: number, lift = 0.03): Triple => {
      const { x, y, z } = track.at(along, side * half);
      return [x, y + lift, z];
    };
    // Stops just short of the ramp's end, so that heights are still read from the side before it.
    const end = track.ramp - 0.01;
    for (let piece = 0; piece < 6; piece++) {
      // Six pieces of 4 metres cover the last 24: the first runs from end − 24 to end − 20, the
      // sixth up to the end.
      const [from, to] = [end - 24 + piece * 4, end - 20 + piece * 4];
      const colour: Triple = piece % 2 ? [0.2, 0.2, 0.24] : [0.1, 0.1, 0.13];
      solid.quad([edge(from, -1), edge(from, 1), edge(to, 1), edge(to, -1)], colour, [0, 0, 0.4]);
      solid.quad(
        [edge(to - 0.4, -1, 0.05), edge(to - 0.4, 1, 0.05), edge(to, 1, 0.05), edge(to, -1, 0.05)],
        this.neon[1]!,
        [0, 0.8, 0],
      );
    }
    const [a, b] = [edge(end, -1), edge(end, 1)];
    // Closes the front below the lip with a wall 2 metres high.
    solid.quad([[a[0], a[1] - 2, a[2]], [b[0], b[1] - 2, b[2]], b, a], dark);
  }

  /** Between rail and houses somebody walks home, and cars sleep between the lamps. */
  private liveThere(): void {
    const { track, random, streets } = this;
    for (let along = 32; along < track.length - 20; along += 16) {
      const side = random() < 0.5 ? -1 : 1;
      // Places at 48, 80 and so on have a lamp and get a walker, 3 metres further on. Those at 32,
      // 64 and so on lie between lamps and get a car.
      const isLamp = along % 32 !== 0;
      const { x, z, y, yaw, half } = track.beside(along, side, 2.4);
      const isFree = streets.nearest(x, z).room > 1.2 && !this.isWater(z);
      // The random number is drawn only where the place is free. Of the free places about 40 in
      // 100 stay empty.
      if (!isFree || random() < 0.4) continue;
      if (isLamp) this.board(this.pick(walkers), along + 3, side * (half + 1.6 + random() * 1.6), [0.98, 1.96, 0.02]);
      // Aslant and without a light: nobody takes it for one that drives there.
      else this.park(new Spot(x, y, z, yaw - side * 0.5));
    }
  }

  /**
   * Copies a car vertex by vertex into the solid list, turned and moved by its spot, so that it
   * needs no model of its own when drawn. The colour is first darkened to between 0.25 and 0.6 of
   * the model's.
   */
  private park(spot: Spot): void {
    const model = carOf(this.pick(cars.slice(0, 5)).id);
    const shade = 0.25 + this.random() * 0.35;
    const color = model.color.map((value) => value * shade) as unknown as Triple;
    const shape = { ...model, color };
    for (const data of [carData(shape), trimData(shape)])
      for (let at = 0; at < data.length; at += floatsOfVertex) {
        const [x = 0, y = 0, z = 0, r = 0, g = 0, b = 0, kind = 0, glows = 0, gloss = 0] = data.slice(at, at + 9);
        // What glows on a driven car is dimmed to 0.12 here and loses its own light, while pattern
        // and gloss stay.
        const light = glows > 0 ? 0.12 : 1;
        this.solid.vertex(spot.at(x, y, z), [r * light, g * light, b * light], [kind, 0, gloss]);
      }
  }

  // ── Houses ──

  private hasRoom(x: number, z: number, size: number): boolean {
    return this.houses.every(([hx, hz, other]) => Math.max(Math.abs(hx - x), Math.abs(hz - z)) > (size + other) * 0.52);
  }

  /** Along the course house stands beside house, its front to the street. */
  private lineStreet(): void {
    const { track, random, streets } = this;
    const { district } = track;
    for (const side of [-1, 1])
      for (let along = 6; along < track.length - 10; ) {
        const size = 11.5 + random() * 5;
        // Advances in two halves: first to the middle of the house, where it is placed, then past
        // its end. Both happen before any test, so a place that is refused still moves the loop
        // on.
        along += size / 2;
        const { x, z, yaw } = track.at(along, side * (district.half + 4.4 + size / 2));
        // Houses stand 0.6 metres apart, and now and then a gap of 9 more opens, the oftener the
        // more gaps the district has.
        along += size / 2 + 0.6 + (random() < district.gaps * 0.6 ? 9 : 0);
        const near = streets.nearest(x, z);
        if (near.room < size / 2 + 2.4 || this.isWater(z - 9) || this.isWater(z + 9) || !this.hasRoom(x, z, size))
          continue;
        const [least, most] = district.houses;
        // The power favours low houses: between 10 and 50 metres a draw of 0.5 gives about 24
        // instead of 30.
        const height = least + (most - least) * random() ** 1.5;
        const { x: roadX, z: roadZ } = track.at(along);
        // The street is not looked up but given: this house belongs to the course by its place, so
        // hangSign is called for it.
        this.raiseHouse(x, z, size, height, { room: 5, x: roadX, z: roadZ, yaw, isCourse: true });
      }
  }

  private raiseHouses(): void {
    const { bounds, random, track, streets } = this;
    const { district } = track;
    // A grid finer than the course needs, each point pushed by up to 2.5 metres so that the rows
    // do not show.
    const step = 18.5;
    for (let x = bounds.x0 - 74; x < bounds.x1 + 74; x += step)
      for (let z = bounds.z0 - 74; z < bounds.z1 + 74; z += step) {
        const [px, pz] = [x + (random() - 0.5) * 5, z + (random() - 0.5) * 5];
        const size = 12.5 + random() * 4;
        const isEmpty = random() < district.gaps;
        // A house of 14 metres needs 14 × 0.72 + 1.6 = 11.68 metres of room. The 0.72 is just over
        // half the diagonal of a square, so a corner stays off the street however the house is
        // turned.
        const near = streets.nearest(px, pz);
        if (
          near.room < size * 0.72 + 1.6 ||
          isEmpty ||
          !this.hasRoom(px, pz, size * 1.15) ||
          this.isWater(pz - 9) ||
          this.isWater(pz + 9)
        )
          continue;
        const [least, most] = district.houses;
        const height = least + (most - least) * random() ** 1.7;
        this.raiseHouse(px, pz, size, height, near);
      }
  }

  private raiseHouse(x: number, z: number, size: number, height: number, near: ReturnType<Streets['nearest']>): void {
    const { solid, random, track } = this;
    const { district } = track;
    // Entered before anything is drawn, so that the next hasRoom already counts it.
    this.houses.push([x, z, size]);
    // Its front looks at the street.
    const towards = Math.atan2(near.x - x, near.z - z);
    // Turned by whole quarters from the direction of its street, so the walls stay in line with
    // it. With a street at yaw 0 and the nearest place at 100 degrees, this gives 1 and the front
    // looks to 90.
    const turns = Math.round((towards - near.yaw) / (Math.PI / 2));
    // The foot lies 1 metre below the ground, so that no gap shows on a slope. The walls are made
    // 1 metre higher to make up for it.
    const spot = new Spot(
      x,
      district.height(x, z) * (district.hasWater ? 0 : 1) - 1,
      z,
      near.yaw + turns * (Math.PI / 2),
    );
    const warmth = 0.7 + random() * 0.3;
    const tint: Triple = [
      district.windows[0] * warmth,
      district.windows[1] * warmth,
      district.windows[2] * (0.7 + random() * 0.3),
    ];
    this.block(spot, size, size, 0, height + 1, tint);
    // Towers get a narrower upper part, so one of 50 metres ends at 66, and four coloured edges,
    // each of which is lit or dark by its own draw.
    if (height > 38) {
      this.block(spot, size * 0.66, size * 0.66, height + 1, height * 1.32, tint);
      const edge = this.pick(this.neon);
      for (const [i, k] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ] as const)
        solid.box(spot.at((i * size) / 2, height / 2 + 1, (k * size) / 2), [0.3, height, 0.3], edge, [
          0,
          random() < 0.4 ? 0.8 : 0,
          0,
        ]);
    } else if (random() < 0.4) solid.box(spot.at(random() * 4 - 2, height + 2.2, random() * 4 - 2), [3, 2.6, 3], dark);
    if (height > 24 && random() < 0.5) {
      const top = spot.at(0, height * (height > 38 ? 1.32 : 1) + 4, 0);
      solid.box(top, [0.2, 7, 0.2], dark);
      solid.box([top[0], top[1] + 3.5, top[2]], [0.5, 0.5, 0.5], [1, 0.1, 0.1], glow);
    }
    // Only houses near the course get a sign, where it can be read while driving.
    if (near.isCourse && near.room < 19) this.hangSign(spot, size, height);
  }

  private block(spot: Spot, width: number, length: number, from: number, to: number, tint: Triple): void {
    // Both this shift and the 27 added for each wall are multiples of 2.7, so houses and walls
    // show different windows without moving the grid of the pattern against their corners.
    const shift = Math.floor(this.random() * 90) * 2.7;
    const [a, c] = [width / 2, length / 2];
    const corners = [
      [-a, c],
      [a, c],
      [a, -c],
      [-a, -c],
    ] as const;
    // Goes round the four corners and joins each to the next, the last to the first. The first
    // wall is the front at +z, which hangSign relies on.
    corners.forEach(([x, z], at) => {
      const [nextX, nextZ] = corners[(at + 1) % 4]!;
      const wide = Math.hypot(nextX - x, nextZ - z);
      const tex = (s: number, t: number): Triple => [pattern.windows, shift + at * 27 + s, t - 0.9];
      this.solid.quad(
        [spot.at(x, from, z), spot.at(nextX, from, nextZ), spot.at(nextX, to, nextZ), spot.at(x, to, z)],
        tint,
        [tex(0, from), tex(wide, from), tex(wide, to), tex(0, to)],
      );
    });
    // A roof but no floor: from the street nobody sees one.
    this.solid.quad([spot.at(-a, to, c), spot.at(a, to, c), spot.at(a, to, -c), spot.at(-a, to, -c)], dark);
  }

  private hangSign(spot: Spot, size: number, height: number): void {
    const { random, signs } = this;
    const tone = this.pick(this.neon);
    const front = size / 2 + 0.25;
    if (random() < 0.62) {
      const [width, tall] = [9.6, 2.4];
      // Houses up to 9 metres have it at 4.6. At 12 metres it hangs up to 3 higher, and from 14 on
      // up to 5.
      const lift = 4.6 + random() * Math.max(0, Math.min(5, height - 9));
      signs.quad(
        [
          spot.at(-width / 2, lift, front),
          spot.at(width / 2, lift, front),
          spot.at(width / 2, lift + tall, front),
          spot.at(-width / 2, lift + tall, front),
        ],
        white,
        cornersOf(this.pick(wideSigns)),
      );
      const middle = spot.at(0, lift, front + 1);
      this.shine(middle[0], middle[1] + 1, middle[2], 5, [tone[0] * 0.16, tone[1] * 0.16, tone[2] * 0.16]);
    } else if (random() < 0.9 && height > 11) {
      // It stands out from the wall and is read from both sides.
      const side = random() < 0.5 ? -1 : 1;
      const x = side * (size / 2 - 1);
      const id = this.pick(tallSigns);
      // Two pictures 0.12 metres apart, with start and end exchanged, so that neither side shows
      // mirrored letters.
      for (const [from, to, push] of [
        [front + 1.9, front, 0.06],
        [front, front + 1.9, -0.06],
      ] as const)
        signs.quad(
          [
            spot.at(x + push, 4, from),
            spot.at(x + push, 4, to),
            spot.at(x + push, 11.4, to),
            spot.at(x + push, 11.4, from),
          ],
          white,
          cornersOf(id),
        );
    }
  }

  /** The one thing of this course, where one sees it longest. */
  private raiseLandmark(): void {
    const { track, solid, signs, houses } = this;
    const { x, y, z, yaw, half } = track.at(track.longest);
    // Half a turn against the course, so that the landmark looks at those who arrive. Its own x
    // and z are therefore both reversed against theirs.
    const spot = new Spot(x, y, z, yaw + Math.PI);
    const put = (place: Triple): Triple => spot.at(...place);
    // Which landmark it is goes by the name of the track, and a name without an entry gets none.
    // The landmark itself knows only its own measure; the helpers handed to it turn and move each
    // place.
    landmarks[track.name]?.({
      half,
      neon: this.neon,
      // A box given by its middle and its full size. It is built from six quads and not with
      // solid.box, because each corner has to be turned with the landmark.
      slab: ([mx, my, mz], [wide, high, long], colour, shines = 0) => {
        const at = (i: number, j: number, k: number) =>
          put([mx + (i * wide) / 2, my + (j * high) / 2, mz + (k * long) / 2]);
        const look: Triple = [0, shines, 0];
        for (const k of [-1, 1]) solid.quad([at(-1, -1, k), at(1, -1, k), at(1, 1, k), at(-1, 1, k)], colour, look);
        for (const i of [-1, 1]) solid.quad([at(i, -1, -1), at(i, -1, 1), at(i, 1, 1), at(i, 1, -1)], colour, look);
        for (const j of [-1, 1]) solid.quad([at(-1, j, -1), at(1, j, -1), at(1, j, 1), at(-1, j, 1)], colour, look);
        // Claims ground only for what stands beside the road and reaches below 4 metres. With a
        // half width of 8, a pillar at x 12 that begins at the ground keeps houses away, while a
        // beam over the street does not.
        if (Math.abs(mx) > half + 2 && my - high / 2 < 4) {
          const [hx, , hz] = put([mx, 0, mz]);
          houses.push([hx, hz, Math.max(wide, long) + 2]);
        }
      },
      bar: (from, to, thick, colour, shines = 0) => {
        for (const side of sidesOf(from, to, thick)) solid.quad(side.map(put) as never, colour, [0, shines, 0]);
      },
      // The place is the middle of the sign, not its lower edge as for board.
      sign: (id, [mx, my, mz], wide, high) =>
        signs.quad(
          [
            put([mx - wide / 2, my - high / 2, mz]),
            put([mx + wide / 2, my - high / 2, mz]),
            put([mx + wide / 2, my + high / 2, mz]),
            put([mx - wide / 2, my + high / 2, mz]),
          ],
          white,
          cornersOf(id),
        ),
      shine: (at, size, colour) => {
        // Only the middle is turned: the crossed pictures of a glow keep to the city's axes.
        const [sx, sy, sz] = put(at);
        this.shine(sx, sy, sz, size, colour);
      },
    });
  }

  /** One thing in each district by which one knows where one is. */
  private raiseLandmarks(): void {
    const { track, solid, bounds, streets } = this;
    const { district } = track;
    const middleX = (bounds.x0 + bounds.x1) / 2;
    const free = (x: number, z: number, room: number) => streets.nearest(x, z).room > room;
    if (district.name === 'Рыбный порт') {
      // Six cranes in a row, 130 metres apart and 46 metres outside the edge of the course. Each
      // has four legs 28 high under a bridge and a boom, with a red light near the boom's end.
      for (let crane = 0; crane < 6; crane++) {
        const [x, z] = [bounds.x0 + 40 + crane * 130, bounds.z0 - 46];
        const paint: Triple = [0.42, 0.2, 0.06];
        for (const i of [-7, 7]) for (const k of [-6, 6]) solid.box([x + i, 14, z + k], [1, 28, 1], paint);
        solid.box([x, 28, z], [17, 2, 14], paint);
        solid.box([x, 34, z + 14], [2, 2, 58], paint);
        solid.box([x, 33, z], [4, 5, 4], [1, 0.8, 0.4], [0, 0.5, 0]);
        solid.box([x, 35.4, z + 42], [0.6, 0.6, 0.6], [1, 0.1, 0.1], glow);
      }
    }
    // Near the middle of the district, for the hill and the towers alike. If a street comes closer
    // than 9 metres, there is none; the cranes are already up by then.
    const [x, z] = [middleX + 38, (bounds.z0 + bounds.z1) / 2 + 30];
    if (!free(x, z, 9)) return;
    const base = district.hasWater ? 0 : district.height(x, z);
    if (district.name === 'Старый холм') {
      solid.box([x, base + 17, z], [8, 34, 8], [0.3, 0.24, 0.2]);
      solid.box([x, base + 37, z], [6, 6, 6], [1, 0.72, 0.34], [0, 0.55, 0]);
      solid.box([x, base + 43, z], [3, 7, 3], [0.1, 0.2, 0.16]);
    }
    if (district.name === 'Башни') {
      // The foot is at height 0 and the walls go to 170, above anything raiseSkyline can build.
      this.block(new Spot(x, 0, z, 0.3), 20, 20, 0, 170, [0.25, 0.3, 0.4]);
      solid.box([x, 172, z], [22, 4, 22], dark);
      solid.box([x, 166, z], [21, 3, 21], [1, 0.75, 0.4], glow);
    }
  }

  /** The rest of the city, far away. */
  private raiseSkyline(): void {
    const { bounds, random, track } = this;
    const [x, z] = [(bounds.x0 + bounds.x1) / 2, (bounds.z0 + bounds.z1) / 2];
    // Half the diagonal of the course and 110 metres more, which puts the middles beyond the
    // margin of 74 that raiseHouses fills.
    const away = Math.hypot(bounds.x1 - x, bounds.z1 - z) + 110;
    for (let house = 0; house < 90; house++) {
      // One house every 4 degrees. The distance is drawn anew for each, over a depth of 190
      // metres, so they do not form a wall.
      const angle = (house / 90) * Math.PI * 2;
      const far = away + random() * 190;
      // A draw of 0.5 gives about 50 metres and only the highest draws come near 144, so few
      // towers rise above the rest.
      const high = 24 + random() ** 2.2 * 120;
      const spot = new Spot(x + Math.sin(angle) * far, -4, z + Math.cos(angle) * far, angle);
      this.block(spot, 18 + random() * 24, 20, 0, clamp(high, 20, 150), track.district.windows);
    }
  }
}

/** Dark above, and the glow of the city along its edge. */
const skyBands = [
  [-0.03, 2.6, 0.2],
  [0.07, 2, 0.13],
  [0.2, 1.1, 0.04],
  [0.5, 0.45, 0.008],
  [1, 0.25, 0],
] as const;

/**
 * Closes the city in a dome around the middle of the bounds, from slightly below the horizon to
 * the zenith: 20 pieces around and one ring between each pair of bands.
 */
function hangSky(solid: Geometry, bounds: Builder['bounds'], { fog, neon }: Track['district']): void {
  const [x, z] = [(bounds.x0 + bounds.x1) / 2, (bounds.z0 + bounds.z1) / 2];
  const far = 1180;
  const at = (angle: number, up: number): Triple => {
    // Shrinks the ring as it rises, so each point is 1180 away from the middle. At 0.5 it is 590
    // high and about 1022 wide from the middle.
    const around = Math.sqrt(1 - up * up) * far;
    return [x + Math.sin(angle) * around, up * far, z + Math.cos(angle) * around];
  };
  // The fog gives the brightness and half of the first neon colour the tint. Both fade upwards,
  // and at the zenith no neon is left.
  const colourOf = (band: number): Triple => {
    const [, light, tint] = skyBands[band]!;
    return [0, 1, 2].map((axis) => fog[axis]! * light + neon[0]![axis]! * tint * 0.5) as unknown as Triple;
  };
  const sky: Triple = [pattern.plain, 2, 0];
  for (let piece = 0; piece < 20; piece++) {
    const [a, b] = [(piece / 20) * Math.PI * 2, ((piece + 1) / 20) * Math.PI * 2];
    for (let band = 0; band + 1 < skyBands.length; band++) {
      const [low, high] = [skyBands[band]![0], skyBands[band + 1]![0]];
      const [below, above] = [colourOf(band), colourOf(band + 1)];
      const corners = [at(a, low), at(b, low), at(b, high), at(a, high)] as const;
      // Two triangles share the diagonal from corner 0 to corner 2. Corners 0 and 1 take the lower
      // colour and 2 and 3 the upper, so the bands run into each other without an edge.
      for (const corner of [0, 1, 2, 0, 2, 3]) solid.vertex(corners[corner]!, corner < 2 ? below : above, sky);
    }
  }
}

/** The four long sides of a bar between two places. */
function sidesOf(from: Triple, to: Triple, thick: number): Triple[][] {
  // The thickness is laid across the bar within the x-y plane and along z. A bar running along x
  // is thus as thick in y as in z. The ends stay open.
  const way = to.map((value, axis) => value - from[axis]!);
  const flat = Math.hypot(way[0]!, way[1]!) || 1;
  const [sx, sy] = flat > 0.01 ? [-way[1]! / flat, way[0]! / flat] : [1, 0];
  const half = thick / 2;
  const edges = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([i = 0, k = 0]): Triple => [sx * half * i, sy * half * i, half * k]);
  const shift = (point: Triple, by: Triple): Triple => [point[0] + by[0], point[1] + by[1], point[2] + by[2]];
  // Each side lies between one edge and the next, from the start of the bar to its end, in the
  // corner order that quad expects.
  return edges.map((edge, at) => {
    const next = edges[(at + 1) % 4]!;
    return [shift(from, edge), shift(from, next), shift(to, next), shift(to, edge)];
  });
}

/**
 * Reads the eight numbers of a picture as four pairs, in the same order as the corners of the
 * quads above: lower left, lower right, upper right, upper left. Another order would turn or
 * mirror the signs.
 */
function cornersOf(id: Parameters<typeof signAtlas.uv>[0]): readonly [Triple, Triple, Triple, Triple] {
  const uv = signAtlas.uv(id);
  return [0, 2, 4, 6].map((at): Triple => [pattern.sign, uv[at]!, uv[at + 1]!]) as never;
}
export const glowCorners = () => cornersOf('glow');

/**
 * Each call takes a fresh builder, since the lists, streets and houses of a builder only ever
 * grow.
 */
export const buildCity = (track: Track): CityData => new Builder(track).build();
