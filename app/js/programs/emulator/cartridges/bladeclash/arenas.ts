/*
 * Paints the five backgrounds of the fights from plain shapes, each on a canvas of 256 by 224.
 * arenaOf is the way in: it picks a painter by number, runs it once and keeps the picture.
 * Painters work from back to front, so the order of their calls decides what covers what. They
 * share the ground line, and whatever looks random comes from fixed seeds, so a scene comes out
 * the same each time.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { ball, cloud, disc, fill, ridge, sky, slabs, stars, stroke, tree } from '../../kit/scenery.ts';

/**
 * The row where the floor begins; gravestones are measured upwards from it.
 */
const ground = 186;
const wide = { width: 256, bottom: ground };

function harbour(brush: Brush): void {
  sky(brush, ['#38205c', '#682868', '#a83c60', '#e06848', '#f8a050', '#fcd880'], 0, 0, 256, 140);
  ball(brush, ['#fffcd8', '#fce890', '#f8c060'], 178, 118, 20);
  for (const [x, y, size] of [
    [40, 40, 9],
    [110, 62, 7],
    [226, 30, 10],
  ] as const)
    cloud(brush, ['#d86070', '#984068'], x, y, size);
  fill(brush, '#582850', 0, 128, 256, 60);
  for (let row = 0; row < 14; row++) {
    // Each row of glints starts elsewhere, so that they form no columns. Lower rows are nearer and
    // have longer, wider spaced ones: row 1 starts at 12 with a step of 17, row 13 has a step of
    // 41.
    for (let x = (row * 29) % 17; x < 256; x += 15 + row * 2) {
      // The path of light under the sun, whose middle is at x 178. It widens from 16 on either
      // side in row 0 to 42 in row 13.
      const isLit = Math.abs(x - 178) < 16 + row * 2;
      fill(brush, isLit ? '#fcc868' : row % 2 ? '#a04858' : '#3c1c40', x, 129 + row * 4, 5 + row, 1);
    }
  }
  // A sailing ship at anchor, and the crane.
  fill(brush, '#241030', 30, 116, 66, 14);
  fill(brush, '#241030', 24, 112, 10, 8);
  for (const [x, top] of [
    [46, 52],
    [72, 62],
  ] as const) {
    fill(brush, '#241030', x, top, 2, 66);
    // Every yard is 4 shorter than the one above and starts 2 further right, so 26, 22 and 18 all
    // stay centred on the mast.
    for (let yard = 0; yard < 3; yard++)
      fill(brush, '#241030', x - 12 + yard * 2, top + 8 + yard * 16, 26 - yard * 4, 2);
    stroke(brush, '#381848', x, top, 26, 114);
    stroke(brush, '#381848', x, top, 98, 116);
  }
  // The posts end at 190, below the ground line, so the floor has to be painted after them.
  for (const x of [118, 240]) {
    fill(brush, '#180c20', x, 96, 8, 94);
    fill(brush, '#483050', x, 96, 2, 94);
    fill(brush, '#180c20', x - 3, 92, 14, 6);
    ball(brush, ['#fffce0', '#fce070', '#e89830'], x + 4, 86, 6);
  }
  slabs(brush, { light: '#b87848', face: '#7c4830', line: '#3c2020' }, ground, 224, 9);
}

function temple(brush: Brush): void {
  sky(brush, ['#040820', '#081440', '#102868', '#204890', '#4080b8'], 0, 0, 256, 160);
  stars(brush, 8, 70, 256, 90, ['#fff', '#90b8f0', '#5078b8']);
  // Three bands of light, 14, 11 and 8 high, each with its wave shifted. Only every second column
  // is filled, and the sky shows between.
  for (let wave = 0; wave < 3; wave++) {
    for (let x = 0; x < 256; x += 2) {
      const y = 34 + wave * 12 + Math.sin(x / 26 + wave * 1.7) * 9;
      fill(brush, ['#38d8a8', '#30a0b8', '#7060c8'][wave]!, x, Math.round(y), 1, 14 - wave * 3);
    }
  }
  ridge(brush, '#3868a0', { ...wide, seed: 6, base: 118, height: 42, sharp: true, light: '#d8f0fc' });
  ridge(brush, '#6098c8', { ...wide, seed: 17, base: 156, height: 22, sharp: true, light: '#fff' });
  for (const x of [14, 58, 178, 222]) {
    fill(brush, '#204878', x, 30, 22, 158);
    fill(brush, '#88c0e8', x + 2, 30, 4, 158);
    fill(brush, '#4080b0', x + 6, 30, 9, 158);
    for (const y of [30, 178]) {
      fill(brush, '#204878', x - 4, y, 30, 9);
      fill(brush, '#b8e0f8', x - 3, y + 1, 28, 3);
    }
    // The remainder makes the lengths uneven without chance: 6, 13, 11, 9 and 7. The first four
    // rows are 3 wide and the rest 1, which gives a point.
    for (let icicle = 0; icicle < 5; icicle++)
      for (let y = 0; y < 6 + ((icicle * 7) % 9); y++)
        fill(brush, '#d8f4fc', x - 2 + icicle * 6, 39 + y, y < 4 ? 3 : 1, 1);
  }
  fill(brush, '#204878', 0, 16, 256, 15);
  fill(brush, '#b8e0f8', 0, 16, 256, 3);
  for (let x = 4; x < 256; x += 14) fill(brush, '#4080b0', x, 22, 8, 5);
  slabs(brush, { light: '#fff', face: '#a8d0e8', line: '#5890b8' }, ground, 224, 6);
}

function gear(brush: Brush, x: number, y: number, radius: number, tones: readonly [string, string, string]): void {
  // The count follows the size, so that the teeth of all gears are spaced about alike: a radius of
  // 34 gets 15, a radius of 20 gets 9.
  const teeth = Math.round(radius / 2.2);
  for (let tooth = 0; tooth < teeth; tooth++) {
    const angle = (tooth / teeth) * Math.PI * 2;
    stroke(brush, tones[1], x, y, x + Math.cos(angle) * (radius + 5), y + Math.sin(angle) * (radius + 5), 5);
  }
  // The discs go from large to small. The dark one lies a pixel down and right, so that just a rim
  // of shadow is left of it, and the last of them cuts the hole that the spokes then cross.
  disc(brush, tones[2], x + 1, y + 1, radius);
  disc(brush, tones[1], x, y, radius);
  disc(brush, tones[0], x, y, radius - 2);
  disc(brush, tones[1], x, y, radius - 4);
  disc(brush, '#180c08', x, y, Math.round(radius * 0.62));
  for (let spoke = 0; spoke < 5; spoke++) {
    // The radius is added as an angle, so gears of different sizes have their spokes turned
    // differently.
    const angle = (spoke / 5) * Math.PI * 2 + radius;
    // Spokes reach to 0.7 of the radius, past the edge of the hole at 0.62, and so join the ring.
    stroke(brush, tones[1], x, y, x + Math.cos(angle) * radius * 0.7, y + Math.sin(angle) * radius * 0.7, 4);
  }
  disc(brush, tones[0], x, y, Math.round(radius * 0.22));
  disc(brush, tones[2], x, y, Math.round(radius * 0.1));
}

function clockwork(brush: Brush): void {
  fill(brush, '#180c08', 0, 0, 256, 224);
  for (let y = 0; y < ground; y += 12) {
    // Every other course is moved by half a brick and starts at -12, so that no gap is left at the
    // left edge.
    for (let x = (y / 12) % 2 ? -12 : 0; x < 256; x += 24) {
      fill(brush, '#402818', x, y, 23, 11);
      fill(brush, '#58381c', x, y, 23, 1);
    }
  }
  // The dial, seen from behind, with the evening outside.
  disc(brush, '#281408', 128, 78, 62);
  disc(brush, '#f8b848', 128, 78, 57);
  // Each lighter disc is smaller and sits further up and left, yet stays inside the one before it.
  disc(brush, '#fcdc88', 120, 70, 44);
  disc(brush, '#fcf0c0', 114, 62, 26);
  for (let hour = 0; hour < 12; hour++) {
    const angle = (hour / 12) * Math.PI * 2;
    stroke(
      brush,
      '#502810',
      128 + Math.cos(angle) * 45,
      78 + Math.sin(angle) * 45,
      128 + Math.cos(angle) * 53,
      78 + Math.sin(angle) * 53,
      3,
    );
  }
  stroke(brush, '#502810', 128, 78, 98, 52, 3);
  stroke(brush, '#502810', 128, 78, 150, 108, 2);
  disc(brush, '#502810', 128, 78, 5);
  const brass = ['#f0c860', '#b88028', '#5c3810'] as const;
  const steel = ['#b8b8c0', '#70707c', '#303038'] as const;
  gear(brush, 34, 60, 34, brass);
  gear(brush, 60, 128, 24, steel);
  gear(brush, 14, 142, 20, brass);
  gear(brush, 228, 44, 28, steel);
  gear(brush, 214, 114, 32, brass);
  fill(brush, '#301c10', 0, 170, 256, 6);
  fill(brush, '#9c7030', 0, 170, 256, 1);
  for (let x = 6; x < 256; x += 20) fill(brush, '#301c10', x, 150, 3, 22);
  fill(brush, '#9c7030', 0, 148, 256, 3);
  slabs(brush, { light: '#a09898', face: '#585458', line: '#28242c' }, ground, 224, 8);
}

function graveyard(brush: Brush): void {
  sky(brush, ['#100818', '#1c0c30', '#301848', '#482860', '#684078'], 0, 0, 256, 170);
  ball(brush, ['#fffcf0', '#f0e8c8', '#c8b8a0'], 190, 48, 27);
  for (const [x, y, r] of [
    [182, 40, 4],
    [199, 55, 5],
    [188, 60, 3],
  ] as const)
    disc(brush, '#d8ccb0', x, y, r);
  for (const [x, y, size] of [
    [150, 60, 8],
    [230, 74, 10],
    [60, 30, 9],
  ] as const)
    cloud(brush, ['#503068', '#382050'], x, y, size);
  ridge(brush, '#281438', { ...wide, seed: 11, base: 150, height: 20 });
  // A chapel on the hill.
  fill(brush, '#180c24', 92, 104, 30, 46);
  // The roof grows by a pixel a row around x 107, from nothing at the tip to 25 wide at row 103,
  // just above the wall.
  for (let row = 0; row < 26; row++) fill(brush, '#180c24', 107 - row / 2, 78 + row, row, 1);
  fill(brush, '#180c24', 106, 66, 2, 14);
  fill(brush, '#180c24', 103, 70, 8, 2);
  fill(brush, '#f8c850', 103, 118, 8, 12);
  fill(brush, '#180c24', 106, 118, 2, 12);
  // One generator serves both trees and then the tufts of grass. Any change in how many numbers a
  // tree takes, or in the order of these calls, changes everything drawn from it afterwards.
  const random = mulberry32(21);
  tree(brush, '#100818', 26, 188, 40, -1.5, random);
  tree(brush, '#100818', 240, 190, 34, -1.7, random);
  for (const [x, height] of [
    [54, 24],
    [84, 18],
    [146, 26],
    [176, 20],
    [208, 22],
  ] as const) {
    fill(brush, '#302840', x, ground - height, 18, height);
    disc(brush, '#302840', x + 9, ground - height, 9);
    fill(brush, '#786c8c', x + 1, ground - height, 2, height);
    fill(brush, '#58506c', x + 3, ground - height - 5, 12, height + 5);
    fill(brush, '#302840', x + 6, ground - height + 3, 7, 1);
    fill(brush, '#302840', x + 6, ground - height + 6, 7, 1);
  }
  // A broken line of mist, waving 3 up and down. Its lowest strips end at row 185, right above the
  // ground that is filled next.
  for (let x = 0; x < 256; x += 2)
    fill(brush, '#8070a0', x + ((x / 2) % 2), 178 + Math.round(Math.sin(x / 13) * 3), 1, 5);
  fill(brush, '#382c44', 0, ground, 256, 40);
  // Every third tuft is light, and the widths run from 1 to 4 in turn; only the places are random.
  for (let tuft = 0; tuft < 150; tuft++) {
    const [x, y] = [random() * 256, ground + random() * 38];
    fill(brush, tuft % 3 ? '#281c34' : '#685880', Math.floor(x), Math.floor(y), 1 + (tuft % 4), 1);
  }
}

function forge(brush: Brush): void {
  sky(brush, ['#180404', '#300808', '#501008', '#801c08'], 0, 0, 256, ground);
  for (let y = 0; y < 176; y += 16) {
    for (let x = (y / 16) % 2 ? -16 : 0; x < 256; x += 32) {
      fill(brush, '#200808', x, y, 31, 15);
      fill(brush, '#401414', x + 1, y + 1, 29, 2);
      fill(brush, '#2c0c0c', x + 1, y + 3, 29, 11);
    }
  }
  for (const x of [26, 196]) {
    fill(brush, '#100404', x - 4, 30, 42, 150);
    // The two inner streams sway in opposite directions. With a shift of 2 the orange covers 7 to
    // 28 and the yellow 9 to 17, so the yellow never leaves it.
    for (let row = 0; row < 146; row++) {
      const shift = Math.round(Math.sin(row / 6) * 2);
      fill(brush, '#d83008', x, 32 + row, 34, 1);
      fill(brush, '#f87818', x + 5 + shift, 32 + row, 22, 1);
      fill(brush, '#fcd050', x + 11 - shift, 32 + row, 9, 1);
      if (row % 9 < 3) fill(brush, '#fffcc0', x + 14 - shift, 32 + row, 3, 1);
    }
  }
  // The hearth, with an anvil before it.
  fill(brush, '#140404', 90, 92, 76, 94);
  disc(brush, '#140404', 128, 94, 38);
  disc(brush, '#e84810', 128, 104, 29);
  fill(brush, '#e84810', 99, 104, 59, 62);
  // Smaller, brighter and lower each time, so the fire is hottest near the bottom, where the anvil
  // then stands before it.
  disc(brush, '#fca028', 128, 122, 22);
  disc(brush, '#fce880', 128, 136, 13);
  fill(brush, '#140404', 96, 160, 64, 26);
  fill(brush, '#484048', 108, 154, 44, 8);
  fill(brush, '#908890', 104, 154, 50, 2);
  fill(brush, '#383038', 120, 162, 18, 14);
  for (const x of [74, 178]) {
    // Links are 7 high and 9 apart. The last one ends at row 96, just above the ring that hangs on
    // it.
    for (let link = 0; link < 11; link++) {
      fill(brush, '#605858', x, link * 9, 4, 7);
      fill(brush, '#100404', x + 1, link * 9 + 2, 2, 3);
    }
    disc(brush, '#605858', x + 2, 104, 6);
    disc(brush, '#100404', x + 2, 104, 3);
  }
  slabs(brush, { light: '#a84828', face: '#482020', line: '#180808' }, ground, 224, 7);
}

/**
 * The order matters: a fighter's number is the place of his arena in this list.
 */
const painters = [harbour, temple, clockwork, graveyard, forge];
const painted: (OffscreenCanvas | undefined)[] = [];

/** Where a fighter is at home. */
export function arenaOf(fighter: number): OffscreenCanvas {
  // Painted at the first request and kept under its number. A number without a painter gets the
  // harbour, on a canvas of its own.
  return (painted[fighter] ??= paintOnce(256, 224, painters[fighter] ?? harbour));
}
