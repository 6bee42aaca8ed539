/*
 * Builds and draws the places of a music film: a room, a street, a bathroom, a pipe and a stage.
 * Painters fill canvas textures and fill functions shape meshes; buildSets turns both into one
 * record of parts. For each frame a plan from SETS receives the current Moment: env returns light
 * and fog, draw paints the place, and after adds what lies over the figures. The plans store
 * nothing between frames, and all movement follows from the Moment, so a jump in time needs no
 * catching up. Random detail is settled while the parts are built, never per frame.
 */
import type { Builder } from '../../../../lib/film/builder.ts';
import { rand } from '../../../../lib/film/chance.ts';
import { type Colour, shade } from '../../../../lib/film/colours.ts';
import { clamp, ease, rise, type Shot } from '../../../../lib/film/frame.ts';
import type { Lights } from '../../../../lib/film/lights.ts';
import { M4, type V, V3 } from '../../../../lib/film/matrices.ts';
import type { Camera, Lighting, Mesh, Renderer, TexturePainter } from '../../../../lib/film/renderer.ts';
import { crowd, gear } from '../../kit/stage.ts';
import type { Critter } from './critters.ts';
import { music } from './shots.ts';

const { cos, floor, max, PI, sin } = Math;
/**
 * The result is ignored, so a short arrow function may return whatever its last builder call
 * gives.
 */
type Fill = (b: Builder) => unknown;

/**
 * One instant of the film, as the places see it. t runs on the same clock as shot.start, so t -
 * shot.start is the time spent in the shot. beat carries a fraction: whole values fall on the
 * beat, which is where the cosine pulses of the stage peak.
 */
export interface Moment {
  t: number;
  beat: number;
  energy: number;
  shot: Shot;
  u: number;
  camera: Camera;
  critters: readonly Critter[];
}

// ── Pictures ──

export const texRipples: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ece6d8';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = 'rgba(120,110,95,0.55)';
  pen.lineWidth = 3;
  for (let y = 4; y < h; y += 12) {
    pen.beginPath();
    // Two full waves span the width: the sine is 0 both at x = 0 and at x = w, so the lines join
    // up where the picture repeats sideways.
    for (let x = 0; x <= w; x += 4) pen.lineTo(x, y + 2.5 * sin((4 * PI * x) / w));
    pen.stroke();
  }
};

/**
 * Returns a painter for a square grid with across tiles to a side. The joint colour is laid down
 * first and shows in the gaps: at 128 pixels and across = 4, a cell is 32 wide and its tile 30.
 * Rows are also measured by the width, so the canvas should be square.
 */
const texTiles =
  (tile: string, joint: string, across = 6): TexturePainter =>
  (pen, w, h) => {
    const g = rand(3);
    pen.fillStyle = joint;
    pen.fillRect(0, 0, w, h);
    const size = w / across;
    for (let y = 0; y < across; y++) {
      for (let x = 0; x < across; x++) {
        pen.fillStyle = tile;
        // An opacity between 0.88 and 1 lets a little of the joint colour through, which makes
        // each tile slightly different. It has to be put back to 1 after the loop, or later
        // drawing with this pen would be faint as well.
        pen.globalAlpha = 0.88 + 0.12 * g();
        pen.fillRect(x * size + 1, y * size + 1, size - 2, size - 2);
      }
    }
    pen.globalAlpha = 1;
  };

const texWallpaper: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#7a5a6a';
  pen.fillRect(0, 0, w, h);
  for (let x = 0; x < w; x += 32) {
    pen.fillStyle = '#86657a';
    pen.fillRect(x, 0, 16, h);
    pen.fillStyle = '#d8a878';
    for (let y = 12; y < h; y += 32) {
      for (const [dx, dy] of [
        [0, -4],
        [4, 0],
        [0, 4],
        [-4, 0],
      ] as const) {
        pen.beginPath();
        // Every second column of flowers is moved down by half a step: at x = 0 the first centre
        // is at y = 12, at x = 32 it is at 28.
        pen.arc(x + 8 + dx, y + dy + (x % 64 ? 16 : 0), 2.6, 0, 2 * PI);
        pen.fill();
      }
    }
  }
};

const texPlanks: TexturePainter = (pen, w, h) => {
  const g = rand(11);
  for (let y = 0; y < h; y += 16) {
    pen.fillStyle = `hsl(28 38% ${30 + g() * 7}%)`;
    pen.fillRect(0, y, w, 15);
    pen.fillStyle = '#3a2416';
    pen.fillRect(0, y + 15, w, 1);
    // The dark joint colour is still set here, so this makes one upright seam at a random place in
    // each plank.
    pen.fillRect(floor(g() * w), y, 1, 15);
  }
};

const texBricks: TexturePainter = (pen, w, h) => {
  const g = rand(21);
  pen.fillStyle = '#2a2024';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 8; row++) {
    // Counting starts one brick outside the picture because odd rows are shifted by half a brick.
    // At a width of 128, brick 0 of such a row begins at 17, and brick -1, from -15 to 15, fills
    // the space before it.
    for (let at = -1; at < 4; at++) {
      pen.fillStyle = `hsl(8 42% ${20 + g() * 12}%)`;
      pen.fillRect(at * (w / 4) + (row % 2) * (w / 8) + 1, row * (h / 8) + 1, w / 4 - 2, h / 8 - 2);
    }
  }
};

/** Draws both friends, for the cover and the banner. */
function friends(pen: CanvasRenderingContext2D, x: number, y: number, size: number): void {
  // Offsets and radii are fractions of size around the point x, y, so the same figure serves the
  // cover, the page and the banner at three scales.
  const oval = (colour: string, dx: number, dy: number, rx: number, ry: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x + dx * size, y + dy * size, rx * size, ry * size, 0, 0, 2 * PI);
    pen.fill();
  };
  oval('#8a4a22', -0.5, 0.35, 0.24, 0.42);
  oval('#a86034', -0.5, -0.2, 0.22, 0.2);
  // Five overlapping ovals climb from 0.66 to -0.02 and sway by a sine, which makes the body bend.
  // The head comes afterwards so that it lies over the topmost one.
  for (let at = 0; at < 5; at++) oval('#f08a96', 0.42 + 0.08 * sin(at * 1.3), 0.66 - at * 0.17, 0.17, 0.13);
  oval('#f08a96', 0.46, -0.2, 0.22, 0.2);
  for (const [dx, side] of [
    [-0.5, -1],
    [-0.5, 1],
    [0.46, -1],
    [0.46, 1],
  ] as const) {
    oval('#fff', dx + side * 0.09, -0.25, 0.07, 0.08);
    // The shift of 0.015 has the same sign for both eyes, so they look in one direction instead of
    // squinting.
    oval('#20140c', dx + side * 0.09 + 0.015, -0.24, 0.035, 0.04);
  }
  pen.strokeStyle = '#4a2410';
  pen.lineWidth = 0.03 * size;
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(x + (-0.5 + side * 0.06) * size, y - 0.38 * size);
    pen.quadraticCurveTo(
      x + (-0.5 + side * 0.12) * size,
      y - 0.62 * size,
      x + (-0.5 + side * 0.3) * size,
      y - 0.64 * size,
    );
    pen.stroke();
  }
}
const sans = 'Arial, "Liberation Sans", sans-serif';
/**
 * The lines of the title stand at fixed pixel heights and do not follow w or h. They fit the
 * canvas of 288 by 384 that buildSets asks for; another size needs new positions.
 */
const texCover: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#2a5a4a';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#e8c868';
  pen.lineWidth = 5;
  pen.strokeRect(12, 12, w - 24, h - 24);
  pen.textAlign = 'center';
  pen.fillStyle = '#f4dc8a';
  pen.font = `900 38px "Arial Black", ${sans}`;
  pen.fillText('ТАРАКАН', w / 2, 68);
  pen.font = `bold 24px ${sans}`;
  pen.fillText('и', w / 2, 96);
  pen.font = `900 38px "Arial Black", ${sans}`;
  pen.fillText('ЧЕРВЯК', w / 2, 132);
  friends(pen, w / 2, 235, 92);
  pen.font = `italic 18px Georgia, "Liberation Serif", serif`;
  pen.fillStyle = '#f4dc8a';
  pen.fillText('сказка для громкого чтения', w / 2, h - 26);
};
/**
 * The alignment is left at its default, so the verses begin at x = 22. They stand 30 apart, at
 * 212, 242, 272 and 302, below the picture of the two friends.
 */
const texPage: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f4ead0';
  pen.fillRect(0, 0, w, h);
  friends(pen, w / 2, 108, 78);
  pen.fillStyle = '#3a2c20';
  pen.font = `22px Georgia, "Liberation Serif", serif`;
  ['Жили-были на окошке', 'таракан и с ним червяк.', 'Таракан носил сапожки,', 'а червяк носил рюкзак.'].forEach(
    (line, at) => {
      pen.fillText(line, 22, 212 + at * 30);
    },
  );
};
const texBanner: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#14101a';
  pen.fillRect(0, 0, w, h);
  friends(pen, w / 2, h * 0.62, h * 0.36);
  pen.textAlign = 'center';
  pen.fillStyle = '#e83a2c';
  pen.font = `900 84px "Arial Black", ${sans}`;
  pen.fillText('ШУМБЕЛЬ', w / 2, 84);
};
const texSchool: TexturePainter = (pen, w, h) => {
  const sky = pen.createLinearGradient(0, 0, 0, h);
  sky.addColorStop(0, '#6ab4f0');
  sky.addColorStop(1, '#d8f0ff');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#7ab85a';
  // The height h runs past the lower edge and is cut off by the canvas, so no strip of sky can
  // remain below the grass.
  pen.fillRect(0, h * 0.84, w, h);
  pen.fillStyle = '#e8b070';
  pen.fillRect(w * 0.2, h * 0.3, w * 0.6, h * 0.56);
  pen.fillStyle = '#b8503a';
  pen.fillRect(w * 0.18, h * 0.26, w * 0.64, h * 0.06);
  for (let row = 0; row < 3; row++) {
    for (let at = 0; at < 9; at++) {
      pen.fillStyle = '#4a7aa8';
      pen.fillRect(w * (0.225 + at * 0.0635), h * (0.37 + row * 0.15), w * 0.04, h * 0.09);
    }
  }
  // The door is painted after the windows because it takes the place of one: the middle window of
  // the lowest row spans 0.479 to 0.519 of the width, and the door 0.47 to 0.53.
  pen.fillStyle = '#6a3a24';
  pen.fillRect(w * 0.47, h * 0.68, w * 0.06, h * 0.18);
  pen.fillStyle = '#fff';
  pen.fillRect(w * 0.41, h * 0.2, w * 0.18, h * 0.075);
  pen.fillStyle = '#204880';
  pen.textAlign = 'center';
  pen.font = `bold ${h * 0.055}px ${sans}`;
  pen.fillText('ШКОЛА № 8', w / 2, h * 0.255);
};
/** What children leave on a road: a game of hopping, and somebody with too many legs. */
const texChalk: TexturePainter = (pen, w, h) => {
  pen.lineWidth = 4;
  pen.lineJoin = pen.lineCap = 'round';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.font = `bold 30px ${sans}`;
  const size = h / 8;
  let square = 1;
  for (let row = 0; row < 6; row++) {
    // Rows 2 and 4 hold two squares side by side and the others one, so the numbers run 1, 2, 3
    // and 4, 5, 6 and 7, 8.
    const pair = row === 2 || row === 4;
    for (const dx of pair ? [-0.5, 0.5] : [0]) {
      // Rows are counted from the bottom up. With h = 384 a square measures 48, and the first
      // centre lies at 384 - 48 * 1.3 = 321.6.
      const [x, y] = [w * 0.3 + dx * size, h - size * (row + 1.3)];
      pen.strokeStyle = pen.fillStyle = ['#ffffff', '#ffd0e0', '#c8e8ff'][square % 3]!;
      pen.strokeRect(x - size / 2 + 3, y - size / 2 + 3, size - 6, size - 6);
      // The counter moves on only here, after its colour has been chosen, so the number and the
      // colour belong to the same square.
      pen.fillText(String(square++), x, y);
    }
  }
  pen.strokeStyle = '#fff0a0';
  pen.beginPath();
  pen.ellipse(w * 0.76, h * 0.5, 26, 44, 0, 0, 2 * PI);
  // The creature is one path with a single stroke at the end. Moving to the rightmost point of the
  // head, where its arc begins, prevents a line from the body to that point.
  pen.moveTo(w * 0.76 + 20, h * 0.5 - 64);
  pen.arc(w * 0.76, h * 0.5 - 64, 20, 0, 2 * PI);
  for (let leg = 0; leg < 6; leg++) {
    // Even legs go left and odd ones right, and each pair stands 24 lower than the one before: at
    // -24, 0 and 24 from the middle.
    const [side, y] = [leg % 2 ? 1 : -1, h * 0.5 - 24 + floor(leg / 2) * 24];
    pen.moveTo(w * 0.76 + side * 25, y);
    pen.lineTo(w * 0.76 + side * 44, y - 8);
    pen.lineTo(w * 0.76 + side * 52, y + 12);
  }
  for (const side of [-1, 1]) {
    pen.moveTo(w * 0.76 + side * 8, h * 0.5 - 82);
    pen.quadraticCurveTo(w * 0.76 + side * 14, h * 0.5 - 112, w * 0.76 + side * 34, h * 0.5 - 112);
  }
  pen.stroke();
};
/** The other end of the street: hills, clouds, and a sun that somebody has drawn with a ruler. */
const texCountry: TexturePainter = (pen, w, h) => {
  const g = rand(27);
  const sky = pen.createLinearGradient(0, 0, 0, h);
  sky.addColorStop(0, '#4a9ae8');
  sky.addColorStop(0.8, '#c8e8fc');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  const [sx, sy] = [w * 0.36, h * 0.3];
  pen.strokeStyle = '#ffe07a';
  pen.lineWidth = 5;
  pen.lineCap = 'round';
  for (let ray = 0; ray < 14; ray++) {
    const [c, s] = [cos((ray / 14) * 2 * PI), sin((ray / 14) * 2 * PI)];
    const far = ray % 2 ? 58 : 72;
    pen.beginPath();
    pen.moveTo(sx + 42 * c, sy + 42 * s);
    pen.lineTo(sx + far * c, sy + far * s);
    pen.stroke();
  }
  pen.fillStyle = '#ffd84a';
  pen.beginPath();
  pen.arc(sx, sy, 32, 0, 2 * PI);
  pen.fill();
  for (const [cx, cy, size] of [
    [0.08, 0.3, 1],
    [0.24, 0.55, 0.7],
    [0.56, 0.22, 1.2],
    [0.7, 0.5, 0.8],
    [0.92, 0.32, 1],
  ] as const) {
    // The bluish copy is painted first and 5 pixels lower, so the white one over it leaves a
    // shaded rim along the underside of the cloud.
    for (const [colour, low] of [
      ['#b8d4ea', 5],
      ['#ffffff', 0],
    ] as const) {
      pen.fillStyle = colour;
      for (let puff = -2; puff <= 2; puff++) {
        pen.beginPath();
        // The middle puff has a radius of 24 times the cloud's size and the outermost ones 14,
        // which rounds the cloud off towards its ends.
        const radius = size * (24 - 5 * Math.abs(puff));
        pen.arc(w * cx + puff * 22 * size, h * cy + low - radius * 0.35, radius, 0, 2 * PI);
        pen.fill();
      }
    }
  }
  for (const [colour, base, swell, wave] of [
    ['#9cc88c', 0.74, 0.07, 5],
    ['#78b05c', 0.84, 0.06, 8],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, h);
    // The outline starts and ends in the lower corners so that the hill is filled down to the
    // edge. At a width of 1024, steps of 8 land exactly on the right side.
    for (let x = 0; x <= w; x += 8) pen.lineTo(x, h * (base - swell * sin((x / w) * wave + wave)));
    pen.lineTo(w, h);
    pen.fill();
  }
  pen.fillStyle = '#5a9048';
  for (let bush = 0; bush < 60; bush++) {
    pen.beginPath();
    pen.arc(g() * w, h * (0.86 + 0.1 * g()), 3 + 6 * g(), 0, 2 * PI);
    pen.fill();
  }
};
/** Squares of skin colours: whoever is behind them wears nothing. */
const texMosaic: TexturePainter = (pen, w) => {
  const g = rand(5);
  const tones = ['#f08a96', '#e8a08a', '#a86034', '#f4c8b8', '#d07a6a', '#c89070'];
  // Eight squares to a side. The bathroom scrolls this picture by steps of 1/8, so the squares
  // jump by whole places and never slide.
  const size = w / 8;
  for (let y = 0; y < 8; y++) {
    for (let x = 0; x < 8; x++) {
      pen.fillStyle = tones[floor(g() * tones.length)]!;
      pen.fillRect(x * size, y * size, size, size);
    }
  }
};
const texWhirl: TexturePainter = (pen, w) => {
  pen.translate(w / 2, w / 2);
  pen.lineCap = 'round';
  for (let arm = 0; arm < 5; arm++) {
    // The turns add up, so each arm starts a fifth of a circle after the last, and the fifth
    // returns to the starting direction.
    pen.rotate((2 * PI) / 5);
    pen.strokeStyle = arm % 2 ? '#d8f4ff' : '#7ac8e8';
    for (let at = 0; at < 40; at++) {
      // Each arm is a chain of short arcs whose radius grows from 6 to about 61. They begin 0.09
      // apart but are 0.12 long, so neighbours overlap and the spiral has no gaps.
      const [angle, radius] = [at * 0.09, 6 + at * 1.42];
      pen.lineWidth = 1 + at * 0.2;
      pen.beginPath();
      pen.arc(0, 0, radius, angle, angle + 0.12);
      pen.stroke();
    }
  }
};
/**
 * Returns the painter for one town. The lettering is measured by the height, while the frame keeps
 * a fixed width in pixels.
 */
const texSign =
  (town: string): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = '#2a6ac0';
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = '#fff';
    pen.lineWidth = 5;
    pen.strokeRect(5, 5, w - 10, h - 10);
    pen.fillStyle = '#fff';
    pen.textAlign = 'center';
    pen.font = `bold ${h * 0.42}px ${sans}`;
    pen.fillText(town, w / 2, h * 0.65);
  };
const towns = ['БОЛТОВО', 'МОКРЫЙ УГОЛ', 'ГАЙКИНО', 'КРАЙНИЙ'];

// ── Things ──

/** A guitar slung low; its neck points up to the player's left. */
export const guitarProp =
  (colour: Colour, bass: boolean): Fill =>
  (b) => {
    // The guitar is built upright, with its neck along y, and this turn leans the whole of it. The
    // positions below are therefore those of the upright instrument, and the pop at the end must
    // match this push.
    b.push(M4.rotZ(-0.95));
    b.ellipsoid(0.17, 0.2, 0.045, 8, 4, colour);
    b.at(0.05, -0.12, 0, () => b.ellipsoid(0.13, 0.13, 0.044, 8, 4, colour));
    b.at(0, bass ? 0.56 : 0.48, 0.01, () => b.box(0.045, bass ? 0.75 : 0.58, 0.03, [0.2, 0.12, 0.08, 0]));
    b.at(0, bass ? 0.98 : 0.82, 0.01, () => b.box(0.07, 0.12, 0.028, shade(colour, 0.7)));
    b.at(0.04, 0, 0.046, () => b.box(0.05, 0.14, 0.004, [0.1, 0.1, 0.1, 0]));
    // The second number is the height of the head from the lines above, where the strings end. A
    // change to one must be made to the other.
    const [strings, top] = bass ? [4, 0.98] : [6, 0.82];
    b.at(0, -0.09, 0.05, () => b.box(0.07, 0.02, 0.012, 0xc8ccd4));
    for (let string = 0; string < strings; string++) {
      const x = ((string + 0.5) / strings - 0.5) * 0.038;
      // The box is centred on its point, so the middle and the length are worked out from both
      // ends. For a guitar, the middle 0.365 and the length 0.91 reach from the bridge at -0.09 to
      // the head at 0.82.
      b.at(x, (top - 0.09) / 2, 0.052, () => b.box(0.0025, top + 0.09, 0.0025, [0.9, 0.9, 0.86, 0.4]));
      const side = string % 2 ? 1 : -1;
      // The shift by one bit puts two strings on each level: pegs 0 and 1 share a height, 2 and 3
      // sit 0.035 higher, one on either side of the head.
      b.at(side * 0.042, top - 0.04 + (string >> 1) * 0.035, 0.01, () => b.box(0.022, 0.012, 0.012, 0xd8dce4));
    }
    b.pop();
  };

export const PROPS: Readonly<Record<string, Fill>> = {
  guitar: guitarProp([0.1, 0.1, 0.13, 0.05], false),
  bass: guitarProp([0.75, 0.1, 0.1, 0.05], true),
  /** A microphone on its stand; whoever holds it swings it about. */
  stand: (b) => {
    b.ellipsoid(0.037, 0.037, 0.037, 10, 6, 0xc0c4cc);
    b.prism(8, 0.016, 0.016, -0.15, 0.024, 0.024, -0.02, 0x24262c);
    // With base the box stands on its point instead of surrounding it. It reaches from -1.35 to
    // -0.13 and so ends just inside the microphone's handle, which starts at -0.15.
    b.at(0, -1.35, 0, () => b.box(0.025, 1.22, 0.025, 0xb0b4bc, { base: true }));
    b.prism(12, 0.16, 0.16, -1.36, 0.14, 0.14, -1.34, 0x2a2a30);
  },
  stick: (b) => b.prism(5, 0.012, 0.012, -0.36, 0.01, 0.01, 0.05, 0xe8cc98),
  backpack: (b) => {
    b.box(0.3, 0.38, 0.16, 0xc84a2c);
    b.at(0, -0.05, -0.09, () => b.box(0.22, 0.18, 0.04, 0xa83a20));
    b.at(0, 0.13, -0.082, () => b.box(0.3, 0.06, 0.02, 0xf0c040));
  },
  openBook: (b) => {
    for (const side of [-1, 1]) {
      // Both halves share the tilt but turn opposite ways about the spine at x = 0. Moving each
      // out by half its width, 0.125, comes after the turn in the chain, so the inner edges stay
      // together.
      b.push(M4.rotX(-0.75), M4.rotY(-side * 0.22));
      b.at(0.125 * side, 0, 0, () => b.box(0.25, 0.34, 0.03, 0x2a5a4a, { faces: { front: 0xf4ead0 } }));
      b.pop();
    }
  },
};

function room(b: Builder): void {
  const wood = 0xf0e4cc;
  // The window: a frame, its cross, and the sill on which they live.
  const [x, low, high, half] = [-0.25, 1, 2.3, 1.05];
  for (const side of [-1, 1])
    b.at(x + half * side, (low + high) / 2, -1.96, () => b.box(0.12, high - low + 0.2, 0.14, wood));
  b.at(x, high + 0.04, -1.96, () => b.box(half * 2 + 0.24, 0.12, 0.14, wood));
  b.at(x, (low + high) / 2, -1.98, () => b.box(0.06, high - low, 0.06, wood));
  b.at(x, low + 0.85, -1.98, () => b.box(half * 2, 0.05, 0.06, wood));
  b.at(x, low - 0.04, -1.62, () => b.box(half * 2 + 0.4, 0.1, 0.8, wood));
  // A geranium, and a radiator under it.
  b.at(-1.05, low, -1.62, () => {
    b.prism(12, 0.09, 0.09, 0, 0.12, 0.12, 0.17, 0xb8583a);
    // Leaves and blooms take their numbers from the same sequence, one after the other. Changing
    // the number of leaves therefore moves the blooms too.
    const g = rand(6);
    for (let leaf = 0; leaf < 16; leaf++)
      b.at((g() - 0.5) * 0.3, 0.24 + g() * 0.26, (g() - 0.5) * 0.24, () =>
        b.ellipsoid(0.06, 0.02, 0.06, 8, 4, 0x3a8a3a),
      );
    for (let bloom = 0; bloom < 5; bloom++)
      b.at((g() - 0.5) * 0.24, 0.44 + g() * 0.16, (g() - 0.5) * 0.2, () =>
        b.ellipsoid(0.04, 0.035, 0.04, 8, 6, 0xf04a5a),
      );
  });
  for (let rib = 0; rib < 9; rib++) b.at(-1.05 + rib * 0.2, 0.55, -1.86, () => b.box(0.13, 0.66, 0.12, 0xe0dcd0));
  // The armchair and its lamp.
  b.push(M4.translate(1.55, 0, -0.85), M4.rotY(-0.5));
  b.at(0, 0.32, 0, () => b.box(0.85, 0.32, 0.8, 0x3a6a5a));
  b.at(0, 0.75, -0.42, () => b.box(0.9, 1, 0.2, 0x3a6a5a));
  for (const side of [-1, 1]) b.at(0.48 * side, 0.42, 0, () => b.box(0.16, 0.6, 0.85, 0x2f5a4c));
  b.pop();
  b.at(2.35, 0, -1.4, () => {
    b.prism(12, 0.16, 0.16, 0, 0.14, 0.14, 0.04, 0x4a3424);
    b.box(0.04, 1.6, 0.04, 0x4a3424, { base: true });
    b.prism(14, 0.26, 0.26, 1.5, 0.14, 0.14, 1.85, [1, 0.82, 0.5, 0.9], { capTop: false, capBottom: false });
  });
  // A low table.
  b.at(0.1, 0, 0.35, () => {
    b.at(0, 0.46, 0, () => b.box(1, 0.05, 0.7, 0x7a4a2c));
    for (const dx of [-0.44, 0.44])
      for (const dz of [-0.3, 0.3]) b.at(dx, 0, dz, () => b.box(0.05, 0.44, 0.05, 0x6a3e24, { base: true }));
  });
}
function roomWalls(b: Builder): void {
  // The corners serve as texture coordinates as well, so the wallpaper keeps one scale and runs on
  // without a jump from piece to piece.
  const wall = (x0: number, x1: number, y0: number, y1: number) =>
    b.quad([x0, y0, -2], [x1, y0, -2], [x1, y1, -2], [x0, y1, -2], 0xffffff, [
      [x0, y0],
      [x1, y0],
      [x1, y1],
      [x0, y1],
    ]);
  // Four pieces leave a hole from -1.3 to 0.8 across and from 1 to 2.3 in height. The frame in
  // room is built around the same opening, with its middle at -0.25 and a half width of 1.05, so
  // both have to be changed together.
  wall(-4, -1.3, 0, 3);
  wall(0.8, 4, 0, 3);
  wall(-1.3, 0.8, 0, 1);
  wall(-1.3, 0.8, 2.3, 3);
  for (const side of [-1, 1])
    b.quad([4 * side, 0, -2], [4 * side, 0, 3], [4 * side, 3, 3], [4 * side, 3, -2], 0xffffff, [
      [0, 0],
      [5, 0],
      [5, 3],
      [0, 3],
    ]);
}

function village(b: Builder): void {
  const g = rand(14);
  b.at(1.6, -0.02, -8, () => b.box(5.4, 0.04, 76, 0x8e8a8c));
  // The road is 5.4 wide around x = 1.6, and each kerb is 0.2 wide with its middle 2.8 away, so it
  // starts right at the road's edge, at 2.7.
  for (const side of [-1, 1]) b.at(1.6 + 2.8 * side, 0, -8, () => b.box(0.2, 0.12, 76, 0xd8d4c8, { base: true }));
  const walls = [0xf4d8a0, 0xb8d8e8, 0xf0b8a8, 0xc8e0b0, 0xe8c8e0];
  for (let house = 0; house < 20; house++) {
    const side = house % 2 ? 1 : -1;
    // Houses come in pairs facing each other: 0 and 1 stand at z = 24, 2 and 3 at 17.8, and the
    // last pair at -31.8. The random part moves a house up to 1 farther from the road.
    const [x, z, h] = [1.6 + side * (6.6 + g()), 24 - floor(house / 2) * 6.2, 2.6 + g() * 1.2];
    b.at(x, 0, z, () => {
      b.box(4, h, 4.4, walls[house % 5]!, { base: true });
      b.push(M4.translate(0, h, 0), M4.rotY(PI / 4));
      b.prism(4, 3.5, 3.5, 0, 0.1, 0.1, 1.8, 0xa84a34);
      b.pop();
      // A house is 4 wide, so its wall lies 2 from its middle. The factor -side picks the wall
      // towards the road, and the extra 0.02 keeps the panes in front of it.
      for (const dz of [-1.1, 1.1]) b.at(-2.02 * side, 1.5, dz, () => b.box(0.04, 0.8, 0.7, [0.5, 0.75, 0.95, 0.3]));
      b.at(-2.03 * side, 0.85, 0, () => b.box(0.05, 1.7, 0.8, 0x7a4a30));
    });
  }
  for (let tree = 0; tree < 22; tree++) {
    const side = tree % 2 ? 1 : -1;
    b.at(1.6 + side * (3.9 + g() * 0.5), 0, 21 - floor(tree / 2) * 5.6, () => {
      b.prism(7, 0.12, 0.12, 0, 0.08, 0.08, 1.5, 0x7a5236);
      b.at(0, 2.1, 0, () => b.ellipsoid(0.8, 0.95, 0.8, 10, 8, [0.32, 0.62 + g() * 0.12, 0.25, 0], { flat: true }));
    });
  }
  for (let post = 0; post < 60; post++)
    b.at(4.9, 0, 3 - post * 0.62, () => b.box(0.06, 0.8, 0.34, 0xf4f0e4, { base: true }));
}

function bathroom(b: Builder): void {
  const white = 0xf4f6f8;
  // The basin everybody knows.
  b.at(0, 0, -2.45, () => {
    // The bowl is made of shells: an outer one without a lid, an upright rim, and an inner funnel
    // that narrows from 0.42 down to 0.3. The bath plan lays its water at 0.36, halfway down that
    // funnel.
    b.prism(16, 0.17, 0.2, 0, 0.26, 0.32, 0.36, white, { capTop: false });
    b.prism(18, 0.3, 0.36, 0.36, 0.3, 0.36, 0.42, white, { capTop: false, capBottom: false });
    b.prism(18, 0.21, 0.27, 0.3, 0.3, 0.36, 0.42, 0xe4e8ee, { capTop: false, capBottom: false });
    b.at(0, 0.42, -0.42, () => b.box(0.62, 0.75, 0.24, white, { base: true }));
    b.at(0, 1.18, -0.42, () => b.ellipsoid(0.05, 0.03, 0.05, 10, 6, 0xc8ccd4));
    b.push(M4.translate(0, 0.44, -0.3), M4.rotX(-1.35));
    b.prism(16, 0.3, 0.03, 0, 0.3, 0.03, 0.62, 0xd8dce4, { phase: 0 });
    b.pop();
  });
  // The tub, its feet and its taps.
  b.at(-1.65, 0, -0.5, () => {
    b.prism(18, 0.5, 0.95, 0.12, 0.6, 1.05, 0.62, white, { capTop: false });
    b.prism(18, 0.52, 0.96, 0.4, 0.55, 1, 0.62, 0xe4e8ee, { capTop: false, capBottom: false });
    b.at(0, 0.62, -0.9, () => b.box(0.06, 0.3, 0.06, 0xc8ccd4, { base: true }));
    b.at(0, 0.9, -0.8, () => b.box(0.05, 0.05, 0.26, 0xc8ccd4));
  });
  // The wash-stand with a mirror and a glass.
  b.at(1.6, 0, -1.75, () => {
    b.prism(12, 0.12, 0.12, 0, 0.1, 0.1, 0.76, white);
    b.prism(16, 0.2, 0.18, 0.74, 0.42, 0.32, 0.88, white);
    b.at(-0.2, 0.88, 0.02, () =>
      b.prism(14, 0.085, 0.085, 0, 0.1, 0.1, 0.2, [0.6, 0.85, 0.95, 0.2], { capTop: false }),
    );
    b.at(0.24, 0.9, 0.05, () => b.ellipsoid(0.08, 0.03, 0.05, 10, 6, 0xf08ab8));
  });
  b.at(1.6, 1.75, -2.93, () => {
    b.box(0.9, 1.1, 0.04, 0xb88a58);
    b.at(0, 0, 0.03, () => b.box(0.78, 0.98, 0.02, [0.62, 0.78, 0.86, 0.3]));
  });
  b.at(0.62, 0.9, -2.9, () => {
    b.push(M4.rotZ(PI / 2));
    b.prism(12, 0.07, 0.07, -0.08, 0.07, 0.07, 0.08, 0xffffff);
    b.pop();
  });
  // Raised by 0.005, because at the height of the floor the two surfaces would compete for the
  // same depth and flicker.
  b.at(-0.1, 0.005, -0.9, () => b.disc(0.5, 24, 0x6ab0d8));
  // A towel on its rail, and the one who really owns the bath.
  b.at(-1.5, 1.5, -2.93, () => {
    b.box(1.1, 0.025, 0.025, 0xc8ccd4);
    b.at(0.08, -0.33, 0.02, () => b.box(0.62, 0.7, 0.03, 0xf0a04a));
    for (const y of [-0.58, -0.53]) b.at(0.08, y, 0.037, () => b.box(0.62, 0.025, 0.004, 0xfff0d8));
  });
  b.push(M4.translate(-1.28, 0.7, 0.28), M4.rotY(0.9));
  b.ellipsoid(0.085, 0.06, 0.11, 12, 8, 0xffd02a);
  b.at(0, 0.085, 0.06, () => b.ellipsoid(0.055, 0.055, 0.055, 12, 8, 0xffd02a));
  b.at(0, 0.075, 0.12, () => b.ellipsoid(0.028, 0.012, 0.026, 8, 4, 0xf07a1a));
  for (const side of [-1, 1]) b.at(0.03 * side, 0.1, 0.1, () => b.ellipsoid(0.009, 0.011, 0.008, 6, 4, 0x1a1a20));
  b.pop();
}
const walls: Fill = (b) => {
  // The width given as w is also the span of the texture, so a tile has the same size on the wall
  // of 5.2 as on those of 5.
  const side = (p: readonly number[][], w: number) =>
    b.quad(p[0]!, p[1]!, p[2]!, p[3]!, 0xffffff, [
      [0, 0],
      [w, 0],
      [w, 3],
      [0, 3],
    ]);
  side(
    [
      [-2.6, 0, -3],
      [2.6, 0, -3],
      [2.6, 3, -3],
      [-2.6, 3, -3],
    ],
    5.2,
  );
  side(
    [
      [-2.6, 0, 2],
      [-2.6, 0, -3],
      [-2.6, 3, -3],
      [-2.6, 3, 2],
    ],
    5,
  );
  side(
    [
      [2.6, 0, -3],
      [2.6, 0, 2],
      [2.6, 3, 2],
      [2.6, 3, -3],
    ],
    5,
  );
};
const foam: Fill = (b) => {
  const g = rand(9);
  for (let bubble = 0; bubble < 70; bubble++) {
    // The square root spreads the bubbles evenly over the surface. The plain random number would
    // crowd them in the middle, since the area grows with the square of the distance.
    const [angle, far, size] = [g() * 2 * PI, Math.sqrt(g()), 0.05 + g() * 0.1];
    // The middle, -1.65 and -0.5, is that of the tub in bathroom, and the reach of 0.5 by 0.92
    // stays within its rim of 0.6 by 1.05. If the tub moves, the foam must follow.
    b.at(-1.65 + 0.5 * far * cos(angle), 0.56 + g() * 0.08, -0.5 + 0.92 * far * sin(angle), () =>
      b.ellipsoid(size, size, size, 8, 6, [0.96, 0.98, 1, 0.15]),
    );
  }
};

/** The club: a wall of amplifiers on a low stage. */
function club(b: Builder): void {
  // The platform stands on the ground and its top is at 0.8. The stage plan gives the same number
  // as its floor, and the cabinets, the instruments and the pools of light also start from it.
  b.at(0, 0, -0.4, () => b.box(8.4, 0.8, 5, 0x1c1a20, { base: true }));
  b.at(0, 0.72, 2.11, () => b.box(8.4, 0.08, 0.03, [0.9, 0.16, 0.1, 1]));
  for (const x of [-3.5, -2.45, 2.45, 3.5]) {
    // Cabinets are 0.7 high and stacked every 0.72, at 0.8, 1.52 and 2.24, which leaves a thin
    // dark line between them.
    for (let row = 0; row < 3; row++) {
      b.at(x, 0.8 + row * 0.72, -2.2, () => {
        b.box(0.98, 0.7, 0.5, 0x24242a, { base: true });
        b.at(0, 0.34, 0.26, () => b.box(0.86, 0.52, 0.01, 0x4a443c));
        b.at(0.36, 0.64, 0.262, () => b.box(0.03, 0.02, 0.01, [1, 0.3, 0.2, 1]));
      });
    }
  }
}
/** All meshes and pictures. */
export function buildSets(r: Renderer) {
  const mesh = (fill: Fill): Mesh => r.build(fill);
  // Makes an upright sheet, centred sideways and standing on y = 0. The origin lies on the lower
  // edge, not in the middle, and the chains that lay the pages of the book flat allow for this.
  const plate =
    (w: number, h: number): Fill =>
    (b) =>
      b.quad([-w / 2, 0, 0], [w / 2, 0, 0], [w / 2, h, 0], [-w / 2, h, 0], [1, 1, 1, 0]);
  return {
    room: mesh(room),
    roomWalls: mesh(roomWalls),
    village: mesh(village),
    board: mesh((b) => b.quad([-22, 0, 0], [22, 0, 0], [22, 15, 0], [-22, 15, 0], [1, 1, 1, 1])),
    bathroom: mesh(bathroom),
    walls: mesh(walls),
    foam: mesh(foam),
    club: mesh(club),
    gear: mesh(gear),
    crowdA: mesh(crowd(15)),
    crowdB: mesh(crowd(16)),
    pipe: mesh((b) => {
      const open = { capTop: false, capBottom: false };
      // The rings are stacked along y, and this turn lays the stack along z. They run from -14 * 3
      // = -42 to 12, and without caps nothing blocks the view through the pipe.
      b.push(M4.rotX(PI / 2));
      for (let ring = -14; ring < 4; ring++) b.prism(20, 1.5, 1.5, ring * 3, 1.5, 1.5, ring * 3 + 3, 0xffffff, open);
      b.pop();
    }),
    floor: mesh((b) =>
      b.quad([-30, 0, 30], [30, 0, 30], [30, 0, -30], [-30, 0, -30], 0xffffff, [
        [0, 0],
        [20, 0],
        [20, 20],
        [0, 20],
      ]),
    ),
    whirl: mesh((b) => b.quad([-0.5, 0, 0.5], [0.5, 0, 0.5], [0.5, 0, -0.5], [-0.5, 0, -0.5], [1, 1, 1, 1])),
    water: mesh((b) => b.disc(1, 24, 0xffffff)),
    page: mesh(plate(0.34, 0.46)),
    book: mesh((b) => b.box(0.34, 0.05, 0.46, 0xf4ead0, { faces: { left: 0x2a5a4a, bottom: 0x2a5a4a } })),
    banner: mesh(plate(4.6, 2.3)),
    sign: mesh(plate(1, 0.3)),
    ball: mesh((b) => b.ellipsoid(1, 1, 1, 12, 8, [0.9, 0.97, 1, 0.4])),
    ripples: r.texture(128, texRipples),
    tiles: r.texture(128, texTiles('#b8dce8', '#f4f8fa', 4)),
    floorTiles: r.texture(128, texTiles('#4a8aa0', '#d8e8ec', 4)),
    wallpaper: r.texture(128, texWallpaper),
    planks: r.texture(128, texPlanks),
    bricks: r.texture(128, texBricks),
    cover: r.texture(288, texCover, { height: 384, clamp: true }),
    text: r.texture(288, texPage, { height: 384, clamp: true }),
    poster: r.texture(512, texBanner, { height: 256, clamp: true }),
    school: r.texture(1024, texSchool, { height: 350, clamp: true }),
    chalk: r.texture(256, texChalk, { height: 384, clamp: true }),
    country: r.texture(1024, texCountry, { height: 350, clamp: true }),
    mosaic: r.texture(64, texMosaic, { nearest: true }),
    spiral: r.texture(128, texWhirl, { clamp: true }),
    signs: towns.map((town) => r.texture(256, texSign(town), { height: 77, clamp: true })),
  };
}
/**
 * Taken from what buildSets returns, so a mesh or texture added there is known to the plans
 * without a second list.
 */
type Parts = ReturnType<typeof buildSets>;

/**
 * What a place of the film has to provide. env and draw are required, while after may be left out,
 * as the school does.
 */
export interface SetPlan {
  env(moment: Moment): Lighting;
  draw(lights: Lights, parts: Parts, moment: Moment): void;
  /** Drawn over people and critters. */
  after?(lights: Lights, parts: Parts, moment: Moment): void;
  /**
   * Height of the ground: 0 in the room, the street and the bathroom, and 0.8 on the stage. The
   * pipe gives none.
   */
  floor?: number;
  bloom: number;
}

/**
 * The product of the two sines stays between -1 and 1, so the brightness stays between 0.7 and 1.
 * Two different speeds keep it from looking like a regular pulse.
 */
const flicker = (t: number) => 0.85 + 0.15 * sin(t * 23) * sin(t * 7);
/**
 * Read once when the module loads. The soap bubbles on the stage are timed from this point, so
 * they move along if the section does.
 */
const soapFrom = music.start('last');

/**
 * The places by name. A new one needs only an entry here, plus whatever meshes and pictures it
 * adds to buildSets.
 */
export const SETS: Readonly<Record<string, SetPlan>> = {
  room: {
    bloom: 0.5,
    floor: 0,
    env: () => ({
      sunDir: V3.norm([0.1, -0.5, 0.7]),
      sunColor: [0.2, 0.26, 0.45],
      ambTop: [0.3, 0.27, 0.34],
      ambBottom: [0.22, 0.17, 0.17],
      clear: [0.06, 0.08, 0.2],
      points: [
        { pos: [2.2, 1.7, -0.9], color: [1.6, 1.15, 0.65], k: 1.25 },
        { pos: [-0.2, 1.6, 0.6], color: [0.7, 0.5, 0.34] },
      ],
    }),
    draw(lights, p, { t, shot }) {
      // The mesh reaches 30 back from its middle, so moving it by 28 makes it end at z = -2, right
      // at the wall with the window.
      lights.draw(p.floor, M4.translate(0, 0, 28), { texture: p.planks }); // Only inside the house.
      lights.draw(p.roomWalls, null, { texture: p.wallpaper, spec: [0, 1] });
      lights.draw(p.room);
      // The moon and some stars behind the glass.
      lights.glow([-0.75, 2.05, -6], 1.5, [0.9, 0.95, 1], 0.9);
      // A small bright glow inside the wide one gives the moon a disc within its halo.
      lights.glow([-0.75, 2.05, -6], 0.55, [1, 1, 1], 1);
      for (let star = 0; star < 22; star++) {
        // Multiplying and taking remainders scatters the stars without a random generator, so each
        // keeps its place in every frame. Star 1 gets x = -2 + 21 / 10 = 0.1 and y = 1 + 15 / 10 =
        // 2.5.
        const at = [-2 + ((star * 61) % 40) / 10, 1 + ((star * 37) % 22) / 10, -6];
        lights.glow(at, 0.09, [1, 1, 1], 0.5 + 0.4 * sin(t * 2 + star));
      }
      // The book lies on the table until it is read, and again when it is over.
      const opening =
        shot.cam === 'cover'
          ? ease((t - shot.start - 1) / 1.3)
          : shot.cam === 'close'
            ? 1 - ease((t - shot.start - 1.4) / 1.2)
            : 0;
      // opening is 0 for a shut book and 1 for an open one. In the cover shot it rises between 1
      // and 2.3 after the start, in the close shot it falls between 1.4 and 2.6, and in the table
      // shot it stays 0. Other shots have no book on the table and end here.
      if (shot.cam !== 'table' && shot.cam !== 'cover' && shot.cam !== 'close') return;
      // The book is 0.05 thick, so with its middle at 0.515 its underside is at 0.49, just above
      // the table top at 0.485. x and z repeat the position of the table in room.
      const table = M4.translate(0.1, 0.515, 0.35);
      lights.draw(p.book, table);
      // Lying down, the sheet extends from its lower edge towards -z. Starting at 0.23 it ends at
      // 0.23 - 0.46 = -0.23, which matches the depth of the book.
      const flat = (height: number) => M4.chain(table, M4.translate(0, height, 0.23), M4.rotX(-PI / 2));
      lights.draw(p.page, flat(0.0265), { texture: p.text });
      // Read from the last step back: the sheet is laid flat, moved so that its left edge is the
      // axis, turned, and brought to the spine. Turning it without that shift would spin the cover
      // about its middle. The full angle of 3.02 is about 173 degrees, a little short of flat.
      const hinge = M4.chain(
        table,
        M4.translate(-0.17, 0.03, 0.23),
        M4.rotZ(opening * 3.02),
        M4.translate(0.17, 0, 0),
        M4.rotX(-PI / 2),
      );
      // At half way the cover stands nearly upright and starts to show its inner side. From there
      // it gets a plain paper tint, since the title would otherwise appear in mirror writing.
      lights.draw(p.page, hinge, opening > 0.5 ? { tint: [0.9, 0.86, 0.72] } : { texture: p.cover });
    },
    after(lights) {
      // The glow sits in the middle of the lampshade, which room builds between 1.5 and 1.85 at
      // the same x and z.
      lights.glow([2.35, 1.68, -1.4], 1.7, [1, 0.75, 0.4], 0.45);
    },
  },

  school: {
    bloom: 0.25,
    floor: 0,
    env: ({ shot }) => ({
      sunDir: V3.norm([-0.5, -0.8, -0.35]),
      sunColor: [0.78, 0.72, 0.56],
      ambTop: [0.5, 0.56, 0.66],
      ambBottom: [0.4, 0.42, 0.32],
      clear: [0.76, 0.91, 1],
      fogColor: [0.76, 0.91, 1],
      fogNear: 18,
      fogFar: shot.start > 50 ? 50 : 70,
    }),
    draw(lights, p, { t, shot }) {
      // The grass lies at -0.04, level with the underside of the road, so the road's surface at 0
      // stays clear of it.
      lights.draw(p.floor, M4.translate(0, -0.04, -10), { tint: [0.42, 0.68, 0.34], spec: [0, 1] });
      lights.draw(p.village);
      // This picture closes the street behind the last houses. Without noFog it would fade into
      // the colour of the sky at that distance.
      lights.draw(p.board, M4.translate(1.6, 0, -38), { texture: p.school, noFog: true, glows: true });
      // Each entry holds x, z and a turn. The drawings lie 0.003 above the road, enough to keep
      // the asphalt from showing through them.
      for (const [x, z, turn] of [
        [2.9, -3.4, 0.1],
        [0.2, 3.6, 3.3],
        [2.4, 7.4, -0.2],
      ] as const)
        lights.draw(
          lights.plate,
          M4.chain(M4.translate(x, 0.003, z), M4.rotY(turn), M4.rotX(-PI / 2), M4.scale(1.7, 2.5, 1)),
          {
            texture: p.chalk,
            blend: true,
            alpha: 0.75,
          },
        );
      // Closes the other end of the street. The half turn makes the picture face back towards the
      // houses.
      lights.draw(p.board, M4.chain(M4.translate(1.6, -1.5, 32), M4.rotY(PI), M4.scale(1.5, 1.5, 1)), {
        texture: p.country,
        noFog: true,
        glows: true,
      });
      // In spring there are butterflies.
      if (shot.start < 50) return;
      for (let fly = 0; fly < 7; fly++) {
        // The butterflies drift towards -z by 1.1 per unit of time, counted from the start of the
        // shot, so each shot begins with them at the same depth.
        const at: V = [
          -0.3 + fly * 0.6 + 0.3 * sin(t + fly),
          1.2 + 0.35 * sin(t * 1.7 + fly * 2),
          2.4 - 1.1 * (t - shot.start) + (fly % 3) * 0.5,
        ];
        for (const side of [-1, 1]) {
          // Read from the last step back: the unit ball is flattened into a wing, moved off the
          // body, and only then flapped. This makes it swing from the body instead of about its
          // own middle. The factor side mirrors the angle for the other wing.
          const wing = M4.chain(
            M4.translate(...at),
            M4.rotY(fly),
            M4.rotZ(side * (0.5 + 0.6 * sin(t * 16 + fly))),
            M4.translate(0.035 * side, 0, 0),
            M4.scale(0.05, 0.004, 0.035),
          );
          lights.draw(p.ball, wing, { tint: fly % 2 ? [1, 0.75, 0.2] : [0.9, 0.5, 0.9] });
        }
      }
    },
  },

  bath: {
    bloom: 0.25,
    floor: 0,
    env: ({ t, shot }) => ({
      sunDir: V3.norm([-0.25, -0.85, -0.45]),
      sunColor: [0.56, 0.55, 0.5],
      ambTop: [0.56, 0.6, 0.66],
      ambBottom: [0.42, 0.44, 0.5],
      clear: [0.7, 0.8, 0.86],
      points: shot.start > 48 ? [{ pos: [0, 0.9, -2.2], color: [0.2, 0.55, 0.75], k: flicker(t) }] : [],
    }),
    draw(lights, p, { t, shot, beat }) {
      lights.draw(p.floor, null, { texture: p.floorTiles });
      lights.draw(p.walls, null, { texture: p.tiles, spec: [0.4, 20] });
      lights.draw(p.bathroom, null, { spec: [0.6, 26] });
      lights.draw(p.foam, M4.translate(0, 0.012 * sin(t * 2), 0));
      if (['flush', 'whirl', 'gone'].includes(shot.cam)) {
        // The funnel measures about 0.255 by 0.315 at this height. The disc is slightly larger, so
        // no gap shows around the water.
        lights.draw(p.water, M4.chain(M4.translate(0, 0.36, -2.45), M4.scale(0.28, 1, 0.33)), {
          tint: [0.2, 0.5, 0.65],
        });
        lights.draw(p.whirl, M4.chain(M4.translate(0, 0.37, -2.45), M4.rotY(-6 * t), M4.scale(0.56, 1, 0.56)), {
          texture: p.spiral,
          additive: true,
          alpha: 0.6,
        });
        for (let drop = 0; drop < 16; drop++) {
          // Each drop goes from 0 to 1 and starts again, and the 0.17 between neighbours keeps the
          // fountain from pulsing. The height adds 1.6 * 0.5 * 0.5 = 0.4 at mid-flight, so a drop
          // rises from 0.45 to 0.85 and falls back while moving outwards.
          const fallen = (t * 2.2 + drop * 0.17) % 1;
          const angle = drop * 2.4 - t * 2;
          const far = 0.25 + fallen * 0.5;
          lights.draw(
            p.ball,
            M4.chain(
              M4.translate(far * sin(angle), 0.45 + 1.6 * fallen * (1 - fallen), -2.45 + far * cos(angle)),
              M4.scale(0.022),
            ),
            { tint: [0.5, 0.85, 1] },
          );
        }
      }
    },
    after(lights, p, { t, critters, camera }) {
      for (const { censor, x, y, z, scale } of critters) {
        if (!censor) continue;
        // Before the tub's wall, which would cut through the squares; as much smaller as it is nearer.
        const at = [x, y + 0.03 + 0.4 * scale, z - 0.02];
        const way = V3.sub(camera.eye!, at);
        // The share of the way from the camera at which the squares hang, always 1.15 before the
        // figure. At a distance of 4.6 it is 0.75, and a plate of 0.75 times the size there covers
        // as much of the view as the full one would at the figure. The camera has to stay farther
        // off than 1.15.
        const near = 1 - 1.15 / V3.len(way);
        const size = 1.6 * scale * near;
        lights.draw(lights.plate, lights.facing(V3.lerp(camera.eye!, at, near), 0.52 * size, 0.42 * size), {
          texture: p.mosaic,
          glows: true,
          uvScroll: [floor(t * 6) / 8, floor(t * 4) / 8],
          blend: true,
          alpha: 0.96,
          noFog: true,
        });
      }
    },
  },

  pipe: {
    bloom: 0.6,
    // In both moods the fog has the colour of the background, so the end of the pipe dissolves
    // into it and is never seen. The dark shot also draws the fog in from 34 to 9.
    env: ({ shot }) => {
      const dark = shot.cam === 'dark';
      return {
        sunDir: [0, 0, -1],
        sunColor: dark ? [0.04, 0.04, 0.05] : [0.35, 0.35, 0.3],
        ambTop: dark ? [0.05, 0.06, 0.09] : [0.4, 0.42, 0.42],
        ambBottom: dark ? [0.03, 0.05, 0.07] : [0.28, 0.36, 0.4],
        clear: dark ? [0, 0, 0.01] : [0.75, 0.9, 0.95],
        fogColor: dark ? [0, 0, 0.01] : [0.75, 0.9, 0.95],
        fogNear: 3,
        fogFar: dark ? 9 : 34,
        points: [{ pos: [0.1, 0.4, 1.3], color: dark ? [2.2, 1.6, 0.8] : [0.5, 0.5, 0.4] }],
      };
    },
    draw(lights, p, { t, shot }) {
      // The pipe itself stands still, and only its picture slides. The remainder keeps the offset
      // small, and the jump back to 0 is a whole repeat of the texture, so it does not show.
      lights.draw(p.pipe, null, { texture: p.ripples, uvScroll: [0, -(t * 1.7) % 1], spec: [0.4, 14] });
      // Water, and the towns above it.
      lights.draw(p.floor, M4.chain(M4.translate(0, -0.62, 0), M4.scale(0.05, 1, 1)), {
        texture: p.ripples,
        uvScroll: [0, -(t * 0.9) % 1],
        tint: [0.35, 0.7, 0.85],
        spec: [1, 30],
      });
      p.signs.forEach((texture, at) => {
        // Each sign travels from -34 to 8 and starts over. Four signs at steps of 10.5 fill the 42
        // exactly, so they follow one another evenly: at t = 0 they are at -34, -23.5, -13 and
        // -2.5. Another number of towns needs another step or length.
        const z = -34 + ((t * 5 + at * 10.5) % 42);
        const place = M4.chain(M4.translate(0, 0.78, z), M4.scale(1.15));
        if (z < 5)
          lights.draw(p.sign, place, { texture, tint: shot.cam === 'dark' ? [0.7, 0.7, 0.7] : [1.3, 1.3, 1.3] });
      });
    },
    after(lights, _p, { t, shot, critters }) {
      // The first critter is read in every shot of the pipe, so the list must not be empty here.
      const { x, y } = critters[0]!;
      if (shot.cam === 'dark') {
        lights.glow([x, y + 1.25, 0.4], 1.3, [1, 0.8, 0.4], 0.5);
        for (const [at, side] of [
          [0, -1],
          [1, 1],
          [2, 1],
        ] as const) {
          // Somebody else lives here.
          if ((t * 0.7 + at * 0.4) % 1 < 0.12) continue;
          // Reached only while this pair is open. A pair closes for 0.12 of its cycle, and the
          // offset of 0.4 per pair puts these moments apart, so no two blink together.
          for (const eye of [-0.06, 0.06])
            lights.glow([side * 1.05 + eye, 0.2 + at * 0.22, -2.2 - at * 0.7], 0.12, [1, 0.9, 0.3], 1);
        }
      }
    },
  },

  stage: {
    bloom: 0.8,
    floor: 0.8,
    env: ({ beat, t }) => {
      // Is 1 on the beat and 0 halfway between two beats, so the moving light swells from 0.5 to
      // 1.2. Its colour changes every four beats.
      const hit = 0.5 + 0.5 * cos(2 * PI * beat);
      return {
        sunDir: V3.norm([0.25, -0.55, -0.8]),
        sunColor: [0.66, 0.58, 0.52],
        ambTop: [0.32, 0.24, 0.28],
        ambBottom: [0.22, 0.14, 0.16],
        clear: [0.03, 0.01, 0.02],
        fogColor: [0.07, 0.02, 0.03],
        fogNear: 8,
        fogFar: 26,
        points: [
          {
            pos: [2.8 * sin(beat * 0.5), 3.8, 0.4],
            color: floor(beat / 4) % 2 ? [2, 0.4, 0.25] : [1.6, 1.5, 1.4],
            k: 0.5 + 0.7 * hit,
          },
          { pos: [-2.6, 1.4, 2.6], color: [1.3, 0.3, 0.2], k: flicker(t) },
          { pos: [2.6, 1.4, 2.6], color: [1.2, 0.5, 0.2], k: flicker(t + 3) },
        ],
      };
    },
    draw(lights, p) {
      lights.draw(p.floor, null, { tint: [0.09, 0.07, 0.08] });
      // Scaled down, the board is 17.6 wide and 7.5 high, and it stands just behind the banner,
      // which hangs at -2.66.
      lights.draw(p.board, M4.chain(M4.translate(0, -1, -2.75), M4.scale(0.4, 0.5, 1)), {
        texture: p.bricks,
        glows: true,
        tint: [0.6, 0.5, 0.5],
        uvScroll: [0, 0],
      });
      lights.draw(p.club);
      lights.draw(p.banner, M4.translate(0, 2, -2.66), { texture: p.poster, tint: [0.95, 0.95, 0.95] });
      lights.draw(p.gear, M4.chain(M4.translate(0, 0.8, 0.65), M4.scale(1.15, 1.3, 1.05)), { spec: [0.5, 20] });
    },
    after(lights, p, { t, beat, energy }) {
      // Unlike the pulse in env, this one falls only to 0.2, so the beams dim between beats but do
      // not go out.
      const hit = 0.6 + 0.4 * cos(2 * PI * beat);
      for (let lamp = 0; lamp < 5; lamp++) {
        const from = [-3.6 + lamp * 1.8, 4.6, -1.6];
        // Neighbouring lamps differ in colour, and the two colours change places every two beats.
        const colour = (lamp + floor(beat / 2)) % 2 ? [1, 0.25, 0.15] : [1, 0.92, 0.8];
        // The lamp swings up to 1.6 to either side. The target lies at 0.8, the top of the
        // platform, so the pool of light is painted on the stage and not below it.
        const to = [from[0]! + 1.6 * sin(beat * 0.8 + lamp), 0.8, 1.6];
        lights.beam(from, to, 6, colour, (0.12 + 0.14 * energy) * hit);
        lights.pool(to, 2.2, colour, (0.2 + 0.14 * energy) * hit);
        lights.glow(from, 0.8, colour, 0.9);
      }
      // Flames beside the stage.
      for (const x of [-4.1, 4.1]) {
        for (let tongue = 0; tongue < 9; tongue++) {
          // A tongue climbs from 0 to 1 and begins again. On the way it shrinks from 0.75 to
          // nothing and loses green, from 0.5 to 0.2, which turns yellowish fire red at the tip.
          const up = (t * 2.4 + tongue * 0.31) % 1;
          const size = 0.75 * (1 - up);
          lights.glow([x + 0.12 * sin(t * 9 + tongue * 3), 0.9 + up * 1.7, 1.2], size, [1, 0.5 - 0.3 * up, 0.12], 0.55);
        }
      }
      // The absolute sine gives one hop per beat. The second crowd uses the cosine, so it is at
      // its highest, 0.16, when the first one touches the ground.
      lights.draw(p.crowdA, M4.translate(0, 0.16 * Math.abs(sin(PI * beat)), -0.3), { rim: 0.5 });
      lights.draw(p.crowdB, M4.translate(0.5, 0.16 * Math.abs(cos(PI * beat)), 1), { rim: 0.5 });
      // "Wash your hands": soap bubbles over everybody.
      const soap = rise(t, soapFrom + 13.7, soapFrom + 15);
      if (soap > 0) {
        for (let bubble = 0; bubble < 42; bubble++) {
          // The bubbles rise at five speeds, from 0.1 to 0.18, so they never line up in a row.
          // Each goes from 0.6 to 4.6 in height and starts again at the bottom.
          const up = (t * (0.1 + (bubble % 5) * 0.02) + bubble * 0.137) % 1;
          // Multiplying by soap makes the bubbles grow from nothing during the first 1.3 instead
          // of appearing at full size.
          const size = (0.05 + (bubble % 4) * 0.035) * soap;
          const at: V = [
            -4 + ((bubble * 67) % 80) / 10 + 0.3 * sin(t + bubble),
            0.6 + up * 4,
            -0.6 + ((bubble * 41) % 34) / 10,
          ];
          lights.draw(p.ball, M4.chain(M4.translate(...at), M4.scale(size)), {
            blend: true,
            alpha: 0.34,
            tint: [0.8, 0.95, 1.2],
            spec: [1.6, 30],
            rim: 1.6,
          });
        }
      }
    },
  },
};
/**
 * For end = 100 the fraction is 0 at t = 98.4, a half at 99.05 and 1 at 99.7, so the fade is
 * complete 0.3 before the end.
 */
export const fadeOut = (t: number, end: number): number => max(0, clamp((t - end + 1.6) / 1.3));
