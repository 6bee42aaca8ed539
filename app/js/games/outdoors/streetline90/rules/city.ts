/*
 * Builds the town's map and then answers questions about it. The constructor lets layStreets fill
 * a fresh City; after that build(), or whoever steps through stages(), runs one fixed order, in
 * which each step reads the lists that earlier steps filled. Houses, barriers and props are known
 * by their index in a list, and spatial hashes hold those indexes by place. Once the stages are
 * done, cross, buildingAt, isWater, walkable and the like combine those hashes with exact
 * geometry. Lengths are in pixels of the plane, M to a metre, with y growing downwards.
 */
import {
  type Box,
  cumLen,
  dist,
  hash2,
  inRing,
  inRings,
  type Line,
  M,
  type Ring,
  ringArea,
  ringBox,
  SpatialHash,
  type Spot,
  segDist,
  subLine,
} from './core.ts';
import { raiseHouses } from './houses.ts';
import { Net, type Road } from './net.ts';
import { isOnPier, layPiers, type Mooring, type Pier, pierEdges } from './piers.ts';
import * as plan from './plan.ts';
import { type Deck, doCross, eachEdge, edgeDistance, grown, rectangle } from './shapes.ts';
import { Sites } from './sites.ts';
import { furnish, type Prop } from './street-things.ts';
import { layStreets, spotOf } from './streets.ts';
import { tracks } from './trams.ts';
import { type Yard, Yards } from './yards.ts';

export const FLOOR_M = 3;
/** What a barrier is, as bits: some stop only some. */
export const SEG = { BUILDING: 1, FENCE: 2, WATER: 4, EDGE: 8 } as const;

export interface Building {
  /**
   * Equals the building's index in City.buildings. bHash and bChunks store this number, so the
   * list may grow but must not be reordered or thinned out.
   */
  id: number;
  /**
   * The first ring is the outline, and later ones are holes such as courtyards, which inRings
   * counts as outside.
   */
  rings: Ring[];
  lv: number;
  style: string;
  roof: string;
  name: string;
  story?: string;
  /** Large letters on the roof: where their middle is, which way they run, and how long they may be. */
  sign?: { text: string; x: number; y: number; a: number; long: number };
  wall: string | null;
  roofC: string | null;
  kind: string;
  bb: Box;
  /**
   * The plain average of the outline's corners. For an L-shaped house it can lie outside the
   * walls.
   */
  cx: number;
  cy: number;
  /**
   * In square metres, from the outline alone; holes are not taken off.
   */
  area: number;
  seed: number;
  /**
   * Height in pixels: lv times FLOOR_M times M, so five levels give 5 * 3 * 10 = 150.
   */
  h: number;
}
export type BuildingOptions = Partial<Pick<Building, 'lv' | 'style' | 'roof' | 'name' | 'wall' | 'roofC' | 'kind'>>;

export interface Place extends Spot {
  name: string;
}
export type GarageKind = 'spray' | 'bomb' | 'arms' | 'export' | 'deliver';
export interface Garage<Car = unknown> extends Spot {
  id: string;
  name: string;
  kind: GarageKind;
  front: Spot;
  /** Which way a car drives in. */
  a: number;
  open: boolean;
  busy: number;
  inside: boolean;
  car: Car | null;
}

/** What is painted on the ground, in this order. */
export type GroundItem =
  | { t: 'paving'; rings: Ring[]; bb: Box; color?: string }
  | { t: 'lawn'; ring: Ring; bb: Box }
  | { t: 'water'; ring: Ring; bb: Box }
  | { t: 'road'; road: Road; bb: Box }
  | { t: 'zebra'; zebra: [number, number, number, number]; width?: number; bb: Box }
  | { t: 'stop'; line: [number, number, number, number]; bb: Box }
  | { t: 'path'; pts: Line; w: number; closed?: boolean; bb: Box }
  | { t: 'rail'; pts: Line; bb: Box }
  | { t: 'pier'; pier: Pier; bb: Box }
  | { t: 'yard'; yard: Yard; bb: Box }
  | { t: 'garage'; garage: Garage; bb: Box }
  | { t: 'plinth'; building: Building; bb: Box }
  | { t: 'shade'; building: Building; bb: Box };

/**
 * The position in this list is the paint rank that indexGround sorts by. A kind left out would get
 * -1 from indexOf and be painted beneath everything else.
 */
const order: readonly GroundItem['t'][] = [
  'paving',
  'lawn',
  'path',
  'plinth',
  'water',
  'pier',
  'road',
  'zebra',
  'stop',
  'rail',
  'yard',
  'garage',
  'shade',
];

/**
 * Side of a raster cell in pixels, 3.2 m at ten pixels to the metre.
 */
const CELL = 32;

/** Свердловск, as somebody remembers it who has moved away. Built once, and shared by all who live there. */
export class City {
  readonly frame = { lat: 56.8386, lon: 60.6055, rot: 0 };
  readonly origin = [-872, -750] as const;
  readonly cell = CELL;
  readonly CW = Math.ceil(plan.size.width / CELL);
  readonly CH = Math.ceil(plan.size.height / CELL);
  /**
   * One byte for each cell at row * CW + column. It becomes 1 where the cell's middle lies in a
   * building.
   */
  readonly solid = new Uint8Array(this.CW * this.CH);
  readonly lawn = new Uint8Array(this.CW * this.CH);
  readonly buildings: Building[] = [];
  readonly bHash = new SpatialHash(128);
  readonly bChunks = new Map<string, number[]>();
  readonly bChunkSize = 256;
  readonly chunkSize = 512;
  /**
   * Four numbers for each barrier, its two ends. Barrier id has its kind at segKind[id] and its
   * ends from segXY[id * 4] on, so the two lists have to grow together.
   */
  readonly segXY: number[] = [];
  readonly segKind: number[] = [];
  readonly segHash = new SpatialHash(128);
  readonly props: Prop[] = [];
  readonly propHash = new SpatialHash(64);
  readonly renderIndex = new Map<string, GroundItem[]>();
  /**
   * The ground where play happens, 180 px in from each edge of the plan. playAt tests these rings
   * and raiseBarriers puts EDGE segments along them, so both agree on the border.
   */
  readonly plays: Ring[] = [rectangle(180, 180, plan.size.width - 180, plan.size.height - 180)];
  readonly margins: Ring[] = [rectangle(-2000, -2000, plan.size.width + 2000, plan.size.height + 2000)];
  readonly areas: { name: string; bb: Box; rings: Ring[] }[] = [];
  readonly places: Record<string, Place> = {};
  readonly phones: Record<string, Spot> = {};
  readonly garages: Record<string, Garage> = {};
  readonly pois: { kind: string; x: number; y: number }[] = [];
  readonly water: readonly Ring[] = plan.water;
  /** Roads over water, where nobody gets wet. */
  readonly decks: Deck[] = [];
  readonly piers: Pier[] = [];
  readonly moorings: Mooring[] = [];
  readonly fences: Line[] = [];
  readonly ground: GroundItem[] = [];
  /** Where cars stand at the kerb. */
  readonly spots: (Spot & { a: number })[] = [];
  roads: Road[] = [];
  readonly alleys: Road[] = [];
  /**
   * Has no value until stages() has passed its second step, whatever the type says.
   */
  net!: Net;
  doorSegs: Line[] = [];
  yards: Yard[] = [];
  yardStats: Record<string, number> = {};
  /**
   * Boxes in the same order as water, matched by index in isWater. Fields are set from top to
   * bottom, so this one has to stay below water.
   */
  private readonly waterBoxes = this.water.map((ring) => ringBox(ring));
  /**
   * Scratch lists for hash queries, refilled by each one, so a result holds only until the next
   * query into the same list. buildingAt has its own list and can therefore be called while
   * somebody loops over found.
   */
  private readonly found: number[] = [];
  private readonly foundBuildings: number[] = [];

  constructor() {
    // All fields above are already set here, so layStreets gets a city whose lists exist and can
    // be filled.
    layStreets(this);
  }

  // ── The projection ──

  fromGeo(lat: number, lon: number): [number, number] {
    // Degrees become metres from the frame's middle, are turned, shifted by the origin and scaled
    // to pixels. Latitude changes sign because y grows southwards. The frame's middle itself comes
    // out at 872 * 10 = 8720 and 750 * 10 = 7500.
    const { c, s, KX, KY } = this.turned();
    const [x, y] = [(lon - this.frame.lon) * KX, -(lat - this.frame.lat) * KY];
    return [(x * c - y * s - this.origin[0]) * M, (x * s + y * c - this.origin[1]) * M];
  }

  toGeo(px: number, py: number): [lat: number, lon: number] {
    // Undoes fromGeo step by step in reverse: scale, shift, then the turn with the signs of s
    // swapped. Change one of the two and the other has to follow.
    const { c, s, KX, KY } = this.turned();
    const [x, y] = [px / M + this.origin[0], py / M + this.origin[1]];
    return [this.frame.lat - (-x * s + y * c) / KY, this.frame.lon + (x * c + y * s) / KX];
  }

  private turned() {
    const turn = (this.frame.rot * Math.PI) / 180;
    // A degree of longitude shrinks with the cosine of the latitude, here to about 60,900 m. One
    // factor serves the whole map, which is good enough over a town but not over a country.
    const KX = 111320 * Math.cos((this.frame.lat * Math.PI) / 180);
    return { c: Math.cos(turn), s: Math.sin(turn), KX, KY: 110540 };
  }

  // ── How it is built ──

  build(): this {
    // The loop only drains the generator; the work happens between its yields, and the shares are
    // dropped.
    for (const _ of this.stages());
    return this;
  }

  /** The same in pieces, for who draws meanwhile. Each tells the share that is done. */
  *stages(): Generator<number> {
    // The lists are not emptied first, so the stages are meant to run once for each City. These
    // houses go through record alone, because their cells are marked in a step of their own below.
    for (const { rings, ...options } of raiseHouses(this)) this.record(rings, options);
    yield 0.15;
    const signals = this.pois.filter(({ kind }) => kind === 'sig').map(({ x, y }) => [x, y]);
    this.net = new Net(this.roads, { M, signals });
    yield 0.35;
    // Marks all houses recorded so far. A house that comes later has to go through addBuilding,
    // which marks its own cells; marking twice does no harm, as only a 1 is written.
    for (const building of this.buildings) this.rasterise(building);
    yield 0.4;
    this.doorSegs = [];
    layPiers(this);
    Sites.place(this);
    this.trimFences();
    yield 0.5;
    this.yards = [];
    this.yardStats = Yards.place(this);
    yield 0.65;
    // Has to follow the trimming of fences and the placing of yards, since it copies their lines
    // into segments once. A fence added to the lists afterwards would be seen but stop nobody.
    this.raiseBarriers();
    yield 0.75;
    furnish(this);
    yield 0.85;
    Sites.apply(this);
    // Names come before signs, because a sign with an owner looks for the building by its name.
    this.nameHouses();
    this.hangSigns();
    this.indexGround();
    yield 0.95;
    this.indexProps();
    yield 1;
  }

  private record(rings: Ring[], options: BuildingOptions): Building {
    const outer = rings[0]!;
    let [cx, cy] = [0, 0];
    // Corners lie in the array as x, y, x, y, so their number is half its length.
    for (let at = 0; at < outer.length; at += 2) {
      cx += outer[at]! / (outer.length / 2);
      cy += outer[at + 1]! / (outer.length / 2);
    }
    const lv = options.lv ?? 1;
    // The id is read before the push below, which makes it the index that the building is about to
    // get.
    const building: Building = {
      id: this.buildings.length,
      rings,
      lv,
      style: options.style ?? 'g',
      roof: options.roof ?? 'f',
      name: options.name ?? '',
      wall: options.wall ?? null,
      roofC: options.roofC ?? null,
      kind: options.kind ?? '',
      bb: ringBox(outer),
      cx,
      cy,
      area: Math.abs(ringArea(outer)) / M ** 2,
      seed: hash2(Math.round(cx), Math.round(cy), 3),
      h: lv * FLOOR_M * M,
    };
    this.buildings.push(building);
    this.bHash.insert(building.id, ...building.bb);
    return building;
  }

  addBuilding(rings: Ring[], options: BuildingOptions = {}): Building {
    const building = this.record(rings, options);
    this.rasterise(building);
    return building;
  }

  private rasterise({ rings, bb }: Building): void {
    // Only the middle of a cell decides. A house thinner than a cell can leave gaps in the raster,
    // so exact questions go to buildingAt.
    this.eachCell(bb, (column, row, x, y) => {
      if (inRings(x, y, rings)) this.solid[row * this.CW + column] = 1;
    });
  }

  /** Cells of a box, with their middles. */
  eachCell([x0, y0, x1, y1]: Box, visit: (column: number, row: number, x: number, y: number) => void): void {
    // Clamped to the grid, so a box wholly off the map visits nothing. A box from x = 40 to 70
    // touches columns 1 and 2 with middles at 48 and 80, so a middle may lie outside the box.
    const { cell, CW, CH } = this;
    for (let row = Math.max(0, Math.floor(y0 / cell)); row <= Math.min(CH - 1, Math.floor(y1 / cell)); row++)
      for (let column = Math.max(0, Math.floor(x0 / cell)); column <= Math.min(CW - 1, Math.floor(x1 / cell)); column++)
        visit(column, row, (column + 0.5) * cell, (row + 0.5) * cell);
  }

  /** Fences open where streets and gates lead through. */
  private trimFences(): void {
    const gates = [...Object.values(this.places), ...Object.values(this.phones)];
    // Tells whether a fence must give way: within 130 px of a place or phone, or on a street,
    // taken as the straight line between its first two points and widened by half its width and
    // sl.
    const isOpen = (x: number, y: number) =>
      gates.some((gate) => dist(gate.x, gate.y, x, y) < 130) ||
      this.roads.some(({ pts, w, sl }) => segDist(x, y, pts[0]!, pts[1]!, pts[2]!, pts[3]!) < w / 2 + sl);
    // splice(0) empties the list and hands over the old lines, so the pieces that stay can be
    // pushed into the same array without being cut again.
    for (const line of this.fences.splice(0)) {
      const cum = cumLen(line);
      const length = cum.at(-1)!;
      // Cuts every 40 px and drops a rest shorter than 20. A fence of 110 gives pieces at 0, 40
      // and 80, the last one 30 long; one of 95 loses its final 15.
      for (let s = 0; s + 20 <= length; s += 40) {
        const piece = subLine(line, cum, s, Math.min(length, s + 40));
        // The point halfway between the piece's two ends speaks for the whole piece, which is kept
        // or dropped undivided.
        if (!isOpen((piece[0]! + piece.at(-2)!) / 2, (piece[1]! + piece.at(-1)!) / 2)) this.fences.push(piece);
      }
    }
  }

  private addSegment(ax: number, ay: number, bx: number, by: number, kind: number): void {
    // push returns the new length, so one less is the new barrier's index. The hash gets the
    // segment's box with its corners put in order, as its loops run from low to high.
    const id = this.segKind.push(kind) - 1;
    this.segXY.push(ax, ay, bx, by);
    this.segHash.insert(id, Math.min(ax, bx), Math.min(ay, by), Math.max(ax, bx), Math.max(ay, by));
  }

  private addLine(line: Line, kind: number): void {
    // Joins neighbouring points only and leaves the line open: three points give two segments.
    for (let at = 0; at + 3 < line.length; at += 2)
      this.addSegment(line[at]!, line[at + 1]!, line[at + 2]!, line[at + 3]!, kind);
  }

  private raiseBarriers(): void {
    // Rings of holes get walls too, so a courtyard is closed off from the house around it.
    for (const { rings } of this.buildings)
      for (const ring of rings) eachEdge(ring, (ax, ay, bx, by) => this.addSegment(ax, ay, bx, by, SEG.BUILDING));
    for (const line of this.fences) this.addLine(line, SEG.FENCE);
    for (const { fences = [] } of this.yards) for (const line of fences) this.addLine(line, SEG.FENCE);
    for (const ring of this.plays) eachEdge(ring, (ax, ay, bx, by) => this.addSegment(ax, ay, bx, by, SEG.EDGE));
    for (const { rails } of this.decks) for (const rail of rails) this.addLine(rail, SEG.FENCE);
    for (const ring of this.water)
      eachEdge(ring, (ax, ay, bx, by) => {
        // Finer at the pond, where piers leave the bank.
        const count = Math.ceil(dist(ax, ay, bx, by) / (ring === this.water[0] ? 9 : 30));
        // The edge is cut so that a deck can open a part of it. An edge of 100 px gives 12 pieces
        // at the first water and 4 at the others; one of no length gives none.
        for (let at = 0; at < count; at++) {
          const [from, to] = [at / count, (at + 1) / count];
          // A piece is judged by its middle, and stays or goes as a whole.
          const middle = (from + to) / 2;
          const [x, y] = [ax + (bx - ax) * middle, ay + (by - ay) * middle];
          // Where two waters overlap, the bank of one inside the other is no bank. Under a deck
          // the barrier is left out, or nobody could step from land onto it.
          const isInOther = this.water.some((other) => other !== ring && inRing(x, y, other));
          if (isInOther || this.isDeck(x, y)) continue;
          this.addSegment(
            ax + (bx - ax) * from,
            ay + (by - ay) * from,
            ax + (bx - ax) * to,
            ay + (by - ay) * to,
            SEG.WATER,
          );
        }
      });
    // Edges of piers count as WATER, so a mask that stops somebody at the bank also stops him at
    // the side of a pier.
    pierEdges(this, (...edge) => this.addSegment(...edge, SEG.WATER));
  }

  /** A house that somebody remembers is the nearest one to its address. */
  private nameHouses(): void {
    for (const [where, name, story] of plan.houses) {
      const { x, y } = spotOf(this, where, 120);
      // 420 is the farthest edge that still counts. On a tie the house found first stays.
      let [best, least] = [undefined as Building | undefined, 420];
      for (const id of this.bHash.query(x - 400, y - 400, x + 400, y + 400, this.found)) {
        const building = this.buildings[id]!;
        const away = edgeDistance(building.rings[0]!, x, y);
        // A house that has a name is passed over, so two memories never share one, and the order
        // of plan.houses decides who gets the nearer house.
        if (!building.name && building.lv >= 1 && away < least) [best, least] = [building, away];
      }
      if (best) Object.assign(best, { name, story });
    }
  }

  private hangSigns(): void {
    for (const [id, text] of Object.entries(plan.signs)) {
      // Each key of plan.signs must have an entry in places by now; its x and y are read without a
      // check.
      const { x, y } = this.places[id]!;
      const owner = plan.signOwners[id];
      // A sign with an owner may hang farther from its place, since only houses of that name are
      // considered. Without one it has to stay close, or it would land on a stranger's roof.
      let least = owner ? 2000 : 460;
      const reach = owner ? 1100 : 440;
      let best: { building: Building; edge: readonly [number, number, number, number] } | undefined;
      for (const found of this.bHash.query(x - reach, y - reach, x + reach, y + reach, this.found)) {
        const building = this.buildings[found]!;
        // One sign to a roof, and only on houses of two levels or more.
        if (building.sign || building.lv < 2 || (owner && building.name !== owner)) continue;
        eachEdge(building.rings[0]!, (...edge) => {
          // Long edges get a bonus of up to 80 px, as letters need room. An edge of 300 at a
          // distance of 100 scores 20 and beats one of 50 at a distance of 45, which scores 25.
          const away = segDist(x, y, ...edge) - Math.min(200, dist(...edge)) * 0.4;
          if (away < least) [least, best] = [away, { building, edge }];
        });
      }
      if (!best) continue;
      const [ax, ay, bx, by] = best.edge;
      // The shift below goes to the right of the edge's direction. That is inside for outlines
      // that run clockwise on the screen: a top edge running right has a = 0 and moves the letters
      // down.
      const a = Math.atan2(by - ay, bx - ax);
      // Inside of the edge; nobody reads letters that stand on their heads.
      const [mx, my] = [(ax + bx) / 2 - Math.sin(a) * 27, (ay + by) / 2 + Math.cos(a) * 27];
      // An edge that runs left gets half a turn, so the text reads from left to right. The small
      // margin keeps upright edges from flipping through rounding.
      const turned = Math.cos(a) < -0.01 ? a + Math.PI : a;
      // 86% of the edge, but at least 130: an edge of 200 gives 172, one of 100 still gives 130.
      best.building.sign = { text, x: mx, y: my, a: turned, long: Math.max(130, dist(...best.edge) * 0.86) };
    }
  }

  private indexGround(): void {
    const items = this.ground;
    for (const building of this.buildings) {
      const { bb, h } = building;
      // Each box has to cover all that gets painted for its item, or the part beyond it is missing
      // in the neighbouring chunk. The shade's box therefore grows with the height: 150 px of
      // house reach 79 px out.
      items.push({ t: 'plinth', building, bb: grown(bb, 14) });
      items.push({ t: 'shade', building, bb: grown(bb, h * 0.5 + 4) });
    }
    for (const road of this.roads) {
      const reach = road.w / 2 + Math.max(road.sl, road.sr) + 14;
      items.push({ t: 'road', road, bb: grown(ringBox(road.pts), reach) });
    }
    for (const ring of this.water) items.push({ t: 'water', ring, bb: grown(ringBox(ring), 30) });
    // Rails are cut every 400 px so that each piece is listed only in chunks near it. Pieces are
    // 402 long, and the overlap of 2 closes the joints.
    for (const { pts, cum } of tracks(this))
      for (let s = 0; s < cum.at(-1)!; s += 400) {
        const piece = subLine(pts, cum, s, Math.min(cum.at(-1)!, s + 402));
        items.push({ t: 'rail', pts: piece, bb: grown(ringBox(piece), 20) });
      }
    for (const yard of this.yards)
      items.push({ t: 'yard', yard, bb: [yard.x - 210, yard.y - 210, yard.x + 210, yard.y + 210] });
    for (const garage of Object.values(this.garages))
      items.push({ t: 'garage', garage, bb: [garage.x - 120, garage.y - 120, garage.x + 120, garage.y + 120] });
    // The sort is stable, so items of one kind keep their order. Because they enter the chunks
    // already ranked, each chunk's list can be painted from front to end. An item is listed in
    // every chunk that its box touches.
    const ranked = items.map((item) => ({ item, rank: order.indexOf(item.t) })).sort((a, b) => a.rank - b.rank);
    for (const { item } of ranked) this.eachChunk(item.bb, this.chunkSize, (key) => addTo(this.renderIndex, key, item));
  }

  private eachChunk([x0, y0, x1, y1]: Box, size: number, visit: (key: string) => void): void {
    for (let cy = Math.floor(y0 / size); cy <= Math.floor(y1 / size); cy++)
      for (let cx = Math.floor(x0 / size); cx <= Math.floor(x1 / size); cx++) visit(`${cx},${cy}`);
  }

  indexProps(): void {
    // The ids are indexes into props. Nothing is cleared before, so a second call would list every
    // prop and building twice.
    for (const [id, { x, y }] of this.props.entries()) this.propHash.insert(id, x - 1, y - 1, x + 1, y + 1);
    for (const { id, bb } of this.buildings) this.eachChunk(bb, this.bChunkSize, (key) => addTo(this.bChunks, key, id));
  }

  // ── What it answers ──

  cross(x0: number, y0: number, x1: number, y1: number, mask: number): boolean {
    // Tells whether the way touches a barrier of a kind in the mask. SEG.BUILDING | SEG.WATER,
    // which is 5, lets fences through. The cheap bit test comes before the geometry, and an id
    // that the hash yields twice costs only time.
    const { segXY, segKind } = this;
    const box = [Math.min(x0, x1), Math.min(y0, y1), Math.max(x0, x1), Math.max(y0, y1)] as const;
    const way = [x0, y0, x1, y1];
    for (const id of this.segHash.query(...box, this.found))
      if (
        segKind[id]! & mask &&
        doCross(way, [segXY[id * 4]!, segXY[id * 4 + 1]!, segXY[id * 4 + 2]!, segXY[id * 4 + 3]!])
      )
        return true;
    return false;
  }

  buildingAt(x: number, y: number): Building | null {
    // Where houses overlap, the one with more levels wins, and on a tie the first found. Starting
    // from -1 lets a building with lv 0 count as well. The box is tested before the rings to save
    // work.
    let best: Building | null = null;
    for (const id of this.bHash.query(x, y, x, y, this.foundBuildings)) {
      const building = this.buildings[id]!;
      const { bb, rings, lv } = building;
      if (lv > (best?.lv ?? -1) && x >= bb[0] && x <= bb[2] && y >= bb[1] && y <= bb[3] && inRings(x, y, rings))
        best = building;
    }
    return best;
  }

  nearestPoint(
    x: number,
    y: number,
    pred: (x: number, y: number) => boolean,
    maxR = 30 * M,
  ): [x: number, y: number] | null {
    // Searches in growing circles 8 px apart with points about 8 px apart on each: one point at r
    // = 0, the start itself, then six at r = 8. The answer is the nearest only to within that
    // spacing, and null if nothing up to maxR suits.
    for (let r = 0; r <= maxR; r += 8) {
      const count = Math.max(1, Math.round((2 * Math.PI * r) / 8));
      for (let at = 0; at < count; at++) {
        const angle = (2 * Math.PI * at) / count;
        const [px, py] = [x + r * Math.cos(angle), y + r * Math.sin(angle)];
        if (pred(px, py)) return [px, py];
      }
    }
    return null;
  }

  playAt(x: number, y: number): boolean {
    return this.plays.some((ring) => inRing(x, y, ring));
  }

  isDeck(x: number, y: number): boolean {
    return this.decks.some(({ ring }) => inRing(x, y, ring)) || isOnPier(this, x, y);
  }

  isWater(x: number, y: number): boolean {
    // The index matches the ring with its box, which rules out far waters before their corners are
    // walked. A deck or pier overrules the water beneath it.
    const isIn = (ring: Ring, at: number) => {
      const [x0, y0, x1, y1] = this.waterBoxes[at]!;
      return x >= x0 && x <= x1 && y >= y0 && y <= y1 && inRing(x, y, ring);
    };
    return this.water.some(isIn) && !this.isDeck(x, y);
  }

  walkable(x: number, y: number): boolean {
    // Asks for the point alone. Fences lie between points, so a way from one to another has to be
    // tested with cross.
    return this.playAt(x, y) && !this.buildingAt(x, y) && !this.isWater(x, y);
  }

  losClear(x0: number, y0: number, x1: number, y1: number): boolean {
    // Only house walls block the view; one can see across fences and water.
    return !this.cross(x0, y0, x1, y1, SEG.BUILDING);
  }

  propsNear(x: number, y: number, r: number, out: number[] = []): number[] {
    // Gives candidates from the hash squares around a box, not a circle. Some lie farther away
    // than r, and one may come twice, so the caller has to measure.
    return this.propHash.query(x - r, y - r, x + r, y + r, out);
  }
}

function addTo<Item>(map: Map<string, Item[]>, key: string, item: Item): void {
  const known = map.get(key);
  if (known) known.push(item);
  else map.set(key, [item]);
}
