/*
 * Paints the pictures that the meshes wear, as functions that get a canvas pen and a width and
 * height in pixels. Later shapes cover earlier ones, so the order of the fills matters, and a
 * painter hands the pen back with the colours, fonts and transforms it set last. The tiles and the
 * road signs come from an outer function that takes the colours or the town first. Painters with
 * uneven shades make their own generator from a constant when they run, so they share no state.
 */
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

const { cos, floor, PI, sin } = Math;

export const texRipples: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ece6d8';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = 'rgba(120,110,95,0.55)';
  pen.lineWidth = 3;
  for (let y = 4; y < h; y += 12) {
    pen.beginPath();
    // After beginPath the first lineTo only sets the starting point, so no moveTo is needed. The
    // sine makes two whole waves across the width and is zero at both edges, so a repeated copy
    // carries the line on at the same height.
    for (let x = 0; x <= w; x += 4) pen.lineTo(x, y + 2.5 * sin((4 * PI * x) / w));
    pen.stroke();
  }
};

export const texTiles =
  (tile: string, joint: string, across = 6): TexturePainter =>
  (pen, w, h) => {
    const g = rand(3);
    pen.fillStyle = joint;
    pen.fillRect(0, 0, w, h);
    // Only the width sets the tile size, so the picture has to be square for the rows to fill it.
    // With w = 128 and across = 4 a cell is 32 pixels: the first tile covers 1 to 31 and the next
    // 33 to 63, which leaves a joint of 2 pixels.
    const size = w / across;
    for (let y = 0; y < across; y++) {
      for (let x = 0; x < across; x++) {
        pen.fillStyle = tile;
        // The joint colour underneath shows through by up to 12 percent, which is what shades the
        // tiles differently. The alpha has to go back to 1 after the loops, or later drawing would
        // stay faint.
        pen.globalAlpha = 0.88 + 0.12 * g();
        pen.fillRect(x * size + 1, y * size + 1, size - 2, size - 2);
      }
    }
    pen.globalAlpha = 1;
  };

export const texWallpaper: TexturePainter = (pen, w, h) => {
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
        // Four dots around one centre make a flower. Odd stripes hang half a step lower: x = 32
        // leaves a remainder of 32, so its flowers sit at 28, 60 and so on, while x = 64 leaves 0
        // and keeps 12, 44.
        pen.arc(x + 8 + dx, y + dy + (x % 64 ? 16 : 0), 2.6, 0, 2 * PI);
        pen.fill();
      }
    }
  }
};

export const texPlanks: TexturePainter = (pen, w, h) => {
  const g = rand(11);
  for (let y = 0; y < h; y += 16) {
    pen.fillStyle = `hsl(28 38% ${30 + g() * 7}%)`;
    pen.fillRect(0, y, w, 15);
    pen.fillStyle = '#3a2416';
    pen.fillRect(0, y + 15, w, 1);
    // One upright joint per row, rounded down to a whole pixel so that it stays a sharp line. It
    // comes after the board's fill, which would cover it.
    pen.fillRect(floor(g() * w), y, 1, 15);
  }
};

export const texBricks: TexturePainter = (pen, w, h) => {
  const g = rand(21);
  pen.fillStyle = '#2a2024';
  pen.fillRect(0, 0, w, h);
  for (let row = 0; row < 8; row++) {
    // Starting at -1 fills the gap that the half-brick shift opens on the left of odd rows. At w =
    // 128 that brick runs from -15 to 15, and the last one from 113 to 143, cut off by the edge.
    for (let at = -1; at < 4; at++) {
      pen.fillStyle = `hsl(8 42% ${20 + g() * 12}%)`;
      pen.fillRect(at * (w / 4) + (row % 2) * (w / 8) + 1, row * (h / 8) + 1, w / 4 - 2, h / 8 - 2);
    }
  }
};

/** Draws both friends, for the cover and the banner. */
function friends(pen: CanvasRenderingContext2D, x: number, y: number, size: number): void {
  // Offsets and radii are fractions of size around (x, y), so one number scales the whole picture.
  // The fill, stroke and line width are left changed, and callers have to set their own colour
  // again before writing text.
  const oval = (colour: string, dx: number, dy: number, rx: number, ry: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x + dx * size, y + dy * size, rx * size, ry * size, 0, 0, 2 * PI);
    pen.fill();
  };
  oval('#8a4a22', -0.5, 0.35, 0.24, 0.42);
  oval('#a86034', -0.5, -0.2, 0.22, 0.2);
  // Five overlapping ovals climb from 0.66 to -0.02 in steps of 0.17 and sway by the sine, which
  // gives one bent body ending under the head at -0.2.
  for (let at = 0; at < 5; at++) oval('#f08a96', 0.42 + 0.08 * sin(at * 1.3), 0.66 - at * 0.17, 0.17, 0.13);
  oval('#f08a96', 0.46, -0.2, 0.22, 0.2);
  for (const [dx, side] of [
    [-0.5, -1],
    [-0.5, 1],
    [0.46, -1],
    [0.46, 1],
  ] as const) {
    oval('#fff', dx + side * 0.09, -0.25, 0.07, 0.08);
    // The pupil is shifted by 0.015 to the right in either eye, not mirrored by side, so both eyes
    // look the same way. It has to follow the white.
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

export const texCover: TexturePainter = (pen, w, h) => {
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
  // The title stands at fixed pixel heights, so this place and size suit a canvas of about 288 by
  // 384. The figures reach from about 176 to 308, between the last title line at 132 and the
  // caption at 358.
  friends(pen, w / 2, 235, 92);
  pen.font = `italic 18px Georgia, "Liberation Serif", serif`;
  // Set again because friends ends on the near-black of the pupils.
  pen.fillStyle = '#f4dc8a';
  pen.fillText('сказка для громкого чтения', w / 2, h - 26);
};

export const texPage: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f4ead0';
  pen.fillRect(0, 0, w, h);
  friends(pen, w / 2, 108, 78);
  pen.fillStyle = '#3a2c20';
  pen.font = `22px Georgia, "Liberation Serif", serif`;
  ['Жили-были на окошке', 'таракан и с ним червяк.', 'Таракан носил сапожки,', 'а червяк носил рюкзак.'].forEach(
    (line, at) => {
      // The alignment is left at the pen's default, so 22 is the left margin. The baselines fall
      // at 212, 242, 272 and 302.
      pen.fillText(line, 22, 212 + at * 30);
    },
  );
};

/** Behind the cover, as the opened cover shows it: mirrored, since the same side of the page is seen from behind. */
export const texStamp: TexturePainter = (pen, w, h) => {
  // From here on x counts from the right edge, and everything below is drawn through this flip,
  // the letters included.
  pen.translate(w, 0);
  pen.scale(-1, 1);
  pen.fillStyle = '#e8dcbc';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#f8f2e0';
  pen.fillRect(w * 0.16, h * 0.1, w * 0.68, h * 0.42);
  pen.fillStyle = '#5a4a3a';
  pen.textAlign = 'center';
  pen.font = `bold 15px ${sans}`;
  pen.fillText('ВЫДАНО НА ДОМ', w / 2, h * 0.16);
  pen.font = 'italic 15px Georgia, "Liberation Serif", serif';
  ['3 мая: тихо', '9 июня: тихо', '1 сент.: ОЧЕНЬ ГРОМКО', 'больше не выдавать'].forEach((line, at) => {
    pen.fillText(line, w / 2, h * (0.24 + at * 0.075));
  });
  // Moves the origin to the middle of the stamp, so that it tilts about its own centre. This adds
  // to the flip: 0.55 of the width lands at 0.45 from the canvas's left.
  pen.translate(w * 0.55, h * 0.72);
  pen.rotate(-0.2);
  pen.strokeStyle = pen.fillStyle = '#6a4a9a';
  pen.lineWidth = 3;
  pen.strokeRect(-92, -34, 184, 68);
  pen.font = `bold 17px ${sans}`;
  pen.fillText('БИБЛИОТЕКА', 0, -6);
  pen.fillText('ШКОЛЫ № 8', 0, 18);
};

export const texBanner: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#14101a';
  pen.fillRect(0, 0, w, h);
  // At h = 256 the figures centre on about 159 with size 92, and the feelers reach up to about
  // 100, just under the title's baseline at 84.
  friends(pen, w / 2, h * 0.62, h * 0.36);
  pen.textAlign = 'center';
  pen.fillStyle = '#e83a2c';
  pen.font = `900 84px "Arial Black", ${sans}`;
  pen.fillText('ШУМБЕЛЬ', w / 2, 84);
};

export const texSchool: TexturePainter = (pen, w, h) => {
  const sky = pen.createLinearGradient(0, 0, 0, h);
  sky.addColorStop(0, '#6ab4f0');
  sky.addColorStop(1, '#d8f0ff');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#7ab85a';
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
  pen.fillStyle = '#6a3a24';
  // Painted after the windows, because it overlaps the middle one of the lowest row: that window
  // spans 0.479 to 0.519 of the width, the door 0.47 to 0.53.
  pen.fillRect(w * 0.47, h * 0.68, w * 0.06, h * 0.18);
  pen.fillStyle = '#fff';
  pen.fillRect(w * 0.41, h * 0.2, w * 0.18, h * 0.075);
  pen.fillStyle = '#204880';
  pen.textAlign = 'center';
  pen.font = `bold ${h * 0.055}px ${sans}`;
  pen.fillText('ШКОЛА № 8', w / 2, h * 0.255);
};

/** What children leave on a road: a game of hopping, and somebody with too many legs. */
export const texChalk: TexturePainter = (pen, w, h) => {
  // No background is filled, so the road shows between the lines once the picture is blended over
  // it.
  pen.lineWidth = 4;
  pen.lineJoin = pen.lineCap = 'round';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.font = `bold 30px ${sans}`;
  const size = h / 8;
  let square = 1;
  for (let row = 0; row < 6; row++) {
    // Rows count upwards from the bottom, and two of them hold a pair side by side. The numbers
    // run 1, 2, 3 and 4, 5, 6 and 7, 8, and the same counter picks the chalk colour.
    const pair = row === 2 || row === 4;
    for (const dx of pair ? [-0.5, 0.5] : [0]) {
      const [x, y] = [w * 0.3 + dx * size, h - size * (row + 1.3)];
      pen.strokeStyle = pen.fillStyle = ['#ffffff', '#ffd0e0', '#c8e8ff'][square % 3]!;
      pen.strokeRect(x - size / 2 + 3, y - size / 2 + 3, size - 6, size - 6);
      pen.fillText(String(square++), x, y);
    }
  }
  pen.strokeStyle = '#fff0a0';
  pen.beginPath();
  pen.ellipse(w * 0.76, h * 0.5, 26, 44, 0, 0, 2 * PI);
  // Starts the head at its rightmost point. Without this jump the pen would draw a line from the
  // end of the body to the circle, as both belong to one path that is stroked once at the end.
  pen.moveTo(w * 0.76 + 20, h * 0.5 - 64);
  pen.arc(w * 0.76, h * 0.5 - 64, 20, 0, 2 * PI);
  for (let leg = 0; leg < 6; leg++) {
    // Legs 0 and 1 share the first height, 2 and 3 the next, 4 and 5 the last, with even numbers
    // on the left.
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
export const texCountry: TexturePainter = (pen, w, h) => {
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
    // The bluish copy goes first and 5 pixels lower, so only its lower rim shows as shade under
    // the white one.
    for (const [colour, low] of [
      ['#b8d4ea', 5],
      ['#ffffff', 0],
    ] as const) {
      pen.fillStyle = colour;
      for (let puff = -2; puff <= 2; puff++) {
        pen.beginPath();
        // Puffs shrink from 24 in the middle to 14 at the ends, times size. Lifting them by a
        // third of their radius evens out the undersides more than the tops.
        const radius = size * (24 - 5 * Math.abs(puff));
        pen.arc(w * cx + puff * 22 * size, h * cy + low - radius * 0.35, radius, 0, 2 * PI);
        pen.fill();
      }
    }
  }
  // The farther hill comes first, so the nearer one covers its foot.
  for (const [colour, base, swell, wave] of [
    ['#9cc88c', 0.74, 0.07, 5],
    ['#78b05c', 0.84, 0.06, 8],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, h);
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
export const texMosaic: TexturePainter = (pen, w) => {
  const g = rand(5);
  const tones = ['#f08a96', '#e8a08a', '#a86034', '#f4c8b8', '#d07a6a', '#c89070'];
  // Eight squares across and eight down, which the bathroom relies on when it scrolls the picture
  // by eighths.
  const size = w / 8;
  for (let y = 0; y < 8; y++) {
    for (let x = 0; x < 8; x++) {
      pen.fillStyle = tones[floor(g() * tones.length)]!;
      pen.fillRect(x * size, y * size, size, size);
    }
  }
};

export const texWhirl: TexturePainter = (pen, w) => {
  pen.translate(w / 2, w / 2);
  pen.lineCap = 'round';
  for (let arm = 0; arm < 5; arm++) {
    // The turns add up, so each arm starts 72 degrees after the one before it.
    pen.rotate((2 * PI) / 5);
    pen.strokeStyle = arm % 2 ? '#d8f4ff' : '#7ac8e8';
    for (let at = 0; at < 40; at++) {
      // An arm is 40 short arcs, growing thicker outwards. An arc spans 0.12 while the angle
      // advances by 0.09, so neighbours overlap and leave no gaps. The last radius is about 61,
      // made for a canvas 128 wide.
      const [angle, radius] = [at * 0.09, 6 + at * 1.42];
      pen.lineWidth = 1 + at * 0.2;
      pen.beginPath();
      pen.arc(0, 0, radius, angle, angle + 0.12);
      pen.stroke();
    }
  }
};

export const texSign =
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

/**
 * The pipe spaces its signs 10.5 apart on a loop of 42, which comes out even for four towns.
 * Another count needs another spacing there.
 */
export const towns = ['БОЛТОВО', 'МОКРЫЙ УГОЛ', 'ГАЙКИНО', 'КРАЙНИЙ'];
