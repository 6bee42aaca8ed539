/*
 * Paints wall pictures of fixtures and doors from back to front: a base comes from metal or
 * doorLeaf, and each later shape covers what lies beneath it, so the order of calls decides what
 * stays visible. The exit switch is painted on top of a whole elevator panel, hence a change to
 * that panel shows behind the switch too. Seeds are fixed in the painters, except for the locked
 * door, whose caller passes one. Only the jamb starts from an empty picture and computes each
 * pixel.
 */
import { type Colour, hex, Picture, shade } from '#lib/pixels.ts';
import { pick } from '#lib/random.ts';
import { doorLeaf, frame, metal, rng, SIDE } from './surfaces.ts';

export function pipes(): Picture {
  const pic = metal(91, '#4c545c');
  for (const [y, colour, thick] of [
    [10, '#a05830', 9],
    [26, '#78848c', 12],
    [46, '#5c7c50', 8],
  ] as const) {
    for (let row = 0; row < thick; row++) {
      // Half a sine wave over the thickness rounds the pipe, and the upper half gets more of it,
      // as if lit from above. For thickness 9 the factor is about 0.60 in row 0, 1.39 in row 4 and
      // 0.43 in row 8.
      const round = Math.sin(((row + 0.7) / thick) * Math.PI);
      pic.rect(0, y + row, 64, 1, shade(hex(colour), 0.35 + 0.95 * round * (row < thick / 2 ? 1.1 : 0.85)));
    }
    for (const x of [8, 40]) {
      pic.rect(x, y - 1, 5, thick + 2, shade(hex(colour), 0.8)).rect(x, y - 1, 1, thick + 2, shade(hex(colour), 1.4));
      pic.rect(x + 5, y - 1, 1, thick + 2, shade(hex(colour), 0.35));
    }
  }
  return pic.ellipse(54, 32, 6, 6, (_x, _y, dx, dy) => (dx * dx + dy * dy > 0.5 ? hex('#c83020') : hex('#e8e0d0')));
}

export function warning(): Picture {
  const pic = metal(92);
  pic.rect(12, 18, 40, 26, hex('#181818'));
  for (let y = 20; y < 42; y++) {
    for (let x = 14; x < 50; x++) pic.set(x, y, (x + y) % 12 < 6 ? hex('#e8b820') : hex('#201c14'));
  }
  // Covers the middle of the stripes, which leaves them as a border four pixels wide.
  pic.rect(18, 24, 28, 14, hex('#e8e4d8'));
  return pic
    .poly(
      [
        [32, 25],
        [39, 37],
        [25, 37],
      ],
      hex('#c02418'),
    )
    .rect(31, 29, 2, 4, hex('#ffffff'))
    .rect(31, 34, 2, 1, hex('#ffffff'));
}

export function machines(): Picture {
  const random = rng(93);
  const pic = metal(94, '#54606c');
  frame(pic, 5, 8, 26, 20, '#78828c', '#04140c');
  for (let x = 8; x < 28; x++) pic.set(x, Math.round(18 - 5 * Math.sin(x * 0.7)), hex('#40f070'));
  pic.rect(8, 18, 20, 1, hex('#104424'));
  frame(pic, 35, 8, 24, 40, '#78828c', '#20262c');
  for (let y = 11; y < 45; y += 4) {
    for (let x = 38; x < 56; x += 4) {
      // The dark colour stands in the list twice, so about two lamps in five look unlit.
      const colour = pick(random, ['#f04030', '#f0c040', '#40d060', '#303840', '#303840']);
      pic.rect(x, y, 2, 2, hex(colour)).set(x, y, shade(hex(colour), 1.5));
    }
  }
  for (const x of [8, 16, 24]) {
    pic
      .ellipse(x + 2, 37, 4, 4, (_x, _y, _dx, dy) => shade(hex('#b0b4b8'), 1 - dy * 0.35))
      .line(x + 2, 37, x + 4, 34, hex('#c02020'));
  }
  return pic.rect(5, 50, 54, 8, hex('#30363c')).rect(7, 52, 50, 1, hex('#0c1014')).rect(7, 55, 50, 1, hex('#0c1014'));
}

export function elevator(): Picture {
  const pic = metal(151, '#8a8270');
  for (let x = 4; x < 64; x += 8) pic.rect(x, 8, 1, 48, hex('#5c5648')).rect(x + 1, 8, 1, 48, hex('#b8b098'));
  return pic.rect(0, 56, 64, 2, hex('#4c4638')).rect(0, 6, 64, 2, hex('#4c4638'));
}

/** The switch of an exit; its lamps and lever tell whether it was used. */
export function exitSwitch(down: boolean): Picture {
  const pic = elevator();
  pic.rect(19, 14, 26, 36, hex('#262630')).rect(20, 15, 24, 34, hex('#4c4c58')).rect(20, 15, 24, 1, hex('#787884'));
  pic.rect(30, 19, 4, 26, hex('#0c0c10'));
  pic.rect(23, 17, 3, 3, hex(down ? '#401010' : '#30e040')).rect(38, 17, 3, 3, hex(down ? '#ff3030' : '#103010'));
  // Rod and knob move together and must keep touching: up, the knob fills rows 20 to 25 and the
  // rod 26 to 33; down, the rod fills 30 to 37 and the knob 38 to 43. Both stay inside the slot,
  // rows 19 to 44.
  pic.rect(31, down ? 30 : 26, 2, 8, hex('#b0b0b8'));
  const knob = down ? 38 : 20;
  return pic
    .rect(29, knob, 6, 6, hex('#c02020'))
    .rect(29, knob, 6, 1, hex('#ff7070'))
    .rect(29, knob + 5, 6, 1, hex('#600808'));
}

export function lockedDoor(seed: number, base: string, plate: string): Picture {
  const pic = doorLeaf(seed, base);
  const colour = hex(plate);
  // The shadow goes first, one pixel right and down, so the plate leaves only its right and bottom
  // edge in sight.
  pic.rect(23, 21, 19, 23, hex('#14141c'));
  pic.rect(22, 20, 19, 23, colour).rect(22, 20, 19, 1, shade(colour, 1.4)).rect(22, 42, 19, 1, shade(colour, 0.5));
  pic
    .ellipse(31.5, 29, 4, 4, () => hex('#14100c'))
    .poly(
      [
        [30, 31],
        [33, 31],
        [35, 39],
        [28, 39],
      ],
      hex('#14100c'),
    );
  return pic;
}

export function door(base: string): Picture {
  const pic = doorLeaf(161, base);
  pic.rect(50, 28, 6, 9, hex('#303c44')).rect(51, 29, 3, 6, hex('#d0c8a0'));
  return pic;
}

export function jamb(): Picture {
  const base: Colour = hex('#545c68');
  return new Picture(SIDE, SIDE).map((_, x, y) => {
    // Columns 28 to 35 form the groove, darkest at its left edge. The factors multiply, so the
    // bands of 16 rows run through the groove as well.
    const groove = x > 27 && x < 36 ? (x === 28 ? 0.25 : 0.42) : 1;
    const band = y % 16 === 0 ? 1.25 : y % 16 === 15 ? 0.5 : 1;
    return shade(base, groove * band * (0.95 + 0.05 * Math.sin(x * y)));
  });
}
