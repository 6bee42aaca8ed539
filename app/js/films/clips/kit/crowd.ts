/*
 * Builds rows of people once and draws them anew at each moment. `buildCrowd` rolls the people of
 * a row from a seed and makes three meshes of them: bodies, raised arms, and the same arms
 * hanging. `drawCrowd` shows the bodies with one of the two sets of arms and moves whole rows by
 * the song and the time alone, so a moment looks the same however often it is drawn.
 */
import type { SongTime } from '#kits/films/song.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';

/** People before a stage, row by row: bodies, and their raised arms apart, which come when the song is loud. */
export interface CrowdRow {
  /**
   * Middle of the row; its people stand up to 0.125 before or behind it.
   */
  z: number;
  /**
   * The row's index, which sets how far its hop is shifted in time.
   */
  phase: number;
  /**
   * Bodies together with the arms that stay down even when the crowd cheers.
   */
  base: Mesh;
  arms: Mesh;
  /** The same arms while they hang. */
  down: Mesh;
}
export interface CrowdOptions {
  seed?: number;
  /** Depths of the rows. */
  rows: readonly number[];
  /** Half their width, and how far two people are apart. */
  half?: number;
  /**
   * Must be above zero, since the number of people is the width divided by it.
   */
  gap?: number;
  size?: number;
  /**
   * An empty list would leave people without a colour, because one is picked by index.
   */
  colours?: readonly number[];
  skin?: readonly number[];
}

const clothes = [0x3a3a58, 0x5a2c3c, 0x2c4a4c, 0x4a4030, 0x24262e, 0x6a3a2a];
const skins = [0xe8b898, 0xc89070, 0x8a5a40];
const hairs = [0x2a1c14, 0x5a3a1e, 0xc8a050, 0x8a2c1c, 0x1c1c22];

const trousers = 0x34384a;
/** Which arms go up when somebody cheers. */
const raised = (chance: number): readonly number[] =>
  chance < 0.3 ? [1] : chance < 0.45 ? [-1] : chance < 0.8 ? [-1, 1] : [];
function hangingArm(b: Builder, side: number, cloth: number, skin: number): void {
  b.push(M4.translate(0.215 * side, 1.35, 0), M4.rotZ(side * 0.1));
  b.prism(6, 0.034, 0.036, -0.52, 0.05, 0.052, 0, cloth, { capTop: false });
  b.at(0, -0.57, 0, () => b.ellipsoid(0.032, 0.055, 0.04, 6, 4, skin));
  b.pop();
}

/** They stand with their backs to whoever looks to the stage at −z. */
export function buildCrowd(r: Renderer, options: CrowdOptions): CrowdRow[] {
  const { seed = 1, rows, half = 5, gap = 0.62, size = 1, colours = clothes, skin = skins } = options;
  return rows.map((z, row) => {
    // Each row has its own sequence, so adding a row leaves the others as they were. Seeds stay
    // apart as long as there are no more than 100 rows.
    const g = rand(seed * 100 + row);
    // With half 5 and gap 0.62 that makes floor(16.1) + 1 = 17 people. Odd rows stand half a gap
    // aside, so they look between the heads before them. The calls of `g` depend on their order:
    // one more in between changes everybody after it.
    const spots = Array.from({ length: Math.floor((half * 2) / gap) + 1 }, (_, at) => ({
      x: -half + at * gap + (row % 2) * gap * 0.5 + (g() - 0.5) * gap * 0.4,
      z: z + (g() - 0.5) * 0.25,
      tall: size * (0.92 + g() * 0.16),
      cloth: colours[Math.floor(g() * colours.length)]!,
      skin: skin[Math.floor(g() * skin.length)]!,
      hair: hairs[Math.floor(g() * hairs.length)]!,
      turn: (g() - 0.5) * 0.5,
      chance: g(),
    }));
    const each = (b: Builder, build: (spot: (typeof spots)[number]) => void) => {
      for (const spot of spots) {
        // Measures inside `build` are those of a person of size 1 with the feet at 0; scaling from
        // there keeps the feet on the floor.
        b.push(M4.translate(spot.x, 0, spot.z), M4.rotY(spot.turn), M4.scale(spot.tall));
        build(spot);
        b.pop();
      }
    };
    const base = r.build((b) =>
      each(b, ({ cloth, skin: tone, hair, chance }) => {
        // The ends can stay open: the shoulders cover the top, and the legs reach up to 0.78, past
        // the lower edge at 0.72.
        b.prism(8, 0.15, 0.11, 0.72, 0.2, 0.12, 1.34, cloth, { capTop: false, capBottom: false });
        for (const side of [-1, 1])
          b.at(0.075 * side, 0, 0, () =>
            b.prism(6, 0.055, 0.06, 0, 0.08, 0.09, 0.78, trousers, { capTop: false, capBottom: false }),
          );
        // Arms that can rise are left out here, or they would show twice once the raised or
        // hanging set is drawn.
        for (const side of [-1, 1]) if (!raised(chance).includes(side)) hangingArm(b, side, cloth, tone);
        b.at(0, 1.33, 0, () => b.ellipsoid(0.22, 0.09, 0.12, 9, 5, cloth));
        b.prism(6, 0.05, 0.05, 1.36, 0.05, 0.05, 1.5, tone, { capTop: false, capBottom: false });
        b.at(0, 1.62, 0, () => {
          b.ellipsoid(0.12, 0.15, 0.13, 10, 7, tone);
          // Long hair, short hair, and some with a cap.
          if (chance < 0.4) b.at(0, -0.03, 0.03, () => b.ellipsoid(0.15, 0.2, 0.13, 9, 6, hair));
          else b.at(0, 0.045, 0.015, () => b.ellipsoid(0.135, 0.125, 0.14, 9, 5, chance < 0.55 ? cloth : hair));
          // Who looks from the stage sees faces.
          const dot = (x: number, y: number, wide: number, high: number, colour: number) =>
            b.quad(
              [x + wide, y - high, -0.134],
              [x - wide, y - high, -0.134],
              [x - wide, y + high, -0.132],
              [x + wide, y + high, -0.132],
              colour,
            );
          // The face lies at about −0.133, just beyond the head's 0.13, so the skin does not hide
          // it.
          for (const side of [-1, 1]) dot(0.045 * side, 0.005, 0.012, 0.018, 0x1c1418);
          dot(0, -0.068, 0.022, chance < 0.5 ? 0.014 : 0.005, 0x6a2830);
        });
      }),
    );
    const arms = r.build((b) =>
      each(b, ({ cloth, skin: tone, chance }) => {
        // `chance` is fixed for each person, so arms, hair and mouth always go together. At 0.6
        // both arms rise and lean outwards by 0.12 + 0.18 = 0.3.
        for (const side of raised(chance)) {
          const lean = 0.12 + chance * 0.3;
          b.push(M4.translate(0.2 * side, 1.34, 0), M4.rotZ(-side * lean));
          b.prism(6, 0.05, 0.05, 0, 0.042, 0.042, 0.28, cloth, { capTop: false, capBottom: false });
          // Undoes the lean and adds 0.1, so every forearm tilts inwards by the same 0.1. Starting
          // at 0.27, it overlaps the upper arm, which ends at 0.28, and hides the open joint.
          b.push(M4.translate(0, 0.27, 0), M4.rotZ(side * (lean + 0.1)));
          b.prism(6, 0.04, 0.04, 0, 0.03, 0.03, 0.26, tone, { capTop: false, capBottom: false });
          b.at(0, 0.3, 0, () => b.ellipsoid(0.04, 0.055, 0.03, 7, 5, tone));
          b.pop().pop();
        }
      }),
    );
    // Same people and same `chance` as above, so these arms fill exactly the shoulders that the
    // bodies leave bare.
    const down = r.build((b) =>
      each(b, ({ cloth, skin: tone, chance }) => {
        for (const side of raised(chance)) hangingArm(b, side, cloth, tone);
      }),
    );
    return { z, phase: row, base, arms, down };
  });
}

export interface CrowdShown {
  /** Only rows between these depths. */
  from?: number;
  to?: number;
  /** With raised arms. */
  cheer?: boolean;
  /**
   * Height of a hop where bob and energy are both 1; in silence, at energy 0, nobody leaves the
   * floor.
   */
  hop?: number;
  tint?: readonly number[];
  /** Height of what they stand on. */
  floor?: number;
}

/** Rows hop one after the other, as high as the song is loud. */
export function drawCrowd(
  r: Renderer,
  crowd: readonly CrowdRow[],
  song: SongTime,
  t: number,
  shown: CrowdShown = {},
): void {
  const { from = -99, to = 99, cheer = false, hop = 0.045, tint, floor = 0 } = shown;
  const energy = song.reader.energyAt(t);
  for (const { z, phase, base, arms, down } of crowd) {
    // Goes by the row's middle and includes both bounds, so a row is shown whole or not at all.
    if (z < from || z > to) continue;
    // Each row reads the song 0.12 later than the one before: row 3 is 0.36 ahead of row 0.
    const high = floor + song.bob(t + 0.12 * phase) * hop * energy;
    const options = tint && { tint };
    r.draw(base, M4.translate(0, high, 0), options);
    // Raised arms add a thrust of their own to the hop, while hanging arms must move exactly with
    // the body.
    if (cheer) r.draw(arms, M4.translate(0, high + 0.04 * song.punch(t + 0.1 * phase), 0), options);
    else r.draw(down, M4.translate(0, high, 0), options);
  }
}
