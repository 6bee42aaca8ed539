/*
 * Paints the still background of each room and keeps it. A look gives a zone its wall colour,
 * three plank colours and a decorate function, and roomPicture lays wall, decoration, planks and
 * floor over one another in that order. The result is stored by zone and room, so nothing that
 * changes during play may be painted here. Positions are fixed numbers or remainders of the
 * coordinates, which gives an uneven pattern that comes out the same each time.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { cloud, disc, fill, ridge, stars } from '../../kit/scenery.ts';
import { white } from './sheet.ts';
import { planOf } from './zones.ts';

/**
 * The top edge of the floor: 14 pixels above the plan and ten rows of 16 make 174, where solidAt
 * begins to answer solid.
 */
export const floor = 174;

interface Look {
  wall: string;
  plank: readonly [top: string, body: string, dark: string];
  decorate(brush: Brush): void;
}

function bricks(brush: Brush, light: string, joint: string): void {
  for (let y = 30; y < floor; y += 8) {
    fill(brush, joint, 0, y, 256, 1);
    for (let x = (y / 8) % 2 ? 8 : 0; x < 256; x += 16) fill(brush, joint, x, y, 1, 8);
    // Light marks stand 64 pixels apart, and each row starts elsewhere: y 30 gives 210 % 64 - 16 =
    // 2, y 38 gives -6. A start left of the edge is simply cut off.
    for (let x = ((y * 7) % 64) - 16; x < 256; x += 64) fill(brush, light, x + 2, y + 2, 12, 1);
  }
}

function jars(brush: Brush, x: number, y: number, count: number): void {
  for (let jar = 0; jar < count; jar++) {
    const left = x + jar * 11;
    fill(brush, '#90d8f8', left, y, 8, 10);
    // Adding x to the count lets shelves begin with different colours: x 12 starts with the first,
    // x 90 with the third.
    fill(brush, ['#d84818', '#f09030', '#38a038', '#8048c8'][(jar + x) % 4]!, left + 1, y + 3, 6, 6);
    fill(brush, '#d0d0d8', left, y - 2, 8, 2);
  }
}

/**
 * Indexed by zone, so the order here is the order of the zones, and a zone without an entry would
 * make roomPicture fail.
 */
export const looks: readonly Look[] = [
  {
    wall: '#281408',
    plank: ['#f0b060', '#a86028', '#502808'],
    decorate: (brush) => {
      bricks(brush, '#48240c', '#1c0c04');
      for (const [x, y, count] of [
        [12, 60, 5],
        [90, 48, 6],
        [20, 106, 4],
        [78, 104, 3],
      ] as const) {
        jars(brush, x, y, count);
        // Jars stand 11 apart and are 8 wide, so this board sticks out 3 pixels on both sides:
        // five jars from x 12 end at 64, the board runs from 9 to 67.
        fill(brush, '#805020', x - 3, y + 10, count * 11 + 3, 3);
      }
    },
  },
  {
    wall: '#101830',
    plank: ['#fcd848', '#606878', '#202838'],
    decorate: (brush) => {
      for (let x = 0; x < 256; x += 32) {
        fill(brush, '#1c2848', x, 30, 30, 144);
        fill(brush, '#283860', x, 30, 30, 1);
        fill(brush, '#0c1020', x + 30, 30, 2, 144);
      }
      for (const [x, y, r] of [
        [40, 70, 17],
        [76, 92, 12],
        [200, 64, 20],
      ] as const) {
        disc(brush, '#38486c', x, y, r);
        disc(brush, '#1c2848', x, y, r - 4);
        // Six teeth at steps of 1.047, about a sixth of a full turn. Taking off 2 centres each
        // square of 5 on the rim.
        for (let spoke = 0; spoke < 6; spoke++)
          fill(
            brush,
            '#38486c',
            Math.round(x + Math.cos(spoke * 1.047) * r) - 2,
            Math.round(y + Math.sin(spoke * 1.047) * r) - 2,
            5,
            5,
          );
        disc(brush, '#8c8c98', x, y, 3);
      }
      // Blocks of 12 alternate, since x % 24 is 0 for one and 12 for the next.
      for (let x = 0; x < 256; x += 12) fill(brush, x % 24 ? '#fcd848' : '#101010', x, 34, 12, 5);
    },
  },
  {
    wall: '#184868',
    plank: ['#fcfcfc', '#88c0e0', '#305878'],
    decorate: (brush) => {
      for (let y = 30; y < floor; y += 16)
        for (let x = 0; x < 256; x += 16) {
          // Tiles of 15 on a grid of 16 let the wall colour show through as joints.
          fill(brush, '#205878', x, y, 15, 15);
          fill(brush, '#3878a0', x, y, 15, 1);
        }
      // The remainder varies the length between 5 and 17: x 7 gives 35 % 13 = 9 and so 14 pixels.
      for (let x = 0; x < 256; x += 7) fill(brush, '#d8f4fc', x, 30, 4, 5 + ((x * 5) % 13));
      for (const x of [46, 150, 216]) {
        fill(brush, '#8c8c98', x, 30, 1, 26);
        disc(brush, '#c87888', x, 66, 9, 1.3);
        fill(brush, '#fcd8d8', x - 3, 60, 2, 10);
      }
    },
  },
  {
    wall: '#300808',
    plank: ['#f87838', '#703828', '#300c08'],
    decorate: (brush) => {
      bricks(brush, '#501410', '#1c0404');
      for (const [x, width] of [
        [14, 54],
        [104, 46],
        [190, 52],
      ] as const) {
        fill(brush, '#484858', x, 84, width, 90);
        fill(brush, '#8c8c98', x, 84, 4, 90);
        disc(brush, '#484858', x + width / 2, 84, width / 2, 0.5);
        // Three discs from large to small, each over the one before and a little lower, leave a
        // dark rim that is widest at the top.
        disc(brush, '#101010', x + width / 2, 132, 13);
        disc(brush, '#f05818', x + width / 2, 134, 10);
        disc(brush, '#fcd848', x + width / 2, 137, 5);
        fill(brush, '#484858', x + width / 2 - 4, 30, 9, 50);
      }
    },
  },
  {
    wall: '#0c1038',
    plank: ['#d0d0d8', '#585068', '#201c30'],
    decorate: (brush) => {
      stars(brush, 9, 60, 256, 120, [white, '#90a8e0']);
      disc(brush, '#fcf0c0', 208, 58, 16);
      // Painted in the wall colour over the bright disc, so that a crescent is left; it has to
      // change together with wall.
      disc(brush, '#0c1038', 214, 54, 14);
      cloud(brush, ['#303868', '#202850'], 70, 64, 11);
      ridge(brush, '#181c48', { seed: 5, width: 256, base: 136, height: 12, bottom: floor });
      for (let house = 0; house < 9; house++) {
        const [x, y] = [house * 29, 128 + ((house * 13) % 22)];
        fill(brush, '#080c28', x, y, 26, floor - y);
        // The roof narrows by a pixel on each side per row, from 26 at the bottom to 4 in the
        // twelfth row.
        for (let row = 0; row < 12; row++) fill(brush, '#080c28', x + row, y - row, 26 - row * 2, 1);
        fill(brush, '#fcd848', x + 8, y + 8, 4, 5);
      }
    },
  },
  {
    wall: '#301840',
    plank: ['#fcd848', '#984828', '#401808'],
    decorate: (brush) => {
      for (let x = 0; x < 256; x += 16) {
        fill(brush, '#3c2050', x, 30, 8, 144);
        // Every second column is moved down by 12, half the distance between the dots.
        for (let y = 40; y < 160; y += 24) fill(brush, '#583070', x + 2, y + (x % 32 ? 12 : 0), 4, 4);
      }
      for (const [x, y, width, height] of [
        [24, 48, 40, 30],
        [106, 42, 44, 36],
        [190, 50, 40, 28],
      ] as const) {
        // The frame is painted as a larger block first, and the picture over it leaves 3 pixels
        // showing all round.
        fill(brush, '#fcd848', x - 3, y - 3, width + 6, height + 6);
        fill(brush, '#184038', x, y, width, height);
        disc(brush, '#f09030', x + width / 2, y + height / 2 + 2, 8);
        fill(brush, '#101010', x + width / 2 - 7, y + 4, 14, 6);
      }
      fill(brush, '#702820', 0, 156, 256, 18);
      fill(brush, '#984038', 0, 156, 256, 2);
    },
  },
];

const rooms = new Map<string, OffscreenCanvas>();
export function roomPicture(zone: number, room: number): OffscreenCanvas {
  // Painting takes many small fills, so it is done at the first request, and later frames copy the
  // finished canvas.
  const key = `${zone}:${room}`;
  let picture = rooms.get(key);
  if (!picture) {
    const { wall, plank, decorate } = looks[zone]!;
    picture = paintOnce(256, 224, (brush) => {
      fill(brush, wall, 0, 0, 256, 224);
      decorate(brush);
      const [top, body, dark] = plank;
      planOf(zone, room).forEach((row, r) => {
        [...row].forEach((letter, c) => {
          if (letter !== '=') return;
          // The same grid as in solidAt, with 14 as the upper edge: row 9, column 3 lies at 48,
          // 158. The letter '#' is solid too but gets no plank.
          const [x, y] = [c * 16, r * 16 + 14];
          fill(brush, dark, x, y, 16, 10);
          fill(brush, body, x, y + 1, 16, 7);
          fill(brush, top, x, y, 16, 2);
          fill(brush, dark, x + 15, y + 2, 1, 6);
          fill(brush, top, x + 3, y + 4, 2, 1);
        });
      });
      for (let x = 0; x < 256; x += 16) {
        // Rows begin at 174, 190, 206 and 222, the last cut off by the lower edge. The top colour
        // goes to the first row, where one walks.
        for (let y = floor; y < 224; y += 16) {
          fill(brush, dark, x, y, 16, 16);
          fill(brush, body, x, y, 15, 15);
          fill(brush, y === floor ? top : body, x, y, 16, 3);
          fill(brush, dark, x + 4, y + 7, 7, 1);
        }
      }
    });
    rooms.set(key, picture);
  }
  return picture;
}
