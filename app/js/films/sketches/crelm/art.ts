// Backdrops, papers and signs. Places are shares of the canvas; the same size always gives the same picture.
import { gradient, type Pen } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { blobs, fill, land, noise, oval, pick, soft, text } from './brush.ts';
import { belongings, scenery } from './scenery.ts';

/**
 * Also the ground under the digits below, so a change here shows there too.
 */
function granite(pen: Pen, w: number, h: number): void {
  const g = rand(79);
  fill(pen, '#16181c', 0, 0, w, h);
  for (let at = 0; at < 9000; at++) {
    const grey = Math.round(30 + 90 * g());
    // Grey goes from 30 to 120, so the 8 added for a bluish tone cannot leave the range of a
    // colour.
    pen.fillStyle = `rgba(${grey},${grey},${grey + 8},${0.4 + 0.5 * g()})`;
    const [x, y] = [g() * w, g() * h];
    pen.fillRect(x, y, 1 + 3 * g(), 1 + 3 * g());
  }
}

/** Backdrops by the keys that the sets ask for. */
export const BG: Readonly<Record<string, TexturePainter>> = {
  desert(pen, w, h) {
    const g = rand(5);
    gradient(pen, w, h, [
      [0, '#b8b4aa'],
      [0.38, '#d8cdb4'],
      [0.46, '#d2b48a'],
      [1, '#c89a64'],
    ]);
    // The tops lie between 0.37 and 0.45 of the height, above the 0.46 where the land ends, so the
    // ridge never breaks off.
    const hills = Array.from({ length: 21 }, (_, at) => 0.42 - 0.03 * Math.sin(1.3 * at) - 0.02 * g());
    land(pen, 'rgba(150,140,130,0.55)', w, h, hills, 0.46);
    // The A in a colour keeps the place for the opacity, which is the last number of the call.
    blobs(pen, [w, h], g, 160, [0, 0.47, 1, 1], [4, 16], ['rgba(120,90,60,A)', 'rgba(230,200,150,A)'], 0.35);
    // Draws on from the same g, so another number of blobs above would also move these.
    blobs(pen, [w, h], g, 40, [0, 0.45, 1, 0.52], [3, 8], ['rgba(90,90,60,A)'], 0.5);
  },
  darkBokeh(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#1a1814'],
      [1, '#2a241c'],
    ]);
    // Sizes here are shares of the width, so the blur looks alike on any canvas.
    blobs(
      pen,
      [w, h],
      rand(13),
      18,
      [0, 0, 1, 1],
      [0.04 * w, 0.1 * w],
      ['rgba(140,120,80,A)', 'rgba(90,80,60,A)'],
      0.45,
    );
    soft(pen, 0.25 * w, 0.4 * h, 0.08 * w, 0.35 * h, 'rgba(200,190,160,A)', 0.4);
    soft(pen, 0.82 * w, 0.55 * h, 0.08 * w, 0.25 * h, 'rgba(200,190,160,A)', 0.35);
  },
  treesRoad(pen, w, h) {
    const g = rand(21);
    gradient(pen, w, h, [
      [0, '#c8c6b8'],
      [0.35, '#a8ae98'],
      [0.62, '#7a8a5a'],
      [0.7, '#9a9890'],
      [1, '#8a8478'],
    ]);
    const leaves = ['rgba(60,80,40,A)', 'rgba(90,110,60,A)', 'rgba(40,55,30,A)'];
    blobs(pen, [w, h], g, 90, [0, 0.05, 1, 0.62], [0.03 * w, 0.08 * w], leaves, 0.7);
    // Trunks are drawn over the leaves and end between 0.65 and 0.8 of the height.
    for (let at = 0; at < 14; at++) {
      const x = g() * w;
      fill(pen, 'rgba(60,50,40,0.5)', x, (0.35 + 0.15 * g()) * h, 0.006 * w, 0.3 * h);
    }
    // Comes last to cover what reaches below 0.7, so that the trunks seem to stand behind the
    // road.
    fill(pen, 'rgba(110,108,104,0.9)', 0, 0.7 * h, w, 0.3 * h);
  },
  officeWall(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#3a2c20'],
      [0.5, '#4a3828'],
      [1, '#2a2018'],
    ]);
    // The centres are shares of the canvas but the frames are 60 by 44 pixels, so on a larger
    // canvas they hang smaller and farther apart.
    for (const [cx, cy] of [
      [0.12, 0.3],
      [0.32, 0.26],
      [0.86, 0.3],
    ] as const) {
      const [x, y] = [cx * w, cy * h];
      fill(pen, '#1a1410', x - 30, y - 22, 60, 44);
      // Six pixels less on each side than the dark one beneath, which leaves the frame.
      fill(pen, '#d8ccb0', x - 24, y - 16, 48, 32);
      for (let row = 0; row < 4; row++) fill(pen, 'rgba(80,60,40,0.6)', x - 18, y - 10 + row * 6, 36, 2);
    }
    // Has a generator of its own, so the grain does not depend on what is drawn before it.
    noise(pen, rand(29), w, h, 1500, 0.08, 2);
  },
  parchment(pen, w, h) {
    const g = rand(31);
    gradient(pen, w, h, [
      [0, '#a8783a'],
      [0.5, '#c89a52'],
      [1, '#9a6a30'],
    ]);
    blobs(pen, [w, h], g, 50, [0, 0, 1, 1], [20, 60], ['rgba(120,70,20,A)', 'rgba(230,190,120,A)'], 0.25);
    text(pen, 'We the People', 0.62 * w, 0.4 * h, 0.1 * h, 'rgba(60,30,10,0.85)', {
      font: 'Georgia, serif',
      weight: 'italic bold',
    });
    // Rows of dashes stand for the writing, from 0.5 to about 0.96 of the height, below the
    // heading.
    for (let row = 0; row < 22; row++) {
      for (let x = 0.08 * w; x < 0.92 * w; ) {
        fill(pen, 'rgba(70,40,15,0.45)', x, (0.5 + row * 0.022) * h, 3 + 9 * g(), 2);
        // The step is drawn apart from the length of the dash, so some dashes run into each other.
        // It is at least 6, which brings the loop to its end.
        x += 6 + 14 * g();
      }
    }
  },
  labFloor(pen, w, h) {
    fill(pen, '#8a2a2a', 0, 0, w, h);
    blobs(pen, [w, h], rand(37), 60, [0, 0, 1, 1], [10, 50], ['rgba(160,60,60,A)', 'rgba(90,20,20,A)'], 0.35);
    // Lines at 0, 1/4, 1/2 and 3/4 but none at the far edge: laid side by side, two sheets share
    // one line at the seam.
    for (let at = 0; at < 4; at++) {
      fill(pen, 'rgba(60,10,10,0.6)', (at / 4) * w, 0, 2, h);
      fill(pen, 'rgba(60,10,10,0.6)', 0, (at / 4) * h, w, 2);
    }
  },
  gravel(pen, w, h) {
    const g = rand(41);
    fill(pen, '#9a948a', 0, 0, w, h);
    for (let at = 0; at < 3000; at++) {
      const c = Math.round(90 + 120 * g());
      // The draws are taken in this order before the call; the angle comes last.
      const [x, y, rx, ry] = [g() * w, g() * h, 1 + 3 * g(), 1 + 2 * g()];
      oval(pen, `rgb(${c},${c - 6},${c - 14})`, x, y, rx, ry, g() * Math.PI);
    }
  },
  // Paints no ground, so whatever the canvas held shows between the leaves and above them.
  bushes(pen, w, h) {
    const g = rand(43);
    for (let at = 0; at < 260; at++) {
      const [x, y] = [g() * w, (0.25 + 0.75 * g()) * h];
      const colour = pick(g, ['#3a5a2a', '#4e7038', '#2a4420', '#6a8a48']);
      const [rx, ry] = [6 + 14 * g(), 5 + 10 * g()];
      oval(pen, colour, x, y, rx, ry, g() * Math.PI);
    }
  },
  suburb(pen, w, h) {
    const g = rand(53);
    gradient(pen, w, h, [
      [0, '#d8e6ee'],
      [0.5, '#c8d4d0'],
      [1, '#a8a088'],
    ]);
    for (let at = 0; at < 6; at++) {
      const x = g() * w;
      // The three wall colours take turns. A house that starts near the right edge is cut off
      // there, and a later one covers an earlier one.
      fill(pen, ['#d8c8b0', '#e8dcc8', '#c8b8a0'][at % 3]!, x, 0.45 * h, 0.18 * w, 0.3 * h);
      // Six pixels wider than the wall on each side and a little over its top, so no gap shows
      // under the roof.
      fill(pen, 'rgba(120,90,70,0.8)', x - 6, 0.42 * h, 0.18 * w + 12, 0.05 * h);
    }
    blobs(pen, [w, h], g, 40, [0, 0.2, 1, 0.6], [10, 30], ['rgba(70,100,50,A)', 'rgba(110,130,70,A)'], 0.6);
  },
  hills(pen, w, h) {
    const g = rand(59);
    gradient(pen, w, h, [
      [0, '#c8d8e0'],
      [0.4, '#a8b8b0'],
      [1, '#6a7850'],
    ]);
    // The ridge stays between 0.34 and 0.54 of the height, and the land is filled from there to
    // the bottom.
    const top = Array.from({ length: 25 }, (_, at) => 0.42 + 0.08 * Math.sin(0.7 * at) + 0.04 * g());
    land(pen, '#7a8a5e', w, h, top, 1);
    const grass = ['rgba(60,80,40,A)', 'rgba(110,120,70,A)', 'rgba(140,140,100,A)'];
    blobs(pen, [w, h], g, 160, [0, 0.45, 1, 1], [6, 22], grass, 0.55);
  },
  bookshelf(pen, w, h) {
    const g = rand(61);
    fill(pen, '#3a2a1e', 0, 0, w, h);
    for (let shelf = 0; shelf < 5; shelf++) {
      // Leaves 8 pixels above the tallest book and 6 below for the board.
      const [y0, y1] = [(shelf * h) / 5 + 8, ((shelf + 1) * h) / 5 - 6];
      for (let x = 4; x < w - 4; ) {
        const width = 6 + 14 * g();
        const colour = pick(g, ['#6a3a2a', '#2a4a6a', '#8a7a5a', '#4a5a3a', '#a89a7a', '#2a2a3a', '#d8d0c0']);
        const top = y0 + 10 * g();
        // Top and height are drawn separately, so the books differ at the head and at the foot.
        // One pixel less than the width leaves a dark line between neighbours.
        fill(pen, colour, x, top, width - 1, y1 - y0 - 10 * g());
        x += width;
      }
      // After the books, because a foot can come lower than y1, where the board begins.
      fill(pen, '#5a4030', 0, y1, w, 6);
    }
  },
  redBokeh(pen, w, h) {
    const g = rand(67);
    fill(pen, '#1a0806', 0, 0, w, h);
    const lights = ['rgba(230,80,40,0.55)', 'rgba(250,150,90,0.5)', 'rgba(180,40,30,0.5)', 'rgba(255,200,150,0.4)'];
    for (let at = 0; at < 60; at++) {
      // Radius and colour are drawn before the place; another order would give another picture.
      const radius = 6 + 22 * g();
      const colour = pick(g, lights);
      // The factor 0.8 keeps the middles of the lights out of the lowest fifth.
      oval(pen, colour, g() * w, 0.8 * g() * h, radius, radius);
    }
  },
  hospital(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#c8c4b8'],
      [1, '#b0aca0'],
    ]);
    fill(pen, '#e8e4da', 0.55 * w, 0.12 * h, 0.08 * w, 0.12 * h);
    fill(pen, '#e8e4da', 0.7 * w, 0.12 * h, 0.06 * w, 0.12 * h);
    // Each lies within one of the two pale plates: 0.58 in the one from 0.55 to 0.63, 0.72 in the
    // one from 0.7 to 0.76.
    for (const x of [0.58, 0.72]) fill(pen, '#7a7a72', x * w, 0.15 * h, 0.02 * w, 0.06 * h);
    fill(pen, '#a8a498', 0.1 * w, 0.05 * h, 0.3 * w, 0.08 * h);
  },
  warehouse(pen, w, h) {
    const g = rand(73);
    fill(pen, '#1a1c20', 0, 0, w, h);
    for (let storey = 0; storey < 6; storey++) {
      const [top, foot] = [(storey * h) / 6, ((storey + 1) * h) / 6];
      fill(pen, '#c86a1a', 0, foot - 5, w, 5);
      for (let x = 4; x < w; x += 22) {
        // About a quarter of the places stay empty. The step is in the head of the loop, so
        // skipping still moves on.
        if (g() < 0.25) continue;
        // A box ends 3 pixels above the beam. With a height of 512 a storey has about 85 pixels
        // and a box about 67.
        fill(pen, g() < 0.6 ? '#2a5aa8' : '#d8d4c8', x, top + 10, 18, foot - top - 18);
      }
    }
    // The uprights come last and stand in front of boxes and beams.
    for (let at = 0; at < 5; at++) fill(pen, '#2a3a2a', at * 0.2 * w, 0, 8, h);
  },
  granite,
  basket(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#0a1a3a'],
      [0.3, '#2a5ab8'],
      [1, '#1a3a8a'],
    ]);
    // Seven dark figures at equal distances, from 0.08 to 0.95 of the width, all leaning the same
    // way.
    for (let at = 0; at < 7; at++) oval(pen, '#071230', (0.08 + 0.145 * at) * w, 0.62 * h, 0.028 * w, 0.24 * h, -0.12);
  },
  oldRoom(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#d8d8d4'],
      [1, '#c8c6c0'],
    ]);
    for (const [x, y] of [
      [0.12, 0.3],
      [0.2, 0.55],
      [0.3, 0.35],
    ] as const) {
      // A pale sheet with a small blue mark near its upper left corner; the mark keeps its 6
      // pixels whatever the size of the sheet.
      fill(pen, '#f4f4f0', x * w, y * h, 0.06 * w, 0.18 * h);
      fill(pen, '#4a6ab8', (x + 0.02) * w, y * h + 4, 6, 6);
    }
    fill(pen, '#b8b6b0', 0.45 * w, 0, 4, h);
  },
  rvWall(pen, w, h) {
    const g = rand(89);
    gradient(pen, w, h, [
      [0, '#4a3018'],
      [1, '#2a1a0e'],
    ]);
    // A line every 18 pixels, each of its own strength between 0.2 and 0.4, so that the boards do
    // not look printed.
    for (let x = 0; x < w; x += 18) fill(pen, `rgba(120, 80, 40, ${0.2 + 0.2 * g()})`, x, 0, 2, h);
    soft(pen, 0.7 * w, 0.4 * h, 0.2 * w, 0.3 * h, 'rgba(220,180,120,A)', 0.4);
  },
  roundRoom(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#3a2e1e'],
      [1, '#2a2014'],
    ]);
    for (const [x, y] of [
      [0.3, 0.25],
      [0.55, 0.3],
      [0.8, 0.22],
    ] as const) {
      // The glow goes first and the bright core over it, which keeps the edge of the lamp sharp.
      soft(pen, x * w, y * h, 0.09 * w, 0.09 * w, 'rgba(255,240,200,A)', 0.95);
      oval(pen, 'rgba(255,250,235,0.95)', x * w, y * h, 0.04 * w, 0.04 * w);
    }
    // Stands from 0.66 to 0.71, between the second lamp and the third.
    fill(pen, 'rgba(120,90,60,0.6)', 0.66 * w, 0, 0.05 * w, h);
  },
  tentLab(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#2a2620'],
      [1, '#1a1814'],
    ]);
    // Nine strips 0.025 wide at steps of 0.04 leave dark gaps between them; the glow then lies
    // over their upper part.
    for (let at = 0; at < 9; at++)
      fill(pen, ['#c86a2a', '#e8a050', '#b84a1a'][at % 3]!, (0.42 + 0.04 * at) * w, 0.36 * h, 0.025 * w, 0.12 * h);
    soft(pen, 0.6 * w, 0.35 * h, 0.2 * w, 0.08 * h, 'rgba(255,210,150,A)', 0.6);
    noise(pen, rand(97), w, h, 600, 0.1, 3);
  },
};

/** A sheet that somebody has written over in a hurry. */
function paper(pen: Pen, w: number, h: number): void {
  const g = rand(101);
  fill(pen, '#f2f0ea', 0, 0, w, h);
  pen.strokeStyle = 'rgba(40,50,90,0.65)';
  pen.lineWidth = 1.4;
  for (let row = 0; row < 14; row++) {
    // The 30 taken off the height keep the first row 18 pixels from the top and the last clear of
    // the bottom.
    const y = 18 + (row * (h - 30)) / 14;
    let x = 14 + 10 * g();
    pen.beginPath();
    pen.moveTo(x, y);
    // The limit is drawn anew before every step, so lines end raggedly. On a sheet 500 wide none
    // stops before 300, and none goes on once it is past 450.
    while (x < w * (0.6 + 0.3 * g())) {
      x += 4 + 6 * g();
      pen.lineTo(x, y + 4 * g() - 2);
    }
    pen.stroke();
  }
}

/** The lawyer's window. Whoever stands in the car park reads it, whoever sits inside sees it turned. */
function decal(pen: Pen, w: number, h: number): void {
  // Places, sizes and spacing are shares of the height. A spacing of 0 adds no such option at all,
  // because spreading 0 adds nothing.
  const line = (string: string, y: number, size: number, spacing: number) =>
    text(pen, string, w / 2, y * h, size * h, '#101012', {
      font: '"Arial Black", Arial, sans-serif',
      mirror: true,
      ...(spacing && { spacing: spacing * h }),
    });
  line('KELBRANT', 0.3, 0.2, 0.02);
  line('ATTORNEY AT LAW', 0.58, 0.13, 0.015);
  line('(505) 555-0149', 0.82, 0.11, 0);
}

function digits(pen: Pen, w: number, h: number): void {
  // Has to be first, since it fills the whole canvas.
  granite(pen, w, h);
  ['0', '0', '9'].forEach((digit, at) => {
    // The middles are 0.07 of the width apart and a plate is 0.052 wide, so the stone shows
    // between them.
    const x = (0.4 + 0.07 * at) * w;
    const plate = (colour: string, across: number, high: number) =>
      fill(pen, colour, x - (across * w) / 2, (0.5 - high / 2) * h, across * w, high * h);
    plate('#5a4a24', 0.052, 0.22);
    // Smaller than the dark plate below it, which remains as a rim.
    plate('#c8a850', 0.044, 0.19);
    text(pen, digit, x, 0.505 * h, 0.16 * h, '#3a2a10', { font: 'Georgia, serif' });
  });
  // Grain over everything, so that plates and digits look as worn as the stone.
  noise(pen, rand(103), w, h, 600, 0.15, 2);
}

/** What the young one wears. */
function chest(pen: Pen, w: number, h: number): void {
  fill(pen, '#1c1e1c', 0, 0, w, h);
  pen.strokeStyle = '#4ac83a';
  pen.lineWidth = 0.03 * w;
  pen.beginPath();
  // Both directions use the width, so the ring stays round on a canvas that is not square.
  pen.arc(0.5 * w, 0.52 * h, 0.16 * w, 0, 2 * Math.PI);
  pen.stroke();
  pen.fillStyle = '#4ac83a';
  pen.beginPath();
  // On an empty path the first lineTo only sets the starting point, so no moveTo is needed, and
  // fill closes the shape. The corners must stay in this order or the bolt crosses itself.
  for (const [x, y] of [
    [0.54, 0.38],
    [0.45, 0.54],
    [0.51, 0.54],
    [0.46, 0.67],
    [0.57, 0.49],
    [0.51, 0.49],
  ] as const)
    pen.lineTo(x * w, y * h);
  pen.fill();
}

/** By the keys that sets, people and things ask for. */
export const painters: Readonly<Record<string, TexturePainter>> = {
  ...BG,
  ...scenery,
  ...belongings,
  paper,
  decal,
  digits,
  chest,
};
