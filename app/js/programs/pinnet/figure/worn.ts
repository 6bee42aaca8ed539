/*
 * Paints what the figure wears. The caller's `place` turns a point of the figure into one of the
 * raster, so each item is fixed to the figure by figure coordinates and then drawn around the
 * result in raster pixels.
 */
import type { Place, Worn } from './pose.ts';
import { arc, type Point, type Raster } from './raster.ts';

/** The glasses of 1998: black, wide, and with the light of a ceiling lamp in them. */
const glasses = `
00000000000000000000000000000000000000000000
.00000000000000000000000000000000000000000..
..022220222222222200....00222022222222220...
..0222207222222222200..002222072222222220...
..0222072222222222200..002220722222222220...
..0220722222222222200..002207222222222220...
..022222222222222220....02222222222222220...
...0222222222222220......022222222222220....
...002222222222220........0222222222220.....
....0022222222200..........00222222200......
......000000000..............0000000........`;

const paint: Readonly<Record<Worn, (raster: Raster, place: Place, faces: boolean) => void>> = {
  glasses(raster, place, faces) {
    // Glasses are left out altogether when the figure does not face the viewer.
    if (!faces) return;
    const [x, y] = place(3, 62);
    // The drawing has 44 columns, numbered 0 to 43, so 21.5 is its middle.
    raster.art(glasses, x - 21.5, y - 4);
  },
  headphones(raster, place) {
    // Every point of the band goes through `place`, so it follows the figure along its whole
    // length.
    const band = arc(3, 66, 20, 8, 172).map(([x, up]) => place(x, up));
    raster.wire(band, 2, ['0', '2', '3', '5']);
    // The cups sit at 3 - 20 = -17 and 3 + 20 = 23, and are painted after the band to cover its
    // ends.
    for (const side of [-1, 1]) {
      const [x, y] = place(3 + side * 20, 62);
      raster.oval(x, y, 5.2, 8.2, '0');
      raster.oval(x, y, 4.2, 7.2, (across) => (across < -0.2 ? 'x' : 'X'));
    }
  },
  halo(raster, place) {
    const [x, y] = place(3, 92);
    // 24 steps of 15 degrees make the round; the 25th point falls on the first and closes the
    // ring. Only its centre goes through `place`.
    const ring: Point[] = Array.from({ length: 25 }, (_, step) => {
      const angle = (step * Math.PI) / 12;
      return [x + 14 * Math.cos(angle), y + 4 * Math.sin(angle)];
    });
    raster.wire(ring, 2, ['H', 'h', 'y', 'c']);
  },
};

export const paintWorn = (raster: Raster, worn: Worn, place: Place, faces: boolean): void =>
  paint[worn](raster, place, faces);
