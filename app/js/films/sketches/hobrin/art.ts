/*
 * Paints the pictures that cover the surfaces of the hall and its guests. A painter gets a pen and
 * a size and fills that area; where colours, seed or words vary, a function takes them first and
 * returns the painter. `ART` ties each name to a size, a painter and sometimes options, and
 * `Surface` is drawn from its keys. Painters with chance in them start a generator of their own
 * from a fixed seed, so a change to one leaves the others alone, but an added draw inside a
 * painter shifts everything after it.
 */
import { type Pen, soft as spot } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { Random } from '#lib/random.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

/**
 * Without the padding a colour with a small red part would lose digits: 0x001020 would become
 * #1020, which CSS reads as another colour.
 */
export const hex = (colour: number): string => `#${colour.toString(16).padStart(6, '0')}`;
/**
 * Splits the number by bytes: 0x7a4a22 becomes 122, 74, 34.
 */
export const rgba = (colour: number, alpha: number): string =>
  `rgba(${(colour >> 16) & 255},${(colour >> 8) & 255},${colour & 255},${alpha})`;
export const FONT = 'Impact, "Arial Narrow", "Liberation Sans Narrow", "DejaVu Sans Condensed", sans-serif';

const soft = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: number, alpha: number) =>
  spot(pen, x, y, rx, ry, hex(colour), alpha);
/**
 * Leaves its colour on the pen, so whoever calls `pen.fill` afterwards must set a fill style
 * first.
 */
const fill = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
const many = (count: number, act: (index: number) => void) => {
  for (let index = 0; index < count; index++) act(index);
};
/**
 * Uses up one number of the generator, so even the choice of a colour has its place in the
 * sequence.
 */
const coin = (g: Random) => g() < 0.5;

export const cloth =
  (base: number, seed: number, amount: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, hex(base), 0, 0, w, h);
    // One thread for every four pixels, 16384 on a picture of 256 by 256. Threads are 1 to 3
    // pixels long, and light ones are held to 0.6 of the strength of dark ones.
    many(w * h * 0.25, () => {
      const colour = coin(g) ? rgba(0, amount * g()) : rgba(0xffffff, 0.6 * amount * g());
      const wide = 1 + Math.floor(3 * g());
      fill(pen, colour, Math.floor(g() * w), Math.floor(g() * h), wide, 1);
    });
  };

export const steel: TexturePainter = (pen, w, h) => {
  const g = rand(9);
  // Bright and dark bands from top to bottom stand for reflections, so the metal looks polished
  // whatever the light does.
  const shine = pen.createLinearGradient(0, 0, 0, h);
  for (const [at, colour] of [
    [0, '#fbfbfc'],
    [0.12, '#d8d9dd'],
    [0.3, '#7c7e86'],
    [0.42, '#e6e6ea'],
    [0.55, '#9a9ca2'],
    [0.72, '#5c5e66'],
    [0.86, '#c8c9ce'],
    [1, '#6a6c72'],
  ] as const)
    shine.addColorStop(at, colour);
  pen.fillStyle = shine;
  pen.fillRect(0, 0, w, h);
  many(160, () => {
    const colour = rgba(0xffffff, 0.1 * g());
    fill(pen, colour, g() * w, g() * h, 3 + 6 * g(), 1);
  });
};

export const glass: TexturePainter = (pen, w, h) => {
  const g = rand(17);
  fill(pen, '#8a6a50', 0, 0, w, h);
  const [wide, high] = [w / 3, h / 10];
  for (let row = 0; row < 10; row++) {
    for (let column = 0; column < 3; column++) {
      // `v` is the brightness of a pane and `m` its tint. With v = 1 and m = 0.5 the colour is
      // 242, 210, 160.
      const [v, m] = [0.93 + 0.07 * g(), g()];
      const colour = [242 * v, (206 + 8 * m) * v, (152 + 16 * m) * v].map(Math.round).join();
      // The margin of 0.8 on all sides leaves the brown ground showing as bars 1.6 wide between
      // panes.
      fill(pen, `rgb(${colour})`, column * wide + 0.8, row * high + 0.8, wide - 1.6, high - 1.6);
      soft(pen, (column + 0.5) * wide, (row + 0.5) * high, 0.45 * wide, 0.45 * high, 0xfff6e0, 0.35);
    }
  }
};

export const panels =
  (base: number, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, hex(base), 0, 0, w, h);
    const wide = w / 8;
    many(8, (board) => {
      const k = 0.8 + 0.4 * g();
      const colour = [60 * k, 14 * k, 22 * k].map(Math.round).join();
      // The boards are half transparent, so the base colour tints them. With a width of 256 a
      // board takes 32 pixels: joint at 0 to 2, wood at 2 to 30, bare base at 30 to 32.
      fill(pen, `rgba(${colour},0.55)`, board * wide + 2, 0, wide - 4, h);
      fill(pen, 'rgba(0,0,0,0.55)', board * wide, 0, 2, h);
      // Has to follow the wood, since it lies on its first pixel as a lit edge beside the joint.
      fill(pen, 'rgba(120,50,60,0.12)', board * wide + 2, 0, 1, h);
    });
    many(900, () => {
      const colour = coin(g) ? 'rgba(0,0,0,0.12)' : 'rgba(110,40,50,0.06)';
      fill(pen, colour, g() * w, g() * h, 1, 3 + 8 * g());
    });
  };

export const stone: TexturePainter = (pen, w, h) => {
  const g = rand(23);
  fill(pen, '#1e0a10', 0, 0, w, h);
  const [wide, high] = [w / 4, h / 8];
  for (let course = 0; course < 8; course++) {
    // Odd courses move right by half a block. Block -1 fills the half that would stay empty at the
    // left.
    for (let block = -1; block <= 4; block++) {
      const k = 0.75 + 0.5 * g();
      // In a picture 256 wide, block 0 of course 1 starts at (0 + 0.5) * 64 = 32.
      const x = (block + (course % 2) / 2) * wide;
      const colour = [36 * k, 13 * k, 20 * k].map(Math.round).join();
      fill(pen, `rgb(${colour})`, x + 1.5, course * high + 1.5, wide - 3, high - 3);
    }
  }
  many(1500, () => {
    const colour = coin(g) ? 'rgba(0,0,0,0.18)' : 'rgba(90,40,50,0.1)';
    fill(pen, colour, g() * w, g() * h, 2, 2);
  });
};

export const planks: TexturePainter = (pen, w, h) => {
  const g = rand(31);
  const wide = w / 6;
  many(6, (plank) => {
    const k = 0.8 + 0.35 * g();
    fill(pen, `rgb(${[104 * k, 58 * k, 50 * k].map(Math.round).join()})`, plank * wide, 0, wide, h);
    // Adding a number below 1 to the plank's own keeps the start of each line of grain within that
    // plank.
    many(40, () => {
      const colour = coin(g) ? 'rgba(40,14,10,0.25)' : 'rgba(170,110,90,0.12)';
      fill(pen, colour, (plank + g()) * wide, 0, 1, h);
    });
    // The joints come after the grain, which would otherwise run over them. The cross cut falls at
    // a height of its own in each plank.
    fill(pen, 'rgba(14,4,2,0.85)', plank * wide, 0, 1.5, h);
    fill(pen, 'rgba(14,4,2,0.85)', plank * wide, h * g(), wide, 1.5);
  });
};

export const velvet: TexturePainter = (pen, w, h) => {
  const g = rand(51);
  fill(pen, '#141214', 0, 0, w, h);
  // Light patches come first, then creases, then dark patches on top, so that some of the shine
  // sinks back into shadow.
  many(30, () => {
    const [x, y] = [g() * w, g() * h];
    soft(pen, x, y, 8 + 22 * g(), 4 + 12 * g(), 0x625a60, 0.4 + 0.35 * g());
  });
  pen.lineCap = 'round';
  many(14, () => {
    const [x, y] = [g() * w, g() * h];
    pen.strokeStyle = `rgba(120,112,118,${0.25 + 0.25 * g()})`;
    pen.lineWidth = 2 + 3 * g();
    pen.beginPath();
    pen.moveTo(x, y);
    // A crease runs 30 to 60 pixels down and drifts at most 25 to the side, with a bend of its own
    // on the way.
    pen.quadraticCurveTo(x + 40 * (g() - 0.5), y + 10 + 20 * g(), x + 50 * (g() - 0.5), y + 30 + 30 * g());
    pen.stroke();
  });
  many(14, () => {
    const [x, y] = [g() * w, g() * h];
    soft(pen, x, y, 8 + 20 * g(), 4 + 10 * g(), 0x000000, 0.6);
  });
};

export const curls: TexturePainter = (pen, w, h) => {
  const g = rand(61);
  fill(pen, '#2c2018', 0, 0, w, h);
  many(240, () => {
    const [x, y, radius] = [g() * w, g() * h, 3 + 6 * g()];
    pen.strokeStyle = g() < 0.6 ? `rgba(110,80,56,${0.35 + 0.4 * g()})` : `rgba(14,8,6,${0.5 + 0.3 * g()})`;
    pen.lineWidth = 1 + 1.4 * g();
    pen.beginPath();
    // Start and end are drawn apart, so a curl may be a short bow or a full ring. Where the end is
    // the smaller angle, the canvas carries on around the circle to reach it.
    pen.arc(x, y, radius, 2 * Math.PI * g(), 2 * Math.PI * g() + Math.PI * (1 + g()));
    pen.stroke();
  });
};

export const linen: TexturePainter = (pen, w, h) => {
  const g = rand(71);
  fill(pen, '#f6f4ee', 0, 0, w, h);
  many(9, () => {
    const x = w * g();
    const fold = pen.createLinearGradient(x - 8, 0, x + 8, 0);
    // Both ends have the colour of the middle with no alpha, so the fold fades out without an edge
    // or a change of tint.
    fold.addColorStop(0, 'rgba(150,140,130,0)');
    fold.addColorStop(0.5, `rgba(150,140,130,${0.05 + 0.07 * g()})`);
    fold.addColorStop(1, 'rgba(150,140,130,0)');
    pen.fillStyle = fold;
    pen.fillRect(x - 8, 0, 16, h);
  });
  many(500, () => fill(pen, 'rgba(170,160,150,0.06)', g() * w, g() * h, 2, 1));
};

export const strands =
  (base: number, hi: number, dk: number, seed: number): TexturePainter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, hex(base), 0, 0, w, h);
    many(420, () => {
      const [x, y, length] = [g() * w, g() * h, 6 + 14 * g()];
      // Hair parts in the middle: the lean goes from -5 at the left edge to 5 at the right, and is
      // -2.5 a quarter of the way across.
      const lean = (x / w - 0.5) * 10;
      pen.strokeStyle = g() < 0.55 ? rgba(hi, 0.3 + 0.4 * g()) : rgba(dk, 0.35 + 0.4 * g());
      pen.lineWidth = 0.8 + 1.2 * g();
      pen.beginPath();
      pen.moveTo(x, y);
      pen.quadraticCurveTo(x + lean / 2, y + length / 2, x + lean, y + length);
      pen.stroke();
    });
  };

/** White words with a black edge, as they lie on pictures that everybody sends to everybody. */
export const captionDrawer =
  (lines: readonly string[], px: number, lead: number): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.font = `700 ${px}px ${FONT}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'alphabetic';
    pen.lineJoin = 'round';
    // Half of the stroke lies inside the letters and is covered by the white. At 50 px it is 12
    // wide, so 6 show as the edge.
    pen.lineWidth = Math.max(2, 0.24 * px);
    pen.strokeStyle = '#000000';
    pen.fillStyle = '#ffffff';
    lines.forEach((line, i) => {
      // `lead` is the distance between baselines. At 50 px with a lead of 55 they lie at 51 and
      // 106.
      const y = 1.02 * px + i * lead;
      // The edge goes first; painted after the white it would eat into the letters.
      pen.strokeText(line, w / 2, y);
      pen.fillText(line, w / 2, y);
    });
  };

// ── What only this hall has ──

/** Small rings in rows. */
const mail: TexturePainter = (pen, w, h) => {
  fill(pen, '#5c6068', 0, 0, w, h);
  const step = w / 12;
  for (let row = 0; row < 12; row++) {
    // Starts one ring early and ends one late, so the shifted odd rows reach both edges.
    for (let ring = -1; ring < 13; ring++) {
      const [x, y] = [(ring + (row % 2) / 2) * step, (row + 0.5) * step];
      // The dark bow lies one pixel lower and is painted first, as a shadow under the light one.
      for (const [dy, colour] of [
        [1, '#24262c'],
        [0, '#c4c8d2'],
      ] as const) {
        pen.strokeStyle = colour;
        pen.lineWidth = step * 0.2;
        pen.beginPath();
        // Angles grow clockwise on a canvas, so this is the lower half of a ring, a little short
        // at both ends.
        pen.arc(x, y + dy, step * 0.46, 0.2, Math.PI - 0.2);
        pen.stroke();
      }
    }
  }
};

/** Blue and white, with a golden mouse in slippers: the arms of a house that was never heard. */
const tabard: TexturePainter = (pen, w, h) => {
  // The woven ground is painted at once with the same pen; stripes and mouse go over it.
  cloth(0x2c5090, 3, 0.14)(pen, w, h);
  fill(pen, '#ece6d6', w * 0.3, 0, w * 0.4, h);
  for (const x of [0.3, 0.7]) fill(pen, '#d8a840', w * x - 2, 0, 4, h);
  fill(pen, '#d8a840', 0, h - 7, w, 7);
  pen.save();
  pen.translate(w / 2, h * 0.36);
  // From here to `restore` the mouse is drawn around 0, 0 in units of a picture 256 wide, so it
  // grows with the cloth.
  pen.scale(w / 256, w / 256);
  pen.fillStyle = '#b8862a';
  pen.strokeStyle = '#b8862a';
  pen.lineWidth = 4;
  pen.lineCap = 'round';
  pen.beginPath();
  pen.moveTo(-26, 14);
  pen.bezierCurveTo(-52, 16, -46, -18, -34, -24);
  pen.stroke();
  for (const [x, y, rx, ry, turn] of [
    [-6, 6, 24, 16, 0],
    [22, -4, 14, 10, 0.3],
    [14, -17, 9, 9, 0],
    [-16, 24, 12, 5, 0],
    [10, 24, 12, 5, 0],
  ] as const) {
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.fillStyle = '#ece6d6';
  pen.beginPath();
  pen.arc(25, -7, 2, 0, 2 * Math.PI);
  pen.fill();
  pen.restore();
};

/** Squares sewn together from whatever was left of earlier guests. */
const patches: TexturePainter = (pen, w, h) => {
  cloth(0x3a4a8a, 15, 0.2)(pen, w, h);
  const g = rand(19);
  const side = w / 4;
  for (let at = 0; at < 16; at++) {
    const [x, y] = [(at % 4) * side, Math.floor(at / 4) * side];
    // Five colours, picked by 0 to 4. At 0.8 some of the weave below still shows through.
    pen.fillStyle = rgba([0x5a6ab0, 0x8a4a6a, 0xb8944a, 0x3c7a78, 0x2c3c78][Math.floor(g() * 5)]!, 0.8);
    pen.fillRect(x + 1, y + 1, side - 2, side - 2);
    pen.strokeStyle = 'rgba(244,236,210,0.65)';
    pen.setLineDash([5, 4]);
    pen.lineWidth = 1.5;
    pen.strokeRect(x + 5, y + 5, side - 10, side - 10);
  }
  // The dash pattern stays on the pen until it is reset, and later strokes would be broken too.
  pen.setLineDash([]);
};

/** Rays for whoever is right just now. */
const rays: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  const [x, y] = [w / 2, h / 2];
  const g = rand(13);
  const reach = w / 2;
  many(26, (ray) => {
    // The chance part is at most 0.3 of the step between rays, so they stay spread around the
    // circle in order.
    const angle = ((ray + 0.3 * g()) / 26) * 2 * Math.PI;
    // `wide` is half the opening: a ray covers 0.1 to 0.22 radians of a step of about 0.24.
    const [wide, long] = [0.05 + 0.06 * g(), reach * (0.7 + 0.3 * g())];
    // The light ends at the ray's own length, so its round outer edge is already invisible.
    const light = pen.createRadialGradient(x, y, 0, x, y, long);
    light.addColorStop(0, 'rgba(255,255,255,0.75)');
    light.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = light;
    pen.beginPath();
    pen.moveTo(x, y);
    pen.arc(x, y, long, angle - wide, angle + wide);
    pen.fill();
  });
  soft(pen, x, y, reach * 0.7, reach * 0.7, 0xffffff, 0.55);
};

/** A board on the wall. */
const board =
  (lines: readonly TextPair[]): TexturePainter =>
  (pen, w, h) => {
    fill(pen, '#d8c49a', 0, 0, w, h);
    pen.strokeStyle = '#5a3a22';
    pen.lineWidth = 7;
    pen.strokeRect(4, 4, w - 8, h - 8);
    pen.fillStyle = '#3a1e12';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    lines.forEach((line, at) => {
      // The size follows from the number of lines: two lines on a height of 128 get about 41 px
      // and stand at about 40 and 88.
      pen.font = `bold ${h / (lines.length + 1.1)}px Georgia, "Liberation Serif", serif`;
      // The words are chosen while painting, so the picture keeps the language of that moment. The
      // last argument squeezes a long line to fit inside the frame.
      pen.fillText(inLanguage(line), w / 2, (h * (at + 0.85)) / (lines.length + 0.7), w - 26);
    });
  };

/**
 * `as const` keeps the keys and sizes exact, while `satisfies` checks the shape without widening
 * the type. Functions that build a painter are called here, so their colours and seeds are settled
 * when the module loads.
 */
export const ART = {
  mail: [128, 128, mail],
  tabard: [256, 256, tabard, { clamp: true }],
  steel: [64, 128, steel],
  glass: [96, 320, glass, { clamp: true }],
  panels: [256, 256, panels(0x3a0e16, 41)],
  stone: [256, 256, stone],
  planks: [256, 256, planks],
  velvet: [256, 256, velvet],
  curls: [128, 128, curls],
  linen: [128, 128, linen],
  moustache: [128, 32, strands(0x7a4a22, 0xc89858, 0x3a200e, 81)],
  blanket: [256, 256, patches],
  rays: [256, 256, rays, { clamp: true }],
  asleep: [
    256,
    128,
    board([
      ['БОСС СПИТ', 'BOSS ASLEEP'],
      ['этажом выше', 'one floor up'],
    ]),
  ],
  noSongs: [
    256,
    128,
    board([
      ['Просьба', 'Kindly do'],
      ['не исполнять', 'not perform'],
    ]),
  ],
} as const satisfies TextureEntries;
/**
 * Follows the keys of `ART`, so a new entry is a valid name at once and a removed one fails
 * wherever it is used.
 */
export type Surface = keyof typeof ART;
