// Everything that is painted. A painter knows only the size of its canvas, so each picture can be as large as it is shown.
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { said } from './words.ts';

type Pen = CanvasRenderingContext2D;
/**
 * Offsets run from 0 to 1 because addColorStop throws outside that range. The colours are CSS
 * strings, and their alpha decides how much of the earlier paint stays visible.
 */
type Stops = readonly (readonly [at: number, colour: string])[];

/**
 * These are family lists only. A painter puts weight and size in front of one, so `words` on a
 * canvas 360 high asks for `bold 43px Georgia, …` (0.12 * 360, rounded).
 */
const serif = 'Georgia, "Liberation Serif", "DejaVu Serif", serif';
const sans = 'Arial, "Liberation Sans", sans-serif';
const script = '"Segoe Script", "Comic Sans MS", "Z003", cursive';
const { PI, sin, cos, round, max } = Math;

// ── Tools ──

function fill(pen: Pen, w: number, h: number, colour: string): void {
  // The rectangle obeys the pen's current transform, so a painter that moves or turns the pen has
  // to lay its ground before it does so.
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
}

/**
 * Paints a disc and nothing beyond `r`. When the last stop is transparent the disc melts into what
 * is already there; when it is opaque, as on the coins and the clock, the disc gets a hard rim. It
 * also replaces the current path, so a path meant for a later fill has to be traced after this
 * call.
 */
function radial(pen: Pen, x: number, y: number, r: number, stops: Stops): void {
  const light = pen.createRadialGradient(x, y, 0, x, y, r);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.beginPath();
  pen.arc(x, y, r, 0, 2 * PI);
  pen.fill();
}

/**
 * Covers the whole canvas, so opaque stops wipe out earlier paint and only transparent ones tint
 * it. That is why `flare` and `cone` lay their opaque gradient first and their see-through one
 * second.
 */
function across(pen: Pen, w: number, h: number, stops: Stops): void {
  const light = pen.createLinearGradient(0, 0, w, 0);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
}

function down(pen: Pen, w: number, h: number, stops: Stops): void {
  const light = pen.createLinearGradient(0, 0, 0, h);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
}

/**
 * Sets font, alignment and baseline on each call, so callers need not prepare the pen, but those
 * settings stay on it afterwards. The text goes through `said` before it is drawn. With `most`
 * given, a longer line is squeezed to that width in pixels; without it the line may run as wide as
 * it likes.
 */
function centred(pen: Pen, text: string, x: number, y: number, font: string, colour: string, most?: number): void {
  pen.font = font;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = colour;
  pen.fillText(said(text), x, y, most);
}

function polygon(pen: Pen, points: readonly (readonly [number, number])[], colour?: string): void {
  pen.beginPath();
  // On an empty path the first lineTo acts as a moveTo, so no separate start point is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  // Without a colour the closed path is left on the pen for the caller to stroke, as `gem` and
  // `webCoat` do.
  if (!colour) return;
  pen.fillStyle = colour;
  pen.fill();
}

function glowing(pen: Pen, colour: string, blur: number, draw: () => void): void {
  // The save and restore keep the shadow from spreading to later drawing. They also undo every
  // style that `draw` sets, so whatever must outlast the glow has to be set outside. The current
  // path is not part of the saved state and does survive.
  pen.save();
  pen.shadowColor = colour;
  pen.shadowBlur = blur;
  draw();
  pen.restore();
}

/** The outline of one eye; `sd` mirrors it, `open` moves both lids. */
export function almond(pen: Pen, cx: number, ey: number, rw: number, rh: number, sd: number, open: number): void {
  // `share` runs from about -1 at the inner corner to about 1 at the outer one, and `sd` of 1 or
  // -1 flips the sign. In `eyeGlow` this turns the -0.98 corner towards the middle of the face on
  // both sides.
  const x = (share: number) => cx + share * sd * rw;
  pen.beginPath();
  pen.moveTo(x(-0.98), ey + 0.18 * rh);
  // `open` scales only the control points of the lids while the two corners stay put. With 0.8 the
  // first upper handle stands 1.25 * 0.8 = 1 `rh` above `ey`; with 0 all the handles fall to `ey`
  // and the lids close on each other. The path is only traced, so the caller has to fill or stroke
  // it.
  pen.bezierCurveTo(x(-0.55), ey - 1.25 * rh * open, x(0.55), ey - 1.3 * rh * open, x(1.04), ey - 0.32 * rh);
  pen.bezierCurveTo(x(0.6), ey + 0.95 * rh * open, x(-0.5), ey + rh * open, x(-0.98), ey + 0.18 * rh);
  pen.closePath();
}

/**
 * A six-cornered stone around (cx, cy), taller than wide: it reaches 1.25 `s` up, 1.05 `s` down
 * and 0.55 `s` to either side, so `s` is a scale and not a radius.
 */
export function gem(pen: Pen, cx: number, cy: number, s: number, light: string, dark: string): void {
  const corners = [
    [0, -1.25],
    [0.55, -0.45],
    [0.42, 0.55],
    [0, 1.05],
    [-0.42, 0.55],
    [-0.55, -0.45],
  ].map(([x, y]) => [cx + x! * s, cy + y! * s] as const);
  // Each facet is a triangle from the centre to two neighbouring corners. The `% 6` joins the last
  // corner to the first, and because six is even, light and dark still alternate across that join.
  corners.forEach((corner, at) => {
    polygon(pen, [[cx, cy], corner, corners[(at + 1) % 6]!], at % 2 ? light : dark);
  });
  // The outline is traced again after the facets because each of them replaced the path; stroking
  // now also covers the seams along the rim.
  polygon(pen, corners);
  pen.strokeStyle = 'rgba(255,255,255,0.8)';
  // Below `s` = 25 the scaled line would be thinner than a pixel, so it is held at 1. The small
  // gem in `lumeway`, with `s` near 16 on a canvas 450 high, depends on this.
  pen.lineWidth = max(1, 0.04 * s);
  pen.stroke();
}

/**
 * Two ellipses make the body and four curves on each side the legs. The mark reaches about 0.94
 * `s` sideways and 0.95 `s` down, so a caller needs nearly `s` of free room around the centre. It
 * leaves its colour, width and round caps on the pen.
 */
export function spiderMark(pen: Pen, cx: number, cy: number, s: number, color: string): void {
  pen.fillStyle = color;
  pen.beginPath();
  pen.ellipse(cx, cy - 0.15 * s, 0.16 * s, 0.2 * s, 0, 0, 2 * PI);
  pen.fill();
  pen.beginPath();
  pen.ellipse(cx, cy + 0.25 * s, 0.22 * s, 0.3 * s, 0, 0, 2 * PI);
  pen.fill();
  pen.strokeStyle = color;
  pen.lineWidth = max(1.5, 0.06 * s);
  pen.lineCap = 'round';
  // Each row holds where a leg starts and where it ends, in shares of `s`. The start is scaled by
  // 0.3 to keep it on the body: the first leg leaves at 0.3 * -0.55 = -0.165 `s` and ends at -0.9
  // `s`. The loop over `sd` mirrors all four.
  const legs = [
    [-0.55, -0.9],
    [-0.1, -0.75],
    [0.25, 0.75],
    [0.6, 0.95],
  ] as const;
  for (const sd of [1, -1]) {
    legs.forEach(([y0, y1], i) => {
      pen.beginPath();
      pen.moveTo(cx + 0.12 * sd * s, cy + 0.3 * y0 * s);
      // The index spreads the legs: knees move out from 0.55 to 0.7 `s` and feet from 0.7 to 0.94
      // `s`, so the lower legs reach further.
      pen.quadraticCurveTo(
        cx + sd * s * (0.55 + 0.05 * i),
        cy + 0.5 * (y0 - 0.3) * s,
        cx + sd * s * (0.7 + 0.08 * i),
        cy + y1 * s,
      );
      pen.stroke();
    });
  }
}

/** An umbrella as signs show it; turned over, it smiles. */
function umbrellaMark(pen: Pen, x: number, y: number, s: number, colour: string, turn = 0): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(turn);
  pen.fillStyle = colour;
  pen.strokeStyle = colour;
  pen.lineWidth = 0.09 * s;
  pen.lineCap = 'round';
  pen.beginPath();
  // The y axis points down, so going clockwise from PI to 0 passes over the top. The dome ends at
  // the right, and the three scallops then run right to left back to where it began, which closes
  // the shape for the fill.
  pen.arc(0, 0, s, PI, 0);
  for (const [from, to] of [
    [1, 0.34],
    [0.34, -0.34],
    [-0.34, -1],
  ] as const)
    pen.quadraticCurveTo(((from + to) / 2) * s, -0.22 * s, to * s, 0);
  pen.fill();
  pen.beginPath();
  pen.moveTo(0, -1.15 * s);
  pen.lineTo(0, 0.95 * s);
  // Drawn anticlockwise, the half circle passes below its centre. It starts at angle PI, which is
  // the point (0, 0.95 `s`) where the shaft ends, so the handle hooks on without a gap.
  pen.arc(0.17 * s, 0.95 * s, 0.17 * s, PI, 0, true);
  pen.stroke();
  pen.restore();
}

// ── Cards ──

const words =
  (word: string, big = ''): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#c4135e');
    // Eight rows 0.125 `h` apart from 0.06 to 0.935, and three columns at 0.17, 0.5 and 0.83 of
    // the width, fill the card evenly with the word.
    for (let r = 0; r < 8; r++)
      for (let c = 0; c < 3; c++)
        centred(
          pen,
          word,
          w * (0.17 + 0.33 * c),
          h * (0.06 + 0.125 * r),
          `bold ${round(0.07 * h)}px ${serif}`,
          '#82093c',
        );
    if (!big) return;
    // The glow has the same colour as the ground (196,19,94 is #c4135e), so it rubs out the small
    // words in the middle and fades back into the pattern. It has to come between the pattern and
    // the large word.
    radial(pen, w / 2, h / 2, 0.3 * h, [
      [0, 'rgba(196,19,94,1)'],
      [1, 'rgba(196,19,94,0)'],
    ]);
    centred(pen, big, w / 2, h / 2, `bold ${round(0.12 * h)}px ${serif}`, '#1a0410');
  };

/**
 * Lays no ground, so only the letters and their glow are painted. `size` is the font height as a
 * share of the canvas height.
 */
const caption =
  (text: string, color: string, glowColor = '', size = 0.34): TexturePainter =>
  (pen, w, h) => {
    pen.font = `bold ${round(h * size)}px ${serif}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    if (glowColor) {
      pen.shadowColor = glowColor;
      pen.shadowBlur = 0.12 * h;
    }
    pen.strokeStyle = 'rgba(20,0,12,0.9)';
    pen.lineWidth = 0.03 * h;
    // The outline goes first so that the fill covers its inner half and the letters keep their
    // weight. Both calls need the same width limit; otherwise a long caption would be squeezed
    // differently in each and they would slip apart.
    pen.strokeText(said(text), w / 2, h / 2, w * 0.96);
    pen.fillStyle = color;
    pen.fillText(said(text), w / 2, h / 2, w * 0.96);
  };

const glowWord =
  (text: string, color = '#ff4ab0'): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#000');
    const font = `bold ${round(0.36 * h)}px ${serif}`;
    // Two passes build the light: a wide blur with coloured letters, then a tight blur with nearly
    // white letters on top. In the reverse order the pale core would be covered.
    glowing(pen, color, 0.18 * h, () => centred(pen, text, w / 2, h / 2, font, color, w * 0.92));
    glowing(pen, color, 0.05 * h, () => centred(pen, text, w / 2, h / 2, font, '#ffe6f6', w * 0.92));
  };

const spiral: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#c4135e');
  pen.strokeStyle = '#16040e';
  pen.lineWidth = 0.05 * h;
  pen.lineCap = 'round';
  pen.beginPath();
  // Six turns, with the radius growing by 0.072 `h` on each, end at 0.432 `h`, just inside the
  // ring of 0.44 `h` drawn below, so the line runs into it. Against a stroke of 0.05 `h` this
  // leaves about 0.022 `h` of ground between turns.
  for (let a = 0; a <= 12 * PI; a += 0.04) {
    const r = (0.072 * h * a) / (2 * PI);
    pen.lineTo(w / 2 + cos(a) * r, h / 2 + sin(a) * r * 0.96);
  }
  pen.stroke();
  pen.beginPath();
  pen.arc(w / 2, h / 2, 0.44 * h, 0, 2 * PI);
  pen.stroke();
};

const crystal: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#14040e');
  // The generator takes a fixed seed. The `g()` calls are used up in sequence, so an added,
  // dropped or moved call changes which number each later shape receives; the other seeded
  // painters share this rule.
  const g = rand(77);
  const [x, y] = [w / 2, 0.44 * h];
  for (let i = 0; i < 64; i++) {
    // The 64 rays stand about 0.098 radians apart, and each is 0.08 wide, so a thin line of the
    // dark ground shows between neighbours. The factor 1.8 stretches them sideways for a wide
    // canvas: at 640 by 360 even the shortest reaches 0.7 * 1.8 * 360, about 453 pixels, well past
    // the side edge at 320.
    const a = (2 * PI * i) / 64;
    const len = h * (0.7 + 0.4 * g());
    const tip = (turn: number) => [x + cos(a + turn) * 1.8 * len, y + sin(a + turn) * len] as const;
    polygon(pen, [[x, y], tip(-0.04), tip(0.04)], i % 2 ? '#b0105a' : '#2a0616');
  }
  radial(pen, x, y, 0.42 * h, [
    [0, 'rgba(255,190,230,0.55)'],
    [1, 'rgba(255,60,160,0)'],
  ]);
  gem(pen, x, 0.38 * h, 0.22 * h, '#e8d2e4', '#8c6a88');
  pen.strokeStyle = '#f4e6f0';
  pen.lineWidth = 0.012 * h;
  pen.beginPath();
  // Angles from 0.1 to PI - 0.1 trace the lower half of the ellipse, a curve open at the top. It
  // sits at 0.7 `h`, below the gem, whose lowest corner lies at about 0.61 `h`.
  pen.ellipse(x, 0.7 * h, 0.07 * h, 0.04 * h, 0, 0.1, PI - 0.1);
  pen.stroke();
};

const emblemDark: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#0c0410');
  const g = rand(5);
  for (let i = 0; i < 120; i++) {
    pen.fillStyle = `rgba(150,20,80,${0.2 + 0.3 * g()})`;
    const [x, y] = [g() * w, g() * h];
    const [rx, ry] = [2 + 8 * g(), 1 + 4 * g()];
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, PI * g(), 0, 2 * PI);
    pen.fill();
  }
  spiderMark(pen, w / 2, h / 2, 0.14 * h, '#f0e8f0');
};

/**
 * All measures come from the width because the same painter serves a wide canvas and a square one.
 * At 128 by 128 the glow just touches the edges; at 512 by 288 its radius of 256 runs over the top
 * and bottom and is cut there.
 */
const spiderGlow: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  radial(pen, w / 2, h / 2, 0.5 * w, [
    [0, 'rgba(255,110,230,0.9)'],
    [0.35, 'rgba(190,40,200,0.45)'],
    [1, 'rgba(0,0,0,0)'],
  ]);
  glowing(pen, '#ff7ae8', 0.05 * w, () => spiderMark(pen, w / 2, h / 2, 0.24 * w, '#ffe8fb'));
};

const eyeShape: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#0a0410');
  pen.strokeStyle = '#f4dcef';
  pen.lineWidth = 0.012 * h;
  pen.beginPath();
  pen.moveTo(0.2 * w, 0.5 * h);
  // A quadratic curve reaches only halfway to its control point, so the lids peak at 0.39 `h` and
  // 0.61 `h`, not at 0.28 and 0.72. The glow of radius 0.16 `h` therefore spills a little over
  // both.
  pen.quadraticCurveTo(0.5 * w, 0.28 * h, 0.8 * w, 0.5 * h);
  pen.quadraticCurveTo(0.5 * w, 0.72 * h, 0.2 * w, 0.5 * h);
  pen.stroke();
  radial(pen, w / 2, h / 2, 0.16 * h, [
    [0, 'rgba(255,255,255,0.9)'],
    [1, 'rgba(255,120,200,0)'],
  ]);
  gem(pen, w / 2, h / 2, 0.08 * h, '#ffffff', '#a07aa0');
  // Each pair gives the tip and the base of a small spike. The bases lie at 0.2 and 0.8 of the
  // width, exactly on the corners of the eye, and the tips point outwards.
  for (const [out, inner] of [
    [0.14, 0.2],
    [0.86, 0.8],
  ] as const)
    polygon(
      pen,
      [
        [out * w, 0.5 * h],
        [inner * w, 0.49 * h],
        [inner * w, 0.51 * h],
      ],
      '#d02070',
    );
};

const credits: TexturePainter = (pen, w, h) => {
  const font = `${round(0.26 * h)}px ${sans}`;
  centred(pen, 'Дубляж выполнен студией «Пульмок»', w / 2, 0.3 * h, font, '#e8e8ee', w);
  centred(pen, 'Роли озвучивали артисты студии', w / 2, 0.72 * h, font, '#e8e8ee', w);
};

const posterName: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  // The ground is already down, since a rectangle filled after this turn would leave corners bare.
  // From here (0, 0) is the middle of the canvas, and the negative angle lifts the right end of
  // the name by about 3 degrees.
  pen.translate(w / 2, h / 2);
  pen.rotate(-0.05);
  const font = `bold ${round(0.62 * h)}px ${script}`;
  glowing(pen, '#ff1e9a', 0.16 * h, () => centred(pen, 'Сабрель', 0, 0, font, '#ff2aa4', w * 0.9));
  glowing(pen, '#ff1e9a', 0.05 * h, () => centred(pen, 'Сабрель', 0, 0, font, '#ffb6e2', w * 0.9));
};

/**
 * Everything is optional and `card` supplies the defaults. `size` is the height of the letters as
 * a share of the canvas height, not a number of pixels.
 */
interface CardLook {
  bg?: string;
  paper?: string;
  glow?: string;
  edge?: string;
  ink?: string;
  size?: number;
  italic?: boolean;
}
const card =
  (text: string, o: CardLook = {}): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, o.bg ?? '#000');
    glowing(pen, o.glow ?? 'rgba(255,160,200,0.9)', 0.08 * h, () => {
      pen.fillStyle = o.paper ?? '#fffafc';
      pen.fillRect(0.18 * w, 0.22 * h, 0.64 * w, 0.56 * h);
    });
    pen.strokeStyle = o.edge ?? 'rgba(255,140,190,0.8)';
    pen.lineWidth = 0.012 * h;
    // The border runs 0.02 `h` inside the paper on all four sides. The inset is measured from the
    // height in both directions so that the margin stays even on a wide card.
    pen.strokeRect(0.18 * w + 0.02 * h, 0.24 * h, 0.64 * w - 0.04 * h, 0.52 * h);
    const size = round(h * (o.size ?? 0.1));
    // A `|` in the text starts a new line; text without one gives a single line in the middle.
    const lines = text.split('|');
    lines.forEach((line, at) => {
      // Lines are spread evenly about the middle, 1.35 letter heights apart. On a canvas 360 high
      // with the default size of 36, two lines sit 24.3 pixels above and below the centre, and
      // three sit at -48.6, 0 and 48.6.
      const y = h / 2 + (at - (lines.length - 1) / 2) * size * 1.35;
      // The limit of 0.58 `w` is narrower than the paper's 0.64 `w`, so a long line is squeezed
      // before it can touch the border.
      centred(pen, line, w / 2, y, `${o.italic ? 'italic ' : ''}${size}px ${serif}`, o.ink ?? '#d02a78', 0.58 * w);
    });
  };

/** The emblem of a studio that is a balcony: a dish, and the waves that it catches. */
const studio: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#02030a');
  const [x, y, s] = [w / 2, 0.4 * h, 0.2 * h];
  radial(pen, x, y, 0.46 * h, [
    [0, 'rgba(70,130,255,0.34)'],
    [1, 'rgba(20,40,120,0)'],
  ]);
  // Colour and caps are set before `glowing`, which keeps them inside its saved state. The line
  // widths change within the callback and are undone with it.
  pen.strokeStyle = '#cfe2ff';
  pen.lineCap = 'round';
  glowing(pen, '#4a8cff', 0.05 * h, () => {
    pen.lineWidth = 0.022 * h;
    pen.beginPath();
    pen.arc(x - 0.1 * s, y - 0.2 * s, s, 0.1 * PI, 0.85 * PI);
    // The arc runs through the bottom of the circle, and closing it draws the straight chord that
    // turns it into a bowl.
    pen.closePath();
    pen.stroke();
    pen.beginPath();
    pen.moveTo(x - 0.2 * s, y + 0.78 * s);
    pen.lineTo(x - 0.2 * s, y + 1.25 * s);
    pen.moveTo(x - 0.7 * s, y + 1.25 * s);
    pen.lineTo(x + 0.3 * s, y + 1.25 * s);
    pen.stroke();
    pen.lineWidth = 0.014 * h;
    for (const r of [0.35, 0.6, 0.85]) {
      pen.beginPath();
      // Negative angles lie above the centre, so these arcs open to the upper right, away from the
      // bowl.
      pen.arc(x + 0.05 * s, y - 0.35 * s, r * s, -0.48 * PI, -0.08 * PI);
      pen.stroke();
    }
  });
  glowing(pen, '#4a8cff', 0.04 * h, () =>
    centred(pen, 'ПУЛЬМОК', x, 0.76 * h, `bold ${round(0.13 * h)}px ${serif}`, '#eaf2ff'),
  );
  centred(pen, 'студия дубляжа', x, 0.87 * h, `${round(0.052 * h)}px ${sans}`, '#8fb0e8');
};

/** A road of light between two hills, and the name over it. */
const lumeway: TexturePainter = (pen, w, h) => {
  const gold = pen.createLinearGradient(0, 0.3 * h, 0, 0.72 * h);
  gold.addColorStop(0, '#ffffff');
  gold.addColorStop(0.5, '#ffd0ea');
  gold.addColorStop(1, '#e05aa8');
  glowing(pen, '#ff58b8', 0.05 * h, () => {
    pen.fillStyle = gold;
    pen.font = `bold ${round(0.27 * h)}px ${serif}`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    // Written straight to the pen because the letters take a gradient, while `centred` accepts
    // only a colour string. The gradient spans 0.3 to 0.72 of the height, so it runs its course
    // across this one line.
    pen.fillText('LUMEWAY', w / 2, 0.52 * h, 0.94 * w);
    pen.strokeStyle = '#ffc4e6';
    pen.lineWidth = 0.012 * h;
    // Each side is drawn once and mirrored by `s`. The road begins 0.008 `w` from the middle and
    // widens to 0.1 `w`; the rules below stop 0.06 `w` short of the middle to leave room for the
    // gem.
    for (const s of [-1, 1]) {
      pen.beginPath();
      pen.moveTo(w / 2 + s * 0.008 * w, 0.14 * h);
      pen.quadraticCurveTo(w / 2 + s * 0.02 * w, 0.3 * h, w / 2 + s * 0.1 * w, 0.35 * h);
      pen.stroke();
      pen.beginPath();
      pen.moveTo(w / 2 + s * 0.46 * w, 0.71 * h);
      pen.lineTo(w / 2 + s * 0.06 * w, 0.71 * h);
      pen.stroke();
    }
    gem(pen, w / 2, 0.71 * h, 0.035 * h, '#ffffff', '#ff8cc8');
  });
  centred(pen, 'дорога найдётся', w / 2, 0.84 * h, `italic ${round(0.08 * h)}px ${serif}`, '#f6cfe4');
};

const entracte: TexturePainter = (pen, w, h) => {
  centred(pen, 'Антракт', w / 2, 0.44 * h, `italic bold ${round(0.3 * h)}px ${serif}`, '#7a1236', w * 0.9);
  centred(pen, 'буфет закрыт', w / 2, 0.72 * h, `${round(0.1 * h)}px ${serif}`, '#a83a58');
};

const halo: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  // Opacity drops to 0.18 before half the radius and reaches nothing at the edge, which leaves a
  // small bright core and no visible border.
  radial(pen, w / 2, h / 2, w / 2, [
    [0, '#fff'],
    [0.16, 'rgba(255,255,255,0.7)'],
    [0.45, 'rgba(255,255,255,0.18)'],
    [1, 'rgba(255,255,255,0)'],
  ]);
};

/** Ink that has fallen from some height. */
const blot =
  (seed: number, ground: string, ink: string, drops: number): TexturePainter =>
  (pen, w, h) => {
    // With an empty `ground` the canvas is left unpainted around the ink, as `blotWhite` asks.
    if (ground) fill(pen, w, h, ground);
    const g = rand(seed);
    pen.fillStyle = ink;
    pen.beginPath();
    const count = 64;
    // The loop takes one step more than `count`, and `i % count` brings that step back to angle 0.
    // As 0 and 64 are both even, neither has a spike, so the last point falls on the first and the
    // outline closes cleanly. An odd `count` would break this.
    for (let i = 0; i <= count; i++) {
      const a = (2 * PI * (i % count)) / count;
      // Only odd points get a spike. Squaring the random number favours short ones: 0.5 gives 0.04
      // + 0.2 * 0.25 = 0.09, while the longest reach 0.24.
      const spike = i % 2 ? 0.04 + 0.2 * g() ** 2 : 0;
      const r = 0.24 + 0.03 * sin(a * 5 + seed) + spike;
      pen.lineTo(w * (0.5 + cos(a) * r * 0.95), h * (0.5 + sin(a) * r));
    }
    pen.fill();
    for (let i = 0; i < drops; i++) {
      const a = 2 * PI * g();
      const far = 0.28 + 0.24 * g();
      // The cube makes large drops rare: 0.5 gives a radius of 0.00775, against at most 0.034.
      const r = 0.004 + 0.03 * g() ** 3;
      pen.beginPath();
      // A drop is stretched up to twice along its width and turned by the same angle at which it
      // lies, so its long side points away from the blot.
      pen.ellipse(w * (0.5 + cos(a) * far), h * (0.5 + sin(a) * far), w * r * (1 + g()), h * r, a, 0, 2 * PI);
      pen.fill();
    }
  };

// ── Grounds and lights ──

const kaleido: TexturePainter = (pen, w) => {
  fill(pen, w, w, '#101010');
  // The discs go from large to small, each covering the middle of the one before, so rings about
  // 0.051 `w` wide remain. The largest radius, 0.72 `w`, exceeds the half diagonal of a square
  // (0.707 `w`), so the corners are covered too.
  for (let i = 14; i > 0; i--) {
    pen.fillStyle = i % 2 ? '#e6e6e6' : '#1a1a1a';
    pen.beginPath();
    pen.arc(w / 2, w / 2, (0.72 * w * i) / 14, 0, 2 * PI);
    pen.fill();
  }
  // Each of the 36 crosses is two overlapping bars, 2 `s` long and 0.5 `s` thick, centred in its
  // own cell of a six by six grid.
  const s = 0.03 * w;
  for (let gx = 0; gx < 6; gx++)
    for (let gy = 0; gy < 6; gy++) {
      const [x, y] = [((gx + 0.5) * w) / 6, ((gy + 0.5) * w) / 6];
      pen.fillStyle = (gx + gy) % 2 ? '#f0f0f0' : '#0c0c0c';
      pen.fillRect(x - 0.25 * s, y - s, 0.5 * s, 2 * s);
      pen.fillRect(x - s, y - 0.25 * s, 2 * s, 0.5 * s);
    }
};

const bokeh: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#0e0a18');
  // Only the three numbers are stored, so that one hue can be used at several opacities in the
  // stops below.
  const hues = ['90,140,255', '255,170,90', '220,120,255', '120,230,255'];
  for (let gy = 0; gy < 6; gy++)
    for (let gx = 0; gx < 9; gx++) {
      // Odd rows shift by half a step. Dividing by 8.5 puts the last light of a shifted row
      // exactly on the right edge: (8 + 0.5) / 8.5 = 1.
      const [x, y] = [((gx + 0.5 * (gy % 2)) * w) / 8.5, ((gy + 0.5) * h) / 6];
      const hue = hues[(gx + gy) % 4];
      radial(pen, x, y, 0.05 * w, [
        [0, `rgba(${hue},0.9)`],
        [0.6, `rgba(${hues[(gx + gy + 1) % 4]},0.5)`],
        [1, `rgba(${hue},0)`],
      ]);
    }
  pen.strokeStyle = 'rgba(255,255,255,0.12)';
  pen.lineWidth = 1;
  for (let i = 0; i < 40; i++) {
    const a = (2 * PI * i) / 40;
    pen.beginPath();
    pen.moveTo(w / 2, h / 2);
    pen.lineTo(w / 2 + cos(a) * w, h / 2 + sin(a) * w);
    pen.stroke();
  }
};

const flare: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  across(pen, w, h, [
    [0, '#000'],
    [0.5, '#fff'],
    [1, '#000'],
  ]);
  // This second gradient dims the first instead of replacing it. A quarter of the way in from both
  // the side and the top, half grey is covered by half-opaque black and about a quarter of full
  // brightness is left. The core follows last so that it stays undimmed.
  down(pen, w, h, [
    [0, 'rgba(0,0,0,1)'],
    [0.5, 'rgba(0,0,0,0)'],
    [1, 'rgba(0,0,0,1)'],
  ]);
  radial(pen, w / 2, h / 2, 0.5 * h, [
    [0, 'rgba(255,255,255,1)'],
    [1, 'rgba(255,255,255,0)'],
  ]);
};

/**
 * Brightness changes only from left to right, so the canvas can be just a few pixels high; `ART`
 * gives it 4.
 */
const beam: TexturePainter = (pen, w, h) =>
  across(pen, w, h, [
    [0, '#000000'],
    [0.3, '#3a3a3a'],
    [0.44, '#b8b8b8'],
    [0.5, '#ffffff'],
    [0.56, '#b8b8b8'],
    [0.7, '#3a3a3a'],
    [1, '#000000'],
  ]);

const star: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const [x, y] = [w / 2, h / 2];
  radial(pen, x, y, 0.3 * w, [
    [0, 'rgba(255,255,255,1)'],
    [0.3, 'rgba(200,200,200,0.5)'],
    [1, 'rgba(0,0,0,0)'],
  ]);
  for (let i = 0; i < 8; i++) {
    const a = (i * PI) / 4;
    // Even steps are the long upright and level points, odd ones the shorter diagonals. A length
    // of 0.5 `w` takes the tips exactly to the edge of a square canvas.
    const [half, far] = i % 2 ? [0.05 * w, 0.31 * w] : [0.07 * w, 0.5 * w];
    // Each point is a triangle whose base passes through the centre at a right angle to its
    // direction. For `i` = 0 the base runs up and down and the tip lies to the right.
    polygon(
      pen,
      [
        [x - sin(a) * half, y + cos(a) * half],
        [x + cos(a) * far, y + sin(a) * far],
        [x + sin(a) * half, y - cos(a) * half],
      ],
      '#fff',
    );
  }
};

const smoke: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const g = rand(13);
  for (let i = 0; i < 26; i++) {
    const a = 2 * PI * g();
    // A puff's centre strays at most 0.22 `w` and its radius is at most 0.26 `w`. Together that is
    // 0.48 `w`, so no puff is cut by the edge of a square canvas.
    const d = 0.22 * w * g();
    const r = w * (0.12 + 0.14 * g());
    radial(pen, w / 2 + cos(a) * d, h / 2 + sin(a) * d, r, [
      [0, 'rgba(255,255,255,0.22)'],
      [1, 'rgba(0,0,0,0)'],
    ]);
  }
};

const cone: TexturePainter = (pen, w, h) => {
  down(pen, w, h, [
    [0, '#000000'],
    [0.2, '#222222'],
    [1, '#ffffff'],
  ]);
  across(pen, w, h, [
    [0, 'rgba(0,0,0,1)'],
    [0.3, 'rgba(0,0,0,0)'],
    [0.7, 'rgba(0,0,0,0)'],
    [1, 'rgba(0,0,0,1)'],
  ]);
};

const cracks: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#050407');
  const g = rand(91);
  pen.lineCap = 'round';
  for (let i = 0; i < 22; i++) {
    let [x, y] = [g() * w, g() * h];
    let a = 2 * PI * g();
    pen.strokeStyle = `rgba(230,230,240,${0.4 + 0.5 * g()})`;
    pen.lineWidth = 1 + 3 * g();
    pen.beginPath();
    pen.moveTo(x, y);
    for (let step = 0; step < 12; step++) {
      // The turn is added to the heading, not chosen afresh, so a crack wanders by up to 0.6
      // radians a step instead of jittering. Both coordinates step by a share of the width, which
      // keeps the steps equal in length on a canvas that is not square.
      a += (g() - 0.5) * 1.2;
      x += cos(a) * 0.04 * w;
      y += sin(a) * 0.04 * w;
      pen.lineTo(x, y);
    }
    pen.stroke();
  }
};

const petal: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.moveTo(0.5 * w, 0.95 * h);
  pen.bezierCurveTo(0.05 * w, 0.7 * h, 0.1 * w, 0.1 * h, 0.45 * w, 0.05 * h);
  // This dip is the notch in the petal's upper edge; the pointed end is at the bottom. Nothing is
  // painted outside the outline.
  pen.quadraticCurveTo(0.5 * w, 0.18 * h, 0.58 * w, 0.05 * h);
  pen.bezierCurveTo(0.95 * w, 0.15 * h, 0.92 * w, 0.7 * h, 0.5 * w, 0.95 * h);
  pen.fill();
};

// ── Cloth and things ──

const webCoat: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#1b1419');
  pen.strokeStyle = 'rgba(222,212,226,0.55)';
  pen.lineWidth = 0.012 * w;
  // Webs sit in the middle and on all four corners. Each corner shows a quarter of the same web,
  // so the quarters join when the cloth repeats. Moving one corner, or giving it another angle,
  // would show as a seam.
  for (const [hx, hy] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
    [0.5, 0.5],
  ] as const) {
    const place = (i: number, r: number) => {
      const a = (2 * PI * i) / 8 + 0.2;
      return [hx * w + cos(a) * r, hy * h + sin(a) * r] as const;
    };
    for (let i = 0; i < 8; i++) {
      pen.beginPath();
      pen.moveTo(hx * w, hy * h);
      // Spokes reach 0.36 `w`, a little past the outermost thread at 0.32 `w`. The middle web
      // therefore stays clear of the edges.
      pen.lineTo(...place(i, 0.36 * w));
      pen.stroke();
    }
    for (const r of [0.12, 0.22, 0.32]) {
      polygon(
        pen,
        Array.from({ length: 8 }, (_, i) => place(i, r * w)),
      );
      pen.stroke();
    }
  }
};

const tights: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#4a1430');
  pen.strokeStyle = 'rgba(150,60,100,0.5)';
  pen.lineWidth = 1;
  // Every line shifts sideways by `h` on its way down, so some have to start left of the canvas to
  // fill it. On the 64 by 64 canvas that shift is four spacings of 16 pixels, which makes the net
  // meet itself at the edges.
  for (let i = -4; i <= 7; i++)
    for (const [y0, y1] of [
      [0, h],
      [h, 0],
    ] as const) {
      pen.beginPath();
      pen.moveTo((i * w) / 4, y0);
      pen.lineTo((i * w) / 4 + h, y1);
      pen.stroke();
    }
};

const wrap: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#16141a');
  for (let i = 0; i < 4; i++) {
    // Each diamond stands in the middle of its quarter, leaving half a gap at either end, so the
    // spacing stays even where the strip repeats.
    const x = ((i + 0.5) * w) / 4;
    polygon(
      pen,
      [
        [x, 0.12 * h],
        [x + 0.09 * w, 0.5 * h],
        [x, 0.88 * h],
        [x - 0.09 * w, 0.5 * h],
      ],
      '#ecebf0',
    );
  }
};

/** Where a place of the face lies on the patch before it: half the patch is `reach` wide. */
const patch = (w: number, h: number) => ({
  x: (x: number) => w / 2 + x * (w / 2),
  // Face heights grow upwards and canvas ones downwards, hence the minus; height 0 lies at 0.44
  // `h`. One unit is `h` here and `w / 2` across, so shapes keep their proportions only on a
  // canvas twice as wide as high, like the 256 by 128 of `eyeGlow`. There a height of -0.06 lands
  // on pixel 64.
  y: (y: number) => h * (0.44 - y),
  kx: w / 2,
});

const eyeGlow: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const { x, y, kx } = patch(w, h);
  for (const sd of [1, -1]) {
    const [cx, cy] = [x(0.43 * sd), y(-0.06)];
    radial(pen, cx, cy, 0.3 * kx, [
      [0, 'rgba(255,80,200,0.9)'],
      [0.4, 'rgba(255,40,170,0.35)'],
      [1, 'rgba(255,40,170,0)'],
    ]);
    // Traced after the glow, because `radial` starts a path of its own; the fill just below would
    // otherwise colour the wrong shape.
    almond(pen, cx, cy, 0.15 * kx, 0.1 * kx, sd, 0.8);
    pen.fillStyle = 'rgba(255,190,240,0.75)';
    pen.fill();
  }
};

/**
 * Expects five colours, one for each offset: a broad face up to 0.82 of the radius, then three
 * narrow bands that read as a rim. Outside the disc the canvas is left alone.
 */
const coinRim = (pen: Pen, w: number, colours: readonly string[]) =>
  radial(
    pen,
    w / 2,
    w / 2,
    w / 2,
    [0, 0.82, 0.88, 0.94, 1].map((at, i) => [at, colours[i]!] as const),
  );

/** The number is its whole secret: it belongs to a hook. */
const coinFace: TexturePainter = (pen, w) => {
  const [c, R] = [w / 2, w / 2];
  coinRim(pen, w, ['#f4f0f6', '#c8c0cc', '#8a8090', '#e8e2ec', '#6a6070']);
  const font = `bold ${round(1.15 * R)}px ${serif}`;
  // The dark figure goes first, 0.04 `R` to the right and below the light one, and shows as the
  // shaded edge of a raised number.
  centred(pen, '1', c + 0.04 * R, c - 0.02 * R, font, '#5a5262');
  centred(pen, '1', c, c - 0.06 * R, font, '#d8d2de');
  for (const dx of [-0.2 * R, 0, 0.2 * R])
    polygon(
      pen,
      [
        [c + dx, c + 0.52 * R],
        [c + dx + 0.06 * R, c + 0.6 * R],
        [c + dx, c + 0.68 * R],
        [c + dx - 0.06 * R, c + 0.6 * R],
      ],
      '#6a6272',
    );
};

const coinBack: TexturePainter = (pen, w) => {
  const [c, R] = [w / 2, w / 2];
  coinRim(pen, w, ['#ece6f0', '#c0b8c6', '#827888', '#e2dce6', '#645a6a']);
  pen.strokeStyle = '#5c5464';
  pen.lineWidth = 0.05 * R;
  pen.beginPath();
  pen.arc(c, c, 0.66 * R, 0, 2 * PI);
  pen.stroke();
  // The bars end at 0.5 `R`. The outer pair's ends lie about 0.62 `R` from the centre, inside the
  // ring of 0.66 `R`.
  for (const dx of [-0.36, -0.16, 0.16, 0.36]) {
    pen.beginPath();
    pen.moveTo(c + dx * R, c - 0.5 * R);
    pen.lineTo(c + dx * R, c + 0.5 * R);
    pen.stroke();
  }
  polygon(
    pen,
    [
      [c, c - 0.22 * R],
      [c + 0.16 * R, c],
      [c, c + 0.22 * R],
      [c - 0.16 * R, c],
    ],
    '#ece6f0',
  );
  // `polygon` leaves its path on the pen, so this outlines the diamond in the colour and width set
  // for the ring and bars.
  pen.stroke();
};

// ── On walls ──

const painting =
  (seed: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#2a2018');
    const sky = pen.createLinearGradient(0, 0.08 * h, 0, 0.92 * h);
    sky.addColorStop(0, '#5a5a44');
    sky.addColorStop(1, '#2a2418');
    pen.fillStyle = sky;
    pen.fillRect(0.08 * w, 0.08 * h, 0.84 * w, 0.84 * h);
    const g = rand(seed);
    for (let i = 0; i < 7; i++) {
      pen.fillStyle = `rgba(${60 + 60 * g()},${50 + 40 * g()},${30 + 30 * g()},0.8)`;
      const [x, y] = [w * (0.15 + 0.7 * g()), h * (0.4 + 0.45 * g())];
      pen.beginPath();
      pen.ellipse(x, y, w * (0.08 + 0.2 * g()), h * (0.05 + 0.15 * g()), 0, 0, 2 * PI);
      pen.fill();
    }
    // The frame comes last because the ellipses may spill past the picture, and it covers what
    // lies beneath it.
    pen.strokeStyle = '#a8864a';
    pen.lineWidth = 0.06 * w;
    pen.strokeRect(0.03 * w, 0.03 * h, 0.94 * w, 0.94 * h);
  };

const windowGlass: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#ffffff');
  pen.fillStyle = '#4a4048';
  // Two uprights and five crossbars give three by six panes. Each bar is pulled back by half its
  // thickness so that it is centred on its line.
  for (const at of [1, 2]) pen.fillRect((at * w) / 3 - 0.015 * w, 0, 0.03 * w, h);
  for (let i = 1; i < 6; i++) pen.fillRect(0, (i * h) / 6 - 0.006 * h, w, 0.012 * h);
  pen.strokeStyle = '#4a4048';
  pen.lineWidth = 0.03 * w;
  // Half of this stroke falls outside the canvas, so the visible frame is 0.015 `w`, half an
  // upright. Two windows side by side show a full one between them.
  pen.strokeRect(0, 0, w, h);
};

const rose: TexturePainter = (pen, w) => {
  const [c, R] = [w / 2, 0.48 * w];
  pen.fillStyle = '#fff';
  pen.beginPath();
  pen.arc(c, c, R, 0, 2 * PI);
  pen.fill();
  pen.strokeStyle = '#3a3036';
  pen.lineWidth = 0.05 * R;
  for (const k of [1, 0.72, 0.36]) {
    pen.beginPath();
    pen.arc(c, c, 0.98 * R * k, 0, 2 * PI);
    pen.stroke();
  }
  for (let i = 0; i < 12; i++) {
    // The spokes begin at 0.36 `R`, where the inner ring runs, which keeps the centre open.
    const a = (2 * PI * i) / 12;
    pen.beginPath();
    pen.moveTo(c + cos(a) * 0.36 * R, c + sin(a) * 0.36 * R);
    pen.lineTo(c + cos(a) * R, c + sin(a) * R);
    pen.stroke();
  }
};

/** It has been smiling at the audience for years. Nobody has asked what its mouth is. */
const smilingScreen: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#10222c');
  radial(pen, w / 2, h / 2, 0.5 * w, [
    [0, 'rgba(120,240,220,0.5)'],
    [1, 'rgba(20,60,80,0)'],
  ]);
  glowing(pen, '#8affea', 0.06 * h, () => {
    // Half a turn puts the dome underneath, where it serves as the mouth; the arcs above it are
    // the eyes.
    umbrellaMark(pen, w / 2, 0.5 * h, 0.32 * h, '#d8fff6', PI);
    pen.strokeStyle = '#d8fff6';
    pen.lineWidth = 0.045 * h;
    pen.lineCap = 'round';
    for (const s of [-1, 1]) {
      pen.beginPath();
      pen.arc(w / 2 + s * 0.24 * w, 0.36 * h, 0.1 * h, PI * 1.08, PI * 1.92);
      pen.stroke();
    }
  });
  // Dark stripes take half of each of 64 steps: 2 pixels in every 4 at a height of 256. They come
  // last so that they cross the face and its glow alike.
  for (let y = 0; y < h; y += h / 64) {
    pen.fillStyle = 'rgba(0,10,20,0.25)';
    pen.fillRect(0, y, w, h / 128);
  }
};

/** Where a lift stands. It ends where everybody wants to go. */
const liftDial: TexturePainter = (pen, w, h) => {
  const [x, y, r] = [w / 2, h * 0.96, 0.92 * h];
  pen.fillStyle = '#e8d8b4';
  pen.beginPath();
  pen.arc(x, y, r, PI, 0);
  pen.fill();
  pen.strokeStyle = '#5a3a1c';
  pen.lineWidth = 0.035 * h;
  pen.stroke();
  ['5', '4', '3', '2', '1', 'Г'].forEach((floor, at) => {
    // The six marks spread over 2.5 radians about the upright, 0.5 apart: the first leans 1.25 to
    // the left and the last 1.25 to the right. The 5 in the division is the number of gaps, so
    // another floor has to change it too.
    const a = -PI / 2 - 1.25 + (2.5 * at) / 5;
    const colour = floor === 'Г' ? '#c0143c' : '#2a1a10';
    centred(pen, floor, x + cos(a) * r * 0.76, y + sin(a) * r * 0.76, `bold ${round(0.17 * h)}px ${serif}`, colour);
    pen.strokeStyle = colour;
    pen.lineWidth = 0.016 * h;
    pen.beginPath();
    pen.moveTo(x + cos(a) * r * 0.9, y + sin(a) * r * 0.9);
    pen.lineTo(x + cos(a) * r * 0.97, y + sin(a) * r * 0.97);
    pen.stroke();
  });
};

const clockDial: TexturePainter = (pen, w) => {
  const [c, R] = [w / 2, 0.49 * w];
  radial(pen, c, c, R, [
    [0, '#f6ead0'],
    [0.7, '#e6d2ac'],
    [1, '#b08c5c'],
  ]);
  pen.strokeStyle = '#3a2818';
  for (const [r, thick] of [
    [0.98, 0.02],
    [0.68, 0.006],
    [0.3, 0.006],
  ] as const) {
    pen.lineWidth = thick * w;
    pen.beginPath();
    pen.arc(c, c, r * R, 0, 2 * PI);
    pen.stroke();
  }
  // Twenty-four hours share the circle at 15 degrees each: 24 stands at the top, 6 at the right,
  // 12 at the bottom and 18 at the left. Anything that drives a hand over this dial needs one turn
  // a day.
  for (let n = 1; n <= 24; n++) {
    const a = (2 * PI * n) / 24;
    // Saved and restored for each hour, or the turns would add up. Since the whole pen is turned,
    // each numeral has its head towards the rim.
    pen.save();
    pen.translate(c, c);
    pen.rotate(a);
    // The marked hour is the same 18:00 that `visor` and the two signs spell out, so the three
    // have to change together.
    const isLast = n === 18;
    centred(pen, String(n), 0, -0.81 * R, `bold ${round(0.062 * w)}px ${serif}`, isLast ? '#c0143c' : '#2c1c10');
    pen.fillStyle = isLast ? '#c0143c' : '#2c1c10';
    pen.fillRect(-0.004 * w, -0.95 * R, 0.008 * w, 0.05 * R);
    if (isLast) umbrellaMark(pen, 0, -0.56 * R, 0.055 * w, '#c0143c');
    pen.restore();
  }
};

const sign =
  (text: string, small: string, arrow: string): TexturePainter =>
  (pen, w, h) => {
    down(pen, w, h, [
      [0, '#d8b46a'],
      [0.5, '#f4dc9c'],
      [1, '#a87c38'],
    ]);
    pen.strokeStyle = '#5a3a14';
    pen.lineWidth = 0.04 * h;
    // Both insets use the height, so the border keeps one distance from the edge however long the
    // sign is.
    pen.strokeRect(0.03 * h, 0.03 * h, w - 0.06 * h, h - 0.06 * h);
    umbrellaMark(pen, 0.13 * w, 0.5 * h, 0.2 * h, '#3c2208');
    // The text may fill 0.25 to 0.87 of the width, which leaves the umbrella on its left and the
    // arrow on its right clear.
    centred(pen, text, 0.56 * w, 0.4 * h, `bold ${round(0.38 * h)}px ${serif}`, '#3c2208', 0.62 * w);
    centred(pen, small, 0.56 * w, 0.76 * h, `${round(0.2 * h)}px ${serif}`, '#3c2208', 0.62 * w);
    if (arrow) centred(pen, arrow, 0.93 * w, 0.5 * h, `bold ${round(0.36 * h)}px ${sans}`, '#3c2208');
  };

const notice: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#efe6cc');
  const g = rand(41);
  for (let i = 0; i < 40; i++) {
    pen.fillStyle = `rgba(120,80,40,${0.1 * g()})`;
    pen.fillRect(g() * w, g() * h, g() * 0.2 * w, g() * 0.1 * h);
  }
  centred(pen, 'ВНИМАНИЕ', w / 2, 0.17 * h, `bold ${round(0.15 * h)}px ${serif}`, '#a01028');
  centred(pen, 'дворец временно разрушен', w / 2, 0.35 * h, `${round(0.075 * h)}px ${serif}`, '#3a2418', w * 0.9);
  centred(pen, 'гардероб работает', w / 2, 0.47 * h, `${round(0.075 * h)}px ${serif}`, '#3a2418', w * 0.9);
  centred(pen, 'Администрация', w / 2, 0.68 * h, `italic ${round(0.06 * h)}px ${serif}`, '#3a2418');
  centred(pen, 'за зонты не отвечает', w / 2, 0.79 * h, `italic ${round(0.06 * h)}px ${serif}`, '#3a2418');
  // The fire has read as far as this.
  for (let i = 0; i < 26; i++) {
    pen.fillStyle = i % 3 ? '#1a100a' : '#4a2410';
    pen.beginPath();
    // The 26 patches stand 0.04 `w` apart and each reaches 0.04 `w` to either side, so they
    // overlap into one unbroken edge from side to side.
    pen.ellipse(w * (i / 25), h * (1.01 - 0.05 * g()), 0.04 * w, h * (0.03 + 0.05 * g()), 0, 0, 2 * PI);
    pen.fill();
  }
};

const marble: TexturePainter = (pen, w, h) => {
  const g = rand(19);
  for (const [x, y] of [
    [0, 0],
    [1, 0],
    [0, 1],
    [1, 1],
  ] as const) {
    pen.fillStyle = (x + y) % 2 ? '#8a8494' : '#d6d0da';
    pen.fillRect((x * w) / 2, (y * h) / 2, w / 2, h / 2);
    pen.strokeStyle = (x + y) % 2 ? 'rgba(220,215,230,0.3)' : 'rgba(120,110,130,0.35)';
    for (let i = 0; i < 5; i++) {
      let [px, py] = [(x * w) / 2 + (g() * w) / 2, (y * h) / 2];
      pen.lineWidth = 0.5 + g() * 1.5;
      pen.beginPath();
      pen.moveTo(px, py);
      while (py < ((y + 1) * h) / 2 - 8) {
        // The clamp holds a vein inside its own slab, so its colour, chosen for that slab, doesn't
        // run into the neighbour.
        px = Math.min(((x + 1) * w) / 2, max((x * w) / 2, px + (g() - 0.5) * 16));
        py += 8;
        pen.lineTo(px, py);
      }
      pen.stroke();
    }
  }
  pen.strokeStyle = 'rgba(30,24,36,0.6)';
  pen.lineWidth = 1.5;
  // Two opposite slabs are enough: their outlines together draw the whole cross in the middle, and
  // no inner joint is drawn twice, which would darken it.
  pen.strokeRect(0, 0, w / 2, h / 2);
  pen.strokeRect(w / 2, h / 2, w / 2, h / 2);
};

/** What a guard's visor tells: two lights, or the one thing that he has to say. */
const visor =
  (state: string): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#000');
    // `clock` draws the hour; `shut`, `happy` and `wide` change the lights. Any other string gives
    // the plain pair of eyes.
    const colour = state === 'clock' ? '#ff6a3a' : '#8affe0';
    glowing(pen, colour, 0.1 * h, () => {
      if (state === 'clock') {
        centred(pen, '18:00', w / 2, 0.54 * h, `bold ${round(0.5 * h)}px ${sans}`, colour);
        return;
      }
      for (const s of [-1, 1]) {
        const x = w / 2 + s * 0.2 * w;
        pen.fillStyle = colour;
        pen.strokeStyle = colour;
        pen.lineWidth = 0.09 * h;
        pen.lineCap = 'round';
        pen.beginPath();
        if (state === 'shut') {
          // The centre is above the middle and the arc runs below it, like lowered lids. `happy`
          // mirrors this, with a lower centre and an arc above it.
          pen.arc(x, 0.38 * h, 0.18 * h, 0.15 * PI, 0.85 * PI);
          pen.stroke();
        } else if (state === 'happy') {
          pen.arc(x, 0.62 * h, 0.18 * h, 1.15 * PI, 1.85 * PI);
          pen.stroke();
        } else {
          // Wide eyes are round with a radius of 0.24 `h`. Plain ones are smaller and narrower: at
          // 80 pixels high, 13.6 tall by about 10.9 across, measured from the centre.
          const size = state === 'wide' ? 0.24 : 0.17;
          pen.ellipse(x, h / 2, size * h * (state === 'wide' ? 1 : 0.8), size * h, 0, 0, 2 * PI);
          pen.fill();
        }
      }
    });
  };

// ── All of them by name ──

const soft = { clamp: true } as const;
/**
 * An entry is width, height, painter and, for most, `soft`. The four without it are patterns that
 * run on from one edge to the opposite one. A key ending in a colon holds a function that builds
 * the entry from a string: for `words:` a `|` divides the small word from the large one, for
 * `card:` it divides lines, and `painting:` turns its string into a number for the seed. Painters
 * that read only the width, such as `kaleido`, `rose`, the coins and the clock, need a square size
 * here.
 */
export const ART: TextureEntries = {
  // Layers of the frame.
  studio: [640, 360, studio, soft],
  halo: [128, 128, halo, soft],
  star: [256, 256, star, soft],
  flare: [256, 128, flare, soft],
  kaleido: [512, 512, kaleido, soft],
  bokeh: [640, 360, bokeh, soft],
  cracks: [640, 360, cracks, soft],
  credits: [900, 66, credits, soft],
  lumeway: [800, 450, lumeway, soft],
  entracte: [640, 360, entracte, soft],
  blotSplash: [512, 512, blot(3, '#3a0a1c', '#d0285c', 70), soft],
  blotWhite: [512, 512, blot(8, '', '#fff6ec', 40), soft],
  blotRed: [512, 512, blot(12, '#5a0614', '#e01838', 60), soft],
  spiral: [512, 288, spiral, soft],
  crystal: [640, 360, crystal, soft],
  emblemDark: [512, 288, emblemDark, soft],
  spiderGlow: [512, 288, spiderGlow, soft],
  eyeShape: [512, 288, eyeShape, soft],
  posterName: [640, 200, posterName, soft],
  'words:': (text) => [640, 360, words(...(text.split('|') as [string, string?])), soft],
  'caption:': (text) => [768, 160, caption(text, '#fff4fa', '#ff2a9a'), soft],
  'glowWord:': (text) => [768, 300, glowWord(text), soft],
  'card:': (text) => [640, 360, card(text, { italic: true, bg: '#1a0410' }), soft],
  // Effects.
  beam: [64, 4, beam, soft],
  smoke: [128, 128, smoke, soft],
  spider: [128, 128, spiderGlow, soft],
  cone: [64, 64, cone, soft],
  petal: [64, 64, petal, soft],
  // People and things.
  eyeGlow: [256, 128, eyeGlow, soft],
  webCoat: [256, 256, webCoat],
  tights: [64, 64, tights],
  wrap: [128, 32, wrap],
  coinFace: [256, 256, coinFace, soft],
  coinBack: [256, 256, coinBack, soft],
  'visor:': (state) => [160, 80, visor(state), soft],
  // Places.
  marble: [256, 256, marble],
  windowGlass: [96, 192, windowGlass, soft],
  rose: [256, 256, rose, soft],
  'painting:': (seed) => [128, 160, painting(Number(seed)), soft],
  smilingScreen: [512, 256, smilingScreen, soft],
  liftDial: [512, 256, liftDial, soft],
  clockDial: [768, 768, clockDial, soft],
  signHall: [384, 96, sign('ГАРДЕРОБ', 'до 18:00', '→'), soft],
  signCounter: [512, 112, sign('ГАРДЕРОБ', 'работает до шести', ''), soft],
  notice: [384, 320, notice, soft],
};
