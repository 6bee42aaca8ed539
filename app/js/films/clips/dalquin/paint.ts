/*
 * Paints the pictures of the film on 2D canvases: walls, skies, stage, clock face, title and the
 * lit windows with their shadows. The table at the end gives each texture its size and painter,
 * and entries whose name ends in a colon build theirs from a key. Shadow figures are drawn in a
 * picture of their own measure, which is scaled to the canvas and clipped to the arch of a window
 * before the frame goes over it. Painters set up the pen themselves, and those that move its
 * origin for their own use put it back before they end.
 */
import { letters, specks } from '#kits/films/painters.ts';
import { signs } from '#kits/films/signs.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import { rand, rand233280 } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Pen = CanvasRenderingContext2D;
const { PI } = Math;

/**
 * Bricks lie on a grid of 64 by 32 but measure 60 by 28, so the dark ground shows through as
 * joints four pixels wide.
 */
const texBrick: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#3e3a4c';
  pen.fillRect(0, 0, w, h);
  const g = rand233280(5);
  // Odd rows are shifted by half a brick. The columns begin at -1 so that such a row starts with a
  // brick at -32, whose right half fills the gap at the left edge.
  for (let row = 0; row * 32 < h; row++)
    for (let column = -1; column * 64 < w; column++) {
      const [x, y] = [column * 64 + (row % 2) * 32, row * 32];
      // One brightness from 96 to 126 serves all three channels, with more blue than red or green:
      // 100 gives rgb(92 90 108).
      const v = 96 + 30 * g();
      pen.fillStyle = `rgb(${Math.round(0.92 * v)} ${Math.round(0.9 * v)} ${Math.round(1.08 * v)})`;
      pen.fillRect(x + 2, y + 2, 60, 28);
      pen.fillStyle = 'rgb(255 255 255 / 6%)';
      pen.fillRect(x + 2, y + 2, 60, 3);
      pen.fillStyle = 'rgb(0 0 0 / 12%)';
      // The ranges keep a speck on its brick: at most it reaches x + 61 and y + 28, while the
      // brick ends at x + 62 and y + 30.
      for (let speck = 0; speck < 5; speck++) pen.fillRect(x + 4 + g() * 54, y + 4 + g() * 22, 3, 2);
    }
};

/** The outline of a window with a round top. */
function arch(pen: Pen, w: number, h: number, inset: number): void {
  // The radius takes up the full width between the insets, and the centre of the round lies at a
  // height of w / 2 whatever the inset is. At a width of 200 and an inset of 4 the radius is 96,
  // the centre is at (100, 100) and the top at 4. An inset above half the width would make the
  // radius negative, which arc refuses with an error.
  const r = w / 2 - inset;
  // Replaces the current path and paints nothing itself; the caller decides whether to fill,
  // stroke or clip it.
  pen.beginPath();
  pen.moveTo(inset, h - inset);
  pen.lineTo(inset, inset + r);
  pen.arc(w / 2, inset + r, r, PI, 2 * PI);
  pen.lineTo(w - inset, h - inset);
  pen.closePath();
}
const fillArch = (pen: Pen, w: number, h: number, inset: number, colours: readonly string[]) => {
  const light = pen.createLinearGradient(0, 0, 0, h);
  // Spreads the colours evenly from top to bottom: three of them stand at 0, 0.5 and 1. It takes
  // at least two, since a single one would divide 0 by 0 and addColorStop throws on NaN.
  colours.forEach((colour, at) => void light.addColorStop(at / (colours.length - 1), colour));
  pen.fillStyle = light;
  arch(pen, w, h, inset);
  pen.fill();
};

/** A lit window; whoever lives there moves before the lamp. */
const texWin =
  (
    who?: (pen: Pen, w: number, h: number) => void,
    colours: readonly string[] = ['#ffe8a8', '#ff9a3c'],
  ): TexturePainter =>
  (pen, w, h) => {
    // The corners outside the arch stay transparent.
    pen.clearRect(0, 0, w, h);
    fillArch(pen, w, h, 4, colours);
    if (who) {
      // A clip can be undone only by restoring a saved state. Without this pair the clip would
      // also cut off the outer half of the frame's stroke.
      pen.save();
      arch(pen, w, h, 4);
      pen.clip();
      who(pen, w, h);
      pen.restore();
    }
    pen.strokeStyle = '#3a2410';
    pen.lineWidth = 5;
    // The path has to be laid again, because the figure has replaced it and restore does not bring
    // paths back. The frame comes after the figure and so covers its cut edge.
    arch(pen, w, h, 4);
    pen.stroke();
    pen.lineWidth = who ? 3 : 4;
    pen.beginPath();
    pen.moveTo(w / 2, 10);
    // An inhabited window has its crossbar at 0.3 of the height and no upright below it, which
    // leaves the large lower pane free for the figure. An empty one is divided all the way down,
    // with the crossbar at 0.56.
    pen.lineTo(w / 2, who ? h * 0.3 : h - 4);
    pen.moveTo(4, (who ? 0.3 : 0.56) * h);
    pen.lineTo(w - 4, (who ? 0.3 : 0.56) * h);
    pen.stroke();
  };

const texPurple: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  fillArch(pen, w, h, 3, ['#ffb4ff', '#e05cf4', '#7a22d8']);
  pen.strokeStyle = '#1e0a26';
  pen.lineWidth = 4;
  arch(pen, w, h, 3);
  pen.stroke();
  pen.lineWidth = 3;
  pen.beginPath();
  pen.moveTo(w / 2, 6);
  pen.lineTo(w / 2, h - 3);
  // Gives four crossbars, at 0.42, 0.6, 0.78 and 0.96 of the height.
  for (let y = 0.42 * h; y < h; y += 0.18 * h) {
    pen.moveTo(3, y);
    pen.lineTo(w - 3, y);
  }
  pen.stroke();
  // Starts a new path, as otherwise a line would join the last bar to the circle and the bars
  // would be stroked a second time. The circle shares its centre with the round of the arch, which
  // also lies w / 2 below the top.
  pen.beginPath();
  pen.arc(w / 2, w / 2, 0.2 * w, 0, 2 * PI);
  pen.stroke();
};

const texSpark: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#000000';
  pen.fillRect(0, 0, w, h);
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, 0.3 * w);
  light.addColorStop(0, '#ffffff');
  light.addColorStop(1, 'rgb(255 255 255 / 0%)');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#e8f8ff';
  // Two thin ellipses cross over the glow. They reach the edges of the picture, while the glow has
  // faded out at 0.3 of the width.
  for (const [rx, ry] of [
    [w / 2, 0.03 * h],
    [0.03 * w, h / 2],
  ] as const) {
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, rx, ry, 0, 0, 2 * PI);
    pen.fill();
  }
};

function roseEmblem(pen: Pen, x: number, y: number, size: number): void {
  pen.save();
  pen.translate(x, y);
  pen.lineJoin = 'round';
  // Goes from the outer ring to the inner one, so that the smaller, brighter petals lie on top.
  // Each petal is outlined before the next is filled, which lets neighbours overlap like real
  // ones.
  for (const [far, count, colours] of [
    [0.62, 7, ['#7a0c2c', '#a8143c']],
    [0.4, 5, ['#c41c4c', '#e0386a']],
    [0.2, 3, ['#ff6a98', '#ffa0c0']],
  ] as const)
    for (let petal = 0; petal < count; petal++) {
      // The term far * 3 turns each ring by a different amount, 1.86, 1.2 and 0.6 radians, so the
      // petals of the rings do not line up.
      const angle = (petal / count) * 2 * PI + far * 3;
      pen.fillStyle = colours[petal % 2]!;
      pen.strokeStyle = '#26040f';
      pen.lineWidth = size * 0.035;
      pen.beginPath();
      pen.ellipse(
        Math.sin(angle) * far * size * 0.62,
        -Math.cos(angle) * far * size * 0.62,
        size * 0.36,
        size * 0.28,
        angle,
        0,
        2 * PI,
      );
      pen.fill();
      pen.stroke();
    }
  pen.restore();
}

const texTitle: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  roseEmblem(pen, 120, 118, 74);
  const size = Math.round(0.33 * h);
  const text = 'マドノアカリヲケス';
  // Allows 1.08 of the size for each sign and starts at 230, to the right of the rose. At a height
  // of 260 the size is 86, and nine signs give a middle of about 648.
  const middle = 230 + (text.length * size * 1.08) / 2;
  // Painted from strokes: few machines have these signs in a serif.
  signs(pen, text, middle, 118, size, '#ff5c9e', { weight: 0.1, outline: '#26040f' });
  // From here paint lands only where something is painted already, so the gradient tints the signs
  // and leaves the background clear. The rectangle begins at 226 to spare the rose.
  pen.globalCompositeOperation = 'source-atop';
  const light = pen.createLinearGradient(0, 60, 0, 170);
  light.addColorStop(0, 'rgb(255 212 230 / 85%)');
  light.addColorStop(0.5, 'rgb(255 92 158 / 0%)');
  light.addColorStop(1, 'rgb(196 22 78 / 85%)');
  pen.fillStyle = light;
  pen.fillRect(226, 60, w, 110);
  // Has to be back to normal before the name is written, or its letters would appear only where
  // they crossed older paint.
  pen.globalCompositeOperation = 'source-over';
  pen.font = `italic bold ${Math.round(0.15 * h)}px Georgia, "Liberation Serif", serif`;
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  pen.strokeStyle = '#26040f';
  pen.lineWidth = 6;
  // The outline comes first, so that the fill covers its inner half and the letters keep their
  // full weight.
  pen.strokeText('Dalquin', 150, 214);
  pen.fillStyle = '#ff86b8';
  pen.fillText('Dalquin', 150, 214);
};

const texSky: TexturePainter = (pen, w, h) => {
  const light = pen.createLinearGradient(0, 0, 0, h);
  light.addColorStop(0, '#0c0a24');
  light.addColorStop(0.55, '#241c4a');
  light.addColorStop(1, '#5a3a6e');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  const g = rand(12);
  for (let at = 0; at < 130; at++) {
    pen.fillStyle = `rgb(255 245 255 / ${20 + g() * 70}%)`;
    const size = g() < 0.1 ? 2 : 1;
    // Stars keep to the upper three quarters. About one in ten is two pixels wide.
    pen.fillRect(g() * w, g() * h * 0.75, size, size);
  }
  pen.fillStyle = 'rgb(120 90 150 / 16%)';
  // Flat streaks of cloud between 0.5 and 0.85 of the height. They come after the stars and veil
  // those behind them.
  for (let at = 0; at < 16; at++) {
    pen.beginPath();
    pen.ellipse(g() * w, h * (0.5 + 0.35 * g()), 40 + 50 * g(), 5 + 8 * g(), 0, 0, 2 * PI);
    pen.fill();
  }
};
/** Skies over her refrains, from the top down, with their clouds. */
const texAir =
  (colours: readonly string[], cloud: string, isNorthern = false): TexturePainter =>
  (pen, w, h) => {
    const light = pen.createLinearGradient(0, 0, 0, h);
    colours.forEach((colour, at) => void light.addColorStop(at / (colours.length - 1), colour));
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
    const g = rand(31);
    if (isNorthern)
      for (let x = 0; x < w; x += 2) {
        // A curtain that hangs in folds; it fades upwards and downwards.
        const low = h * (0.62 + 0.08 * Math.sin((x / w) * 6 * PI) + 0.02 * Math.sin((x / w) * 34 * PI));
        // The curtain is at least 0.34 - 0.08 = 0.26 of the height tall, so its upper edge never
        // falls below the lower one. The waves of both edges run 3, 17 and 11 whole times across
        // the width, and the left and right ends therefore meet when the sky is wrapped round.
        const high = low - h * (0.34 + 0.08 * Math.sin((x / w) * 22 * PI));
        const curtain = pen.createLinearGradient(0, high, 0, low);
        curtain.addColorStop(0, 'rgb(90 255 190 / 0%)');
        // The cloud colour serves as the brightest part of the curtain. The faded ends repeat its
        // green by hand, so a sky of another colour needs those two stops changed as well.
        curtain.addColorStop(0.8, cloud);
        curtain.addColorStop(1, 'rgb(90 255 190 / 0%)');
        pen.fillStyle = curtain;
        pen.fillRect(x, high, 2, low - high);
      }
    else {
      pen.fillStyle = cloud;
      // Thirteen banks stand at even distances and vary in height and size. Their six puffs
      // overlap, and as the skies below pass a translucent colour, a bank grows denser towards its
      // middle.
      for (let bank = 0; bank < 13; bank++) {
        const [x, y, size] = [(bank / 13) * w, h * (0.42 + 0.34 * g()), 12 + 14 * g()];
        for (let puff = 0; puff < 6; puff++) {
          pen.beginPath();
          pen.ellipse(x + (puff - 2.5) * size * 0.55, y - g() * size * 0.4, size * 0.6, size * 0.32, 0, 0, 2 * PI);
          pen.fill();
        }
      }
    }
  };
const texMoon: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  pen.fillStyle = '#f4ecff';
  pen.beginPath();
  pen.arc(w / 2, h / 2, w * 0.46, 0, 2 * PI);
  pen.fill();
  // The holes that somebody counts.
  pen.fillStyle = '#cfc2e6';
  // Places and radii are fractions of the picture. Radii go by the width alone, so this counts on
  // a square canvas.
  for (const [x, y, r] of [
    [0.36, 0.36, 0.1],
    [0.6, 0.3, 0.06],
    [0.63, 0.58, 0.12],
    [0.38, 0.66, 0.07],
    [0.5, 0.48, 0.04],
    [0.27, 0.52, 0.04],
  ] as const) {
    pen.beginPath();
    pen.arc(x * w, y * h, r * w, 0, 2 * PI);
    pen.fill();
  }
};
/** A round stage, laid as a rose window is. */
const texFloor: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#7a7490';
  pen.fillRect(0, 0, w, h);
  pen.translate(w / 2, h / 2);
  const r = w / 2;
  const rings = [0.16, 0.34, 0.52, 0.72, 0.88, 1];
  rings.forEach((outer, ring) => {
    const inner = ring ? rings[ring - 1]! : 0;
    // The rings have 8, 16, 16, 32, 32 and 32 stones from the middle outwards, so that the stones
    // do not grow too long as the circumference does. The cap of 2 in the exponent stops the
    // doubling at 32.
    const count = ring ? 8 * 2 ** Math.min(2, Math.floor((ring + 1) / 2)) : 8;
    for (let part = 0; part < count; part++) {
      const [from, to] = [(part / count) * 2 * PI, ((part + 1) / count) * 2 * PI];
      // The fifth colour, the reddish one, appears only in ring 3, where the remainder runs to 5.
      // Adding ring * 2 shifts the pattern from one ring to the next.
      pen.fillStyle = ['#8c86a6', '#746c92', '#9a90b4', '#6a5c86', '#a0658a'][
        (part + ring * 2) % (ring === 3 ? 5 : 4)
      ]!;
      pen.beginPath();
      // Out along the outer edge and back along the inner one, with the last argument reversing
      // the direction; fill closes the shape. Holding back 1.5 pixels and 0.012 radians on every
      // side leaves the ground visible as joints.
      pen.arc(0, 0, outer * r - 1.5, from + 0.012, to - 0.012);
      pen.arc(0, 0, inner * r + 1.5, to - 0.012, from + 0.012, true);
      pen.fill();
    }
  });
  // Returns the origin to the corner, or the specks would be laid out from the middle of the
  // stage. This sets the identity and does not restore an earlier state, so the painter counts on
  // starting without a transform.
  pen.setTransform(1, 0, 0, 1, 0, 0);
  specks(pen, w, h, rand(4), { count: 4000, alpha: 0.16 });
};
const texCobbles: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#2c2838';
  pen.fillRect(0, 0, w, h);
  const g = rand(9);
  for (let row = 0; row < 10; row++)
    for (let column = 0; column < 10; column++) {
      const v = 70 + 34 * g();
      pen.fillStyle = `rgb(${v} ${v * 0.95} ${v * 1.15})`;
      pen.beginPath();
      // Odd rows are shifted by half a stone, and the remainder brings a centre at 10 back to 0.
      // On a canvas of 256 a cell is 25.6 wide and a stone about 22, which leaves the dark ground
      // between them.
      pen.ellipse(
        ((column + 0.5 + (row % 2) * 0.5) % 10) * (w / 10),
        (row + 0.5) * (h / 10),
        w / 23,
        h / 25,
        0,
        0,
        2 * PI,
      );
      pen.fill();
    }
};
const texDial: TexturePainter = (pen, w, h) => {
  const light = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
  light.addColorStop(0, '#fff6dc');
  light.addColorStop(0.75, '#f4d8a0');
  light.addColorStop(1, '#c8945a');
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
  pen.translate(w / 2, h / 2);
  pen.fillStyle = '#2a1c30';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.font = `bold ${w * 0.105}px Georgia, "Liberation Serif", serif`;
  // Begins with XII because a turn of 0 points straight up; each further hour turns by 30 degrees.
  // The canvas is turned before writing, so the feet of the numerals point to the centre. IIII is
  // the customary form on clock faces.
  ['XII', 'I', 'II', 'III', 'IIII', 'V', 'VI', 'VII', 'VIII', 'IX', 'X', 'XI'].forEach((hour, at) => {
    pen.save();
    pen.rotate((at / 12) * 2 * PI);
    pen.fillText(hour, 0, -w * 0.385);
    pen.restore();
  });
  for (let minute = 0; minute < 60; minute++) {
    pen.save();
    pen.rotate((minute / 60) * 2 * PI);
    // Every fifth mark is an hour and gets the wider, longer stroke. All start at the same
    // distance from the centre and grow inwards.
    pen.fillRect(
      -w * (minute % 5 ? 0.003 : 0.008),
      -w * 0.478,
      w * (minute % 5 ? 0.006 : 0.016),
      w * (minute % 5 ? 0.02 : 0.032),
    );
    pen.restore();
  }
  pen.setTransform(1, 0, 0, 1, 0, 0);
};

// ── Those who do not sleep, as shadows before their lamps. Each has two pictures between which the beat goes. ──

const dark = '#2c1208';
/**
 * What a figure is built from. A dot without ry is a circle, and turn is in radians. Dots and
 * shapes take the fill colour of the pen, while limbs take the stroke colour, which stays dark; a
 * figure that changes the fill has to set it back before its next dark part.
 */
interface Puppet {
  pen: Pen;
  dot(x: number, y: number, rx: number, ry?: number, turn?: number): void;
  limb(width: number, ...points: readonly (readonly [number, number])[]): void;
  shape(...points: readonly (readonly [number, number])[]): void;
}
/** Draws in a picture 100 wide and 150 high. */
const puppet = (draw: (p: Puppet) => void) => (pen: Pen, w: number, h: number) => {
  pen.save();
  // On the 200 by 300 canvases used below this is a factor of 2 both ways. Another ratio of sides
  // would stretch the figures.
  pen.scale(w / 100, h / 150);
  pen.fillStyle = dark;
  pen.strokeStyle = dark;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  draw({
    pen,
    dot(x, y, rx, ry = rx, turn = 0) {
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, turn, 0, 2 * PI);
      pen.fill();
    },
    limb(width, ...points) {
      pen.lineWidth = width;
      pen.beginPath();
      // On an empty path the first lineTo acts as a moveTo, so the first point needs no special
      // case.
      for (const [x, y] of points) pen.lineTo(x, y);
      pen.stroke();
    },
    shape(...points) {
      pen.beginPath();
      for (const [x, y] of points) pen.lineTo(x, y);
      pen.fill();
    },
  });
  pen.restore();
};
const body = ({ dot, shape }: Puppet, x: number, head = 12, wide = 17) => {
  // The body rests on the lower edge at 150 and rises to a neck at 88. A head of 12 is centred at
  // 76 and reaches down to about 89, so it overlaps the neck without a gap. Arms in the figures
  // start near 102 to 104, just below the shoulders.
  shape([x - wide, 150], [x - wide * 0.9, 98], [x - 5, 88], [x + 5, 88], [x + wide * 0.9, 98], [x + wide, 150]);
  dot(x, 76, head, head * 1.12);
};

/**
 * The position in this list is the number of the window and has to match the order of the rooms.
 * Each pair holds functions, so nothing is drawn until a texture is painted. The casts are there
 * because map returns an array, which the compiler does not accept as a pair.
 */
export const windows: readonly (readonly [ReturnType<typeof puppet>, ReturnType<typeof puppet>])[] = [
  // The seamstress and a dress that is not hers.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 32);
      p.dot(32, 61, 7);
      p.limb(5, [44, 102], at ? [58, 78] : [60, 104], at ? [62, 66] : [66, 112]);
      // The thread starts where the arm above ends, at (62, 66) or (66, 112), and runs to the
      // waist of the dress. Move the hand and the thread must follow.
      p.limb(1, at ? [62, 66] : [66, 112], [74, 112]);
      p.shape([70, 98], [84, 98], [80, 112], [98, 150], [56, 150], [74, 112]);
      p.dot(77, 93, 3);
    }),
  ) as never,
  // The poet: either nothing comes to him, or the wrong thing.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 50);
      for (const [x, y] of [
        [38, 66],
        [44, 60],
        [52, 58],
        [60, 61],
        [64, 69],
      ] as const)
        p.dot(x, y, 6);
      if (at) p.limb(5, [62, 104], [80, 96], [66, 78]);
      else {
        p.limb(5, [62, 104], [78, 112], [76, 92]);
        p.shape([75, 94], [90, 58], [80, 66]);
      }
      for (const [x, y] of [
        [14, 143],
        [24, 146],
        [18, 135],
        [84, 145],
      ] as const)
        p.dot(x, y, 6, 5);
    }),
  ) as never,
  // The bookkeeper, with an abacus as large as the table.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 50, 13);
      p.limb(4, [34, 70], [70, 70]);
      p.limb(3, [20, 116], [20, 150]);
      p.limb(3, [80, 116], [80, 150]);
      // The rows start with 3, 4 and 5 beads on the left in the first picture and with 4, 5 and 3
      // in the second, so the beads seem to be pushed across. The others stand to the right, their
      // places counted from 48.
      for (let row = 0; row < 3; row++) {
        p.limb(1.5, [20, 121 + row * 10], [80, 121 + row * 10]);
        p.pen.fillStyle = '#ffcc7a';
        for (let bead = 0; bead < 6; bead++)
          p.dot((bead < 3 + ((row + at) % 3) ? 27 : 48) + bead * 5, 121 + row * 10, 2.2, 3.6);
        p.pen.fillStyle = dark;
      }
      p.limb(5, [64, 104], [76, 112], [at ? 66 : 54, 120]);
    }),
  ) as never,
  // The neighbour looks through a pipe.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 36);
      p.shape([24, 70], [48, 70], [20, 44]);
      p.dot(18, 43, 4);
      p.limb(9, [48, 80 + at * 2], [88, 48 - at * 4]);
      p.limb(13, [74, 60 - at * 3], [90, 47 - at * 4]);
      p.limb(3, [66, 68], [58, 150]);
      p.limb(3, [66, 68], [80, 150]);
      p.limb(5, [46, 104], [62, 96], [60, 76]);
    }),
  ) as never,
  // The boy with the guitar.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 50 + at * 3);
      // The bases are 5 apart and 7 wide and overlap, while the tips are 7 apart and fan out. The
      // middle spike is the highest, at 46; the outer two end at 54. All move 3 to the side with
      // the head.
      for (let spike = 0; spike < 5; spike++)
        p.shape(
          [40 + spike * 5 + at * 3, 68],
          [47 + spike * 5 + at * 3, 68],
          [38 + spike * 7 + at * 3, 46 + Math.abs(spike - 2) * 4],
        );
      p.dot(42, 124, 15, 12, -0.4);
      p.limb(4, [42, 124], [88, 96 - at * 5]);
      p.limb(5, [64, 104], [82, 108], [78, 102 - at * 4]);
      p.limb(5, [38, 104], [24, 112], [40, at ? 132 : 116]);
    }),
  ) as never,
  // A programme that nobody has started, and who waits for it.
  [0, 1].map((at) =>
    puppet((p) => {
      if (at) body(p, 68, 12);
      else {
        p.dot(70, 122, 13, 12);
        p.shape([54, 150], [58, 124], [88, 124], [96, 150]);
      }
      p.shape([8, 92], [44, 96], [44, 130], [8, 134]);
      p.pen.fillStyle = at ? '#9affd8' : '#5ac8ff';
      p.shape([13, 98], [40, 101], [40, 125], [13, 128]);
      p.pen.fillStyle = dark;
      p.shape([20, 130], [32, 130], [38, 150], [14, 150]);
    }),
  ) as never,
  // The widow, her ice cream and the gramophone.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, 36, 12, 19);
      p.dot(36, 62, 13, 7);
      p.dot(44, 56, 6, 4);
      p.limb(5, [50, 104], [62, 112], at ? [48, 82] : [58, 106]);
      p.shape([52, 112], [70, 112], [61, 128]);
      // The scoop is on the cone while the hand is down and gone once it is raised to her face.
      if (!at) p.dot(61, 109, 8, 6);
      p.shape([78, 118], [98, 84], [99, 114]);
      p.limb(3, [80, 118], [82, 134]);
      p.shape([70, 134], [98, 134], [98, 150], [70, 150]);
    }),
  ) as never,
  // The cat is put out, and is back.
  [0, 1].map((at) =>
    puppet((p) => {
      body(p, at ? 30 : 44, 12, 18);
      p.dot(at ? 30 : 44, 61, 8, 6);
      // Shared by both pictures. The cat hangs from the outstretched arm in the first and sits on
      // its own in the second, with a head 14 lower, while the owner moves aside.
      const x = 78;
      if (at) {
        p.dot(x, 132, 10, 15);
        p.dot(x, 112, 8);
        p.shape([x - 8, 110], [x - 6, 98], [x - 1, 106]);
        p.shape([x + 8, 110], [x + 6, 98], [x + 1, 106]);
        p.limb(4, [x + 8, 144], [x + 18, 136], [x + 15, 118]);
      } else {
        p.limb(5, [58, 102], [74, 98]);
        p.dot(x, 118, 7, 17);
        p.dot(x, 98, 8);
        p.shape([x - 8, 96], [x - 6, 84], [x - 1, 92]);
        p.shape([x + 8, 96], [x + 6, 84], [x + 1, 92]);
        p.limb(4, [x, 132], [x + 6, 148]);
      }
    }),
  ) as never,
];

/** Three of them answer: each does what she has just done under his window. */
export const answers: Readonly<Record<string, ReturnType<typeof puppet>>> = {
  // He has started at last, and goes by degrees.
  5: puppet((p) => {
    // The key of an answer is the number of his window, and the same number picks the wallpaper,
    // so the room keeps its colours when the answer replaces the usual pictures.
    body(p, 52, 12);
    p.limb(6, [36, 103], [14, 103], [14, 72]);
    p.limb(6, [68, 103], [90, 103], [90, 132]);
    p.pen.fillStyle = '#9affd8';
    p.shape([44, 72], [60, 72], [60, 77], [44, 77]);
    p.pen.fillStyle = dark;
  }),
  // One spoon is for whoever sings down there.
  6: puppet((p) => {
    body(p, 44, 12, 19);
    p.dot(44, 62, 13, 7);
    p.dot(52, 56, 6, 4);
    p.limb(5, [58, 104], [76, 108], [92, 92]);
    p.limb(2, [88, 94], [96, 78]);
    p.dot(97, 74, 5, 7, 0.3);
    p.limb(5, [30, 104], [20, 116], [28, 124]);
    p.shape([18, 122], [38, 122], [28, 140]);
    p.dot(28, 119, 9, 6);
  }),
  // The cat waves. So does the old woman.
  7: puppet((p) => {
    body(p, 30, 12, 18);
    p.dot(30, 61, 8, 6);
    p.limb(5, [42, 102], [54, 92], [50, 70]);
    p.dot(78, 130, 12, 18);
    p.dot(78, 106, 10);
    p.shape([68, 104], [70, 89], [77, 98]);
    p.shape([88, 104], [86, 89], [79, 98]);
    p.limb(6, [86, 122], [97, 108], [94, 92]);
  }),
};

/** A sheep goes through his head: in a cloud, or it would be a spider on the pane. Legs by where each begins and ends. */
function sheep(p: Puppet, x: number, y: number, legs: readonly (readonly [number, number])[]): void {
  p.pen.fillStyle = '#fffdf2';
  p.dot(x, y + 3, 22, 20);
  // Two smaller dots lead down to the left, towards the head of a body at x = 30, and make the
  // cloud a thought.
  p.dot(x - 24, y + 24, 3.5);
  p.dot(x - 19, y + 17, 5);
  p.pen.fillStyle = '#7c5c4c';
  for (const [across, up] of [
    [-9, 0],
    [-4, -4],
    [3, -4],
    [8, 0],
    [3, 4],
    [-4, 4],
  ] as const)
    p.dot(x + across, y + up, 6);
  // The head needs the dark fill again, and so does whatever is drawn after the sheep.
  p.pen.fillStyle = dark;
  p.dot(x + 14, y - 4, 4.5, 5.5);
  // Equal numbers give upright legs, as when it is counted; in the jump, -8 to -14 and 9 to 15
  // spread them. Feet at 15 to either side still lie within the cloud, which is 22 wide each way.
  for (const [from, to] of legs) p.limb(2, [x + from, y + 8], [x + to, y + 16]);
}

/** The last window: what he has come to. */
export const sleepless: Readonly<Record<string, ReturnType<typeof puppet>>> = {
  sits: puppet((p) => {
    body(p, 50);
    p.limb(5, [36, 104], [30, 92], [40, 80]);
    p.limb(5, [64, 104], [70, 92], [60, 80]);
  }),
  fist: puppet((p) => {
    body(p, 46);
    p.limb(6, [60, 102], [80, 96], [82, 66]);
    p.dot(82, 62, 6);
  }),
  shakes: puppet((p) => {
    body(p, 48);
    p.limb(6, [60, 102], [80, 90], [74, 60]);
    p.dot(74, 56, 6);
  }),
  ears: puppet((p) => {
    body(p, 50);
    p.dot(30, 74, 9, 15, 0.3);
    p.dot(70, 74, 9, 15, -0.3);
    p.limb(5, [36, 104], [18, 96], [28, 82]);
    p.limb(5, [64, 104], [82, 96], [72, 82]);
  }),
  throws: puppet((p) => {
    body(p, 54);
    p.limb(6, [42, 104], [22, 88], [10, 98]);
    p.limb(5, [66, 104], [80, 116]);
  }),
  counts: puppet((p) => {
    body(p, 30);
    p.limb(5, [44, 104], [56, 98], [60, 84]);
    sheep(p, 74, 62, [
      [-8, -8],
      [-3, -3],
      [4, 4],
      [9, 9],
    ]);
  }),
  jumps: puppet((p) => {
    body(p, 30);
    p.limb(5, [44, 104], [54, 96], [56, 80]);
    sheep(p, 74, 52, [
      [-8, -14],
      [-3, -9],
      [4, 10],
      [9, 15],
    ]);
  }),
  listens: puppet((p) => {
    body(p, 50);
    p.shape([38, 72], [62, 72], [72, 46]);
    p.dot(74, 45, 4);
  }),
  despairs: puppet((p) => {
    body(p, 50, 13);
    // The cap is as wide as the head, from 37 to 63 for a head of 13; the listener's runs from 38
    // to 62 for one of 12.
    p.shape([37, 70], [63, 70], [70, 44]);
    p.dot(72, 43, 4);
    p.limb(6, [36, 104], [20, 84], [38, 68]);
    p.limb(6, [64, 104], [80, 84], [62, 68]);
  }),
};

/** Each has a lamp and wallpaper of his own. */
const rooms = [
  ['#ffe8a8', '#ff9a3c'],
  ['#dcecff', '#6a9ae0'],
  ['#ffe2a0', '#e8683a'],
  ['#e6ffd0', '#6cb860'],
  ['#ffd2dc', '#e85a84'],
  ['#ccfff0', '#36a8a4'],
  ['#f2dcff', '#a468dc'],
  ['#fff4c4', '#d8b440'],
] as const;

/**
 * An entry is width, height, painter and, for some, options. An entry that is a function gets a
 * key and returns such a list. The windows with figures are 200 by 300, which keeps the 100 by 150
 * ratio the figures are drawn in.
 */
export const TEXTURES: TextureEntries = {
  dawnSky: [512, 256, texAir(['#4a5aa8', '#e88a9a', '#ffc890'], 'rgb(255 226 214 / 55%)')],
  daySky: [512, 256, texAir(['#2f7fd8', '#7fc0f4', '#d8f0ff'], 'rgb(255 255 255 / 80%)')],
  northSky: [512, 256, texAir(['#04142c', '#0a3a4c', '#1c6a68'], 'rgb(90 255 190 / 55%)', true)],
  eveSky: [512, 256, texAir(['#3a1c5c', '#c83a6a', '#ffa04a'], 'rgb(120 30 80 / 45%)')],
  brick: [256, 256, texBrick],
  win: [64, 96, texWin(), { clamp: true }],
  'who:': (key) => {
    // The key "3.1" becomes window 3 and frame 1, the second picture of the neighbour with the
    // pipe.
    const [index, frame] = key.split('.').map(Number) as [number, number];
    // A number outside the list fails here at once, because a frame is read from undefined. The
    // answers below are more lenient: an unknown one would give a window without a figure.
    return [200, 300, texWin(windows[index]![frame as 0 | 1], rooms[index]), { clamp: true }];
  },
  'answer:': (index) => [200, 300, texWin(answers[index]!, rooms[Number(index)]), { clamp: true }],
  'last:': (state) => [200, 300, texWin(sleepless[state]!, ['#fff0c0', '#ffb050']), { clamp: true }],
  'word:': (word) => [
    64,
    64,
    (pen, w, h) => letters(pen, word, w / 2, h / 2, h * 0.8, '#efe6ff', { outline: '#3a2c5c', outlineWidth: 8 }),
    { clamp: true },
  ],
  purple: [64, 128, texPurple, { clamp: true }],
  spark: [64, 64, texSpark, { clamp: true }],
  title: [1090, 260, texTitle, { clamp: true }],
  sky: [512, 256, texSky],
  moon: [128, 128, texMoon, { clamp: true }],
  floor: [512, 512, texFloor, { clamp: true }],
  cobbles: [256, 256, texCobbles],
  dial: [512, 512, texDial, { clamp: true }],
};
