/*
 * Gives every place its colours and its distant background. A Look holds the shades of the sky,
 * the four soil colours that the cell painters use, and a function that paints the distance.
 * backOf puts these together into one picture of 512 by 224 pixels for each place and keeps it for
 * later calls. Positions come from fixed lists, seeds and remainders, so nothing here depends on
 * chance.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { cloud, disc, fill, ridge, sky, stars } from '../../kit/scenery.ts';
import type { Place } from './courses.ts';
import { white } from './sheets.ts';

export interface Look {
  /**
   * From top to bottom; the last shade also fills the pits in the open.
   */
  sky: readonly string[];
  /** Soil: edge above, light, body, dark. */
  soil: readonly [string, string, string, string];
  far(brush: Brush): void;
}

/**
 * The measures that the ridges share. Each ridge adds its own seed, base and height, and may
 * replace the bottom.
 */
const far = { width: 512, bottom: 224 };
export const looks: Record<Place, Look> = {
  meadow: {
    sky: ['#5c94fc', '#6ca0fc', '#88b4fc', '#a8c8fc'],
    soil: ['#40b020', '#e09858', '#b86830', '#784018'],
    far: (brush) => {
      for (const [x, y, size] of [
        [60, 50, 11],
        [190, 74, 8],
        [330, 40, 13],
        [452, 80, 9],
      ] as const)
        cloud(brush, [white, '#b8d4fc'], x, y, size);
      ridge(brush, '#70b8a0', { ...far, seed: 4, base: 158, height: 30 });
      ridge(brush, '#48a058', { ...far, seed: 9, base: 182, height: 22, light: '#88d078' });
    },
  },
  quarry: {
    sky: ['#e8a060', '#f0b878', '#f8d098', '#fce0b0'],
    soil: ['#f0d070', '#e8b070', '#c08040', '#804820'],
    far: (brush) => {
      disc(brush, '#fcf0c0', 400, 52, 17);
      ridge(brush, '#d09060', { ...far, seed: 12, base: 140, height: 44, sharp: true, light: '#e8b080' });
      ridge(brush, '#a86840', { ...far, seed: 31, base: 180, height: 24 });
    },
  },
  coast: {
    sky: ['#38a8d8', '#60c0e0', '#90d8e8', '#c0ecf0'],
    soil: ['#f8e8a8', '#e8c888', '#c09860', '#886038'],
    far: (brush) => {
      for (const [x, y, size] of [
        [90, 44, 9],
        [260, 60, 12],
        [430, 36, 8],
      ] as const)
        cloud(brush, [white, '#c8ecf8'], x, y, size);
      fill(brush, '#2078b0', 0, 150, 512, 80);
      for (let row = 0; row < 12; row++) {
        // Lower rows have longer strokes with wider gaps, which makes the sea look nearer. Row 1
        // starts at 14 and puts a stroke of 9 pixels every 34.
        for (let x = (row * 37) % 23; x < 512; x += 31 + row * 3)
          fill(brush, row % 3 ? '#4898c8' : '#a0d8f0', x, 152 + row * 5, 8 + row, 1);
      }
      // The coast is painted after the sea and ends at 162, so its foot covers the line of the
      // horizon at 150.
      ridge(brush, '#3c8870', { ...far, seed: 8, base: 160, height: 16, bottom: 162 });
    },
  },
  night: {
    sky: ['#080828', '#101040', '#201858', '#382468'],
    soil: ['#8898a8', '#707890', '#484c68', '#282840'],
    far: (brush) => {
      stars(brush, 5, 90, 512, 130, [white, '#a0a8e0', '#6068a8']);
      disc(brush, '#f8f0c8', 120, 46, 14);
      // A second disc in a colour of the sky, moved by 6 pixels, cuts the moon to a crescent.
      disc(brush, '#101040', 126, 42, 12);
      houses(brush, '#181438', '#f8c850', 3, 110);
      houses(brush, '#281c50', '#f89838', 8, 150);
    },
  },
  clouds: {
    sky: ['#3878e0', '#68a0f0', '#a0c8f8', '#e0f0fc'],
    soil: ['#fcfcfc', '#e8f0fc', '#b8cce8', '#7890c0'],
    far: (brush) => {
      // The multipliers scatter the clouds without a list. Puff 7 lands at x 69 and y 89 with size
      // 18.
      for (let puff = 0; puff < 14; puff++)
        cloud(brush, [white, '#c8dcf8'], (puff * 83) % 512, 60 + ((puff * 47) % 150), 7 + ((puff * 5) % 12));
    },
  },
  frost: {
    sky: ['#6888b8', '#88a8d0', '#b0c8e0', '#d8e4f0'],
    soil: ['#fcfcfc', '#c0e0f8', '#78a8d8', '#406898'],
    far: (brush) => {
      ridge(brush, '#8ca8cc', { ...far, seed: 22, base: 120, height: 50, sharp: true, light: white });
      ridge(brush, '#a8c0dc', { ...far, seed: 5, base: 172, height: 22, light: white });
    },
  },
  works: {
    sky: ['#604858', '#886060', '#b08068', '#d0a078'],
    soil: ['#a0a8a0', '#989080', '#686058', '#383430'],
    far: (brush) => {
      for (const [x, height] of [
        [40, 120],
        [78, 96],
        [250, 134],
        [300, 88],
        [430, 110],
      ] as const) {
        // Heights are measured up from the lower border at 224. The red band sits 6 pixels under
        // the top, and the smoke drifts off to the right.
        fill(brush, '#50383c', x, 224 - height, 16, height);
        fill(brush, '#a04838', x, 230 - height, 16, 6);
        cloud(brush, ['#8c7078', '#786068'], x + 18, 212 - height, 8);
      }
      // The houses come last, to stand in front of the chimneys.
      houses(brush, '#403034', '#f8a040', 14, 164);
    },
  },
  dusk: {
    sky: ['#201030', '#501c48', '#983850', '#e07050'],
    soil: ['#906080', '#785070', '#503050', '#281828'],
    far: (brush) => {
      disc(brush, '#fce080', 260, 150, 34);
      ridge(brush, '#582040', { ...far, seed: 15, base: 150, height: 40, sharp: true });
      ridge(brush, '#301028', { ...far, seed: 3, base: 184, height: 20 });
    },
  },
  cave: {
    sky: ['#000000'],
    soil: ['#00a8a8', '#00a0a0', '#006870', '#003840'],
    far: (brush) => {
      // Faint discs of two dark shades, with radii from 4 to 10, make the rock wall uneven.
      for (let dot = 0; dot < 60; dot++)
        disc(brush, dot % 2 ? '#001c24' : '#002830', (dot * 97) % 512, 50 + ((dot * 61) % 150), 4 + (dot % 7));
    },
  },
  hall: {
    sky: ['#100818', '#180c20'],
    soil: ['#b0a8b8', '#a098a8', '#686070', '#383040'],
    far: (brush) => {
      // An arched window every 64 pixels: a rectangle with a disc as its round top, first the dark
      // frame, then the lighter pane inside it, then the bars.
      for (let x = 24; x < 512; x += 64) {
        fill(brush, '#281c30', x, 70, 26, 84);
        disc(brush, '#281c30', x + 12, 70, 13);
        fill(brush, '#503048', x + 4, 72, 18, 78);
        disc(brush, '#503048', x + 12, 72, 9);
        fill(brush, '#281c30', x + 12, 62, 2, 90);
        fill(brush, '#281c30', x + 4, 100, 18, 2);
      }
    },
  },
};

/**
 * Fills the whole width with a row of houses, each with its own size and lit windows. The seed is
 * the number of the first house, so two rows with different seeds do not look alike. With seed 3
 * and top 110 the first house is 45 wide and begins at y 117.
 */
function houses(brush: Brush, wall: string, light: string, seed: number, top: number): void {
  for (let x = 0, house = seed; x < 512; house++) {
    const width = 24 + ((house * 17) % 30);
    const y = top + ((house * 29) % 40);
    fill(brush, wall, x, y, width, 224 - y);
    for (let row = y + 5; row < 214; row += 9) {
      for (let column = x + 4; column < x + width - 5; column += 7) {
        // The remainder is below 2 for two of its five values, so a good part of the windows stay
        // dark.
        if ((column * 7 + row * 13 + house) % 5 < 2) fill(brush, light, column, row, 3, 4);
      }
    }
    // Two pixels of background remain between neighbours.
    x += width + 2;
  }
}

const backs = new Map<Place, OffscreenCanvas>();
export function backOf(place: Place): OffscreenCanvas {
  let back = backs.get(place);
  if (!back) {
    const look = looks[place];
    back = paintOnce(far.width, 224, (brush) => {
      sky(brush, look.sky, 0, 0, far.width, 224);
      look.far(brush);
      // This strip must come after the distance, or hills and houses would show where the ground
      // is missing. It starts at 192, where the ground does.
      if (place !== 'cave' && place !== 'hall') fill(brush, look.sky.at(-1)!, 0, 192, far.width, 32); // Seen in pits.
    });
    backs.set(place, back);
  }
  return back;
}
