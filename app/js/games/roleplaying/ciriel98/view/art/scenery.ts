/*
 * Paints the parts of a scene, such as sky, hills, trees, floors, water and lamps, on a picture
 * 640 wide and 480 high. Each function paints straight over what is there, so callers work from
 * back to front, and the tint for evening and night goes over everything painted before it.
 * Variation comes from the chance handed in, which is used up in order: with a seeded one the
 * picture repeats, but one more or one fewer draw changes all that follows from the same source.
 * Things that stand on the ground take their foot as y, and grow upwards from it.
 */
import { box, fade, glow, line, many, oval, type Pen, shape } from './paint.ts';

export type Time = 'day' | 'evening' | 'night';
/**
 * Has to stay below 1, because it is multiplied by a length to choose a tone; a full 1 would point
 * past the end of the list.
 */
export type Chance = () => number;

const skies: Readonly<Record<Time, readonly string[]>> = {
  day: ['#5f9fc4', '#9cc7d2', '#dfe6cf'],
  evening: ['#3c3560', '#96527a', '#e58a5c', '#f7cf8a'],
  night: ['#0c1230', '#1b2750', '#35466e'],
};

/**
 * Other colours replace only the gradient; stars, moon and clouds still follow the time.
 */
export function sky(pen: Pen, time: Time, height: number, r: Chance, colours = skies[time]): void {
  box(pen, 0, 0, 640, height, fade(pen, [0, 0], [0, height], colours));
  if (time === 'night') {
    many(90, () => {
      const size = r() < 0.12 ? 2 : 1;
      box(pen, Math.floor(r() * 640), Math.floor(r() * height * 0.8), size, size, r() < 0.3 ? '#bcd0ff' : '#f4ecd8');
    });
    oval(pen, 506, 76, 24, 24, '#f2ead0');
    // A disc in a dark sky tone, 8 to the left and 6 up, covers most of the moon and leaves a
    // crescent at the lower right.
    oval(pen, 498, 70, 22, 22, '#253461');
    glow(pen, 506, 76, 90, '#8fa8e0', 0.35);
    // Night has stars instead of clouds, so it ends here.
    return;
  }
  const tone = time === 'day' ? '#f4f2e2' : '#f0a27a';
  many(7, () => cloud(pen, r() * 640, 20 + r() * height * 0.5, 40 + r() * 70, tone, r));
}

export function cloud(pen: Pen, x: number, y: number, width: number, tone: string, r: Chance): void {
  pen.save();
  pen.globalAlpha = 0.35;
  // Subtracting 2.5 centres the six puffs on x, from -0.75 to 0.75 of the width. Each is faint on
  // its own, and the cloud thickens where they overlap.
  many(6, (at) => oval(pen, x + (at - 2.5) * width * 0.3, y + r() * 6, width * (0.25 + r() * 0.2), 6 + r() * 9, tone));
  pen.restore();
}

/** The fire of a hearth: tongues side by side, the first at x. */
export function flames(
  pen: Pen,
  tongues: number,
  [x, foot, step, height]: readonly [x: number, foot: number, step: number, height: number],
  r: Chance,
): void {
  many(tongues, (at) => {
    const left = x + at * step;
    const corners = [
      [left, foot],
      [left + 6, foot - height + r() * 20],
      [left + 12, foot],
    ] as const;
    shape(pen, corners, at % 2 ? '#ffb040' : '#e8602c');
  });
}

/** A ridge from edge to edge. */
export function hills(
  pen: Pen,
  y: number,
  height: number,
  fill: string | CanvasGradient,
  r: Chance,
  roughness = 3,
): void {
  // The three phases move the waves sideways, so each ridge differs while its roughness stays
  // alike.
  const [a, b, c] = [r() * 6, r() * 6, r() * 6];
  // The outline starts and ends 4 pixels outside the picture, so no side or lower edge shows.
  const points: [number, number][] = [[-4, 484]];
  for (let x = -4; x <= 644; x += 8) {
    // At a roughness of 3 the waves add up to at most 0.94 + 0.02, so the ridge stays within
    // height above or below y.
    const wave = Math.sin(x / 90 + a) * 0.5 + Math.sin(x / 37 + b) * 0.28 + Math.sin(x / 15 + c) * 0.06 * roughness;
    points.push([x, y - wave * height]);
  }
  points.push([644, 484]);
  shape(pen, points, fill);
}

export function tree(pen: Pen, x: number, y: number, size: number, tones: readonly string[], r: Chance): void {
  // Tones are read by place: dark, mid, light, bark. Those left out fall back to these.
  const [dark = '#20352c', mid = '#35563d', light = '#6c8a4e', bark = '#3a2a24'] = tones;
  shape(
    pen,
    [
      [x - size * 0.07, y],
      [x - size * 0.03, y - size * 0.6],
      [x + size * 0.04, y - size * 0.6],
      [x + size * 0.08, y],
    ],
    bark,
  );
  line(
    pen,
    [
      [x, y - size * 0.4],
      [x - size * 0.14, y - size * 0.62],
    ],
    bark,
    size * 0.03,
  );
  // Three layers from dark to light, each higher, further left and narrower, so the light seems to
  // come from the upper left. For a size of 100 the dark crown centres 82 above the foot and the
  // light one 94 above it and 2.4 to the left. The order matters, as dark leaves painted last
  // would hide the others.
  for (const [tone, lift, spread, count] of [
    [dark, 0, 1, 26],
    [mid, 0.05, 0.85, 24],
    [light, 0.12, 0.62, 18],
  ] as const) {
    many(count, () => {
      const angle = r() * 6.3;
      // The root spreads the leaves evenly over the round; without it they would crowd in the
      // middle.
      const far = Math.sqrt(r()) * size * 0.36 * spread;
      const at = [
        x + Math.cos(angle) * far * 1.2 - lift * size * 0.2,
        y - size * (0.82 + lift) + Math.sin(angle) * far * 0.8,
      ] as const;
      oval(pen, ...at, size * (0.06 + r() * 0.07), size * (0.04 + r() * 0.05), tone);
    });
  }
}

/**
 * Uses no chance, so firs of the same size and tones are all alike.
 */
export function fir(pen: Pen, x: number, y: number, size: number, dark: string, light: string): void {
  box(pen, x - size * 0.02, y - size * 0.14, size * 0.05, size * 0.15, '#2a1f1c');
  many(7, (at) => {
    // Tiers go from the tip down, each wider and painted over the foot of the one above. Half the
    // width grows from 0.05 to 0.242 of the size, and the last tier ends a tenth of the size above
    // the foot, where the trunk shows.
    const top = y - size + at * size * 0.115;
    const half = size * (0.05 + at * 0.032);
    shape(
      pen,
      [
        [x, top],
        [x + half, top + size * 0.2],
        [x + half * 0.4, top + size * 0.17],
        [x, top + size * 0.21],
        [x - half * 0.5, top + size * 0.17],
        [x - half, top + size * 0.2],
      ],
      dark,
    );
    line(
      pen,
      [
        [x - 1, top + 3],
        [x - half * 0.75, top + size * 0.17],
      ],
      light,
      1.5,
    );
  });
}

export function tufts(pen: Pen, count: number, top: number, tones: readonly string[], r: Chance, bottom = 480): void {
  many(count, () => {
    const y = top + r() * (bottom - top);
    // Blades grow from 4 at the top to 17 at the bottom, as if nearer. Bottom has to differ from
    // top, or this divides by 0.
    const size = 4 + ((y - top) / (bottom - top)) * 13;
    const x = r() * 640;
    const tone = tones[Math.floor(r() * tones.length)]!;
    line(
      pen,
      [
        [x, y],
        [x + (r() - 0.5) * size, y - size],
      ],
      tone,
      1.5,
    );
  });
}

export function flowers(pen: Pen, count: number, top: number, tones: readonly string[], r: Chance, bottom = 480): void {
  many(count, () => {
    const y = top + r() * (bottom - top);
    // Flowers follow the same depth, with a radius from 1.4 to 3.8.
    const size = 1.4 + ((y - top) / (bottom - top)) * 2.4;
    oval(pen, r() * 640, y, size, size * 0.8, tones[Math.floor(r() * tones.length)]!);
  });
}

/** Rows of stones, each a little different. */
export function stones(
  pen: Pen,
  [x, y, w, h]: readonly [number, number, number, number],
  tones: readonly string[],
  r: Chance,
  size = 30,
): void {
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  // Stones stick out at the sides and below, and the clip cuts them to the wall. The restore at
  // the end lifts it again; otherwise all later painting would be confined here.
  pen.clip();
  // The first tone is the joint that shows in the gaps of 2 pixels. The stones choose from the
  // rest, so at least two tones are needed.
  box(pen, x, y, w, h, tones[0]!);
  const high = size * 0.55;
  for (let row = 0; row * high < h; row++) {
    // Odd rows begin half a stone further left, so the joints don't line up.
    for (let left = x - (row % 2 ? size / 2 : 0); left < x + w; left += size) {
      const wide = size - 2;
      box(pen, left, y + row * high, wide, high - 2, tones[1 + Math.floor(r() * (tones.length - 1))]!);
      // A light upper and a dark lower edge make the stone stand out; full opacity has to return
      // before the next one.
      pen.globalAlpha = 0.25;
      box(pen, left, y + row * high, wide, 2, '#ffffff');
      box(pen, left, y + row * high + high - 4, wide, 2, '#000000');
      pen.globalAlpha = 1;
    }
  }
  pen.restore();
}

/** Boards that run towards the eye. */
export function boards(pen: Pen, top: number, tones: readonly string[], r: Chance, middle = 320): void {
  // The first two tones make the floor from back to front, the third tints every other board, and
  // the fourth, if given, draws the seams.
  box(pen, 0, top, 640, 480 - top, fade(pen, [0, top], [0, 480], [tones[0]!, tones[1]!]));
  for (let at = -14; at <= 14; at++) {
    // Seams lie 34 apart at the back and 92 at the front, so they fan out from the middle. At 14
    // to the right with the middle at 320 they run from 796 to 1608, well past the picture.
    const [x0, x1] = [middle + at * 34, middle + at * 92];
    // To the left the remainder is -1, which also counts as true, so odd boards are tinted on both
    // sides.
    if (at % 2) {
      pen.globalAlpha = 0.18 + r() * 0.12;
      shape(
        pen,
        [
          [x0, top],
          [x0 + 34, top],
          [x1 + 92, 480],
          [x1, 480],
        ],
        tones[2]!,
      );
      pen.globalAlpha = 1;
    }
    line(
      pen,
      [
        [x0, top],
        [x1, 480],
      ],
      tones[3] ?? '#1c1210',
      1.5,
    );
  }
  many(26, () => {
    const y = top + r() * (480 - top);
    pen.globalAlpha = 0.2;
    box(pen, r() * 640, y, 20 + r() * 40, 1, '#000000');
    pen.globalAlpha = 1;
  });
}

export function planks(pen: Pen, y: number, h: number, tones: readonly string[], r: Chance, width = 26): void {
  // The last plank may stick out past 640, where the canvas cuts it off.
  for (let x = 0; x < 640; x += width) {
    box(pen, x, y, width, h, tones[Math.floor(r() * tones.length)]!);
    box(pen, x + width - 2, y, 2, h, '#00000055');
    // About half the planks get a knot, centred at least 6 from the left and 8 from the right
    // edge; this needs a width above 14.
    if (r() < 0.5) oval(pen, x + 6 + r() * (width - 14), y + r() * h, 2.5, 4, '#00000033');
  }
}

/**
 * The point is the middle of the glass, and the lamp reaches from 16 above to 10 below it, times
 * size. The colour also goes to the glow, so it has to be #rrggbb.
 */
export function lantern(pen: Pen, x: number, y: number, colour = '#ffc867', size = 1): void {
  box(pen, x - 1, y - 16 * size, 2, 10 * size, '#1c1612');
  shape(
    pen,
    [
      [x - 7 * size, y - 6 * size],
      [x + 7 * size, y - 6 * size],
      [x + 4 * size, y - 11 * size],
      [x - 4 * size, y - 11 * size],
    ],
    '#2c231c',
  );
  box(pen, x - 5 * size, y - 6 * size, 10 * size, 13 * size, colour);
  box(pen, x - 3 * size, y - 4 * size, 5 * size, 8 * size, '#fff2c8');
  box(pen, x - 7 * size, y + 7 * size, 14 * size, 3 * size, '#2c231c');
  box(pen, x - 1, y - 6 * size, 2, 13 * size, '#3a2c20');
  // Comes last so that the light also falls on the frame.
  glow(pen, x, y, 120 * size, colour, 0.55);
}

export function windowPane(pen: Pen, x: number, y: number, w: number, h: number, time: Time): void {
  const outside = { day: ['#a9d0d8', '#e4ead0'], evening: ['#8a5078', '#f0a05c'], night: ['#101a3c', '#2c3c66'] }[time];
  // The measures given are those of the glass; the frame adds 6 on each side, and the sill reaches
  // 10 out and ends 13 below.
  box(pen, x - 6, y - 6, w + 12, h + 12, '#3a2a20');
  box(pen, x, y, w, h, fade(pen, [0, y], [0, y + h], outside));
  box(pen, x + w / 2 - 2, y, 4, h, '#3a2a20');
  box(pen, x, y + h * 0.45, w, 4, '#3a2a20');
  box(pen, x - 10, y + h + 6, w + 20, 7, '#5c4232');
  // By day and in the evening the lower sky tone spills into the room; at night the pane stays
  // dark.
  if (time !== 'night') glow(pen, x + w / 2, y + h / 2, w * 1.7, outside[1]!, 0.35);
}

export function water(pen: Pen, top: number, colours: readonly string[], glint: string, r: Chance, bottom = 480): void {
  box(pen, 0, top, 640, bottom - top, fade(pen, [0, top], [0, bottom], colours));
  many(140, () => {
    // The power crowds the glints towards the far edge at the top.
    const y = top + r() ** 1.6 * (bottom - top);
    // A glint is 6 wide at the top and up to 66 at the bottom; its height grows by 1 for every 70
    // pixels down.
    const wide = 6 + ((y - top) / (bottom - top)) * 60 * r();
    pen.globalAlpha = 0.15 + r() * 0.35;
    box(pen, r() * 660 - 10, y, wide, 1 + Math.floor((y - top) / 70), glint);
  });
  // The pen was not saved, so the opacity is set back by hand, or whatever comes next would be
  // faint.
  pen.globalAlpha = 1;
}

/** Evening and night lie over everything that is painted before. */
export function shade(pen: Pen, time: Time, strength = 1): void {
  if (time === 'day') return;
  pen.save();
  // Multiply only darkens, lamps included, so a light that should keep its full strength has to be
  // painted after this.
  pen.globalCompositeOperation = 'multiply';
  pen.globalAlpha = strength;
  box(pen, 0, 0, 640, 480, time === 'evening' ? '#e0a08c' : '#566aa8');
  pen.restore();
}

export function mist(pen: Pen, y: number, h: number, colour: string, strength = 0.5): void {
  pen.save();
  pen.globalAlpha = strength;
  const gradient = pen.createLinearGradient(0, y, 0, y + h);
  // The band is clear at both edges and thickest halfway down, so it has no hard border. The
  // colour needs the form #rrggbb, as two digits are appended.
  gradient.addColorStop(0, `${colour}00`);
  gradient.addColorStop(0.5, colour);
  gradient.addColorStop(1, `${colour}00`);
  box(pen, 0, y, 640, h, gradient);
  pen.restore();
}
