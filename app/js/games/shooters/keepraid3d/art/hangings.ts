/*
 * Paints hangings, windows and other decoration straight into the wall picture that is passed in,
 * and returns that same picture; a caller who needs the bare wall again has to paint on a copy.
 * Only the bookcase takes no wall and starts from its own wood. Within a painter the order is from
 * back to front: frame or shadow, then contents, then whatever lies across them. The portrait
 * renders a three-dimensional figure into a small picture first and lays it over the wall.
 */
import { hex, mix, type Picture, shade } from '#lib/pixels.ts';
import { pick } from '#lib/random.ts';
import { humanoid, standPose } from './figures.ts';
import { renderModel } from './render-model.ts';
import { SPEC } from './specs.ts';
import { eagle, frame, rng, valueNoise, wood } from './surfaces.ts';

// What hangs on the walls of the castle; each painter gets the bare wall.

/** Draws one picture over another, its transparent pixels left out. */
function put(target: Picture, pic: Picture, x: number, y: number): Picture {
  // Pixels are stored row by row, and a colour of 0 counts as transparent. In a picture 34 wide,
  // index 70 is column 2 of row 2.
  pic.px.forEach((colour, at) => {
    if (colour) target.set(x + (at % pic.w), y + Math.floor(at / pic.w), colour);
  });
  return target;
}

/** Hangs in folds, and is lighter where it bulges. */
export function cloth(
  pic: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
  hem: string,
  points = 1,
): Picture {
  const base = hex(colour);
  const edge = hex(hem);
  for (let column = 0; column < w; column++) {
    // Runs from 0 to 1 once per point. The cloth is longest at 0.5 and 6 rows shorter at 0: with h
    // 50 and one point, the outer column ends at 44 and the middle one at 50.
    const along = ((column * points) / w) % 1;
    const end = h - Math.abs(along - 0.5) * 12;
    for (let row = 0; row < end; row++) {
      // The first two rows are darkened as the shadow of the rod above.
      const fold = 0.86 + 0.2 * Math.sin(column * 0.75 + row * 0.03) + (row < 2 ? -0.3 : 0);
      const isEdge = row > end - 3 || column < 2 || column >= w - 2;
      pic.set(x + column, y + row, shade(isEdge ? edge : base, fold));
    }
    // Halves the brightness of the first pixel below the cloth, as its shadow. This reads what is
    // already there, so the wall has to be painted beforehand.
    pic.set(x + column, y + Math.ceil(end), shade(pic.get(x + column, y + Math.ceil(end)), 0.5));
  }
  return pic.rect(x - 2, y - 2, w + 4, 2, hex('#d0a040')).rect(x - 2, y, w + 4, 1, hex('#503410'));
}

export function banner(wall: Picture, colour: string): Picture {
  cloth(wall, 14, 7, 36, 50, colour, '#c89830');
  return eagle(wall, 18, 15, 28, 30, hex('#e8c050'));
}

export function crest(wall: Picture, colour: string): Picture {
  const raised = hex(colour);
  // The same eagle three times: dark one pixel down and right, light one up and left, the plain
  // colour last in between. It covers all but thin rims of the others, which look like a raised
  // edge.
  eagle(wall, 10, 14, 46, 44, shade(raised, 0.35));
  eagle(wall, 8, 12, 46, 44, shade(raised, 1.35));
  return eagle(wall, 9, 13, 46, 44, raised);
}

/** Dawn over the mountains behind iron bars. */
export function barredWindow(wall: Picture): Picture {
  frame(wall, 16, 12, 32, 34, '#5c5c64', '#000000');
  const peaks = valueNoise(7, 8);
  for (let y = 14; y < 44; y++) {
    for (let x = 18; x < 46; x++) {
      // The exponent holds the dark blue longer: halfway down, only about 0.41 of the orange is
      // mixed in.
      const sky = mix(hex('#20305c'), hex('#f0a860'), ((y - 14) / 30) ** 1.3);
      // The noise is read along a single line, so each column gets one height and the rock fills
      // everything below it.
      const isRock = y > 36 - 12 * peaks(x * 2, 5);
      wall.set(x, y, isRock ? shade(hex('#2c3450'), 0.7 + (y - 20) / 50) : sky);
    }
  }
  for (let x = 21; x < 46; x += 6) wall.rect(x, 14, 2, 30, hex('#24242c')).rect(x, 14, 1, 30, hex('#6c6c78'));
  return wall.rect(14, 46, 36, 3, hex('#a0a0a8')).rect(14, 49, 36, 1, hex('#34343c'));
}

export function bars(wall: Picture, bones: boolean): Picture {
  frame(wall, 10, 8, 44, 56, '#3c4458', '#05060c');
  if (bones) {
    const ivory = hex('#d8d0b8');
    const dark = hex('#8c8470');
    wall.ellipse(31, 24, 5.5, 6, () => ivory).rect(28, 29, 7, 3, dark);
    wall.rect(28, 23, 2, 3, hex('#100c10')).rect(33, 23, 2, 3, hex('#100c10')).set(31, 27, hex('#100c10'));
    wall.rect(30, 32, 3, 16, dark);
    // Ribs get one pixel narrower each time, and their left end moves in after every second one.
    for (let rib = 0; rib < 4; rib++) wall.rect(25 + (rib >> 1), 34 + rib * 3, 13 - rib, 1, ivory);
    wall.line(25, 34, 20, 46, ivory).line(38, 34, 42, 46, ivory);
    wall.rect(26, 47, 11, 3, ivory).line(27, 50, 22, 62, ivory).line(36, 50, 40, 62, ivory);
  } else {
    wall.rect(14, 50, 34, 3, hex('#4c3418')).rect(14, 48, 34, 2, hex('#78705c')).rect(16, 46, 9, 3, hex('#a09884'));
  }
  // Drawn after the contents of the cell, so that the bars stand in front of them; the crossbar
  // and the lock plate follow for the same reason.
  for (let x = 14; x < 54; x += 6) {
    wall
      .rect(x, 10, 3, 54, hex('#4c5468'))
      .rect(x, 10, 1, 54, hex('#9098ac'))
      .rect(x + 2, 10, 1, 54, hex('#20242c'));
  }
  return wall
    .rect(10, 34, 44, 3, hex('#5c6478'))
    .rect(10, 36, 44, 1, hex('#20242c'))
    .rect(44, 31, 8, 10, hex('#70788c'));
}

export function portrait(wall: Picture): Picture {
  frame(wall, 13, 7, 38, 46, '#c09030', '#301c14');
  // The size of 34 by 42 fills the frame's opening exactly. With cy at 87, far below the last row,
  // the lower body falls outside and the upper part fills the picture.
  const head = renderModel(humanoid(SPEC.brunwald, standPose()), { w: 34, h: 42, scale: 1.35, cx: 17, cy: 87 });
  put(wall, head, 15, 9);
  return wall.rect(24, 55, 16, 4, hex('#d8b050')).rect(26, 57, 12, 1, hex('#70501c'));
}

export function warMap(wall: Picture): Picture {
  frame(wall, 6, 10, 52, 38, '#604020', '#d8c890');
  const land = valueNoise(61, 8);
  for (let y = 12; y < 46; y++) {
    for (let x = 8; x < 56; x++) {
      const height = land(x, y);
      // Tested before sea and land, so heights between 0.43 and 0.47 become the coastline; a
      // height of 0.44 is coast although it lies below sea level at 0.45.
      const coast = Math.abs(height - 0.45) < 0.02;
      wall.set(
        x,
        y,
        coast ? hex('#5c4828') : height < 0.45 ? hex('#90b0b8') : height > 0.72 ? hex('#b89c60') : hex('#dcc890'),
      );
    }
  }
  for (const [x, y] of [
    [16, 20],
    [30, 32],
    [45, 18],
    [38, 40],
    [22, 38],
  ] as const) {
    wall.rect(x, y, 2, 2, hex('#c82018')).set(x, y - 1, hex('#ff7060'));
  }
  // The route joins the first three markers by repeated coordinates, so it has to be changed along
  // with them.
  return wall.line(17, 21, 30, 32, hex('#a02018')).line(31, 32, 45, 19, hex('#a02018'));
}

const spines = ['#7c2820', '#2c4c74', '#3c6838', '#8c6c28', '#583468', '#9c8c74', '#38383c'];

export function books(): Picture {
  const random = rng(71);
  const pic = wood(72).map((old) => shade(old, 0.55));
  for (let shelf = 0; shelf < 4; shelf++) {
    const floor = shelf * 16 + 14;
    pic.rect(2, shelf * 16 + 1, 60, 13, hex('#140c08'));
    // The step is left out because both ways through the body move x on, by 4 for a gap or by the
    // width of the book.
    for (let x = 2; x < 61; ) {
      const width = 2 + Math.floor(random() * 3);
      // Books are 8 to 12 tall and the recess 13, so a dark row stays free above the tallest.
      const height = 8 + Math.floor(random() * 5);
      const colour = hex(pick(random, spines));
      if (random() < 0.08) {
        x += 4;
        continue;
      }
      for (let column = 0; column < width && x + column < 62; column++) {
        const k = column === 0 ? 1.3 : column === width - 1 ? 0.6 : 1;
        pic.rect(x + column, floor - height, 1, height, shade(colour, k));
        pic.set(x + column, floor - height + 2, hex('#d8b860'));
      }
      x += width;
    }
    pic.rect(0, floor, 64, 2, hex('#7c5028')).rect(0, floor + 1, 64, 1, hex('#3c2410'));
  }
  return pic;
}

export function shield(wall: Picture): Picture {
  const points = [
    [18, 12],
    [46, 12],
    [46, 34],
    [32, 52],
    [18, 34],
  ] as const;
  wall.poly(
    points.map(([x, y]) => [x + 2, y + 2] as const),
    hex('#28100c'),
  );
  // Quarters the shield: both comparisons come before the ===, so upper left and lower right are
  // gold and the other two blue. Brightness falls from 1.15 at the left edge to about 0.76 at the
  // right.
  wall.poly(points, (x, y) => shade(hex(x < 32 === y < 30 ? '#d0a030' : '#284880'), 1.15 - (x - 18) * 0.014));
  return wall
    .line(18, 12, 46, 12, hex('#fff0c0'))
    .line(18, 12, 18, 34, hex('#f0d890'))
    .line(46, 34, 32, 52, hex('#604010'));
}
