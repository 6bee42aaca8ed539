/*
 * Fills each block that has an estate with buildings, ground, props, fences and yards, then plants
 * belts of trees around the city and along the water. Each raiser draws in the block's own frame,
 * with the middle at 0, 0, and the small helpers turn those points into city coordinates before
 * they push them into the city's lists. Later steps depend on earlier ones, since trees ask what
 * has already been built. The exported object also turns written references into points and closes
 * off streets that end at the city's edge.
 */
import type { BuildingOptions, City } from './city.ts';
import { type Box, dist, hash2, inRing, M, ringBox, type Spot, segDist } from './core.ts';
import { type Estate, size } from './plan.ts';
import { circle, type Frame, grown, inFrame, oval, placed, rectangle } from './shapes.ts';
import type { PropType } from './street-things.ts';
import { type Block, blocksOf } from './streets.ts';
import { wallDistance } from './yards.ts';

/** A whole block in its own frame: the middle is 0, 0; `w` and `h` are half of its sides. */
interface Land extends Frame {
  city: City;
  /**
   * The true corners in city coordinates, unlike the half sides below, which describe a rectangle
   * around the middle.
   */
  quad: number[];
  w: number;
  h: number;
}
type Raise = (land: Land) => void;

/**
 * The ring is in the land's frame and becomes the only ring of the building.
 */
const add = (land: Land, ring: readonly number[], options: BuildingOptions) =>
  land.city.addBuilding([placed(land, ring)], options);
/**
 * The colour key is left out altogether when no colour is given.
 */
const pave = (land: Land, ring: readonly number[], color?: string) => {
  const rings = [placed(land, ring)];
  land.city.ground.push({ t: 'paving', rings, bb: ringBox(rings[0]!), ...(color && { color }) });
};
const grass = (land: Land, ring: readonly number[]) => {
  const line = placed(land, ring);
  land.city.ground.push({ t: 'lawn', ring: line, bb: grown(ringBox(line), 8) });
};
/**
 * The points are only the line of the path, so a straight one along an axis would have a box
 * without thickness; growing it by the width gives it one.
 */
const path = (land: Land, points: readonly number[], w: number, closed = false) => {
  const pts = placed(land, points);
  land.city.ground.push({ t: 'path', pts, w, closed, bb: grown(ringBox(pts), w) });
};
/**
 * The angle is added to that of the land, so props turn with their block.
 */
const put = (land: Land, type: PropType, x: number, y: number, v = 0.5, a = 0) => {
  const [px, py] = inFrame(land, x, y);
  land.city.props.push({ type, x: px, y: py, a: land.a + a, v });
};
/**
 * Ground that must reach the streets uses the real corners, because a rectangle from w and h would
 * leave gaps in a block that is not quite square.
 */
const whole = ({ quad }: Land) => quad;
const paveAll = (land: Land, color?: string) => {
  const rings = [whole(land)];
  land.city.ground.push({ t: 'paving', rings, bb: ringBox(rings[0]!), ...(color && { color }) });
};
/**
 * The first corner is repeated at the end, because a fence is a line and would otherwise lack its
 * fourth side.
 */
const fence = (land: Land, margin: number) => {
  const { w, h } = land;
  const ring = rectangle(-w + margin, -h + margin, w - margin, h - margin);
  land.city.fences.push(placed(land, [...ring, ring[0]!, ring[1]!]));
};
/**
 * The count is an upper limit: a spot that is refused is not tried again elsewhere. Buildings must
 * be added before the grove, or trees would stand inside them. The test gets land coordinates,
 * while buildingAt needs city ones.
 */
const grove = (land: Land, count: number, isFree: (x: number, y: number) => boolean) => {
  for (let at = 0; at < count; at++) {
    // Spreads a hash from 0 to 1 over the land, less 40 at either side: with w at 500, a hash of
    // 0.75 gives 230. The land's centre is part of the key, so two blocks of one kind need not get
    // the same trees.
    const x = (hash2(at, Math.round(land.x), 1) * 2 - 1) * (land.w - 40);
    const y = (hash2(at, Math.round(land.y), 2) * 2 - 1) * (land.h - 40);
    const [px, py] = inFrame(land, x, y);
    if (isFree(x, y) && !land.city.buildingAt(px, py)) put(land, 'tree', x, y, hash2(at, 5, 3));
  }
};

/**
 * The type asks for a raiser for each estate except the pond and the boats, so a new estate does
 * not compile until it has one here.
 */
const raisers: Readonly<Record<Exclude<Estate, 'pond' | 'boats'>, Raise>> = {
  station(land) {
    const { w, h } = land;
    paveAll(land, '#8d887c');
    // Shared options come first in each spread, so that a part of the building can override them.
    const wall = { style: 'b', wall: '#e0d0a8', roofC: '#5a6a5c', kind: 'station' };
    add(land, rectangle(-480, 40, 480, 190), { ...wall, lv: 3, roof: 'f', name: 'Вокзал' });
    add(land, rectangle(-95, 20, 95, 215), { ...wall, lv: 5, roof: 'p' });
    // Each of the three tracks has a path at y, a rail 62 further on and wagons from 48 to 77,
    // which puts the rail under their middle.
    for (const [at, y] of [-h + 90, -h + 250, -h + 410].entries()) {
      path(land, [-w + 20, y, w - 20, y], 46);
      const [x0, y0] = [-w + 20, y + 62];
      land.city.ground.push({
        t: 'rail',
        pts: placed(land, [x0, y0, w - 20, y0]),
        bb: grown(ringBox(placed(land, [x0, y0, w - 20, y0])), 20),
      });
      // Trains that have been about to leave since morning.
      const from = [-500, -260, -620][at]!;
      // Wagons are 168 long and start every 176, which leaves gaps of 8. The first one of each
      // train is painted differently.
      for (let wagon = 0; wagon < [5, 3, 6][at]!; wagon++)
        add(land, rectangle(from + wagon * 176, y + 48, from + wagon * 176 + 168, y + 77), {
          lv: 1.1,
          style: 'w',
          roof: 'f',
          wall: wagon === 0 ? '#a8442c' : '#3c6a4a',
          roofC: wagon === 0 ? '#7a3a2c' : '#5a6a5e',
          kind: 'wagon',
        });
    }
    for (const x of [-430, -250, 250, 430]) put(land, 'bench', x, 260, 0.5, Math.PI);
    for (const x of [-520, -340, -170, 170, 340, 520]) put(land, 'flowers', x, 400, 0.4);
    put(land, 'kiosk', -330, 340, 0.2);
    put(land, 'kiosk', 350, 330, 0.7);
  },
  square(land) {
    const { w, h } = land;
    paveAll(land, '#9a958a');
    put(land, 'figure', 0, -h + 330, 0.5);
    add(land, rectangle(-210, -h + 120, 210, -h + 165), {
      lv: 1,
      style: 'b',
      wall: '#8a3a34',
      roofC: '#7a4a44',
      kind: 'stand',
    });
    // Two rows of trees, 60 in from the left and right sides.
    for (const x of [-w + 60, w - 60]) for (let y = -h + 60; y < h - 60; y += 85) put(land, 'tree', x, y, 0.2);
    for (const x of [-360, -220, 220, 360]) {
      grass(land, rectangle(x - 50, -h + 260, x + 50, -h + 460));
      put(land, 'flowers', x, -h + 360, 0.9);
    }
    for (const x of [-300, 300]) put(land, 'bench', x, 60, 0.5);
    put(land, 'kiosk', -w + 150, h - 200, 0.4);
  },
  hall(land) {
    const { h, w } = land;
    const wall = { style: 'b', wall: '#d8c498', roofC: '#6a5a50', kind: 'hall' };
    // Three blocks stand inside one another, each narrower and higher than the last: 5, 8 and 11
    // levels.
    add(land, rectangle(-430, -h + 70, 430, -h + 230), { ...wall, lv: 5, roof: 'f', name: 'Горисполком' });
    add(land, rectangle(-85, -h + 60, 85, -h + 240), { ...wall, lv: 8, roof: 'f' });
    add(land, rectangle(-38, -h + 110, 38, -h + 186), { ...wall, lv: 11, roof: 's', roofC: '#c8a040' });
    // Trees start 60 beyond the back of the deepest part, which ends at -h + 240.
    grove(land, 70, (_, y) => y > -h + 300);
    path(land, [-w + 40, 40, w - 40, 40], 40);
    path(land, [0, -h + 240, 0, h - 20], 40);
    put(land, 'bench', -60, 120, 0.5);
    put(land, 'bench', 60, 220, 0.5);
  },
  market(land) {
    const { w, h } = land;
    paveAll(land, '#86806f');
    add(land, rectangle(-260, -h + 70, 260, -h + 290), {
      lv: 3,
      style: 'a',
      wall: '#b8604a',
      roof: 'd',
      roofC: '#8ab0a0',
      kind: 'market',
      name: 'Крытый рынок',
    });
    const tents = ['#c8402e', '#e0b040', '#3a7a9c', '#e8e0d0', '#4a8a58', '#c87838'];
    for (let row = 0; row < 5; row++)
      for (let stall = 0; stall < 7; stall++) {
        // About one place in seven stays empty. The kind given to the others matters elsewhere:
        // residents are settled at buildings of kind stall, so the market has to be raised before
        // that list is made.
        if (hash2(row, stall, 9) < 0.14) continue;
        // Dividing by 6.6 instead of 6 pulls the seven columns a little to the left: with w at 600
        // they are about 142 apart and end near 385, not at 470.
        const [x, y] = [-w + 130 + stall * ((2 * w - 260) / 6.6), -h + 420 + row * 158];
        add(land, rectangle(x - 42, y - 20, x + 42, y + 20), {
          lv: 0.8,
          style: 'w',
          roof: 't',
          wall: '#6a5a44',
          roofC: tents[(row * 3 + stall) % tents.length]!,
          kind: 'stall',
        });
      }
  },
  circus(land) {
    paveAll(land, '#938e84');
    add(land, circle(0, -40, 270, 28), {
      lv: 4,
      style: 'b',
      wall: '#d8d0c0',
      roof: 'd',
      roofC: '#c05040',
      kind: 'circus',
      name: 'Цирк',
    });
    // Five wagons, one for each entry of PALE, which is indexed without a modulo.
    for (let at = 0; at < 5; at++) {
      const x = -380 + at * 190;
      add(land, rectangle(x, 400, x + 120, 450), {
        lv: 1,
        style: 'w',
        roof: 'f',
        wall: '#b8843c',
        roofC: PALE[at]!,
        kind: 'wagon',
      });
    }
    // The flowers circle the tent's own centre at 0, -40. With a radius of 380 against its 270
    // they keep 110 clear of the wall.
    for (const angle of [0.4, 1.2, 2, 2.8, 3.6, 4.4, 5.2, 6])
      put(land, 'flowers', Math.cos(angle) * 380, Math.sin(angle) * 380 - 40, 0.7);
    put(land, 'kiosk', 420, -420, 0.9);
  },
  factory(land) {
    const { w, h } = land;
    paveAll(land, '#6f6b62');
    const brick = { style: 'c', wall: '#9a5c48', roofC: '#5c5450', kind: 'works' };
    add(land, rectangle(-w + 90, -h + 100, w - 200, -h + 350), { ...brick, lv: 3, roof: 'w', name: 'Цех № 1' });
    add(land, rectangle(-w + 90, -h + 470, -60, -h + 720), { ...brick, lv: 4, roof: 'w' });
    add(land, rectangle(70, -h + 470, w - 120, -h + 650), { ...brick, lv: 2, roof: 'f', wall: '#b0a088' });
    // The chimney stands beside the long workshop: that ends at w - 200, and the chimney's near
    // side is at w - 156.
    add(land, circle(w - 130, -h + 200, 26, 12), {
      lv: 17,
      style: 'c',
      wall: '#a85c44',
      roof: 'c',
      roofC: '#2a2624',
      kind: 'chimney',
    });
    // Tanks of radius 50 stand 130 apart, so 30 stays free between them.
    for (const at of [0, 1, 2])
      add(land, circle(130 + at * 130, h - 250, 50, 16), {
        lv: 2.4,
        style: 'w',
        wall: '#a8aca4',
        roof: 'd',
        roofC: '#b8bcb4',
        kind: 'tank',
      });
    fence(land, 26);
    path(land, [-w + 60, h - 110, w - 60, h - 110], 54);
  },
  park(land) {
    const { w, h } = land;
    land.city.ground.push({ t: 'lawn', ring: whole(land), bb: grown(ringBox(whole(land)), 8) });
    path(land, [0, -h, 0, h], 38);
    path(land, [-w, 0, w, 0], 38);
    path(land, oval(0, 0, w * 0.62, h * 0.62), 30, true);
    pave(land, circle(0, 0, 110));
    // The tests keep trees off the two straight paths, the oval one, the round paving and the
    // carousel, in that order. The oval is measured as a ratio: with w at 500 its half width is
    // 310, and 0.09 of that keeps about 28 clear on either side. Whoever moves a path or the
    // carousel must change its test too.
    grove(
      land,
      210,
      (x, y) =>
        Math.abs(x) > 50 &&
        Math.abs(y) > 50 &&
        Math.abs(Math.hypot(x / (w * 0.62), y / (h * 0.62)) - 1) > 0.09 &&
        Math.hypot(x, y) > 150 &&
        Math.hypot(x + 330, y - 330) > 160,
    );
    // Yards take city coordinates, so this point is converted by hand. It must match the clearing
    // left in the grove above.
    const [x, y] = inFrame(land, -330, 330);
    land.city.yards.push({ type: 'carousel', x, y, a: 0, color: '#c83a2a' });
    put(land, 'figure', 0, 0, 0.1);
    for (const at of [-250, -120, 120, 250]) put(land, 'bench', at, 34, 0.5);
    put(land, 'cart', 80, -150, 0.5);
    fence(land, 4);
  },
  opera(land) {
    const { w, h } = land;
    paveAll(land, '#97917f');
    const wall = { style: 'b', wall: '#e4dcc8', roofC: '#5c7468', kind: 'opera' };
    // The three parts meet edge to edge at -h + 250 and h - 480. The main part is 2h - 730 deep,
    // so h must be more than 365 or the outline turns inside out; h of 500 leaves 270.
    add(land, rectangle(-270, -h + 250, 270, h - 480), { ...wall, lv: 4, roof: 'p', name: 'Опера' });
    add(land, rectangle(-130, -h + 190, 130, -h + 250), { ...wall, lv: 6, roof: 'f' });
    add(land, rectangle(-170, h - 480, 170, h - 420), { ...wall, lv: 3, roof: 'f', wall: '#f0ead8' });
    for (const x of [-w + 70, w - 70]) for (let y = -h + 60; y < h - 60; y += 90) put(land, 'tree', x, y, 0.7);
    pave(land, circle(0, h - 230, 90), '#7c9cac');
    put(land, 'figure', 0, h - 230, 0.8);
    for (const x of [-190, 190]) put(land, 'bench', x, h - 230, 0.5, Math.PI / 2);
  },
  university(land) {
    const { h } = land;
    const wall = { style: 'b', wall: '#d4b078', roofC: '#5c5048', kind: 'university' };
    // A U of eight corners, open towards positive y: wings 140 wide and a back 170 deep, with the
    // court between them.
    const shape = [
      -470,
      -h + 120,
      470,
      -h + 120,
      470,
      h - 300,
      330,
      h - 300,
      330,
      -h + 290,
      -330,
      -h + 290,
      -330,
      h - 300,
      -470,
      h - 300,
    ];
    add(land, shape, { ...wall, lv: 5, roof: 'f', name: 'Университет' });
    add(land, rectangle(-90, -h + 110, 90, -h + 300), { ...wall, lv: 8, roof: 's', roofC: '#6c8074' });
    pave(land, rectangle(-325, -h + 295, 325, h - 20));
    grass(land, rectangle(-280, -h + 420, -60, h - 360));
    grass(land, rectangle(60, -h + 420, 280, h - 360));
    // Trees may stand outside the wings, beyond 500, or on the two lawns, 10 in from their sides
    // and 20 from their ends. The paving between stays open.
    grove(
      land,
      90,
      (x, y) => Math.abs(x) > 500 || (Math.abs(x) > 70 && Math.abs(x) < 270 && y > -h + 440 && y < h - 380),
    );
    put(land, 'figure', 0, h - 330, 0.3);
  },
  stadium(land) {
    const { w, h } = land;
    paveAll(land, '#7c776a');
    // The coloured oval is 70 larger than the grass each way, which leaves a track around the
    // field. The stands begin another 110 beyond it.
    pave(land, oval(0, 0, w - 210, h - 300), '#a05a44');
    grass(land, oval(0, 0, w - 280, h - 370));
    land.city.yards.push({ type: 'pitch', x: land.x, y: land.y, a: land.a, color: '#e8e8e0' });
    const stand = { lv: 1.6, style: 'w', roof: 'r', wall: '#8a8c88', roofC: '#3a6a94', kind: 'stand' };
    add(land, rectangle(-w + 260, -h + 70, w - 260, -h + 190), { ...stand, name: 'Трибуна' });
    add(land, rectangle(-w + 260, h - 190, w - 260, h - 70), { ...stand, roofC: '#b84a3a' });
    fence(land, 14);
  },
  garden(land) {
    const { w, h } = land;
    land.city.ground.push({ t: 'lawn', ring: whole(land), bb: grown(ringBox(whole(land)), 8) });
    // Four rows of two greenhouses. The left ones end at -100 and the right ones start at 80, so
    // the path along the middle stays open.
    for (let row = 0; row < 4; row++)
      for (const x of [-w + 90, 80])
        add(land, rectangle(x, -h + 110 + row * 210, x + w - 190, -h + 200 + row * 210), {
          lv: 1.2,
          style: 'w',
          roof: 'g',
          wall: '#a8c4b8',
          roofC: '#a0c8bc',
          kind: 'greenhouse',
        });
    path(land, [0, -h, 0, h], 44);
    // The last greenhouse ends at -h + 830, so trees begin 120 beyond it.
    grove(land, 90, (x, y) => Math.abs(x) > 40 && y > -h + 950);
    fence(land, 6);
  },
  dump(land) {
    const { w, h } = land;
    paveAll(land, '#6a604c');
    for (let at = 0; at < 26; at++) {
      const [x, y] = [(hash2(at, 1, 12) * 2 - 1) * (w - 130), (hash2(at, 2, 12) * 2 - 1) * (h - 150)];
      // Heaps centred near the path across the dump are left out rather than moved, so fewer than
      // 26 may appear.
      if (y > -60 && y < 60) continue;
      // A radius from 26 to 70 also sets the height: 45 gives exactly one level.
      const r = 26 + hash2(at, 3, 12) * 44;
      const heap = {
        lv: 0.5 + r / 90,
        style: 'w',
        roof: 'd',
        wall: '#5a4a38',
        roofC: RUST[at % RUST.length]!,
        kind: 'heap',
      };
      add(land, circle(x, y, r, 9), heap);
    }
    add(land, rectangle(-w + 60, -h + 60, -w + 190, -h + 130), {
      lv: 1,
      style: 'e',
      roof: 'p',
      wall: '#7a6a4c',
      roofC: '#58564e',
      kind: 'hut',
      name: 'Сторожка',
    });
    path(land, [-w, 0, w, 0], 64);
    path(land, [0, -h, 0, h], 64);
    // As with the carousel, the frame has to be applied here, since no helper does it for yards.
    for (const x of [-300, 260])
      land.city.yards.push({
        type: 'scrap',
        x: inFrame(land, x, 10)[0],
        y: inFrame(land, x, 10)[1],
        a: land.a,
        color: '#8a5a3a',
      });
  },
  freight(land) {
    const { w, h } = land;
    paveAll(land, '#6f6a60');
    const store = { style: 'c', wall: '#a8907a', roofC: '#5a5650', kind: 'store' };
    add(land, rectangle(-w + 70, -h + 80, w - 240, -h + 240), { ...store, lv: 2, roof: 'w', name: 'Пакгауз' });
    for (let track = 0; track < 4; track++) {
      const y = -h + 370 + track * 130;
      const line = [-w + 10, y, w - 10, y];
      land.city.ground.push({ t: 'rail', pts: placed(land, line), bb: grown(ringBox(placed(land, line)), 20) });
      for (let wagon = 0; wagon < 6; wagon++) {
        // Gaps in the trains. The land's x is part of the key, so freight blocks in different
        // places can have different ones.
        if (hash2(track, wagon, Math.round(land.x)) < 0.42) continue;
        // Six wagons at steps of 196 end 1216 from the left side, so w must be at least 608 for
        // the whole train to fit.
        const x = -w + 60 + wagon * 196;
        // Stepping by 5 per track shifts the colours: track 2, wagon 3 gives 13, and 13 modulo 6
        // picks the second colour.
        const paint = WAGONS[(track * 5 + wagon) % WAGONS.length]!;
        add(land, rectangle(x, y - 15, x + 176, y + 15), {
          lv: 1.2,
          style: 'w',
          roof: 'f',
          wall: paint,
          roofC: '#5e5a54',
          kind: 'wagon',
        });
      }
    }
    // Five boxes in the first row and four in the second; number 7 lands in column 2 of row 1.
    for (let at = 0; at < 9; at++) {
      const [x, y] = [-w + 110 + (at % 5) * 190, h - 240 + Math.floor(at / 5) * 100];
      add(land, rectangle(x, y, x + 120, y + 48), {
        lv: 0.9,
        style: 'w',
        roof: 'r',
        wall: WAGONS[at % 5]!,
        roofC: WAGONS[at % 5]!,
        kind: 'box',
      });
    }
  },
  boxes(land) {
    const { w, h } = land;
    paveAll(land, '#757064');
    for (let row = 0; row < 6; row++)
      for (let box = 0; box < 15; box++) {
        const [x, y] = [-w + 80 + box * 66, -h + 110 + row * 190];
        // Cuts the row to the block's width, keeping 60 free behind the last garage: with w at
        // 500, x may not pass 380, so at most 13 of the 15 fit.
        if (x > w - 120 || hash2(row, box, 21) < 0.06) continue;
        add(land, rectangle(x, y, x + 60, y + 66), {
          lv: 0.9,
          style: 'w',
          roof: 'f',
          wall: WAGONS[(row + box * 3) % WAGONS.length]!,
          roofC: '#6a655c',
          kind: 'garage',
        });
      }
  },
};
/**
 * These lists stand below the raisers that read them, which works because they are read only when
 * a raiser runs.
 */
const RUST = ['#8a5a3a', '#6c6258', '#7a4a34', '#5c6058', '#94704c'];
const WAGONS = ['#8a4a34', '#4c6a54', '#4a5c7a', '#8a7a4a', '#6a5a58', '#7a3a34'];
/**
 * Must keep at least five colours, one for each circus wagon.
 */
const PALE = ['#d8c070', '#b85a48', '#6a94a8', '#8aa870', '#c8a0b0'];

/**
 * Makes the frame from the corners, which run top left, top right, bottom right, bottom left; the
 * top side gives the angle. Of two opposite sides the shorter counts: 1000 above and 960 below
 * give a w of 480, so drawings stay close to the real outline.
 */
const landOf = (city: City, { quad }: Block): Land => {
  // Averages one coordinate of the four corners: 0 for x, 1 for y.
  const middle = (at: number) => (quad[at]! + quad[at + 2]! + quad[at + 4]! + quad[(at + 6) % 8]!) / 4;
  return {
    city,
    quad,
    x: middle(0),
    y: middle(1),
    a: Math.atan2(quad[3]! - quad[1]!, quad[2]! - quad[0]!),
    w: Math.min(dist(quad[0]!, quad[1]!, quad[2]!, quad[3]!), dist(quad[6]!, quad[7]!, quad[4]!, quad[5]!)) / 2,
    h: Math.min(dist(quad[0]!, quad[1]!, quad[6]!, quad[7]!), dist(quad[2]!, quad[3]!, quad[4]!, quad[5]!)) / 2,
  };
};

/** Woods around the last street, and grass down to the pond. */
function plantOutskirts(city: City): void {
  const { width, height } = size;
  // Each belt is a box and the distance between its trees; a larger distance makes a thinner wood.
  const belts: [Box, number][] = [
    [[-500, -500, width + 500, 545], 92],
    [[-500, 13430, width + 500, height + 500], 92],
    [[-500, 545, 415, 13430], 92],
    [[17490, 545, width + 500, 13430], 92],
    [[7555, 2070, 7830, 7395], 120],
    [[9700, 2070, 9960, 7395], 120],
    [[7830, 2070, 9700, 2200], 120],
  ];
  for (const [[x0, y0, x1, y1], apart] of belts) {
    const ring = rectangle(x0, y0, x1, y1);
    city.ground.push({ t: 'lawn', ring, bb: [x0, y0, x1, y1] });
    for (let y = y0 + 50; y < y1 - 30; y += apart)
      for (let x = x0 + 50; x < x1 - 30; x += apart) {
        // The hash keys come from the grid point, not from a counter, so changing one belt leaves
        // the trees of the others where they are.
        const [column, row] = [Math.round(x / 7), Math.round(y / 7)];
        // Moves a tree by up to 0.4 of the spacing each way, about 37 at 92, so that the grid does
        // not show.
        const [px, py] = [
          x + (hash2(column, row, 31) - 0.5) * apart * 0.8,
          y + (hash2(column, row, 32) - 0.5) * apart * 0.8,
        ];
        // Drops about a fifth of the trees at random, then those near water, roads, places, piers
        // or walls. Water is also tested 34 to the left and right, to keep crowns off it. A road
        // 100 wide with an sl of 20 keeps trees 86 from its line. Only the first two points of a
        // road are measured, so this relies on straight roads.
        const isFree =
          hash2(column, row, 33) < 0.8 &&
          !city.water.some(
            (water) => inRing(px, py, water) || inRing(px + 34, py, water) || inRing(px - 34, py, water),
          ) &&
          !city.roads.some(({ pts, w, sl }) => segDist(px, py, pts[0]!, pts[1]!, pts[2]!, pts[3]!) < w / 2 + sl + 16) &&
          !Object.values(city.places).some((place) => dist(place.x, place.y, px, py) < 90) &&
          !city.piers.some((pier) => dist(pier.x, pier.y, px, py) < 74) &&
          wallDistance(city, px, py, 34) > 32;
        if (isFree) city.props.push({ type: 'tree', x: px, y: py, a: 0, v: hash2(column, row, 34) });
      }
  }
}

/** What has a whole block to itself, and how places are found by what people call them. */
export const Sites = {
  // Estates come before the outskirts, because the trees there measure their distance to walls.
  place(city: City): void {
    for (const block of blocksOf()) {
      const { estate } = block;
      // Besides skipping both, this narrows the type to the keys that raisers has.
      if (!estate || estate === 'pond' || estate === 'boats') continue;
      raisers[estate](landOf(city, block));
      const box = ringBox(block.quad);
      // The area's name is what a reference with @ looks for.
      city.areas.push({ name: estate, bb: box, rings: [block.quad] });
    }
    plantOutskirts(city);
  },

  // Needs the city's net and its plays to be filled in already.
  apply(city: City): void {
    this.edgeBlocks(city);
  },

  // Takes a pair of latitude and longitude, # with a building's name, @ with an area's name, or
  // street names joined by ×. The first match wins where a name occurs twice, and null means
  // nothing was found.
  ref(city: City, reference: string | readonly [lat: number, lon: number]): [number, number] | null {
    if (typeof reference !== 'string') return city.fromGeo(...reference);
    const name = reference.slice(1);
    if (reference.startsWith('#')) {
      const building = city.buildings.find((one) => one.name === name);
      return building ? [building.cx, building.cy] : null;
    }
    if (reference.startsWith('@')) {
      const bb = city.areas.find((one) => one.name === name)?.bb;
      return bb ? [(bb[0] + bb[2]) / 2, (bb[1] + bb[3]) / 2] : null;
    }
    const streets = reference.split('×').map((street) => street.trim());
    const { nodes, segs } = city.net;
    // A node counts when each named street has an arm there. A single name without × therefore
    // matches any node on that street.
    const meeting = nodes.filter(({ arms }) =>
      streets.every((street) => arms.some(({ seg }) => segs[seg]!.name === street)),
    );
    const [first] = meeting;
    if (!first) return null;
    // One junction may consist of several nodes, so those within 60 M of the first are averaged: x
    // of 100 and 120 gives 110. The first is always among them, so the division is never by zero.
    const near = meeting.filter(({ x, y }) => dist(x, y, first.x, first.y) <= 60 * M);
    const mean = (axis: keyof Spot) => near.reduce((sum, node) => sum + node[axis], 0) / near.length;
    return [mean('x'), mean('y')];
  },

  /** Where a street leaves the city, blocks lie across it. */
  edgeBlocks(city: City): void {
    for (const { x, y, arms } of city.net.nodes) {
      const [arm] = arms;
      // Only nodes with a single arm are street ends.
      if (!arm || arms.length !== 1) continue;
      const { ux, uy, hw } = arm;
      // Looks 2 M past the end, against the direction of the arm, for ground outside all plays.
      const isOutside = !city.plays.some((ring) => inRing(x - ux * 2 * M, y - uy * 2 * M, ring));
      const isAtEdge = city.plays.some((ring) => {
        for (let at = 0; at < ring.length; at += 2) {
          const next = (at + 2) % ring.length;
          if (segDist(x, y, ring[at]!, ring[at + 1]!, ring[next]!, ring[next + 1]!) <= 6 * M) return true;
        }
        return false;
      });
      // A dead end well inside the city passes neither test and stays open.
      if (!isOutside && !isAtEdge) continue;
      const a = Math.atan2(uy, ux) + Math.PI / 2;
      // Blocks go across the street every 3.6 M, 1.5 M in from either side and 2 M along the arm.
      // With hw at 6 M they stand at -4.5, -0.9 and 2.7 M; below 1.5 M there are none.
      for (let v = -hw + 1.5 * M; v <= hw - 1.5 * M; v += 3.6 * M)
        city.props.push({ type: 'block', x: x + 2 * M * ux - v * uy, y: y + 2 * M * uy + v * ux, a, v: 0 });
    }
  },
};
