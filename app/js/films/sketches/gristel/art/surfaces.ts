/*
 * Draws wall, ground, cloth and metal surfaces, along with a few complete pictures, on a 2D
 * canvas. The first half holds factories that take colours, measures and a seed and hand back a
 * painter; the second half holds finished painters, two of which build on a factory's result. A
 * painter usually lays a ground, then its shapes, then stains and drips, and grain last, so that
 * weathering lies over the shapes. Chance comes from one generator handed from step to step, so an
 * extra draw in the middle changes what follows it. Painters leave colours and line widths set on
 * the pen, so the next one has to set its own.
 */
import { gradient } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import { cloud, fill, type Painter, type Pen, speckle, stains, streaks } from './noise.ts';

type Stops = readonly (readonly [at: number, colour: string])[];
/** Shares of a picture: left, top, right, bottom. */
type Box = readonly [number, number, number, number];

// ── Made to measure ──

export const sky =
  (stops: Stops, dark: string, light: string, seed: number, count = 70): Painter =>
  (pen, w, h) => {
    // Made inside the painter and not in the factory, so each painting starts again from the seed
    // instead of going on where the last one stopped.
    const g = rand(seed);
    gradient(pen, w, h, stops);
    for (let at = 0; at < count; at++) {
      // The power below 1 pushes clouds downwards: a draw of 0.5 becomes about 0.59, which puts
      // the cloud at 0.53 of the height. The range is 0.04 to 0.86.
      const [x, y] = [g() * w, h * (0.04 + g() ** 0.75 * 0.82)];
      const [rw, rh] = [40 + 170 * g(), 10 + 44 * g()];
      // Six in ten are dark. The cloud itself draws no chance, so both branches leave the
      // generator at the same place.
      if (g() < 0.6) cloud(pen, x, y, rw, rh, dark, 0.5, w);
      else cloud(pen, x, y, rw, rh, light, 0.38, w);
    }
    // A low band of smaller light clouds between 0.6 and 0.88 of the height. It comes second so
    // that it lies over the others, and its number does not follow `count`.
    for (let at = 0; at < 24; at++) {
      const [x, y] = [g() * w, h * (0.6 + 0.28 * g())];
      cloud(pen, x, y, 30 + 90 * g(), 9 + 14 * g(), light, 0.4, w);
    }
  };

export const bricks =
  (mortar: string, colours: readonly string[], seed: number, rows = 16): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, mortar);
    // Bricks are sized by the height alone: 256 pixels and 16 rows give bricks 16 high and 41.6
    // wide.
    const high = h / rows;
    const wide = 2.6 * high;
    for (let row = 0; row < rows; row++) {
      // Starts a whole brick left of the edge, or half a brick in odd rows, which makes the bond
      // and leaves no bare mortar at the left.
      for (let x = -wide + (row % 2 ? wide / 2 : 0); x < w + wide; x += wide) {
        // A draw stays below 1, so the index stays inside the list; the list needs at least one
        // colour.
        pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
        // One pixel is left free on each side, so two neighbours show a joint of two pixels in the
        // mortar colour.
        pen.fillRect(x + 1, row * high + 1, wide - 2, high - 2);
      }
    }
    // Colours for stains and streaks are bare 'r,g,b' parts, because the alpha is added later; a
    // hex colour would not do here.
    stains(pen, w, h, g, 18, ['60,40,30', '200,180,160', '40,40,40'], 10, 50, 0.3);
    speckle(pen, w, h, g, 0.15, 0.3, 2);
  };

export const rustMetal =
  (base: string, seed: number, rust: readonly string[] = ['120,70,40', '80,50,30', '150,100,60']): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    stains(pen, w, h, g, 34, rust, 6, 36, 0.45);
    // The drips keep this brown whatever `rust` says; only the stains take their colours from the
    // parameter.
    streaks(pen, w, h, g, 30, '90,50,30', 0.3);
    speckle(pen, w, h, g, 0.15, 0.3, 2);
  };

/** Upright strips side by side, each shaded across. */
function ribs(pen: Pen, w: number, h: number, count: number, stops: Stops): void {
  for (let at = 0; at < count; at++) {
    pen.save();
    // The gradient is given no position, so the origin moves instead: with 24 strips on 240
    // pixels, strip 3 begins at 30. Restoring after each strip keeps the shifts from adding up.
    pen.translate((at * w) / count, 0);
    gradient(pen, w / count, h, stops, true);
    pen.restore();
  }
}

export const corrugated =
  (base: string, seed: number, rust: readonly string[]): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    // These shades are translucent and need the base under them: dark at both edges of a rib,
    // lightest just before its middle.
    ribs(pen, w, h, 24, [
      [0, 'rgba(0,0,0,0.35)'],
      [0.45, 'rgba(255,255,255,0.12)'],
      [1, 'rgba(0,0,0,0.3)'],
    ]);
    stains(pen, w, h, g, 30, rust, 8, 50, 0.4);
    // The first rust colour also serves for the drips, so `rust` must not be empty.
    streaks(pen, w, h, g, 40, rust[0]!, 0.35);
    speckle(pen, w, h, g, 0.1, 0.25, 2);
  };

export const concrete =
  (base: string, seed: number, hasSeams = false): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    stains(pen, w, h, g, 36, ['70,70,66', '140,140,134', '90,80,66', '50,54,50'], 10, 56, 0.35);
    streaks(pen, w, h, g, 30, '40,40,36', 0.3);
    // Lines run along the top, the left and the middle only. Where the surface repeats, the next
    // copy brings the line for the right and lower edges. No chance is drawn here, so a seed gives
    // the same stains and grain with or without seams.
    if (hasSeams) {
      pen.fillStyle = 'rgba(20,20,18,0.55)';
      pen.fillRect(0, 0, w, 3);
      pen.fillRect(0, 0, 3, h);
      pen.fillRect(0, h / 2, w, 2);
    }
    speckle(pen, w, h, g, 0.14, 0.35, 2);
  };

export const cracked =
  (base: string, seed: number, lines = 18): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    stains(pen, w, h, g, 40, ['60,58,56', '110,108,104', '80,70,60'], 8, 46, 0.35);
    pen.strokeStyle = 'rgba(30,28,26,0.6)';
    for (let crack = 0; crack < lines; crack++) {
      pen.lineWidth = 1 + g();
      let [x, y] = [g() * w, g() * h];
      pen.beginPath();
      pen.moveTo(x, y);
      // Each bend moves at most 25 pixels either way on each axis. These are pixels and not
      // shares, so cracks look smaller on a larger canvas.
      for (let bend = 0; bend < 6; bend++) {
        x += (g() - 0.5) * 50;
        y += (g() - 0.5) * 50;
        pen.lineTo(x, y);
      }
      pen.stroke();
    }
    speckle(pen, w, h, g, 0.16, 0.4, 2);
  };

export const field =
  ([ground, ...others]: readonly [string, ...string[]], seed: number, blades = 900): Painter =>
  (pen, w, h) => {
    // The first colour of the list covers the ground and goes to the pen as it is, so it is a full
    // CSS colour; the rest become stains.
    const g = rand(seed);
    fill(pen, w, h, ground);
    stains(pen, w, h, g, 50, others, 8, 40, 0.5);
    pen.lineWidth = 1;
    for (let blade = 0; blade < blades; blade++) {
      const [x, y, long] = [g() * w, g() * h, 4 + 10 * g()];
      pen.strokeStyle = `rgba(${g() < 0.5 ? '30,24,10' : '200,170,110'},${0.2 + 0.3 * g()})`;
      pen.beginPath();
      pen.moveTo(x, y);
      // Blades grow upwards from their root, 4 to 14 pixels long, and lean at most 2 pixels to
      // either side.
      pen.lineTo(x + (g() - 0.5) * 4, y - long);
      pen.stroke();
    }
    speckle(pen, w, h, g, 0.12, 0.3, 2);
  };

export const fabric =
  (base: string, seed: number, colours: readonly string[], seams: readonly Box[] = []): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    stains(pen, w, h, g, 26, colours, 6, 26, 0.45);
    for (let thread = 0; thread < 60; thread++) {
      pen.fillStyle = `rgba(0,0,0,${0.05 + 0.12 * g()})`;
      pen.fillRect(g() * w, g() * h, 1 + 3 * g(), 6 + 30 * g());
    }
    pen.fillStyle = 'rgba(0,0,0,0.35)';
    for (const [x0, y0, x1, y1] of seams)
      pen.fillRect(x0 * w, y0 * h, Math.max(2, (x1 - x0) * w), Math.max(2, (y1 - y0) * h));
    speckle(pen, w, h, g, 0.14, 0.35, 2);
  };

/** A side of a mast, with nothing between its bars. */
export const lattice =
  (colour: string, seed: number, cells = 4, bar = 0.06): Painter =>
  (pen, w, h) => {
    // No ground is filled, so whatever the bars leave free stays transparent.
    const size = h / cells;
    const line = (x0: number, y0: number, x1: number, y1: number) => {
      pen.beginPath();
      pen.moveTo(x0, y0);
      pen.lineTo(x1, y1);
      pen.stroke();
    };
    pen.strokeStyle = colour;
    pen.lineCap = 'square';
    pen.lineWidth = w * bar;
    // The uprights are moved in by half their thickness to stay whole: at 200 pixels and a bar of
    // 0.06 they are 12 thick, with centres at 6 and 194.
    for (const x of [(w * bar) / 2, w - (w * bar) / 2]) line(x, 0, x, h);
    pen.lineWidth = 0.55 * w * bar;
    for (let cell = 0; cell < cells; cell++) {
      // Each cell gets a bar along its top and a diagonal down to the right. The last cell has no
      // bar below; a copy set underneath would begin with one.
      line(0, cell * size, w, cell * size);
      line(0, cell * size, w, (cell + 1) * size);
    }
    // From here paint lands only where there is paint already, so the rust stays on the bars. It
    // needs a canvas that was empty before, or the gaps would be stained too.
    pen.globalCompositeOperation = 'source-atop';
    stains(pen, w, h, rand(seed), 20, ['60,30,20', '20,20,20', '140,90,60'], 6, 30, 0.5);
    // The mode stays on the pen after the painter ends, so it is set back for whoever draws next.
    pen.globalCompositeOperation = 'source-over';
  };

/** Boards side by side. */
export const planks =
  (colour: readonly [number, number, number], seed: number, count: number, dark = 0.6): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    for (let board = 0; board < count; board++) {
      // One brightness for a whole board, from 0.85 to 1.13. This is why the colour comes as three
      // numbers: a part of 128 ends between 109 and 145.
      const k = 0.85 + 0.28 * g();
      const [x, wide] = [(board * w) / count, w / count];
      pen.fillStyle = `rgb(${colour.map((part) => Math.round(part * k)).join(',')})`;
      // The extra pixel hides the hairline that a fractional width would leave; the next board
      // paints over it.
      pen.fillRect(x, 0, wide + 1, h);
      for (let grain = 0; grain < 9; grain++) {
        // `dark` weakens the grain and the gap between boards together.
        pen.fillStyle = `rgba(30,24,16,${(0.1 + 0.2 * g()) * dark})`;
        pen.fillRect(x + g() * wide, g() * h * 0.6, 1, h * (0.2 + 0.6 * g()));
      }
      pen.fillStyle = `rgba(14,10,6,${dark})`;
      pen.fillRect(x, 0, Math.max(2, w * 0.012), h);
    }
  };

// ── Single pictures ──

const disc = (pen: Pen, x: number, y: number, radius: number, colour: string) => {
  pen.fillStyle = colour;
  // A new path each time, or the fill would take in the earlier discs as well.
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
};
/** A rectangle that leans around its middle. */
function slanted(pen: Pen, x: number, y: number, w: number, h: number, turn: number): void {
  // `x` and `y` are the middle, not a corner, and the colour is whatever the caller has set on the
  // pen.
  pen.save();
  pen.translate(x, y);
  pen.rotate(turn);
  pen.fillRect(-w / 2, -h / 2, w, h);
  pen.restore();
}
const word = (pen: Pen, text: string, x: number, y: number, size: number, font: string) => {
  pen.font = `bold ${Math.round(size)}px ${font}`;
  pen.textAlign = 'center';
  // Places the text by its middle in both directions; callers set the fill before they come here.
  pen.textBaseline = 'middle';
  pen.fillText(text, x, y);
};

export const tiles: Painter = (pen, w, h) => {
  const g = rand(301);
  fill(pen, w, h, '#1c2523');
  const s = w / 6;
  // Rows are half as far apart as columns, so 12 rows are exactly as high as the picture is wide:
  // it suits a square canvas.
  for (let row = 0; row < 12; row++) {
    for (let column = 0; column < 6; column++) {
      const [x, y, v] = [column * s + s / 2, (row * s) / 2 + s / 4, Math.round(40 + 26 * g())];
      // The bright point sits up and to the left of the middle, which makes each flat oval look
      // domed.
      const light = pen.createRadialGradient(x - 0.12 * s, y - 0.1 * s, 0.05 * s, x, y, 0.46 * s);
      light.addColorStop(0, `rgb(${v + 22},${v + 32},${v + 28})`);
      light.addColorStop(1, `rgb(${v - 18},${v - 8},${v - 10})`);
      pen.fillStyle = light;
      pen.beginPath();
      pen.ellipse(x, y, 0.46 * s, 0.23 * s, 0, 0, 2 * Math.PI);
      pen.fill();
    }
  }
  stains(pen, w, h, g, 26, ['10,12,10', '70,60,40', '30,40,36'], 10, 60, 0.45);
  streaks(pen, w, h, g, 40, '20,16,10', 0.35);
  speckle(pen, w, h, g, 0.15, 0.3, 2);
};

/** Plates of an armour. */
export const exo: Painter = (pen, w, h) => {
  const g = rand(311);
  fill(pen, w, h, '#2e3032');
  for (let row = 0; row < 4; row++) {
    for (let column = 0; column < 4; column++) {
      const v = Math.round(52 + 24 * g());
      // Plates keep 3 pixels off their cell on every side, which leaves dark gaps of 6 between
      // them.
      const [x, y] = [(column * w) / 4 + 3, (row * h) / 4 + 3];
      pen.fillStyle = `rgb(${v},${v + 2},${v + 4})`;
      pen.fillRect(x, y, w / 4 - 6, h / 4 - 6);
      pen.fillStyle = 'rgba(255,255,255,0.12)';
      pen.fillRect(x, y, w / 4 - 6, 3);
    }
  }
  stains(pen, w, h, g, 20, ['20,20,20', '90,90,86'], 6, 26, 0.4);
  speckle(pen, w, h, g, 0.15, 0.3, 2);
};

export const gasmask: Painter = (pen, w, h) => {
  const g = rand(312);
  fill(pen, w, h, '#26282a');
  stains(pen, w, h, g, 14, ['50,52,54', '14,14,14'], 6, 26, 0.5);
  // Every radius is a share of the width, so the discs stay round on any canvas. Ring, glass and
  // glint must come in this order, since each lies on the last.
  for (const x of [0.36 * w, 0.64 * w]) {
    disc(pen, x, 0.42 * h, 0.1 * w, '#8a8e88');
    disc(pen, x, 0.42 * h, 0.075 * w, '#1a2422');
    disc(pen, x - 0.02 * w, 0.4 * h, 0.025 * w, 'rgba(200,220,210,0.35)');
  }
  disc(pen, 0.5 * w, 0.7 * h, 0.09 * w, '#3a3c3e');
  speckle(pen, w, h, g, 0.12, 0.3, 2);
};

export const chrome: Painter = (pen, w, h) => {
  const g = rand(371);
  const light = pen.createLinearGradient(0, 0, w, h);
  for (const [at, colour] of [
    [0, '#e4e6ea'],
    [0.45, '#9aa0a8'],
    [0.55, '#d0d4d8'],
    [1, '#7a8088'],
  ] as const)
    light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  pen.lineWidth = 1;
  for (let scratch = 0; scratch < 60; scratch++) {
    pen.strokeStyle = `rgba(${g() < 0.5 ? '40,40,44' : '255,255,255'},${0.1 + 0.2 * g()})`;
    const [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    // Up to 15 pixels sideways but only 3 up or down, so the scratches run nearly level.
    pen.lineTo(x + (g() - 0.5) * 30, y + (g() - 0.5) * 6);
    pen.stroke();
  }
};

/** Yellow, with windows. */
export const cabin: Painter = (pen, w, h) => {
  const g = rand(331);
  fill(pen, w, h, '#c8a628');
  stains(pen, w, h, g, 30, ['140,96,30', '200,170,60', '90,70,40'], 6, 26, 0.5);
  pen.fillStyle = 'rgba(40,30,20,0.75)';
  for (let pane = 0; pane < 4; pane++) pen.fillRect(w * (0.06 + 0.235 * pane), 0.2 * h, 0.18 * w, 0.34 * h);
  pen.fillStyle = 'rgba(90,60,30,0.6)';
  pen.fillRect(0, 0.6 * h, w, 0.05 * h);
  // Comes after the panes, so the rust runs down over the windows too.
  streaks(pen, w, h, g, 30, '110,60,30', 0.45);
  speckle(pen, w, h, g, 0.15, 0.3, 2);
};

/** Name of the plant, as it stands on its roof. */
export const letters: Painter = (pen, w, h) => {
  // Only the word is painted; the canvas around it stays transparent.
  const light = pen.createLinearGradient(0, 0, 0, h);
  light.addColorStop(0, '#d8dadc');
  light.addColorStop(1, '#8e9294');
  pen.fillStyle = light;
  word(pen, 'ЖОРМ', w / 2, 0.54 * h, 0.95 * h, '"Arial Black", Arial');
};

export const signBoard: Painter = (pen, w, h) => {
  const g = rand(341);
  fill(pen, w, h, '#c8cac6');
  stains(pen, w, h, g, 16, ['120,120,114', '200,200,196', '90,84,76'], 6, 30, 0.35);
  pen.fillStyle = '#2c3a5a';
  word(pen, 'имени  Р.Т. Обелона', w / 2, 0.52 * h, 0.42 * h, 'Arial');
  speckle(pen, w, h, g, 0.1, 0.3, 2);
};

export const stack: Painter = (pen, w, h) => {
  const g = rand(342);
  for (let band = 0; band < 8; band++) {
    pen.fillStyle = band % 2 ? '#b4b6b4' : '#a45a4a';
    // One pixel higher than its band, so that rounding leaves no gap before the next.
    pen.fillRect(0, (band * h) / 8, w, h / 8 + 1);
  }
  pen.fillStyle = 'rgba(40,40,40,0.35)';
  for (let soot = 0; soot < 40; soot++) pen.fillRect(g() * w, g() * h, 0.02 * w, 0.01 * h);
  stains(pen, w, h, g, 20, ['80,70,60', '150,150,150'], 6, 30, 0.35);
};

/** Wall of the shelter over what nobody talks about. */
export const sarcophagus: Painter = (pen, w, h) => {
  const g = rand(343);
  fill(pen, w, h, '#8e9496');
  ribs(pen, w, h, 10, [
    [0, 'rgba(60,64,66,0.6)'],
    [0.2, 'rgba(180,186,188,0.25)'],
    [0.8, 'rgba(120,126,128,0.1)'],
    [1, 'rgba(50,54,56,0.55)'],
  ]);
  streaks(pen, w, h, g, 60, '80,60,44', 0.35);
  stains(pen, w, h, g, 26, ['70,74,76', '150,154,156'], 10, 50, 0.3);
  speckle(pen, w, h, g, 0.12, 0.3, 2);
};

/** Door of an outhouse. */
export const outDoor: Painter = (pen, w, h) => {
  // A factory's painter can be run at once as a first layer; the rest goes on top of it.
  planks([128, 116, 96], 361, 6, 0.6)(pen, w, h);
  pen.fillStyle = 'rgba(90,74,56,0.95)';
  // The brace is longer than the door is wide, and the canvas cuts off what sticks out. The level
  // boards follow and cover it where they cross.
  slanted(pen, w / 2, h / 2, 1.4 * w, 0.06 * h, -0.72);
  pen.fillRect(0, 0.12 * h, w, 0.07 * h);
  pen.fillRect(0, 0.8 * h, w, 0.07 * h);
  disc(pen, 0.58 * w, 0.24 * h, 0.11 * w, '#120c08');
  // Covers most of the dark disc and leaves a crescent at its left. The colour repeats the one
  // given to the planks, so change both together.
  disc(pen, 0.63 * w, 0.23 * h, 0.1 * w, 'rgb(128,116,96)');
  pen.fillStyle = '#2a2420';
  pen.fillRect(0.08 * w, 0.5 * h, 0.06 * w, 0.1 * h);
  stains(pen, w, h, rand(362), 10, ['60,50,40', '160,150,130'], 10, 40, 0.3);
};

/** Wall of a checkpoint. */
export const booth: Painter = (pen, w, h) => {
  rustMetal('#c8a838', 363, ['150,110,40', '110,90,40', '200,180,80'])(pen, w, h);
  pen.fillStyle = 'rgba(70,40,30,0.85)';
  word(pen, 'СТОП-ПОВ.', 0.5 * w, 0.42 * h, 0.2 * h, '"Arial Narrow", Arial');
  word(pen, 'НЕТ', 0.5 * w, 0.66 * h, 0.2 * h, '"Arial Narrow", Arial');
  pen.fillStyle = 'rgba(30,30,30,0.9)';
  // The colour is set once above for all four slots, whose middles lie at 0.2, 0.38, 0.56 and 0.74
  // of the height.
  for (let slot = 0; slot < 4; slot++) slanted(pen, 0.86 * w, h * (0.2 + 0.18 * slot), 0.08 * w, 0.04 * h, -0.6);
};

/** Stripes of a barrier. */
export const rail: Painter = (pen, w, h) => {
  fill(pen, w, h, '#e8e8e2');
  pen.fillStyle = '#1a1a18';
  // Each stripe moves right by the full height on its way up, so the first ones start left of the
  // picture to fill its upper corner. At 600 by 100, stripe -1 runs from -100 at the bottom to 0
  // at the top.
  for (let stripe = -2; stripe < 10; stripe++) {
    const x = (stripe * w) / 6;
    pen.beginPath();
    pen.moveTo(x, h);
    pen.lineTo(x + w / 12, h);
    pen.lineTo(x + w / 12 + h, 0);
    pen.lineTo(x + h, 0);
    pen.fill();
  }
};
