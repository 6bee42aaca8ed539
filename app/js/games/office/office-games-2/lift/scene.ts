/*
 * Paints the backdrop of the lift game: the room with its wall, windows, furniture and floor, then
 * the lift and the bar that shows the time. Nothing is stored between frames; whatever varies is
 * drawn anew from generators seeded by place and level, so it looks the same each time the camera
 * comes by. World positions turn into screen positions by taking the camera off, and the share of
 * time gone drives the sky, the lit windows and the clock. Painting goes from back to front, so
 * the order of the calls decides what covers what.
 */
import { fillDisc, filler } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { centred, uiFont } from '../../kit/game-message.ts';
import { FLOOR_Y, HEIGHT, WIDTH } from './things.ts';

type Context = CanvasRenderingContext2D;
type Fill = ReturnType<typeof filler>;
type Triple = readonly [number, number, number];

/** Wall, its lower half, and the floor: floors of the house differ. */
const colours = [
  ['#e2dac4', '#c4b896', '#5a7088'],
  ['#d4dee0', '#a8bcc2', '#7a5c58'],
  ['#e4d4cc', '#c4a498', '#5c6c5c'],
  ['#d8e0cc', '#aabc98', '#6c6088'],
  ['#dcd6e4', '#b2a8c4', '#4c6c74'],
  ['#e8dcb8', '#ccb888', '#74544c'],
] as const;

/**
 * The wall is split into stretches of this many world pixels, and each holds one window, door or
 * piece of furniture.
 */
const bay = 150;
/**
 * Each entry holds the colour at the top and at the bottom of the sky, as numbers so that they can
 * be blended. They run from day to night, evenly spread over the time.
 */
const skies: readonly (readonly [Triple, Triple])[] = [
  [
    [96, 158, 216],
    [214, 234, 246],
  ],
  [
    [104, 120, 190],
    [250, 196, 130],
  ],
  [
    [52, 44, 96],
    [216, 104, 96],
  ],
  [
    [18, 20, 52],
    [70, 52, 100],
  ],
];

/** The sky at a part of the last hour of work. */
function skyAt(part: number, edge: 0 | 1): string {
  // Staying under 1 keeps the entry after `at` within the list. With four skies a part of 0.5
  // gives 1.5, halfway from the second to the third: the top edge becomes rgb(78,82,143).
  const at = Math.min(0.999, Math.max(0, part)) * (skies.length - 1);
  const [from, to] = [skies[Math.floor(at)]![edge], skies[Math.floor(at) + 1]![edge]];
  return `rgb(${from.map((value, index) => Math.round(value + (to[index]! - value) * (at % 1))).join(',')})`;
}

export interface Scenery {
  camera: number;
  level: number;
  /** How much of the time has gone, from 0 to 1. */
  gone: number;
  liftX: number;
}

export function drawRoom(context: Context, { camera, level, gone, liftX }: Scenery): void {
  const box = filler(context);
  // Levels count from 1 and the six sets go round, so level 7 looks like level 1 again.
  const [wall, panel, carpet] = colours[(level - 1) % colours.length]!;
  box(wall, 0, 0, WIDTH, FLOOR_Y);
  box(panel, 0, FLOOR_Y - 74, WIDTH, 74);
  box('rgba(255,255,255,0.45)', 0, FLOOR_Y - 76, WIDTH, 2);
  box('rgba(0,0,0,0.22)', 0, FLOOR_Y - 74, WIDTH, 1);
  const firstBay = Math.floor(camera / bay) - 1;
  for (let index = firstBay; index * bay < camera + WIDTH; index++) {
    const x = Math.round(index * bay - camera);
    box('rgba(0,0,0,0.07)', x, 22, 2, FLOOR_Y - 22);
    // Bays that come near the lift stay bare, including the room for its call panel on the left.
    // With `liftX` 2400 these are bays 15 and 16, from 2250 to 2550.
    if (index * bay + bay > liftX - 60 && index * bay < liftX + 110) continue; // The lift has this wall for itself.
    drawBay(context, box, index, x, level, camera, gone);
  }
  // The veil has to follow the bays and precede lamps and floor, which keep their full colours.
  // The alpha must go back to 1, or all that is painted later would be pale too.
  context.globalAlpha = 0.24; // What can be stood on must stand out from what only hangs there.
  box(wall, 0, 22, WIDTH, FLOOR_Y - 22);
  context.globalAlpha = 1;
  box('#fffbe0', 0, 22, WIDTH, 4);
  // The remainder lets the row of lamps slide with the camera and start at most 200 pixels left of
  // the screen, where a lamp is still wholly hidden.
  for (let lamp = -(camera % 200); lamp < WIDTH; lamp += 200) {
    box('#ffffff', lamp + 40, 24, 70, 5);
    box('rgba(255,255,220,0.16)', lamp + 20, 29, 110, 10);
  }
  box('#5a4c3c', 0, FLOOR_Y - 6, WIDTH, 6);
  box(carpet, 0, FLOOR_Y, WIDTH, HEIGHT - FLOOR_Y);
  box('rgba(255,255,255,0.18)', 0, FLOOR_Y, WIDTH, 2);
  for (let tile = -(camera % 60) - 60; tile < WIDTH + 60; tile += 60) {
    context.fillStyle = 'rgba(0,0,0,0.13)';
    context.beginPath();
    // The lower edge is pushed away from the middle of the screen, which gives depth: a tile at 0
    // leans 54 pixels to the left, one at 600 as much to the right.
    const lean = (tile - WIDTH / 2) * 0.18;
    // On an empty path the first `lineTo` merely sets the starting point, so no `moveTo` is
    // needed.
    for (const [x, y] of [
      [tile, FLOOR_Y + 2],
      [tile + 30, FLOOR_Y + 2],
      [tile + 36 + lean, HEIGHT],
      [tile + lean, HEIGHT],
    ] as const)
      context.lineTo(x, y);
    context.fill();
  }
}

function drawBay(context: Context, box: Fill, index: number, x: number, level: number, camera: number, gone: number) {
  // The seed depends on bay and level alone. The numbers are used up in a fixed order, first the
  // kind, then the details, then the plant, so an extra draw in between changes how the rooms
  // look.
  const random = mulberry32(index * 977 + level * 31 + 5);
  const kind = Math.floor(random() * 7);
  // Even bays get a window whatever the kind is, odd ones for kind 0. Kinds 1 and 6 both give a
  // door, which makes doors twice as frequent as the other things.
  if (index % 2 === 0 || kind === 0) drawWindow(context, box, x + 18, index, camera, gone);
  else if (kind === 1) drawDoor(context, box, x + 48, level, index);
  else if (kind === 2) drawBoard(box, x + 26, random);
  else if (kind === 3) drawClock(context, x + 75, gone);
  else if (kind === 4) drawCooler(box, x + 60);
  else if (kind === 5) drawFolders(box, x + 26, random);
  else drawDoor(context, box, x + 48, level, index);
  if (index % 2 === 0 && random() < 0.6) drawPlant(context, box, x + 124);
}

function drawWindow(context: Context, box: Fill, x: number, index: number, camera: number, gone: number): void {
  const [y, width, height] = [44, 96, 108];
  box('#8c8470', x - 5, y - 5, width + 10, height + 10);
  // Houses are painted past the edges of the window, and the clip cuts them off. It lasts until
  // `restore`, so the frame bars and the blind have to come after that.
  context.save();
  context.beginPath();
  context.rect(x, y, width, height);
  context.clip();
  const sky = context.createLinearGradient(0, y, 0, y + height);
  sky.addColorStop(0, skyAt(gone, 0));
  sky.addColorStop(1, skyAt(gone, 1));
  context.fillStyle = sky;
  context.fillRect(x, y, width, height);
  const far = camera * 0.35; // Houses across the street pass by more slowly.
  // Houses are numbered along the whole street, not per window, so neighbouring windows show parts
  // of one view. The loop starts a house early to cover the left edge.
  for (let house = Math.floor((x + far) / 34) - 1; house * 34 - far < x + width; house++) {
    const houseX = Math.round(house * 34 - far);
    // Seeding by house number keeps its height and windows the same while it moves across.
    const random = mulberry32(house * 131 + 7);
    const top = y + 34 + random() * 48;
    box(`rgba(40,44,72,${0.35 + 0.5 * gone})`, houseX, top, 32, height);
    for (let windowY = top + 5; windowY < y + height; windowY += 8) {
      for (let column = 0; column < 3; column++) {
        // Each window meets the same random number in every frame while the limit climbs from 0.15
        // to 0.7, so lights come on one by one and do not flicker.
        if (random() < 0.15 + 0.55 * gone) box('rgba(255,224,130,0.85)', houseX + 5 + column * 9, windowY, 4, 4);
      }
    }
  }
  context.restore();
  box('#8c8470', x + width / 2 - 2, y, 4, height);
  box('#8c8470', x, y + 38, width, 3);
  box('#a8a08a', x - 8, y + height + 4, width + 16, 5);
  const blind = [0, 14, 26][index % 3]!;
  for (let slat = 0; slat < blind; slat += 4) box('rgba(244,240,226,0.9)', x, y + slat, width, 3);
}

function drawDoor(context: Context, box: Fill, x: number, level: number, index: number): void {
  const top = FLOOR_Y - 128;
  box('#6a5038', x - 5, top - 5, 66, 133);
  box('#a47c50', x, top, 56, 128);
  for (const [panelY, height] of [
    [top + 10, 46],
    [top + 66, 50],
  ] as const) {
    box('#8a6440', x + 8, panelY, 40, height);
    box('#b48c60', x + 10, panelY + 2, 36, height - 4);
  }
  box('#e8d070', x + 46, top + 64, 5, 5);
  box('#f4f0e0', x + 14, top + 16, 28, 14);
  context.fillStyle = '#303030';
  context.font = uiFont(11);
  context.textBaseline = 'alphabetic';
  // Door numbers fall as the levels go up: bay 5 on level 1 shows 1806, on level 2 it shows 1706.
  // From level 18 on they stay in the hundreds. `Math.abs` is there because a bay left of the
  // start has a negative index.
  centred(context, String((19 - Math.min(18, level)) * 100 + (Math.abs(index) % 90) + 1), x + 28, top + 27);
}

function drawBoard(box: Fill, x: number, random: () => number): void {
  box('#7a5430', x, 62, 100, 70);
  box('#c89a60', x + 3, 65, 94, 64);
  for (let note = 0; note < 6; note++) {
    // Notes hang in two rows of three, each shifted a little by the bay's own generator, so they
    // stay put from frame to frame.
    const [noteX, noteY] = [x + 8 + (note % 3) * 30 + random() * 6, 70 + Math.floor(note / 3) * 30 + random() * 5];
    box(['#ffffff', '#fff2a0', '#c8e4ff', '#ffd0d0'][Math.floor(random() * 4)]!, noteX, noteY, 22, 22);
    box('#c8322a', noteX + 9, noteY - 1, 4, 4);
    for (let line = 0; line < 3; line++) box('rgba(0,0,0,0.3)', noteX + 3, noteY + 7 + line * 4, 8 + random() * 8, 1);
  }
}

/** Shows how late it is: the last hour before six. */
function drawClock(context: Context, x: number, gone: number): void {
  const y = 84;
  const disc = (colour: string, radius: number) => fillDisc(context, colour, x, y, radius);
  disc('#40444c', 24);
  disc('#fbfaf2', 21);
  context.strokeStyle = '#20202c';
  // `turns` counts clockwise from twelve; the cosine is taken off because `y` grows downwards.
  const hand = (turns: number, length: number, lineWidth: number) => {
    context.lineWidth = lineWidth;
    context.beginPath();
    context.moveTo(x, y);
    context.lineTo(x + length * Math.sin(turns * 2 * Math.PI), y - length * Math.cos(turns * 2 * Math.PI));
    context.stroke();
  };
  for (let hour = 0; hour < 12; hour++) {
    const angle = (hour / 12) * 2 * Math.PI;
    context.fillStyle = '#20202c';
    context.fillRect(x + 18 * Math.sin(angle) - 1, y - 18 * Math.cos(angle) - 1, 2, 2);
  }
  // The hour hand goes from five to six while the minute hand makes one full turn: at `gone` 0.5
  // they show half past five.
  hand((5 + gone) / 12, 10, 3);
  hand(gone, 16, 2);
}

function drawCooler(box: Fill, x: number): void {
  box('#7ab4dc', x + 4, FLOOR_Y - 96, 24, 30);
  box('#b8dcf2', x + 7, FLOOR_Y - 92, 5, 24);
  box('#e8e8e4', x, FLOOR_Y - 66, 32, 66);
  box('#c4c4be', x + 26, FLOOR_Y - 66, 6, 66);
  box('#c8322a', x + 7, FLOOR_Y - 54, 5, 6);
  box('#2c5cb0', x + 16, FLOOR_Y - 54, 5, 6);
  box('#50545c', x + 5, FLOOR_Y - 40, 20, 4);
}

function drawFolders(box: Fill, x: number, random: () => number): void {
  box('#6a4c30', x, FLOOR_Y - 136, 100, 136);
  for (let shelf = 0; shelf < 4; shelf++) {
    const y = FLOOR_Y - 132 + shelf * 33;
    box('#3c2c1c', x + 4, y, 92, 29);
    for (let folder = 0; folder < 10; folder++) {
      // A skipped folder leaves its slot empty, since the places follow from the index and not
      // from what was painted before.
      if (random() < 0.15) continue;
      const colour = ['#b84c40', '#4870a8', '#58905c', '#c8a040', '#807888'][Math.floor(random() * 5)]!;
      const height = 22 + Math.floor(random() * 5);
      box(colour, x + 6 + folder * 9, y + 29 - height, 8, height);
      box('#f4f0e0', x + 8 + folder * 9, y + 34 - height, 4, 7);
    }
  }
}

function drawPlant(context: Context, box: Fill, x: number): void {
  for (const [lean, height] of [
    [-15, 40],
    [14, 44],
    [-7, 58],
    [8, 60],
    [0, 66],
  ] as const) {
    context.fillStyle = lean % 2 ? '#3c8048' : '#50985c';
    context.beginPath();
    for (const [px, py] of [
      [x - 2, -22],
      [x + 2, -22],
      [x + lean + 4, -height + 12],
      [x + lean, -height],
      [x + lean - 5, -height + 10],
    ] as const)
      context.lineTo(px, FLOOR_Y + py);
    context.fill();
  }
  // The pot comes last, so that its rim hides the lower ends of the leaves.
  box('#a85838', x - 9, FLOOR_Y - 24, 18, 24);
  box('#c87048', x - 11, FLOOR_Y - 26, 22, 6);
}

/** The lift: `open` from 0 to 1 tells how far its doors stand apart; `inside` paints who has got in. */
export function drawLift(context: Context, x: number, open: number, floor: number, time: number, inside?: () => void) {
  const box = filler(context);
  const top = FLOOR_Y - 120;
  const left = x - 18;
  box('#6c747e', left - 10, top - 10, 96, 130);
  box('#b4bcc6', left - 10, top - 10, 96, 3);
  box('#f6e8b8', left, top, 76, 120);
  box('#d8c48c', left + 8, top + 8, 60, 84);
  box('#8c7c58', left, FLOOR_Y - 14, 76, 14);
  // The clip makes the doors vanish into the wall. Whoever is inside is painted after the cabin
  // and before the doors, so they close over him. At `open` 0 the doors meet in the middle, at 1
  // both lie just outside the clip.
  context.save();
  context.beginPath();
  context.rect(left, top, 76, 124);
  context.clip();
  inside?.();
  const width = 38;
  for (const side of [-1, 1]) {
    const doorX = Math.round(side < 0 ? left - width * open : left + width + width * open);
    box('#9ca3ab', doorX, top, width, 120);
    box('#c0c8d0', doorX + 3, top, 3, 120);
    box('#7e858d', side < 0 ? doorX + width - 1 : doorX, top, 1, 120);
  }
  context.restore();
  box('#181c24', left + 20, top - 36, 36, 22);
  context.fillStyle = '#ff6a3c';
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  // Once the doors are more than half open, the arrow and the floor number take turns, a quarter
  // of a second each.
  centred(context, open > 0.5 && time % 0.5 < 0.25 ? '▼' : String(floor), left + 38, top - 21);
  box('#d8dce0', left - 30, FLOOR_Y - 70, 10, 18);
  box(open > 0 ? '#ffd040' : '#808890', left - 27, FLOOR_Y - 64, 4, 4);
}

export function drawTimerBar(context: Context, part: number, text: string): void {
  const box = filler(context);
  // Clamped, so that a part below 0 or above 1 cannot draw the bar backwards or past its frame.
  const fill = Math.min(1, Math.max(0, part));
  box('rgba(0,0,0,0.45)', 0, 0, WIDTH, 22);
  box(fill > 0.3 ? '#69c46a' : '#e0503c', 4, 5, (WIDTH - 8) * fill, 12);
  context.strokeStyle = '#ffffff';
  context.lineWidth = 1;
  // Half pixels put a line one pixel wide exactly onto a row of pixels, which keeps it sharp.
  context.strokeRect(3.5, 4.5, WIDTH - 7, 13);
  context.fillStyle = '#ffffff';
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'middle';
  centred(context, text, WIDTH / 2, 12);
}
