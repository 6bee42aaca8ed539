// What covers the montage's sets: toy bricks, studs, boards, ground. All of it repeats.
import { specks, stains } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { arc, coinFace, course, ellipse, ground, type Painters, polygon } from './paint.ts';

/**
 * The order matters: `rainbow` walks through all seven colours, while `stripes` uses only the
 * first six.
 */
const toys = ['#d8262a', '#f06a1a', '#f6c81a', '#3cb832', '#2a8ad8', '#6a3ab8', '#d83a9a'] as const;

/** A plate of pyramids, lit from above. */
const studs =
  (base: string, light: string, dark: string): TexturePainter =>
  (pen, w, h) => {
    // The base colour stays visible in the left and right faces of each pyramid, since only the
    // upper and lower faces are painted over it.
    ground(pen, w, h, base);
    const side = w / 8;
    // Stopping half a pixel early keeps rounding in the repeated additions from starting a ninth
    // column. The cells are squares of an eighth of the width, so the rows come out whole only if
    // the height is a multiple of that.
    for (let x = 0; x < w - 0.5; x += side) {
      for (let y = 0; y < h - 0.5; y += side) {
        const middle = [x + side / 2, y + side / 2] as const;
        polygon(pen, [[x, y], [x + side, y], middle], light);
        polygon(pen, [[x, y + side], [x + side, y + side], middle], dark);
      }
    }
  };

/**
 * Returns a painter that divides the height into `count` equal bands and runs the whole colour
 * course again in each. The dark end of one band meets the light start of the next, and that jump
 * reads as the edge of a board.
 */
const slats = (colours: readonly (readonly [number, string])[], count: number): TexturePainter =>
  function paintSlats(pen, w, h) {
    for (let slat = 0; slat < count; slat++) {
      const y = (slat * h) / count;
      pen.fillStyle = course(pen, [0, y, 0, y + h / count], colours);
      pen.fillRect(0, y, w, h / count);
    }
  };

/** Blades in three greens over a ground of stains. */
const lawn =
  (base: string, colours: readonly string[], seed: number): TexturePainter =>
  (pen, w, h) => {
    // The stains and the blades draw from the same generator, so changing the number of stains
    // also moves every blade.
    const g = rand(seed);
    ground(pen, w, h, base);
    stains(pen, w, h, g, { count: 26, colours, radius: [w * 0.06, w * 0.18], alpha: 0.32 });
    for (let blade = 0; blade < 900; blade++) {
      // Each blade is a thin upright bar, 1 to 2 pixels wide and 3 to 9 tall, with an alpha
      // between 0.25 and 0.65, so that the stains still show through.
      pen.globalAlpha = 0.25 + 0.4 * g();
      pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
      pen.fillRect(g() * w, g() * h, 1 + g(), 3 + 6 * g());
    }
    // The alpha belongs to the pen and not to the blade, so it has to be put back or whatever is
    // painted next with this pen would be half transparent.
    pen.globalAlpha = 1;
  };

/**
 * The order of painting is the order of depth: ground, stains, craters, and then the face, which
 * must come last so that no crater lies over an eye.
 */
const moonFace: TexturePainter = (pen, w, h) => {
  const g = rand(8);
  ground(pen, w, h, '#d8a860');
  stains(pen, w, h, g, {
    count: 40,
    colours: ['#b8843c', '#ecc888', '#a06a30'],
    radius: [w * 0.02, w * 0.09],
    alpha: 0.5,
  });
  for (let crater = 0; crater < 22; crater++) {
    const [x, y, radius] = [g() * w, g() * h, w * (0.008 + 0.026 * g())];
    ellipse(pen, x, y, radius, radius, 'rgba(110,70,30,0.55)');
    // The lighter floor is smaller and moved right and down just far enough to touch the crater's
    // edge there (0.18 + 0.82 = 1). What is left of the dark ellipse is a crescent at the upper
    // left, which gives the depth.
    ellipse(pen, x + radius * 0.18, y + radius * 0.22, radius * 0.82, radius * 0.78, 'rgba(236,196,130,0.8)');
  }
  // It looks past whoever plays to it, and has somewhere else to be.
  for (const side of [-1, 1]) {
    const x = w / 2 + side * 0.07 * w;
    ellipse(pen, x, 0.4 * h, 0.042 * w, 0.062 * h, '#fff6dc');
    // Both pupils are moved to the same side, not mirrored by `side`, and that makes the glance go
    // sideways instead of crossing the eyes.
    ellipse(pen, x + 0.02 * w, 0.385 * h, 0.016 * w, 0.026 * h, '#2a1608');
    pen.fillStyle = '#b07a38';
    // The lid reaches down to 0.372 of the height. The eye begins at 0.338 and the pupil at 0.359,
    // so the lid cuts off the top of both and the look turns weary. It has to be painted after
    // them.
    pen.fillRect(x - 0.046 * w, 0.326 * h, 0.092 * w, 0.046 * h);
  }
  // With y pointing down, the angles from 1.2 to 1.8 times pi pass over the top of the circle, so
  // the corners of the mouth hang.
  arc(pen, w / 2, 0.74 * h, 0.06 * w, 1.2 * Math.PI, 1.8 * Math.PI, '#5a3212', 0.012 * w);
};

/**
 * Four house fronts, each a quarter of the width, are painted from the top down: two storeys of
 * windows, the sign, the awning, then shop window and door. `colours` and `signs` are matched by
 * index and must stay the same length.
 */
const shops: TexturePainter = (pen, w, h) => {
  const colours = ['#b8684a', '#d8b070', '#7a9a8a', '#8a6a9a'] as const;
  const signs = ['NUTS', 'HATS', 'BOLTS', 'SOUP'] as const;
  colours.forEach((colour, at) => {
    const x = (at * w) / 4;
    pen.fillStyle = colour;
    pen.fillRect(x, 0, w / 4, h);
    pen.fillStyle = 'rgba(0,0,0,0.25)';
    pen.fillRect(x, 0, w * 0.006, h);
    for (let storey = 0; storey < 2; storey++) {
      for (let window = 0; window < 2; window++) {
        const [left, top] = [x + w * (0.035 + 0.1 * window), h * (0.08 + 0.22 * storey)];
        pen.fillStyle = '#f0e8d8';
        pen.fillRect(left - 3, top - 3, w * 0.07 + 6, h * 0.14 + 6);
        // A window is lit when the sum divides by 3. The first house gets one lit window, at the
        // upper left, and the third gets two, so the row looks irregular without any random
        // numbers.
        pen.fillStyle = (at + window + storey) % 3 ? '#3a4a5a' : '#f2c870';
        pen.fillRect(left, top, w * 0.07, h * 0.14);
      }
    }
    pen.fillStyle = '#2a2420';
    pen.fillRect(x + w * 0.02, h * 0.54, w * 0.21, h * 0.1);
    pen.fillStyle = '#f6e8c8';
    pen.font = `900 ${h * 0.075}px Arial, sans-serif`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillText(signs[at]!, x + w * 0.125, h * 0.594);
    // Six strips of 0.035 make 0.21 of the width, exactly as wide as the sign above them. Change
    // the two together.
    for (let strip = 0; strip < 6; strip++) {
      pen.fillStyle = strip % 2 ? '#f4efe4' : '#c83a30';
      pen.fillRect(x + w * (0.02 + 0.035 * strip), h * 0.66, w * 0.035, h * 0.06);
    }
    pen.fillStyle = '#28323a';
    pen.fillRect(x + w * 0.03, h * 0.74, w * 0.1, h * 0.2);
    pen.fillStyle = '#4a2e1c';
    pen.fillRect(x + w * 0.155, h * 0.74, w * 0.06, h * 0.26);
  });
};

/**
 * The keys are the names of the surfaces, and each value paints one whole picture of `w` by `h`.
 * Those with random detail make their own generator from a fixed seed, so every painting of the
 * same size comes out alike.
 */
export const surfaces: Painters = {
  rainbow(pen, w, h) {
    const side = w / 8;
    for (let row = 0; row * side < h - 0.5; row++) {
      for (let column = 0; column < 8; column++) {
        const [x, y] = [column * side, row * side];
        pen.fillStyle = '#121212';
        pen.fillRect(x, y, side, side);
        // Two neighbouring columns share a colour, and each row moves on by one, which makes the
        // colours run in diagonal steps. Row 3, column 5 gives (3 + 2) % 7, the sixth colour.
        pen.fillStyle = toys[(row + Math.floor(column / 2)) % 7]!;
        pen.fillRect(x + 0.08 * side, y + 0.08 * side, 0.84 * side, 0.84 * side);
        pen.fillStyle = 'rgba(255,255,255,0.25)';
        pen.fillRect(x + 0.08 * side, y + 0.08 * side, 0.84 * side, 0.18 * side);
      }
    }
  },
  stripes(pen, w, h) {
    const high = h / 24;
    for (let row = 0; row < 24; row++) {
      // Four rows share a colour, and 24 rows make six groups, so the colours go round exactly
      // once over the height.
      pen.fillStyle = toys[Math.floor(row / 4) % 6]!;
      // The extra pixel covers the hairline gap that a fractional row height would leave. The next
      // row paints over whatever is too much.
      pen.fillRect(0, row * high, w, high + 1);
      for (let x = 0; x < w; x += 1.6 * high) {
        pen.fillStyle = 'rgba(0,0,0,0.25)';
        pen.fillRect(x, row * high, 1.5, high);
        pen.fillStyle = 'rgba(255,255,255,0.18)';
        pen.fillRect(x + 2, row * high + 1, 1.2 * high, 0.3 * high);
      }
    }
  },
  redStuds: studs('#c8281e', '#e8584a', '#8a1810'),
  blueStuds: studs('#2a5ac8', '#5a8ae8', '#18388a'),
  darkStuds: studs('#34343c', '#50505a', '#1c1c22'),
  garage(pen, w, h) {
    ground(pen, w, h, '#5a6470');
    slats(
      [
        [0, '#7a8692'],
        [0.7, '#56606c'],
        [1, '#3a424c'],
      ],
      4,
    )(pen, w, h);
  },
  shutterWood: slats(
    [
      [0, '#8a6a4a'],
      [0.7, '#6a4e34'],
      [1, '#3a2a1c'],
    ],
    10,
  ),
  planks(pen, w, h) {
    const g = rand(21);
    for (let plank = 0; plank < 8; plank++) {
      const x = (plank * w) / 8;
      // The brightness lies between 0.75 and 1.05, so the largest channel reaches about 128 and
      // nothing is cut off at 255.
      const v = 0.75 + 0.3 * g();
      pen.fillStyle = `rgb(${Math.floor(122 * v)},${Math.floor(92 * v)},${Math.floor(62 * v)})`;
      // Each plank is a pixel too wide to close the seam to the next one, which then covers that
      // pixel with its own dark edge.
      pen.fillRect(x, 0, w / 8 + 1, h);
      pen.fillStyle = 'rgba(30,20,10,0.6)';
      pen.fillRect(x, 0, 2, h);
      pen.fillStyle = 'rgba(40,26,14,0.25)';
      for (let mark = 0; mark < 6; mark++) pen.fillRect(x + (g() * w) / 8, g() * h, 1, 0.2 * h);
    }
  },
  gravel(pen, w, h) {
    const g = rand(33);
    ground(pen, w, h, '#8c7c60');
    for (let speck = 0; speck < 900; speck++) {
      // At the top of the range, 1.2, the red channel is 180, still well within bounds, so the
      // specks vary in brightness but keep their hue.
      const v = 0.6 + 0.6 * g();
      pen.fillStyle = `rgba(${150 * v},${132 * v},${100 * v},0.8)`;
      pen.fillRect(g() * w, g() * h, 1 + 3 * g(), 1 + 2 * g());
    }
  },
  blueTiles(pen, w, h) {
    ground(pen, w, h, '#0a1a5a');
    for (let x = 0; x < 4; x++) {
      for (let y = 0; y < 4; y++) {
        // A tile keeps 3 pixels clear on each side, so the joints are 6 wide, also where one copy
        // of the picture meets the next.
        const [left, top, wide, high] = [(x * w) / 4 + 3, (y * h) / 4 + 3, w / 4 - 6, h / 4 - 6];
        pen.fillStyle = course(
          pen,
          [left, top, left + wide, top + high],
          [
            [0, '#3a6ae8'],
            [1, '#1a3ab8'],
          ],
        );
        pen.fillRect(left, top, wide, high);
      }
    }
  },
  skyline(pen, w, h) {
    pen.fillStyle = course(
      pen,
      [0, 0, 0, h],
      [
        [0, '#0a0e16'],
        [1, '#2a3440'],
      ],
    );
    pen.fillRect(0, 0, w, h);
    const g = rand(23);
    // The step depends on the house just drawn and is therefore made at the end of the body. The
    // last house may run past the right edge and is cut off there.
    for (let x = 0; x < w; ) {
      const [wide, tall] = [20 + 50 * g(), h * (0.3 + 0.55 * g())];
      pen.fillStyle = '#06080c';
      pen.fillRect(x, h - tall, wide, tall);
      pen.fillStyle = 'rgba(255,220,150,0.7)';
      // Every possible window takes a random number, lit or not, and about three in ten light up.
      // The number of windows depends on the height, so a picture of another size gets other
      // houses too and not merely a scaled skyline.
      for (let column = x + 4; column < x + wide - 4; column += 8)
        for (let row = h - tall + 6; row < h - 6; row += 9) if (g() < 0.3) pen.fillRect(column, row, 3, 4);
      x += wide + 2;
    }
  },
  spiral(pen, w, h) {
    ground(pen, w, h, '#3aa82a');
    pen.strokeStyle = '#1a5a14';
    pen.lineWidth = 3;
    for (const [x, y] of [
      [0.25, 0.3],
      [0.75, 0.3],
      [0.25, 0.8],
      [0.75, 0.8],
    ] as const) {
      pen.beginPath();
      // The radius grows evenly with the angle. After six turns it is about 0.234 of the width,
      // just under the 0.25 from a centre to the middle line, so spirals side by side don't touch.
      for (let a = 0; a <= 12 * Math.PI; a += 0.15)
        pen.lineTo(x * w + 0.0062 * w * a * Math.cos(a), y * h + 0.0062 * w * a * Math.sin(a));
      pen.stroke();
    }
  },
  zigzag(pen, w, h) {
    ground(pen, w, h, '#e8e2c4');
    // The lower triangles point up to 0.45 of the height and the upper ones down to 0.3, which
    // leaves an unbroken pale band between the two rows of tips.
    for (let column = 0; column < 8; column++) {
      const [x, side] = [(column * w) / 8, w / 8];
      polygon(
        pen,
        [
          [x, h],
          [x + side, h],
          [x + side / 2, 0.45 * h],
        ],
        '#8ab85a',
      );
      polygon(
        pen,
        [
          [x, 0],
          [x + side, 0],
          [x + side / 2, 0.3 * h],
        ],
        '#8ab85a',
      );
    }
  },
  pinkZig(pen, w, h) {
    ground(pen, w, h, '#e86aa8');
    // Here the tips reach the upper edge, so the ground shows as equally large triangles pointing
    // down.
    for (let column = 0; column < 8; column++) {
      const [x, side] = [(column * w) / 8, w / 8];
      polygon(
        pen,
        [
          [x, h],
          [x + side, h],
          [x + side / 2, 0],
        ],
        '#b83a7a',
      );
    }
  },
  brick(pen, w, h) {
    ground(pen, w, h, '#3a1810');
    for (let row = 0; row < 8; row++) {
      // Odd rows are shifted by half a brick. Starting at -1 puts a brick at -w / 8 there, whose
      // visible half fills what would otherwise be a gap at the left edge.
      for (let column = -1; column <= 4; column++) {
        pen.fillStyle = (column + row) % 3 === 0 ? '#b02e22' : '#c8382a';
        const x = ((column + (row % 2) / 2) * w) / 4;
        pen.fillRect(x + 2, (row * h) / 8 + 2, w / 4 - 4, h / 8 - 4);
      }
    }
  },
  grass: lawn('#5c9a3c', ['#4a8430', '#76b450', '#8cc45e'], 3),
  grassDark: lawn('#3c6a38', ['#2c5230', '#4c8044', '#5a9050'], 4),
  sand(pen, w, h) {
    const g = rand(6);
    ground(pen, w, h, '#c8a878');
    stains(pen, w, h, g, {
      count: 30,
      colours: ['#b8946a', '#dcc094', '#a8845a'],
      radius: [w * 0.05, w * 0.16],
      alpha: 0.4,
    });
    // The specks come after the stains so that the grain lies over the patches as well.
    specks(pen, w, h, g, { count: 2400, alpha: 0.4, size: 2 });
  },
  hills(pen, w, h) {
    pen.fillStyle = course(
      pen,
      [0, 0, 0, h],
      [
        [0, '#6ab4ec'],
        [1, '#d8f0fa'],
      ],
    );
    pen.fillRect(0, 0, w, h);
    // The rows hold base line, height, number of humps and colour, from far to near. Each is
    // filled down to the lower edge, so the nearer ones must come later to cover the feet of those
    // behind.
    const rows = [
      [0.46, 0.16, 2, '#9ad07a'],
      [0.62, 0.14, 3, '#6cb450'],
      [0.8, 0.1, 4, '#4a9438'],
    ] as const;
    for (const [y, high, waves, colour] of rows) {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.moveTo(0, h);
      // The absolute sine gives round humps with sharp dips between them, and it repeats every pi.
      // A whole number of `waves` therefore ends at the height where it began, and the two side
      // edges fit together. The `y * 5` only shifts the rows against each other.
      for (let x = 0; x <= w; x += w / 64)
        pen.lineTo(x, h * (y - high * Math.abs(Math.sin((x / w) * waves * Math.PI + y * 5))));
      pen.lineTo(w, h);
      pen.fill();
    }
  },
  coins(pen, w, h) {
    ground(pen, w, h, '#3a8ad8');
    for (let row = 0; row < 4; row++) {
      pen.save();
      // Odd rows move left by half a spacing, which puts one coin centre at 0 and another at `w`;
      // the two halves join when the picture repeats. Saving and restoring the pen keeps the shift
      // from adding up from row to row.
      pen.translate(row % 2 ? -w / 8 : 0, 0);
      for (let column = 0; column < 6; column++)
        coinFace(pen, (column + 0.5) * (w / 4), (row + 0.5) * (h / 4), w * 0.085, '#f6d24a');
      pen.restore();
    }
  },
  moonFace,
  marble(pen, w, h) {
    const g = rand(12);
    ground(pen, w, h, '#d8d2c8');
    stains(pen, w, h, g, { count: 20, colours: ['#c4bcb0', '#ece8e0'], radius: [w * 0.08, w * 0.2], alpha: 0.5 });
    for (let vein = 0; vein < 14; vein++) {
      pen.strokeStyle = `rgba(120,108,96,${0.15 + 0.2 * g()})`;
      pen.lineWidth = 1 + 2 * g();
      let [x, y] = [g() * w, 0];
      pen.beginPath();
      // A vein goes down in twelfths of the height and strays sideways by up to 0.06 of the width
      // at each step, which gives a crooked line that never turns back up.
      for (; y <= h; y += h / 12) {
        pen.lineTo(x, y);
        x += (g() - 0.5) * w * 0.12;
      }
      pen.stroke();
    }
    pen.strokeStyle = 'rgba(90,80,70,0.5)';
    pen.lineWidth = 2;
    // The line is centred on the border, so only its inner pixel is visible. Two copies side by
    // side make up the full 2 pixels, which look like the joint between slabs.
    pen.strokeRect(0, 0, w, h);
  },
  shops,
};
