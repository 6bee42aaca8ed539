/*
 * Paints every texture in code on a square canvas, without image files. A call for a name goes
 * first to a cache, and only on a miss is the random source reseeded with that name and the
 * painter run, so a picture does not hang on what was painted before it. Painters work from the
 * ground up: base colour, pattern, then grain and stains over it. Their fixed numbers fit a square
 * of 128, so they hold only while the imported size agrees. Text plates go their own way, uncached
 * and on a wider canvas.
 */
import { boards, col, dot, fill, grain, needles, type Pen, R, reseed, rr, size, stains } from '#kits/games/surfaces.ts';

const rect = (pen: Pen, colour: string, x: number, y: number, w: number, h: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};

/** Ribs over the whole square, each lit across. */
function ribs(pen: Pen, count: number, colours: readonly [string, string, string], isUpright: boolean): void {
  // The ribs share the square out evenly: 16 of them on 128 pixels are 8 wide each, 10 are 12.8,
  // so their edges may fall between pixels.
  const step = size / count;
  for (let at = 0; at < count; at++) {
    const from = at * step;
    const shade = isUpright
      ? pen.createLinearGradient(from, 0, from + step, 0)
      : pen.createLinearGradient(0, from, 0, from + step);
    // Three colours land at 0, 0.5 and 1. A fourth would come to 1.5, which addColorStop refuses
    // with an error.
    for (const [stop, colour] of colours.entries()) shade.addColorStop(stop / 2, colour);
    pen.fillStyle = shade;
    if (isUpright) pen.fillRect(from, 0, step, size);
    else pen.fillRect(0, from, size, step);
  }
}

function crack(pen: Pen, steps: number, reach: number): void {
  // A random walk from anywhere in the square. It may run over the edge, where it is simply cut
  // off. Colour and line width are whatever the caller has set on the pen.
  let [x, y] = [R() * size, R() * size];
  pen.beginPath();
  pen.moveTo(x, y);
  for (let step = 0; step < steps; step++) {
    x += rr(-reach, reach);
    y += rr(-reach, reach);
    pen.lineTo(x, y);
  }
  pen.stroke();
}

/** Each surface by its name; all of them repeat. */
export const MAKERS: Readonly<Record<string, (pen: Pen) => void>> = {
  asphalt(pen) {
    fill(pen, '#58585a');
    grain(pen, size, size, 18, 0.4);
    pen.strokeStyle = 'rgba(20,20,20,0.6)';
    pen.lineWidth = 1;
    for (let at = 0; at < 6; at++) crack(pen, 6, 12);
    stains(pen, size, size, 10, 'rgba(30,30,30,0.35)');
    for (let at = 0; at < 8; at++) rect(pen, 'rgba(90,110,60,0.35)', R() * size, R() * size, rr(2, 6), rr(1, 3));
  },
  dirtroad(pen) {
    fill(pen, '#7a6a52');
    grain(pen, size, size, 26, 0.7);
    // Two wheel ruts, at 22 to 38 and 90 to 106. The grass after them starts between 48 and 80 and
    // is at most 5 wide, so it stays on the strip in the middle.
    rect(pen, 'rgba(60,50,38,0.5)', 22, 0, 16, size);
    rect(pen, 'rgba(60,50,38,0.5)', 90, 0, 16, size);
    for (let at = 0; at < 40; at++) rect(pen, 'rgba(110,130,70,0.4)', rr(48, 80), R() * size, rr(2, 5), rr(2, 6));
    stains(pen, size, size, 12, 'rgba(50,40,30,0.4)');
  },
  fence(pen) {
    fill(pen, '#a09e94');
    grain(pen, size, size, 12, 1);
    pen.strokeStyle = 'rgba(70,68,60,0.55)';
    pen.lineWidth = 2;
    for (let i = 0; i < 4; i++) {
      for (let j = 0; j < 3; j++) {
        const [x, y] = [16 + 32 * i, 22 + 40 * j];
        pen.beginPath();
        // On a fresh path the first lineTo only sets the starting point, so no moveTo is needed
        // before the diamond's four corners.
        for (const [dx, dy] of [
          [0, -12],
          [12, 0],
          [0, 12],
          [-12, 0],
        ] as const)
          pen.lineTo(x + dx, y + dy);
        pen.closePath();
        pen.stroke();
      }
    }
    // The frame is drawn on the left and top edges alone, since in a repeated picture the
    // neighbours supply the other two.
    rect(pen, 'rgba(50,45,40,0.5)', 0, 0, 3, size);
    rect(pen, 'rgba(50,45,40,0.5)', 0, 0, size, 3);
    stains(pen, size, size, 10, 'rgba(70,60,40,0.3)', 5, 20);
    rect(pen, 'rgba(40,40,40,0.3)', 0, size - 18, size, 18);
  },
  silicate(pen) {
    fill(pen, '#9a968a');
    for (let row = 0; row < 16; row++) {
      for (let k = 0; k < 5; k++) {
        // One brightness per brick, with a little less green and blue, keeps all the bricks in one
        // warm hue. Odd rows move left by 16, half a brick: their first one starts at -15 and
        // their fifth at 113, which is why five are needed for a width of four.
        const g = rr(175, 205);
        rect(pen, col(g, 0.98 * g, 0.9 * g), 32 * k - 16 * (row % 2) + 1, 8 * row + 1, 30, 6);
      }
    }
    grain(pen, size, size, 12);
    stains(pen, size, size, 14, 'rgba(60,55,40,0.3)', 6, 22);
    rect(pen, 'rgba(40,40,30,0.3)', 0, size - 28, size, 28);
  },
  plaster(pen) {
    fill(pen, '#b8a47a');
    grain(pen, size, size, 14, 1.5);
    for (let at = 0; at < 7; at++) {
      const [x, y, w, h] = [R() * 110, R() * 110, rr(10, 30), rr(8, 20)];
      rect(pen, '#8a5a44', x, y, w, h);
      // Courses of brick in the bare patch, every 5 pixels and none on its upper edge: a patch 18
      // high gets them at 5, 10 and 15.
      for (let row = 5; row < h; row += 5) rect(pen, 'rgba(60,30,20,0.5)', x, y + row, w, 1);
    }
    stains(pen, size, size, 12, 'rgba(70,60,40,0.3)');
  },
  planks(pen) {
    fill(pen, '#6a5a44');
    for (let k = 0; k < 8; k++) {
      const g = rr(90, 130);
      rect(pen, col(g, 0.82 * g, 0.62 * g), 16 * k + 1, 0, 14, size);
      rect(pen, 'rgba(30,20,10,0.5)', 16 * k, 0, 1.5, size);
    }
    pen.strokeStyle = 'rgba(40,30,20,0.3)';
    pen.lineWidth = 1;
    for (let at = 0; at < 40; at++) {
      const x = R() * size;
      pen.beginPath();
      pen.moveTo(x, R() * size);
      // The ends differ by at most one pixel across but by any length up or down, so the scratches
      // follow the planks.
      pen.lineTo(x + rr(-1, 1), R() * size);
      pen.stroke();
    }
    grain(pen, size, size, 14, 0.5);
    stains(pen, size, size, 8, 'rgba(20,20,20,0.35)');
  },
  metalwall(pen) {
    fill(pen, '#6a6e64');
    ribs(pen, 16, ['#50544c', '#8a8e82', '#4a4e46'], true);
    stains(pen, size, size, 18, 'rgba(120,60,30,0.45)', 4, 16);
    grain(pen, size, size, 10);
  },
  tin(pen) {
    fill(pen, '#6a6a66');
    ribs(pen, 16, ['#4a4a46', '#8a8a84', '#4a4a46'], false);
    stains(pen, size, size, 26, 'rgba(130,60,25,0.5)', 5, 20);
    grain(pen, size, size, 10);
  },
  slate(pen) {
    fill(pen, '#8a8a84');
    ribs(pen, 10, ['#6a6a64', '#a4a49c', '#6a6a64'], false);
    for (let y = 32; y < size; y += 32) rect(pen, 'rgba(40,40,36,0.5)', 0, y, size, 1.5);
    stains(pen, size, size, 18, 'rgba(60,70,40,0.35)');
    grain(pen, size, size, 10);
  },
  sign(pen) {
    fill(pen, '#d8d0b8');
    pen.strokeStyle = '#303030';
    pen.lineWidth = 4;
    pen.strokeRect(6, 6, 116, 116);
    // The pen's properties are setters, and Object.assign writes through them, so this is the same
    // as four plain assignments.
    Object.assign(pen, {
      textAlign: 'center',
      textBaseline: 'alphabetic',
      font: 'bold 22px Arial',
      fillStyle: '#c02020',
    });
    pen.fillText('ЗОНА', 64, 50);
    Object.assign(pen, { font: 'bold 13px Arial', fillStyle: '#202020' });
    pen.fillText('ОПАСНО', 64, 76);
    pen.fillStyle = '#e0c020';
    dot(pen, 64, 100, 12);
    grain(pen, size, size, 12);
  },
  leaves(pen) {
    for (let at = 0; at < 520; at++) {
      // The product of two random numbers crowds the leaves towards the middle. The centres stay
      // within 59 pixels of x 64 and 56 of y 60. Nothing fills the canvas first, so the gaps
      // between leaves remain transparent.
      const [x, y] = [64 + (R() - 0.5) * 118 * Math.sqrt(R()), 60 + (R() - 0.5) * 112 * Math.sqrt(R())];
      pen.fillStyle = col(rr(60, 120), rr(90, 150), rr(30, 60));
      dot(pen, x, y, rr(2, 4.5), rr(1.2, 2.5), rr(0, 3));
    }
    pen.strokeStyle = 'rgba(60,45,30,1)';
    pen.lineWidth = 2;
    for (let at = 0; at < 5; at++) {
      pen.beginPath();
      // The branches start at the middle of the lower edge, and come after the leaves, so they lie
      // over them.
      pen.moveTo(64, size);
      pen.lineTo(64 + rr(-50, 50), rr(20, 90));
      pen.stroke();
    }
  },
  deadbush(pen) {
    pen.lineWidth = 1.5;
    for (let at = 0; at < 26; at++) {
      let [x, y] = [64 + rr(-20, 20), size];
      pen.strokeStyle = col(rr(70, 110), rr(60, 90), rr(40, 60));
      pen.beginPath();
      pen.moveTo(x, y);
      for (let step = 0; step < 4; step++) {
        x += rr(-14, 14);
        // Each of the four steps climbs 12 to 28, so a stem ends between 48 and 112 above the foot
        // and never reaches the upper edge.
        y -= rr(12, 28);
        pen.lineTo(x, y);
      }
      pen.stroke();
    }
  },
  tuft(pen) {
    pen.lineCap = 'round';
    for (let at = 0; at < 38; at++) {
      const g = rr(130, 235);
      pen.strokeStyle = col(g, g, g * 0.9);
      pen.lineWidth = rr(1.4, 2.8);
      const x = rr(40, 88);
      pen.beginPath();
      pen.moveTo(x, size);
      // The tip leans further out the further the blade stands from the middle. From x 88 it aims
      // at 88 + 26.4, give or take 22, while a blade at 64 has only the random part.
      pen.quadraticCurveTo(x + rr(-8, 8), rr(60, 90), x + (x - 64) * 1.1 + rr(-22, 22), rr(6, 76));
      pen.stroke();
    }
  },
  wire(pen) {
    pen.strokeStyle = 'rgba(150,150,140,1)';
    pen.lineWidth = 1.3;
    pen.beginPath();
    // One path holds both slants. Starting at -128 and ending at 256 lets the lines that run right
    // and those that run left each cover the whole square.
    for (let x = -128; x <= 256; x += 12) {
      pen.moveTo(x, 0);
      pen.lineTo(x + size, size);
      pen.moveTo(x, 0);
      pen.lineTo(x - size, size);
    }
    pen.stroke();
    rect(pen, 'rgba(80,80,76,1)', 0, 0, size, 3);
    rect(pen, 'rgba(80,80,76,1)', 62, 0, 4, size);
  },

  // ── Plainer ones ──
  concrete(pen) {
    fill(pen, '#8e8e86');
    grain(pen, size, size, 18, 1.3);
    rect(pen, 'rgba(50,50,48,0.4)', 0, 0, size, 2);
    rect(pen, 'rgba(50,50,48,0.35)', 0, 64, size, 1);
    pen.strokeStyle = 'rgba(40,40,36,0.4)';
    for (let at = 0; at < 3; at++) crack(pen, 5, 16);
    stains(pen, size, size, 14, 'rgba(60,66,44,0.28)');
  },
  logs(pen) {
    ribs(pen, 8, ['#3a2c20', '#8a6c4c', '#2a1e14'], false);
    for (let at = 0; at < 60; at++) rect(pen, 'rgba(30,20,10,0.25)', R() * size, R() * size, rr(6, 26), 1);
    grain(pen, size, size, 16, 0.6);
    stains(pen, size, size, 8, 'rgba(60,70,44,0.25)');
  },
  bark(pen) {
    fill(pen, '#b8b0a0');
    for (let at = 0; at < 60; at++) rect(pen, 'rgba(60,50,40,0.4)', R() * size, R() * size, rr(1, 3), rr(10, 40));
    grain(pen, size, size, 22, 0.6);
  },
  metal(pen) {
    fill(pen, '#e0e0dc');
    grain(pen, size, size, 14, 1.2);
    stains(pen, size, size, 12, 'rgba(110,74,44,0.28)', 4, 14);
    pen.strokeStyle = 'rgba(40,40,40,0.3)';
    pen.strokeRect(1, 1, 126, 126);
  },
  rust(pen) {
    fill(pen, '#d4cec4');
    grain(pen, size, size, 20, 1);
    stains(pen, size, size, 30, 'rgba(130,66,30,0.5)', 5, 20);
    stains(pen, size, size, 12, 'rgba(60,34,20,0.4)', 3, 10);
    for (let at = 0; at < 16; at++) rect(pen, 'rgba(100,50,24,0.3)', R() * size, R() * size, 1.5, rr(10, 40));
  },
  canvas(pen) {
    fill(pen, '#e8e8e0');
    // Threads 2 wide with gaps of 2, in both directions. Where they cross, the faint black is laid
    // twice and shows darker, which gives the weave.
    for (let at = 0; at < size; at += 4) {
      rect(pen, 'rgba(0,0,0,0.06)', at, 0, 2, size);
      rect(pen, 'rgba(0,0,0,0.06)', 0, at, size, 2);
    }
    stains(pen, size, size, 12, 'rgba(60,60,30,0.2)');
  },
  crate(pen) {
    fill(pen, '#6a5a3c');
    boards(pen, 6, [110, 92, 60], [140, 118, 78], false);
    for (const [x, y, w, h] of [
      [0, 0, 128, 8],
      [0, 120, 128, 8],
      [0, 0, 8, 128],
      [120, 0, 8, 128],
    ] as const)
      rect(pen, '#5a4628', x, y, w, h);
    Object.assign(pen, { textAlign: 'center', font: 'bold 13px Arial', fillStyle: 'rgba(20,20,16,0.7)' });
    pen.fillText('НЕ ТУДА', 64, 70);
    grain(pen, size, size, 14, 0.5);
  },
  sandbag(pen) {
    fill(pen, '#6a5e44');
    for (let row = 0; row < 5; row++) {
      // Bags stand 40 apart and odd rows are moved by 20. The one at k = -1 is there for the odd
      // rows, where its centre falls on x 0 and its right half fills the edge.
      for (let k = -1; k <= 3; k++) {
        const [x, y, v] = [40 * k + (row % 2) * 20, 25.6 * row, rr(-12, 12)];
        const round = pen.createRadialGradient(x + 20, y + 10, 2, x + 20, y + 12, 24);
        // The same v is added to red, green and blue, so bags differ in brightness and hardly in
        // hue.
        round.addColorStop(0, col(160 + v, 146 + v, 108 + v));
        round.addColorStop(1, col(90 + v, 80 + v, 56 + v));
        pen.fillStyle = round;
        dot(pen, x + 20, y + 12.8, 19, 11.5);
      }
    }
    grain(pen, size, size, 12, 0.5);
  },
  tiles(pen) {
    fill(pen, '#4a4a44');
    for (let r = 0; r < 8; r++) {
      for (let k = 0; k < 8; k++) {
        const g = (r + k) % 2 ? rr(150, 176) : rr(76, 96);
        // About seven tiles in a hundred are left out, and the dark ground shows in their place.
        if (R() > 0.07) rect(pen, col(g, 0.97 * g, 0.88 * g), 16 * k + 0.5, 16 * r + 0.5, 15, 15);
      }
    }
    stains(pen, size, size, 12, 'rgba(50,44,30,0.35)');
    grain(pen, size, size, 10);
  },
  cobble(pen) {
    fill(pen, '#4a4e48');
    for (let row = 0; row < 10; row++) {
      for (let k = 0; k < 9; k++) {
        const g = rr(96, 140);
        pen.fillStyle = col(0.94 * g, g, 0.92 * g);
        // Nine stones at 14.2 and ten rows at 12.8 fill the 128 pixels. Odd rows are moved by 7,
        // about half a stone.
        dot(pen, 14.2 * k + (row % 2) * 7 + 7, 12.8 * row + 6.4, rr(5.5, 6.8), rr(4.5, 5.6), R());
      }
    }
    grain(pen, size, size, 14);
    stains(pen, size, size, 10, 'rgba(40,60,40,0.35)');
  },
  blueroof(pen) {
    ribs(pen, 12, ['#24445e', '#4a7a9a', '#203c54'], true);
    stains(pen, size, size, 14, 'rgba(130,66,30,0.4)', 4, 14);
    grain(pen, size, size, 10);
  },
  pine: (pen) => needles(pen, false),
  ground(pen) {
    fill(pen, '#e6e6e4');
    grain(pen, size, size, 28, 0.7);
    for (let at = 0; at < 260; at++) {
      const [x, y] = [R() * size, R() * size];
      pen.strokeStyle = R() < 0.5 ? 'rgba(255,255,255,0.3)' : 'rgba(0,0,0,0.18)';
      pen.beginPath();
      pen.moveTo(x, y);
      pen.lineTo(x + rr(-2, 2), y - rr(2, 7));
      pen.stroke();
    }
  },
  spot(pen) {
    // The radius of 63 ends one pixel before the edge, so the spot has faded out by then and no
    // square outline shows.
    const soft = pen.createRadialGradient(64, 64, 0, 64, 64, 63);
    soft.addColorStop(0, 'rgba(255,255,255,1)');
    soft.addColorStop(0.45, 'rgba(255,255,255,0.5)');
    soft.addColorStop(1, 'rgba(255,255,255,0)');
    fill(pen, 'rgba(0,0,0,0)');
    pen.fillStyle = soft;
    pen.fillRect(0, 0, size, size);
  },
  water(pen) {
    fill(pen, '#c4d0cc');
    grain(pen, size, size, 28, 1.4);
  },
};

/** Eight pictures of one fire. */
export const flames = Array.from({ length: 8 }, (_, at) => `flame${at}`);

/**
 * Paints one flame from three layers of tongues, wide and dull red first, narrow and pale last.
 * All eight names run this same code, and only the seed taken from the name makes them differ.
 */
function flame(pen: Pen): void {
  pen.clearRect(0, 0, size, size);
  // Overlapping tongues add up their light, so the crowded middle turns brightest by itself.
  pen.globalCompositeOperation = 'lighter';
  for (const [count, wide, high, colour] of [
    [9, 30, 104, '150,44,8'],
    [8, 20, 78, '190,96,20'],
    [6, 11, 48, '150,130,70'],
  ] as const) {
    for (let tongue = 0; tongue < count; tongue++) {
      const [x, w, h] = [64 + rr(-wide, wide), rr(7, 15), high * rr(0.5, 1)];
      const bend = rr(-16, 16);
      // The fade is measured to this tongue's own tip, so short and tall ones alike are
      // transparent where they end.
      const shade = pen.createLinearGradient(0, size, 0, size - h);
      shade.addColorStop(0, `rgba(${colour},0.75)`);
      shade.addColorStop(1, `rgba(${colour},0)`);
      pen.fillStyle = shade;
      pen.beginPath();
      pen.moveTo(x - w, size);
      pen.quadraticCurveTo(x - w, size - h * 0.5, x + bend, size - h);
      pen.quadraticCurveTo(x + w, size - h * 0.5, x + w, size);
      pen.fill();
    }
  }
  // The mode stays with the canvas's one context, so it is put back for whoever draws there later.
  pen.globalCompositeOperation = 'source-over';
}

/**
 * Holds canvases for as long as the module lives. Callers get the very same canvas, so drawing on
 * it would change it for all of them.
 */
const made = new Map<string, HTMLCanvasElement>();

/** Painted once, however many levels use it. */
export function surface(name: string): HTMLCanvasElement {
  let canvas = made.get(name);
  if (!canvas) {
    canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
    reseed(name);
    // The name must be one of flames or a key of MAKERS. Any other throws here, before anything is
    // stored under it.
    (flames.includes(name) ? flame : MAKERS[name]!)(canvas.getContext('2d', { willReadFrequently: true })!);
    made.set(name, canvas);
  }
  return canvas;
}

/**
 * Looked for as parts of the text, in capitals only. The stem ЗАПРЕЩ therefore catches all endings
 * of that word.
 */
const alarming = ['ОПАСНО', 'DANGER', 'ЗАПРЕЩ', 'NO ENTRY', 'СТОЙ', 'STOP'];

/** A plate with a text, which shrinks until it fits. */
export function signTexture(text: string): HTMLCanvasElement {
  // Every call makes a new canvas, so whoever needs a plate again should hold on to it.
  const canvas = Object.assign(document.createElement('canvas'), { width: 256, height: 64 });
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  rect(pen, '#d8cfb0', 0, 0, 256, 64);
  pen.strokeStyle = '#402a1a';
  pen.lineWidth = 5;
  pen.strokeRect(3, 3, 250, 58);
  let points = 26;
  const set = () => (pen.font = `bold ${points}px Arial`);
  // The font is set before the first measuring and after each decrease, or the width would belong
  // to the old size. The limit of 236 leaves 10 pixels on each side, clear of the frame. At 10
  // pixels it stops shrinking, even if the text is still too wide.
  for (set(); pen.measureText(text).width > 236 && points > 10; set()) points--;
  const colour = alarming.some((word) => text.includes(word)) ? '#b01818' : '#202020';
  Object.assign(pen, { fillStyle: colour, textAlign: 'center', textBaseline: 'middle' });
  pen.fillText(text, 128, 33);
  grain(pen, 256, 64, 16);
  return canvas;
}
