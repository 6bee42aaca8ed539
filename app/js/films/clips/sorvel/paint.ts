/*
 * Paints the film's textures on 2D canvases and lists them by name with size, painter and options.
 * Painters place nearly everything in fractions of the canvas, though line widths and small
 * margins are in pixels. Scattered details draw on seeded chance, where the order of the calls
 * decides the picture: one more `g()` in the middle shifts everything after it. Painters that lay
 * no ground leave the rest of the canvas transparent.
 */
import { gradient, letters, soft, stains } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const { cos, sin, PI, floor } = Math;
const fill = (pen: Pen, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
};
/**
 * Fills the square around the circle. Canvas gradients carry their last colour on past the radius,
 * so a last stop that is not transparent would show the square's corners.
 */
const blob = (pen: Pen, x: number, y: number, r: number, stops: readonly (readonly [number, string])[]) => {
  const light = pen.createRadialGradient(x, y, 0, x, y, r);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, 2 * r, 2 * r);
};

export const texSmoke: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  const g = rand(11);
  for (let at = 0; at < 26; at++) {
    // Distance is drawn anew for x and for y below, so the blobs scatter unevenly instead of lying
    // on a circle.
    const [angle, radius] = [2 * PI * g(), w * (0.1 + 0.16 * g())];
    blob(pen, w / 2 + 0.24 * w * g() * cos(angle), h / 2 + 0.24 * w * g() * sin(angle), radius, [
      [0, 'rgb(255 255 255 / 28%)'],
      [1, 'rgb(255 255 255 / 0%)'],
    ]);
  }
  // Darkens the cloud outwards until it is black at half the width. The last colour goes on into
  // the corners, so no edge of the square can be seen in the smoke.
  const edge = pen.createRadialGradient(w / 2, h / 2, 0.2 * w, w / 2, h / 2, 0.5 * w);
  edge.addColorStop(0, 'rgb(0 0 0 / 0%)');
  edge.addColorStop(1, '#000');
  pen.fillStyle = edge;
  pen.fillRect(0, 0, w, h);
};

/**
 * Has no ground, unlike the smoke. The farthest centre, 0.2 of the width, and the largest radius,
 * 0.26, make 0.46, which stays inside the half width.
 */
const texPuff: TexturePainter = (pen, w, h) => {
  const g = rand(5);
  for (let at = 0; at < 14; at++) {
    const [angle, far] = [2 * PI * g(), 0.2 * w * g()];
    const radius = w * (0.12 + 0.14 * g());
    soft(pen, w / 2 + far * cos(angle), h / 2 + far * sin(angle), radius, radius, 'rgb(255 255 255)', 0.5);
  }
};

const texSpark: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#000');
  pen.fillStyle = '#d8d8ff';
  pen.fillRect(w * 0.02, h / 2 - 1.5, w * 0.96, 3);
  pen.fillRect(w / 2 - 1.5, h * 0.02, 3, h * 0.96);
  blob(pen, w / 2, h / 2, 0.18 * w, [
    [0, '#fff'],
    [1, 'rgb(255 255 255 / 0%)'],
  ]);
};

const texDial: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f0c848');
  pen.fillStyle = '#5a3a10';
  // There are 26 ticks with 25 gaps between them, hence the division by 25: the first stands at 8
  // and the last at w - 8. At a width of 256 the gap is 9.6. Every fifth tick is longer, beginning
  // with the first.
  for (let tick = 0; tick < 26; tick++)
    pen.fillRect(8 + (tick * (w - 16)) / 25, 0.3 * h, 1.5, (tick % 5 ? 0.2 : 0.34) * h);
  pen.fillRect(6, 0.66 * h, w - 12, 2);
  pen.fillStyle = '#c02010';
  pen.fillRect(0.42 * w, 0.16 * h, 3, 0.7 * h);
};

// ── Pictures of radios ──

/** Body, front, and what shines. */
const RADIO_PALS = [
  ['#8a5428', '#e8d4a0', '#f0c848'],
  ['#b8303a', '#f4e8d8', '#f8e070'],
  ['#2a6a7a', '#d8e8e4', '#f4a030'],
  ['#e0b040', '#5a3a20', '#f8f0d0'],
  ['#4a4e58', '#b8bcc8', '#60e0a0'],
  ['#5a3a7a', '#e8c8f0', '#f0e060'],
  ['#3a7a4a', '#f0ead0', '#f07030'],
  ['#1c2028', '#8a94a8', '#e03040'],
] as const;
/**
 * Draws one radio into the given rectangle. `style` 0 to 2 choose a layout, and any other value
 * gets the barred one; `pal` wraps round after 8. Later shapes cover earlier ones, so body, front,
 * grille and knobs must keep their order.
 */
function radioPicture(pen: Pen, x: number, y: number, w: number, h: number, style: number, pal: number): void {
  const [body, front, light] = RADIO_PALS[pal % 8]!;
  // Position and size are fractions of the radio's own width and height. The corner radius is a
  // fraction of the width alone.
  const box = (colour: string, u: number, v: number, p: number, q: number, r = 0.04) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.roundRect(x + u * w, y + v * h, p * w, q * h, r * w);
    pen.fill();
  };
  // The radius is a fraction of the height in both directions, so speakers and knobs stay round on
  // a wide radio.
  const round = (colour: string, u: number, v: number, r: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x + u * w, y + v * h, r * h, 0, 2 * PI);
    pen.fill();
  };
  box(body, 0, 0, 1, 1, style === 0 ? 0.14 : 0.05);
  box(front, 0.06, 0.08, 0.88, 0.84, 0.03);
  if (style === 0) {
    for (let bar = 0; bar < 7; bar++) box(body, 0.14 + bar * 0.105, 0.14, 0.045, 0.42, 0.01);
    box(light, 0.14, 0.64, 0.72, 0.12, 0.01);
  } else if (style === 1) {
    for (const u of [0.27, 0.73]) {
      round(body, u, 0.46, 0.28);
      round('#18181c', u, 0.46, 0.2);
      round(front, u, 0.46, 0.07);
    }
    box(light, 0.4, 0.8, 0.2, 0.08, 0.01);
  } else if (style === 2) {
    round(body, 0.32, 0.46, 0.32);
    for (let hole = 0; hole < 19; hole++) {
      const far = hole === 0 ? 0 : hole < 7 ? 0.1 : 0.21;
      // `far` is measured in heights while `box` and `round` take x in widths, so it is multiplied
      // by h / w. Without that the rings of holes would be stretched along with the radio.
      round('#18181c', 0.32 + ((far * h) / w) * cos(hole * 1.05), 0.46 + far * sin(hole * 1.05), 0.025);
    }
    box(light, 0.6, 0.16, 0.3, 0.3, 0.02);
  } else {
    box('#18181c', 0.12, 0.16, 0.5, 0.6, 0.02);
    for (let bar = 0; bar < 6; bar++) box(body, 0.14, 0.2 + bar * 0.09, 0.46, 0.03, 0);
    box(light, 0.68, 0.16, 0.2, 0.42, 0.02);
  }
  for (const u of [0.7, 0.84]) round(body, u, 0.84, 0.06);
}
export const texRadios: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#2a2e36');
  // Fills a sheet of four columns and two rows, with 4 pixels free round each radio. Number 5 on a
  // 512 by 256 sheet is in column 1, row 1: it starts at (132, 132), is 120 by 120, and has style
  // 1 with palette 5.
  for (let i = 0; i < 8; i++)
    radioPicture(pen, ((i % 4) * w) / 4 + 4, (floor(i / 4) * h) / 2 + 4, w / 4 - 8, h / 2 - 8, i % 4, i);
};
const mural =
  (seed: number): TexturePainter =>
  (pen, w, h) => {
    fill(pen, w, h, '#34363e');
    const g = rand(seed);
    for (let at = 0; at < 40; at++) {
      const wide = 70 + 90 * g();
      const high = wide * (0.6 + 0.5 * g());
      // Saving and restoring gives each radio fresh axes; otherwise shifts and turns would pile
      // up. The radio is drawn from minus half its size, so it turns about its own middle, by at
      // most 0.45 radians either way.
      pen.save();
      pen.translate(g() * w, g() * h);
      pen.rotate(0.9 * (g() - 0.5));
      radioPicture(pen, -wide / 2, -high / 2, wide, high, floor(4 * g()), floor(8 * g()));
      pen.restore();
    }
    pen.strokeStyle = '#101014';
    pen.lineWidth = 5;
    for (let line = 0; line < 8; line++) {
      let [x, y] = [g() * w, g() * h];
      pen.beginPath();
      pen.moveTo(x, y);
      // The assignments inside the call move x and y along, so each piece of cable begins where
      // the last one ended. A step is at most 60 sideways and 40 up or down.
      for (let part = 0; part < 6; part++) pen.lineTo((x += 120 * (g() - 0.5)), (y += 80 * (g() - 0.5)));
      pen.stroke();
    }
  };

const texPlanks: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4f4f6');
  pen.fillStyle = '#5a5a64';
  // Each board has a seam on its left side only. Laid side by side, two tiles then meet in one
  // seam and not a double one.
  for (const x of [0, w / 2]) pen.fillRect(x, 0, 3, h);
  pen.fillStyle = '#b8b8c0';
  for (const [x, y] of [
    [w / 4, 0.3 * h],
    [(3 * w) / 4, 0.7 * h],
  ] as const)
    pen.fillRect(x, y, 2, 0.2 * h);
};

export const texKeys: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#f4f2ea');
  const key = w / 36;
  pen.fillStyle = '#7a7a76';
  for (let i = 0; i < 36; i++) pen.fillRect(i * key, 0, 1, h);
  pen.fillStyle = '#121214';
  // Black keys sit over the joins between white ones: 0.68 plus half of 0.62 is 0.99 of a key. Two
  // joins in each seven are skipped, as between E and F and between B and C when the row starts on
  // C. The 35 joins thus give 25 black keys.
  for (let i = 0; i < 35; i++) if (i % 7 !== 2 && i % 7 !== 6) pen.fillRect((i + 0.68) * key, 0, 0.62 * key, 0.6 * h);
};

const texMoon: TexturePainter = (pen, w, h) => {
  const g = rand(3);
  pen.beginPath();
  pen.arc(w / 2, h / 2, w * 0.48, 0, 2 * PI);
  // From here on everything is cut to the disc, so craters near the rim cannot spill over and the
  // corners stay transparent.
  pen.clip();
  const light = pen.createRadialGradient(w * 0.4, h * 0.36, w * 0.05, w / 2, h / 2, w * 0.5);
  for (const [at, colour] of [
    [0, '#fffbe8'],
    [0.7, '#f4e6bc'],
    [1, '#d8c08c'],
  ] as const)
    light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 30; at++) {
    // Squaring the random number favours small craters; radii run from 0.015 to 0.085 of the
    // width.
    const r = w * (0.015 + 0.07 * g() ** 2);
    const [x, y] = [w * (0.1 + 0.8 * g()), h * (0.1 + 0.8 * g())];
    soft(pen, x, y, r * 1.8, r * 1.7, 'rgb(150 128 92)', 0.35);
    // A smaller light spot, set a little right and down over the dark one, leaves a dark rim on
    // the other side, and the crater looks hollow.
    soft(pen, x + r * 0.2, y + r * 0.25, r, r, 'rgb(255 250 225)', 0.3);
  }
  for (const [x, y, r] of [
    [0.36, 0.42, 0.16],
    [0.6, 0.34, 0.12],
    [0.58, 0.62, 0.17],
  ] as const)
    soft(pen, x * w, y * h, r * w, r * w * 0.8, 'rgb(160 140 110)', 0.5);
};

/** Meters, patch fields and lamps of a machine that nobody understands. */
const texModular: TexturePainter = (pen, w, h) => {
  const g = rand(21);
  fill(pen, w, h, '#22252e');
  for (let column = 0; column < 4; column++) {
    const x = (column * w) / 4;
    pen.fillStyle = ['#3a3f4c', '#2e3a44', '#443a48', '#3a4440'][column]!;
    pen.fillRect(x + 2, 2, w / 4 - 4, h - 4);
    for (let row = 0; row < 8; row++)
      for (let spot = 0; spot < 3; spot++) {
        const [cx, cy] = [x + (0.2 + spot * 0.3) * (w / 4), (row + 0.5) * (h / 8)];
        // Rows 0, 3 and 6 hold small lamps, and the others hold larger knobs with a pointer. Only
        // lamps draw a random number here, so changing the rows also moves the wires painted
        // later.
        pen.fillStyle = row % 3 ? '#c8ccd4' : g() < 0.5 ? '#f04a3a' : '#f8c840';
        pen.beginPath();
        pen.arc(cx, cy, row % 3 ? w * 0.018 : w * 0.01, 0, 2 * PI);
        pen.fill();
        pen.fillStyle = '#14161c';
        if (row % 3) pen.fillRect(cx - 1, cy - w * 0.018, 2, w * 0.018);
      }
  }
  pen.lineWidth = 2.5;
  for (let wire = 0; wire < 12; wire++) {
    pen.strokeStyle = ['#e8384a', '#f8d440', '#3a90e0', '#4ac06a'][wire % 4]!;
    const [x, y, u, v] = [g() * w, g() * h, g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    // The control point lies below the lower end, since y grows downwards, and so the wire hangs.
    // A curve between ends of equal height sags half that far, a tenth of the canvas.
    pen.quadraticCurveTo((x + u) / 2, Math.max(y, v) + h * 0.2, u, v);
    pen.stroke();
  }
};

const texLabWall: TexturePainter = (pen, w, h) => {
  fill(pen, w, h, '#b8c8c0');
  pen.fillStyle = '#5a8a84';
  pen.fillRect(0, h * 0.62, w, h * 0.38);
  pen.fillStyle = '#e8e0c8';
  pen.fillRect(0, h * 0.6, w, h * 0.02);
  stains(pen, w, h, rand(8), { count: 12, colours: ['rgb(60 80 70)'], radius: [20, 70], alpha: 0.1 });
  pen.strokeStyle = 'rgb(40 60 60 / 20%)';
  for (let x = 0; x < w; x += w / 8) {
    pen.beginPath();
    pen.moveTo(x, h * 0.62);
    pen.lineTo(x, h);
    pen.stroke();
  }
};

const texPink: TexturePainter = (pen, w, h) => {
  const light = pen.createRadialGradient(w / 2, h * 0.5, 0, w / 2, h * 0.5, w * 0.62);
  light.addColorStop(0, '#ff9ad0');
  light.addColorStop(0.45, '#e8489a');
  light.addColorStop(1, '#6a1a5c');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  // Waves from a mast, or from a voice.
  pen.strokeStyle = 'rgb(255 220 240 / 22%)';
  pen.lineWidth = w * 0.012;
  // The eighth ring has a radius of 0.56 of the width, so it runs off the sides and shows only
  // towards the corners.
  for (let ring = 1; ring < 9; ring++) {
    pen.beginPath();
    pen.arc(w / 2, h * 0.5, ring * w * 0.07, 0, 2 * PI);
    pen.stroke();
  }
};

const texBackdrop: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#1a3a6a'],
    [0.55, '#3a8ac0'],
    [0.8, '#f0a060'],
    [1, '#a8502c'],
  ]);
};

const texPlaster: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f0c8a0';
  pen.beginPath();
  pen.roundRect(2, 2, w - 4, h - 4, h * 0.3);
  pen.fill();
  pen.fillStyle = 'rgb(150 100 60 / 35%)';
  for (const x of [0.05, 0.09, 0.91, 0.95])
    for (const y of [0.3, 0.5, 0.7]) pen.fillRect(x * w - 1.5, y * h - 1.5, 3, 3);
  // The holes stand at 0.09 and 0.91 at their innermost. A text width of 0.76 about the centre
  // reaches from 0.12 to 0.88 and keeps clear of them.
  letters(pen, 'НЕ КРУТИТЬ', w / 2, h * 0.53, h * 0.42, '#7a1c1c', { width: w * 0.76 });
};

const texTitle: TexturePainter = (pen, w, h) => {
  const font = 'Georgia, serif';
  letters(pen, 'Не крути', w / 2, h * 0.36, h * 0.46, '#ffe6a8', {
    font,
    weight: 'italic bold',
    outline: 'rgb(30 20 60 / 80%)',
    outlineWidth: 8,
  });
  letters(pen, 'СОРВЕЛ · 612 кГц', w / 2, h * 0.8, h * 0.14, '#f4ecff', { spacing: 6 });
};

/**
 * An entry gives width, height, painter and, where needed, options. The `sign:` entry is a
 * function instead: it takes the text and returns such an entry, so one painter serves signs of
 * different wording.
 */
export const TEXTURES: TextureEntries = {
  far: [4, 4, (pen, w, h) => fill(pen, w, h, '#fff')],
  smoke: [128, 128, texSmoke, { clamp: true }],
  puff: [128, 128, texPuff, { clamp: true }],
  spark: [64, 64, texSpark, { clamp: true }],
  dial: [256, 64, texDial, { clamp: true }],
  radios: [512, 256, texRadios, { clamp: true }],
  mural: [512, 256, mural(4)],
  planks: [256, 256, texPlanks],
  keys: [512, 64, texKeys, { clamp: true }],
  moon: [256, 256, texMoon, { clamp: true }],
  modular: [256, 256, texModular],
  labWall: [512, 256, texLabWall],
  pink: [256, 256, texPink, { clamp: true }],
  backdrop: [64, 256, texBackdrop, { clamp: true }],
  plaster: [256, 80, texPlaster, { clamp: true }],
  title: [512, 192, texTitle, { clamp: true }],
  'sign:': (text) => [
    512,
    96,
    (pen, w, h) => {
      fill(pen, w, h, '#f4ecd4');
      pen.strokeStyle = '#8a2a24';
      pen.lineWidth = 6;
      pen.strokeRect(6, 6, w - 12, h - 12);
      letters(pen, text, w / 2, h * 0.53, h * 0.52, '#8a2a24', { width: w * 0.9 });
    },
    { clamp: true },
  ],
};
