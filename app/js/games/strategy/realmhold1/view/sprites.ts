/*
 * Draws what stands on the map, plus the small frame, flag and button helpers. Simple figures go
 * straight onto the caller's pen as rectangles, placed from the tile's top left corner. Objects
 * and towns are richer: they are composed with a `Brush` on a canvas of their own, outlined, and
 * requested from a store by key. Ownership stays out of those stored pictures; for towns the flag
 * is added afterwards on the caller's pen. Within a figure the order of calls is the depth, later
 * shapes covering earlier ones.
 */
import { crisp, Pictures, paint } from '#kits/games/pictures.ts';
import type { FactionId, Hero, MapObject, Mine, ObjectType, ResourceKey, Town } from '../rules/types.ts';
import { PLAYER_COLOURS, RESOURCES } from '../tables/constants.ts';
import { Brush, tone } from './brush.ts';

type Pen = CanvasRenderingContext2D;

/**
 * Null and undefined are turned into a string key before the lookup, and any key without an entry
 * ends at the neutral grey.
 */
export const colourOf = (owner: string | null | undefined): string => PLAYER_COLOURS[owner ?? ''] ?? '#b8b0a0';

export function fillRect(pen: Pen, x: number, y: number, width: number, height: number, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
}

/** A frame with a light and a dark edge. */
export function strokeBevel(
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  light: string,
  dark: string,
): void {
  fillRect(pen, x, y, width, 1, light);
  fillRect(pen, x, y, 1, height, light);
  // The dark edges come last and so own the bottom left and top right corners. All four lie inside
  // the rectangle: for a height of 10 the lower one is row 9.
  fillRect(pen, x, y + height - 1, width, 1, dark);
  fillRect(pen, x + width - 1, y, 1, height, dark);
}

export function drawFlag(pen: Pen, owner: string | null, x: number, y: number): void {
  // The given point is the top of the pole; the cloth hangs to its right, and the whole flag takes
  // 8 by 10 pixels.
  fillRect(pen, x, y, 1, 10, '#2c2018');
  fillRect(pen, x + 1, y, 7, 5, colourOf(owner));
  fillRect(pen, x + 1, y, 7, 1, 'rgba(255,255,255,0.35)');
}

export function drawMineOnMap(pen: Pen, mine: Pick<Mine, 'res' | 'owner'>, x: number, y: number): void {
  fillRect(pen, x + 4, y + 10, 24, 18, '#5a4634');
  fillRect(pen, x + 8, y + 14, 16, 14, '#1a1410');
  fillRect(pen, x + 6, y + 10, 20, 3, '#8b5a2b');
  // Paints the ore inside the dark mouth, so it has to follow it. A resource without an entry in
  // the table is shown as gold.
  fillRect(pen, x + 11, y + 19, 10, 7, (RESOURCES[mine.res] ?? RESOURCES.gold).color);
  drawFlag(pen, mine.owner, x + 4, y + 2);
}

export function drawBoat(pen: Pen, x: number, y: number, owner: string | null = null): void {
  const b = new Brush(pen);
  pen.save();
  // Lets the shapes below use plain tile coordinates; the matching restore gives the caller its
  // origin back.
  pen.translate(x, y);
  b.box('#5a3a20', 15, 4, 2, 18);
  b.shape('#f0e8d4', [17, 5], [27, 17], [17, 18]);
  // The owner's colour is a second sail left of the mast. An ownerless boat carries just the pale
  // one.
  if (owner) b.shape(colourOf(owner), [15, 5], [7, 17], [15, 18]);
  // The hull starts at row 20 and covers the foot of the mast, which runs down to 22.
  b.shape('#5e3e28', [3, 20], [29, 20], [25, 28], [7, 28]);
  b.box('#8b5a2b', 3, 20, 26, 2);
  pen.restore();
}

export function drawHeroOnMap(
  pen: Pen,
  hero: Pick<Hero, 'owner' | 'inBoat'>,
  x: number,
  y: number,
  isSelected = false,
): void {
  // Aboard, the boat replaces horse and rider entirely, and its coloured sail takes over the task
  // of the flag. The selection frame below applies to both cases.
  if (hero.inBoat) drawBoat(pen, x, y, hero.owner);
  else {
    fillRect(pen, x + 6, y + 17, 18, 9, '#7a5236');
    fillRect(pen, x + 21, y + 13, 6, 7, '#5e3e28');
    fillRect(pen, x + 7, y + 25, 3, 5, '#442c1c');
    fillRect(pen, x + 19, y + 25, 3, 5, '#442c1c');
    fillRect(pen, x + 11, y + 8, 8, 10, colourOf(hero.owner));
    fillRect(pen, x + 13, y + 4, 5, 5, '#eac296');
    drawFlag(pen, hero.owner, x + 4, y + 3);
  }
  if (!isSelected) return;
  pen.strokeStyle = '#ffe066';
  pen.lineWidth = 2;
  // A 2-pixel line is centred on its path, so an inset of 1 fills the outermost two pixels without
  // leaving the 32-pixel tile.
  pen.strokeRect(x + 1, y + 1, 30, 30);
}

export function drawButton(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  label: string,
  isActive = false,
  isDisabled = false,
): void {
  // Disabled is tested before active, here and for the label, so a button with both flags looks
  // disabled.
  fillRect(pen, x, y, w, h, isDisabled ? '#3a342e' : isActive ? '#7a5834' : '#523c26');
  strokeBevel(pen, x, y, w, h, isDisabled ? '#686058' : '#e8d098', '#1c140e');
  pen.font = 'bold 11px Tahoma, "Orvane Interface", sans-serif';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = isDisabled ? '#888078' : isActive ? '#ffe888' : '#f6e8c8';
  // The last argument is a maximum width: on a button 80 wide, a label over 74 pixels is squeezed
  // instead of running across the frame.
  pen.fillText(label, x + Math.floor(w / 2), y + Math.floor(h / 2), w - 6);
  // The pen belongs to the caller, and text drawn later may count on the default alignment. Font
  // and fill colour are left changed.
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
}

// ── Places ──

const gem = (b: Brush, colour: string, x: number, y: number, size: number) => {
  // `x` and `y` mark the widest point, not the centre. Size 5 at (16, 23) spans columns 11 to 21
  // and rows 15 to 28; the left half is then repainted lighter.
  b.shape(colour, [x - size, y], [x, y - size * 1.6], [x + size, y], [x, y + size]);
  b.shape(tone(colour, 1.5), [x - size, y], [x, y - size * 1.6], [x, y + size]);
};

/**
 * Heaps are built from back to front, so the last item in a list is the one lying in front.
 */
const goods: Readonly<Record<ResourceKey, (b: Brush) => void>> = {
  gold: (b) => {
    for (const [x, y] of [
      [11, 26],
      [20, 26],
      [15.5, 22],
      [16, 27.5],
    ] as const)
      b.ball('#f0c030', x, y, 5, 3);
  },
  wood: (b) => {
    for (const [x, y] of [
      [6, 26],
      [8, 21.5],
      [6.5, 17],
    ] as const) {
      b.block('#9a6430', x, y, 19, 4);
      // The pale oval sits on the right end of the log, 19 pixels along, as its cut face.
      b.oval('#e0b070', x + 19, y + 2, 1.8, 2.2);
    }
  },
  stone: (b) => {
    b.ball('#9aa0a8', 11, 25, 6, 4.6);
    b.ball('#b0b4bc', 21, 26, 6, 4);
    b.ball('#a4a8b0', 16, 20, 5, 4);
  },
  amber: (b) => {
    gem(b, '#f08020', 11, 25, 4);
    gem(b, '#ffa040', 21, 25, 4.4);
    gem(b, '#e87010', 16, 21, 4);
  },
  salt: (b) => {
    b.shape('#f4f4fc', [5, 29], [16, 14], [27, 29]);
    b.shape('#c8cce0', [16, 14], [27, 29], [17, 29]);
  },
  quartz: (b) => {
    gem(b, '#a860e0', 10, 26, 3.4);
    gem(b, '#c488f4', 16, 23, 5);
    gem(b, '#9850d0', 22, 26, 3.4);
  },
};

/**
 * Spreads the columns so that the first begins at `from` and the last, 3 wide, ends at `to`; all
 * of them stand on row 27. From 5 to 27 with four columns, the left edges are 5, 11.3, 17.7 and
 * 24. At least two are needed, as a single one would divide zero by zero.
 */
const columns = (b: Brush, colour: string, from: number, to: number, top: number, count: number) => {
  for (let at = 0; at < count; at++) b.block(colour, from + ((to - from - 3) * at) / (count - 1), top, 3, 27 - top);
};

/**
 * The type demands an entry for each object kind except monsters and piles, so a new kind does not
 * compile until it has a drawing. Coordinates are those of a 32-pixel tile.
 */
const places: Readonly<
  Record<Exclude<ObjectType, 'monster' | 'pile'>, (b: Brush, object: Partial<MapObject>) => void>
> = {
  chest: (b) => {
    b.block('#8a5424', 6, 18, 20, 11);
    b.shape('#a86c30', [5, 18], [8, 12], [24, 12], [27, 18]);
    b.box('#e0b840', 6, 18, 20, 2);
    b.box('#e0b840', 14, 16, 4, 6);
    b.box('#40240c', 15.4, 19, 1.4, 2);
  },
  artifact: (b) => {
    b.block('#706878', 9, 24, 14, 6);
    b.block('#8c8494', 11, 21, 10, 4);
    gem(b, '#ff5878', 16, 15, 5);
    b.line('#fff4b0', 1.2, [16, 1], [16, 4]);
    b.line('#fff4b0', 1.2, [7, 8], [9.5, 10]);
    b.line('#fff4b0', 1.2, [25, 8], [22.5, 10]);
  },
  demon_cave: (b) => {
    b.shape('#5c3830', [1, 30], [6, 12], [15, 4], [25, 9], [31, 30]);
    b.shape('#7c4c40', [1, 30], [6, 12], [15, 4], [14, 30]);
    // The opening must precede the two glowing eyes, which would otherwise vanish beneath it.
    b.shape('#180808', [8, 30], [10, 18], [16, 14], [22, 18], [24, 30]);
    b.oval('#ff6020', 13, 21, 1.8, 1.2);
    b.oval('#ff6020', 19, 21, 1.8, 1.2);
    b.shape('#e8dcc0', [6, 12], [2, 4], [10, 9]);
    b.shape('#e8dcc0', [25, 9], [30, 2], [28, 14]);
  },
  sphinx: (b) => {
    b.block('#d0a860', 3, 21, 26, 9);
    b.block('#c09850', 20, 25, 11, 5);
    b.ball('#dcb46c', 9, 20, 7, 5);
    b.shape('#4c7cb8', [13, 14], [16, 3], [26, 3], [29, 18], [24, 18], [15, 18]);
    b.box('#e8c060', 14, 9, 14, 1.6);
    b.box('#e8c060', 14, 13, 14, 1.6);
    // The face goes over the headdress and its bands, leaving them visible only around it.
    b.ball('#e8c484', 22, 10, 4.6, 5);
    b.line('#40280c', 1, [20, 9], [21.6, 9]);
    b.line('#40280c', 1, [23.6, 9], [25.2, 9]);
    b.line('#40280c', 0.9, [21, 12.6], [24.6, 12]);
  },
  well: (b) => {
    b.box('#6a4424', 7, 8, 2, 14);
    b.box('#6a4424', 23, 8, 2, 14);
    b.shape('#b04830', [3, 11], [16, 2], [29, 11]);
    // The stone ring is drawn after the posts and hides their feet, so the roof seems to rise from
    // inside it.
    b.block('#98a0a8', 6, 20, 20, 10);
    b.oval('#3c80c0', 16, 20.6, 9, 2.6);
    b.line('#d8c8a0', 1, [16, 9], [16, 18]);
    b.box('#8a5a30', 14, 16, 4, 3.4);
  },
  temple: (b) => {
    // A dark backdrop, laid first, is what shows between the columns.
    b.box('#40485c', 6, 14, 20, 13);
    columns(b, '#f0ece0', 5, 27, 13, 4);
    b.block('#dcd8cc', 3, 27, 26, 3);
    b.shape('#e8e4d8', [2, 13], [16, 4], [30, 13]);
    b.oval('#f0c040', 16, 10, 2);
  },
  fountain: (b) => {
    b.ball('#a8b0b8', 16, 26, 13, 4.6);
    b.oval('#58a8e0', 16, 25, 10.4, 2.8);
    // Comes after the water so that the pillar stands in the basin instead of sinking under it.
    b.block('#b8c0c8', 14, 12, 4, 13);
    b.ball('#b8c0c8', 16, 13, 6, 2);
    b.line('#c8ecff', 1.6, [16, 11], [16, 4]);
    b.line('#c8ecff', 1.4, [15, 5], [10, 7], [7, 15]);
    b.line('#c8ecff', 1.4, [17, 5], [22, 7], [25, 15]);
  },
  wreck: (b) => {
    b.shape('#5a4030', [3, 24], [8, 14], [25, 18], [29, 27], [7, 29]);
    b.shape('#7a5840', [3, 24], [8, 14], [17, 16], [15, 28]);
    b.line('#7a5840', 2, [14, 17], [18, 3]);
    b.shape('#c8bca0', [18, 4], [27, 9], [17, 12]);
    b.oval('#201410', 19, 23, 3, 2.4);
    b.line('#a8d8f0', 1.2, [1, 29], [10, 30], [20, 29], [31, 30]);
  },
  obelisk: (b) => {
    b.block('#686878', 8, 26, 16, 4);
    b.shape('#585868', [12, 26], [13, 6], [16, 1], [19, 6], [20, 26]);
    // Repeats the left half of the silhouette in a lighter tone, which gives a flat shape two
    // faces. The mill aside, most tall figures here are shaded this way, so both outlines must be
    // changed together.
    b.shape('#787890', [12, 26], [13, 6], [16, 1], [16, 26]);
    for (const y of [10, 14, 18, 22]) b.box('#f0d060', 14.4, y, 3, 1);
  },
  lighthouse: (b) => {
    b.ball('#8a8c80', 16, 28, 12, 3.4);
    b.shape('#f4f0e8', [11, 28], [13, 9], [19, 9], [21, 28]);
    // The corners of the band follow the tower's taper; straight sides would stick out at the top
    // or leave gaps below.
    b.shape('#d04030', [11.8, 21], [12.5, 15], [19.5, 15], [20.2, 21]);
    b.block('#3c4450', 12, 4, 8, 5);
    b.box('#ffe880', 13.4, 5, 5.2, 3.4);
    b.shape('#d04030', [11, 4], [16, 0], [21, 4]);
  },
  mill: (b) => {
    b.shape('#e0d4b8', [9, 30], [11, 12], [21, 12], [23, 30]);
    b.shape('#a85030', [9, 12], [16, 5], [23, 12]);
    b.box('#6a4424', 13.6, 23, 5, 7);
    for (const [x, y] of [
      [5, 2],
      [27, 4],
      [26, 24],
      [5, 22],
    ] as const) {
      b.line('#6a4424', 1.4, [16, 13], [x, y]);
      // The cloth covers only the outer half of an arm, from its midpoint to its tip. For the tip
      // at (5, 2) it starts at (10.5, 7.5).
      b.line('#f4ecd8', 3, [(16 + x) / 2, (13 + y) / 2], [x, y]);
    }
    // Last, to cover the spot where the four arms cross.
    b.oval('#40280c', 16, 13, 1.6);
  },
  stone: (b) => {
    b.shape('#78889c', [7, 30], [8, 10], [13, 5], [22, 7], [25, 30]);
    b.shape('#98a8bc', [7, 30], [8, 10], [13, 5], [15, 30]);
    for (const [x, y, width] of [
      [12, 12, 9],
      [11, 16, 10],
      [12, 20, 8],
    ] as const)
      b.box('#d8f4ff', x, y, width, 1.2);
  },
  shrine: (b) => {
    b.block('#8c6ca8', 7, 14, 18, 16);
    b.shape('#c08830', [3, 15], [16, 3], [29, 15]);
    b.shape('#2c1838', [12, 30], [12, 21], [16, 17], [20, 21], [20, 30]);
    b.oval('#80f0e0', 16, 24, 2);
    b.line('#f0d060', 1.4, [16, 3], [16, 0]);
  },
  camp: (b, { unit }) => {
    b.shape('#b87840', [2, 30], [15, 8], [28, 30]);
    b.shape('#d89c5c', [2, 30], [15, 8], [13, 30]);
    b.shape('#3c2414', [11, 30], [15, 17], [19, 30]);
    b.line('#5a3a20', 1.4, [15, 8], [15, 2]);
    b.shape(unit ? '#f0c040' : '#c03428', [15, 2], [22, 4], [15, 6]);
    b.ball('#e07020', 26, 28, 2.6, 2);
  },
  signpost: (b) => {
    b.block('#7a5028', 14.6, 10, 3, 20);
    b.shape('#c89858', [5, 7], [24, 7], [28, 11], [24, 15], [5, 15]);
    b.box('#6a4420', 8, 9.6, 13, 1);
    b.box('#6a4420', 8, 12, 9, 1);
  },
  flotsam: (b) => {
    b.block('#9a6430', 6, 17, 10, 8);
    b.ball('#a87038', 21, 21, 6, 4.6);
    b.box('#5a3a20', 18, 18, 1.4, 7);
    b.line('#a8d8f0', 1.4, [2, 27], [10, 25.6], [18, 27], [29, 25.6]);
  },
};

const pictures = new Pictures(200);

export const objectPicture = (object: Partial<MapObject> & Pick<MapObject, 'type'>): HTMLCanvasElement =>
  pictures.get(`${object.type} ${object.res ?? ''}`, () =>
    crisp(
      paint(34, 34, (pen) => {
        // The extra pixel on every side is room for the outline. A caller that wants the drawing
        // aligned with its tile has to place the picture one pixel up and to the left.
        pen.translate(1, 1);
        const b = new Brush(pen);
        // A pile without a resource is drawn as gold. A monster matches neither branch and leaves
        // the canvas empty.
        if (object.type === 'pile') goods[object.res ?? 'gold'](b);
        else if (object.type !== 'monster') places[object.type](b, object);
      }),
      { outline: '#1c120c' },
    ),
  );

// ── Towns on the map: three tiles wide, the gate at the foot ──

export const roofs: Readonly<
  Record<FactionId, readonly [wall: string, roof: string, shape: 'spike' | 'leaf' | 'tent' | 'slab' | 'heap' | 'dome']>
> = {
  knight: ['#b8bcc4', '#3c62b4', 'spike'],
  wood: ['#8a6440', '#4c963a', 'leaf'],
  steppe: ['#d8b480', '#c05828', 'tent'],
  parish: ['#787088', '#483c60', 'slab'],
  mire: ['#7c7450', '#6a8a34', 'heap'],
  guild: ['#b87c50', '#58a088', 'dome'],
};

/**
 * `y` is the foot of the tower and the body grows upward from it; the roof then goes above
 * `height`, by an amount that depends on the width.
 */
export function tower(b: Brush, faction: FactionId, x: number, y: number, width: number, height: number): void {
  const [wall, roof, shape] = roofs[faction];
  b.block(wall, x, y - height, width, height);
  b.box('#281c14', x + width / 2 - 1, y - height + 4, 2, 4);
  const [middle, top] = [x + width / 2, y - height];
  // Roofs are scaled by the width and overhang the wall. A spike on a tower 20 wide, 30 high, with
  // its foot at 50, starts at row 20 and ends at row -8.
  if (shape === 'spike') b.shape(roof, [x - 2, top], [middle, top - width * 1.4], [x + width + 2, top]);
  else if (shape === 'tent')
    b.shape(
      roof,
      [x - 4, top + 2],
      [middle - 2, top - width * 0.8],
      [middle + 2, top - width * 0.8],
      [x + width + 4, top + 2],
    );
  else if (shape === 'slab') {
    b.shape(
      roof,
      [x - 2, top],
      [x, top - width * 0.9],
      [middle, top - width * 1.7],
      [x + width, top - width * 0.9],
      [x + width + 2, top],
    );
  } else if (shape === 'dome') {
    b.ball(roof, middle, top, width * 0.62, width * 0.6);
    b.line('#f0d070', 1, [middle, top - width * 0.6], [middle, top - width]);
  } else b.ball(roof, middle, top - 1, width * 0.85, width * (shape === 'leaf' ? 0.8 : 0.5));
}

export const townPicture = (faction: FactionId, hasCastle: boolean): HTMLCanvasElement =>
  pictures.get(`town ${faction} ${hasCastle}`, () =>
    crisp(
      paint(98, 92, (pen) => {
        // Fifteen rows are kept free above because roofs rise past row 0. The tallest, a slab on
        // the 20-wide keep, reaches 20 - 34 = -14, which is row 1 of the canvas.
        pen.translate(1, 15);
        const b = new Brush(pen);
        const [wall] = roofs[faction];
        if (hasCastle) {
          // The keep and inner towers come before the wall, so it hides their feet and they appear
          // to stand behind it.
          tower(b, faction, 38, 50, 20, 30);
          tower(b, faction, 24, 56, 13, 26);
          tower(b, faction, 60, 56, 13, 26);
          b.block(wall, 8, 52, 80, 22);
          // Ten battlements, 5 wide with gaps of 3, dip one row into the wall so that no seam
          // shows.
          for (let x = 8; x < 88; x += 8) b.block(wall, x, 48, 5, 5);
          // The corner towers follow the wall and cover both of its ends.
          tower(b, faction, 3, 74, 14, 34);
          tower(b, faction, 79, 74, 14, 34);
        } else {
          tower(b, faction, 14, 70, 20, 12);
          tower(b, faction, 62, 70, 20, 12);
          tower(b, faction, 36, 62, 24, 16);
          b.block(tone(wall, 0.9), 34, 58, 28, 16);
        }
        // Shared by both forms of the town. The gate is centred on column 48, the middle of the
        // second of three tiles.
        b.shape('#20140c', [40, 75], [40, 63], [44, 58], [52, 58], [56, 63], [56, 75]);
        for (const x of [43, 48, 53]) b.line('#8a6a44', 1, [x, 60], [x, 75]);
      }),
      { outline: '#1c120c' },
    ),
  );

/** `x` and `y` are those of the gate's tile. */
export function drawTownOnMap(
  pen: Pen,
  town: Pick<Town, 'faction' | 'owner' | 'buildings'>,
  x: number,
  y: number,
): void {
  // The offsets include the picture's margins: column 32 lands on `x`, and the gate's foot at row
  // 75 lands on `y + 32`, the lower edge of its tile. Only the castle changes the picture, so
  // other buildings need no redraw.
  pen.drawImage(townPicture(town.faction, Boolean(town.buildings.castle)), x - 33, y - 58);
  // Drawn live, so towns of one faction share a picture whoever owns them. The height follows the
  // roof: without a castle the pole starts 18 pixels lower, over the smaller hall.
  drawFlag(pen, town.owner, x + 15, y - (town.buildings.castle ? 58 : 40));
}
