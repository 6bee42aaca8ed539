/*
 * Draws every kind of building by name, each from simple brush strokes inside a box given by the
 * caller. A few basic painters come first, and the table of kinds reuses them with changed colours
 * or smaller boxes. Parts are laid down from back to front, so the order of calls decides what
 * hides what. Movement is worked out from the clock in the options and nothing is remembered
 * between frames. The same options say whether the better form is shown and how many levels to
 * draw.
 */
import {
  banner,
  faint,
  INK,
  type Look,
  line,
  type Options,
  oval,
  type Pen,
  type Point,
  poly,
  rect,
  roof,
  shade,
  smoke,
  wall,
  windows,
} from './brush.ts';

/**
 * The box starts at its upper left corner and the building stands on its lower edge. It is a guide
 * and no clip: banners, smoke and beams reach beyond it. Options may be left out, so each painter
 * that reads them supplies its own defaults.
 */
type Painter = (pen: Pen, look: Look, x: number, y: number, w: number, h: number, options?: Options) => void;

const { sin, floor, max, min, PI } = Math;
/**
 * Counts from 0 to one below the count. A count of zero runs nothing, which lets level 0 mean no
 * flags.
 */
const each = (count: number, act: (index: number) => void): void => {
  for (let index = 0; index < count; index++) act(index);
};

// ── What others are built from ──

const house: Painter = (pen, look, x, y, w, h, { t = 0, up } = {}) => {
  // The roof takes 42 percent of the height. Its eaves reach 2 pixels below the top of the wall
  // and hide the seam.
  const r = 0.42 * h;
  wall(pen, x + 2, y + r, w - 4, h - r, look.wall);
  roof(
    pen,
    [
      [x - 2, y + r + 2],
      [x + w / 2, y],
      [x + w + 2, y + r + 2],
    ],
    look.roof,
  );
  rect(pen, x + w / 2 - 6, y + h - 16, 12, 16, shade(look.wood, 0.7));
  // One window for every 26 pixels of width but never fewer than two: a width of 92 gives three.
  windows(pen, x + 4, y + r + 8, w - 8, max(2, floor(w / 26)), look.glow);
  // The banner stands above the box. Painters that build on a house leave out the options when
  // they place banners themselves.
  if (up) banner(pen, x + w / 2 - 1, y - 14, look, t);
};
const shed: Painter = (pen, look, x, y, w, h, { t = 0, up } = {}) => {
  wall(pen, x, y + 0.35 * h, w, 0.65 * h, look.shed);
  roof(
    pen,
    [
      [x - 3, y + 0.35 * h + 2],
      [x + 8, y],
      [x + w - 8, y],
      [x + w + 3, y + 0.35 * h + 2],
    ],
    look.roof,
  );
  // One door for every 34 pixels, at least two, each in the middle of an equal share: a width of
  // 114 gives three.
  const doors = max(2, floor(w / 34));
  each(doors, (i) => rect(pen, x + ((i + 0.5) * w) / doors - 7, y + h - 18, 14, 18, '#2a1a12'));
  if (up) banner(pen, x + w - 14, y - 12, look, t);
};
const tower: Painter = (pen, look, x, y, w, h, { t = 0, up } = {}) => {
  // Limits the roof by the width too, so a slender tower does not get a needle. At 34 by 100 it is
  // 30 high; at 30 by 200 the width wins and gives 33.
  const r = min(0.3 * h, 1.1 * w);
  wall(pen, x + 3, y + r, w - 6, h - r, look.stone);
  roof(
    pen,
    [
      [x, y + r + 2],
      [x + w / 2, y],
      [x + w, y + r + 2],
    ],
    look.roof,
  );
  windows(pen, x + 6, y + r + 10, w - 12, 1, look.glow);
  rect(pen, x + w / 2 - 5, y + h - 14, 10, 14, '#2e1c12');
  if (up) banner(pen, x + w / 2 - 1, y - 14, look, t);
};
/**
 * The underscore keeps the name apart from the canvas argument. The table offers this painter
 * under the plain name.
 */
const pen_: Painter = (pen, look, x, y, w, h, { t = 0, up } = {}) => {
  const colour = look.wall === '#ece2cc' ? '#e8e0cc' : look.wood;
  rect(pen, x, y + 0.45 * h, w, 4, colour);
  rect(pen, x, y + 0.7 * h, w, 4, colour);
  // A width of 116 gives nine posts, 14 pixels apart, the first and last flush with the box. The
  // width has to be at least 14, or the single post would divide by zero.
  const posts = floor(w / 14) + 1;
  each(posts, (i) => rect(pen, x + (i * (w - 4)) / (posts - 1), y + 0.36 * h, 4, 0.64 * h, colour));
  roof(
    pen,
    [
      [x + w - 40, y + 0.42 * h],
      [x + w - 34, y + 0.1 * h],
      [x + w + 4, y + 0.22 * h],
      [x + w + 4, y + 0.42 * h],
    ],
    look.roof,
  );
  rect(pen, x + w - 36, y + 0.42 * h, 4, 0.58 * h, look.wood);
  if (up) banner(pen, x + 4, y + 0.1 * h - 4, look, t);
};
/** Somebody who looked at the graves for so long that he stayed. */
const idol: Painter = (pen, look, x, y, w, h) => {
  // The block and the head scale with the box, but eyes and mouth keep fixed thicknesses, so they
  // stay visible in the small copy among the graves.
  rect(pen, x + w * 0.2, y + h * 0.42, w * 0.6, h * 0.58, look.stone);
  oval(pen, x + w / 2, y + h * 0.26, w * 0.36, h * 0.26, shade(look.stone, 1.08));
  pen.fillStyle = INK;
  pen.fillRect(x + w * 0.32, y + h * 0.22, 3, 3);
  pen.fillRect(x + w * 0.58, y + h * 0.22, 3, 3);
  pen.fillRect(x + w * 0.36, y + h * 0.36, w * 0.3, 2);
};

/**
 * Flags stand in a row 14 pixels apart, each 3 higher than the one before; one flag per level.
 */
const flags = (pen: Pen, look: Look, x: number, y: number, count: number, t: number): void =>
  each(count, (i) => banner(pen, x + 8 + 14 * i, y - 3 * i, look, t));

/** All kinds of buildings. Each is drawn into its box. */
export const KINDS: Readonly<Record<string, Painter>> = {
  house,
  shed,
  tower,
  belfry: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    // The options are not passed on, so the tower adds no banner. The dark opening for the bell is
    // laid over it next.
    tower(pen, look, x, y, w, h);
    const [cx, top] = [x + w / 2, y + 0.36 * h];
    rect(pen, cx - 12, top, 24, 26, '#20140e');
    // The bell leans by moving its upper edge half the swing and its lower edge the full swing.
    // The clapper goes 1.3 times as far, so it seems to hang loose.
    const swing = 3 * sin(2 * t);
    poly(
      pen,
      [
        [cx - 3 + swing / 2, top + 4],
        [cx + 3 + swing / 2, top + 4],
        [cx + 8 + swing, top + 19],
        [cx - 8 + swing, top + 19],
      ],
      '#e8b840',
    );
    oval(pen, cx + swing * 1.3, top + 21, 2, 2, '#b07820');
  },
  guild: (pen, _look, x, y, w, h, { level = 1 } = {}) => {
    // Storeys share a fixed height, so more levels mean lower storeys and not a taller building:
    // at 158 high, level 1 has one of 132 and level 3 has three of 44. The level must be at least
    // 1.
    const floorHigh = (h - 26) / level;
    each(level, (i) => {
      const top = y + h - (i + 1) * floorHigh;
      // Each storey is 4 pixels narrower on either side than the one below.
      wall(pen, x + 4 * i, top, w - 8 * i, floorHigh, i % 2 ? '#5c7cb8' : '#4c68a4');
      rect(pen, x + 4 * i - 2, top, w - 8 * i + 4, 3, '#8ca4d4');
      windows(pen, x + 4 * i + 4, top + floorHigh * 0.36, w - 8 * i - 8, 2, '#c4e8ff');
    });
    // The inset of the top storey, so that the roof fits it at any level.
    const edge = 4 * (level - 1);
    roof(
      pen,
      [
        [x + edge - 3, y + 27],
        [x + w / 2, y + 4],
        [x + w - edge + 3, y + 27],
      ],
      '#28386c',
    );
    oval(pen, x + w / 2, y + 4, 4, 4, '#fff0a8');
  },
  mast: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    // Only the balloon and its basket bob; the mast keeps still.
    const [cx, bob] = [x + w / 2, 2 * sin(1.5 * t)];
    rect(pen, cx - 2, y + 0.45 * h, 4, 0.55 * h, look.wood);
    const [ey, rx, ry] = [y + 0.24 * h + bob, w / 2 - 2, 0.22 * h];
    line(
      pen,
      [
        [cx - rx * 0.6, ey + ry * 0.7],
        [cx - 7, ey + ry + 12],
      ],
      INK,
      1,
    );
    line(
      pen,
      [
        [cx + rx * 0.6, ey + ry * 0.7],
        [cx + 7, ey + ry + 12],
      ],
      INK,
      1,
    );
    // Drawn after the ropes, it hides their upper ends, as the basket does the lower ones.
    oval(pen, cx, ey, rx, ry, up ? '#c83c34' : '#d8b078');
    if (up)
      for (const dx of [-0.5, 0, 0.5]) oval(pen, cx + dx * rx, ey, rx * 0.1, ry * 0.86, '#f8ecd4', { rim: false });
    rect(pen, cx - 8, ey + ry + 10, 16, 10, look.shed);
  },
  forge: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    rect(pen, x + 0.72 * w, y, 10, 0.5 * h, shade(look.stone, 0.75));
    // The house shades its colours again, so the darkened ones have to be written as hex. The box
    // is moved down by 15 percent and shortened by as much, which leaves the foot in place and the
    // stack standing out behind.
    house(pen, { ...look, wall: hex(look.stone, 0.7), roof: hex(look.roof, 0.8) }, x, y + 0.15 * h, w, 0.85 * h);
    smoke(pen, x + 0.72 * w + 5, y, t);
    // Lies inside the frame of the house's door, whose edge stays dark, and flickers between 0.4
    // and 0.8 opacity.
    faint(pen, 0.6 + 0.2 * sin(7 * t), () => rect(pen, x + w / 2 - 5, y + h - 14, 10, 14, '#ff9030', false));
    if (up) banner(pen, x + 4, y + 2, look, t);
  },
  stall: (pen, look, x, y, w, h) => {
    rect(pen, x + 2, y + 0.2 * h, 4, 0.8 * h, look.wood);
    rect(pen, x + w - 6, y + 0.2 * h, 4, 0.8 * h, look.wood);
    rect(pen, x, y + 0.66 * h, w, 0.34 * h, look.shed);
    // Six stripes cover the width plus 4 pixels on either side. A width of 96 makes each about
    // 17.3 wide at the lower edge.
    each(6, (i) => {
      const [a, b] = [x - 4 + (i * (w + 8)) / 6, x - 4 + ((i + 1) * (w + 8)) / 6];
      // Draws a point towards the middle, so the awning is 82 percent as wide at its back edge and
      // seems to slope away.
      const lean = (at: number) => x + w / 2 + (at - x - w / 2) * 0.82;
      poly(
        pen,
        [
          [lean(a), y],
          [lean(b), y],
          [b, y + 0.34 * h],
          [a, y + 0.34 * h],
        ],
        i % 2 ? '#f4e8cc' : '#c83c34',
      );
    });
    each(5, (i) =>
      oval(
        pen,
        x + ((i + 0.5) * w) / 5,
        y + 0.62 * h,
        4.5,
        4.5,
        ['#e04838', '#f0c040', '#68b048', '#b868c8', '#58a0d8'][i]!,
      ),
    );
  },
  dock: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    rect(pen, x, y + 0.45 * h, w, 0.55 * h, look.water, false);
    each(3, (i) => {
      pen.fillStyle = 'rgba(230,248,255,0.6)';
      // Wraps at 20 less than the width while the streak is 16 long, so it never leaves the water.
      // The width must be more than 20.
      pen.fillRect(x + ((12 * t + i * 37) % (w - 20)), y + 0.6 * h + i * 0.12 * h, 16, 1.5);
    });
    each(4, (i) => rect(pen, x + 6 + (i * (w - 18)) / 3, y + 0.3 * h, 5, 0.5 * h, shade(look.wood, 0.8)));
    rect(pen, x, y + 0.3 * h, w, 6, look.wood);
    // The crane rises 20 pixels above the box; its rope ends over the water to the left of the
    // post.
    rect(pen, x + w - 22, y - 20, 4, 20 + 0.3 * h, look.wood);
    line(
      pen,
      [
        [x + w - 20, y - 18],
        [x + w - 44, y - 14],
      ],
      INK,
      3,
    );
    line(
      pen,
      [
        [x + w - 44, y - 14],
        [x + w - 44, y + 0.16 * h],
      ],
      INK,
      1,
    );
  },
  altar: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    const cx = x + w / 2;
    // The glow comes first and so stays behind the steps and the orb. Both radii come from the
    // height, which keeps it round in any box.
    faint(pen, 0.35 + 0.15 * sin(2 * t), () =>
      oval(pen, cx, y + 0.35 * h, 0.32 * h, 0.32 * h, '#ffd8e8', { rim: false }),
    );
    rect(pen, x, y + h - 12, w, 12, look.stone);
    rect(pen, x + w * 0.18, y + h - 22, w * 0.64, 10, shade(look.stone, 1.1));
    oval(pen, cx, y + 0.35 * h, 0.18 * h, 0.18 * h, '#fff0f4');
  },
  hall: (pen, look, x, y, w, h, { t = 0, level = 1 } = {}) => {
    const tw = 0.2 * w;
    // Levels add up: a middle tower from 2, a higher one with a clock from 3, side towers from 4.
    const isWide = level >= 4;
    if (isWide) {
      tower(pen, look, x, y + 0.18 * h, tw, 0.82 * h);
      tower(pen, look, x + w - tw, y + 0.18 * h, tw, 0.82 * h);
    }
    // With side towers the house shrinks to fit between them and overlaps each by 4 pixels, so no
    // gap shows.
    const [bx, bw] = isWide ? [x + tw - 4, w - 2 * tw + 8] : [x, w];
    const cx = bx + bw / 2;
    // Comes before the house, whose roof then hides the tower's lower part. The wall colour takes
    // the place of stone to match the house.
    if (level >= 2) tower(pen, { ...look, stone: look.wall }, cx - 14, level >= 3 ? y : y + 0.1 * h, 28, 0.6 * h);
    house(pen, look, bx, y + 0.36 * h, bw, 0.64 * h);
    if (level >= 3) {
      oval(pen, cx, y + 0.24 * h, 6, 6, '#fff8e0');
      // The hands do not follow the clock value; they stand still.
      line(
        pen,
        [
          [cx, y + 0.24 * h - 4],
          [cx, y + 0.24 * h],
          [cx + 3, y + 0.24 * h],
        ],
        INK,
        1,
      );
    }
    banner(pen, cx - 1, y - 14, look, t);
  },

  yurt: (pen, look, x, y, w, h, { t = 0, level = 0 } = {}) => {
    // One pole with a pennant per level, none at 0. They are drawn first, and the dome covers the
    // feet of those it reaches.
    each(level, (i) => {
      const [px, top] = [x + 8 + 12 * i, y - 18 - 4 * i];
      line(
        pen,
        [
          [px, top],
          [px, y + 0.4 * h],
        ],
        look.wood,
        2,
      );
      poly(
        pen,
        [
          [px + 1, top],
          [px + 14, top + 4 + 2 * sin(4 * t + i)],
          [px + 1, top + 9],
        ],
        i % 2 ? look.trim : look.banner,
      );
    });
    // A half oval has its base at the given y, here just below the top of the wall, which is drawn
    // next and hides that flat edge.
    oval(pen, x + w / 2, y + 0.57 * h, w / 2, 0.5 * h, look.roof, { half: true });
    wall(pen, x + 2, y + 0.55 * h, w - 4, 0.45 * h, look.wall);
    rect(pen, x + 2, y + 0.6 * h, w - 4, 5, look.trim);
    rect(pen, x + w / 2 - 8, y + 0.64 * h, 16, 0.36 * h, look.trim);
    rect(pen, x + w / 2 - 5, y + 0.7 * h, 10, 0.3 * h, '#20140e');
    oval(pen, x + w / 2, y + 0.09 * h, 7, 3, look.wood);
  },
  mound: (pen, look, x, y, w, h, { up } = {}) => {
    // The colour is darkened as hex so that the fill can still shade it from top to foot.
    oval(pen, x + w / 2, y + h, w / 2, h, hex(look.ground[1], 0.95), { half: true });
    oval(pen, x + w / 2 - 3, y + h, w * 0.4, h * 0.78, look.ground[0], { half: true, rim: false });
    const stone = (cx: number, foot: number) => {
      rect(pen, cx - 6, foot - 30, 12, 30, look.stone);
      oval(pen, cx, foot - 30, 7, 5, shade(look.stone, 1.1));
    };
    // The better form adds a stone on either side, set lower than the middle one.
    if (up) for (const side of [-0.3, 0.3]) stone(x + w / 2 + side * w, y + 0.62 * h);
    stone(x + w / 2, y + 0.36 * h);
    rect(pen, x + w / 2 - 10, y + h - 24, 20, 24, '#12141e');
    rect(pen, x + w / 2 - 14, y + h - 29, 28, 6, look.stone);
    each(4, (i) => oval(pen, x + w * (0.14 + i * 0.24), y + h - 3, 6, 5, look.stone));
  },
  crypt: (pen, look, x, y, w, h, { up } = {}) => {
    wall(pen, x, y + 0.3 * h, w, 0.7 * h, look.stone);
    rect(pen, x - 4, y + 0.3 * h - 6, w + 8, 9, shade(look.stone, 1.18));
    rect(pen, x, y + 0.3 * h - 12, w, 6, '#ece8e0');
    // A doorway is a box with a half oval on top in the same colour, each at the centre of a third
    // of the width.
    each(3, (i) => {
      const cx = x + ((i + 0.5) * w) / 3;
      rect(pen, cx - 7, y + h - 26, 14, 26, '#141018');
      oval(pen, cx, y + h - 26, 7, 6, '#141018', { half: true });
    });
    if (up)
      for (const px of [x - 2, x + w - 6])
        poly(
          pen,
          [
            [px, y + 0.3 * h - 10],
            [px + 4, y + 0.3 * h - 24],
            [px + 8, y + 0.3 * h - 10],
          ],
          '#e8b840',
        );
  },
  totem: (pen, look, x, y, w, h, { t = 0, level = 1 } = {}) => {
    const cx = x + w / 2;
    rect(pen, cx - 6, y + 16, 12, h - 16, look.wood);
    each(level, (i) => {
      // The spacing is a fifth of the free height whatever the level, so bands are added upwards
      // without moving those below. At 150 high they are 23.2 apart, and a fifth one would end
      // just under the head.
      const top = y + h - 14 - (i + 1) * ((h - 34) / 5);
      rect(pen, cx - 10, top, 20, 6, i % 2 ? look.trim : look.banner);
      pen.fillStyle = INK;
      pen.fillRect(cx - 5, top + 9, 3, 3);
      pen.fillRect(cx + 2, top + 9, 3, 3);
    });
    oval(pen, cx, y + 12, 11, 12, '#f0e8d8');
    pen.fillStyle = INK;
    pen.fillRect(cx - 6, y + 9, 4, 4);
    pen.fillRect(cx + 2, y + 9, 4, 4);
    each(3, (i) =>
      line(
        pen,
        [
          [cx + (i - 1) * 8, y + 22],
          [cx + (i - 1) * 15 + 3 * sin(4 * t + i), y + 40 + i * 5],
        ],
        ['#c83c34', '#3c9c94', '#f0e4c4'][i]!,
        3,
      ),
    );
    each(3, (i) => oval(pen, cx - 16 + i * 16, y + h - 2, 7, 5, look.stone));
  },
  rock: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    // Outline, shaded side and nest all use this point, so they stay together when it is moved.
    const peak: Point = [x + 0.46 * w, y + 0.2 * h];
    poly(
      pen,
      [
        [x, y + h],
        [x + 0.16 * w, y + 0.5 * h],
        [x + 0.3 * w, y + 0.42 * h],
        peak,
        [x + 0.66 * w, y + 0.36 * h],
        [x + 0.84 * w, y + 0.5 * h],
        [x + w, y + h],
      ],
      look.stone,
    );
    // Repeats the right-hand corners of the outline so that the edges meet, and has no rim, which
    // would draw a line down the middle.
    poly(
      pen,
      [peak, [x + 0.66 * w, y + 0.36 * h], [x + 0.84 * w, y + 0.5 * h], [x + w, y + h], [x + 0.56 * w, y + h]],
      shade(look.stone, 0.72),
      false,
    );
    const nest = (nx: number, ny: number) => {
      oval(pen, nx, ny, 12, 5, '#7a5230');
      oval(pen, nx - 3, ny - 3, 3, 3, '#f4f0e0');
      oval(pen, nx + 4, ny - 3, 3, 3, '#f4f0e0');
    };
    nest(peak[0], peak[1]);
    if (up) nest(x + 0.76 * w, y + 0.44 * h);
    // The bird hovers beside the peak, and its wing tips beat 4 pixels up and down.
    const [bx, by, flap] = [peak[0] + 6, y + 2, 4 * sin(3 * t)];
    line(
      pen,
      [
        [bx - 11, by - flap],
        [bx, by + 2],
        [bx + 11, by - flap],
      ],
      '#241c24',
      3,
    );
  },
  pen: pen_,
  graves: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    each(6, (i) => {
      // Two rows of three. The first three stand 14 pixels higher and are drawn first, so they lie
      // behind; the front row is shifted 12 to the right. At a width of 170 the back stones start
      // 6, 72 and 138 from the left.
      const [gx, gy] = [x + 6 + (i % 3) * ((w - 38) / 2) + (i < 3 ? 0 : 12), y + h - 18 - (i < 3 ? 14 : 0)];
      rect(pen, gx, gy, 12, 18, look.stone);
      oval(pen, gx + 6, gy, 6, 5, shade(look.stone, 1.12), { half: true });
      line(
        pen,
        [
          [gx + 6, gy + 4],
          [gx + 6, gy + 11],
        ],
        INK,
        1,
      );
      line(
        pen,
        [
          [gx + 3, gy + 7],
          [gx + 9, gy + 7],
        ],
        INK,
        1,
      );
    });
    if (up) idol(pen, look, x + w - 26, y, 22, 34);
    // The mist goes over stones and idol, drifts 8 pixels to either side and breathes between 0.14
    // and 0.3 opacity.
    faint(pen, 0.22 + 0.08 * sin(t), () =>
      oval(pen, x + w / 2 + 8 * sin(0.7 * t), y + h - 4, w * 0.5, 8, '#dce4f4', { rim: false }),
    );
  },
  izba: (pen, look, x, y, w, h, { t = 0, level = 0 } = {}) => {
    each(3, (i) => rect(pen, x + 6 + (i * (w - 18)) / 2, y + 0.8 * h, 6, 0.2 * h, look.wood));
    // The house takes the upper 82 percent and the legs the rest. It gets no options, so the flags
    // for the level are the only ones.
    house(pen, look, x, y, w, 0.82 * h);
    flags(pen, look, x, y - 12, level, t);
  },
  pines: (pen, look, x, y, w, h, { up } = {}) => {
    // Trees are spread between the margins by dividing by the count less one, so there must be at
    // least two.
    const count = up ? 5 : 4;
    each(count, (i) => {
      const cx = x + 15 + (i * (w - 30)) / (count - 1);
      // Every second tree is 24 pixels lower and another shade, which breaks up the row.
      const top = y + (i % 2 ? 24 : 0);
      const colour = shade(look.far, i % 2 ? 1.2 : 1);
      rect(pen, cx - 3, y + h - 14, 6, 14, look.wood);
      const high = y + h - 10 - top;
      each(3, (row) => {
        // Tiers are drawn from the bottom up, so each higher one overlaps the one below. The
        // lowest spans 0.54 to 1 of the height and is 30 wide; the highest spans 0 to 0.46 and is
        // 18 wide.
        const [a, b] = [top + (2 - row) * high * 0.27, top + high * (1 - row * 0.27)];
        poly(
          pen,
          [
            [cx, a],
            [cx + 15 - row * 3, b],
            [cx - 15 + row * 3, b],
          ],
          colour,
        );
      });
    });
  },
  birch: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    const cx = x + w / 2;
    rect(pen, cx - 6, y + 0.3 * h, 12, 0.7 * h, '#f4f0e8');
    each(6, (i) => {
      pen.fillStyle = '#2c2420';
      // The marks change sides, left first, each half the width of the trunk.
      pen.fillRect(cx + (i % 2 ? 0 : -6), y + h * (0.46 + i * 0.085), 6, 2);
    });
    line(
      pen,
      [
        [cx, y + 0.5 * h],
        [cx - 0.3 * w, y + 0.3 * h],
      ],
      '#f4f0e8',
      4,
    );
    line(
      pen,
      [
        [cx, y + 0.54 * h],
        [cx + 0.3 * w, y + 0.34 * h],
      ],
      '#f4f0e8',
      4,
    );
    // The crown follows the branches and covers their outer ends.
    oval(pen, cx, y + 0.27 * h, w / 2, 0.27 * h, look.far);
    oval(pen, cx - 0.14 * w, y + 0.2 * h, w * 0.25, 0.14 * h, shade(look.far, 1.35), { rim: false });
    each(3, (i) =>
      line(
        pen,
        [
          [cx - 16 + i * 16, y + 0.48 * h],
          [cx - 16 + i * 16, y + 0.48 * h + 16 + 2 * sin(2 * t + i)],
        ],
        ['#c83c34', '#f4ead0', '#3c6cb8'][i]!,
        3,
      ),
    );
  },
  lake: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    oval(pen, x + w / 2, y + 0.7 * h, w / 2, 0.3 * h, look.water);
    oval(pen, x + w / 2 - 4, y + 0.66 * h, w * 0.32, 0.16 * h, shade(look.water, 1.35), { rim: false });
    const count = up ? 3 : 1;
    each(count, (i) => {
      // Centres the stems whatever their count: one stands in the middle, three at -26, 0 and 26.
      // Each bobs a little out of step with the next.
      const [sx, bob] = [x + w / 2 + (i - (count - 1) / 2) * 26, 3 * sin(1.2 * t + i)];
      line(
        pen,
        [
          [sx, y + 0.68 * h],
          [sx, y + 0.22 * h + bob],
        ],
        '#4c8c3c',
        4,
      );
      oval(pen, sx + 8, y + 0.36 * h + bob, 8, 4, '#6cb04c');
      oval(pen, sx - 7, y + 0.48 * h + bob, 7, 4, '#5a9c40');
    });
  },
  nest: (pen, look, x, y, w, h, { up } = {}) => {
    const cx = x + w / 2;
    rect(pen, cx - 9, y + 0.3 * h, 18, 0.7 * h, look.wood);
    rect(pen, cx - 5, y + 0.62 * h, 10, 14, '#20140e');
    // The wings come before body and head, which cover their inner ends. The side of -1 or 1
    // mirrors one shape.
    if (up)
      for (const side of [-1, 1])
        poly(
          pen,
          [
            [cx + side * 6, y + 0.18 * h],
            [cx + side * 0.42 * w, y],
            [cx + side * 0.36 * w, y + 0.2 * h],
            [cx + side * 8, y + 0.28 * h],
          ],
          '#f0c860',
        );
    oval(pen, cx, y + 0.16 * h, 12, 0.14 * h, '#2c3c6c');
    oval(pen, cx, y + 0.06 * h, 9, 9, '#f4ecd8');
    for (const side of [-3.5, 3.5]) oval(pen, cx + side, y + 0.05 * h, 2.4, 2.4, '#1c1420', { rim: false });
    poly(
      pen,
      [
        [cx - 2, y + 0.08 * h],
        [cx + 2, y + 0.08 * h],
        [cx, y + 0.12 * h],
      ],
      '#e89830',
    );
    // Drawn last, so the rim of the nest hides the lower part of the body.
    oval(pen, cx, y + 0.28 * h, w * 0.34, 0.08 * h, look.shed);
  },
  bog: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    oval(pen, x + w / 2, y + 0.76 * h, w / 2, 0.24 * h, '#24322c');
    oval(pen, x + w * 0.4, y + 0.74 * h, w * 0.22, 0.1 * h, '#3a5248', { rim: false });
    // The table is looked up when the painter runs, by which time it is complete. Without a level
    // the little hut carries no flags.
    if (up) KINDS.izba!(pen, look, x + w - 46, y, 44, 40, { t });
    each(5, (i) => {
      const rx = x + 8 + (i * (w - 16)) / 4;
      line(
        pen,
        [
          [rx, y + h - 6],
          [rx + 2, y + 0.42 * h],
        ],
        '#6c7c48',
        2,
      );
      rect(pen, rx, y + 0.36 * h, 4, 11, '#6a4424');
    });
    faint(pen, 0.2 + 0.08 * sin(t), () =>
      oval(pen, x + w / 2 + 12 * sin(0.6 * t), y + 0.62 * h, w * 0.46, 8, '#d4e0e8', { rim: false }),
    );
  },
  spring: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    // The pillars go first and the basin then covers their feet.
    if (up)
      for (const px of [x + 2, x + w - 8]) {
        rect(pen, px, y + 0.1 * h, 6, 0.6 * h, '#f8f4ec');
        rect(pen, px - 2, y + 0.1 * h - 3, 10, 4, '#f8f4ec');
      }
    oval(pen, x + w / 2, y + 0.76 * h, w / 2, 0.24 * h, look.stone);
    oval(pen, x + w / 2, y + 0.72 * h, w * 0.38, 0.15 * h, look.water);
    // A drop rises 20 pixels in 1.25 units of the clock and is fully faded when it starts again,
    // so the jump back is not seen.
    const phase = (0.8 * t) % 1;
    faint(pen, 1 - phase, () => oval(pen, x + w / 2, y + 0.66 * h - 20 * phase, 3, 4, '#d8f4ff', { rim: false }));
  },
  fairy: (pen, _look, x, y, w, h, { t = 0 } = {}) => {
    faint(pen, 0.3 + 0.15 * sin(3 * t), () =>
      oval(pen, x + w / 2, y + h / 2, w * 0.34, h * 0.3, '#c8ffc0', { rim: false }),
    );
    each(9, (i) => {
      // Nine steps around a full circle, starting a little to the right of the top. The ring is
      // drawn 6 pixels in from the edges of the box and becomes an oval when the box is not
      // square.
      const angle = -PI / 2 + (i * 2 * PI) / 9 + 0.2;
      const [mx, my] = [x + w / 2 + Math.cos(angle) * (w / 2 - 6), y + h / 2 + sin(angle) * (h / 2 - 6)];
      rect(pen, mx - 2, my - 2, 4, 9, '#f8f0e4');
      oval(pen, mx, my - 1, 7, 6, '#d03c34', { half: true });
      pen.fillStyle = '#ffffff';
      pen.fillRect(mx - 4, my - 4, 2, 2);
      pen.fillRect(mx + 2, my - 5, 2, 2);
    });
  },
  hive: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    each(3, (i) => {
      const bx = x + (i * w) / 3 + 2;
      wall(pen, bx, y + 0.36 * h, w / 3 - 5, 0.64 * h, look.shed);
      oval(pen, bx + (w / 3 - 5) / 2, y + 0.37 * h, (w / 3 - 3) / 2, 0.26 * h, '#e8b840', { half: true });
      oval(pen, bx + (w / 3 - 5) / 2, y + 0.72 * h, 3, 3, INK);
    });
    each(4, (i) => {
      // Sideways and upward movement run at different rates, so the bees trace loops and not a
      // plain line. They keep 6 pixels from the sides.
      const [bx, by] = [x + w / 2 + (w / 2 - 6) * sin(2 * t + 2 * i), y + 8 + 6 * Math.cos(3 * t + i)];
      pen.fillStyle = '#ffd840';
      pen.fillRect(bx, by, 3, 2);
      pen.fillStyle = INK;
      pen.fillRect(bx + 1, by, 1, 2);
    });
  },

  crater: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    const top = y + 0.22 * h;
    poly(
      pen,
      [
        [x, y + h],
        [x + 0.3 * w, top + 4],
        [x + 0.7 * w, top + 4],
        [x + w, y + h],
      ],
      hex(look.stone, 0.72),
    );
    // A translucent overlay on the right flank. An rgba colour gets a flat fill, and a rim would
    // show as a stray edge.
    poly(
      pen,
      [
        [x + 0.58 * w, top + 4],
        [x + 0.7 * w, top + 4],
        [x + w, y + h],
        [x + 0.66 * w, y + h],
      ],
      'rgba(0,0,0,0.25)',
      false,
    );
    oval(pen, x + w / 2, top + 4, 0.2 * w, 6, '#ff9030');
    oval(pen, x + w / 2, top + 4, 0.12 * w, 3, '#ffe080', { rim: false });
    // One opacity covers all the streams, so they pulse together between 0.45 and 0.95.
    faint(pen, 0.7 + 0.25 * sin(3 * t), () =>
      each(up ? 3 : 2, (i) => {
        // Streams start 12 percent of the width apart and spread further down: the first leans
        // left, the second falls almost straight and the third leans right.
        const sx = x + w * (0.4 + i * 0.12);
        line(
          pen,
          [
            [sx, top + 6],
            [sx + (i - 1) * 7 - 3, y + 0.5 * h],
            [sx + (i - 1) * 18, y + 0.86 * h],
          ],
          '#ff6a20',
          4,
        );
      }),
    );
    smoke(pen, x + w / 2, top, t);
  },
  anvil: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    rect(pen, x + 0.2 * w, y + 0.8 * h, 0.6 * w, 0.2 * h, '#34343e');
    rect(pen, x + 0.34 * w, y + 0.56 * h, 0.32 * w, 0.26 * h, '#3e3e4a');
    poly(
      pen,
      [
        [x, y + 0.36 * h],
        [x + 0.9 * w, y + 0.36 * h],
        [x + 0.84 * w, y + 0.58 * h],
        [x + 0.24 * w, y + 0.58 * h],
      ],
      '#50505e',
    );
    // The glowing piece lies just above the anvil's face; no rim is drawn, so that it looks like
    // light.
    faint(pen, 0.6 + 0.3 * sin(6 * t), () => rect(pen, x + 0.34 * w, y + 0.31 * h, 0.34 * w, 5, '#ffa030', false));
    line(
      pen,
      [
        [x + 0.74 * w, y + 0.28 * h],
        [x + w, y + 0.06 * h],
      ],
      look.wood,
      5,
    );
    // The head comes after the handle and covers it where they meet.
    rect(pen, x + 0.62 * w, y + 0.12 * h, 16, 12, '#6a6a78');
  },
  vent: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    const count = up ? 4 : 3;
    each(count, (i) => {
      // Pipes are spread evenly from 8 pixels inside the left edge, and every second one is 8
      // pixels shorter.
      const px = x + 8 + (i * (w - 28)) / (count - 1);
      const top = y + 0.2 * h + (i % 2) * 8;
      wall(pen, px, top, 12, y + 0.76 * h - top, '#8a5c44');
      rect(pen, px - 2, top - 3, 16, 5, '#54545e');
      faint(pen, 0.6, () =>
        oval(pen, px + 6 + 4 * sin(3 * t + i) * 0.5, top - 12 + 4 * sin(3 * t + i), 9, 7, '#e8e4ec', { rim: false }),
      );
    });
    // The base starts at 70 percent of the height while the pipes run to 76, so it has to come
    // after them to hide their ends.
    wall(pen, x, y + 0.7 * h, w, 0.3 * h, look.stone);
    rect(pen, x + w / 2 - 8, y + h - 16, 16, 16, '#ff8a38');
  },
  slagheap: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    poly(
      pen,
      [
        [x, y + h],
        [x + 0.28 * w, y + 0.36 * h],
        [x + 0.5 * w, y + 0.14 * h],
        [x + 0.74 * w, y + 0.4 * h],
        [x + w, y + h],
      ],
      '#3a343a',
    );
    // The remainder by 3 sets the lumps at three heights, 0.8, 0.62 and 0.44 of the box, so they
    // do not form a row.
    each(5, (i) =>
      oval(pen, x + w * (0.2 + i * 0.15), y + h * (0.8 - (i % 3) * 0.18), 8, 6, i % 2 ? '#565058' : '#2a262c'),
    );
    line(
      pen,
      [
        [x + 0.4 * w, y + 0.42 * h],
        [x + 0.5 * w, y + 0.64 * h],
        [x + 0.44 * w, y + 0.88 * h],
      ],
      '#ff7a28',
      3,
    );
    if (up) banner(pen, x + 0.5 * w - 1, y + 0.14 * h - 20, look, t);
  },
  pit: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    oval(pen, x + w / 2, y + 0.66 * h, w / 2, 0.34 * h, look.stone);
    oval(pen, x + w / 2, y + 0.62 * h, w * 0.4, 0.24 * h, '#d84818');
    oval(pen, x + w / 2 - 4, y + 0.6 * h, w * 0.24, 0.11 * h, '#ff9838', { rim: false });
    // A bright bar over the melt, which shimmers between 0.2 and 0.6 opacity.
    faint(pen, 0.4 + 0.2 * sin(4 * t), () => rect(pen, x + 0.22 * w, y + 0.6 * h, 0.56 * w, 4, '#fff0a0', false));
    if (up) banner(pen, x + 6, y + 0.3 * h, look, t);
  },
  glasscave: (pen, _look, x, y, w, h) => {
    oval(pen, x + w / 2, y + h, w / 2, 0.74 * h, '#28222e', { half: true });
    each(6, (i) => {
      const cx = x + w * (0.12 + i * 0.152);
      // One height for each of the six crystals, the tallest near the middle; the list must be as
      // long as the count. The third starts at 2 percent of the box.
      const top = y + h * [0.44, 0.16, 0.02, 0.1, 0.24, 0.46][i]!;
      poly(
        pen,
        [
          [cx - 7, y + 0.64 * h],
          [cx, top],
          [cx + 7, y + 0.64 * h],
        ],
        i % 2 ? '#a874d8' : '#7c50b8',
      );
      line(
        pen,
        [
          [cx - 2, top + 10],
          [cx - 4, y + 0.58 * h],
        ],
        'rgba(255,255,255,0.5)',
        1,
      );
    });
    // The mouth of the cave is painted over the crystals, and the pale threads over the mouth.
    oval(pen, x + w / 2, y + h, 15, 25, '#0c0812', { half: true });
    line(
      pen,
      [
        [x + w / 2 - 12, y + h - 10],
        [x + w / 2 + 10, y + h - 18],
      ],
      '#d8c4f0',
      1,
    );
    line(
      pen,
      [
        [x + w / 2 - 8, y + h - 20],
        [x + w / 2 + 12, y + h - 6],
      ],
      '#d8c4f0',
      1,
    );
  },
  spikes: (pen, _look, x, y, w, h) => {
    // The beam comes first and shines from behind the spikes.
    faint(pen, 0.3, () =>
      poly(
        pen,
        [
          [x + 0.42 * w, y],
          [x + 0.58 * w, y],
          [x + 0.72 * w, y + h],
          [x + 0.28 * w, y + h],
        ],
        '#b070f0',
        false,
      ),
    );
    // Spikes with an even index reach to 10 percent of the box, the others to 30, so tall and
    // short ones alternate.
    each(5, (i) => {
      const cx = x + ((i + 0.5) * w) / 5;
      poly(
        pen,
        [
          [cx - w * 0.1, y + h],
          [cx + 2, y + h * (i % 2 ? 0.3 : 0.1)],
          [cx + w * 0.1, y + h],
        ],
        '#2a2632',
      );
      line(
        pen,
        [
          [cx, y + h * (i % 2 ? 0.36 : 0.16)],
          [cx - w * 0.05, y + h - 4],
        ],
        '#5a5468',
        1.5,
      );
    });
  },
  brazier: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    wall(pen, x, y + 0.66 * h, w, 0.34 * h, hex(look.stone, 0.7));
    each(3, (i) => {
      const cx = x + ((i + 0.5) * w) / 3;
      poly(
        pen,
        [
          [cx - 11, y + 0.46 * h],
          [cx + 11, y + 0.46 * h],
          [cx + 6, y + 0.66 * h],
          [cx - 6, y + 0.66 * h],
        ],
        '#484450',
      );
      // Each flame flickers out of step with the others. The green share rises from 100 over 130
      // to 160, so they turn from red-orange to yellow from left to right.
      faint(pen, 0.6 + 0.25 * sin(5 * t + i), () =>
        poly(
          pen,
          [
            [cx - 9, y + 0.46 * h],
            [cx - 3, y + 0.2 * h],
            [cx + 1, y + 0.3 * h],
            [cx + 4, y + 0.08 * h],
            [cx + 9, y + 0.46 * h],
          ],
          `rgb(255,${100 + 30 * i},40)`,
          false,
        ),
      );
    });
  },
  chimney: (pen, look, x, y, w, h, { t = 0, level = 1 } = {}) => {
    poly(
      pen,
      [
        [x + 0.3 * w, y + 8],
        [x + 0.7 * w, y + 8],
        [x + 0.78 * w, y + h],
        [x + 0.22 * w, y + h],
      ],
      look.wall,
    );
    for (let row = 0.14; row < 0.98; row += 0.05) {
      pen.fillStyle = 'rgba(30,16,12,0.2)';
      pen.fillRect(x + 0.27 * w, y + row * h, 0.46 * w, 1);
    }
    // One glowing band per level, added downwards: at level 3 they sit at 0.30, 0.44 and 0.58 of
    // the height.
    each(level, (i) => rect(pen, x + 0.26 * w, y + h * (0.3 + i * 0.14), 0.48 * w, 7, '#f08838'));
    rect(pen, x + 0.24 * w, y, 0.52 * w, 11, '#302c34');
    rect(pen, x + w / 2 - 6, y + h - 18, 12, 18, '#ff9a40');
    smoke(pen, x + w / 2, y, t);
  },

  shell: (pen, look, x, y, w, h, { t = 0, level = 0 } = {}) => {
    each(3, (i) => rect(pen, x + 8 + (i * (w - 22)) / 2, y + 0.84 * h, 6, 0.16 * h, look.wood));
    const [cx, foot] = [x + w / 2, y + 0.86 * h];
    oval(pen, cx, foot, w / 2, 0.86 * h, look.wall, { half: true });
    oval(pen, cx - w * 0.12, foot, w * 0.3, 0.68 * h, shade(look.wall, 1.12), { half: true, rim: false });
    each(4, (i) => {
      // The upper half circle is cut into five and the ribs take the four inner cuts, at 216, 252,
      // 288 and 324 degrees. They stop a little short of the rim.
      const angle = PI + ((i + 1) * PI) / 5;
      line(
        pen,
        [
          [cx, foot],
          [cx + Math.cos(angle) * w * 0.47, foot + sin(angle) * 0.81 * h],
        ],
        look.roof,
        2,
      );
    });
    // The doorway goes over the point where the ribs meet.
    oval(pen, cx, foot, 10, 21, '#143444', { half: true });
    flags(pen, look, x, y - 10, level, t);
  },
  lighthouse: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    const cx = x + w / 2;
    rect(pen, x, y + 0.86 * h, w, 0.14 * h, look.stone);
    // Half the width of the shaft, for a row of 0 at the top to 1 at the foot: 0.2 to 0.36 of the
    // box. The painted bands use the same rule, so their ends follow the taper.
    const half = (row: number) => w * (0.2 + 0.16 * row);
    poly(
      pen,
      [
        [cx - half(0), y + 0.22 * h],
        [cx + half(0), y + 0.22 * h],
        [cx + half(1), y + 0.87 * h],
        [cx - half(1), y + 0.87 * h],
      ],
      look.trim,
    );
    each(3, (i) => {
      const [a, b] = [0.12 + i * 0.32, 0.27 + i * 0.32];
      // Maps the same row onto the height of the shaft, so 0 is at 0.22 and 1 at 0.87 of the box.
      const at = (row: number) => y + h * (0.22 + row * 0.65);
      poly(
        pen,
        [
          [cx - half(a), at(a)],
          [cx + half(a), at(a)],
          [cx + half(b), at(b)],
          [cx - half(b), at(b)],
        ],
        look.roof,
      );
    });
    rect(pen, cx - w * 0.24, y + 0.1 * h, w * 0.48, 0.13 * h, '#20303c');
    // Lamp and beam pulse together. The beam ends 1.2 widths from the middle, well past the right
    // side of the box.
    faint(pen, 0.6 + 0.3 * sin(2 * t), () => {
      oval(pen, cx, y + 0.16 * h, 6, 6, '#fff4a0', { rim: false });
      poly(
        pen,
        [
          [cx, y + 0.14 * h],
          [cx + w * 1.2, y + 0.02 * h],
          [cx + w * 1.2, y + 0.28 * h],
          [cx, y + 0.18 * h],
        ],
        'rgba(255,244,170,0.28)',
        false,
      );
    });
    roof(
      pen,
      [
        [cx - w * 0.3, y + 0.11 * h],
        [cx, y],
        [cx + w * 0.3, y + 0.11 * h],
      ],
      look.roof,
    );
  },
  trench: (pen, _look, x, y, w, h, { t = 0, up } = {}) => {
    oval(pen, x + w / 2, y + 0.7 * h, w / 2, 0.3 * h, '#1c5460');
    oval(pen, x + w / 2, y + 0.72 * h, w * 0.36, 0.2 * h, '#08222c', { rim: false });
    const count = up ? 5 : 3;
    each(count, (i) => {
      // Arms stand from 18 to 82 percent of the width. Only the upper points move, the middle one
      // half as far as the tip, so the arm bends.
      const fx = x + w * (0.18 + (0.64 * i) / (count - 1));
      const tip = 4 * sin(1.5 * t + i);
      line(
        pen,
        [
          [fx, y + 0.78 * h],
          [fx + tip / 2 - 3, y + 0.44 * h],
          [fx + tip, y + (i % 2) * 10],
        ],
        '#8c4cb0',
        5,
      );
      // The same path again, thinner and lighter, which leaves the dark colour as an edge. A
      // change to one path has to be made in both.
      line(
        pen,
        [
          [fx, y + 0.78 * h],
          [fx + tip / 2 - 3, y + 0.44 * h],
          [fx + tip, y + (i % 2) * 10],
        ],
        '#b878d8',
        2,
      );
    });
  },
  raypen: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    each(3, (i) => rect(pen, x + (i * (w - 6)) / 2, y + 0.4 * h, 6, 0.6 * h, look.wood));
    rect(pen, x, y + 0.6 * h, w, 4, look.wood);
    const [cx, cy, colour] = [x + w / 2, y + 0.26 * h + 3 * sin(2 * t), up ? '#6c68d8' : '#7c94ac'];
    // The tail precedes the body, which covers where it begins.
    line(
      pen,
      [
        [cx + 10, cy + 6],
        [cx + 38, cy + 16],
      ],
      colour,
      2,
    );
    poly(
      pen,
      [
        [cx - 34, cy],
        [cx - 6, cy - 13],
        [cx + 34, cy],
        [cx, cy + 14],
      ],
      colour,
    );
    oval(pen, cx - 9, cy - 4, 2, 2, '#ffffff');
  },
  turtle: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    const foot = y + 0.9 * h;
    for (const lx of [0.2, 0.66]) rect(pen, x + lx * w, y + 0.82 * h, 15, 0.18 * h, '#6c9468');
    oval(pen, x + w - 8, y + 0.74 * h, 13, 10, '#7ca878');
    oval(pen, x + w - 4, y + 0.71 * h, 2, 2, INK);
    oval(pen, x + 0.46 * w, foot, 0.42 * w, 0.5 * h, '#4c7c5c', { half: true });
    each(3, (i) => oval(pen, x + w * (0.26 + i * 0.2), y + 0.7 * h, 10, 8, '#6a9c70'));
    // A whole house in a box 20 pixels wide, put on the shell after it so that it stands on the
    // back.
    house(pen, look, x + 0.46 * w - 10, y + 0.14 * h, 20, 0.3 * h);
    if (up) banner(pen, x + 0.46 * w - 1, y - 4, look, t);
  },
  grotto: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    poly(
      pen,
      [
        [x, y + h],
        [x + 0.1 * w, y + 0.4 * h],
        [x + 0.34 * w, y + 0.08 * h],
        [x + 0.66 * w, y],
        [x + 0.9 * w, y + 0.34 * h],
        [x + w, y + h],
      ],
      look.stone,
    );
    oval(pen, x + w / 2, y + h, 0.26 * w, 0.6 * h, '#0a1c26', { half: true });
    // The glow is smaller than the dark mouth and shares its foot, so a dark border stays around
    // it.
    faint(pen, 0.35 + 0.15 * sin(2 * t), () =>
      oval(pen, x + w / 2, y + h, 0.2 * w, 0.42 * h, '#50f0f0', { half: true, rim: false }),
    );
    if (up) for (const side of [0.2, 0.8]) rect(pen, x + side * w - 4, y + 0.4 * h, 8, 0.6 * h, look.roof);
  },
  lagoon: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    oval(pen, x + w / 2, y + 0.68 * h, w / 2, 0.32 * h, look.stone);
    oval(pen, x + w / 2, y + 0.65 * h, w * 0.42, 0.24 * h, look.water);
    const count = up ? 4 : 3;
    each(count, (i) => {
      // Bobbing and tentacles hang on this one point, so the whole creature moves together, each a
      // little out of step.
      const [jx, jy] = [x + w * (0.24 + (0.52 * i) / (count - 1)), y + 0.5 * h + 3 * sin(2 * t + i)];
      faint(pen, 0.85, () => {
        line(
          pen,
          [
            [jx - 3, jy],
            [jx - 4, jy + 11],
          ],
          '#d8b0f0',
          1.5,
        );
        line(
          pen,
          [
            [jx + 3, jy],
            [jx + 4, jy + 11],
          ],
          '#d8b0f0',
          1.5,
        );
        oval(pen, jx, jy, 8, 9, '#d8a8f0', { half: true });
      });
    });
  },
  coral: (pen, _look, x, y, w, h, { level = 2 } = {}) => {
    const cx = x + w / 2;
    rect(pen, cx - 8, y + 0.12 * h, 16, 0.88 * h, '#e87890');
    // One branch more than the level and five at most: level 1 has two, level 3 has four. They
    // grow upwards from the left side and then alternate.
    each(min(5, level + 1), (i) => {
      const side = i % 2 ? 1 : -1;
      const top = y + h * (0.74 - i * 0.13);
      line(
        pen,
        [
          [cx, top + 10],
          [cx + side * 0.34 * w, top - 2],
          [cx + side * 0.38 * w, top - 14],
        ],
        '#d06078',
        8,
      );
      oval(pen, cx + side * 0.38 * w, top - 16, 7, 7, i % 2 ? '#ffb0b8' : '#f890a8');
    });
    oval(pen, cx, y + 0.12 * h, 13, 0.11 * h, '#ffb0b8');
    oval(pen, cx, y + 0.6 * h, 4, 5, '#5a2440');
    oval(pen, cx, y + h, 9, 16, '#5a2440', { half: true });
  },
  salina: (pen, look, x, y, w, h) => {
    each(3, (i) => {
      const cx = x + w * (0.2 + i * 0.3);
      poly(
        pen,
        [
          [cx - 13, y + 0.46 * h],
          [cx, y + 0.02 * h + (i % 2) * 8],
          [cx + 13, y + 0.46 * h],
        ],
        '#ffffff',
      );
    });
    each(3, (i) => {
      // Three basins share the width with gaps of 3 pixels: 126 gives 42 each, 39 of it basin and
      // 31 of that water.
      rect(pen, x + (i * w) / 3, y + 0.5 * h, w / 3 - 3, 0.5 * h, '#f4f4f0');
      rect(pen, x + (i * w) / 3 + 4, y + 0.6 * h, w / 3 - 11, 0.3 * h, look.water);
    });
  },

  colonnade: (pen, look, x, y, w, h, { t = 0, level = 1 } = {}) => {
    // Higher levels add parts: the back wall from 2, the dome from 3 and the side towers from 4.
    // They come before the gable and the columns, which stand in front.
    if (level >= 4)
      for (const px of [x - 8, x + w - 8]) {
        wall(pen, px, y + 0.26 * h, 16, 0.74 * h, look.wall);
        oval(pen, px + 8, y + 0.26 * h, 10, 12, look.roof, { half: true });
      }
    if (level >= 2) wall(pen, x + 4, y + 0.44 * h, w - 8, 0.5 * h, hex(look.wall, 0.8));
    if (level >= 3) oval(pen, x + w / 2, y + 0.24 * h, w * 0.2, 0.22 * h, look.roof, { half: true });
    roof(
      pen,
      [
        [x - 2, y + 0.38 * h],
        [x + w / 2, y + 0.16 * h],
        [x + w + 2, y + 0.38 * h],
      ],
      look.wall,
    );
    rect(pen, x - 2, y + 0.38 * h, w + 4, 0.08 * h, shade(look.wall, 1.04));
    // Level 1 has three columns and each level adds one. The spacing divides by the count less
    // one, so the level has to be above -1.
    const count = level + 2;
    each(count, (i) => {
      const cx = x + 8 + (i * (w - 16)) / (count - 1);
      rect(pen, cx - 4, y + 0.46 * h, 8, 0.46 * h, look.wall);
      rect(pen, cx - 6, y + 0.46 * h, 12, 3, shade(look.wall, 1.1));
    });
    rect(pen, x - 5, y + 0.92 * h, w + 10, 0.08 * h, look.stone);
    // Raised by 12 pixels once the dome is there, so that it clears the top.
    banner(pen, x + w / 2 - 1, y - (level >= 3 ? 18 : 6), look, t);
  },
  dome: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    wall(pen, x, y + 0.56 * h, w, 0.44 * h, look.wall);
    each(5, (i) => rect(pen, x + (i * (w - 7)) / 4, y + 0.56 * h, 7, 0.44 * h, shade(look.wall, 1.12)));
    rect(pen, x + w / 2 - 7, y + h - 24, 14, 24, '#3c2c5c');
    oval(pen, x + w / 2, y + 0.57 * h, w * 0.46, 0.44 * h, '#9cc4ec', { half: true });
    oval(pen, x + w * 0.36, y + 0.4 * h, w * 0.1, 0.16 * h, '#d4ecff', { rim: false });
    // The better form has a spike 14 pixels longer, and the glow follows its tip.
    const tip = y + 0.1 * h - (up ? 14 : 0);
    poly(
      pen,
      [
        [x + w / 2 - 5, y + 0.14 * h],
        [x + w / 2, tip],
        [x + w / 2 + 5, y + 0.14 * h],
      ],
      '#e8f8ff',
    );
    faint(pen, 0.45 + 0.2 * sin(2 * t), () => oval(pen, x + w / 2, tip + 6, 13, 13, '#d0f0ff', { rim: false }));
    if (up) banner(pen, x + 6, y + 0.4 * h, look, t);
  },
  throneseat: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    const cx = x + w / 2;
    faint(pen, 0.3 + 0.15 * sin(1.5 * t), () =>
      oval(pen, cx, y + 0.2 * h, w * 0.42, 0.24 * h, '#f0e0ff', { rim: false }),
    );
    // Three steps of 9 pixels, each 8 narrower on either side and slightly darker than the one
    // below.
    each(3, (i) => rect(pen, x + 8 * i, y + h - 9 * (i + 1), w - 16 * i, 9, shade(look.stone, 1 - 0.05 * i)));
    // The top of the three steps; back, cushion and arms are all measured from it.
    const seat = y + h - 27;
    rect(pen, cx - 13, y + 0.26 * h, 26, seat - y - 0.26 * h, '#7c50a8');
    oval(pen, cx, y + 0.27 * h, 13, 13, '#7c50a8', { half: true });
    rect(pen, cx - 17, seat - 12, 34, 12, '#9468c0');
    for (const side of [-20, 14]) rect(pen, cx + side, seat - 22, 6, 22, '#e8c868');
    // No brush helper strokes an open arc, so colour, width and path are set here by hand.
    pen.strokeStyle = look.trim;
    pen.lineWidth = 2;
    pen.beginPath();
    pen.arc(cx, y + 0.27 * h, 18, PI, 2 * PI);
    pen.stroke();
  },
  deerpark: (pen, look, x, y, w, h, options = {}) => {
    // The options are kept whole because the fence painter at the end needs them too.
    const { t = 0, up } = options;
    each(up ? 3 : 2, (i) => {
      const [dx, dy] = [x + 10 + 30 * i, y + 0.5 * h + 1.5 * sin(1.2 * t + i)];
      for (const leg of [2, 14])
        line(
          pen,
          [
            [dx + leg, dy + 8],
            [dx + leg, dy + 19],
          ],
          '#f0ece4',
          2,
        );
      oval(pen, dx + 8, dy + 5, 11, 6, '#fcf8f0');
      line(
        pen,
        [
          [dx + 17, dy + 2],
          [dx + 21, dy - 8],
        ],
        '#fcf8f0',
        4,
      );
      oval(pen, dx + 23, dy - 10, 5, 3.4, '#fcf8f0');
      line(
        pen,
        [
          [dx + 20, dy - 13],
          [dx + 17, dy - 22],
          [dx + 12, dy - 24],
        ],
        '#c8a868',
        1.5,
      );
      line(
        pen,
        [
          [dx + 22, dy - 13],
          [dx + 25, dy - 22],
        ],
        '#c8a868',
        1.5,
      );
    });
    // The fence comes last, so the animals stand behind it. It also draws the banner of the better
    // form.
    pen_(pen, look, x, y, w, h, options);
  },
  spire: (pen, look, x, y, w, h, { level = 1 } = {}) => {
    const cx = x + w / 2;
    wall(pen, cx - 0.22 * w, y + 0.24 * h, 0.44 * w, 0.76 * h, look.wall);
    // One pale band per level, each 13 percent of the height below the last, starting at 0.32.
    each(level, (i) => rect(pen, cx - 0.25 * w, y + h * (0.32 + i * 0.13), 0.5 * w, 6, '#b8dcf8'));
    roof(
      pen,
      [
        [cx - 0.3 * w, y + 0.25 * h],
        [cx, y + 8],
        [cx + 0.3 * w, y + 0.25 * h],
      ],
      look.roof,
    );
    pen.strokeStyle = '#ffffff';
    pen.lineWidth = 2;
    pen.beginPath();
    // The arc leaves a gap at the bottom, like a crescent over the tip.
    pen.arc(cx, y + 4, 8, PI * 1.1, PI * 1.9);
    pen.stroke();
    rect(pen, cx - 5, y + h - 16, 10, 16, '#3c2c5c');
  },
  knighthall: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    // No options go to the house, as the two banners of the better form are set at the sides
    // further down. The roof is darkened as hex so that it can be shaded again.
    house(pen, { ...look, roof: hex(look.roof, 0.9) }, x, y + 0.1 * h, w, 0.9 * h);
    each(3, (i) => {
      const cx = x + w * (0.25 + i * 0.25);
      poly(
        pen,
        [
          [cx - 7, y + 0.48 * h],
          [cx + 7, y + 0.48 * h],
          [cx + 7, y + 0.48 * h + 10],
          [cx, y + 0.48 * h + 18],
          [cx - 7, y + 0.48 * h + 10],
        ],
        '#b8dcf8',
      );
    });
    if (up) for (const px of [x + 4, x + w - 8]) banner(pen, px, y + 0.2 * h, look, t);
  },
  cloister: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    wall(pen, x, y + 0.3 * h, w, 0.7 * h, look.wall);
    roof(
      pen,
      [
        [x - 4, y + 0.32 * h],
        [x + 10, y],
        [x + w - 10, y],
        [x + w + 4, y + 0.32 * h],
      ],
      look.roof,
    );
    const count = up ? 5 : 4;
    each(count, (i) => {
      const cx = x + ((i + 0.5) * w) / count;
      // Paints an arch in one colour, so the lit one can repeat the exact shape over the dark one.
      const arch = (colour: string) => {
        rect(pen, cx - 7, y + 0.6 * h, 14, 0.4 * h, colour);
        oval(pen, cx, y + 0.61 * h, 7, 8, colour, { half: true });
      };
      arch('#2c2440');
      // Only the second arch has light in it, pulsing between 0.15 and 0.55 opacity over the dark
      // fill.
      if (i === 1) faint(pen, 0.35 + 0.2 * sin(2 * t), () => arch('#ffe890'));
    });
  },
  range: (pen, look, x, y, w, h, { up } = {}) => {
    poly(
      pen,
      [
        [x + 4, y + 0.72 * h],
        [x + w - 4, y + 0.72 * h],
        [x + w, y + h],
        [x, y + h],
      ],
      look.path,
    );
    const count = up ? 3 : 2;
    rect(pen, x + w - 8, y, 5, 0.9 * h, look.wood);
    poly(
      pen,
      [
        [x + w - 8, y + 2],
        [x + w - 28, y + 8],
        [x + w - 8, y + 14],
      ],
      look.banner,
    );
    each(count, (i) => {
      // Targets share the width left of the flag: at 104 wide, two stand 56 apart and three 28.
      // The lower limit of 1 keeps a single target from dividing by zero.
      const cx = x + 18 + i * ((w - 48) / max(1, count - 1));
      rect(pen, cx - 2, y + 0.4 * h, 4, 0.5 * h, look.wood);
      oval(pen, cx, y + 0.38 * h, 14, 15, '#fcf8f0');
      oval(pen, cx, y + 0.38 * h, 9, 10, '#3c68b8');
      oval(pen, cx, y + 0.38 * h, 4, 4.5, '#f0c040');
      line(
        pen,
        [
          [cx + 1, y + 0.37 * h],
          [cx + 13, y + 0.26 * h],
        ],
        '#5a3a20',
        1.5,
      );
    });
  },
  mirrorshop: (pen, look, x, y, w, h, { t = 0, up } = {}) => {
    // Leaves out the options, so the shed draws no banner and the one at the end is the only one.
    shed(pen, look, x, y, w, h);
    each(up ? 3 : 2, (i) => {
      const mx = x + 8 + 34 * i;
      rect(pen, mx - 2, y + h - 26, 20, 26, '#c8a458');
      rect(pen, mx, y + h - 24, 16, 22, '#b8d8f0');
      // Each mirror glints in turn, from nothing to 0.6 opacity.
      faint(pen, 0.3 + 0.3 * sin(3 * t + i), () =>
        line(
          pen,
          [
            [mx + 3, y + h - 8],
            [mx + 12, y + h - 20],
          ],
          '#ffffff',
          3,
        ),
      );
    });
    if (up) banner(pen, x + w - 10, y - 12, look, t);
  },
  mirrorarch: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    const [cx, spring] = [x + w / 2, y + 0.44 * h];
    pen.beginPath();
    pen.moveTo(x + 10, y + h);
    pen.lineTo(x + 10, spring);
    pen.ellipse(cx, spring, w / 2 - 10, 0.4 * h, 0, PI, 2 * PI);
    pen.lineTo(x + w - 10, y + h);
    pen.closePath();
    pen.fillStyle = '#a8cce8';
    pen.fill();
    pen.save();
    // Filling leaves the path in place, so the clip takes the very shape just painted. The
    // drifting sheen is cut to the arch until the pen is restored.
    pen.clip();
    faint(pen, 0.6, () => {
      // The limit of 1 avoids a remainder by zero in a narrow box, which would give no usable
      // position.
      const gx = x + ((20 * t) % max(1, w - 26));
      poly(
        pen,
        [
          [gx + 12, y],
          [gx + 24, y],
          [gx + 12, y + h],
          [gx, y + h],
        ],
        '#ffffff',
        false,
      );
    });
    pen.restore();
    // The same curve twice: 6 pixels of ink and then 4 of wall colour leave a dark line of one
    // pixel on either side.
    for (const [colour, width] of [
      [INK, 6],
      [look.wall, 4],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.beginPath();
      pen.ellipse(cx, spring, w / 2 - 6, 0.42 * h, 0, PI, 2 * PI);
      pen.stroke();
    }
    // The pillars come last and cover the ends of the curve.
    for (const px of [x, x + w - 10]) wall(pen, px, spring, 10, 0.56 * h, look.wall);
  },
  temple: (pen, look, x, y, w, h, { t = 0 } = {}) => {
    rect(pen, x - 4, y + 0.92 * h, w + 8, 0.08 * h, look.stone);
    rect(pen, x, y + 0.85 * h, w, 0.07 * h, shade(look.stone, 1.1));
    // The wall behind is darkened so that the columns in front of it stand out.
    wall(pen, x + 6, y + 0.4 * h, w - 12, 0.45 * h, hex(look.wall, 0.7));
    each(5, (i) => rect(pen, x + 4 + (i * (w - 18)) / 4, y + 0.4 * h, 10, 0.45 * h, look.wall));
    rect(pen, x - 2, y + 0.32 * h, w + 4, 0.08 * h, look.wall);
    roof(
      pen,
      [
        [x - 4, y + 0.32 * h],
        [x + w / 2, y],
        [x + w + 4, y + 0.32 * h],
      ],
      look.wall,
    );
    faint(pen, 0.5 + 0.25 * sin(2 * t), () => oval(pen, x + w / 2, y + 0.2 * h, 7, 6, '#ffe890', { rim: false }));
  },

  /** Walls along the back of a town: a fence, a wall with a gate, and towers. */
  rampart: (pen, look, x, y, w, h, { t = 0, level = 1 } = {}) => {
    // Heights for no wall and for levels 1 to 3; higher levels use the last. A box 100 high gives
    // walls of 42, 56 and 66 pixels. Levels must not be negative.
    const high = h * [0, 0.42, 0.56, 0.66][min(3, level)]!;
    const top = y + h - high;
    wall(pen, x, top, w, high, level === 1 ? look.wood : look.stone);
    // Level 1 is a fence with points 9 pixels apart that touch each other; stone walls get blocks
    // 8 wide every 15 pixels.
    for (let at = 0; at < w - 6; at += level === 1 ? 9 : 15)
      if (level === 1)
        poly(
          pen,
          [
            [x + at, top + 1],
            [x + at + 4.5, top - 8],
            [x + at + 9, top + 1],
          ],
          look.wood,
        );
      else rect(pen, x + at, top - 6, 8, 7, look.stone);
    // Two, four or five towers for levels 1 to 3. The list has no 1, since the spacing divides by
    // the count less one.
    const towers = [0, 2, 4, 5][min(3, level)]!;
    each(towers, (i) => {
      const wide = 34;
      const tx = x + (i * (w - wide)) / (towers - 1);
      // Towers share the foot of the wall and rise 34 pixels above it, 46 at level 3. There the
      // total of 112 exceeds a box 100 high, so they stick out at the top.
      tower(pen, look, tx, y + h - high - 34 - (level === 3 ? 12 : 0), wide, high + 34 + (level === 3 ? 12 : 0), {
        t,
        up: level > 1,
      });
    });
  },
  idol,
};

/** A colour as it must be written where it is mixed again. */
function hex(colour: string, share: number): string {
  // Expects a hash and six hex digits; short forms or rgba would come out wrong.
  const value = Number.parseInt(colour.slice(1), 16);
  // Splits the number into red, green and blue, scales each and stops at 255. With a share of 0.7,
  // b8a488 is 184, 164 and 136, becomes 129, 115 and 95, and is written 81735f.
  const parts = [value >> 16, (value >> 8) & 255, value & 255].map((one) => min(255, Math.round(one * share)));
  // Padding keeps two digits for small parts: 10 must become 0a, or the later digits would shift.
  return `#${parts.map((one) => one.toString(16).padStart(2, '0')).join('')}`;
}
