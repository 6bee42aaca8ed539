// Surfaces of the sets, the clothes and whatever stands about.
import { gradient, soft } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { adekGlyphs, cornerLogo, cracks, POSTER, rims, SANS, SERIF } from './art.ts';

/**
 * Draws pictures on a 2D canvas, placing things mostly by fractions of the canvas width and height
 * so that a layout follows the size it is given. A few helpers for rectangles, discs and centred
 * words do much of the painting and leave their colours and font settings on the pen. Painters
 * that scatter things make a generator with a fixed number and use up its values in turn, so
 * adding or moving a g() call changes what the later ones receive. At the end each painter is
 * joined with its canvas size to form the exported entries.
 */
type Pen = CanvasRenderingContext2D;
/**
 * Needs a chance from 0 up to but not including 1: with four colours 0.6 gives index 2, while
 * exactly 1 would give index 4 and an undefined that the exclamation mark hides from the compiler.
 * An empty list gives undefined too.
 */
const pick = <T>(from: readonly T[], chance: number): T => from[Math.floor(chance * from.length)]!;
/**
 * The colour stays on the pen afterwards, so code that fills a path of its own must set fillStyle
 * again.
 */
const fill = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
/**
 * Starts a new path, so it must not be called while a caller is still collecting one. A negative
 * radius makes arc throw.
 */
const dot = (pen: Pen, colour: string, x: number, y: number, radius: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};
/**
 * The point given is the middle of the text in both directions. No greatest width is passed, so a
 * word too long for its font size runs off the canvas.
 */
const word = (pen: Pen, text: string, x: number, y: number, font: string, colour: string) => {
  pen.font = font;
  pen.fillStyle = colour;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText(text, x, y);
};

/**
 * Each key doubles as the name of a surface. Checking with satisfies instead of a type annotation
 * keeps the exact keys, which Surface is made from further down.
 */
export const TEX = {
  blinds(pen, w, h) {
    const high = h / 16;
    for (let slat = 0; slat < 16; slat++) {
      // Gradient positions are canvas coordinates, not relative to the rectangle being filled, so
      // each slat needs its own. On a canvas 256 high, slat 2 shades from 32 to 48.
      const shine = pen.createLinearGradient(0, slat * high, 0, (slat + 1) * high);
      shine.addColorStop(0, '#fbf1ea');
      shine.addColorStop(0.55, '#efdcd2');
      shine.addColorStop(0.86, '#d4b8ac');
      shine.addColorStop(1, '#9a7c72');
      pen.fillStyle = shine;
      pen.fillRect(0, slat * high, w, high);
    }
    for (const x of [0.2, 0.8]) fill(pen, 'rgba(120,96,88,0.5)', x * w, 0, 2, h);
  },
  crt(pen, w, h) {
    fill(pen, '#1830a8', 0, 0, w, h);
    // The remainder makes uneven line lengths without a generator: rows 0 to 5 are 0.20, 0.27,
    // 0.34, 0.41, 0.48 and 0.25 of the width.
    for (let row = 0; row < 9; row++)
      fill(pen, '#d8e4ff', 0.08 * w, (0.1 + 0.09 * row) * h, (0.2 + ((37 * row) % 30) / 100) * w, 0.035 * h);
    // Painted after the rows because the longest, row 4, ends at 0.56 and would otherwise poke
    // into this bar, which begins at 0.55.
    fill(pen, '#fff', 0.55 * w, 0.05 * h, 0.03 * w, 0.9 * h);
    fill(pen, '#6a8aff', 0.62 * w, 0.2 * h, 0.3 * w, 0.04 * h);
  },
  tvGreen(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#9ac8a0'],
      [1, '#2a6a3a'],
    ]);
    const g = rand(13);
    for (let at = 0; at < 90; at++) {
      // Red stays within 20 to 60, green within 90 to 170 and blue within 30 to 60, so each blob
      // is some shade of green.
      const colour = `rgba(${20 + 40 * g()},${90 + 80 * g()},${30 + 30 * g()},0.8)`;
      // Centres start 30% of the way down, which leaves the top mostly to the bare gradient.
      dot(pen, colour, g() * w, (0.3 + 0.7 * g()) * h, 3 + 9 * g());
    }
  },
  newspaper(pen, w, h) {
    fill(pen, '#e4e2dc', 0, 0, w, h);
    fill(pen, '#2a2a2a', 0.06 * w, 0.06 * h, 0.6 * w, 0.08 * h);
    // Columns start at 0.06, 0.295, 0.53 and 0.765 of the width, so the last ends at 0.965 and
    // keeps a margin on the right.
    for (let column = 0; column < 4; column++)
      for (let row = 0; row < 22; row++)
        fill(pen, '#7a7a78', (0.06 + 0.235 * column) * w, (0.2 + 0.035 * row) * h, 0.2 * w, 0.012 * h);
    // Goes on after the text lines, since it has to hide those of the two right-hand columns that
    // run behind it.
    fill(pen, '#5a5a58', 0.55 * w, 0.22 * h, 0.38 * w, 0.26 * h);
  },
  vhs(pen, w, h) {
    fill(pen, '#1c1c1e', 0, 0, w, h);
    fill(pen, '#ecebe6', 0.06 * w, 0.22 * h, 0.88 * w, 0.56 * h);
    pen.strokeStyle = '#2a3a8a';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(0.12 * w, 0.5 * h);
    // The fractional part of 97x serves as a repeatable jitter. At x = 0.16 the product is 15.52,
    // so the pen goes to 0.46 + 0.052 = 0.512 of the height; the scrawl stays between 0.46 and
    // 0.56.
    for (let x = 0.12; x < 0.8; x += 0.04) pen.lineTo(x * w, (0.46 + ((97 * x) % 1) * 0.1) * h);
    pen.stroke();
  },
  pizza(pen, w, h) {
    fill(pen, '#c84a26', 0, 0, w, h);
    const g = rand(17);
    for (let at = 0; at < 70; at++)
      dot(pen, pick(['#f0c060', '#8a2a1a', '#e8d090', '#6a8a3a'], g()), g() * w, g() * h, 2 + 5 * g());
  },
  tie(pen, w, h) {
    fill(pen, '#f0dce8', 0, 0, w, h);
    const g = rand(23);
    pen.strokeStyle = '#2a1030';
    pen.lineWidth = 1;
    for (let at = 0; at < 90; at++) {
      pen.fillStyle = pick(['#d83a7a', '#7a3ab8', '#3a6ad0', '#f08ab0', '#4a1a5a', '#e8c040', '#38a0c8'], g());
      pen.beginPath();
      // Position and turn are drawn before the two radii in the next call; swapping them would
      // deal the random values out differently.
      const [x, y, turn] = [g() * w, g() * h, g() * Math.PI];
      pen.ellipse(x, y, 3 + 8 * g(), 2 + 5 * g(), turn, 0, 2 * Math.PI);
      pen.fill();
      // Strokes the same path that was just filled. Doing both for one blob before the next lets
      // later blobs cover earlier outlines, so they look stacked.
      pen.stroke();
    }
  },
  stripes(pen, w, h) {
    fill(pen, '#3a3a40', 0, 0, w, h);
    pen.strokeStyle = '#c8c8cc';
    pen.lineWidth = 0.08 * w;
    // Each line moves one full width to the right on its way down, so some must begin left of the
    // canvas to fill the lower left corner: at = -3 starts at -0.9w and arrives at 0.1w.
    for (let at = -4; at <= 7; at++) {
      pen.beginPath();
      pen.moveTo(0.3 * w * at, 0);
      pen.lineTo(0.3 * w * at + w, h);
      pen.stroke();
    }
  },
  tartan(pen, w, h) {
    fill(pen, '#24402e', 0, 0, w, h);
    // The bands are translucent, so they deepen where they cross, which gives the woven look.
    // Eight whole repeats fit in each direction, so the pattern carries on across opposite edges
    // when the picture is repeated.
    for (let at = 0; at < 8; at++) {
      fill(pen, 'rgba(10,20,14,0.7)', (at * w) / 8, 0, w / 24, h);
      fill(pen, 'rgba(10,20,14,0.7)', 0, (at * h) / 8, w, h / 24);
      fill(pen, 'rgba(160,200,170,0.35)', ((at + 0.5) * w) / 8, 0, 1.5, h);
      fill(pen, 'rgba(160,200,170,0.35)', 0, ((at + 0.5) * h) / 8, w, 1.5);
    }
  },
  planks(pen, w, h) {
    const g = rand(41);
    for (let board = 0; board < 6; board++) {
      const top = (board * h) / 6;
      // Four tones for six boards: boards 4 and 5 take the first two again.
      fill(pen, ['#c49a64', '#cfa46c', '#b88c58', '#c89c62'][board % 4]!, 0, top, w, h / 6);
      pen.strokeStyle = 'rgba(110,70,34,0.35)';
      pen.lineWidth = 1.2;
      for (let line = 0; line < 7; line++) {
        const y = top + (g() * h) / 6;
        pen.beginPath();
        // On a fresh path the first lineTo only sets the starting point, so no moveTo is needed.
        // Adding the line number to the phase keeps neighbouring grain lines from waving in step.
        for (let x = 0; x <= w; x += 16) pen.lineTo(x, y + 3 * Math.sin(0.03 * x + line));
        pen.stroke();
      }
      // The dark joint and the light edge below it come after the grain, so that grain does not
      // run across them.
      fill(pen, 'rgba(90,54,24,0.85)', 0, top, w, 2.5);
      fill(pen, 'rgba(255,230,190,0.35)', 0, top + 2.5, w, 1.5);
    }
  },
  rushnik(pen, w, h) {
    fill(pen, '#f2efe8', 0, 0, w, h);
    for (const band of [0.62, 0.8]) {
      const y = band * h;
      for (let x = 6; x < w - 6; x += 12) {
        // x is 6, 18, 30 and so on, so x / 12 is 0.5, 1.5, 2.5 and its remainder by 2 falls below
        // 1 at every other step: red, dark, red.
        const colour = (x / 12) % 2 < 1 ? '#a8261c' : '#1c1414';
        fill(pen, colour, x, y, 6, 6);
        fill(pen, colour, x + 3, y + 6, 6, 6);
        fill(pen, '#a8261c', x + 6, y + 12, 4, 4);
      }
    }
    // Sits between the two bands: at a height of 288 the upper one ends near 195, the dots are
    // centred near 207 and the lower one starts near 230.
    for (let at = 0; at < 5; at++) dot(pen, '#7a2a1c', (0.2 + 0.15 * at) * w, 0.72 * h, 5);
    pen.fillStyle = '#fff';
    for (let x = 0; x < w; x += 10) {
      pen.beginPath();
      // With y pointing down, 0 to π is the lower half of the circle. The scallops reach h - 1,
      // just inside the canvas.
      pen.arc(x + 5, h - 6, 5, 0, Math.PI);
      pen.fill();
    }
  },
  calendar4(pen, w, h) {
    fill(pen, '#f4f2ee', 0, 0, w, h);
    // Font sizes come from the height, so changing the canvas size keeps figure and month in
    // proportion.
    word(pen, '4', w / 2, 0.4 * h, `bold ${0.42 * h}px ${SERIF}`, '#1a1a1a');
    word(pen, 'июля', w / 2, 0.75 * h, `bold ${0.15 * h}px ${SANS}`, '#1a1a1a');
  },
  calendar84(pen, w, h) {
    fill(pen, '#c8ccd0', 0, 0, w, h);
    fill(pen, '#fff', 0.06 * w, 0.08 * h, 0.88 * w, 0.4 * h);
    word(pen, '1984', w / 2, 0.3 * h, `bold ${0.2 * h}px ${SANS}`, '#121212');
  },
  map(pen, w, h) {
    fill(pen, '#e8e2c8', 0, 0, w, h);
    const g = rand(61);
    for (let at = 0; at < 60; at++)
      fill(pen, pick(['#d6c89a', '#b8cfa0', '#c8b0a0', '#d0d0c0'], g()), g() * w, g() * h, 8 + 30 * g(), 6 + 20 * g());
    pen.strokeStyle = '#d06a3a';
    pen.lineWidth = 2;
    for (let at = 0; at < 14; at++) {
      pen.beginPath();
      pen.moveTo(g() * w, g() * h);
      pen.lineTo(g() * w, g() * h);
      pen.stroke();
    }
    // The wide blue curve is drawn last and so passes over the thin orange lines. It enters on the
    // left at 0.7 of the height and leaves on the right at 0.6.
    pen.strokeStyle = '#6a8ac8';
    pen.lineWidth = 4;
    pen.beginPath();
    pen.moveTo(0, 0.7 * h);
    pen.bezierCurveTo(0.3 * w, 0.5 * h, 0.6 * w, 0.9 * h, w, 0.6 * h);
    pen.stroke();
  },
  panel(pen, w, h) {
    fill(pen, '#d8d6ce', 0, 0, w, h);
    const g = rand(71);
    for (let at = 0; at < 40; at++) {
      // Centres keep 10 pixels from the edges and radii stay below 7, so no knob is cut off by the
      // canvas.
      const [x, y] = [10 + g() * (w - 20), 10 + g() * (h - 20)];
      dot(pen, pick(['#1a1a1a', '#c82020', '#2a2a2a', '#e8e8e0', '#3a6a3a'], g()), x, y, 3 + 4 * g());
    }
    pen.strokeStyle = '#8a8880';
    pen.lineWidth = 2;
    pen.strokeRect(4, 4, w - 8, h - 8);
  },
  instruments(pen, w, h) {
    fill(pen, '#b8bcbc', 0, 0, w, h);
    for (let bay = 0; bay < 4; bay++) {
      // Middle of the bay, from which its parts are measured. At 384 wide the bays are 96 across
      // and centred on 48, 144, 240 and 336.
      const x = ((bay + 0.5) * w) / 4;
      fill(pen, '#20262a', x - (0.38 * w) / 4, 0.14 * h, (0.76 * w) / 4, 0.34 * h);
      fill(pen, '#e8402a', x - 6, 0.24 * h, 12, 10);
      fill(pen, '#d0d4d4', x - (0.3 * w) / 4, 0.6 * h, (0.6 * w) / 4, 0.08 * h);
    }
  },
  dash(pen, w, h) {
    fill(pen, '#5a5e5a', 0, 0, w, h);
    const radius = 0.3 * h;
    for (let at = 0; at < 5; at++) {
      const [x, y] = [(0.12 + 0.19 * at) * w, h / 2];
      dot(pen, '#16181a', x, y, radius);
      // Draws along one direction from the dial's centre, with both ends given as fractions of its
      // radius, so ticks and needle share it.
      const ray = (angle: number, from: number, to: number, colour: string) => {
        pen.strokeStyle = colour;
        pen.lineWidth = 2;
        pen.beginPath();
        pen.moveTo(x + Math.cos(angle) * radius * from, y + Math.sin(angle) * radius * from);
        pen.lineTo(x + Math.cos(angle) * radius * to, y + Math.sin(angle) * radius * to);
        pen.stroke();
      };
      // Angles grow clockwise here because y points down. The nine ticks run from 0.8π at the
      // lower left over the top to 2.2π at the lower right, leaving the gap at the bottom.
      for (let tick = 0; tick <= 8; tick++) ray((0.8 + (tick / 8) * 1.4) * Math.PI, 0.7, 0.88, '#d8dcd8');
      // Each needle stands 0.13π further round than the one before, from 1.1π to 1.62π, which
      // stays inside the ticks.
      ray((1.1 + 0.13 * at) * Math.PI, 0, 0.75, '#f0f0e8');
    }
  },
  sweep(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    for (let slice = 0; slice < 24; slice++) {
      // Opacity falls from 0.5 in the leading slice to about 0.02 in the last, on an otherwise
      // transparent canvas.
      pen.fillStyle = `rgba(230,255,255,${0.5 * (1 - slice / 24)})`;
      pen.beginPath();
      pen.moveTo(w / 2, h / 2);
      // Each slice spans 0.03 radians and continues where the previous one stopped, 0.72 in total.
      // The bright edge points right, with the tail behind it on the upper side. The radius comes
      // from the width alone, so the canvas should be square.
      pen.arc(w / 2, h / 2, w / 2, -0.03 * slice - 0.03, -0.03 * slice);
      pen.fill();
    }
  },
  sky(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#2aa0e8'],
      [0.6, '#8ad0f4'],
      [1, '#d8f0fc'],
    ]);
    const g = rand(91);
    for (let at = 0; at < 26; at++) {
      const [x, y, radius] = [g() * w, (0.25 + 0.75 * g()) * h, 20 + 50 * g()];
      // A clip can only shrink the one already in force. Without save and restore, each cloud
      // would be confined to the overlap with the clouds before it.
      pen.save();
      pen.beginPath();
      pen.ellipse(x, y, 1.8 * radius, radius, 0, 0, 2 * Math.PI);
      pen.clip();
      soft(pen, x, y, radius, radius, '#ffffff', 0.95);
      pen.restore();
    }
  },
  cloud(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    const circles = [
      [0.3, 0.6, 0.2],
      [0.5, 0.45, 0.26],
      [0.7, 0.6, 0.2],
      [0.42, 0.7, 0.18],
      [0.6, 0.72, 0.16],
    ] as const;
    pen.strokeStyle = '#1a1a1a';
    pen.lineWidth = 4;
    // Outlines of the whole group go first and the white discs afterwards, so the discs wipe out
    // the arcs inside and leave one contour.
    for (const [x, y, radius] of circles) {
      pen.beginPath();
      pen.arc(x * w, y * h, radius * w, 0, 2 * Math.PI);
      pen.stroke();
    }
    // Two pixels less is half the line width. At 256 wide a radius of 51.2 is stroked from 49.2 to
    // 53.2, and the disc stops at 49.2, leaving the full line on the outside.
    for (const [x, y, radius] of circles) dot(pen, '#fff', x * w, y * h, radius * w - 2);
  },
  eye(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    dot(pen, '#fff', w / 2, h / 2, 0.48 * w);
    pen.fillStyle = '#0c0c0c';
    pen.beginPath();
    // The pupil is off centre, so turning the picture about its middle changes where the eye
    // looks.
    pen.ellipse(0.55 * w, 0.5 * h, 0.16 * w, 0.22 * h, 0, 0, 2 * Math.PI);
    pen.fill();
    dot(pen, '#fff', 0.6 * w, 0.42 * h, 0.05 * w);
  },
  dirt(pen, w, h) {
    const pane = pen.createLinearGradient(0, 0, w, h);
    pane.addColorStop(0, '#f8fbfc');
    pane.addColorStop(1, '#d8e4e8');
    pen.fillStyle = pane;
    pen.fillRect(0, 0, w, h);
    const g = rand(111);
    pen.strokeStyle = 'rgba(255,255,255,0.8)';
    for (let at = 0; at < 30; at++) {
      pen.lineWidth = 1 + 3 * g();
      pen.beginPath();
      pen.moveTo(g() * w, g() * h);
      pen.lineTo(g() * w, g() * h);
      pen.stroke();
    }
  },

  // ── What the sets ask for beyond these ──

  tiles(pen, w, h) {
    fill(pen, '#ece4d4', 0, 0, w, h);
    // Red on one diagonal and cream on the other make a two by two check that continues when the
    // picture is repeated.
    fill(pen, '#b8443a', 0, 0, w / 2, h / 2);
    fill(pen, '#b8443a', w / 2, h / 2, w / 2, h / 2);
    pen.strokeStyle = 'rgba(60,30,20,0.4)';
    pen.lineWidth = 2;
    pen.strokeRect(0, 0, w / 2, h / 2);
    pen.strokeRect(w / 2, h / 2, w / 2, h / 2);
  },
  pillow(pen, w, h) {
    fill(pen, '#f4f0ea', 0, 0, w, h);
    for (let x = 0; x < w; x += w / 8) fill(pen, '#8aa8d0', x, 0, w / 40, h);
    const g = rand(3);
    for (let at = 0; at < 18; at++) dot(pen, '#c8465a', g() * w, g() * h, w / 60);
  },
  quilt(pen, w, h) {
    const colours = ['#b83a3a', '#e8c05a', '#3a6a9a', '#f0e8d8', '#5a8a4a', '#a85a9a'];
    const g = rand(19);
    for (let y = 0; y < 6; y++)
      for (let x = 0; x < 6; x++) {
        fill(pen, pick(colours, g()), (x * w) / 6, (y * h) / 6, w / 6, h / 6);
        // The second pick may return the patch's own colour, and then the dot does not show. Its
        // radius of w / 26 is less than half a patch, so the next patch does not cut into it.
        dot(pen, pick(colours, g()), ((x + 0.5) * w) / 6, ((y + 0.5) * h) / 6, w / 26);
      }
  },
  perf(pen, w, h) {
    fill(pen, '#c8ccc4', 0, 0, w, h);
    for (let y = 0; y < 16; y++)
      for (let x = 0; x < 16; x++) dot(pen, '#4a504c', ((x + 0.5) * w) / 16, ((y + 0.5) * h) / 16, w / 70);
  },
  /** A radar's picture without its beam: rings, a cross, some land, and one thing that should not be there. */
  radar(pen, w, h) {
    fill(pen, '#03140e', 0, 0, w, h);
    dot(pen, '#06281a', w / 2, h / 2, 0.49 * w);
    pen.strokeStyle = '#3ad08a';
    pen.lineWidth = w / 200;
    // The outermost ring at 0.48 lies just inside the disc, whose radius is 0.49.
    for (const radius of [0.12, 0.24, 0.36, 0.48]) {
      pen.beginPath();
      pen.arc(w / 2, h / 2, radius * w, 0, 2 * Math.PI);
      pen.stroke();
    }
    pen.beginPath();
    // Each line passes through the centre to both sides, so four steps of 45 degrees give eight
    // spokes.
    for (let at = 0; at < 4; at++) {
      const angle = (at * Math.PI) / 4;
      pen.moveTo(w / 2 - Math.cos(angle) * 0.48 * w, h / 2 - Math.sin(angle) * 0.48 * h);
      pen.lineTo(w / 2 + Math.cos(angle) * 0.48 * w, h / 2 + Math.sin(angle) * 0.48 * h);
    }
    pen.stroke();
    for (const [x, y] of [
      [0.3, 0.62],
      [0.66, 0.7],
    ] as const)
      soft(pen, x * w, y * h, 0.05 * w, 0.03 * h, '#b0ffd8', 0.9);
    // The leaf: small, square, and with a date on it.
    pen.save();
    // Moves the origin to the middle of the leaf, so the sheet and both words are placed around
    // zero and tilt together. The restore below keeps the tilt from reaching later drawing.
    pen.translate(0.63 * w, 0.33 * h);
    pen.rotate(0.3);
    fill(pen, '#dcffe8', -0.075 * w, -0.09 * h, 0.15 * w, 0.18 * h);
    word(pen, '4', 0, -0.02 * h, `bold ${0.12 * h}px ${SERIF}`, '#04301c');
    word(pen, 'июля', 0, 0.06 * h, `bold ${0.04 * h}px ${SANS}`, '#04301c');
    pen.restore();
  },
  curtain(pen, w, h) {
    for (let x = 0; x < w; x++) {
      // Runs from 0 to 1 and makes eight folds across the width. The inner sine shifts the phase,
      // so the folds come out unequally wide.
      const fold = 0.5 + 0.5 * Math.sin((x / w) * Math.PI * 16 + Math.sin((x / w) * 12));
      fill(pen, `rgb(${90 + 120 * fold},${8 + 18 * fold},${20 + 24 * fold})`, x, 0, 1, h);
    }
    fill(pen, '#d8a83a', 0, 0.94 * h, w, 0.02 * h);
  },
  applause(pen, w, h) {
    fill(pen, '#1a0a08', 0, 0, w, h);
    // The sign reads "laughter" in Russian.
    word(pen, 'СМЕХ', w / 2, h / 2, `900 ${0.66 * h}px ${POSTER}`, '#ffd24a');
  },
  exit(pen, w, h) {
    fill(pen, '#0a5a2a', 0, 0, w, h);
    word(pen, 'ВЫХОДА НЕТ', w / 2, h / 2, `bold ${0.38 * h}px ${SANS}`, '#eafff0');
  },
  menu(pen, w, h) {
    fill(pen, '#24443a', 0, 0, w, h);
    pen.strokeStyle = '#c89a5a';
    pen.lineWidth = w / 26;
    // The frame is centred on the canvas edge, so only its inner half shows, about 5 pixels at 256
    // wide.
    pen.strokeRect(0, 0, w, h);
    word(pen, 'МЕНЮ', w / 2, 0.16 * h, `bold ${0.12 * h}px ${SERIF}`, '#fff3d0');
    ['Булка', 'Булка с чаем', 'Чай с булкой', 'Топинамбур (тс-с!)'].forEach((line, at) => {
      // The lines fall at 0.36, 0.51, 0.66 and 0.81 of the height; a fifth would land at 0.96,
      // against the frame.
      word(pen, line, w / 2, (0.36 + 0.15 * at) * h, `${0.075 * h}px ${SANS}`, '#f4f0e0');
    });
  },
  /** A lorry says who built it, and then what is in it. */
  lorrySide(pen, w, h) {
    pen.clearRect(0, 0, w, h);
    pen.strokeStyle = '#a82c1c';
    adekGlyphs(pen, 0.2 * w, 0.12 * h, 0.17 * w, 'outline');
    // Puts the cream ground behind the glyphs already drawn; an ordinary fill at this point would
    // cover them. The mode must be set back before the word, which would otherwise vanish beneath
    // the opaque ground.
    pen.globalCompositeOperation = 'destination-over';
    fill(pen, '#e8e2d0', 0, 0, w, h);
    pen.globalCompositeOperation = 'source-over';
    word(pen, 'ТОПИНАМБУР', w / 2, 0.78 * h, `900 ${0.2 * h}px ${POSTER}`, '#2a5a34');
  },
  field(pen, w, h) {
    // Two stops at 0.5 make the colour jump there, which gives a sharp horizon.
    gradient(pen, w, h, [
      [0, '#9ab8d8'],
      [0.5, '#e8e4d0'],
      [0.5, '#8a9a5a'],
      [1, '#6a7a3e'],
    ]);
    const g = rand(27);
    // Tops lie between 0.46 and 0.52 of the height, so the bushes straddle the horizon and break
    // up its straight line.
    for (let at = 0; at < 40; at++) fill(pen, '#4a6a3a', g() * w, (0.46 + 0.06 * g()) * h, 5 + 20 * g(), 4 + 9 * g());
  },
  logo: cornerLogo(),
  logoMirrored: cornerLogo(true),
  rims,
  cracks,
} satisfies Record<string, TexturePainter>;
export type Surface = keyof typeof TEX;

/**
 * Only surfaces that differ from the default need an entry. Painters with fixed pixel sizes, such
 * as the stitches of rushnik, look different when these numbers change.
 */
const sizes: Partial<Record<Surface, readonly [number, number]>> = {
  calendar4: [192, 240],
  calendar84: [192, 240],
  rushnik: [144, 288],
  curtain: [512, 256],
  applause: [256, 96],
  exit: [256, 64],
  sky: [1024, 512],
  lorrySide: [512, 256],
  logo: [160, 80],
  logoMirrored: [160, 80],
  instruments: [384, 96],
  dash: [512, 128],
  sweep: [512, 512],
  radar: [512, 512],
  map: [384, 256],
};

export const surfaces: TextureEntries = Object.fromEntries(
  (Object.entries(TEX) as [Surface, TexturePainter][]).map(([key, painter]) => {
    // A key without a size falls back to a square: crt gets 256 by 256, while dash gets its 512 by
    // 128.
    const [width, height] = sizes[key] ?? [256, 256];
    return [key, [width, height, painter] as const];
  }),
);
